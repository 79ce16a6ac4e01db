#pragma once
#include <functional>
#include <optional>

#include "ZolIDrwPattern.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIVisProperties.h"
#include "ZolTextLook.h"

class ZolTableObject;

/** The text properties in the toolbar: those shown, and among them those that the user has chosen for new annotations. */
class ZolToolbarText : public ZolDrwExtITextProperties {
  ZOL_CLASS(ZolToolbarText);

public:
#define ZOL_ACCESSORS(Type, Name, Field)                                         \
  HRESULT Get##Name(Type& value) override { return value = _shown.Field, S_OK; } \
  HRESULT Set##Name(const Type& value) override { return _shown.Field = value, _chosen.Name = value, S_OK; }
#define ZOL_CHARACTER(Type, Name, First)  ZOL_ACCESSORS(Type, Name, characters.Name)
#define ZOL_ANNOTATION(Type, Name, First) ZOL_ACCESSORS(Type, Name, Name)
  ZOL_CHARACTER_PROPERTIES(ZOL_CHARACTER)
  ZOL_ANNOTATION_PROPERTIES(ZOL_ANNOTATION)
#undef ZOL_ANNOTATION
#undef ZOL_CHARACTER
#undef ZOL_ACCESSORS

  /** Those of an element. What it has several values of stays as it was. */
  void Show(ZolIDrwTextProperties& element);
  /** Those of a new annotation: the look of a style, with what the user has chosen. */
  void ShowNew(const ZolTextLook& style);
  void ApplyTo(ZolIDrwTextProperties& element) const;

private:
  ZolTextLook _shown;
  struct {
#define ZOL_FIELD(Type, Name, First) std::optional<Type> Name;
    ZOL_CHARACTER_PROPERTIES(ZOL_FIELD)
    ZOL_ANNOTATION_PROPERTIES(ZOL_FIELD)
#undef ZOL_FIELD
  } _chosen;
};

/** The toolbar of an editor that shows and sets text and graphic properties. */
class ZolPropertiesToolbar : public ZolIDrwPropTBManager {
  ZOL_CLASS(ZolPropertiesToolbar);

public:
  ZolPropertiesToolbar() = default;
  /** That of the current editor, or null. */
  static ZolPropertiesToolbar* Find();

  HRESULT SetStyleTypes(const ZolListValZolUnicodeString& types, const ZolUnicodeString& current,
                        unsigned char refresh) override;
  HRESULT SetStyleType(const ZolUnicodeString& type, const ZolUnicodeString& second,
                       unsigned char refresh) override;
  unsigned char IsActive() override { return _isActive; }
  HRESULT ApplyGraphicProperties(ZolBaseUnknown* element, int a, int b, unsigned char flag) override;
  HRESULT ApplyTextProperties(ZolBaseUnknown* element, int a, int b) override;
  HRESULT SetWorkMode(ZolDrwTbWorkMode mode) override;
  HRESULT SetEditionFlag(unsigned char) override { return S_OK; }
  HRESULT SetCurrentElement(ZolBaseUnknown* element, unsigned char on) override;
  HRESULT RemoveElement(ZolBaseUnknown* element, unsigned char on) override;
  HRESULT GetState(int& state) override { return state = _state, S_OK; }
  HRESULT SetState(int state) override { return _state = state, S_OK; }
  HRESULT Update(int context) override;
  HRESULT GetCurrentStyle(ZolUnicodeString& standard, ZolUnicodeString& style) override;
  HRESULT GetTextProperties(ZolIDrwTextProperties_var& properties) override;
  HRESULT GetGraphicProperties(int type, ZolVisPropertiesValues& values) override;
  HRESULT GetPatternType(int& type) override;
  HRESULT SetPattern(ZolIDrwPattern* pattern, int flag) override;
  HRESULT GetPrecision(double& precision) override { return precision = _precision, S_OK; }

  // ---- the user
  void Activate(bool on) { _isActive = on; }
  /** Changes the edited element or the selected cells of a table; without any, what new annotations get. */
  void Choose(const std::function<void(ZolIDrwTextProperties&)>& choose);
  void Choose(const ZolVisPropertiesValues& values);
  /** For new areas. */
  void Choose(const DrwPatternDescription& pattern) { _pattern = pattern; }
  void ChoosePrecision(double precision) { _precision = precision; }

  const ZolListValZolUnicodeString& GetStyleTypes() const { return _types; }
  const ZolToolbarText& GetText() const { return *_text; }

private:
  /** Null while nothing is edited. */
  ZolBaseUnknown_var GetEditedElement() const;
  /** Null unless cells of it are selected. */
  ZolTableObject* GetEditedTable() const;
  /** None while nothing is edited. */
  std::vector<ZolIDrwTextProperties_var> GetEditedTexts() const;
  /** The first of them, or null. */
  ZolIDrwTextProperties_var GetShownText() const;

  ZolListValZolUnicodeString _types;
  ZolUnicodeString _type;  // the one whose styles are shown
  ZolBaseUnknown_WR _element;
  ZolVar<ZolToolbarText> _text = ZolTake(new ZolToolbarText);
  ZolVisPropertiesValues _graphics;
  std::optional<DrwPatternDescription> _pattern;
  ZolDrwTbWorkMode _mode = ZolDrwTbCreation;
  int _state = 0;
  double _precision = 0.01;
  bool _isActive = false;
};
