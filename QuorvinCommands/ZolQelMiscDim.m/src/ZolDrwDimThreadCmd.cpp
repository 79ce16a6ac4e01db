/*
 * Dimensions threads in a view, picked as threads, as generated edges or as two lines. The first
 * state takes a thread, a first line, a place or another orientation; a first line leads to a
 * second state that waits for its partner. The filters refuse what cannot be measured before an
 * action sees it. Action_CreateThreadDims then takes one of three ways, which share CreateDim to
 * make a dimension and PlaceBeside to set it clear of the thread. A place given by the user is
 * kept on the sheet and converted for each view.
 */
#include "ZolDrwDimThreadCmd.h"

#include <iterator>

#include "DimFace.h"
#include "IDMLine2D.h"
#include "Zol2DPointIndication.h"
#include "ZolAgentSet.h"
#include "ZolAnnSelection.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDimensionParts.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimServices.h"
#include "ZolDrwQDimUIServices.h"
#include "ZolDrwThreadServices.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolI2DLine.h"
#include "ZolIAnnFactory.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwProperties.h"
#include "ZolIDrwThread.h"
#include "ZolISpecObject.h"
#include "ZolModelGuard.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolPathElementAgent.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolSettingRepository.h"
#include "ZolSketchEdition.h"

ZOL_REGISTER(ZolDrwDimThreadCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolDrwDimThreadCmd);

static constexpr char Options[] = "DraftingOptions", Remembered[] = "DimThreadOrient";
/** The places of the items in the bar, by which the choice is remembered. */
static constexpr std::pair<const char*, int> Orientations[] = {{"_refElem", ZolDrwDimMeasureOnElement},
                                                               {"_refHori", ZolDrwDimMeasureHorizontal},
                                                               {"_refVert", ZolDrwDimMeasureVertical}};

ZolDrwDimThreadCmd::ZolDrwDimThreadCmd() : ZolStateCommand(ClassName())
{
  Need(_firstLine);
  Remember(_place);
  // Read once, so a change of the setting counts from the next start of the command.
  ZolQelSettingsToolbox::ReadDim3DAssocMode(ZolQelSettingsDrafting, _associationMode);
}

ZolDrwDimThreadCmd::~ZolDrwDimThreadCmd() = default;

// ---- the graph

void ZolDrwDimThreadCmd::BuildGraph()
{
  typedef ZolDrwDimThreadCmd Self;
  _threadAgent = new ZolPathElementAgent("_elemAgent", ZolIDrwThread::ClassName(), PicksOne | TakesSeveral);
  _threadAgent->SetFilter(Filter(&Self::Filter_Thread));
  _firstLineAgent = new ZolPathElementAgent("_lineAgent1", ZolI2DLine::ClassName(), PicksOne);
  _firstLineAgent->SetFilter(Filter(&Self::Filter_FirstLine));
  _secondLineAgent = new ZolPathElementAgent("_lineAgent2", ZolI2DLine::ClassName(), PicksOne | NoUndoStep);
  _secondLineAgent->SetFilter(Filter(&Self::Filter_SecondLine));
  // Generated edges are let in by all three agents, and the filters decide which of them may
  // serve.
  for (ZolPathElementAgent* agent :
       std::initializer_list<ZolPathElementAgent*>{_threadAgent, _firstLineAgent, _secondLineAgent})
    agent->AddElementType(ZolIDrawItem::ClassName());
  _location = new Zol2DPointIndication;
  // One click can thus give a pick and its place at once, which KeepPlaceOfPick relies on.
  _agentSet = new ZolAgentSet("_agentSet", EveryMember);
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_threadAgent, _firstLineAgent, _location})
    _agentSet->AddAgent(agent);
  AddCSOClient(_agentSet);
  CreateOrientBar();

  ZolDialogState* const select = GetInitialState("waitForSelState");
  ZolDialogState* const second = AddDialogState("waitFor2sdLineState");
  select->AddDialogAgent(_agentSet);
  select->AddDialogAgent(_orientBar);
  // No place can be given in this state; it has to come from before.
  second->AddDialogAgent(_secondLineAgent);

  // clang-format off
  //            from    to       when                                     then
  AddTransition(select, select,  IsOutputSetCondition(_orientBar),        Action(&Self::Action_ChangeOrientation)->SetNoUndo());
  AddTransition(select, nullptr, IsOutputSetCondition(_threadAgent),      Action(&Self::Action_CreateThreadDims));
  AddTransition(select, second,  IsOutputSetCondition(_firstLineAgent),   Action(&Self::Action_SetFirstLine));
  AddTransition(select, select,  IsOutputSetCondition(_location),         Action(&Self::Action_SetLocation)->SetNoUndo());
  AddTransition(second, nullptr, IsOutputSetCondition(_secondLineAgent),  Action(&Self::Action_CreateThreadDims));
  // clang-format on
}

