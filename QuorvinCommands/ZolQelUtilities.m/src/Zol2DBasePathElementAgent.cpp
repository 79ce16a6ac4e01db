/*
 * Picks elements along paths and narrows down what may be picked, according to the flags in
 * _qelBehavior. DecodeNotification first records where a pick comes from, then lets the base class
 * find the value, and finally chooses the cursors. The precheck methods accept or refuse a path
 * and note in _cursorType why a view is locked out or that content can be loaded, which
 * ShowCursors turns into pictures. When an activation loads content, the same notification is
 * decoded a second time. The flags and the engine's behaviour bits depend on each other, so both
 * are set together in SetQelEngBehavior.
 */
#include "Zol2DBasePathElementAgent.h"

#include "Zol2DViewer.h"
#include "ZolDlgDefCur.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIQozView.h"
#include "ZolQelLoadToolbox.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(Zol2DBasePathElementAgent, Implementation, ZolPathElementAgent, "ZolNull");

// Bits of the engine's behaviour on which the drafting behaviour decides.
static constexpr std::uint64_t Kept = 0x200, Usual = 0x400, Reserved = 0x100000000;

// Lies outside the indices of CursorPictures; ShowCursors turns it into cursor 0.
static constexpr int NoCursor = -1;
// ShowCursors refers to these pictures by position, for example 3 for CursorNoPadlock.png, so a
// new one belongs at the end. The two numbers are the hot spot within the picture.
static constexpr struct {
  int hotX, hotY;
  const char* image;
} CursorPictures[] = {{0, 1, "CursorFilterAdd.png"},      {0, 1, "CursorFilterRemove.png"},
                      {0, 1, "CursorVisuMode.png"},       {17, 13, "CursorNoPadlock.png"},
                      {17, 13, "CursorNoFilterAdd.png"},  {17, 13, "CursorNoFilterRemove.png"},
                      {17, 13, "CursorNoVisuMode.png"},   {17, 13, "CursorNoPadlockVisuMode.png"},
                      {0, 1, "CursorPLMFilterAdd.png"},   {0, 1, "CursorPLMFilterRemove.png"},
                      {0, 1, "CursorPLMFilterSelect.png"}};

// ---- construction

Zol2DBasePathElementAgent::Zol2DBasePathElementAgent(const ZolString& name, unsigned int qelBehavior,
                                                     const char* elementType, std::uint64_t behavior,
                                                     ZolQelSettingsLocation settingsLocation)
    : ZolPathElementAgent(name, elementType, behavior), _settingsLocation(settingsLocation)
{
  ZOL_CHECK_TRUE(!(behavior & Reserved));
  // A Kept bit given to the constructor is carried over as KeepsEngineBehavior, as
  // SetQelEngBehavior would otherwise replace it with Usual. The call reads _settingsLocation,
  // which the initializer list has set by now.
  SetQelEngBehavior(behavior & Kept ? qelBehavior | KeepsEngineBehavior : qelBehavior);
  // The cursors are created in the order of the table, which keeps its indices valid for _cursors.
  // The agent owns them until its destructor frees them.
  for (const auto& [hotX, hotY, image] : CursorPictures) _cursors.push_back(ZolDlgDefCur(hotX, hotY, image));
}

Zol2DBasePathElementAgent::~Zol2DBasePathElementAgent()
{
  for (const unsigned cursor : _cursors) ZolDialog::FreeCursor(cursor);
}

// ---- settings

/** The context to which the user restricts selections, as a flag. */
static unsigned ReadContextSetting(ZolQelSettingsLocation location)
{
  const auto* const settings =
      ZolSysSettingRepository::GetRepository(ZolQelSettingsToolbox::GetRepositoryName(location));
  ZOL_CHECK_PTR(settings, return 0);
  int context = 0;
  // Without a repository or a readable attribute the answer is 0, which adds no restriction.
  ZOL_CHECK_TRUE(settings->ReadAttr("SelectionOnCurrentAssembly", &context) == 1, return 0);
  // A stored 0 limits selections to the current assembly and a stored 1 to the favorite context.
  // Other values add no flag.
  switch (context) {
    case 0: return Zol2DBasePathElementAgent::OnlyInCurrentAssembly;
    case 1: return Zol2DBasePathElementAgent::OnlyInFavoriteContext;
    default: return 0;
  }
}

