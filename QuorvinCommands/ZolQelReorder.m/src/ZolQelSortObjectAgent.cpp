/*
 * Gives picks in the specification tree a cursor for sorting. The constructor loads it from a
 * picture and sets it once for preselection, the destructor frees it, and the picking itself is
 * left to the base class.
 */
#include "ZolQelSortObjectAgent.h"

#include "ZolDialog.h"
#include "ZolDlgDefCur.h"

ZOL_REGISTER(ZolQelSortObjectAgent, Implementation, ZolQelSpecificationTreeSelectionAgent, "ZolNull");

ZolQelSortObjectAgent::ZolQelSortObjectAgent(const ZolString& name, const char* elementType,
                                             std::uint64_t behavior)
    : ZolQelSpecificationTreeSelectionAgent(name, elementType, behavior),
      _cursor(ZolDlgDefCur(0, 1, "CursorSortAlphabetically.png"))
{
  SetPreselectionCursor(_cursor);
}

ZolQelSortObjectAgent::~ZolQelSortObjectAgent() { ZolDialog::FreeCursor(_cursor); }
