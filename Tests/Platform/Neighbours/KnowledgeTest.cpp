/*
 * Checks how plain feature objects take on knowledge types, and how parameters are named, bounded,
 * copied, selected and edited. Objects are built in each test and read back through interface
 * variables, which are null when an object does not offer the interface. The stored value of a
 * length is in millimetres and that of an angle in degrees, while the volatile factory takes
 * metres and radians and the spinner shows metres. The expected numbers depend on these units.
 */
#include "ZolDlgDriver.h"
#include "ZolDlgFrame.h"
#include "ZolDlgSpinner.h"
#include "ZolEngine.h"
#include "ZolIParmAsStored.h"
#include "ZolIParmPublisher.h"
#include "ZolIParmSelector.h"
#include "ZolIVrnParamFrame.h"
#include "ZolIVrnParm.h"
#include "ZolKnowledge.h"
#include "ZolMath2D.h"
#include "ZolNeighboursDriver.h"
#include "ZolParameterObject.h"
#include "ZolParmServices.h"
#include "ZolTest.h"
#include "ZolVrnServices.h"

namespace {

std::string Names(const ZolListValZolAttributeInfos& attributes)
{
  std::string names;
  for (const ZolAttributeInfos& attribute : attributes) names += attribute.Name().ToUtf8() + " ";
  return names;
}

class KnowledgeTest : public ZolTest {
protected:
  ZolVar<ZolFeatureObject> _drawing = ZolTake(new ZolFeatureObject("DrwDrawing"));
};

}  // namespace

TEST_F(KnowledgeTest, ObjectsAnswerByTheirTypesAndExtensions)
{
  const auto thing = ZolKnowledgeType::Add("Thing"), screw = ZolKnowledgeType::Add("Screw", thing, "A screw"),
             priced = ZolKnowledgeType::Add("Priced"), other = ZolKnowledgeType::Add("Other");
  thing->AddAttribute(ZolAttributeInfos("Name", 1, "Nom"));
  screw->AddAttribute(ZolAttributeInfos("Length"));
  // The last 0 is what keeps Id out of the linkable attributes further down.
  screw->AddAttribute(ZolAttributeInfos("Id", 0, "", 0));
  priced->AddAttribute(ZolAttributeInfos("Price"));

  EXPECT_TRUE(!ZolIVrnObject_var(_drawing));
  ZolKnowledgeData* const data = ZolKnowledgeData::Attach(_drawing);
  data->SetType(screw);
  data->SetValue("Length", "12");
  // Priced is no ancestor of Screw: its value is kept on an extension, a separate object that
  // answers by its own type.
  data->GetExtension(priced)->SetValue("Price", "3.50");

  const ZolIVrnObject_var object = _drawing;
  ASSERT_TRUE(object);
  EXPECT_TRUE(ZolVrnSharedServices::Type(object) == screw);
  ZolListValZolIType_var types;
  EXPECT_EQ(S_OK, ZolVrnSharedServices::ListSupportedTypes(object, types));
  // Screw and Priced count. Thing is only inherited and is not listed, although IsSupporting
  // accepts it below.
  EXPECT_EQ(2, types.Size());

  EXPECT_TRUE(ZolVrnSharedServices::IsSupporting(object, screw) == _drawing);
  EXPECT_TRUE(ZolVrnSharedServices::IsSupporting(object, thing) == _drawing);
  EXPECT_TRUE(!ZolVrnSharedServices::IsSupporting(object, other));
  const ZolIVrnObject_var extension = ZolVrnSharedServices::IsSupporting(object, priced);
  EXPECT_TRUE(ZolVrnSharedServices::Type(extension) == priced);
  EXPECT_EQ("3.50", ZolVrnSharedServices::GetValue(extension, "Price")->GetString());
  EXPECT_EQ("12", ZolVrnSharedServices::GetValue(object, "Length")->GetString());
  // Name is declared on Thing but never got a value, so there is nothing to return.
  EXPECT_TRUE(!ZolVrnSharedServices::GetValue(object, "Name"));

  ZolListValZolAttributeInfos own, all, linkable;
  // With 0 only the type's own attributes come; with 1 the inherited ones follow after them.
  ZolIAttributesDescription_var(screw)->ListAttributes(own, 0);
  ZolIAttributesDescription_var(screw)->ListAttributes(all, 1);
  ZolVrnPLMNavPublicServices::ListFilteredAttributesFromMaskAndObject(
      object, ZolVrnPLMTypeAttrServices::Linkable, linkable);
  EXPECT_EQ("Length Id ", Names(own));
  EXPECT_EQ("Length Id Name ", Names(all));
  EXPECT_EQ("Length Name ", Names(linkable));
  EXPECT_EQ("Nom", ZolVrnObjectAttrReadServices::GetAttributeNLSNameFromObject(object, "Name"));

  ZolIType_var found;
  EXPECT_EQ(S_OK, ZolVrnTypeProtectedServices::RetrieveKnowledgeType("Screw", found));
  EXPECT_TRUE(found == screw);
  // found still holds Screw here, so this also shows that a failed search clears it.
  EXPECT_EQ(S_FALSE, ZolVrnTypeProtectedServices::RetrieveKnowledgeType("Nail", found));
  EXPECT_TRUE(!found);
}

