// Each edit in the dialog reaches all views at once. Only the view style waits for the end.

#include "ZolDrwCoordConverter.h"
#include "ZolHjqViewpointAgent.h"
#include "ZolIAlias.h"
#include "ZolIBuildPath.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolIQesContextSpecific.h"
#include "ZolIUIActivate.h"
#include "ZolIView.h"
#include "ZolIWkvChangeViewSupport.h"
#include "ZolQelDisplayAreaToolbox.h"
#include "ZolQelPlane.h"
#include "ZolQelViewCreationDlg.h"
#include "ZolWkvViewChangeViewSupportCmd.h"
#include "ZolWkvViewChangeViewSupportToolbox.h"

// Applies what the user changes in the dialog to the views of the command, then brings the dialog
// in line with them. The name, type and scale actions work on the one new view; those for support,
// normal, orientation and viewpoint go over what GetViews gives. A support or direction takes two
// actions: one asks for the pick, a later one reads it and changes the views. _angle,
// _referenceName, _support and _supportReference carry the state between actions, so an action
// that changes the views must leave them matching the dialog.
typedef ZolWkvViewChangeViewSupportToolbox Toolbox;

// ---- what a new view gets besides

unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeName()
{
  const View view = GetNewView();
  ZOL_CHECK_HANDLER(view, return 0);
  EndAcquisition();
  // Set before the name is tried, so even a refused one counts as typed. A later change of type
  // then gives the new view the dialog's name instead of showing that view's own.
  _isNameEdited = 1;
  return SUCCEEDED(NameView(view));
}

/** As the dialog says, which then shows what the view has made of it. */
HRESULT ZolWkvViewChangeViewSupportCmd::NameView(const View& view)
{
  ZolUnicodeString name;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetViewName(name)), return E_UNEXPECTED);
  const ZolIBuildPath_var builder = view;
  ZOL_CHECK_HANDLER(builder, return E_UNEXPECTED);
  ZolPathElement* found = nullptr;
  builder->ExtractPathElement(&_contextPath, &found);
  const ZolVar<ZolPathElement> path = ZolTake(found);
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const HRESULT isTaken = view->SetViewPrefix(path, name);
  ZOL_CHECK_TRUE(SUCCEEDED(isTaken), return E_UNEXPECTED);
  // S_FALSE passes SUCCEEDED too: the view took a name, but perhaps not quite the typed one, so
  // the dialog has to follow.
  if (isTaken == S_FALSE) _dialog->SetViewName(name);
  return S_OK;
}

// A change of type replaces the view by a new one, so what has to survive is read from the old
// view first. Choosing the type it already has replaces nothing and counts as success.
unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeViewType()
{
  const View former = GetNewView();
  ZOL_CHECK_HANDLER(former, return 0);
  EndAcquisition();
  ZolQelViewType type = ZolQelProjectionView, formerType = ZolQelProjectionView;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetViewType(type)), return 0);
  ZOL_CHECK_TRUE(SUCCEEDED(former->GetViewType(formerType)), return 0);
  if (type == formerType) return 1;

  unsigned char hasReference = 0, isInverted = 1;
  ZOL_CHECK_TRUE(SUCCEEDED(former->HasSupportReference(hasReference)), return 0);
  ZOL_CHECK_TRUE(SUCCEEDED(former->GetInvert(isInverted)), return 0);
  ZolBaseUnknown_var element = former;
  const HRESULT isReplaced =
      ReplaceViewForType(element, _supportReference, hasReference, type, _supportPlacement);
  ZOL_CHECK_TRUE(SUCCEEDED(isReplaced), return 0);
  const View view = element;
  ZOL_CHECK_HANDLER(view, return 0);
  _views[1] = element;
  // Only a view that follows a reference passes its inversion on; otherwise the new view keeps
  // what ReplaceViewForType gave it.
  if (hasReference) ZOL_CHECK_TRUE(SUCCEEDED(view->SetInvert(isInverted)), return 0);

  if (_isNameEdited) {
    if (FAILED(NameView(view))) return 0;
  } else {
    ZolUnicodeString name;
    ZOL_CHECK_TRUE(SUCCEEDED(view->GetViewPrefix(name)), return 0);
    _dialog->SetViewName(name);
  }
  Refresh();
  return 1;
}

unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeScale()
{
  const View view = GetNewView();
  ZOL_CHECK_HANDLER(view, return 0);
  EndAcquisition();
  double scale = 1;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetViewScale(scale)), return 0);
  // A refused scale must not stay in the dialog, so ShowNewView puts back what the view really
  // has. The comma still makes the action return 0.
  ZOL_CHECK_TRUE(SUCCEEDED(view->SetViewScaleOrRatio(scale)), return ShowNewView(), 0);
  return 1;
}

/** A view that inherits its scale no longer keeps it until the user gives another one. */
unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeScaleInheritance()
{
  const View view = GetNewView();
  ZOL_CHECK_HANDLER(view, return 0);
  EndAcquisition();
  _inheritsScale = _dialog->GetViewScaleInherit();
  // Switching inheritance off leaves the view's scale alone. Switching it on overrides a typed
  // one: with 0.5 inherited and 2 typed, the view and then the dialog go back to 0.5.
  if (!_inheritsScale) return 1;
  ZOL_CHECK_TRUE(SUCCEEDED(view->SetViewScaleOrRatio(_inheritedScale)), return 0);
  _dialog->SetViewScale(_inheritedScale);
  return 1;
}

/** The view gets its style at the end. */
void ZolWkvViewChangeViewSupportCmd::Action_ChangeGVS() { EndAcquisition(); }

// ---- the support

unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeSupportType()
{
  _dialog->SetSupportTypeSensitivity(ZolDlgEnable);  // the views differ no longer
  ZolQelSupportType type = ZolQelDifferentSupportTypes;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetSupportType(type)), return 0);
  for (const View& view : GetViews()) ZOL_CHECK_TRUE(SUCCEEDED(view->SetSupportType(type)));
  if (FAILED(GetListsOfCommonIID())) return 0;
  ShowViews();
  return 1;
}

// Going over to associative changes no view yet: hasReference stays 0 in the loop, and the views
// get their reference in Action_ChangeSupport. Leaving that mode cuts the references of the views
// that have one at once.
unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeAssocMode()
{
  ZolQelAssociativityMode mode = ZolQelIsolated;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetAssociativityMode(mode)), return 0);
  if (mode == ZolQelAssociative) _dialog->SetSupportName("", false);  // a new one is wanted
  // The dialog has told at once that it can be picked, too; only one transition fires.
  if (_supportSelectorAgent->IsOutputSet()) Action_ActivateSelectSupportAgent();
  _dialog->SetFocusOnOrientationName(false);
  ShowAssociativity(mode);

  if (!_isAssociative) {
    _support = _supportReference;
    // Must come before the loop. GetViewData names a view after its reference only while it has
    // one; after the cut it falls back to _referenceName, stored here.
    _referenceName = GetSupportName();  // they stay there, though they follow it no longer
    _dialog->SetSupportName(_referenceName, false);
  }
  for (const View& view : GetViews()) {
    unsigned char hasReference = 0;
    if (!_isAssociative) ZOL_CHECK_TRUE(SUCCEEDED(view->HasSupportReference(hasReference)), continue);
    if (hasReference) ZOL_CHECK_TRUE(SUCCEEDED(view->SetReference(nullptr, &_contextPath)));
  }
  _dialog->SetSupportSensitivity(ZolDlgEnable);
  _dialog->SetFocusOnSupportName(true);
  return 1;
}

/** The path of another element of the part in which the picked one lies. */
static ZolVar<ZolPathElement> GetPathInSamePart(const ZolPathElement& picked,
                                                const ZolBaseUnknown_var& element)
{
  // Null comes back when the element can build no path or the pick holds no part. Of the callers,
  // the plane case then keeps the picked path, while the capture case gives up.
  const ZolIBuildPath_var builder = element;
  ZOL_CHECK_HANDLER(builder, return nullptr);
  const auto part = ZolTake(picked.GetSubPath(ZolIUIActivate::ClassName()));
  ZOL_CHECK_PTR(part, return nullptr);
  ZolPathElement* path = nullptr;
  builder->ExtractPathElement(part, &path);
  return ZolTake(path);
}

