#include "ZolMsgCatalog.h"

#include <map>
#include <optional>

#include "ZolFiles.h"
#include "ZolFoundation.h"

namespace {

struct Text {
  std::optional<ZolUnicodeString> text;  // none where a key was asked for that the catalog lacks
  long lastRequest = 0;                  // their numbers begin with 1
};

struct Catalog {
  bool exists = false;
  std::map<ZolString, Text> texts;
};

struct Catalogs {
  std::map<ZolString, Catalog> read;
  long requestCount = 0;
};

Catalogs& TheCatalogs()
{
  static auto* catalogs = new Catalogs;
  return *catalogs;
}
const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last, [] { TheCatalogs() = Catalogs(); });

Catalog& Open(const ZolString& name)
{
  const auto [place, isNew] = TheCatalogs().read.try_emplace(name);
  Catalog& catalog = place->second;
  if (!isNew) return catalog;
  const std::string path = ZolResources::Find(std::string(name) + ".txt");
  catalog.exists = ZolReadKeyValueFile(path, [&catalog](const std::string& key, const std::string& text) {
    const bool first = catalog.texts.try_emplace(key.c_str(), ZolUnescape(text).c_str()).second;
    return first ? nullptr : "this key has a text already";
  });
  return catalog;
}

ZolUnicodeString Insert(const ZolUnicodeString& text, const ZolUnicodeString* params, int nbParams)
{
  ZolUnicodeString message;
  for (int i = 0; i < text.GetLengthInChar(); ++i) {
    const int number = text[i] == U'%' ? static_cast<int>(text[i + 1]) - '0' : 0;
    if (params && number >= 1 && number <= 9 && number <= nbParams) {
      message += params[number - 1];
      ++i;
    } else {
      message += text[i];
    }
  }
  return message;
}

}  // namespace

ZolUnicodeString ZolMsgCatalog::BuildMessage(const ZolString& catalog, const ZolString& key,
                                             const ZolUnicodeString* params, int nbParams,
                                             const ZolUnicodeString& defaultText)
{
  Text& asked = Open(catalog).texts[key];
  asked.lastRequest = ++TheCatalogs().requestCount;
  return asked.text ? Insert(*asked.text, params, nbParams) : defaultText;
}

int ZolMsgCatalog::LoadMsgCatalog(const ZolString& name)
{
  _name = name;
  return Open(name).exists;
}

ZolUnicodeString ZolMsgCatalog::BuildMessage(const ZolString& key, const ZolUnicodeString* params,
                                             int nbParams, const ZolUnicodeString& defaultText) const
{
  return BuildMessage(_name, key, params, nbParams, defaultText);
}

void ZolMsgCatalog::SetText(const ZolString& catalog, const ZolString& key, const ZolUnicodeString& text)
{
  Open(catalog).exists = true;
  Open(catalog).texts[key].text = text;
}

ZolList<ZolAskedMessage> ZolMsgCatalog::GetAsked()
{
  std::map<long, ZolAskedMessage> inOrder;
  for (const auto& [name, catalog] : TheCatalogs().read)
    for (const auto& [key, text] : catalog.texts)
      if (text.lastRequest) inOrder[text.lastRequest] = {name, key, text.text.has_value()};
  ZolList<ZolAskedMessage> asked;
  for (const auto& [request, message] : inOrder) asked.Append(message);
  return asked;
}
