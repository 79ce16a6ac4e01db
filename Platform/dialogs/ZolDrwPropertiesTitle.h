#pragma once
#include "ZolDialog.h"

/** Title bar of a section. */
class ZolDrwPropertiesTitle : public ZolDialog {
  ZOL_CLASS(ZolDrwPropertiesTitle);

public:
  using ZolDialog::ZolDialog;
};
