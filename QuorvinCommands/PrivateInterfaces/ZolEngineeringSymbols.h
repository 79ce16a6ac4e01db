#pragma once
#include <vector>

#include "ZolList.h"
#include "ZolUnicodeString.h"

class ZolDialog;
class ZolDrwEngineeringSymbolsIconBox;
class ZolQeuFlyoutDataItemEngSymb;
ZOL_FORWARD(ZolIDftStandard, ZolIDftTextRange);

/** Engineering symbols of a drafting standard, as panels offer them, with their images. */
typedef std::vector<ZolVar<ZolQeuFlyoutDataItemEngSymb>> ZolSymbolEntries;
/** An entry for each tag. One whose character or image is missing is a failed check, and left out. */
ZolSymbolEntries ZolMakeSymbolEntries(ZolIDftStandard* standard, const ZolListValZolUnicodeString& tags);

/** Shows a symbol on a button of a classic dialog: by its image, or by this icon where the standard has none of its own. */
HRESULT ZolShowSymbol(ZolDialog* button, ZolIDftStandard* standard, const ZolUnicodeString& tag,
                      const ZolString& icon);
/** Replaces the symbols of an icon box, and shows each. */
void ZolShowSymbols(ZolDrwEngineeringSymbolsIconBox* box, ZolIDftStandard* standard,
                    const ZolListValZolUnicodeString& tags, int withEmptyChoice = 0);

/** The symbols that a text may contain: editors show each as one character, the drawing keeps it by its tag. */
class ZolEngineeringSymbols {
public:
  ZolEngineeringSymbols() = default;
  /** Tags without a character in the standard are left out. */
  ZolEngineeringSymbols(ZolIDftStandard* standard, const ZolListValZolUnicodeString& tags);
  explicit ZolEngineeringSymbols(const ZolSymbolEntries& entries);

  const ZolListValZolUnicodeString& GetTags() const { return _tags; }
  /** Empty for a tag that is not in the list. */
  ZolUnicodeString GetCharacter(const ZolUnicodeString& tag) const;

  /** Writes a text into a field of an annotation, which stays untouched when it reads so already. Characters that stand for
   * a symbol of the list become that symbol. */
  HRESULT Write(ZolIDftTextRange* field, const ZolUnicodeString& text) const;
  /** Empty for a field that does not exist yet. */
  static ZolUnicodeString Read(ZolIDftTextRange* field);
  /** The second field reads like the first then, empty without a first one. */
  static HRESULT Copy(ZolIDftTextRange* from, ZolIDftTextRange* to);

private:
  ZolListValZolUnicodeString _tags, _characters;  // one of each for a symbol
};
