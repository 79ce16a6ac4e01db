#pragma once
#include "ZolCommand.h"
#include "ZolOwned.h"
#include "ZolVidLay2DSyncToViewpointConstraints.h"
#include "ZolViewerEvents.h"

class ZolVidGPLabel;
class ZolVidLayGrid;

/** A label above the drawing that says how large the table under creation is. It is hidden at first. */
class ZolQelTableSizeDisplayCmd : public ZolCommand {
  ZOL_CLASS(ZolQelTableSizeDisplayCmd);

public:
  explicit ZolQelTableSizeDisplayCmd(ZolCommand* father);
  ~ZolQelTableSizeDisplayCmd() override;

  /** On the sheet. */
  void SetPosition(const ZolMathPoint2D& position);
  void SetSize(unsigned int rows, unsigned int columns);
  void Show() { SetVisible(1); }
  void Hide() { SetVisible(0); }

private:
  static ZolViewer* GetViewer();
  void Build();
  /** In the current window when that in which it stood was closed. */
  void Place();
  void SetVisible(int visible);

  ZolVidLay2DSyncToViewpointConstraints _place;
  ZolOwned<ZolVidLayGrid> _frame;
  ZolWeakPointer<ZolVidGPLabel> _size;
  ZolWeakPointer<ZolViewer> _viewer;  // in which it stands, also after the user has gone to another window
};
