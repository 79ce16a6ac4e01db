#pragma once
// Points are those of the sheet of a Bracket.

// What the user writes on the sheet, a subject a scene.
void AddTexts();

struct Bracket;
void ArrangeDimensions(const Bracket& bracket);
