/*
 * Panel with a single editor for the label of a datum feature. SetText loads the label into the
 * editor, and from then on each keyboard entry is written to the datum feature and followed by a
 * modification event. The widgets have to be built first, since the other methods need the editor.
 */
#include "ZolQelDatumFeatureVID.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDrwSimpleText.h"
#include "ZolISpecObject.h"
#include "ZolMsgCatalog.h"
#include "ZolVidCtlEditor.h"

void ZolQelDatumFeatureVID::BuildWidgetContainer()
{
  typedef ZolQelDatumFeatureVID Self;
  CreateGrid();
  AddLabel("Label", 90, ZolMsgCatalog::BuildMessage("ZolQelDatumFeatureVID", "LabelText"));
  _editor = new ZolVidCtlEditor(_widgetContainer, "DatumFeatureEditor");
  _editor->SetDataType(ZolVidCtlEditor::Text);
  // Leaves room for a doubled letter such as "AA".
  _editor->SetMaxCharacterWidth(2);
  _editor->SetMinimumDimension({100, 18});
  _editor->SetDimension({100, 18});
  _editor->SetFocusMode(1);
  _editor->SetListenKeybdFlag(1);
  AddFree(_editor);
  AddAnalyseNotificationCB(_editor, _editor->GetKeybdEntryNotification(), &Self::OnEditorInputEvent);
  AddAnalyseNotificationCB(_editor, _editor->GetEditConfirmNotification(), &Self::Action_Ok);
}

HRESULT ZolQelDatumFeatureVID::SetText(ZolISpecObject* text)
{
  ZOL_CHECK_PTR(_editor, return E_UNEXPECTED);
  _text = text;
  const ZolIDftDatumFeature_var datum = _text;
  // _text is kept even if it is no datum feature; OnEditorInputEvent makes the same conversion and
  // checks it again.
  ZOL_CHECK_HANDLER(datum, return E_UNEXPECTED);
  ZolUnicodeString label;
  ZOL_CHECK_TRUE(SUCCEEDED(datum->GetLabel(label)), return E_UNEXPECTED);
  _editor->SetText(label);
  return S_OK;
}

HRESULT ZolQelDatumFeatureVID::SetFocusOnEditor()
{
  ZOL_CHECK_PTR(_editor, return E_UNEXPECTED);
  _editor->SelectText(0, _editor->GetText().GetLengthInChar());
  _editor->SwitchToEditMode();
  return S_OK;
}

void ZolQelDatumFeatureVID::OnEditorInputEvent(ZolCommand*, ZolNotification*, void*)
{
  const ZolIDftDatumFeature_var datum = _text;
  ZOL_ENSURE_PTR(_editor && datum);
  ZOL_ENSURE_TRUE(SUCCEEDED(datum->SetLabel(_editor->GetKeybdEntry())));
  // Sent after the label is set, so that whoever handles the event finds the new one.
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(datum)));
}
