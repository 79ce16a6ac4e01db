#pragma once
#include <array>

#include "ZolTextObject.h"

/** A text in a frame of its own. Its leaders start at the nearest point of the frame and do not slide. */
class ZolFramedTextObject : public ZolTextObject {
  ZOL_CLASS(ZolFramedTextObject);

public:
  using ZolTextObject::ZolTextObject;

  int GetLocationCount() override { return 1; }
  ZolMathPoint2D GetLocation(int location) override;
  int GetNearestLocation(const ZolMathPoint2D&) override { return 1; }
  ZolMathPoint2D GetStart(int location, const ZolMathPoint2D& next) override;
  HRESULT SetStart(int, const ZolMathPoint2D&) override { return E_FAIL; }
  ZolMathPoint2D GetAim(int) override { return GetBox().At(0.5, 0.5); }
  HRESULT GetDeltas(ZolListOfDouble&, ZolListPtrZolMathDirection2D&) override { return E_FAIL; }
  HRESULT GetAnchorBehavior(unsigned char&) override { return S_FALSE; }
  HRESULT SetAnchorBehavior(unsigned char) override { return E_FAIL; }
};

class ZolBalloonObject : public ZolFramedTextObject {
  ZOL_CLASS(ZolBalloonObject);

public:
  explicit ZolBalloonObject(const ZolUnicodeString& text = ZolUnicodeString())
      : ZolFramedTextObject(text, "DftBalloon")
  {}
  HRESULT GetText(ZolUnicodeString& text) { return GetString(text); }
  const char* GetStyleType() const override { return "Balloon"; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolBalloonObject(*this); }
};

class ZolDatumFeatureObject : public ZolFramedTextObject {
  ZOL_CLASS(ZolDatumFeatureObject);

public:
  explicit ZolDatumFeatureObject(const ZolUnicodeString& label = ZolUnicodeString())
      : ZolFramedTextObject(label, "DftDatumFeature")
  {}
  HRESULT GetLabel(ZolUnicodeString& label) { return GetString(label); }
  HRESULT SetLabel(const ZolUnicodeString& label) { return SetString(label); }
  const char* GetStyleType() const override { return "DatumFeature"; }
  /** Its leader stands across the element, so it comes straight from the middle. */
  ZolMathPoint2D GetStart(int location, const ZolMathPoint2D& next) override;

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolDatumFeatureObject(*this); }
};

/** Its text has two lines: the size of the area above, the datum below. */
class ZolDatumTargetObject : public ZolFramedTextObject {
  ZOL_CLASS(ZolDatumTargetObject);

public:
  ZolDatumTargetObject() : ZolFramedTextObject("\n", "DftDatumTarget") {}
  HRESULT GetUpperText(ZolUnicodeString& text) { return ReadLine(0, text); }
  HRESULT SetUpperText(const ZolUnicodeString& text) { return WriteLine(0, text); }
  HRESULT GetLowerText(ZolUnicodeString& text) { return ReadLine(1, text); }
  HRESULT SetLowerText(const ZolUnicodeString& text) { return WriteLine(1, text); }
  /** As they are drawn: the size of a round or square area has the sign of its shape. */
  std::array<ZolUnicodeString, 2> GetShownTexts();
  ZolMathVector2D GetContentSize() override;
  HRESULT GetAreaShape(int& shape) { return shape = _areaShape, S_OK; }
  HRESULT SetAreaShape(int shape);
  HRESULT IsMovable(unsigned char& movable) { return movable = _isMovable, S_OK; }
  HRESULT SetMovable(unsigned char movable) { return Assign(_isMovable, movable != 0), S_OK; }
  const char* GetStyleType() const override { return "DatumTarget"; }
  /** Four points of the frame, then the places of the two texts. */
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) override;

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolDatumTargetObject(*this); }
  int GetFollowedPart(const void* field) const override
  {
    return field == &_areaShape ? FormPart : ZolFramedTextObject::GetFollowedPart(field);
  }
  void TakeParts(const ZolFeatureObject& original, int parts) override
  {
    ZolFramedTextObject::TakeParts(original, parts);
    if (parts & FormPart) _areaShape = static_cast<const ZolDatumTargetObject&>(original)._areaShape;
  }

private:
  HRESULT ReadLine(std::size_t i, ZolUnicodeString& text);
  HRESULT WriteLine(std::size_t i, const ZolUnicodeString& text);

  int _areaShape = 0;
  bool _isMovable = false;
};
