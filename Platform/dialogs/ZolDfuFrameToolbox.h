#pragma once
#include "ZolTypes.h"
#include "ZolVrnScale.h"

class ZolDlgSpinner;

/** Units of classic dialogs. Spinners with a unit hold metres and radians. */
class ZolDfuFrameToolbox {
public:
  enum Unit { Millimetre = 0, Inch = 1, Degree = 10, Radian = 11, Grad = 12 };

  /** An unknown unit leaves the value. */
  static double ConvertMKSToUnit(int unit, double value);
  static double ConvertUnitToMKS(int unit, double value);

  /** The user's units; millimetres and degrees at first. */
  static int GetLengthUnit(ZolVrnScale scale, int flag);
  static int GetAngleUnit();
  static void SetLengthUnit(int unit);
  static void SetAngleUnit(int unit);

  /** The spinner holds metres or radians from now on and shows the user's unit. */
  static void SetLengthUnitToDlgControl(ZolDlgSpinner* spinner, ZolVrnScale scale, int, int, int);
  static void SetAngleUnitToDlgControl(ZolDlgSpinner* spinner, int, int);

  /** In millimetres. */
  static HRESULT SetLengthMinMaxStep(ZolDlgSpinner* spinner, ZolVrnScale scale, int, double min, double max,
                                     double step, int);
  /** In degrees. */
  static HRESULT SetAngleMinMaxStep(ZolDlgSpinner* spinner, double min, double max, double step);
};
