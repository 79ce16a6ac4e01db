#pragma once
#include "ZolTraceChannel.h"

/** Traces the commands that cut and delete. */
extern ZolTraceChannel ZolCCPTrace;
