/*
 * Feeds lists of possible constraints to the panel and checks which of them it offers: of Radius,
 * Tangency and Equal just Tangency is left, and with nothing left Start must not return the panel.
 */
#include "QuickDimensionTest.h"
#include "ZolCom2DConstraintPanel.h"
#include "ZolEngine.h"

class ConstraintPanelTest : public QuickDimensionTest {};

TEST_F(ConstraintPanelTest, ConstraintsThatMeasureAreNotOffered)
{
  typedef ZolListValZolUnicodeString Names;
  const std::pair<Names, Names> cases[] = {
      {{"Distance", "Angle"}, {}}, {{"Radius", "Tangency", "Equal"}, {"Tangency"}}, {{}, {}}};
  for (const auto& [possible, offered] : cases) {
    ZolCom2DConstraintPanel::SetPossibleConstraints(possible);
    const auto* const panel =
        dynamic_cast<ZolCom2DConstraintPanel*>(ZolEngine::Start("ZolDrw2DConstraintPanel"));
    EXPECT_EQ(offered.Size() > 0, panel != nullptr);
    if (panel) {
      EXPECT_EQ(offered, panel->GetOfferedConstraints());
    }
    ZolEngine::Escape();
  }
}
