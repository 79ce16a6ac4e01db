// The rules of drawings, for each element before it is cut or deleted.

#include <unordered_set>

#include "ZolCCPTrace.h"
#include "ZolDfsDittoServices.h"
#include "ZolDrwAreaFillServices.h"
#include "ZolDrwCCPCmdAdapter.h"
#include "ZolGetEnv.h"
#include "ZolI2DDetail.h"
#include "ZolIDrawing.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwBreakViewCallout.h"
#include "ZolIQelCCPCmdCheck.h"
#include "ZolISheet.h"
#include "ZolISpecObject.h"
#include "ZolITrelvin.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQelCCPCmdCheckNotif.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"

// The order decides which box the user sees first, as CheckElement stops at the first check that
// answers false. CheckOwnQuestions stands last, so an element is asked through its own interface
// only when the shared rules have let it pass.
const ZolDrwCCPCmdAdapter::Check ZolDrwCCPCmdAdapter::Checks[] = {
    &ZolDrwCCPCmdAdapter::CheckValidity, &ZolDrwCCPCmdAdapter::CheckSheet,
    &ZolDrwCCPCmdAdapter::CheckDetail,   &ZolDrwCCPCmdAdapter::CheckView,
    &ZolDrwCCPCmdAdapter::CheckAreaFill, &ZolDrwCCPCmdAdapter::CheckOwnQuestions};

bool ZolDrwCCPCmdAdapter::CheckElement(ZolPathElement& path)
{
  // The checks use the leaf without testing it again; CheckValidity, for one, calls it directly.
  ZOL_CHECK_PTR(path.GetLeafElement(), return false);
  return std::all_of(std::begin(Checks), std::end(Checks),
                     [&](const Check check) { return (this->*check)(path); });
}

static bool IsDelete() { return ZolCCP_Actor::GetDeleteType() == ZolCCP_Actor::Deletes; }

static const char* GetRefusalTitle() { return IsDelete() ? "DeleteInvalid" : "CutInvalid"; }

static void TraceCheck(const char* what)
{
  if (ZolCCPTrace.IsOn()) ZolCCPTrace.Print("%sChecking %s\n", ZolCCPTrace.GetIndentation(), what);
}

bool ZolDrwCCPCmdAdapter::CheckValidity(ZolPathElement& path)
{
  ZolBaseUnknown* const leaf = path.GetLeafElement();
  const char* message = nullptr;
  // The first match gives the message, so an element gets one warning at most.
  if (leaf->IsAKindOf("ZolDrwAnndDecodeLeaf"))
    message = "DrwAnndDecodeLeafDelete";
  else if (ZolITrelvin_var(leaf))
    message = IsDelete() ? "DeleteLayout" : "CutLayout";
  else if (ZolIDrawing_var(leaf))
    message = "DeleteDrawing";
  else if (leaf->IsAKindOf("DrwDressUp"))
    message = "DrwDressupDelete";
  if (message) Warn(GetRefusalTitle(), message);
  return !message;
}

// ---- sheets

/** A drawing keeps at least one sheet, also when several go together. */
bool ZolDrwCCPCmdAdapter::IsWholeDrawingChecked(const ZolIDrawing_var& drawing) const
{
  std::unordered_set<const ZolBaseUnknown*> checked;
  // Compares implementation objects, because the path and the drawing may reach the same sheet
  // through different interfaces. With two sheets in the drawing, checking both answers true and
  // checking one answers false.
  for (const ZolVar<ZolPathElement>& path : _checkList.GetPaths())
    checked.insert(path->GetLeafElement()->GetImpl());
  ZolListValZolISpecObject_var sheets;
  drawing->GetSheets(sheets);
  return std::all_of(sheets.begin(), sheets.end(), [&checked](const ZolISpecObject_var& sheet) {
    return checked.contains(sheet->GetImpl());
  });
}

