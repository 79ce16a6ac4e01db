/*
 * Tests what Support() gives for a view: which elements can orient the view, and how its changes
 * reach an observer. The first test puts elements with one interface each before the check and
 * compares the answers with a table. The second registers a listener, makes each change once and
 * reads the words it noted, in the order they came.
 */
#include "ViewDefinitionTest.h"
#include "ZolHostChangeViewSupport.h"
#include "ZolIKVOChangeViewSupportObserver.h"
#include "ZolPathElement.h"

namespace {

TEST_F(ViewDefinitionTest, ElementsAreTestedForTheOrientation)
{
  ZolListValZolString types;
  Support(a).GetListOfIIDForOrientation(types);
  // The same list is passed twice, so the 24 is what both calls together leave in it.
  Support(a).GetListOfIIDForOrientation(types);
  EXPECT_EQ(types.Size(), 24);

  const struct {
    const char* interface;
    HRESULT asLine, asPlane;
  } cases[] = {
      {"ZolIMfLine", S_OK, S_FALSE},         {"ZolLine", S_OK, S_FALSE},
      {"ZolIMeasurableLine", S_OK, S_FALSE}, {"ZolIPrtSketch", S_FALSE, S_OK},
      {"ZolIHWRPlane", S_FALSE, S_OK},       {"ZolIMfPlane", S_FALSE, S_OK},
      {"ZolPlane", S_FALSE, S_OK},           {"ZolIMeasurablePlane", S_FALSE, S_OK},
      {"ZolIMfPoint", S_FALSE, S_FALSE},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.interface);
    ZolBaseUnknown_var element = AddElement("Element", {row.interface});
    EXPECT_EQ(Support(a).IsObjectTypeValidForOrientationReference(ZolQelParallelToLine, element), row.asLine);
    EXPECT_EQ(Support(a).IsObjectTypeValidForOrientationReference(ZolQelNormalToSurface, element),
              row.asPlane);
    // S_FALSE means that the element does not fit. An orientation along an axis takes no element
    // at all, and that is answered with E_FAIL.
    EXPECT_EQ(Support(a).IsObjectTypeValidForOrientationReference(ZolQelAlongZAxis, element), E_FAIL);
  }
  // A view can stand in for a plane, but not for a line.
  ZolBaseUnknown_var view = b;
  EXPECT_EQ(Support(a).IsObjectTypeValidForOrientationReference(ZolQelNormalToSurface, view), S_OK);
  EXPECT_EQ(Support(a).IsObjectTypeValidForOrientationReference(ZolQelParallelToLine, view), S_FALSE);
  const auto arc = AddElement("Arc", {"ZolIMeasurableLine"});
  // The interface alone passed in the table above; with this measured kind the same interface is
  // refused, so the check looks further than the interface.
  arc->SetMeasuredKind(11);
  ZolBaseUnknown_var element = arc;
  EXPECT_EQ(Support(a).IsObjectTypeValidForOrientationReference(ZolQelParallelToLine, element), S_FALSE);
}

/** Writes down what it hears, and answers that it cannot bear it. */
class TestListener : public ZolIKVOChangeViewSupportObserver {
  ZOL_CLASS(TestListener);

public:
  HRESULT OnReferenceModified(ZolBaseUnknown*) override { return Note("reference"); }
  HRESULT OnSupportModified(ZolBaseUnknown*) override { return Note("support"); }
  HRESULT OnOriginModified(ZolBaseUnknown*) override { return Note("origin"); }
  HRESULT OnNormalModified(ZolBaseUnknown*) override { return Note("normal"); }
  HRESULT OnAngleModified(ZolBaseUnknown*) override { return Note("angle"); }
  HRESULT OnPrefixModified(ZolBaseUnknown*) override { return Note("name"); }
  HRESULT OnScaleOrRatioModified(ZolBaseUnknown*) override { return Note("scale"); }
  std::string heard;

private:
  // The comma operator notes the word first and then yields E_FAIL. The test thus shows that a
  // failing observer still hears the events that follow.
  HRESULT Note(const char* event) { return heard += std::string(event) + " ", E_FAIL; }
};
ZOL_REGISTER(TestListener, Implementation, ZolIKVOChangeViewSupportObserver, "ZolNull");

TEST_F(ViewDefinitionTest, ListenersHearWhatIsDifferentInAView)
{
  const auto listener = ZolTake(new TestListener);
  EXPECT_EQ(Support(a).AddObserver(listener), S_OK);
  EXPECT_EQ(Support(a).AddObserver(nullptr), E_UNEXPECTED);
  // The refusal of the null observer leaves an entry in the check log, which the test has to
  // expect.
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  ZolPathElement plane(part);
  plane.AddChildElement(p);
  ZolPathElement context(layout), view(layout);
  view.AddChildElement(sheet);
  view.AddChildElement(a);
  ZolMathPoint origin(1, 2, 3);
  ZolUnicodeString name = "Top";
  unsigned char isInverted = 1;
  // This one call gives two events, support and then reference; the five calls below give one
  // each.
  Support(a).SetReference(&plane, &context);
  Support(a).ChangeViewOrign(origin, {});
  Support(a).SetInvert(isInverted);
  Support(a).SetRotationAngleAroundViewSupportNormal(5);
  Support(a).SetViewPrefix(&view, name);
  Support(a).SetViewScaleOrRatio(2);
  EXPECT_EQ(listener->heard, "support reference origin normal angle name scale ");
  Support(a).RemoveObserver(listener);
  Support(a).SetReference(nullptr, &context);
  // The seven words with their spaces make 8+10+7+7+6+5+6 = 49 characters, so nothing was added
  // after the removal.
  EXPECT_EQ(listener->heard.size(), 49u);
}

}  // namespace
