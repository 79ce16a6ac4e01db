/*
 * Checks what handles draw and how their size follows the zoom, with the types of two handle
 * families in one table. Show writes the size settings, runs a HandleCommand that puts one handle
 * named "H" on the drawing, sets the zoom of the viewer, reads back the records of that handle and
 * ends the command. The settings have to be written before the command starts, since the handle is
 * made while the command is constructed, and the records have to be read before it ends, since it
 * takes the handle along. The test compares the records with literal shapes and, at another zoom,
 * with a second run of Show.
 */
#include <variant>

#include "HandleRepsTest.h"
#include "TestCommand.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwHandle.h"
#include "ZolDrwHandleRep.h"
#include "ZolFrmEditor.h"
#include "ZolIDrawing.h"
#include "ZolISO.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQelHandle.h"
#include "ZolSettingRepository.h"

namespace {

/** Shows a handle at (10, 5) for as long as it runs, of the size that the settings want. */
class HandleCommand : public TestCommand {
public:
  /** With a label, and 8 by 3 where the type has an extent. */
  explicit HandleCommand(ZolDrwHandleType type) : TestCommand("HandleCommand")
  {
    // The representation takes zoom and size as arguments, so this constructor has to read both
    // settings itself.
    int zoom = 0;
    double size = 0;
    ZolQelSettingsToolbox::ReadHandleZoom(ZolQelSettingsDrafting, zoom);
    ZolQelSettingsToolbox::ReadHandleRefSize(ZolQelSettingsDrafting, size);
    _drawn =
        ZolDrwHandle::CreateDrwHandle(this, "H", nullptr, 2, Zol2DManipulator::Fixed, ZolQelSettingsDrafting,
                                      new ZolDrwHandleRep(type, zoom, size, ZolMathPoint2D(10, 5), nullptr,
                                                          ZolDrwHandleCenter, nullptr, "Ab", 8, 3, {}));
    GetEditor()->GetISO()->AddElement(_drawn);
  }
  // Passes neither zoom nor size. The crop and grip rows of the table still grow with the setting,
  // so such a handle gets its size without help from the command.
  explicit HandleCommand(ZolQelHandleInfos::HandleType type) : TestCommand("HandleCommand")
  {
    // The infos only point to this path, so it has to live until CreateQelHandle has returned.
    ZolPathElement view;
    GetEditor()->GetWorkingPath(view);
    ZolQelHandleInfos infos;
    infos._name = "H";
    infos._pManipTransfoPath = &view;
    infos._pEditor = GetEditor();
    infos._hdlType = type;
    _handle = ZolTake(ZolQelHandle::CreateQelHandle(infos));
    _handle->SetPosition(ZolMathPoint2D(10, 5));
  }
  void RequestDelayedDestruction() override
  {
    _handle = nullptr;
    // Only one of the two members is set, depending on the constructor. The exchange leaves _drawn
    // null, so a second request would not remove the element again, and the element leaves the ISO
    // before its own destruction is requested.
    if (ZolDrwHandle* const drawn = std::exchange(_drawn, nullptr)) {
      GetEditor()->GetISO()->RemoveElement(drawn);
      drawn->RequestDelayedDestruction();
    }
    TestCommand::RequestDelayedDestruction();
  }

private:
  ZolDrwHandle* _drawn = nullptr;
  ZolVar<ZolQelHandle> _handle;
};

// Lets one table hold the values of both enums.
typedef std::variant<ZolDrwHandleType, ZolQelHandleInfos::HandleType> AnyType;

/** What a handle of the type looks like at a zoom, with these settings. */
Lines Show(AnyType type, int zooms, double size, double pixelsPerUnit)
{
  ZolSettingRepository* const settings = ZolSettingRepository::GetRepository("DraftingOptions");
  settings->WriteAttr("ManipZoom", &zooms);
  settings->WriteAttr("ManipRefSize", &size);
  // The lambda is instantiated for both enums, and the type of its argument selects the
  // constructor of HandleCommand.
  std::visit([](auto type) { TestCommand::Start<HandleCommand>(type); }, type);
  ZolViewerDriver::SetZoom(pixelsPerUnit);
  const Lines lines = HandleRepsTest::Describe(ZolViewerDriver::RecordsOfHandle("H"));
  ZolEngine::Escape();
  return lines;
}

TEST_F(HandleRepsTest, EveryHandleHasItsShapeOnTheSheetAndItsSizeOnTheScreen)
{
  ZolDrawingDriver::AddView(ZolDrawingDriver::NewDrawing()->GetCurrentSheet(), 1, {0, 0});
  // The corners span the extent of 8 by 3 from the position: 10 + 8 = 18 and 5 + 3 = 8.
  const Lines border{"polygon 3 000000B3 10,5 10,8 18,8 18,5", "polygon 0 002D96FF 10,5 10,8 18,8 18,5"};
  // The order is that of drawing: gradient, border, then the label on top. The box of the label is
  // centred on the extent, at (11.9 + 16.1) / 2 = 14 and (4.75 + 8.25) / 2 = 6.5.
  const auto header = [&border](const char* color, bool hasLabel) {
    Lines lines{std::string("gradient 6 ") + color + " 10,5 10,8 18,8 18,5", border[0], border[1]};
    if (hasLabel) lines.push_back("text 1 FFFFFFFF 11.9,4.75 16.1,4.75 16.1,8.25 11.9,8.25");
    return lines;
  };
  // Size 2 makes the square reach from 9 to 11 around x = 10. The diamond is that square turned by
  // 45 degrees, so its corners lie 1.414 from the centre. The rotation handle and the double arrow
  // are recorded around the origin instead of (10, 5).
  struct {
    std::string name;
    AnyType type;
    // False for shapes that ignore the size setting, such as those that fill the extent; they must
    // look the same in the four comparisons below.
    bool hasSize;
    Lines expected;  // of size 2
  } const cases[] = {
      {"none", ZolDrwHandleNone, false, {}},
      {"square",
       ZolDrwHandleSquare,
       true,
       {"polygon 1 FFFFFFFF 9,4 9,6 11,6 11,4", "polygon 0 404040FF 9,4 9,6 11,6 11,4"}},
      {"rotation",
       ZolDrwHandleRotation,
       true,
       {"line 0 4D7399FF 0,0 0,3", "circle 1 00FF00FF 0,4 r 1", "circle 0 404040FF 0,4 r 1"}},
      {"diamond",
       ZolDrwHandleDiamond,
       true,
       {"polygon 1 FFFF00FF 10,6.414 11.414,5 10,3.586 8.586,5",
        "polygon 0 404040FF 10,6.414 11.414,5 10,3.586 8.586,5"}},
      {"triangle",
       ZolDrwHandleTriangle,
       true,
       {"polygon 1 FF0000FF 10,4 9,6 11,6", "polygon 0 404040FF 10,4 9,6 11,6"}},
      {"move",
       ZolDrwHandleMove,
       true,
       {"polygon 1 FFFFFFFF 6,5 8.5,6 8.5,6 8.5,5.3 10,5.3 10,4.7 8.5,4.7 8.5,4 8.5,4 6,5",
        "polygon 1 FFFFFFFF 14,5 11.5,6 11.5,6 11.5,5.3 10,5.3 10,4.7 11.5,4.7 11.5,4 11.5,4 14,5",
        "polygon 0 404040FF 6,5 8.5,6 8.5,5.3 11.5,5.3 11.5,6 14,5 11.5,4 11.5,4.7 8.5,4.7 8.5,4 6,5"}},
      {"diagonal", ZolDrwHandleDiagonal, false, {"polygon 0 FFA500FF 10,5 10,5 11,5 11,5"}},
      {"symbol", ZolDrwHandleSymbol, true, {"symbol 1 00FF00FF 9,4 11,4 11,6 9,6"}},
      {"outline", ZolDrwHandleOutline, false, {"polygon 0 0000FFFF 10,5 18,5 18,8 10,8"}},
      {"fill",
       ZolDrwHandleFill,
       false,
       {"polygon 2 D2D2FFFF 10,5 18,5 18,8 10,8", "polygon 0 000000FF 10,5 18,5 18,8 10,8"}},
      {"pick area", ZolDrwHandlePickArea, false, {"polygon 3 000000FF 10,5 10,8 18,8 18,5"}},
      {"header", ZolDrwHandleHeader, false, header("A4C3EEFF", true)},
      {"header preselected", ZolDrwHandleHeaderPreselected, false, header("FBE09CFF", true)},
      {"header selected first", ZolDrwHandleHeaderSelected1, false, header("F1A52EFF", true)},
      {"header selected second", ZolDrwHandleHeaderSelected2, false, header("3F69BBFF", true)},
      {"blank header", ZolDrwHandleBlankHeader, false, header("A4C3EEFF", false)},
      {"blank header selected", ZolDrwHandleBlankHeaderSelected, false, header("3F69BBFF", false)},
      {"circle", ZolDrwHandleCircle, true, {"circle 1 FFFFFFFF 10,5 r 1", "circle 0 404040FF 10,5 r 1"}},
      {"ring", ZolDrwHandleRing, true, {"circle 0 000000FF 10,5 r 1"}},
      {"double arrow",
       ZolDrwHandleDoubleArrow,
       true,
       {"polygon 1 FFFFFFFF 1,-1.182 1,-0.672 3,-1.4 1,-2.128 1,-1.618 0,-1.618 0,-1.182 1,-1.182",
        "polygon 1 FFFFFFFF -1,-1.182 -1,-0.672 -3,-1.4 -1,-2.128 -1,-1.618 0,-1.618 0,-1.182 -1,-1.182",
        "polygon 0 404040FF 1,-1.182 1,-0.672 3,-1.4 1,-2.128 1,-1.618 -1,-1.618 -1,-2.128 -3,-1.4 -1,-0.672 "
        "-1,-1.182 1,-1.182"}},
      {"crop corner",
       ZolQelHandleInfos::CropScale,
       true,
       {"polygon 6 000000FF 10,5 12,5 12,5.5 10.5,5.5 10.5,7 10,7",
        "line 0 FFFFFFFF 10,5 12,5 12,5.5 10.5,5.5 10.5,7 10,7"}},
      {"crop side",
       ZolQelHandleInfos::CropStretch,
       true,
       {"polygon 6 000000FF 10,4 10.5,4 10.5,6 10,6", "line 0 FFFFFFFF 10,4 10.5,4 10.5,6 10,6"}},
      {"grip corner",
       ZolQelHandleInfos::GripScale,
       true,
       {"polygon 3 808080FF 7.7,2.7 7.7,5.3 10.3,5.3 10.3,2.7",
        "polygon 1 808080FF 8.7,3.7 8.7,4.3 9.3,4.3 9.3,3.7",
        "polygon 1 808080FF 8.7,4.7 8.7,5.3 9.3,5.3 9.3,4.7",
        "polygon 1 808080FF 9.7,3.7 9.7,4.3 10.3,4.3 10.3,3.7"}},
      {"grip side",
       ZolQelHandleInfos::GripStretch,
       true,
       {"polygon 3 808080FF 7.7,3.7 7.7,6.3 10.3,6.3 10.3,3.7",
        "polygon 1 808080FF 8.7,4.7 8.7,5.3 9.3,5.3 9.3,4.7",
        "polygon 1 808080FF 8.7,5.7 8.7,6.3 9.3,6.3 9.3,5.7",
        "polygon 1 808080FF 8.7,3.7 8.7,4.3 9.3,4.3 9.3,3.7"}}};
  for (const auto& row : cases) {
    SCOPED_TRACE(row.name);
    // With ManipZoom 0 the size counts on the screen. Size 2 at 4 pixels per unit takes 8 pixels,
    // and at 2 pixels per unit these cover 4 units, hence the size 4 in the last comparison.
    EXPECT_EQ(Show(row.type, 0, 2, 4), row.expected);
    EXPECT_EQ(Show(row.type, 1, 2, 4), row.expected);
    // With ManipZoom 1 the size belongs to the sheet, so halving the pixels per unit must not
    // change a coordinate.
    EXPECT_EQ(Show(row.type, 1, 2, 2), row.expected);
    // At half the zoom one millimetre of the screen is twice as long on the sheet.
    EXPECT_EQ(Show(row.type, 0, 2, 2), row.hasSize ? Show(row.type, 1, 4, 2) : row.expected);
  }
}

}  // namespace
