#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

class ZolCommand;
class ZolMathTransformation2D;
class ZolPathElement;
ZOL_FORWARD(ZolIQelCalloutManipulatable, ZolIQelCalloutSpec);

/**
 * The line that marks where a view is taken, as a profile whose points and segments are moved by handles. Points,
 * directions and moves have the coordinates of the callout's view; points and segments are counted from 1.
 */
class ZolIQelCalloutManipulatable : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelCalloutManipulatable, 0x48484EBA7106422D, 0xA5149232E1D8278B);

public:
  /** The view that the callout produces. */
  virtual HRESULT GetResultingView(ZolBaseUnknown_var& view) = 0;
  virtual HRESULT GetCalloutSpec(ZolIQelCalloutSpec_var& specification) = 0;
  virtual ZolCommand* CreateEditCommand(ZolPathElement* path) = 0;

  /** Plain segments can be dragged; odd ones only where the agent allows it, too. */
  virtual unsigned char AreOddSegmentsPlain() = 0;
  virtual unsigned char IsFreeManipulationAllowed() = 0;
  virtual unsigned char AreEvenSegmentsPlain() = 0;

  virtual HRESULT GetProfilePoints(ZolListValZolMathPoint2D& points) = 0;
  /** Along which the ends slide, each from its end towards the next point. */
  virtual HRESULT GetEndDirections(ZolMathDirection2D& first, ZolMathDirection2D& last) = 0;
  virtual HRESULT MoveProfilePoint(const ZolMathTransformation2D& move, int index) = 0;
  virtual HRESULT MoveProfileSegment(const ZolMathTransformation2D& move, int index) = 0;

  virtual unsigned char HasEditableProfile() = 0;
  /** A profile of two points moves as a whole when one end is dragged onto the other. */
  virtual unsigned char IsTranslatableAsWhole() = 0;
  virtual unsigned char IsProfileReplaceable() = 0;
  virtual unsigned char AreSegmentsTranslucent() = 0;
  /** After every drag: brings what depends on the callout up to date. */
  virtual void OnEndManipulate() = 0;
};

template <class T>
struct TieZolIQelCalloutManipulatable : ZolTie<ZolIQelCalloutManipulatable, T> {
  using ZolTie<ZolIQelCalloutManipulatable, T>::ZolTie;
  HRESULT GetResultingView(ZolBaseUnknown_var& view) override
  {
    return this->Target()->GetResultingView(view);
  }
  HRESULT GetCalloutSpec(ZolIQelCalloutSpec_var& specification) override
  {
    return this->Target()->GetCalloutSpec(specification);
  }
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    return this->Target()->CreateEditCommand(path);
  }
  unsigned char AreOddSegmentsPlain() override { return this->Target()->AreOddSegmentsPlain(); }
  unsigned char IsFreeManipulationAllowed() override { return this->Target()->IsFreeManipulationAllowed(); }
  unsigned char AreEvenSegmentsPlain() override { return this->Target()->AreEvenSegmentsPlain(); }
  HRESULT GetProfilePoints(ZolListValZolMathPoint2D& points) override
  {
    return this->Target()->GetProfilePoints(points);
  }
  HRESULT GetEndDirections(ZolMathDirection2D& first, ZolMathDirection2D& last) override
  {
    return this->Target()->GetEndDirections(first, last);
  }
  HRESULT MoveProfilePoint(const ZolMathTransformation2D& move, int index) override
  {
    return this->Target()->MoveProfilePoint(move, index);
  }
  HRESULT MoveProfileSegment(const ZolMathTransformation2D& move, int index) override
  {
    return this->Target()->MoveProfileSegment(move, index);
  }
  unsigned char HasEditableProfile() override { return this->Target()->HasEditableProfile(); }
  unsigned char IsTranslatableAsWhole() override { return this->Target()->IsTranslatableAsWhole(); }
  unsigned char IsProfileReplaceable() override { return this->Target()->IsProfileReplaceable(); }
  unsigned char AreSegmentsTranslucent() override { return this->Target()->AreSegmentsTranslucent(); }
  void OnEndManipulate() override { this->Target()->OnEndManipulate(); }
};
