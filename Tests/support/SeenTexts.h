#pragma once

/** From now on, the user reads what he sees at the end of each turn. */
void ReadTexts();
/** He has read texts: no window, button, menu or bar has shown nothing, or a name that only the program knows. */
void ExpectTexts();
