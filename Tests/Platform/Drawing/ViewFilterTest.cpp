/*
 * Checks filters that change how listed elements of a view are shown and picked. A test opens a
 * filter for the view, lists elements with attributes, and applies the edition as one undoable
 * step; until then the picture stays as it was. The effect is read from the draw records and from
 * picking at a point, the contents from the names of the components. Drawing, sheet, view and the
 * helpers for texts and paths come from the base fixture.
 */
#include <cstdio>

#include "ViewTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftPLMFilterServices.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIDriFilter.h"
#include "ZolIDriFilterComponent.h"
#include "ZolIDuiFilterComponentForEdition.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"

namespace {

/** A view with a filter, in which texts are listed. */
class ViewFilterTest : public ViewTest {
protected:
  // The base fixture is complete before this initialiser runs, so its view can be used here.
  ViewFilterTest() : owner(ZolDrawingDriver::NewFilterOwner(view, "Filter")) {}

  // The filter is created through one interface and returned through the one for editing. Opening
  // it again after an edition was applied gives access to what was listed then.
  ZolIDuiFilterForEdition_var Open()
  {
    ZolIDriFilter_var filter;
    EXPECT_EQ(S_OK, owner->CreateFilter(ZolTake(MakePath({drawing, sheet, view}).Clone()), 1, filter));
    return filter;
  }
  /** Null for a refused element. */
  static ZolIDuiFilterComponentForEdition_var List(const ZolIDuiFilterForEdition_var& filter,
                                                   const ZolPathElement& path,
                                                   const std::map<int, int>& attributes = {},
                                                   int position = 0)
  {
    // A refused path is no error: AddPath still returns S_OK and leaves the result null.
    // Attributes are set before the component is inserted, and nothing shows until the edition is
    // applied.
    ZolBaseUnknown_var added;
    EXPECT_EQ(S_OK, filter->AddPath(&path, added));
    const ZolIDuiFilterComponentForEdition_var component = added;
    if (!component) return nullptr;
    for (const auto& [kind, value] : attributes) component->SetAttribute(kind, value);
    EXPECT_EQ(S_OK, filter->InsertComponent(component, position));
    return component;
  }
  static void Apply(const ZolIDuiFilterForEdition_var& filter)
  {
    // The undo step is created within the same turn as the edition, so that one Undo takes back
    // the whole edition.
    const ZolEngine::Turn turn;
    EXPECT_EQ(S_OK, filter->ApplyEdition());
    ZolUndoCommand::Create("Filter");
  }
  // Gives the names in list order with single blanks between them, and an empty string for a
  // filter without components.
  static std::string ReadNames(const ZolIDuiFilterForEdition_var& filter)
  {
    ZolListValZolBaseUnknown_var components;
    filter->GetComponents(components);
    std::string names;
    for (const ZolIDuiFilterComponentForEdition_var component : components) {
      ZolUnicodeString name;
      component->GetName(name);
      names += (names.empty() ? "" : " ") + name.ToUtf8();
    }
    return names;
  }
  /** The colour in which it is seen, and whether it can be picked there. */
  static std::string Look(const ZolIDrwText_var& text, const ZolMathPoint2D& at)
  {
    // The first visible record decides the colour, as red, green, blue and alpha in two
    // hexadecimal digits each: 0xFF8000 with alpha 128 reads FF800080. The eight digits and the
    // final zero fit the buffer. The point matters for picking only.
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(text)) {
      if (!record.visible) continue;
      char color[16];
      std::snprintf(color, sizeof color, "%08X", record.rgba);
      return std::string(color) + (ZolViewerDriver::PickedPaths(at).empty() ? " unpickable" : "");
    }
    return "hidden";
  }

  ZolIDriFilterFactory_var owner;
};