bool ZolDrwCCPCmdAdapter::IsUsedElsewhere(const ZolISheet_var& sheet)
{
  constexpr int FirstDetail = 3;  // after the sheet's own views
  ZolListValZolISpecObject_var views;
  sheet->GetViews(views);
  // The list counts from 1: of four views, the third and the fourth are looked at.
  for (int i = FirstDetail; i <= views.Size(); ++i) {
    const ZolI2DDetail_var detail = views[i];
    if (!detail) continue;
    ZolListValZolBaseUnknown_var dittos;
    ZolGetDittosFromDetail(detail, dittos);
    for (const ZolISpecObject_var ditto : dittos) {
      if (!ditto) {
        ZolCheckFailed("", "not a ZolISpecObject");
        continue;
      }
      const ZolISpecObject_var holder = ZolTake(ditto->GetFather());
      // A ditto held by one of the sheet's own views does not count as a use from outside.
      if (holder && !views.Locate(holder)) return true;
    }
  }
  return false;
}

bool ZolDrwCCPCmdAdapter::CheckSheet(ZolPathElement& path)
{
  const ZolISheet_var sheet = path.GetLeafElement();
  if (!sheet) return true;
  TraceCheck("a sheet");
  ZolIDrawing_var drawing;
  sheet->GetDrawing(drawing);
  ZOL_CHECK_HANDLER(drawing, return false);
  // The check list is gone through once for a run of sheets from the same drawing. This relies on
  // _checkList staying complete until Action_CheckObject has finished its loop.
  if (drawing != _checkedDrawing) {
    _checkedDrawing = drawing;
    _losesAllSheets = IsWholeDrawingChecked(drawing);
  }
  // Tested before the environment variable below, so the rule on the last sheet holds even when
  // the questions are switched off.
  if (_losesAllSheets) {
    Warn(GetRefusalTitle(), "DeleteSheet");
    return false;
  }

  // Read once, at the first sheet that gets here; a later change of the variable has no effect in
  // this process.
  static const bool s_asksNothing = ZolGetEnv("DRW_DELETE_NO_WARNING_SHEET");
  if (s_asksNothing) return true;
  unsigned char isDetailSheet = 0;
  sheet->IsDetailSheet(isDetailSheet);
  // A detail sheet in use gets this one question and skips the one on final deletion, hence the
  // two texts.
  if (isDetailSheet && IsUsedElsewhere(sheet))
    return AskOnce(DetailSheetInUse,
                   _isSheetDeletionFinal ? "DetailSheetsNoUndoDeleteWarning" : "DetailSheetsDeleteWarning");
  return !_isSheetDeletionFinal || AskOnce(SheetIsFinal, "SheetDeleteUndoNotAvailableWarning");
}

// ---- details and views

bool ZolDrwCCPCmdAdapter::CheckDetail(ZolPathElement& path)
{
  const ZolI2DDetail_var detail = path.GetLeafElement();
  if (!detail) return true;
  TraceCheck("a detail");
  ZolListValZolBaseUnknown_var dittos;
  ZolGetDittosFromDetail(detail, dittos);
  // Counts each ditto wherever it is held, unlike IsUsedElsewhere, which leaves out those within
  // the sheet.
  return !dittos.Size() || AskOnce(DetailInUse, "DetailsDeleteWarning");
}

bool ZolDrwCCPCmdAdapter::CheckView(ZolPathElement& path)
{
  const ZolIView_var view = path.GetLeafElement();
  if (!view) return true;
  TraceCheck("a view");
  constexpr int Background = 0, Main = 13;
  // Comes before the test for isolation, so an isolated view of these two types is refused as
  // well.
  if (const int type = view->GetViewType(); type == Background || type == Main) {
    Warn("DeleteInvalid", "MainBackgroundViewDelete");
    return false;
  }
  if (view->IsIsolated()) return true;
  ZolListValZolBaseUnknown_var callouts;
  view->GetCallouts(callouts);
  // Callouts of break views do not count; a view that has only those, or none, passes without a
  // question.
  const bool showsOthers =
      std::any_of(callouts.begin(), callouts.end(),
                  [](const ZolBaseUnknown_var& callout) { return !ZolIDrwBreakViewCallout_var(callout); });
  return !showsOthers || AskOnce(ViewWithCallouts, "ViewWithCalloutDeleteWarning");
}

