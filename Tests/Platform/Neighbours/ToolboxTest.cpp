/*
 * Asks the editor toolboxes about one small drawing: which view and sheet are active, how a path
 * leads to an element, which sets hold it, and which settings, load modes and cursors apply. Many
 * answers depend on a path of elements, so paths are turned into text and compared as such. Some
 * calls are given an editor and others use the current one, which the fixture sets before a test
 * and clears afterwards.
 */
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolDialog.h"
#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIBuildPath.h"
#include "ZolIDrawing.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMComponent.h"
#include "ZolIPrtPart.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolNeighboursDriver.h"
#include "ZolPartElement.h"
#include "ZolPlmComponent.h"
#include "ZolQelCursorDefinition.h"
#include "ZolQelLoadToolbox.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelVODToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolSheetObject.h"
#include "ZolTest.h"
#include "ZolViewObject.h"

namespace {

std::string Name(const ZolBaseUnknown_var& object)
{
  ZolUnicodeString name = "none";
  if (const ZolIAlias_var alias = object) alias->GetAlias(name);
  return name.ToUtf8();
}

std::string Names(const ZolPathElement* path)
{
  std::string names;
  if (!path) return "null";
  // The path itself keeps the place of the walk, so it is set back to the top before each reading.
  path->InitToTopElement();
  while (ZolBaseUnknown* element = path->NextChildElement()) names += "/" + Name(element);
  return names;
}

/** A drawing with two sheets; a view with a text on the second, which is current. */
class ToolboxTest : public ZolTest {
protected:
  ToolboxTest()
  {
    _drawing->SetAlias("Drawing");
    _first = _drawing->CreateSheet("First", false);
    _second = _drawing->CreateSheet("Second", false);
    _view = ZolDrawingObject::CreateView(_second, ZolViewObject::Front);
    _view->SetAlias("View");
    _view->AddChild(_text);
    ZolFrmEditor::SetCurrentEditor(_editor);
  }
  ~ToolboxTest() override { ZolFrmEditor::SetCurrentEditor(nullptr); }

  ZolVar<ZolPathElement> PathTo(ZolBaseUnknown* element)
  {
    return ZolTake(ZolSktEditorToolbox::BuildPathInEditor(_editor, element));
  }

  ZolVar<ZolDrawingObject> _drawing = ZolTake(new ZolDrawingObject);
  ZolSheetObject* _first;
  ZolSheetObject* _second;
  ZolViewObject* _view;
  ZolVar<ZolFeatureObject> _text = ZolTake(new ZolFeatureObject("DrwText"));
  ZolVar<ZolFrmEditor> _editor = ZolTake(new ZolFrmEditor(ZolPathElement(_drawing)));
};

}  // namespace

TEST_F(ToolboxTest, TheActiveObjectsFollowTheWorkingPath)
{
  typedef HRESULT (*Question)(ZolFrmEditor*, const ZolClassId&, void**);
  const struct {
    Question ask;
    ZolClassId iid;
    // Null means that the question fails. A question looks at the active object and then upwards:
    // the view can answer for its sheet and drawing, but the sheet cannot answer for its view.
    const char* answer;
  } cases[] = {
      {&ZolQeuEditorToolbox::GetActiveWorkingView, ZolIView::ClassId(), "View"},
      {&ZolQeuEditorToolbox::GetActiveWorkingView, ZolISheet::ClassId(),
       "Second"},  // whoever above it offers it
      {&ZolQeuEditorToolbox::GetActiveWorkingView, ZolIDrawing::ClassId(), "Drawing"},
      {&ZolQeuEditorToolbox::GetActiveWorkingView, ZolIPrtPart::ClassId(), nullptr},
      {&ZolQeuEditorToolbox::GetActiveWorkingSheet, ZolISheet::ClassId(), "Second"},
      {&ZolQeuEditorToolbox::GetActiveWorkingSheet, ZolIView::ClassId(), nullptr},
      {&ZolQeuEditorToolbox::GetUIActiveObject, ZolIDrawing::ClassId(), "Drawing"},
      {&ZolQeuEditorToolbox::GetUIActiveObject, ZolISheet::ClassId(), nullptr},
  };
  for (const auto& c : cases) {
    // Starts as something other than null, so that a failed question has to clear it to give
    // "none".
    void* found = this;
    EXPECT_EQ(c.answer ? S_OK : E_FAIL, c.ask(_editor, c.iid, &found));
    EXPECT_EQ(c.answer ? c.answer : "none", Name(ZolTake(static_cast<ZolBaseUnknown*>(found))));
  }
  ZolPathElement path;
  EXPECT_EQ(S_OK, ZolQeuEditorToolbox::GetActiveWorkingViewPath(_editor, path));
  EXPECT_EQ("/Drawing/Second/View", Names(&path));
  EXPECT_EQ(S_OK, ZolQeuEditorToolbox::GetActiveWorkingSheetPath(_editor, path));
  EXPECT_EQ("/Drawing/Second", Names(&path));

  const auto empty = ZolTake(new ZolFrmEditor);
  EXPECT_FALSE(ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(empty, 1));
  EXPECT_EQ(E_FAIL, ZolQeuEditorToolbox::GetActiveWorkingViewPath(empty, path));
  // The path still held the drawing and its second sheet; the failed call has emptied it.
  EXPECT_EQ(0, path.GetSize());
  EXPECT_TRUE(ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(_editor, 1));
}

