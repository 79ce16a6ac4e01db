// Texts that take over those of a datum target, styles, and representations.
#include "ZolAnnotationCorners.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftAnnotationToolBox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDrwStdServices.h"
#include "ZolI2DDitto.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIDftComplexText.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIDuiElementAssociation.h"

/** Of one half of the datum target, which is empty then. */
static ZolUnicodeString TakeText(const ZolIDftDatumTarget_var& target, bool isUpper)
{
  ZolUnicodeString text;
  if (isUpper) {
    target->GetUpperText(text);
    target->SetUpperText("");
  } else {
    target->GetLowerText(text);
    target->SetLowerText("");
  }
  return text;
}

// The half whose hot point lies nearest to the given point hands its string to the text, and the
// upper half can hand over its area symbol too. The text is placed beside the datum target and
// takes over a lock if the target has one. Each E_UNEXPECTED is returned before the first setter
// is called, so a refused call leaves both objects as they were.
HRESULT ZolDrwAnnotationServices::InitializeTextOnDatumTarget(ZolBaseUnknown_var& textObject,
                                                              ZolBaseUnknown_var& targetObject,
                                                              ZolMathPoint2D& point)
{
  const ZolIDftComplexText_var complexText = textObject;
  ZOL_CHECK_HANDLER(complexText, return E_UNEXPECTED);
  const ZolIDftDatumTarget_var target = targetObject;
  ZOL_CHECK_HANDLER(target, return E_UNEXPECTED);
  const ZolIDuiElementAssociation_var association = targetObject;
  ZOL_CHECK_HANDLER(association, return E_UNEXPECTED);

  enum { None = -1, Upper = 1, Lower = 2 };
  int part = None;
  ZolListValZolMathPoint2D hotPoints;
  // The point serves as input, and part receives the index of the nearest hot point. Only 1 and 2
  // stand for a half, so None or another index ends the call.
  association->GetHotPointsAndNearestHotPointIdx(ZolDuiAssocRefType{0}, &point, hotPoints, part);
  ZOL_CHECK_TRUE(part == Upper || part == Lower, return E_UNEXPECTED);

  int shape = 0;
  // Only the upper half has an area to hand over. Shape 1 gives <DIAMETER> and shape 2 gives
  // <SQUARE>, while for the lower half shape stays 0 and the area is not even asked for.
  if (part == Upper) target->GetAreaShape(shape);
  const ZolUnicodeString symbol = shape == 1 ? "<DIAMETER>" : shape == 2 ? "<SQUARE>" : "";

  // Whatever can be missing is asked for before anything changes.
  const ZolIDrwAnnotationComponent_var box = targetObject;
  ZOL_CHECK_HANDLER(box, return E_UNEXPECTED);
  const ZolIDrwText_var text = textObject;
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  const ZolIDrwTextProperties_var properties = textObject;
  // The properties serve only to write the symbol, so a text without them is refused only when
  // there is one.
  if (!symbol.IsEmpty()) ZOL_CHECK_HANDLER(properties, return E_UNEXPECTED);
  const ZolIAnnLockAccess_var targetLock = targetObject, textLock = textObject;
  ZOL_CHECK_HANDLER(targetLock, return E_UNEXPECTED);
  unsigned char locked = false;
  targetLock->GetLock(locked);
  if (locked) ZOL_CHECK_HANDLER(textLock, return E_UNEXPECTED);

  const ZolAnnotationCorners corners(box);
  // Width and height are edge vectors of the target. With point (100, 50), width (40, 0) and
  // height (0, 20), the upper text goes to (140, 60) and the lower one to (140, 40).
  const ZolMathPoint2D place =
      point + corners.GetWidth() + corners.GetHeight() * (part == Upper ? 0.5 : -0.5);
  text->SetPosition(place.GetX(), place.GetY());

  // The datum target keeps its area until the text shows it.
  if (!symbol.IsEmpty() && SUCCEEDED(properties->SetSymbol(symbol))) target->SetAreaShape(0);
  text->SetString(TakeText(target, part == Upper), 0, 0);
  ZolDfsVisuEventsToolbox::DispatchModify(targetObject, ZolBaseUnknown::ClassId());
  // The lock comes last, after position, symbol and string have been set.
  if (locked) textLock->SetLock(true);
  return S_OK;
}

// On success the caller owns the style and has to release it, as GetLeaderSymbol does with
// ZolTake. Every failure on the way is turned into E_FAIL.
HRESULT ZolDrwAnnotationServices::GetCurrentStyle(const ZolUnicodeString& styleType, ZolIDftStyle** style)
{
  ZolIDftStyleManager* found = nullptr;
  if (FAILED(ZolDrwStdServices::GetStyleManagerFromCurrentView(&found)) || !found) return E_FAIL;
  const ZolIDftStyleManager_var manager = ZolTake(found);

  const std::wstring type = styleType.ToWide();
  wchar_t* name = nullptr;
  if (FAILED(manager->GetCurrentStyleName(type.c_str(), &name, 0)) || !name) return E_FAIL;
  // The name is an array that has to be freed here, but only after GetStyle has used it.
  const std::unique_ptr<wchar_t[]> owned(name);
  return SUCCEEDED(manager->GetStyle(name, type.c_str(), style)) ? S_OK : E_FAIL;
}

// Answers -1 when there is no current style or its parameter cannot be read.
int ZolDrwAnnotationServices::GetLeaderSymbol(const ZolUnicodeString& styleType)
{
  ZolIDftStyle* found = nullptr;
  if (FAILED(GetCurrentStyle(styleType, &found))) return -1;
  ZolUnicodeString name;
  const ZolIDftStyle_var style = ZolTake(found);
  return SUCCEEDED(style->GetParameter("Leader.Symbol", 1, name)) ? GetSymbolTypeFromStandardEnum(name) : -1;
}

HRESULT ZolDrwAnnotationServices::GetParentMatrix(Zol2DRep* rep, Zol3x3Matrix* matrix, int number)
{
  return ZolDftAnnotationToolBox::GetParentMatrix(rep, matrix, number, ZolI2DDitto::ClassId());
}
