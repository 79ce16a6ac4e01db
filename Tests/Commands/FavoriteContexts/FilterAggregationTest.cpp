/*
 * Tests the command that picks a filter, stores it on its product under a name with "_Kvo" and
 * hands both to a father command. The father loops on a single state: it notes filter and product
 * in got and starts the acquisition again, so a test can pick many times. Pick returns either that
 * note or the text of the box shown instead, and Answer then closes the box and returns what the
 * father got from it. A filter that was handed over binds the command to its product until
 * SetUsedProduct changes that.
 */
#include "FavoriteContextsTest.h"
#include "TestCommand.h"
#include "ZolIAlias.h"
#include "ZolKnowledge.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelKvoFilterAggregateCmd.h"
#include "ZolVidDriver.h"
#include "ZolVidFraMessageBox.h"

/** Filters are picked for a father command, which notes what it gets. */
class FilterAggregationTest : public FavoriteContextsTest {
protected:
  typedef ZolVar<ZolPlmComponent> Component;

  FilterAggregationTest()
  {
    ZolKnowledgeType::Add("PLMWspPVS");
    ZolKnowledgeType::Add("PLMWspSpecPVS");
    TestCommand::Start("Father", [this](TestCommand& father) {
      command = father.Add(new ZolQelKvoFilterAggregateCmd("ZolQelKvoFilterAggregateCmd", 32));
      ZolDialogState* const state = father.GetInitialState();
      state->AddDialogAgent(command);
      // The transition leads back to the same state, and InitializeAcquisition readies the command
      // for the next filter; both are needed for more than one pick in a test.
      father.AddTransition(state, state, father.IsOutputSetCondition(command), father.Do([this] {
        ZolIPLMComponent_var filter, product;
        command->GetFilterAndProduct(filter, product);
        got = GetName(filter) + " on " + GetName(product);
        command->InitializeAcquisition();
        return true;
      }));
    });
  }
  ~FilterAggregationTest() override
  {
    ZolEngine::Escape();
    ZolEngine::ClearUndo();
  }

  static std::string GetName(const ZolIAlias_var& component)
  {
    ZolUnicodeString name;
    // A null component gives an empty name, so the father can note a result that lacks its filter
    // or product.
    if (component) component->GetAlias(name);
    return name.ToUtf8();
  }
  static Component Make(const char* name, ZolPlmComponent* product, const char* type = "PLMWspPVS")
  {
    return ZolDftPLMFilterServices::NewFilter(name, product, type);
  }
  /** On the product, in their order. */
  static std::string ReadStored(const Component& product)
  {
    std::vector<ZolIPLMComponent_var> filters;
    ZolDftPLMFilterServices().GetStoredFilterList(product, filters);
    std::string names;
    for (const ZolIPLMComponent_var& filter : filters) names += (names.empty() ? "" : " ") + GetName(filter);
    return names;
  }
  /** What the father gets, or the informative text of the box that is shown instead. */
  std::string Pick(const ZolPathElement& filter)
  {
    // Cleared first, so that a pick without effect cannot return the result of the one before. A
    // visible box takes precedence over got.
    got = "";
    ZolEngine::PickInTree(filter, 1);
    const auto boxes = ZolVidDriver::GetVisibleWindows();
    if (boxes.empty()) return got;
    return dynamic_cast<ZolVidFraMessageBox*>(boxes.back())->GetInformativeText().ToUtf8();
  }
  std::string Answer(int button)
  {
    got = "";
    const auto boxes = ZolVidDriver::GetVisibleWindows();
    // The check for an empty list comes first because back() must not be called on one. Exactly
    // this box may be open, as none is allowed to remain after the button.
    EXPECT_TRUE(!boxes.empty() && ZolVidDriver::PressStandardButton(boxes.back(), button));
    EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
    return got;
  }

  ZolQelKvoFilterAggregateCmd* command = nullptr;
  std::string got;
};

