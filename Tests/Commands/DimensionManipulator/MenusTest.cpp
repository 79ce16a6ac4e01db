/*
 * Opens the context menus of a dimension and its symbols, chooses from them, and checks what
 * changes in the dimension and what the command is told. Build starts an agent with a style, which
 * decides what the menu offers. The agent learns the present state from the command through
 * answers, and TakeHeard hands over the notifications that have come in. Dialogs are found among
 * the open windows by their frame, and are then applied and closed with OK or Cancel.
 */
#include "DimensionInCommandTest.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDrwDimFrames.h"
#include "ZolEngine.h"
#include "ZolGetEnv.h"
#include "ZolIAnnMarkers.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"

class DimensionMenus : public DimensionInCommandTest {
protected:
  typedef ZolDimAgentExt Agent;
  ZolDialog* Open(const Point& at) const { return ZolViewerDriver::RightClick(ToSheet(at)); }
  void Choose(const Point& at, const char* entry) const
  {
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(Open(at), entry))) << entry;
  }
  /** With its frame. A second click opens no other. */
  template <class Frame>
  std::pair<ZolDlgDialog*, Frame*> OpenDialog(const char* entry)
  {
    // Chosen twice on purpose: the search below fails if it meets a second dialog.
    for (int again = 0; again < 2; ++again) Choose({10, 20}, entry);
    // Drops what the opening itself sent, so that the tests hear only what the dialog sends later.
    TakeHeard();
    std::pair<ZolDlgDialog*, Frame*> found;
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      for (int i = 0; i < window->GetChildCount(); ++i)
        if (auto* const frame = dynamic_cast<Frame*>(window->GetChildFromChildNumber(i))) {
          EXPECT_FALSE(found.first);
          found = {dynamic_cast<ZolDlgDialog*>(window), frame};
        }
    return found;
  }
};

// Each case adds to the basic style and shows which entries come of it. The menu is read without
// and with the switch, which makes a difference only in the last case, where the submenu has
// another title.
TEST_F(DimensionMenus, OfferWhatTheElementsAllow)
{
  const std::vector<Point> line = {{0, -100}, {40, -100}};
  const struct {
    ZolDrwDimType type;
    std::vector<Point> measured;
    std::uint64_t style;
    ZolRawCollint types, representations;
    const char *menu, *extended;  // with the switch for all ways to measure lengths
  } cases[] = {
      {ZolDrwDimDistance,
       line,
       Agent::ChooseLengthType,
       {0, 2, 4, 22},
       {},
       "Distance! Overall CircularLength /",
       "Distance! Overall CircularLength /"},
      {ZolDrwDimRadiusCenter,
       line,
       Agent::ChooseRadiusType,
       {0, 2, 5, 23},
       {},
       "RadiusCenter! Fillet / ExtendToCenterItem!",
       "RadiusCenter! Fillet / ExtendToCenterItem!"},
      {ZolDrwDimAngle,
       {{0, -100}, {40, -100}, {0, -60}},
       Agent::ChooseSector,
       {},
       {},
       "ChangeAngleSector(Sector1 Sector12 Sector123 Sector1234 / pushCompl)",
       "ChangeAngleSector(Sector1 Sector12 Sector123 Sector1234 / pushCompl)"},
      {ZolDrwDimDistance,
       line,
       Agent::ChooseMeasureMode | Agent::MakeHalf,
       {},
       {},
       "HalfDim ChangeDimRepresentation(ProjectedDim! ForceOnElement ForceHorizontal ForceVertical TrueDim)",
       "HalfDim ChangeMeasureMode(ProjectedDim! ForceOnElement ForceHorizontal ForceVertical TrueDim)"},
  };
  unsigned char isRefused = 0;
  // The command answers with this address, so the variable has to live as long as menus are
  // opened.
  answers["ZolDimAgentMeasureModeAvailabilityNotif"] = &isRefused;
  for (const auto& c : cases) {
    const Point at = c.type == ZolDrwDimAngle ? Point{30, -92} : Point{10, -90};
    dimension = Add(c.type, c.measured, at);
    types = c.types;
    representations = c.representations;
    Build(Style | c.style);
    EXPECT_EQ(c.menu, ReadMenu(Open(at)));
    ZolOverrideEnv("Zol_TDE_LA", "");
    EXPECT_EQ(c.extended, ReadMenu(Open(at)));
    ZolOverrideEnv("Zol_TDE_LA", nullptr);
    agent->RequestDelayedDestruction();
  }
  // The last agent has been asked to go, so the fixture must not use it any more.
  agent = nullptr;
}