void Zol2DBasePathElementAgent::SetQelEngBehavior(unsigned int flags)
{
  ZOL_CHECK_TRUE(!(_qelBehavior & OnlyInRepContext) || !(_qelBehavior & OnlyOutsideRepContext));
  // The setting is read at this moment and not at each pick, so a change by the user counts from
  // the next call. The flag it yields is added to those of the caller and removes none.
  if ((flags & FollowsAssemblySetting) &&
      (_settingsLocation == ZolQelSettingsLayout || _settingsLocation == ZolQelSettings3DAnnotation))
    flags |= ReadContextSetting(_settingsLocation);

  // Exactly one of Kept and Usual is on afterwards. With TakesHotPoints, a behaviour of 0x401
  // loses 0x400 and gains 0x200, which gives 0x201.
  const std::uint64_t mode = flags & (KeepsEngineBehavior | TakesHotPoints) ? Kept : Usual;
  // The call goes straight to ZolDialogAgent because SetBehavior of this class masks out Kept.
  ZolDialogAgent::SetBehavior((GetBehavior() & ~(Kept | Usual | Reserved)) | mode);
  _qelBehavior = flags;
}

void Zol2DBasePathElementAgent::SetBehavior(std::uint64_t behavior)
{
  ZOL_CHECK_TRUE(!(behavior & (Kept | Reserved)));
  // Kept is masked out because the choice between it and Usual belongs to SetQelEngBehavior.
  ZolPathElementAgent::SetBehavior(behavior & ~(Kept | Reserved));
}

// ---- acquisition

void Zol2DBasePathElementAgent::WaitAgain()
{
  // An agent that takes hot points becomes visible with a value, so it is hidden before it waits
  // for the next one.
  SetVisibility(0);
  ZolPathElementAgent::WaitAgain();
}

ZolBaseUnknown* Zol2DBasePathElementAgent::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(from && notification, return nullptr);
  // A notification without an indication leaves the previous mouse point in place.
  if (const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification))
    _mousePoint = indication->GetSheetPoint();
  const auto* const event = dynamic_cast<const ZolVueNotification*>(notification);
  // PrecheckPathForSpecTree reads this, so it must be known before the base class decodes the
  // notification.
  _isTreePick = event && dynamic_cast<const ZolGraphViewerEvent*>(event->GetDataNotification());
  _cursorType &= ~(CanBeLoaded | InLockedView);  // left by the last pick, or by a selection made before

  ZolBaseUnknown* const value = ZolPathElementAgent::DecodeNotification(from, notification);
  // Placed after the decoding, so that the bits which the prechecks have set by then count.
  ShowCursors();
  if (_qelBehavior & TakesHotPoints) {
    SetVisibility(value != nullptr);
    if (value) OnModify();
  }
  // The tests run from left to right: loading is tried for an activation that has a value, and not
  // while the pointer merely passes over elements. If nothing was newly loaded, the first value
  // stands.
  if (!value || !notification->IsAKindOf(ZolActivate::ClassName()) || !LoadSelection()) return value;

  // The cursors may still announce content to be loaded, which no longer holds.
  SetPreselectionCursor(0);
  SetNoSelectionCursor(0);
  const ZolPickPath* const pick = event->GetPickPath();
  ZolViewpoint* const viewpoint = pick ? pick->GetViewpoint() : nullptr;
  ZOL_CHECK_PTR(viewpoint, return value);
  viewpoint->Refresh(1, 31);
  // The loaded content can change what lies under the pointer, so the notification is decoded
  // afresh and this second answer is returned.
  return ZolPathElementAgent::DecodeNotification(from, notification);
}

