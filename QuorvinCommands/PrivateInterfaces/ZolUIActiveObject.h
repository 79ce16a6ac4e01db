#pragma once
#include "ZolForward.h"

class ZolFrmEditor;
class ZolPathElement;

/** Whether the path leads through the document or sheet that is being edited in that editor, else in the current one. */
bool ZolIsInUIActiveObject(const ZolPathElement& path, ZolFrmEditor* editor = nullptr);
