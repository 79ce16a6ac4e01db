/*
 * Checks which properties of a text inside a ditto come from the detail and which belong to the
 * ditto itself: string, links, place, ties, leaders and colour. The tests put a text into the
 * detail "bolt", make a ditto of it in a view or in another detail, change one side and read the
 * other through GetOwn, Read and GetPlace. The pattern behind the expectations is that a ditto's
 * text follows the detail until that same property is changed in the ditto. Steps that are to be
 * undone singly are made in a user turn that ends with an undo request.
 */
#include "DetailsTest.h"
#include "TextsTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDfsDittoServices.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDittoObject.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFramedTextObject.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwText.h"
#include "ZolIVisProperties.h"
#include "ZolIVrnParm.h"
#include "ZolLabelObject.h"
#include "ZolLeaderObject.h"
#include "ZolParameterObject.h"
#include "ZolUndoRequest.h"
#include "ZolUserTurn.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

/** What the texts of dittos have of their own, and what they have from the detail. */
class DittoTextsTest : public DetailsTest {
protected:
  // Counts from 1, like the list it reads. A number past the end gives null, and so does a child
  // that is not a text, which is how the tests see that a text is gone.
  static ZolTextObject* GetOwn(const ZolI2DDitto_var& ditto, int i = 1)
  {
    ZolListValZolBaseUnknown_var own;
    ZolDfsDittoServices::GetTrueDittoChildrenList(ditto, own);
    return i <= own.Size() ? ZolSysDynamicCast<ZolTextObject>(own[i]) : nullptr;
  }
  // Gives "none" when the cast finds no text object, so a missing text fails a comparison readably
  // instead of being called through null.
  static std::string Read(const ZolBaseUnknown_var& text)
  {
    auto* const read = ZolSysDynamicCast<ZolTextObject>(text);
    return read ? read->GetText().ToUtf8() : "none";
  }
  static ZolMathPoint2D GetPlace(ZolTextObject* text)
  {
    double x = 0, y = 0;
    text->GetPosition(x, y);
    return {x, y};
  }
  ZolIDrwText_var AddText(const char* string, double y = 40) const
  {
    return ZolIAnnBaseFactory_var(bolt)->CreateText(0, y, string);
  }
  /** In the view. */
  ZolTextObject* AddNote() const
  {
    return ZolSysDynamicCast<ZolTextObject>(ZolIAnnBaseFactory_var(view)->CreateText(0, 100, "Note"));
  }
  // The assertion inside leaves only this helper when it fails. The calling test goes on, with the
  // failure recorded.
  static void Tie(ZolTextObject* text, const ZolBaseUnknown_var& to)
  {
    ASSERT_TRUE(SUCCEEDED(text->CreateAssociativePosition(to, 0, 1, ZolAssStandard, ZolAssOnElement)));
  }
  /** As a step of the user. */
  static void Move(ZolTextObject* text, const ZolMathPoint2D& to)
  {
    // The turn stays open until the function returns, so the undo request is made inside it. Tests
    // count on one call being one Undo.
    const ZolUserTurn turn;
    text->SetPosition(to.GetX(), to.GetY());
    ZolUndoRequest::Create("step");
  }
};

// The detail's string passes through the very value that the ditto has of its own. If "changed"
// were judged by comparing the two strings, the ditto would count as unchanged at that moment and
// follow from then on.
TEST_F(DittoTextsTest, WhatTheUserHasChangedStaysThoughTheDetailComesToSayTheSameForAWhile)
{
  const ZolIDrwText_var size = AddText("M8");
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  {
    const ZolEngine::Turn turn;
    GetOwn(ditto)->SetString("M1");
    GetOwn(ditto)->SetPosition(10, 40);
    // SetString and SetPosition are followed by an explicit modify event for the ditto's text,
    // still within the turn.
    ZolDfsVisuEventsToolbox::DispatchModify(GetOwn(ditto));
  }
  drawing->SetCurrentSheet(parts);
  // The second argument is the way to go, not the goal: the detail's text goes from x = 0 to 30,
  // while the ditto's text keeps the 10 it was given.
  Drag({2, 38}, {30, 0});
  EXPECT_EQ(ZolMathPoint2D(30, 40), GetPlace(ZolSysDynamicCast<ZolTextObject>(size)));
  EXPECT_EQ(ZolMathPoint2D(10, 40), GetPlace(GetOwn(ditto)));

  // The drag moved the text by 30, so the place that was hit at (2, 38) is now at (32, 38).
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(32, 38));
  ZolAnnotationDriver::SelectText(size, 1, 2);
  // The 8 of "M8" is selected. The first digit makes it "M1", the same as in the ditto, and the
  // second makes it "M12", which the ditto must not take over.
  for (const char* const digit : {"1", "2"}) TextsTest::Type(digit);
  EXPECT_EQ("M12", Read(size));
  EXPECT_EQ("M1", Read(GetOwn(ditto)));
  ZolEngine::Escape();
}

