#pragma once
#include <map>

#include "ZolBaseUnknown.h"
#include "ZolTextLook.h"

ZOL_FORWARD(ZolIDftStyle);

/** Parameters by name. All are kept as text; a number reads as text too. */
class ZolParameters {
public:
  /** An empty value removes the parameter. */
  void Set(const ZolString& name, const ZolUnicodeString& value);
  /** With an empty text. */
  void Declare(const ZolString& name) { _values[name] = {}; }
  bool Has(const char* name) const;
  HRESULT Get(const char* name, ZolUnicodeString& value) const;
  HRESULT Get(const char* name, double& value) const;
  HRESULT Get(const char* name, int& value) const;

private:
  std::map<ZolString, ZolUnicodeString> _values;
};

/** Lines at an edge of a table that have a font of their own. */
struct ZolTableBand {
  int lines = 0;
  ZolCharacterLook characters;
};

/** A style: what new annotations of one type look like. */
class ZolStyleObject : public ZolBaseUnknown {
  ZOL_CLASS(ZolStyleObject);

public:
  ZolStyleObject(const ZolUnicodeString& type, const ZolUnicodeString& name) : _type(type), _name(name) {}

  int GetVersion() { return _version; }
  void SetVersion(int version);
  HRESULT GetName(ZolUnicodeString& name) { return name = _name, S_OK; }
  HRESULT GetTypeName(ZolUnicodeString& type) { return type = _type, S_OK; }
  /** Also the name of a group of parameters. */
  unsigned char HasParameter(const char* name) { return _parameters.Has(name); }
  HRESULT GetParameter(const char* name, int option, ZolUnicodeString& value)
  {
    return _parameters.Get(name, value);
  }
  HRESULT GetParameter(const char* name, int option, double& value) { return _parameters.Get(name, value); }
  void SetParameter(const ZolString& name, const ZolUnicodeString& value);
  void DeclareText(const ZolString& name) { _parameters.Declare(name); }

  /**
   * The text properties that the style gives, the same object for all annotations: "Font.Name", "Font.Size",
   * "Font.Bold", "Font.Italic", "Font.Underline", "Font.Overline" and "Font.Strikethrough" ("Yes" or "No") and
   * "Frame.Type"; tables keep the font under "CellStyles.WholeTable." or, before version 100, "Cells.".
   */
  const ZolSharedLook& GetLook();
  /** Of a table: "TopRows", "BottomRows", "LeftColumns" or "RightColumns". A style need not have it. */
  ZolTableBand GetBand(const ZolString& name);
  /** "AnchorPoint", a text such as "Top left", or what was given. */
  ZolDrwAnchorPoint GetAnchor(ZolDrwAnchorPoint otherwise);

private:
  ZolUnicodeString _type, _name;
  ZolParameters _parameters;
  ZolSharedLook _look;  // null until it is asked for
  int _version = 100;
};

/** The drafting standard of all drawings, with its symbols and styles. */
class ZolStandardObject : public ZolBaseUnknown {
  ZOL_CLASS(ZolStandardObject);

public:
  ZolStandardObject();
  /** Not referenced. */
  static ZolStandardObject* Get();
  /** The standard as it was at first. */
  static void Reset();

  // ---- ZolIDftStandard
  HRESULT GetName(wchar_t** name);
  HRESULT GetName(ZolUnicodeString& name) { return name = _name, S_OK; }
  void SetName(const ZolUnicodeString& name) { _name = name; }
  /** Its generation: 3 and more are recent. */
  int GetKind() const { return _kind; }
  void SetKind(int kind) { _kind = kind; }
  HRESULT GetParameter(const char* name, ZolUnicodeString& value, int)
  {
    return _parameters.Get(name, value);
  }
  HRESULT GetParameter(const char* name, int& value, int) { return _parameters.Get(name, value); }
  HRESULT GetParameter(const char* name, double& value, int) { return _parameters.Get(name, value); }
  void SetParameter(const ZolString& name, const ZolUnicodeString& value) { _parameters.Set(name, value); }

  // ---- ZolIDftAnnDataFromStd
  HRESULT GetValueSymbols(ZolListValZolUnicodeString& tags);
  HRESULT GetDatumSymbols(ZolListValZolUnicodeString& tags);
  HRESULT GetNoteSymbols(ZolListValZolUnicodeString& tags);
  HRESULT GetEngineeringSymbols(ZolListValZolUnicodeString& tags);
  HRESULT GetSymbol(const ZolUnicodeString& tag, ZolUnicodeString& character, ZolUnicodeString& text);
  unsigned char HasWeldingSymbol(const ZolUnicodeString& name);
  void RemoveWeldingSymbol(const ZolUnicodeString& name) { _absentWeldings.Append(name); }
  /** The character of a tag; null for an unknown one. */
  static ZolUnicodeChar GetCharacter(const ZolUnicodeString& tag);

  // ---- ZolIDftStyleManager
  HRESULT GetCurrentStyleName(const wchar_t* type, wchar_t** name, int flag);
  HRESULT GetStyle(const wchar_t* name, const wchar_t* type, ZolIDftStyle** style);
  HRESULT SetCurrentStyle(const wchar_t* type, const wchar_t* name);
  HRESULT GetStyles(const wchar_t* type, ZolListValZolBaseUnknown_var& styles);
  int GetStyleFlag() { return _styleFlag; }
  void SetStyleFlag(int flag) { _styleFlag = flag; }
  /** Null for an unknown type or name. Not referenced. */
  ZolStyleObject* GetCurrentStyle(const ZolUnicodeString& type);
  ZolStyleObject* FindStyle(const ZolUnicodeString& type, const ZolUnicodeString& name);
  ZolStyleObject* AddStyle(const ZolUnicodeString& type, const ZolUnicodeString& name);

private:
  struct StyleType {
    std::vector<ZolVar<ZolStyleObject>> styles;
    int current = 0;
  };
  StyleType* FindType(const ZolUnicodeString& type);

  ZolUnicodeString _name = "ISO";
  int _kind = 3;
  ZolParameters _parameters;
  std::map<ZolUnicodeString, StyleType> _types;
  int _styleFlag = 0;
  ZolListValZolUnicodeString _absentWeldings;
};
