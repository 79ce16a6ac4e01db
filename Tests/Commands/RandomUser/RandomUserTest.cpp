/*
 * Plays sessions of random acts against the whole application and checks that they leave nothing
 * behind. The session number seeds the generator and also chooses how the drawing is filled, so
 * that a session can be played again. Act picks one of the member functions by weight, runs it,
 * and marks the failed checks that are known refusals. One test then ends all that is open, undoes
 * everything, redoes it and compares pictures of the model; the other changes sheets meanwhile and
 * looks for handles left by a command. What was done is collected as text and printed when a
 * session fails.
 */
#include <cstdio>
#include <cstdlib>
#include <map>
#include <random>
#include <sstream>

#include "IDMLine2D.h"
#include "ViewTest.h"
#include "ZolBarView.h"
#include "ZolCommandHeader.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimensionFactory.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgSpinner.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFiles.h"
#include "ZolFramedTextObject.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGeneratedItem.h"
#include "ZolGetEnv.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwPictureFactory.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolISO.h"
#include "ZolISketch.h"
#include "ZolISpecObject.h"
#include "ZolImage.h"
#include "ZolJournal.h"
#include "ZolKnowledge.h"
#include "ZolModelEvents.h"
#include "ZolPropertiesToolbar.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSketchGeometry.h"
#include "ZolStateCommand.h"
#include "ZolTableCells.h"
#include "ZolTypeDictionary.h"
#include "ZolUndoRequest.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

// Set while the session numbers are made, before the first session runs.
static bool s_isWatched = false;

/**
 * Does anything, anywhere, in views that are scaled and turned: he starts every command that has a header, answers any
 * panel with anything, and deletes, undoes and changes windows and settings meanwhile. `acts` tells what it was.
 */
