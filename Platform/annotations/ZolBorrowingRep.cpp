#include "ZolBorrowingRep.h"

#include "ZolFeatureObject.h"
#include "ZolI2DGeoVisu.h"
#include "ZolRender.h"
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
  void ComputeBoundingElement(int recursive) override
  {
    _lent->ComputeBoundingElement(recursive);
    SetBoundingElement(_lent->GetBoundingElement());
  }

private:
  ZolVar<Zol2DRep> _lent;
};
ZOL_REGISTER(ZolBorrowedRep, Implementation, Zol2DRep, "ZolNull");

/** Bags are copied, so that everything below them is borrowed too. */
void Borrow(Zol2DRep* rep, Zol2DBagRep& into)
{
  if (!rep || rep->IsHidden()) return;
  if (auto* const borrowing = dynamic_cast<ZolBorrowingRep*>(rep)) borrowing->BuildContent();
  auto* const bag = dynamic_cast<Zol2DBagRep*>(rep);
  if (!bag) return into.AddChild(new ZolBorrowedRep(rep));
  Zol2DBagRep* const copy = Zol2DBagRep::CreateRep();
  copy->TakeAttributes(*bag);
  copy->SetMatrix(bag->GetMatrix());
  for (ZolRep* child : *bag->GetChildList()) Borrow(dynamic_cast<Zol2DRep*>(child), *copy);
  into.AddChild(copy);
}

Zol2DRep* RepOf(ZolBaseUnknown* object)
{
  const ZolIVisu_var visu = ZolVisManager::FindVisu(object, ZolI2DGeoVisu::ClassId());
  return visu ? dynamic_cast<Zol2DRep*>(visu->GiveRep()) : nullptr;
}

}  // namespace

ZOL_REGISTER(ZolBorrowingRep, Implementation, ZolContentRep, "ZolNull");

void ZolBorrowingRep::Watch(ZolRep* rep)
{
  if (_watched == rep) return;
  if (_watched) _watched->RemoveUser(this);
  _watched = rep;
  if (_watched) _watched->AddUser(this);
}

void ZolBorrowingRep::OnRepChanged(ZolRep*, ZolRep*)
{
  if (!std::exchange(_isOutdated, true)) Changed();
}

void ZolBorrowingRep::OnRepReplaced(ZolRep* old, ZolRep* by)
{
  Watch(by);
  OnRepChanged(old, by);
}

void ZolBorrowingRep::BuildContent()
{
  const Substitutes substitutes = GetSubstitutes();
  if (!_isOutdated && substitutes == _substitutes) return;
  if (_content) _content->Destroy();
  _content = Zol2DBagRep::CreateRep();
  ZolFeatureObject* const source = FindSource();
  Watch(RepOf(source));
  for (int i = 1; source && i <= source->GetChildCount(); ++i)
    if (!substitutes.contains(source->GetChild(i))) Borrow(RepOf(source->GetChild(i)), *_content);
  Arrange(*_content);
  AddChild(_content);
  _substitutes = substitutes;
  _isOutdated = false;  // also what other borrowers in the view have just built is part of it
}

void ZolBorrowingRep::DrawShading(ZolRender& render, int level)
{
  BuildContent();
  ZolContentRep::DrawShading(render, level);
}

void ZolBorrowingRep::ComputeBoundingElement(int recursive)
{
  BuildContent();
  ZolContentRep::ComputeBoundingElement(recursive);
}
