/*
 * Shows the engineering symbols of a standard on buttons and in flyouts, and moves texts with such
 * symbols in and out of text fields. A symbol is known by its tag and, in plain strings, by a
 * character; ZolEngineeringSymbols keeps both in two parallel lists, so that a place in one is the
 * place in the other. Write uses them to turn characters into symbols, and Read gives the text of
 * a field back. For the images, SymbolPixels asks the standard, which answers with pixels, with
 * the wish to use an icon by name, or with a failure.
 */
#include "ZolEngineeringSymbols.h"

#include <cstdlib>

#include "ZolDialog.h"
#include "ZolDrwEngineeringSymbolsIconBox.h"
#include "ZolDrwEngineeringSymbolsUIServices.h"
#include "ZolFiles.h"
#include "ZolIDftStandard.h"
#include "ZolIDftTextRange.h"
#include "ZolImage.h"
#include "ZolQeuFlyoutData.h"

typedef ZolDrwEngineeringSymbolsUIServices SymbolServices;

/** Of a symbol: none where the standard has only a name for it, or nothing. */
struct SymbolPixels {
  SymbolPixels(ZolIDftStandard* standard, const ZolUnicodeString& tag)
  {
    unsigned char* found = nullptr;
    unsigned size = 0;
    unsigned char isLarge = 1;
    // The service allocates the pixels and sets isLarge to tell their size. The buffer is taken
    // over at once and released with free, not delete, when the object goes.
    result = SymbolServices::GetEngineeringSymbolImage(standard, tag, found, size, isLarge);
    pixels.reset(found);
    side = isLarge ? 22 : 16;
  }

  HRESULT result;
  std::unique_ptr<unsigned char, decltype(&std::free)> pixels{nullptr, &std::free};
  int side;
};

/** Of the image with which a standard may leave it to the application to show a symbol. */
static ZolString GetIconName(const ZolUnicodeString& tag)
{
  // Leaves out the first and the last character, so (abc) gives abc. The tag needs at least two
  // characters, or the length would be negative.
  return tag.Part(1, tag.GetLengthInChar() - 2).ToString8();
}

/** Null without one. */
static ZolVar<ZolPixelImage> FindImage(ZolIDftStandard* standard, const ZolUnicodeString& tag)
{
  const SymbolPixels symbol(standard, tag);
  // Tested before the general failure check, as it is a result of its own that calls for a file
  // instead of pixels.
  if (symbol.result == SymbolServices::UseIconName)
    return ZolTake(ZolPixelImage::CreateFromFile(ZolGetImagePathName(GetIconName(tag) + ".bmp"), 1));
  if (FAILED(symbol.result) || !symbol.pixels) return nullptr;
  return ZolTake(ZolPixelImage::CreateFromPixels(symbol.pixels.get(), symbol.side, symbol.side));
}

HRESULT ZolShowSymbol(ZolDialog* button, ZolIDftStandard* standard, const ZolUnicodeString& tag,
                      const ZolString& icon)
{
  ZOL_CHECK_PTR(button, return E_UNEXPECTED);
  const SymbolPixels symbol(standard, tag);
  if (symbol.result == SymbolServices::UseIconName)
    button->SetIconName(icon);
  else if (SUCCEEDED(symbol.result))
    button->SetIconBitmap(symbol.pixels.get(), symbol.side, symbol.side, 255, 255, 255, 0, 0, 0);
  // The result goes back as the standard gave it, so the caller can see whether the button got
  // pixels, an icon or nothing.
  return symbol.result;
}

void ZolShowSymbols(ZolDrwEngineeringSymbolsIconBox* box, ZolIDftStandard* standard,
                    const ZolListValZolUnicodeString& tags, int withEmptyChoice)
{
  ZOL_ENSURE_PTR(box);
  // Must come first, because the loop works on the buttons that the box has after the update.
  box->UpdateWithSymbolList(tags, withEmptyChoice);
  for (int i = 0; i < box->GetChildCount(); ++i) {
    ZolDialog* const button = box->GetChildFromChildNumber(i);
    // With an empty choice the first button stands for no symbol. The others are expected to bear
    // their tag as name, since the name is what the standard is asked for.
    if (withEmptyChoice && i == 0)
      button->SetIconName("I_NoSymbol");
    else
      ZolShowSymbol(button, standard, button->GetName(), GetIconName(button->GetName()));
  }
}

