/*
 * Gives access to the record of a dimension through small objects. ZolDimensionValue hands out a
 * DimFace for value 1 or 2, and that hands out a DimFormat for its main or secondary format or its
 * tolerance. Faces and formats keep a reference to the dimension and indices instead of copied
 * data, so reads show the present record. Changes to the record go through the dimension's Modify
 * as a function that edits it.
 */
#include "DimFace.h"

#include "ZolDimensionObject.h"
#include "ZolIDrwDimText.h"
#include "ZolIDrwDimToleranceAlphaNum.h"
#include "ZolIDrwDimValue.h"

ZOL_REGISTER(DimFace, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIDrwDimText, DimFace);
ZOL_REGISTER(DimFormat, Implementation, ZolBaseUnknown, "ZolNull");
// The tolerance interface is tied under a condition, unlike the text interface of DimFace above.
ZOL_TIE_WHEN(ZolIDrwDimToleranceAlphaNum, DimFormat, DimFormat::HasTolerance);

namespace {

/** The value object of a dimension. */
class ZolDimensionValue : public ZolIDrwDimValue {
  ZOL_CLASS(ZolDimensionValue);

public:
  HRESULT GetPosition(ZolMathPoint2D& position) override
  {
    return Dimension()->GetValuePosition(0, position);
  }
  HRESULT SetPosition(const ZolMathPoint2D& position) override { return Dimension()->Move(position, 0, 0); }

  HRESULT GetPresentation(int& orientation, int& reference, double& angle) override
  {
    const ZolDimensionRecord& record = Dimension()->GetRecord();
    orientation = record.orientation;
    reference = Dimension()->GetOrientationReference();
    angle = record.valueAngle;
    return S_OK;
  }
  HRESULT SetPresentation(int orientation, int reference, double angle) override
  {
    // Checked before anything is written, so a bad orientation leaves both the reference and the
    // record as they were.
    ZOL_CHECK_TRUE(orientation >= 0 && orientation <= 3, return E_INVALIDARG);
    // The reference is set on the dimension itself, apart from the record edit below.
    Dimension()->SetOrientationReference(reference);
    return Dimension()->Modify([=](ZolDimensionRecord& record) {
      record.orientation = orientation;
      record.valueAngle = angle;
    });
  }

  HRESULT GetSecondValue(int& kind) override
  {
    kind = Dimension()->GetRecord().secondValue;
    return S_OK;
  }
  HRESULT SetSecondValue(int kind) override
  {
    return Dimension()->Modify([=](ZolDimensionRecord& record) { record.secondValue = kind; });
  }

  // Value 1 is there in any case, value 2 only while secondValue is not 0. Asking for a missing
  // second value still returns S_OK but with a null face, so callers must test the face as well as
  // the result; a number such as 3 gives E_INVALIDARG.
  HRESULT GetFace(int which, DimFace_var& face) override
  {
    ZOL_CHECK_TRUE(which == 1 || which == 2, return E_INVALIDARG);
    const bool isThere = which == 1 || Dimension()->GetRecord().secondValue;
    face = isThere ? ZolTake(new DimFace(Dimension(), which)) : nullptr;
    return S_OK;
  }

private:
  // The dimension is looked up from this extension on each call; nothing is cached.
  ZolDimensionObject* Dimension() const { return ZolDimensionObject::Find(this); }
};

ZOL_REGISTER(ZolDimensionValue, CodeExtension, ZolIDrwDimValue, "ZolDimensionObject");

}  // namespace

ZOL_BOA(ZolIDrwDimValue, ZolDimensionValue);

// ---- one value

DimFace::DimFace(ZolDimensionObject* dimension, int which) : _dimension(dimension), _which(which) {}

HRESULT DimFace::GetAssociatedTexts(ZolUnicodeString& before, ZolUnicodeString& after,
                                    ZolUnicodeString& upper, ZolUnicodeString& lower)
{
  // Faces are numbered from 1 outside and from 0 in the record: value 2 reads faces[1].
  const ZolDimFaceRecord& face = _dimension->GetRecord().faces[_which - 1];
  before = face.before, after = face.after, upper = face.upper, lower = face.lower;
  return S_OK;
}

