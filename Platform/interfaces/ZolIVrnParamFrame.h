#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

class ZolDialog;
class ZolDlgFrame;
ZOL_FORWARD(ZolISpecObject, ZolIVrnParamFrame);

/** What a parameter's editor offers besides the value. They are kept, and differ in nothing here. */
enum ZolVrnEditorFlags : int {
  ZolVrnWithSpinner = 0x1,
  ZolVrnNoRename = 0x2,
  ZolVrnNoMeasure = 0x4,
  ZolVrnNoLabel = 0x8,
  ZolVrnNoJournaling = 0x10,
  ZolVrnNoTolerance = 0x20,
  ZolVrnNoCxtMenu = 0x40,
  ZolVrnNoFormula = 0x80,
};

/** Parameters that can be edited in a panel. */
class ZolIVrnParamFrame : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIVrnParamFrame);

public:
  /** A frame with a spinner that shows the value and sets it when the user changes it. The flags are those
   * of ZolVrnEditorFlags; the publisher may be null. The frame belongs to its father. */
  virtual ZolDlgFrame* CreateEditor(ZolDialog* father, const ZolString& name, int flags,
                                    ZolISpecObject* publisher) = 0;
};

template <class T>
struct TieZolIVrnParamFrame : ZolTie<ZolIVrnParamFrame, T> {
  using ZolTie<ZolIVrnParamFrame, T>::ZolTie;
  ZolDlgFrame* CreateEditor(ZolDialog* father, const ZolString& name, int flags,
                            ZolISpecObject* publisher) override
  {
    return this->Target()->CreateEditor(father, name, flags, publisher);
  }
};