// Follows a link through insertion, a change of its value, undo, redo and a deleted ditto. Of the
// two dittos one stays unchanged and takes the whole text from the detail, the other gets its own
// wording around the link.
TEST_F(DittoTextsTest, ALinkThatTheDetailGetsLaterShowsItsValueInTheDittosToo)
{
  const ZolIDrwText_var text = AddText("L = ");
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0}), changed = AddDitto(view, bolt, {100, 0});
  const auto length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12));
  ZolSysDynamicCast<ZolFeatureObject>(bolt)->AddChild(length);
  // Wraps an action as one undo step. The modify event always names the detail's text, even when
  // the action changes a ditto, and is sent before the undo request closes the step.
  const auto act = [&](const std::function<void()>& action) {
    const ZolUserTurn turn;
    action();
    ZolDfsVisuEventsToolbox::DispatchModify(text);
    ZolUndoRequest::Create("step");
  };
  // A stored value alone is not enough here: the detail's text is updated explicitly, so that its
  // link shows the new number before the event goes out.
  const auto setLength = [&](double value) {
    length->SetStoredValue(value);
    ZolISpecObject_var(text)->Update();
  };
  act([&] {
    const ZolIDrwSubString_var part = text;
    // "L = " has four characters, so start and end at 4 make an empty range behind the last one,
    // and the link is added without replacing anything.
    int end = 4;
    part->SetCurrentSubstring(end, end, 1);
    ZolAnnotationDriver::InsertLink(text, ZolIVrnParm_var(length));
    part->Reset();
  });
  EXPECT_EQ("L = 12mm", Read(GetOwn(ditto)));
  act([&] {
    const ZolIDrwSubString_var part = GetOwn(changed);
    // Covers just the "L". The link behind it stays in place, which is why the text can still
    // become "Length = 20mm" later.
    int start = 0, end = 1;
    part->SetCurrentSubstring(start, end, 1);
    part->Replace("Length");
    part->Reset();
  });
  act([&] { setLength(20); });
  EXPECT_EQ("L = 20mm", Read(text));
  EXPECT_EQ("L = 20mm", Read(GetOwn(ditto)));
  // The ditto with its own wording is brought up to date by hand, first the ditto and then its
  // text, before it is read.
  ZolISpecObject_var(changed)->Update();
  ZolISpecObject_var(GetOwn(changed))->Update();
  EXPECT_EQ("Length = 20mm", Read(GetOwn(changed))) << "its link is its own";

  // Three steps are on the stack: the link, the new wording in the other ditto, and the value 20.
  // The first Undo gives back 12mm, the second concerns the other ditto alone, and the third
  // removes the link and leaves "L = ".
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("L = 12mm", Read(GetOwn(ditto)));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("L = ", Read(GetOwn(ditto)));
  while (ZolEngine::Redo()) continue;
  EXPECT_EQ("L = 20mm", Read(GetOwn(ditto)));

  Delete(ditto);  // it can come back, and still follows
  act([&] { ZolAnnotationDriver::InsertLink(text, ZolIVrnParm_var(length)); });
  // One Undo for the second link and one for the deletion. The ditto that returns must read as the
  // detail does now, although the detail was changed while the ditto was away.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("L = 20mm", Read(GetOwn(ditto)));
  // A plain string replaces the content of the detail's text together with its links, and the
  // unchanged ditto must lose its link too.
  act([&] { text->SetString("M8"); });
  EXPECT_EQ(0, GetOwn(ditto)->GetNumberOfLinks());
}

