// The texts that a ditto has for itself: each has a frame.

#include <cmath>

#include "Zol2DReps.h"
#include "ZolAnnotationCorners.h"
#include "ZolCommandHeader.h"
#include "ZolDfsDittoServices.h"
#include "ZolDittoPlace.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDrwDittoManipulatorAgent.h"
#include "ZolDrwHandle.h"
#include "ZolFrmEditor.h"
#include "ZolIEdit.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQeuDittoRep.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozVisuToolbox.h"

// Puts a pickable frame round the texts drawn in a ditto and lets the user edit them from it.
// AddTextHandles pairs a text with its handle in _texts, and FindText leads the callbacks back
// from handle to text. The update methods rebuild the frames from the present corners of the texts
// and the place of the ditto, and hide a handle whose text is no longer drawn. From the context
// menu, a text goes through the CSO of the editor to the command or edition that is started.
void ZolDrwDittoManipulatorAgent::AddTextHandles(ZolQeuDittoRep& rep)
{
  ZolListValZolBaseUnknown_var children;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolDfsDittoServices::GetTrueDittoChildrenList(GetElement(), children)));
  for (const ZolBaseUnknown_var& text : children) {
    ZOL_CHECK_HANDLER(text, continue);
    ZolRep* drawn = nullptr;
    // A text without a rep in this ditto gets no handle and no entry in _texts.
    if (FAILED(rep.GetChildRep(text, drawn))) continue;
    ZolDrwHandle* const handle = ZolDrwHandle::CreateDrwHandle(
        this, "EditText", nullptr, 0, Zol2DManipulator::Fixed, _settingsLocation, nullptr);
    React<Self>(handle, {.enter = &Self::OnTextPreactivate,
                         .leave = &Self::OnTextLeft,
                         .press = &Self::PassOnSelection,
                         .edit = &Self::OnTextEdit,
                         .context = &Self::OnContext,
                         .endContext = &Self::OnTextLeft,
                         .kept = ZolKeepAll});
    AddManipulator(handle, 1);
    _texts.push_back({text, handle});
  }
}

// Hands out the pointer held in _texts with no reference added; null means that the handle belongs
// to no text here.
ZolBaseUnknown* ZolDrwDittoManipulatorAgent::FindText(const ZolCommand* handle) const
{
  for (const Text& text : _texts)
    if (text.handle == handle) return text.text;
  return nullptr;
}

// ---- frames

HRESULT ZolDrwDittoManipulatorAgent::UpdateTextHandles(const ZolBaseUnknown* preactivated)
{
  constexpr int Usual = 253, UnderCursor = 246;
  // The result is dropped on purpose of the loop: a text that is lost must not keep the others
  // from their new frames.
  for (const Text& text : _texts) UpdateTextHandle(text, text.text == preactivated ? UnderCursor : Usual);
  return S_OK;
}

HRESULT ZolDrwDittoManipulatorAgent::UpdateTextHandle(const Text& text, int color)
{
  constexpr double Margin = 2;  // in millimetres, as the text itself
  constexpr int HandleType = 18;
  ZolQeuDittoRep* const ditto = GetDittoRep();
  ZOL_CHECK_PTR(ditto, return E_UNEXPECTED);
  // The detail may have lost the text since.
  ZolRep* drawn = nullptr;
  const bool isDrawn = !text.text->IsNull() && SUCCEEDED(ditto->GetChildRep(text.text, drawn));
  // The flag is true to hide. IsNull is tested first, so that a deleted text is never looked up in
  // the rep.
  text.handle->GetRep()->SetShowMode(!isDrawn);
  if (!isDrawn) return E_FAIL;
  // Not the matrix of the rep: who hears that the ditto has moved hears it before the rep.
  ZolMathTransformation2D place;
  if (FAILED(ZolGetDittoPlace(GetElement(), place))) return E_UNEXPECTED;

  const Zol3x3Matrix toSheet = ZolQozCoordConverter(_viewPath).GetDisplayMatrix();
  const ZolMathVector2Df& unit = toSheet.GetXAxis();
  // The margin is divided by the scale of the display matrix, which multiplies it again later.
  // With an X axis of length 0.5 it is 4 here and 2 once displayed.
  const double margin = Margin / std::hypot(unit.GetX(), unit.GetY());
  const ZolAnnotationCorners corners(text.text);
  const ZolMathVector2D right = ZolMathDirection2D(corners.GetWidth()) * margin,
                        up = ZolMathDirection2D(corners.GetHeight()) * margin;
  // The corners go round the text in order, two floats for each, pushed out along both sides. With
  // a margin of 2, an upright text from (0, 0) to (10, 4) gets a frame from (-2, -2) to (12, 6).
  const std::vector<float> frame =
      ZolToFloats({corners.bottomLeft - right - up, corners.topLeft - right + up,
                   corners.topRight + right + up, corners.bottomRight + right - up});
  ZolGraphicAttributeSet look;
  ZolQozVisuToolbox::SetVisualPriority(HandleType, look);
  look.SetPriority(look.GetPriority() - 1);
  // Filled for picking only, so that the cursor meets the handle inside the frame too and not just
  // on its line.
  auto* const inside = new Zol2DPolygonRep(frame.data(), 4, ZolFillPickOnly);
  inside->SetGraphicAttributeSet(look);
  look.SetColorIndex(color);
  look.SetLineType(6);
  look.SetThickness(4);
  auto* const outline = new Zol2DLineRep(frame.data(), 4, 1, 2);
  outline->SetGraphicAttributeSet(look);
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  bag->AddChild(outline);
  bag->AddChild(inside);
  text.handle->SetNewHandleRepresentation(bag, 1, 1);
  // The frame stays in the coordinates of the text; the place of the ditto comes in by the matrix
  // alone.
  text.handle->SetMatrix(Zol3x3Matrix(place) * toSheet);
  return S_OK;
}

