/*
 * Checks which object a text's link ends at when the object it was given to has no mass to show.
 * Make and Weigh build objects with or without one, and Resolve links a new text to a path and
 * returns what it shows, XXX when nothing was found. The tests follow three routes: the features
 * in a face's history, the products along a path, and objects named by the extensions StandIn and
 * Member. Static fields of those two classes tell the search where to go next.
 */
#include <deque>

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "TemplatesTest.h"
#include "ZolGenericNaming.h"
#include "ZolIDrwLinkTemplateRelatedObjectList.h"
#include "ZolIDuiLinkTemplateRelatedObject.h"
#include "ZolILinkableObject.h"
#include "ZolKnowledge.h"
#include "ZolPartElement.h"
#include "ZolPlmComponent.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQelVODToolbox.h"

/** Sends the search on to another object. */
class StandIn : public ZolDuiLinkTemplateRelatedObjectAdapter {
  ZOL_CLASS(StandIn);

public:
  HRESULT GetRelatedObjectDescriptor(const PLMIOmbVirtualObjectDescriptor_var&,
                                     PLMIOmbVirtualObjectDescriptor_var& to) override
  {
    to = ZolTake(ZolQelVODToolbox::CreateNewVOD());
    // Looks up the successor of the object this extension sits on. An object that is not in the
    // map gets a null entry.
    return to->SetLastElement(ZolILinkableObject_var(next[GetImpl()]));
  }
  // Holds plain pointers, so the objects must live as long as a search can reach them.
  static inline std::map<const ZolBaseUnknown*, ZolBaseUnknown*> next;
};
// The type name given to Make must be this one, or the object does not carry the extension.
ZOL_REGISTER(StandIn, CodeExtension, ZolIDuiLinkTemplateRelatedObject, "StandIn");
ZOL_BOA(ZolIDuiLinkTemplateRelatedObject, StandIn);

/** Each names all of them. */
class Member : public ZolIDrwLinkTemplateRelatedObjectList {
  ZOL_CLASS(Member);

public:
  HRESULT GetRelatedObjectList(const PLMIOmbVirtualObjectDescriptor_var&,
                               ZolListValZolBaseUnknown_var& related, unsigned char) override
  {
    // The list includes the object that is asked, so the search is led back to its own start.
    for (ZolBaseUnknown* const member : all) {
      const PLMIOmbVirtualObjectDescriptor_var to = ZolTake(ZolQelVODToolbox::CreateNewVOD());
      to->SetLastElement(ZolILinkableObject_var(member));
      related.Append(to);
    }
    return S_OK;
  }
  static inline std::vector<ZolBaseUnknown*> all;
};
ZOL_REGISTER(Member, CodeExtension, ZolIDrwLinkTemplateRelatedObjectList, "Member");
ZOL_BOA(ZolIDrwLinkTemplateRelatedObjectList, Member);

/** What the links of a text show that were given to an object which is no part itself. */
class TargetSearchTest : public TemplatesTest {
protected:
  static ZolVar<ZolPartElement> Make(std::initializer_list<const char*> interfaces = {},
                                     const char* mass = nullptr, const char* typeName = "MechanicalFeature")
  {
    return Weigh(ZolTake(new ZolPartElement(typeName, interfaces)), mass);
  }
  template <class Object>
  static Object Weigh(const Object& object, const char* mass)
  {
    // Without a mass the object gets no type either, and the search passes over it.
    if (!mass) return object;
    // The type is what makes an object count: where a test takes it away later, the search goes on
    // to the next object although the mass was set.
    ZolKnowledgeData::Attach(object)->SetType(ZolKnowledgeType::Find("Part"));
    SetMass(object, mass);
    return object;
  }

  std::string Resolve(const ZolPathElement& path)
  {
    // A new text for each call, so that no earlier result can show through.
    const ZolIDrwText_var text = AddTemplate({0, 0}, "");
    ZolListValZolUnicodeString notLoaded;
    // The function wants a pointer that is not const, hence the cast. A negative HRESULT means
    // failure.
    EXPECT_GE(ZolQelTextTemplateToolbox::ResolveTextLinkTemplates(text, const_cast<ZolPathElement*>(&path),
                                                                  notLoaded),
              0);
    return text->GetString().ToUtf8();
  }
};

