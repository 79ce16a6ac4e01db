/*
 * Checks the command for new sheets: where the sheet is placed, what it takes over from the first
 * one, how it is named and how all this is undone. Create starts the command, Read and ReadNew
 * list the sheets with the current one in brackets, and GetField gives the name field of the
 * rename panel while that is open. Creating and renaming are separate undo steps. The last tests
 * use FirstSheetCmd, in which a test decides when the drawing is there and whether it has brought
 * a sheet along.
 */
#include <regex>
#include <tuple>

#include "SheetsTest.h"
#include "Zol2DViewer.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGetEnv.h"
#include "ZolIAlias.h"
#include "ZolIDftSheetFormat.h"
#include "ZolQelChangeSheetNameCmd.h"
#include "ZolQelCreateSheetCmd.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

/** The user starts the command for new sheets. */
class SheetCreationTest : public SheetsTest {
protected:
  // The type is as wide as a pointer, because Create passes the value itself as the argument of
  // the command, not an address.
  enum Kind : std::intptr_t { Design = 0, Detail = 1 };
  static void Create(Kind kind = Design)
  {
    ZolEngine::Start("ZolHostCreateSheetCmd", reinterpret_cast<void*>(kind));
  }
  /** New sheets as "new", whatever their number is. */
  std::string ReadNew() const { return std::regex_replace(Read(), std::regex("Sheet\\.\\d+"), "new"); }
  static int CountTexts(const ZolISheet_var& sheet)
  {
    ZolBaseUnknown_var background;
    sheet->GetBackgroundView(background);
    return ZolDrawingDriver::CountChildren(background, "DrwText");
  }
  static double GetWidth(const ZolISheet_var& sheet)
  {
    double width = 0, height = 0;
    ZolIDftSheetFormat_var(sheet)->GetSize(width, height);
    return width;
  }
  static ZolVidWidget* Find(const char* widget)
  {
    return ZolVidDriver::Find(ZolVidDriver::FindWindow("ChangeSheetNameDlg"), widget);
  }
};

