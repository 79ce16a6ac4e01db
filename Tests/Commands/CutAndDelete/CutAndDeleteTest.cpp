/*
 * Runs the cut and delete commands on selected elements and checks what is gone, what the user was
 * asked, what is still selected and which undo steps exist. Small element types with registered
 * extensions stand for elements that object, ask or delete themselves. Most tests go through Run,
 * which selects, queues the answers, starts the command and returns the keys of its messages; Look
 * then shows which elements are left. Tests undo between runs to use the same elements again.
 */
#include "ViewTest.h"
#include "ZolCCP_Actor.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDriver.h"
#include "ZolDlgNotify.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolI2DDatumCurve.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIDftDelegatedDelete.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwPrivateText.h"
#include "ZolIQelCCPCmdCheck.h"
#include "ZolISketch.h"
#include "ZolISpecObject.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCCPCmdCheckNotif.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolTextObject.h"
#include "ZolTraceChannel.h"
#include "ZolViewObject.h"

// ---- elements that have a say

/** The name of a view. */
class TestViewName : public ZolTextObject {
  ZOL_CLASS(TestViewName);

public:
  TestViewName() : ZolTextObject("Front view", "DrwText") {}
  HRESULT GetTextKind(int& kind)
  {
    kind = 4;
    return S_OK;
  }
};
ZOL_REGISTER(TestViewName, Implementation, ZolTextObject, "ZolNull");
ZOL_TIE(ZolIDrwPrivateText, TestViewName);

// Its behavior depends on the type given to the constructor: the extensions registered below for
// TestAskingElement, TestDelegatingElement and TestDatumElement belong to elements created with
// those names.
class TestElement : public ZolFeatureObject {
  ZOL_CLASS(TestElement);

public:
  explicit TestElement(const char* type) : ZolFeatureObject(type) {}

protected:
  // Copying through the base class would otherwise lose the class of the element.
  ZolFeatureObject* CreateCopy() const override { return new TestElement(*this); }
};
ZOL_REGISTER(TestElement, Implementation, ZolFeatureObject, "ZolNull");

/** It asks two questions, and the next one of its kind asks nothing more. */
class TestQuestions : public ZolIQelCCPCmdCheck {
  ZOL_CLASS(TestQuestions);

public:
  HRESULT Check(ZolPathElement*, const ZolListValZolBaseUnknown_var& gathered,
                ZolListValZolBaseUnknown_var& objections) override
  {
    struct Question : ZolQelCCPCmdCheckNotif {
      explicit Question(const char* key)
      {
        _continue = AskUser;
        _messageKey = key;
      }
    };
    // Once something has been gathered, this adds nothing. Two asking elements deleted together
    // therefore lead to two questions, not four.
    if (gathered.Size()) return S_OK;
    for (const char* key : {"DetailsDeleteWarning", "ViewWithCalloutDeleteWarning"})
      objections.Append(ZolTake<ZolBaseUnknown>(new Question(key)));
    return S_OK;
  }
};
ZOL_REGISTER(TestQuestions, CodeExtension, ZolIQelCCPCmdCheck, "TestAskingElement");
ZOL_BOA(ZolIQelCCPCmdCheck, TestQuestions);

class TestDelegatedDelete : public ZolIDftDelegatedDelete {
  ZOL_CLASS(TestDelegatedDelete);

public:
  HRESULT Delete() override
  {
    // The extension deletes the element it is attached to.
    dynamic_cast<ZolFeatureObject*>(GetImpl())->Delete();
    return S_OK;
  }
};
ZOL_REGISTER(TestDelegatedDelete, CodeExtension, ZolIDftDelegatedDelete, "TestDelegatingElement");
ZOL_BOA(ZolIDftDelegatedDelete, TestDelegatedDelete);

class TestDatumCurve : public ZolI2DDatumCurve {
  ZOL_CLASS(TestDatumCurve);
};
ZOL_REGISTER(TestDatumCurve, CodeExtension, ZolI2DDatumCurve, "TestDatumElement");
ZOL_BOA(ZolI2DDatumCurve, TestDatumCurve);

