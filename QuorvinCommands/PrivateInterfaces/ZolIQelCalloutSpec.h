#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolCommand;
class ZolMathDirection2D;
class ZolMathTransformation2D;
class ZolPathElement;
ZOL_FORWARD(ZolIQelCalloutResultingView, ZolIQelCalloutSpec, ZolIView);

/**
 * What a callout stands for, as the application knows it. `view` is the one in which the callout lies, and whose coordinates
 * points and moves have; points and segments are counted from 1. S_FALSE leaves an answer, or a move, to the callout's own two
 * ends.
 */
class ZolIQelCalloutSpec : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolIQelCalloutSpec, 0x9B5814F61D224D14, 0x814752F6FD3ED731);

public:
  virtual HRESULT GetResultingView(ZolIQelCalloutResultingView_var& view) = 0;
  /** One that derives from ZolQelCalloutEditCmd, on the callout at the end of the path. */
  virtual ZolCommand* CreateCalloutEditCmd(ZolPathElement* path) = 0;
  virtual unsigned char GetEvenSegmentFlag() = 0;
  virtual HRESULT GetProfilePoints(ZolIView_var& view, ZolListValZolMathPoint2D& points) = 0;
  /** Along which the ends slide, each from its end towards the next point. */
  virtual HRESULT GetExtremityDirections(ZolIView_var& view, ZolMathDirection2D* first,
                                         ZolMathDirection2D* second) = 0;
  virtual HRESULT MovePoint(ZolIView_var& view, const ZolMathTransformation2D& move, int index) = 0;
  virtual HRESULT MoveSegment(ZolIView_var& view, const ZolMathTransformation2D& move, int index) = 0;
  virtual unsigned char IsManipulable() = 0;
  virtual unsigned char GetOddSegmentFlag(ZolIView_var& view) = 0;
  virtual unsigned char IsFreeManipulationAllowed(ZolIView_var& view) = 0;
  virtual unsigned char IsTwoPointProfileRigid() = 0;
  virtual unsigned char CanReplaceProfile() = 0;
  /** Whether the specification is shown anew, as the background of a view, once the callout has changed. */
  virtual unsigned char IsBackgroundLinked() = 0;
};

template <class T>
struct TieZolIQelCalloutSpec : ZolTie<ZolIQelCalloutSpec, T> {
  using ZolTie<ZolIQelCalloutSpec, T>::ZolTie;
  HRESULT GetResultingView(ZolIQelCalloutResultingView_var& view) override
  {
    return this->Target()->GetResultingView(view);
  }
  ZolCommand* CreateCalloutEditCmd(ZolPathElement* path) override
  {
    return this->Target()->CreateCalloutEditCmd(path);
  }
  unsigned char GetEvenSegmentFlag() override { return this->Target()->GetEvenSegmentFlag(); }
  HRESULT GetProfilePoints(ZolIView_var& view, ZolListValZolMathPoint2D& points) override
  {
    return this->Target()->GetProfilePoints(view, points);
  }
  HRESULT GetExtremityDirections(ZolIView_var& view, ZolMathDirection2D* first,
                                 ZolMathDirection2D* second) override
  {
    return this->Target()->GetExtremityDirections(view, first, second);
  }
  HRESULT MovePoint(ZolIView_var& view, const ZolMathTransformation2D& move, int index) override
  {
    return this->Target()->MovePoint(view, move, index);
  }
  HRESULT MoveSegment(ZolIView_var& view, const ZolMathTransformation2D& move, int index) override
  {
    return this->Target()->MoveSegment(view, move, index);
  }
  unsigned char IsManipulable() override { return this->Target()->IsManipulable(); }
  unsigned char GetOddSegmentFlag(ZolIView_var& view) override
  {
    return this->Target()->GetOddSegmentFlag(view);
  }
  unsigned char IsFreeManipulationAllowed(ZolIView_var& view) override
  {
    return this->Target()->IsFreeManipulationAllowed(view);
  }
  unsigned char IsTwoPointProfileRigid() override { return this->Target()->IsTwoPointProfileRigid(); }
  unsigned char CanReplaceProfile() override { return this->Target()->CanReplaceProfile(); }
  unsigned char IsBackgroundLinked() override { return this->Target()->IsBackgroundLinked(); }
};
