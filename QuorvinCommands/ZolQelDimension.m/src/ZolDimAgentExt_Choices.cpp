// What the entries of the menus do. What concerns a dimension that is being created is only stored here: its command hears of
// it and makes the dimension anew.

#include "ZolDimAgentNotifs.h"
#include "ZolDimFrameDlg.h"
#include "ZolDimHandleKind.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDlgCheckItem.h"
#include "ZolDrwDimServices.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"
#include "ZolViewer.h"

// The row is the entry of the menu, the column the half in which the sector lies now: 0 to 3 or 4
// to 7. A choice therefore stays in its half. Entry 1 leads from sector 2 to 3, but from sector 5
// to 6.
const int ZolDimAgentExt::Sectors[4][2] = {{0, 5}, {3, 6}, {2, 7}, {1, 4}};

// For entries that carry a number in the pointer itself; it is no address and must not be
// dereferenced.
static int ToInt(void* value) { return static_cast<int>(reinterpret_cast<std::intptr_t>(value)); }

// Here the pointer is a real one, to the check item that was clicked.
static bool IsChecked(void* item) { return static_cast<ZolDlgCheckItem*>(item)->GetState() == ZolDlgCheck; }

void ZolDimAgentExt::RefreshDimension()
{
  if (const ZolIDrwProperties_var properties = GetElement()) properties->Refresh();
}

void ZolDimAgentExt::Show(ZolDialog* dialog)
{
  // The agent becomes the father before the dialog is shown.
  dialog->SetFather(this);
  dialog->SetVisibility(ZolDlgShow);
}

// ---- the dimension itself

void ZolDimAgentExt::SelectTypeDim(ZolCommand*, ZolNotification*, void* type)
{
  // Both fields are set before the command is told, since it reads them through
  // SendCommandSpecificObject. The partial flag is cleared here, or the choice of a full type
  // would keep that of an earlier partial one.
  _type = ToInt(type);
  _isPartial = 0;
  TellCommand(new ZolDimAgentModifyTypeNotif);
}

void ZolDimAgentExt::SelectPartialTypeDim(ZolCommand*, ZolNotification*, void* type)
{
  _type = ToInt(type);
  _isPartial = 1;
  TellCommand(new ZolDimAgentModifyTypeNotif);
}

void ZolDimAgentExt::SelectHalfDim(ZolCommand*, ZolNotification*, void*)
{
  TellCommand(new ZolDimAgentHalfDimNotif);
}

void ZolDimAgentExt::ExtendToCenter(ZolCommand*, ZolNotification*, void* item)
{
  const ZolIDrwDimDimensionLine_var line = GetDimensionLine();
  if (!line) return;
  // The model takes 1 for yes and 2 for no, not 0. This changes the line itself, without word to
  // the command.
  line->SetExtendToCenter(IsChecked(item) ? 1 : 2);
  RefreshDimension();
}

void ZolDimAgentExt::DiameterOneSymbol(ZolCommand*, ZolNotification*, void* item)
{
  const ZolIDrwDimDimensionLine_var line = GetDimensionLine();
  if (!line) return;
  line->SetOneSymbol(IsChecked(item) ? 1 : 2);
  ZolDrwQDimMoveServices::RefreshDimension(GetElement());
  RefreshDimension();
}

// ---- angles

void ZolDimAgentExt::SelectAngleSector(ZolCommand*, ZolNotification*, void* entry)
{
  // The comparison gives 0 or 1 and so picks the column.
  _angleSector = Sectors[ToInt(entry)][_angleSector >= 4];
  TellCommand(new ZolDimAgentAngleSectorNotif);
}

void ZolDimAgentExt::ComplementaryAngleSector(ZolCommand*, ZolNotification*, void*)
{
  ZolDrwQDimMoveServices::GetComplementarySector(_angleSector, _angleSector);
  TellCommand(new ZolDimAgentComplementaryAngleSectorNotif);
}

// ---- lengths