// An entry with ! is the present one, and one with - is refused. The answers are addresses of the
// variables here, so it is enough to change a variable before the next menu is opened. As
// isPartial is 1, the mark is on the partial length and not on the whole one.
TEST_F(DimensionMenus, OfALengthOnACurve)
{
  int type = ZolDrwDimLengthCurvilinear, representation = ZolDrwDimRepLinearVertical;
  unsigned char isPartial = 1, isRefused = 1;
  answers = {{"ZolDimAgentModifyTypeNotif", &type},
             {"ZolDimAgentModifyCurvilinearRepNotif", &representation},
             {"ZolDimAgentPartialCurveNotif", &isPartial},
             {"ZolDimAgentMeasureModeAvailabilityNotif", &isRefused}};
  types = {ZolDrwDimLengthCurvilinear, ZolDrwDimLengthCircular};
  representations = {1, 2, 3, 6};
  Build(Style | Agent::ChooseType | Agent::MeasurePart | Agent::ChooseMeasureMode);
  const std::string ofType =
      "CurvilinearLength PartialCurvilinearLength! CircularLength PartialCircularLength / ";
  // Without the switch the vertical representation counts as Linear, and the measure modes are
  // listed though refused.
  EXPECT_EQ(ofType +
                "Linear! Parallel ChangeDimRepresentation"
                "(ProjectedDim!- ForceOnElement- ForceHorizontal- ForceVertical- TrueDim-)",
            ReadMenu(Open({10, 20})));
  representation = ZolDrwDimRepParallel;
  EXPECT_EQ(ofType + "Linear Parallel!", ReadMenu(Open({10, 20})));
  // With the switch, the four representations take the place of the measure modes.
  ZolOverrideEnv("Zol_TDE_LA", "");
  EXPECT_EQ(ofType + "ChangeDimRepresentation(LinearHorizontal LinearVertical Linear Parallel!)",
            ReadMenu(Open({10, 20})));
}

// The notification of the entry comes after those for the activation and the end of the
// activation. The chosen value is then asked from the agent with the same kind of notification,
// and comes back as the address of an int.
TEST_F(DimensionMenus, TellTheCommandWhatIsChosen)
{
  types = {ZolDrwDimDistance, ZolDrwDimLengthCurvilinear};
  representations = {ZolDrwDimRepLinear, ZolDrwDimRepParallel};
  Build(Style | Agent::ChooseType | Agent::MeasurePart | Agent::ChooseMeasureMode);
  const struct {
    const char* entry;
    ZolVar<ZolNotification> told;
    int value;
  } cases[] = {
      {"ForceVertical", ZolTake(new ZolDimAgentModifyMeasureModeNotif), ZolDrwDimMeasureVertical},
      {"PartialCurvilinearLength", ZolTake(new ZolDimAgentModifyTypeNotif), ZolDrwDimLengthCurvilinear},
      {"Parallel", ZolTake(new ZolDimAgentModifyCurvilinearRepNotif), ZolDrwDimRepParallel}};
  for (const auto& [entry, told, value] : cases) {
    Choose({10, 20}, entry);
    EXPECT_EQ(std::string(" ZolDimAgentActivationNotif ZolDimAgentDesactivationNotif ") + told->IsA(),
              TakeHeard());
    EXPECT_EQ(value, *static_cast<int*>(agent->SendCommandSpecificObject(nullptr, told)));
  }
  // Set by the choice of the partial length, and left alone by the choice of Parallel after it.
  EXPECT_EQ(1, *static_cast<unsigned char*>(Ask(ZolDimAgentPartialCurveNotif())));
}

