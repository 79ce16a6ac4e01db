/*
 * Picks objects in the tree or the viewer while the link command runs, and compares the rows of
 * its dialog with the objects that should stand behind the pick. The fixture starts the command on
 * an empty text before each test and ends it afterwards, so a test builds its objects while the
 * dialog is already open. A row reads attribute, value and alias of the owner, which is why the
 * tests give aliases to the owners they expect. The order of the rows is part of what is checked.
 */
#include "AttributeLinksTest.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolKnowledge.h"
#include "ZolListView.h"
#include "ZolListViewController.h"
#include "ZolParmServices.h"
#include "ZolPlaneCurve.h"
#include "ZolPlmComponent.h"
#include "ZolQelTextAttrLinkCmd.h"
#include "ZolViewerDriver.h"

/** What is listed for elements that the user picks in the specification tree. */
class RelatedObjectsTest : public AttributeLinksTest {
protected:
  RelatedObjectsTest()
  {
    const ZolEngine::Turn turn;
    new ZolQelTextAttrLinkCmd(AddText({0, 0}, ""));
  }
  // Runs before the destructor of the base class, so the command has ended by the time the base
  // takes down what it set up.
  ~RelatedObjectsTest() override { ZolEngine::Escape(); }

  static std::string Pick(const ZolPathElement& path)
  {
    // A failed pick is reported but does not stop the test; the rows are then read all the same.
    EXPECT_TRUE(ZolEngine::PickInTree(path, 1));
    return GetRows();
  }
  static void AddParameter(ZolFeatureObject* owner, const ZolUnicodeString& name)
  {
    // The name serves as value and as alias, so "Own" below a feature called Drawing gives the row
    // [Own|Own|Drawing].
    const auto parameter = ZolTake(new ZolParameterObject(name));
    parameter->SetAlias(name);
    owner->AddChild(parameter);
  }
  static ZolVar<ZolKnowledgeType> AddType(const ZolUnicodeString& name,
                                          std::initializer_list<ZolAttributeInfos> attributes)
  {
    const auto type = ZolKnowledgeType::Add(name);
    for (const ZolAttributeInfos& attribute : attributes) type->AddAttribute(attribute);
    return type;
  }
};

TEST_F(RelatedObjectsTest, ADrawingIsListedBetweenItsRepresentationAndItsFirstSet)
{
  auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(drawing);
  feature->SetAlias("Drawing");
  AddParameter(feature, "Own");
  ZolPlmComponent* const representation = ZolPlmComponent::FindRepresentation(feature);
  representation->SetAlias("Representation");
  AddParameter(representation, "Shared");
  // Both sets hold a parameter of the same name, so the last column alone tells from which set a
  // row comes.
  for (const char* const name : {"First", "Second"}) {
    const auto set = ZolTake(new ZolParameterSet);
    set->SetAlias(name);
    feature->AddChild(set);
    AddParameter(set, "InSet");
  }
  EXPECT_EQ("[Shared|Shared|Representation][Own|Own|Drawing][InSet|InSet|First]",
            Pick(ZolPathElement(drawing)));
  // The second set is left out of the rows and leaves this entry in the check log, which the test
  // has to expect.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE")) << "there are two sets";
}

TEST_F(RelatedObjectsTest, AViewIsListedWithItsMakeUp)
{
  ZolKnowledgeData* const data = ZolKnowledgeData::Attach(view);
  data->SetType(AddType("View", {ZolAttributeInfos("Scale")}));
  data->SetValue("Scale", "1:1");
  ZolIDftViewMakeUp_var makeUp;
  ZolDftModelToolbox::FindMakeup(view, makeUp);
  AddParameter(ZolSysDynamicCast<ZolFeatureObject>(makeUp), "Style");
  ZolSysDynamicCast<ZolFeatureObject>(view)->SetAlias("Front");
  ZolSysDynamicCast<ZolFeatureObject>(makeUp)->SetAlias("MakeUp");
  // The path also holds the drawing and the sheet, but the rows come from its last element, the
  // view, followed by the make-up of that view.
  EXPECT_EQ("[Scale|1:1|Front][Style|Style|MakeUp]", Pick(MakePath({drawing, sheet, view})));
}

TEST_F(RelatedObjectsTest, ATextOnTheSheetItselfStandsForTheSheetsOwnView)
{
  ZolBaseUnknown_var ofSheet;
  sheet->GetMainView(ofSheet);
  ZolSysDynamicCast<ZolFeatureObject>(ofSheet)->SetAlias("Background");
  ZolKnowledgeData* const data = ZolKnowledgeData::Attach(ofSheet);
  data->SetType(AddType("View", {ZolAttributeInfos("Number")}));
  data->SetValue("Number", "7");
  const ZolIDrwText_var note = ZolIAnnBaseFactory_var(ofSheet)->CreateText(0, 40, "Note");
  // The offset of 2 to the right and 2 down moves the click from the corner of the text onto the
  // text itself.
  ZolViewerDriver::Click(note->GetPosition() + ZolMathVector2D(2, -2));
  EXPECT_EQ("[Number|7|Background]", GetRows());
}