namespace {

constexpr const char *DeleteCmd = "ZolDrwCCP_DeleteCom", *CutCmd = "ZolDrwCCP_CutCom";
constexpr int OK = ZolDlgNotify::AnswerOK, Cancel = ZolDlgNotify::AnswerCancel, Yes = ZolDlgNotify::AnswerYes,
              No = ZolDlgNotify::AnswerNo;

class CutAndDeleteTest : public ViewTest {
protected:
  CutAndDeleteTest() : ViewTest({0, 0}, ZolMathPoint2D(100, 0)) {}

  typedef std::vector<ZolBaseUnknown_var> Elements;

  /** Selects these, starts the command by its menu, and gives the keys of all that it has said and asked. */
  static std::string Run(const char* command, const Elements& elements,
                         std::initializer_list<int> answers = {})
  {
    {
      // The selection is made in a turn of its own, which ends before the command starts and reads
      // it.
      const ZolEngine::Turn turn;
      ZolSO selected;
      for (const ZolBaseUnknown_var& element : elements)
        selected.AddElement(ZolTake(ZolSktEditorToolbox::BuildPath(element)));
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddSO(&selected);
    }
    // Old messages must go and answers must be queued before the start, because the command asks
    // its questions and finishes within StartCommand. No command may be active afterwards.
    ZolDlgDriver::ClearMessages();
    for (const int answer : answers) ZolDlgDriver::QueueAnswer(answer);
    ZolCommandHeader::StartCommand(command);
    EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
    std::string told;
    for (const ZolDlgDriver::Message& message : ZolDlgDriver::Messages()) {
      // Fails when the command asks more than the test has answers for.
      EXPECT_FALSE(message.unanswered);
      told += (told.empty() ? "" : " ") + FindKey(message);
    }
    return told;
  }
  /** "x" for what is deleted, "." for what is still there. */
  static std::string Look(const Elements& elements)
  {
    std::string state;
    // The handles outlive the deletion and show the elements again after an Undo, so a test can
    // keep using one list.
    for (const ZolBaseUnknown_var& element : elements) state += element->IsNull() ? "x" : ".";
    return state;
  }
  static int CountSelected() { return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(); }
  template <class Element>
  static ZolBaseUnknown_var Add(const ZolIView_var& view, Element* element)
  {
    // The owner holds the reference from the creation, so the returned element stays valid
    // whatever the view keeps.
    const ZolVar<ZolFeatureObject> owner = ZolTake<ZolFeatureObject>(element);
    ZolViewObject::Find(view)->AddChild(element);
    return owner;
  }