ZolSymbolEntries ZolMakeSymbolEntries(ZolIDftStandard* standard, const ZolListValZolUnicodeString& tags)
{
  ZolSymbolEntries entries;
  const ZolIDftAnnDataFromStd_var symbols = standard;
  ZOL_CHECK_HANDLER(symbols, return entries);
  for (const ZolUnicodeString& tag : tags) {
    ZolUnicodeString character, text;
    // A tag without symbol or image is skipped, so there can be fewer entries than tags and their
    // places need not agree.
    ZOL_CHECK_TRUE(SUCCEEDED(symbols->GetSymbol(tag, character, text)), continue);
    const ZolVar<ZolPixelImage> image = FindImage(standard, tag);
    ZOL_CHECK_PTR(image, continue);
    entries.push_back(ZolTake(new ZolQeuFlyoutDataItemEngSymb(tag.ToString8(), tag, character, text, image)));
  }
  return entries;
}

ZolEngineeringSymbols::ZolEngineeringSymbols(ZolIDftStandard* standard,
                                             const ZolListValZolUnicodeString& tags)
{
  const ZolIDftAnnDataFromStd_var symbols = standard;
  ZOL_ENSURE_HANDLER(symbols);
  for (const ZolUnicodeString& tag : tags) {
    ZolUnicodeString character, text;
    // Symbols without a character are left out, as Write could not recognise them in a text. Both
    // lists grow together below, which keeps their places equal.
    if (FAILED(symbols->GetSymbol(tag, character, text)) || character.IsEmpty()) continue;
    _tags.Append(tag);
    _characters.Append(character);
  }
}

ZolEngineeringSymbols::ZolEngineeringSymbols(const ZolSymbolEntries& entries)
{
  for (const auto& entry : entries) {
    _tags.Append(entry->GetLabel());
    _characters.Append(entry->GetSymbolUnicodeChar());
  }
}

ZolUnicodeString ZolEngineeringSymbols::GetCharacter(const ZolUnicodeString& tag) const
{
  // Places count from 1, and 0 means that the tag is unknown; the result is then an empty string.
  const int place = _tags.Locate(tag);
  return place ? _characters[place] : ZolUnicodeString();
}

HRESULT ZolEngineeringSymbols::Write(ZolIDftTextRange* field, const ZolUnicodeString& text) const
{
  ZOL_CHECK_PTR(field, return E_UNEXPECTED);
  const ZolIDftTextRangeEditor_var editor = field;
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  // An unchanged text is not written again, so the field is not opened or emptied for nothing.
  if (Read(field) == text) return S_OK;

  editor->Open();
  editor->SetText("");
  for (int i = 0; i < text.GetLengthInChar(); ++i) {
    // With X listed as the character of tag T, the text aXb is written as text a, symbol T and
    // text b.
    const int place = _characters.Locate(text[i]);
    place ? editor->AppendSymbol(_tags[place]) : editor->AppendText(text[i]);
  }
  editor->Close();
  return S_OK;
}

ZolUnicodeString ZolEngineeringSymbols::Read(ZolIDftTextRange* field)
{
  ZolUnicodeString text;
  if (const ZolIDftTextRangeEditor_var editor = field) editor->GetText(text);
  return text;
}

HRESULT ZolEngineeringSymbols::Copy(ZolIDftTextRange* from, ZolIDftTextRange* to)
{
  ZolListValZolUnicodeString runs;
  // The runs are read before the target is emptied, so the content survives even if both are the
  // same field. A source without editor gives no runs and leaves the target empty.
  if (const ZolIDftTextRangeEditor_var source = from) source->GetRuns(runs);
  const ZolIDftTextRangeEditor_var target = to;
  ZOL_CHECK_HANDLER(target, return E_UNEXPECTED);
  target->Open();
  target->SetText("");
  // A run longer than one character is taken for the tag of a symbol, a single character for plain
  // text. That needs no list of symbols.
  for (const ZolUnicodeString& run : runs)
    run.GetLengthInChar() > 1 ? target->AppendSymbol(run) : target->AppendText(run);
  target->Close();
  return S_OK;
}
