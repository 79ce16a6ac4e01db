#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftViewMakeUp, ZolIView);

/** Deletion of model objects, and ways from an element to what holds it. */
class ZolDftModelToolbox {
public:
  /** Deletes a feature with its children and empties the links to it. S_FALSE for one that is deleted already. */
  static HRESULT DeleteSpec(const ZolBaseUnknown_var& object);

  /** The make-up of a view. E_FAIL and null for main and background views. */
  static HRESULT FindMakeup(const ZolBaseUnknown_var& view, const IID& iid, void** makeUp);
  static HRESULT FindMakeup(const ZolBaseUnknown_var& view, ZolIDftViewMakeUp_var& makeUp);

  /** The drawing that holds an element, when it offers the interface. */
  static HRESULT FindDrawing(const ZolBaseUnknown_var& element, const IID& iid, void** drawing);
};

HRESULT ZolFindViewMakeUp(const ZolIView_var& view, ZolIDftViewMakeUp_var& makeUp);

class ZolDftGenerativeModelToolbox {
public:
  /** Marks a make-up as placed by drafting, so that a later update of the view keeps its place. */
  static HRESULT SetDrwAlgoPosOnMakeUp(const ZolIDftViewMakeUp_var& makeUp, int on);
};
