/*
 * Updates picked annotations in one shot. The constructor ends the command unless a suitable
 * drawing is active; the selection agent offers annotations with an update interface,
 * CollectObjects filters the picked paths into a list, and ProcessObjects updates that list and
 * redraws the tree. The order of these calls lies with the base class.
 */
#include "ZolIDrawing.h"
#include "ZolIDrwAnnotationUpdate.h"
#include "ZolIDrwTableModel.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIReportTable.h"
#include "ZolITrelvin.h"
#include "ZolQeiSpecsTreeToolbox.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolQeuEditorToolbox.h"

namespace {

/** Updates annotations that show what stands elsewhere. Reports have their own update. */
class ZolQelUpdateAnnotCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelUpdateAnnotCmd);
  ZOL_CATALOG(ZolQelUpdateAnnotCmd, ZolQelOneShotCmdAdapt);

public:
  ZolQelUpdateAnnotCmd();
  // Shifts the levels by one: level 0 answers 0 here, and level 1 asks the base class for its
  // level 0.
  int IsOtherResourceFile(int level) const override
  {
    return level > 0 ? ZolQelOneShotCmdAdapt::IsOtherResourceFile(level - 1) : 0;
  }

  ZolPathElementAgent* CreateSelectionAgent() override;
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;
};

ZOL_REGISTER(ZolQelUpdateAnnotCmd, Implementation, ZolStateCommand, "ZolNull");

}  // namespace

ZOL_FACTORY(ZolQelUpdateAnnotCmd);

ZolQelUpdateAnnotCmd::ZolQelUpdateAnnotCmd()
    : ZolQelOneShotCmdAdapt("ZolQelUpdateAnnotCmd", 0, ZolExclusiveCommand)
{
  const ZolIDrawing_var drawing = ZolQeuEditorToolbox::GetUIActiveObject<ZolIDrawing>(GetEditor());
  // A drawing that also offers ZolITrelvin does not count.
  const bool isDrawing = drawing && !ZolITrelvin_var(drawing);
  if (!isDrawing) RequestDelayedDestruction();
  ZOL_ENSURE_TRUE(isDrawing);
}

ZolPathElementAgent* ZolQelUpdateAnnotCmd::CreateSelectionAgent()
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_PTR(context, return nullptr);
  return context->CreatePathElementAgent("SelectionAgent", 0, ZolIDrwAnnotationUpdate::ClassName(),
                                         PicksOne | TakesSeveral);
}

HRESULT ZolQelUpdateAnnotCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDrwAnnotationUpdate_var annotation = path->GetLeafElement();
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);
  // Starts as up to date, so an annotation that does not report its status is left out.
  int status = ZolIDrwAnnotationUpdate::UpToDate;
  annotation->GetUpdateStatus(status);
  if (status != ZolIDrwAnnotationUpdate::ToBeUpdated) return S_FALSE;

  // Follows table, source, report: a break at any step leaves report null, so an annotation that
  // is no table, or a table with another source, is collected.
  ZolBaseUnknown_var source, report;
  if (const ZolIDrwTableModel_var table = annotation) table->GetSourceObject(source);
  if (const ZolIReportTable_var reportTable = source) reportTable->GetSource(report);
  if (report) return S_FALSE;
  list.Append(annotation);
  return S_OK;
}

HRESULT ZolQelUpdateAnnotCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  for (int i = list.Size(); i > 0; --i) {
    const ZolIDrwAnnotationUpdate_var annotation = list[i];
    ZOL_CHECK_HANDLER(annotation, continue);
    annotation->Update();
  }
  // Once, after the last update, and not for each annotation.
  ZolQeiSpecsTreeToolbox::RedrawSpecsTreeFromObjectToLeaf(
      ZolQeuEditorToolbox::GetUIActiveObject<ZolIDrawing>(GetEditor()));
  return S_OK;
}
