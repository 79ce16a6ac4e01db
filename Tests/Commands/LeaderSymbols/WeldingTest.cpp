// Welding symbols: one or two curves are picked, the symbol is placed, and its window writes it at once.

#include "WeldingTest.h"

#include <fstream>
#include <set>

#include "ZolAnnotationDriver.h"
#include "ZolCommandHeader.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolExtIVisu.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAnnWeldAnnotable.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolNeighboursDriver.h"
#include "ZolPropertiesToolbar.h"
#include "ZolQelMemCtl.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlTextInput.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"
#include "ZolVisManager.h"
#include "ZolWeldingObject.h"

// Drives the welding symbol command with simulated clicks and panel input and compares what the
// symbols then hold with short strings. Start, Place, Read and ReadAll are the shared steps;
// WeldingPanel adds access to the widgets of the panel, and the tests build on both. A typical
// test starts the command, clicks a curve and a free spot, changes fields while the panel is open,
// and ends with a button or Escape. The command keeps its state between these calls, so their
// order matters, and a test that leaves the panel open would disturb the next use of it.
void WeldingTest::Start() { ZolEngine::Start("Zol2DBaseWeldingCmd"); }

void WeldingTest::Place(const ZolMathPoint2D& end)
{
  // The second click lies 19 to the right and 30 up, so {21, 0} places the symbol at {40, 30}.
  // That spot must be free, since a second curve there would be picked instead of placing. The
  // panel is open afterwards and the caller has to close it.
  Start();
  Click(end);
  Click(end + ZolMathVector2D(19, 30));
}

std::string WeldingTest::Read(const ZolBaseUnknown_var& symbol)
{
  // The result lists non-empty texts as number:text, then the weldings as name=symbol, then one
  // letter for each switch that is on, for example "1:a5 UpFirstElementary=FilletWelding t". What
  // is empty or off is left out, so an untouched symbol reads as "".
  const ZolIDftWelding_var welding = symbol;
  std::string all;
  for (int field = 1; field <= 15; ++field) {
    ZolUnicodeString text;
    welding->GetText(field, text);
    if (!text.IsEmpty()) all += std::to_string(field) + ":" + text.ToUtf8() + " ";
  }
  for (const auto& [place, name] : ZolWeldingSymbols) {
    // Preset to the value that means none, so an item that Read leaves unwritten is skipped as
    // well.
    ZolUnicodeString shown = "NoWelding";
    place.Read(*welding, shown);
    if (shown != "NoWelding") all += std::string(name) + "=" + shown.ToUtf8() + " ";
  }
  // The map sorts by the value of the switch, so the letters come in that order and not in the
  // order of this list. No space is put between them: all five on give "fasrt".
  for (const auto& [which, letter] : std::map<ZolWeldingSwitch, char>{
           {FieldWeld, 'f'}, {AllAround, 'a'}, {TextSide, 's'}, {ReferenceLinePosition, 'r'}, {Tail, 't'}}) {
    int value = 0;
    ZolReadSwitch(*welding, which, value);
    if (value) all += letter;
  }
  // Cuts the trailing space. For an empty string find_last_not_of returns npos, and npos + 1 wraps
  // to 0, so the result is empty too.
  return all.substr(0, all.find_last_not_of(' ') + 1);
}

std::string WeldingTest::ReadAll() const
{
  std::string all;
  // The brackets keep an empty symbol visible: one without content gives "[]", while no symbol at
  // all gives "".
  for (const ZolBaseUnknown_var& symbol : GetAll()) all += "[" + Read(symbol) + "]";
  return all;
}

namespace {

constexpr char Panel[] = "WeldingSymbolPanel";

class WeldingPanel : public WeldingTest {
protected:
  // The panel counts as open as long as its process field can be found, whichever command opened
  // it.
  static bool IsOpen() { return Find(Panel, "ProcessEditor"); }
  /** In place of what the field holds. */
  static void Type(const char* field, const ZolUnicodeString& text)
  {
    auto* const editor = dynamic_cast<ZolVidCtlTextInput*>(Find(Panel, field));
    // An ASSERT leaves just this function, so the calling test goes on after the failure. It also
    // requires that the function returns void.
    ASSERT_TRUE(editor) << field;
    // The typed text replaces the selection. The range is enough for the short texts used here;
    // content longer than 99 characters would not be covered.
    editor->SetSelection(0, 99);
    // An empty text has no characters to type, so the selection is removed with the Delete key
    // instead.
    EXPECT_TRUE(text.IsEmpty() ? ZolVidDriver::Key(editor, ZolVidKeyDelete)
                               : ZolVidDriver::Type(editor, text))
        << field;
  }
  static std::string GetField(const char* field) { return LeaderSymbolTest::Read(Panel, field).ToUtf8(); }
  static bool Pick(const char* flyout, const char* symbol)
  {
    // False stands for a missing flyout, for a symbol that is not on offer and for a refused pick
    // alike. Tests use it to show that a standard leaves a symbol out, so they also need a pick
    // that succeeds to prove the flyout is there.
    auto* const choice = dynamic_cast<ZolVidCtlChoice*>(Find(Panel, flyout));
    for (int i = 0; choice && i < choice->GetLineCount(); ++i)
      if (ZolSysDynamicCast<ZolQeuFlyoutData>(choice->GetLineData(i))->GetID() == symbol)
        return ZolVidDriver::Pick(choice, i);
    return false;
  }
  static void Press(const char* button) { PressButton(Panel, button); }

