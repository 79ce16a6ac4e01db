/*
 * Creates, changes, exposes and explodes dittos, which show the content of a detail view at
 * another place, and answers questions about them. Arguments pass through checked lookups that
 * yield null for a wrong class or a deleted object, so most methods settle their arguments before
 * they touch the document. A ditto must never come to show a view that holds it, which is why
 * creation asks Holds first. Exploding is the longest path: copies are made, placed, adapted to
 * the view, updated and finally corrected in their reading direction.
 */
#include "ZolDfsDittoServices.h"

#include "ZolAssociativeLink.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDittoObject.h"
#include "ZolDrawingObject.h"
#include "ZolI2DDetail.h"
#include "ZolISheet.h"
#include "ZolISketch.h"
#include "ZolIUnknownList.h"
#include "ZolSheetObject.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"

namespace {

/** A living object of a class; null, after a failed check, for any other. */
template <class T>
T* Find(const ZolBaseUnknown* object)
{
  T* const found = dynamic_cast<T*>(object ? object->GetImpl() : nullptr);
  ZOL_CHECK_TRUE(found && !found->IsDeleted(), return nullptr);
  return found;
}

// Accepts only a view that is a detail. A null from Find has already failed a check there, so it
// passes the second one silently.
ZolViewObject* FindDetail(const ZolBaseUnknown* object)
{
  ZolViewObject* const detail = Find<ZolViewObject>(object);
  ZOL_CHECK_TRUE(!detail || detail->IsDetail(), return nullptr);
  return detail;
}

}  // namespace

HRESULT ZolDfsDittoServices::ReplaceDetail(const ZolBaseUnknown_var& ditto, const ZolBaseUnknown_var& detail,
                                           unsigned char, unsigned char, unsigned char, unsigned char)
{
  ZolDittoObject* const changed = Find<ZolDittoObject>(ditto);
  // The detail is looked up only for a valid ditto, so the single test below covers both
  // arguments.
  ZolViewObject* const wanted = changed ? FindDetail(detail) : nullptr;
  if (!wanted) return E_INVALIDARG;
  // The event is sent only after the ditto has accepted the detail; a refusal ends here.
  if (!changed->SetDetail(wanted)) return E_FAIL;
  ZolDfsVisuEventsToolbox::DispatchModify(changed);
  return S_OK;
}

// ---- where the detail stands

HRESULT ZolDfsDittoServices::IsDittoExposable(const ZolBaseUnknown_var& ditto)
{
  const ZolDittoObject* const asked = ZolDittoObject::Find(ditto);
  const ZolViewObject* const detail = asked ? asked->GetDetailObject() : nullptr;
  if (!detail) return E_FAIL;
  // Both answers are success codes, so a caller has to compare with S_OK instead of using
  // SUCCEEDED.
  return detail->GetSheetObject() ? S_FALSE : S_OK;
}

HRESULT ZolDfsDittoServices::Exposes(const ZolBaseUnknown_var& detail, const IID& iid, void** view,
                                     const ZolISheet_var& target)
{
  ZOL_CHECK_PTR(view, return E_INVALIDARG);
  *view = nullptr;
  ZolViewObject* const exposed = FindDetail(detail);
  ZolSheetObject* const sheet = exposed ? Find<ZolSheetObject>(target) : nullptr;
  if (!sheet) return E_INVALIDARG;
  // The target has to be an unlocked detail sheet, and a detail that already stands on a sheet
  // cannot be put on a second one.
  if (!sheet->IsDetailSheet() || sheet->IsLockedItself() || exposed->GetSheetObject()) return E_FAIL;
  sheet->AddChild(exposed);
  sheet->AnnounceViews();
  sheet->GetDrawingObject()->SetCurrentSheet(target);
  return exposed->QueryInterface(iid, view);
}

// ---- what is shown

/** A text that would turn round to be read stays as the ditto has shown it. */
static void KeepReadingDirection(ZolFeatureObject& shown, ZolFeatureObject& copy,
                                 const ZolMathTransformation2D& placement)
{
  // Compares each shown annotation with its copy after the update. Anything else is only a
  // container, whose children are visited in pairs by rank, so the copy must have its children in
  // the same order as the shown object.
  auto* const former = dynamic_cast<ZolAnnotationObject*>(&shown);
  auto* const text = dynamic_cast<ZolAnnotationObject*>(&copy);
  if (!former || !text) {
    // A ditto has turned as a whole: its texts lie in it as before.
    const bool isDitto = dynamic_cast<ZolDittoObject*>(&shown);
    for (int i = 1; i <= copy.GetChildCount(); ++i)
      KeepReadingDirection(*shown.GetChild(i), *copy.GetChild(i),
                           isDitto ? ZolMathTransformation2D() : placement);
    return;
  }
  const auto getDirection = [](double angle) { return ZolMathVector2D(std::cos(angle), std::sin(angle)); };
  // The former reading direction is carried through the placement and compared with the present
  // one. For a ditto turned by 180 degrees, a text read at 0 should now run along (-1, 0); if its
  // copy reads along (1, 0), the product is -1 and the copy is corrected. Up to a right angle
  // between them nothing is done.
  const ZolMathVector2D along = placement * getDirection(former->GetReadingAngle());
  if (along * getDirection(text->GetReadingAngle()) >= 0) return;
  // Automatic flipping goes off first, as it could turn the text round again after its angle is
  // set.
  text->SetAutoFlip(0);
  // The angle is stored relative to the reference, in degrees: a direction of 180 degrees with a
  // reference of 30 gives 150.
  text->SetAngle((std::atan2(along.GetY(), along.GetX()) - text->GetReferenceAngle()) * ZolRadianToDegree);
}

