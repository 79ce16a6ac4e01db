/*
 * Checks two helpers for dimensions: one hides or shows a representation according to the space
 * that the editor displays, the other finds the view that holds a dimension.
 */
#include "ViewTest.h"
#include "Zol2DReps.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolFrmEditor.h"
#include "ZolIHideShow.h"

typedef ZolDrwQDimUIServices Services;

class DimensionSights : public ViewTest {};

TEST_F(DimensionSights, AreHiddenInTheSpaceThatTheUserSees)
{
  Zol2DBagRep* const rep = Zol2DBagRep::CreateRep();
  for (const int state : {1, 0}) {
    ZolIHideShow_var(ZolFrmEditor::GetCurrentEditor())->SetHideShowState(state);
    for (const int mode : {1, 0}) {
      EXPECT_EQ(S_OK, Services::SetShowMode(rep, mode));
      // In state 1, mode 1 hides the representation; in state 0 the same mode leaves it visible.
      EXPECT_EQ(state ? mode : 1 - mode, rep->IsHidden());
    }
  }
  rep->Destroy();
  EXPECT_EQ(E_FAIL, Services::SetShowMode(nullptr, 1));
}

TEST_F(DimensionSights, LieInTheViewOfTheDimension)
{
  const auto dimension = ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {40, 20}});
  EXPECT_TRUE(view->IsEqual(Services::GetViewFromDim(dimension)));
  EXPECT_FALSE(Services::GetViewFromDim(nullptr));
  EXPECT_TRUE(ZolCheckLog::Expect("", "Entry pointer not valid"));
}
