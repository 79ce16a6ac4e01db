#pragma once
#include <string>

// What the user adds to the sheet of a Bracket, one subject in each scene. Points are those of the sheet.

struct Bracket;

void AddCenterLines();
void AddCoordinatesOfHoles();
void AddDimensions();
void AddHatching();
void AddLegend(const Bracket& bracket);
/** The file is written first. */
void AddMark(const std::string& file);
void AddNamesOfViews();
void AddNumbersOfHoles(const Bracket& bracket);
void AddPartsList();
void AddSymbols();
void AddTexts();
void AddTolerances();
void ClipDetail(const Bracket& bracket);
void HideConstruction(const Bracket& bracket);