TEST_F(ToolboxTest, PathsLeadDownToTheirElement)
{
  const auto drawing = PathTo(_drawing), first = PathTo(_first), view = PathTo(_view), text = PathTo(_text);
  EXPECT_EQ("/Drawing/Second/View/Text.1", Names(text));
  EXPECT_EQ("/Drawing/Second/View/Text.1", Names(ZolTake(ZolQeuEditorToolbox::BuildPath(view, _text))));
  // The element has to lie below the end of the given path: the text is not in the first sheet,
  // and the second sheet is above the view.
  EXPECT_EQ("null", Names(ZolTake(ZolQeuEditorToolbox::BuildPath(first, _text))));
  EXPECT_EQ("null", Names(ZolTake(ZolQeuEditorToolbox::BuildPath(view, _second))));

  // What the context holds below the common ancestor is left out.
  ZolPathElement* built = nullptr;
  // The context ends in the first sheet and the text is in the second. They part at the drawing,
  // and the way goes down from there.
  EXPECT_EQ(S_OK, ZolIBuildPath_var(_text)->ExtractPathElement(first, &built));
  EXPECT_EQ("/Drawing/Second/View/Text.1", Names(ZolTake(built)));

  const struct {
    const ZolPathElement* path;
    // S_FALSE is a plain no, not a failure. The drawing contains the current view but is not in
    // it.
    HRESULT inSheet, inView;
  } cases[] = {
      {text, S_OK, S_OK}, {view, S_OK, S_OK}, {first, S_FALSE, S_FALSE}, {drawing, S_FALSE, S_FALSE}};
  for (const auto& c : cases) {
    auto* const path = const_cast<ZolPathElement*>(c.path);
    EXPECT_EQ(c.inSheet, ZolQeuEditorToolbox::IsInCurrentSheet(_editor, path)) << Names(path);
    EXPECT_EQ(c.inView, ZolQeuEditorToolbox::IsInCurrentView(_editor, path)) << Names(path);
  }
  // A deleted text has no place below the view, so no path leads to it, although the fixture still
  // holds it.
  _text->Delete();
  EXPECT_EQ("null", Names(ZolTake(ZolQeuEditorToolbox::BuildPath(view, _text))));
}

