#pragma once
#include "ZolIVisu.h"