class RandomUserTest : public ViewTest, public testing::WithParamInterface<unsigned> {
protected:
  RandomUserTest() : _random(GetParam())
  {
    // A session is defined by the order of this list as well as by its number. Adding, removing or
    // moving an entry changes what a known number plays.
    typedef RandomUserTest User;
    _acts = {&User::Click,        &User::DoubleClick, &User::DragSomething, &User::DragHandle,
             &User::UseMenu,      &User::Type,        &User::UseDialog,     &User::UsePanel,
             &User::StartCommand, &User::Undo,        &User::Redo,          &User::Escape,
             &User::Wait,         &User::UseWindows,  &User::ChangeSetting, &User::MoveLine,
             &User::Delete,       &User::UsePalette,  &User::UseBar,        &User::UseTree,
             &User::ShowSheet,    &User::ChangeLock,  &User::ChangePart,
             &User::ChangeText};
    for (const auto act : _acts) {
      // Each session has its own habits: what is never done in it lets him come further with the rest.
      const bool isUsual = act == &User::Click || act == &User::StartCommand;
      // The product is 0 in about half of the cases, since either factor may be 0, and is
      // otherwise between 1 and 6. Clicks and commands have the highest weight, so there is at
      // least something to choose from in each session.
      _habits.push_back(isUsual ? 6 : Below(3) * Below(4));
    }
    if (GetParam() % 2) ZolOverrideEnv("Zol_VTP_LA", "");  // texts are edited in a panel of the window
    for (const char* key : {"PreventViewUpgrade", "PreventViewGeomUpgrade"}) SetOption(key, 0);
    // EndEverything sets the same zoom again, so that pictures from the start and the end can be
    // compared.
    ZolViewerDriver::SetZoom(4);
    // The detail has to exist before the views are filled, because symbols and dittos in them
    // refer to it.
    _detail = ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Parts", 1), "Bolt");
    // The attribute comes before the first text that is linked to it by name.
    _part->AddAttribute(ZolAttributeInfos("Mass"));
    ZolTypeDictionary::Get()->Add({"Parts", "Parts", {_part}});
    ShowMass(ZolIAnnBaseFactory_var(_detail)->CreateText(0, 0, "M8"));
    // The sheet for the parts was added after the first one; the user is to begin on the first.
    drawing->SetCurrentSheet(sheet);
    Fill(view);
    // The lock is set when the view has its content. It concerns sessions 1, 5, 9 and so on.
    if (GetParam() % 4 == 1) ZolDrawingDriver::SetViewState(view, 1, 1, 0);
    // Fill makes the given view the current one, so after these two calls it is the turned one.
    Fill(ZolDrawingDriver::AddView(sheet, 1, {-60, 30}, 0, 0.2));
    Fill(ZolDrawingDriver::AddView(sheet, 1, {50, 40}, ZolPI / 6, 2));
    if (GetParam() % 3 == 0) {  // he works in a detail, which the view shows too
      // Fill is about to replace the current view by the detail, so the view that is to show it is
      // remembered first.
      const ZolIView_var shown = view;
      Fill(ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Detail"));
      // Not turned and not scaled, only moved by -20 and 20.
      const double place[] = {1, 0, 0, 1, -20, 20};
      ZolDrawingDriver::AddDitto(shown, view, place);
    }
  }
  // Runs before the members and the base are destroyed, so that the steps are dropped while the
  // drawing they belong to is still there.
  ~RandomUserTest() override { ZolEngine::ClearUndo(); }

  // One act with its aftermath. The tests stop at the first check that is left over, so a refusal
  // has to be dealt with here, right after the act that caused it.
  void Act()
  {
    // Only StartCommand sets this, for the act that starts such a command. Without the reset it
    // would excuse the acts after it too.
    _mayDoNothing = false;
    std::discrete_distribution<std::size_t> choose(_habits.begin(), _habits.end());
    (this->*_acts[choose(_random)])();
    // What commands refuse with a failed check, as they shall.
    static constexpr char Pointer[] = "ON POINTER ", True[] = "BOOL IS FALSE";
    // clang-format off
    static constexpr struct {
      // The file is compared by its end, since a check may give a longer path; kind and text have
      // to be equal. An empty one stands for an empty one and not for anything.
      const char *file, *kind, *text;
    } Refusals[] = {
        {"ZolQelAnnotPositionMng_Leader.cpp", True, ""},                    // the start of a leader is slid along its own direction
        {"ZolDimAgentExt_Texts.cpp", True, ""},                             // a second text of a dimension is to be edited beside the first
        {"ZolQelInsertPictureAdapter.cpp", True, ""},                       // a picture is inserted without a file
        {"ZolQelPictureCropCmd.cpp", True, ""},                             // several pictures are selected to be cropped
        {"ZolQelInstantiateTemplateCmd.cpp", True, ""},                     // a component is to be placed in a locked view
        {"ZolQelActivateSheetCmd.cpp", "", "Invalid content of the CSO"},   // not one sheet alone is selected to become the current one
        {"ZolQeuGoToDetailCmd.cpp", Pointer, ""},                           // the detail of an instance lies in another drawing
        {"ZolQelLabelCreationCmd.cpp", True, ""},                           // a label is created on a sheet that is not for details
        {"ZolQelReplaceLabelContentCmd.cpp", True, ""},                     // a label is to show the component in which it stands
        {"ZolDrwLinkViewCmd.cpp", True, ""},                                // a view is to be linked that is, or unlinked that is not
        {"ZolQelUpdateAnnotCmd.cpp", True, ""},                             // annotations of a 2D layout are to be updated
        {"ZolQelAddViewNameTextCmd.cpp", True, ""},                         // a locked view is to get its name text
        {"ZolQelClipViewUnclipCmd.cpp", Pointer, ""},                       // something without a clipping is to be shown whole
    };
    // clang-format on
    const std::vector<ZolFailedCheck> checks = ZolCheckLog::All();
    // The loop goes over a copy, so the log may change meanwhile. A refusal that has happened
    // twice is expected twice.
    for (const ZolFailedCheck& check : checks)
      for (const auto& [file, kind, text] : Refusals)
        if (check.file.ends_with(file) && check.kind == kind && check.text == text)
          ZolCheckLog::Expect(kind, text);
    if (_mayDoNothing) ZolCheckLog::Expect("", "Invalid return code");
    ExpectPrompt();
  }
  /** A command that waits for the user says for what. */
  static void ExpectPrompt()
  {
    // No command, or one that has no states, gives null here and is passed over.
    const auto* const command = dynamic_cast<const ZolStateCommand*>(ZolEngine::GetActiveCommand());
    const ZolDialogState* const state = command ? command->GetCurrentState() : nullptr;
    if (state && ZolEngine::GetPrompt().IsEmpty())
      ADD_FAILURE() << command->GetName() << " says nothing in " << state->GetResourceID();
  }
  void EndEverything()
  {
    // One Escape may end only a part of what is open, so it is repeated. The limit keeps a command
    // that cannot be left from hanging the test; the caller checks that none is active.
    for (int i = 0; i < 9 && ZolEngine::GetActiveCommand(); ++i) ZolEngine::Escape();
    ZolViewerDriver::SetModifiers(0);
    // To the first drawing, whose picture was taken at the start.
    GoTo(1);
    ZolViewerDriver::SetZoom(4);  // some commands change it, and points are as large as on the screen
    // Far outside the places that Somewhere makes up, so that nothing is meant to be hit and the
    // selection becomes empty.
    ZolViewerDriver::Click(ZolMathPoint2D(-300, -300));
    // Some dialogs belong to no command.
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      ZolDlgDriver::CloseWindow(dynamic_cast<ZolDlgWindow*>(window));
  }

  // A multiset, because the same thing drawn twice has to differ from the same thing drawn once.
  typedef std::multiset<std::string> Picture;
  /** What is drawn of the model, in any order. */
  static Picture Look()
  {
    Picture look;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      // What lies over the model, handles, and what belongs to no object come and go with commands
      // and are left out.
      if (record.overlay || record.handle != "" || !record.object) continue;
      EXPECT_FALSE(record.object->IsNull()) << "a deleted " << record.object->IsA() << " is shown";
      std::ostringstream out;
      out << record.object->IsA() << ' ' << record.text.ToUtf8() << ' ' << record.rgba << record.pickable
          << record.visible << " size " << std::lround(record.size * 1000);
      // Places are rounded to thousandths, so that the small errors of computing something anew do
      // not count as a change: 12.3456 becomes 12346.
      for (const auto& contour : record.contours)
        for (const ZolMathPoint2D& point : contour)
          out << ' ' << std::lround(point.GetX() * 1000) << ',' << std::lround(point.GetY() * 1000);
      look.insert(out.str());
    }
    return look;
  }

  static void ExpectLook(const Picture& expected, const char* when)
  {
    const Picture look = Look();
    if (look == expected) return;
    const auto list = [when](const char* what, const Picture& of, const Picture& without) {
      Picture only;
      // Both sets are sorted, which this algorithm needs, and it respects numbers: of three equal
      // lines against two, one is reported.
      std::set_difference(of.begin(), of.end(), without.begin(), without.end(),
                          std::inserter(only, only.end()));
      for (const std::string& line : only) ADD_FAILURE() << when << what << line;
    };
    // Once in each direction, for what is missing and for what is too much.
    list(" there is no ", expected, look);
    list(" there is a ", look, expected);
  }
  /** Counts the steps. Each has changed something, under a title that the user understands. */
  static int UndoAll()
  {
    for (int steps = 0;; ++steps) {
      ZolListValZolUnicodeString titles, left;
      // The titles are read before the undo, because afterwards the step in question is no longer
      // among them.
      ZolEngine::GetUndoTitles(titles);
      const unsigned changes = ZolJournal::GetChangeCount();
      // The only way out: nothing is left to undo. The count goes to the caller, who redoes as
      // many steps.
      if (!ZolEngine::Undo()) return steps;
      ZolEngine::GetUndoTitles(left);
      if (titles.Size() == left.Size()) continue;  // what was open, without a step
      // The list counts from 1 and the first title is that of the step just undone.
      const std::string title = titles[1].ToUtf8();
      // A command that creates an undo step without changing anything is found here, since the
      // user would press undo and see nothing happen.
      EXPECT_NE(changes, ZolJournal::GetChangeCount()) << title << " has changed nothing";
      // A title that begins like the names in the program is taken for an internal name that has
      // not been translated.
      EXPECT_FALSE(title.empty() || title.starts_with("Zol")) << title << " says nothing to the user";
    }
  }
  /** Drawn anew, everything looks the same. */
  static void ExpectCurrentPicture()
  {
    const Picture shown = Look();
    {
      // The turn ends with this block, before the picture is looked at again.
      const ZolEngine::Turn turn;
      const ZolPathElement root = ZolFrmEditor::GetCurrentEditor()->GetRootPath();
      DrawAnew(*ZolSysDynamicCast<ZolFeatureObject>(root.GetLeafElement()));
    }
    ExpectLook(shown, "drawn anew");
  }