HRESULT DimFace::SetAssociatedTexts(const ZolUnicodeString& before, const ZolUnicodeString& after,
                                    const ZolUnicodeString& upper, const ZolUnicodeString& lower)
{
  // The texts are captured by reference and live only as long as this call, so Modify has to run
  // the function before it returns.
  return _dimension->Modify([&](ZolDimensionRecord& record) {
    ZolDimFaceRecord& face = record.faces[_which - 1];
    face.before = before, face.after = after, face.upper = upper, face.lower = lower;
  });
}

HRESULT DimFace::GetSign(ZolUnicodeString& sign)
{
  // Reading asks the record's own GetSign, while SetSign writes the field of the face; do not take
  // the two for the same access.
  sign = _dimension->GetRecord().GetSign(_which - 1);
  return S_OK;
}

HRESULT DimFace::SetSign(const ZolUnicodeString& sign)
{
  return _dimension->Modify([&](ZolDimensionRecord& record) { record.faces[_which - 1].sign = sign; });
}

HRESULT DimFace::SetDescription(const ZolUnicodeString& description)
{
  return _dimension->Modify(
      [&](ZolDimensionRecord& record) { record.faces[_which - 1].description = description; });
}

HRESULT DimFace::GetFormat(int which, DimFormat_var& format)
{
  // The tolerance format is refused here; GetTolerance is the way to it, since it checks that
  // there is one.
  ZOL_CHECK_TRUE(which == DimFormat::Main || which == DimFormat::Secondary, return E_INVALIDARG);
  format = ZolTake(new DimFormat(_dimension, _which, which));
  return S_OK;
}

HRESULT DimFace::GetTolerance(DimFormat_var& tolerance)
{
  // Only the first value can have a tolerance. For the second, or without one, the result is null
  // and still S_OK.
  tolerance = _dimension->HasTolerance() && _which == 1
                  ? ZolTake(new DimFormat(_dimension, _which, DimFormat::Tolerance))
                  : nullptr;
  return S_OK;
}

// ---- formats and tolerance

DimFormat::DimFormat(ZolDimensionObject* dimension, int face, int kind)
    : _dimension(dimension), _face(face - 1), _kind(kind)
{}

// _face already counts from 0, as the constructor subtracts 1; subtracting again, as DimFace does
// with _which, would read the wrong face.
const ZolDimFaceRecord& DimFormat::GetFace() const { return _dimension->GetRecord().faces[_face]; }

// Narrows an edit of the whole record to the one format chosen by face and kind, so the setters
// for label, options and numbers only see their own fields.
HRESULT DimFormat::Modify(const std::function<void(ZolDimFormatRecord&)>& change)
{
  return _dimension->Modify([&](ZolDimensionRecord& record) { change(record.faces[_face].formats[_kind]); });
}

HRESULT DimFormat::GetLabel(ZolUnicodeString& label)
{
  label = GetFace().formats[_kind].label;
  return S_OK;
}

HRESULT DimFormat::SetLabel(const ZolUnicodeString& label)
{
  return Modify([&](ZolDimFormatRecord& format) { format.label = label; });
}

HRESULT DimFormat::GetOptions(int& first, int& second)
{
  first = GetFace().formats[_kind].option1;
  second = GetFace().formats[_kind].option2;
  return S_OK;
}

HRESULT DimFormat::SetOptions(int first, int second)
{
  // Both options change within a single Modify call.
  return Modify([=](ZolDimFormatRecord& format) { format.option1 = first, format.option2 = second; });
}

HRESULT DimFormat::GetNumbers(double& precision, double& factor)
{
  precision = GetFace().formats[_kind].precision;
  factor = GetFace().formats[_kind].factor;
  return S_OK;
}

HRESULT DimFormat::SetNumbers(double precision, double factor)
{
  return Modify([=](ZolDimFormatRecord& format) { format.precision = precision, format.factor = factor; });
}

HRESULT DimFormat::GetTexts(ZolUnicodeString& upper, ZolUnicodeString& lower)
{
  // These texts belong to the face and not to a format: _kind plays no part, and every DimFormat
  // of the same face reads the same pair.
  upper = GetFace().upperTolerance;
  lower = GetFace().lowerTolerance;
  return S_OK;
}

HRESULT DimFormat::SetTexts(const ZolUnicodeString& upper, const ZolUnicodeString& lower)
{
  // Calls the dimension's Modify directly, because the one of this class passes on just a format
  // record, which does not hold these texts.
  return _dimension->Modify([&](ZolDimensionRecord& record) {
    record.faces[_face].upperTolerance = upper;
    record.faces[_face].lowerTolerance = lower;
  });
}
