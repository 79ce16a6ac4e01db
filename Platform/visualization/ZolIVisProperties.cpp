/*
 * Keeps the graphic properties of a model object in three sets: for the object itself, for its
 * lines and for its points. Setting and resetting build a changed copy of a set and pass it to
 * Write, which stores it, records the change in the journal and then calls the hook. Reading lays
 * the object's own values over the standard ones, so a property that was never set still has an
 * answer. The pick value stands apart: undo, redo and copying leave the present one in place.
 */
#include "ZolIVisProperties.h"

#include "ZolGraphicAttributeSet.h"
#include "ZolIGraphicProperties.h"
#include "ZolJournal.h"
#include "ZolRep.h"

ZOL_REGISTER(ZolExtIVisProperties, DataExtension, ZolIVisProperties, "ZolFeatureObject");
ZOL_BOA(ZolIVisProperties, ZolExtIVisProperties);
ZOL_TIE(ZolIGraphicProperties, ZolExtIVisProperties);

static void (*s_changedHook)(ZolBaseUnknown*) = nullptr;

void ZolExtIVisProperties::SetChangedHook(void (*hook)(ZolBaseUnknown*)) { s_changedHook = hook; }

HRESULT ZolVisPropertiesValues::GetColor(unsigned int& r, unsigned int& g, unsigned int& b, int) const
{
  if (!_color) return E_FAIL;
  r = _color->r;
  g = _color->g;
  b = _color->b;
  return S_OK;
}

/** Calls `use(member)` for each property of the kind; "all" are those that the geometry has. */
template <class Use>
void ZolVisPropertiesValues::ForEach(ZolVisPropertiesValues& values, int property, int geometry,
                                     const Use& use)
{
  // A kind named by itself is used whatever the geometry is; the geometry matters just for
  // ZolVisAll. Then ZolVisLines gives colour, line type and width, ZolVisPoints colour and symbol,
  // and ZolVisObject layer, show and pick. The members differ in type, so the callback has to be
  // generic.
  const bool ofObject = geometry == ZolVisObject;
  const auto wanted = [&](int kind, bool belongs) {
    return property == kind || (property == ZolVisAll && belongs);
  };
  if (wanted(ZolVisColor, !ofObject)) use(&ZolVisPropertiesValues::_color);
  if (wanted(ZolVisSymbol, geometry == ZolVisPoints)) use(&ZolVisPropertiesValues::_symbol);
  if (wanted(ZolVisLineType, geometry == ZolVisLines)) use(&ZolVisPropertiesValues::_lineType);
  if (wanted(ZolVisWidth, geometry == ZolVisLines)) use(&ZolVisPropertiesValues::_width);
  if (wanted(ZolVisLayer, ofObject)) use(&ZolVisPropertiesValues::_layer);
  if (wanted(ZolVisShow, ofObject)) use(&ZolVisPropertiesValues::_show);
  if (wanted(ZolVisPick, ofObject)) use(&ZolVisPropertiesValues::_pick);
}

void ZolVisPropertiesValues::Take(const ZolVisPropertiesValues& other, int property, int geometry)
{
  ForEach(*this, property, geometry, [&](auto member) {
    // A value that is unset in the other set leaves the present one alone; to carry over the unset
    // state as well, call Reset first.
    if (other.*member) this->*member = other.*member;
  });
}

void ZolVisPropertiesValues::Reset(int property, int geometry)
{
  ForEach(*this, property, geometry, [&](auto member) { (this->*member).reset(); });
}

ZolVisPropertiesValues* ZolExtIVisProperties::Find(int geometry)
{
  return geometry == ZolVisObject   ? &_object
         : geometry == ZolVisLines  ? &_lines
         : geometry == ZolVisPoints ? &_points
                                    : nullptr;
}

