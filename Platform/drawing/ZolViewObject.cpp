/*
 * Holds a view's placement, state, clipping and display area, and passes changes on to whatever
 * depends on them. The setters for position, angle and scale meet in SetPlacement, which stores
 * the record, lets annotations catch up, has AnnouncePlacement tell the observers and finally
 * leads the following views along. Changes of clipping or of background visibility update the
 * dimensions, while a new area asks for a redraw. SetState and Upgrade write in spite of a lock,
 * so a caller that must respect one has to ask IsLockedOnSheet first, as Isolate does.
 */
#include "ZolViewObject.h"

#include "MorvaneDrawingView.h"
#include "ZolAnnotationObject.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimensionObject.h"
#include "ZolDrawingObject.h"
#include "ZolI2DDetail.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAlias.h"
#include "ZolIDftCheckableObject.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolIDftViewCommands.h"
#include "ZolIDftViewEditor.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDftViewPositioningObserver.h"
#include "ZolIIsolate.h"
#include "ZolIModelEvents.h"
#include "ZolIQelSettingSnapContext.h"
#include "ZolIQesMasterViewObject.h"
#include "ZolIQesViewText.h"
#include "ZolIQozPosition2D.h"
#include "ZolIQozPosition3D.h"
#include "ZolIQozView.h"
#include "ZolISheet.h"
#include "ZolISketch.h"
#include "ZolIUpgrade.h"
#include "ZolIView.h"
#include "ZolIViewNameOwner.h"
#include "ZolIWorkingContext.h"
#include "ZolJournal.h"
#include "ZolLeaderObject.h"
#include "ZolModelEvents.h"
#include "ZolQozTolerances.h"
#include "ZolSheetObject.h"
#include "ZolTextObject.h"
#include "ZolViewMakeUp.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolViewObject, Implementation, ZolSketchObject, "ZolNull");
ZOL_TIE(MorvaneDrawingView, ZolViewObject);
ZOL_TIE_WHEN(ZolIAlias, ZolViewObject, ZolViewObject::HasAlias);
ZOL_TIE(ZolIDftCheckableObject, ZolViewObject);
ZOL_TIE(ZolIDftInheritedViewLock, ZolViewObject);
ZOL_TIE(ZolIDftReframeAreaDefinition, ZolViewObject);
ZOL_TIE(ZolIDftViewCommands, ZolViewObject);
ZOL_TIE(ZolIDftViewEditor, ZolViewObject);
ZOL_TIE(ZolIDftViewPositioning, ZolViewObject);
ZOL_TIE(ZolIIsolate, ZolViewObject);
ZOL_TIE(ZolIQelSettingSnapContext, ZolViewObject);
ZOL_TIE(ZolIQesMasterViewObject, ZolViewObject);
ZOL_TIE(ZolIQozPosition2D, ZolViewObject);
ZOL_TIE(ZolIQozPosition3D, ZolViewObject);
ZOL_TIE(ZolIQozView, ZolViewObject);
ZOL_TIE(ZolIUpgrade, ZolViewObject);
ZOL_TIE(ZolIUpgradeDrwUpdate, ZolViewObject);
ZOL_TIE(ZolIView, ZolViewObject);
ZOL_TIE(ZolIViewNameOwner, ZolViewObject);
ZOL_TIE(ZolIWorkingContext, ZolViewObject);
ZOL_TIE_WHEN(ZolI2DDetail, ZolViewObject, ZolViewObject::IsDetail);

ZolViewObject::ZolViewObject(const ZolString& typeName, int viewType)
    : ZolSketchObject(typeName), _viewType(viewType)
{}

// The copy starts without link, observers, make-up, generation source and former areas, and with a
// default state, so it is neither locked nor isolated. What is announced starts equal to the
// placement; otherwise the first announcement would report a change that never happened to the
// copy.
ZolViewObject::ZolViewObject(const ZolViewObject& other)
    : ZolSketchObject(other),
      _viewType(other._viewType),
      _placement(other._placement),
      _announced(other._placement),
      _area(other._area),
      _clipping(other._clipping)
{}

ZolViewObject::~ZolViewObject()
{
  // Others may still hold the make-up; it must not go on leading to a view that is gone.
  if (_makeUp) _makeUp->EndCompany();
}

