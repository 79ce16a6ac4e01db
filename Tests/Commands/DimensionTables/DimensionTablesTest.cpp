/*
 * Gives the tests of the table command a way to put named points into a view, select them in the
 * current editor, work the dialog's widgets by name and read back the outcome. The readers turn
 * widgets and annotations into plain strings or numbers, so a test can compare a whole state with
 * one literal. A widget that is missing or of another class reads as NAN or as an empty string.
 */
#include "DimensionTablesTest.h"

#include <cstdio>

#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIAlias.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwAnnotation.h"
#include "ZolISketch.h"
#include "ZolSketchObject.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidCtlSpinBox.h"
#include "ZolVidGP.h"

ZolBaseUnknown_var DimensionTablesTest::AddPoint(const ZolMathPoint2D& at, const char* name)
{
  const auto point = ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(at.Data()));
  ZolIAlias_var(point)->SetAlias(name);
  return point;
}

void DimensionTablesTest::Select(std::initializer_list<ZolBaseUnknown_var> elements)
{
  for (const ZolBaseUnknown_var& element : elements)
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(element));
}

void DimensionTablesTest::Type(ZolVidWidget* editor, const char* text)
{
  // The cast also gives null when the widget was not found. ASSERT_TRUE then leaves only this
  // method, and the calling test goes on.
  auto* const line = dynamic_cast<ZolVidCtlLineEditor*>(editor);
  ASSERT_TRUE(line);
  // Selecting the whole text first makes the paste replace it instead of adding to it.
  line->SetSelection(0, line->GetText().GetLengthInChar());
  EXPECT_TRUE(ZolVidDriver::Paste(line, text));
}

double DimensionTablesTest::GetValue(const char* spinBox)
{
  const auto* const widget = dynamic_cast<ZolVidCtlDoubleSpinBox*>(Find(spinBox));
  // NAN equals no number, so a comparison with an expected value fails when the widget is missing.
  return widget ? widget->GetValue() : NAN;
}

std::string DimensionTablesTest::ReadLabel(const char* name)
{
  const auto* const label = dynamic_cast<ZolVidGPLabel*>(Find(name));
  return label ? label->GetText().ToUtf8() : "";
}

std::string DimensionTablesTest::ReadCombo(const char* name)
{
  const auto* const combo = dynamic_cast<ZolVidCtlSimpleCombo*>(Find(name));
  std::string lines;
  for (int i = 0; combo && i < combo->GetLineCount(); ++i) {
    const std::string label = combo->GetLineLabel(i).ToUtf8();
    // Three lines A, B and C with the second selected give "A, [B], C".
    lines += (i ? ", " : "") + (i == combo->GetSelectedIndex() ? "[" + label + "]" : label);
  }
  return lines;
}

void DimensionTablesTest::Finish(const ZolMathPoint2D& at)
{
  PressOK();
  ZolViewerDriver::Click(at);
}

template <class Read>
static std::string ReadAnnotations(const ZolIView_var& view, Read read)
{
  ZolListValZolBaseUnknown_var annotations;
  ZolIAnnAnnotationSet_var(view)->GetAnnotations(annotations);
  std::string all;
  for (const ZolBaseUnknown_var& annotation : annotations) {
    const std::string text = read(annotation);
    // A reader returns an empty string for annotations of another kind, which is how ReadTables
    // and ReadTexts pick their own from the same set.
    if (text.empty()) continue;
    const ZolMathPoint2D place = ZolIDrwAnnotation_var(annotation)->GetPosition();
    char at[40];
    // Rounding to three decimals hides numeric noise, and adding 0 turns a negative zero into a
    // plain one: -0.0001 rounds to -0 and prints as "0".
    std::snprintf(at, sizeof at, " at %g,%g", std::round(place.GetX() * 1e3) / 1e3 + 0,
                  std::round(place.GetY() * 1e3) / 1e3 + 0);
    all += (all.empty() ? "" : "  ") + text + at;
  }
  return all;
}

std::string DimensionTablesTest::ReadTables() const
{
  return ReadAnnotations(view, [](const ZolIDrwTable_var& table) { return table ? Read(table) : ""; });
}

std::string DimensionTablesTest::ReadTexts() const
{
  return ReadAnnotations(view,
                         [](const ZolIDrwText_var& text) { return text ? text->GetString().ToUtf8() : ""; });
}

int DimensionTablesTest::CountGeometry() const
{
  ZolListValZolBaseUnknown_var elements;
  ZolISketch_var(view)->ListGeometry(ZolI2DWFGeometry::ClassId(), elements);
  // An element counts once, however many of its draw records are visible.
  return static_cast<int>(std::ranges::count_if(elements, [](const ZolBaseUnknown_var& element) {
    return std::ranges::any_of(ZolViewerDriver::RecordsOf(element), &ZolDrawRecord::visible);
  }));
}

bool DimensionTablesTest::IsSymbolSeen() const
{
  const auto isName = [](const ZolDrawRecord& record) { return record.visible && !record.text.IsEmpty(); };
  // The three points account for a count of 3 themselves, so only a fourth visible element or a
  // visible text reveals the symbol.
  return CountGeometry() > 3 || std::ranges::any_of(ZolViewerDriver::Records(), isName);
}
