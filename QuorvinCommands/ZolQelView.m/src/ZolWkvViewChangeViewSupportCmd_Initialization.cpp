// What the dialog shows of the views.

#include <optional>
#include <ranges>

#include "ZolIWkvChangeViewSupport.h"
#include "ZolMsgCatalog.h"
#include "ZolQelViewCreationDlg.h"
#include "ZolQozTolerances.h"
#include "ZolWkvViewChangeViewSupportCmd.h"

// Fills the dialog from the views, at the start and again when something else has changed them.
// Initialize runs the filling steps in order, and a step that does not apply to this kind of
// dialog returns S_FALSE, which is a success. ShowViews later reads the views again and restarts
// the pick that was under way. For the support, the data of each view go into a ViewData, and
// these are merged into one that also says where the views differ.
typedef ZolQelViewCreationDlg Dlg;

// ---- what can be picked

/** Removes what the other list does not hold. */
static void KeepCommon(ZolListValZolString& types, const ZolListValZolString& others)
{
  // Runs from the end because RemoveAt moves the later entries down; going up would skip the one
  // after each removal. The list counts from 1.
  for (int i = types.Size(); i >= 1; --i)
    if (!others.Locate(types[i])) types.RemoveAt(i);
}

/** Stops at a view that gives no types. Of several views, the first two must give them. */
HRESULT ZolWkvViewChangeViewSupportCmd::GetListsOfCommonIID()
{
  const Views views = GetViews();
  ZOL_CHECK_TRUE(!views.empty(), return E_UNEXPECTED);
  std::size_t count = 0;
  for (const View& view : views) {
    ZolListValZolString association, isolation, orientation;
    if (FAILED(view->GetListOfIIDForAssociation(association)) ||
        FAILED(view->GetListOfIIDForIsolation(isolation)) ||
        FAILED(view->GetListOfIIDForOrientation(orientation)))
      break;
    if (count++) {
      KeepCommon(_associationTypes, association);
      KeepCommon(_isolationTypes, isolation);
      KeepCommon(_orientationTypes, orientation);
    } else {
      _associationTypes = association;
      _isolationTypes = isolation;
      _orientationTypes = orientation;
    }
  }
  // A single view must give its lists. Of three views two are enough, and the lists then hold what
  // those two share.
  ZOL_CHECK_TRUE(count >= std::min<std::size_t>(views.size(), 2), return E_UNEXPECTED);
  return S_OK;
}

// ---- at the beginning

bool ZolWkvViewChangeViewSupportCmd::Initialize()
{
  ZOL_CHECK_PTR(_dialog, return false);
  // Since S_FALSE passes SUCCEEDED, only a real failure breaks the chain, and the dialog is then
  // never made visible here.
  const bool isFilled = SUCCEEDED(InitializeForCreation()) && SUCCEEDED(InitializeSupportAndOrientation()) &&
                        SUCCEEDED(InitializeViewpoint()) && SUCCEEDED(InitializeGVS());
  ZOL_CHECK_TRUE(isFilled, return false);

  if (Has(Dlg::NewView)) {
    _dialog->SetFocusOnViewName();
  } else if (Has(Dlg::ByViewpoint)) {
    _dialog->SetFocusOnViewpointRefName(true);  // its agent starts the acquisition
  } else {
    _dialog->SetFocusOnSupportName(true);
    Action_ActivateSelectSupportAgent();
  }
  SetStatusBarMessage("Neutral");
  _dialog->SetVisibility(ZolDlgShow);
  Refresh();
  return true;
}

HRESULT ZolWkvViewChangeViewSupportCmd::InitializeForCreation()
{
  if (!Has(Dlg::NewView)) return S_FALSE;
  const View view = GetNewView();
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  if (Has(Dlg::WithInheritedScale)) _inheritsScale = GetInheritedScale(_inheritedScale);
  // The inherited scale goes into the view first, since ShowNewView below reads the scale back
  // from there.
  if (_inheritsScale)
    ZOL_CHECK_TRUE(SUCCEEDED(view->SetViewScaleOrRatio(_inheritedScale)), return E_UNEXPECTED);

  const ZolQozTolerances limits(view);
  _dialog->SetMinMaxScale(limits.GetTolerance(ZolQozTolerances::SmallestScale),
                          limits.GetTolerance(ZolQozTolerances::LargestScale));
  if (Has(Dlg::ByViewpoint)) _dialog->SetViewTypeSensitivity(ZolDlgDisable);
  return ShowNewView();
}

