/*
 * Fills in, for drawings, the steps that ZolDimAgentExt leaves to derived classes: making handles
 * and their representations, placing them, converting events to coordinates and reading settings.
 * An agent is built from a picked path with either a single dimension or a dimension system.
 * Agents share one static subscription, next to the virtual methods that add, handle and remove
 * the modification callback.
 */
#pragma once
#include "ZolDimAgentExt.h"

/** The handles of a dimension on a drawing. */
class ZolDrwDimAgentAdapter : public ZolDimAgentExt {
  ZOL_CLASS(ZolDrwDimAgentAdapter);

public:
  ZolDrwDimAgentAdapter(ZolPathElement* path, const ZolIDrwDimDimension_var& dimension, std::uint64_t style,
                        ManipulationContext context);
  ZolDrwDimAgentAdapter(ZolPathElement* path, const ZolIDrwDimSystem_var& system, std::uint64_t style,
                        ManipulationContext context);
  ~ZolDrwDimAgentAdapter() override;

protected:
  ZolRep* GetDimensionRep() override;
  ZolVisuHandle* CreateManipHandles(ZolRep* rep, unsigned char again) override;
  ZolVisuHandle* CreateHandle(const ZolString& name, Zol2DManipulator::ManipulationStyle movement) override;
  void SetNewHandleRepresentation(ZolVisuHandle* handle, ZolRep* rep, int priority) override;
  int AddDimensionModificationCB() override;
  void RefreshOnDimensionModification(const char*, void*, ZolNotification*, void*, int) override;
  void RemoveDimensionModificationCB() override;
  void SetHandleTranslationDirection(ZolVisuHandle* handle, const ZolMathDirection2D& inView) override;
  void SetHandleRotationPoint(ZolVisuHandle* handle, const ZolMathPoint2D& centre) override;
  ZolMathPoint2D GetManipulatorPositionAxis(ZolVisuHandle* handle) override;
  void SetManipulatorPositionAxis(ZolVisuHandle* handle, const ZolMathPoint2D& origin) override;
  ZolMathTransformation2D GetTransformationInView(ZolCommand* handle, ZolNotification* event) override;
  // Deliberately empty: a call through the base class sends nothing from here.
  void SendModify() override {}
  void ReadHandleRefSize(double& size) override;
  void ReadAutoSnapOption(int& isOn) override;
  void ReadAutoSnapRotationValue(double& degrees) override;
  // The point is both input and result, so a caller that still needs the unsnapped position must
  // copy it first.
  HRESULT SnapDimension(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& inView) override;
  HRESULT GetViewerCoordinatesOnNotification(ZolCommand* handle, ZolNotification* event,
                                             ZolMathPoint2D& point) override;
  // Reports success without doing any work, so a caller that tests the result carries on.
  HRESULT ProcessDimensionAfterInvertDimensionLineSymbol() override { return S_OK; }

private:
  class Subscription;
  // Static, so dropping it for one agent drops it for the others still alive.
  static ZolVar<Subscription> s_subscription;  // as long as there are agents
  void TakePlane(ZolPathElement* path);
};

// Inherits the adapter's constructors and adds no behaviour.
class ZolDrwDimAgent : public ZolDrwDimAgentAdapter {
  ZOL_CLASS(ZolDrwDimAgent);

public:
  using ZolDrwDimAgentAdapter::ZolDrwDimAgentAdapter;
};