  ZolBaseUnknown_var text = AddText(0, 0), line = AddLine(view, {0, 20}, {30, 20});

private:
  static std::string FindKey(const ZolDlgDriver::Message& message)
  {
    // Messages are recognized by comparing their text with that built from the catalog for each
    // key. A dialog that matches none is reported by its name, as LockPanel is.
    for (const char* key :
         {"DrwAnndDecodeLeafDelete", "DeleteLayout", "CutLayout", "DeleteDrawing", "DrwDressupDelete",
          "DeleteSheet", "DetailSheetsNoUndoDeleteWarning", "DetailSheetsDeleteWarning",
          "SheetDeleteUndoNotAvailableWarning", "DetailsDeleteWarning", "MainBackgroundViewDelete",
          "ViewWithCalloutDeleteWarning", "AreaFillSupportGeometryDelete", "DatumFeatureDeleteWarning",
          "ViewTextCutWarning", "ViewTextDeleteWarning"})
      if (message.text == ZolMsgCatalog::BuildMessage("DrwDeleteWarnings", key)) return key;
    return message.name.Text();
  }
};

TEST_F(CutAndDeleteTest, WhatIsSelectedGoesInOneStep)
{
  const Elements all = {text, line};
  EXPECT_EQ("", Run(DeleteCmd, all));
  EXPECT_EQ("xx", Look(all));
  EXPECT_EQ(0, CountSelected());
  EXPECT_EQ("[Delete]", GetUndoTitles());
  ZolEngine::Undo();
  EXPECT_EQ("..", Look(all));
  ZolEngine::Redo();
  EXPECT_EQ("xx", Look(all));
  // The cut below needs the text back in the drawing.
  ZolEngine::Undo();

  // Delete must leave the clipboard alone; the cut afterwards puts exactly one element there.
  EXPECT_TRUE(ZolCCP_Actor::GetClipboard().empty());
  EXPECT_EQ("", Run(CutCmd, {text}));
  EXPECT_EQ("x.", Look(all));
  EXPECT_EQ("[Cut]", GetUndoTitles());
  const auto clipboard = ZolCCP_Actor::GetClipboard();
  ASSERT_EQ(1u, clipboard.size());
  EXPECT_EQ(ZolUnicodeString("Hello"), ZolIDrwText_var(clipboard.front())->GetString());

  // With nothing selected the command says nothing and adds no undo step.
  EXPECT_EQ("", Run(DeleteCmd, {}));
  EXPECT_EQ("[Cut]", GetUndoTitles());
}

TEST_F(CutAndDeleteTest, NothingOfWhatIsCutStaysInTheDrawing)
{
  const ZolIView_var bolt =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  drawing->SetCurrentSheet(sheet);
  const double place[6] = {1, 0, 0, 1, 0, 0};
  const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(view, bolt, place);
  EXPECT_EQ("", Run(CutCmd, {text, line, ditto}));
  // Creating the line gave the view two points as well. They must go with it and come back with
  // the undo.
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point")) << "the ends of the line";
  // The ditto was the one place that showed this detail. Since it has been cut, no question about
  // details in use comes up.
  EXPECT_EQ("", Run(DeleteCmd, {bolt})) << "it is shown nowhere any more";
  // One undo for the deleted detail and one for the cut before it.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("....", Look({text, line, ditto, bolt}));
  EXPECT_EQ(2, ZolDrawingDriver::CountChildren(view, "Point"));
}

TEST_F(CutAndDeleteTest, OneRefusalSavesAll)
{
  ZolBaseUnknown_var main, background;
  sheet->GetMainView(main);
  sheet->GetBackgroundView(background);
  const auto expectRefusal = [&](const char* key, const Elements& refused) {
    for (const char* command : {DeleteCmd, CutCmd}) {
      // The refused elements stand between a text and a line that could go on their own. This
      // shows that a refusal saves what comes before as well as what comes after it, and the
      // selection stays as it was.
      Elements elements = {text};
      elements.insert(elements.end(), refused.begin(), refused.end());
      elements.push_back(line);
      EXPECT_EQ(key, Run(command, elements));
      EXPECT_EQ(std::string(elements.size(), '.'), Look(elements));
      EXPECT_EQ(static_cast<int>(elements.size()), CountSelected());
    }
  };
  expectRefusal("DeleteSheet", {sheet});
  expectRefusal("MainBackgroundViewDelete", {main});
  expectRefusal("MainBackgroundViewDelete", {background});
  expectRefusal("DeleteDrawing", {drawing});
  expectRefusal("DrwDressupDelete", {Add(view, new TestElement("DrwDressUp"))});
  expectRefusal("DrwAnndDecodeLeafDelete", {Add(view, new TestElement("ZolDrwAnndDecodeLeaf"))});
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  // A locked view stops the command with a panel of its own instead of a message from the catalog.
  // The lock is removed again for the checks that follow.
  EXPECT_EQ("LockPanel", Run(DeleteCmd, {text, line}));
  EXPECT_EQ("..", Look({text, line}));
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);

  // The last sheets of a drawing do not go together either.
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  // Either sheet could go while the other stays, as the single deletion below shows, but not both
  // at once.
  expectRefusal("DeleteSheet", {sheet, second});
  // None of the refused commands may leave an undo step.
  EXPECT_EQ("", GetUndoTitles());
  EXPECT_EQ("", Run(DeleteCmd, {second}));
  EXPECT_EQ(".x", Look({sheet, second}));
}

TEST_F(CutAndDeleteTest, ALayoutStaysInItsWindow)
{
  const ZolIDrawing_var layout = ZolDrawingDriver::NewDrawing(1);
  EXPECT_EQ("DeleteLayout", Run(DeleteCmd, {layout}));
  EXPECT_EQ("CutLayout", Run(CutCmd, {layout}));
  EXPECT_EQ(".", Look({layout}));
}

