/*
 * Sets up a small drawing with typed parts and gives tests the means to build annotation templates
 * and to work the panel that inserts link templates. The constructor fills the type dictionary and
 * draws the lines; AddTemplate and AddTableTemplate both go through AddMass, which puts a link to
 * the mass into a text. The panel functions look their widgets up by name at every call and keep
 * no pointer to them. What they find comes back as plain text, so that a test can compare a whole
 * combo or list with one string.
 */
#include "TemplatesTest.h"

#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolKnowledge.h"
#include "ZolQelAnnLinkTemplateType.h"
#include "ZolQeuVIDFavoriteCombo.h"
#include "ZolTableCells.h"
#include "ZolTypeDictionary.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"

TemplatesTest::TemplatesTest() : part(ZolKnowledgeType::Add("Part")), pipe(ZolKnowledgeType::Add("Pipe"))
{
  // The types get their attributes before the parts are drawn, because AddPart sets the type from
  // the member "part" and then a value for "Mass".
  part->AddAttribute(ZolAttributeInfos("Mass"));
  pipe->AddAttribute(ZolAttributeInfos("Length"));
  ZolTypeDictionary::Get()->Add({"PkgA", "Package A", {part}});
  ZolTypeDictionary::Get()->Add({"PkgB", "Package B", {pipe}});
  part1 = AddPart({10, 20}, "1kg");
  part2 = AddPart({50, 20}, "2kg");
  part3 = AddPart({90, 20}, "3kg");
  // Drawn with AddLine instead of AddPart, so no type and no mass are attached to it.
  unknown = AddLine(view, {130, 20}, {140, 20});
}

ZolBaseUnknown_var TemplatesTest::AddPart(const ZolMathPoint2D& from, const char* mass, double length)
{
  const ZolBaseUnknown_var line = AddLine(view, from, from + ZolMathVector2D(length, 0));
  ZolKnowledgeData::Attach(line)->SetType(part);
  SetMass(line, mass);
  return line;
}

void TemplatesTest::SetMass(const ZolBaseUnknown_var& part, const char* mass)
{
  ZolKnowledgeData::Attach(part)->SetValue("Mass", mass);
}

ZolIDrwText_var TemplatesTest::AddTemplate(const ZolMathPoint2D& at, const char* start)
{
  const ZolIDrwText_var text = AddText(at, start);
  AddMass(text);
  return text;
}

ZolIDrwTable_var TemplatesTest::AddTableTemplate(const ZolMathPoint2D& topLeft)
{
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable(topLeft, 2, 4, 10, 17.5, table);
  // An empty cell works as well as a text with a start: AddMass then inserts at position 0.
  AddMass(ZolGetCellText(table, 1, 1));
  AddMass(ZolGetCellText(table, 2, 2));
  return table;
}

void TemplatesTest::AddMass(const ZolIDrwText_var& text)
{
  const ZolIDrwSubString_var subString = text;
  // Start and end are both the length of the text, which makes an empty range behind the last
  // character. With "M=" that is 2 to 2, so the link is added and nothing is replaced.
  const int end = text->GetString().GetLengthInChar();
  subString->SetCurrentSubstring(end, end, 1);
  EXPECT_EQ(S_OK, subString->InsertLinkTemplate(part, "Mass", 3));
  subString->Reset();
}

int TemplatesTest::CountLinkTemplates(const ZolBaseUnknown_var& text)
{
  ZolOmxBaseVector<ZolAnnLinkTemplate*> templates;
  // A text that does not offer the template interface leaves the vector empty and counts as 0.
  if (const ZolIDrwTextTemplate_var annTemplate = text) annTemplate->GetLinkTemplates(templates);
  return templates.Size();
}

void TemplatesTest::Instantiate(const ZolBaseUnknown_var& annTemplate) const
{
  // The selection has to be there before the start, since the command gets no other hint of what
  // to instantiate.
  Select({annTemplate});
  ZolEngine::Start("ZolQelInstantiateTemplateCmd");
}

// ---- the panel

ZolVidFraWindow* TemplatesTest::GetPanel() { return ZolVidDriver::FindWindow("InsertLinkTemplatePanel"); }

ZolVidWidget* TemplatesTest::Find(const char* name) { return ZolVidDriver::Find(GetPanel(), name); }

// Lines of a combo carry one of two kinds of data: a package with a line name, or an image with a
// label. A line with neither gives an empty text.
static std::string GetLine(const ZolVidCtlChoice* combo, int index)
{
  const ZolBaseUnknown_var line = combo->GetLineData(index);
  if (const auto* const package = ZolSysDynamicCast<ZolQeuVIDFavoriteComboData>(line))
    return package->GetLineName().ToUtf8();
  const auto* const label = ZolSysDynamicCast<ZolVidImageAndLabelData>(line);
  return label ? label->GetLabel().ToUtf8() : "";
}

std::string TemplatesTest::GetChoice(const char* combo)
{
  const auto* const choice = dynamic_cast<ZolVidCtlChoice*>(Find(combo));
  return choice ? GetLine(choice, choice->GetSelectedIndex()) : "";
}

std::string TemplatesTest::GetLines(const char* combo)
{
  const auto* const choice = dynamic_cast<ZolVidCtlChoice*>(Find(combo));
  std::string lines;
  // A combo that is not found ends the loop at once, so it reads the same as one without lines:
  // "".
  for (int i = 0; choice && i < choice->GetLineCount(); ++i) lines += "[" + GetLine(choice, i) + "]";
  return lines;
}

void TemplatesTest::Choose(const char* combo, const char* line)
{
  auto* const choice = dynamic_cast<ZolVidCtlChoice*>(Find(combo));
  // A fatal assertion leaves this function only; the calling test goes on with its next statement.
  ASSERT_TRUE(choice) << combo;
  for (int i = 0; i < choice->GetLineCount(); ++i)
    if (GetLine(choice, i) == line) return (void)ZolVidDriver::Pick(choice, i);
  ADD_FAILURE() << line << " is not in " << GetLines(combo);
}

// The list is looked up inside its section, for example "Section2" and then "ListOfItem", because
// the name of the list alone does not say which section is meant.
static ZolVidCtlListView* GetList(ZolVidWidget* panel, int section)
{
  ZolVidWidget* const found = ZolVidDriver::Find(panel, ("Section" + std::to_string(section)).c_str());
  return dynamic_cast<ZolVidCtlListView*>(ZolVidDriver::Find(found, "ListOfItem"));
}

bool TemplatesTest::SelectAttribute(int section, int row)
{
  return ZolVidDriver::PickRow(GetList(GetPanel(), section), row);
}

std::string TemplatesTest::GetAttributes(int section)
{
  ZolVidCtlListView* const list = GetList(GetPanel(), section);
  if (!list || !list->IsUsable()) return "";
  std::string rows;
  for (int i = 0; i < list->GetSourceModel()->GetCount(); ++i) {
    const auto* const item =
        ZolSysDynamicCast<ZolQelAnnLinkTemplateTypeItem>(list->GetSourceModel()->GetItem(ZolVidMdlIndex(i)));
    // A selected row gets a star: "[Mass*]" when it is selected, "[Mass]" when it is not.
    const auto& selected = list->GetSelectionModel()->GetSelectedIndexes();
    const bool isSelected = std::count(selected.begin(), selected.end(), ZolVidMdlIndex(i));
    rows += "[" + item->GetItemName().ToUtf8() + (isSelected ? "*]" : "]");
  }
  return rows;
}
