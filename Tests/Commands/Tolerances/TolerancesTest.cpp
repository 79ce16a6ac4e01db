#include "TolerancesTest.h"

#include "ZolAnnotationCorners.h"
#include "ZolEngine.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftGDT.h"
#include "ZolQelGeometricalToleranceItem.h"
#include "ZolToleranceTexts.h"
#include "ZolToleranceTokens.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlExpander.h"
#include "ZolVidCtlTab.h"
#include "ZolVidCtlTextInput.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

TolerancesTest::TolerancesTest() : ViewTest({0, 0}, ZolMathPoint2D(300, 0))
{
  SetOption("PaperGridSpacingSetting", 5.0);
  const int on = 1;
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->WritePreference("DrwPrefDimSystemSel", &on);
  L = AddLine(view, {0, 0}, {50, 0});
  K = AddLine(view, {0, 100}, {50, 100});
  AddLine(other, {0, 0}, {50, 0});
  T = AddText(100, 50);
  for (int i = 0; i < 3; ++i) {
    ZolIAnnFactory_var(view)->CreateDatumFeature({-100, 20.0 * i}, {-100, 20.0 * i + 10}, datums[i]);
    ZolIDftDatumFeature_var(datums[i])->SetLabel(ZolUnicodeChar(U'A' + i));
  }
}

void TolerancesTest::Start() { ZolEngine::Start("Zol2DBaseGDTCmd"); }

void TolerancesTest::PlaceOnL()
{
  ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  ZolViewerDriver::Click(ZolMathPoint2D(31, 29));
}

void TolerancesTest::PlaceOnK()
{
  ZolViewerDriver::Click(ZolMathPoint2D(20, 100));
  ZolViewerDriver::Click(ZolMathPoint2D(31, 129));
}

// ---- the panel

static ZolVidFraWindow* GetWindow() { return ZolVidDriver::FindWindow("GeometricalTolerancePanel"); }

static ZolVidCtlTab* GetTab()
{
  auto* const tab = static_cast<ZolVidCtlTab*>(ZolVidDriver::Find(GetWindow(), "ToleranceItemsTab"));
  return tab ? tab : throw std::runtime_error("no tolerance panel");
}

bool TolerancesTest::IsPanelOpen() { return GetWindow() && GetWindow()->GetVisibleFlag(); }

ZolVidWidget* TolerancesTest::Find(const char* name)
{
  ZolVidWidget* const page = GetTab()->GetPage(GetTab()->GetCurrentPage());
  ZolVidWidget* const found = ZolVidDriver::Find(page, name);
  return found ? found : ZolVidDriver::Find(GetWindow(), name);
}

bool TolerancesTest::Click(const char* button)
{
  ZolVidWidget* const found = Find(button);
  // A button with a symbol is a button inside.
  ZolVidWidget* const inner = ZolVidDriver::Find(found, "Button");
  return ZolVidDriver::Click(inner ? inner : found);
}

void TolerancesTest::Type(const char* name, const ZolUnicodeString& text)
{
  auto* const field = dynamic_cast<ZolVidCtlTextInput*>(Find(name));
  ASSERT_TRUE(field) << name;
  field->SetSelection(0, field->GetText().GetLengthInChar());
  EXPECT_TRUE(text.IsEmpty() ? ZolVidDriver::Key(field, ZolVidKeyDelete) : ZolVidDriver::Type(field, text))
      << name;
}

void TolerancesTest::PickDatum(int row, const char* list)
{
  ZolVidDriver::Expand(Find(list)->GetContainer(), 1);
  EXPECT_TRUE(ZolVidDriver::PickRow(Find(list), row));
}

int TolerancesTest::CountPages() { return GetTab()->GetPageCount(); }

void TolerancesTest::ShowPage(int line) { GetTab()->SetCurrentPage(line - 1); }

static ZolVidCtlCustomCombo* GetCombo(int line)
{
  return static_cast<ZolVidCtlCustomCombo*>(
      ZolVidDriver::Find(GetTab()->GetPage(line - 1), "ToleranceTypesCombo"));
}

int TolerancesTest::CountCharacteristics(int line) { return GetCombo(line)->GetLineCount(); }

void TolerancesTest::PickCharacteristic(int line, int index)
{
  ShowPage(line);
  EXPECT_TRUE(ZolVidDriver::Pick(GetCombo(line), index));
}

std::string TolerancesTest::GetPage(int line)
{
  EXPECT_EQ(std::to_string(line), GetTab()->GetPageLabel(line - 1).ToUtf8());
  const auto read = [&](const char* name) {
    return " " + static_cast<ZolVidCtlTextInput*>(ZolVidDriver::Find(GetTab()->GetPage(line - 1), name))
                     ->GetText()
                     .ToUtf8();
  };
  const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(
      GetCombo(line)->GetLineData(GetCombo(line)->GetSelectedIndex()));
  std::string page = symbol ? symbol->GetLabel().ToUtf8() : "-";
  for (const char* const name : {"ValueEditor", "Reference1", "Reference2", "Reference3"}) page += read(name);
  return page.substr(0, page.find_last_not_of(' ') + 1);
}

// ---- the drawing

std::vector<ZolIDftGDT_var> TolerancesTest::GetTolerances() const
{
  std::vector<ZolIDftGDT_var> tolerances;
  for (const ZolIView_var& holder : {view, other}) {
    ZolListValZolBaseUnknown_var annotations;
    ZolIAnnAnnotationSet_var(holder)->GetAnnotations(annotations);
    for (const ZolIDftGDT_var tolerance : annotations)
      if (tolerance) tolerances.push_back(tolerance);
  }
  return tolerances;
}

std::string TolerancesTest::Read(const ZolIDftGDT_var& tolerance)
{
  int lines = 0;
  tolerance->GetNumberOfLines(lines);
  const auto text = [&](int line, int index) {
    return ZolReadToleranceText(tolerance, line, index).ToUtf8();
  };
  std::string all = text(0, 0).empty() ? "" : text(0, 0) + " / ";
  for (int line = 1; line <= lines; ++line) {
    DftGDTSymbol code = DftGDTNone;
    tolerance->GetCharacteristic(line, code);
    std::string read = code ? ZolToleranceTokens::GetToken(code).ToUtf8() : "-";
    for (int index = 0; index < 4; ++index) read += " " + text(line, index);
    all += (line > 1 ? " | " : "") + read.substr(0, read.find_last_not_of(' ') + 1);
  }
  return all + (text(0, 1).empty() ? "" : " / " + text(0, 1));
}

std::string TolerancesTest::Read() const
{
  const std::vector<ZolIDftGDT_var> tolerances = GetTolerances();
  EXPECT_EQ(1u, tolerances.size());
  return tolerances.empty() ? "" : Read(tolerances.front());
}

ZolMathPoint2D TolerancesTest::GetCorner() const
{
  const std::vector<ZolIDftGDT_var> tolerances = GetTolerances();
  return tolerances.empty() ? ZolMathPoint2D() : ZolAnnotationCorners(tolerances.front()).topLeft;
}
