/*
 * Switches a selection between a dimension and the system that holds it. SetManipulationMode
 * replaces the selected paths by their counterparts; the path of a system carries a helper that
 * remembers the original pick, so that switching back finds the same dimension.
 * ApplyManipulationMode leaves the selection alone and makes an undo step whose two callbacks
 * write the mode to the session preferences.
 */
#include "ZolQelDimInSystemManager.h"

#include "ZolAnnSelectionHelper.h"
#include "ZolDimAgentExt.h"
#include "ZolDimServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolSettingRepository.h"
#include "ZolUndoRequest.h"

ZOL_REGISTER(ZolQelDimInSystemManager, Implementation, ZolQelGroupManager, "ZolNull");

static constexpr char Repository[] = "DraftingSession", Mode[] = "DrwPrefDimSystemSel";

ZolQelDimInSystemManager::ZolQelDimInSystemManager(ZolPathElement* systemPath)
    : ZolQelGroupManager(systemPath)
{
  _preferenceRepository = Repository;
  _preferenceKey = Mode;
}

int ZolQelDimInSystemManager::GetManipulationMode(ZolPathElement* path)
{
  // A path that reaches a dimension inside the system counts as a single dimension, so this gives
  // 1 only when the pick stops at the system.
  return path->FindElement(ZolIDrwDimSystem::ClassId()) && !path->FindElement(ZolIDrwDimDimension::ClassId());
}

ZolCommand* ZolQelDimInSystemManager::CreateSpecificManipulators(ZolPathElement* path)
{
  return ZolDimServices::CreateSystemManipulator(path, ZolIQelHandleObservable_var(this));
}

// ---- the user changes the mode

/** The system that holds the selected dimension, and beside it what was selected. */
static ZolVar<ZolPathElement> GetPathOfSystem(const ZolPathElement& path)
{
  if (!path.FindElement(ZolIDrwDimDimension::ClassId())) return nullptr;
  const auto system = ZolTake(path.GetSubPath(ZolIDrwDimSystem::ClassName()));
  if (system) system->AddBrotherElement(ZolTake(new ZolAnnSelectionHelper(path)), system->GetLeafElement());
  return system;
}

/** The dimension that was picked when the system was selected, else the one that stands for it. */
static ZolVar<ZolPathElement> GetPathOfDimension(const ZolPathElement& path)
{
  const ZolIDrwDimSystem_var system = path.GetLeafElement();
  if (!system) return nullptr;
  const auto picked = path.FindBrother<ZolAnnSelectionHelper>(path.GetLeafElement());
  if (picked && !picked->GetPath()->IsNull() &&
      picked->GetPath()->FindElement(ZolIDrwDimDimension::ClassId()))
    return ZolTake(picked->GetPath()->Clone());
  // Without a remembered pick that still leads to a dimension, the system names one itself, and it
  // is added below a copy so that the selected path stays unchanged.
  ZolBaseUnknown_var dimension;
  system->GetOneDimension(dimension);
  ZOL_CHECK_HANDLER(dimension, return nullptr);
  const auto made = ZolTake(path.Clone());
  made->AddChildElement(dimension);
  return made;
}

void ZolQelDimInSystemManager::SetManipulationMode(unsigned char asGroup)
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_ENSURE_PTR(editor);
  ZolCSO& selection = *editor->GetCSO();
  for (const ZolVar<ZolPathElement>& selected : selection.GetPaths()) {
    const ZolVar<ZolPathElement> other = asGroup ? GetPathOfSystem(*selected) : GetPathOfDimension(*selected);
    // A path without a counterpart, such as one with no dimension in it, stays selected as it is.
    if (!other) continue;
    selection.RemoveElement(selected, 0);
    selection.AddElement(other, 0);
  }
  // Sent once after the loop, so listeners see the finished swap.
  selection.DispatchChange();
}

// The undo command takes plain functions, which can't capture a value, so the mode is fixed at
// compile time.
template <int mode>
static void WriteMode(void*)
{
  auto* const session = ZolSysPreferenceRepository::GetPreferenceRepository(Repository);
  const int value = mode;
  ZOL_ENSURE_PTR(session);
  ZOL_CHECK_TRUE(session->WritePreference(Mode, &value) == 1 && session->SaveRepository() == 0);
}

void ZolQelDimInSystemManager::ApplyManipulationMode(unsigned char asGroup, const ZolUnicodeString& undoTitle)
{
  // The two writers trade places with the direction of the change, so their order must stay tied
  // to asGroup.
  const auto change = ZolTake(asGroup ? new ZolCommandGlobalUndo(WriteMode<0>, WriteMode<1>)
                                      : new ZolCommandGlobalUndo(WriteMode<1>, WriteMode<0>));
  ZolUndoRequest* const step = ZolUndoCommand::Create(undoTitle, change);
  ZOL_ENSURE_PTR(step);
  step->SetExclusive(0);
}
