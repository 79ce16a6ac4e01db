#pragma once
#include <string>

// What the user adds to the sheet of a Bracket, a subject a scene. Points are those of the sheet.

struct Bracket;

void AddCenterLines();
void AddDimensions();
void AddHatching();
/** The file is written first. */
void AddMark(const std::string& file);
void AddNumbersOfHoles(const Bracket& bracket);
void AddPartsList();
void AddSymbols();
void AddTexts();
void AddTolerances();
