#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIQeiViewPositioningLink);

/** How the place of a view hangs on that of another view of its sheet. A locked view refuses all changes with E_FAIL. */
class ZolIQeiViewPositioningLink : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQeiViewPositioningLink);

public:
  /** Null without one. */
  virtual HRESULT GetReferenceView(ZolIQeiViewPositioningLink_var& reference) = 0;
  /** E_FAIL for a view that hangs on this one, for itself, and for a view of another sheet. */
  virtual HRESULT SetReferenceView(const ZolIQeiViewPositioningLink_var& reference, int, int) = 0;
  /** Forgets reference and alignment; the view stays where it is. S_OK also when it was free. */
  virtual HRESULT BreakLink() = 0;
  /** The linked view, the rank of the link, and its ZolIDrwRelation, a new reference. E_FAIL for a free view. */
  virtual HRESULT GetLinkRelation(ZolBaseUnknown_var& component, int& index, ZolBaseUnknown** relation) = 0;
  /** 0 free; 1 and 2: brought onto the x or y axis of the reference, and kept there when that moves. */
  virtual HRESULT SetAlignmentMode(int mode) = 0;
  virtual HRESULT RemoveLink() = 0;

  /** Whether it follows its reference now. A view that does not still knows it. */
  virtual int IsLinked() = 0;
  virtual HRESULT Link(int) = 0;
  virtual HRESULT Unlink() = 0;
  /** The part of a move that leads an aligned view along its axis; of any other view the whole move. */
  virtual ZolMathVector2D GetAlignedMove(const ZolMathVector2D& move) = 0;
};

template <class T>
struct TieZolIQeiViewPositioningLink : ZolTie<ZolIQeiViewPositioningLink, T> {
  using ZolTie<ZolIQeiViewPositioningLink, T>::ZolTie;
  HRESULT GetReferenceView(ZolIQeiViewPositioningLink_var& reference) override
  {
    return this->Target()->GetReferenceView(reference);
  }
  HRESULT SetReferenceView(const ZolIQeiViewPositioningLink_var& reference, int a, int b) override
  {
    return this->Target()->SetReferenceView(reference, a, b);
  }
  HRESULT BreakLink() override { return this->Target()->BreakLink(); }
  HRESULT GetLinkRelation(ZolBaseUnknown_var& component, int& index, ZolBaseUnknown** relation) override
  {
    return this->Target()->GetLinkRelation(component, index, relation);
  }
  HRESULT SetAlignmentMode(int mode) override { return this->Target()->SetAlignmentMode(mode); }
  HRESULT RemoveLink() override { return this->Target()->RemoveLink(); }
  int IsLinked() override { return this->Target()->IsLinked(); }
  HRESULT Link(int on) override { return this->Target()->Link(on); }
  HRESULT Unlink() override { return this->Target()->Unlink(); }
  ZolMathVector2D GetAlignedMove(const ZolMathVector2D& move) override
  {
    return this->Target()->GetAlignedMove(move);
  }
};
