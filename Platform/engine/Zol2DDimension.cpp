/*
 * Takes a number from the user and values the agent with it, unless it is only shown.
 */
#include "Zol2DDimension.h"

ZOL_REGISTER(Zol2DDimension, Implementation, ZolDialogAgent, "ZolNull");

bool Zol2DDimension::Enter(double value)
{
  if (_modifier == OnlyShown) return false;
  _value = value;
  SetValuation();
  return true;
}
