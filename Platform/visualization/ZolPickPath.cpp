/*
 * Reads a picked path: the reps are stepped through from either end, searched from the leaf
 * upwards, or turned into model objects.
 */
#include "ZolPickPath.h"

ZOL_REGISTER(ZolGraphicElementIntersection, Implementation, ZolBaseUnknown, "ZolNull");

// At the leaf the position stays put, so after a null NextFatherRep answers the leaf's father, not
// the leaf.
ZolRep* ZolRepPath::NextChildRep()
{
  if (_position >= Size() - 1) return nullptr;
  return _reps[++_position];
}

ZolRep* ZolRepPath::NextFatherRep()
{
  if (_position <= 0) return nullptr;
  return _reps[--_position];
}

int ZolPickPath::GetSubElement() const
{
  for (auto rep = _reps.GetReps().rbegin(); rep != _reps.GetReps().rend(); ++rep)
    if ((*rep)->GetSubElement()) return (*rep)->GetSubElement();
  return 0;
}

ZolManipulator* ZolPickPath::GetManipulator() const
{
  for (auto rep = _reps.GetReps().rbegin(); rep != _reps.GetReps().rend(); ++rep)
    if (ZolManipulator* const manipulator = (*rep)->GetManipulator()) return manipulator;
  return nullptr;
}

std::vector<ZolBaseUnknown_var> ZolPickPath::GetObjects() const
{
  std::vector<ZolBaseUnknown_var> objects;
  if (_given) {
    // This moves the cursor of the given path itself, although the method is const.
    _given->InitToTopElement();
    while (ZolBaseUnknown* const object = _given->NextChildElement()) objects.push_back(object);
    return objects;
  }
  // Only neighbours are compared: reps for A, A, B give A, B.
  for (const ZolVar<ZolRep>& rep : _reps.GetReps())
    if (const ZolBaseUnknown_var object = rep->GetIdentificator().GetObject())
      if (objects.empty() || objects.back() != object) objects.push_back(object);
  return objects;
}
