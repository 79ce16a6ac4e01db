#pragma once
#include "ZolDlgDocument.h"

/** Keyboard switches of a document, all on at first. Without a document they read 0. */
class ZolDlgDocumentProtected {
public:
  /** The accelerator of the Delete key. */
  static int IsDelAccelActive(const ZolDlgDocument* document) { return document ? document->_delAccel : 0; }
  static void SetDelAccelActive(ZolDlgDocument* document, int on)
  {
    if (document) document->_delAccel = on;
  }
  /** Accelerators of a single character. */
  static int IsMonoCharAccelActive(const ZolDlgDocument* document)
  {
    return document ? document->_monoCharAccel : 0;
  }
  static void SetMonoCharAccelActive(ZolDlgDocument* document, int on)
  {
    if (document) document->_monoCharAccel = on;
  }
  static int IsFocusTheftActive(const ZolDlgDocument* document)
  {
    return document ? document->_focusTheft : 0;
  }
  static void SetFocusTheftActive(ZolDlgDocument* document, int on)
  {
    if (document) document->_focusTheft = on;
  }
};
