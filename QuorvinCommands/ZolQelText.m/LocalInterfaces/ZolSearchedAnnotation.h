#pragma once
#include <memory>

#include "ZolPathElement.h"
#include "ZolTextMatch.h"

class ZolSO;

/** An annotation as a search sees it: strings in which something is found, shown and replaced. */
class ZolSearchedAnnotation {
public:
  /** Null for an annotation without strings, and for one that was deleted. */
  static std::unique_ptr<ZolSearchedAnnotation> Create(const ZolPathElement& path);
  virtual ~ZolSearchedAnnotation() = default;

  const std::vector<ZolUnicodeString>& GetStrings() const { return _strings; }
  /** Nothing is in a locked view. */
  bool IsEditable() const;

  /** By a colour of its own, else as an element of the set. */
  virtual void Highlight(std::size_t string, const ZolTextMatch& match, ZolSO& highlighted);
  virtual void RestoreColor() {}
  /** Nothing by an empty text. */
  bool Replace(std::size_t string, const ZolTextMatch& match, const ZolUnicodeString& by);

  /** Tells the user about the search, by the catalog. */
  static void ShowNotice(const char* titleKey, const char* messageKey);

protected:
  virtual bool IsUnlocked() const { return true; }
  /** Of an editable annotation; else the user is told why not. */
  virtual bool IsReplaceable() { return true; }
  /** `whole` is the new string. */
  virtual void Write(std::size_t string, const ZolTextMatch& match, const ZolUnicodeString& by,
                     const ZolUnicodeString& whole) = 0;

  ZolPathElement _path;
  std::vector<ZolUnicodeString> _strings;
};
