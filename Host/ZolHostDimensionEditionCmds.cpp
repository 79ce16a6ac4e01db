// The commands that interrupt dimensions and tie them to other elements, as the user starts them.

#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "ZolIDrwEltInView.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQelDimensionInterruptionCmd.h"
#include "ZolQelDimensionToolbox.h"
#include "ZolRerouteDimCmdExt.h"

// Works across views: the two picked elements may lie in different ones, and points are converted
// between them.
class ZolDrwInterruptionDimCmd : public ZolQelDimensionInterruptionCmd {
  ZOL_CLASS(ZolDrwInterruptionDimCmd);

public:
  explicit ZolDrwInterruptionDimCmd(const ZolString* mode) : ZolQelDimensionInterruptionCmd(ClassName(), mode)
  {}

protected:
  void GetPreferenceRepositoryName(ZolString& name) override { name = "DraftingSession"; }
  // Takes a point from the view of `first` to that of `object` by way of the sheet, which both
  // share. With `first` in an unscaled view at (100, 0) and `object` in one at (50, 0) with scale
  // 2, (10, 0) becomes (110, 0) on the sheet and then (30, 0).
  HRESULT ConvertIndicatedPoint(const ZolMathPoint2D& point, const ZolBaseUnknown_var& first,
                                const ZolBaseUnknown_var& object, ZolMathPoint2D& converted) override
  {
    converted = point;
    const HRESULT result = GetConverterFromObjInView(first).ViewToSheet(converted);
    return FAILED(result) ? result : GetConverterFromObjInView(object).SheetToView(converted);
  }
  int MustBeInSameView(const ZolBaseUnknown_var&, const ZolBaseUnknown_var&) override { return 0; }
};
ZOL_REGISTER(ZolDrwInterruptionDimCmd, Implementation, ZolQelDimensionInterruptionCmd, "ZolNull");
ZOL_FACTORY(ZolDrwInterruptionDimCmd, const ZolString*);

class ZolRerouteDimCmd : public ZolRerouteDimCmdExt {
  ZOL_CLASS(ZolRerouteDimCmd);

public:
  ZolRerouteDimCmd() : ZolRerouteDimCmdExt(ClassName()) {}

protected:
  ZolQelDimPathElementAgent* CreateParentSelectionAgent() override
  {
    auto* const agent = new ZolQelDimPathElementAgent("ParentAgent", 0, IDMPoint2D::ClassName(), PicksOne);
    // The constructor takes a single type, points; curves are added to it, so a parent may be
    // either.
    agent->AddElementType(IDMCurve2D::ClassName());
    return agent;
  }
  unsigned char Filter_DimensionSelection(ZolDialogAgent* agent, void*) override
  {
    // The cast is unchecked: this filter may only be attached to a ZolQelDimPathElementAgent.
    const auto* const picked = static_cast<ZolQelDimPathElementAgent*>(agent)->GetValue();
    const ZolIDrwEltInView_var inView = picked ? picked->GetLeafElement() : nullptr;
    ZolIView_var view;
    // Nothing picked, or an element that cannot tell its view, is refused. Only S_OK accepts the
    // view; another success code such as S_FALSE refuses it too.
    return inView && SUCCEEDED(inView->GetView(view)) &&
           ZolQelDimensionToolbox::CheckViewForDim(view) == S_OK;
  }
};
ZOL_REGISTER(ZolRerouteDimCmd, Implementation, ZolRerouteDimCmdExt, "ZolNull");
ZOL_FACTORY(ZolRerouteDimCmd);
