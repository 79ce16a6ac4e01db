#include "ZolToleranceTokens.h"

/** By their codes. */
static constexpr const char* s_tokens[] = {ZolToleranceTokens::None,
                                           "<STRAIGHT>",
                                           "<FLATNESS>",
                                           "<CIRCULAR>",
                                           "<CYLINDRIC>",
                                           "<LINEPROFILE>",
                                           "<SURFPROFILE>",
                                           "<ANGULAR>",
                                           "<PERPENDICULAR>",
                                           "<PARALLEL>",
                                           "<POSITION>",
                                           "<CONCENTRIC>",
                                           "<SYMMETRY>",
                                           "<CIRCULARRUNOUT>",
                                           "<TOTALRUNOUT>"};
static_assert(std::size(s_tokens) == DftGDTLast + 1);

ZolUnicodeString ZolToleranceTokens::GetToken(int code)
{
  return code >= 0 && code <= DftGDTLast ? s_tokens[code] : "";
}

DftGDTSymbol ZolToleranceTokens::GetCode(const ZolUnicodeString& token)
{
  for (int code = 1; code <= DftGDTLast; ++code)
    if (token == s_tokens[code]) return static_cast<DftGDTSymbol>(code);
  return DftGDTNone;
}

bool ZolToleranceTokens::IsFormWithoutDatum(const ZolUnicodeString& token)
{
  const DftGDTSymbol code = GetCode(token);
  return code >= 1 && code <= 4;
}

ZolListValZolUnicodeString ZolToleranceTokens::GetRange(int first, int last)
{
  ZolListValZolUnicodeString tokens;
  for (int code = first; code <= last; ++code) tokens.Append(s_tokens[code]);
  return tokens;
}
