/*
 * Defines a separator widget that adds nothing to ZolDialog but a class of its own.
 */
#pragma once
#include "ZolDialog.h"

/** Line between widgets. */
class ZolDlgSeparator : public ZolDialog {
  ZOL_CLASS(ZolDlgSeparator);

public:
  using ZolDialog::ZolDialog;
};
