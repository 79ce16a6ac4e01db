/*
 * Holds the interactively shown elements and gives each a holder, a bag that stays while the rep
 * in it is replaced. Agents hang directly below the set's rep, other elements below a bag for the
 * sheet shown when they were added. Besides this, each pair of viewpoint and interface has a view,
 * whose rep is either built by a visualization of the set itself or is a bag gathered from the
 * elements. Adding and removing elements must therefore reach both the holders and the views.
 */
#include "ZolISO.h"

#include <algorithm>

#include "Zol3DReps.h"
#include "ZolDialogAgent.h"
#include "ZolFrmEditor.h"
#include "ZolIModelEvents.h"
#include "ZolISheet.h"
#include "ZolModelEvents.h"
#include "ZolVisManager.h"
#include "ZolVisuHandle.h"

ZOL_REGISTER(ZolISO, Implementation, ZolSO, "ZolNull");

// The variable exists only so that the maker is handed to the editor during static initialization.
[[maybe_unused]] static const bool s_registered =
    (ZolFrmEditor::SetISOMaker(+[](ZolFrmEditor* editor) { return new ZolISO(editor); }), true);

ZolISO::ZolISO(ZolFrmEditor* editor) : _editor(editor), _rep(new Zol2DBagRep)
{
  ZolVisManager::GetVisManager()->AddSet(this);
}

ZolISO::~ZolISO()
{
  ZolVisManager::GetVisManager()->RemoveSet(this);
  // Only the bags made in AddViewpoint belong to the set; a view's own rep stays with the
  // visualization that built it.
  for (const View& view : _views)
    if (!view.isOwn) view.rep->Destroy();
  _rep->Destroy();
}

int ZolISO::AddElement(ZolBaseUnknown* element, int)
{
  ZOL_CHECK_PTR(element, return 0);
  // Only a path may be equal to another one.
  if (Holds(element) || (element->IsAKindOf(ZolPathElement::ClassName()) && Locate(element) >= 0)) return 0;
  Append(element);
  auto* const holder = new Zol2DBagRep;
  _holders[element->GetImpl()] = holder;
  // An agent goes with the state of its command, which may lead to another sheet.
  (dynamic_cast<ZolDialogAgent*>(element) ? GetRep() : GetRepOnSheet())->AddChild(holder);
  Place(element, *holder);
  for (const View& view : _views) ShowIn(view, element);
  return 1;
}

void ZolISO::Place(ZolBaseUnknown* element, Zol2DBagRep& holder)
{
  if (auto* const handle = ZolSysDynamicCast<ZolVisuHandle>(element)) {
    holder.AddChild(handle->GetRep());
    return;
  }
  const auto* const path = ZolSysDynamicCast<ZolPathElement>(element);
  // The element of a path is shown where it lies in the scene.
  if (path) holder.SetMatrix(ZolVisManager::GetVisManager()->GetPlacement(*path));
  const ZolIVisu_var visu =
      ZolVisManager::FindVisu(path ? path->GetLeafElement() : element, ZolI2DGeoVisu::ClassId());
  // Without a visualization or a rep the holder stays empty, and UpdateElement can fill it later.
  if (ZolRep* const rep = visu ? visu->GiveRep() : nullptr) holder.AddChild(rep);
}

int ZolISO::RemoveElement(ZolBaseUnknown* element, int notify)
{
  const ZolBaseUnknown_var known = (*this)[Locate(element)];  // an equal path may be given
  if (!known || !ZolSO::RemoveElement(known, notify)) return 0;
  // The entry leaves the map before the holder is destroyed, so no lookup finds a dying one.
  if (const auto holder = _holders.extract(known->GetImpl())) holder.mapped()->Destroy();
  if (const auto shown = std::ranges::find(_ofCommands, known.GetObject(), &ZolBaseUnknown_var::GetObject);
      shown != _ofCommands.end())
    _ofCommands.erase(shown);
  const ZolModifyRemoveRep removal(element);
  // Walks a copy, so that code called on the way may add or remove viewpoints without upsetting
  // the loop.
  for (const View& view : std::vector(_views)) {
    if (view.isOwn) {
      if (const ZolIVisu_var visu = ZolVisManager::FindVisu(this, view.iid)) visu->ModifyRep(removal);
    } else if (const ZolIVisu_var visu = ZolVisManager::FindVisu(element, view.iid)) {
      ZolRemoveFromBag(view.rep, visu->GiveRep());
    }
  }
  return 1;
}

// Goes from the last element to the first through RemoveElement, so that holders and views are
// cleared as well.
void ZolISO::Empty(int notify)
{
  while (GetSize()) RemoveElement((*this)[GetSize() - 1], notify);
}

HRESULT ZolISO::Show(ZolBaseUnknown* object)
{
  const ZolIModelEvents_var events = this;
  ZOL_CHECK_HANDLER(events, return E_FAIL);
  events->ConnectTo(object);
  // An object that was held before, even through AddElement, is not listed here, so FollowViews
  // passes over it.
  if (AddElement(object)) _ofCommands.push_back(object);
  return S_OK;
}

