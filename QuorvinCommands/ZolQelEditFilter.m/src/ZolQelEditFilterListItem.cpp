/*
 * Backs one row of a filter editing list: a filter component's name, icon, status and display
 * attributes become bindable properties. Initialize fills the row from the component through
 * ReadVisualization and UpdateStatus. The handlers of the mode buttons change only the modes held
 * by the row and raise an event; the component is written by ApplyVisualization. Mode changes pass
 * through SetMode, which keeps "hidden" exclusive with the other modes and announces the change.
 * The colour in _color outlives switching it off, so that it can be switched on again.
 */
#include "ZolQelEditFilterListItem.h"

#include "ZolIDriFilterComponent.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVMembers.h"
#include "ZolPathElement.h"

typedef ZolQelEditFilterListItem Row;
typedef ZolQelEditFilterVisualization Visualization;

ZOL_REGISTER(ZolQelEditFilterListItem, Implementation, ZolVidCtl, "ZolNull");

static ZolUnicodeString Translate(const ZolString& key)
{
  return ZolMsgCatalog::BuildMessage(Row::ClassName(), key);
}

// The key is a template argument so that each tooltip gets a function of its own without any
// state. The object passed in is ignored, as the text is the same for all rows.
template <const char* key>
static ZolBaseUnknown_var GetTooltipOf(ZolBaseUnknown*)
{
  return ZolNUVBox<ZolUnicodeString>::Box(Translate(key));
}

// The names given here are what AnnounceChange is called with as plain strings further down. The
// compiler does not compare the two, so a renamed property needs its announcements renamed as
// well.
ZOL_NUV_BUILDER(ZolQelEditFilterListItem, "ZolVidCtl")
{
  ZOL_NUV_READ_ONLY(Row, ItemVidColor, "ZolVidColor");
  ZOL_NUV_READ_ONLY(Row, LineColor, "ZolVidColor");
  ZOL_NUV_READ_ONLY(Row, TextColor, "ZolVidColor");
  ZOL_NUV_READ_ONLY(Row, IsLowIntAttributeAllowed, "int");
  ZOL_NUV_READ_ONLY(Row, IsPickNoPickAttributeAllowed, "int");
  ZOL_NUV_READ_ONLY(Row, IsCutUncutAttributeAllowed, "int");
  ZOL_NUV_READ_ONLY(Row, IsRGBAAttributeAllowed, "int");
  ZOL_NUV_READ_ONLY(Row, IsRGBAInitialized, "int");
  ZOL_NUV_READ_ONLY(Row, IsALPHAInitialized, "int");
  ZOL_NUV_PROPERTY(Row, ItemVisuMode, "int");
  ZOL_NUV_PROPERTY(Row, ItemLowIntMode, "int");
  ZOL_NUV_PROPERTY(Row, ItemPickMode, "int");
  ZOL_NUV_PROPERTY(Row, ItemCutUncutMode, "int");
  ZOL_NUV_PROPERTY(Row, ItemRGBAMode, "int");
  ZOL_NUV_READ_ONLY(Row, ElementStatusVisibleFlag, "int");
  ZOL_NUV_READ_ONLY(Row, RefreshButtonVisibleFlag, "int");
  ZOL_NUV_PROPERTY(Row, EnableItem, "int");
  ZOL_NUV_READ_ONLY(Row, ItemIcon, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Row, ItemName, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Row, RefreshFilterIcon, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Row, RefreshFilterIconOver, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Row, Status, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Row, VisibilityIconOver, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Row, VisibilityIconOn, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Row, VisibilityIconOff, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Row, StatusTooltip, "ZolUnicodeString");
// A string literal cannot be a template argument, but an array with static storage can. The braces
// give each use a scope of its own, so the name `key` can be repeated.
#define TOOLTIP(Name, Key)                                              \
  {                                                                     \
    static constexpr char key[] = Key;                                  \
    builder->AddProperty(Name, "ZolUnicodeString", &GetTooltipOf<key>); \
  }
  TOOLTIP("ReExecuteObjectFilterBtnTooltip", "ReExecuteObjectFilterBtnTooltip")
  TOOLTIP("VisuItemBtnTooltip", "VisuItemBtnTooltip")
  TOOLTIP("LowIntItemBtnTooltip", "ColorItemBtnTooltip")  // the catalogs of former releases have it so
  TOOLTIP("PickItemBtnTooltip", "PickItemBtnTooltip")
  TOOLTIP("CutItemBtnTooltip", "CutItemBtnTooltip")
  TOOLTIP("RGBAItemBtnTooltip", "RGBAItemBtnTooltip")
  TOOLTIP("ColorPickerBtnTooltip", "ColorPickerBtnTooltip")
  TOOLTIP("RemoveItemBtnTooltip", "RemoveItemBtnTooltip")
#undef TOOLTIP
  ZOL_NUV_HANDLER(Row, OnVisuModeModified);
  ZOL_NUV_HANDLER(Row, OnLowIntModeModified);
  ZOL_NUV_HANDLER(Row, OnPickModeModified);
  ZOL_NUV_HANDLER(Row, OnCutUncutModeModified);
  ZOL_NUV_HANDLER(Row, OnRGBAModeModified);
  ZOL_NUV_HANDLER(Row, OnColorPickerClicked);
  ZOL_NUV_HANDLER(Row, OnReExecuteObjectFilter);
  ZOL_NUV_HANDLER(Row, RemoveItem);
  ZOL_NUV_HANDLER(Row, RemoveObjectFilter);
#define EVENT(Name) builder->AddEvent(#Name, &Row::Name)
  EVENT(SendVisuModeEvent);
  EVENT(SendLowIntModeEvent);
  EVENT(SendPickModeEvent);
  EVENT(SendCutUncutModeEvent);
  EVENT(SendRGBAModeEvent);
  EVENT(SendColorPickerEvent);
  EVENT(SendReExecuteObjectFilterEvent);
  EVENT(SendRemoveEvent);
  EVENT(SendRemoveObjectFilterEvent);
#undef EVENT
}

