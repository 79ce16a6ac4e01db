// What the user does with a picture in a cell.

#include "TableEditionTest.h"
#include "ZolFiles.h"
#include "ZolImageDialogs.h"

// Each test starts with the table under edition and a picture of 5.29 by 5.29 mm in cell (2, 2),
// which hides the text of that cell without removing it.
class CellPictureTest : public TableEditionTest {
protected:
  CellPictureTest()
  {
    Edit();
    Press(Cell(2, 2));
    OpenChooser();
    ZolDlgDriver::ChooseFile(ZolDlgDriver::Windows().back(), ZolGetImagePathName("I_QelPackagePicker.png"));
  }
  static void OpenChooser()
  {
    ZolDialog* const menu = ZolViewerDriver::RightClick(Cell(2, 2));
    ZolDlgDriver::Press(menu->GetChildFromName("Insert")->GetChildFromName("InsertPicture"));
    ZolViewerDriver::CloseMenu();
  }

  /** In hundredths of a millimetre. */
  static std::string GetSize()
  {
    // The first image drawn is measured between opposite corners of its clip, so cropping counts
    // as well as scaling. Without an image the result is empty.
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.kind == ZolRecordKind::Image) {
        const ZolMathVector2D diagonal = record.clips[0][2] - record.clips[0][0];
        return std::to_string(std::lround(diagonal.GetX() * 100)) + " x " +
               std::to_string(std::lround(diagonal.GetY() * 100));
      }
    return "";
  }
  static std::string GetMenu()
  {
    const std::string menu = ReadMenu(ZolViewerDriver::RightClick(Cell(2, 2)));
    ZolViewerDriver::CloseMenu();
    return menu;
  }
  // Resizing and cropping both show this handle, so it stands for either of them.
  static bool HasPictureHandles() { return GetHandlePlaces().contains("ScaleTR"); }
};

TEST_F(CellPictureTest, ItIsResizedCroppedAndStretched)
{
  EXPECT_EQ(GetSize(), "529 x 529");
  // In a cell with text this key would begin typing; on a picture it changes nothing.
  ZolViewerDriver::Key(0, 0, "7");
  EXPECT_EQ(GetState(), "SelPosView");

  ZolViewerDriver::DoubleClick(Cell(2, 2));
  ASSERT_TRUE(HasPictureHandles());
  ASSERT_TRUE(ZolViewerDriver::DragHandle("ScaleRC", {2, 0}));
  EXPECT_EQ(GetSize(), "729 x 529");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetSize(), "529 x 529");
  ZolEngine::Escape();
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_FALSE(HasPictureHandles());

  Choose(Cell(2, 2), "CropPicture");
  // Cropping takes 2 from the width and 1 from the height: 5.29 by 5.29 becomes 3.29 by 4.29.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {-2, -1}));
  EXPECT_EQ(GetSize(), "329 x 429");
  Press(Cell(3, 3));
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_FALSE(HasPictureHandles());

  Press(Cell(2, 2));
  Choose(Cell(2, 2), "StretchPicture");
  // Stretched, the picture fills its cell of 20 by 10. Cropping is then no longer offered, and a
  // double click leaves the state as it is.
  EXPECT_EQ(GetSize(), "2000 x 1000");
  EXPECT_EQ(GetMenu().find("CropPicture"), std::string::npos);
  ZolViewerDriver::DoubleClick(Cell(2, 2));
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetSize(), "329 x 429");
  EXPECT_NE(GetMenu().find("CropPicture"), std::string::npos);
}

TEST_F(CellPictureTest, TheTextIsSeenAgainWhenItIsDeletedInTheTree)
{
  ZolEngine::Escape();
  ZolBaseUnknown_var picture;
  // While the picture is there, the cell gives it as its object instead of the text.
  table->GetCellObject(2, 2, picture);
  ZolEngine::PickInTree(MakePath({drawing, sheet, view, table, picture}), 1);
  ZolEngine::Start("ZolDrwCCP_DeleteCom");
  EXPECT_EQ(GetSize(), "");
  EXPECT_EQ(ReadRow(2), "C 4 x r2");
}

TEST_F(CellPictureTest, ItsCellHasTheSizeThatTheUserGives)
{
  GetText(2, 2)->SetString("A text behind it asks for no room");
  const auto getWidth = [this] {
    double width = 0;
    ZolIDrwTableModel_var(table)->GetColumnWidth(2, width);
    return width;
  };
  EXPECT_EQ(getWidth(), 20);
  // The long text behind the picture must not widen the column. The picture itself, 5.29 wide,
  // fits into the 8.3.
  editor->SetColumnsWidth(1);
  EXPECT_DOUBLE_EQ(getWidth(), 8.3) << "as its other texts need";
}

TEST_F(CellPictureTest, ItsHandlesFollowTheTable)
{
  ZolViewerDriver::DoubleClick(Cell(2, 2));
  const ZolMathPoint2D former = GetHandle("ScaleTR");
  // Column 1 grows by 5 and pushes the picture to the right by as much.
  Drag(ColumnBorder(1), {5, 0});
  EXPECT_LT((former + ZolMathVector2D(5, 0)).DistanceTo(GetHandle("ScaleTR")), 1e-4);
  // They go with the picture.
  EXPECT_TRUE(ZolEngine::Undo());
  // The first undo took back the drag, this one the insertion of the picture.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(HasPictureHandles());
}

TEST_F(CellPictureTest, ItsPixelsAreEdited)
{
  Choose(Cell(2, 2), "EditPicture");
  auto* const panel = dynamic_cast<ZolMMediaImageDlgEdit*>(ZolDlgDriver::Windows().back());
  ASSERT_TRUE(panel);
  const std::vector<unsigned char> pixels(10 * 10 * 3);
  panel->SetImage(ZolTake(ZolPixelImage::CreateFromPixels(pixels.data(), 10, 10)));
  ZolDlgDriver::PressOK(panel);
  // 10 pixels come to 2.65 mm, that is 25.4 / 96 mm for each.
  EXPECT_EQ(GetSize(), "265 x 265");
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetSize(), "529 x 529");
}

TEST_F(CellPictureTest, ADeletedTableTakesTheChooserWithIt)
{
  // The chooser waits in a state of its own within the edition; without the table both have to
  // end.
  OpenChooser();
  EXPECT_EQ(GetState(), "waitForPictureState");
  Delete(table);
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(ZolDlgDriver::Windows().empty());
}
