/*
 * Panel that edits a datum target: the shape of its contact area, the area size, which is its
 * upper text, and the datum label, which is its lower text. SetText loads these from the target,
 * while each edit goes back through Modify, which writes one value and dispatches the change.
 * While a target is being created, the first SetText works the other way round at first and gives
 * the target the shape and size the widgets already show. ResetWidgets returns to the shape of the
 * current style and the next free label. The widgets have to be built before any of this.
 */
#include "ZolQelDatumTargetVID.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftEditorToolbox.h"
#include "ZolDrwEngineeringSymbolsUIServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftStandard.h"
#include "ZolIDrawing.h"
#include "ZolIDrwSimpleText.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolISpecObject.h"
#include "ZolImage.h"
#include "ZolMsgCatalog.h"
#include "ZolQelBaseTextToolbox.h"
#include "ZolQelMemVidControls.h"

static ZolUnicodeString GetMessage(const ZolString& key)
{
  return ZolMsgCatalog::BuildMessage("ZolQelDatumTargetVID", key);
}

ZolQelDatumTargetVID::ZolQelDatumTargetVID(const ZolString& name, const ZolIDftStandard_var& standard)
    : Zol2DTextVIDDlg(name, OkButton | CancelButton | ResetButton), _standard(standard)
{}

// ---- the widgets

void ZolQelDatumTargetVID::BuildWidgetContainer()
{
  typedef ZolQelDatumTargetVID Self;
  CreateGrid();
  AddLabel("LabelArea", 50, GetMessage("LabelAreaSize"));
  BuildAreaShapeBox();
  AddSpacer();
  _areaSizeEditor = new ZolQelMemVIDCtlEditor(_widgetContainer, "AreaSizeEditor", "", GetRepositoryName());
  AddEditor(_areaSizeEditor, &Self::ModifyAreaSize);
  AddSpacer();
  AddLabel("LabelDatum", 95, GetMessage("LabelDatum"));
  _datumEditor = new ZolVidCtlEditor(_widgetContainer, "DatumEditor");
  AddEditor(_datumEditor, &Self::ModifyDatum);

  Display(IsModification(), 0);
  AddAnalyseNotificationCB(this, GetOkNotification(), &Self::AcceptCB);
}

void ZolQelDatumTargetVID::BuildAreaShapeBox()
{
  _areaShapeBox = new ZolQelMemVidCtlIconBox(_widgetContainer, "AreaShape", "", GetRepositoryName());
  _areaShapeBox->SetMinimumDimension({30, 18});
  _areaShapeBox->SetDimension({90, 18});
  // The line numbers are the shape values of the target and are passed on without conversion: 0
  // for line or point, 1 for circular, 2 for square. Moving a line would change what is written.
  _areaShapeBox->SetLine(ZolUnicodeString("LineOrPointPOC.png"), GetMessage("LineorPointPOC"), 0);
  const auto addSymbol = [this](const char* tag, const char* key, int line) {
    ZolPixelImage* made = nullptr;
    ZolDrwEngineeringSymbolsUIServices::CreatePixelImageFromEngineeringSymbol(_standard, tag, made);
    // Takes over the image just made, so it is released when the lambda ends.
    const ZolVar<ZolPixelImage> image = ZolTake(made);
    _areaShapeBox->SetLine(image, GetMessage(key), line);
  };
  addSymbol("<DIAMETER>", "CircularPOC", 1);
  addSymbol("<SQUARE>", "SquarePOC", 2);
  // Selected before the handler is added, so this initial choice doesn't run ModifyAreaShape.
  _areaShapeBox->SetSelectedIndex(0);
  AddStretched(_areaShapeBox);
  AddAnalyseNotificationCB(_areaShapeBox, _areaShapeBox->GetComboItemSelectNotification(),
                           &ZolQelDatumTargetVID::ModifyAreaShape);
}

// A template because the two editors are of different classes; they share the limit of 10
// characters and differ in the handler that keyboard entries go to.
template <class Editor>
void ZolQelDatumTargetVID::AddEditor(Editor* editor,
                                     void (ZolQelDatumTargetVID::*modify)(ZolCommand*, ZolNotification*,
                                                                          void*))
{
  editor->SetDataType(ZolVidCtlEditor::Text);
  editor->SetMaxCharacterWidth(10);
  editor->SetMinimumDimension({70, 18});
  editor->SetDimension({70, 18});
  editor->SetFocusMode(1);
  editor->SetListenKeybdFlag(1);
  AddFree(editor);
  AddAnalyseNotificationCB(editor, editor->GetKeybdEntryNotification(), modify);
}

HRESULT ZolQelDatumTargetVID::SetFocusOnEditor()
{
  // The focus goes to the area size and not to the datum, which may already carry a proposed
  // label.
  ZOL_CHECK_PTR(_areaSizeEditor, return E_UNEXPECTED);
  _areaSizeEditor->SelectText(0, _areaSizeEditor->GetText().GetLengthInChar());
  _areaSizeEditor->SwitchToEditMode();
  return S_OK;
}

// ---- from the target

