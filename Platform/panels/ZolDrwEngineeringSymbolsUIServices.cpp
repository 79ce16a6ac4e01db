/*
 * Turns the tag of an engineering symbol into raw pixels, an image or flyout items, each of the
 * three services building on the one before. The standard must know the tag, and the picture comes
 * from a bitmap named after it. For the pixels, an answer stored with SetAnswer is looked up first
 * and takes the place of all this until the reset.
 */
#include "ZolDrwEngineeringSymbolsUIServices.h"

#include <cstdlib>
#include <memory>
#include <unordered_map>

#include "ZolFoundation.h"
#include "ZolIDftStandard.h"
#include "ZolImage.h"
#include "ZolQeuFlyoutData.h"

static std::unordered_map<ZolUnicodeString, HRESULT> s_answers;

[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(2, [] { s_answers.clear(); });

void ZolDrwEngineeringSymbolsUIServices::SetAnswer(const ZolUnicodeString& tag, HRESULT answer)
{
  s_answers[tag] = answer;
}

static bool FindSymbol(ZolIDftStandard* standard, const ZolUnicodeString& tag, ZolUnicodeString& character,
                       ZolUnicodeString& text)
{
  const ZolIDftAnnDataFromStd_var symbols = standard;
  return symbols && SUCCEEDED(symbols->GetSymbol(tag, character, text));
}

HRESULT ZolDrwEngineeringSymbolsUIServices::GetEngineeringSymbolImage(ZolIDftStandard* standard,
                                                                      const ZolUnicodeString& tag,
                                                                      unsigned char*& rgb, unsigned& size,
                                                                      unsigned char& large, int)
{
  // Cleared first, so the caller may free the buffer after any failure.
  rgb = nullptr;
  size = 0;
  const auto answer = s_answers.find(tag);
  if (answer != s_answers.end()) return answer->second;
  ZolUnicodeString character, text;
  if (!FindSymbol(standard, tag, character, text)) return E_FAIL;

  const ZolString name = tag.Part(1, tag.GetLengthInChar() - 2).ToString8();  // without its brackets
  const ZolVar<ZolPixelImage> image = ZolTake(ReadBMPPixelImage(name, 1));
  if (!image) return E_FAIL;
  // The small picture is cut from the middle of the large one: side 16 gives margin (22 - 16) / 2
  // = 3, so columns and rows 3 to 18 are read and size is 16 * 16 * 3 = 768. For large, the margin
  // is 0 and the size 1452.
  const int side = large ? 22 : 16, margin = (22 - side) / 2;
  size = side * side * 3;
  rgb = static_cast<unsigned char*>(std::malloc(size));
  if (!rgb) return E_FAIL;
  unsigned char* next = rgb;
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      unsigned color[3];
      image->GetColor(margin + x, margin + y, color[0], color[1], color[2]);
      next = std::copy_n(color, 3, next);
    }
  return S_OK;
}

HRESULT ZolDrwEngineeringSymbolsUIServices::CreatePixelImageFromEngineeringSymbol(ZolIDftStandard* standard,
                                                                                  const ZolUnicodeString& tag,
                                                                                  ZolPixelImage*& image)
{
  image = nullptr;
  unsigned char* pixels = nullptr;
  unsigned size = 0;
  // Must agree with the 22 by 22 that CreateFromPixels is told below.
  unsigned char large = 1;
  const HRESULT result = GetEngineeringSymbolImage(standard, tag, pixels, size, large);
  // The buffer comes from malloc, so free has to release it, on failure too.
  const std::unique_ptr<unsigned char, decltype(&std::free)> owned(pixels, &std::free);
  if (FAILED(result)) return result;
  // UseIconName succeeds without pixels and so ends here as E_FAIL.
  image = pixels ? ZolPixelImage::CreateFromPixels(pixels, 22, 22) : nullptr;
  return image ? S_OK : E_FAIL;
}

HRESULT ZolDrwEngineeringSymbolsUIServices::GetListOfFlyoutDataItemEngSymb(
    ZolIDftStandard* standard, const ZolListValZolUnicodeString& tags,
    std::vector<ZolQeuFlyoutDataItemEngSymb*>& items, ZolListValZolUnicodeString& texts)
{
  if (!standard) return E_INVALIDARG;
  for (const ZolUnicodeString& tag : tags) {
    ZolUnicodeString character, text;
    // An unknown tag adds to neither list, so the new items and texts stay in step but may be
    // fewer than the tags.
    if (!FindSymbol(standard, tag, character, text)) continue;
    ZolPixelImage* image = nullptr;
    // The result is ignored: without a picture the item is still made, with a null image.
    CreatePixelImageFromEngineeringSymbol(standard, tag, image);
    const ZolVar<ZolPixelImage> owned = ZolTake(image);
    items.push_back(new ZolQeuFlyoutDataItemEngSymb(tag.ToUtf8().c_str(), tag, character, text, owned));
    texts.Append(text);
  }
  return S_OK;
}
