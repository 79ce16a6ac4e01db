#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

/** What a pick tells about attaching an annotation to the picked object; each kind derives its own class. */
class ZolDuiAssocInfos : public ZolBaseUnknown {
  ZOL_CLASS(ZolDuiAssocInfos);
};

/** The pick met a hot point. */
class ZolDuiAssocInfosHotPoint : public ZolDuiAssocInfos {
  ZOL_CLASS(ZolDuiAssocInfosHotPoint);

public:
  /** Places of the attached annotation's box, row by row from the top left one; 0: none. */
  enum ZolDuiAnchorPoint : int {
    NoAnchor = 0,
    TopLeft = 1,
    TopCenter = 2,
    TopRight = 3,
    MiddleLeft = 4,
    MiddleCenter = 5,
    MiddleRight = 6,
    BottomLeft = 7,
    BottomCenter = 8,
    BottomRight = 9
  };

  /** The point is given in the view where the annotation is made and in that of the associated object: they differ
   * only when the annotation is made by another factory. */
  ZolDuiAssocInfosHotPoint(const ZolMathPoint2D& inFactoryView, const ZolMathPoint2D& inFeatureView,
                           const ZolRawCollint& anchorPoints, ZolDuiAnchorPoint defaultAnchor,
                           ZolBaseUnknown* object)
      : _inFactoryView(inFactoryView),
        _inFeatureView(inFeatureView),
        _anchorPoints(anchorPoints),
        _defaultAnchor(defaultAnchor),
        _object(object)
  {}

  ZolMathPoint2D GetHotPointInFactoryView() const { return _inFactoryView; }
  ZolMathPoint2D GetHotPointInAssocFeatView() const { return _inFeatureView; }
  ZolDuiAnchorPoint GetDefaultAnchor() const { return _defaultAnchor; }
  /** Appends the anchors that fit. */
  HRESULT GetListOfAnchorPoint(ZolRawCollint& list) const
  {
    list.Append(_anchorPoints);
    return S_OK;
  }
  /** With a reference for the caller, or null. */
  ZolBaseUnknown* GetAssociativeObject() const
  {
    if (_object) _object->AddRef();
    return _object;
  }

private:
  ZolMathPoint2D _inFactoryView, _inFeatureView;
  ZolRawCollint _anchorPoints;
  ZolDuiAnchorPoint _defaultAnchor;
  ZolBaseUnknown_var _object;
};