void Zol2DBasePathElementAgent::ShowCursors()
{
  // A row applies when it equals the whole of _cursorType, so a combination needs a row of its
  // own. InLockedView with CanBeLoaded gives picture 2 over an element and 7 elsewhere, whereas
  // InLockedView with FilterAdd has no row and resets both cursors to 0.
  static constexpr struct {
    unsigned type;
    int overElement, elsewhere;
  } CursorsOfTypes[] = {{CanBeLoaded, 2, 6},
                        {FilterAdd, 0, 4},
                        {FilterRemove, 1, 5},
                        {InLockedView, NoCursor, 3},
                        {InLockedView | CanBeLoaded, 2, 7},
                        {PLMFilterAdd, 8, NoCursor},
                        {PLMFilterRemove, 9, NoCursor},
                        {PLMFilterSelect, 10, NoCursor}};
  const auto* const found = std::find_if(std::begin(CursorsOfTypes), std::end(CursorsOfTypes),
                                         [this](const auto& entry) { return entry.type == _cursorType; });
  const auto getCursor = [this](int i) { return i == NoCursor ? 0 : _cursors[i]; };
  const bool isKnown = found != std::end(CursorsOfTypes);
  SetPreselectionCursor(isKnown ? getCursor(found->overElement) : 0);
  SetNoSelectionCursor(isKnown ? getCursor(found->elsewhere) : 0);
}

int Zol2DBasePathElementAgent::GetLoadMode() const
{
  // Geometry takes precedence when both flags are set. Zero means that nothing is to be loaded,
  // and LoadSelection and PrecheckPathForVisuMode rely on that.
  return _qelBehavior & LoadsGeometry ? 3 : _qelBehavior & LoadsVisualization ? 2 : 0;
}

bool Zol2DBasePathElementAgent::LoadSelection()
{
  const int mode = GetLoadMode();
  bool isLoaded = false;
  // The loop goes on after a success, so that all selected elements are loaded. The result is true
  // as soon as one of them answers S_OK.
  for (int i = 0; mode && i < GetNbElementInSO(); ++i)
    isLoaded |= ZolQelLoadToolbox::LoadIfNecessary(GetPathElementFromIndex(i), mode) == S_OK;
  return isLoaded;
}

// ---- what is refused

ZolPathElement* Zol2DBasePathElementAgent::PrecheckPath(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  // The tests stop at the first refusal. They hand back the path without adding a reference, so
  // their results serve here as yes or no.
  const bool isAccepted = PrecheckPathForLockView(path) && PrecheckPathForFoldingLine(path) &&
                          PrecheckPathForVisuMode(path) && PrecheckPathForSpecTree(path) &&
                          PrecheckPathActiveView(path) && PrecheckPathSelView(path) &&
                          AfterPrecheckPath(path);
  if (!isAccepted) return nullptr;
  if (_qelBehavior & CutsAtOccurrence) return PrecheckPathRemoveRFLPnodes(path);
  // The caller owns the result on both ways out: either a cut copy or the given path with one more
  // reference.
  path->AddRef();
  return path;
}

ZolPathElement* Zol2DBasePathElementAgent::PrecheckPathForLockView(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  if (_overlooksLocks || (_qelBehavior & TakesLockedViews)) return path;
  const ZolVar<ZolPathElement> factory = GetFactoryPath(path);
  // A path without a factory has no view to be locked and passes. A refusal also leaves
  // InLockedView behind for the cursor.
  if (!factory || ZolQelViewEditability::IsEditable(factory) == S_OK) return path;
  _cursorType |= InLockedView;
  return nullptr;
}

ZolPathElement* Zol2DBasePathElementAgent::PrecheckPathForFoldingLine(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  const ZolBaseUnknown* const leaf = path->GetLeafElement();
  return leaf && leaf->IsAKindOf("ZolDrwConstructLine") ? nullptr : path;
}