// The builder above adds the events under the same stringized names, so a new event needs an entry
// in both lists.
#define EVENT(Name, Mode) ZOL_NUV_EVENT(ZolQelEditFilterListItem, Name, #Name, Mode, ZolNUVEventArgs)
EVENT(SendVisuModeEvent, FromPanel);
EVENT(SendLowIntModeEvent, FromPanel);
EVENT(SendPickModeEvent, FromWidget);
EVENT(SendCutUncutModeEvent, FromWidget);
EVENT(SendRGBAModeEvent, FromWidget);
EVENT(SendColorPickerEvent, FromWidget);
EVENT(SendReExecuteObjectFilterEvent, FromWidget);
EVENT(SendRemoveEvent, FromWidget);
EVENT(SendRemoveObjectFilterEvent, FromWidget);
#undef EVENT

// Reads nothing from the component yet; that is left to Initialize. `filterMode` decides later on
// the icons, the sort key and what a click on the visibility button does.
Row::ZolQelEditFilterListItem(const ZolBaseUnknown_var& component, ZolCommand* father, const ZolString& name,
                              unsigned attributeMask, int filterMode)
    : ZolVidCtl(father, name), _attributeMask(attributeMask), _filterMode(filterMode), _component(component)
{
  ZOL_ENSURE_HANDLER(_component);
}

// ---- the component

HRESULT Row::Initialize()
{
  ZOL_CHECK_HANDLER(_component, return E_UNEXPECTED);
  _component->GetName(_displayName);
  _component->GetIcon(_iconName);
  // Emptied first because ShowStatus does not always set a text, for instance not for status 1 of
  // a plain element.
  _status = "";
  RefreshModes();
  return UpdateStatus();
}

int Row::IsObjectFilter() const
{
  return ZolIDuiFilterComponentForEditionPLMFilter_var(_component) != nullptr;
}

bool Row::RepresentsPath(const ZolPathElement* path) const
{
  ZOL_CHECK_HANDLER(_component, return false);
  // Only S_OK is a match; another success code such as S_FALSE counts as no.
  return _component->CompareWithPath(path) == S_OK;
}

