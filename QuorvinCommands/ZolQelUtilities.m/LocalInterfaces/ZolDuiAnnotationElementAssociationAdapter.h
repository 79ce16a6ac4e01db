#pragma once
#include "ZolDuiAssocInfos.h"
#include "ZolIDuiElementAssociation.h"

/** Lets annotations attach to the hot points of an annotation, which lie on its frame. Points are those of its view. */
class ZolDuiAnnotationElementAssociationAdapter : public ZolDuiElementAssociationAdapter {
  ZOL_CLASS(ZolDuiAnnotationElementAssociationAdapter);

public:
  HRESULT GetAssocHotPointType(ZolDuiAssocRefType type, ZolDuiAssocTgtHotPointType& hot) override;
  HRESULT GetHotPointsAndNearestHotPointIdx(ZolDuiAssocRefType type, const ZolMathPoint2D* p,
                                            ZolListValZolMathPoint2D& points, int& index) override;
  HRESULT GetNearestHotPoint(ZolDuiAssocRefType type, const ZolMathPoint2D* p,
                             ZolMathPoint2D& hotPoint) override;
  HRESULT GetAssociativityInfos(ZolDuiAssocRefType type, const ZolMathPoint2D& p, ZolBaseUnknown* object,
                                ZolBaseUnknown*& infos) override;
  HRESULT GetAlternateFactoryPath(ZolDuiAssocRefType, const ZolMathPoint2D*, ZolPathElement*,
                                  ZolPathElement*&) override
  {
    return S_FALSE;
  }

private:
  typedef ZolDuiAssocInfosHotPoint::ZolDuiAnchorPoint ZolDuiAnchorPoint;
  /** Also the place of the attached annotation that goes on the hot point. */
  HRESULT GetHotPointInfo(ZolDuiAssocRefType type, const ZolMathPoint2D* p, ZolMathPoint2D& hotPoint,
                          ZolDuiAnchorPoint& anchor);
};
