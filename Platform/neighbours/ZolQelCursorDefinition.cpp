#include "ZolQelCursorDefinition.h"

#include <map>

#include "ZolDialog.h"

static constexpr const char* Pictures[] = {"CursorOK",
                                           "CursorCross",
                                           "CursorPicker",
                                           "CursorControl",
                                           "CursorMove",
                                           "CursorMoveWithMouse",
                                           "CursorHorizontalResize",
                                           "CursorVerticalResize",
                                           "CursorDiagonalResize1",
                                           "CursorDiagonalResize2",
                                           "CursorHorizontalResize2",
                                           "CursorVerticalResize2",
                                           "CursorHorizontalArrow",
                                           "CursorCircularArrow",
                                           "CursorCircularArrows",
                                           "CursorCropBL",
                                           "CursorCropBR",
                                           "CursorCropTL",
                                           "CursorCropTR",
                                           "CursorCropLC",
                                           "CursorCropRC",
                                           "CursorCropBC",
                                           "CursorCropTC"};
static_assert(std::size(Pictures) == CursorCropTC + 1);

static std::map<CursorName, unsigned int>& Shared()
{
  static std::map<CursorName, unsigned int> shared;
  return shared;
}

unsigned int ZolQelCursorDefinition::DefineCursor(CursorName cursor)
{
  ZOL_CHECK_TRUE(cursor >= CursorOK && cursor <= CursorCropTC, return 0);
  ZolCursorPicture picture;
  picture.image = Pictures[cursor];
  return ZolDialog::DefineCursor(picture);
}

unsigned int ZolQelCursorDefinition::GetShared(CursorName cursor)
{
  const auto known = Shared().find(cursor);
  return known != Shared().end() ? known->second : Shared()[cursor] = DefineCursor(cursor);
}

void ZolQelCursorDefinition::ForgetShared()
{
  for (const auto& [name, id] : std::exchange(Shared(), {})) ZolDialog::FreeCursor(id);
}

void ZolQelCursorDefinition::UseCursor(ZolDialog* blackBox, CursorName cursor)
{
  ZOL_ENSURE_PTR(blackBox);
  blackBox->UseCursor(GetShared(cursor));
}

void ZolQelCursorDefinition::SetDefaultCursor(ZolCommand* command, CursorName cursor)
{
  ZOL_ENSURE_PTR(command);
  command->SetDefaultCursor(GetShared(cursor));
}
