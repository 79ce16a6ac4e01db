#pragma once
#include "ZolDlgNotify.h"

/** Message box on the main window. */
class ZolFrmNotify : public ZolDlgNotify {
  ZOL_CLASS(ZolFrmNotify);

public:
  using ZolDlgNotify::ZolDlgNotify;
};
