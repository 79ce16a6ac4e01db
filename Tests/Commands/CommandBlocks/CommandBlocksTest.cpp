/*
 * Ties the edit adapter to sketch curves, in one source file only.
 */
#include "CommandBlocksTest.h"

ZOL_REGISTER(ZolTestLineEdit, CodeExtension, ZolIEdit, "ZolSketchCurve");
ZOL_BOA(ZolIEdit, ZolTestLineEdit);
