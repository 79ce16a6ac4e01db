#pragma once
#include "ZolIAnnIndicatorSet.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

/** What is known of a type of indicator. */
struct ZolIndicatorKind {
  ZolIndicatorType type;
  /** In the names of its icon, its label and its remembered symbol. */
  const char* name;
  /** Of the drafting standard: "Yes" where it is allowed. */
  const char* parameter;
  /** Tags, the usual one first. */
  ZolListValZolUnicodeString symbols;
  ZolIAnnAdjacentIndicator_var (*create)(const ZolUnicodeString& symbol, const ZolUnicodeString& datum);

  /** In the order in which the user finds them. */
  static const std::vector<ZolIndicatorKind>& GetAll();
  /** Null for no indicator. */
  static const ZolIndicatorKind* Find(unsigned int type);
};
