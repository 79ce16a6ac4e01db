/*
 * Turns the user's work with a 2D manipulator on a view into a picked point and a total move.
 * StartSelectCmd has to come first: it creates the manipulator, and both Indicate and Transform
 * refuse a notification from any other sender.
 */
#include "ZolQelViewInSelectCmd.h"

#include "ZolEventDistribution.h"
#include "ZolGetEnv.h"
#include "ZolIView.h"
#include "ZolIWkvView.h"

ZOL_REGISTER(ZolQelViewInSelectCmd, Implementation, ZolSkuManipAdapter, "ZolNull");

ZolQelViewInSelectCmd::ZolQelViewInSelectCmd(ZolBaseUnknown* view, ZolFrmEditor* editor,
                                             const ZolClassId& toManipulate, const ZolClassId& visu)
    : ZolSkuManipAdapter(view, editor, toManipulate, visu), _converter(ZolIView_var(view))
{}

int ZolQelViewInSelectCmd::StartSelectCmd(ZolFrmEditor* editor)
{
  _accumulated = {};
  _manipulator = new Zol2DManipulator(this, "ZolQelViewInSelectCmd_2DManipulator", nullptr,
                                      Zol2DManipulator::InPlane, 0);
  return ZolSkuManipAdapter::StartSelectCmd(editor);
}

HRESULT ZolQelViewInSelectCmd::Indicate(ZolCommand* sender, ZolNotification* notification)
{
  ZOL_CHECK_TRUE(sender && sender == _manipulator, return E_UNEXPECTED);
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(sender, notification);
  ZOL_CHECK_PTR(indication, return E_UNEXPECTED);
  _indicatedPoint = indication->GetPoint();
  return S_OK;
}

HRESULT ZolQelViewInSelectCmd::Transform(ZolCommand* sender, ZolNotification* notification)
{
  ZOL_CHECK_TRUE(sender && sender == _manipulator, return E_UNEXPECTED);
  const auto step = ZolEventDistribution::Ask<ZolTransformation2DNotification>(sender, notification);
  ZOL_CHECK_PTR(step, return E_UNEXPECTED);
  // The new step goes on the left of the product built up since StartSelectCmd, so _translation is
  // the whole move and not just the last step.
  _accumulated = step->GetTransformation() * _accumulated;
  _translation = _accumulated.GetTranslation();
  // The copied translation is converted, while _accumulated stays in sheet terms because the next
  // step is multiplied onto it.
  _converter.SheetToView(_translation);
  return S_OK;
}

bool ZolQelViewInSelectCmd::IsCapable(int question)
{
  switch (question) {
    case 1: return !ZolGetEnv("Zol_SPM_LA");
    case 4: return ZolIWkvView_var(GetObject()) != nullptr;
    case 5: return true;
    default: return false;
  }
}

ZolMathTransformation2D ZolQelViewInSelectCmd::GetViewToSheet()
{
  const std::unique_ptr<Zol3x3Matrix> matrix(_converter.GetViewToSheetMatrix());
  // Without a matrix the caller gets a default-built transformation. Otherwise the matrix is freed
  // on return, so its axes and its move are handed over as six plain numbers.
  if (!matrix) return {};
  const ZolMathVector2Df &x = matrix->GetXAxis(), &y = matrix->GetYAxis(), &move = matrix->GetTranslation();
  return {x.GetX(), x.GetY(), y.GetX(), y.GetY(), move.GetX(), move.GetY()};
}
