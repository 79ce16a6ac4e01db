#include "ZolQelAnnotCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIBuildPath.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIPrtPart.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISO.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQelAssocInfosLeader.h"
#include "ZolQelLeaderSnapPreview.h"

ZOL_REGISTER(ZolQelAnnotCmd, Implementation, ZolStateCommand, "Zolnull");

// ---- life

ZolQelAnnotCmd::ZolQelAnnotCmd(const ZolString& name, ZolPathElement* path, std::uint64_t behavior,
                               ZolCommandMode mode)
    : ZolStateCommand(name, behavior, mode)
{
  Need(_annotation);
  Remember(_factoryPath, _targets, _projectingMode, _keptSnapLine, _hasSnappedOnOrientation);
  if (!path) return;
  const ZolVar<ZolPathElement> factory = ZolTake(path->GetSubPath(ZolIAnnBaseFactory::ClassName()));
  if (factory) _factoryPath = *factory;
  ZOL_CHECK_PTR(factory, RequestDelayedDestruction());
}

ZolQelAnnotCmd::~ZolQelAnnotCmd() = default;

ZolStatusChangeRC ZolQelAnnotCmd::Cancel(ZolCommand*, ZolNotification*)
{
  ZolQelAnnotCmd::HideWork();
  return ZolStatusChangeDone;
}

void ZolQelAnnotCmd::HideWork()
{
  const ZolVar<ZolQelLeaderSnapPreview> preview = std::exchange(_leaderSnapPreview, nullptr);
  if (ZolISO* const shown = preview && GetEditor() ? GetEditor()->GetISO() : nullptr) shown->Hide(preview);
}

void ZolQelAnnotCmd::ShowWork()
{
  // It places the annotation that the command had before.
  if (_positionMng && _annotation) EnterAction_InitializePositionManager(nullptr);
}

// ---- positioning

unsigned char ZolQelAnnotCmd::EnterAction_InitializePositionManager(void*)
{
  _positionMng = std::make_unique<ZolQelAnnotPositionMng>();
  _positionMng->AddReferenceElement(ZolTake(GetPathElementForPositionManager()));
  return 1;
}

/** They can be deleted while the annotation follows the mouse: then it stays where it is. */
static bool HasLostLeaders(const ZolISpecObject_var& annotation)
{
  const ZolIDrwEltWithLeader_var carrier = annotation;
  return !ZolIDrwLeader_var(annotation) && carrier && carrier->GetNumberOfLeaders() == 0;
}

HRESULT ZolQelAnnotCmd::PositionAnnotationWithLeader(const ZolMathPoint2D& point, int modifiers,
                                                     int pointNumber, const ZolBaseUnknown_var& element)
{
  ZOL_CHECK_PTR(_positionMng, return E_UNEXPECTED);
  if (HasLostLeaders(_annotation)) return HideSnapLeaderPreview(), S_FALSE;
  const ZolMathLine2D* const keptLine = _keptSnapLine ? &*_keptSnapLine : nullptr;
  ZolVar<ZolDuiAssocInfos> infos;
  if (ZolIDrwLeader_var(_annotation))
    infos = ZolTake<ZolDuiAssocInfos>(new ZolQelAssocInfosLeader(point, modifiers, pointNumber, element,
                                                                 _projectingMode, keptLine, nullptr));
  else
    infos = ZolTake<ZolDuiAssocInfos>(new ZolQelAssocInfosAnnotWithLeaders(
        point, modifiers, element, _projectingMode, keptLine, nullptr, 1, 0));
  _positionMng->AddAssociativeInfos(infos);

  ZolVar<ZolQelAnnotPositionResult> found;
  if (_positionMng->Run() == S_OK) {
    found = ZolTake(_positionMng->GetResult());
    ZolDfsVisuEventsToolbox::DispatchModify(_annotation, ZolBaseUnknown::ClassId());
  }
  const auto* const result = ZolSysDynamicCast<ZolQelAnnotPositionLeaderResult>(found);
  if (!result) {
    _keptSnapLine.reset();
    HideSnapLeaderPreview();
    _hasSnappedOnOrientation = false;
    return S_OK;
  }

  const ZolOmxList<ZolQelAnnotPositionLeaderInfos> snaps = result->GetSnapInfos();
  const ZolQelAnnotPositionLeaderInfos* const first = snaps.Size() ? snaps[0] : nullptr;
  if (!result->IsSnapForced())
    _keptSnapLine.reset();
  else if (!_keptSnapLine && first)
    _keptSnapLine = first->GetSnapLine();

  const HRESULT shown = ShowLeaderSnapPreview();
  if (FAILED(shown)) return shown;
  _leaderSnapPreview->SetSnapFlag(1);
  _leaderSnapPreview->SetSnapInfos(snaps);
  ZolDfsVisuEventsToolbox::DispatchModify(_leaderSnapPreview, ZolBaseUnknown::ClassId());
  _hasSnappedOnOrientation = first && first->GetMode() == ZolQelAnnotPositionLeaderInfos::AlongReference;
  return S_OK;
}

