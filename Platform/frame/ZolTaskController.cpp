/*
 * Runs a task at once, in the caller's thread, with a panel that records range, positions and
 * comments instead of drawing them. Schedule notes the undo place, performs the task, then either
 * returns its result or takes the steps back. What was shown outlives the panel and can be read
 * until the next task or reset.
 */
#include "ZolTaskController.h"

#include <optional>

#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDialog.h"
#include "ZolFoundation.h"
#include "ZolMsgCatalog.h"
#include "ZolRunningTask.h"
#include "ZolScopedValue.h"
#include "ZolString.h"
#include "ZolUndoSteps.h"

namespace {

// Never deleted, so it stays usable while other statics are destroyed.
ZolTaskController::Shown& GetLastShown()
{
  static auto* const shown = new ZolTaskController::Shown;
  return *shown;
}
std::optional<int> s_interruption;
const int s_reset = ZolFoundation::AddReset(7, [] {
  GetLastShown() = {};
  s_interruption.reset();
});

class ZolProgressPanel : public ZolIProgressTaskUI {
  ZOL_CLASS(ZolProgressPanel);

public:
  ZolProgressPanel() { GetLastShown() = {}; }

  HRESULT SetRange(int first, int last) override
  {
    GetLastShown().first = first;
    GetLastShown().last = last;
    // The start counts as a position: SetRange(0, 10) and then SetProgress(5) record 0 and 5.
    return SetProgress(first);
  }
  HRESULT SetProgress(int position) override
  {
    GetLastShown().positions.push_back(position);
    // Once set, the flag stays. With InterruptAt(5), position 4 goes on, 6 interrupts, and a later
    // 3 changes nothing.
    if (s_interruption && position >= *s_interruption) _isInterrupted = true;
    return S_OK;
  }
  HRESULT SetComment(const ZolUnicodeString& comment) override
  {
    GetLastShown().comments.push_back(comment);
    return S_OK;
  }
  HRESULT IsInterrupted(int& flag) override { return flag = _isInterrupted, S_OK; }

private:
  bool _isInterrupted = false;
};
ZOL_REGISTER(ZolProgressPanel, Implementation, ZolIProgressTaskUI, "ZolNull");

void ShowFailure(ZolIProgressTask& task)
{
  ZolString catalog;
  task.GetCatalogName(catalog);
  constexpr std::uint64_t Error = 0x10100000;
  ZolDialog* const box = ZolDfuCreateProblemMsgBox(
      "ImportFailed", ZolMsgCatalog::BuildMessage(catalog, "ImportFailed.Text"), Error);
  if (box) box->SetTitle(ZolMsgCatalog::BuildMessage(catalog, "Title"));
}

}  // namespace

const ZolTaskController::Shown& ZolTaskController::GetShown() { return GetLastShown(); }

void ZolTaskController::InterruptAt(int position) { s_interruption = position; }

HRESULT ZolTaskController::Schedule(ZolIProgressTask* task, bool, void* data, bool, bool, double, int)
{
  ZOL_CHECK_PTR(task, return E_INVALIDARG);
  // Taken before the task runs, as it marks how far TakeBack has to go.
  const int place = ZolUndoSteps::GetPlace();
  const auto panel = ZolTake(new ZolProgressPanel);
  HRESULT result = E_FAIL;
  {
    // The scope ends before the steps are taken back and the failure box opens, so the panel no
    // longer counts as running then.
    const ZolScopedValue<ZolIProgressTaskUI*> running(ZolRunningTask::s_panel, panel);
    result = task->Perform(panel, data);
  }
  int isInterrupted = 0;
  panel->IsInterrupted(isInterrupted);
  // An interruption holds for one task, even if that task never came so far.
  s_interruption.reset();
  // A task that reports success after an interruption is taken back too, but without a failure
  // box.
  if (SUCCEEDED(result) && !isInterrupted) return result;
  ZolUndoSteps::TakeBack(place);
  if (!isInterrupted) ShowFailure(*task);
  return E_FAIL;
}
