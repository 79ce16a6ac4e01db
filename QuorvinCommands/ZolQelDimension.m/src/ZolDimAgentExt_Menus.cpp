// The menus of the handles: what they offer. What the entries do is in ZolDimAgentExt_Choices.cpp.

#include "ZolAnnSelection.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimCreator.h"
#include "ZolDimHandleKind.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDlgSubMenu.h"
#include "ZolDrwDimServices.h"
#include "ZolIAnnPresentation.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwDimSystemPro.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQelDimSymbolCtxMenu.h"
#include "ZolViewerEvents.h"

// Builds the context menus of the handles. A symbol or the free end of a foreshortened line gets a
// menu object of its own, while Action_Manipulator_Context puts the menu of the dimension together
// from parts. It first fetches the present modes from the command, then calls one method for each
// group of entries; these test style and state themselves, and some report whether they added
// something, which decides on the separators. An entry carries a reaction and often a number that
// tells the reaction what was chosen.
typedef ZolDimAgentExt A;

// Such a handle cannot be dragged: apart from the common enter and leave reactions it just opens
// its menu.
const A::Answers A::OfSymbols = {.movement = Zol2DManipulator::Fixed,
                                 .reactions = {.context = &A::Action_Symbol_Context}};

namespace {

/** An entry is named by the key of its title. */
struct Entry {
  // Given to the reaction as its value, and the key FindEntry searches by.
  int code;
  const char* name;
  const char* icon = "";
};

// For looking up names. The order in the menu is that of the creator's list, not of this table.
constexpr Entry Types[] = {{ZolDrwDimDistance, "Distance"},
                           {ZolDrwDimDistanceOffset, "DistanceOffset"},
                           {ZolDrwDimLength, "Length"},
                           {ZolDrwDimLengthCurvilinear, "CurvilinearLength"},
                           {ZolDrwDimAngle, "Angle"},
                           {ZolDrwDimRadiusCenter, "RadiusCenter"},
                           {ZolDrwDimRadiusTangent, "RadiusTangent"},
                           {ZolDrwDimRadiusCylinder, "RadiusCylinder"},
                           {ZolDrwDimRadiusEdge, "RadiusEdge"},
                           {ZolDrwDimDiameterCenter, "DiameterCenter"},
                           {ZolDrwDimDiameterTangent, "DiameterTangent"},
                           {ZolDrwDimDiameterCylinder, "DiameterCylinder"},
                           {ZolDrwDimDiameterEdge, "DiameterEdge"},
                           {ZolDrwDimDiameterCone, "DiameterCone"},
                           {ZolDrwDimChamfer, "Chamfer"},
                           {ZolDrwDimLengthCircular, "CircularLength"},
                           {ZolDrwDimFillet, "Fillet"},
                           {ZolDrwDimMinimumDistance, "DistanceMin"}};

// The submenu shows the modes in this order.
constexpr Entry MeasureModes[] = {
    {ZolDrwDimMeasureProjected, "ProjectedDim", "I_Xqb_ProjectedDimension"},
    {ZolDrwDimMeasureOnElement, "ForceOnElement", "I_Xqb_DimRefElement"},
    {ZolDrwDimMeasureHorizontal, "ForceHorizontal", "I_Xqb_DimHorizontal"},
    {ZolDrwDimMeasureVertical, "ForceVertical", "I_Xqb_DimVertical"},
    {ZolDrwDimMeasureUserDirection, "ForceUserDefined", "I_Xqb_ForceDimensionAlongADirection"},
    {ZolDrwDimMeasureTrue, "TrueDim", "I_Xqb_TrueDimension"}};

// For looking up names; a representation missing here is left out of the menu.
constexpr Entry CurveRepresentations[] = {{ZolDrwDimRepOffset, "Offset"},
                                          {ZolDrwDimRepParallel, "Parallel"},
                                          {ZolDrwDimRepLinear, "Linear"},
                                          {ZolDrwDimRepLinearHorizontal, "LinearHorizontal"},
                                          {ZolDrwDimRepLinearVertical, "LinearVertical"},
                                          {ZolDrwDimRepIsometric, "Isometric"}};

// Gives null for an unknown code, otherwise a pointer into the table itself.
template <std::size_t N>
const Entry* FindEntry(const Entry (&entries)[N], int code)
{
  const Entry* const found = std::ranges::find(entries, code, &Entry::code);
  return found == std::end(entries) ? nullptr : found;
}

// Takes the array by reference, so a list in braces can be passed as well as a row of Sectors.
template <int N>
bool IsOneOf(int code, const int (&codes)[N])
{
  return std::ranges::count(codes, code) != 0;
}

ZolUnicodeString GetTitle(const ZolString& key) { return ZolMsgCatalog::BuildMessage("ZolDimAgent", key); }

// The name serves twice, as the name of the item and as the key of its title.
ZolDlgSubMenu* AddSubMenu(ZolDialog* menu, const char* name)
{
  auto* const subMenu = new ZolDlgSubMenu(menu, name);
  subMenu->SetTitle(GetTitle(name));
  return subMenu;
}

/** Between entries only. */
void AddLine(ZolDialog* menu, const char* name)
{
  if (menu->GetChildCount()) new ZolDlgSeparatorItem(menu, name);
}

/** The switch for all ways to measure lengths. */
bool OffersAllModes() { return ZolDrwDimServices::CheckVariableActivation("Zol_TDE_LA"); }

}  // namespace

