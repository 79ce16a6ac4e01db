#pragma once
#include <optional>

#include "ZolBaseUnknown.h"

class ZolGraphicAttributeSet;
class ZolRep;
ZOL_FORWARD(ZolIVisProperties);

enum ZolShowAttribut : int { ZolShown = 0, ZolHidden = 1 };

/** Kinds of properties, and of the geometry that they are kept for. Numbers that callers pass. */
enum ZolVisPropertyKind {
  ZolVisColor = 0,
  ZolVisSymbol = 2,
  ZolVisLineType = 3,
  ZolVisWidth = 4,
  ZolVisLayer = 6,
  ZolVisShow = 7,
  ZolVisPick = 8,
  ZolVisAll = 12
};
enum ZolVisGeometryKind { ZolVisObject = 0, ZolVisLines = 3, ZolVisPoints = 4 };

/** Values of graphic properties, each set or not. The last integer of most operations has no effect. */
class ZolVisPropertiesValues {
public:
  void SetColor(unsigned int r, unsigned int g, unsigned int b, int = 0) { _color = {r, g, b}; }
  void SetWidth(unsigned int width, int = 0) { _width = width; }
  void SetLineType(unsigned int type, int = 0) { _lineType = type; }
  void SetSymbol(unsigned int symbol, int = 0) { _symbol = symbol; }
  void SetLayer(unsigned int layer, int = 0) { _layer = layer; }
  void SetShowAttr(ZolShowAttribut show) { _show = show; }
  /** 0: cannot be picked. */
  void SetPickAttr(int pick) { _pick = pick; }

  // E_FAIL and the argument unchanged for what was never set.
  HRESULT GetColor(unsigned int& r, unsigned int& g, unsigned int& b, int = 0) const;
  HRESULT GetWidth(unsigned int& width, int = 0) const { return Get(_width, width); }
  HRESULT GetLineType(unsigned int& type, int = 0) const { return Get(_lineType, type); }
  HRESULT GetSymbol(unsigned int& symbol, int = 0) const { return Get(_symbol, symbol); }
  HRESULT GetLayer(unsigned int& layer, int = 0) const { return Get(_layer, layer); }
  HRESULT GetShowAttr(ZolShowAttribut& show) const { return Get(_show, show); }
  HRESULT GetPickAttr(int& pick) const { return Get(_pick, pick); }

  /** The show value: 0 shown, 1 hidden. */
  void SetLowInt(int show) { _show = show ? ZolHidden : ZolShown; }
  int GetLowInt() const { return _show.value_or(ZolShown); }

  /** Takes over what `other` has set of a property kind and its geometry. */
  void Take(const ZolVisPropertiesValues& other, int property, int geometry);
  void Reset(int property, int geometry);
  bool operator==(const ZolVisPropertiesValues&) const = default;

private:
  struct Color {
    unsigned int r, g, b;
    bool operator==(const Color&) const = default;
  };
  template <class T>
  static HRESULT Get(const std::optional<T>& from, T& to)
  {
    if (!from) return E_FAIL;
    to = *from;
    return S_OK;
  }
  template <class Use>
  static void ForEach(ZolVisPropertiesValues& values, int property, int geometry, const Use& use);

  std::optional<Color> _color;
  std::optional<unsigned int> _width, _lineType, _symbol, _layer;
  std::optional<ZolShowAttribut> _show;
  std::optional<int> _pick;
};

/** The graphic properties of a model object. Writing sends no event: callers dispatch it. */
class ZolIVisProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIVisProperties);

public:
  virtual HRESULT SetProperties(const ZolVisPropertiesValues& values, int geometry) = 0;
  virtual HRESULT ResetProperties(int geometry) = 0;
  virtual HRESULT GetProperties(ZolVisPropertiesValues& values, int geometry) = 0;
  virtual HRESULT SetPropertiesAtt(const ZolVisPropertiesValues& values, int property, int geometry,
                                   int = 0) = 0;
  virtual HRESULT ResetPropertiesAtt(int property, int geometry, int = 0) = 0;
  virtual HRESULT GetPropertiesAtt(ZolVisPropertiesValues& values, int property, int geometry, int = 0) = 0;
  /** The values of a new object. */
  virtual HRESULT GetStandardProperties(ZolVisPropertiesValues& values, int property, int geometry) = 0;
  /** The geometry kind for which a property is kept. */
  virtual HRESULT GetPropertyType(ZolBaseUnknown*, int property, unsigned int& geometry,
                                  unsigned int& number) = 0;
  virtual HRESULT IsGeometryKind(const int* geometry) = 0;
  /** Not referenced. */
  virtual ZolBaseUnknown* GetPropertyOwner(int property) = 0;
  virtual ZolBaseUnknown* FindSender(int property) = 0;
  virtual int GetPropertyNumber(int property) = 0;
  virtual HRESULT GetGraphicAttributSet(ZolGraphicAttributeSet& attributes, int geometry) = 0;
  virtual int IsEditableBy(int property) = 0;
};

/** Standard implementation: keeps the values with the object. */
class ZolExtIVisProperties : public ZolIVisProperties {
  ZOL_CLASS(ZolExtIVisProperties);

public:
  HRESULT SetProperties(const ZolVisPropertiesValues& values, int geometry) override;
  HRESULT ResetProperties(int geometry) override;
  HRESULT GetProperties(ZolVisPropertiesValues& values, int geometry) override;
  HRESULT SetPropertiesAtt(const ZolVisPropertiesValues& values, int property, int geometry,
                           int = 0) override;
  HRESULT ResetPropertiesAtt(int property, int geometry, int = 0) override;
  HRESULT GetPropertiesAtt(ZolVisPropertiesValues& values, int property, int geometry, int = 0) override;
  HRESULT GetStandardProperties(ZolVisPropertiesValues& values, int property, int geometry) override;
  HRESULT GetPropertyType(ZolBaseUnknown*, int property, unsigned int& geometry,
                          unsigned int& number) override;
  HRESULT IsGeometryKind(const int* geometry) override;
  ZolBaseUnknown* GetPropertyOwner(int property) override { return GetImpl(); }
  ZolBaseUnknown* FindSender(int property) override { return GetImpl(); }
  int GetPropertyNumber(int property) override { return 1; }
  HRESULT GetGraphicAttributSet(ZolGraphicAttributeSet& attributes, int geometry) override;
  int IsEditableBy(int property) override { return 1; }
  int GetShowMode() const;
  /** Colour and lines of the object; without any of its own it looks like what it belongs to. */
  static void Apply(ZolRep& rep, ZolBaseUnknown* object);
  /** A copy of an object looks like the object. */
  static void Copy(const ZolBaseUnknown& from, ZolBaseUnknown& to);
  /** Called after each change, but for what can be picked. */
  static void SetChangedHook(void (*hook)(ZolBaseUnknown* object));

private:
  ZolVisPropertiesValues* Find(int geometry);
  void Write(int geometry, const ZolVisPropertiesValues& values, int property);

  ZolVisPropertiesValues _object, _lines, _points;
};
