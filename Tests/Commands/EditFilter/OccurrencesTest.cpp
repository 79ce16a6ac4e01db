// A host whose elements stand in a view several times, and whose filter lists each occurrence by itself. Its editions of one
// filter are never equal.

#include "EditFilterTest.h"
#include "ZolEngine.h"
#include "ZolFilterEdition.h"
#include "ZolHostEditFilterCmd.h"
#include "ZolIDriFilterComponent.h"
#include "ZolIDuiFilterComponentForEdition.h"
#include "ZolIDuiFilterForEdition.h"

// Keeps the whole path by which an element was reached, while the base gets the leaf alone. Two
// occurrences of one text differ in nothing but that path.
class OccurrenceComponent : public ZolFilterComponent {
  ZOL_CLASS(OccurrenceComponent);

public:
  OccurrenceComponent() = default;
  explicit OccurrenceComponent(const ZolPathElement& path)
      : ZolFilterComponent({path.GetLeafElement()}, nullptr), _path(ZolTake(path.Clone()))
  {}
  HRESULT GetPaths(ZolListValZolBaseUnknown_var& paths) { return paths.Append(_path), S_OK; }
  // S_FALSE is an answer and no failure, so a caller has to compare with S_OK itself.
  HRESULT CompareWithPath(const ZolPathElement* path) { return *path == *_path ? S_OK : S_FALSE; }

private:
  ZolVar<ZolPathElement> _path;
};
ZOL_REGISTER(OccurrenceComponent, Implementation, ZolFilterComponent, "ZolNull");
ZOL_TIE(ZolIDriFilterComponent, OccurrenceComponent);
ZOL_TIE(ZolIDuiFilterComponentForEdition, OccurrenceComponent);

class OccurrenceFilter : public ZolFilterEdition {
  ZOL_CLASS(OccurrenceFilter);

public:
  using ZolFilterEdition::ZolFilterEdition;
  // Passes over the answer of ZolFilterEdition and takes that of ZolIDriFilter.
  int IsEqual(const ZolBaseUnknown* other) const override { return ZolIDriFilter::IsEqual(other); }
  // Gives back a copy of the full path. Cut down to the element, it could no longer tell the
  // occurrences apart.
  HRESULT GetFilterablePath(const ZolPathElement* path, ZolVar<ZolPathElement>& filterable)
  {
    return filterable = ZolTake(path->Clone()), S_OK;
  }
  HRESULT AddPath(const ZolPathElement* path, ZolBaseUnknown_var& component)
  {
    return component = ZolTake(new OccurrenceComponent(*path)), S_OK;
  }
};
ZOL_REGISTER(OccurrenceFilter, Implementation, ZolFilterEdition, "ZolNull");
ZOL_TIE(ZolIDuiFilterForEdition, OccurrenceFilter);
ZOL_TIE(ZolIDuiFilterablePath, OccurrenceFilter);

class OccurrenceFilters : public ZolIDriFilterFactory {
  ZOL_CLASS(OccurrenceFilters);

public:
  // The mode that is asked for plays no part: every filter is made with false.
  HRESULT CreateFilter(const ZolPathElement* path, int, ZolIDriFilter_var& filter) override
  {
    return filter = ZolTake(new OccurrenceFilter(*path, false)), S_OK;
  }
};
ZOL_REGISTER(OccurrenceFilters, Implementation, ZolIDriFilterFactory, "ZolNull");

class OccurrenceFilterCmd : public ZolHostEditFilterCmd {
public:
  // Puts the factory where the base command keeps its second context, so the command works with
  // occurrence filters.
  OccurrenceFilterCmd() { _secondContext = ZolTake(new OccurrenceFilters); }
};
ZOL_FACTORY(OccurrenceFilterCmd);

TEST_F(EditFilterTest, EachOccurrenceOfAnElementHasItsOwnRow)
{
  // Both paths end in the same text and differ in the text above it, so the two rows read alike.
  const ZolPathElement first = MakePath({drawing, sheet, view, texts[1], texts[0]}),
                       second = MakePath({drawing, sheet, view, texts[2], texts[0]});
  Start("OccurrenceFilterCmd");
  ZolEngine::PickInTree(first, 1);
  ZolEngine::PickInTree(second, 1);
  EXPECT_EQ("Text.1 hidden, Text.1 hidden*", ReadRows());
  // This path is listed already: no third row appears, but the selection moves. That counts as a
  // step, hence three undos and three redos.
  ZolEngine::PickInTree(first, 1);
  EXPECT_EQ("Text.1 hidden*, Text.1 hidden", ReadRows());
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", ReadRows());
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("Text.1 hidden*, Text.1 hidden", ReadRows());
  ZolEngine::Escape();
}