// Null when the father is not a creator, so callers have to test it.
const ZolDimCreator* ZolDimAgentExt::GetCreator() const
{
  return dynamic_cast<const ZolDimCreator*>(GetFather());
}

// The value travels inside the data pointer. The reaction must turn the pointer back into a number
// and must not follow it.
void ZolDimAgentExt::AddChoice(ZolDialog* menu, const ZolString& name, const ZolString& icon, bool isChecked,
                               Reaction choose, int value)
{
  ZolAddRadioItem(menu, name, GetTitle(name), icon, isChecked, this, choose,
                  reinterpret_cast<void*>(std::intptr_t{value}));
}

void ZolDimAgentExt::Action_Symbol_Context(ZolCommand* handle, ZolNotification* event, void*)
{
  const auto* const click = dynamic_cast<ZolContext*>(event);
  ZOL_ENSURE_PTR(click);
  // The handle is certain to be found, because AddHandle records it before it connects this
  // reaction.
  const ZolDimensionSymbol symbol = {GetBaseDimension(), FindHandle(handle)->index, !HasCommand()};
  _symbolMenu = new ZolQelDimSymbolCtxMenu(this, click->GetContextualMenu(), symbol);
}

void ZolDimAgentExt::Action_Foreshortened_Context(ZolCommand*, ZolNotification* event, void*)
{
  const auto* const click = dynamic_cast<ZolContext*>(event);
  ZOL_ENSURE_PTR(click);
  // Shares _symbolMenu with the symbols, so that member holds whichever of the two menus was
  // opened last.
  _symbolMenu = new ZolQelDimForeshortenedCtxMenu(this, click->GetContextualMenu(), GetBaseDimension(),
                                                  !HasCommand(), GetFarEnd());
}

// ---- the dimension itself

