/*
 * Makes a check box out of the button by setting check mode 1 in both constructors, so that either
 * way of creating one gives the same behaviour. The crop policy is merely stored here.
 */
#pragma once
#include "ZolVidCtlButton.h"

/** A button that is ticked or not. */
class ZolVidCtlCheckBox : public ZolVidCtlButton {
  ZOL_CLASS(ZolVidCtlCheckBox);

public:
  ZolVidCtlCheckBox(ZolCommand* father, const ZolString& name) : ZolVidCtlButton(father, name)
  {
    SetCheckMode(1);
  }
  ZolVidCtlCheckBox() { SetCheckMode(1); }
  static ZolVidCtlCheckBox* CreateCheckBox(ZolCommand* father, const ZolString& name);

  void SetCropPolicy(int policy) { _cropPolicy = policy; }
  int GetCropPolicy() const { return _cropPolicy; }

private:
  int _cropPolicy = 0;
};
