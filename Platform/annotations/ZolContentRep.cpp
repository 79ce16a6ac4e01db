#include "ZolContentRep.h"

#include "ZolAnnotationVisu.h"
#include "ZolLeaderObject.h"

ZOL_REGISTER(ZolContentRep, Implementation, Zol2DBagRep, "ZolNull");

ZolContentRep::ZolContentRep(const ZolMathTransformation2D& placement) : _leaders(Zol2DBagRep::CreateRep())
{
  Place(placement);
  AddChild(_leaders);
}

void ZolContentRep::Place(const ZolMathTransformation2D& placement)
{
  ZolMathTransformation2D back;
  placement.Inverse(back);
  SetMatrix(Zol3x3Matrix(placement));
  _leaders->SetMatrix(Zol3x3Matrix(back));
}

void ZolContentRep::AddMember(ZolRep* member)
{
  const auto* const leader = ZolSysDynamicCast<ZolLeaderObject>(member->GetIdentificator().GetObject());
  leader && leader->IsCarried() ? _leaders->AddChild(member) : AddChild(member);
}

void ZolContentRep::AddLeaders(ZolLeaderCarrier& carrier) { ZolDrawLeaders(carrier, *_leaders); }
