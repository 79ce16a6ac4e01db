/*
 * Joins model objects to what viewpoints draw, and leads back from drawn things to the model.
 * AttachTo puts an object's rep into a holder bag under a viewpoint and records the attachment. A
 * pick is turned into a model path that starts from the root recorded there, and a model path is
 * turned into the chain of reps that shows it. Both AttachTo and the way to the reps get them
 * through BuildRep, for the interfaces gathered in _interfaces. The functions at the end measure
 * boxes and spheres around the elements of a set.
 */
#include "ZolVisManager.h"

#include <algorithm>
#include <cmath>

#include "Zol3DReps.h"
#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolISO.h"
#include "ZolISketch.h"
#include "ZolISpecObject.h"
#include "ZolViewer.h"

[[maybe_unused]] static const int s_reset =
    ZolFoundation::AddReset(8, [] { ZolVisManager::GetVisManager()->Reset(); });

ZolVisManager* ZolVisManager::GetVisManager()
{
  // Made at the first call and never deleted, so it can still be used while other static objects
  // are being destroyed.
  static auto* const manager = new ZolVisManager;
  return manager;
}

void ZolVisManager::Reset()
{
  while (!_attachments.empty()) {
    _attachments.back().holder->Destroy();
    _attachments.pop_back();
  }
  _sets.clear();
  _newObjects.clear();
  // The same start value as in the class: interfaces added by AttachTo are dropped until something
  // is attached for them again.
  _interfaces = {ZolI2DGeoVisu::ClassId()};
  if (_withoutEditor) _withoutEditor->Destroy();
  _withoutEditor = nullptr;
  ZolVisContextualManager::GetCurrent()->SetSelection(nullptr);
}

ZolIVisu_var ZolVisManager::FindVisu(ZolBaseUnknown* object, const IID& iid)
{
  void* found = nullptr;
  if (!object || FAILED(object->QueryInterface(iid, &found))) return nullptr;
  // QueryInterface hands over a counted reference, which ZolTake takes on, so it is let go at the
  // end. The cast afterwards gives null for an interface that is not derived from ZolIVisu.
  const ZolBaseUnknown_var face = ZolTake(static_cast<ZolBaseUnknown*>(found));
  return dynamic_cast<ZolIVisu*>(face.GetObject());
}

ZolRep* ZolVisManager::BuildRep(ZolBaseUnknown* object, const IID& iid)
{
  const ZolIVisu_var visu = FindVisu(object, iid);
  if (!visu) return nullptr;
  // GiveRep may build the reps of children through BuildRep(ZolModelIdentificator), which reads
  // _asked. The former value comes back afterwards because calls can be nested: a build for space
  // inside a flat one must leave the flat interface in place for the remaining children.
  const IID outer = std::exchange(_asked, iid);
  ZolRep* const rep = visu->GiveRep();
  _asked = outer;
  return rep;
}

void ZolVisManager::AddInterface(const IID& iid)
{
  // Each interface is listed once, since model events are handled once per entry.
  if (std::find(_interfaces.begin(), _interfaces.end(), iid) == _interfaces.end()) _interfaces.push_back(iid);
}

Zol2DBagRep* ZolVisManager::GetInteractiveRep(ZolFrmEditor* editor)
{
  if (ZolISO* const set = editor ? editor->GetISO() : nullptr) return set->GetRepOnSheet();
  // Also reached with an editor whose GetISO gives null. The bag is made on first demand and stays
  // until Reset.
  if (!_withoutEditor) _withoutEditor = new Zol2DBagRep;
  return _withoutEditor;
}

// ---- attachments

/** In space where it looks into space. */
static ZolRep* MakeBagFor(const ZolViewpoint* viewpoint)
{
  if (dynamic_cast<const Zol3DViewpoint*>(viewpoint)) return new Zol3DBagRep;
  return new Zol2DBagRep;
}

HRESULT ZolVisManager::AttachTo(ZolPathElement* root, ZolViewpoint* viewpoint, const ZolList<IID>& interfaces,
                                ZolCommand*, int)
{
  ZolBaseUnknown* const object = root ? root->GetLeafElement() : nullptr;
  if (!object || !viewpoint) return E_INVALIDARG;
  bool attached = false;
  for (const IID& iid : interfaces) {
    // An interface that the object lacks is no error; E_FAIL comes only when none of them fits.
    if (!FindVisu(object, iid)) continue;
    AddInterface(iid);
    ZolRep* const holder = MakeBagFor(viewpoint);
    // The path is cloned, so later changes to the caller's path do not reach the attachment. Join
    // finds this holder again by the leaf of the root and the iid.
    _attachments.push_back({viewpoint, ZolTake(root->Clone()), iid, holder});
    ZolAddToBag(holder, BuildRep(object, iid));
    viewpoint->AddRep(holder);
    attached = true;
  }
  return attached ? S_OK : E_FAIL;
}

