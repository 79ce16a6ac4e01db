#include "ZolComDYSSymmetryAdapter.h"

#include <unordered_set>

#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
#include "ZolI2DWFGeometry.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDimSystem.h"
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
         ZolI2DDitto_var(element);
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

/** A copy hangs on what was copied with it, else on nothing: what it showed lies elsewhere. The axis is its own image. What a
 * ditto has from its detail goes on belonging to that. */
static void LetGoOfOthers(ZolFeatureObject& copy, const std::unordered_set<const ZolFeatureObject*>& images)
{
  for (ZolFeatureObject* const target : copy.GetLinkTargets()) {
    const ZolFeatureObject* level = target;
    while (level && !images.contains(level)) level = level->GetParent();
    if (!level && !copy.GetOriginal()) copy.LetGo(target);
  }
  for (int i = copy.GetChildCount(); i > 0; --i) LetGoOfOthers(*copy.GetChild(i), images);
}

void ZolComDYSSymmetryAdapter::AddCopies(std::vector<ZolFeatureObject*>& elements,
                                         const ZolFeatureObject* axis)
{
  // Curves take their ends along.
  std::vector<ZolFeatureObject*> originals = elements;
  const auto add = [&originals](const ZolBaseUnknown_var& end) {
    ZolFeatureObject* const point = GetFeature(end);
    if (point && std::ranges::find(originals, point) == originals.end()) originals.push_back(point);
  };
  for (ZolFeatureObject* const element : elements)
    if (auto* const curve = dynamic_cast<ZolSketchCurve*>(element)) {
      add(ZolTake(curve->GetStartPoint()));
      add(ZolTake(curve->GetEndPoint()));
    }
  const std::vector<ZolFeatureObject*> copies = ZolFeatureObject::Clone(originals);
  for (std::size_t i = 0; i < copies.size(); ++i) {
    const auto copy = ZolTake(copies[i]);
    originals[i]->GetParent()->AddChild(copy);
  }
  std::unordered_set<const ZolFeatureObject*> images(copies.begin(), copies.end());
  images.insert(axis);
  for (ZolFeatureObject* const copy : copies) LetGoOfOthers(*copy, images);
  elements.assign(copies.begin(), copies.begin() + static_cast<std::ptrdiff_t>(elements.size()));
}

unsigned char ZolComDYSSymmetryAdapter::Action_Mirror(void*)
{
  const ZolBaseUnknown_var axis = _axisAgent->GetValue()->GetLeafElement();
  const ZolPlaneLine* const line = GetLine(axis);
  ZOL_CHECK_PTR(line, return 0);
  const ZolMathTransformation2D mirror(ZolMathLine2D(line->GetOrigin(), line->GetDirection()));

  std::vector<ZolFeatureObject*> features;
  for (const ZolBaseUnknown_var& element : _elements)
    if (ZolFeatureObject* const feature = GetFeature(element); feature && !feature->IsDeleted())
      features.push_back(feature);
  if (features.empty()) return 1;
  if (_isDuplicating) AddCopies(features, GetFeature(axis));

  ZolListValZolBaseUnknown_var mirrored;
  for (ZolFeatureObject* const feature : features) mirrored.Append(feature);
  ZolITransfo2D* made = nullptr;
  ZolSkuCreateTransfo2D(made);
  const ZolITransfo2D_var transfo = ZolTake(made);
  transfo->SetTransformation(mirror);
  transfo->SetElements(mirrored);
  ZOL_CHECK_TRUE(SUCCEEDED(transfo->Run()), return 0);
  if (_isDuplicating)
    for (ZolFeatureObject* const feature : features) feature->UpdateState();  // coordinates are others there
  ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  ZolSktEditorToolbox::PutElemsInEditorSO(GetEditor(), mirrored, ZolQeuEditorToolbox::SelectedSet,
                                          ZolQeuEditorToolbox::Add);
  return 1;
}
