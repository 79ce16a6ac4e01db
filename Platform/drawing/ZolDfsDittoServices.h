#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolIUnknownList;
ZOL_FORWARD(ZolI2DDetail, ZolISheet, ZolISketch);

/** What users do with dittos and their details. Nothing is changed on failure. */
class ZolDfsDittoServices {
public:
  /** The ditto shows another detail in the same place. Fails when a detail would come to hold itself. */
  static HRESULT ReplaceDetail(const ZolBaseUnknown_var& ditto, const ZolBaseUnknown_var& detail,
                               unsigned char, unsigned char, unsigned char, unsigned char);
  /** S_OK when its detail stands on no sheet yet, S_FALSE when it does. */
  static HRESULT IsDittoExposable(const ZolBaseUnknown_var& ditto);
  /** Puts the detail on a detail sheet, which becomes current, and gives its view. */
  static HRESULT Exposes(const ZolBaseUnknown_var& detail, const IID& iid, void** view,
                         const ZolISheet_var& target);
  /** Copies what the ditto shows into its view. The ditto stays. */
  static HRESULT Explode(const ZolBaseUnknown_var& ditto, int, ZolIUnknownList* objects);
  static HRESULT CreateDitto(const ZolISketch_var& sketch, const ZolBaseUnknown_var& detail,
                             ZolBaseUnknown_var& ditto);
  /** The texts that the ditto has for itself. */
  static HRESULT GetTrueDittoChildrenList(const ZolBaseUnknown_var& ditto,
                                          ZolListValZolBaseUnknown_var& children);
  static HRESULT IsModifiable(const ZolBaseUnknown_var& text, unsigned char& modifiable);
};

class ZolQeiDittoServices {
public:
  static HRESULT IsDittoExposable(const ZolBaseUnknown_var& ditto)
  {
    return ZolDfsDittoServices::IsDittoExposable(ditto);
  }
};

/** All instances of a detail in its document. */
HRESULT ZolGetDittosFromDetail(const ZolI2DDetail_var& detail, ZolListValZolBaseUnknown_var& dittos);
/** Cycle is 1 when the candidate is the own detail or shows it, at any depth. */
HRESULT ZolCheckForDetailCycle(const ZolI2DDetail_var& candidate, const ZolI2DDetail_var& own, int& cycle);
