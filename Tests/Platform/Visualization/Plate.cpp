/*
 * Shows a plate as a filled square and lets it be dragged. Translate gives an agent whose handle
 * manipulates the plate's present rep, while BeginMove and Move turn a motion of the sheet into a
 * new place and dispatch a change. BeginMove has to come first, because it records the start from
 * which Move reckons.
 */
#include "Plate.h"

#include "Zol2DReps.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtIVisu.h"
#include "ZolIEdit.h"
#include "ZolIEditMove2D.h"
#include "ZolIWorkingContext.h"
#include "ZolManipulatorAgent.h"
#include "ZolVisuHandle.h"

ZOL_REGISTER(Plate, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIEditMove2D, Plate);
ZOL_TIE(ZolIEdit, Plate);

class PlateVisu : public ZolExtIVisu {
  ZOL_CLASS(PlateVisu);

public:
  ZolRep* BuildRep() override
  {
    const auto* const plate = dynamic_cast<Plate*>(GetImpl());
    const float x = float(plate->place.GetX()), y = float(plate->place.GetY());
    const float corners[] = {x - 2, y - 2, x + 2, y - 2, x + 2, y + 2, x - 2, y + 2};
    return new Zol2DPolygonRep(corners, 4, ZolFillOpaque);
  }
};
ZOL_REGISTER(PlateVisu, DataExtension, ZolI2DGeoVisu, "Plate");
ZOL_TIE(ZolI2DGeoVisu, PlateVisu);

ZolCommand* Plate::Translate(ZolPathElement*)
{
  auto* const agent = new Zol2DManipulatorAgent(this);
  auto* const rep = dynamic_cast<Zol2DRep*>(ZolI2DGeoVisu_var(this)->GiveRep());
  auto* const handle = new Zol2DVisuHandle(agent, "Plate", 0, 0, 0, nullptr, Zol2DManipulator::InPlane);
  handle->GetManipulator()->AddRepToManipulate(rep);
  agent->AddTranslationHandle(handle);
  return agent;
}

void Plate::BeginMove(ZolMathTransformation2D& move)
{
  _start = place;
  Move(move);
}

void Plate::Move(ZolMathTransformation2D& move)
{
  // Moves are those of the sheet.
  const ZolIWorkingContext_var view = ZolTake(GetFather());
  // The move is applied to the start and not to place, or earlier steps would count twice. In a
  // view at (50, 20) with scale 2, a start of (0, 0) lies at (50, 20); moved by (10, 10) it is at
  // (60, 30), which gives the place (5, 5).
  ZolMathPoint2D moved = _start;
  view->LocalToSheet(moved);
  moved = move * moved;
  view->SheetToLocal(moved);
  Assign(place, moved);
  ZolDfsVisuEventsToolbox::DispatchModify(this);
}

ZolCommand* Plate::Activate(ZolPathElement*)
{
  ++edits;
  return nullptr;
}
