#include "ZolMsgCatalog.h"

#include <map>

#include "ZolFiles.h"
#include "ZolFoundation.h"

namespace {

struct Catalog {
  bool exists = false;
  std::map<ZolString, ZolUnicodeString> texts;
};

struct Catalogs {
  std::map<ZolString, Catalog> read;
  ZolList<ZolAskedMessage> asked;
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

void NoteRequest(const ZolString& catalog, const ZolString& key, bool found)
{
  ZolList<ZolAskedMessage>& asked = TheCatalogs().asked;
  for (int i = asked.Size(); i > 0; --i)
    if (asked[i].key == key && asked[i].catalog == catalog) {
      asked.RemoveAt(i);
      break;
    }
  asked.Append({catalog, key, found});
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
  const auto& texts = Open(catalog).texts;
  const auto text = texts.find(key);
  NoteRequest(catalog, key, text != texts.end());
  return text == texts.end() ? defaultText : Insert(text->second, params, nbParams);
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
  Open(catalog).texts[key] = text;
}

const ZolList<ZolAskedMessage>& ZolMsgCatalog::GetAsked() { return TheCatalogs().asked; }
