#pragma once
#include "ZolPathElement.h"
#include "ZolViewerEvents.h"

class Zol3DBagRep;
class Zol3DRep;
class ZolISO;

/** Holds what a curvature analysis shows of a view, and has it drawn anew when the view comes to lie elsewhere. */
class ZolQelCurvatureAnalysisObjForISO : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelCurvatureAnalysisObjForISO);

public:
  /** The view is the leaf of the path. */
  explicit ZolQelCurvatureAnalysisObjForISO(ZolPathElement* viewPath);
  ~ZolQelCurvatureAnalysisObjForISO() override;

  ZolPathElement* GetPathElement() const { return _viewPath; }

  // ---- ZolIStRepsContainer
  Zol3DRep* GetRep();
  Zol3DRep* SetRep(Zol3DRep* rep);

  // ---- ZolIDftViewPositioningObserver
  HRESULT OnPostScaleModified(ZolBaseUnknown*) { return Update(); }
  HRESULT OnPostAngleModified(ZolBaseUnknown*) { return Update(); }
  HRESULT OnPostPositionModified(ZolBaseUnknown*) { return Update(); }

private:
  HRESULT Update();
  void Observe(bool on);

  const ZolVar<ZolPathElement> _viewPath;
  Zol3DRep* _rep = nullptr;  // of the analysis, which owns it
  ZolVar<Zol3DBagRep> _bag;
  bool _isBagGiven = false;  // who has it destroys it
  const ZolWeakPointer<ZolISO> _iso;
  bool _isObserving = false;
};