TEST_F(FilterAggregationTest, AFilterIsStoredOnItsProductAgainOnlyWhenTheUserSaysSo)
{
  const Component filter = Make("Body", car);
  EXPECT_EQ("Body_Kvo on Car", Pick(ZolPathElement(filter)));
  // The second pick finds Body_Kvo on the car and asks, proposing the next free number: first .1,
  // then .2 once .1 is stored.
  EXPECT_EQ("It will be stored again as Body_Kvo.1.", Pick(ZolPathElement(filter)));
  EXPECT_EQ("", Answer(ZolVidFraDialog::Cancel));
  EXPECT_EQ("Body_Kvo", ReadStored(car));
  EXPECT_EQ("It will be stored again as Body_Kvo.1.", Pick(ZolPathElement(filter))) << "asked anew";
  EXPECT_EQ("Body_Kvo.1 on Car", Answer(ZolVidFraDialog::OK));
  EXPECT_EQ("Body_Kvo Body_Kvo.1", ReadStored(car));
  EXPECT_EQ("It will be stored again as Body_Kvo.2.", Pick(ZolPathElement(filter)));
  Answer(ZolVidFraDialog::Cancel);
  // The cancelled question leaves no step behind, so this undo takes back the storing of
  // Body_Kvo.1.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Body_Kvo", ReadStored(car));
}

TEST_F(FilterAggregationTest, AFilterThatTheUserGivesUpIsNotStoredAndBindsNoProduct)
{
  const Component filter = Make("Body", car);
  EXPECT_EQ("Body_Kvo on Car", Pick(ZolPathElement(filter)));
  // Frees the command from the car, to which the first pick had bound it. Only then can the pick
  // of a wheel filter below show that the abandoned questions bound nothing.
  command->SetUsedProduct(nullptr);
  const std::function<bool(ZolVidWidget*)> ways[] = {
      [](ZolVidWidget* question) { return ZolVidDriver::Key(question, ZolVidKeyEscape); },
      [](ZolVidWidget* question) { return ZolVidDriver::CloseWindow(question); }};
  for (const auto& giveUp : ways) {
    EXPECT_EQ("It will be stored again as Body_Kvo.1.", Pick(ZolPathElement(filter)));
    EXPECT_TRUE(giveUp(ZolVidDriver::GetVisibleWindows().back()));
    EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
    EXPECT_EQ("Body_Kvo", ReadStored(car));
  }
  EXPECT_EQ("Side_Kvo on Wheel", Pick(ZolPathElement(Make("Side", wheel))));
  EXPECT_EQ("It applies to another product.", Pick(ZolPathElement(filter))) << "a stored one binds it";
  Answer(ZolVidFraDialog::Close);
}

TEST_F(FilterAggregationTest, AfterAFailedStoreAnotherFilterCanBePicked)
{
  const Component filter = Make("Body", car);
  Pick(ZolPathElement(filter));
  command->SetUsedProduct(nullptr);
  Pick(ZolPathElement(filter));
  // The product goes while the question is still open, so storing fails after OK. The father gets
  // nothing, and the wheel's filter is accepted afterwards.
  Delete(car);
  EXPECT_EQ("", Answer(ZolVidFraDialog::OK));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ("Side_Kvo on Wheel", Pick(ZolPathElement(Make("Side", wheel))));
}

