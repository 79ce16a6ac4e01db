// What a drawing editor's settings are until an administrator or the user changes them.
#include "ZolSettingRepository.h"

namespace {

/** Offered or demanded. */
constexpr const char* On[] = {"DrwTextOnAttachmentPtsOnly",
                              "DrwButtonReset",
                              "SnapToPaperGridSetting",
                              "ZolDrwResizeTableEdition",
                              "DimForce2D",
                              "DimSketch",
                              "PreventTrueDimension",
                              "ChangePrimaryViewPlaneSetting",
                              "ResizeViewBoxOn3DSetting",
                              "PreventViewUpgrade",
                              "PreventRootUpgrade",
                              "PreventViewGeomUpgrade",
                              "CopyFirstSheetBckg",
                              "ZolDrwAFAskForDelSupport",
                              "ZolDrwPreventTableAutoSplit"};

// These are stored as 0 and not left out: for an absent key a reader's variable stays as it was,
// so ZolReadSetting would answer with the default of its caller.
constexpr const char* Off[] = {"DrwStyleCreation",
                               "DrwGDTRigidPosLink",
                               "DrwTableRigidPosLink",
                               "DrwTextRigidPosLink",
                               "DisableAnnotLockEditionPropAccess",
                               "RotSnapAuto",
                               "SnapOnDirectionSetting",
                               "DrwTextSnappingOn",
                               "DrwTextLeadSnappingOn",
                               "DrwGDTSnappingOn",
                               "DimCircle",
                               "DimLinePosRelative",
                               "DimDrivingAuto",
                               "DimLineUpEnds",
                               "DrwLineUpStackVal",
                               "DrwLineUpCumulVal",
                               "DrwLineUpAutoFunnel",
                               "ZolDrwAssocDimOnApproximate",
                               "DimAlongDirMode",
                               "DrwIntersDetect",
                               "DimRadiusOnCircle",
                               "DimPartialCurve",
                               "DimChamferFormat",
                               "DimChamferRep",
                               "DimThreadOrient",
                               "ZolDrwAFOptimizationMode",
                               "DrwLockBackgroundView",
                               "DrwDittoInvViewScale",
                               "ZolDrwPreventDittoDrag",
                               "ZolDrwPreventDittoScale",
                               "CstCreation",
                               "TileWindow",
                               "ShowWarningSelectionOutAssembly",
                               "ShowWarningSelectionOutFavoriteContext"};

/** Handles of annotations and dimensions, shown while an element is modified and while it is created. */
constexpr const char* Handles[] = {"ManipRotateAnnot",
                                   "ManipMoveValueAnnot",
                                   "ManipMoveLeaderAnchor",
                                   "ManipTranslationLeader",
                                   "ManipMoveLeader",
                                   "ManipMovableDatum",
                                   "ManipResizeAnnot",
                                   "ManipTranslationAnnot",
                                   "ORun",
                                   "Blanking",
                                   "Before",
                                   "After",
                                   "MoveValue",
                                   "MoveDimLine",
                                   "Move2dPart",
                                   "MoveLeader",
                                   "ChangeSymbol"};

// The member type double picks the double overload of Ship. A key stored so can only be read into
// a double; an int variable gets -1 and stays as it was.
constexpr struct {
  const char* key;
  double value;
} Reals[] = {{"DimLinePosValue", 5.0},
             {"DimAlongDirAng", 0.0},
             {"ManipRefSize", 2.0},
             {"PaperGridSpacingSetting", 1.0},
             {"RotSnapAngle", 15.0}};

/** Layout of a legend table, lengths in metres. Each is applied only when its companion "…NoOverload" is 0. */
constexpr struct {
  // Only the end of the key: "ImageWidth" is shipped as "DrwLegendTableImageWidth", with
  // "DrwLegendTableImageWidthNoOverload" as its companion.
  const char* key;
  double metres;
} LegendLengths[] = {{"ImageWidth", 0.02},         {"LegendWidth", 0.06}, {"CountPerViewWidth", 0.02},
                     {"TotalCountWidth", 0.02},    {"TitleHeight", 0.01}, {"HeadersHeight", 0.01},
                     {"ReportedItemsHeight", 0.01}};
constexpr const char* LegendAlignments[] = {"TitleAlignment", "ImageAlignment", "LegendAlignment",
                                            "CountPerViewAlignment", "TotalCountAlignment"};

// Companions start at 1, so none of these layout values takes effect until somebody sets the
// companion to 0. A value added here needs its companion too, under exactly the same key with the
// ending.
int ShipLegendLayout()
{
  // A ZolString and not a literal, because + between two character pointers does not compile.
  const ZolString table = "DrwLegendTable";
  const auto shipCompanion = [&table](const char* key) {
    ZolRepositories::Ship(table + key + "NoOverload", 1);
  };
  for (const auto& [key, metres] : LegendLengths) {
    ZolRepositories::Ship(table + key, metres);
    shipCompanion(key);
  }
  for (const char* key : LegendAlignments) {
    // The suffix u picks the unsigned int overload. An int variable can still read the value, but
    // GetShippedChoices, which lists values of type int, does not name it.
    ZolRepositories::Ship(table + key, 1u);
    shipCompanion(key);
  }
  // The literal 0 stores an int, unlike the lengths above, so this key is read with an int
  // variable and counts among the shipped choices.
  ZolRepositories::Ship(table + "ImageHeight", 0);
  shipCompanion("ImageHeight");
  return 1;
}

// The C++ type of each value selects the overload of Ship and with it the type under which the key
// can be read later. Calls without a list of repositories reach the three drawing editors. The
// result serves only to initialize s_shipped.
int ShipSettings()
{
  for (const char* key : On) ZolRepositories::Ship(key, 1);
  for (const char* key : Off) ZolRepositories::Ship(key, 0);
  // Each handle gives two keys: "Blanking" becomes "BlankingMod" and "BlankingCre", so 17 handles
  // make 34 switches.
  for (const char* handle : Handles)
    for (const char* occasion : {"Mod", "Cre"}) ZolRepositories::Ship(ZolString(handle) + occasion, 1);
  for (const auto& [key, value] : Reals) ZolRepositories::Ship(key, value);
  // The value 2 keeps this key and the next out of On and Off, whose loops ship 1 and 0.
  ZolRepositories::Ship("CoordDimType2D3D", 2);
  ZolRepositories::Ship("SelectionOnCurrentAssembly", 2);
  // The list given here replaces the default one, so this key reaches the assembly repository and
  // none of the drawing editors.
  ZolRepositories::Ship("autoSwitchMode", 1, {"Assembly"});
  return ShipLegendLayout();
}

// Nothing reads this constant, but its initialization is what runs ShipSettings; without it no
// value of this file is shipped. The order against static objects of other files is not fixed, so
// their constructors cannot count on these settings.
const int s_shipped = ShipSettings();

}  // namespace
