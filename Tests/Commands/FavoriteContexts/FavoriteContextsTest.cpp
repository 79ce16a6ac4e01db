/*
 * Builds the car that the fixture's users share and checks the rules of a favorite context without
 * a panel. Describe turns a path into the descriptor that the context stores, and ReadContext
 * turns the stored context back into one line, such as "Car/Right/Rim.1 Blue Red", so a whole
 * state can be compared at once. The tests below go through the context interface and the services
 * directly.
 */
#include "FavoriteContextsTest.h"

#include "ZolDftFavoriteContextServices.h"
#include "ZolEngine.h"
#include "ZolIAlias.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolUndoRequest.h"

FavoriteContextsTest::FavoriteContextsTest()
{
  // The structure is built from the rim upwards and opened last. "Left" is added before "Right",
  // which makes them child 1 and child 2 of the opened car.
  wheel->AddInstance(rim, "Rim.1");
  car->AddInstance(wheel, "Left");
  car->AddInstance(wheel, "Right");
  opened = car->Open();
}

ZolPathElement FavoriteContextsTest::GetRimInCar(int wheel) const
{
  ZolFeatureObject* const occurrence = opened->GetChild(wheel);
  return MakePath({opened, occurrence, occurrence->GetChild(1)});
}

PLMIOmbVirtualObjectDescriptor_var FavoriteContextsTest::Describe(const ZolPathElement& path) const
{
  PLMIOmbVirtualObjectDescriptor_var made;
  ZolQelPathElementToolbox::ComputeVODFromPathElement(&path, made);
  return made;
}

std::string FavoriteContextsTest::ReadContext() const
{
  const auto read = [](const ZolIAlias_var& component) {
    ZolUnicodeString name;
    component->GetAlias(name);
    return name.ToUtf8();
  };
  const ZolIDftFavoriteContextAccess_var access = solid;
  ZolIPLMComponent_var root;
  PLMIOmbVirtualObjectDescriptor_var occurrence;
  std::vector<ZolIPLMComponent_var> filters;
  // The root comes first, each instance follows after a slash and each filter after a blank. A
  // context without a root reads "none".
  std::string shown = access->GetRootProduct(root) == S_OK ? read(root) : "none";
  if (access->GetOccurrence(occurrence) == S_OK) {
    ZolListPtrZolIPLMComponent instances;
    occurrence->GetComponents(instances);
    for (ZolIPLMComponent* const instance : instances) shown += "/" + read(ZolTake(instance));
  }
  access->GetFilters(filters);
  for (const ZolIPLMComponent_var& filter : filters) shown += " " + read(filter);
  return shown;
}

TEST_F(FavoriteContextsTest, AContextKeepsItsRulesAndCanBeUndone)
{
  const auto boat = ZolPlmComponent::NewProduct("Boat");
  // The boat holds the same wheel, so inBoat is a real occurrence of the rim and can only be
  // refused because the root is the car.
  boat->AddInstance(wheel, "Rudder");
  const auto boatOpened = boat->Open();
  const PLMIOmbVirtualObjectDescriptor_var inCar = Describe(GetRimInCar(2)),
                                           inBoat =
                                               Describe(MakePath({boatOpened, boatOpened->GetChild(1),
                                                                  boatOpened->GetChild(1)->GetChild(1)}));
  // The steps build on one another, so their order matters; each one names the whole state after
  // it, also when the change is refused. Adding Blue twice answers S_FALSE and keeps one Blue.
  const struct {
    std::function<HRESULT()> change;
    HRESULT answer;
    const char* then;
  } steps[] = {
      {[&] { return context->RemoveOccurrence(); }, -10051, "none"},
      {[&] { return context->SetOccurrence(inCar, 0); }, S_OK, "Car/Right/Rim.1"},
      {[&] { return context->AddFilter(blue, 0); }, S_OK, "Car/Right/Rim.1 Blue"},
      {[&] { return context->AddFilter(red, 0); }, S_OK, "Car/Right/Rim.1 Blue Red"},
      {[&] { return context->AddFilter(blue, 0); }, S_FALSE, "Car/Right/Rim.1 Blue Red"},
      {[&] { return context->SetOccurrence(inBoat, 0); }, -10055, "Car/Right/Rim.1 Blue Red"},
      {[&] { return context->RemoveFilter(blue); }, S_OK, "Car/Right/Rim.1 Red"},
      {[&] { return context->RemoveOccurrence(); }, S_OK, "Car Red"},
      {[&] { return context->Reset(); }, S_OK, "none"},
      {[&] { return context->SetRootProduct(boat); }, S_OK, "Boat"},
  };
  std::vector<std::string> seen{ReadContext()};
  for (const auto& [change, answer, then] : steps) {
    // The turn lasts for one pass of the loop, which keeps each change a separate undo step.
    const ZolEngine::Turn turn;
    ZolUndoCommand::Create("Context");
    EXPECT_EQ(answer, change()) << then;
    EXPECT_EQ(then, ReadContext());
    if (answer == S_OK) seen.push_back(then);  // else nothing has changed, and there is no step
  }
  // Seven of the ten changes succeed, so seen holds eight states with the first "none". The last
  // is the present one, hence the start at index 6 and seven undos back to index 0.
  for (int i = static_cast<int>(seen.size()) - 2; i >= 0; --i) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(seen[i], ReadContext());
  }
}

TEST_F(FavoriteContextsTest, OnlyAProductWithTheRepresentationCanBeTheRoot)
{
  ZolDftFavoriteContextServices services;
  const auto boat = ZolPlmComponent::NewProduct("Boat");
  EXPECT_EQ(S_OK, services.IsRootProductValid(rim, car));
  EXPECT_EQ(S_OK, services.IsRootProductValid(rim, wheel));
  EXPECT_EQ(S_FALSE, services.IsRootProductValid(rim, boat));
  EXPECT_EQ(S_OK, services.IsPathValid(rim, Describe(GetRimInCar())));
  // This path stops at the wheel; a valid one has to reach the representation.
  EXPECT_EQ(S_FALSE, services.IsPathValid(rim, Describe(MakePath({opened, opened->GetChild(1)}))));
}