TEST_F(FilterAggregationTest, TheNamesOnTheProductDecideWhetherTheUserIsAsked)
{
  // Body_Drafting on the product leads to the question although the name Body_Kvo is free, and
  // Body_Kvo is then proposed. Body_Kvo.1 alone does not, and neither does another filter's name.
  const struct {
    const char* stored;
    const char* then;
  } cases[] = {{"Body_Drafting", "It will be stored again as Body_Kvo."},
               {"Body_Kvo.1", "Body_Kvo on Car"},
               {"Other_Kvo", "Body_Kvo on Car"}};
  for (const auto& [stored, then] : cases) {
    // A new product for each case, so that names stored in one do not count in the next.
    const Component product = ZolPlmComponent::NewProduct("Car"), filter = Make("Body", product);
    ZolIPLMComponent_var made;
    const ZolUnicodeString name = stored;
    ZolDftPLMFilterServices().StorePLMFilterOnProduct(filter, made, &name);
    command->SetUsedProduct(nullptr);
    EXPECT_EQ(then, Pick(ZolPathElement(filter))) << stored;
    if (!ZolVidDriver::GetVisibleWindows().empty()) Answer(ZolVidFraDialog::Cancel);
  }
}

TEST_F(FilterAggregationTest, WhatDoesNotSuitTheFatherIsRefused)
{
  // The first is of the type PLMWspSpecPVS and is handed over as it is, under its own name and
  // without being stored on the car. The last has no product at all.
  const Component aggregated = Make("Body_Kvo.2", car, "PLMWspSpecPVS"), odd = Make("_KvoBody", car),
                  lost = Make("Lost", nullptr);
  EXPECT_EQ("", Pick(ZolPathElement(car))) << "no filter";
  EXPECT_EQ("Body_Kvo.2 on Car", Pick(ZolPathElement(aggregated)));
  EXPECT_EQ("", ReadStored(car)) << "it is aggregated already";
  // With Body_Kvo.2 in use, Body is refused as well, since it is the same name up to "_Kvo". The
  // used list also holds odd, whose name begins with "_Kvo" and has nothing before it; that one is
  // still accepted.
  command->SetUsedFilterList({aggregated, odd});
  const std::pair<Component, const char*> refused[] = {
      {Make("Body", car), "Select another filter."},
      {aggregated, "Select another filter."},
      {Make("Side", wheel), "It applies to another product."},
      {lost, "The product to which it applies was not found."}};
  for (const auto& [filter, why] : refused) {
    EXPECT_EQ(why, Pick(ZolPathElement(filter)));
    EXPECT_EQ("", Answer(ZolVidFraDialog::Close));
  }
  EXPECT_EQ("_KvoBody_Kvo on Car", Pick(ZolPathElement(odd))) << "its name tells of no other filter";
  // The same Side that was refused while the car was bound is accepted once the wheel is the used
  // product.
  command->SetUsedProduct(wheel);
  EXPECT_EQ("Side_Kvo on Wheel", Pick(ZolPathElement(refused[2].first)));
}

TEST_F(FilterAggregationTest, AFilterSeenInTheStructureIsOpenedFirst)
{
  const Component filter = Make("Body", car);
  const auto box = ZolPlmComponent::NewProduct("Box");
  box->AddInstance(filter, "Body.1");
  const auto root = box->Open();
  // The pick hits an occurrence below the box, yet the product is the one the filter applies to,
  // Car and not Box. The filter itself has to be opened for that, as the driver's list shows.
  EXPECT_EQ("Body_Kvo on Car", Pick(MakePath({root, root->GetChild(1)})));
  EXPECT_EQ(std::vector<std::string>{"Body"}, ZolNeighboursDriver::TakeOpened());
}

TEST_F(FilterAggregationTest, TheUserSeesTheFiltersOfAProduct)
{
  Pick(ZolPathElement(Make("Body", car)));
  Pick(ZolPathElement(Make("Side", car)));
  // Called on the class, without a pick; the stored names appear in their order, one on each line.
  EXPECT_EQ(S_OK, ZolQelKvoFilterAggregateCmd::DisplayKvoFiltersQueryResults(car, ""));
  auto* const box = dynamic_cast<ZolVidFraMessageBox*>(ZolVidDriver::GetVisibleWindows().back());
  EXPECT_EQ("Body_Kvo\nSide_Kvo", box->GetInformativeText());
  Answer(ZolVidFraDialog::Close);
}
