#pragma once
#include <optional>

#include "ZolTextEditing.h"
#include "ZolVidCtl.h"
#include "ZolVidTextSelection.h"

class ZolFrmWindow;
class ZolVidCtlTextEditor;
class ZolVidFraWindow;

/** The declarative text editor, docked in the window. While it stands, the window's sheet browser is hidden. */
class ZolQelTextEditPanelVID : public ZolVidCtl, private ZolTextEditorField {
  ZOL_CLASS(ZolQelTextEditPanelVID);
  ZOL_CATALOG(ZolQelTextEditPanelVID, ZolVidCtl);

public:
  ZolQelTextEditPanelVID() = default;
  ~ZolQelTextEditPanelVID() override;
  /** The panel in a window of its own, not yet shown. */
  static ZolVidFraWindow* CreatePanel(ZolCommand* father, const ZolIDrwText_var& text,
                                      eTextCmdExecutionContext context);
  void Initialize(const ZolIDrwText_var& text, eTextCmdExecutionContext context);
  void GoToEnd() { _editing->GoToEnd(ZolTextEditing::InText | ZolTextEditing::InField); }
  void TemplateDataUpdated() override;
  void RequestDelayedDestruction() override;

  // What its template shows, and calls

  ZolUnicodeString GetText() const;
  /** Without a current sub-string the whole text is selected. */
  ZolVidTextSelection GetSelection() const;
  void TextChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void SelectionChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void CursorPositionChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnOk(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnCancel(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

private:
  void HideSheetBrowser();
  void OnVisibleStateChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnTextStringUpdate(ZolCommand* sender, ZolNotification* event, void* data);

  ZolUnicodeString GetFieldString() const override;
  ZolTextRange GetFieldRange() const override;
  void ShowRange(const ZolTextRange& range) override;
  void ShowString() override;

  std::optional<ZolTextEditing> _editing;
  ZolVidCtlTextEditor* _field = nullptr;  // belongs to the template
  ZolBaseUnknown_WR _windowWithoutBrowser;
};