void ZolDrwDimThreadCmd::CreateOrientBar()
{
  _orientBar.Create("OrientBar", "OrientBarRessource");
  if (!_orientBar) return RequestDelayedDestruction();
  for (const auto& [item, orientation] : Orientations) _orientBar.Add(item, orientation);
  const int place = ZolReadSetting(Options, Remembered, 1);
  const bool isKnown = place >= 1 && place <= std::ssize(Orientations);
  // The setting holds a place and the bar an orientation: a saved 2 gives
  // ZolDrwDimMeasureHorizontal. Anything outside 1 to 3 falls back to the element.
  _orientBar.SetValue(Orientations[isKnown ? place - 1 : 0].second);
  GetEditor()->GetSDO()->AddElement(_orientBar);
}

ZolStatusChangeRC ZolDrwDimThreadCmd::Activate(ZolCommand*, ZolNotification*)
{
  // The toolbar offers the styles of both kinds of dimension made here, until Cancel clears them
  // again.
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor())
    toolbar->SetStyleTypes({"DistanceLengthDimension", "DiameterDimension"}, "", 1);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolDrwDimThreadCmd::Cancel(ZolCommand*, ZolNotification*)
{
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) toolbar->SetStyleType("", "", 1);
  return ZolStatusChangeDone;
}

void ZolDrwDimThreadCmd::Action_ChangeOrientation()
{
  const auto chosen =
      std::ranges::find(Orientations, _orientBar.GetValue(), &std::pair<const char*, int>::second);
  // Vertical, at index 2, is saved as 3. Without a value in the bar the search ends behind the
  // table and 4 is saved, which CreateOrientBar treats as unknown.
  ZolSaveSetting(Options, Remembered, static_cast<int>(chosen - Orientations) + 1);
}

// ---- what can be picked

static bool IsLocked(const ZolIView_var& view)
{
  int isLocked = 0;
  ZolDfuDSVToolbox::GetLockStatus(view, isLocked);
  return isLocked;
}

bool ZolDrwDimThreadCmd::IsThread(const ZolBaseUnknown_var& element) const
{
  const ZolIView_var view = ZolGetView(element);
  if (!view || IsLocked(view)) return false;
  const bool isAllowed3D = ZolDfuDSVToolbox::AllowsLinksTo3D(view);
  // A thread will do if the view allows links to 3D or the association mode is on.
  if (ZolIDrwThread_var(element)) return isAllowed3D || _associationMode;
  const ZolIDrawItem_var item = element;
  ZolBaseUnknown_var geometry;
  // A generated edge stands for a thread only in a view with links to 3D, and only if its geometry
  // can be had.
  return item && isAllowed3D && SUCCEEDED(item->GetGeometry(geometry, 0, 0, 0));
}

bool ZolDrwDimThreadCmd::IsLine(const ZolBaseUnknown_var& element) const
{
  const ZolIView_var view = ZolGetView(element);
  if (!view || IsLocked(view) || !IDMLine2D_var(element)) return false;
  const bool isAllowed3D = ZolDfuDSVToolbox::AllowsLinksTo3D(view);
  // The opposite of IsThread: an edge serves as a line only in a view without links to 3D. An edge
  // that is no thread itself is thus never open to both ways.
  if (ZolIDrawItem_var(element)) return !isAllowed3D && _associationMode;
  return ZolI2DLine_var(element) && (isAllowed3D || _associationMode);
}

/** The answer of a filter; the cursor shows a refusal. */
static bool Judge(bool isAccepted)
{
  constexpr unsigned Forbidden = 14;
  if (!isAccepted) ZolEventDistribution::ShowCandidate(nullptr, Forbidden);
  return isAccepted;
}

unsigned char ZolDrwDimThreadCmd::Filter_Thread(ZolDialogAgent*, ZolSO* candidates)
{
  // Goes backwards, so a removal does not shift the candidates still to be checked.
  for (int i = candidates->GetSize(); i-- > 0;) {
    const auto* const path = dynamic_cast<const ZolPathElement*>((*candidates)[i]);
    if (!path || !IsThread(path->GetLeafElement())) candidates->RemoveElement((*candidates)[i]);
  }
  // One thread among the candidates is enough; the others are merely dropped.
  return Judge(candidates->GetSize() > 0);
}

