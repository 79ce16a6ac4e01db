#pragma once
#include "ZolNotification.h"

/** Dispatched for the text of a cell when the cell is edited by other means; its text command ends then. */
ZOL_NOTIFICATION(ZolQelTableCellEditionNotification);
