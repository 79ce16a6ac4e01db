#include "ZolDisplayAccuracy.h"

#include "ZolFoundation.h"

static int s_mode = 0;

int ZolGet2DAccuracyMode() { return s_mode; }
void ZolSet2DAccuracyMode(int mode) { s_mode = mode; }

static const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last, [] { s_mode = 0; });
