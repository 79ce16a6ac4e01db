#include "ZolComDYSSymmetryAdapter.h"

#include <unordered_set>

#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIDftArrow.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwImageBase.h"
#include "ZolIDrwParmLink.h"
#include "ZolITransfo2D.h"
#include "ZolIView.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSketchGeometry.h"

ZolComDYSSymmetryAdapter::ZolComDYSSymmetryAdapter(const int* mode)
    : ZolStateCommand("ZolComDYSSymmetry", 0, ZolExclusiveCommand), _isDuplicating(!mode || *mode != 1)
{
  Remember(_elements);
}

ZolString ZolComDYSSymmetryAdapter::GetResourceFilename(int level) const
{
  return level > 0 ? ZolStateCommand::GetResourceFilename(level - 1) : "SketcherUI";
}

ZolString ZolComDYSSymmetryAdapter::GetResourceClass(int level) const
{
  return level > 0 ? ZolStateCommand::GetResourceClass(level - 1) : "ZolComDYSSymmetry";
}

void ZolComDYSSymmetryAdapter::BuildGraph()
{
  typedef ZolComDYSSymmetryAdapter Self;
  _elementsAgent = new ZolPathElementAgent("Elements", nullptr,
                                           ZolDialogAgent::PicksOne | ZolDialogAgent::TakesSeveral |
                                               ZolDialogAgent::TakesSelection | ZolDialogAgent::EveryMember);
  _elementsAgent->SetFilter(Filter(&Self::Filter_Element));
  _axisAgent = new ZolPathElementAgent("Axis", nullptr, ZolDialogAgent::PicksOne);
  _axisAgent->SetFilter(Filter(&Self::Filter_Axis));
  AddCSOClient(_elementsAgent);

  ZolDialogState* const elements = GetInitialState("Elements");
  ZolDialogState* const axis = AddDialogState("Axis");
  elements->AddDialogAgent(_elementsAgent);
  axis->AddDialogAgent(_axisAgent);
  AddTransition(elements, axis,    IsOutputSetCondition(_elementsAgent), Action(&Self::Action_ElementsSelected));
  AddTransition(axis,     nullptr, IsOutputSetCondition(_axisAgent),     Action(&Self::Action_Mirror));
}

// ---- picks

static ZolFeatureObject* GetFeature(const ZolBaseUnknown_var& object)
{
  return ZolSysDynamicCast<ZolFeatureObject>(object);
}

/** Drawn lines, edges of the part and axis lines; null for what is not straight. */
static const ZolPlaneLine* GetLine(const ZolBaseUnknown_var& element)
{
  const auto* const curve = dynamic_cast<ZolCurveObject*>(GetFeature(element));
  return curve ? curve->GetLine() : nullptr;
}

/** Only there can the elements and the line go together. */
static bool IsInActiveView(ZolFrmEditor* editor, const ZolBaseUnknown_var& element)
{
  const ZolIView_var view = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(editor);
  const ZolFeatureObject* const feature = GetFeature(element);
  return view && feature && !feature->IsDeleted() && feature->GetParent() == GetFeature(view);
}

unsigned char ZolComDYSSymmetryAdapter::Filter_Element(ZolDialogAgent*, void*)
{
  const ZolIDftInheritedViewLock_var lock = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(GetEditor());
  unsigned char isLocked = 0;
  if (lock) lock->IsLocked(isLocked);
  ZolSO* const candidates = _elementsAgent->GetListOfValues();
  if (isLocked || !candidates) return 0;
  ZolSO suitable;
  for (const ZolVar<ZolPathElement>& path : candidates->GetPaths())
    if (IsInActiveView(GetEditor(), path->GetLeafElement()) && IsTransformable(path->GetLeafElement()))
      suitable.AddElement(path);
  if (suitable.GetSize() < candidates->GetSize()) _elementsAgent->SetListOfValues(&suitable);
  return suitable.GetSize() > 0;
}

unsigned char ZolComDYSSymmetryAdapter::Filter_Axis(ZolDialogAgent*, void*)
{
  const ZolPathElement* const path = _axisAgent->GetValue();
  return path && IsInActiveView(GetEditor(), path->GetLeafElement()) && GetLine(path->GetLeafElement());
}

unsigned char ZolComDYSSymmetryAdapter::IsTransformable(const ZolBaseUnknown_var& element)
{
  return ZolI2DWFGeometry_var(element) || ZolIDrwAnnotation_var(element) || ZolIDrwAreaFill_var(element) ||
         ZolIDrwDimSystem_var(element) || ZolIDrwAxisLine_var(element) || ZolIDrwCenterLine_var(element) ||
         ZolIDftArrow_var(element) || ZolIDrwImageBase_var(element) || ZolI2DDitto_var(element);
}

unsigned char ZolComDYSSymmetryAdapter::Action_ElementsSelected(void*)
{
  _elements.RemoveAll();
  if (ZolSO* const picked = _elementsAgent->GetListOfValues())
    for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) _elements.Append(path->GetLeafElement());
  else if (const ZolPathElement* const path = _elementsAgent->GetValue())
    _elements.Append(path->GetLeafElement());
  _elements.RemoveDuplicates();
  return _elements.Size() > 0;
}

// ---- the mirror

/** Curves take their ends along. */
static void AddEnds(std::vector<ZolFeatureObject*>& elements)
{
  const auto add = [&elements](const ZolBaseUnknown_var& end) {
    ZolFeatureObject* const point = GetFeature(end);
    if (point && std::ranges::find(elements, point) == elements.end()) elements.push_back(point);
  };
  for (std::size_t i = 0; i < elements.size(); ++i)
    if (auto* const curve = dynamic_cast<ZolSketchCurve*>(elements[i])) {
      add(ZolTake(curve->GetStartPoint()));
      add(ZolTake(curve->GetEndPoint()));
    }
}

