/*
 * Registers a window class that adds only its base's constructors.
 */
#include "ZolWkvWindow.h"

ZOL_REGISTER(ZolWkvWindow, Implementation, ZolFrmNavigGraphicWindow, "ZolNull");
