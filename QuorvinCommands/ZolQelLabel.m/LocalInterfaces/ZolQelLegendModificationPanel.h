#pragma once
#include "ZolList.h"
#include "ZolUnicodeString.h"
#include "ZolVidCtl.h"
#include "ZolVidTextSelection.h"
#include "ZolViewerEvents.h"

class ZolNUVEventArgs;
class ZolVidCtlTextEditor;
class ZolVidFraWindow;

/** The legend that labels have in common and, while a single label is edited, the label's name. */
class ZolQelLegendModificationPanel : public ZolVidCtl {
  ZOL_CLASS(ZolQelLegendModificationPanel);
  ZOL_CATALOG(ZolQelLegendModificationPanel, ZolVidCtl);

public:
  ZolQelLegendModificationPanel() : ZolVidCtl(nullptr, ClassName()) {}

  /** A hidden window with a new panel: dockable and with the label's name for a label that is edited, else a dialog of the
   * father. */
  static ZolVidFraWindow* CreateLegendWindow(ZolCommand* father, int labelEdition);
  /** Shows what the items, each a ZolIAnnLegendTableItem, have in common. */
  void SetLegendTableItems(const ZolListValZolBaseUnknown_var& items);
  unsigned char IsLegendModified() const { return _isLegendModified; }
  unsigned char IsLabelModified() const { return _isLabelModified; }
  void SetFocusOnLegend(unsigned char focus);
  /** Takes what stands in the editors, as if the user had left them. */
  void FinishTyping();

  // What the panel sends when its buttons are pressed.
  ZolNotification* GetOkNotification() const;
  ZolNotification* GetCancelNotification() const;

  ZolUnicodeString GetLegend() const { return _legend; }
  /** With the focus on the legend it is selected too, so that what is typed replaces it. */
  void SetLegend(const ZolUnicodeString& legend);
  ZolUnicodeString GetPlaceHolderText() const { return _placeHolderText; }
  void SetPlaceHolderText(const ZolUnicodeString& text);
  ZolUnicodeString GetLabel() const { return _label; }
  void SetLabel(const ZolUnicodeString& label);
  bool GetLabelEditionAllowed() const { return _isLabelEditionAllowed; }
  void SetLabelEditionAllowed(bool allowed);
  ZolVidTextSelection GetSelectedLegend() const { return _selectedLegend; }
  void SetSelectedLegend(const ZolVidTextSelection& range);

  void OnLegendEdtFocusOut(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnLabelEditionFinished(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnOKBtnPress(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnCancelBtnPress(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

protected:
  void TemplateDataUpdated() override;

private:
  ZolUnicodeString _legend, _placeHolderText, _label;
  ZolVidTextSelection _selectedLegend;
  ZolWeakPointer<ZolVidCtlTextEditor> _legendEditor;
  bool _isLegendModified = false, _isLabelModified = false;  // by the user
  bool _hasFocusOnLegend = false;
  bool _isLabelEditionAllowed = false;
};