  /** The elements at which its leader points. */
  static std::vector<ZolBaseUnknown_var> GetPointed(const ZolBaseUnknown_var& symbol)
  {
    // Stays null when the leader is tied to nothing, and then both results are null. The vector
    // has two entries in either case, so callers may index [0] and [1] without a check.
    ZolIDrwAssociativePosition_var link;
    ZolIDrwEltWithLeader_var(symbol)->GetLeader(1)->GetAssociativePosition(link);
    ZolBaseUnknown_var first, second;
    if (link) link->GetReferences(first, second);
    return {first, second};
  }
};

}  // namespace

TEST_F(WeldingPanel, OnOneCurveTheSymbolFollowsTheMouseToItsPlace)
{
  // The symbol already exists after the first click, follows the mouse, and is fixed by the
  // second. Its leader end must stay at {21, 0} while its place becomes {40, 30}.
  Start();
  EXPECT_EQ("WaitSelectionorIndiState", GetState());
  Click({21, 0});
  EXPECT_EQ("Wait2ndSelState", GetState());
  ASSERT_EQ(1u, GetAll().size());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(30, 20));
  Click({40, 30});
  EXPECT_EQ("WaitEditState", GetState());
  EXPECT_TRUE(IsOpen());
  const ZolBaseUnknown_var symbol = GetAll().at(0);
  EXPECT_POINT(21, 0, GetLeaderEnd(symbol));
  EXPECT_POINT(40, 30, GetPlace(symbol));
  EXPECT_TRUE(GetPointed(symbol)[0] == l);
  // The second click hit no curve, so there is no second reference.
  EXPECT_FALSE(GetPointed(symbol)[1]);

  Type("UpSizeEditor", "a5");
  EXPECT_TRUE(Pick("UpElementary", "FilletWelding"));
  // Read before OK is pressed, to show that the panel writes without waiting for it. The same text
  // is expected after OK, which must add nothing.
  EXPECT_EQ("[1:a5 UpFirstElementary=FilletWelding]", ReadAll());
  Press("OKButton");
  EXPECT_FALSE(IsOpen());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[1:a5 UpFirstElementary=FilletWelding]", ReadAll());
  // Clicks, typing and the pick together make a single undo step.
  EXPECT_EQ("[Welding Symbol Creation]", GetUndoTitles());
  const auto selected = ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths();
  ASSERT_EQ(1u, selected.size());
  EXPECT_TRUE(symbol == selected[0]->GetLeafElement());
}

TEST_F(WeldingPanel, TheNewSymbolIsSelectedInItsOwnDrawing)
{
  // Taken before the new drawing is made, because later the current editor may be another one. OK
  // is pressed while the other drawing is there, and the selection must still go to this editor.
  ZolFrmEditor* const own = ZolFrmEditor::GetCurrentEditor();
  Place({21, 0});
  ZolDrawingDriver::NewDrawing();
  Press("OKButton");
  ASSERT_EQ(1, own->GetCSO()->GetSize());
  EXPECT_TRUE(GetAll().at(0) == own->GetCSO()->GetPaths()[0]->GetLeafElement());
}

TEST_F(WeldingPanel, EnterInAFieldIsAsGoodAsOK)
{
  Place({21, 0});
  Type("UpSizeEditor", "a5");
  // The key goes to the field itself. It must close the panel and end the command, and the typed
  // text must be kept.
  EXPECT_TRUE(ZolVidDriver::Key(Find(Panel, "UpSizeEditor"), ZolVidKeyEnter));
  EXPECT_FALSE(IsOpen());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[1:a5]", ReadAll());
}

TEST_F(WeldingPanel, TheTailIsAwayFromTheLeader)
{
  Place({21, 0});
  Type("ProcessEditor", "111");
  Press("OKButton");
  const ZolBaseUnknown_var symbol = GetAll().at(0);
  // Finds the tail by its text among the drawn records and compares its x with the middle of the
  // symbol.
  const auto isOnLeft = [&] {
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(symbol))
      if (record.text == "111") return record.position.GetX() < GetMiddle(symbol).GetX();
    // Without this failure a missing text would look the same as a text on the right, since both
    // give false.
    ADD_FAILURE() << "not drawn";
    return false;
  };
  EXPECT_FALSE(isOnLeft());
  const ZolMathPoint2D place = GetPlace(symbol);
  // The symbol stands at x = 40 with its leader coming from 21, on the left. After the move the
  // leader comes from the other side, so the tail has to change sides while the place stays.
  Move(l, {100, 0});
  // Reports the leader as modified before the drawing is read again.
  ZolDfsVisuEventsToolbox::DispatchModify(ZolIDrwEltWithLeader_var(symbol)->GetLeader(1));
  EXPECT_TRUE(isOnLeft()) << "the leader arrives from the right now";
  EXPECT_POINT(place.GetX(), place.GetY(), GetPlace(symbol));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(isOnLeft());
}

