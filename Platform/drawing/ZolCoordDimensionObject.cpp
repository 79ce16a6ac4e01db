/*
 * Keeps the text of a coordinate dimension equal to the position of its leader. An update brings
 * the leader up to date first, reads its point, converts it to space if wanted, and lets the base
 * class finish with the new text. Without a leader the text stays as it is.
 */
#include "ZolCoordDimensionObject.h"

#include "ZolDrwCoordConverter.h"
#include "ZolIDftCoordDimension.h"
#include "ZolIView.h"
#include "ZolLeaderObject.h"

ZOL_COMPONENT("DftCoordDimension", "DrwSimpleText");
ZOL_REGISTER(ZolCoordDimensionObject, Implementation, ZolFramedTextObject, "ZolNull");
ZOL_TIE(ZolIDftCoordDimension, ZolCoordDimensionObject);

HRESULT ZolCoordDimensionObject::DoUpdate()
{
  ZolLeaderObject* const leader = FindLeader(1);
  if (!leader) return ZolFramedTextObject::DoUpdate();
  leader->Update();
  const ZolMathPoint2D place = leader->GetFollowingPoint(1);
  ZolMathPoint inSpace(place.GetX(), place.GetY(), 0);
  ZolIView_var view;
  GetView(view);
  if (_isInSpace) ZolDrwCoordConverter(view).ViewToSpace(place, inSpace);

  const auto write = [](double coordinate) {
    constexpr double Precision = 0.01;
    ZolUnicodeString text;
    // Rounds to hundredths: 12.3456 becomes 12.35. Adding 0.0 turns a negative zero, as from
    // -0.003, into a plain 0, and the format drops trailing zeros.
    text.BuildFromNum(std::round(coordinate / Precision) * Precision + 0.0, "%.10g");
    return text;
  };
  ZolUnicodeString text = write(inSpace.GetX()) + ZolUnicodeString(", ") + write(inSpace.GetY());
  if (_isInSpace) text = text + ZolUnicodeString(", ") + write(inSpace.GetZ());
  if (!(text == GetText())) SetString(text);
  return ZolFramedTextObject::DoUpdate();
}