unsigned char ZolDrwDimThreadCmd::Filter_FirstLine(ZolDialogAgent*, void*)
{
  return Judge(IsLine(_firstLineAgent->GetValue()->GetLeafElement()));
}

unsigned char ZolDrwDimThreadCmd::Filter_SecondLine(ZolDialogAgent*, void*)
{
  return Judge(CanBeSecondLine(_secondLineAgent->GetValue()->GetLeafElement()));
}

bool ZolDrwDimThreadCmd::CanBeSecondLine(const ZolBaseUnknown_var& second) const
{
  const ZolIView_var view = ZolGetView(_firstLine);
  // Both lines must lie in the same view and be of one sort: two drawn ones or two generated
  // edges, never one of each.
  if (!IsLine(second) || !view || view != ZolGetView(second) ||
      !ZolIDrawItem_var(_firstLine) != !ZolIDrawItem_var(second))
    return false;
  const ZolI2DGeometricOperators_var operators = view;
  ZOL_CHECK_HANDLER(operators, return false);
  // Starts at 0, so the line is refused if no distance is found, just as when the first line is
  // picked again.
  double distance = 0, start, end;
  operators->GetDistance(IDMLine2D_var(_firstLine), IDMLine2D_var(second), distance, start, end);
  return std::abs(distance) >= ZolQozTolerances(_firstLine).GetTolerance(ZolQozTolerances::Length);
}

// ---- the dimensions

unsigned char ZolDrwDimThreadCmd::Action_SetLocation(void*)
{
  // Kept in the coordinates of the sheet, since the view is not settled yet.
  _place.emplace(_location->GetX(), _location->GetY());
  return 1;
}

void ZolDrwDimThreadCmd::KeepPlaceOfPick()
{
  // A place indicated earlier goes before the place of the pick.
  if (!_place && _location->IsOutputSet()) Action_SetLocation(nullptr);
}

void ZolDrwDimThreadCmd::Action_SetFirstLine()
{
  KeepPlaceOfPick();
  // Filter_SecondLine compares with this line, so it must be set before the second state begins.
  _firstLine = _firstLineAgent->GetValue()->GetLeafElement();
}

void ZolDrwDimThreadCmd::Action_CreateThreadDims()
{
  // The second line is picked only on the way over two lines, so its presence tells which way was
  // taken.
  if (_secondLineAgent->IsOutputSet()) {
    CreateTwoLineThreadDims(_firstLine, _secondLineAgent->GetValue()->GetLeafElement());
    return;
  }
  KeepPlaceOfPick();
  // Several threads can be picked at once. Each gets its own dimensions, all with the same wish
  // for a place.
  for (const auto& path : _threadAgent->GetListOfValues()->GetPaths()) {
    const ZolBaseUnknown_var picked = path->GetLeafElement();
    if (const ZolIDrwThread_var thread = picked)
      CreateThreadFeatureDim(thread);
    else
      CreateGeneratedThreadDims(picked);
  }
}

std::optional<ZolMathPoint2D> ZolDrwDimThreadCmd::GetLocation(const ZolIView_var& view) const
{
  std::optional<ZolMathPoint2D> location = _place;
  // Converts a copy: _place stays on the sheet for threads in other views.
  if (location) ZolDrwCoordConverter(view).SheetToView(*location);
  return location;
}

