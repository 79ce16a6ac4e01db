/*
 * Remembers what the user chose for dimensions and applies it: the preferred type for a selection,
 * half mode, and the styles set on the toolbar. Reading and storing build their keys with the same
 * helpers from the supports, so a choice is found again for a selection of the same sort. Two
 * further services choose between the shown and the hidden space and find the view of a dimension.
 */
#include "ZolDrwQDimUIServices.h"

#include <algorithm>
#include <cstring>

#include "ZolAnnSelection.h"
#include "ZolDimensionGeometry.h"
#include "ZolDimensionParts.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIHideShow.h"
#include "ZolIPathObject.h"
#include "ZolIView.h"
#include "ZolRep.h"
#include "ZolSettingRepository.h"

// ---- the type that the user prefers

static ZolString GetFavouriteKey(const ZolString& prefix, const ZolListPtrZolAnnSelection& supports)
{
  // One selected element and several have separate preferences.
  return prefix + (supports.Size() > 1 ? "DimFavoriteTypeFor2Sel" : "DimFavoriteType");
}

static bool AreCrossingLines(const ZolListPtrZolAnnSelection& supports)
{
  ZolMathPoint2D start[2], end[2];
  // The list counts from 1. Parallel lines do not qualify, as they form no angle.
  return supports.Size() > 1 && SUCCEEDED(supports[1]->Get2DGeometry()->GetLine(start[0], end[0])) &&
         SUCCEEDED(supports[2]->Get2DGeometry()->GetLine(start[1], end[1])) &&
         !(end[0] - start[0]).IsParallel(end[1] - start[1]);
}

HRESULT ZolDrwQDimUIServices::GetFavoriteDimType(const ZolString& repository, const ZolString& favouriteKey,
                                                 const ZolListPtrZolAnnSelection& supports,
                                                 const ZolRawCollint& enabled, int& type,
                                                 bool canFollowCircle, bool& isPartial)
{
  const auto* const settings = ZolSettingRepository::GetRepository(repository);
  if (!supports.Size() || !settings) return E_INVALIDARG;
  const auto read = [settings](const ZolString& key, int value) {
    settings->ReadAttr(key, &value);
    return value;
  };
  const auto isEnabled = [&enabled](int asked) { return enabled.Locate(asked) != 0; };

  int favourite = read(GetFavouriteKey(favouriteKey, supports), -1);
  // A preference that is not enabled for this selection gives way to the type the caller came
  // with.
  if (!isEnabled(favourite)) favourite = type;
  // Two lines that cross get an angle, if that is enabled, unless the choice so far is a distance.
  if (favourite != ZolDrwDimDistance && isEnabled(ZolDrwDimAngle) && AreCrossingLines(supports))
    favourite = ZolDrwDimAngle;

  const int shape = supports[1]->Get2DType();
  const bool isLength = (favourite == ZolDrwDimLength && isEnabled(favourite)) ||
                        (favourite == ZolDrwDimLengthCircular && canFollowCircle);
  // A single circle follows the stored choice between radius and diameter instead of the
  // favourite, except for lengths and fillets.
  if (supports.Size() == 1 && shape == ZolAnn2DGeometry::Circle && !isLength &&
      favourite != ZolDrwDimFillet) {
    favourite = read("DimRadiusOnCircle", 0) ? ZolDrwDimRadiusCenter : ZolDrwDimDiameterCenter;
    // Relies on the tangent type following its centre type directly in the enumeration, for radius
    // and diameter alike.
    const int tangent = favourite + 1;
    if (!isEnabled(favourite) && isEnabled(tangent)) favourite = tangent;
  }
  // For other types isPartial keeps the caller's value. It may change even when the method goes on
  // to return S_FALSE.
  if ((favourite == ZolDrwDimLength && shape == ZolAnn2DGeometry::Line) ||
      favourite == ZolDrwDimLengthCurvilinear || favourite == ZolDrwDimLengthCircular)
    isPartial = read("DimPartialCurve", 0);

  // The caller's type is replaced only by an enabled type that differs from it, which S_OK
  // reports.
  if (favourite == type || !isEnabled(favourite)) return S_FALSE;
  type = favourite;
  return S_OK;
}

HRESULT ZolDrwQDimUIServices::SetFavoriteDimType(const ZolString& repository, const ZolString& favouriteKey,
                                                 const ZolListPtrZolAnnSelection& supports,
                                                 const ZolRawCollint& enabled, int type, bool isPartial)
{
  // With no types to choose from there is no choice to remember, and this is not an error.
  if (!enabled.Size()) return S_OK;
  auto* const settings = ZolSettingRepository::GetRepository(repository);
  if (!supports.Size() || !settings) return E_INVALIDARG;
  const auto write = [settings](const ZolString& key, int value) { settings->WriteAttr(key, &value); };
  write("DimPartialCurve", isPartial);
  const bool isRadius = type == ZolDrwDimRadiusCenter || type == ZolDrwDimRadiusTangent;
  const bool isDiameter = type == ZolDrwDimDiameterCenter || type == ZolDrwDimDiameterTangent;
  // Kept apart from the favourite, since GetFavoriteDimType reads it for a single circle. Other
  // types leave it as it was.
  if (isRadius || isDiameter) write("DimRadiusOnCircle", isRadius);
  write(GetFavouriteKey(favouriteKey, supports), type);
  settings->SaveRepository();
  return S_OK;
}