// Stepping through the hits of a search must neither change the ditto's texts nor give them parts
// of their own, and must leave no undo step.
TEST_F(DittoTextsTest, ASearchInTheDetailLeavesNothingInTheDittos)
{
  const ZolIDrwText_var first = AddText("M8 x 20"), second = AddText("M8", 60);
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  // Joins the contents of both texts into one string, so that a single comparison before and after
  // covers the two.
  const auto getLooks = [&] {
    std::string looks;
    for (const int i : {1, 2}) {
      ZolUnicodeString content;
      GetOwn(ditto, i)->GetContent(content);
      looks += content.ToUtf8() + " ";
    }
    return looks;
  };
  const std::string before = getLooks();
  ASSERT_TRUE(GoTo(parts));
  // Empties the stack, so that the titles read at the end could come from the search alone.
  ZolEngine::ClearUndo();
  ZolEngine::Start("ZolDrwReplaceTextCmd");
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("FindReplaceDlg");
  auto* const field = dynamic_cast<ZolVidCtlLineEditor*>(ZolVidDriver::Find(window, "FindWhat"));
  while (!field->GetText().IsEmpty()) ZolVidDriver::Key(field, ZolVidKeyBackspace);
  EXPECT_TRUE(ZolVidDriver::Type(field, "M8"));
  // One click for each of the two texts that hold "M8", so both of them have been a hit.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(window, "FindButton")));
  EXPECT_TRUE(ZolVidDriver::CloseWindow(window));
  EXPECT_EQ("", GetUndoTitles());
  EXPECT_EQ(before, getLooks());
  EXPECT_FALSE(GetOwn(ditto)->HasOwnParts());
}

// The ditto is made before shape and text are set, so the test covers a change that has to reach a
// child which already exists. With shape 1 the upper text "12" is shown with the diameter sign in
// front.
TEST_F(DittoTextsTest, TheShapeOfATargetAreaFollows)
{
  const auto target = ZolTake(new ZolDatumTargetObject);
  ZolSysDynamicCast<ZolFeatureObject>(bolt)->AddChild(target);
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  {
    const ZolEngine::Turn turn;
    target->SetAreaShape(1);
    target->SetUpperText("12");
  }
  EXPECT_EQ("⌀12", dynamic_cast<ZolDatumTargetObject*>(GetOwn(ditto))->GetShownTexts()[0].ToUtf8());
}

// Deleting a ditto's text that has nothing of its own is to be without any effect. The same object
// must still be there afterwards, not an equal one made anew, because the note is tied to that
// object.
TEST_F(DittoTextsTest, OfAnUnchangedTextNothingIsLeftToDelete)
{
  for (const int i : {0, 1, 2}) AddText("M8", 40 + 20 * i);
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  const auto note = AddNote();
  Tie(note, GetOwn(ditto));
  // Making the dittos and the note may have left steps, and the empty titles below are to speak
  // for the deletions alone.
  ZolEngine::ClearUndo();
  for (const int i : {1, 2, 3}) {
    ZolTextObject* const own = GetOwn(ditto, i);
    Select({own});
    ZolEngine::Start("ZolDrwCCP_DeleteCom");
    EXPECT_EQ(own, GetOwn(ditto, i));
    EXPECT_EQ("", GetUndoTitles());
  }
  EXPECT_EQ(1, note->GetChildCount()) << "it still hangs on the first one";
}

// A new text in the detail has to appear in an existing ditto without a modify event, with its
// leader, and has to go and come with undo and redo.
TEST_F(DittoTextsTest, ATextIsInTheDittosAsSoonAsItIsInTheDetail)
{
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  // Joins type and string of each drawn record that has a text, with nothing between the records.
  // A text drawn twice would therefore fail the comparison as well.
  const auto getDrawn = [] {
    std::string drawn;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (!record.text.IsEmpty()) drawn += std::string(record.object->IsA()) + " " + record.text.ToUtf8();
    return drawn;
  };
  {
    const ZolUserTurn turn;  // nobody tells of it: what is new is seen without that
    ZolBaseUnknown_var leader;
    ZolSysDynamicCast<ZolTextObject>(AddText("M8"))->AddLeader(-1, {-20, 50}, leader, -1);
    ZolUndoRequest::Create("step");
  }
  EXPECT_EQ("DrwText M8", getDrawn());
  EXPECT_EQ(1, GetOwn(ditto)->GetNumberOfLeaders());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", getDrawn());
  EXPECT_FALSE(GetOwn(ditto));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("DrwText M8", getDrawn());
}