HRESULT ZolQelAnnotCmd::ShowLeaderSnapPreview()
{
  if (_leaderSnapPreview) return S_OK;
  _leaderSnapPreview = ZolTake(CreateLeaderSnapPreview(&_factoryPath));
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  ZolISO* const shown = editor->GetISO();
  ZOL_CHECK_PTR(shown, return E_UNEXPECTED);
  return shown->Show(_leaderSnapPreview);
}

void ZolQelAnnotCmd::HideSnapLeaderPreview()
{
  if (!_leaderSnapPreview) return;
  _leaderSnapPreview->SetSnapFlag(0);
  ZolDfsVisuEventsToolbox::DispatchModify(_leaderSnapPreview, ZolBaseUnknown::ClassId());
}

HRESULT ZolQelAnnotCmd::FinishPositionAnnotationWithLeader()
{
  HideSnapLeaderPreview();
  if (HasLostLeaders(_annotation)) return S_FALSE;
  ZolIDrwLeader_var leader;
  const HRESULT found = FindLeader(leader);
  if (FAILED(found) || !_hasSnappedOnOrientation) return found;
  const ZolBaseUnknown_var reference = _targets.Size() ? _targets[1] : nullptr;
  ZOL_CHECK_PTR(reference, return S_OK);

  ZolAssProjectingMode mode = _projectingMode == ZolAssOnHotPoint ? ZolAssOnElement : _projectingMode;
  ZolIDrwAssociativePosition_var position;
  leader->GetAssociativePosition(position);
  if (position) {
    mode = position->GetProjectingMode();
    ZolBaseUnknown_var first, second;
    position->GetReferences(first, second);
    if (first && second) return S_OK;
  }
  SetAssocPosOnLeader(nullptr, ZolMathPoint2D(), mode);
  SetAssocOrientOnLeader(reference, mode);
  _annotation->Update();
  ZolDfsVisuEventsToolbox::DispatchModify(_annotation, ZolBaseUnknown::ClassId());
  return S_OK;
}

// ---- the leader

/** The annotation itself, or its first leader. */
HRESULT ZolQelAnnotCmd::FindLeader(ZolIDrwLeader_var& leader)
{
  ZOL_CHECK_PTR(_annotation, return E_UNEXPECTED);
  leader = _annotation;
  if (leader) return S_OK;
  const ZolIDrwEltWithLeader_var element = _annotation;
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(element->GetNumberOfLeaders() > 0, return E_UNEXPECTED);
  leader = element->GetLeader(1);
  ZOL_CHECK_HANDLER(leader, return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelAnnotCmd::SetAssocPosOnLeader(ZolBaseUnknown* element, const ZolMathPoint2D&,
                                            ZolAssProjectingMode mode)
{
  ZolIDrwLeader_var leader;
  const HRESULT found = FindLeader(leader);
  if (FAILED(found)) return found;
  if (element)
    leader->CreateAssociativePosition(element, nullptr, mode);
  else
    leader->SetAssociativePosition(nullptr);
  return S_OK;
}

HRESULT ZolQelAnnotCmd::SetAssocOrientOnLeader(ZolBaseUnknown* element, ZolAssProjectingMode mode)
{
  ZolIDrwLeader_var leader;
  const HRESULT found = FindLeader(leader);
  if (FAILED(found)) return found;
  if (element)
    leader->CreateAssociativeOrientation(element, mode);
  else
    leader->SetAssociativeOrientation(nullptr);
  return S_OK;
}

// ---- paths

ZolPathElement* ZolQelAnnotCmd::GetPathElementOfCreatedAnnot(ZolBaseUnknown* annotation)
{
  if (const ZolIQozBuildPathFromView_var inView = annotation) {
    const ZolVar<ZolPathElement> path = ZolTake(_factoryPath.GetSubPath(ZolIAnnBaseFactory::ClassName()));
    ZOL_CHECK_PTR(path, return nullptr);
    ZOL_CHECK_TRUE(SUCCEEDED(inView->BuildPathFromView(path)), return nullptr);
    path->AddRef();
    return path;
  }
  const ZolIBuildPath_var inPart = annotation;
  if (!inPart) return nullptr;
  const ZolVar<ZolPathElement> part = ZolTake(_factoryPath.GetSubPath(ZolIPrtPart::ClassName()));
  ZOL_CHECK_PTR(part, return nullptr);
  ZolPathElement* path = nullptr;
  inPart->ExtractPathElement(part, &path);
  return path;
}