// An object filter answers with the filter itself, a plain element with the leaf of its path. The
// result is null when the paths can't be had or are not exactly one, so callers have to test it.
ZolBaseUnknown_var Row::GetFilteredObject() const
{
  if (const ZolIDuiFilterComponentForEditionPLMFilter_var objectFilter = _component) {
    ZolBaseUnknown_var filter;
    objectFilter->GetFilterObject(filter);
    return filter;
  }
  const ZolIDriFilterComponent_var component = _component;
  ZOL_CHECK_HANDLER(component, return nullptr);
  ZolListValZolBaseUnknown_var paths;
  if (FAILED(component->GetPaths(paths))) return nullptr;  // it is deleted
  ZOL_CHECK_TRUE(paths.Size() == 1, return nullptr);
  // The list counts from 1, so this is its only entry.
  const auto* const path = ZolSysDynamicCast<ZolPathElement>(paths[1]);
  ZOL_CHECK_PTR(path, return nullptr);
  return path->GetLeafElement();
}

// Translates the stored attributes into modes, without touching the modes of the row. It does have
// one side effect: a stored colour replaces _color. When no colour is stored, _color keeps its
// former value.
HRESULT Row::ReadVisualization(Visualization& visualization)
{
  const ZolIDriFilterComponent_var component = _component;
  ZOL_CHECK_HANDLER(component, return E_UNEXPECTED);
  // What is absent reads as 0.
  const auto read = [&component](int kind, int& value) {
    value = 0;
    return component->GetAttribute(kind, value) == S_OK;
  };
  int show, cut = 0, lowIntensity, pick, color, alpha;
  visualization.SetStandard();
  // Hidden needs a stored 0. The call's result is tested too, because an absent attribute also
  // leaves 0 in `show` and must not hide the element.
  visualization.invisibility = read(ZolDriFilterShow, show) && show == 0;
  // Has to come before the low intensity, whose meaning depends on `cut`.
  if (HasAttribute(Cut)) visualization.uncut = read(ZolDriFilterCut, cut) && cut == 0;
  if (HasAttribute(LowIntensity)) {
    // The bool is used as the threshold to exceed. With cut = 0 an intensity of 1 gives 1 > 1,
    // normal light, and 2 gives low light; with cut = 1 an intensity of 1 gives 1 > 0, low light.
    const bool isMeantForSections = HasAttribute(Cut) && cut == 0;  // uncut elements are stored with 1
    visualization.lowLight =
        read(ZolDriFilterLowIntensity, lowIntensity) && show != 0 && lowIntensity > isMeantForSections;
  }
  if (HasAttribute(Pick)) visualization.unpickable = read(ZolDriFilterPick, pick) && pick == 0;
  if (!HasAttribute(Color)) return S_OK;

  const bool hasColor = read(ZolDriFilterColor, color), hasAlpha = read(ZolDriFilterAlpha, alpha);
  if (!hasColor && !hasAlpha) return S_OK;
  const auto byte = [](int value) { return static_cast<unsigned char>(value); };
  // The last two arguments mark the colour as alpha only and as colour only. With a stored colour
  // 0xFF8000 and no alpha, the bytes are 255, 128, 0 and 0, marked colour only, so the 0 is not
  // taken for a real alpha.
  _color = ZolQelRGBA({byte(color >> 16), byte(color >> 8), byte(color), byte(alpha)}, !hasColor, !hasAlpha);
  // For a hidden element the colour is just remembered: ChangeRGBAProperty with On would make the
  // visualization visible again.
  if (visualization.invisibility == Visualization::Off)
    visualization.ChangeRGBAProperty(Visualization::On, *_color);
  return S_OK;
}

