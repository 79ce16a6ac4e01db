/*
 * Draws a ditto as its own texts and leaders plus borrowed copies of what its detail shows. The
 * constructor adds the ditto's own parts; the borrowed content is built by BuildContent when the
 * rep is first drawn or measured. The rep watches that of the detail, and a change there marks the
 * content as outdated, to be built again at the next use.
 */
#include "ZolAnnotationVisu.h"
#include "ZolDittoObject.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolQeuDittoRep.h"
#include "ZolRender.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"
#include "ZolVisManager.h"

namespace {

/** Draws like another rep, which goes on showing its own object. */
class ZolBorrowedRep : public Zol2DRep {
  ZOL_CLASS(ZolBorrowedRep);

public:
  explicit ZolBorrowedRep(Zol2DRep* lent) : _lent(lent)
  {
    TakeAttributes(*lent);
    SetBoundingElement(lent->GetBoundingElement());
  }
  void DrawShading(ZolRender& render, int level) override { _lent->DrawShading(render, level); }
  // The lent rep is measured first, as its bounds are then taken over; the copy made in the
  // constructor may be out of date.
  void ComputeBoundingElement(int recursive) override
  {
    _lent->ComputeBoundingElement(recursive);
    SetBoundingElement(_lent->GetBoundingElement());
  }

private:
  ZolVar<Zol2DRep> _lent;
};

/** Bags are copied, so that everything below them is borrowed too. */
void Borrow(Zol2DRep* rep, Zol2DBagRep& into)
{
  if (!rep || rep->IsHidden()) return;
  // A ditto inside the detail fills its bag only on demand, so it must do so before its children
  // are copied. The recursion ends because SetDetail refuses a detail that would hold itself.
  if (auto* const ditto = dynamic_cast<ZolQeuDittoRep*>(rep)) ditto->BuildContent();
  auto* const bag = dynamic_cast<Zol2DBagRep*>(rep);
  if (!bag) return into.AddChild(new ZolBorrowedRep(rep));
  Zol2DBagRep* const copy = Zol2DBagRep::CreateRep();
  copy->TakeAttributes(*bag);
  // The matrix goes along, so that what lies in an inner ditto keeps its place there.
  copy->SetMatrix(bag->GetMatrix());
  for (ZolRep* child : *bag->GetChildList()) Borrow(dynamic_cast<Zol2DRep*>(child), *copy);
  into.AddChild(copy);
}

// Null when the object has no visualisation or its rep is not a 2D one; Borrow passes over null.
Zol2DRep* RepOf(ZolBaseUnknown* object)
{
  const ZolIVisu_var visu = ZolVisManager::FindVisu(object, ZolI2DGeoVisu::ClassId());
  return visu ? dynamic_cast<Zol2DRep*>(visu->GiveRep()) : nullptr;
}

class ZolDittoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDittoVisu);

public:
  ZolRep* BuildRep() override { return new ZolQeuDittoRep(ZolDittoObject::Find(this)); }
  int ModifyRep(const ZolNotification&) override
  {
    ZolDrawFollowersAgain(*ZolDittoObject::Find(this));
    return 0;
  }
};

ZOL_REGISTER(ZolBorrowedRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(ZolDittoVisu, DataExtension, ZolI2DGeoVisu, "ZolDittoObject");

}  // namespace

ZOL_REGISTER(ZolQeuDittoRep, Implementation, ZolContentRep, "ZolNull");
ZOL_TIE(ZolI2DGeoVisu, ZolDittoVisu);

ZolQeuDittoRep::ZolQeuDittoRep(ZolDittoObject* ditto) : ZolContentRep(ditto->GetPlacement()), _ditto(ditto)
{
  for (int i = 1; auto* const text = ditto->FindChild<ZolTextObject>(i); ++i)
    if (Zol2DRep* const rep = RepOf(text)) AddChild(rep);
  AddLeaders(*ditto);
}

// Stops watching, so that the detail's rep does not keep a user that is gone.
ZolQeuDittoRep::~ZolQeuDittoRep() { Watch(nullptr); }

void ZolQeuDittoRep::DestroyContent() { Watch(nullptr); }

// ---- the detail

void ZolQeuDittoRep::Watch(ZolRep* rep)
{
  // At most one rep is watched at a time: the former loses this user before the next one gets it,
  // and null just ends the watch.
  if (_watched == rep) return;
  if (_watched) _watched->RemoveUser(this);
  _watched = rep;
  if (_watched) _watched->AddUser(this);
}

void ZolQeuDittoRep::OnRepChanged(ZolRep*, ZolRep*)
{
  // Reports only the first change since the content was built: three changes before the next
  // drawing lead to one call of Changed.
  if (!std::exchange(_isOutdated, true)) Changed();
}

void ZolQeuDittoRep::OnRepReplaced(ZolRep* old, ZolRep* by)
{
  // The watch moves to the new rep first, or later changes of it would go unnoticed.
  Watch(by);
  OnRepChanged(old, by);
}

void ZolQeuDittoRep::BuildContent()
{
  const ZolDittoObject* const ditto = ZolDittoObject::Find(_ditto.Get());
  if (!ditto) return;
  const auto ownTexts = ditto->GetOwnTexts();
  if (!_isOutdated && ownTexts == _ownTexts) return;
  if (_content) _content->Destroy();
  _content = Zol2DBagRep::CreateRep();
  AddChild(_content);
  ZolViewObject* const detail = ditto->GetDetailObject();
  Watch(RepOf(detail));
  for (int i = 1; detail && i <= detail->GetChildCount(); ++i)
    if (!ownTexts.contains(detail->GetChild(i))) Borrow(RepOf(detail->GetChild(i)), *_content);
  _ownTexts = ownTexts;
  _isOutdated = false;  // also what dittos in the detail have just built is part of it
}

void ZolQeuDittoRep::DrawShading(ZolRender& render, int level)
{
  BuildContent();
  Zol2DBagRep::DrawShading(render, level);
}

// Measuring may come before the first drawing, and without the content the bounds would miss the
// detail.
void ZolQeuDittoRep::ComputeBoundingElement(int recursive)
{
  BuildContent();
  Zol2DBagRep::ComputeBoundingElement(recursive);
}

// Looks through direct children only, so elements borrowed from the detail, which lie deeper in
// _content, are not found and give E_FAIL with rep untouched.
HRESULT ZolQeuDittoRep::GetChildRep(ZolBaseUnknown* child, ZolRep*& rep)
{
  ZOL_CHECK_PTR(child, return E_INVALIDARG);
  for (ZolRep* drawn : *GetChildList())
    if (drawn->GetIdentificator().GetObject() == child->GetImpl()) return rep = drawn, S_OK;
  return E_FAIL;
}
