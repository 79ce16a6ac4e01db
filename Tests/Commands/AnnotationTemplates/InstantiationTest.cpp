#include "PLMICatalogUsage.h"
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "TemplatesTest.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDrwAnnotation.h"
#include "ZolILinkableObject.h"
#include "ZolISpecObject.h"
#include "ZolQelVODToolbox.h"
#include "ZolViewerDriver.h"

class InstantiationTest : public TemplatesTest {
protected:
  void Select(std::initializer_list<ZolBaseUnknown_var> elements) const
  {
    const ZolEngine::Turn turn;
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    for (const ZolBaseUnknown_var& element : elements)
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(element));
  }
  void Instantiate(const ZolBaseUnknown_var& annTemplate) const
  {
    Select({annTemplate});
    ZolEngine::Start("ZolQelInstantiateTemplateCmd");
  }
  bool IsMultiSheetModeOn() const
  {
    bool isOn = false;
    ZolIDftMultiSheetMode_var(drawing)->GetMultiSheetMode(isOn);
    return isOn;
  }
};

TEST_F(InstantiationTest, OneTemplateGoesOnElementAfterElement)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50});
  Instantiate(mass);
  for (auto& t : ZolEngine::GetTrace()) printf("%s\n", t.c_str());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  EXPECT_TRUE(IsMultiSheetModeOn());
  ZolViewerDriver::Click(ZolMathPoint2D(10, 20));
  EXPECT_EQ("[M=XXX][M=1kg]", GetStrings());
  EXPECT_POINT(10, 20, GetTexts()[1]->GetPosition());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(50, 20));
  EXPECT_EQ("[M=XXX][M=1kg][M=2kg]", GetStrings());
  EXPECT_EQ("[Instantiate Text][Instantiate Text]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[M=XXX][M=1kg]", GetStrings());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(90, 20));
  EXPECT_EQ("[M=XXX][M=1kg][M=3kg]", GetStrings());
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(IsMultiSheetModeOn());

  SetMass(part1, "5kg");
  ZolISpecObject_var(GetTexts()[1])->Update();
  EXPECT_EQ("[M=XXX][M=5kg][M=3kg]", GetStrings());
}

TEST_F(InstantiationTest, ATemplateFromACatalogGoesOnAllThatIsSelected)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50});
  Select({part1, part2, part3});
  const PLMICatalogUsage_var catalog = mass;
  ASSERT_TRUE(catalog);
  ZolListValZolString usages;
  ZolListValZolUnicodeString labels;
  EXPECT_EQ(S_OK, catalog->GetUsages(usages, labels));
  EXPECT_EQ(ZolListValZolString{"InstantiateTextTemplate"}, usages);
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZolUnicodeString refusal;
  EXPECT_EQ(S_OK, catalog->CheckUsage(usages[1], editor, nullptr, refusal));

  const auto entry = ZolTake(ZolQelVODToolbox::CreateNewVOD());
  entry->SetLastElement(ZolILinkableObject_var(mass));
  int hasCommand = 0;
  const auto execute = [&](int starts) {
    const ZolEngine::Turn turn;
    EXPECT_EQ(S_OK, catalog->ExecuteUsage(entry, editor, usages[1], nullptr, starts, hasCommand));
  };
  execute(0);
  EXPECT_TRUE(hasCommand && !ZolEngine::GetActiveCommand());
  execute(1);
  EXPECT_EQ("[M=XXX][M=3kg][M=2kg][M=1kg]", GetStrings()) << "the last one first";
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[M=XXX]", GetStrings());
}