TEST_F(WeldingPanel, ASymbolGrowsAwayFromItsLeader)
{
  // The leader ends at x = 21, so -60 puts the symbol to its left and 80 to its right.
  for (const double place : {-60, 80}) {
    SCOPED_TRACE(place);
    Start();
    Click({21, 0});
    Click({place, 30});
    // The near side is the edge that faces the leader: the right one for -60 and the left one for
    // 80. The newest symbol is measured, because the one of the first round stays in the drawing.
    const auto getNearSide = [&] {
      ZolMathPoint2D left, right, topLeft, topRight;
      ZolIDftAnnotation_var(GetAll().back())->GetCorners(left, right, topLeft, topRight);
      return (place < 0 ? right : left).GetX();
    };
    // Taken before any input. Text, symbol and tail then widen the symbol one after another, and
    // this edge must stay within 1e-4 each time.
    const double before = getNearSide();
    Type("UpSizeEditor", "a4 in three layers");
    EXPECT_NEAR(before, getNearSide(), 1e-4);
    EXPECT_TRUE(Pick("UpElementary", "FilletWelding"));
    Press("Tail");
    EXPECT_NEAR(before, getNearSide(), 1e-4);
    Type("ProcessEditor", "135");
    Press("OKButton");
    EXPECT_NEAR(before, getNearSide(), 1e-4);
  }
}

TEST_F(WeldingPanel, WhatIsPickedDecidesWhereTheSymbolPoints)
{
  // A line that belongs to a weld and a text, both at height 50, away from the curves l and k that
  // are clicked at heights 0 and 100.
  const ZolBaseUnknown_var ofWeld = AddLine(view, {0, 50}, {50, 50}), text = AddText(100, 50);
  ZolAnnotationDriver::SetRelatedTo3DWeld(ofWeld);
  // A case gives its clicks, the state expected after each of them, the leader end and the two
  // elements pointed at, where null means none. A curve of a weld takes no partner: as the second
  // pick it replaces l, and the leader end jumps from {21, 0} to {30, 50}. In free space the end
  // snaps, so {71, 78} becomes {70, 80}, while a click on a curve or a text keeps its exact point.
  const struct {
    const char* what;
    std::vector<ZolMathPoint2D> clicks;
    std::vector<const char*> states;
    ZolMathPoint2D end;
    ZolBaseUnknown_var first, second;
  } cases[] = {
      {"two curves", {{21, 0}, {30, 100}}, {"Wait2ndSelState", "AnnotFollowMouseState"}, {21, 0}, l, k},
      {"the same curve again places",
       {{21, 0}, {40, 0}},
       {"Wait2ndSelState", "WaitEditState"},
       {21, 0},
       l,
       {}},
      {"a curve of a weld", {{21, 50}}, {"AnnotFollowMouseState"}, {21, 50}, ofWeld, {}},
      {"a curve of a weld as the second",
       {{21, 0}, {30, 50}},
       {"Wait2ndSelState", "AnnotFollowMouseState"},
       {30, 50},
       ofWeld,
       {}},
      {"another view places", {{21, 0}, {321, 0}}, {"Wait2ndSelState", "WaitEditState"}, {21, 0}, l, {}},
      {"a text", {{104, 48}}, {"AnnotFollowMouseState"}, {104, 48}, text, {}},
      {"free space, on the grid", {{71, 78}}, {"AnnotFollowMouseState"}, {70, 80}, {}, {}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    Start();
    for (std::size_t i = 0; i < c.clicks.size(); ++i) {
      Click(c.clicks[i]);
      EXPECT_EQ(c.states[i], GetState());
      // One symbol from the first click on: a second pick changes it and does not create another.
      EXPECT_EQ(1u, GetAll().size());
    }
    // Checked before the placing click below, so the values come from the picks alone.
    EXPECT_POINT(c.end.GetX(), c.end.GetY(), GetLeaderEnd(GetAll().at(0)));
    const auto pointed = GetPointed(GetAll().at(0));
    EXPECT_TRUE(c.first == pointed[0]);
    EXPECT_TRUE(c.second == pointed[1]);
    // Some cases have already placed the symbol with their last click. The others need one more at
    // a free spot to open the panel.
    if (GetState() != "WaitEditState") Click({150, 130});
    EXPECT_TRUE(IsOpen());
    Press("CancelButton");
    // Cancel must remove the symbol and its undo step, which also lets the next case find its
    // symbol at index 0.
    EXPECT_TRUE(GetAll().empty());
    EXPECT_EQ("", GetUndoTitles());
  }
}

namespace {

/** Holds curves, and takes weldings for all of them. */
class Weldment : public ZolFeatureObject {
  ZOL_CLASS(Weldment);

public:
  Weldment() : ZolFeatureObject("Weldment") {}
};
ZOL_REGISTER(Weldment, Implementation, ZolFeatureObject, "ZolNull");

// Lets a Weldment carry welding symbols. The registrations below tie it to that class by the name
// "Weldment", which must match the name given in the constructor.
class WeldmentMark : public ZolBaseUnknown {
  ZOL_CLASS(WeldmentMark);

public:
  // Gives one fixed point, the start of the edge line in the test below. The comma drops the
  // result of Append, so the method returns S_OK whatever happens there.
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) { return points.Append({0, 40}), S_OK; }
};
ZOL_REGISTER(WeldmentMark, DataExtension, ZolIAnnWeldAnnotable, "Weldment");
ZOL_TIE(ZolIAnnWeldAnnotable, WeldmentMark);
ZOL_TIE(ZolIDrwMarkupable, WeldmentMark);

class WeldmentVisu : public ZolExtIVisu {
  ZOL_CLASS(WeldmentVisu);

public:
  // Shows the weldment through the representations of its children, so a click on one of the
  // curves can also lead to the weldment. Children count from 1.
  ZolRep* BuildRep() override
  {
    auto* const bag = new Zol2DBagRep;
    const auto* const weldment = ZolSysDynamicCast<Weldment>(GetImpl());
    for (int i = 1; i <= weldment->GetChildCount(); ++i)
      bag->AddChild(ZolVisManager::FindVisu(weldment->GetChild(i), ZolI2DGeoVisu::ClassId())->GiveRep());
    return bag;
  }
};
ZOL_REGISTER(WeldmentVisu, DataExtension, ZolI2DGeoVisu, "Weldment");
ZOL_TIE(ZolI2DGeoVisu, WeldmentVisu);

}  // namespace

