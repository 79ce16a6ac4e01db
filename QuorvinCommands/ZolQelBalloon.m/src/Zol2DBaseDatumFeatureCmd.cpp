/*
 * Supplies the datum feature's share of a text command whose dialogue runs in the base class. The
 * base asks for the panel first, then for a label and a new symbol once the leader's end is known,
 * and then for the tie between the leader and the picked element. The symbol lives in _annotation:
 * when it is set before the panel is built, the command modifies it, otherwise it creates one.
 */
#include "Zol2DBaseDatumFeatureCmd.h"

#include "ZolDftEditorToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDrawing.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwLeader.h"
#include "ZolQelBaseTextToolbox.h"
#include "ZolQelDatumFeatureVID.h"

ZOL_REGISTER(Zol2DBaseDatumFeatureCmd, Implementation, Zol2DBaseTextCmdExt, "ZolNull");
ZOL_FACTORY(Zol2DBaseDatumFeatureCmd);

Zol2DBaseDatumFeatureCmd::Zol2DBaseDatumFeatureCmd(ZolPathElement* path)
    : Zol2DBaseTextCmdExt(ClassName(), path)
{}

HRESULT Zol2DBaseDatumFeatureCmd::InitDialogWindow()
{
  ZOL_CHECK_TRUE(!_panel, return E_UNEXPECTED);
  return BuildPanel(
      new ZolQelDatumFeatureVID(_annotation ? "DatumFeatureModification" : "DatumFeatureCreation"));
}

void Zol2DBaseDatumFeatureCmd::ProcessAssocMode(const ZolAssProjectingMode& mode)
{
  // The line of a dimension counts as its part and its value as its extension line, so two of the
  // dimension modes never reach _projectingMode. Modes not listed pass through unchanged.
  switch (mode) {
    case ZolAssOnDimensionPart:
    case ZolAssOnDimensionLine: _projectingMode = ZolAssOnDimensionPart; break;
    case ZolAssOnDimensionValue: _projectingMode = ZolAssOnExtensionLine; break;
    default: _projectingMode = mode;
  }
}

HRESULT Zol2DBaseDatumFeatureCmd::ManageLeaderAssociativity(ZolBaseUnknown_var& element,
                                                            ZolIDrwLeader_var& leader)
{
  ZOL_CHECK_HANDLER(leader, return E_UNEXPECTED);
  // A hot point becomes a link to the whole element for this call alone; _projectingMode keeps its
  // value for later steps.
  const ZolAssProjectingMode mode = _projectingMode == ZolAssOnHotPoint ? ZolAssOnElement : _projectingMode;
  // The user has clicked beside the element.
  leader->CreateAssociativePosition(element, nullptr, mode);
  // Texts and tolerances have no line to stand across: the end stays where it is on them.
  if (ZolIDrwAnnotation_var(element) && !ZolIDrwDimDimension_var(element)) return S_OK;
  // From its end the leader will come out across the element.
  const ZolMathPoint2D end = leader->GetPoint(1);
  // The end is read back after the associative position is made, so the symbol starts from where
  // the link put the leader, not from the raw click.
  ZolIDrwAnnotation_var(_annotation)->SetPosition(end.GetX(), end.GetY());
  leader->CreateAssociativeOrientation(element, mode);
  return S_OK;
}

HRESULT Zol2DBaseDatumFeatureCmd::GetNextDatumFeatureIndex(const ZolListValZolBaseUnknown_var& datumFeatures,
                                                           int& index)
{
  // Numbers freed below the highest one are not reused: with a highest index of 5 the next is 6,
  // even if 3 is no longer there.
  index = ZolQelBaseTextToolbox::GetHighestDatumIndex(datumFeatures) + 1;
  return S_OK;
}

ZolUnicodeString Zol2DBaseDatumFeatureCmd::GetLabel()
{
  const auto drawing = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(GetEditor());
  // Without an active drawing the label is empty, and the base class still goes on to create the
  // symbol with it.
  ZOL_CHECK_PTR(drawing, return "");
  ZolListValZolBaseUnknown_var datumFeatures;
  ZOL_CHECK_TRUE(
      SUCCEEDED(ZolQelBaseTextToolbox::GetAnnotationsOfType(drawing, "AnnDatumFeature", datumFeatures)),
      return "");
  int index = 0;
  GetNextDatumFeatureIndex(datumFeatures, index);
  ZolUnicodeString label;
  DatumIndexToLabel(index, label);
  return label;
}

HRESULT Zol2DBaseDatumFeatureCmd::CreateFeature(const ZolMathPoint2D& point, const ZolUnicodeString& label)
{
  const ZolIAnnFactory_var factory = GetElemFromPathToFact(ZolIAnnFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);
  ZolBaseUnknown_var made;
  // Both positions start at the same point; the symbol is moved away from it later, while it
  // follows the cursor.
  factory->CreateDatumFeature(point, point, made);
  const ZolIDftDatumFeature_var datum = made;
  ZOL_CHECK_PTR(datum, return E_UNEXPECTED);
  datum->SetLabel(label);
  // Set last, so an early return leaves _annotation as it was and the caller's check on it can
  // tell that nothing was made.
  _annotation = datum;
  return S_OK;
}