// Writes the visualization to the component and brings the row's modes in line. Hidden wins: the
// other properties are then stored as off, whatever was asked for. A property that is neither On
// nor Off ends the call with E_UNEXPECTED, and what was written before it stays written, so pass a
// visualization for which IsKnown holds.
HRESULT Row::ApplyVisualization(const Visualization& visualization)
{
  const auto isOnOrOff = [](int mode) { return mode == Visualization::On || mode == Visualization::Off; };
  ZOL_CHECK_HANDLER(_component, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(isOnOrOff(visualization.invisibility), return E_UNEXPECTED);
  const bool isShown = visualization.invisibility == Visualization::Off;
  _component->SetAttribute(ZolDriFilterShow, isShown);

  if (HasAttribute(LowIntensity)) {
    ZOL_CHECK_TRUE(isOnOrOff(visualization.lowLight), return E_UNEXPECTED);
    // The stored value is 0 for normal light, 1 for low light and 2 for low light on an uncut
    // element, which is the counterpart of the threshold in ReadVisualization.
    const bool isPale = isShown && visualization.lowLight;
    // An uncut element with 1 reads as one in normal light.
    const int intensity =
        isPale && HasAttribute(Cut) && visualization.uncut == Visualization::On ? 2 : isPale;
    _component->SetAttribute(ZolDriFilterLowIntensity, intensity);
    SetItemLowIntMode(isPale);
  }
  if (HasAttribute(Pick)) {
    ZOL_CHECK_TRUE(isOnOrOff(visualization.unpickable), return E_UNEXPECTED);
    const bool isUnpickable = isShown && visualization.unpickable;
    // The attribute says "pickable" while the mode says "unpickable", hence the negation; the same
    // goes for cut and uncut below.
    _component->SetAttribute(ZolDriFilterPick, !isUnpickable);
    SetItemPickMode(isUnpickable);
  }
  if (HasAttribute(Cut)) {
    ZOL_CHECK_TRUE(isOnOrOff(visualization.uncut), return E_UNEXPECTED);
    const bool isUncut = isShown && visualization.uncut;
    _component->SetAttribute(ZolDriFilterCut, !isUncut);
    SetItemCutUncutMode(isUncut);
  }
  SetItemVisuMode(!isShown);
  if (!HasAttribute(Color)) return S_OK;
  // Hidden or uncoloured both lead to a null pointer, which makes ApplyColor remove the stored
  // colour.
  const bool isColored = isShown && visualization.GetRGBAProperty() == Visualization::On;
  ZOL_CHECK_PTR(!isColored || visualization.GetRGBAColor(), return E_UNEXPECTED);
  ApplyColor(isColored ? visualization.GetRGBAColor() : nullptr);
  return S_OK;
}

// Null removes both colour attributes and switches the mode off, but leaves _color as it is for a
// later click on the colour button.
void Row::ApplyColor(const ZolQelRGBA* color)
{
  if (color && !(_color && *_color == *color)) {
    _color = ZolQelRGBA(*color);
    // A colour marked both alpha only and colour only defines neither part, so there is nothing to
    // announce.
    if (!color->IsAlphaOnly() || !color->IsColorOnly()) {
      AnnounceChange("IsRGBAInitialized");
      AnnounceChange("IsALPHAInitialized");
    }
  }
  // An undefined part is removed rather than written as 0, because ReadVisualization tells
  // "absent" from "black" or "alpha 0" by whether the attribute exists.
  const auto write = [this](int kind, bool isDefined, int value) {
    if (isDefined)
      _component->SetAttribute(kind, value);
    else
      _component->RemoveAttribute(kind);
  };
  const ZolVidRGBA rgba = color ? color->GetColor() : ZolVidRGBA{};
  // Red 255, green 128 and blue 0 become 0xFF8000, the layout ReadVisualization takes apart.
  write(ZolDriFilterColor, color && !color->IsAlphaOnly(), rgba.red << 16 | rgba.green << 8 | rgba.blue);
  write(ZolDriFilterAlpha, color && !color->IsColorOnly(), rgba.alpha);
  // Comes after _color is set, since SetItemRGBAMode does nothing without a colour.
  SetItemRGBAMode(color != nullptr);
}

HRESULT Row::RefreshModes()
{
  // Visibility is set after the light, pick and cut modes because switching one of those on shows
  // the row. If the component holds both hidden and unpickable, the pick mode first shows the row,
  // then the visibility hides it and clears the pick mode.
  Visualization read;
  ReadVisualization(read);
  SetItemLowIntMode(read.lowLight);
  SetItemPickMode(read.unpickable);
  SetItemCutUncutMode(read.uncut);
  SetItemVisuMode(read.invisibility);
  SetItemRGBAMode(read.GetRGBAProperty());
  return S_OK;
}

// ---- status

HRESULT Row::UpdateStatus()
{
  ZOL_CHECK_HANDLER(_component, return E_UNEXPECTED);
  // The count stays 0 for plain elements, which have no number of elements to show.
  int status = 0, count = 0;
  if (const ZolIDuiFilterComponentForEditionPLMFilter_var objectFilter = _component)
    objectFilter->GetNbElements(count);
  _component->GetStatus(status);
  return ShowStatus(status, count);
}

// Announces only a real change: std::exchange stores the new value and returns the old one for the
// comparison.
void Row::SetFlag(unsigned char& flag, unsigned char value, const char* name)
{
  if (std::exchange(flag, value) != value) AnnounceChange(name);
}

HRESULT Row::ShowStatus(int status, int count)
{
  const int isObjectFilter = IsObjectFilter();
  // Status 2 exists for object filters only and is refused before anything in the row has changed.
  ZOL_CHECK_TRUE(status != 2 || isObjectFilter, return E_UNEXPECTED);
  if (status >= 0 && status <= 2) {
    // An object filter offers its refresh button in status 1 and 2; a plain element shows its
    // status text only in status 0. A status outside 0 to 2 leaves both flags alone.
    if (isObjectFilter)
      SetFlag(_isRefreshVisible, status != 0, "RefreshButtonVisibleFlag");
    else
      SetFlag(_isStatusVisible, status == 0, "ElementStatusVisibleFlag");
  }
  if (status == 0) {
    SetStatus(Translate("Status.Inactive"));
    SetEnableItem(0);
    // SetEnableItem announces only EnableItem, though GetTextColor depends on the same flag.
    AnnounceChange("TextColor");
  }
  if (status == 1 && isObjectFilter) {
    SetRefreshFilterIcon("I_RefreshOff");
    if (count > 0) {
      ZolUnicodeString number;
      number.BuildFromNum(count);
      SetStatus(ZolMsgCatalog::BuildMessage(ClassName(), "Status.NbElement", &number, 1));
    }
  }
  if (status == 2) SetRefreshFilterIcon("I_RefreshOn");
  AnnounceChange("StatusTooltip");
  return S_OK;
}

ZolUnicodeString Row::GetStatusTooltip() const
{
  // The row keeps the translated text and not its key, so the key is found again by translating
  // the candidates. A text that matches neither gets the tooltip of the element count.
  for (const char* const key : {"Status.Inactive", "Status.ToExecute"})
    if (_status == Translate(key)) return Translate(ZolString(key) + ".Tooltip");
  return Translate("Status.NbElement.Tooltip");
}

void Row::SetStatus(const ZolUnicodeString& text)
{
  _status = text;
  AnnounceChange("Status");
}

void Row::SetRefreshFilterIcon(const ZolUnicodeString& iconName)
{
  _refreshIcon = iconName;
  AnnounceChange("RefreshFilterIcon");
}

void Row::SetEnableItem(int enabled)
{
  // Only 1 enables; other values, also non-zero ones, disable.
  _isEnabled = enabled == 1;
  AnnounceChange("EnableItem");
}

// ---- modes

void Row::SetMode(int& property, int mode, const char* name)
{
  // Keeps the rule that a hidden row has no other mode on. The setters called below come back into
  // this method, but they pass Off, which triggers no further setter, so the recursion ends after
  // one level. The property is stored first, so whoever reacts to an announcement from the nested
  // calls already reads the new value.
  property = mode;
  // The address tells which mode is being set, so the member itself has to be passed and not a
  // copy.
  if (&property == &_visuMode) {
    if (mode == Visualization::On) {
      SetItemLowIntMode(Visualization::Off);
      SetItemPickMode(Visualization::Off);
      SetItemCutUncutMode(Visualization::Off);
      SetItemRGBAMode(Visualization::Off);
    }
  } else if (mode == Visualization::On) {
    SetItemVisuMode(Visualization::Off);
  }
  AnnounceChange(name);
  // In a displaying filter this icon depends on the light, pick and cut modes too, so a change of
  // those may alter it.
  if (_filterMode == ZolQelDisplayingFilter && _visuMode == Visualization::Off)
    AnnounceChange("VisibilityIconOff");
}

void Row::SetItemVisuMode(int mode) { SetMode(_visuMode, mode, "ItemVisuMode"); }
void Row::SetItemLowIntMode(int mode) { SetMode(_lowIntMode, mode, "ItemLowIntMode"); }
void Row::SetItemPickMode(int mode) { SetMode(_pickMode, mode, "ItemPickMode"); }
void Row::SetItemCutUncutMode(int mode) { SetMode(_cutMode, mode, "ItemCutUncutMode"); }
void Row::SetItemRGBAMode(int mode)
{
  // Without a colour the request is dropped, also one for Off, and the mode keeps its value.
  if (_color) SetMode(_colorMode, mode, "ItemRGBAMode");
}

int Row::GetVisibilitySortKey() const
{
  // Gives 1 to the rows that do what the filter is for, hidden in a concealing filter and shown in
  // a displaying one, and ByValue puts higher values first.
  return _filterMode == ZolQelConcealingFilter ? _visuMode : _visuMode != Visualization::On;
}

void Row::OnVisuModeModified(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  const bool isPlain = _lowIntMode == 0 && _pickMode == 0 && _cutMode == 0;
  // In a displaying filter the first click on a shown row with other modes on only resets these,
  // and the next click hides the row. A colour alone does not count as such a mode, so that row is
  // hidden at once.
  if (_filterMode == ZolQelDisplayingFilter && _visuMode == Visualization::Off && !isPlain) {
    SetItemLowIntMode(Visualization::Off);
    SetItemPickMode(Visualization::Off);
    SetItemCutUncutMode(Visualization::Off);
    SetItemVisuMode(Visualization::Off);
    SetItemRGBAMode(Visualization::Off);
  } else {
    SetItemVisuMode(_visuMode != Visualization::On);
  }
  // Raised last, so that listeners find the new modes in the row.
  Tell(SendVisuModeEvent());
}

// Shows a hidden row before switching the mode. `mode` is a copy of the value before the click;
// anything but On is switched to On.
void Row::ShowAndSwitch(int mode, void (Row::*set)(int))
{
  if (_visuMode != Visualization::Off) SetItemVisuMode(Visualization::Off);
  (this->*set)(mode != Visualization::On);
}

void Row::OnLowIntModeModified(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ShowAndSwitch(_lowIntMode, &Row::SetItemLowIntMode);
  Tell(SendLowIntModeEvent());
}
void Row::OnPickModeModified(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ShowAndSwitch(_pickMode, &Row::SetItemPickMode);
  Tell(SendPickModeEvent());
}
void Row::OnCutUncutModeModified(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ShowAndSwitch(_cutMode, &Row::SetItemCutUncutMode);
  Tell(SendCutUncutModeEvent());
}
void Row::OnRGBAModeModified(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ShowAndSwitch(_colorMode, &Row::SetItemRGBAMode);
  Tell(SendRGBAModeEvent());
}

void Row::Tell(ZolNUVEvent* event) { ZOL_ENSURE_TRUE(Raise(event)); }

// ---- icons and colours

ZolUnicodeString Row::GetVisibilityIconOver() const
{
  return _filterMode == ZolQelConcealingFilter ? "I_Mask_Over" : "I_Display_Over";
}
ZolUnicodeString Row::GetVisibilityIconOn() const
{
  return _filterMode == ZolQelConcealingFilter ? "I_Mask_On" : "I_Display_Off";
}
ZolUnicodeString Row::GetVisibilityIconOff() const
{
  if (_filterMode == ZolQelConcealingFilter) return "I_Mask_Off";
  // The colour mode is left out here, as it is in the test for a plain row in OnVisuModeModified.
  return _visuMode || _lowIntMode || _pickMode || _cutMode ? "I_Display_Off" : "I_Display_On";
}

void Row::SetStripeKind(int kind)
{
  _stripeKind = kind;
  AnnounceChange("LineColor");
}

ZolVidColor Row::GetLineColor() const
{
  return {_stripeKind ? 0.1 : 0.0, 150, ZolVidPalette::First, ZolVidPalette::Second};
}
ZolVidColor Row::GetTextColor() const
{
  const int grey = _isEnabled ? 0 : 120;
  return {grey, grey, grey, 255};
}
ZolVidColor Row::GetItemVidColor() const
{
  // Without a colour the field takes the row's background and so does not stand out.
  if (!_color) return GetLineColor();
  const ZolVidRGBA shown = _color->GetShownOver({255, 255, 255, 255});
  return {shown.red, shown.green, shown.blue, 255};  // a colour without alpha is opaque
}

int Row::GetIsRGBAInitialized()
{
  // Reading this property has an effect: when the answer is yes, ItemVidColor is announced. The
  // announcement of IsRGBAInitialized in ApplyColor thus also renews the painted colour once the
  // property is read.
  const bool isInitialized = HasAttribute(Color) && _color && !_color->IsAlphaOnly();
  if (isInitialized) AnnounceChange("ItemVidColor");
  return isInitialized;
}
int Row::GetIsALPHAInitialized() const { return HasAttribute(Color) && _color && _color->IsAlphaOnly(); }
