#pragma once
#include <functional>

#include "ZolBoxIndex.h"
#include "ZolQelHdlVisibilityLimits.h"
#include "ZolRep.h"

/**
 * What a selected annotation shows until its handles are first needed: its frame. They are needed when the window shows them,
 * large enough to be drawn, and when the mouse touches the annotation. In a large selection most never are.
 */
class ZolUnseenHandlesRep : public Zol2DRep, private ZolRepUser {
public:
  /** On the sheet. */
  struct Place {
    std::vector<float> frame;
    ZolBox box;  // around all places where handles stand
    bool isHidden;
    ZolQelHdlVisibilityLimits limits;  // at most those of any handle
  };

  /** `make` makes the handles and destroys this rep, or leaves everything as it is when the time is wrong. */
  ZolUnseenHandlesRep(ZolRep* annotation, double handleSize, bool isInModelUnits, std::function<Place()> find,
                      std::function<void()> make);

  /** The annotation has another place, or another time has come. */
  void Follow();

  void DrawShading(ZolRender& render, int level) override;

protected:
  void DestroyContent() override;

private:
  bool IsSeen(const ZolRender& render) const;
  void OnRepReplaced(ZolRep* old, ZolRep* by) override;
  void OnRepTouched() override;

  ZolVar<ZolRep> _annotation;
  const double _handleSize;
  const bool _isInModelUnits;
  std::function<Place()> _find;
  std::function<void()> _make;
  Place _place;
  bool _isOutdated = true;
};
