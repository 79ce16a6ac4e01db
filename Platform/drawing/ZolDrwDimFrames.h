#pragma once
// What dialogs show of a dimension. The fields of the user are plain members, without widgets.

#include "ZolDlgFrame.h"
#include "ZolISpecObject.h"
#include "ZolMath2D.h"

/** The funnels of its extension lines. */
class ZolDrwDimFrameFunnel : public ZolDlgFrame {
  ZOL_CLASS(ZolDrwDimFrameFunnel);

public:
  struct Fields {
    int isOn = 0, mode = 0, side = 0;  // as in ZolIDrwDimExtensionLineLinear
    double angle = 0, height = 0, width = 0;
    bool operator==(const Fields&) const = default;
  };

  explicit ZolDrwDimFrameFunnel(ZolDialog* parent) : ZolDlgFrame(parent, "FrameFunnel") {}
  static Fields Read(const ZolBaseUnknown_var& dimension);
  /** Only what differs from `former`. */
  static void Write(const ZolBaseUnknown_var& dimension, const Fields& former, const Fields& fields);

  Fields fields;
};

/** How and where its value is written. */
class ZolDrwDimFrameValueFormat : public ZolDlgFrame {
  ZOL_CLASS(ZolDrwDimFrameValueFormat);

public:
  struct Presentation {
    int orientation = 0, reference = 0;
    double angle = 0;
    bool operator==(const Presentation&) const = default;
  };
  struct Format {
    int options[2] = {};
    double precision = 0, factor = 1;
    bool operator==(const Format&) const = default;
  };
  struct Tolerance {
    ZolISpecObject_var component;  // null without a tolerance
    ZolUnicodeString upper, lower;
    bool operator==(const Tolerance&) const = default;
  };
  struct Fields {
    Presentation presentation;
    ZolMathPoint2D position;
    int secondValue = 0;  // 0 without
    Format formats[2];    // of both values
    Tolerance tolerance;
  };

  explicit ZolDrwDimFrameValueFormat(ZolDialog* parent) : ZolDlgFrame(parent, "DrwDimFrameValueFormat") {}
  static Fields Read(const ZolBaseUnknown_var& dimension);
  /** Only what differs from `former`. */
  static void Write(const ZolBaseUnknown_var& dimension, const Fields& former, const Fields& fields);

  Fields fields;
};
