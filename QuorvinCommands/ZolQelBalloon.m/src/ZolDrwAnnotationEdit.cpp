/*
 * Turns a double-click into the command that edits the clicked annotation. The type of the edited
 * object decides: datums get their command directly, while balloons and simple texts get theirs
 * from a context found along the picked path. A null result means that no edit command is made.
 */
#include "Zol2DBaseDatumFeatureCmd.h"
#include "Zol2DBaseDatumTargetCmd.h"
#include "ZolFrmLayout.h"
#include "ZolIDftBalloon.h"
#include "ZolIDftCoordDimension.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDrwSimpleText.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPathElement.h"
#include "ZolQelEditAdapter.h"
#include "ZolTextCmdContexts.h"

/** A double-click on a balloon, a datum or a simple text opens it for edition. Coordinate dimensions are not edited so. */
class ZolDrwAnnotationEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolDrwAnnotationEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement* picked) override;
};
ZOL_REGISTER(ZolDrwAnnotationEdit, DataExtension, ZolIEdit, "DrwSimpleText", "DftBalloon", "DftDatumTarget",
             "DftDatumFeature", "DftCoordDimension");
ZOL_BOA(ZolIEdit, ZolDrwAnnotationEdit);

ZolCommand* ZolDrwAnnotationEdit::CreateEditCommand(ZolPathElement* picked)
{
  ZOL_CHECK_PTR(picked, return nullptr);
  ZolBaseUnknown* const edited = GetImpl();
  // What was clicked may be one of its leaders.
  const ZolVar<ZolPathElement> path = ZolTake(picked->GetPathTo(edited));
  // The context may be missing, and it is tested just in the branches that use it, so datums can
  // be edited without one.
  const ZolIQelContextSpecific_var context = picked->FindElement(ZolIQelContextSpecific::ClassId());
  if (ZolIDftBalloon_var(edited)) {
    ZOL_CHECK_HANDLER(context, return nullptr);
    return context->CreateAnnotationEditCommand(path);
  }
  // The shortened path matters here: the command takes its leaf as the annotation to edit, and
  // with the picked path that could be a leader.
  if (ZolIDftDatumTarget_var(edited)) return new Zol2DBaseDatumTargetCmd(path);
  if (ZolIDftDatumFeature_var(edited)) return new Zol2DBaseDatumFeatureCmd(path);
  // Coordinate dimensions are registered for this adapter too, so they must be ruled out here,
  // even where they also answer as simple text.
  const bool isText = ZolIDrwSimpleText_var(edited) && !ZolIDftCoordDimension_var(edited);
  if (!isText || !ZolFrmLayout::GetCurrentLayout()) return nullptr;
  ZOL_CHECK_HANDLER(context, return nullptr);
  return context->CreateTextCommand(path, EditText);
}