// When a detail and the detail that holds its ditto are cloned in one call, the copied ditto must
// refer to the copied bolt. What the ditto had of its own, here its place, is copied along.
TEST_F(DittoTextsTest, CopiesOfADetailAndItsDittosBelongTogether)
{
  AddText("M8");
  const ZolI2DDitto_var ditto = AddDitto(nut, bolt, {0, 0});
  GetOwn(ditto)->SetPosition(10, 40);
  // The copies come in the order of the list: first the bolt, then the nut with the ditto in it.
  const std::vector<ZolFeatureObject*> copies = ZolFeatureObject::Clone(
      {ZolSysDynamicCast<ZolFeatureObject>(bolt), ZolSysDynamicCast<ZolFeatureObject>(nut)});
  for (ZolFeatureObject* const copy : copies)
    ZolSysDynamicCast<ZolFeatureObject>(parts)->AddChild(ZolTake(copy));
  // Only the copied bolt changes. Its ditto takes the "M9" but stays at its own (10, 40) although
  // the text moves to (0, 60), and the ditto of the original still says "M8".
  copies[0]->FindChild<ZolTextObject>()->SetString("M9");
  copies[0]->FindChild<ZolTextObject>()->SetPosition(0, 60);
  const ZolI2DDitto_var copy = copies[1]->FindChild<ZolDittoObject>();
  EXPECT_EQ("M9", Read(GetOwn(copy)));
  EXPECT_EQ(ZolMathPoint2D(10, 40), GetPlace(GetOwn(copy)));
  EXPECT_EQ("M8", Read(GetOwn(ditto)));
}

// The tie of a text is a child of it, so the child count tells whether the ditto's text has taken
// over the tie and whether it drops it again with the detail.
TEST_F(DittoTextsTest, WhatATextNoLongerHangsOnIsForgottenInTheDittosToo)
{
  const ZolIDrwText_var text = AddText("M8"), other = AddText("M9", 80);
  auto* const feature = ZolSysDynamicCast<ZolTextObject>(text);
  ASSERT_TRUE(SUCCEEDED(feature->CreateAssociativePosition(other, 0, 1, ZolAssStandard, ZolAssOnElement)));
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  EXPECT_EQ(1, GetOwn(ditto)->GetChildCount());
  feature->RemoveAssociativePosition();  // outside of a turn, so that nothing keeps what goes
  EXPECT_EQ(0, GetOwn(ditto)->GetChildCount());
}

// A tie within the detail works on the ditto's text through the detail. Moving the other text from
// 80 to 90 lifts the tied one from 40 to 50, and the ditto shows the same 10.
TEST_F(DittoTextsTest, WhatTheDetailTiesMovesWithTheDetailAlone)
{
  auto* const text = ZolSysDynamicCast<ZolTextObject>(AddText("M8"));
  auto* const other = ZolSysDynamicCast<ZolTextObject>(AddText("M9", 80));
  Tie(text, other);
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  Move(text, {30, 40});
  // The ditto's text is updated explicitly before its place is read.
  ZolISpecObject_var(GetOwn(ditto))->Update();
  EXPECT_EQ(ZolMathPoint2D(30, 40), GetPlace(GetOwn(ditto)));
  Move(other, {0, 90});
  ZolISpecObject_var(GetOwn(ditto))->Update();
  EXPECT_EQ(ZolMathPoint2D(30, 50), GetPlace(GetOwn(ditto)));
}

// Tying the ditto's text to a note in the view makes its place its own. The note moves by 20 in x
// and takes the text from (0, 40) to (20, 40), and moving the detail's text to y = 45 no longer
// matters.
TEST_F(DittoTextsTest, ATextThatIsTiedInADittoStaysWhereItHangs)
{
  auto* const text = ZolSysDynamicCast<ZolTextObject>(AddText("M8"));
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  ZolTextObject* const note = AddNote();
  Tie(GetOwn(ditto), note);
  Move(note, {20, 100});
  Move(text, {0, 45});
  EXPECT_EQ(ZolMathPoint2D(20, 40), GetPlace(GetOwn(ditto)));
  // Takes back the move in the detail alone. The tied text must not fall back to the detail's
  // place at this point either.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ZolMathPoint2D(20, 40), GetPlace(GetOwn(ditto)));
}