void ZolDimAgentExt::Action_Manipulator_Context(ZolCommand* handle, ZolNotification* event, void* data)
{
  const ZolIDrwDimDimension_var dimension = GetElement();
  const auto* const click = dynamic_cast<ZolContext*>(event);
  ZolDialog* const menu = click ? click->GetContextualMenu() : nullptr;
  if (!dimension || !menu) return;
  // Read anew each time the menu opens, because the parts below depend on them, for example on the
  // representation of a curve when measure modes are offered.
  ReadFromCommand(_measuringMode, ZolDimAgentModifyMeasureModeNotif());
  ReadFromCommand(_curvilinearRep, ZolDimAgentModifyCurvilinearRepNotif());

  // Has to come first: it may read the type anew from the command, and the parts after it ask for
  // the type.
  CreateDimTypeSubMenuContent(menu);
  // Without the switch the representations stand directly in the menu, at this place. With it they
  // form a submenu, which is added further down.
  bool hasChoices = !OffersAllModes() && FillCurvLengthRepSubMenu(menu);
  CreateHalfDimSubMenuContent(menu);
  if (_type == ZolDrwDimAngle && _style & ChooseSector) {
    CreateAngleSectorSubMenuContent(AddSubMenu(menu, "ChangeAngleSector"));
    hasChoices = true;
  }
  AddItemsOfCentre(menu);
  if (DisplayMeasureModeSubMenu()) {
    FillMeasureModeSubMenu(
        AddSubMenu(menu, OffersAllModes() ? "ChangeMeasureMode" : "ChangeDimRepresentation"));
    hasChoices = true;
  }
  if (OffersAllModes()) {
    // The operator |= calls both methods in any case; with || the second one would be skipped once
    // there are choices.
    hasChoices |= AddComplementaryCurveLengthMenu(menu);
    hasChoices |= FillCurvLengthRepSubMenu(menu);
  }
  const bool hasAnchors = CreateExtLineAnchorSubMenu(menu);
  // The anchors have already drawn the line that the funnel entries would need, so these draw it
  // only if there are no anchors.
  const bool hasFunnel = AddFunnelItems(menu, !hasAnchors);
  if (_style & OrientValue) {
    if (hasChoices || hasAnchors || hasFunnel) AddLine(menu, "Separator1");
    ZolAddPushItem(menu, "ValueOrientationItem", GetTitle("ValueOrientationItem"), "", this,
                   &A::AdjustValueOrientation);
  }
  // Just S_FALSE brings the entry; S_OK and failures do not. The value is not asked about at all
  // without the style.
  if (_style & RestoreValue && SnapOnValuePosition(dimension, 0) == S_FALSE)
    ZolAddPushItem(menu, "RestoreValuePosition",
                   ZolMsgCatalog::BuildMessage("ZolDrwHeader", "ZolDrwHeader.DrwRestoreValuePosition.Title"),
                   "", this, &A::RestoreValuePosition);
  // Comes last and undoes the highlighting that entering the handle has started, with the same
  // event and data.
  if (HasCommand()) Action_Manipulator_EndPreactivate(handle, event, data);
}

void ZolDimAgentExt::CreateDimTypeSubMenuContent(ZolDialog* menu)
{
  // Without one of these styles nothing is added, not even the line, and the type is not read from
  // the command.
  if (!(_style & (ChooseType | ChooseRadiusType | ChooseLengthType))) return;
  ReadFromCommand(_type, ZolDimAgentModifyTypeNotif());
  ReadFromCommand(_isPartial, ZolDimAgentPartialCurveNotif());
  // There may be no answer, and the support then does not count as a line.
  auto* const support = static_cast<ZolAnnSelection*>(AskCommand(ZolDimFirstSupportNotif()));
  const bool isOfLine = support && support->Get2DType() == ZolAnn2DGeometry::Line;
  const ZolIAnnPresentation_var presentation = GetElement();
  ZolBaseUnknown_var shownIn3D;
  if (presentation) presentation->GetAnnotation(shownIn3D);
  // A part can be measured if no annotation in 3D stands behind the dimension and the style allows
  // it. Without the switch for all modes, true measuring rules it out as well.
  const bool canBePartial =
      !shownIn3D && _style & MeasurePart && (OffersAllModes() || _measuringMode != ZolDrwDimMeasureTrue);

  // Without a creator the list is empty and no types appear.
  const ZolRawCollint offered = GetCreator() ? GetCreator()->GiveEnabledTypeToCreate() : ZolRawCollint();
  for (const int type : offered) {
    // The two style bits narrow the creator's list; a type outside the permitted group is passed
    // over.
    if (_style & ChooseLengthType &&
        !IsOneOf(type, {ZolDrwDimDistance, ZolDrwDimDistanceOffset, ZolDrwDimLength,
                        ZolDrwDimLengthCurvilinear, ZolDrwDimLengthCircular, ZolDrwDimMinimumDistance}))
      continue;
    if (_style & ChooseRadiusType && !IsOneOf(type, {ZolDrwDimRadiusCenter, ZolDrwDimFillet})) continue;
    const Entry* const entry = FindEntry(Types, type);
    // A type that is not in the table still gets an entry, titled as a distance.
    const ZolString name = entry ? entry->name : "Distance";
    // The length of something other than a line is called "Overall" and has no partial variant.
    const bool isOverall = type == ZolDrwDimLength && !isOfLine;
    AddChoice(menu, isOverall ? "Overall" : name, "", type == _type, &A::SelectTypeDim, type);
    // The partial entry passes the same type and differs by its reaction. On a line,
    // ZolDrwDimLength gives "Length" and "PartialLength".
    if (canBePartial && !isOverall &&
        IsOneOf(type, {ZolDrwDimLength, ZolDrwDimLengthCurvilinear, ZolDrwDimLengthCircular}))
      AddChoice(menu, ZolString("Partial") + name, "", type == _type && _isPartial, &A::SelectPartialTypeDim,
                type);
  }
  AddLine(menu, "dimType");
}

