#pragma once
#include <optional>

#include "ZolIDuiFilterComponentForEdition.h"
#include "ZolQelEditFilterVisualization.h"
#include "ZolVidColor.h"
#include "ZolVidCtl.h"

class ZolPathElement;

/**
 * A row of the filter editor: a component of the filter, with buttons for each property of its visualization. The buttons
 * change the row alone; who hears its events changes the filter, by ApplyVisualization.
 * Rows live as long as somebody holds them.
 */
class ZolQelEditFilterListItem : public ZolVidCtl {
  ZOL_CLASS(ZolQelEditFilterListItem);
  ZOL_CATALOG(ZolQelEditFilterListItem, ZolVidCtl);

public:
  /** The mask says which attributes the filter supports: 2 low intensity, 4 pick, 8 cut, 16 colour and alpha. */
  ZolQelEditFilterListItem(const ZolBaseUnknown_var& component, ZolCommand* father, const ZolString& name,
                           unsigned attributeMask, int filterMode);
  /** For style sheets. */
  ZolQelEditFilterListItem() = default;

  /** Shows what the component says. */
  HRESULT Initialize();
  HRESULT ReadVisualization(ZolQelEditFilterVisualization& visualization);
  /** Writes it to the component and shows it. */
  HRESULT ApplyVisualization(const ZolQelEditFilterVisualization& visualization);
  HRESULT RefreshModes();
  HRESULT UpdateStatus();
  /** 0 inactive, 1 active, 2 updated automatically. The count of found elements is shown when it is above 0. */
  HRESULT ShowStatus(int status, int count);

  const ZolIDuiFilterComponentForEdition_var& GetFilterComponent() const { return _component; }
  int IsObjectFilter() const;
  bool RepresentsPath(const ZolPathElement* path) const;
  /** The 3D filter, or the element that the row stands for; null when it covers another number of elements. */
  ZolBaseUnknown_var GetFilteredObject() const;
  int GetVisibilitySortKey() const;
  /** Which of two backgrounds it has. */
  void SetStripeKind(int kind);

  // What the row shows, by the names of the properties. Setters tell the style sheet.

  int GetItemVisuMode() const { return _visuMode; }
  int GetItemLowIntMode() const { return _lowIntMode; }
  int GetItemPickMode() const { return _pickMode; }
  int GetItemCutUncutMode() const { return _cutMode; }
  int GetItemRGBAMode() const { return _colorMode; }
  /** A hidden row has no other mode on; another mode on shows the row again. */
  void SetItemVisuMode(int mode);
  void SetItemLowIntMode(int mode);
  void SetItemPickMode(int mode);
  void SetItemCutUncutMode(int mode);
  /** Without a colour the mode stays as it is. */
  void SetItemRGBAMode(int mode);
  /** Null without one. */
  const ZolQelRGBA* GetColor() const { return _color ? &*_color : nullptr; }

  ZolUnicodeString GetItemName() const { return _displayName; }
  ZolUnicodeString GetItemIcon() const { return _iconName; }
  ZolUnicodeString GetRefreshFilterIcon() const { return _refreshIcon; }
  void SetRefreshFilterIcon(const ZolUnicodeString& iconName);
  ZolUnicodeString GetStatus() const { return _status; }
  void SetStatus(const ZolUnicodeString& text);
  int GetEnableItem() const { return _isEnabled; }
  void SetEnableItem(int enabled);
  int GetElementStatusVisibleFlag() const { return _isStatusVisible; }
  int GetRefreshButtonVisibleFlag() const { return _isRefreshVisible; }
  int GetIsLowIntAttributeAllowed() const { return HasAttribute(LowIntensity); }
  int GetIsPickNoPickAttributeAllowed() const { return HasAttribute(Pick); }
  int GetIsCutUncutAttributeAllowed() const { return HasAttribute(Cut); }
  int GetIsRGBAAttributeAllowed() const { return HasAttribute(Color); }
  int GetIsRGBAInitialized();
  int GetIsALPHAInitialized() const;
  ZolVidColor GetItemVidColor() const;
  ZolVidColor GetLineColor() const;
  ZolVidColor GetTextColor() const;
  ZolUnicodeString GetVisibilityIconOver() const;
  ZolUnicodeString GetVisibilityIconOn() const;
  ZolUnicodeString GetVisibilityIconOff() const;
  ZolUnicodeString GetRefreshFilterIconOver() const { return "I_RefreshOver"; }
  ZolUnicodeString GetStatusTooltip() const;

  // What the user does
  void OnVisuModeModified(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnLowIntModeModified(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnPickModeModified(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnCutUncutModeModified(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnRGBAModeModified(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnColorPickerClicked(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(SendColorPickerEvent()); }
  void OnReExecuteObjectFilter(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(SendReExecuteObjectFilterEvent()); }
  void RemoveItem(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(SendRemoveEvent()); }
  void RemoveObjectFilter(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(SendRemoveObjectFilterEvent()); }

  // What the row then tells, by the same names
  static ZolNUVEvent* SendVisuModeEvent();
  static ZolNUVEvent* SendLowIntModeEvent();
  static ZolNUVEvent* SendPickModeEvent();
  static ZolNUVEvent* SendCutUncutModeEvent();
  static ZolNUVEvent* SendRGBAModeEvent();
  static ZolNUVEvent* SendColorPickerEvent();
  static ZolNUVEvent* SendReExecuteObjectFilterEvent();
  static ZolNUVEvent* SendRemoveEvent();
  static ZolNUVEvent* SendRemoveObjectFilterEvent();

private:
  enum Attribute : unsigned { LowIntensity = 2, Pick = 4, Cut = 8, Color = 16 };
  bool HasAttribute(Attribute attribute) const { return _attributeMask & attribute; }
  /** Null: the element keeps its own. */
  void ApplyColor(const ZolQelRGBA* color);
  void SetMode(int& property, int mode, const char* name);
  void ShowAndSwitch(int mode, void (ZolQelEditFilterListItem::*set)(int));
  void SetFlag(unsigned char& flag, unsigned char value, const char* name);
  void Tell(ZolNUVEvent* event);

  ZolUnicodeString _iconName, _displayName, _refreshIcon, _status;
  unsigned char _isStatusVisible = 1, _isRefreshVisible = 1, _isEnabled = 1;
  int _visuMode = 0, _lowIntMode = 0, _pickMode = 0, _cutMode = 0, _colorMode = 0;
  int _stripeKind = 0;
  unsigned _attributeMask = 0;
  int _filterMode = 0;
  ZolIDuiFilterComponentForEdition_var _component;
  std::optional<ZolQelRGBA> _color;
};