HRESULT ZolVisManager::DetachFrom(ZolViewpoint* viewpoint, int)
{
  // Those that stay move to the front in their old order, and the ones to detach stand behind them
  // from gone onwards.
  const auto gone =
      std::stable_partition(_attachments.begin(), _attachments.end(),
                            [&](const Attachment& attachment) { return attachment.viewpoint != viewpoint; });
  if (gone == _attachments.end()) return E_FAIL;
  // The entries are copied and erased before any holder is destroyed, so the list is already right
  // if Destroy leads back into the manager. The copies keep the holders referenced until then.
  const std::vector<Attachment> detached(gone, _attachments.end());
  _attachments.erase(gone, _attachments.end());
  for (const Attachment& attachment : detached) attachment.holder->Destroy();
  return S_OK;
}

HRESULT ZolVisManager::AttachHSOTo(ZolHSO* set, ZolViewpoint* viewpoint)
{
  // Not inline in the header, because turning a ZolHSO into its base needs the full class, which
  // is only declared there.
  return Attach(Highlighted, set, viewpoint);
}

HRESULT ZolVisManager::Attach(Highlight kind, ZolSO* set, ZolViewpoint* viewpoint)
{
  if (!set || !viewpoint) return E_INVALIDARG;
  // Set and viewpoint are held weakly, so the caller keeps them alive. A set attached twice is
  // listed twice, and one Detach removes both entries.
  _sets.push_back({kind, set, viewpoint});
  return S_OK;
}

HRESULT ZolVisManager::Detach(Highlight kind, const ZolViewpoint* viewpoint)
{
  return std::erase_if(_sets,
                       [&](const AttachedSet& set) { return set.kind == kind && set.viewpoint == viewpoint; })
             ? S_OK
             : E_FAIL;
}

void ZolVisManager::ForgetDeadViewpoints()
{
  // Null matches the attachments whose weak pointer has lost its viewpoint.
  DetachFrom(nullptr);
  std::erase_if(_sets, [](const AttachedSet& set) { return !set.viewpoint || !set.set; });
}

// In the order of attaching, without references: the pointers are good only as long as the sets
// live.
std::vector<ZolSO*> ZolVisManager::GetSets(Highlight kind, const ZolViewpoint* viewpoint) const
{
  std::vector<ZolSO*> sets;
  for (const AttachedSet& set : _sets)
    if (set.kind == kind && set.viewpoint == viewpoint && set.set) sets.push_back(set.set);
  return sets;
}

// ---- paths

/** With the features between, which have no reps of their own. */
static void AddBelow(ZolPathElement& path, ZolBaseUnknown* object)
{
  std::vector<ZolISpecObject_var> between;
  const ZolISpecObject_var leaf = path.GetLeafElement(), feature = object;
  // Climbs from the object's father to the leaf of the path, then adds what it met in reverse.
  // With leaf A and object D, whose father is C under B under A, between becomes C, B and the path
  // A, B, C, D.
  if (leaf && feature)
    for (ZolISpecObject_var level = ZolTake(feature->GetFather()); level != leaf;
         level = ZolTake(level->GetFather())) {
      // The top was reached without meeting the leaf, so the object does not lie below it and is
      // added directly.
      if (!level) {
        between.clear();
        break;
      }
      between.push_back(level);
    }
  for (auto level = between.rbegin(); level != between.rend(); ++level) path.AddChildElement(*level);
  path.AddChildElement(object);
}

