#pragma once
#include "ZolTraceChannel.h"

/** Of the commands that cut and delete. */
extern ZolTraceChannel ZolCCPTrace;
