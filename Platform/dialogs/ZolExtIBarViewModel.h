#pragma once
#include "ZolBaseUnknown.h"

/** Where a bar stands: anchored at a point of the sheet, shifted by an offset. */
class ZolExtIBarViewModel : public ZolBaseUnknown {
  ZOL_CLASS(ZolExtIBarViewModel);

public:
  void SetBarAnchorPoint(float x, float y, float z);
  void GetBarAnchorPoint(float& x, float& y, float& z) const;
  void SetBarConnectionPoint(float x, float y);
  void GetBarConnectionPoint(float& x, float& y) const;

  /** Has the bar redrawn. */
  HRESULT Update();
  int GetUpdateCount() const { return _updates; }

private:
  float _anchor[3] = {};
  float _connection[2] = {};
  int _updates = 0;
};