ZolPathElement* ZolVisManager::GeneratePathElementFromPickPath(const ZolPickPath& picked)
{
  auto path = ZolTake(new ZolPathElement);
  if (picked.GetGivenPath()) {
    path = ZolTake(picked.GetGivenPath()->Clone());
  } else {
    const std::vector<ZolBaseUnknown_var> objects = picked.GetObjects();
    if (objects.empty()) return nullptr;
    // The attached root knows what lies above it.
    for (const Attachment& attachment : _attachments)
      if (attachment.viewpoint == picked.GetViewpoint() &&
          attachment.root->GetLeafElement() == objects.front().GetObject())
        path = ZolTake(attachment.root->Clone());
    // A path taken from an attachment already ends with the first object, so the loop starts at 1;
    // with an empty path it starts at 0. When several attachments match, the last one gives the
    // root.
    for (std::size_t i = path->GetSize() ? 1 : 0; i < objects.size(); ++i) AddBelow(*path, objects[i]);
  }
  if (!path->GetSize()) return nullptr;

  // Collected beforehand, because the loop below adds brothers and removes leaves while it goes
  // through them.
  std::vector<ZolBaseUnknown_var> elements;
  path->InitToTopElement();
  while (ZolBaseUnknown* const element = path->NextChildElement()) elements.push_back(element);
  for (const ZolBaseUnknown_var& element : elements) {
    const ZolIPickDetail_var detail = element;
    const ZolBaseUnknown_var end = detail ? ZolTake(detail->GetPickEnd(*path)) : nullptr;
    // Only the last element is asked for the picked detail, and only if it does not end the path
    // itself.
    const ZolBaseUnknown_var part = detail && !end && element == elements.back()
                                        ? ZolTake(detail->GetPickDetail(picked.GetSubElement()))
                                        : nullptr;
    if (part) path->AddBrotherElement(part, element);
    // The first element with a pick end cuts the path. If B gives one in A, B, C, then C is
    // removed, the end becomes a brother of B, and nothing further is asked.
    if (!end) continue;
    while (path->GetLeafElement() != element.GetObject()) path->RemoveLeafElement();
    path->AddBrotherElement(end, element);
    break;
  }
  path->AddBrotherElement(ZolTake(new ZolGraphicElementIntersection(picked.GetIntersection())),
                          path->GetLeafElement());
  // The local variable gives up its reference on return; this one goes to the caller, who has to
  // release it.
  path->AddRef();
  return path;
}

/** From a rep up to one directly under the viewpoint. What is used several times is seen where the path leads. */
static bool ClimbTo(const ZolViewpoint& viewpoint, const ZolPathElement& path, ZolRep* rep,
                    std::vector<ZolRep*>& upwards)
{
  // Holds the way climbed so far, lowest rep first. A dead end takes its rep off again, so after
  // success only the one way that led to the viewpoint is left.
  upwards.push_back(rep);
  std::vector<ZolRep*> fathers;
  for (int i = 1; i <= rep->GetFatherCount(); ++i) fathers.push_back(rep->GetFather(i));
  std::ranges::stable_partition(fathers, [&](const ZolRep* father) {
    const ZolBaseUnknown_var object = father->GetIdentificator().GetObject();
    return object && path.FindElement(object.GetObject());
  });
  for (ZolRep* const father : fathers)
    if (ClimbTo(viewpoint, path, father, upwards)) return true;
  if (std::ranges::any_of(viewpoint.GetLayers(),
                          [rep](const auto& layer) { return layer.rep.GetObject() == rep; }))
    return true;
  upwards.pop_back();
  return false;
}

HRESULT ZolVisManager::GenerateRepPathFromPathElement(const ZolPathElement* path, ZolViewpoint* viewpoint,
                                                      ZolRepPath& reps, int, int, int)
{
  reps.Empty();
  if (!path || !viewpoint) return E_INVALIDARG;
  // A copy, since building a rep runs code of the object that may add an interface.
  for (const IID& iid : std::vector(_interfaces)) {
    std::vector<ZolRep*> upwards;
    ZolRep* const leaf = BuildRep(path->GetLeafElement(), iid);
    // The first interface whose rep leads up to this viewpoint wins. The climb gives the lowest
    // rep first, hence the reversed order when the path is filled.
    if (!leaf || !ClimbTo(*viewpoint, *path, leaf, upwards)) continue;
    for (auto rep = upwards.rbegin(); rep != upwards.rend(); ++rep) reps.AddChildRep(*rep);
    return S_OK;
  }
  return E_FAIL;
}

Zol3x3Matrix ZolVisManager::GetPlacement(const ZolPathElement& path)
{
  Zol3x3Matrix placement;
  const ZolRep* const rep = BuildRep(path.GetLeafElement(), ZolI2DGeoVisu::ClassId());
  // Follows first fathers only and starts above the leaf's rep, whose own matrix does not count.
  // With an inner bag M1 in an outer bag M2, the start value is multiplied by M1 and then by M2;
  // other reps on the way change nothing.
  for (const ZolRep* above = rep ? rep->GetFather(1) : nullptr; above; above = above->GetFather(1))
    if (const auto* const bag = dynamic_cast<const Zol2DBagRep*>(above))
      placement = placement * bag->GetMatrix();
  return placement;
}