TEST_F(SheetCreationTest, ASheetIsAddedAtTheEndOrBelowTheSelectedOneOfItsKind)
{
  const ZolISheet_var design = AddSheet("B"), detail = AddSheet("X", true), last = AddSheet("Y", true);
  // A selected sheet counts only if it is of the kind to be made. With A selected a design sheet
  // goes right below A, but with the detail sheet X selected it goes to the end.
  const struct {
    Kind kind;
    ZolISheet_var selected;
    const char* result;
  } cases[] = {{Design, nullptr, "A B X Y [new]"}, {Design, sheet, "A [new] B X Y"},
               {Design, detail, "A B X Y [new]"},  {Detail, nullptr, "A B X Y [new]"},
               {Detail, detail, "A B X [new] Y"},  {Detail, design, "A B X Y [new]"}};
  for (const auto& [kind, selected, result] : cases) {
    SCOPED_TRACE(result);
    Select({});
    if (selected) Select(selected);
    Create(kind);
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(GetField());
    EXPECT_EQ(result, ReadNew());
    unsigned char isDetail = 0;
    drawing->GetCurrentSheet()->IsDetailSheet(isDetail);
    EXPECT_EQ(kind == Detail, isDetail != 0);
    EXPECT_EQ("[New Sheet]", GetUndoTitles());
    EXPECT_TRUE(ZolEngine::Undo());
    // The undo also makes A current again.
    EXPECT_EQ("[A] B X Y", Read());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(result, ReadNew());
    // This leaves the same four sheets for the next case.
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(SheetCreationTest, ANewSheetLooksLikeTheFirstOne)
{
  ZolDrawingDriver::SetSheetFormat(sheet, 841, 594);
  ZolBaseUnknown_var background;
  sheet->GetBackgroundView(background);
  ZolIAnnBaseFactory_var(background)->CreateText(10, 10, "Title");
  // The values are the kind, the option and the expected number of texts. A design sheet gets the
  // title only with the option, a detail sheet not even then.
  for (const auto& [kind, copies, texts] : {std::tuple(Design, 1, 1), {Design, 0, 0}, {Detail, 1, 0}}) {
    SCOPED_TRACE(texts);
    SetOption("CopyFirstSheetBckg", copies);
    Create(kind);
    const ZolISheet_var created = drawing->GetCurrentSheet();
    // The format is taken over in every case, even where the background is not copied.
    EXPECT_EQ(841, GetWidth(created));
    EXPECT_EQ(texts, CountTexts(created));
    ZolListValZolISpecObject_var views;
    created->GetViews(views);
    // A detail sheet has one view more than a design sheet.
    EXPECT_EQ(kind == Detail ? 3 : 2, views.Size());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(texts, CountTexts(created));
    // The title is copied, not moved: the first sheet keeps its own.
    EXPECT_EQ(1, CountTexts(sheet));
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(SheetCreationTest, AllWindowsOfTheDrawingShowTheNewSheetWhole)
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolFrmWindow* const first = layout->GetCurrentWindow();
  // It shares the editor of the first window and thus shows the same drawing. The new drawing
  // below gets a window that must stay as it is.
  auto* const second = new ZolFrmNavigGraphicWindow("Second", first->GetEditor());
  second->SetViewer(new Zol2DViewer(second, "Viewer", 0, 400, 300));
  const ZolIDrawing_var foreign = ZolDrawingDriver::NewDrawing();
  ZolFrmWindow* const other = layout->GetCurrentWindow();
  const auto getCentre = [](const ZolFrmWindow* window) {
    return window->GetViewer()->GetMain2DViewpoint()->GetOrigin();
  };
  const ZolMathPoint2D centre = getCentre(other);
  // The window of the new drawing has become current, so the first one must be chosen again for
  // the command to work in its drawing.
  layout->SetCurrentWindow(first);
  ZolDrawingDriver::SetSheetFormat(sheet, 400, 200);
  Create();
  EXPECT_EQ("A [new]", ReadNew());
  // Blanks separate the names, so a list without one holds a single sheet.
  EXPECT_EQ(std::string::npos, Read(foreign).find(' '));
  // This is the middle of 400 by 200, the format that the new sheet has from the first one.
  EXPECT_POINT(200, 100, getCentre(first));
  EXPECT_POINT(200, 100, getCentre(second));
  EXPECT_EQ(centre, getCentre(other));
}

TEST_F(SheetCreationTest, ANewSheetIsOfferedForRenaming)
{
  ZolOverrideEnv("Zol_ORD_LA", "");
  AddSheet("B");
  // Blanks around a name are kept, a name already in use gets .1 appended, and blanks alone leave
  // the automatic name. The last name is UTF-8; its escape ends before the t because that is no
  // hexadecimal digit.
  const struct {
    const char *typed, *result;
  } cases[] = {{"Plan", "[A] B Plan"},
               {" Plan  ", "[A] B  Plan  "},
               {"B", "[A] B B.1"},
               {"  ", "[A] B new"},
               {"\xC3\xA9tage 1/2", "[A] B \xC3\xA9tage 1/2"}};
  for (const auto& [typed, result] : cases) {
    SCOPED_TRACE(typed);
    Create();
    ASSERT_TRUE(GetField());
    ZolVidDriver::Type(GetField(), typed);  // in place of the present name
    ZolVidDriver::Key(GetField(), ZolVidKeyEnter);
    EXPECT_FALSE(GetField());
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    // An automatic name shows as "new" in the result, and in that case there must be no undo step
    // for renaming.
    const bool isRenamed = !std::strstr(result, "new");
    EXPECT_EQ(isRenamed ? "[Rename Sheet][New Sheet]" : "[New Sheet]", GetUndoTitles());
    ZolISheet_var created = drawing->GetCurrentSheet();
    // The results are written with A as the current sheet. The new one becomes current again
    // before the undo steps are checked.
    drawing->SetCurrentSheet(sheet);
    EXPECT_EQ(result, ReadNew());
    drawing->SetCurrentSheet(created);
    if (isRenamed) {
      // The first undo takes back just the name; the sheet stays, with its automatic one.
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_EQ("A B [new]", ReadNew());
      EXPECT_TRUE(ZolEngine::Redo());
      // After the redo the brackets hold the typed name, which ReadNew would not replace, so the
      // pattern replaces whatever stands in them.
      EXPECT_EQ("A B [new]", std::regex_replace(Read(), std::regex("\\[.*\\]"), "[new]"));
      EXPECT_TRUE(ZolEngine::Undo());
    }
    // The handle is given up before the undo removes its sheet.
    created = nullptr;
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("[A] B", Read());
  }
}

TEST_F(SheetCreationTest, TheNameIsTakenByAClickInTheDrawingAndLeftByCancelAndEscape)
{
  ZolOverrideEnv("Zol_ORD_LA", "");
  // A click in the drawing counts like OK and takes the typed name. Cancel and Escape drop the
  // name but keep the sheet.
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"A [Plan]", [] { ZolViewerDriver::Click(ZolMathPoint2D(-50, -50)); }},
      {"A [Plan]", [this] { ZolVidDriver::Click(Find("OkButton")); }},
      {"A [new]", [this] { ZolVidDriver::Click(Find("CancelButton")); }},
      {"A [new]", [] { ZolEngine::Escape(); }}};
  for (const auto& [result, act] : cases) {
    Create();
    EXPECT_EQ("I_Xqb_Sheet.png", ZolVidDriver::FindWindow("ChangeSheetNameDlg")->GetIconName());
    ZolVidDriver::Type(GetField(), "Plan");
    act();
    EXPECT_EQ(result, ReadNew());
    EXPECT_FALSE(GetField());
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    // There are one or two steps to take back, depending on whether the name was taken.
    while (ZolEngine::Undo())
      ;
  }
  Create(Detail);
  EXPECT_EQ("I_Xqb_DetailSheet.bmp", ZolVidDriver::FindWindow("ChangeSheetNameDlg")->GetIconName());
  ZolEngine::Escape();
}

TEST_F(SheetCreationTest, ThePanelGoesWithItsSheet)
{
  ZolOverrideEnv("Zol_ORD_LA", "");
  Create();
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(GetField());
  EXPECT_EQ("[A]", Read());
  // The redo brings back the sheet but not the panel.
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("A [new]", ReadNew());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());

  Create();
  Delete(drawing->GetCurrentSheet());
  EXPECT_FALSE(GetField());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // The deleted sheet was the second new one, so the one from the redo remains and is current.
  EXPECT_EQ("A [new]", ReadNew());

  {
    const ZolEngine::Turn turn;
    new ZolQelChangeSheetNameCmd(nullptr);
  }
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand()) << "there is no sheet to rename";
}

