/*
 * Registers balloons, datum features and datum targets as framed texts and finds where their
 * leaders start. The start depends on the frame type: ZolFramedTextObject takes the frame point
 * nearest to the next point of the leader, ZolDatumFeatureObject the one towards it. A datum
 * target also has an upper and a lower line, which it reads and writes by index and measures
 * together with the sign of its area shape.
 */
#include "ZolFramedTextObject.h"

#include "ZolFont.h"
#include "ZolIDftBalloon.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftDatumTarget.h"
#include "ZolLeaderObject.h"
#include "ZolStandardObject.h"

ZOL_REGISTER(ZolFramedTextObject, Implementation, ZolTextObject, "ZolNull");

ZOL_COMPONENT("DftBalloon", "DrwBalloon");
ZOL_COMPONENT("DrwBalloon", "DrwSimpleText");
ZOL_REGISTER(ZolBalloonObject, Implementation, ZolFramedTextObject, "ZolNull");
ZOL_TIE(ZolIDftBalloon, ZolBalloonObject);

ZOL_COMPONENT("DftDatumFeature", "DrwDatumFeature");
ZOL_COMPONENT("DrwDatumFeature", "DrwSimpleText");
ZOL_REGISTER(ZolDatumFeatureObject, Implementation, ZolFramedTextObject, "ZolNull");
ZOL_TIE(ZolIDftDatumFeature, ZolDatumFeatureObject);

ZOL_COMPONENT("DftDatumTarget", "DrwDatumTarget");
ZOL_COMPONENT("DrwDatumTarget", "DrwSimpleText");
ZOL_REGISTER(ZolDatumTargetObject, Implementation, ZolFramedTextObject, "ZolNull");
ZOL_TIE(ZolIDftDatumTarget, ZolDatumTargetObject);

ZolMathPoint2D ZolFramedTextObject::GetLocation(int location)
{
  // Towards the first leader, where there is one; every other number stands for the centre.
  ZolLeaderObject* const leader = FindLeader(1);
  // Without a leader, a point one box width to the left at half height serves as the next one.
  const ZolAnnotationBox box = GetBox();
  return location == 1 ? GetStart(1, leader ? leader->GetFollowingPoint(1) : box.At(-1, 0.5))
                       : box.At(0.5, 0.5);
}

ZolMathPoint2D ZolFramedTextObject::GetStart(int, const ZolMathPoint2D& next)
{
  return GetBox().GetNearestFramePoint(next, GetLook().FrameType);
}

ZolMathPoint2D ZolDatumFeatureObject::GetStart(int, const ZolMathPoint2D& next)
{
  return GetBox().GetFramePointTowards(next, GetLook().FrameType);
}

HRESULT ZolDatumTargetObject::SetAreaShape(int shape)
{
  // The shape is used as an index into the three signs of GetShownTexts, so no other number may
  // get in.
  ZOL_CHECK_TRUE(shape >= 0 && shape <= 2, return E_INVALIDARG);
  if (Assign(_areaShape, shape)) MoveFollowers();
  return S_OK;
}

std::array<ZolUnicodeString, 2> ZolDatumTargetObject::GetShownTexts()
{
  static const char* const Shapes[] = {"", "<DIAMETER>", "<SQUARE>"};
  std::array<ZolUnicodeString, 2> texts;
  GetUpperText(texts[0]);
  GetLowerText(texts[1]);
  // An empty upper line stays empty: the sign is not shown without a text.
  if (_areaShape && !texts[0].IsEmpty())
    texts[0].Insert(0, ZolStandardObject::GetCharacter(Shapes[_areaShape]));
  return texts;
}

ZolMathVector2D ZolDatumTargetObject::GetContentSize()
{
  ZolMathVector2D size = ZolFramedTextObject::GetContentSize();
  // Each of the two lines has half the height, so it is measured at that size. The width can only
  // grow, and the height stays.
  for (const ZolUnicodeString& text : GetShownTexts())
    size.Set(std::max(size.GetX(), ZolFont::GetTextWidth(text, size.GetY() / 2)), size.GetY());
  return size;
}

HRESULT ZolDatumTargetObject::ReadLine(std::size_t i, ZolUnicodeString& text)
{
  const auto lines = GetLines();
  // A line that was never written reads as empty and is no error.
  text = i < lines.size() ? lines[i] : ZolUnicodeString();
  return S_OK;
}

HRESULT ZolDatumTargetObject::WriteLine(std::size_t i, const ZolUnicodeString& text)
{
  auto lines = GetLines();
  // With at least two lines the lower one can be written before the upper one; lines beyond these
  // are kept.
  lines.resize(std::max<std::size_t>(lines.size(), 2));
  lines[i] = text;
  SetLines(lines);
  return S_OK;
}

HRESULT ZolDatumTargetObject::GetMarkupPoints(ZolListValZolMathPoint2D& points)
{
  const ZolAnnotationBox box = GetBox();
  // The middles of the left, upper, right and lower side, then the centres of the upper and the
  // lower half.
  const double places[6][2] = {{0, 0.5}, {0.5, 1}, {1, 0.5}, {0.5, 0}, {0.5, 0.75}, {0.5, 0.25}};
  for (const auto& place : places) points.Append(box.At(place[0], place[1]));
  return S_OK;
}
