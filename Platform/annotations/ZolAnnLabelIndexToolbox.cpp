#include "ZolAnnLabelIndexToolbox.h"

#include <algorithm>

ZolUnicodeString ZolAnnLabelIndexToolbox::IndexToLabel(int index, ZolReferenceType type)
{
  index = std::max(index, 1);
  if (type == ZolReferenceNumber) return std::to_string(index).c_str();
  if (type != ZolReferenceUpperCase && type != ZolReferenceLowerCase) {
    ZolCheckFailed("", "unknown enum");
    return {};
  }
  const char first = type == ZolReferenceUpperCase ? 'A' : 'a';
  const std::string label((index - 1) / 26 + 1, static_cast<char>(first + (index - 1) % 26));
  return label.c_str();
}