HRESULT ZolQelDatumTargetVID::SetText(ZolISpecObject* text)
{
  ZOL_CHECK_PTR(_datumEditor && _areaSizeEditor && _areaShapeBox, return E_UNEXPECTED);
  _text = text;
  ZOL_CHECK_PTR(_text, return E_UNEXPECTED);
  // Done once per panel and only during creation. The flag is set by the exchange itself, and in
  // modification it isn't even reached. The 0 keeps the datum of the target, which is then read
  // into its editor below.
  if (!IsModification() && !std::exchange(_hasGivenValues, true)) UpdateDatumTexts(0);

  const ZolIDftDatumTarget_var target = _text;
  ZOL_CHECK_PTR(target, return E_UNEXPECTED);
  ZolUnicodeString datum, size;
  int shape = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(target->GetLowerText(datum)), return E_UNEXPECTED);
  // Each widget is filled as soon as its value is read, so a later failure leaves the earlier ones
  // up to date.
  _datumEditor->SetText(datum);
  ZOL_CHECK_TRUE(SUCCEEDED(target->GetUpperText(size)), return E_UNEXPECTED);
  _areaSizeEditor->SetText(size);
  ZOL_CHECK_TRUE(SUCCEEDED(target->GetAreaShape(shape)), return E_UNEXPECTED);
  _areaShapeBox->SetSelectedIndex(shape);
  return S_OK;
}

void ZolQelDatumTargetVID::ResetWidgets()
{
  ZOL_ENSURE_PTR(_datumEditor && _areaSizeEditor && _areaShapeBox);
  int shape = 0;
  // Nothing has been changed yet, so a failure leaves the panel as it was.
  if (FAILED(ZolReadDatumTargetShape(shape))) return;
  _areaShapeBox->SetSelectedIndex(shape);

  const ZolIQesViewsOfComponent_var views =
      ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor());
  ZOL_ENSURE_PTR(views);
  ZolUnicodeString datum;
  // The edited target is left out of the count. If it is "A2" beside an "A1", the highest other
  // number is 1 and it gets "A2" again.
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQelBaseTextToolbox::GetNextDatumTargetLabel(views, _text, datum)));
  _datumEditor->SetText(datum);
  _areaSizeEditor->SetText("");
  // Setting the widgets is not relied on to reach the target, so all three values are written in
  // one go, this time with the datum.
  ZOL_CHECK_TRUE(SUCCEEDED(UpdateDatumTexts(1)));
}

// ---- into the target

template <class Write>
void ZolQelDatumTargetVID::Modify(ZolCommand* widget, Write write)
{
  ZOL_ENSURE_PTR(widget);
  // Having no target yet is normal and ends quietly; a text that is no datum target is a failed
  // check.
  if (!_text) return;
  const ZolIDftDatumTarget_var target = _text;
  ZOL_ENSURE_PTR(target);
  // The function passed in writes one value and returns its HRESULT. The change is dispatched
  // after it, so the event finds the new value.
  ZOL_ENSURE_TRUE(SUCCEEDED(write(*target)));
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(target)));
}

void ZolQelDatumTargetVID::ModifyAreaShape(ZolCommand*, ZolNotification*, void*)
{
  Modify(_areaShapeBox, [this](ZolIDftDatumTarget& target) { return WriteAreaShape(target); });
}

void ZolQelDatumTargetVID::ModifyAreaSize(ZolCommand*, ZolNotification*, void*)
{
  Modify(_areaSizeEditor, [this](ZolIDftDatumTarget& target) {
    // Takes the keyboard entry that raised the notification, whereas UpdateDatumTexts reads the
    // whole text of the editor.
    return target.SetUpperText(_areaSizeEditor->GetKeybdEntry());
  });
}

void ZolQelDatumTargetVID::ModifyDatum(ZolCommand*, ZolNotification*, void*)
{
  Modify(_datumEditor,
         [this](ZolIDftDatumTarget& target) { return target.SetLowerText(_datumEditor->GetKeybdEntry()); });
}

HRESULT ZolQelDatumTargetVID::WriteAreaShape(ZolIDftDatumTarget& target)
{
  constexpr int Last = 2;
  const int shape = _areaShapeBox->GetSelectedIndex();
  // An index above 2, such as 3, has no matching shape and is refused without touching the target.
  return shape <= Last ? target.SetAreaShape(shape) : E_INVALIDARG;
}

// Writes the widgets to the target and dispatches a single change for all of them. On a failure
// the values before it stay written and no change is dispatched. A withDatum of 0 leaves the label
// alone.
HRESULT ZolQelDatumTargetVID::UpdateDatumTexts(unsigned char withDatum)
{
  ZOL_CHECK_PTR(_areaSizeEditor, return E_UNEXPECTED);
  // Without a target there is nothing to write, which counts as success.
  if (!_text) return S_OK;
  const ZolIDftDatumTarget_var target = _text;
  ZOL_CHECK_PTR(target, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(target->SetUpperText(_areaSizeEditor->GetText())), return E_UNEXPECTED);
  if (withDatum) {
    ZOL_CHECK_PTR(_datumEditor, return E_UNEXPECTED);
    ZOL_CHECK_TRUE(SUCCEEDED(target->SetLowerText(_datumEditor->GetText())), return E_UNEXPECTED);
  }
  ZOL_CHECK_TRUE(SUCCEEDED(WriteAreaShape(*target)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(target)), return E_UNEXPECTED);
  return S_OK;
}
