/*
 * Lets a ViewWkv object list its annotations through ZolITPSView by passing the request to the
 * annotation set of the same object; without one it fails.
 */
#include "ZolIAnnAnnotationSet.h"
#include "ZolITPSView.h"

namespace {

class ZolAnnotationsOfView : public ZolITPSView {
  ZOL_CLASS(ZolAnnotationsOfView);

public:
  HRESULT GetTPSs(ZolListValZolBaseUnknown_var& annotations) override
  {
    const ZolIAnnAnnotationSet_var set = GetImpl();
    return set ? set->GetAnnotations(annotations) : E_FAIL;
  }
};
ZOL_REGISTER(ZolAnnotationsOfView, CodeExtension, ZolITPSView, "ViewWkv");

}  // namespace

ZOL_BOA(ZolITPSView, ZolAnnotationsOfView);