ZolIDrwDimDimension_var ZolDrwDimThreadCmd::CreateDim(ZolDrwDimType type,
                                                      const std::vector<ZolBaseUnknown_var>& elements,
                                                      int orientation) const
{
  // The first element settles the view for all, so the list must not be empty.
  const ZolIView_var view = ZolGetView(elements.front());
  const ZolIAnnFactory_var factory = view;
  ZOL_CHECK_HANDLER(factory, return {});
  const std::optional<ZolMathPoint2D> location = GetLocation(view);

  std::vector<ZolAnn3D2DSelection> selections;
  std::vector<ZolAnnSelection*> measured;
  for (const ZolBaseUnknown_var& element : elements)
    selections.emplace_back(view, element, location ? &*location : nullptr, ZolAnnInfo(2),
                            ZolAnnConfiguration::AnnBSFConfig);
  // A loop of its own, because the vector can move its selections while it grows, and pointers
  // taken earlier would be lost.
  for (ZolAnn3D2DSelection& selection : selections) measured.push_back(&selection);
  // Drawn lines are always linked to their dimension, generated edges only if the view allows
  // links to 3D.
  const bool isAssociative = !ZolIDrawItem_var(elements.front()) || ZolDfuDSVToolbox::AllowsLinksTo3D(view);
  const ZolSketchEdition edition(view);
  const ZolIDrwDimDimension_var dimension = ZolGuardModel([&]() -> ZolIDrwDimDimension_var {
    return ZolTake(factory->CreateDimension(type, measured.data(), static_cast<int>(measured.size()), nullptr,
                                            orientation, orientation, nullptr, isAssociative, 0));
  });
  if (!dimension) return {};
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  // Without the toolbar the dimension still stands, only without the text properties set there.
  ZOL_CHECK_HANDLER(toolbar, return dimension);
  ZolDrwQDimUIServices::SetStyleType(toolbar, type, ZolDrwDimModeSingle);
  if (toolbar->IsActive()) toolbar->ApplyTextProperties(dimension->GetImpl(), 0, 1);
  return dimension;
}

/** The outermost points of lines, circles and centre lines. */
static std::vector<ZolMathPoint2D> GetOutline(const std::vector<ZolBaseUnknown_var>& elements)
{
  std::vector<ZolMathPoint2D> outline;
  for (const ZolBaseUnknown_var& element : elements) {
    const ZolAnn2DGeometry shape(element);
    ZolMathPoint2D start, end;
    double radius;
    if (SUCCEEDED(shape.GetLine(start, end)))
      outline.insert(outline.end(), {start, end});
    else if (SUCCEEDED(shape.GetCircle(start, radius)))
      for (const ZolMathVector2D out : {ZolMathVector2D(radius, 0), ZolMathVector2D(0, radius)})
        outline.insert(outline.end(), {start - out, start + out});
    else if (const ZolIDrwCenterLine_var lines = element) {
      ZolMathPoint2D* points = nullptr;
      int count = 0;
      lines->GetPoints(points, count);
      // Takes the points 1 to 4 and leaves out point 0. The array is freed here.
      outline.insert(outline.end(), points + 1, points + 5);
      delete[] points;
    }
  }
  return outline;
}

/** The line moves, and the value with it. */
static constexpr int MoveLine = 2;

/** Clear of all places by the gap: on the side of the wish, and at least as far out as that. */
static double FindPlaceBeside(const std::vector<double>& places, double gap, std::optional<double> wish)
{
  // With places from 0 to 10 and a gap of 5, no wish gives 15, a wish of 8 also 15, one of 30
  // stays 30, and one of 2 gives -5. The list must not be empty.
  const auto [low, high] = std::ranges::minmax(places);
  return !wish || *wish > (low + high) / 2 ? std::max(high + gap, wish.value_or(high))
                                           : std::min(low - gap, *wish);
}

void ZolDrwDimThreadCmd::PlaceBeside(const ZolIDrwDimDimension_var& dimension,
                                     const std::vector<ZolMathPoint2D>& thread) const
{
  const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension);
  ZOL_ENSURE_HANDLER(line);
  ZolMathPoint2D first, second, middle;
  line->GetPoints(first, second, middle);
  // Square to the dimension line and made of length 1, so the products below are true distances.
  ZolMathVector2D out = (second - first).Turned90();
  out.Normalize();

  const ZolIView_var view = ZolGetView(dimension);
  // The setting is in millimetres, while the view measures in its own units.
  const double gap =
      ZolReadSetting(Options, "DimLinePosValue", 5.0) * ZolDrwCoordConverter(view).GetMillimetre();
  std::vector<double> places;
  // Each point is reduced to its signed distance from the dimension line, so only one number is
  // left to choose.
  for (const ZolMathPoint2D& point : thread) places.push_back((point - first) * out);
  std::optional<double> wish;
  if (const std::optional<ZolMathPoint2D> location = GetLocation(view)) wish = (*location - first) * out;
  dimension->Move(first + out * FindPlaceBeside(places, gap, wish), MoveLine, 0);
}

/** The drawing shows what its standard writes before the size of a thread. */
static constexpr char ThreadPrefix[] = "<THREADPREFIX>";