namespace {

/** What can be picked is no change of the document, and no undo changes it: commands switch it while they run, and switch
 * it back. The other properties are set one by one: each keeps its own author. */
class PropertiesChange : public ZolChange {
public:
  // Write has stored the new values by now, so _after starts from them. The change refers to the
  // set inside the extension and must not outlive it.
  PropertiesChange(ZolVisPropertiesValues& own, const ZolVisPropertiesValues& before)
      : _own(own), _before(before), _after(own)
  {}
  void Undo() override { _own = Restore(_before); }
  void Redo() override { _own = Restore(_after); }
  const void* GetSubject() const override { return &_own; }
  bool IsBack() const override { return _own == Restore(_before); }
  bool IsWhole() const override { return true; }
  void Repeat() override
  {
    // Puts just the properties that this change altered onto the present set. If it turned the
    // colour from black to red and the width has since become 3, the result is red with width 3.
    ZolVisPropertiesValues values = _own;
    for (const int property :
         {ZolVisColor, ZolVisSymbol, ZolVisLineType, ZolVisWidth, ZolVisLayer, ZolVisShow}) {
      ZolVisPropertiesValues before, after;
      before.Take(_before, property, ZolVisObject);
      after.Take(_after, property, ZolVisObject);
      if (before == after) continue;
      // Take skips unset values, so without this a property that the change had unset would keep
      // its present value.
      values.Reset(property, ZolVisObject);
      values.Take(after, property, ZolVisObject);
    }
    // The present set has to be saved before it is overwritten: Undo then returns to the state
    // just before the repeat.
    _before = _own;
    _own = _after = values;
  }

private:
  ZolVisPropertiesValues Restore(ZolVisPropertiesValues values) const
  {
    // The recorded pick gives way to the present one even where that is unset, hence the Reset
    // before Take.
    values.Reset(ZolVisPick, ZolVisObject);
    values.Take(_own, ZolVisPick, ZolVisObject);
    return values;
  }

  ZolVisPropertiesValues& _own;
  ZolVisPropertiesValues _before, _after;
};

}  // namespace

void ZolExtIVisProperties::Write(int geometry, const ZolVisPropertiesValues& values, int property)
{
  // The geometry has to be one that Find knows; the callers return E_INVALIDARG for others before
  // they come here.
  ZolVisPropertiesValues& own = *Find(geometry);
  if (own == values) return;
  const ZolVisPropertiesValues before = std::exchange(own, values);
  if (property == ZolVisPick) return;
  ZolJournal::Record(GetImpl(), std::make_shared<PropertiesChange>(own, before));
  if (s_changedHook) s_changedHook(GetImpl());
}

void ZolExtIVisProperties::Copy(const ZolBaseUnknown& from, ZolBaseUnknown& to)
{
  const ZolBaseUnknown* const known = ZolFaces::FindExtension(&from, &CreateItself);
  if (!known) return;
  const auto& original = static_cast<const ZolExtIVisProperties&>(*known);
  auto& copy = static_cast<ZolExtIVisProperties&>(*ZolFaces::GetExtension(&to, &CreateItself));
  ZolVisPropertiesValues object = original._object;
  // The target keeps its own pick value. The sets are written directly, so neither the journal nor
  // the hook hears of a copy.
  object.Reset(ZolVisPick, ZolVisObject);
  object.Take(copy._object, ZolVisPick, ZolVisObject);
  copy._object = object, copy._lines = original._lines, copy._points = original._points;
}

HRESULT ZolExtIVisProperties::SetProperties(const ZolVisPropertiesValues& values, int geometry)
{
  return SetPropertiesAtt(values, ZolVisAll, geometry);
}

HRESULT ZolExtIVisProperties::ResetProperties(int geometry)
{
  return ResetPropertiesAtt(ZolVisAll, geometry);
}

HRESULT ZolExtIVisProperties::GetProperties(ZolVisPropertiesValues& values, int geometry)
{
  return GetPropertiesAtt(values, ZolVisAll, geometry);
}

HRESULT ZolExtIVisProperties::SetPropertiesAtt(const ZolVisPropertiesValues& values, int property,
                                               int geometry, int)
{
  if (!Find(geometry)) return E_INVALIDARG;
  ZolVisPropertiesValues changed = *Find(geometry);
  changed.Take(values, property, geometry);
  Write(geometry, changed, property);
  return S_OK;
}

