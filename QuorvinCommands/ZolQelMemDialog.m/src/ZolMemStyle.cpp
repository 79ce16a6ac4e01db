/*
 * Holds the names of a style and its standard, and builds the help text for resetting to it.
 */
#include "ZolMemStyle.h"

#include "ZolMsgCatalog.h"

void ZolMemStyle::Set(const ZolUnicodeString& standardName, const ZolUnicodeString& styleName)
{
  ZOL_CHECK_TRUE(styleName.IsEmpty() || !standardName.IsEmpty());
  _standard = standardName;
  _name = styleName;
}

ZolUnicodeString ZolMemStyle::GetResetHelp(const ZolString& catalog) const
{
  ZolUnicodeString help;
  if (!IsEmpty()) {
    ZolUnicodeString shown = _name;
    if (_name == "Default") {
      // For the standard "ISO" the key is "Styles.ISO.Default.Title"; other style names are shown
      // as they are.
      const ZolString key = "Styles." + _standard.ToString8() + "." + _name.ToString8() + ".Title";
      shown = ZolMsgCatalog::BuildMessage("ZolStd_drafting", key, nullptr, 0, _name);
    }
    help = ZolMsgCatalog::BuildMessage(catalog, "Reset.Help", &shown, 1);
  }
  // Used without a style, and also when the message came out empty.
  return help.IsEmpty() ? ZolMsgCatalog::BuildMessage(catalog, "Clean.Help") : help;
}