ZolViewObject* ZolViewObject::Find(const ZolBaseUnknown* object)
{
  ZolBaseUnknown* const impl = object ? object->GetImpl() : nullptr;
  if (!impl || impl->IsNull()) return nullptr;
  // The search begins with the object itself, so a view finds itself, and an element nested in a
  // callout finds the view further up.
  for (auto* level = dynamic_cast<ZolFeatureObject*>(impl); level; level = level->GetParent())
    if (auto* view = dynamic_cast<ZolViewObject*>(level)) return view;
  return nullptr;
}

ZolSheetObject* ZolViewObject::GetSheetObject() const { return dynamic_cast<ZolSheetObject*>(GetParent()); }

ZolDrawingObject* ZolViewObject::GetDrawingObject() const
{
  return dynamic_cast<ZolDrawingObject*>(GetRoot());
}

HRESULT ZolViewObject::SetAlias(const ZolUnicodeString& alias)
{
  ZolUnicodeString former;
  // The old name has to be read before the base class replaces it, since it decides whether the
  // text was still following. A text "Front" below a view named "Front" is renamed too; one that
  // reads "Seen from left" is left alone.
  GetAlias(former);
  ZolBaseUnknown_var shown;
  ZolIQesViewTextAccess_var(this)->GetViewText(shown);
  auto* const text = ZolSysDynamicCast<ZolTextObject>(shown);
  const HRESULT result = ZolSketchObject::SetAlias(alias);
  if (!text || text->GetText() != former) return result;
  text->SetString(alias);
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  return result;
}

void ZolViewObject::Delete()
{
  if (IsDeleted()) return;
  ZolSheetObject* const sheet = GetSheetObject();
  ZOL_ENSURE_TRUE(!sheet || !IsSheetsOwn());
  // The reference keeps this object alive until the end of the method, even if the deletion
  // releases the last other one. The sheet is fetched earlier because it is still needed
  // afterwards to announce its views.
  const ZolVar<ZolViewObject> self(this);
  // The main view takes over first, so that the sheet's current view is not one being deleted. An
  // active view has a sheet, hence no test for null here.
  if (IsActiveView()) sheet->SetCurrentView(ZolIView_var(sheet->FindView(Main)));
  ZolSketchObject::Delete();
  if (sheet) sheet->AnnounceViews();
}

void ZolViewObject::OnRestored()
{
  ZolSketchObject::OnRestored();
  if (ZolSheetObject* const sheet = GetSheetObject()) sheet->AnnounceViews();
  // The placement may have come back different from what the observers last heard. If it is the
  // same, this tells them nothing.
  AnnouncePlacement();
}

// ---- ZolIView

HRESULT ZolViewObject::GetSheet(ZolISheet_var& sheet)
{
  sheet = GetSheetObject();
  return sheet ? S_OK : E_FAIL;
}

HRESULT ZolViewObject::GetOwner(ZolBaseUnknown_var& owner)
{
  owner = GetParent();
  return owner ? S_OK : E_FAIL;
}

int ZolViewObject::IsActiveView()
{
  const ZolSheetObject* const sheet = GetSheetObject();
  return sheet && sheet->GetCurrentViewObject() == this;
}

HRESULT ZolViewObject::GetSketch(ZolISketch_var& sketch)
{
  sketch = this;
  return S_OK;
}

HRESULT ZolViewObject::GetCallouts(ZolListValZolBaseUnknown_var& callouts)
{
  for (int i = 1; i <= GetChildCount(); ++i)
    if (GetChild(i)->IsAKindOf("AnnCallout")) callouts.Append(GetChild(i));
  return S_OK;
}

HRESULT ZolViewObject::GetGenerationObject(ZolBaseUnknown_var& generation)
{
  generation = _generation;
  return generation ? S_OK : E_FAIL;
}

HRESULT ZolViewObject::GetGenerationKind(int& kind)
{
  if (!_generation) return E_FAIL;
  kind = _generationKind;
  return S_OK;
}

HRESULT ZolViewObject::RemoveElement(const ZolISpecObject_var& element)
{
  ZOL_CHECK_HANDLER(element, return E_INVALIDARG);
  // Find also returns this view for the view itself, which is why that case is excluded
  // separately. Elements at any depth below it are accepted, those of other views are not.
  ZOL_CHECK_TRUE(element->GetImpl() != this && Find(element) == this, return E_INVALIDARG);
  return ZolDftModelToolbox::DeleteSpec(element);
}