TEST_F(CutAndDeleteTest, TheUserDecidesOnceWhatElseHangsOnIt)
{
  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
  const ZolIView_var bolt = ZolDrawingDriver::AddDetail(details, "Bolt");
  const ZolIView_var nut = ZolDrawingDriver::AddDetail(details, "Nut");
  const double place[6] = {1, 0, 0, 1, 0, 0};
  // One detail is now used inside another on the same sheet. That alone raises no question when
  // the whole sheet is deleted, since the user of the detail goes with it.
  ZolDrawingDriver::AddDitto(nut, bolt, place);
  drawing->SetCurrentSheet(sheet);
  // Tries the command twice on a text and the given elements: cancelled, it must delete nothing;
  // confirmed, it must delete all of them, and an Undo must bring them back.
  const auto expectQuestion = [&](const char* keys, const Elements& asked, const char* command = DeleteCmd,
                                  int answers = 1) {
    Elements elements = {text};
    elements.insert(elements.end(), asked.begin(), asked.end());
    // Cancelling the first question ends the command, so just the key before the first space is
    // expected then. With a single key the whole string is used.
    const std::string first(keys, std::strcspn(keys, " "));
    EXPECT_EQ(first, Run(command, elements, {Cancel}));
    EXPECT_EQ(std::string(elements.size(), '.'), Look(elements));
    // The keys are compared as one string, so the questions must also come in this order.
    EXPECT_EQ(keys, answers == 1 ? Run(command, elements, {OK}) : Run(command, elements, {OK, OK}));
    EXPECT_EQ(std::string(elements.size(), 'x'), Look(elements));
    ZolEngine::Undo();
    EXPECT_EQ(std::string(elements.size(), '.'), Look(elements));
  };
  // What shows a detail lies on the same sheet.
  EXPECT_EQ("", Run(DeleteCmd, {details}));
  ZolEngine::Undo();
  // From here a detail is shown in a view outside its sheet, which makes both the details and
  // their sheet worth a question. Two details together still lead to one.
  ZolDrawingDriver::AddDitto(view, nut, place);
  expectQuestion("DetailsDeleteWarning", {bolt, nut});
  expectQuestion("DetailSheetsDeleteWarning", {details});
  // While this variable is set, deleting a sheet asks other questions, and even a sheet without
  // details asks one. It has to be reset before the checks of callouts.
  ZolOverrideEnv("ZolDftWindowDesactivate", "");
  expectQuestion("DetailSheetsNoUndoDeleteWarning", {details});
  expectQuestion("SheetDeleteUndoNotAvailableWarning", {ZolDrawingDriver::AddSheet(drawing, "Second")});
  ZolOverrideEnv("ZolDftWindowDesactivate", nullptr);

  // A callout created with 4 lets its view go without a question, while the one created with 0
  // below makes the command ask.
  ZolDrawingDriver::AddCallout(other, 4, {0, 0}, {10, 0});
  EXPECT_EQ("", Run(DeleteCmd, {other}));
  ZolEngine::Undo();
  ZolDrawingDriver::AddCallout(other, 0, {0, 10}, {10, 10});
  expectQuestion("ViewWithCalloutDeleteWarning", {other});
  // The callout is still on the view, but in this state of the view it no longer leads to a
  // question.
  ZolDrawingDriver::SetViewState(other, 0, 1, 1);
  EXPECT_EQ("", Run(DeleteCmd, {other}));
  ZolEngine::Undo();

  // Two elements of the asking kind are needed to show that the second adds no questions of its
  // own.
  const Elements asking = {Add(view, new TestElement("TestAskingElement")),
                           Add(view, new TestElement("TestAskingElement"))};
  expectQuestion("DetailsDeleteWarning ViewWithCalloutDeleteWarning", asking, DeleteCmd, 2);
  const ZolBaseUnknown_var datum = Add(view, new TestElement("TestDatumElement"));
  // A datum element asks when it is cut, but not when it is deleted.
  expectQuestion("DatumFeatureDeleteWarning", {datum}, CutCmd);
  EXPECT_EQ("", Run(DeleteCmd, {datum}));
}