TEST_F(WeldingPanel, ASymbolOfAWeldmentPointsAtAllOfIt)
{
  // Both lines become children of the weldment, and the weldment a child of the view, while l and
  // k stay outside it.
  const ZolBaseUnknown_var edge = AddLine(view, {0, 40}, {50, 40}), next = AddLine(view, {0, 60}, {50, 60});
  const auto weldment = ZolTake(new Weldment);
  for (const ZolBaseUnknown_var& line : {edge, next})
    weldment->AddChild(ZolSysDynamicCast<ZolFeatureObject>(line));
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(weldment);
  ZolAnnotationDriver::SetRelatedTo3DWeld(k);
  // Reads the references before Escape, because Escape removes the symbol. The next call therefore
  // finds its own symbol at index 0.
  const auto create = [&](const std::vector<ZolMathPoint2D>& clicks) {
    Start();
    for (const ZolMathPoint2D& point : clicks) Click(point);
    const auto pointed = GetPointed(GetAll().at(0));
    ZolEngine::Escape();
    return pointed;
  };
  typedef std::vector<ZolBaseUnknown_var> Elements;
  EXPECT_EQ((Elements{edge, nullptr}), create({{21, 40}})) << "only when it is switched on";
  // Set after the first check, so that check sees the curve itself, and the same click then gives
  // the weldment.
  ZolOverrideEnv("Zol_WS2_LA", "");
  EXPECT_EQ((Elements{weldment, nullptr}), create({{21, 40}}));
  EXPECT_EQ((Elements{weldment, nullptr}), create({{21, 40}, {11, 40}})) << "the same curve again places";
  // The weldment replaces just the first reference; the second pick is kept as the curve that was
  // clicked.
  EXPECT_EQ((Elements{weldment, next}), create({{21, 40}, {11, 60}}));
  EXPECT_EQ((Elements{k, nullptr}), create({{21, 40}, {11, 100}})) << "a curve of a weld stands alone";
  EXPECT_EQ((Elements{l, nullptr}), create({{21, 0}})) << "others as ever";
}

TEST_F(WeldingPanel, TheSurfaceOfAFilletLiesAlongItsSlantingSide)
{
  Place({21, 0});
  for (const std::string side : {"Up", "Down"}) {
    SCOPED_TRACE(side);
    EXPECT_TRUE(Pick((side + "Elementary").c_str(), "FilletWelding"));
    EXPECT_TRUE(Pick((side + "Supplementary").c_str(), "Flat"));
    // Told apart by shape: the triangle is a contour of four points, the surface a line of two
    // points whose ends differ in height by more than 1. That leaves out horizontal lines such as
    // the reference line.
    std::vector<ZolMathPoint2D> triangle, surface;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(GetAll()[0]))
      if (record.kind == ZolRecordKind::Line)
        for (const auto& line : record.contours) {
          if (line.size() == 4) triangle = line;
          if (line.size() == 2 && std::abs(line[1].GetY() - line[0].GetY()) > 1) surface = line;
        }
    // Both must have been found before their points are indexed below.
    ASSERT_TRUE(triangle.size() && surface.size());
    const ZolMathLine2D slanting(triangle[1], triangle[2]);
    // Both ends have the same distance, 0.25 * 3.5 = 0.875, from the slanting side, so the surface
    // runs parallel to it.
    EXPECT_NEAR(0.25 * 3.5, Distance(surface[0], slanting), 1e-3);
    EXPECT_NEAR(0.25 * 3.5, Distance(surface[1], slanting), 1e-3);
    // Cleared again, so that in the second round the one triangle in the drawing belongs to the
    // lower side.
    EXPECT_TRUE(Pick((side + "Elementary").c_str(), "NoWelding"));
    EXPECT_TRUE(Pick((side + "Supplementary").c_str(), "NoWelding"));
  }
  Press("OKButton");
}

