#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolI2DDetail, ZolI2DDitto, ZolIDscTransfoCommands, ZolISketch);

/** What commands that place and transform components ask of a ditto, and of the detail from which one is made. */
class ZolIDscTransfoCommands : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDscTransfoCommands);

public:
  virtual int GetCommandMask() = 0;
  /** Of the origin, in the view. */
  virtual HRESULT GetPosition(double& x, double& y) = 0;
  virtual int GetSecondCommandMask() = 0;
  /** In radians, from 0 to less than a full turn; of a mirrored ditto after its x axis is turned back. */
  virtual HRESULT GetAngle(double& angle) = 0;
  virtual HRESULT GetScale(double& scale) = 0;
  /** 0 when it is mirrored, else 1. */
  virtual HRESULT GetOrientation() = 0;
  /** 0 when it is mirrored and turned by more than a half turn, else 1. */
  virtual HRESULT GetMirrorKind() = 0;
  /** A new ditto of the same detail, in the same place when this is a ditto. */
  virtual HRESULT CreateInstance(const ZolISketch_var& sketch, ZolI2DDitto_var& ditto) = 0;
  /** Puts geometry in the place of the ditto, and lists it. */
  virtual HRESULT Explode(ZolListValZolBaseUnknown_var& geometry) = 0;
  /** 1 when the candidate shows the own detail, at any depth, else 0. */
  virtual HRESULT CheckCycle(const ZolI2DDetail_var* candidate) = 0;
  virtual HRESULT NotifyPositionChange() = 0;
};
