/*
 * Holds the entry points of a Kelpx import that converts nothing: a valid drawing gets E_FAIL, a
 * null one E_INVALIDARG. SetProgressTask merely stores the panel and its counters.
 */
#include "ZolDrwKelpxImportServices.h"

#include "ZolIProgressTask.h"
#include "ZolUnicodeString.h"

HRESULT ZolDrwKelpxImportServices::ConvertKelpx2Drawing(const ZolBaseUnknown_var& drawing,
                                                        const ZolUnicodeString&)
{
  ZOL_CHECK_HANDLER(drawing, return E_INVALIDARG);
  return E_FAIL;
}

void ZolDrwKelpxImportServices::SetProgressTask(ZolIProgressTaskUI* progressPanel)
{
  _progressPanel = progressPanel;
  // Null detaches the panel but leaves the range and position at their last values.
  if (!progressPanel) return;
  _progressRange = 100;
  _progressPosition = 0;
}

namespace {

/** Does nothing: whoever runs an import finds a task by this name. */
class ZolDrwKelpxImportTask : public ZolIProgressTask {
  ZOL_CLASS(ZolDrwKelpxImportTask);
};
ZOL_REGISTER(ZolDrwKelpxImportTask, Implementation, ZolIProgressTask, "ZolNull");

}  // namespace

ZOL_BOA(ZolIProgressTask, ZolDrwKelpxImportTask);
