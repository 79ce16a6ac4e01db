/*
 * Fills in the two commands on top of the shared check and process steps: one cuts through the
 * clipboard, the other deletes. Each adds its own rule for the texts of views, asked or told once
 * and then applied to the later ones. Both end in Virtual_Process, which first narrows the
 * editor's selection to what can be changed and then drives the actor step by step.
 */
#include "ZolDrwCCPCmds.h"

#include "ZolChangeablePaths.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDatumCurve.h"
#include "ZolIDftDelegatedDelete.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolISketch.h"
#include "ZolQeuServices.h"

ZOL_FACTORY(ZolDrwCCP_CutCom);
ZOL_FACTORY(ZolDrwCCP_DeleteCom);

static const ZolString& GetCatalogName()
{
  static const ZolString name = "DrwDeleteWarnings";
  return name;
}

// ---- ZolDrwCCP_CutCom

HRESULT ZolDrwCCP_CutCom::Virtual_Activate(ZolCommand*, ZolNotification*)
{
  constexpr int Cut = 3;
  ZolCCP_Actor::SetCCPType(Cut);
  return S_OK;
}

/** The element is a datum curve, or shows one. */
static bool HasDatumCurve(const ZolBaseUnknown_var& element)
{
  if (ZolI2DDatumCurve_var(element)) return true;
  const ZolIQesViewsOfComponent_var component = element;
  ZolListValZolBaseUnknown_var views;
  // Without the component interface the list stays empty, and the answer is false.
  if (component) component->GetViews(views);
  return std::any_of(views.begin(), views.end(), [](const ZolISketch_var& view) {
    ZolListValZolBaseUnknown_var curves;
    if (view) view->ListGeometry(ZolI2DDatumCurve::ClassId(), curves);
    return curves.Size() > 0;
  });
}

HRESULT ZolDrwCCP_CutCom::Virtual_CheckElement(ZolPathElement* path, const ZolSO&, bool& continues,
                                               bool& isAdded)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  if (!_isDatumCurveAsked && HasDatumCurve(path->GetLeafElement())) {
    _isDatumCurveAsked = true;
    // A no ends the whole command, not just this element; a yes lets later datum curves pass
    // without a question.
    continues = isAdded = Ask("DatumFeatureDeleteWarning");
  }
  if (!continues || !ZolQeuServices::IsAViewText(path->GetLeafElement())) return S_OK;
  if (!std::exchange(_isViewTextTold, true)) Warn("CutInvalid", "ViewTextCutWarning");
  // The text is left out while the rest is still cut. The user is told at the first one only.
  isAdded = false;
  return S_OK;
}

/** Of a mixed selection the rest is cut or deleted. */
static void LeaveOutLocked(ZolFrmEditor* editor)
{
  ZOL_ENSURE_PTR(editor);
  ZolSO changeable;
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*editor->GetCSO()))
    changeable.AddElement(path);
  // With five selected and three changeable, the three are handed over; when all can be changed
  // the selection is left as it is.
  if (changeable.GetSize() < editor->GetCSO()->GetSize()) editor->GetCSO()->AddSO(&changeable);
}

bool ZolDrwCCP_CutCom::Virtual_Process()
{
  LeaveOutLocked(GetEditor());
  // Each step runs only if the one before succeeded, so nothing is cut that could not be copied
  // first.
  if (_actor.Initialization() && _actor.ReadCSO(1) && _actor.CanCut(0) && _actor.CanCopy() && _actor.Copy())
    _actor.Cut();
  return true;
}

const ZolString& ZolDrwCCP_CutCom::Virtual_GetCatalogName() { return GetCatalogName(); }

// ---- ZolDrwCCP_DeleteCom

HRESULT ZolDrwCCP_DeleteCom::Virtual_Activate(ZolCommand*, ZolNotification*)
{
  ZolFrmEditor* const editor = GetEditor();
  if (!editor) return S_OK;
  const std::vector<ZolVar<ZolPathElement>> selected = editor->GetCSO()->GetPaths();
  // Elements that delete themselves are handled here, last selected first. Each leaves the
  // selection before it is deleted, and since Activate reads the selection afterwards, it does not
  // reach the check list.
  for (auto path = selected.rbegin(); path != selected.rend(); ++path) {
    const ZolIDftDelegatedDelete_var element = (*path)->GetLeafElement();
    if (!element) continue;
    editor->GetCSO()->RemoveElement(*path, 1);
    element->Delete();
  }
  return S_OK;
}

HRESULT ZolDrwCCP_DeleteCom::Virtual_CheckElement(ZolPathElement* path, const ZolSO& checkList, bool&,
                                                  bool& isAdded)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  if (!ZolQeuServices::IsAViewText(path->GetLeafElement())) return S_OK;
  // Empty until the first view text turns up. Three texts alone are deleted without a question,
  // while two texts and a view bring up the box.
  if (!_deletesViewTexts) {
    const auto paths = checkList.GetPaths();
    const bool areAll = std::all_of(paths.begin(), paths.end(), [](const ZolVar<ZolPathElement>& checked) {
      return ZolQeuServices::IsAViewText(checked->GetLeafElement());
    });
    _deletesViewTexts = areAll || Ask("ViewTextDeleteWarning", YesNo);
  }
  // A no leaves out the texts only; the command goes on with the other elements.
  isAdded = *_deletesViewTexts;
  return S_OK;
}

bool ZolDrwCCP_DeleteCom::Virtual_Process()
{
  LeaveOutLocked(GetEditor());
  if (_actor.Initialization() && _actor.ReadCSO(1) && _actor.CanCut(0)) _actor.Cut();
  return true;
}

const ZolString& ZolDrwCCP_DeleteCom::Virtual_GetCatalogName() { return GetCatalogName(); }