/** What stands before the number, or in place of it. */
static void Designate(const ZolIDrwDimDimension_var& diameter, const ZolUnicodeString& sign,
                      const ZolUnicodeString& description = "")
{
  const DimFace_var face = ZolGetMainFace(diameter);
  ZOL_ENSURE_HANDLER(face);
  face->SetSign(sign);
  face->SetDescription(description);
  // Comes last, so that the drawing takes up both texts.
  if (const ZolIDrwProperties_var properties = diameter) properties->Refresh();
}

void ZolDrwDimThreadCmd::CreateWidthAndLength(const std::vector<ZolBaseUnknown_var>& elements,
                                              const char* sign) const
{
  constexpr int Along = ZolDrwDimMeasureOnElement;
  const ZolIDrwDimDimension_var width = CreateDim(ZolDrwDimDiameterCylinder, elements, Along);
  // The length is taken from the first element alone, while the width needs them all.
  const ZolIDrwDimDimension_var length = CreateDim(ZolDrwDimLength, {elements.front()}, Along);
  std::vector<ZolMathPoint2D> thread = GetOutline(elements);
  ZolMathPoint2D sides[2];
  // A single edge shows only one side of the thread. The points measured by the width add the
  // other, so that both dimensions keep clear of the whole thread.
  if (width && SUCCEEDED(width->GetDefinitionPoints(sides[0], sides[1])))
    thread.insert(thread.end(), std::begin(sides), std::end(sides));
  // Either dimension can have failed; the other is still placed.
  for (const ZolIDrwDimDimension_var& dimension : {width, length})
    if (dimension) PlaceBeside(dimension, thread);
  if (width) Designate(width, sign);
}

void ZolDrwDimThreadCmd::CreateTwoLineThreadDims(const ZolBaseUnknown_var& first,
                                                 const ZolBaseUnknown_var& second) const
{
  // Two plain lines tell nothing about their thread, so the sign for metric threads is written
  // out.
  CreateWidthAndLength({first, second}, "M");
}

void ZolDrwDimThreadCmd::CreateThreadFeatureDim(const ZolIDrwThread_var& thread) const
{
  ZolBaseUnknown_var circle;
  // A thread without a circle gets no dimension.
  if (FAILED(ZolDrwThreadServices::GetPathObject(thread, "ThreadCircle", circle)) || !circle) return;
  const int orientation = _orientBar.GetValue().value_or(ZolDrwDimMeasureOnElement);
  // Along the element the diameter runs through the centre and goes right to the wished place;
  // horizontal or vertical it touches the circle from outside and must be set beside the thread.
  const bool isAlong = orientation == ZolDrwDimMeasureOnElement;
  const ZolIDrwDimDimension_var diameter =
      CreateDim(isAlong ? ZolDrwDimDiameterCenter : ZolDrwDimDiameterTangent, {circle}, orientation);
  if (!diameter) return;
  if (!isAlong)
    PlaceBeside(diameter, GetOutline({circle, thread}));
  else if (const std::optional<ZolMathPoint2D> location = GetLocation(ZolGetView(circle)))
    diameter->Move(*location, MoveLine, 0);

  // This prefix remains if the thread has no feature in 3D.
  ZolUnicodeString sign = ThreadPrefix, description;
  int isDescription = 0;
  ZolISpecObject_var feature;
  if (SUCCEEDED(thread->Get3DFeature(feature)) && feature) {
    // The sign the dimension already has goes into the call below, which can put the thread's own
    // key or description in its place.
    if (const DimFace_var face = ZolGetMainFace(diameter)) face->GetSign(sign);
    ZOL_CHECK_TRUE(SUCCEEDED(
        ZolDrwDimServices::GetThreadKeyOrDescriptionFrom3DSpec(feature, sign, description, isDescription)));
  }
  // A description is used only if it is announced and not empty; otherwise the sign stands before
  // the measured number.
  if (!isDescription || description.IsEmpty()) return Designate(diameter, sign);
  // The description replaces the number, so the sign is cleared, and the notice tells the user
  // that the text is not the measured value.
  Designate(diameter, "", description);
  ZolShowNotice("FakeThreadDim", ZolMsgCatalog::BuildMessage(ClassName(), "FakeThreadDim"), "", 0x4104000);
}

void ZolDrwDimThreadCmd::CreateGeneratedThreadDims(const ZolBaseUnknown_var& item) const
{
  // One edge is enough here, as the width is measured on it alone.
  CreateWidthAndLength({item}, ThreadPrefix);
}
