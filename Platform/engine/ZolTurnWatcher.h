#pragma once

/** For tests: runs when a turn is over and the user sees what has come of it. Null for none. */
void ZolSetTurnWatcher(void (*watch)());