HRESULT ZolDfsDittoServices::Explode(const ZolBaseUnknown_var& ditto, int, ZolIUnknownList* objects)
{
  ZOL_CHECK_PTR(objects, return E_INVALIDARG);
  const ZolDittoObject* const exploded = Find<ZolDittoObject>(ditto);
  if (!exploded) return E_INVALIDARG;
  ZolViewObject* const view = ZolViewObject::Find(exploded);
  const ZolViewObject* const detail = exploded->GetDetailObject();
  if (!view || !detail) return E_FAIL;

  // Its own texts are shown in the place of those of the detail.
  const std::unordered_map<ZolFeatureObject*, ZolFeatureObject*> ownTexts = exploded->GetOwnTexts();
  std::vector<ZolFeatureObject*> shown;
  // One entry per child of the detail, in its order: the loops below rely on entry i of this list
  // and of the copies belonging to child i + 1.
  for (int i = 1; i <= detail->GetChildCount(); ++i) {
    const auto own = ownTexts.find(detail->GetChild(i));
    shown.push_back(own == ownTexts.end() ? detail->GetChild(i) : own->second);
  }
  const std::vector<ZolFeatureObject*> copies = ZolFeatureObject::Clone(shown);
  // They do not know yet how the view lies on the sheet.
  ZolTransformTogether(copies, exploded->GetPlacement());
  const ZolViewPlacement &former = detail->GetPlacement(), &now = view->GetPlacement();
  for (std::size_t i = 0; i < copies.size(); ++i) {
    const auto copy = ZolTake(copies[i]);
    view->AddChild(copy);
    ZolFeatureObject* const original = detail->GetChild(static_cast<int>(i) + 1);
    // Only copies from the detail itself are adapted; a text of the ditto's own is left out. From
    // a detail at scale 1 to a view at scale 2 the ratio is 2, and the turn is the difference of
    // the two angles.
    if (shown[i] == original) copy->AdaptToSheet(now.scale / former.scale, now.angle - former.angle);
    if (auto* const text = dynamic_cast<ZolTextObject*>(copies[i]))
      text->SetViewName(false);  // it may have been that of the detail
    objects->Add(copy);
  }
  // Updating waits until all copies are in the view, and comes before the reading directions,
  // which are judged by the updated angles.
  for (ZolFeatureObject* copy : copies) copy->Update();
  if (ZolIsMirror(exploded->GetPlacement())) return S_OK;  // read as well as what it shows
  for (std::size_t i = 0; i < copies.size(); ++i)
    KeepReadingDirection(*shown[i], *copies[i], exploded->GetPlacement());
  return S_OK;
}

HRESULT ZolDfsDittoServices::CreateDitto(const ZolISketch_var& sketch, const ZolBaseUnknown_var& detail,
                                         ZolBaseUnknown_var& ditto)
{
  ditto = nullptr;
  ZolViewObject* const view = Find<ZolViewObject>(sketch);
  ZolViewObject* const shown = view ? FindDetail(detail) : nullptr;
  if (!shown) return E_INVALIDARG;
  // Refuses a detail that is this view or shows it at some depth. Asking before the ditto exists
  // leaves the view unchanged on refusal.
  if (ZolDittoObject::Holds(shown, view)) return E_FAIL;
  const auto created = ZolTake(new ZolDittoObject);
  view->AddChild(created);
  created->SetDetail(shown);
  ditto = created;
  return S_OK;
}

HRESULT ZolDfsDittoServices::GetTrueDittoChildrenList(const ZolBaseUnknown_var& ditto,
                                                      ZolListValZolBaseUnknown_var& children)
{
  const ZolDittoObject* const asked = Find<ZolDittoObject>(ditto);
  if (!asked) return E_INVALIDARG;
  // Appends to the list, so entries that the caller already has in it stay.
  for (ZolTextObject* const text : asked->GetTexts()) children.Append(text);
  return S_OK;
}

HRESULT ZolDfsDittoServices::IsModifiable(const ZolBaseUnknown_var& text, unsigned char& modifiable)
{
  const ZolTextObject* const asked = Find<ZolTextObject>(text);
  if (!asked) return E_INVALIDARG;
  modifiable = asked->IsModifiable();
  return S_OK;
}

// ---- details

HRESULT ZolGetDittosFromDetail(const ZolI2DDetail_var& detail, ZolListValZolBaseUnknown_var& dittos)
{
  const ZolViewObject* const asked = FindDetail(detail);
  if (!asked) return E_INVALIDARG;
  // Other objects may link to the detail as well, so the sources are filtered for dittos that are
  // still alive.
  for (ZolFeatureObject* source : asked->GetLinkSources())
    if (ZolDittoObject::Find(source) && !source->IsDeleted()) dittos.Append(source);
  return S_OK;
}

HRESULT ZolCheckForDetailCycle(const ZolI2DDetail_var& candidate, const ZolI2DDetail_var& own, int& cycle)
{
  const ZolViewObject* const outer = FindDetail(candidate);
  const ZolViewObject* const inner = outer ? FindDetail(own) : nullptr;
  if (!inner) return E_INVALIDARG;
  // The order of the arguments matters: if A shows B, candidate A with own detail B gives 1,
  // because a ditto of A inside B would close a loop.
  cycle = ZolDittoObject::Holds(outer, inner);
  return S_OK;
}