TEST_F(ToolboxTest, SetsTakeAnElementOnce)
{
  const auto view = PathTo(_view), text = PathTo(_text);
  for (int i = 0; i < 2; ++i)
    EXPECT_EQ(S_OK, ZolQeuEditorToolbox::PutElemInEditorSO(
                        _editor, view, _text, ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add));
  EXPECT_EQ(1, _editor->GetCSO()->GetSize());
  EXPECT_EQ(1, _editor->GetHSO()->GetSize());
  // These numbers take the text out of the HSO only; the CSO keeps it. Taking it out again
  // succeeds too.
  EXPECT_EQ(S_OK, ZolQeuEditorToolbox::PutElemInEditorSO(_editor, text, 2, 1));
  EXPECT_EQ(S_OK, ZolQeuEditorToolbox::PutElemInEditorSO(_editor, text, 2, 1));
  EXPECT_EQ(0, _editor->GetHSO()->GetSize());
  EXPECT_EQ(1, _editor->GetCSO()->GetSize());

  ZolListValZolBaseUnknown_var elements{_text, _view};
  // No editor is passed, so the current one is used. The text is already in the CSO, and only the
  // view is new.
  EXPECT_EQ(S_OK, ZolSktEditorToolbox::PutElemsInSO(elements, 4, 0));
  EXPECT_EQ(2, _editor->GetCSO()->GetSize());
  EXPECT_EQ(S_OK, ZolSktEditorToolbox::EmptySO());
  EXPECT_EQ(0, _editor->GetCSO()->GetSize() + _editor->GetHSO()->GetSize());
}

TEST_F(ToolboxTest, PathsTellScaleAngleAndDescriptor)
{
  double angle = 7, scale = 7;
  // This path ends at a sheet, with no view to take an angle or a scale from.
  EXPECT_EQ(E_FAIL,
            ZolQelPathElementToolbox::ComputeAngleAndScaleFromPathElement(PathTo(_first), angle, scale));
  EXPECT_EQ(7, angle + scale - 7);
  _view->SetAngle(0.5);
  _view->SetScale(2);
  // The text itself was given neither; they come from the view that its path runs through.
  EXPECT_EQ(S_OK, ZolQelPathElementToolbox::ComputeAngleAndScaleFromPathElement(PathTo(_text), angle, scale));
  EXPECT_EQ(0.5, angle);
  EXPECT_EQ(2, scale);

  const auto car = ZolPlmComponent::NewProduct("Car");
  const auto sketch = ZolPlmComponent::NewRepresentation("Sketch", _drawing);
  car->AddInstance(sketch, "Sketch.1");
  const auto root = car->Open();
  // The path begins with occurrences. While it ends on one, the target is the instance behind it.
  // With the text added the target is the text, and the representation is still the sketch.
  ZolPathElement path(root);
  path.AddChildElement(root->GetChild(1));
  PLMIOmbVirtualObjectDescriptor_var descriptor;
  const auto target = [&] { return Name(ZolTake(ZolQelVODToolbox::GetTargetedObject(descriptor))); };
  EXPECT_EQ(S_OK, ZolQelPathElementToolbox::ComputeVODFromPathElement(&path, descriptor));
  EXPECT_EQ("Sketch.1", target());
  path.AddChildElement(_drawing);
  path.AddChildElement(_text);
  EXPECT_EQ(S_OK, ZolQelPathElementToolbox::ComputeVODFromPathElement(&path, descriptor));
  EXPECT_EQ("Text.1", target());
  ZolIPLMComponent* component = nullptr;
  EXPECT_EQ(S_OK, descriptor->GetRepresentation(component));
  EXPECT_EQ("Sketch", Name(ZolTake(component)));
}

TEST_F(ToolboxTest, SettingsAreThoseOfTheDocument)
{
  const auto layout = ZolTake(new ZolDrawingObject("LayoutWkv"));
  const auto part = ZolTake(new ZolPartElement("ZolPart", {"ZolIPrtPart"}));
  // The set offers nothing itself; location 2 comes from the part around it.
  const auto set = ZolTake(new ZolPartElement("Set", {}));
  part->AddChild(set);
  const struct {
    ZolBaseUnknown_var object;
    int location;
    const char* repository;
  } cases[] = {{_text, 0, "DraftingOptions"},
               {layout, 1, "ZolWkvToolsOptions"},
               {set, 2, "ZolTPSEditor"},
               {nullptr, 0, "DraftingOptions"}};
  for (const auto& c : cases) {
    EXPECT_EQ(c.location, ZolQelSettingsToolbox::GetSettingsLocation(c.object));
    EXPECT_EQ(c.repository, Zol2DbSettingsToolbox::GetRepositoryName(c.object));
  }
  EXPECT_EQ(0, ZolQelSettingsToolbox::GetSettingLocationFromEditor(_editor));

  int zoom = 5;
  EXPECT_EQ(E_FAIL, ZolQelSettingsToolbox::ReadHandleZoom(ZolQelSettingsLayout, zoom));
  EXPECT_EQ(5, zoom);
  const int value = 1;
  // This is the repository that the table above names for the layout. The drafting settings have
  // their own, so reading their zoom still fails.
  ZolSettingRepository::GetRepository("ZolWkvToolsOptions")->WriteAttr("ManipZoom", &value);
  EXPECT_EQ(S_OK, ZolQelSettingsToolbox::ReadHandleZoom(ZolQelSettingsLayout, zoom));
  EXPECT_EQ(1, zoom);
  EXPECT_EQ(E_FAIL, ZolQelSettingsToolbox::ReadHandleZoom(ZolQelSettingsDrafting, zoom));
  double size = 0;
  EXPECT_EQ(S_OK, ZolQelSettingsToolbox::ReadHandleRefSize(ZolQelSettingsDrafting, size));
  EXPECT_EQ(2, size);
}