// Narrows the pick in up to two steps, first to its reference plane, then to the reference of a
// capture. The views are put on the result first; _support, _referenceName and the dialog follow
// only once that and the capture have succeeded.
unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeSupport()
{
  ZolMathTransformation placement;
  ZolVar<ZolPathElement> path = GetSupportReferenceFromAgent(placement);
  ZolBaseUnknown_var support = path ? path->GetLeafElement() : nullptr;
  ZOL_CHECK_HANDLER(support, return 0);

  ZolBaseUnknown_var plane, reference, capture;
  if (Toolbox::RetrieveReferencePlaneElement(support, plane) == S_OK) {
    support = plane;
    if (const ZolVar<ZolPathElement> inside = GetPathInSamePart(*path, plane)) path = inside;
  }
  ZOL_CHECK_TRUE(SUCCEEDED(Toolbox::GetReferenceAndCapture(support, reference, capture)), return 0);
  // The views go on the reference of the capture, and ProcessSupportCapture deals with the capture
  // itself afterwards. A missing path ends the action before a view has changed.
  if (capture) {
    ZOL_CHECK_HANDLER(reference, return 0);
    support = reference;
    path = GetPathInSamePart(*path, reference);
    ZOL_CHECK_PTR(path, return 0);
  }
  if (!PutViewsOn(support, path, placement)) return 0;
  ZolBaseUnknown_var output;
  ZOL_CHECK_TRUE(SUCCEEDED(ProcessSupportCapture(_views, capture, path, output)), return 0);
  TellViewsModified();

  _supportPlacement = placement;
  _support = support;
  _referenceName = GetReferenceName(support);
  ListenTo(support);
  _dialog->SetSupportName(_referenceName, false);
  // The views keep their turn. Action_ChangeOrientation adds only the difference to the last shown
  // value, so what the user types next counts from here.
  ShowAngle(0);
  ShowInversion();
  Refresh();
  return SUCCEEDED(RemoveSelectAgentsAndRemoveHighlightReferences());
}

/** False when no view takes the support. */
bool ZolWkvViewChangeViewSupportCmd::PutViewsOn(ZolBaseUnknown_var& support, ZolPathElement* path,
                                                const ZolMathTransformation& placement)
{
  bool isTaken = false;
  ZolBaseUnknown_var reference;
  for (const View& view : GetViews()) {
    unsigned char follows = 0;
    // In associative mode each view gets the path to follow. Otherwise only those that follow a
    // reference already do, and the rest are just placed on the support.
    view->HasSupportReference(follows);
    if (_isAssociative) follows = 1;
    const HRESULT isPut =
        follows ? view->SetReference(path, &_contextPath) : view->PutOnSupport(support, placement);
    ZOL_CHECK_TRUE(SUCCEEDED(isPut), continue);
    isTaken = true;
    // Reset for each view that takes the support, so the last of them decides whether
    // _supportReference is a reference or null.
    reference = nullptr;
    if (follows) view->GetSupportReference(reference);
  }
  if (!isTaken) return false;
  if (_supportReference) HighlightSupportReference(_supportReference, 0);
  _supportReference = reference;
  return true;
}

// ---- its normal

unsigned char ZolWkvViewChangeViewSupportCmd::Action_InvertAgent()
{
  if (IsInversionFixed()) return 1;
  if (FAILED(ForceTypeIfAgentOnViewEditionState(PendingAny))) return 0;
  ZolQelInvertMode mode = ZolQelDifferentlyInverted;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetSupportInvertNormal(mode)), return 0);
  unsigned char isInverted = mode == ZolQelInverted;
  for (const View& view : GetViews()) view->SetInvert(isInverted);
  TellViewsModified();
  TurnShownAngle();
  Refresh();
  return 1;
}

/** Comes before the inversion itself, which turns the angle once more: the user reads the same one as before. */
void ZolWkvViewChangeViewSupportCmd::Action_PreviewAgent()
{
  if (IsInversionFixed()) return;
  ZolQelInvertMode mode = ZolQelDifferentlyInverted;
  _dialog->GetSupportInvertNormal(mode);
  _dialog->SetSupportInvertNormal(mode == ZolQelNotInverted ? ZolQelInverted : ZolQelNotInverted);
  // With 30 shown, this gives -30, and the turn in Action_InvertAgent 30 again.
  TurnShownAngle();
}

bool ZolWkvViewChangeViewSupportCmd::IsInversionFixed() const
{
  // The control itself records that the inversion is fixed: ShowInversion disables it when a view
  // says so, and both inversion actions ask here first.
  unsigned sensitivity = ZolDlgEnable;
  _dialog->GetSupportInvertNormalSensitivity(sensitivity);
  return sensitivity == ZolDlgDisable;
}

