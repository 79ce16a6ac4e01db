#pragma once
#include <functional>

#include "ZolRep.h"

/** A closed line around some elements. It follows whatever is drawn of them, and is computed only when it is drawn. */
class ZolGroupFrameRep : public Zol2DRep, private ZolRepUser {
  ZOL_CLASS(ZolGroupFrameRep);

public:
  /** On the sheet; without points nothing is drawn. */
  typedef std::function<std::vector<float>()> Compute;
  explicit ZolGroupFrameRep(Compute compute) : _compute(std::move(compute)) {}

  void SetElements(const std::vector<ZolRep*>& drawn);

  void DrawShading(ZolRender& render, int level) override;

protected:
  void DestroyContent() override { Watch({}); }

private:
  void Watch(const std::vector<ZolRep*>& drawn);
  void OnRepChanged(ZolRep* rep, ZolRep* changed) override;
  void OnRepReplaced(ZolRep* old, ZolRep* by) override;

  const Compute _compute;
  std::vector<ZolVar<ZolRep>> _watched;
  std::vector<float> _points;
  bool _isOutdated = true;
};