void ZolDimAgentExt::CreateHalfDimSubMenuContent(ZolDialog* menu)
{
  const ZolIDrwDimDimension_var dimension = GetElement();
  // A cumulated dimension is not asked whether it can be halved. The entry is ticked if it is
  // halved already.
  if (_style & MakeHalf && !_isCumulated && CanBeHalfDim(dimension))
    ZolAddCheckItem(menu, "HalfDim", GetTitle("HalfDim"), dimension->GetHalfDimension() != 0, this,
                    &A::SelectHalfDim);
}

void ZolDimAgentExt::AddItemsOfCentre(ZolDialog* menu)
{
  const bool hasOneSymbol = IsCtrOneSymbolDim(GetElement());
  if (hasOneSymbol) {
    // Stays 0 if there is no dimension line, and the entry is then shown without a tick.
    int mode = 0;
    if (const ZolIDrwDimDimensionLine_var line = GetDimensionLine()) line->GetExtendToCenter(1, mode);
    ZolAddCheckItem(menu, "ExtendToCenterItem", GetTitle("ExtendToCenterItem"), mode == 1, this,
                    &A::ExtendToCenter);
  }
  // Offered whether or not one symbol is shown now, since this entry switches between the two; the
  // one above needs the single symbol.
  if (_type == ZolDrwDimDiameterCenter && _style & ShowOneSymbol)
    ZolAddCheckItem(menu, "DiameterOneSymbol", GetTitle("DiameterOneSymbol"), hasOneSymbol, this,
                    &A::DiameterOneSymbol);
}

// ---- angles

void ZolDimAgentExt::CreateAngleSectorSubMenuContent(ZolDialog* menu)
{
  const ZolIDrwDimDimension_var dimension = GetElement();
  double value = 0;
  dimension->GetAngleSector(_angleSector);
  dimension->GetMeasuredValue(value);
  // Sectors are numbered from 0 to 7. With another number the choices are not built, and the
  // submenu that the caller has already added stays empty.
  if (_angleSector < 0 || _angleSector > 7) return ActivateSafeMode();
  // The value is in radians, so 3.5 counts as more than half a turn and 3.0 does not.
  const bool isReflex = std::abs(value) > ZolPI;
  ZolString name = "Sector";
  for (int i = 0; i < 4; ++i) {
    // The names grow from pass to pass up to "Sector1234", and the titles in the catalogue go by
    // them. The icon takes the plain number: the second one, chosen and reflex, is
    // "S_DrwAngleSector2ComplChk".
    name = name + (i + 1);  // the second one is "Sector12"
    // A row of Sectors holds the sector numbers one entry stands for. The reaction gets the row, 0
    // to 3, and not the sector number itself.
    const bool isPresent = IsOneOf(_angleSector, Sectors[i]);
    // The mark is in the icon.
    AddChoice(menu, name,
              ZolString("S_DrwAngleSector") + (i + 1) + (isReflex ? "Compl" : "") + (isPresent ? "Chk" : ""),
              false, &A::SelectAngleSector, i);
  }
  AddLine(menu, "separator");
  ZolAddPushItem(menu, "pushCompl", GetTitle("ComplementarySector"),
                 ZolString("S_DrwAngleSector") + (isReflex ? "Complementary" : "Basic"), this,
                 &A::ComplementaryAngleSector);
}

