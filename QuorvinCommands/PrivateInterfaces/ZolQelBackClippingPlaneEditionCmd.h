#pragma once
#include "ZolIWkvClipping.h"
#include "ZolList.h"
#include "ZolMath3D.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class Zol3DLineRep;
class Zol3DManipulator;
class Zol3DRep;
class ZolPathElement;
class ZolPathElementAgent;
class ZolQelBackClippingPlaneViewerPanel;
class ZolWkvPlaneManipulationAgent;

/**
 * Lets the user say how deep he sees behind the plane of the selected view: by a drag of the back plane in the panel's viewer, by
 * a number, or by a plane of the model. The view changes at OK and Apply.
 */
class ZolQelBackClippingPlaneEditionCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelBackClippingPlaneEditionCmd);

public:
  ZolQelBackClippingPlaneEditionCmd();
  ~ZolQelBackClippingPlaneEditionCmd() override;

  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  ZolString GetResourceFilename(int level) const override;
  ZolString GetResourceClass(int level) const override;

  // What derived commands may add to: some do nothing here.
  virtual unsigned char Action_SpinnerModified(void*);
  virtual unsigned char Action_EndPlaneDrag(void*) { return 1; }
  virtual unsigned char Action_PlaneSelected(void*);
  virtual unsigned char Action_ApplyDepth(void*);
  virtual unsigned char Action_Close(void*) { return 1; }
  virtual unsigned char UR_AfterUndoRedoDepth(void*);

  /** Accepts planes that are parallel to the view plane and lie behind it. */
  unsigned char Filter_PlaneSelection(ZolDialogAgent*, void*);
  void CB_PlaneDragged(ZolCommand*, ZolNotification*, void*);

private:
  bool FindView();
  bool HasBackPlane() const;
  void OnViewEvent(const char*, void*, ZolNotification*, void*, int);
  bool ShowPanel();
  bool ShowShapes();
  void AddManipulator(Zol3DRep* rep);
  void AddTransitions();

  HRESULT SetManipulatorProperties();
  HRESULT GetProfile(ZolListValZolMathPoint2D& apexes);
  void UpdateBackPlane();
  void JoinByEdge(int number, const ZolMathPoint& front);
  /** Not nearer to the view than the tolerance. */
  void MoveTo(double depth);

  HRESULT GetPlaneAttributes(ZolMathPoint& point, ZolMathVector& normal, ZolMathVector& viewNormal);
  static bool GetPlaneFromFace(ZolBaseUnknown* face, ZolMathPoint& point, ZolMathVector& normal);

  double GetTolerance() const;
  /** Where a point lies behind the view plane. */
  double GetDepthOf(const ZolMathPoint& point) const;
  ZolMathVector GetViewNormal() const;

  ZolListValZolMathPoint _frontApexes;
  std::vector<ZolVar<Zol3DLineRep>> _depthEdges;  // from the front shape to the back one
  ZolOwned<ZolPathElementAgent> _planeSelectionAgent;
  ZolOwned<ZolWkvPlaneManipulationAgent> _backAgent, _frontAgent;
  ZolOwned<ZolDialogAgent> _spinnerAgent, _okAgent, _applyAgent, _closeAgent;
  ZolOwned<ZolQelBackClippingPlaneViewerPanel> _panel;
  ZolOwned<Zol3DManipulator> _manipulator;
  ZolVar<ZolPathElement> _path;
  ZolIWkvClipping_var _clipping;
  ZolMathTransformation _partTransformation;  // to the root of the selected path
  ZolMathPlane _viewPlane;                    // there
  ZolMathPoint _circleCenter;
  double _depth = 0;
  double _radius = 0;
  int _clippingType = ZolIWkvClipping::None;
};