ZolPathElement* Zol2DBasePathElementAgent::PrecheckPathForVisuMode(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  const int mode = GetLoadMode();
  // This check refuses no path; it just marks that content is still to be loaded. An error from
  // the toolbox is not S_FALSE and sets no mark.
  if (mode && ZolQelLoadToolbox::IsLoadModeAvailable(path, mode) == S_FALSE) _cursorType |= CanBeLoaded;
  return path;
}

ZolPathElement* Zol2DBasePathElementAgent::PrecheckPathForSpecTree(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  return (_qelBehavior & RefusesSpecTree) && _isTreePick ? nullptr : path;
}

ZolPathElement* Zol2DBasePathElementAgent::PrecheckPathActiveView(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  if (!(_qelBehavior & OnlyInCurrentView)) return path;
  // An answer other than S_OK refuses the path, errors included.
  return ZolQeuEditorToolbox::IsInCurrentView(GetEditor(), path) == S_OK ? path : nullptr;
}

ZolPathElement* Zol2DBasePathElementAgent::PrecheckPathSelView(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  // The leaf alone is tested, so an element inside a view still passes.
  return (_qelBehavior & RefusesViews) && ZolIQozView_var(path->GetLeafElement()) ? nullptr : path;
}

ZolPathElement* Zol2DBasePathElementAgent::PrecheckPathRemoveRFLPnodes(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  // The path is cloned because it is turned round, which must not reach the caller. Turned round,
  // Root/Occurrence/View/Line starts at Line and is cut after Occurrence; turned back, it is
  // Occurrence/View/Line. Without an occurrence the two turns cancel out and the whole path
  // remains.
  ZolVar<ZolPathElement> kept = ZolTake(path->Clone());
  kept->Reverse();
  if (ZolPathElement* const toOccurrence = kept->GetSubPath(ZolIPLMNavOccurrence::ClassName()))
    kept = ZolTake(toOccurrence);
  kept->Reverse();
  kept->AddRef();
  return kept;
}

ZolPathElement* Zol2DBasePathElementAgent::AfterPrecheckPath(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_HANDLER(editor, return nullptr);
  // The order of the contexts decides. The representation context comes first, and an element in
  // it is not held to the assembly, favorite or root restrictions.
  if (ZolQelPathElementToolbox::IsElementInRepContext(editor, path) == S_OK)
    return _qelBehavior & OnlyOutsideRepContext ? nullptr : path;
  if (_qelBehavior & OnlyInRepContext) return nullptr;
  // The current assembly is accepted before the favorites are looked at, so OnlyInFavoriteContext
  // does not exclude it.
  if (ZolQelPathElementToolbox::IsElementInCurrentAssemblyContext(editor, path) == S_OK) return path;
  if (_qelBehavior & OnlyInCurrentAssembly) return nullptr;
  const HRESULT isFavorite = ZolQelPathElementToolbox::IsElementInFavoriteContext(editor, path);
  if (isFavorite == S_OK) return path;
  // A definite no refuses the path; an error falls through to the test against the active root.
  if (isFavorite == S_FALSE && (_qelBehavior & OnlyInFavoriteContext)) return nullptr;

  ZolPathElement active = editor->GetUIActiveObject();
  const ZolBaseUnknown_var root = ZolTake(ZolQelPathElementToolbox::GetRoot(active));
  return !(_qelBehavior & OnlyBelowActiveRoot) || IsElementInContext(path, root) ? path : nullptr;
}

unsigned char Zol2DBasePathElementAgent::IsElementInContext(ZolPathElement* path,
                                                            const ZolBaseUnknown_var& root)
{
  ZOL_CHECK_PTR(path, return 0);
  // Without a root there is nothing to compare with, and the path is accepted.
  return !root || path->FindElement(root) != 0;
}
