// The command that links the places of views, as the user starts it.

#include <algorithm>

#include "ZolQelPositioningViewLinkCmd.h"
#include "ZolQozTolerances.h"
#include "ZolViewObject.h"

class ZolHostPositioningViewLinkCmd : public ZolQelPositioningViewLinkCmd {
  ZOL_CLASS(ZolHostPositioningViewLinkCmd);

public:
  using ZolQelPositioningViewLinkCmd::ZolQelPositioningViewLinkCmd;

  /** Of several views it suits those that can follow it. */
  bool Virtual_IsValidReference(const Views& views, const ZolIQeiViewPositioningLink_var& reference) override
  {
    const ZolViewObject* const target = ZolViewObject::Find(reference);
    return target && std::ranges::any_of(views, [target](const ZolIQeiViewPositioningLink_var& view) {
             const ZolViewObject* const linked = ZolViewObject::Find(view);
             return linked && linked->CanHangOn(*target);
           });
  }

  /** A view that stands on an axis of its reference stays there. */
  HRESULT Virtual_GetLinkAlignment(ZolIQeiViewPositioningLink_var& view,
                                   ZolIQeiViewPositioningLink_var& reference, int& kind, int&) override
  {
    const ZolViewObject *const linked = ZolViewObject::Find(view), *const target =
                                                                       ZolViewObject::Find(reference);
    ZOL_CHECK_PTR(linked && target, return E_UNEXPECTED);
    constexpr int Free = 0, OnYAxis = 1, OnXAxis = 2;
    const double tolerance = ZolQozTolerances(view).GetTolerance(ZolQozTolerances::Length);
    const ZolMathPoint2D place = target->GetPlacement().ToView(linked->GetPlacement().position);
    kind = std::abs(place.GetY()) < tolerance ? OnXAxis : std::abs(place.GetX()) < tolerance ? OnYAxis : Free;
    return S_OK;
  }
};
ZOL_REGISTER(ZolHostPositioningViewLinkCmd, Implementation, ZolQelPositioningViewLinkCmd, "ZolNull");
ZOL_FACTORY(ZolHostPositioningViewLinkCmd, void*);
