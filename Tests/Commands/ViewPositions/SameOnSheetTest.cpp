// What the user does on a sheet looks the same there, however the view below his mouse lies on it.
#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwCoordConverter.h"
#include "ZolEngine.h"
#include "ZolIAlias.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolISpecObject.h"
#include "ZolSketchGeometry.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

namespace {

class SameOnSheetTest : public ViewTest {
protected:
  typedef ZolMathPoint2D Point;

  SameOnSheetTest() { SetOption("SnapToPaperGridSetting", 0); }

  Point InView(Point onSheet) const
  {
    ZolDrwCoordConverter(view).SheetToView(onSheet);
    return onSheet;
  }
  ZolBaseUnknown_var AddLine(const Point& from, const Point& to) const
  {
    return ViewTest::AddLine(view, InView(from), InView(to));
  }

  // ---- sessions about a part in the shape of an L, from (0, 0) to (30, 0) and (0, 20)

  void GiveName()
  {
    ZolIAlias_var(view)->SetAlias("Front");
    Select({view});
    ZolEngine::Start("ZolQel2DAddViewNameTextCmd");
  }
  void MirrorText()
  {
    const ZolIDrwText_var text = AddText(InView({40, 30}));
    AddLeader(text, InView({30, 0}));
    AddLine({70, 0}, {70, 40});
    Select({text});
    int moves = 1;
    ZolEngine::Start("ZolQelSymmetryCmd", &moves);
    ZolViewerDriver::Click(Point(70, 20));
  }
  /** The line then turns by a few degrees to either side of the direction in which the reading direction changes. */
  void TurnLineOfText(double degrees)
  {
    const ZolBaseUnknown_var line = AddLine({60, 0}, {100, 0});
    const ZolIDrwText_var text = AddText(InView({60, 10}));
    text->CreateAssociativeOrientation(line, ZolAssOnElement);
    const ZolEngine::Turn turn;
    const double angle = degrees * ZolDegreeToRadian;
    const Point start = InView({60, 0}), end = InView({60 + 40 * std::cos(angle), 40 * std::sin(angle)});
    ZolSysDynamicCast<ZolSketchCurve>(line)->SetLineData(start.Data(), (end - start).Data());
    ZolISpecObject_var(text)->Update();
  }

  /** What it leaves on the sheet. */
  std::vector<ZolDrawRecord> Play(const std::function<void()>& session, double degrees, double scale)
  {
    view = ZolDrawingDriver::AddView(sheet, 1, {10, 20}, degrees * ZolDegreeToRadian, scale);
    AddLine({0, 0}, {30, 0});
    AddLine({0, 0}, {0, 20});
    session();
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
    Select({});
    std::vector<ZolDrawRecord> records = ZolViewerDriver::Records();
    std::erase_if(records, [](const ZolDrawRecord& record) {
      return !record.visible || record.contours.empty() || record.kind == ZolRecordKind::Symbol;
    });
    Delete(view);
    return records;
  }
};

TEST_F(SameOnSheetTest, AViewOfAnyAngleAndScaleLooksLikeAnUprightOne)
{
  const std::pair<const char*, std::function<void()>> sessions[] = {
      {"name of a view", [this] { GiveName(); }},
      {"mirrored text", [this] { MirrorText(); }},
      {"text along a line that rises", [this] { TurnLineOfText(2); }},
      {"text along a line that falls", [this] { TurnLineOfText(-2); }},
      {"text along an upright line", [this] { TurnLineOfText(88); }},
      {"text along a line that leans back", [this] { TurnLineOfText(92); }},
  };
  for (const auto& [name, session] : sessions) {
    const auto expected = Play(session, 0, 1);
    for (const auto& [degrees, scale] :
         {std::pair(30., 1.), {90., 1.}, {180., 1.}, {-60., 2.}, {0., 2.}, {0., 0.1}}) {
      SCOPED_TRACE(std::string(name) + " at " + std::to_string(degrees) + " degrees, " +
                   std::to_string(scale));
      const auto shown = Play(session, degrees, scale);
      ASSERT_EQ(expected.size(), shown.size());
      for (std::size_t i = 0; i < shown.size(); ++i) {
        EXPECT_EQ(expected[i].text, shown[i].text);
        ASSERT_EQ(expected[i].GetPoints().size(), shown[i].GetPoints().size());
        for (std::size_t k = 0; k < shown[i].GetPoints().size(); ++k)
          EXPECT_LT(expected[i].GetPoints()[k].DistanceTo(shown[i].GetPoints()[k]), 1e-3)
              << shown[i].text.ToUtf8() << testing::PrintToString(shown[i].GetPoints());
      }
    }
  }
}

TEST_F(SameOnSheetTest, ATextAlongALineTurnsWithItsView)
{
  const auto records = Play(
      [this] {
        TurnLineOfText(0);
        const ZolEngine::Turn turn;
        ZolSysDynamicCast<ZolViewObject>(view)->SetAngle(120 * ZolDegreeToRadian);
      },
      0, 1);
  const auto text = std::ranges::find(records, ZolUnicodeString("Hello"), &ZolDrawRecord::text);
  ASSERT_NE(records.end(), text);
  const ZolMathVector2D along = text->GetPoints()[1] - text->GetPoints()[0];
  EXPECT_NEAR(-60, std::atan2(along.GetY(), along.GetX()) * ZolRadianToDegree, 1e-3) << "it can be read";
}

TEST_F(SameOnSheetTest, TheNameOfAViewStandsBelowItsDisplayArea)
{
  const auto getName = [this](bool isCut) {
    for (const ZolDrawRecord& record : Play(
             [&] {
               AddLine({0, 0}, {0, -40});
               if (isCut) ZolIDftReframeAreaDefinition_var(view)->SetArea(InView({-5, -5}), 50, 30);
               GiveName();
             },
             0, 1))
      if (record.text == "Front") return record;
    return ZolDrawRecord{};
  };
  const ZolDrawRecord whole = getName(false), cut = getName(true);
  ASSERT_FALSE(whole.contours.empty() || cut.contours.empty());
  EXPECT_TRUE(cut.clip.empty()) << "it is cut off";
  EXPECT_LT((cut.GetPoints()[0] - whole.GetPoints()[0] - ZolMathVector2D(0, 35)).Norm(), 1e-3);
}

}  // namespace
