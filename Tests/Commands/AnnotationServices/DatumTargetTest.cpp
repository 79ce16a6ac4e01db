/*
 * Hands one of the two strings of a datum target over to a plain text and checks what each side
 * holds afterwards. The fixture builds a target with "12" above and "A1" below; Initialize finds
 * the place of one of them among the markup points, keeps it in picked and runs the service. The
 * getters then show what is left on the target. The last test stands apart and looks up the
 * current style of a type.
 */
#include "DrawingTest.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFramedTextObject.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwTextProperties.h"

class DatumTarget : public DrawingTest {
protected:
  DatumTarget()
  {
    const ZolVar<ZolDatumTargetObject> made = ZolTake(new ZolDatumTargetObject);
    ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(made);
    // From here on the target is held through its interface, so it outlives the local variable.
    target = made;
    target->SetUpperText("12");
    target->SetLowerText("A1");
    target->SetAreaShape(1);
  }
  /** Picks the place of the upper (1) or lower text (2). */
  HRESULT Initialize(int part)
  {
    ZolListValZolMathPoint2D places;
    ZolIDrwMarkupable_var(target)->GetMarkupPoints(places);
    // The list counts from 1, so part 1 takes the fifth markup point and part 2 the sixth.
    picked = places[4 + part];
    ZolBaseUnknown_var ofText = text, ofTarget = target;
    return ZolDrwAnnotationServices::InitializeTextOnDatumTarget(ofText, ofTarget, picked);
  }
  ZolUnicodeString GetUpper() const
  {
    ZolUnicodeString string;
    target->GetUpperText(string);
    return string;
  }
  ZolUnicodeString GetLower() const
  {
    ZolUnicodeString string;
    target->GetLowerText(string);
    return string;
  }
  int GetShape() const
  {
    int shape = -1;
    target->GetAreaShape(shape);
    return shape;
  }

  ZolIDftDatumTarget_var target;
  const ZolIDrwText_var text = AddText(70, 70, "new");
  ZolMathPoint2D picked;
};

TEST_F(DatumTarget, ATextTakesOverTheSizeOfTheArea)
{
  ZolMathPoint2D c1, c2, c3, c4;
  // The corners are read before Initialize, which empties the upper text and resets the area
  // shape.
  ZolIDrwAnnotationComponent_var(target)->GetCorners(c1, c2, c3, c4);
  EXPECT_EQ(S_OK, Initialize(1));
  // The text belongs one frame width along the base from the pick and half a frame height up; c1
  // to c4 are bottom left, bottom right, top left and top right.
  const ZolMathPoint2D place = picked + (c2 - c1) + (c4 - c2) * 0.5;
  EXPECT_POINT(place.GetX(), place.GetY(), text->GetPosition());
  EXPECT_EQ("12", text->GetString());
  ZolUnicodeString symbol;
  ZolIDrwTextProperties_var(text)->GetSymbol(symbol);
  EXPECT_EQ("<DIAMETER>", symbol);
  EXPECT_EQ("", GetUpper());
  EXPECT_EQ("A1", GetLower());
  EXPECT_EQ(0, GetShape());
}

TEST_F(DatumTarget, ATextTakesOverTheDatumAndTheLock)
{
  const ZolIAnnLockAccess_var lock = target;
  lock->SetLock(1);
  EXPECT_EQ(S_OK, Initialize(2));
  EXPECT_EQ("A1", text->GetString());
  EXPECT_EQ("", GetLower());
  EXPECT_EQ("12", GetUpper());
  // The area shape goes with the upper text, so taking the datum leaves it at 1.
  EXPECT_EQ(1, GetShape());
  unsigned char locked = 0;
  ZolIAnnLockAccess_var(text)->GetLock(locked);
  EXPECT_TRUE(locked);
}

TEST_F(DatumTarget, OnlyPlainTextsTakeItOver)
{
  ZolBaseUnknown_var balloon, ofTarget = target;
  ZolIAnnBaseFactory_var(view)->CreateBalloon({0, 0}, {10, 10}, "1", balloon);
  // A refused annotation must not cost the target anything: its upper text and shape are the same
  // as before.
  EXPECT_EQ(E_UNEXPECTED, ZolDrwAnnotationServices::InitializeTextOnDatumTarget(balloon, ofTarget, picked));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
  EXPECT_EQ("12", GetUpper());
  EXPECT_EQ(1, GetShape());
}

TEST_F(DatumTarget, TheCurrentStyleOfAType)
{
  ZolIDftStyle* style = nullptr;
  EXPECT_EQ(S_OK, ZolDrwAnnotationServices::GetCurrentStyle("DatumTarget", &style));
  // Takes over the reference that the call handed out.
  const ZolIDftStyle_var found = ZolTake(style);
  ASSERT_TRUE(found);
  ZolUnicodeString type;
  found->GetTypeName(type);
  EXPECT_EQ("DatumTarget", type);
  EXPECT_EQ(E_FAIL, ZolDrwAnnotationServices::GetCurrentStyle("No such type", &style));
}