static std::vector<ZolFeatureObject*> AddCopies(const std::vector<ZolFeatureObject*>& originals)
{
  const std::vector<ZolFeatureObject*> copies = ZolFeatureObject::Clone(originals);
  for (std::size_t i = 0; i < copies.size(); ++i) originals[i]->GetParent()->AddChild(ZolTake(copies[i]));
  return copies;
}

typedef std::unordered_set<const ZolFeatureObject*> Elements;
typedef std::vector<std::pair<ZolFeatureObject*, ZolFeatureObject*>> Links;  // source and target

/** By which an element, or something in it, hangs on what is not mirrored along. What a ditto has from its detail goes on
 * belonging to that. */
static void FindOuterLinks(ZolFeatureObject& element, const Elements& mirrored, Links& links)
{
  for (ZolFeatureObject* const target : element.GetLinkTargets()) {
    const ZolFeatureObject* level = target;
    while (level && !mirrored.contains(level)) level = level->GetParent();
    if (!level && !element.GetOriginal()) links.emplace_back(&element, target);
  }
  for (int i = 1; i <= element.GetChildCount(); ++i) FindOuterLinks(*element.GetChild(i), mirrored, links);
}

/** What hangs on them alone goes along. Answers what hangs on something else too. */
static std::vector<ZolFeatureObject*> AddFollowers(std::vector<ZolFeatureObject*>& elements,
                                                   Elements& mirrored)
{
  std::vector<ZolFeatureObject*> others;
  const ZolFeatureObject* const view = elements.front()->GetParent();
  for (std::size_t i = 0; i < elements.size(); ++i)
    for (ZolFeatureObject* follower : elements[i]->GetLinkSources()) {
      if (ZolIDrwParmLink_var(follower)) continue;  // it only shows a value
      while (follower && follower->GetParent() != view) follower = follower->GetParent();
      if (!follower || follower->IsDeleted() || ZolI2DWFGeometry_var(follower)) continue;
      if (!mirrored.insert(follower).second) continue;
      Links links;
      FindOuterLinks(*follower, mirrored, links);
      if (!links.empty()) mirrored.erase(follower);
      (links.empty() ? elements : others).push_back(follower);
    }
  return others;
}

/** Carries only the dimension lines over. False for what has none. */
static bool DragDimensions(const ZolBaseUnknown_var& element, const ZolMathTransformation2D& mirror)
{
  ZolListValZolBaseUnknown_var dimensions;
  if (const ZolIDrwDimSystem_var system = element) system->GetDimensions(dimensions);
  if (ZolIDrwDimDimension_var(element)) dimensions.Append(element);
  for (const ZolIDrwAnnotation_var dimension : dimensions) {
    const ZolMathPoint2D place = mirror * dimension->GetPosition();
    dimension->SetPosition(place.GetX(), place.GetY());
  }
  return dimensions.Size() > 0;
}

unsigned char ZolComDYSSymmetryAdapter::Action_Mirror(void*)
{
  ZolFeatureObject* const axis = GetFeature(_axisAgent->GetValue()->GetLeafElement());
  const ZolPlaneLine* const line = GetLine(axis);
  ZOL_CHECK_PTR(line, return 0);
  const ZolMathTransformation2D mirror(ZolMathLine2D(line->GetOrigin(), line->GetDirection()));

  // The axis is its own image.
  std::vector<ZolFeatureObject*> features;
  for (const ZolBaseUnknown_var& element : _elements)
    if (ZolFeatureObject* const feature = GetFeature(element);
        feature && feature != axis && !feature->IsDeleted())
      features.push_back(feature);
  if (features.empty()) return 1;
  const std::size_t count = features.size();
  AddEnds(features);
  if (_isDuplicating) features = AddCopies(features);
  ZolListValZolBaseUnknown_var selected, transformed;
  for (std::size_t i = 0; i < count; ++i) selected.Append(features[i]);
  Elements mirrored(features.begin(), features.end());
  mirrored.insert(axis);
  const std::vector<ZolFeatureObject*> others = AddFollowers(features, mirrored);

  // A copy hangs on what was copied with it, else on nothing: what it showed lies elsewhere. An annotation that goes over itself
  // stays tied to what does not, as when the user drags it there.
  for (ZolFeatureObject* const feature : features) {
    Links links;
    FindOuterLinks(*feature, mirrored, links);
    if (!_isDuplicating && !links.empty() && DragDimensions(feature, mirror)) continue;
    const bool staysTied = !_isDuplicating && (ZolIDrwAnnotation_var(feature) || ZolI2DDitto_var(feature));
    if (!staysTied)
      for (const auto& [source, target] : links) source->LetGo(target);
    transformed.Append(feature);
  }
  ZolITransfo2D* made = nullptr;
  ZolSkuCreateTransfo2D(made);
  const ZolITransfo2D_var transfo = ZolTake(made);
  transfo->SetTransformation(mirror);
  transfo->SetElements(transformed);
  ZOL_CHECK_TRUE(SUCCEEDED(transfo->Run()), return 0);
  for (const auto& changed : {features, others})
    for (ZolFeatureObject* const feature : changed) feature->UpdateState();
  ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  ZolSktEditorToolbox::PutElemsInEditorSO(GetEditor(), selected, ZolQeuEditorToolbox::SelectedSet,
                                          ZolQeuEditorToolbox::Add);
  return 1;
}
