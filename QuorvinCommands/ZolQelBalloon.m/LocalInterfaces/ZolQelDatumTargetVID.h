#pragma once
#include "Zol2DTextVIDDlg.h"

class ZolQelMemVIDCtlEditor;
class ZolQelMemVidCtlIconBox;
class ZolVidCtlEditor;
ZOL_FORWARD(ZolIDftDatumTarget, ZolIDftStandard, ZolIDrwSimpleText);

/** Shape and size of the area of a datum target, and its datum. Each change is seen at once. New targets begin with the shape
 * and size that the last one got, Reset goes back to the style of the standard. */
class ZolQelDatumTargetVID : public Zol2DTextVIDDlg {
public:
  /** The standard gives the images of the shapes. */
  ZolQelDatumTargetVID(const ZolString& name, const ZolIDftStandard_var& standard);
  HRESULT SetText(ZolISpecObject* text) override;
  HRESULT ResetText() override { return _hasGivenValues = false, S_OK; }
  HRESULT SetFocusOnEditor() override;

private:
  void BuildWidgetContainer() override;
  void BuildAreaShapeBox();
  template <class Editor>
  void AddEditor(Editor* editor, void (ZolQelDatumTargetVID::*modify)(ZolCommand*, ZolNotification*, void*));
  void ResetWidgets() override;
  bool IsModification() const { return GetName() == "DatumTargetModification"; }

  void ModifyAreaShape(ZolCommand*, ZolNotification*, void*);
  void ModifyAreaSize(ZolCommand*, ZolNotification*, void*);
  void ModifyDatum(ZolCommand*, ZolNotification*, void*);
  void AcceptCB(ZolCommand*, ZolNotification*, void*) { Apply(); }
  /** Writes what the panel shows into the target. */
  HRESULT UpdateDatumTexts(unsigned char withDatum);
  HRESULT WriteAreaShape(ZolIDftDatumTarget& target);
  /** One of its values was changed in this widget. Nothing while the panel has no target. */
  template <class Write>
  void Modify(ZolCommand* widget, Write write);

  ZolIDrwSimpleText_var _text;
  bool _hasGivenValues = false;  // to the new target
  // Of the window.
  ZolQelMemVIDCtlEditor* _areaSizeEditor = nullptr;
  ZolVidCtlEditor* _datumEditor = nullptr;
  ZolQelMemVidCtlIconBox* _areaShapeBox = nullptr;
  ZolIDftStandard_var _standard;
};
