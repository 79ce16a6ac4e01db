#pragma once
#include <memory>

#include "ZolTextMatch.h"

/** An annotation as a search sees it: strings in which something is found, shown and replaced. */
class ZolSearchedAnnotation {
public:
  /** Null for an annotation without strings. */
  static std::unique_ptr<ZolSearchedAnnotation> Create(const ZolBaseUnknown_var& annotation);
  virtual ~ZolSearchedAnnotation() = default;

  const std::vector<ZolUnicodeString>& GetStrings() const { return _strings; }
  virtual bool IsEditable() const = 0;

  virtual void Highlight(std::size_t string, const ZolTextMatch& match) = 0;
  /** As it was before. */
  virtual void RestoreHighlight() = 0;
  /** Nothing by an empty text. */
  bool Replace(std::size_t string, const ZolTextMatch& match, const ZolUnicodeString& by);

protected:
  /** Of an editable annotation; else the user is told why not. */
  virtual bool IsReplaceable() { return true; }
  /** `whole` is the new string. */
  virtual void Write(std::size_t string, const ZolTextMatch& match, const ZolUnicodeString& by,
                     const ZolUnicodeString& whole) = 0;

  std::vector<ZolUnicodeString> _strings;
};
