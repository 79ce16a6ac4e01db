#include "ZolToleranceTexts.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDftGDT.h"
#include "ZolIDftTextRange.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolISpecObject.h"

ZolUnicodeString ZolReadToleranceText(const ZolIDftGDT_var& tolerance, int line, int index)
{
  ZolIDftTextRange_var range;
  if (tolerance) tolerance->GetTextRange(line, index, range);
  return ZolEngineeringSymbols::Read(range);
}

/** The frame may have become wider. */
static HRESULT UpdateLeaders(const ZolIDftGDT_var& tolerance)
{
  const ZolIDrwEltWithLeader_var carrier = tolerance;
  ZOL_CHECK_HANDLER(carrier, return E_UNEXPECTED);
  for (int i = 1; i <= carrier->GetNumberOfLeaders(); ++i) {
    const ZolIDrwLeader_var leader = carrier->GetLeader(i);
    ZolBaseUnknown_var pointed;
    if (!leader || FAILED(leader->GetPointedElement(pointed)) || !pointed) continue;
    const ZolISpecObject_var feature = leader;
    ZOL_CHECK_HANDLER(feature, continue);
    feature->Update();
  }
  return S_OK;
}

HRESULT ZolWriteToleranceText(const ZolIDftGDT_var& tolerance, int line, int index,
                              const ZolUnicodeString& text, const ZolEngineeringSymbols& symbols)
{
  ZOL_CHECK_HANDLER(tolerance, return E_UNEXPECTED);
  ZolIDftTextRange_var range;
  if (FAILED(tolerance->GetTextRange(line, index, range))) {
    if (text.IsEmpty()) return S_OK;
    ZOL_CHECK_TRUE(line > 0, return E_UNEXPECTED);
    int lines = 0;
    tolerance->GetNumberOfLines(lines);
    if (line == lines + 1) tolerance->SetCharacteristic(line, DftGDTNone);
    index ? tolerance->AddReference(line, index, range) : tolerance->AddValue(line, range);
  }
  const HRESULT written = symbols.Write(range, text);
  if (FAILED(written)) return written;
  const HRESULT updated = UpdateLeaders(tolerance);
  ZolQozVisuEventsToolbox::DispatchModify(tolerance);
  return updated;
}