  // One act per line, in order. The last line is the act after which a failing session has
  // stopped.
  std::string acts;

  static void DrawAnew(ZolFeatureObject& feature)
  {
    // A feature without a visualization of its own is passed over, but its children are still
    // visited.
    if (const ZolIVisu_var visu = ZolVisManager::FindVisu(&feature, ZolI2DGeoVisu::ClassId()))
      ZolVisManager::GetVisManager()->Refresh(*visu, ZolModify(&feature));
    for (int i = 1; i <= feature.GetChildCount(); ++i) DrawAnew(*feature.GetChild(i));
  }

  // Sets the current view as well, in which all the helpers below draw. Which content it gets
  // depends on the session number, apart from a few random pieces.
  void Fill(const ZolIView_var& filled)
  {
    view = filled;
    if (GetParam() % 5 == 3) ZolIDftReframeAreaDefinition_var(view)->SetArea({-30, -25}, 60, 50);
    // Sessions 2, 6, 10 and so on get geometry and dimensions instead of the annotations below.
    if (GetParam() % 4 == 2) return AddGeometry();
    const ZolBaseUnknown_var edge = AddEdge(ZolPlaneLine({-10, 15}, {20, 15}));
    ZolKnowledgeData::Attach(edge)->SetType(_part);
    const ZolIDrwText_var mass = AddText(0, 0, "Alpha");
    AddLeader(mass, {-15, -8}, 8);
    ShowMass(mass);
    // The second text hangs on the edge, so moving or deleting the edge later changes it too.
    AddLeader(AddText(10, 10, "Bolt M6\nbolt M8"), {5, 15}, 0)
        ->CreateAssociativePosition(edge, nullptr, ZolAssProjectingMode(0));
    ZolIDrwTable_var table;
    ZolIAnnBaseFactory_var(view)->CreateTable({0, -12}, 2, 2, 8, 15, table);
    ShowMass(ZolGetCellText(table, 1, 2));
    // The places reach from -20 to 39 and from -30 to 29, so some pieces lie on others.
    for (int i = 0; i < 3; ++i) AddAny({Below(60) - 20.0, Below(60) - 30.0});
  }
  /** Of the part that the user links to the text. */
  void ShowMass(const ZolIDrwText_var& text)
  {
    const ZolIDrwSubString_var subString = text;
    // The current substring says where the link goes and so has to be set before the link is
    // inserted. It is reset afterwards.
    subString->SetCurrentSubstring(0, 0, 1);
    subString->InsertLinkTemplate(_part, "Mass", 3);
    subString->Reset();
  }
  /** Of the part that the view shows. */
  ZolBaseUnknown_var AddEdge(const ZolPlaneCurve& curve)
  {
    return ZolDrawingDriver::AddGeneratedItem(view, &curve, {});
  }
  /** To be measured and filled. */
  void AddGeometry()
  {
    // From -40 to 39 across and from -30 to 29 upwards, in whole numbers.
    const auto getPlace = [this] { return ZolMathPoint2D(Below(80) - 40.0, Below(60) - 30.0); };
    std::vector<ZolBaseUnknown_var> upright, circles;
    for (const double x : {0, 10, 25}) upright.push_back(AddEdge(ZolPlaneLine({x, -20}, {x, 20})));
    for (const double y : {-15, 15}) AddEdge(ZolPlaneLine({-5, y}, {30, y}));
    // Two triangles that are 8 wide and begin only 5 apart, so they overlap.
    for (const double x : {-30, -25})
      ZolTake(ZolIDrwDressUpFactory_var(view)->CreateAreaFill({{x, 0}, {x + 8, 0}, {x + 4, 9}}, nullptr));
    for (int i = 0; i < 5; ++i) AddLine(view, getPlace(), getPlace());
    const ZolIDrwDressUpFactory_var lines = view;
    for (const double radius : {3, 4, 5}) {
      const ZolMathPoint2D place = getPlace();
      const double center[] = {place.GetX(), place.GetY()};
      // The circle before this one, or null for the first. It is read before the new circle joins
      // the list; later the last one in the list would be the circle itself.
      const ZolBaseUnknown_var circle = AddEdge(ZolPlaneEllipse(place, {radius, 0}, 1, 0, 2 * ZolPI)),
                               former = circles.empty() ? nullptr : circles.back();
      ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(center));
      ZolTake(lines->CreateCenterLine(circle, former));
      // An axis line needs two circles, so there is none at the first.
      if (former) ZolTake(lines->CreateAxisLine(former, circle));
      Measure(*ZolSysDynamicCast<ZolFeatureObject>(view), ZolDrwDimRadiusCenter, {circle});
      circles.push_back(circle);
    }
    MeasureDistances(upright);
    MeasureDistances(circles);
  }
  /** In a system. */
  void MeasureDistances(const std::vector<ZolBaseUnknown_var>& elements)
  {
    // One of three types. This relies on them following each other in the enumeration, beginning
    // with the chained one.
    const int type = ZolDimensionSystemObject::Chained + Below(3);
    const auto system = ZolTake(new ZolDimensionSystemObject(ZolDimensionSystemObject::Type(type)));
    ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(system);
    // Pairs begin at the second element, in a chain with the one before it and otherwise with the
    // first. The upright lines at 0, 10 and 25 give 10 and 15 in a chain, and 10 and 25 otherwise.
    // Fewer than two elements give an empty system.
    for (std::size_t i = 1; i < elements.size(); ++i)
      Measure(*system, ZolDrwDimDistance, {elements[system->IsChained() ? i - 1 : 0], elements[i]});
    const ZolMathPoint2D line(0, 25);
    // Called when the system has all its dimensions, so that the line through the given point
    // applies to each of them.
    system->LineUp(&line);
  }
  static void Measure(ZolFeatureObject& holder, ZolDrwDimType type,
                      const std::vector<ZolBaseUnknown_var>& elements)
  {
    ZolDimensionRecord record;
    record.type = type;
    for (const ZolBaseUnknown_var& element : elements) record.elements.push_back({element.GetObject(), {}});
    // Where no dimension comes out for these elements, the holder stays as it is.
    if (const auto dimension = ZolCreateDimension(record)) holder.AddChild(dimension);
  }
  /** Of what is less common. */
  void AddAny(const ZolMathPoint2D& at)
  {
    // For objects that are made directly: they still need a place and have to be put into the
    // view. The other cases leave this to the factories and helpers that they call.
    const auto add = [&](auto* made) {
      const auto annotation = ZolTake(made);
      annotation->SetPosition(at.GetX(), at.GetY());
      ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(annotation);
    };
    const ZolIDftAnnotationFactory_var symbols = view;
    const ZolMathPoint2D other = at + ZolMathVector2D(20, 5);
    ZolBaseUnknown_var made;
    ZolIDrwLeader_var leader;
    // The numbers 0 to 11 are drawn and the last goes to the default. A new case needs a higher
    // bound here, or the default is never reached.
    switch (Below(12)) {
      case 0: return add(new ZolBalloonObject("7"));
      case 1: return add(new ZolDatumFeatureObject("A"));
      case 2: return add(new ZolDatumTargetObject);
      case 3: symbols->CreateGDT(-1, at.GetX(), at.GetY(), other.GetX(), other.GetY(), leader, made); return;
      case 4: symbols->CreateWelding(at.GetX(), at.GetY(), made, 0, nullptr, nullptr); return;
      case 5: symbols->CreateRoughness(at.GetX(), at.GetY(), made); return;
      case 6: ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {at, other}); return;
      case 7: AddCallout(at, other); return;
      case 8: ZolIAnnBaseFactory_var(view)->CreateArrow(at, other, 1, 1, nullptr, nullptr, made); return;
      case 9: AddPicture(at); return;
      case 10: AddDitto(at); return;
      default: ZolIAnnBaseFactory_var(view)->Create2DSymbol(_detail, at, made); return;
    }
  }

  void AddDitto(const ZolMathPoint2D& at)
  {
    // A quarter turn, so that the detail is also shown turned.
    const double place[] = {0, 1, -1, 0, at.GetX(), at.GetY()};
    ZolDrawingDriver::AddDitto(view, _detail, place);
  }
  /** Mostly it produces one of the views. */
  void AddCallout(const ZolMathPoint2D& from, const ZolMathPoint2D& to)
  {
    ZolListValZolISpecObject_var views;
    sheet->GetViews(views);
    // Three times in four a view of the sheet is produced, otherwise none. Lists of the
    // application count from 1, hence the 1 added to the random number.
    ZolBaseUnknown* const produced = Below(4) ? views[1 + Below(views.Size())]->GetImpl() : nullptr;
    ZolDrawingDriver::AddCallout(view, Below(4), from, to, produced);
  }

  void AddPicture(const ZolMathPoint2D& at)
  {
    // Three bytes for each of the 60 by 30 pixels, all zero.
    const std::vector<unsigned char> pixels(60 * 30 * 3);
    ZolBaseUnknown_var picture;
    ZolIDrwPictureFactory_var(view)->CreatePixelPicture(
        ZolTake(ZolPixelImage::CreateFromPixels(pixels.data(), 60, 30)), at.GetX(), at.GetY(), picture);
  }

  // From 0 to count - 1, and 0 for a count of 0, where nothing is drawn from the generator. All
  // chance in a session comes through here or from the choice in Act.
  int Below(std::size_t count) { return count ? static_cast<int>(_random() % count) : 0; }
  template <class List>
  auto& Any(List& list)
  {
    // The list must not be empty, so callers look first. It has to count from 0; for lists that
    // count from 1 the index is made by hand.
    return list[Below(std::size(list))];
  }
  void Note(const std::string& act)
  {
    acts += act + "\n";
    // Written out at once, so that the last act can be read even when the program crashes in it.
    if (s_isWatched) std::cout << act << std::endl;
  }

  // ---- the mouse

  /** Mostly on something that is drawn, or on a handle. */
  ZolMathPoint2D Somewhere(const char* why)
  {
    // The fallback when nothing better is found: anywhere from -100 to 99 and from -75 to 74.
    ZolMathPoint2D place(Below(200) - 100, Below(150) - 75);
    const auto handles = ZolViewerDriver::Handles();
    const auto records = ZolViewerDriver::Records();
    const int kind = Below(10);
    // About three times in ten a handle and six times in ten something drawn. Without handles the
    // first share goes to what is drawn as well.
    if (kind < 3 && !handles.empty()) {
      place = Any(handles).axis.GetOrigin();
    } else if (kind < 9 && !records.empty()) {
      const ZolDrawRecord& record = Any(records);
      if (!record.overlay && !record.contours.empty() && !record.GetPoints().empty()) {
        place = Any(record.GetPoints());
        // Half way to another of its points is often on the line and not at its end: from (0, 0)
        // towards (10, 0) it is (5, 0). Shapes with few points are treated so each time, the
        // others half the time. If the same point is drawn twice, the place stays.
        if (record.GetPoints().size() < 6 || Below(2)) place += (Any(record.GetPoints()) - place) * 0.5;
      }
    }
    Note(why + testing::PrintToString(place));
    return place;
  }

  void Click()
  {
    // One click in six is made with the Control key, which is let go afterwards so that later acts
    // do not inherit it.
    if (!Below(6)) ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
    ZolViewerDriver::Click(Somewhere("click "));
    ZolViewerDriver::SetModifiers(0);
  }
  void DoubleClick() { ZolViewerDriver::DoubleClick(Somewhere("double-click ")); }
  void DragSomething()
  {
    const ZolMathPoint2D from = Somewhere("drag from "), to = Somewhere("to ");
    ZolViewerDriver::MoveTo(from);
    ZolViewerDriver::Press();
    // The mouse goes there in three steps, as a real one would, and the last one is exactly the
    // target.
    for (const double part : {0.3, 0.6, 1.0}) ZolViewerDriver::MoveTo(from + (to - from) * part);
    // Sometimes he undoes while the button is still down, which takes away what the drag may be
    // working on.
    if (!Below(9)) Undo();
    ZolViewerDriver::Release();
  }
  void DragHandle()
  {
    const auto handles = ZolViewerDriver::Handles();
    // Without a handle nothing has been done, so nothing is noted.
    if (handles.empty()) return;
    const ZolString name = Any(handles).name;
    Note(std::string("drag handle ") + name.Text());
    ZolViewerDriver::DragHandle(name, ZolMathVector2D(Below(40) - 20, Below(40) - 20));
  }
  void UseMenu()
  {
    ZolDialog* const menu = ZolViewerDriver::RightClick(Somewhere("menu at "));
    // The right click has happened all the same, and may have selected something.
    if (!menu || !menu->GetChildCount()) return;
    ZolDialog* const item = menu->GetChildFromChildNumber(Below(menu->GetChildCount()));
    Note(item->GetName().Text());
    ZolDlgDriver::Press(item);
  }

  // ---- panels

  void Type()
  {
    // The panel comes before the dialog: if it has an editor, the dialogs are not looked at.
    ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("TextEditPanel");
    if (ZolVidWidget* const editor = ZolVidDriver::Find(panel, "Editor")) {
      Note("type in the panel");
      const ZolVidKey keys[] = {ZolVidKeyLeft, ZolVidKeyRight, ZolVidKeyBackspace, ZolVidKeyDelete};
      // Up to three keys, half of them with Shift, so that the word may go into the middle of the
      // text or replace a part of it.
      for (int i = Below(4); i--;) ZolVidDriver::Key(editor, Any(keys), Below(2) ? ZolVidShift : 0);
      ZolVidDriver::Type(editor, "bolt");
      return;
    }
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const field = dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(window, "EnterField"))) {
        Note("type");
        // One time in four the text is made empty.
        ZolDlgDriver::Type(field, Below(4) ? "bolt" : "");
        return;
      }
  }
  /** Any widget, or a button of the dialog itself. A widget refuses what it is not made for. */
  void UseDialog()
  {
    const std::vector<ZolDialog*> windows = ZolDlgDriver::Windows();
    if (windows.empty()) return;
    ZolDialog* const window = Any(windows);
    const char* const picture = Below(2) ? "I_QelPackagePicker.png" : "LightBlueCircle.svg";
    // A window that takes no file refuses, and he goes on to do something else with it.
    if (Below(2) && ZolDlgDriver::ChooseFile(window, ZolGetImagePathName(picture)))
      return Note(std::string("choose ") + picture);
    if (auto* const dialog = dynamic_cast<ZolDlgDialog*>(window); dialog && Below(2)) {
      constexpr bool (*buttons[])(ZolDlgDialog*) = {&ZolDlgDriver::PressOK, &ZolDlgDriver::PressApply,
                                                    &ZolDlgDriver::PressCancel, &ZolDlgDriver::PressClose};
      const int button = Below(std::size(buttons));
      Note(std::string("button ") + std::to_string(button) + " of " + window->GetName().Text());
      buttons[button](dialog);
      return;
    }
    std::vector<ZolDialog*> widgets{window};
    // The list grows while it is gone through, until all descendants are in it. An index is used
    // because growing would make iterators invalid.
    for (std::size_t i = 0; i < widgets.size(); ++i)
      for (int child = 0; child < widgets[i]->GetChildCount(); ++child)
        widgets.push_back(widgets[i]->GetChildFromChildNumber(child));
    ZolDialog* const widget = Any(widgets);
    Note(std::string("use ") + widget->GetName().Text() + " of " + window->GetName().Text());
    // Fields get a number and spinners a value from -5 to 44, which may lie outside their range.
    // Anything else is pressed and, if it refuses that, has one of its first four entries chosen.
    if (auto* const field = dynamic_cast<ZolDlgEditor*>(widget))
      ZolDlgDriver::Type(field, "7");
    else if (auto* const spinner = dynamic_cast<ZolDlgSpinner*>(widget))
      ZolDlgDriver::SpinShown(spinner, Below(50) - 5);
    else
      ZolDlgDriver::Press(widget) || ZolDlgDriver::Choose(widget, Below(4));
  }
  void UsePanel()
  {
    const std::vector<ZolVidFraWindow*> windows = ZolVidDriver::GetVisibleWindows();
    if (windows.empty()) return;
    std::vector<ZolVidWidget*> widgets{Any(windows)};
    for (std::size_t i = 0; i < widgets.size(); ++i)
      widgets.insert(widgets.end(), widgets[i]->GetContent().begin(), widgets[i]->GetContent().end());
    ZolVidWidget* const widget = Any(widgets);
    Note(std::string("use ") + widget->GetName().Text() + " of " + widgets[0]->GetName().Text());
    // Tried in turn until the widget accepts one. Later numbers are drawn only when they are
    // needed, so what a widget accepts also decides how the session goes on.
    ZolVidDriver::Pick(widget, Below(17)) || ZolVidDriver::PickRow(widget, Below(4)) ||
        ZolVidDriver::Type(widget, Below(2) ? "bolt" : "7") || ZolVidDriver::Click(widget);
  }

  // ---- commands

  void StartCommand()
  {
    // One start in four is a dimension command in some mode. This comes before the favourite, so
    // it also happens when one is set.
    if (!Below(4)) return StartDimension();
    const char* const favourite = std::getenv("COMMAND");
    // The favourite gets three of four of the remaining starts, the others go to any command that
    // has a header.
    const ZolString id =
        favourite && Below(4) ? ZolString(favourite) : Any(ZolCommandHeader::GetAll())->GetID();
    const bool isRepeated = !Below(4);
    Note(std::string("start ") + id.Text() + (isRepeated ? " repeated" : ""));
    // They say when they change nothing.
    _mayDoNothing = id == "LinkView" || id == "UnlinkView" || id == "ZolQelInstantiateTemplateCmd";
    isRepeated ? ZolCommandHeader::StartRepeated(id) : ZolCommandHeader::StartCommand(id);
  }
  void StartDimension()
  {
    static constexpr const char* Commands[] = {"ZolDrwQuickDimCmd", "ZolDrwLengthDistanceDimCmd",
                                               "ZolDrwAngleDimCmd", "ZolDrwRadiusDimCmd",
                                               "ZolDrwDiameterDimCmd"};
    static constexpr ZolDrwDimMode Modes[] = {ZolDrwDimModeSingle, ZolDrwDimModeChained,
                                              ZolDrwDimModeCumulated, ZolDrwDimModeStacked};
    const char* const command = Any(Commands);
    ZolDrwDimMode mode = Any(Modes);
    Note(std::string("start ") + command + " in mode " + std::to_string(mode));
    ZolEngine::Start(command, &mode);
  }
  void UsePalette()
  {
    static constexpr const char* Items[] = {"_RefElem",
                                            "_RefHoriz",
                                            "_RefVert",
                                            "_RefAuto",
                                            "_RefUser",
                                            "DirectionParallel",
                                            "DirectionPerpendicular",
                                            "DirectionAngle",
                                            "IntersectionAgentResource",
                                            "_formatLxA",
                                            "_formatL",
                                            "_repRadius",
                                            "Circular",
                                            "Polygonal"};
    const char* const item = Any(Items);
    // Most of these buttons are not there at a given moment. Only a press that has hit something
    // is noted.
    if (ZolEngine::PressPalette(item)) Note(std::string("press ") + item);
  }
  /** One beside an object. */
  void UseBar()
  {
    const std::vector<ZolBarView*>& bars = ZolBarView::GetLivingBars();
    ZolBarView* const bar = bars.empty() ? nullptr : Any(bars);
    // A bar may be alive without being shown, and then the user could not press it.
    const auto* const model =
        bar && bar->IsVisible() ? ZolSysDynamicCast<ZolQelBarViewModel>(bar->GetModel()) : nullptr;
    if (!model) return;
    const auto* const group = ZolSysDynamicCast<ZolQelBarViewGroup>(model->GetBarViewComponents()[1]);
    const auto* const item =
        group ? ZolSysDynamicCast<ZolQelBarViewItem>(group->GetItems()[1 + Below(group->GetItems().Size())])
              : nullptr;
    if (!item) return;
    Note(std::string("press ") + item->GetOptionName().Text());
    ZolDlgDriver::PressBar(bar, item->GetOptionName());
  }
  /** Some commands let him go to another sheet. */
  void UseTree()
  {
    const ZolIDrawing_var root = ZolFrmEditor::GetCurrentEditor()->GetRootPath().GetLeafElement();
    ZolListValZolISpecObject_var sheets;
    // If the editor shows something other than a drawing, the root is null, the list stays empty
    // and nothing is done.
    if (root) root->GetSheets(sheets);
    if (!sheets.Size()) return;
    if (Below(2)) {
      const ZolISheet_var current = root->GetCurrentSheet();
      ZolListValZolISpecObject_var views;
      current->GetViews(views);
      const ZolISpecObject_var picked = views[1 + Below(views.Size())];
      Note("select a view");
      // A running command receives the view as a pick. Without one the view becomes the selection,
      // which is emptied first so that it is the only one in it.
      if (ZolEngine::GetActiveCommand()) {
        ZolEngine::PickInTree(MakePath({root, current, picked}), 1);
      } else {
        const ZolEngine::Turn turn;
        ZolSktEditorToolbox::EmptySO();
        ZolSktEditorToolbox::PutElemInSO(picked, ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
      }
      return;
    }
    Note("go to a sheet");
    ZolEngine::PickInTree(MakePath({root, sheets[1 + Below(sheets.Size())]}), 2);
  }
  void Undo() { Note("undo"), ZolEngine::Undo(); }
  void Redo() { Note("redo"), ZolEngine::Redo(); }
  void Escape() { Note("escape"), ZolEngine::Escape(); }
  void Wait() { Note("wait"), ZolViewerDriver::Advance(Below(4)); }

  // ---- what changes under them

  static const ZolList<ZolFrmWindow*>& GetWindows()
  {
    return ZolFrmLayout::GetCurrentLayout()->GetWindowList();
  }
  static void GoTo(int window)
  {
    const ZolEngine::Turn turn;
    ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(GetWindows()[window]);
  }
  /** A second drawing is opened, left, found again and closed. */
  void UseWindows()
  {
    // There are at most two windows. With one, a second drawing is opened; with two, he changes
    // between them two times in three, and otherwise closes the last.
    const int count = GetWindows().Size();
    Note("use windows " + std::to_string(count));
    if (count == 1) {
      const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing(Below(2));
      // This makes a view of the new drawing the current one. Only Fill and its helpers use that,
      // and Fill sets it again the next time.
      Fill(ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {0, 0}));
    } else if (Below(3)) {
      GoTo(1 + Below(count));
    } else {
      const ZolEngine::Turn turn;
      // Always the last window, so the first drawing, which the pictures are taken of, stays open.
      GetWindows()[count]->RequestDelayedDestruction();
    }
  }
  /** By the application's tabs. */
  void ShowSheet()
  {
    const ZolIDrawing_var root = ZolFrmEditor::GetCurrentEditor()->GetRootPath().GetLeafElement();
    ZolListValZolISpecObject_var sheets;
    if (root) root->GetSheets(sheets);
    if (!sheets.Size()) return;
    Note("tab of a sheet");
    const ZolEngine::Turn turn;
    root->SetCurrentSheet(ZolISheet_var(sheets[1 + Below(sheets.Size())]));
  }
  /** Of a view that he sees, or of the whole sheet. */
  void ChangeLock()
  {
    const ZolIDrawing_var root = ZolFrmEditor::GetCurrentEditor()->GetRootPath().GetLeafElement();
    const ZolISheet_var shown = root ? root->GetCurrentSheet() : nullptr;
    if (!shown) return;
    ZolListValZolISpecObject_var views;
    shown->GetViews(views);
    // Unlocking is twice as likely as locking, or soon nothing could be changed any more.
    const bool locks = Below(3) == 0;
    // 0 is the sheet, and 1 up to the number of views is a view, which fits a list that counts
    // from 1.
    const int which = Below(views.Size() + 1);
    Note((locks ? "lock " : "unlock ") + (which ? "view " + std::to_string(which) : "the sheet"));
    const ZolEngine::Turn turn;
    if (which)
      ZolDrawingDriver::SetViewState(ZolIView_var(views[which]), locks, 1, 0);
    else
      ZolDrawingDriver::SetSheetLocked(shown, locks);
  }
  void ChangeSetting()
  {
    const std::vector<ZolString> keys = ZolRepositories::GetShippedChoices("DraftingOptions");
    const ZolString key = Any(keys);
    const int value = Below(2) + (key == "CoordDimType2D3D");  // which has no 0
    Note(std::string(key.Text()) + " = " + std::to_string(value));
    SetOption(key, value);
  }
  /** Annotations hang on it. */
  void MoveLine()
  {
    const ZolEngine::Turn turn;
    const auto sketch =
        ZolQeuEditorToolbox::GetActiveWorkingView<ZolISketch>(ZolFrmEditor::GetCurrentEditor());
    ZolListValZolBaseUnknown_var lines;
    if (sketch) sketch->ListGeometry(IDMLine2D::ClassId(), lines);
    // He leaves before an undo step is created. A step that changes nothing would be reported by
    // UndoAll.
    if (!lines.Size()) return;
    Note("move a line");
    auto* const line = ZolSysDynamicCast<ZolSketchCurve>(lines[1 + Below(lines.Size())]);
    // The direction goes from 1 to 20 across and from -10 to 9 upwards. The first is never 0, so
    // the line always has a direction.
    const double from[] = {Below(30) - 15.0, Below(30) - 15.0}, along[] = {Below(20) + 1.0, Below(20) - 10.0};
    ZolUndoCommand::Create("Geometry");
    line->SetLineData(from, along);
    line->UpdateState();
  }
  /** Below the drawing: some edges move, come to lie on others, shrink to nothing or go, and the application updates the
   * view. */
  void ChangePart()
  {
    auto* const shown = ZolSysDynamicCast<ZolFeatureObject>(
        ZolQeuEditorToolbox::GetActiveWorkingView<ZolISketch>(ZolFrmEditor::GetCurrentEditor()));
    // The edges are held by counted references, because one of them may be deleted while the loop
    // still uses the list.
    std::vector<ZolVar<ZolGeneratedCurve>> edges;
    // The edges are asked for by number until there is none; without a view the loop ends at once.
    for (int i = 1; auto* const edge = shown ? shown->FindChild<ZolGeneratedCurve>(i) : nullptr; ++i)
      edges.push_back(edge);
    if (edges.empty()) return;
    Note("change the part");
    const ZolEngine::Turn turn;
    ZolUndoCommand::Create("Update");
    // The part changes whether or not the view is locked, so the lock is passed over for this.
    ZolJournal::ChangeEvenLocked([&] {
      for (const ZolVar<ZolGeneratedCurve>& edge : edges) {
        const double x = Below(20) - 10.0, y = Below(20) - 10.0, small = 1e-6;
        // Only 4 of the 9 numbers do something, so more than half of the edges usually stay as
        // they are.
        switch (Below(9)) {
          case 0: edge->Transform({1, 0, 0, 1, x, y}); break;
          case 1: edge->Transform({small, 0, 0, small, x, y}); break;
          case 2:
            // The edge takes the curve of another, but only if both are ellipses or neither is. It
            // may also meet itself, and then nothing changes.
            if (const ZolGeneratedCurve& other = *Any(edges); !other.GetEllipse() == !edge->GetEllipse())
              edge->SetCurve(other.GetCurve().Clone());
            break;
          case 3: edge->Delete(); break;
        }
      }
      // When all edges are done, so that a dimension between two of them does not see one new and
      // one old. The number of children is read again each time, since an update may change it.
      for (int i = 1; i <= shown->GetChildCount(); ++i) shown->GetChild(i)->UpdateState();
    });
  }
  /** In the properties of an annotation that he sees, or in the toolbar. */
  void ChangeText()
  {
    const auto paths = ZolViewerDriver::PickedPaths(Somewhere("change the text at "));
    const ZolIDrwTextProperties_var text = paths.empty() ? nullptr : Any(paths)->GetLeafElement();
    const double size = 1 + Below(9);
    const int frame = Below(4);
    // Sizes go from 1 to 9 and frames from 0 to 3. The values are copied into the function, so it
    // does the same to one text here and to whatever the toolbar applies it to.
    const auto change = [=](ZolIDrwTextProperties& properties) {
      properties.SetFontSize(size);
      properties.SetFrameType(frame);
    };
    const ZolEngine::Turn turn;
    ZolUndoCommand::Create("Properties");
    // With no text at that place the change goes through the toolbar.
    if (!text) return ZolPropertiesToolbar::Find()->Choose(change);
    change(*text);
    text->Refresh(0);
  }
  /** Something that is seen, also when a command works on it. */
  void Delete()
  {
    const auto paths = ZolViewerDriver::PickedPaths(Somewhere("delete at "));
    if (paths.empty()) return;
    const ZolBaseUnknown_var element = Any(paths)->GetLeafElement();
    // The path may end in something that is no feature, or in an object that was deleted and is
    // still drawn. Both are left alone, before an undo step is created.
    if (!ZolSysDynamicCast<ZolFeatureObject>(element) || element->IsNull()) return;
    Note(element->IsA());
    const ZolEngine::Turn turn;
    ZolUndoCommand::Create("Delete");
    ZolDftModelToolbox::DeleteSpec(element);
  }

  // Seeded once with the session number and never again, so each number drawn shifts all that
  // follow.
  std::mt19937 _random;
  ZolIView_var _detail;
  // Made before the body of the constructor runs, which already adds its attribute and links texts
  // to it.
  const ZolVar<ZolKnowledgeType> _part = ZolKnowledgeType::Add("Part");
  std::vector<void (RandomUserTest::*)()> _acts;
  // Has the same length and order as the acts: the index that is drawn from it is used for both.
  std::vector<double> _habits;  // how often he does each
  bool _mayDoNothing = false;   // the command that he has just started may say so
};

