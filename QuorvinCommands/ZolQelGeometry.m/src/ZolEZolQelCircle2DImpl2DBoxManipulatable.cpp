#include "ZolIQelCircle2D.h"
#include "ZolMath2D.h"
#include "ZolQelCircle2DImpl.h"
#include "ZolShapeBox.h"

/** A circle is moved and scaled; its control points are the centre and the point on it. */
class ZolEZolQelCircle2DImpl2DBoxManipulatable : public ZolShapeBox {
  ZOL_CLASS(ZolEZolQelCircle2DImpl2DBoxManipulatable);

public:
  HRESULT Transform(ZolMathTransformation2D& move) override;
  HRESULT MoveControlPoint(const ZolMathTransformation2D& move, int number) override;
  HRESULT GetBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  HRESULT GetControlPoints(ZolListValZolMathPoint2D& points) const override;
  HRESULT CanScale() const override { return S_OK; }
  HRESULT CanRotate() const override { return S_FALSE; }
  HRESULT CanFlip() const override { return S_FALSE; }
  HRESULT CanStretch() const override { return S_FALSE; }

private:
  struct Circle {
    ZolIQelCircle2D_var shape;
    ZolMathPoint2D centre, onCircle;
    double GetRadius() const { return centre.DistanceTo(onCircle); }
  };
  /** False after a failed check. */
  bool Read(Circle& circle) const;
  /** A step that would leave nothing of the circle is ignored. */
  HRESULT Write(const Circle& circle);
};
ZOL_REGISTER(ZolEZolQelCircle2DImpl2DBoxManipulatable, DataExtension, ZolI2DBoxManipulatable,
             "ZolQelCircle2DImpl");
ZOL_BOA(ZolI2DBoxManipulatable, ZolEZolQelCircle2DImpl2DBoxManipulatable);

bool ZolEZolQelCircle2DImpl2DBoxManipulatable::Read(Circle& circle) const
{
  circle.shape = GetImpl();
  ZOL_CHECK_HANDLER(circle.shape, return false);
  ZOL_CHECK_TRUE(SUCCEEDED(circle.shape->GetCircle(circle.centre, circle.onCircle)), return false);
  return true;
}

HRESULT ZolEZolQelCircle2DImpl2DBoxManipulatable::Write(const Circle& circle)
{
  const auto* const shape = ZolSysDynamicCast<ZolQelCircle2DImpl>(GetImpl());
  if (shape && !shape->CanBe(circle.centre, circle.onCircle)) return S_OK;
  return Finish(circle.shape->SetCircle(circle.centre, circle.onCircle));
}

HRESULT ZolEZolQelCircle2DImpl2DBoxManipulatable::Transform(ZolMathTransformation2D& move)
{
  Circle circle;
  if (!Read(circle)) return E_UNEXPECTED;
  circle.centre = move * circle.centre;
  circle.onCircle = move * circle.onCircle;
  return Write(circle);
}

HRESULT ZolEZolQelCircle2DImpl2DBoxManipulatable::MoveControlPoint(const ZolMathTransformation2D& move,
                                                                   int number)
{
  Circle circle;
  if (!Read(circle)) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(number == 1 || number == 2, return E_UNEXPECTED);
  (number == 1 ? circle.centre : circle.onCircle) += move.GetTranslation();
  return Write(circle);
}

HRESULT ZolEZolQelCircle2DImpl2DBoxManipulatable::GetBottomLeftCorner(ZolMathPoint2D& corner) const
{
  Circle circle;
  if (!Read(circle)) return E_UNEXPECTED;
  corner = circle.centre - ZolMathVector2D(circle.GetRadius(), circle.GetRadius());
  return S_OK;
}

HRESULT ZolEZolQelCircle2DImpl2DBoxManipulatable::GetOverallDimensions(ZolMathVector2D& width,
                                                                       ZolMathVector2D& height) const
{
  Circle circle;
  if (!Read(circle)) return E_UNEXPECTED;
  width.Set(2 * circle.GetRadius(), 0);
  height.Set(0, 2 * circle.GetRadius());
  return S_OK;
}

HRESULT ZolEZolQelCircle2DImpl2DBoxManipulatable::GetControlPoints(ZolListValZolMathPoint2D& points) const
{
  Circle circle;
  if (!Read(circle)) return E_UNEXPECTED;
  points = {circle.centre, circle.onCircle};
  return S_OK;
}