void ZolDrwDittoManipulatorAgent::OnTextPreactivate(ZolCommand* handle, ZolNotification*, void*)
{
  // Set for the length of this refresh only, so that no pointer to the text stays behind.
  _preactivatedText = FindText(handle);
  RefreshHandles(1);
  _preactivatedText = nullptr;
}

// ---- edition

static constexpr char Catalog[] = "ZolDrwDittoManipulatorAgent";

void ZolDrwDittoManipulatorAgent::OnContext(ZolCommand* handle, ZolNotification* notification, void*)
{
  const auto* const context = dynamic_cast<ZolContext*>(notification);
  ZolDlgContextualMenu* const menu = context ? context->GetContextualMenu() : nullptr;
  ZolBaseUnknown* const text = FindText(handle);
  if (!menu || !text) return;
  // The text travels as void* and OnPropertiesItem casts it back to ZolBaseUnknown*, so exactly
  // that pointer type must be passed here.
  ZolAddPushItem(menu, "Properties", ZolMsgCatalog::BuildMessage(Catalog, "PROP.Title"), "I_Properties", this,
                 &Self::OnPropertiesItem, text);
  new ZolDlgSeparatorItem(menu, "separator");
  ZolAddPushItem(menu, "Edit", ZolMsgCatalog::BuildMessage("General", "EDIT.Title"), "", this,
                 &Self::OnEditItem, text);
}

static void Report(const char* reason) { ZolCheckFailed("", reason); }

void ZolDrwDittoManipulatorAgent::EditText(ZolBaseUnknown* text)
{
  if (!text) return Report("pointer iText is NULL");
  const ZolIEdit_var edit = text;
  if (!edit) return Report("ZolIEdit FAILED on text");
  const ZolVar<ZolPathElement> path = ZolTake(ZolSktEditorToolbox::BuildPath(text));
  if (!path) return Report("BuildPath FAILED");
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  if (!editor)
    Report("ZolFrmEditor::GetCurrentEditor FAILED");
  else if (!editor->GetCSO())
    Report("NO CSO in Editor");
  else
    editor->GetCSO()->AddElement(path, 1);
  // Reached without an editor or CSO too: those are reported but do not stop the edition, unlike a
  // missing path.
  edit->Activate(path);
}

void ZolDrwDittoManipulatorAgent::OnPropertiesItem(ZolCommand*, ZolNotification*, void* data)
{
  auto* const text = static_cast<ZolBaseUnknown*>(data);
  const ZolVar<ZolPathElement> path = ZolTake(ZolSktEditorToolbox::BuildPath(text));
  ZOL_ENSURE_PTR(path);
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_ENSURE_PTR(editor && editor->GetCSO());
  // The command below is started by name alone, so the text must be in the CSO before it.
  editor->GetCSO()->AddElement(path, 1);
  ZolCommandHeader::StartCommand("OpenProperty");
  ZolQelCreateLocalUndo::Create(Catalog, "PropUndoRedo");
}