HRESULT ZolViewObject::GetAssociatedObject(ZolBaseUnknown_var& object)
{
  object = _associated;
  return S_OK;
}

void ZolViewObject::SetGeneration(const ZolBaseUnknown_var& object, int kind)
{
  Assign(_generation, object);
  Assign(_generationKind, kind);
}

HRESULT ZolViewObject::Isolate(int)
{
  // The lock must be tested here, because SetState writes even in a locked view.
  if (IsLockedOnSheet()) return E_FAIL;
  State state = _state;
  state.isIsolated = true;
  SetState(state);
  SetGeneration(nullptr, 0);
  return S_OK;
}

HRESULT ZolViewObject::GetView(ZolBaseUnknown_var& view)
{
  view = this;
  return S_OK;
}

// ---- placement

/** Also those of dimension systems and callouts. */
static void VisitAnnotations(const ZolFeatureObject& holder,
                             const std::function<void(ZolAnnotationObject&)>& visit)
{
  for (int i = 1; i <= holder.GetChildCount(); ++i) {
    if (auto* const annotation = dynamic_cast<ZolAnnotationObject*>(holder.GetChild(i))) visit(*annotation);
    VisitAnnotations(*holder.GetChild(i), visit);
  }
}

/** They begin where what they measure is seen. */
static void UpdateDimensions(const ZolViewObject& view)
{
  VisitAnnotations(view, [](ZolAnnotationObject& annotation) {
    if (auto* const dimension = dynamic_cast<ZolDimensionObject*>(&annotation))
      dimension->Update(ZolBaseUnknown_var());
  });
}

void ZolViewObject::SetClipping(const ZolViewClipping& clipping)
{
  // An unchanged clipping spares the walk through all annotations.
  if (Assign(_clipping, clipping)) UpdateDimensions(*this);
}

/** Texts keep their size and direction on the sheet, so that they have other frames in the view now: what hangs on them
 * follows, and what has the direction of an element, as leaders do, stands to it as before. */
static void FollowFrames(const ZolViewObject& view)
{
  VisitAnnotations(view, [](ZolAnnotationObject& annotation) { ZolMoveFollowers(annotation); });
  // Followers have moved by now, so orientations and leaders are updated against their new places.
  // They are written in spite of locks, as they only catch up with a change of the view that has
  // already been made.
  ZolJournal::ChangeEvenLocked([&view] {
    VisitAnnotations(view, [](ZolAnnotationObject& annotation) {
      if (auto* const orientation = annotation.FindChild<ZolAssociativeOrientation>())
        orientation->DoUpdate();
      for (int i = 1; ZolLeaderObject* const leader = annotation.FindLeader(i); ++i) leader->DoUpdate();
    });
  });
}

HRESULT ZolViewObject::SetPlacement(const ZolViewPlacement& placement)
{
  const ZolQozTolerances limits;
  if (IsLockedOnSheet() || IsSheetsOwn()) return E_FAIL;
  ZOL_CHECK_TRUE(placement.scale >= limits.GetTolerance(ZolQozTolerances::SmallestScale) &&
                     placement.scale <= limits.GetTolerance(ZolQozTolerances::LargestScale),
                 return E_INVALIDARG);
  // Both comparisons need the old record, so they come before the assignment. Going from (10, 20)
  // to (15, 20) gives a move of (5, 0) for Lead; with angle and scale unchanged, the annotations'
  // frames in the view stay valid and FollowFrames is skipped.
  const ZolMathVector2D move = placement.position - _placement.position;
  const bool isTurnedOrScaled = placement.angle != _placement.angle || placement.scale != _placement.scale;
  Assign(_placement, placement);
  if (isTurnedOrScaled) FollowFrames(*this);
  AnnouncePlacement();
  Lead(move);
  return S_OK;
}