// Where an entry leads depends on the sector that the angle has: Sector12 gives 3 from 0, but 6
// from 5.
TEST_F(DimensionMenus, ChooseTheSectorOfAnAngle)
{
  dimension = Add(ZolDrwDimAngle, {{0, -100}, {40, -100}, {0, -60}}, {30, -92});
  Build(Style | Agent::ChooseSector);
  const struct {
    int sector;
    const char* entry;
    int chosen;
  } cases[] = {
      {0, "Sector12", 3}, {5, "Sector12", 6}, {1, "Sector1", 0}, {6, "Sector1234", 4}, {2, "pushCompl", 6}};
  for (const auto& [sector, entry, chosen] : cases) {
    Point value;
    dimension->SetAngleSector(sector);
    // The value may move with the sector, so its place is read anew before the menu is opened on
    // it.
    dimension->GetValuePosition(0, value);
    Choose(value, entry);
    EXPECT_EQ(chosen, *static_cast<int*>(Ask(ZolDimAgentAngleSectorNotif()))) << sector << entry;
  }
}

// Cancel has to take back what was applied, even after two times, so the first round ends without
// a funnel. OK in the second round keeps it, which the menu at the end relies on.
TEST_F(DimensionMenus, ChangeTheFunnel)
{
  Build(0x18187);
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  const ZolIDrwDimExtensionLineLinear_var line = lines;
  EXPECT_EQ("CreateFunnelItem / ValueOrientationItem", ReadMenu(Open({10, 20})));
  for (const bool isKept : {false, true}) {
    const auto [dialog, frame] = OpenDialog<ZolDrwDimFrameFunnel>("CreateFunnelItem");
    frame->fields.isOn = 1;
    for (const double width : {4, 6}) {
      frame->fields.width = width;
      EXPECT_TRUE(ZolDlgDriver::PressApply(dialog));
      EXPECT_EQ(1, line->HasFunnel());
    }
    EXPECT_TRUE(isKept ? ZolDlgDriver::PressOK(dialog) : ZolDlgDriver::PressCancel(dialog));
    EXPECT_EQ(isKept, line->HasFunnel());
    // Two from Apply and one from the button that closes the dialog.
    EXPECT_EQ(" ZolDimAgentFunnelModeNotif ZolDimAgentFunnelModeNotif ZolDimAgentFunnelModeNotif",
              TakeHeard());
  }
  // With a funnel in place, the menu offers to change or remove it instead of creating one.
  EXPECT_EQ("ModifyFunnelItem RemoveFunnelItem / ValueOrientationItem", ReadMenu(Open({10, 20})));
  Choose({10, 20}, "RemoveFunnelItem");
  EXPECT_EQ(0, line->HasFunnel());
}

// Cancel puts back the format, the precision and the tolerance of the value. A move made while the
// dialog is open is no part of that, so the value has to stand at (28, 20) after both rounds.
TEST_F(DimensionMenus, ChangeHowTheValueIsWritten)
{
  Build(Style | Agent::OrientValue);
  // Read before a dialog is opened, as this is what Cancel has to lead back to.
  const ZolDrwDimFrameValueFormat::Fields before = ZolDrwDimFrameValueFormat::Read(dimension);
  for (const bool isKept : {false, true}) {
    const auto [dialog, frame] = OpenDialog<ZolDrwDimFrameValueFormat>("ValueOrientationItem");
    frame->fields.secondValue = 1;
    frame->fields.formats[0].precision = 0.5;
    frame->fields.tolerance = {ZolISpecObject_var(AddLine(view, {0, 90}, {9, 90})), "H7", ""};
    EXPECT_TRUE(ZolDlgDriver::PressApply(dialog));
    dimension->Move({28, 20}, 1, 0);  // stays there
    EXPECT_TRUE(isKept ? ZolDlgDriver::PressOK(dialog) : ZolDlgDriver::PressCancel(dialog));
    const ZolDrwDimFrameValueFormat::Fields after = ZolDrwDimFrameValueFormat::Read(dimension);
    EXPECT_EQ(isKept ? 1 : before.secondValue, after.secondValue);
    EXPECT_EQ(isKept ? 0.5 : before.formats[0].precision, after.formats[0].precision);
    EXPECT_EQ(isKept ? "H7" : "", after.tolerance.upper);
    EXPECT_EQ(isKept, !!after.tolerance.component);
    EXPECT_EQ("(40, 20) (28, 20)", GetPlaces(dimension));
    // One for Apply and one for the closing button, but none for the Move.
    EXPECT_EQ(" ZolDimAgentValueOrientationNotif ZolDimAgentValueOrientationNotif", TakeHeard());
  }
}