// A ditto's leader can be led to another element than the one in the detail. It then follows that
// element, and keeps its link when the detail's leader loses its own.
TEST_F(DittoTextsTest, ALeaderThatPointsElsewhereInADittoFollowsWhatItPointsAtThere)
{
  auto* const text = ZolSysDynamicCast<ZolTextObject>(AddText("M8"));
  ZolBaseUnknown_var leader;
  text->AddLeader(-1, {-30, 70}, leader, -1);
  text->FindLeader(1)->CreateAssociativePosition(AddLine(bolt, {-30, 60}, {-30, 90}), nullptr,
                                                 ZolAssOnElement);
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {10, 0});
  const ZolBaseUnknown_var line = AddLine(view, {-50, 60}, {-50, 90});
  ZolLeaderObject* const own = GetOwn(ditto)->FindLeader(1);
  ZolIDrwAssociativePosition_var link;
  own->GetAssociativePosition(link);
  // The point is in the ditto's coordinates: the ditto stands at x = 10, so -60 there is -50 in
  // the view, which is where the line is.
  ASSERT_EQ(S_OK, link->SetElement(line, {-60, 70}));
  auto* const moved = ZolSysDynamicCast<ZolFeatureObject>(line);
  moved->Transform(ZolMathTransformation2D(ZolMathVector2D(-10, 0)));
  // The line is transformed directly, so what hangs on it is moved by this call. The line is then
  // at -60 in the view, which is -70 within the ditto.
  ZolMoveFollowers(*moved);
  text->FindLeader(1)->SetAssociativePosition(nullptr);
  ZolMathPoint2D end;
  own->GetPoint(1, end);
  EXPECT_EQ(ZolMathPoint2D(-70, 70), end);
  EXPECT_EQ(1, own->GetChildCount()) << "its link is its own";
}

// A note in the view has its leader on a text of a turned ditto. Its end has to move when the
// ditto is placed elsewhere and when the text moves in the detail.
TEST_F(DittoTextsTest, ANoteOnATextOfADittoGoesWithThatAndWithTheDitto)
{
  auto* const text = ZolSysDynamicCast<ZolFeatureObject>(AddText("M8"));
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {100, 0}, 1, 90);
  int withLeader = 0;
  ZolEngine::Start("Zol2DBaseTextCmd", &withLeader);
  // The ditto is turned by 90 degrees at (100, 0), so a point (x, y) of the detail is at (100 - y,
  // x). The click hits (2, 38) of the detail, on the text at (0, 40).
  Click(62, 2);
  Click(150, 90);
  TextsTest::Type("Note");
  Click(-100, -100);
  const auto* const note = ZolSysDynamicCast<ZolFeatureObject>(view)->FindChild<ZolTextObject>();
  ASSERT_TRUE(note && note->FindChild<ZolLeaderObject>());
  const auto getEnd = [&] { return note->FindChild<ZolLeaderObject>()->GetFollowingPoint(0); };
  const ZolMathPoint2D end = getEnd();
  // The first four numbers are the same quarter turn as before, the last two the new origin. It
  // goes from (100, 0) to (110, 5), so the leader's end moves by (10, 5).
  const double place[] = {0, 1, -1, 0, 110, 5};
  ditto->SetTransformation(place);
  EXPECT_EQ(end + ZolMathVector2D(10, 5), getEnd());
  // 20 upwards in the detail is 20 to the left in the turned ditto, so the offset in x goes from
  // 10 to -10.
  Move(dynamic_cast<ZolTextObject*>(text), {0, 60});
  EXPECT_EQ(end + ZolMathVector2D(-10, 5), getEnd());
}