HRESULT ZolISO::Hide(ZolBaseUnknown* object)
{
  // The result is ignored: an object that is not held is still disconnected, and the call
  // succeeds.
  RemoveElement(object);
  const ZolIModelEvents_var events = this;
  ZOL_CHECK_HANDLER(events, return E_FAIL);
  events->DeconnectFrom(object);
  return S_OK;
}

int ZolISO::UpdateElement(ZolBaseUnknown* element, int)
{
  ZolBaseUnknown* const known = (*this)[Locate(element)];
  if (!known) return 0;
  ++_updateCount;
  Zol2DBagRep* const holder = _holders[known->GetImpl()];
  // The holder itself remains, so the element keeps its sheet and its place among its brothers.
  // Reps added by Show for this element go too.
  holder->DestroyChildren();
  Place(known, *holder);
  return 1;
}

bool ZolISO::Show(ZolBaseUnknown* element, ZolRep* rep)
{
  const auto holder = _holders.find(element->GetImpl());
  if (holder == _holders.end()) return false;
  holder->second->AddChild(rep);
  return true;
}

void ZolISO::OnModelEvent(const ZolNotification& notification)
{
  for (const View& view : std::vector(_views))
    if (view.isOwn)
      if (const ZolIVisu_var visu = ZolVisManager::FindVisu(this, view.iid))
        ZolVisManager::GetVisManager()->Refresh(*visu, notification, view.iid);
}

void ZolISO::FollowViews()
{
  // The flag is cleared first, so a move of the view during the refresh is left for the next call.
  if (!std::exchange(_hasViewMoved, false)) return;
  const IID& iid = ZolI2DGeoVisu::ClassId();
  for (const ZolBaseUnknown_var& object : std::vector(_ofCommands))
    if (const ZolIVisu_var visu = ZolVisManager::FindVisu(object, iid))
      ZolVisManager::GetVisManager()->Refresh(*visu, ZolModify(object), iid);
}

Zol2DBagRep* ZolISO::GetRepOnSheet()
{
  const ZolISheet_var sheet = _editor->GetShownSheet();
  // Without a shown sheet the null key serves, so such elements share a bag of their own. A bag is
  // made when its sheet is first needed.
  ZolVar<Zol2DBagRep>& rep = _onSheets[sheet ? sheet->GetImpl() : nullptr];
  if (!rep) _rep->AddChild(rep = new Zol2DBagRep);
  return rep;
}

void ZolISO::FollowSheet()
{
  // Asked before the loop, because it may add the bag of the shown sheet to the map. With bags for
  // sheets A and B and B shown, A gets mode 1, which hides it, and B gets 0.
  const Zol2DBagRep* const seen = GetRepOnSheet();
  for (const auto& [sheet, rep] : _onSheets) rep->SetShowMode(rep != seen);
}

void ZolISO::ShowIn(const View& view, ZolBaseUnknown* element)
{
  if (const ZolIVisu_var visu = ZolVisManager::FindVisu(element, view.iid))
    ZolAddToBag(view.rep, visu->GiveRep());
}

HRESULT ZolISO::AddViewpoint(ZolViewpoint* viewpoint, const ZolList<IID>& interfaces)
{
  ZOL_CHECK_PTR(viewpoint, return E_UNEXPECTED);
  bool shown = false;
  for (const IID& iid : interfaces) {
    ZolVisManager* const manager = ZolVisManager::GetVisManager();
    manager->AddInterface(iid);
    View view{viewpoint, iid, nullptr, false};
    // A null rep means that the set has no visualization of its own for this interface. Then a bag
    // that suits the viewpoint takes the reps of the elements held so far, and AddElement adds the
    // later ones.
    view.rep = manager->BuildRep(this, iid);
    view.isOwn = view.rep != nullptr;
    if (!view.isOwn) {
      if (dynamic_cast<Zol2DViewpoint*>(viewpoint))
        view.rep = new Zol2DBagRep;
      else
        view.rep = new Zol3DBagRep;
      for (int i = 0; i < GetSize(); ++i) ShowIn(view, (*this)[i]);
    }
    viewpoint->AddRep(view.rep);
    _views.push_back(view);
    shown = true;
  }
  // An empty list of interfaces adds no view and is answered as an invalid argument.
  return shown ? S_OK : E_INVALIDARG;
}

HRESULT ZolISO::RemoveViewpoint(ZolViewpoint* viewpoint, const ZolList<IID>& interfaces)
{
  ZOL_CHECK_PTR(viewpoint, return E_UNEXPECTED);
  // Moves the views to be removed to the end and keeps the order of the others. They are copied
  // and erased before their reps are touched, so that nothing called on the way meets a view that
  // is half removed.
  const auto gone = std::stable_partition(_views.begin(), _views.end(), [&](const View& view) {
    return view.viewpoint != viewpoint || !interfaces.Locate(view.iid);
  });
  if (gone == _views.end()) return E_FAIL;
  const std::vector<View> removed(gone, _views.end());
  _views.erase(gone, _views.end());
  for (const View& view : removed) {
    viewpoint->RemoveRep(view.rep);
    if (!view.isOwn) view.rep->Destroy();
  }
  return S_OK;
}
