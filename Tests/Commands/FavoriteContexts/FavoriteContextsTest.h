#pragma once
#include "ViewTest.h"
#include "ZolIDftFavoriteContextPrivate.h"
#include "ZolIPLMComponent.h"
#include "ZolPartElement.h"
#include "ZolPlmComponent.h"

/** A car with two wheels. The wheel is a 3D part, with the shape "Rim" as its representation. */
class FavoriteContextsTest : public ViewTest {
protected:
  FavoriteContextsTest();

  /** Of one wheel in the car: the path of its representation there. */
  ZolPathElement GetRimInCar(int wheel = 1) const;
  PLMIOmbVirtualObjectDescriptor_var Describe(const ZolPathElement& path) const;
  /** "Car, 1st occurrence" and so on: what the favorite context of the rim is. */
  std::string ReadContext() const;

  const ZolVar<ZolPartElement> solid = ZolTake(new ZolPartElement("Part", {"ZolIPrtPart"}));
  const ZolVar<ZolPlmComponent> car = ZolPlmComponent::NewProduct("Car"),
                                wheel = ZolPlmComponent::NewProduct("Wheel"),
                                rim = ZolPlmComponent::NewRepresentation("Rim", solid),
                                red = ZolPlmComponent::NewProduct("Red", "PLMWspPVS"),
                                blue = ZolPlmComponent::NewProduct("Blue", "PLMWspPVS");
  ZolVar<ZolPlmComponent> opened;  // the root occurrence of the car
  const ZolIDftFavoriteContextPrivate_var context = solid;
};
