#include "ZolSheetSnap.h"

#include "ZolPathElement.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"

ZolMathPoint2D ZolSnapOnSheet(ZolFrmEditor* editor, ZolMathPoint2D point,
                              std::optional<ZolQelSnapToolbox::SnapSetting> setting, unsigned char invert)
{
  ZolPathElement activeView;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(editor, activeView);
  if (!setting) ZolQelSnapToolbox::GetAnnotSnapSettingContext(&activeView, setting.emplace());
  const ZolQozCoordConverter converter(&activeView);
  converter.TopToLeaf(point);
  ZolQelSnapToolbox::SnapOnGridIfNeeded(point, *setting, invert, &activeView);
  converter.LeafToTop(point);
  return point;
}
