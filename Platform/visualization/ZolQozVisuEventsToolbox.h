#pragma once
#include "ZolDfsVisuEventsToolbox.h"
