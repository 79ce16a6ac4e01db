#include "ZolDrwQDimUIServices.h"

#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIView.h"

HRESULT ZolDrwQDimUIServices::GetFavoriteDimType(const ZolString&, const ZolString&,
                                                 const ZolListPtrZolAnnSelection&, const ZolRawCollint&, int&,
                                                 bool, bool&)
{
  return S_FALSE;
}
HRESULT ZolDrwQDimUIServices::SetFavoriteDimType(const ZolString&, const ZolString&,
                                                 const ZolListPtrZolAnnSelection&, const ZolRawCollint&, int,
                                                 bool)
{
  return S_OK;
}
bool ZolDrwQDimUIServices::HalfModeRequested(const ZolString&, const ZolListPtrZolAnnSelection&)
{
  return false;
}
HRESULT ZolDrwQDimUIServices::StoreHalfMode(const ZolString&, const ZolListPtrZolAnnSelection&, bool)
{
  return S_OK;
}
bool ZolDrwQDimUIServices::IsSameStyleType(int a, int b) { return a == b; }
HRESULT ZolDrwQDimUIServices::SetStyleType(const ZolIDrwPropTBManager_var&, int, int) { return S_OK; }
HRESULT ZolDrwQDimUIServices::SetShowMode(ZolRep*, int) { return S_OK; }

ZolIView_var ZolDrwQDimUIServices::GetViewFromDim(const ZolIDrwDimDimension_var& dimension)
{
  const ZolIDrwEltInView_var element = dimension;
  ZOL_CHECK_HANDLER(element, return {});
  ZolIView_var view;
  element->GetView(view);
  return view;
}
