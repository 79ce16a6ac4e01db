#pragma once
#include "Zol2DViewer.h"