// ---- half dimensions

static bool IsAxisLine(const ZolAnnSelection& support)
{
  ZolBaseUnknown_var geometry;
  support.GetGeometry(geometry);
  // Starts with the geometry itself, which serves for supports that are not paths.
  ZolListValZolBaseUnknown_var objects{geometry};
  if (const ZolIPathObject_var path = geometry) path->GetObjects(objects);
  return std::ranges::any_of(objects,
                             [](const auto& object) { return ZolIDrwAxisLine_var(object) != nullptr; });
}

/** Those measured from an axis line are remembered apart. */
static ZolString GetHalfKey(const ZolListPtrZolAnnSelection& supports)
{
  // True when exactly one of the first two supports is an axis line; two axis lines use the
  // ordinary key.
  const bool isFromAxis = supports.Size() > 1 && IsAxisLine(*supports[1]) != IsAxisLine(*supports[2]);
  return isFromAxis ? "CreateHalfDimFromAxis" : "CreateHalfDim";
}

bool ZolDrwQDimUIServices::HalfModeRequested(const ZolString& repository,
                                             const ZolListPtrZolAnnSelection& supports)
{
  const auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(repository);
  ZOL_CHECK_PTR(preferences, return false);
  // Stays 0, and half mode off, if the read supplies nothing.
  int isHalf = 0;
  preferences->ReadPreference(GetHalfKey(supports), &isHalf);
  return isHalf;
}

HRESULT ZolDrwQDimUIServices::StoreHalfMode(const ZolString& repository,
                                            const ZolListPtrZolAnnSelection& supports, bool isHalf)
{
  auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(repository);
  ZOL_CHECK_PTR(preferences, return E_UNEXPECTED);
  const int value = isHalf;
  ZOL_CHECK_TRUE(preferences->WritePreference(GetHalfKey(supports), &value) == 1, return E_UNEXPECTED);
  preferences->SaveRepository();
  return S_OK;
}

// ---- styles

/** The name of the styles that a type shares with its family. */
static const char* GetStyleOf(int type)
{
  if (ZolIsAngleType(type)) return "AngleDimension";
  if (ZolIsRadiusType(type)) return "RadiusDimension";
  if (type >= ZolDrwDimDiameterCenter && type <= ZolDrwDimDiameterEdge) return "DiameterDimension";
  return type == ZolDrwDimChamfer ? "ChamferDimension" : "DistanceLengthDimension";
}

bool ZolDrwQDimUIServices::IsSameStyleType(int a, int b)
{
  // Compares the text, as equal literals need not share an address.
  return !std::strcmp(GetStyleOf(a), GetStyleOf(b));
}

HRESULT ZolDrwQDimUIServices::SetStyleType(const ZolIDrwPropTBManager_var& toolbar, int type, int mode)
{
  ZolListValZolUnicodeString styles;
  // The styles of systems come first in the list, before those of the type itself.
  if (mode == ZolDrwDimModeCumulated || mode == ZolDrwDimModeChained || mode == ZolDrwDimModeStacked)
    styles.Append("DimensionsSystem");
  styles.Append(GetStyleOf(type));
  // With no type yet, the other families are added to the one from GetStyleOf.
  if (type == ZolDrwDimNone)
    styles.Append({"AngleDimension", "RadiusDimension", "DiameterDimension", "CoordinateDimension"});
  // Without a toolbar the call does nothing and still succeeds.
  if (toolbar) toolbar->SetStyleTypes(styles, "", 1);
  return S_OK;
}

// ---- where a dimension is seen

HRESULT ZolDrwQDimUIServices::SetShowMode(ZolRep* rep, int mode)
{
  const ZolIHideShow_var space = ZolFrmEditor::GetCurrentEditor();
  if (!rep || !space) return E_FAIL;
  // The mode is expected to be 0 or 1 and is flipped while the editor's state is 0: 1 then becomes
  // 0.
  rep->SetShowMode(space->GetHideShowState() ? mode : 1 - mode);
  return S_OK;
}

ZolIView_var ZolDrwQDimUIServices::GetViewFromDim(const ZolIDrwDimDimension_var& dimension)
{
  // The caller gets an empty handle and must test it, as SnapDimensionOnGrid and SnapValuePosition
  // do.
  if (!dimension) {
    ZolCheckFailed("", "Entry pointer not valid");
    return {};
  }
  const ZolIView_var view = ZolGetView(dimension);
  ZOL_CHECK_HANDLER(view);
  return view;
}