// ---- area fills

HRESULT ZolDrwCCPCmdAdapter::IsAskForDelSupport()
{
  const auto* const options = ZolSysSettingRepository::GetRepository("DraftingOptions");
  ZOL_CHECK_PTR(options, return E_UNEXPECTED);
  // Preset to asking, then overwritten by the setting: 1 gives S_OK, 0 gives S_FALSE, and another
  // value is reported as a failure.
  int asks = 1;
  if (options->ReadAttr("ZolDrwAFAskForDelSupport", &asks) < 0) {
    ZolCheckFailed("", "Failed to ReadSetting");
    return E_FAIL;
  }
  if (asks == 0 || asks == 1) return asks ? S_OK : S_FALSE;
  ZolCheckFailed("", "Unknown value for ZolDrwAFAskForDelSupport option");
  return E_FAIL;
}

bool ZolDrwCCPCmdAdapter::CheckAreaFill(ZolPathElement& path)
{
  const ZolIDrwAreaFill_var fill = path.GetLeafElement();
  if (!fill) return true;
  TraceCheck("an areafill");
  constexpr int BoundedByGeometry = 0;
  if (fill->GetMode() != BoundedByGeometry) return true;
  // S_FALSE is a success code too, so the result is compared with S_OK itself. When the option
  // says no, or cannot be read, _deletesSupport stays false and the geometry is kept. The answer
  // given for the first such fill serves the later ones.
  if (!std::exchange(_isSupportAsked, true) && IsAskForDelSupport() == S_OK)
    _deletesSupport = Ask("AreaFillSupportGeometryDelete", YesNo);
  if (_deletesSupport) AddSupport(fill);
  // A no to the question only keeps the geometry; the area fill itself still goes.
  return true;
}

void ZolDrwCCPCmdAdapter::AddSupport(const ZolBaseUnknown_var& areaFill)
{
  ZolListValZolBaseUnknown_var geometry;
  ZolDrwAreaFillServices::GetListSupportGeometry(areaFill, geometry);
  for (const ZolBaseUnknown_var& element : geometry) {
    // Goes straight into _processList, as _checkList is being looped over at this moment; the
    // geometry therefore does not pass through the checks. An element without a path is reported
    // and the rest still follow.
    if (const auto path = ZolTake(ZolSktEditorToolbox::BuildPath(element)))
      _processList.AddElement(path);
    else
      ZolCheckFailed("", "Failed to BuildPath");
  }
}

// ---- what the element itself wants to know

bool ZolDrwCCPCmdAdapter::CheckOwnQuestions(ZolPathElement& path)
{
  const ZolIQelCCPCmdCheck_var element = path.GetLeafElement();
  if (!element) return true;
  ZolListValZolBaseUnknown_var questions;
  // Each element is handed the questions that earlier ones have raised in _notifications, and its
  // own join them before the user is asked.
  if (FAILED(element->Check(&path, _notifications, questions))) return false;
  _notifications.Append(questions);
  for (const ZolBaseUnknown_var& asked : questions) {
    const auto* const question = ZolSysDynamicCast<ZolQelCCPCmdCheckNotif>(asked);
    ZOL_CHECK_TRUE(question && question->GetContinueProcessStatus() == ZolQelCCPCmdCheckNotif::AskUser,
                   continue);
    // Every valid question gets its own box, without the sharing that AskOnce does, and a single
    // no refuses the whole command.
    if (!Ask(question->GetMessageKey())) return false;
  }
  return true;
}