void ZolDimAgentExt::SelectMeasureMode(ZolCommand*, ZolNotification*, void* mode)
{
  _measuringMode = ToInt(mode);
  TellCommand(new ZolDimAgentModifyMeasureModeNotif);
}

void ZolDimAgentExt::SelectCurvLengthRep(ZolCommand*, ZolNotification*, void* mode)
{
  _curvilinearRep = ToInt(mode);
  TellCommand(new ZolDimAgentModifyCurvilinearRepNotif);
}

void ZolDimAgentExt::SelectComplementaryCurveLength(ZolCommand*, ZolNotification*, void*)
{
  // Unlike the choices above it, this one acts on the dimension at once and stores nothing in the
  // agent.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDrwDimServices::InvertPartialDim(GetBaseDimension())));
}

// ---- extension lines

void ZolDimAgentExt::SelectExtLineAnchor(ZolCommand*, ZolNotification*, void* code)
{
  ZOL_ENSURE_PTR(_skeleton);
  const int number = ToInt(code), i = number / 100 - 1;
  ZolExtensionLineSkeleton* const line = _skeleton->GetExtensionLine(i);
  ZOL_ENSURE_PTR(line);
  const AmbiguitySolving& chosen = line->GetAnchorPossibility().at(number % 100 - 1);
  // The line is marked before the command is told, which then asks for it. The anchor that is
  // already attached is drawn but not reported.
  _skeleton->SetLastModifiedLdr(line);
  line->ChooseAnchor(chosen);
  DrawWithPreview(GetHandle(AnchorHandle, i), chosen.repPosition, {});
  if (!chosen.isAttached) TellCommand(new ZolDimAgentExtensionLineDragNotif);
}

void ZolDimAgentExt::ModifyFunnel(ZolCommand*, ZolNotification*, void*)
{
  // One dialog at a time: while it is open, choosing the entry again does nothing.
  if (_funnelDialog) return;
  _funnelDialog = new ZolDimFunnelDlg(ZolViewer::GetCurrentViewer(), "FunnelModifWndTitle", GetElement());
  Show(_funnelDialog);
  AddAnalyseNotificationCB(_funnelDialog, ZolDimAgentFunnelModeNotif::ClassName(),
                           &ZolDimAgentExt::UpdateFunnelModification);
}

void ZolDimAgentExt::UpdateFunnelModification(ZolCommand*, ZolNotification* report, void*)
{
  // The skeleton takes the new funnel from the element before the handles are placed anew, and the
  // father gets the report last.
  if (_skeleton) _skeleton->SetFunnelData(GetElement());
  RefreshHandles();
  SendNotification(GetFather(), report);
}

void ZolDimAgentExt::DeleteFunnel(ZolCommand*, ZolNotification*, void*)
{
  const ZolIDrwDimExtensionLineLinear_var line = GetExtensionLine();
  ZOL_ENSURE_HANDLER(line);
  // The model is changed first, because the skeleton reads the funnel back from it.
  line->SetHasFunnel(0);
  if (_skeleton) _skeleton->SetFunnelData(GetElement());
  RefreshDimension();
  SendModify();
}

// ---- the value

void ZolDimAgentExt::AdjustValueOrientation(ZolCommand*, ZolNotification*, void*)
{
  if (_valueDialog) return;
  _valueDialog = new ZolDimValueFormatDlg(ZolViewer::GetCurrentViewer(), "ValueModifWndTitle", GetElement());
  Show(_valueDialog);
  AddAnalyseNotificationCB(_valueDialog, ZolDimAgentValueOrientationNotif::ClassName(),
                           &ZolDimAgentExt::UpdateValueModification);
}

void ZolDimAgentExt::UpdateValueModification(ZolCommand*, ZolNotification* report, void*)
{
  // The value has no data in the skeleton, so the report is passed on as it came.
  SendNotification(GetFather(), report);
}

void ZolDimAgentExt::RestoreValuePosition(ZolCommand*, ZolNotification*, void*)
{
  ZolDrwQDimMoveServices::RefreshDimension(GetElement());
}