HRESULT ZolWkvViewChangeViewSupportCmd::ShowNewView()
{
  // All values are read before the first is shown, so a failing view leaves the dialog as it was.
  // Action_ChangeScale uses this method to put back the real scale.
  const View view = GetNewView();
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  ZolUnicodeString name;
  ZolQelViewType type = ZolQelProjectionView;
  double scale = 1;
  ZOL_CHECK_TRUE(SUCCEEDED(view->GetViewPrefix(name)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(view->GetViewType(type)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(view->GetViewScaleOrRatio(scale)), return E_UNEXPECTED);
  _dialog->SetViewName(name);
  _dialog->SetViewType(type);
  _dialog->SetViewScale(scale);
  if (Has(Dlg::WithInheritedScale)) _dialog->SetViewScaleInherit(_inheritsScale);
  return S_OK;
}

HRESULT ZolWkvViewChangeViewSupportCmd::InitializeViewpoint()
{
  if (!Has(Dlg::ByViewpoint)) return S_FALSE;
  // Only an unset name gets the placeholder, so a point picked earlier keeps its name when
  // ShowViews comes here again.
  if (_referenceName.IsEmpty())
    _referenceName = ZolMsgCatalog::BuildMessage("ZolHjqViewpointAgent", "ViewpointPointEmpty");
  _dialog->SetViewpointRefName(BuildMessage("ViewpointRef"));
  _dialog->SetViewpointPointName(_referenceName);
  return S_OK;
}

HRESULT ZolWkvViewChangeViewSupportCmd::InitializeGVS()
{
  if (!Has(Dlg::WithStyles)) return S_FALSE;
  ZolBaseUnknown_var view = GetNewView();
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  ZolListValZolUnicodeString ids, names;
  ZolUnicodeString current;
  ZOL_CHECK_TRUE(SUCCEEDED(GetListOfGVS(view, ids, names)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(GetCurrentGVS(current)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->SetListOfGVS(ids, names)), return E_UNEXPECTED);
  if (!ids.Size()) _dialogType &= ~Dlg::WithStyles;  // the view can only stay without one
  return _dialog->SetGVS(current);
}

// ---- support and orientation, merged

/** What a view says of its support, or several views together. */
struct ZolWkvViewChangeViewSupportCmd::ViewData {
  ZolQelSupportType supportType = ZolQelDifferentSupportTypes;
  ZolQelAssociativityMode associativity = ZolQelIsolated;
  // Merge leaves this alone, so the merged data keep the reference of the first view.
  ZolBaseUnknown_var supportReference;
  ZolUnicodeString supportName;
  bool isSupportTypeFixed = false, isAssociativityFixed = false;
  bool isNotPlanar = false;

  // A value that stands for differing views stays: a further view with a definite value differs
  // from it and sets it again. Fixed or not planar in one view counts for all.
  void Merge(const ViewData& other, const ZolUnicodeString& severalReferences)
  {
    if (other.supportType != supportType) supportType = ZolQelDifferentSupportTypes;
    if (other.associativity != associativity) associativity = ZolQelDifferentlyAssociative;
    if (!(other.supportName == supportName)) supportName = severalReferences;
    isSupportTypeFixed |= other.isSupportTypeFixed;
    isAssociativityFixed |= other.isAssociativityFixed;
    isNotPlanar |= other.isNotPlanar;
  }
};

HRESULT ZolWkvViewChangeViewSupportCmd::GetViewData(const View& view, ViewData& data)
{
  // The answer comes in two parts: the value in the argument, and in the result the success code
  // ZolViewPropertyIsFixed when it cannot be changed.
  data.isSupportTypeFixed = view->GetSupportType(data.supportType) == ZolViewPropertyIsFixed;

  unsigned char hasReference = 0;
  const HRESULT isAssociative = view->HasSupportReference(hasReference);
  ZOL_CHECK_TRUE(SUCCEEDED(isAssociative), return E_UNEXPECTED);
  data.isAssociativityFixed = isAssociative == ZolViewPropertyIsFixed;
  // A view without a reference goes by the last known name, unless _support is set but reports
  // itself null. A reference found below overrides this.
  if (!_support || !_support->IsNull()) data.supportName = _referenceName;
  if (hasReference) {
    const HRESULT isPlanar = view->GetSupportReference(data.supportReference);
    ZOL_CHECK_TRUE(SUCCEEDED(isPlanar) && data.supportReference, return E_UNEXPECTED);
    data.associativity = ZolQelAssociative;
    data.isNotPlanar = isPlanar == S_FALSE;
    data.supportName = GetReferenceName(data.supportReference);
    ListenTo(data.supportReference);
  }
  return S_OK;
}

HRESULT ZolWkvViewChangeViewSupportCmd::InitializeSupportAndOrientation()
{
  if (Has(Dlg::ByViewpoint)) return S_FALSE;
  if (FAILED(ShowSupport())) return E_UNEXPECTED;
  ShowInversion();
  return SetOrientationTypeToImplicit();
}

/** Of all views together. */
HRESULT ZolWkvViewChangeViewSupportCmd::GetCommonData(ViewData& all)
{
  const Views views = GetViews();
  ZOL_CHECK_TRUE(!views.empty(), return E_UNEXPECTED);
  // The first view fills the result directly and must be readable. Merging it into the defaults
  // would not do, as these already say different support types and would stay so. Later views that
  // fail are skipped.
  ZOL_CHECK_TRUE(SUCCEEDED(GetViewData(views.front(), all)), return E_UNEXPECTED);
  for (const View& view : views | std::views::drop(1)) {
    ViewData data;
    ZOL_CHECK_TRUE(SUCCEEDED(GetViewData(view, data)), continue);
    all.Merge(data, BuildMessage("SeveralReferences"));
  }
  if (all.associativity == ZolQelDifferentlyAssociative) all.supportName = "";
  return S_OK;
}

ZolUnicodeString ZolWkvViewChangeViewSupportCmd::GetSupportName()
{
  ViewData all;
  GetCommonData(all);
  return all.supportName;
}

HRESULT ZolWkvViewChangeViewSupportCmd::ShowSupport()
{
  ZOL_CHECK_PTR(_dialog, return E_UNEXPECTED);
  ViewData all;
  if (FAILED(GetCommonData(all))) return E_UNEXPECTED;
  _supportReference = all.supportReference;
  if (_supportReference) HighlightSupportReference(_supportReference, 0);

  // A control takes its value while it is enabled, which ends its third state.
  _dialog->SetSupportTypeSensitivity(ZolDlgEnable);
  _dialog->SetSupportType(all.supportType);
  if (all.isSupportTypeFixed || Has(Dlg::NewView)) _dialog->SetSupportTypeSensitivity(ZolDlgDisable);

  _dialog->SetAssociativityModeSensitivity(ZolDlgEnable);
  ShowAssociativity(all.associativity);
  if (all.isAssociativityFixed) _dialog->SetAssociativityModeSensitivity(ZolDlgDisable);
  _dialog->SetSupportName(all.supportName, all.isNotPlanar);
  // Enabled only if the current mode offers some type to pick, so this has to follow
  // ShowAssociativity.
  _dialog->SetSupportSensitivity(GetSupportTypes(_isAssociative).Size() ? ZolDlgEnable : ZolDlgDisable);
  return S_OK;
}

void ZolWkvViewChangeViewSupportCmd::ShowInversion()
{
  std::optional<ZolQelInvertMode> all;
  bool isFixed = false;
  for (const View& view : GetViews()) {
    unsigned char isInverted = 0;
    const HRESULT result = view->GetInvert(isInverted);
    ZOL_CHECK_TRUE(SUCCEEDED(result), continue);
    const ZolQelInvertMode mode = isInverted ? ZolQelInverted : ZolQelNotInverted;
    // Through value_or the first view is compared with itself and sets the mode. Two inverted
    // views stay inverted; a third that is not gives ZolQelDifferentlyInverted, which no later
    // view can equal, so it stays.
    all = all.value_or(mode) == mode ? mode : ZolQelDifferentlyInverted;
    if (result == ZolViewPropertyIsFixed) isFixed = true;
  }
  _dialog->SetSupportInvertNormalSensitivity(ZolDlgEnable);
  _dialog->SetSupportInvertNormal(all.value_or(ZolQelNotInverted));
  if (isFixed) _dialog->SetSupportInvertNormalSensitivity(ZolDlgDisable);
}

void ZolWkvViewChangeViewSupportCmd::ShowAngle(double angle)
{
  // Keeps _angle equal to what the dialog shows. Action_ChangeOrientation adds the typed value
  // minus _angle, so changing the dialog alone would turn the views by a wrong amount.
  _angle = angle;
  _dialog->SetOrientationAngle(angle);
}

// ---- after an undo, and whatever else has changed the views

/** Then asks the user again for the reference that was missing. */
void ZolWkvViewChangeViewSupportCmd::ShowViews()
{
  const bool isShown = IsIn(_editionState) && _dialog->GetVisibility() == ZolDlgShow;
  if (!isShown || IsHidden() || GetViews().empty()) return;
  // Copied before the acquisition ends, so the switch below works with the pick that was under way
  // on entry.
  const Wanted wanted = _wanted;
  Has(Dlg::ByViewpoint) ? EndAcquisition() : RemoveSelectAgentsAndRemoveHighlightReferences();
  if (Has(Dlg::NewView)) ShowNewView();
  InitializeSupportAndOrientation();
  InitializeViewpoint();

  switch (wanted) {
    case Nothing: break;
    case SupportToFollow:
      if (!_isAssociative) {
        // The views do not follow a reference yet, so ShowSupport has just shown their old mode;
        // the user's choice is put back.
        ShowAssociativity(ZolQelAssociative);
        _dialog->SetSupportName("", false);
      }
      [[fallthrough]];
    case Support:
      _dialog->SetFocusOnSupportName(true);
      Action_ActivateSelectSupportAgent();
      break;
    case Line:
    case Surface:
      // InitializeSupportAndOrientation has gone back to implicit, so the wanted type is set again
      // before its reference is awaited.
      _dialog->SetOrientationType(wanted == Line ? ZolQelParallelToLine : ZolQelNormalToSurface);
      AwaitOrientationReference();
      Action_ActivateSelectOrientationAgent();
      break;
    case ViewpointReference: Action_ActivateViewpointRefAgent(); break;
    case ViewpointPoint: Action_ActivateViewpointPointAgent(); break;
  }
  Refresh();
}
