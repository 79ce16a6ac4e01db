/*
 * Gives box handles access to a ZolQelPrintAreaObj through ZolI2DBoxManipulatable. It keeps no
 * geometry of its own: each query reads the corners from the area, and a transformation goes back
 * through SetBox, which also sends the notification of the change.
 */
#include "Zol2DBoxManipulatableAdapter.h"
#include "ZolQelPrintAreaObj.h"

/** Lets the rectangle be moved, scaled and stretched. */
class ZolEPrintAreadObj2DBoxManipulatable : public Zol2DBoxManipulatableAdapter {
  ZOL_CLASS(ZolEPrintAreadObj2DBoxManipulatable);

public:
  HRESULT Transform(ZolMathTransformation2D& move) override;
  HRESULT GetBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  HRESULT CanScale() const override { return S_OK; }
  HRESULT CanStretch() const override { return S_OK; }

private:
  ZolQelPrintAreaObj* GetArea() const { return ZolSysDynamicCast<ZolQelPrintAreaObj>(GetImpl()); }
};
ZOL_REGISTER(ZolEPrintAreadObj2DBoxManipulatable, DataExtension, ZolI2DBoxManipulatable,
             "ZolQelPrintAreaObj");
ZOL_BOA(ZolI2DBoxManipulatable, ZolEPrintAreadObj2DBoxManipulatable);

HRESULT ZolEPrintAreadObj2DBoxManipulatable::Transform(ZolMathTransformation2D& move)
{
  ZolQelPrintAreaObj* const area = GetArea();
  ZOL_CHECK_PTR(area, return E_UNEXPECTED);
  ZolMathPoint2D bottomLeft, topRight;
  area->GetCorners(bottomLeft, topRight);
  // Only the two corners are transformed, and SetBox sorts them again. Mirroring (0,0) and (10,10)
  // in x gives (0,0) and (-10,10), stored as (-10,0) and (0,10).
  return area->SetBox(move * bottomLeft, move * topRight);
}

HRESULT ZolEPrintAreadObj2DBoxManipulatable::GetBottomLeftCorner(ZolMathPoint2D& corner) const
{
  const ZolQelPrintAreaObj* const area = GetArea();
  ZOL_CHECK_PTR(area, return E_UNEXPECTED);
  ZolMathPoint2D topRight;
  return area->GetCorners(corner, topRight);
}

HRESULT ZolEPrintAreadObj2DBoxManipulatable::GetOverallDimensions(ZolMathVector2D& width,
                                                                  ZolMathVector2D& height) const
{
  const ZolQelPrintAreaObj* const area = GetArea();
  ZOL_CHECK_PTR(area, return E_UNEXPECTED);
  ZolMathPoint2D bottomLeft, topRight;
  area->GetCorners(bottomLeft, topRight);
  // Both vectors lie along the axes: corners (10,20) and (110,70) give (100,0) and (0,50).
  width.Set(topRight.GetX() - bottomLeft.GetX(), 0);
  height.Set(0, topRight.GetY() - bottomLeft.GetY());
  return S_OK;
}