TEST_F(ToolboxTest, RepresentationsAreLoadedOnDemand)
{
  const auto part = ZolTake(new ZolPartElement("ZolPart", {"ZolIPrtPart", "PLMIRepresentationLoadMode"}));
  part->ChangeLoadMode(1);
  ZolPathElement path(part);
  // Mode 1 is loaded, so 2 is not available yet. S_OK from LoadIfNecessary means that it has
  // loaded, S_FALSE that nothing was left to do.
  EXPECT_EQ(S_FALSE, ZolQelLoadToolbox::IsLoadModeAvailable(&path, 2));
  EXPECT_EQ(S_OK, ZolQelLoadToolbox::LoadIfNecessary(&path, 2));
  EXPECT_EQ(S_FALSE, ZolQelLoadToolbox::LoadIfNecessary(&path, 2));
  EXPECT_EQ(S_OK, ZolQelLoadToolbox::IsLoadModeAvailable(&path, 2));
  // The text was given no load mode, and even mode 3 counts as available for it.
  EXPECT_EQ(S_OK, ZolQelLoadToolbox::IsLoadModeAvailable(PathTo(_text), 3));
}

TEST_F(ToolboxTest, CursorsAreToldApart)
{
  ZolDialog* const box = new ZolDialog(nullptr, "BlackBox");
  // Each definition gives a new number, even for the same picture, so pictures are compared
  // instead of numbers.
  const unsigned move = ZolQelCursorDefinition::DefineCursor(CursorMove);
  EXPECT_NE(move, ZolQelCursorDefinition::DefineCursor(CursorMove));
  EXPECT_EQ("CursorMove", ZolDialog::GetCursorPicture(move)->image);
  ZolQelCursorDefinition::UseCursor(box, CursorCropBL);
  EXPECT_EQ("CursorCropBL", ZolDialog::GetCursorPicture(box->GetCursor())->image);

  ZolCommand* const command = new ZolCommand("Pick", ZolExclusiveCommand);
  ZolQelCursorDefinition::SetDefaultCursor(command, CursorPicker);
  // The command's cursor is in use only once the pending work has run.
  ZolEngine::RunPending();
  EXPECT_EQ("CursorPicker", ZolDialog::GetCursorPicture(ZolEngine::GetCursor())->image);
  // Both are destroyed by the next RunPending; without the command the cursor goes back to 0.
  command->RequestDelayedDestruction();
  box->RequestDelayedDestruction();
  ZolEngine::RunPending();
  EXPECT_EQ(0u, ZolEngine::GetCursor());
}

TEST_F(ToolboxTest, AnUpdateCanRaiseAnError)
{
  ZolNeighboursDriver::RaiseOnUpdate(_text, "NoReference");
  try {
    ZolISpecObject_var(_text)->Update();
    ADD_FAILURE();
  } catch (ZolError* error) {
    // The error is thrown as a pointer, so the catcher has to release it, which ZolTake does.
    EXPECT_EQ("NoReference", ZolTake(error)->GetKey());
  }
  // The text is a child of this view, but its error does not reach the view's update.
  EXPECT_EQ(S_OK, ZolISpecObject_var(_view)->Update());
}
