/*
 * Registers the common base of the edit extensions with the object model.
 */
#include "ZolIEdit.h"

ZOL_REGISTER(ZolExtIEdit, CodeExtension, ZolIEdit, "ZolNull");
