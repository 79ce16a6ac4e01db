#pragma once
#include "ZolOwned.h"
#include "ZolTextCmdContexts.h"

class ZolDialogAgent;
class ZolDrwTextEditDlg;
class ZolQelTextEditPanelVID;
class ZolVidFraWindow;
ZOL_FORWARD(ZolIDrwText);

/** The editor of a text, whichever it is: the classic dialog or, with "Zol_VTP_LA" defined, the panel in the window. */
class ZolQelTextEditPanel : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTextEditPanel);

public:
  ZolQelTextEditPanel(const ZolIDrwText_var& text, eTextCmdExecutionContext context);

  /** That of the editor, which sends TextEditorCloseNotif, ZolDrwTextInputNotification and
   * ZolDrwTextModelAfterUndoRedoNotif; null without an editor. */
  ZolCallbackManager* GetCallbackManager() override;
  void SetVisibleFlag(unsigned char visible);
  void SetQuickEditMode(unsigned char on);
  /** What is typed next goes behind the text. */
  void GoToEnd();
  /** S_FALSE for the panel, which knows no F2. */
  HRESULT AcceptOnF2Pressed(ZolDialogAgent* agent) const;

private:
  ZolQelTextEditPanelVID* GetPanel() const;

  ZolOwned<ZolDrwTextEditDlg> _dialog;
  ZolOwned<ZolVidFraWindow> _window;
};