TEST_F(KnowledgeTest, ParametersBelongToTheirPublisher)
{
  const auto set = ZolTake(new ZolParameterSet);
  const auto length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12.5));
  const auto text = ZolTake(new ZolParameterObject("steel"));
  _drawing->AddChild(length);
  _drawing->AddChild(set);
  set->AddChild(text);

  ZolListValZolBaseUnknown_var parameters, sets;
  // Only direct children are listed here: text lies inside the set and is left out, so one
  // parameter remains.
  EXPECT_EQ(S_OK, ZolParmDictionary::VisibleParms(ZolIParmPublisher_var(_drawing), parameters,
                                                  ZolVrn::Boolean(0), 0));
  EXPECT_EQ(S_OK, ZolVrnMigrateServices::GetDirectChildren(_drawing, ZolParameterSet::ClassId(), sets));
  ASSERT_EQ(1, parameters.Size());
  EXPECT_TRUE(parameters[1] == length);
  EXPECT_EQ(1, sets.Size());

  const ZolIVrnParm_var first = length, second = text;
  // A name is the way down from the topmost father, joined by backslashes. GetRelativeName leaves
  // out the father it is given.
  EXPECT_EQ("Drawing.1\\Length.1", first->GetName());
  EXPECT_EQ("Drawing.1\\ParameterSet.1\\String.1", second->GetName());
  EXPECT_EQ("ParameterSet.1\\String.1", second->GetRelativeName(_drawing));
  EXPECT_EQ("12.5mm", first->GetText());
  EXPECT_EQ("steel", second->GetText());
  EXPECT_TRUE(ZolVrn::GetFather(length) == _drawing);

  const ZolIParmAsStored_var stored = length;
  // The range is 0 to 20 with the upper bound included: 21 is refused and 20 is taken.
  first->SetBounds(0, 1, 20, 1);
  EXPECT_EQ(E_FAIL, stored->SetStoredValue(21));
  EXPECT_EQ(S_OK, stored->SetStoredValue(20));
  // A frozen parameter refuses even 5, which is within the bounds, so the text stays at the last
  // accepted value.
  length->SetFrozen(true);
  EXPECT_EQ(E_FAIL, stored->SetStoredValue(5));
  EXPECT_EQ("20mm", first->GetText());
}

TEST_F(KnowledgeTest, VolatileParametersStandAlone)
{
  ZolVrnFactory* const factory = ZolParmDictionary::GetVolatileFactory();
  // Pi / 2 radians read as 90deg, and 0.01 metres as 10mm.
  const auto angle = ZolTake(factory->CreateAngle("Opening", ZolPI / 2)),
             length = ZolTake(factory->CreateLength("", 0.01));
  EXPECT_EQ("90deg", angle->GetText());
  EXPECT_EQ("10mm", length->GetText());
  const auto copy = ZolTake(factory->Copy(angle));
  // The stored value is in degrees. The copy has a value of its own and stays at 90 until the
  // content is copied over.
  ZolIParmAsStored_var(angle)->SetStoredValue(45);
  EXPECT_EQ("90deg", copy->GetText());
  EXPECT_EQ("Opening", copy->GetName());
  EXPECT_EQ(S_OK, ZolKweServices::CopyContentOfParm(angle, copy, 0, 1, 1, 1, 1, 0, 0, 1, 1, 1, 1));
  EXPECT_EQ("45deg", copy->GetText());
  EXPECT_EQ(E_FAIL, ZolKweServices::CopyContentOfParm(angle, length));
  EXPECT_TRUE(ZolVrn::IsVolatile(copy));
  EXPECT_TRUE(!ZolVrn::GetFather(copy));
}

TEST_F(KnowledgeTest, AnObjectMayStandForOneParameter)
{
  const auto text = ZolTake(new ZolFeatureObject("DrwText"));
  EXPECT_TRUE(!ZolIParmSelector_var(text));
  auto length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 1));
  ZolNeighboursDriver::SelectParameter(text, length);
  EXPECT_TRUE(ZolIParmSelector_var(text)->GetParameter() == length);
  // This drops the test's reference, the last one: the text still offers the selector but does not
  // keep its parameter alive.
  length = nullptr;
  EXPECT_TRUE(!ZolIParmSelector_var(text)->GetParameter());
}

TEST_F(KnowledgeTest, ParametersAreEditedInTheirFrame)
{
  const auto length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12));
  length->SetBounds(0, 1, 20, 1);
  ZolDialog* const panel = new ZolDialog(nullptr, "Panel");
  ZolDlgFrame* const frame =
      ZolIVrnParamFrame_var(length)->CreateEditor(panel, "Value1", ZolVrnWithSpinner, nullptr);
  auto* const spinner = dynamic_cast<ZolDlgSpinner*>(frame->GetChildFromChildNumber(0));
  ASSERT_TRUE(spinner);
  EXPECT_DOUBLE_EQ(0.012, spinner->GetValue());

  EXPECT_TRUE(ZolDlgDriver::Spin(spinner, 0.015));
  EXPECT_DOUBLE_EQ(15, length->GetStoredValue());
  // Spin still reports true for 50mm; the parameter refuses the value, and the spinner goes back
  // to 15mm.
  EXPECT_TRUE(ZolDlgDriver::Spin(spinner, 0.05));  // beyond the bounds
  EXPECT_DOUBLE_EQ(15, length->GetStoredValue());
  EXPECT_DOUBLE_EQ(0.015, spinner->GetValue());
  length->SetStoredValue(3);
  EXPECT_DOUBLE_EQ(0.003, spinner->GetValue());
  // Destruction is only requested here; RunPending carries it out before the test ends.
  panel->RequestDelayedDestruction();
  ZolEngine::RunPending();
}
