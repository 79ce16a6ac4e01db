#pragma once
#include "ZolUnicodeString.h"

struct ZolAskedMessage {
  ZolString catalog;
  ZolString key;
  bool found;
};

/** Texts by catalog and key: from `<catalog>.txt` in a resource directory, with lines "key = text", or set in memory.
 * "%1" to "%9" in a text stand for the parameters, which are inserted as they are. */
class ZolMsgCatalog {
public:
  /** The default text when the catalog or the key is missing. */
  static ZolUnicodeString BuildMessage(const ZolString& catalog, const ZolString& key,
                                       const ZolUnicodeString* params = nullptr, int nbParams = 0,
                                       const ZolUnicodeString& defaultText = "");

  /** 1 when the catalog exists; the texts of this object are its texts from now on. */
  int LoadMsgCatalog(const ZolString& name);
  ZolUnicodeString BuildMessage(const ZolString& key, const ZolUnicodeString* params = nullptr,
                                int nbParams = 0, const ZolUnicodeString& defaultText = "") const;

  /** Hides the text of the file, until the next reset. */
  static void SetText(const ZolString& catalog, const ZolString& key, const ZolUnicodeString& text);
  /** What was asked for since the last reset, each text once, the last asked at the end. */
  static ZolList<ZolAskedMessage> GetAsked();

private:
  ZolString _name;
};
