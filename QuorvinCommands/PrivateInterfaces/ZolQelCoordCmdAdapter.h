#pragma once
#include "ZolQelCoordCmd.h"

ZOL_FORWARD(ZolIView);

/** Dimensions of points, curves, and of what is built on lines or center lines, in the views of a drawing. */
class ZolQelCoordCmdAdapter : public ZolQelCoordCmd {
  ZOL_CLASS(ZolQelCoordCmdAdapter);

protected:
  ZolQelCoordCmdAdapter() = default;

  unsigned char FilterSelection(ZolDialogAgent* agent, void*) override;
  HRESULT GenerateCoordDim(ZolIDftCoordDimension_var& dimension, ZolPathElement& path) override;
  ZolString GetCatalog() override { return "ZolQelCoordCmd"; }
  unsigned char AuthorizeSwitchFromVisuToEditMode() override { return 0; }
  ZolQelLeaderSnapPreview* CreateLeaderSnapPreview(ZolPathElement* factoryPath) override;
  ZolSettingRepository* GetRepository() override;

private:
  /** Several elements may only be points. */
  static bool KeepSelection(ZolPathElement* path, bool several);
  /** Where a dimension of the element points to when nobody has indicated a place. */
  static HRESULT GetDefaultCreationPoint(const ZolBaseUnknown_var& feature, const ZolIView_var& view,
                                         ZolMathPoint2D& point);
  HRESULT CreateCoordDim(const ZolBaseUnknown_var& selection, const ZolIView_var& view,
                         const ZolMathPoint2D& point, ZolIDftCoordDimension_var& dimension);
};
