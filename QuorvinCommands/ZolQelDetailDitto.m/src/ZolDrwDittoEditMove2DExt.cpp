/*
 * Lets a ditto be edited through ZolIEditMove2D, by the agent with handles that it creates and by
 * calls to BeginMove and Move. InitMove records the starting place and the converter of the view,
 * and has to run before a Move; both CreateAgent and BeginMove see to it. Move then works out the
 * new place from that start and hands it to ZolSetDittoPlace.
 */
#include "ZolDittoPlace.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDittoManipulatorAgent.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwEltInView.h"
#include "ZolIEditMovePanel.h"
#include "ZolIView.h"
#include "ZolQelEditMove2DAdapter.h"
#include "ZolQozTolerances.h"
#include "ZolSheetSnap.h"

/** A selected ditto is moved, scaled and turned by the handles of its agent. */
class ZolDrwDittoEditMove2DExt : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolDrwDittoEditMove2DExt);

public:
  ZolBaseUnknown* GetMovePanel() { return nullptr; }

  // Each move is the whole one since its begin.
  void BeginMove(ZolMathTransformation2D& move) override;
  /** A scaling is done about the origin of the ditto; whatever else moves that origin. */
  void Move(ZolMathTransformation2D& move) override;

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override { return CreateAgent(path); }
  ZolCommand* CreateRotateCommand(ZolPathElement* path) override { return CreateAgent(path); }

private:
  HRESULT InitMove();
  ZolCommand* CreateAgent(ZolPathElement* path);

  ZolMathTransformation2D _start;   // the place of the ditto when the move began
  ZolDrwCoordConverter _converter;  // of its view
  // Move asks it for the Shift key alone, and takes the key as not pressed when there is no agent.
  ZolWeakPointer<ZolDrwDittoManipulatorAgent> _agent;
};

ZOL_REGISTER(ZolDrwDittoEditMove2DExt, DataExtension, ZolIEditMove2D, "DrwDetail");

/** Details share the component name, and are not moved so. */
extern "C" ZolBaseUnknown* CreateBOAZolIEditMove2DZolDrwDittoEditMove2DExt(ZolBaseUnknown* impl)
{
  return ZolI2DDitto_var(impl) ? ZolFindTarget<ZolDrwDittoEditMove2DExt>(ZolIEditMove2D::ClassId(), impl)
                               : nullptr;
}
ZOL_BIND(ZolIEditMove2D, ZolDrwDittoEditMove2DExt, CreateBOAZolIEditMove2DZolDrwDittoEditMove2DExt);

extern "C" ZolBaseUnknown* CreateTIEZolIEditMovePanelZolDrwDittoEditMove2DExt(ZolBaseUnknown* impl)
{
  typedef ZolDrwDittoEditMove2DExt Self;
  return ZolI2DDitto_var(impl) ? ZolMakeTie<ZolIEditMovePanel, Self, TieZolIEditMovePanel<Self>>(impl)
                               : nullptr;
}
ZOL_BIND(ZolIEditMovePanel, ZolDrwDittoEditMove2DExt, CreateTIEZolIEditMovePanelZolDrwDittoEditMove2DExt);

HRESULT ZolDrwDittoEditMove2DExt::InitMove()
{
  _converter = {};
  const ZolIDrwEltInView_var element = GetImpl();
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  ZolIView_var view;
  ZOL_CHECK_TRUE(SUCCEEDED(element->GetView(view)), return E_UNEXPECTED);
  _converter.ModifyBaseView(view);
  return ZolGetDittoPlace(GetImpl(), _start);
}

ZolCommand* ZolDrwDittoEditMove2DExt::CreateAgent(ZolPathElement* path)
{
  // Without a view or a readable place there is nothing to measure moves from, so no command is
  // made.
  if (FAILED(InitMove())) return nullptr;
  auto* const agent = new ZolDrwDittoManipulatorAgent(path, GetImpl());
  _agent = agent;
  agent->ListenToHandles();
  return agent;
}

void ZolDrwDittoEditMove2DExt::BeginMove(ZolMathTransformation2D& move)
{
  InitMove();
  Move(move);
}

void ZolDrwDittoEditMove2DExt::Move(ZolMathTransformation2D& move)
{
  const ZolI2DDitto_var ditto = GetImpl();
  ZOL_ENSURE_HANDLER(ditto);
  double t[6], ratio = 1;
  // The start is left as it was, so moves replace one another: after 5 and then 8 to the right the
  // ditto stands 8 from its start, not 13, before any snapping.
  _start.GetCoef(t);
  ZolMathPoint2D place = ZolGetOrigin(_start), centre;
  if (move.IsScaling(centre, ratio)) {
    // Only the first four coefficients are scaled: a ratio of 2 makes (1, 0, 0, 1, 30, 40) into
    // (2, 0, 0, 2, 30, 40), whatever centre the move has. The lower limit applies to the ratio
    // since the start, not to the scale that results.
    ratio = std::max(ratio, ZolQozTolerances(ditto).GetTolerance(ZolQozTolerances::SmallestScale));
    for (int i = 0; i < 4; ++i) t[i] *= ratio;
  } else {
    const ZolDrwDittoManipulatorAgent* const agent = _agent;
    // The move and the snapping are in sheet coordinates whereas the place is in those of the
    // view, hence the way there and back.
    _converter.ViewToSheet(place);
    place = ZolSnapOnSheet(ZolFrmEditor::GetCurrentEditor(), move * place, std::nullopt,
                           agent && agent->IsShiftPressed());
    _converter.SheetToView(place);
  }
  ZolSetDittoPlace(ditto, {t[0], t[1], t[2], t[3], place.GetX(), place.GetY()});
}
