#pragma once
#include "ZolIGraphicProperties.h"
