#include "ZolToleranceTokens.h"

ZolUnicodeString ZolToleranceTokens::GetToken(int code)
{
  if (code == DftGDTNone) return None;
  return code > 0 && code <= DftGDTLast ? DftGDTTags[code - 1] : "";
}

DftGDTSymbol ZolToleranceTokens::GetCode(const ZolUnicodeString& token)
{
  for (int code = 1; code <= DftGDTLast; ++code)
    if (token == DftGDTTags[code - 1]) return static_cast<DftGDTSymbol>(code);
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
  for (int code = first; code <= last; ++code) tokens.Append(GetToken(code));
  return tokens;
}