TEST_F(SheetCreationTest, ANameThatIsTakenIsCorrectedWithoutThePanelToo)
{
  // Next to A and B the new sheet is the third and would be called Sheet.3. B has that name
  // already, so .1 is appended, as for a typed name.
  ZolIAlias_var(AddSheet("B"))->SetAlias("Sheet.3");
  Create();
  EXPECT_EQ("A Sheet.3 [Sheet.3.1]", Read());
}

TEST_F(SheetCreationTest, WithoutSettingsANewSheetIsAsComplete)
{
  AddSheet("B");
  ZolBaseUnknown_var background;
  sheet->GetBackgroundView(background);
  ZolIAnnBaseFactory_var(background)->CreateText(10, 10, "Title");
  // From here on the command cannot read its options.
  ZolRepositories::SetAvailable("DraftingOptions", false);
  Select(sheet);
  Create();
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("A [new] B", ReadNew());
  // Without options the background is copied, as it is with CopyFirstSheetBckg set to 1.
  EXPECT_EQ(1, CountTexts(drawing->GetCurrentSheet()));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[A] B", Read());
}

TEST_F(SheetCreationTest, ADimensionBegunOnANewSheetEndsWithIt)
{
  SetOption("DrwIntersDetect", 1);
  AddLine(view, {0, 0}, {50, 0});
  Create();
  ZolEngine::Start("ZolDrwQuickDimCmd");
  // This takes back the new sheet while the dimension command is still running on it, so that
  // command has to end too.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[A]", Read());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

/** A drawing that is made only for the new sheet. */
class FirstSheetCmd : public ZolQelCreateSheetCmd {
public:
  // Overrides the steps in which the base command obtains its drawing and its first sheet. The
  // test creates the command, which then waits, and goes on with MakeDrawing.
  FirstSheetCmd(const ZolIDrawing_var& drawing, bool comesWithSheet)
      : ZolQelCreateSheetCmd(nullptr), _drawing(drawing), _comesWithSheet(comesWithSheet)
  {}
  // Used when the drawing brought no sheet; the name New shows in the results that it was called.
  HRESULT CreateNewSheet(ZolBaseUnknown_var& sheet) override
  {
    sheet = ZolDrawingDriver::AddSheet(_drawing, "New", 0);
    return S_OK;
  }
  HRESULT CreateDetailForNewSheet(const ZolISheet_var&) override { return S_OK; }
  // The command waits for this agent in its first state until MakeDrawing accepts it.
  void BeforeBuildGraph() override { _workingFormAgent = new ZolDialogAgent("WorkingForm"); }
  HRESULT GetDrawing(ZolBaseUnknown_var& drawing) override
  {
    drawing = _drawing;
    return S_OK;
  }
  void MakeDrawing(const ZolISheet_var& sheet)
  {
    const ZolEngine::Turn turn;
    // Both members have to be set before Accept, which lets the command go on. When the drawing
    // comes without a sheet, _newSheet is left alone and CreateNewSheet provides one.
    _isWorkingFormAutoCreated = _comesWithSheet;
    if (_comesWithSheet) _newSheet = sheet;
    _workingFormAgent->Accept();
  }

private:
  const ZolIDrawing_var _drawing;
  const bool _comesWithSheet;
};

TEST_F(SheetCreationTest, ASheetThatCameWithItsDrawingIsTheNewOne)
{
  const ZolISheet_var other = AddSheet("B");
  for (const bool comesWithSheet : {true, false}) {
    FirstSheetCmd* command = nullptr;
    {
      const ZolEngine::Turn turn;
      command = new FirstSheetCmd(drawing, comesWithSheet);
    }
    EXPECT_EQ("WorkingFormAutoCreation", GetState());
    // As long as the command waits for its drawing there is nothing to undo.
    EXPECT_EQ("", GetUndoTitles());
    command->MakeDrawing(other);
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    // A sheet that came along only becomes current, here B, and none is added. Otherwise New is
    // added at the end.
    EXPECT_EQ(comesWithSheet ? "A [B]" : "A B [New]", Read());
    ZolEngine::Undo();
    EXPECT_EQ("[A] B", Read());
  }
}

TEST_F(SheetCreationTest, ItIsTheOneThatTheDrawingShowsWhenNoOtherIsNamed)
{
  ZolOverrideEnv("Zol_ORD_LA", "");
  AddSheet("B");
  FirstSheetCmd* command = nullptr;
  {
    const ZolEngine::Turn turn;
    command = new FirstSheetCmd(drawing, true);
  }
  // The drawing is said to have brought a sheet, but none is given. The command then takes the
  // current sheet A and offers it for renaming.
  command->MakeDrawing(nullptr);
  ASSERT_TRUE(GetField());
  ZolVidDriver::Type(GetField(), "Plan");
  ZolVidDriver::Click(Find("OkButton"));
  EXPECT_EQ("[Plan] B", Read());
}

TEST_F(SheetCreationTest, TheUserIsToldOfASheetThatCouldNotBeFinished)
{
  class LostDrawingCmd : public FirstSheetCmd {
  public:
    using FirstSheetCmd::FirstSheetCmd;
    // Without a form agent the command does not wait but creates its sheet at once.
    void BeforeBuildGraph() override {}
    // This failure keeps the new sheet from being completed. The sheet stays, and a message tells
    // the user about it.
    HRESULT GetDrawing(ZolBaseUnknown_var&) override { return E_FAIL; }
  };
  {
    const ZolEngine::Turn turn;
    new LostDrawingCmd(drawing, false);
  }
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("The new sheet is there, but it has not taken over everything from the first one.",
            ZolDlgDriver::Messages()[0].text.ToUtf8());
  EXPECT_EQ("A [New]", Read());
  // The unfinished sheet is a normal undo step all the same.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[A]", Read());
}
