/*
 * Announces background changes, empties menus and derives colours from sheets. Both colour queries
 * go through FindSheet, which accepts a sheet or a view on it, and they leave their outputs alone
 * when it finds none.
 */
#include "ZolQesToolbox.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolFoundation.h"
#include "ZolISheet.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"
#include "ZolViewer.h"

static int s_backgroundChanges = 0;
[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(4, [] { s_backgroundChanges = 0; });

HRESULT ZolQesToolbox::UpdateOnBackgroundChange(const ZolBaseUnknown_var& object, int)
{
  ZOL_CHECK_HANDLER(object, return E_INVALIDARG);
  // Counted before the dispatch, so a request whose dispatch fails counts too.
  ++s_backgroundChanges;
  return ZolDfsVisuEventsToolbox::DispatchModify(object, ZolBaseUnknown::ClassId());
}

int ZolQesToolbox::GetBackgroundChangeCount() { return s_backgroundChanges; }

HRESULT ZolQesToolbox::EmptyContextualMenu(ZolDlgContextualMenu* menu)
{
  if (!menu) return E_FAIL;
  // Runs from the last child to the first, so that a child leaving the menu would not shift those
  // still to come. Three children are visited as 2, 1, 0.
  for (int i = menu->GetChildCount(); i--;) menu->GetChildFromChildNumber(i)->RequestDelayedDestruction();
  return S_OK;
}

ZolViewer* ZolQesToolbox::GetViewerFromCurrentWindow() { return ZolViewer::GetCurrentViewer(); }

/** The sheet that an object is or lies on. */
static ZolSheetObject* FindSheet(const ZolBaseUnknown* object)
{
  const ZolViewObject* const view = ZolViewObject::Find(object);
  auto* const sheet =
      view ? view->GetSheetObject() : dynamic_cast<ZolSheetObject*>(object ? object->GetImpl() : nullptr);
  // A deleted sheet is treated like none.
  return sheet && !sheet->IsDeleted() ? sheet : nullptr;
}

HRESULT ZolQesToolbox::GetForegroundColorFromObj(const ZolBaseUnknown_var& object, int& r, int& g, int& b)
{
  const ZolSheetObject* const sheet = FindSheet(object);
  ZOL_CHECK_PTR(sheet, return E_INVALIDARG);
  const ZolSheetObject::Properties& look = sheet->GetProperties();
  // Half of the greatest sum, 3. A grey of 0.5 in each component gives exactly 1.5, counts as dark
  // and gets white.
  const bool isLight = look.red + look.green + look.blue > 1.5;
  r = g = b = isLight ? 0 : 255;
  return S_OK;
}

HRESULT ZolDftVisuToolbox::GetSheetBackgroundColor(const ZolISheet_var& sheet, float& r, float& g, float& b,
                                                   int& status)
{
  const ZolSheetObject* const asked = FindSheet(sheet);
  ZOL_CHECK_PTR(asked, return E_INVALIDARG);
  const ZolSheetObject::Properties& look = asked->GetProperties();
  r = look.red, g = look.green, b = look.blue;
  status = 1;
  return S_OK;
}
