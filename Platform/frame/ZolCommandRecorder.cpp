/*
 * Puts the recorder back to Idle whenever the foundation is reset.
 */
#include "ZolCommandRecorder.h"

#include "ZolFoundation.h"

const int ZolCommandRecorder::s_reset = ZolFoundation::AddReset(7, [] { SetState(Idle); });