TEST_F(ViewFilterTest, IsSeenOnceItsEditionIsAppliedAndUntilThatIsUndone)
{
  // Attributes act together: low intensity 1 greys the text, but not when cut is 0, while low
  // intensity 2 greys it in that case too. Colour and alpha can be set independently, so alpha
  // alone keeps the black.
  const struct {
    std::map<int, int> attributes;
    const char* look;
  } cases[] = {
      {{}, "000000FF"},
      {{{ZolDriFilterShow, 0}}, "hidden"},
      {{{ZolDriFilterLowIntensity, 1}}, "AAAAAAFF"},
      {{{ZolDriFilterLowIntensity, 1}, {ZolDriFilterCut, 0}}, "000000FF"},
      {{{ZolDriFilterLowIntensity, 2}, {ZolDriFilterCut, 0}}, "AAAAAAFF"},
      {{{ZolDriFilterPick, 0}}, "000000FF unpickable"},
      {{{ZolDriFilterColor, 0xFF8000}, {ZolDriFilterAlpha, 128}}, "FF800080"},
      {{{ZolDriFilterAlpha, 128}}, "00000080"},
  };
  const ZolIDrwText_var text = AddText(10, 10), unlisted = AddText(10, 40);
  for (const auto& [attributes, look] : cases) {
    const ZolIDuiFilterForEdition_var filter = Open();
    List(filter, *GetPath(text), attributes);
    EXPECT_EQ("000000FF", Look(text, {11, 9})) << look;
    Apply(filter);
    EXPECT_EQ(look, Look(text, {11, 9}));
    EXPECT_EQ("000000FF", Look(unlisted, {11, 39}));
    ZolDfsVisuEventsToolbox::DispatchModify(text);  // it is drawn anew
    EXPECT_EQ(look, Look(text, {11, 9}));
    ASSERT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("000000FF", Look(text, {11, 9})) << look;
    // After the undo the filter is empty again. Opening it without applying anything must not
    // discard the step that Redo needs next.
    EXPECT_EQ("", ReadNames(Open()));
    ASSERT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(look, Look(text, {11, 9}));
    // Leaves the text unfiltered, since the next case starts by expecting the default look.
    ASSERT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(ViewFilterTest, ListsWholeElementsOnceAndObjectFiltersFirst)
{
  const auto product = ZolPlmComponent::NewProduct("Car");
  const auto body = ZolDftPLMFilterServices::NewFilter("Body", product, "PLMWspSpecPVS"),
             side = ZolDftPLMFilterServices::NewFilter("Side", product, "PLMWspSpecPVS");
  const ZolIDrwText_var text = AddText(10, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {50, 50});
  const ZolIDuiFilterForEdition_var filter = Open();
  // A path down to the leader lists the whole text, as the name Text.1 shows. The text's own path
  // is therefore a duplicate and is refused, as is a path that ends at the sheet.
  EXPECT_TRUE(List(filter, MakePath({drawing, sheet, view, text, leader})));
  EXPECT_FALSE(List(filter, *GetPath(text)));
  EXPECT_FALSE(List(filter, MakePath({drawing, sheet})));
  // Positions give way to the order of kinds: 9 is beyond the end, yet Body lands before the text.
  // Side at position 1 then goes before Body.
  List(filter, ZolPathElement(body), {}, 9);
  const auto second = List(filter, ZolPathElement(side), {}, 1);
  EXPECT_EQ("Side Body Text.1", ReadNames(filter));
  // Inserting a component that is already listed moves it and adds no second entry.
  filter->InsertComponent(second, 2);
  EXPECT_EQ("Body Side Text.1", ReadNames(filter));
  EXPECT_EQ(S_OK, filter->RemoveComponent(second));
  EXPECT_EQ(E_FAIL, filter->RemoveComponent(second));
  Apply(filter);
  EXPECT_EQ("Body Text.1", ReadNames(Open()));
  // In this state of the view the edition is refused. ApplyEdition is called directly because the
  // helper expects success.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  EXPECT_EQ(E_FAIL, filter->ApplyEdition());
}

}  // namespace
