/*
 * Collects the names of detail sheets and their details, checks that they can form a catalog, and
 * writes them into a chapter. Check and export both build the list through GetContent, so what is
 * checked is what is written.
 */
#include "ZolQeiCatalogToolbox.h"

#include "ZolCatalogObject.h"
#include "ZolDrawingObject.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

static ZolCatalogObject::Names GetContent(const ZolDrawingObject& drawing)
{
  ZolCatalogObject::Names names;
  for (ZolSheetObject* const sheet : drawing.GetSheetObjects()) {
    if (!sheet->IsDetailSheet()) continue;
    ZolUnicodeString sheetName;
    sheet->GetAlias(sheetName);
    names.push_back(sheetName);
    for (ZolViewObject* const view : sheet->GetViewObjects()) {
      if (!view->IsDetail()) continue;
      // The sheet's name in front lets two sheets have details of the same name: "Parts/Bolt" and
      // "Tools/Bolt" do not clash.
      ZolUnicodeString name;
      view->GetAlias(name);
      names.push_back(sheetName + "/" + name);
    }
  }
  return names;
}

HRESULT ZolQeiCatalogToolbox::CheckRepresentationForExportingCatalog(const ZolIDrawing_var& drawing,
                                                                     ZolQeiExportCatalogDiag& diag)
{
  const ZolDrawingObject* const checked = ZolDrawingObject::Find(drawing);
  if (!checked) return E_INVALIDARG;
  // The diagnosis is written only on a refusal. After success or E_INVALIDARG it still holds what
  // the caller put there.
  const auto refuse = [&diag](ZolQeiExportCatalogDiag why) { return diag = why, E_FAIL; };
  const ZolCatalogObject::Names names = GetContent(*checked);
  if (names.empty()) return refuse(ZolQeiCatalogNoDetailSheet);
  for (auto name = names.begin(); name != names.end(); ++name)
    if (std::find(names.begin(), name, *name) != name) return refuse(ZolQeiCatalogSameName);
  return checked->IsSaved() ? S_OK : refuse(ZolQeiCatalogNotSaved);
}

HRESULT ZolQeiCatalogToolbox::ExportCatalogFromRepresentation(const ZolIDrawing_var& drawing,
                                                              const PLMICLGChapterBase_var& chapter,
                                                              ZolQeiExportCatalogDiag& diag)
{
  auto* const filled = ZolSysDynamicCast<ZolCatalogObject>(chapter);
  if (!filled) return E_INVALIDARG;
  const HRESULT result = CheckRepresentationForExportingCatalog(drawing, diag);
  // Find cannot give null here, as the check has already refused a drawing that is not found.
  if (SUCCEEDED(result)) filled->SetContent(GetContent(*ZolDrawingObject::Find(drawing)));
  return result;
}
