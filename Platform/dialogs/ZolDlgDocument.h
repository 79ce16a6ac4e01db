#pragma once
#include "ZolDlgWindow.h"

class ZolDlgDocumentProtected;

/** The application document and the main window. They are there from the start, so they are shown. */
class ZolDlgDocument : public ZolDlgWindow {
  ZOL_CLASS(ZolDlgDocument);

public:
  ZolDlgDocument(ZolDialog* parent, const ZolString& name, uint64_t style = 0);

private:
  friend class ZolDlgDocumentProtected;

  int _delAccel = 1;
  int _monoCharAccel = 1;
  int _focusTheft = 1;
};