HRESULT ZolExtIVisProperties::ResetPropertiesAtt(int property, int geometry, int)
{
  if (!Find(geometry)) return E_INVALIDARG;
  ZolVisPropertiesValues changed = *Find(geometry);
  changed.Reset(property, geometry);
  Write(geometry, changed, property);
  return S_OK;
}

HRESULT ZolExtIVisProperties::GetPropertiesAtt(ZolVisPropertiesValues& values, int property, int geometry,
                                               int)
{
  if (!Find(geometry)) return E_INVALIDARG;
  // The order matters, as the object's own values have to replace the standard ones. With just the
  // width set to 3, the lines give colour 0, 0, 0, line type 1 and width 3.
  GetStandardProperties(values, property, geometry);
  values.Take(*Find(geometry), property, geometry);
  return S_OK;
}

HRESULT ZolExtIVisProperties::GetStandardProperties(ZolVisPropertiesValues& values, int property,
                                                    int geometry)
{
  ZolVisPropertiesValues standard;
  standard.SetColor(0, 0, 0);
  standard.SetWidth(1);
  standard.SetLineType(1);
  standard.SetSymbol(1);
  standard.SetLayer(0);
  standard.SetShowAttr(ZolShown);
  standard.SetPickAttr(1);
  values.Take(standard, property, geometry);
  return S_OK;
}

HRESULT ZolExtIVisProperties::GetPropertyType(ZolBaseUnknown*, int property, unsigned int& geometry,
                                              unsigned int& number)
{
  switch (property) {
    case ZolVisColor:
    case ZolVisLineType:
    case ZolVisWidth: geometry = ZolVisLines; break;
    case ZolVisSymbol: geometry = ZolVisPoints; break;
    case ZolVisLayer:
    case ZolVisShow:
    case ZolVisPick: geometry = ZolVisObject; break;
    default: return E_FAIL;
  }
  number = 0;
  return S_OK;
}

HRESULT ZolExtIVisProperties::IsGeometryKind(const int* geometry)
{
  return geometry && Find(*geometry) ? S_OK : E_FAIL;
}

HRESULT ZolExtIVisProperties::GetGraphicAttributSet(ZolGraphicAttributeSet& attributes, int geometry)
{
  ZolVisPropertiesValues values;
  if (FAILED(GetPropertiesAtt(values, ZolVisAll, geometry))) return E_INVALIDARG;
  unsigned int r = 0, g = 0, b = 0, number = 0;
  // What the geometry does not have stays as it was in the attributes: points give a colour but no
  // line type or thickness, and ZolVisObject gives none of the three.
  if (SUCCEEDED(values.GetColor(r, g, b))) {
    attributes.SetColorIndex(255);
    attributes.SetRGBA(static_cast<unsigned char>(r), static_cast<unsigned char>(g),
                       static_cast<unsigned char>(b), 255);
  }
  if (SUCCEEDED(values.GetLineType(number))) attributes.SetLineType(static_cast<int>(number));
  if (SUCCEEDED(values.GetWidth(number))) attributes.SetThickness(static_cast<int>(number));
  return S_OK;
}

void ZolExtIVisProperties::Apply(ZolRep& rep, ZolBaseUnknown* object)
{
  const ZolIVisProperties_var properties = object;
  ZolVisPropertiesValues values, standard;
  ZolGraphicAttributeSet attributes;
  // Values equal to the standard ones leave the rep untouched, even if they were set on the object
  // one by one.
  if (!properties || FAILED(properties->GetPropertiesAtt(values, ZolVisAll, ZolVisLines)) ||
      FAILED(properties->GetStandardProperties(standard, ZolVisAll, ZolVisLines)) || values == standard)
    return;
  properties->GetGraphicAttributSet(attributes, ZolVisLines);
  rep.SetGraphicAttributeSet(attributes);
}

int ZolExtIVisProperties::GetShowMode() const
{
  // GetShowAttr leaves this unchanged when the show value was never set, so such an object counts
  // as shown.
  ZolShowAttribut show = ZolShown;
  _object.GetShowAttr(show);
  return show == ZolShown;
}
