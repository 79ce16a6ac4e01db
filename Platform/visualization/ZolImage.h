#pragma once
#include "ZolBaseUnknown.h"
class ZolGraphicMaterial : public ZolBaseUnknown {};
