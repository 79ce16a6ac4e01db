#pragma once
#include "Zol2DTextVIDDlg.h"

class ZolVidCtlEditor;
ZOL_FORWARD(ZolIDrwSimpleText);

/** The label of a datum feature. Each key is seen at once; the Enter key presses OK. */
class ZolQelDatumFeatureVID : public Zol2DTextVIDDlg {
public:
  explicit ZolQelDatumFeatureVID(const ZolString& name) : Zol2DTextVIDDlg(name, OkButton | CancelButton) {}
  HRESULT SetText(ZolISpecObject* text) override;
  HRESULT ResetText() override { return S_OK; }
  HRESULT SetFocusOnEditor() override;

private:
  void BuildWidgetContainer() override;
  void OnEditorInputEvent(ZolCommand*, ZolNotification*, void*);

  ZolIDrwSimpleText_var _text;
  ZolVidCtlEditor* _editor = nullptr;  // of the window
};
