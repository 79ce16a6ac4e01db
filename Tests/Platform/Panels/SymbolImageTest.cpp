/*
 * Checks the pictures and the flyout entries that are made for engineering symbols. Both come from
 * static services that take the drafting standard, held once by the fixture, and a tag such as
 * <DIAMETER>. The tests look at the pixel buffer, the returned code and the properties of the
 * items.
 */
#include <cstdlib>
#include <map>

#include "ZolDrwEngineeringSymbolsUIServices.h"
#include "ZolIDftStandard.h"
#include "ZolINUVIntrospectable.h"
#include "ZolImage.h"
#include "ZolNUVBox.h"
#include "ZolQeuFlyoutData.h"
#include "ZolStandardObject.h"
#include "ZolTest.h"

typedef ZolDrwEngineeringSymbolsUIServices Services;

class SymbolImageTest : public ZolTest {
protected:
  const ZolIDftStandard_var _standard = ZolStandardObject::Get();
};

TEST_F(SymbolImageTest, KnownSymbolsHaveImagesOfTheirOwn)
{
  // Copies the pixels into a string so that images can be compared and used as map keys. The
  // caller owns the buffer and frees it; a null buffer gives an empty string whatever the size
  // says.
  const auto getImage = [this](const char* tag, unsigned char large) {
    unsigned char* pixels = nullptr;
    unsigned size = 1;
    const HRESULT result = Services::GetEngineeringSymbolImage(_standard, tag, pixels, size, large);
    const std::string image(reinterpret_cast<char*>(pixels), pixels ? size : 0);
    std::free(pixels);
    return std::pair(result, image);
  };
  // Three bytes per pixel: 16 x 16 x 3 = 768 for the small image, 22 x 22 x 3 = 1452 for the large
  // one.
  EXPECT_EQ(16u * 16 * 3, getImage("<DIAMETER>", 0).second.size());
  EXPECT_EQ(22u * 22 * 3, getImage("<DIAMETER>", 1).second.size());
  const ZolIDftAnnDataFromStd_var symbols = _standard;
  ZolListValZolUnicodeString tags;
  symbols->GetValueSymbols(tags);
  symbols->GetNoteSymbols(tags);
  std::map<std::string, std::string> shown;
  for (const ZolUnicodeString& tag : tags) {
    const std::string image = getImage(tag.ToUtf8().c_str(), 0).second;
    // The map is keyed by image, and emplace keeps the entry that is there. If two tags shared an
    // image, the second would be compared with the first and fail; a tag that is in both lists
    // passes.
    EXPECT_EQ(shown.emplace(image, tag.ToUtf8()).first->second, tag.ToUtf8());
  }
  EXPECT_EQ(std::pair(E_FAIL, std::string()), getImage("<NOTHING>", 0));
  Services::SetAnswer("<SQUARE>", Services::UseIconName);
  EXPECT_EQ(std::pair(Services::UseIconName, std::string()), getImage("<SQUARE>", 0));
}

TEST_F(SymbolImageTest, FlyoutItemsAreMadeForTheSymbolsThatTheStandardKnows)
{
  std::vector<ZolQeuFlyoutDataItemEngSymb*> items;
  ZolListValZolUnicodeString texts;
  // The unknown tag in the middle is left out without failing the call, so three tags give two
  // items and the second is <DIAMETER>.
  EXPECT_EQ(S_OK, Services::GetListOfFlyoutDataItemEngSymb(_standard, {"<SQUARE>", "<NOTHING>", "<DIAMETER>"},
                                                           items, texts));
  ASSERT_EQ(2u, items.size());
  const auto first = ZolTake(items[0]), second = ZolTake(items[1]);
  EXPECT_TRUE(first->GetImage());
  EXPECT_FALSE(first->GetSymbolUnicodeChar() == second->GetSymbolUnicodeChar());
  ZolString id;
  EXPECT_TRUE(ZolNUVBox<ZolString>::Unbox(ZolINUVIntrospectable_var(second)->GetProperty("ID"), id));
  EXPECT_EQ(ZolString("<DIAMETER>"), id);
}
