#pragma once
#include "ZolDimIntersectionAgentExt.h"
#include "ZolDrwIntersectionToolbox.h"

/** Finds crossings of the lines about the mouse, and of those over which it has gone lately. */
class ZolDrwDimIntersectionAgent : public ZolDimIntersectionAgentExt {
  ZOL_CLASS(ZolDrwDimIntersectionAgent);

public:
  explicit ZolDrwDimIntersectionAgent(const ZolString& name);

  /** In the current view; null without one. */
  const ZolLineCrossing* GetIntersection() const { return _crossing ? &*_crossing : nullptr; }
  /** Of the two lines, counted from 0. */
  ZolPathElement* GetPath(int line) const { return _paths[line]; }
  const ZolIView_var& GetCurrentView() const { return _view; }
  /** By the user's choice. */
  bool IsIntersectionDetectionOn() const;
  void LockView(const ZolIView_var& view) override;

  ZolPathElement* PrecheckPath(ZolPathElement* path) override;
  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;

private:
  void SetCurrentView(const ZolIView_var& view);
  void Find(const ZolMathPoint2D& onSheet);

  ZolIView_var _view;
  std::optional<ZolLineCrossing> _crossing;
  ZolVar<ZolPathElement> _paths[2];
};
