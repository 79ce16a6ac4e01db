/*
 * Sets up the part that links lead to and performs the steps the tests have in common: selecting,
 * editing a text, starting the link command and reading its list. The part stands behind a
 * generated edge, so a click on that edge fills the list with the part's attributes. The functions
 * that read or pick rows look for the open dialog by its name, so the link command has to be
 * running before they are called.
 */
#include "AttributeLinksTest.h"

#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnLinkDescriptor.h"
#include "ZolIDrwSubString.h"
#include "ZolListView.h"
#include "ZolListViewController.h"
#include "ZolPlaneCurve.h"
#include "ZolViewerDriver.h"

AttributeLinksTest::AttributeLinksTest()
    : part(ZolTake(new ZolFeatureObject("MechanicalPart"))),
      length(ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12)))
{
  part->SetAlias("Part1");
  part->AddChild(length);
  // The edge runs along y = -30 from x = 0 to 50, so the tests' click at (20, -30) meets it well
  // away from its ends.
  const ZolPlaneLine edge({0, -30}, {50, -30});
  ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, part);
}

void AttributeLinksTest::Link(const ZolIDrwText_var& text, ZolBaseUnknown* parameter)
{
  // Start and end are equal, an empty range behind the last character: 2 and 2 for "L=". The link
  // is thus added and replaces nothing.
  const int end = text->GetString().GetLengthInChar();
  const ZolIDrwSubString_var subString = text;
  subString->SetCurrentSubstring(end, end, 1);
  const auto link = ZolTake(ZolIAnnLinkDescriptor::CreateInstance());
  link->SetParameterLink(parameter, 1);
  EXPECT_EQ(S_OK, subString->InsertLink(link));
  subString->Reset();
}

void AttributeLinksTest::Select(std::initializer_list<ZolBaseUnknown_var> elements) const
{
  // Lives until the function returns, so all elements are added within one turn. The selection is
  // not emptied first; the elements join what it already holds.
  const ZolEngine::Turn turn;
  for (const ZolBaseUnknown_var& element : elements)
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(element));
}

void AttributeLinksTest::Edit(const ZolIDrwText_var& text)
{
  ZolViewerDriver::DoubleClick(text->GetPosition() + ZolMathVector2D(2, -1.75));
  const int end = text->GetString().GetLengthInChar();
  // Equal ends place the caret without selecting any characters.
  EXPECT_TRUE(ZolDlgDriver::Select(GetField(), end, end));
}

void AttributeLinksTest::StartLinkCommandByMenu()
{
  ZolDialog* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(-60, -60));
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "AttributeLink")));
}

// Returns the first window of that name; null if there is none or if it is not a ZolDlgDialog.
ZolDlgDialog* AttributeLinksTest::FindDialog(const char* name)
{
  for (ZolDialog* window : ZolDlgDriver::Windows())
    if (window->GetName() == name) return dynamic_cast<ZolDlgDialog*>(window);
  return nullptr;
}

ZolListView* AttributeLinksTest::GetList() { return ZolListView::Find(GetLinkDialog(), "List"); }

std::string AttributeLinksTest::GetRows()
{
  std::string rows;
  const auto getCell = [](const ZolBaseUnknown_var& row, const char* column) {
    return GetList()->GetModel()->GetCellText(row, column).ToUtf8();
  };
  for (const ZolBaseUnknown_var& row : GetList()->GetRows())
    rows +=
        "[" + getCell(row, "Attribute") + "|" + getCell(row, "Value") + "|" + getCell(row, "Origin") + "]";
  return rows;
}

ZolBaseUnknown_var AttributeLinksTest::FindRow(const ZolUnicodeString& attribute)
{
  for (const ZolBaseUnknown_var& row : GetList()->GetRows())
    if (GetList()->GetModel()->GetCellText(row, "Attribute") == attribute) return row;
  // ADD_FAILURE records the failure without leaving the function, so null is still returned.
  ADD_FAILURE() << attribute.ToUtf8() << " is not listed";
  return nullptr;
}

void AttributeLinksTest::SelectRow(const ZolUnicodeString& attribute)
{
  if (attribute.IsEmpty())
    GetList()->GetController()->PickRows({});
  else
    GetList()->GetController()->PickRows({FindRow(attribute)});
}