TEST_F(TargetSearchTest, TheFeaturesThatMadeAFaceAreAskedFromTheLastToTheFirst)
{
  const auto pad = Make({}, "7kg"), pocket = Make(), fillet = Make({"ZolIFillet"}), wire = Make({}, "1kg");
  struct Operation {
    ZolVar<ZolPartElement> feature;
    int dimension = 2;
  };
  // A pocket has no mass and is passed over, so the pad behind it shows 7kg. A fillet ends the
  // search even with a pad behind it, and so does an operation without a feature. The wire has a
  // mass but dimension 1, and is not taken.
  const struct {
    std::vector<Operation> history;  // the last one first
    const char* shown;
  } cases[] = {
      {{{pad}}, "7kg"},           {{{pocket}, {pad}}, "7kg"},     {{{pocket}, {pocket}, {pad}}, "7kg"},
      {{{fillet}, {pad}}, "XXX"}, {{{pocket}, {wire, 1}}, "XXX"}, {{{nullptr}, {pad}}, "XXX"}};
  for (const auto& [history, shown] : cases) {
    // Nodes keep pointers to scopes and to earlier nodes. A deque leaves its elements in place
    // when it grows at the end, where a vector could move them and break the chain.
    std::deque<ZolBrpScope> scopes;
    std::deque<ZolBrpObject> nodes;
    // Runs from the earliest operation to the last, because each node points to the one before it.
    // For {pocket}, {pad} the pad's node comes first with no predecessor, then the pocket's node
    // points to it.
    for (auto operation = history.rbegin(); operation != history.rend(); ++operation) {
      scopes.emplace_back(operation->feature, operation->dimension);
      nodes.emplace_back(&scopes.back(), nodes.empty() ? nullptr : &nodes.back());
    }
    // The outermost node has no scope of its own, and the search has to step through it to reach
    // the last operation.
    nodes.emplace_back(nullptr, &nodes.back());
    const auto face = Make({"ZolIBRepAccess", "ZolIRSur"}), edge = Make({"ZolIBRepAccess", "ZolIREdge"});
    face->SetHistory(&nodes.back());
    // The edge knows no history itself and must reach the same answer through its faces.
    edge->SetFaces({ZolBaseUnknown_WR(face), ZolBaseUnknown_WR(face)});
    for (ZolPartElement* const cell : {face.operator->(), edge.operator->()})
      EXPECT_EQ(shown, Resolve(ZolPathElement(cell)));
  }
}

TEST_F(TargetSearchTest, TheNearestProductAroundAnElementCounts)
{
  const auto solid = Make();
  const auto car = ZolPlmComponent::NewProduct("Car"), wheel = ZolPlmComponent::NewProduct("Wheel");
  const auto shape = ZolPlmComponent::NewRepresentation("Rim", solid, "ZolPart");
  const ZolVar<ZolPlmComponent> left = car->AddInstance(wheel, "Left"),
                                rim = wheel->AddInstance(shape, "Rim.1");
  const auto root = car->Open();
  // The path runs from the car through Left and Rim.1 to the solid. Each product holds one
  // instance, so child 1 is the way down at both levels.
  ZolPathElement path(root);
  path.AddChildElement(root->GetChild(1));
  path.AddChildElement(root->GetChild(1)->GetChild(1));
  path.AddChildElement(solid);
  // Listed from the nearest to the farthest, with each instance ahead of the object it is an
  // instance of.
  const std::pair<ZolVar<ZolPlmComponent>, const char*> around[] = {
      {rim, "1kg"}, {shape, "2kg"}, {left, "3kg"}, {wheel, "4kg"}, {car, "5kg"}};
  for (const auto& [component, mass] : around) Weigh(component, mass);
  for (const auto& [component, mass] : around) {
    EXPECT_EQ(mass, Resolve(path));
    // Taking the type from the nearest one lets the next come through, so the passes show 1kg to
    // 5kg in turn, and XXX once none is left.
    ZolKnowledgeData::Find(component)->SetType(nullptr);
  }
  EXPECT_EQ("XXX", Resolve(path));
}

TEST_F(TargetSearchTest, ObjectsThatNameEachOtherAreSearchedOnce)
{
  const auto first = Make({}, nullptr, "StandIn"), second = Make({}, nullptr, "StandIn"),
             known = Make({}, "6kg");
  // The two form a ring, and a search that did not remember where it had been would never end.
  StandIn::next = {{first, second}, {second, first}};
  EXPECT_EQ("XXX", Resolve(ZolPathElement(first)));
  // Now the way leads from first over second to an object with a mass.
  StandIn::next[second] = known;
  EXPECT_EQ("6kg", Resolve(ZolPathElement(first)));

  std::vector<ZolVar<ZolPartElement>> members;
  // Thirty objects that each name all thirty: a search that forgot its visits would have thirty
  // times as many ways to follow at each step.
  for (int i = 0; i < 30; ++i) members.push_back(Make({}, nullptr, "Member"));
  Member::all.assign(members.begin(), members.end());
  EXPECT_EQ("XXX", Resolve(ZolPathElement(members[0])));
  // The known object is named last, behind thirty that lead nowhere, and must still be found.
  Member::all.push_back(known);
  EXPECT_EQ("6kg", Resolve(ZolPathElement(members[0])));
}
