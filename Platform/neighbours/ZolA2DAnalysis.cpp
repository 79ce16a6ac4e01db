#include "ZolA2DAnalysis.h"

ZOL_REGISTER(ZolA2DAnalysis, DataExtension, ZolI2DAnalysis, "ZolNull");
