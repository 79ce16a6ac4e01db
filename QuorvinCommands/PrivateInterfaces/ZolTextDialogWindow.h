#pragma once
#include "Zol2DTextDialogWindow.h"

class ZolDlgEditor;
class ZolDrwMemEditor;
ZOL_FORWARD(ZolIDrwAnnotationComponent, ZolIDrwSimpleText);

/** The letter of a datum feature, or the first line of another simple text. Cancel gives the text back as it was. */
class ZolTextDialogWindow : public Zol2DTextDialogWindow {
  ZOL_CATALOG(ZolTextDialogWindow, ZolDrwMemDialog);

public:
  using Zol2DTextDialogWindow::Zol2DTextDialogWindow;
  void Build(PanelType type) override;
  void SetText(ZolISpecObject* text) override;
  /** Takes back what was typed. */
  void SetOldText();

  // For the dialog's buttons; who makes the dialog subscribes them.
  void AcceptCB(ZolCommand*, ZolNotification* notification, void*) { Leave(notification); }
  void CancelCB(ZolCommand*, ZolNotification* notification, void*);

  ZolDlgEditor* GetEditorPtr() const;
  ZolIDrwAnnotationComponent_var GetSimpleText() const;

private:
  static int OnEditorInput(const ZolUnicodeString& typed, void* window);
  void WriteLine(int number, const ZolUnicodeString& string);

  ZolListValZolUnicodeString _oldLines;
  ZolIDrwSimpleText_var _text;
  ZolDrwMemEditor* _editor = nullptr;
  PanelType _type = NoPanel;
};