TEST_F(WeldingPanel, EveryControlOfThePanelWritesAtOnce)
{
  // The fields for the staggered texts are shown when the standard names a display for them;
  // without this, typing into them would fail.
  ZolAnnotationDriver::SetStandardParameter("Annotation.Welding.WeldingStaggeredDisplay", "Usual");
  Start();
  Click({21, 0});
  Click({40, 30});
  // The plug fields, 14 and 15 in the list below, go with a plug welding, so it is picked on both
  // sides before any typing.
  EXPECT_TRUE(Pick("UpElementary", "PlugWelding"));
  EXPECT_TRUE(Pick("DownElementary", "PlugWelding"));
  // Pairs an editor with the number under which Read lists its text. A text carries its own
  // number, such as "t6" in field 6, so two mixed-up fields would show.
  const std::vector<std::pair<const char*, int>> fields = {
      {"UpSizeEditor", 1},         {"UpLengthEditor", 2},       {"ProcessEditor", 3},
      {"DownSizeEditor", 4},       {"DownLengthEditor", 5},     {"UpSecondSizeEditor", 6},
      {"UpSecondLengthEditor", 7}, {"DownSecondSizeEditor", 8}, {"DownSecondLengthEditor", 9},
      {"UpSymbolEditor", 10},      {"DownSymbolEditor", 11},    {"UpStaggeredEditor", 12},
      {"DownStaggeredEditor", 13}, {"UpPlugEditor", 14},        {"DownPlugEditor", 15}};
  std::string texts;
  for (const auto& [editor, field] : fields) {
    Type(editor, ("t" + std::to_string(field)).c_str());
    texts += std::to_string(field) + ":t" + std::to_string(field) + " ";
  }
  EXPECT_EQ("[" + texts + "UpFirstElementary=PlugWelding DownFirstElementary=PlugWelding]", ReadAll());
  // Replaces the plug weldings as well. The stored texts 14 and 15 remain in the symbol all the
  // same, as the comparison below expects.
  for (const auto& [flyout, symbol] :
       std::vector<std::pair<const char*, const char*>>{{"UpElementary", "FilletWelding"},
                                                        {"UpSecondElementary", "VGrooveWelding"},
                                                        {"DownElementary", "StudWelding"},
                                                        {"DownSecondElementary", "EdgeWelding"},
                                                        {"UpSupplementary", "Flat"},
                                                        {"UpSecondSupplementary", "Convex"},
                                                        {"DownSupplementary", "Concave"},
                                                        {"DownSecondSupplementary", "Smooth"},
                                                        {"UpFinishing", "Grinding"},
                                                        {"DownFinishing", "Rolling"}})
    EXPECT_TRUE(Pick(flyout, symbol)) << flyout;
  // One press switches a box on; together they add the letters "fasrt" at the end.
  for (const char* const box : {"Flag", "AllAround", "UpSide", "RefLine", "Tail"}) Press(box);
  EXPECT_EQ(
      "[" + texts +
          "UpFirstElementary=FilletWelding UpSecondElementary=VGrooveWelding DownFirstElementary=StudWelding "
          "DownSecondElementary=EdgeWelding UpFirstSupplementary=Flat UpSecondSupplementary=Convex "
          "DownFirstSupplementary=Concave DownSecondSupplementary=Smooth UpFinishing=Grinding "
          "DownFinishing=Rolling fasrt]",
      ReadAll());
  // It is all in the drawing.
  std::map<std::string, double> drawn;  // and how high
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(GetAll()[0]))
    drawn[record.text.ToUtf8()] = record.position.GetY();
  // Stops at 13, because the plug weldings to which texts 14 and 15 belong have been replaced by
  // now.
  for (int field = 1; field < 14; ++field) EXPECT_TRUE(drawn.count("t" + std::to_string(field))) << field;
  // Presence is checked before the heights, since drawn[...] would add a missing text with height
  // 0.
  EXPECT_TRUE(drawn.count("G") && drawn.count("R")) << "finishing";
  // On the upper side the finishing lies below the size of the first weld and above that of the
  // second. The lower side is the mirror image, so the signs turn round.
  EXPECT_TRUE(drawn["t1"] > drawn["G"] && drawn["G"] > drawn["t6"]) << "it belongs to the first weld";
  EXPECT_TRUE(drawn["t4"] < drawn["R"] && drawn["R"] < drawn["t8"]);
  Press("OKButton");
}

/** As an application looks for it, by its class. */
TEST_F(WeldingPanel, AroundItsControlsOneWidgetIsFoundThatRemembers)
{
  Place({21, 0});
  std::string found;
  // Climbs from a field through its containers and joins the class names of all that match. A
  // second match would lengthen the string and fail the comparison.
  for (ZolVidWidget* widget = Find(Panel, "UpSizeEditor"); widget; widget = widget->GetContainer())
    if (ZolSysDynamicCast(ZolQelMemCtl::MetaObject(), widget)) found += widget->IsA();
  EXPECT_EQ("ZolQelWeldSymbolPanel", found);
  Press("CancelButton");
}