void ZolViewObject::AnnouncePlacement()
{
  // An observer may drop the last reference to the view while it is being told.
  const ZolVar<ZolViewObject> self(this);
  // The record of what is known is brought up to date before anybody is told. An observer that
  // changes the placement again thus causes a nested announcement of its own change only, and this
  // one does not repeat itself.
  const ZolViewPlacement former = std::exchange(_announced, _placement);
  if (former == _placement) return;
  typedef HRESULT (ZolIDftViewPositioningObserver::*Event)(ZolBaseUnknown*);
  const auto tell = [&](bool isDifferent, Event event) {
    if (!isDifferent) return;
    _observers.Tell<ZolIDftViewPositioningObserver>(
        [&](ZolIDftViewPositioningObserver& observer) { (observer.*event)(self); });
  };
  // A copy, because observers can change the placement between these calls; the three tests have
  // to compare the same two records. If only the scale went from 1 to 2, just the scale event goes
  // to the observers, followed by the matrix event and the sheet's notice.
  const ZolViewPlacement now = _placement;
  tell(former.scale != now.scale, &ZolIDftViewPositioningObserver::OnPostScaleModified);
  tell(former.angle != now.angle, &ZolIDftViewPositioningObserver::OnPostAngleModified);
  tell(!(former.position == now.position), &ZolIDftViewPositioningObserver::OnPostPositionModified);
  if (const ZolIModelEvents_var events = self) events->Dispatch(ZolModifyPositionMatrix(this));
  if (ZolSheetObject* const sheet = GetSheetObject()) sheet->AnnounceViewModified(this);
}

// The other two values are taken from the current record, so changing several at once is better
// done by one SetPlacement: observers and followers are then served once.
HRESULT ZolViewObject::SetPosition(const ZolMathPoint2D& position)
{
  return SetPlacement({position, _placement.angle, _placement.scale});
}

HRESULT ZolViewObject::SetAngle(double radians)
{
  return SetPlacement({_placement.position, radians, _placement.scale});
}

HRESULT ZolViewObject::GetScale(double& scale)
{
  scale = _placement.scale;
  return S_OK;
}

HRESULT ZolViewObject::SetScale(double scale)
{
  return SetPlacement({_placement.position, _placement.angle, scale});
}

HRESULT ZolViewObject::AddObserver(ZolIDftViewPositioningObserver* observer)
{
  return _observers.AddClient(observer);
}

HRESULT ZolViewObject::RemoveObserver(ZolIDftViewPositioningObserver* observer)
{
  return _observers.RemoveClient(observer);
}

ZolMathPlane ZolViewObject::GetViewPlane()
{
  ZolMathPoint origin;
  ZolMathVector first, second;
  GetPlane(origin, first, second);
  return {origin, first, second};
}

HRESULT ZolViewObject::GetAssociated3DPlane(ZolMathPlane*& plane)
{
  // The plane is newly allocated and not kept here, so it is the caller's to delete.
  plane = new ZolMathPlane(GetViewPlane());
  return S_OK;
}

// Null until GetMakeUp has been called for the first time; asking for the companion creates
// nothing.
ZolFeatureObject* ZolViewObject::GetCompanion() const { return _makeUp; }

ZolViewMakeUp* ZolViewObject::GetMakeUp()
{
  if (!_makeUp && !IsSheetsOwn()) _makeUp = ZolTake(new ZolViewMakeUp(this));
  return _makeUp;
}

// ---- working context

void ZolViewObject::SheetToLocal(ZolMathPoint2D& point) { point = _placement.ToView(point); }

void ZolViewObject::LocalToSheet(ZolMathPoint2D& point) { point = _placement.ToSheet(point); }

HRESULT ZolViewObject::GetSnapSetting(int& setting)
{
  const ZolSheetObject* const sheet = GetSheetObject();
  // Either is enough: a layout view on an ordinary sheet gives 1, and so does an ordinary view on
  // a layout sheet.
  setting = IsLayoutView() || (sheet && sheet->IsLayoutSheet());
  return S_OK;
}

// ---- display area

void ZolViewObject::ReplaceArea(const std::optional<Area>& area)
{
  // Only an area that is really replaced enters the history. Setting A, then B, then removing it
  // leaves A and B there; setting A twice adds nothing. Showing the whole view ends in either
  // case.
  if (_area && _area != area) {
    auto former = _formerAreas;
    former.push_back(*_area);
    Assign(_formerAreas, former);
  }
  Assign(_area, area);
  Assign(_isShownWhole, false);
  ZolDfsVisuEventsToolbox::DispatchModify(this);
}

