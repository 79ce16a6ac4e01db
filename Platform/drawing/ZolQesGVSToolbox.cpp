/*
 * Lists, updates and deletes the view styles embedded in a drawing, and compares them by name with
 * a table of file revisions. Changes work on a list of styles that is then handed back whole
 * through SetViewStyles. The table is filled by SaveViewStyleFile alone, so GetXMLGVS and
 * UpdateGVS know only the names saved there since the last reset.
 */
#include "ZolQesGVSToolbox.h"

#include <map>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolFoundation.h"
#include "ZolIDrawing.h"

typedef ZolDrawingObject::ViewStyles Styles;

namespace {

/** Revisions by name. */
std::map<std::string, int>& GetFiles()
{
  // Created on first use and never deleted, so it is available to other static objects during
  // start and exit.
  static auto* const files = new std::map<std::string, int>;
  return *files;
}
const int s_reset = ZolFoundation::AddReset(8, [] { GetFiles().clear(); });

bool IsUsed(const ZolDrawingObject::ViewStyle& style)
{
  // Views are held weakly: a style whose views have all gone counts as unused, just like one that
  // never had any.
  return std::ranges::any_of(style.views, [](const ZolBaseUnknown_WR& view) {
    const ZolBaseUnknown_var living = view.Get();
    return living && !living->IsNull();
  });
}

HRESULT Remove(const ZolIDrawing_var& drawing, const ZolListValZolUnicodeString& names)
{
  ZolDrawingObject* const object = ZolDrawingObject::Find(drawing);
  ZOL_CHECK_PTR(object, return E_INVALIDARG);
  // Splits the styles into those kept and the views of those removed. With styles A, B and C and
  // the names B and X, A and C stay, and X is ignored.
  Styles kept;
  std::vector<ZolBaseUnknown_var> changed;
  for (const ZolDrawingObject::ViewStyle& style : object->GetViewStyles())
    if (!names.Locate(style.name))
      kept.push_back(style);
    else
      for (const ZolBaseUnknown_WR& view : style.views) changed.push_back(view.Get());
  // The new list is set before the views are notified, so that they are redrawn without the
  // removed styles.
  object->SetViewStyles(kept);
  for (const ZolBaseUnknown_var& view : changed)
    if (view && !view->IsNull()) ZolDfsVisuEventsToolbox::DispatchModify(view);
  return S_OK;
}

}  // namespace

HRESULT ZolQesGVSToolbox::GetEmbeddedGVS(const ZolIDrawing_var& drawing, ZolListValZolUnicodeString& names)
{
  const ZolDrawingObject* const object = ZolDrawingObject::Find(drawing);
  ZOL_CHECK_PTR(object, return E_INVALIDARG);
  // Names are added to what the caller's list already holds.
  for (const ZolDrawingObject::ViewStyle& style : object->GetViewStyles()) names.Append(style.name);
  return S_OK;
}

HRESULT ZolQesGVSToolbox::GetUnusedEmbeddedGVS(const ZolIDrawing_var& drawing,
                                               ZolListValZolUnicodeString& names)
{
  const ZolDrawingObject* const object = ZolDrawingObject::Find(drawing);
  ZOL_CHECK_PTR(object, return E_INVALIDARG);
  for (const ZolDrawingObject::ViewStyle& style : object->GetViewStyles())
    if (!IsUsed(style)) names.Append(style.name);
  return S_OK;
}

HRESULT ZolQesGVSToolbox::GetXMLGVS(ZolListValZolUnicodeString& names)
{
  // The map yields the names in sorted order.
  for (const auto& [name, revision] : GetFiles()) names.Append(name.c_str());
  return S_OK;
}

HRESULT ZolQesGVSToolbox::UpdateGVS(const ZolIDrawing_var& drawing, const ZolListValZolUnicodeString& names)
{
  ZolDrawingObject* const object = ZolDrawingObject::Find(drawing);
  ZOL_CHECK_PTR(object, return E_INVALIDARG);
  Styles styles = object->GetViewStyles();
  for (ZolDrawingObject::ViewStyle& style : styles) {
    const auto file = GetFiles().find(style.name.ToUtf8());
    // The file's revision is taken over even when it is lower than the embedded one.
    if (names.Locate(style.name) && file != GetFiles().end()) style.revision = file->second;
  }
  object->SetViewStyles(styles);
  return S_OK;
}

HRESULT ZolQesGVSToolbox::DeleteGVS(const ZolIDrawing_var& drawing, const ZolListValZolUnicodeString& names)
{
  return Remove(drawing, names);
}

HRESULT ZolQesGVSToolbox::CleanUpGVS(const ZolIDrawing_var& drawing)
{
  ZolListValZolUnicodeString unused;
  const HRESULT found = GetUnusedEmbeddedGVS(drawing, unused);
  // With nothing unused the list is empty; Remove then keeps all styles and still returns S_OK.
  return FAILED(found) ? found : Remove(drawing, unused);
}

// ---- what tests prepare

void ZolDrawingDriver::AddViewStyle(const ZolIDrawing_var& drawing, const ZolUnicodeString& name,
                                    const ZolBaseUnknown_var& view)
{
  ZolDrawingObject* const object = ZolDrawingObject::Find(drawing);
  Styles styles = object->GetViewStyles();
  // A new style starts at revision 1. It is appended even if the name exists, and
  // GetViewStyleRevision reports the first of that name.
  styles.push_back({name, 1, {}});
  if (view) styles.back().views.emplace_back(view);
  object->SetViewStyles(styles);
}

int ZolDrawingDriver::GetViewStyleRevision(const ZolIDrawing_var& drawing, const ZolUnicodeString& name)
{
  for (const ZolDrawingObject::ViewStyle& style : ZolDrawingObject::Find(drawing)->GetViewStyles())
    if (style.name == name) return style.revision;
  // Zero tells that the drawing has no such style, as long as no file was saved with revision 0.
  return 0;
}

void ZolDrawingDriver::SaveViewStyleFile(const ZolUnicodeString& name, int revision)
{
  // Saving a name again replaces its revision.
  GetFiles()[name.ToUtf8()] = revision;
}