TEST_P(RandomUserTest, LeavesNothingBehindAndCanUndoAndRedoEverything)
{
  const Picture start = Look();
  // It stops at the first failure, because later acts would only blur what caused it.
  for (int i = 0; i < 60 && !HasFailure() && !ZolCheckLog::Count(); ++i) {
    Act();
    // Drawing everything anew is done after each tenth act only. A difference means that an act
    // has changed the model without the picture following.
    if (i % 10 == 9) ExpectCurrentPicture();
  }
  EndEverything();
  // When all is ended there is no command, no handle, no highlighting and no panel left.
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetISO()->GetSize());
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
  // Commands keep what follows the mouse from being picked.
  for (const ZolDrawRecord& record : ZolViewerDriver::Records())
    EXPECT_TRUE(record.pickable || !record.visible || record.overlay) << record.object->IsA();

  // Taken after the end, so that only what is in the model counts and not what a command was just
  // showing.
  const Picture end = Look();
  // The number of undos has to be matched by as many redos, after which the picture must be the
  // one from before.
  int steps = UndoAll();
  ExpectLook(start, "at the beginning");
  while (steps--) EXPECT_TRUE(ZolEngine::Redo());
  ExpectLook(end, "at the end");
  EXPECT_EQ(0, ZolCheckLog::Count()) << ZolCheckLog::Text();
  // The acts are printed last, and only for a session that failed.
  if (HasFailure()) ADD_FAILURE() << acts;
}