// ---- lengths

std::optional<bool> ZolDimAgentExt::CanMeasure(int mode) const
{
  // The answer says whether the mode is refused, hence the negation. No answer is a third result,
  // and the two callers treat it differently: one as not measurable, the other as permitted.
  const auto* const refusal =
      static_cast<unsigned char*>(AskCommand(ZolDimAgentMeasureModeAvailabilityNotif(mode)));
  return refusal ? std::optional(!*refusal) : std::nullopt;
}

bool ZolDimAgentExt::DisplayMeasureModeSubMenu() const
{
  ZOL_CHECK_PTR(GetFather(), return false);
  if (!(_style & ChooseMeasureMode)) return false;
  // A submenu is worth having from two measurable modes on. A mode without an answer is not
  // counted.
  if (OffersAllModes())
    return std::ranges::count_if(MeasureModes,
                                 [this](const Entry& mode) { return CanMeasure(mode.code) == true; }) > 1;
  const bool isOnCurve = IsOneOf(_type, {ZolDrwDimLengthCurvilinear, ZolDrwDimLengthCircular});
  // Without the switch, a curve whose dimension line runs parallel or offset has no choice of
  // direction.
  return !isOnCurve || !IsOneOf(_curvilinearRep, {ZolDrwDimRepParallel, ZolDrwDimRepOffset});
}

void ZolDimAgentExt::FillMeasureModeSubMenu(ZolDialog* menu)
{
  for (const Entry& mode : MeasureModes) {
    if (mode.code == ZolDrwDimMeasureUserDirection && !(_style & ChooseUserDirection)) continue;
    AddChoice(menu, mode.name, mode.icon, mode.code == _measuringMode, &A::SelectMeasureMode, mode.code);
    // A refused mode stays visible but cannot be chosen. The item is fetched by name because
    // AddChoice does not return it.
    if (!CanMeasure(mode.code).value_or(true))
      menu->GetChildFromName(mode.name)->SetSensitivity(ZolDlgDisable);
  }
}

bool ZolDimAgentExt::AddComplementaryCurveLengthMenu(ZolDialog* menu)
{
  const ZolIDrwDimDimension_var dimension = GetBaseDimension();
  // Any success code will do, so S_FALSE also brings the entry.
  if (!dimension || FAILED(ZolDrwDimServices::IsInvertPartialDimPossible(dimension))) return false;
  ZolAddCheckItem(menu, "ComplementaryCurveLength", GetTitle("ComplementaryCurveLength"), false, this,
                  &A::SelectComplementaryCurveLength);
  return true;
}

bool ZolDimAgentExt::FillCurvLengthRepSubMenu(ZolDialog* menu)
{
  if (!IsOneOf(_type, {ZolDrwDimLengthCurvilinear, ZolDrwDimLengthCircular}) || !GetCreator()) return false;
  // Without the switch "Linear" stands for all directions.
  constexpr int Directed[] = {ZolDrwDimRepLinearHorizontal, ZolDrwDimRepLinearVertical};
  ZolRawCollint modes;
  GetCreator()->GetPossibleCurvLengthRep(modes);
  if (!OffersAllModes())
    for (const int hidden : {ZolDrwDimRepLinearHorizontal, ZolDrwDimRepLinearVertical, ZolDrwDimRepIsometric})
      modes.RemoveValue(hidden);
  // One representation is no choice. If the creator offers Linear, LinearHorizontal and Isometric,
  // only Linear remains without the switch and nothing is added.
  if (modes.Size() < 2) return false;
  // Created after the tests, so that no empty submenu is left behind.
  ZolDialog* const target = OffersAllModes() ? AddSubMenu(menu, "ChangeDimRepresentation") : menu;
  for (const int mode : modes) {
    const Entry* const entry = FindEntry(CurveRepresentations, mode);
    ZOL_CHECK_PTR(entry, continue);
    // With LinearVertical in use and the switch off, the tick is at "Linear".
    const bool isPresent = mode == _curvilinearRep || (!OffersAllModes() && mode == ZolDrwDimRepLinear &&
                                                       IsOneOf(_curvilinearRep, Directed));
    AddChoice(target, entry->name, "", isPresent, &A::SelectCurvLengthRep, mode);
  }
  return true;
}