TEST_F(WeldingPanel, TheNextSymbolBeginsWithTheValuesOfTheLast)
{
  Place({21, 0});
  Type("UpSizeEditor", "1");
  Type("UpSecondSizeEditor", "5");
  // Empties the first size while the second stays, just as the first lower symbol is taken away
  // below. This leaves second items without a first one.
  Type("UpSizeEditor", "");
  EXPECT_TRUE(Pick("DownElementary", "FilletWelding"));
  EXPECT_TRUE(Pick("DownSecondElementary", "VGrooveWelding"));
  EXPECT_TRUE(Pick("DownElementary", "NoWelding"));
  EXPECT_TRUE(Find(Panel, "DownSecondElementary")->GetVisibleFlag()) << "it does not go again";
  Press("Tail");
  EXPECT_EQ("[6:5 DownSecondElementary=VGrooveWelding t]", ReadAll());
  Press("OKButton");
  // OK moves the lone second items forward: text 6 becomes text 1, and the second lower symbol
  // becomes the first. Until then the panel leaves them where they were entered.
  EXPECT_EQ("[1:5 DownFirstElementary=VGrooveWelding t]", ReadAll()) << "first things first";

  ZolAnnotationDriver::SetStyleParameter("WeldingSymbol", "WeldingType1", "FilletWelding");
  ZolAnnotationDriver::SetStyleParameter("WeldingSymbol", "FinishingMethod2", "Unspecified");
  ZolAnnotationDriver::SetStyleParameter("WeldingSymbol", "Size2", "z4");
  Place({21, 100});
  // Texts and symbols are taken over from the last symbol, but its tail is not: the "t" is
  // missing.
  EXPECT_EQ("1:5 DownFirstElementary=VGrooveWelding", Read(GetAll().at(1)));
  EXPECT_EQ("5", GetField("UpSizeEditor"));
  Press("AllAround");
  Press("ResetButton");
  // Reset brings the values of the style and drops those of the last symbol, yet the all-around
  // switch pressed just before stays on.
  EXPECT_EQ("4:z4 UpFirstElementary=FilletWelding DownFinishing=Unspecified a", Read(GetAll()[1]));
  EXPECT_EQ("z4", GetField("DownSizeEditor"));
  Press("CancelButton");
  EXPECT_EQ("[1:5 DownFirstElementary=VGrooveWelding t]", ReadAll());

  // With this option and the style flag set, a new symbol starts from the style, even though the
  // last one confirmed held other values.
  SetOption("DrwStyleCreation", 1);
  ZolAnnotationDriver::SetStyleFlag(1);
  Place({21, 100});
  EXPECT_EQ("4:z4 UpFirstElementary=FilletWelding DownFinishing=Unspecified", Read(GetAll().at(1)));
  Press("CancelButton");
}

TEST_F(WeldingPanel, AnExistingSymbolIsEditedAfterADoubleClick)
{
  Place({21, 0});
  Type("UpSizeEditor", "a5");
  Press("OKButton");
  const ZolMathPoint2D on = GetMiddle(GetAll()[0]);
  // Expects "a5" on entry, so it can be called again only after the previous edit has been taken
  // back.
  const auto open = [&] {
    DoubleClick(on);
    EXPECT_EQ("WaitEditState", GetState());
    EXPECT_EQ("a5", GetField("UpSizeEditor"));
    Type("UpSizeEditor", "a7");
    Press("Flag");
    EXPECT_EQ("[1:a7 f]", ReadAll());
  };
  open();
  // One undo takes back both the text and the flag, and the panel stays open to show the old
  // value.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[1:a5]", ReadAll());
  EXPECT_EQ("a5", GetField("UpSizeEditor")) << "the panel follows";
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("a7", GetField("UpSizeEditor"));
  Press("CancelButton");
  EXPECT_EQ("[1:a5]", ReadAll());

  open();
  EXPECT_TRUE(ZolVidDriver::CloseWindow(ZolVidDriver::FindWindow(Panel)));
  EXPECT_EQ("[1:a5]", ReadAll()) << "closed like cancelled";
  open();
  ZolEngine::Escape();
  EXPECT_EQ("[1:a5]", ReadAll());
  // The three edits that were given up leave no undo step behind.
  EXPECT_EQ("[Welding Symbol Creation]", GetUndoTitles());

  open();
  // A click in free space ends the edit like OK and gives it a step of its own, listed before the
  // older one.
  Click({-90, -90});
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[1:a7 f]", ReadAll()) << "a click elsewhere keeps it";
  EXPECT_EQ("[Welding Symbol Modification][Welding Symbol Creation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[1:a5]", ReadAll());
}

TEST_F(WeldingPanel, AnEditedSymbolThatComesBackWithItsViewCanBePicked)
{
  Place({21, 0});
  Press("OKButton");
  const ZolBaseUnknown_var symbol = GetAll().at(0);
  DoubleClick(GetMiddle(symbol));
  EXPECT_TRUE(IsOpen());
  // While it is edited the symbol cannot be picked. Deleting the view ends the command from
  // outside, and the undo must return the symbol in a state that can be picked.
  EXPECT_FALSE(CanBePicked(symbol));
  Delete(view);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(CanBePicked(symbol));
}

TEST_F(WeldingPanel, TheToolbarSetsTheSizeOfTheSymbolAlsoAfterAZoom)
{
  ZolPropertiesToolbar::Find()->Activate(true);
  const auto setSize = [&](double size) {
    {
      // The inner braces end this turn before the size is read back.
      const ZolEngine::Turn turn;
      ZolPropertiesToolbar::Find()->Choose([size](ZolIDrwTextProperties& text) { text.SetFontSize(size); });
    }
    double now = 0;
    ZolIDrwTextProperties_var(GetAll().at(0))->GetFontSize(now);
    return now;
  };
  Start();
  Click({21, 0});
  EXPECT_EQ(5, setSize(5));
  // Another command runs between the two clicks; afterwards the toolbar must still act on the
  // symbol being placed.
  ZolCommandHeader::StartCommand("ReframeOnHSO");
  Click({40, 30});
  EXPECT_EQ(7, setSize(7));
  Press("OKButton");
  // The symbol is finished, so choosing 4 leaves it at 7.
  EXPECT_EQ(7, setSize(4)) << "now it is for new ones";
}

