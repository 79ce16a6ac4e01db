#pragma once
/** Value of a switch, null when it is not defined. An empty value counts as defined. */
const char* ZolGetEnv(const char* name);

/** Until the next reset the switch has this value, or with null is not defined, whatever the process's environment. */
void ZolOverrideEnv(const char* name, const char* value);
