#include "LabelsTest.h"
#include "ZolApplicationFrame.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDocumentProtected.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnchorPoint.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwTextProperties.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

/** The label hangs from (20, 80): a text, below it a table, and a note at the bottom. */
class LabelEditionTest : public LabelsTest {
protected:
  /** Among the details. */
  void AddTemplate()
  {
    const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
    ZolBaseUnknown_var main;
    details->GetMainView(main);
    drawing->SetCurrentSheet(details);
    label = AddLabel(main, {20, 80}, true);
  }
  void AddInstance(std::initializer_list<int> modifiable = {})
  {
    label = AddLabel(view, {20, 80}, true);
    for (const int number : modifiable) SetModifiable(number);
  }
  void SetModifiable(int number) const
  {
    ZolIAnnPickableInSymbol_var(GetMember(label, number))->SetPickable(1);
  }

  void Edit() const { ZolViewerDriver::DoubleClick(onNote); }
  /** The numbers of the selected annotations; 0 is the label itself. */
  std::string GetSelected() const
  {
    std::string selected;
    for (const auto& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths()) {
      int number = path->GetLeafElement()->IsEqual(label) ? 0 : 9;
      for (int i = 1; i <= 3; ++i)
        if (path->GetLeafElement()->IsEqual(GetMember(label, i))) number = i;
      selected += std::to_string(number);
    }
    return selected;
  }
  /** Of the whole label, on the sheet. */
  ZolMathPoint2D GetPlace(int corner = 0) const
  {
    ZolMathPoint2D corners[4];
    ZolIDrwAnnotationComponent_var(label)->GetCorners(corners[0], corners[1], corners[2], corners[3]);
    return corners[corner];
  }
  static void Choose(const ZolMathPoint2D& at, const char* item)
  {
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::RightClick(at), item))) << item;
  }

  const ZolMathPoint2D onText{22, 78}, onTable{30, 65}, onCellB{50, 65}, onNote{22, 48}, betweenThem{50, 50};
  ZolBaseUnknown_var label;
};

TEST_F(LabelEditionTest, ATemplateIsEditedInPlace)
{
  AddTemplate();
  Edit();
  EXPECT_EQ("EditState", GetState());
  EXPECT_EQ("", GetSelected());

  ZolViewerDriver::DoubleClick(onText);
  EXPECT_EQ("WaitEditState", GetState());
  Type("Gate valve");
  PressInFreeSpace();
  EXPECT_EQ("EditState", GetState());
  EXPECT_EQ("1", GetSelected());

  ZolViewerDriver::DoubleClick(onTable);
  EXPECT_EQ("SelPosView", GetState());
  ZolViewerDriver::Click(onCellB);
  ZolViewerDriver::Key(0, 0, "7");
  PressInFreeSpace();
  PressInFreeSpace();
  EXPECT_EQ("EditState", GetState());
  EXPECT_EQ("2", GetSelected());
  EXPECT_EQ("Gate valve [A|7] Note", Read(label));

  PressInFreeSpace();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("0", GetSelected());
  EXPECT_EQ("[Text Edition][Text Edition]", GetUndoTitles());
}
