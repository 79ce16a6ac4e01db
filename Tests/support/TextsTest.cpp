/*
 * Plays a user who writes with the text command, and reads back the texts of the view. Typing
 * works on the dialog of the command, which is looked up anew among the open windows each time, so
 * the command must have opened it before.
 */
#include "TextsTest.h"

#include "ZolAnnotationDriver.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwSubString.h"
#include "ZolIVrnParm.h"
#include "ZolParameterObject.h"
#include "ZolViewerDriver.h"

TextsTest::TextsTest() { SetOption("PaperGridSpacingSetting", 10.0); }

void TextsTest::StartTextCommand(int context) { ZolEngine::Start("Zol2DBaseTextCmd", &context); }

void TextsTest::PressAndRelease(const ZolMathPoint2D& point) { ZolViewerDriver::Click(point); }

ZolDlgDialog* TextsTest::GetDialog()
{
  // Null when no open window has this name.
  for (ZolDialog* window : ZolDlgDriver::Windows())
    if (window->GetName() == "ZolDrwTextEditDlg") return dynamic_cast<ZolDlgDialog*>(window);
  return nullptr;
}

ZolDlgEditor* TextsTest::GetField()
{
  return dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(GetDialog(), "EnterField"));
}

void TextsTest::Type(const ZolUnicodeString& text) { EXPECT_TRUE(ZolDlgDriver::Type(GetField(), text)); }

void TextsTest::LinkLength(const ZolIDrwText_var& text, int start, int end)
{
  const auto length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12));
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(length);
  const ZolIDrwSubString_var part = text;
  // `part` is another interface of the same text, so the range set here decides where InsertLink
  // puts the link. It must be set before, and Reset lifts it again so that later changes are not
  // confined to it.
  part->SetCurrentSubstring(start, end, 1);
  ZolAnnotationDriver::InsertLink(text, ZolIVrnParm_var(length));
  part->Reset();
}

std::vector<ZolIDrwText_var> TextsTest::GetTexts() const
{
  ZolListValZolBaseUnknown_var all;
  ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
  // Converts every annotation to a text. GetStrings calls each of them, so it needs a view whose
  // annotations are all texts.
  return {all.begin(), all.end()};
}

std::string TextsTest::GetStrings() const
{
  std::string strings;
  // The brackets keep an empty text visible: "Hello" and an empty one give "[Hello][]".
  for (const ZolIDrwText_var& text : GetTexts()) strings += "[" + text->GetString().ToUtf8() + "]";
  return strings;
}
