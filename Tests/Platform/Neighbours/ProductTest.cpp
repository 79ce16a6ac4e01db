/*
 * Walks a small product from its occurrences to instances, references and representations, then
 * points descriptors into it. A reference is built once and may be instanced several times, so two
 * occurrences can lead to the same part. Objects handed out through raw out-pointers are wrapped
 * in ZolTake, which takes over the reference that the caller received.
 */
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolIAlias.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolIPLMNavRepInstance.h"
#include "ZolIPLMNavRepReference.h"
#include "ZolIPrdRepInstance.h"
#include "ZolIPsiRepRefDataAccess.h"
#include "ZolPlmComponent.h"
#include "ZolQelVODToolbox.h"
#include "ZolTest.h"

namespace {

/** A car with two equal wheels; a wheel holds the shape of a rim. */
class ProductTest : public ZolTest {
protected:
  // The members are initialised in this order, and later ones use earlier ones: the shape needs
  // the part, and the instances need their references.
  ZolVar<ZolFeatureObject> _part = ZolTake(new ZolFeatureObject("ZolPart"));
  ZolVar<ZolPlmComponent> _car = ZolPlmComponent::NewProduct("Car");
  ZolVar<ZolPlmComponent> _wheel = ZolPlmComponent::NewProduct("Wheel");
  ZolVar<ZolPlmComponent> _shape = ZolPlmComponent::NewRepresentation("Rim", _part, "ZolPart");
  ZolPlmComponent* _left = _car->AddInstance(_wheel, "Left");
  ZolPlmComponent* _right = _car->AddInstance(_wheel, "Right");
  ZolPlmComponent* _rim = _wheel->AddInstance(_shape, "Rim.1");

  static ZolUnicodeString Name(const ZolBaseUnknown_var& object)
  {
    ZolUnicodeString name = "none";
    if (const ZolIAlias_var alias = object) alias->GetAlias(name);
    return name;
  }
};

}  // namespace

TEST_F(ProductTest, OccurrencesLeadToInstancesAndReferences)
{
  const auto root = _car->Open();
  ASSERT_EQ(2, root->GetChildCount());
  const ZolIPLMNavOccurrence_var top = root, left = root->GetChild(1);
  ZolIPLMNavInstance* instance;
  // The root was opened from a reference, not placed by an instance, so the call succeeds and
  // gives null.
  EXPECT_EQ(S_OK, top->GetRelatedInstance(instance));
  EXPECT_EQ(nullptr, instance);
  EXPECT_EQ(S_OK, left->GetRelatedInstance(instance));
  const auto used = ZolTake(instance);
  EXPECT_TRUE(used == _left);
  ZolIPLMNavReference* reference;
  EXPECT_EQ(S_OK, used->GetReference(reference));
  EXPECT_TRUE(ZolTake(reference) == _wheel);

  // One rim under each wheel, and both are the same part.
  for (int i = 1; i <= 2; ++i) {
    ZolListPtrZolIPLMComponent found;
    EXPECT_EQ(S_OK, ZolIPLMNavRepInstance_var(_rim)->ListOccurrences(root->GetChild(i), found));
    ASSERT_EQ(1, found.Size());
    EXPECT_TRUE(ZolTake(found[1]) == root->GetChild(i)->GetChild(1));
  }
  ZolString type;
  ZolIPrdRepInstance_var(_rim)->GetRepresentationType(type);
  EXPECT_EQ("ZolPart", type);
  ZolBaseUnknown* data;
  EXPECT_EQ(S_OK, ZolIPsiRepRefDataAccess_var(_shape)->GetData(data));
  EXPECT_TRUE(ZolTake(data) == _part);
  // The car already contains the wheel, so this would close a circle; it is refused with null.
  EXPECT_EQ(nullptr, _wheel->AddInstance(_car, "a part of itself"));
}

TEST_F(ProductTest, DescriptorsDesignateWithoutOwning)
{
  const auto descriptor = ZolTake(ZolQelVODToolbox::CreateNewVOD());
  EXPECT_EQ(nullptr, ZolQelVODToolbox::GetTargetedObject(descriptor));
  const auto target = [&] { return Name(ZolTake(ZolQelVODToolbox::GetTargetedObject(descriptor))); };

  const ZolIPLMComponent_var left = _left, rim = _rim;
  ZolListPtrZolIPLMComponent way;
  way.Append(left);
  way.Append(rim);
  // The way runs from the instance in the car to the one in the wheel. Its last element is the
  // target, and the car is found as the root although it is not in the list.
  EXPECT_EQ(S_OK, descriptor->SetComponents(way));
  EXPECT_EQ(S_OK, descriptor->Complete(0));
  EXPECT_EQ("Rim.1", target());
  ZolIPLMComponent* component;
  EXPECT_EQ(S_OK, descriptor->GetRootComponent(component));
  EXPECT_EQ("Car", Name(ZolTake(component)));
  EXPECT_EQ(S_OK, descriptor->GetRepresentation(component));
  EXPECT_EQ("Rim", Name(ZolTake(component)));

  const auto copy = ZolTake(ZolQelVODToolbox::Clone(descriptor));
  EXPECT_EQ(S_OK, copy->Compare(descriptor));
  auto text = ZolTake(new ZolFeatureObject("DrwText"));
  // A last element goes beyond the components and becomes the target. The copy has none, so the
  // two now differ.
  EXPECT_EQ(S_OK, descriptor->SetLastElement(ZolILinkableObject_var(text)));
  EXPECT_EQ("Text.1", target());
  EXPECT_EQ(S_FALSE, copy->Compare(descriptor));
  // The descriptor holds no reference to the text: once the text is gone, the target falls back to
  // the last component.
  text = nullptr;
  EXPECT_EQ("Rim.1", target());
}

TEST_F(ProductTest, EachDocumentHasItsRepresentation)
{
  const auto drawing = ZolTake(new ZolFeatureObject("DrwDrawing"));
  const auto sheet = ZolTake(new ZolFeatureObject("Sheet"));
  drawing->AddChild(sheet);
  // The sheet leads up to its drawing, so both give one representation, named after the drawing.
  // The part already has the shape made in the fixture.
  ZolPlmComponent* const representation = ZolPlmComponent::FindRepresentation(sheet);
  EXPECT_EQ("Drawing.1", Name(representation));
  EXPECT_EQ(representation, ZolPlmComponent::FindRepresentation(drawing));
  EXPECT_EQ(_shape.GetObject(), ZolPlmComponent::FindRepresentation(_part));
}
