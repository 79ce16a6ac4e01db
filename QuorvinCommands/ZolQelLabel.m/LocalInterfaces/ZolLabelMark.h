#pragma once
#include "ZolGraphicAttributeSet.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolPathElement.h"

/** What labels under edition are marked with: their blue, above the drawing, and not in the way of picks. */
ZolGraphicAttributeSet ZolGetLabelMarkAttributes(unsigned char alpha, int thickness = 1);

/** The box of an annotation on the sheet, all around: x and y of four corners. The path leads to what holds it. */
std::vector<float> ZolGetOutlineOnSheet(const ZolPathElement* holderPath,
                                        const ZolIDrwAnnotationComponent_var& annotation);

/** The box of an annotation, drawn above it: of one inside a label, or of the label itself. */
class ZolLabelMark : public ZolBaseUnknown {
public:
  /** In the coordinates of what holds the annotation. */
  HRESULT GetOrigin(ZolMathPoint2D& origin) const;
  HRESULT GetEdgeVectors(ZolMathVector2D& first, ZolMathVector2D& second) const;
  /** On the sheet; empty without an annotation or its place. */
  std::vector<float> GetOutline() const;

protected:
  /** The path leads to what holds the annotation, and is copied. */
  ZolLabelMark(ZolPathElement* holderPath, const ZolBaseUnknown_var& annotation);
  /** With a reference, or null. */
  ZolPathElement* GetHolderPath() const;

private:
  ZolIDrwAnnotationComponent_var _annotation;
  ZolVar<ZolPathElement> _holderPath;
};