TEST_F(WeldingPanel, UndoAndRedoLeadThroughAllSteps)
{
  // Sums up a moment as state, elements pointed at and panel. After two curves it gives
  // "AnnotFollowMouseState lk"; "-" stands for no element, and a curve other than l is written as
  // "k".
  const auto look = [&] {
    std::string pointed;
    for (const ZolBaseUnknown_var& symbol : GetAll())
      for (const ZolBaseUnknown_var& curve : GetPointed(symbol))
        pointed += curve ? curve == l ? "l" : "k" : "-";
    return GetState() + " " + pointed + (IsOpen() ? " open" : "");
  };
  Start();
  std::vector<std::string> looks = {look()};
  for (const ZolMathPoint2D& point : {ZolMathPoint2D(21, 0), {30, 100}, {40, 30}}) {
    Click(point);
    looks.push_back(look());
  }
  EXPECT_EQ((std::vector<std::string>{"WaitSelectionorIndiState ", "Wait2ndSelState l-",
                                      "AnnotFollowMouseState lk", "WaitEditState lk open"}),
            looks);
  // A second round shows that undo and redo can be repeated without wearing out any step.
  for (int round = 0; round < 2; ++round) {
    for (int i = 2; i >= 0; --i) {
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_EQ(looks[i], look());
    }
    for (int i = 1; i <= 3; ++i) {
      EXPECT_TRUE(ZolEngine::Redo());
      EXPECT_EQ(looks[i], look());
    }
  }
  // Another way from the middle.
  ZolEngine::Undo();
  // With the undo before it, this leads from looks[3] back to looks[1], where one curve is picked
  // and the symbol is not yet placed. From there a free click places and a curve adds a second
  // reference.
  ZolEngine::Undo();
  Click({60, 40});
  EXPECT_EQ("WaitEditState l- open", look());
  ZolEngine::Undo();
  Click({30, 100});
  EXPECT_EQ(looks[2], look()) << "the symbol does not lie in the way";
  ZolEngine::Undo();
  Click({60, 40});
  EXPECT_POINT(60, 40, GetPlace(GetAll().at(0)));
  Type("ProcessEditor", "111");
  Press("OKButton");
  EXPECT_EQ("[3:111]", ReadAll());
}

TEST_F(WeldingPanel, NothingStaysOfWhatIsGivenUpOrLost)
{
  const std::vector<ZolMathPoint2D> clicks = {{21, 0}, {30, 100}, {40, 30}};
  // Breaks off after 0, 1, 2 and 3 clicks, which covers every state from the start to the open
  // panel.
  for (std::size_t steps = 0; steps <= clicks.size(); ++steps) {
    SCOPED_TRACE(steps);
    const auto play = [&] {
      Start();
      for (std::size_t i = 0; i < steps; ++i) Click(clicks[i]);
      // The mouse moves once more, so a symbol that still follows it is caught in the middle of
      // that.
      ZolViewerDriver::MoveTo(ZolMathPoint2D(44, 33));
    };
    play();
    ZolEngine::Escape();
    EXPECT_TRUE(GetAll().empty());
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ("", GetUndoTitles());
    // Before the first click there is no symbol to delete, and the rest needs one.
    if (!steps) continue;

    play();
    // Losing the symbol does not end the command: it returns to its first state, and the next
    // click begins a new symbol.
    Delete(GetAll().at(0));
    EXPECT_EQ("WaitSelectionorIndiState", GetState());
    EXPECT_FALSE(IsOpen());
    Click({70, 80});
    EXPECT_EQ(1u, GetAll().size());
    ZolEngine::Escape();
    while (ZolEngine::Undo()) continue;

    // The loss of the leader is tried while the symbol is still to be placed, that is after one or
    // two clicks.
    if (steps < clicks.size()) {
      play();
      Delete(ZolIDrwEltWithLeader_var(GetAll().at(0))->GetLeader(1));
      ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 40));
      Click({60, 50});
      EXPECT_TRUE(IsOpen()) << "it stays where it is";
      ZolEngine::Escape();
      while (ZolEngine::Undo()) continue;
      EXPECT_TRUE(GetAll().empty());
    }

    play();
    // The symbol must survive the loss of its curve and keep its leader end. The undo loop at the
    // end brings the curve back, which the next round needs for its first click.
    Delete(l);
    ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 40));
    EXPECT_EQ(1u, GetAll().size()) << "it points where the curve was";
    EXPECT_POINT(21, 0, GetLeaderEnd(GetAll()[0]));
    if (steps < clicks.size()) Click({60, 50});
    EXPECT_TRUE(IsOpen());
    ZolEngine::Escape();
    EXPECT_TRUE(GetAll().empty());
    while (ZolEngine::Undo()) continue;
  }
}

