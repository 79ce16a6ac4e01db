#pragma once
#include "ZolIView.h"
#include "ZolSO.h"

class ZolViewer;

/** The elements of one view about the mouse: all that the window shows when they are few, else those in a rectangle that is made
 * smaller until it holds a reasonable number. */
class ZolDrwTrapElementStack : public ZolSO {
  ZOL_CLASS(ZolDrwTrapElementStack);

public:
  explicit ZolDrwTrapElementStack(ZolViewer* viewer) : _viewer(viewer) {}

  /** Another view empties the set. */
  void SetCurrentView(const ZolIView_var& view);
  void SetMinMaxSize(int min, int max) { _min = min, _max = max; }
  /** What the elements must offer. */
  void SetReferenceIID(const IID& iid) { _iid = iid; }
  void TrapElements();

private:
  /** In a rectangle with these half sides, in pixels. Answers how many there are; too many are not kept. */
  int Trap(int x, int y, int dx, int dy);

  ZolViewer* _viewer;
  ZolIView_var _view;
  IID _iid = ZolBaseUnknown::ClassId();
  int _min = 10, _max = 20;
};
