/*
 * Carries the settings of a dimension between its interfaces and the plain Fields that dialogs
 * edit. Read fills a Fields from the dimension and leaves the defaults where a part is missing;
 * Write takes the earlier state as `former` along with the edited one and calls setters for what
 * differs. The funnel goes through the linear extension line, the value through its presentation,
 * its faces and their formats. Both methods are static and do not touch the `fields` member of a
 * frame.
 */
#include "ZolDrwDimFrames.h"

#include "DimFace.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"
#include "ZolIDrwDimValue.h"

ZOL_REGISTER(ZolDrwDimFrameFunnel, Implementation, ZolDlgFrame, "ZolNull");
ZOL_REGISTER(ZolDrwDimFrameValueFormat, Implementation, ZolDlgFrame, "ZolNull");

// ---- funnels

static ZolIDrwDimExtensionLineLinear_var GetLine(const ZolIDrwDimDimension_var& dimension)
{
  ZolIDrwDimExtensionLine_var line;
  ZOL_CHECK_HANDLER(dimension, return {});
  dimension->GetExtLine(line);
  // The conversion asks the extension line for its linear interface. One without it comes back
  // null, for which Read gives defaults and Write does nothing.
  return line;
}

ZolDrwDimFrameFunnel::Fields ZolDrwDimFrameFunnel::Read(const ZolBaseUnknown_var& dimension)
{
  Fields fields;
  if (const ZolIDrwDimExtensionLineLinear_var line = GetLine(dimension)) {
    fields.isOn = line->HasFunnel();
    line->GetFunnel(fields.mode, fields.side, fields.angle, fields.height, fields.width);
  }
  return fields;
}

void ZolDrwDimFrameFunnel::Write(const ZolBaseUnknown_var& dimension, const Fields& former,
                                 const Fields& fields)
{
  const ZolIDrwDimExtensionLineLinear_var line = GetLine(dimension);
  if (!line || fields == former) return;
  line->SetHasFunnel(fields.isOn);
  // Switching the funnel off leaves its stored mode, side and sizes alone, so edits to those made
  // together with the switch are not written.
  if (fields.isOn) line->SetFunnel(fields.mode, fields.side, fields.angle, fields.height, fields.width);
}

// ---- the value

static ZolIDrwDimValue_var GetValue(const ZolIDrwDimDimension_var& dimension)
{
  ZolIDrwDimValue_var value;
  ZOL_CHECK_HANDLER(dimension, return {});
  dimension->GetValue(value);
  ZOL_CHECK_HANDLER(value);
  return value;
}

/** Null for a second value that is not there. */
static DimFormat_var GetFormat(const ZolIDrwDimValue_var& value, int which)
{
  DimFace_var face;
  DimFormat_var format;
  // Faces count from 1 and the formats in Fields from 0, so a `which` of 1 asks for face 2.
  value->GetFace(which + 1, face);
  if (face) face->GetFormat(DimFormat::Main, format);
  return format;
}

static DimFormat_var GetTolerance(const ZolIDrwDimValue_var& value)
{
  DimFace_var face;
  DimFormat_var tolerance;
  value->GetFace(1, face);
  if (face) face->GetTolerance(tolerance);
  return tolerance;
}

/** The presence of this component is what gives a value its tolerance. */
static constexpr char ToleranceComponent[] = "DimFakeComponent";

ZolDrwDimFrameValueFormat::Fields ZolDrwDimFrameValueFormat::Read(const ZolBaseUnknown_var& dimension)
{
  Fields fields;
  const ZolIDrwDimValue_var value = GetValue(dimension);
  if (!value) return fields;
  value->GetPresentation(fields.presentation.orientation, fields.presentation.reference,
                         fields.presentation.angle);
  value->GetPosition(fields.position);
  value->GetSecondValue(fields.secondValue);
  for (const int i : {0, 1})
    if (const DimFormat_var format = GetFormat(value, i)) {
      format->GetOptions(fields.formats[i].options[0], fields.formats[i].options[1]);
      format->GetNumbers(fields.formats[i].precision, fields.formats[i].factor);
    }
  if (const DimFormat_var tolerance = GetTolerance(value)) {
    fields.tolerance.component = ZolTake(ZolISpecObject_var(dimension)->GetComponent(ToleranceComponent));
    tolerance->GetTexts(fields.tolerance.upper, fields.tolerance.lower);
  }
  return fields;
}

void ZolDrwDimFrameValueFormat::Write(const ZolBaseUnknown_var& dimension, const Fields& former,
                                      const Fields& fields)
{
  const ZolIDrwDimValue_var value = GetValue(dimension);
  if (!value) return;
  const auto& [orientation, reference, angle] = fields.presentation;
  if (fields.presentation != former.presentation) value->SetPresentation(orientation, reference, angle);
  if (fields.position.DistanceTo(former.position) > 0) value->SetPosition(fields.position);
  // This comes before the formats because GetFormat finds nothing for a second value that is not
  // there: one switched on now gets its format in the loop below.
  if (fields.secondValue != former.secondValue) value->SetSecondValue(fields.secondValue);
  for (const int i : {0, 1}) {
    const Format& changed = fields.formats[i];
    // An unchanged format and a missing one both end as null and are skipped. A change to any
    // member writes all four.
    const DimFormat_var format = changed == former.formats[i] ? nullptr : GetFormat(value, i);
    if (!format) continue;
    format->SetOptions(changed.options[0], changed.options[1]);
    format->SetNumbers(changed.precision, changed.factor);
  }
  if (fields.tolerance == former.tolerance) return;
  // The component goes first, as it decides whether there is a tolerance to take the texts. They
  // are written just when GetTolerance finds one afterwards.
  ZolISpecObject_var(dimension)->SetComponent(ToleranceComponent, fields.tolerance.component);
  if (const DimFormat_var tolerance = GetTolerance(value))
    tolerance->SetTexts(fields.tolerance.upper, fields.tolerance.lower);
}