TEST_F(CutAndDeleteTest, AreaFillsTakeTheirGeometryAlongWhenTheUserSaysSo)
{
  const auto fill = [&](const ZolBaseUnknown_var& support) -> ZolBaseUnknown_var {
    return ZolTake(ZolIDrwDressUpFactory_var(view)->CreateAreaFill({{0, 20}, {30, 20}, {30, 40}}, support));
  };
  const ZolBaseUnknown_var second = AddLine(view, {0, 50}, {30, 50});
  // Two fills rest on a line and the third on nothing. All three are deleted together, and there
  // is one question for them.
  const Elements fills = {fill(line), fill(second), fill(nullptr)};
  // The fills go in every case; the answer decides about the two lines alone. The closing Undo
  // restores both for the next call.
  const auto check = [&](const char* told, std::initializer_list<int> answers, const char* geometry) {
    EXPECT_EQ(told, Run(DeleteCmd, fills, answers));
    EXPECT_EQ("xxx", Look(fills));
    EXPECT_EQ(geometry, Look({line, second}));
    ZolEngine::Undo();
  };
  check("AreaFillSupportGeometryDelete", {Yes}, "xx");
  check("AreaFillSupportGeometryDelete", {No}, "..");
  // With 0 the user is not asked, and the geometry stays as if he had said no.
  SetOption("ZolDrwAFAskForDelSupport", 0);
  check("", {}, "..");

  // Failures are traced too.
  constexpr const char* Failure = "Unknown value for ZolDrwAFAskForDelSupport option";
  // An unknown value acts like 0 for the drawing, but leaves a message both in the trace and in
  // the check log.
  SetOption("ZolDrwAFAskForDelSupport", 7);
  // The channel must be on and the error output captured before the command runs, or the message
  // would be missed.
  ZolTraceChannel::Find("QEI_CCPCMD")->Switch(1);
  testing::internal::CaptureStderr();
  check("", {}, "..");
  EXPECT_NE(testing::internal::GetCapturedStderr().find(Failure), std::string::npos);
  EXPECT_TRUE(ZolCheckLog::Expect("", Failure));
}

TEST_F(CutAndDeleteTest, NamesOfViewsAreNotLostByAccident)
{
  const Elements names = {Add(view, new TestViewName), Add(other, new TestViewName)};
  const Elements all = {names[0], line, names[1]};
  // When nothing but names is selected, the user clearly means them, and no question comes.
  EXPECT_EQ("", Run(DeleteCmd, names));
  EXPECT_EQ("xx", Look(names));
  ZolEngine::Undo();
  // Mixed with a line, the names are easily caught by accident. With No they stay and the line
  // still goes; with Yes everything goes.
  EXPECT_EQ("ViewTextDeleteWarning", Run(DeleteCmd, all, {No}));
  EXPECT_EQ(".x.", Look(all));
  ZolEngine::Undo();
  EXPECT_EQ("ViewTextDeleteWarning", Run(DeleteCmd, all, {Yes}));
  EXPECT_EQ("xxx", Look(all));
  ZolEngine::Undo();
  // Cutting leaves no choice: the message needs no answer, and the names stay while the line is
  // cut.
  EXPECT_EQ("ViewTextCutWarning", Run(CutCmd, all));
  EXPECT_EQ(".x.", Look(all));
}

TEST_F(CutAndDeleteTest, SomeElementsGoTheirOwnWay)
{
  // What belongs to a symbol stays in it.
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  ZolIAnnBaseFactory_var(detail)->CreateText(0, 0, "M8");
  drawing->SetCurrentSheet(sheet);
  ZolBaseUnknown_var symbol;
  ZolIAnnBaseFactory_var(view)->Create2DSymbol(detail, {10, 10}, symbol);
  ZolListValZolBaseUnknown_var members;
  ZolIAnnAnnotationSet_var(symbol)->GetAnnotations(members);
  // The list counts from 1, so members[1] is its first and here its only element.
  ASSERT_EQ(1, members.Size());
  ZolIAnnPickableInSymbol_var(members[1])->SetPickable(1);
  EXPECT_EQ("", Run(DeleteCmd, {members[1], line}));
  // The text of the symbol is left where it is without a message, and does not keep the line from
  // being deleted.
  EXPECT_EQ(".x", Look({members[1], line}));
  ZolEngine::Undo();

  // Others see to it themselves, and are back when the user keeps the rest.
  const ZolBaseUnknown_var delegating = Add(view, new TestElement("TestDelegatingElement"));
  const Elements all = {delegating, Add(view, new TestElement("TestAskingElement"))};
  // The other element brings up the question. After Cancel the delegating element must be there
  // too, although it deletes itself by its own method.
  EXPECT_EQ("DetailsDeleteWarning", Run(DeleteCmd, all, {Cancel}));
  EXPECT_EQ("..", Look(all));
  EXPECT_EQ("", Run(DeleteCmd, {delegating}));
  EXPECT_EQ("x.", Look(all));
}

}  // namespace