TEST_F(WeldingPanel, WhatTheStandardSays)
{
  // A widget counts as shown if it accepts the focus.
  const auto isShown = [](const char* widget) { return ZolVidDriver::SetFocus(Find(Panel, widget)); };
  Place({21, 0});
  EXPECT_TRUE(isShown("RefLine"));
  EXPECT_FALSE(isShown("UpStaggeredEditor")) << "the standard does not name a display";
  EXPECT_FALSE(Pick("UpElementary", "SpotJISWelding"));
  EXPECT_TRUE(Pick("UpElementary", "FilletWelding"));
  Press("OKButton");

  const ZolBaseUnknown_var symbol = GetAll()[0];
  ZolAnnotationDriver::SetStandardName("JIS");
  ZolAnnotationDriver::RemoveWeldingSymbol("ScarfWelding");
  // Marks a text, a supplementary symbol and the all-around switch as unused for this symbol. The
  // panel opened below must then refuse input to all three.
  ZolAnnotationDriver::SetWeldingItemUnused(symbol, ZolWeldingObject::Text, DftWeldingUpSizeFirst);
  ZolAnnotationDriver::SetWeldingItemUnused(symbol, ZolWeldingObject::SupplementarySymbol, 11);
  ZolAnnotationDriver::SetWeldingItemUnused(symbol, ZolWeldingObject::AllAround);
  DoubleClick(GetMiddle(symbol));
  EXPECT_FALSE(isShown("RefLine"));
  EXPECT_FALSE(Pick("UpElementary", "ScarfWelding"));
  EXPECT_FALSE(Pick("UpSupplementary", "Flat"));
  EXPECT_FALSE(ZolVidDriver::Click(Find(Panel, "AllAround")));
  EXPECT_FALSE(ZolVidDriver::Type(Find(Panel, "UpSizeEditor"), "5"));
  EXPECT_TRUE(Pick("UpElementary", "SpotJISWelding"));
  // Nothing of the refused input has reached the symbol; the one pick that was allowed has
  // replaced the fillet.
  EXPECT_EQ("[UpFirstElementary=SpotJISWelding]", ReadAll());
  Press("OKButton");

  // A drawing with another standard starts without what it does not know.
  ZolAnnotationDriver::SetStandardName("ANSI");
  Place({21, 100});
  // The last symbol held SpotJISWelding, so a new one would normally begin with it.
  EXPECT_EQ("", Read(GetAll().at(1)));
  Press("CancelButton");
}

TEST_F(WeldingPanel, SymbolsAndFilesGoIntoTheTexts)
{
  // Picks the first entry of the list of engineering symbols. It goes into the field that has the
  // focus, so the result depends on what was typed last.
  const auto pickDiameter = [] { return ZolVidDriver::Pick(Find(Panel, "EngineeringSymbols"), 0); };
  Place({21, 0});
  EXPECT_FALSE(pickDiameter()) << "no text has the focus";
  Type("UpSizeEditor", "5");
  EXPECT_TRUE(pickDiameter());
  // The sign is added behind the text already there and does not replace it.
  EXPECT_EQ("[1:5\u2300]", ReadAll());
  EXPECT_TRUE(Pick("UpElementary", "PlugWelding"));
  Type("UpPlugEditor", "12");
  EXPECT_FALSE(pickDiameter()) << "the depth has none";

  const std::string path = testing::TempDir() + "panel_process.txt";
  // Returns false if the button brings up no file window, or if the window does not take the file.
  const auto import = [&] {
    Press("ImportButton");
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (window->GetName() == "ZolQelWeldImportFileDlg")
        return ZolDlgDriver::ChooseFile(window, path.c_str());
    return false;
  };
  // The unnamed stream is closed at the end of this statement, so the text is on disk before the
  // import reads it.
  std::ofstream(path) << "111";
  EXPECT_TRUE(import());
  EXPECT_EQ("111", GetField("ProcessEditor"));
  // Opening the file for writing empties it.
  std::ofstream(path).flush();
  EXPECT_TRUE(import());
  EXPECT_EQ("111", GetField("ProcessEditor")) << "an empty file has no text to give";
  std::remove(path.c_str());
  EXPECT_TRUE(import());
  EXPECT_EQ("111", GetField("ProcessEditor")) << "a file that cannot be read changes nothing";
  // Leaves the file window open on purpose and cancels the panel beneath it.
  Press("ImportButton");
  Press("CancelButton");
  for (const ZolDialog* const window : ZolDlgDriver::Windows())
    EXPECT_NE("ZolQelWeldImportFileDlg", window->GetName()) << "it goes with the panel";
}

TEST_F(WeldingPanel, TheWarningComesBeforeACurveOfAWeld)
{
  SetOption("ShowWarningSelectionOutAssembly", 1);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  ZolAnnotationDriver::SetRelatedTo3DWeld(l);
  const auto findBox = [] { return ZolVidDriver::FindWindow("WarningAssembly"); };
  Start();
  Click({21, 0});
  EXPECT_EQ("WarningState", GetState());
  // Undo closes the warning and takes back the pick, so the same click can be made again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(findBox());
  Click({21, 0});
  EXPECT_TRUE(GetAll().empty());
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(findBox(), ZolVidFraDialog::Close));
  // Closing the box carries on with the pick already made: the symbol appears at {21, 0} without
  // another click.
  EXPECT_EQ("AnnotFollowMouseState", GetState());
  EXPECT_POINT(21, 0, GetLeaderEnd(GetAll().at(0)));
  ZolEngine::Escape();
}

/** Whoever is in a hurry places with a double-click. */
TEST_F(WeldingPanel, ADoubleClickThatPlacesTheSymbolEditsNothing)
{
  // The text lies close to the point of the double-click, so there is something to edit if the
  // second click gets through.
  AddText(38, 32);
  for (const char* const command : {"Zol2DBaseWeldingCmd", "ZolHostBalloonCmd", "Zol2DBaseGDTCmd"}) {
    ZolEngine::Start(command);
    // Starting an edit would make another command active, so the same pointer afterwards shows
    // that none was started.
    const ZolCommand* const active = ZolEngine::GetActiveCommand();
    Click({21, 0});
    DoubleClick({40, 30});
    EXPECT_EQ(active, ZolEngine::GetActiveCommand()) << command;
    ZolEngine::Escape();
  }
}