/** The application's tabs lead him to another sheet while he works. */
TEST_P(RandomUserTest, SeesNothingOfACommandOnAnotherSheet)
{
  std::map<ZolBaseUnknown*, bool> hasHandles;  // a sheet, as he last saw it
  for (int i = 0; i < 60 && !HasFailure() && !ZolCheckLog::Count(); ++i) {
    Act();
    const ZolIDrawing_var root = ZolFrmEditor::GetCurrentEditor()->GetRootPath().GetLeafElement();
    // Recorded after each act for the sheet shown then, so the entry tells how that sheet was when
    // he last left it.
    if (root) hasHandles[root->GetCurrentSheet()->GetImpl()] = !ZolViewerDriver::Handles().empty();
    // He changes the sheet after each sixth act, ten times at most in a session.
    if (i % 6 != 5) continue;
    ZolListValZolISpecObject_var sheets;
    if (root) root->GetSheets(sheets);
    // Without a drawing the list is empty too, so the root is certain to be there from here on.
    if (sheets.Size() < 2) continue;
    const ZolISheet_var other = sheets[1 + Below(sheets.Size())];
    if (root->GetCurrentSheet() == other) continue;
    ZolCommand* const before = ZolEngine::GetActiveCommand();
    // He sees it in its own window.
    if (before && before->GetEditor() != ZolFrmEditor::GetCurrentEditor()) continue;
    ZolListPtrZolBaseUnknown commands;
    ZolEngine::GetRunningCommands(commands);
    std::string name = "no command";
    // The names are joined by commas, the first without one, and serve only the messages.
    for (ZolBaseUnknown* const command : commands)
      name = (command == commands[1] ? "" : name + ", ") + command->IsA();
    Note("tab of a sheet");
    ZolViewerDriver::MoveTo(ZolMathPoint2D(-300, -300));  // to the tabs, away from what shows its hot points
    {
      // The turn has to be over before the handles are looked at.
      const ZolEngine::Turn turn;
      root->SetCurrentSheet(other);
    }
    // A command that keeps him from leaving the sheet is named here.
    EXPECT_TRUE(root->GetCurrentSheet() == other) << name;
    // What was selected or edited there before has its handles again.
    if (hasHandles[other->GetImpl()]) continue;
    const auto selected = ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths();
    // Something on the other sheet is selected and rightly shows its handles.
    if (std::ranges::any_of(selected, [&](const auto& path) { return path->FindElement(other.GetObject()); }))
      continue;
    const ZolISO* const above = ZolFrmEditor::GetCurrentEditor()->GetISO();
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      // What lit up for a command stays until that goes on.
      if (commands.Size() > 1 && dynamic_cast<ZolDialogAgent*>(record.object)) continue;
      // Neither a handle nor anything highlighted may be seen, since both would come from the
      // sheet that he has left.
      if (!record.handle.IsEmpty() || (record.object && above->Holds(record.object)))
        ADD_FAILURE() << name << " shows " << record.handle << (record.object ? record.object->IsA() : "");
    }
  }
  EndEverything();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // The steps also have to survive the changes of sheet: all of them can be undone and redone.
  int steps = UndoAll();
  while (steps--) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(0, ZolCheckLog::Count()) << ZolCheckLog::Text();
  if (HasFailure()) ADD_FAILURE() << acts;
}

/** SESSIONS=5000 plays so many, SESSIONS=17-17 one of them again, and tells what happens. With COMMAND=Zol2DBaseTextCmd he
 * starts mostly that one. */
static auto GetSessions()
{
  unsigned first = 8, last = 0;
  const char* const wanted = std::getenv("SESSIONS");
  // A single number is read into the first variable and moved to the last: "5000" gives 1 to 5000.
  // Without the variable, or with text that is no number, the 8 stays and gives 1 to 8, which
  // covers each way of filling the drawing. Only "17-17" and the like fill both.
  if (!wanted || std::sscanf(wanted, "%u-%u", &first, &last) < 2) last = std::exchange(first, 1);
  // A session that is played alone is told as it goes on.
  s_isWatched = first == last;
  // The end of a range is not part of it, hence the 1.
  return testing::Range(first, last + 1);
}
// Each number is played by both tests, with the same habits and the same drawing at the start.
INSTANTIATE_TEST_SUITE_P(Sessions, RandomUserTest, GetSessions());
