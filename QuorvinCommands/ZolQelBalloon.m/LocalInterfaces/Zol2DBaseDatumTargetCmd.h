#pragma once
#include "Zol2DBaseTextCmdExt.h"

/** Creates and edits datum targets. A new one gets the last datum letter of the drawing and the next free number. */
class Zol2DBaseDatumTargetCmd : public Zol2DBaseTextCmdExt {
  ZOL_CLASS(Zol2DBaseDatumTargetCmd);
  ZOL_CATALOG(Zol2DBaseDatumTargetCmd, Zol2DBaseTextCmdExt);

public:
  explicit Zol2DBaseDatumTargetCmd(ZolPathElement* path = nullptr);

protected:
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("DatumTarget"); }
  void ProcessAssocMode(const ZolAssProjectingMode& mode) override
  {
    _projectingMode = mode == ZolAssOnHotPoint ? ZolAssOnHotPoint : ZolAssOnElement;
  }
  HRESULT InitDialogWindow() override;
  ZolUnicodeString GetLabel() override;
  HRESULT CreateFeature(const ZolMathPoint2D& point, const ZolUnicodeString& label) override;
  unsigned char IsHotPointAllowed() override { return 1; }
};
