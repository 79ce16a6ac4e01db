#pragma once
#include "ZolDlgFrame.h"
#include "ZolParameterObject.h"

class ZolDlgSpinner;

/** Edits the number of one parameter, and follows it when it changes elsewhere. */
class ZolParameterFrame : public ZolDlgFrame {
  ZOL_CLASS(ZolParameterFrame);

public:
  ZolParameterFrame(ZolDialog* father, const ZolString& name, int flags, ZolParameterObject* parameter);
  int GetFlags() const { return _flags; }

private:
  void OnSpinnerChanged(ZolCommand* sender, ZolNotification* notification, void* data);
  void OnParameterChanged(const char* event, void* publisher, ZolNotification* notification, void* data,
                          int id);
  /** Spinners count in metres and radians, parameters in millimetres and degrees. */
  double GetSpinnerUnit() const;

  ZolVar<ZolParameterObject> _parameter;
  ZolDlgSpinner* _spinner;
  int _flags;
};
