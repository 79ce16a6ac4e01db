#pragma once
#include "Zol2DViewer.h"
#include "ZolRep.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

typedef std::vector<std::string> Lines;

/** A viewer alone, and what representations leave in it. */
class HandleRepsTest : public ZolTest {
public:
  /** A line a drawing call: kind, fill mode, colour, points. */
  static Lines Describe(const std::vector<ZolDrawRecord>& records);

protected:
  /** What the rep looks like at this zoom. */
  Lines Look(Zol2DRep* rep, double pixelsPerUnit = 4);
  /** The same; the rep is gone then. */
  Lines Draw(Zol2DRep* rep, double pixelsPerUnit = 4);
  /** From now on the viewer is none of drawings. */
  void ShowInSpace();

  ZolVar<ZolViewer> inSpace;
  ZolViewer* viewer = ZolViewerDriver::Open();
};
