#include "ZolBorrowingRep.h"

#include "ZolAnnotationObject.h"
#include "ZolFont.h"
#include "ZolI2DGeoVisu.h"
#include "ZolLeaderObject.h"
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

Zol2DBagRep& AddCopy(const Zol2DBagRep& bag, Zol2DBagRep& into)
{
  Zol2DBagRep* const copy = Zol2DBagRep::CreateRep();
  copy->TakeAttributes(bag);
  copy->SetMatrix(bag.GetMatrix());
  into.AddChild(copy);
  return *copy;
}

/** Bags are copied, so that everything below them is borrowed too. `placement` leads from the bag to the view that is seen. */
void Borrow(Zol2DRep* rep, Zol2DBagRep& into, const Zol3x3Matrix& placement)
{
  if (!rep || rep->IsHidden()) return;
  auto* const bag = dynamic_cast<Zol2DBagRep*>(rep);
  if (!bag) return into.AddChild(new ZolBorrowedRep(rep));
  Zol2DBagRep& copy = AddCopy(*bag, into);
  const Zol3x3Matrix ofCopy = into.GetMatrix() * placement;
  auto* const borrowing = dynamic_cast<ZolBorrowingRep*>(rep);
  if (borrowing) {
    borrowing->BuildContent();  // it tells when that changes
    copy.AddChild(borrowing->CreateContent(copy.GetMatrix() * ofCopy));
  }
  for (ZolRep* child : *bag->GetChildList())
    if (!borrowing || !borrowing->IsContent(child)) Borrow(dynamic_cast<Zol2DRep*>(child), copy, ofCopy);
}

/** By which an annotation that would be seen from behind is turned over in its place, to be read there. Texts and values see to
 * that when they are drawn. */
std::optional<Zol3x3Matrix> FindTurn(ZolAnnotationObject& annotation, const Zol3x3Matrix& placement)
{
  const ZolMathVector2D x(placement.GetXAxis()), y(placement.GetYAxis());
  if ((x ^ y) >= 0) return std::nullopt;
  const ZolAnnotationBox box = annotation.GetBox();
  const bool isSideways = ZolIsRead(x * box.width.GetX() + y * box.width.GetY()) != ZolIsRead(box.width);
  if (!annotation.IsTurnedOverInMirror(isSideways)) return std::nullopt;
  const ZolMathLine2D axis(box.At(0.5, 0.5), isSideways ? box.height : box.width);
  return Zol3x3Matrix(ZolMathTransformation2D(axis));
}

/** Its leaders go on pointing where they do. */
void BorrowTurned(const Zol2DBagRep& annotation, const Zol3x3Matrix& turn, Zol2DBagRep& into,
                  const Zol3x3Matrix& placement)
{
  Zol2DBagRep &content = AddCopy(annotation, into), &leaders = AddCopy(annotation, into);
  content.SetMatrix(annotation.GetMatrix() * turn);
  const auto* const label = dynamic_cast<const ZolContentRep*>(&annotation);
  for (ZolRep* child : *annotation.GetChildList()) {
    const bool isLeader = ZolSysDynamicCast<ZolLeaderObject>(child->GetIdentificator().GetObject()) ||
                          (label && label->HoldsLeaders(child));
    Borrow(dynamic_cast<Zol2DRep*>(child), isLeader ? leaders : content, placement);
  }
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
  Watch(RepOf(FindSource()));
  _content = CreateContent(GetMatrix());
  AddChild(_content);
  _substitutes = substitutes;
  _isOutdated = false;  // also what other borrowers in the view have just built is part of it
}

Zol2DBagRep* ZolBorrowingRep::CreateContent(const Zol3x3Matrix& placement) const
{
  Zol2DBagRep* const content = Zol2DBagRep::CreateRep();
  const ZolFeatureObject* const source = FindSource();
  const Substitutes substitutes = GetSubstitutes();
  for (int i = 1; source && i <= source->GetChildCount(); ++i) {
    ZolFeatureObject* const child = source->GetChild(i);
    if (substitutes.contains(child)) continue;
    Zol2DRep* const rep = RepOf(child);
    auto* const annotation = dynamic_cast<ZolAnnotationObject*>(child);
    const auto turn = annotation ? FindTurn(*annotation, placement) : std::nullopt;
    if (auto* const bag = dynamic_cast<Zol2DBagRep*>(rep); bag && turn && !bag->IsHidden())
      BorrowTurned(*bag, *turn, *content, placement);
    else
      Borrow(rep, *content, placement);
  }
  Arrange(*content);
  return content;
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
