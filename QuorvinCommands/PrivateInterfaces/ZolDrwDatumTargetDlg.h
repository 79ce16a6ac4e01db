#pragma once
#include "Zol2DTextDialogWindow.h"

class ZolDlgEditor;
class ZolDrwMemEditor;
class ZolDrwMemIconBox;
ZOL_FORWARD(ZolIDftDatumTarget, ZolIDftStandard);

/** Shape and size of the area of a datum target, and its datum. A new target begins with the shape and size that the last one
 * got. */
class ZolDrwDatumTargetDlg : public Zol2DTextDialogWindow {
public:
  /** The standard gives the images of the shapes. */
  ZolDrwDatumTargetDlg(ZolDialog* father, const ZolString& name, ZolIDftStandard* standard);
  ZolString GetResourceFilename(int level) const override;

  void Build(PanelType type) override;
  void SetText(ZolISpecObject* text) override;

  enum Field : int { UpperField = 1, LowerField = 2 };
  HRESULT DatTgtInsert(const ZolUnicodeString& text, int field);
  void ModifyEditorField(ZolCommand*, ZolNotification*, void*);
  void ModifyDownField(ZolCommand*, ZolNotification*, void*);
  void ModifyTypeOfAreaOfContact(ZolCommand*, ZolNotification*, void*);
  void AcceptCB(ZolCommand*, ZolNotification* notification, void*);
  void CancelCB(ZolCommand*, ZolNotification* notification, void*) { Leave(notification); }

protected:
  void ResetWidgets() override;

private:
  void BuildAreaBox();
  void BuildField(ZolDlgEditor* field, int (*onInput)(const ZolUnicodeString&, void*));
  /** For both fields. */
  template <int Field>
  static int OnInput(const ZolUnicodeString& text, void* dialog);

  ZolIDftDatumTarget_var _target;
  ZolDrwMemEditor* _upperField = nullptr;
  ZolDlgEditor* _lowerField = nullptr;
  PanelType _type = NoPanel;
  ZolDrwMemIconBox* _areaBox = nullptr;
  ZolIDftStandard_var _standard;
};
