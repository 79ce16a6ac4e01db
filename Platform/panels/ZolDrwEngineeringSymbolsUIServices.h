#pragma once
#include <vector>

#include "ZolList.h"
#include "ZolUnicodeString.h"

class ZolPixelImage;
class ZolQeuFlyoutDataItemEngSymb;
ZOL_FORWARD(ZolIDftStandard);

/** Images of the engineering symbols of a drafting standard: the bitmaps that are named as the tags. */
class ZolDrwEngineeringSymbolsUIServices {
public:
  /** Success without a buffer: the image has the tag's icon name. */
  static constexpr HRESULT UseIconName = 0x40201;

  /** Three bytes a pixel, in a buffer that the caller frees with free(); 22 by 22 pixels when `large`, else 16 by 16. */
  static HRESULT GetEngineeringSymbolImage(ZolIDftStandard* standard, const ZolUnicodeString& tag,
                                           unsigned char*& rgb, unsigned& size, unsigned char& large,
                                           int = 1);
  /** One reference for the caller. */
  static HRESULT CreatePixelImageFromEngineeringSymbol(ZolIDftStandard* standard, const ZolUnicodeString& tag,
                                                       ZolPixelImage*& image);
  /** An item for each tag that the standard knows, in order, with a reference for the caller; and their texts. */
  static HRESULT GetListOfFlyoutDataItemEngSymb(ZolIDftStandard* standard,
                                                const ZolListValZolUnicodeString& tags,
                                                std::vector<ZolQeuFlyoutDataItemEngSymb*>& items,
                                                ZolListValZolUnicodeString& texts);

  /** What the first service answers for this tag, until the next reset: a failure, or UseIconName. */
  static void SetAnswer(const ZolUnicodeString& tag, HRESULT answer);
};
