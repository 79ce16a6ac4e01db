/*
 * Common ground of the commands that draw axis lines, center lines and threads: it supplies their
 * agents, points, graphic properties and warnings. Derived commands pass each result to Finish,
 * which sets its look and notes problems, and call TellProblems once after the last. A point made
 * by CreatePoint counts as unused until the derived command clears the flag, and Cancel undoes the
 * command if that has not happened.
 */
#include "ZolDressUpCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolDftStandardToolbox.h"
#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDialog.h"
#include "ZolDrwCoordConverter.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDftStandard.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwThread.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIVisProperties.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozVisuEventsToolbox.h"

ZolDressUpCmd::ZolDressUpCmd(const ZolString& name, const char* styleType)
    : ZolStateCommand(name), _styleType(styleType)
{
  Remember(_hasUnusedPoint);
}

// ---- start and end

ZolStatusChangeRC ZolDressUpCmd::Activate(ZolCommand*, ZolNotification*)
{
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType(_styleType, "", 1);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolDressUpCmd::Cancel(ZolCommand*, ZolNotification*)
{
  // A point that never got its line would otherwise stay in the drawing.
  if (_hasUnusedPoint) ExecuteUndoAtEnd();
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType("", "", 1);
  return ZolStatusChangeDone;
}

HRESULT ZolDressUpCmd::SetGraphicProperties(const ZolBaseUnknown_var& element)
{
  if (!GetEditor() || !element) return E_FAIL;
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  const ZolIVisProperties_var properties = element;
  // Without an active toolbar there are no properties to take over, and the element keeps the look
  // it has.
  if (!toolbar || !properties || !toolbar->IsActive()) return E_FAIL;
  ZolVisPropertiesValues look;
  toolbar->GetGraphicProperties(ZolVisAll, look);

  // Older standards know one look of such lines.
  constexpr int FirstRecent = 3;
  constexpr unsigned Thin = 1, Chain = 4;
  ZolIDftStandard* standard = nullptr;
  // Starting from the recent kind leaves the toolbar's look untouched if the call below sets no
  // other value.
  int kind = FirstRecent;
  ZolDftStandardToolbox::GetCurrentStandard(element->GetImpl(), &standard, kind);
  // Only the kind is of interest, so the reference to the standard is given back at once.
  if (standard) standard->Release();
  // Kind 2 gets the thin chain line whatever the toolbar says, while kind 3 keeps the toolbar's
  // width and line type. The other properties come from the toolbar in both cases.
  if (kind < FirstRecent) look.SetWidth(Thin), look.SetLineType(Chain);

  properties->SetPropertiesAtt(look, ZolVisAll, ZolVisLines);
  ZolQozVisuEventsToolbox::DispatchModifyVisProperties(element->GetImpl(), ZolVisLines, ZolVisAll, look);
  return S_OK;
}

// ---- agents

ZolIQelContextSpecific_var ZolDressUpCmd::GetContext() const
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  // Empty without a fitting working view, and the callers then build no graph.
  ZOL_CHECK_HANDLER(context, return {});
  return context;
}

ZolPathElementAgent* ZolDressUpCmd::CreateAgent(const ZolIQelContextSpecific_var& context, const char* name,
                                                std::uint64_t behavior,
                                                std::initializer_list<const char*> types)
{
  constexpr unsigned Kind = 6;
  ZolPathElementAgent* const agent = context->CreatePathElementAgent(name, Kind, nullptr, 0);
  ZOL_CHECK_PTR(agent, return nullptr);
  agent->SetBehavior(behavior);
  for (const char* const type : types) agent->AddElementType(type);
  return agent;
}

Zol2DPointIndication* ZolDressUpCmd::CreateIndication()
{
  auto* const indication = new Zol2DPointIndication;
  indication->SetActivateMode();
  return indication;
}

// ---- views

bool ZolDressUpCmd::CheckViewLock(const ZolIView_var& view)
{
  // A locked view ends the whole command, so a caller that gets false has to stop without changing
  // anything.
  if (!ZolDfuDSVToolbox::IsLocked(view)) return true;
  RequestDelayedDestruction();
  return false;
}

ZolIView_var ZolDressUpCmd::GetActiveView() const
{
  return ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(GetEditor());
}

ZolBaseUnknown_var ZolDressUpCmd::CreatePoint(const Zol2DPointIndication& indicated, const ZolIView_var& view)
{
  const ZolI2DWFFactory_var factory = view;
  ZOL_CHECK_HANDLER(factory, return {});
  ZolMathPoint2D place(indicated.GetX(), indicated.GetY());
  // The indicated place is on the sheet, but the factory wants view coordinates. Snapping comes
  // after the conversion, so that the snapped values are the very ones the point is made with.
  ZolDrwCoordConverter(view).SheetToView(place);
  const auto path = ZolTake(ZolSktEditorToolbox::BuildPathInEditor(GetEditor(), view));
  ZolQelSnapToolbox::SnapOnGridIfNeeded(place, ZolQelSnapToolbox::SketcherGrid, 0, path);
  const ZolBaseUnknown_var point = ZolTake(factory->CreatePoint(place.Data()));
  // Set only for a point that exists, so a failed creation leaves Cancel nothing to undo.
  if (point) _hasUnusedPoint = true;
  return point;
}

// ---- what becomes of the lines

bool ZolDressUpCmd::IsNotAssociative(const ZolBaseUnknown_var& element)
{
  ZolListValZolBaseUnknown_var linked;
  if (const ZolIDrwAxisLine_var axisLine = element)
    axisLine->GetLinkedElements(linked);
  else if (const ZolIDrwCenterLine_var centerLine = element)
    centerLine->GetLinkedElements(linked);
  else if (const ZolIDrwThread_var thread = element)
    thread->GetLinkedElements(linked);
  else
    return false;
  // A line linked to no element will not follow the geometry it was drawn for.
  return !linked.Size();
}

void ZolDressUpCmd::Finish(const ZolBaseUnknown_var& made)
{
  if (!made) {
    // Only noted here, so that a loop over many elements ends in one message and not in one for
    // each.
    _hasFailed = true;
    return;
  }
  SetGraphicProperties(made);
  if (IsNotAssociative(made)) _hasLoose = true;
}

void ZolDressUpCmd::TellProblems(const char* failed, const char* notAssociative)
{
  // Both flags are reset before either is judged; otherwise a loose line hidden behind a failure
  // would be reported after the next run. Failure goes first: with two failed lines and one loose
  // line only the failure is told.
  const bool hasFailed = std::exchange(_hasFailed, false), hasLoose = std::exchange(_hasLoose, false);
  if (hasFailed)
    Warn(failed);
  else if (hasLoose)
    Warn(notAssociative);
}

void ZolDressUpCmd::Warn(const char* key)
{
  constexpr std::uint64_t Warning = 0x8000000;
  static constexpr const char* Catalog = "VelmoraCommandsErrorCatalog";
  ZolDialog* const box =
      ZolDfuCreateProblemMsgBox("DressUpBox", ZolMsgCatalog::BuildMessage(Catalog, key), Warning);
  if (box) box->SetTitle(ZolMsgCatalog::BuildMessage(Catalog, "Warning"));
}