// The entry is offered only when the value is away from its own place. At 20 the menu is empty;
// after the slide by 12 to 32 it has the entry, and choosing it brings the value back to 20.
TEST_F(DimensionMenus, PutTheValueBack)
{
  Build(Style | Agent::RestoreValue);
  EXPECT_EQ("", ReadMenu(Open({20, 22})));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveValueHandle", {12, 0}));
  EXPECT_EQ("(40, 20) (32, 20)", GetPlaces(dimension));
  Choose({32, 22}, "RestoreValuePosition");
  EXPECT_EQ("(40, 20) (20, 20)", GetPlaces(dimension));
}

TEST_F(DimensionMenus, ExtendALineToTheCentre)
{
  dimension = Add(ZolDrwDimRadiusCenter, {{0, -100}, {40, -100}}, {10, -100});
  Build(Style);
  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  // The same entry switches to and fro: the first choice gives 2, the second 1.
  for (const int expected : {2, 1}) {
    Choose({30, -100}, "ExtendToCenterItem");
    int mode = 0;
    line->GetExtendToCenter(1, mode);
    EXPECT_EQ(expected, mode);
  }
}

// The menu comes from the ordinary manipulation after a click here, not from an agent made with
// Build, so the choices also show up in the undo list.
TEST_F(DimensionMenus, OfASymbol)
{
  const auto getSymbols = [this] {
    ZolListPtrZolIAnnMarker markers;
    ZolIAnnMarkers_var(dimension)->GetMarkers(markers);
    std::vector<int> symbols(2);
    // The list counts from 1, hence i + 1, and ZolTake takes over the marker so that it is
    // released.
    for (const int i : {0, 1}) ZolTake(markers[i + 1])->GetSymbol(symbols[i]);
    return symbols;
  };
  Click({10, 20});
  const std::vector<int> before = getSymbols();
  EXPECT_EQ(
      "ZolQeuSymbol(Symbol_NoSymbol Symbol_OpenArrow Symbol_TransparentArrow Symbol_OutlinedArrow "
      "Symbol_FilledArrow Symbol_DoubleFilledArrow Symbol_TransparentCircle Symbol_OutlinedCircle "
      "Symbol_FilledCircle Symbol_CrossedCircle Symbol_OutlinedTriangle Symbol_FilledTriangle "
      "Symbol_Slash Symbol_Cross Symbol_Plus) InvertSymbol",
      ReadMenu(Open({0, 20})));
  Choose({0, 20}, "Symbol_Cross");
  // Only the symbol under the cursor changes; the other keeps what it had.
  EXPECT_EQ((std::vector{1, before[1]}), getSymbols());
  EXPECT_EQ("[Dimension Manipulation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(before, getSymbols());

  // Finds the drawn symbol that stands at (40, 20) and gives its second point, which shows the
  // side it points to. If no symbol is drawn there, the answer is none.
  const auto getSecondTip = [this] {
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(dimension))
      if (record.kind == ZolRecordKind::Symbol && record.GetPoints()[0].DistanceTo(ToSheet({40, 20})) < 1e-3)
        return ToText(record.GetPoints()[1]);
    return std::string("none");
  };
  const std::string inside = getSecondTip();
  Choose({40, 20}, "InvertSymbol");
  EXPECT_NE(inside, getSecondTip());
  // Inverting a second time has to give the first tip again.
  Choose({40, 20}, "InvertSymbol");
  EXPECT_EQ(inside, getSecondTip());
  Choose({40, 20}, "Symbol_NoSymbol");
  EXPECT_EQ("none", getSecondTip());
}