TEST_F(RelatedObjectsTest, AnInstanceIsFollowedByItsReference)
{
  const auto car = ZolPlmComponent::NewProduct("Car"), wheel = ZolPlmComponent::NewProduct("Wheel");
  ZolPlmComponent* const left = car->AddInstance(wheel, "Left");
  AddParameter(left, "Place");
  AddParameter(wheel, "Size");
  const auto root = car->Open();
  ZolPathElement path(root);
  // The path ends at the instance, the one child of the opened product. The rows therefore begin
  // with the parameter of the instance, and that of the wheel it places comes second.
  path.AddChildElement(root->GetChild(1));
  EXPECT_EQ("[Place|Place|Left][Size|Size|Wheel]", Pick(path));
}

TEST_F(RelatedObjectsTest, AGeneratedElementStandsForWhatItShows)
{
  const auto type = AddType("Edge", {ZolAttributeInfos("Style")});
  // Each call adds a new edge with a Style of its own, so the tests can tell rows of the edge from
  // rows of the object it shows.
  const auto addEdgeOf = [&](ZolFeatureObject* shown) {
    const ZolPlaneLine edge({0, -40}, {50, -40});
    const ZolBaseUnknown_var item = ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, shown);
    ZolSysDynamicCast<ZolFeatureObject>(item)->SetAlias("Edge");
    ZolKnowledgeData* const data = ZolKnowledgeData::Attach(item);
    data->SetType(type);
    data->SetValue("Style", "thick");
    return item;
  };
  // The shown part comes first, the attributes of the edge itself after it.
  EXPECT_EQ("[Length.1|12mm|Part1][Style|thick|Edge]", Pick(*GetPath(addEdgeOf(part))));

  const auto body = ZolTake(new ZolFeatureObject("MechanicalPart"));
  body->SetAlias("Body");
  AddParameter(body, "Steel");
  const auto screw = ZolPlmComponent::NewProduct("Screw"),
             shape = ZolPlmComponent::NewRepresentation("Shape", body, "MechanicalPart");
  screw->AddInstance(shape, "Shape.1");
  AddParameter(screw, "Norm");
  // The body belongs to a representation that the screw holds as an instance. The product then
  // follows the body, and the edge's own Style is not listed.
  EXPECT_EQ("[Steel|Steel|Body][Norm|Norm|Screw]", Pick(*GetPath(addEdgeOf(body))));
}

TEST_F(RelatedObjectsTest, AttributesAreListedOnceAndSortedAsText)
{
  // Each attribute tries another case: Hidden has its flag at 0, Empty never gets a value, and
  // Count is to be listed under the name Anzahl.
  const auto screw = AddType("Screw", {ZolAttributeInfos("Size"), ZolAttributeInfos("Hidden", 0),
                                       ZolAttributeInfos("Empty"), ZolAttributeInfos("Count", 1, "Anzahl")});
  const auto priced = AddType("Priced", {ZolAttributeInfos("Size"), ZolAttributeInfos("Price")});
  const auto element = ZolTake(new ZolFeatureObject("Screw"));
  element->SetAlias("Screw.1");
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(element);
  ZolKnowledgeData* const data = ZolKnowledgeData::Attach(element);
  data->SetType(screw);
  // Hidden gets a value too, so that its flag and not a missing value keeps it off the list.
  for (const char* const name : {"Size", "Hidden"}) data->SetValue(name, "9");
  data->SetValue("Count", "10");
  // Size now exists in the type and in the extension. It is listed once, with the 9 of the type
  // and not the 8 given here.
  data->GetExtension(priced)->SetValue("Size", "8");
  data->GetExtension(priced)->SetValue("Price", "2");
  EXPECT_EQ("[Size|9|Screw.1][Anzahl|10|Screw.1][Price|2|Screw.1]", Pick(*GetPath(element)));
  GetList()->GetController()->SortBy("Value");
  // Values are compared as text: "10" comes before "2" and "2" before "9", where numbers would
  // give 2, 9, 10.
  EXPECT_EQ("[Anzahl|10|Screw.1][Price|2|Screw.1][Size|9|Screw.1]", GetRows());
  GetList()->GetController()->SortBy("Attribute", true);
  EXPECT_EQ("[Size|9|Screw.1][Price|2|Screw.1][Anzahl|10|Screw.1]", GetRows());
  // A column that the list does not know is reported in the check log.
  GetList()->GetController()->SortBy("Colour");
  EXPECT_TRUE(ZolCheckLog::Expect("", "Unhandled column name"));
}