// ---- extension lines

bool ZolDimAgentExt::CreateExtLineAnchorSubMenu(ZolDialog* menu)
{
  // The skeleton exists only if MakeHandles found a dimension.
  if (!(_style & ChooseAnchors) || !_skeleton) return false;
  std::vector<int> lines;
  for (const int i : {0, 1}) {
    ZolExtensionLineSkeleton* const line = _skeleton->GetExtensionLine(i);
    // The index is kept, not the position in the list, so a second line on its own is still
    // treated as the second.
    if (line && !line->GetAnchorPossibility().empty()) lines.push_back(i);
  }
  if (lines.empty()) return false;
  AddLine(menu, "Separator2");
  ZolDialog* const subMenu = AddSubMenu(menu, "ChangeExtLineAnchor");
  for (const int i : lines)
    CreateExtLineAnchorSubMenuContent(
        lines.size() == 1 ? subMenu : AddSubMenu(subMenu, i ? "ExtLineAnchor2" : "ExtLineAnchor1"), i);
  return true;
}

void ZolDimAgentExt::CreateExtLineAnchorSubMenuContent(ZolDialog* menu, int line)
{
  int number = 0;
  for (const AmbiguitySolving& anchor : _skeleton->GetExtensionLine(line)->GetAnchorPossibility()) {
    // Line and anchor in one number: the third anchor of the second line is (1 + 1) * 100 + 3 =
    // 203. This stays unambiguous up to 99 anchors on a line.
    const int code = (line + 1) * 100 + ++number;
    AddChoice(menu, ZolString(code), "", anchor.isAttached, &A::SelectExtLineAnchor, code);
    // Replaces the title that AddChoice looked up under the number, so 203 reads as the anchor
    // title followed by 3.
    ZolUnicodeString title = GetTitle("Anchor");
    menu->GetChildFromName(ZolString(code))->SetTitle(title + " " + ZolString(number));
  }
}

bool ZolDimAgentExt::AddFunnelItems(ZolDialog* menu, bool afterLine)
{
  const ZolIDrwDimExtensionLineLinear_var line = GetExtensionLine();
  if (!(_style & ChangeFunnel) || !line || !_skeleton || !_skeleton->IsFunnelShapeAllowed()) return false;
  ZolIDrwDimSystem_var system;
  ZolDrwDimServices::DimensionInASystem(GetElement(), system);
  const ZolIDrwDimSystemPro_var maker = system;
  int makesFunnels = 0;
  // A system that makes funnels by itself leaves nothing to choose. If there is no system, or it
  // cannot tell, the entries are offered.
  if (maker && SUCCEEDED(maker->HasAutoFunnel(makesFunnels)) && makesFunnels) return false;

  if (afterLine) AddLine(menu, "Separator2");
  const auto add = [&](const char* name, Reaction reaction) {
    ZolAddPushItem(menu, name, GetTitle(name), "", this, reaction);
  };
  // Creating and modifying share one reaction; only the title depends on whether there is a
  // funnel.
  add(line->HasFunnel() ? "ModifyFunnelItem" : "CreateFunnelItem", &A::ModifyFunnel);
  if (line->HasFunnel()) add("RemoveFunnelItem", &A::DeleteFunnel);
  return true;
}
