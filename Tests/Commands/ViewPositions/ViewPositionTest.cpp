/*
 * Reads and changes the place of a view for the tests of this directory, as short text that can be
 * compared whole.
 */
#include "ViewPositionTest.h"

#include <sstream>

#include "ZolFrmEditor.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolUndoRequest.h"

std::string ViewPositionTest::GetPlace(const ZolIView_var& view)
{
  const ZolIDftViewPositioning_var place = view;
  // Rounds to three decimals, so that computing errors do not show. Adding 0.0 turns a negative
  // zero into a plain one, which would print as "-0".
  const auto round = [](double value) { return std::round(value * 1000) / 1000 + 0.0; };
  std::ostringstream out;
  out << round(place->GetPosition().GetX()) << "," << round(place->GetPosition().GetY());
  // An angle that rounds to zero degrees is left out.
  if (const double angle = round(place->GetAngle() * ZolRadianToDegree)) out << " @" << angle;
  return out.str();
}

void ViewPositionTest::MoveTo(const ZolIView_var& view, const Point& place)
{
  const ZolEngine::Turn turn;
  ZolIDftViewPositioning_var(view)->SetPosition(place);
  ZolUndoCommand::Create("Move");
}

int ViewPositionTest::CountSelected() { return ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize(); }