/** Seen from behind, an angle runs the other way. */
void ZolWkvViewChangeViewSupportCmd::TurnShownAngle()
{
  double angle = 0;
  _dialog->GetOrientationAngle(angle);
  // Subtracting from 0 keeps a zero angle from becoming negative zero, as a plain minus would.
  // ShowAngle updates _angle too, so the next typed difference starts from the turned value.
  ShowAngle(0 - angle);
}

// ---- the orientation

unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeOrientationMode()
{
  // As for the associativity: the dialog has told at once that a reference is wanted.
  if (_orientationSelectorAgent->IsOutputSet()) Action_ActivateSelectOrientationAgent();
  ZolQelOrientationType type = ZolQelImplicitOrientation;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetOrientationType(type)), return 0);
  // Relies on the order of the enumerators: from ZolQelParallelToLine on, a type needs a picked
  // reference, and no view turns before Action_ChangeOrientationReference has it. The choice at
  // the end also needs implicit to be 0.
  if (type >= ZolQelParallelToLine) {
    _dialog->SetFocusOnSupportName(false);
    _orientationType = type;
    AwaitOrientationReference();
    return 1;
  }
  if (FAILED(ForceTypeIfAgentOnViewEditionState(PendingAny))) return 0;
  if (type == _orientationType) return 1;
  _orientationPath = nullptr;
  const HRESULT isSet = type ? SetOrientationTypeToAxisType(type) : SetOrientationTypeToImplicit();
  return SUCCEEDED(isSet);
}

HRESULT ZolWkvViewChangeViewSupportCmd::SetOrientationTypeToAxisType(ZolQelOrientationType type)
{
  ZOL_CHECK_TRUE(type >= ZolQelAlongXAxis && type <= ZolQelAlongZAxis, return E_UNEXPECTED);
  const ZolMathVector axis(type == ZolQelAlongXAxis, type == ZolQelAlongYAxis, type == ZolQelAlongZAxis);
  return OrientViews(type, "", [&](const ZolIView_var& view, double& angle) {
    return Toolbox::GetAngleToVector(view, axis, 1, angle);
  });
}

unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeOrientationReference()
{
  HighlightOrientationReference(_orientationPath, 0);
  ZolBaseUnknown_var element;
  ZolMathTransformation placement;
  ZOL_CHECK_TRUE(SUCCEEDED(GetOrientationReferenceFromAgent(1, element, placement)), return 0);
  ZOL_CHECK_HANDLER(element, return 0);
  ListenTo(element);
  ZolQelOrientationType type = ZolQelImplicitOrientation;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetOrientationType(type)), return 0);

  const bool isPlane = type == ZolQelNormalToSurface;
  ZolUnicodeString name = BuildMessage(isPlane ? "Plane" : "Line");
  if (const ZolIAlias_var alias = element) alias->GetAlias(name);
  const HRESULT isSet = OrientViews(type, name, [&](const ZolIView_var& view, double& angle) {
    return Toolbox::GetAngleToObject(view, placement, element, isPlane ? Toolbox::OfPlane : Toolbox::OfLine,
                                     angle);
  });
  return SUCCEEDED(isSet);
}

/** Turns each view by the angle that is measured in it. None is turned, and the user is told, when the direction is normal to one
 * of them. */
HRESULT ZolWkvViewChangeViewSupportCmd::OrientViews(ZolQelOrientationType type, const ZolUnicodeString& name,
                                                    const Measure& measure)
{
  // One copy of the views serves both passes, and an angle is stored even for S_FALSE, so
  // angles[i] belongs to views[i]. Measuring them all before turning the first allows the whole
  // change to be dropped.
  const Views views = GetViews();
  std::vector<double> angles;
  bool isPossible = true;
  for (const View& view : views) {
    double angle = 0;
    const HRESULT result = measure(view, angle);
    ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
    if (result == S_FALSE) isPossible = false;
    angles.push_back(angle);
  }
  if (isPossible) {
    for (std::size_t i = 0; i < views.size(); ++i) {
      double angle = 0;
      ZOL_CHECK_TRUE(SUCCEEDED(views[i]->GetRotationAngleAroundViewSupportNormal(angle)), continue);
      // The measured angle counts from how the view stands now, so it is added: a view at 30 with
      // 15 measured goes to 45. The dialog then shows 0 for it.
      ZOL_CHECK_TRUE(SUCCEEDED(views[i]->SetRotationAngleAroundViewSupportNormal(angle + angles[i])));
    }
    _orientationType = type;
    _dialog->SetOrientationType(type);
    _dialog->SetOrientationName(name);
    _dialog->SetOrientationAngleSensitivity(ZolDlgEnable);
    ShowAngle(0);  // what the user types from now on is added
  } else {
    DisplayErrorDialogBoxForOrientationSelection();
    SetOrientationTypeToImplicit();
  }
  TellViewsModified();
  return RemoveSelectAgentsAndRemoveHighlightReferences();
}

unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeOrientation()
{
  if (FAILED(ForceTypeIfAgentOnViewEditionState(PendingSupport))) return 0;
  const double former = _angle;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetOrientationAngle(_angle)), return 0);
  double common = 0;
  const HRESULT isSame = IsAngleHomogeneous(common);
  ZOL_CHECK_TRUE(SUCCEEDED(isSame), return 0);
  // Views turned alike move by the change in the dialog. At a common 30 with 0 shown, typing 10
  // gives 30 + 10 - 0 = 40, and then 15 gives 40 + 15 - 10 = 45. Views that differ have no common
  // start, so each takes the typed value itself.
  const double angle = isSame == S_OK ? common + _angle - former : _angle;
  for (const View& view : GetViews()) {
    const HRESULT isSet =
        view->SetRotationAngleAroundViewSupportNormal(IsAngleSignReversed() ? -angle : angle);
    ZOL_CHECK_TRUE(SUCCEEDED(isSet));
  }
  _dialog->SetOrientationAngleSensitivity(ZolDlgEnable);  // the views are turned alike now
  TellViewsModified();
  return 1;
}

// ---- the viewpoint

static HRESULT PutOnPlane(const ZolIWkvChangeViewSupport_var& view, const ZolMathPlane& plane,
                          const ZolMathPoint& corner1, const ZolMathPoint& corner2)
{
  ZolBaseUnknown_var support = ZolTake(new ZolQelPlane(plane));
  ZOL_CHECK_TRUE(SUCCEEDED(view->PutOnSupport(support, ZolMathTransformation())), return E_UNEXPECTED);
  return ZolQelDisplayAreaToolbox::SetReframeAreaFromTwoPoints(view, corner1, corner2);
}

/** What is shown of the view follows its origin. */
static HRESULT MoveOrigin(const ZolIWkvChangeViewSupport_var& view, ZolMathPoint point)
{
  const ZolIQesContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return E_UNEXPECTED);
  ZolDrwCoordConverter converter;
  context->GetCoordConverter(converter);
  ZolMathPoint2D origin;
  // Needs the converter from before the move: it gives the new origin in the old view coordinates,
  // which is the shift used below.
  converter.SpaceToView(point, origin);
  ZOL_CHECK_TRUE(SUCCEEDED(view->ChangeViewOrign(point, ZolMathTransformation())), return E_UNEXPECTED);

  const ZolIDftReframeAreaDefinition_var area = view;
  ZOL_CHECK_HANDLER(area, return E_UNEXPECTED);
  ZolMathPoint2D corner;
  double width = 0, height = 0;
  if (area->GetArea(corner, width, height) != S_OK) return S_OK;
  // The corner is measured from the origin, so it moves the opposite way and the same region stays
  // shown. With the corner at (10, 5) and the new origin at (4, 2), it becomes (6, 3); the size
  // stays.
  return area->SetArea(corner - (origin - ZolMathPoint2D()), width, height);
}

unsigned char ZolWkvViewChangeViewSupportCmd::Action_ChangeViewpoint()
{
  ZolMathPlane plane;
  ZolMathPoint point, corner1, corner2;
  ZolUnicodeString name;
  const HRESULT isKnown = _viewpointAgent->RetrieveViewpointData(plane, point, name, corner1, corner2);
  ZOL_CHECK_TRUE(SUCCEEDED(isKnown), return 0);
  // The agent's mode decides which of the retrieved data count: the point moves the origin, or the
  // plane and both corners place and frame the view.
  const bool isPoint = !_viewpointAgent->GetAgentMode();
  for (const View& view : GetViews())
    ZOL_CHECK_TRUE((isPoint ? MoveOrigin(view, point) : PutOnPlane(view, plane, corner1, corner2)) == S_OK);
  _referenceName = name;
  _dialog->SetViewpointPointName(name);
  EndAcquisition();
  Refresh();
  _viewpointDummyAgent->Accept();  // leads back to the dialog at once
  return 1;
}
