#include "ZolDftAnnotationToolBox.h"

#include "ZolAnnotationObject.h"
#include "ZolRep.h"

HRESULT ZolDftAnnotationToolBox::GetParentMatrix(Zol2DRep* rep, Zol3x3Matrix* matrix, int,
                                                 const ZolClassId& ditto)
{
  ZOL_CHECK_PTR(rep && matrix, return E_UNEXPECTED);
  Zol3x3Matrix product;
  for (const ZolRep* father = rep->GetFather(1); father; father = father->GetFather(1)) {
    if (const auto* const bag = dynamic_cast<const Zol2DBagRep*>(father))
      product = product * bag->GetMatrix();
    const ZolBaseUnknown_var object = father->GetIdentificator().GetObject();
    void* found = nullptr;
    if (!object || FAILED(object->QueryInterface(ditto, &found))) continue;
    static_cast<ZolBaseUnknown*>(found)->Release();
    *matrix = product;
    return S_OK;
  }
  return E_FAIL;
}

bool ZolDftAnnotationToolBox::IsCycleFree(const ZolBaseUnknown_var& element,
                                          const ZolBaseUnknown_var& annotation)
{
  const auto* const linked = ZolSysDynamicCast<ZolAnnotationObject>(annotation);
  return !linked || !linked->IsFollowedBy(element);
}

HRESULT GetCalloutTextTranslationInBrokenView(ZolBaseUnknown* text, ZolMathTransformation2D&)
{
  ZOL_CHECK_PTR(text, return E_UNEXPECTED);
  return E_FAIL;
}
