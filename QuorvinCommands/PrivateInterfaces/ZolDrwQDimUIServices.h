#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolRep;
ZOL_FORWARD(ZolIDrwDimDimension, ZolIDrwPropTBManager, ZolIView);

/**
 * What the dimension commands remember of the user's choices, and how the properties toolbar follows them. Types are codes of
 * ZolDrwDimType, modes of ZolDrwDimMode; the supports are the one or two selections that the dimension measures.
 */
class ZolDrwQDimUIServices {
public:
  /** Changes the type to the one that the user prefers, where it is enabled: S_OK. S_FALSE when it is that one already. A
   * length on a circle is only proposed where it can follow the circle. */
  static HRESULT GetFavoriteDimType(const ZolString& repository, const ZolString& favouriteKey,
                                    const ZolListPtrZolAnnSelection& supports, const ZolRawCollint& enabled,
                                    int& type, bool canFollowCircle, bool& isPartial);
  static HRESULT SetFavoriteDimType(const ZolString& repository, const ZolString& favouriteKey,
                                    const ZolListPtrZolAnnSelection& supports, const ZolRawCollint& enabled,
                                    int type, bool isPartial);
  /** Whether only half of the dimension is drawn. */
  static bool HalfModeRequested(const ZolString& repository, const ZolListPtrZolAnnSelection& supports);
  static HRESULT StoreHalfMode(const ZolString& repository, const ZolListPtrZolAnnSelection& supports,
                               bool isHalf);

  /** Types of one family share their styles. */
  static bool IsSameStyleType(int a, int b);
  /** Offers the styles for the type; for ZolDrwDimNone those of all. */
  static HRESULT SetStyleType(const ZolIDrwPropTBManager_var& toolbar, int type, int mode);

  /** 1 hides the representation from the user, 0 shows it, also while he looks at what is hidden. */
  static HRESULT SetShowMode(ZolRep* rep, int mode);
  /** Null after a failed check. */
  static ZolIView_var GetViewFromDim(const ZolIDrwDimDimension_var& dimension);
};
