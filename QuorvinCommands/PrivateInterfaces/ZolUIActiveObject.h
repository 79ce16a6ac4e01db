#pragma once
#include "ZolForward.h"

class ZolPathElement;

/** Whether the path leads through the document or sheet that is being edited in the current editor. */
bool ZolIsInUIActiveObject(const ZolPathElement& path);