ZolVisContextualManager* ZolVisContextualManager::GetCurrent()
{
  static auto* const manager = new ZolVisContextualManager;
  return manager;
}

// ---- extents

namespace {

/** The model objects of a set: the leaves of its paths, and what is no path. */
std::vector<ZolBaseUnknown*> GetLeaves(ZolSO* set)
{
  std::vector<ZolBaseUnknown*> leaves;
  for (int i = 0; set && i < set->GetSize(); ++i) {
    const auto* const path = ZolSysDynamicCast<ZolPathElement>((*set)[i]);
    // GetImpl makes the pointers comparable with the objects that reps name, whichever interface
    // the set holds.
    if (ZolBaseUnknown* const leaf = path ? path->GetLeafElement() : (*set)[i])
      leaves.push_back(leaf->GetImpl());
  }
  return leaves;
}

}  // namespace

Zol2DBoundingBox Get2DBoundingBoxOn(ZolSO* set, ZolViewpoint* viewpoint)
{
  Zol2DBoundingBox box;
  const std::vector<ZolBaseUnknown*> leaves = GetLeaves(set);
  if (!viewpoint || leaves.empty()) return box;
  // The boxes come from the draw lists, which have to show the present state first.
  if (viewpoint->GetViewer()) viewpoint->GetViewer()->DrawIfNeeded();
  for (const ZolViewpoint::Layer& layer : viewpoint->GetLayers()) {
    // Reps stand behind their fathers.
    std::vector<bool> wanted;
    // One pass is enough, as a father's entry is decided before its children ask for it. If visit
    // 1 under visit 0 matches a leaf and visit 2 lies under 1, wanted becomes false, true, true.
    for (const ZolDrawList::Visit& visit : layer.list->visits) {
      ZolBaseUnknown* const object = visit.rep ? visit.rep->GetIdentificator().GetObject() : nullptr;
      wanted.push_back((visit.father >= 0 && wanted[visit.father]) ||
                       (object && std::find(leaves.begin(), leaves.end(), object) != leaves.end()));
    }
    for (const ZolDrawList::Record& record : layer.list->records)
      if (record.IsDrawn() && wanted[record.visit]) box.Add(layer.list->GetBox(record));
  }
  return box;
}

/** Around the flat box of an element of a view; empty for anything else. */
static Zol3DBoundingSphere GetSphereOnViewPlane(const ZolPathElement& path)
{
  const ZolISketch_var view = path.FindElement(ZolISketch::ClassId());
  auto* const rep = dynamic_cast<Zol2DRep*>(
      ZolVisManager::GetVisManager()->BuildRep(path.GetLeafElement(), ZolI2DGeoVisu::ClassId()));
  if (!view || !rep || view == path.GetLeafElement()) return {};
  rep->ComputeBoundingElement(1);
  const Zol2DBoundingBox& box = rep->GetBoundingElement();
  ZolMathPoint origin;
  ZolMathVector first, second;
  // Without finite borders there is neither a middle nor a radius.
  if (box.IsEmpty() || box.IsInfinite() || FAILED(view->GetPlane(origin, first, second))) return {};
  // A box from (0, 0) to (6, 8) has its middle at (3, 4) and the radius hypot(3, 4) = 5. The
  // middle is then carried into space along the two directions of the view plane, while the radius
  // is taken as it is.
  const double x = (box.GetXMin() + box.GetXMax()) / 2, y = (box.GetYMin() + box.GetYMax()) / 2;
  const double radius = std::hypot(box.GetXMax() - x, box.GetYMax() - y);
  return {ZolMathPointf(origin + first * x + second * y), static_cast<float>(radius)};
}

Zol3DBoundingSphere Get3DBoundingSphereOn(ZolSO* set, ZolViewpoint*)
{
  Zol3DBoundingSphere all;
  for (int i = 0; set && i < set->GetSize(); ++i) {
    const auto* const path = ZolSysDynamicCast<ZolPathElement>((*set)[i]);
    ZolBaseUnknown* const leaf = path ? path->GetLeafElement() : (*set)[i];
    ZolRep* const inSpace = ZolVisManager::GetVisManager()->BuildRep(leaf, ZolI3DGeoVisu::ClassId());
    // A rep in space goes first. The flat way needs a path, since only that leads to the view
    // whose plane places the box.
    all.Add(inSpace || !path ? Get3DBoundingSphereOf(inSpace) : GetSphereOnViewPlane(*path));
  }
  return all;
}