std::vector<ZolMathPoint2D> ZolViewObject::GetAreaOutline() const
{
  if (!_area || _isShownWhole) return {};
  const ZolMathVector2D width(_area->width, 0), height(0, _area->height);
  // The corners run around the rectangle: corner (1, 2) with width 4 and height 3 gives (1, 2),
  // (5, 2), (5, 5), (1, 5).
  return {_area->corner, _area->corner + width, _area->corner + width + height, _area->corner + height};
}

HRESULT ZolViewObject::GetArea(ZolMathPoint2D& corner, double& width, double& height)
{
  // S_FALSE passes a SUCCEEDED test although the three values are left untouched, so callers have
  // to compare with S_OK.
  if (!_area) return S_FALSE;
  corner = _area->corner;
  width = _area->width;
  height = _area->height;
  return S_OK;
}

HRESULT ZolViewObject::SetArea(const ZolMathPoint2D& corner, double width, double height)
{
  // Zero is allowed. Refusing before ReplaceArea keeps the present area and the history as they
  // were.
  ZOL_CHECK_TRUE(width >= 0 && height >= 0, return E_INVALIDARG);
  ReplaceArea(Area{corner, width, height});
  return S_OK;
}

HRESULT ZolViewObject::RemoveArea()
{
  ReplaceArea(std::nullopt);
  return S_OK;
}

HRESULT ZolViewObject::DeleteHistory()
{
  // The area in use is not part of the history and stays.
  Assign(_formerAreas, {});
  return S_OK;
}

Zol2DBoundingBox ZolViewObject::GetContentBox(const std::function<bool(const ZolFeatureObject&)>& isWanted)
{
  Zol2DBoundingBox box;
  for (int i = 1; i <= GetChildCount(); ++i) {
    if (!isWanted(*GetChild(i))) continue;
    const ZolIVisu_var visu = ZolVisManager::FindVisu(GetChild(i), ZolI2DGeoVisu::ClassId());
    auto* const rep = visu ? dynamic_cast<Zol2DRep*>(visu->GiveRep()) : nullptr;
    if (!rep) continue;
    // The box is computed afresh before it is read. Infinite ones are left out, since a single one
    // would make the whole result useless.
    rep->ComputeBoundingElement(1);
    if (!rep->GetBoundingElement().IsInfinite()) box.Add(rep->GetBoundingElement());
  }
  return box;
}

// ---- its editor

HRESULT ZolViewObject::GetEditorInterface(IID& iid)
{
  iid = ZolIDftViewCommands::ClassId();
  return S_OK;
}

HRESULT ZolViewObject::Activate()
{
  ZolSheetObject* const sheet = GetSheetObject();
  if (!sheet || IsDeleted()) return E_FAIL;
  // The sheet becomes current before its view does. A sheet without a drawing can still switch its
  // view. The overload with an int is something else: it turns the link to the reference view on
  // or off.
  if (ZolDrawingObject* const drawing = GetDrawingObject()) drawing->SetCurrentSheet(ZolISheet_var(sheet));
  return sheet->SetCurrentView(ZolIView_var(this));
}

HRESULT ZolViewObject::Run(const ZolUnicodeString& command)
{
  if (!(command == ZolUnicodeString("ForcePickMode"))) return E_INVALIDARG;
  Assign(_isPickForced, true);
  return S_OK;
}

// ---- lock

void ZolViewObject::SetState(const State& state)
{
  // Has to be read before the new state is stored, to see whether the visibility of the background
  // changes.
  const bool wasClipped = ShowsBackground();
  // The lock is itself part of the state: if it stood against this write, a locked view could not
  // be unlocked.
  ZolJournal::ChangeEvenLocked([&] { Assign(_state, state); });
  if (ShowsBackground() != wasClipped) UpdateDimensions(*this);
}

/** Whether a lock stands against it depends on where the view is: the command knows. */
HRESULT ZolViewObject::Upgrade(ZolViewUpgradeContext&)
{
  ZolJournal::ChangeEvenLocked([this] { Assign(_upgrades, _upgrades + 1); });
  return S_OK;
}

bool ZolViewObject::IsLockedOnSheet() const
{
  // A view without a sheet has only its own lock to go by.
  const ZolSheetObject* const sheet = GetSheetObject();
  return _state.isLocked || (sheet && sheet->IsLockedItself());
}

HRESULT ZolViewObject::IsLocked(unsigned char& locked)
{
  locked = IsLockedOnSheet();
  return S_OK;
}