// One ditto is older than the tie in the detail and one is younger. Both must give texts that are
// tied to each other in the view and no longer to anything in the detail.
TEST_F(DittoTextsTest, TextsOfAnExplodedDittoHangOnEachOther)
{
  auto* const text = ZolSysDynamicCast<ZolTextObject>(AddText("M8"));
  auto* const other = ZolSysDynamicCast<ZolTextObject>(AddText("M9", 80));
  const ZolI2DDitto_var before = AddDitto(view, bolt, {100, 0});
  Tie(text, other);
  const ZolI2DDitto_var after = AddDitto(view, bolt, {100, 0});
  for (const ZolI2DDitto_var& ditto : {before, after}) {
    Select({ditto});
    ZolEngine::Start("ZolDittoExplodeCmd");
    const auto* const holder = ZolSysDynamicCast<ZolFeatureObject>(view);
    auto *const first = holder->FindChild<ZolTextObject>(1), *const second =
                                                                 holder->FindChild<ZolTextObject>(2);
    ASSERT_TRUE(first && second);
    // The detail's text is no longer followed after the explosion, while the move of the second
    // text in the view by 10 takes the first one along, from 40 to 50.
    Move(other, {0, 90});
    EXPECT_EQ(ZolMathPoint2D(100, 40), GetPlace(first));
    Move(second, {100, 90});
    EXPECT_EQ(ZolMathPoint2D(100, 50), GetPlace(first));
    // Takes back both moves and the explosion, so the next round again finds its two texts as the
    // first and second of the view.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  }
}

// Once the text is a child of a label, the ditto has no text directly below it any more, but must
// still draw "M8" exactly once: neither lost nor shown both alone and in the label.
TEST_F(DittoTextsTest, ATextThatMovesIntoALabelIsSeenInTheDittosAsPartOfThat)
{
  auto* const text = ZolSysDynamicCast<ZolTextObject>(AddText("M8"));
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  const auto countDrawn = [] {
    return std::ranges::count(ZolViewerDriver::Records(), ZolUnicodeString("M8"), &ZolDrawRecord::text);
  };
  // Locks the view. What comes from the detail has to reach dittos in a locked view too.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  {
    const ZolUserTurn turn;
    const auto label = ZolTake(new ZolLabelObject);
    ZolSysDynamicCast<ZolFeatureObject>(bolt)->AddChild(label);
    label->AddChild(text);
    ZolUndoRequest::Create("step");
  }
  EXPECT_FALSE(GetOwn(ditto));
  EXPECT_EQ(1, countDrawn());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("M8", Read(GetOwn(ditto)));
  EXPECT_EQ(1, countDrawn());
}

// A colour set in the detail reaches the ditto until the ditto's text is painted itself, and
// counts again once that is undone.
TEST_F(DittoTextsTest, TheColoursOfTheDetailAreThoseOfItsDittos)
{
  const ZolI2DDitto_var ditto = AddDitto(view, bolt, {0, 0});
  const auto getRed = [](ZolFeatureObject* text) {
    ZolVisPropertiesValues values;
    ZolIVisProperties_var(text)->GetPropertiesAtt(values, ZolVisColor, ZolVisLines);
    unsigned red = 0, green = 0, blue = 0;
    values.GetColor(red, green, blue);
    return red;
  };
  const auto paint = [](ZolFeatureObject* text, unsigned red) {
    const ZolUserTurn turn;
    ZolVisPropertiesValues values;
    values.SetColor(red, 0, 0);
    ZolIVisProperties_var(text)->SetPropertiesAtt(values, ZolVisColor, ZolVisLines);
    ZolUndoRequest::Create("step");
  };
  auto* const text = ZolSysDynamicCast<ZolTextObject>(AddText("M8"));
  paint(text, 100);  // as commands do with what they have made
  EXPECT_EQ(100u, getRed(GetOwn(ditto)));
  paint(GetOwn(ditto), 50);
  paint(text, 200);
  EXPECT_EQ(50u, getRed(GetOwn(ditto)));
  // Takes back the 200 in the detail and then the 50 in the ditto. The 100 from the first step is
  // left, and the ditto shows it again.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(100u, getRed(GetOwn(ditto)));
}

// The copy made by mirroring must have a leader with its link, as the detail has, and not a loose
// one.
TEST_F(DittoTextsTest, AMirroredDittoHasItsLeadersFromTheDetail)
{
  ZolBaseUnknown_var leader;
  auto* const text = ZolSysDynamicCast<ZolTextObject>(AddText("M8"));
  text->AddLeader(-1, {10, 0}, leader, -1);
  text->FindLeader(1)->CreateAssociativePosition(AddLine(bolt, {0, 0}, {0, 20}), nullptr, ZolAssOnElement);
  // The axis for the mirroring, picked by the click at (60, 50).
  AddLine(view, {60, -20}, {60, 60});
  Select({AddDitto(view, bolt, {0, 0})});
  ZolEngine::Start("ZolQelSymmetryCmd");
  Click(60, 50);
  const auto* const copy = ZolSysDynamicCast<ZolFeatureObject>(view)->FindChild<ZolDittoObject>(2);
  ASSERT_TRUE(copy);
  EXPECT_EQ(1, copy->FindChild<ZolTextObject>()->FindLeader(1)->GetChildCount());
}
