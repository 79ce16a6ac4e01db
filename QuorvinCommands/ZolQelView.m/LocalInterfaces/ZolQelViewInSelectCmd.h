/*
 * Drags one view over its sheet. The movement since the press is gathered here in sheet
 * coordinates, next to a coordinate converter that stays the same for the life of the command.
 */
#pragma once
#include "ZolDrwCoordConverter.h"
#include "ZolSkuManipAdapter.h"

/** Drags a selected view over its sheet. */
class ZolQelViewInSelectCmd : public ZolSkuManipAdapter {
  ZOL_CLASS(ZolQelViewInSelectCmd);

public:
  ZolQelViewInSelectCmd(ZolBaseUnknown* view, ZolFrmEditor* editor, const ZolClassId& toManipulate,
                        const ZolClassId& visu);

  int StartSelectCmd(ZolFrmEditor* editor) override;
  // Forgets the movement gathered so far, so that the next drag does not begin with that of the
  // last.
  void ResetManipulation() override { _accumulated = {}; }
  HRESULT Transform(ZolCommand* sender, ZolNotification* notification) override;
  HRESULT Indicate(ZolCommand* sender, ZolNotification* notification) override;
  bool IsCapable(int question) override;
  ZolMathTransformation2D GetViewToSheet() override;

private:
  ZolMathTransformation2D _accumulated;  // since the press, in sheet coordinates
  const ZolDrwCoordConverter _converter;
};
