#pragma once
#include <array>
#include <functional>
#include <optional>

#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

class ZolDimensionObject;
ZOL_FORWARD(DimFace, DimFormat);

/** How a number of a dimension is written: the label names format and unit. */
struct ZolDimFormatRecord {
  ZolUnicodeString label;
  int option1 = 0, option2 = 0;
  double precision = 0.01, factor = 1;
  bool operator==(const ZolDimFormatRecord&) const = default;
};

/** One of the two values that a dimension may show. */
struct ZolDimFaceRecord {
  ZolUnicodeString before, after, upper, lower;
  std::optional<ZolUnicodeString> sign;  // directly before the number; by itself that of the type, such as Ø
  ZolUnicodeString description;          // in place of the number
  std::array<ZolDimFormatRecord, 3> formats{{{"AlphaNum"}, {}, {}}};  // of the tolerance, main, secondary
  ZolUnicodeString upperTolerance, lowerTolerance;
  bool operator==(const ZolDimFaceRecord&) const = default;
};

/** One of the values of a dimension, with the texts around it: also ZolIDrwDimText. */
class DimFace : public ZolBaseUnknown {
  ZOL_CLASS(DimFace);

public:
  DimFace(ZolDimensionObject* dimension, int which);

  HRESULT GetAssociatedTexts(ZolUnicodeString& before, ZolUnicodeString& after, ZolUnicodeString& upper,
                             ZolUnicodeString& lower);
  HRESULT SetAssociatedTexts(const ZolUnicodeString& before, const ZolUnicodeString& after,
                             const ZolUnicodeString& upper, const ZolUnicodeString& lower);
  /** What stands directly before the number: "Ø", "R" or what was set. "<THREADPREFIX>" is shown as M. */
  HRESULT GetSign(ZolUnicodeString& sign);
  HRESULT SetSign(const ZolUnicodeString& sign);
  /** Shown in place of the number; empty: the number itself. */
  HRESULT SetDescription(const ZolUnicodeString& description);
  /** 1 main, 2 secondary. */
  HRESULT GetFormat(int which, DimFormat_var& format);
  /** Null without a tolerance. */
  HRESULT GetTolerance(DimFormat_var& tolerance);

private:
  ZolVar<ZolDimensionObject> _dimension;
  int _which;
};

/** A format or the tolerance of a value; the latter, and the main format for it, offer ZolIDrwDimToleranceAlphaNum. */
class DimFormat : public ZolBaseUnknown {
  ZOL_CLASS(DimFormat);

public:
  enum Kind : int { Tolerance = 0, Main = 1, Secondary = 2 };
  DimFormat(ZolDimensionObject* dimension, int face, int kind);

  HRESULT GetLabel(ZolUnicodeString& label);
  HRESULT SetLabel(const ZolUnicodeString& label);
  HRESULT GetOptions(int& first, int& second);
  HRESULT SetOptions(int first, int second);
  HRESULT GetNumbers(double& precision, double& factor);
  HRESULT SetNumbers(double precision, double factor);
  HRESULT GetTexts(ZolUnicodeString& upper, ZolUnicodeString& lower);
  HRESULT SetTexts(const ZolUnicodeString& upper, const ZolUnicodeString& lower);
  bool HasTolerance() const { return _kind != Secondary; }

private:
  HRESULT Modify(const std::function<void(ZolDimFormatRecord&)>& change);
  const ZolDimFaceRecord& GetFace() const;

  ZolVar<ZolDimensionObject> _dimension;
  int _face, _kind;
};
