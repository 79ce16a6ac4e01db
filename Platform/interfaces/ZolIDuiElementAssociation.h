#pragma once
#include "ZolAssModes.h"
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

class ZolPathElement;
ZOL_FORWARD(ZolIDuiElementAssociation);

/** How annotations attach to an element: its hot points and what a pick near them means. */
class ZolIDuiElementAssociation : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiElementAssociation);

public:
  virtual HRESULT GetAssocHotPointType(ZolDuiAssocRefType type, ZolDuiAssocTgtHotPointType& hot)
  {
    return E_NOTIMPL;
  }
  /** Without a point, the index of the point taken by default. */
  virtual HRESULT GetHotPointsAndNearestHotPointIdx(ZolDuiAssocRefType type, const ZolMathPoint2D* p,
                                                    ZolListValZolMathPoint2D& points, int& index)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT GetNearestHotPoint(ZolDuiAssocRefType type, const ZolMathPoint2D* p,
                                     ZolMathPoint2D& hotPoint)
  {
    return E_NOTIMPL;
  }
  /** S_FALSE away from every hot point. */
  virtual HRESULT GetAssociativityInfos(ZolDuiAssocRefType type, const ZolMathPoint2D& p,
                                        ZolBaseUnknown* object, ZolBaseUnknown*& infos)
  {
    return E_NOTIMPL;
  }
  /** S_FALSE: none. */
  virtual HRESULT GetAlternateFactoryPath(ZolDuiAssocRefType type, const ZolMathPoint2D* p,
                                          ZolPathElement* path, ZolPathElement*& factoryPath)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIDuiElementAssociation : ZolTie<ZolIDuiElementAssociation, T> {
  using ZolTie<ZolIDuiElementAssociation, T>::ZolTie;
  HRESULT GetAssocHotPointType(ZolDuiAssocRefType type, ZolDuiAssocTgtHotPointType& hot) override
  {
    return this->Target()->GetAssocHotPointType(type, hot);
  }
  HRESULT GetHotPointsAndNearestHotPointIdx(ZolDuiAssocRefType type, const ZolMathPoint2D* p,
                                            ZolListValZolMathPoint2D& points, int& index) override
  {
    return this->Target()->GetHotPointsAndNearestHotPointIdx(type, p, points, index);
  }
  HRESULT GetNearestHotPoint(ZolDuiAssocRefType type, const ZolMathPoint2D* p,
                             ZolMathPoint2D& hotPoint) override
  {
    return this->Target()->GetNearestHotPoint(type, p, hotPoint);
  }
  HRESULT GetAssociativityInfos(ZolDuiAssocRefType type, const ZolMathPoint2D& p, ZolBaseUnknown* object,
                                ZolBaseUnknown*& infos) override
  {
    return this->Target()->GetAssociativityInfos(type, p, object, infos);
  }
  HRESULT GetAlternateFactoryPath(ZolDuiAssocRefType type, const ZolMathPoint2D* p, ZolPathElement* path,
                                  ZolPathElement*& factoryPath) override
  {
    return this->Target()->GetAlternateFactoryPath(type, p, path, factoryPath);
  }
};

/** Base of implementations: what they leave out answers E_NOTIMPL. */
class ZolDuiElementAssociationAdapter : public ZolIDuiElementAssociation {
  ZOL_CLASS(ZolDuiElementAssociationAdapter);
};
