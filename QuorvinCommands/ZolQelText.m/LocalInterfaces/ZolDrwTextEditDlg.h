#pragma once
#include "ZolFrmDialog.h"
#include "ZolTextEditing.h"

class ZolDialogAgent;
class ZolDlgCheckButton;
class ZolDlgEditor;

/** The classic text editor: a box with one field, whose place and size are remembered. */
class ZolDrwTextEditDlg : public ZolFrmDialog, private ZolTextEditorField {
  ZOL_CLASS(ZolDrwTextEditDlg);
  ZOL_CATALOG(ZolDrwTextEditDlg, ZolFrmDialog);

public:
  ZolDrwTextEditDlg(ZolDialog* parent, const ZolIDrwText_var& text, eTextCmdExecutionContext context);
  ~ZolDrwTextEditDlg() override;
  virtual void Build();
  void RequestDelayedDestruction() override;

  /** The agent is valued whenever the user presses F2 in the dialog. */
  HRESULT AcceptOnF2Pressed(ZolDialogAgent* agent) const;
  void SetQuickEditMode(unsigned char on);
  void GoToEnd() { _editing.GoToEnd(ZolTextEditing::InText | ZolTextEditing::InField); }

  /** The mode adds up where the range goes: see ZolTextEditing. */
  void SetCurrentSubstring(int start, int end, unsigned long mode);
  int GetStartPos() const { return _editing.GetRange().start; }
  int GetEndPos() const { return _editing.GetRange().end; }
  ZolIDrwText_var GetTextElem() const { return _editing.GetText(); }
  ZolDlgEditor* GetEditor() const { return _field; }

  /** While it is set, the field does not change the text. The next event of the text clears it. */
  unsigned char GetEditOfAttributeLink() const { return _editing.IsFieldIgnored(); }
  void SetEditOfAttributeLink(unsigned char on) { _editing.IgnoreField(on); }

private:
  void RestoreRectangle();
  void StoreRectangle();
  void CreateField();

  ZolUnicodeString GetFieldString() const override;
  ZolTextRange GetFieldRange() const override;
  void ShowRange(const ZolTextRange& range) override;
  void ShowString() override;

  static int DRWTextEditorInputCBMethod(const ZolUnicodeString& text, void* dialog);
  void OnSelectionChange(ZolCommand* sender, ZolNotification* notification, void* data);
  void OnTextStringUpdate(ZolCommand* sender, ZolNotification* notification, void* data);
  void OnClose(ZolCommand* sender, ZolNotification* notification, void* data);

  eTextCmdExecutionContext _context;
  ZolDlgEditor* _field = nullptr;
  ZolDlgCheckButton* _f2Button = nullptr;
  ZolTextEditing _editing;
};
