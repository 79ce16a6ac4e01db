/*
 * Declares the datum feature command as a set of overrides with which Zol2DBaseTextCmdExt gets its
 * style type, panel, label, new annotation and leader behavior.
 */
#pragma once
#include "Zol2DBaseTextCmdExt.h"

/** Creates and edits datum features. A new one gets the letter behind all others of the drawing. */
class Zol2DBaseDatumFeatureCmd : public Zol2DBaseTextCmdExt {
  ZOL_CLASS(Zol2DBaseDatumFeatureCmd);
  ZOL_CATALOG(Zol2DBaseDatumFeatureCmd, Zol2DBaseTextCmdExt);

public:
  explicit Zol2DBaseDatumFeatureCmd(ZolPathElement* path = nullptr);

protected:
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("DatumFeature"); }
  void ProcessAssocMode(const ZolAssProjectingMode& mode) override;
  unsigned char IsSnapOnReferenceAllowed() override { return 0; }
  HRESULT InitDialogWindow() override;
  ZolUnicodeString GetLabel() override;
  HRESULT CreateFeature(const ZolMathPoint2D& point, const ZolUnicodeString& label) override;
  HRESULT ManageLeaderAssociativity(ZolBaseUnknown_var& element, ZolIDrwLeader_var& leader) override;

private:
  /* Static, so it can depend on the given list but not on the state of a command; the index comes
     back through the reference. */
  static HRESULT GetNextDatumFeatureIndex(const ZolListValZolBaseUnknown_var& datumFeatures, int& index);
};
