/*
 * Registers the bar controller base as an implementation derived from ZolCommand.
 */
#include "ZolExtIBarViewController.h"

ZOL_REGISTER(ZolExtIBarViewController, Implementation, ZolCommand, "ZolNull");
