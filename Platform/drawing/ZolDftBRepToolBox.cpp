/*
 * Passes the question for the faces behind an edge to the generated item, after checking both
 * arguments; an item that is not generated gives E_FAIL.
 */
#include "ZolDftBRepToolBox.h"

#include "ZolGeneratedItem.h"
#include "ZolIDrawItem.h"

HRESULT ZolDftBRepToolBox::ChooseFace(const ZolIDrawItem_var& item, const ZolBaseUnknown_var& view,
                                      int viewing, int surface, ZolListValZolBaseUnknown_var& faces)
{
  ZOL_CHECK_HANDLER(item, return E_INVALIDARG);
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  const auto* const generated = dynamic_cast<const ZolGeneratedItem*>(item->GetImpl());
  if (!generated) return E_FAIL;
  generated->FindFaces(viewing, surface, faces);
  return S_OK;
}
