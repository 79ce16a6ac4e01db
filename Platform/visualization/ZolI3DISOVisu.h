#pragma once
#include "ZolIVisu.h"

ZOL_FORWARD(ZolI3DISOVisu);

/** How the interactive set and its objects show themselves in space. A viewpoint that is given the set for this interface
 * shows nothing else of it. */
class ZolI3DISOVisu : public ZolIVisu {
  ZOL_INTERFACE_ID(ZolI3DISOVisu, 0x716E263159F64BFE, 0xBDDF217273AC60CA, ZolIVisu);
};

template <class T>
struct TieZolI3DISOVisu : TieOfZolIVisu<ZolI3DISOVisu, T> {
  using TieOfZolIVisu<ZolI3DISOVisu, T>::TieOfZolIVisu;
};
