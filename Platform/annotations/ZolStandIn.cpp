/*
 * Clones a feature under a father and ties each copied node to its original, leaving out text
 * pieces and what is below them.
 */
#include "ZolStandIn.h"

#include "ZolJournal.h"
#include "ZolTextPiece.h"

static void StandFor(ZolFeatureObject& copy, ZolFeatureObject& original)
{
  if (dynamic_cast<ZolTextPiece*>(&copy)) return;  // a part of what its text says
  copy.StandFor(original);
  // Pairs children by position, so a clone must keep them in the original's order.
  for (int i = 1; i <= copy.GetChildCount(); ++i) StandFor(*copy.GetChild(i), *original.GetChild(i));
}

void ZolAddStandIn(ZolFeatureObject& father, ZolFeatureObject& original)
{
  if (father.IsDeleted()) return;
  ZolJournal::ChangeEvenLocked([&] {
    const auto copy = ZolTake(original.Clone());
    StandFor(*copy, original);
    father.AddChild(copy);
  });
}
