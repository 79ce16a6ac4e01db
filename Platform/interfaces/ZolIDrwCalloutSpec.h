#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath3D.h"

ZOL_FORWARD(ZolIDrwCalloutSpec);

/** By what a callout cuts or looks: its class is told by the type. */
class ZolCalloutDefinition {
public:
  virtual ~ZolCalloutDefinition() = default;
  virtual int GetType() const = 0;
};

/** One plane without bounds. */
class InfinitePlaneCalloutDefinition : public ZolCalloutDefinition {
public:
  static constexpr int Type = 1;
  int GetType() const override { return Type; }
};

/** Several planes, across the one in which their profile is drawn. */
class MultiPlaneCalloutDefinition : public ZolCalloutDefinition {
public:
  static constexpr int Type = 2;
  explicit MultiPlaneCalloutDefinition(const ZolMathPlane& plane) : _plane(plane) {}
  int GetType() const override { return Type; }
  const ZolMathPlane& GetPlane() const { return _plane; }

private:
  ZolMathPlane _plane;
};

/** What a callout stands for. */
class ZolIDrwCalloutSpec : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwCalloutSpec);

public:
  /** A new object, which the caller deletes; null without one. */
  virtual ZolCalloutDefinition* GetDefinition() = 0;
};

template <class T>
struct TieZolIDrwCalloutSpec : ZolTie<ZolIDrwCalloutSpec, T> {
  using ZolTie<ZolIDrwCalloutSpec, T>::ZolTie;
  ZolCalloutDefinition* GetDefinition() override { return this->Target()->GetDefinition(); }
};
