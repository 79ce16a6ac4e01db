/*
 * Registers the dockable panel as a window; it overrides nothing.
 */
#include "ZolVidFraPanel.h"

ZOL_REGISTER(ZolVidFraPanel, Implementation, ZolVidFraWindow, "ZolNull");
