// A user's session at a drawing, played with the events of a mouse and a keyboard. The commands come from the shared library,
// by the names of their factories, as an application loads them.

#include <dlfcn.h>

#include <cstdio>
#include <filesystem>

#include "Bracket.h"
#include "Scenes.h"
#include "SvgPicture.h"
#include "User.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"

int main(int argumentCount, char** arguments)
{
  if (!dlopen("libZolHost.so", RTLD_NOW | RTLD_GLOBAL)) {
    std::fprintf(stderr, "%s\n", dlerror());
    return 1;
  }
  const char* const picture = argumentCount > 1 ? arguments[1] : "session.svg";
  ZolFoundation::Reset();  // an empty desktop
  const Bracket bracket;
  Tell("A bearing bracket in a new drawing");
  AddCoordinatesOfHoles();
  HideConstruction(bracket);
  ClipDetail(bracket);
  AddNamesOfViews();
  AddHatching();
  AddCenterLines();
  AddDimensions();
  AddTexts();
  AddTolerances();
  AddSymbols();
  AddPartsList();
  AddNumbersOfHoles(bracket);
  AddMark(std::filesystem::path(picture).replace_filename("mark.bmp").string());
  AddLegend(bracket);

  while (ZolEngine::Undo()) continue;
  Tell("Undo to the beginning");
  while (ZolEngine::Redo()) continue;
  Tell("Redo to the end");

  if (!WriteSvgPicture(picture)) {
    std::fprintf(stderr, "The picture %s cannot be written\n", picture);
    return 1;
  }
  std::printf("What the viewer shows is in %s\n", picture);
}
