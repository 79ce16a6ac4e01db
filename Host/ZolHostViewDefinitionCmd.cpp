#include "ZolHostViewDefinitionCmd.h"

#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolHostChangeViewSupport.h"
#include "ZolHostViewpointAgent.h"
#include "ZolIAlias.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolPathElementAgent.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelViewCreationDlg.h"
#include "ZolQesGVSToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolHostViewDefinitionCmd, Implementation, ZolWkvViewChangeViewSupportCmd, "ZolNull");
ZOL_FACTORY(ZolHostViewDefinitionCmd, void*);

typedef ZolQelViewCreationDlg Dlg;

static bool HasBit(void* dialogType, int bit) { return reinterpret_cast<std::intptr_t>(dialogType) & bit; }

ZolHostViewDefinitionCmd::ZolHostViewDefinitionCmd(void* dialogType)
    : ZolWkvViewChangeViewSupportCmd(dialogType, ""),
      _newType(HasBit(dialogType, Dlg::ByViewpoint) ? ZolQelAxonometricView : ZolQelProjectionView),
      _isNew(HasBit(dialogType, Dlg::NewView))
{
  Need(_newView);
  if (!_isNew) return;
  RequestStatusChange(1);
  // Whoever begins anew has given up the one that he was defining.
  ZolListPtrZolBaseUnknown commands;
  ZolEngine::GetRunningCommands(commands);
  for (ZolBaseUnknown* const running : commands)
    if (auto* const other = dynamic_cast<ZolHostViewDefinitionCmd*>(running); other && other->_isNew)
      other->RequestDelayedDestruction();
}

void ZolHostViewDefinitionCmd::BuildGraph()
{
  const ZolISheet_var shown = GetEditor() ? GetEditor()->GetShownSheet() : nullptr;
  auto* const sheet = ZolSysDynamicCast<ZolSheetObject>(shown);
  if (!sheet || !sheet->IsLayoutSheet() || sheet->IsDetailSheet()) return ZolGiveUp(this, "NoLayout");
  if (_isNew) {
    ZolViewObject* const view = ZolDrawingObject::CreateView(sheet, ZolViewObject::Front);
    view->SetPosition(sheet->GetMiddle());
    _newView = view;
    ZolHostChangeViewSupport::Find(_newView)->SetViewType(_newType);
    SelectAlone(_newView);
  }
  ZolWkvViewChangeViewSupportCmd::BuildGraph();
}

void ZolHostViewDefinitionCmd::SelectAlone(const ZolBaseUnknown_var& view)
{
  const auto path = ZolTake(ZolSktEditorToolbox::BuildPathInEditor(GetEditor(), view));
  GetEditor()->GetCSO()->Empty();
  if (path) GetEditor()->GetCSO()->AddElement(path);
}

ZolStatusChangeRC ZolHostViewDefinitionCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  const auto* const end = dynamic_cast<const ZolStateCancelNotification*>(notification);
  if (_isNew && end && end->GetType() != ZolStateCancelNotification::NormalEnd) ExecuteUndoAtEnd();
  return ZolWkvViewChangeViewSupportCmd::Cancel(from, notification);
}

// ---- agents

ZolPathElementAgent* ZolHostViewDefinitionCmd::CreateSupportReferenceAgent()
{
  return new ZolPathElementAgent("SupportReferenceAgent");
}

ZolPathElementAgent* ZolHostViewDefinitionCmd::CreateOrientationReferenceAgent()
{
  return new ZolPathElementAgent("OrientationReferenceAgent");
}

ZolHjqViewpointAgent* ZolHostViewDefinitionCmd::CreateViewpointAgent() { return new ZolHostViewpointAgent; }

ZolDialogAgent* ZolHostViewDefinitionCmd::CreatePreviewAgent(const ZolString& name)
{
  return new ZolDialogAgent(name, NoUndoStep);
}

// ---- support

HRESULT ZolHostViewDefinitionCmd::GetPathTransformation(ZolPathElement* path,
                                                        ZolMathTransformation& placement)
{
  const ZolPathElement context = GetEditor()->GetUIActiveObject();
  return ZolQeiAssemblyToolbox::GetPartToPartContextTransfo(path, &context, placement);
}

/** As it is picked in the 3D window. */
void ZolHostViewDefinitionCmd::HighlightSupportReference(ZolBaseUnknown_var& reference, unsigned char on)
{
  const auto path = ZolTake(new ZolPathElement);
  for (auto* level = ZolSysDynamicCast<ZolFeatureObject>(reference); level; level = level->GetParent())
    path->AddFatherElement(level);
  ZolHSO* const highlighted = GetEditor()->GetHSO();
  on ? highlighted->AddElement(path) : highlighted->RemoveElement(path);
}

ZolUnicodeString ZolHostViewDefinitionCmd::GetReferenceName(ZolBaseUnknown_var& reference)
{
  ZolUnicodeString name;
  if (const ZolIAlias_var alias = reference) alias->GetAlias(name);
  return name;
}

// ---- a new view

/** A view keeps its kind for life. */
HRESULT ZolHostViewDefinitionCmd::ReplaceViewForType(ZolBaseUnknown_var& view, ZolBaseUnknown_var&,
                                                     unsigned char, ZolQelViewType type,
                                                     const ZolMathTransformation&)
{
  const ZolVar<ZolViewObject> former = ZolViewObject::Find(view);
  ZOL_CHECK_PTR(former && former->GetSheetObject(), return E_UNEXPECTED);
  ZolSheetObject* const sheet = former->GetSheetObject();
  former->Delete();
  ZolViewObject* const made = ZolDrawingObject::CreateView(sheet, former->GetViewType());
  made->SetPlacement(former->GetPlacement());
  _newView = view = made;
  auto* const support = ZolHostChangeViewSupport::Find(view);
  support->SetViewType(type);
  support->TakePlaceOf(*ZolHostChangeViewSupport::Find(former));
  SelectAlone(view);
  return S_OK;
}

void ZolHostViewDefinitionCmd::Refresh()
{
  if (ZolViewer* const viewer = ZolViewer::GetCurrentViewer()) viewer->Draw();
}

// ---- view styles: those of the drawing; the user keeps the last one that he has chosen

static constexpr char Preferences[] = "ZolWkvSession";
static constexpr char StyleKey[] = "ViewStyle";

HRESULT ZolHostViewDefinitionCmd::GetListOfGVS(ZolBaseUnknown_var& view, ZolListValZolUnicodeString& ids,
                                               ZolListValZolUnicodeString& names)
{
  const HRESULT result = ZolQesGVSToolbox::GetEmbeddedGVS(ZolIDrawing_var(ZolDrawingObject::Find(view)), ids);
  names = ids;
  return result;
}

HRESULT ZolHostViewDefinitionCmd::GetCurrentGVS(ZolUnicodeString& id)
{
  ZolListValZolUnicodeString ids, names;
  if (FAILED(GetListOfGVS(_newView, ids, names))) return E_FAIL;
  ZolSysPreferenceRepository::GetPreferenceRepository(Preferences)->ReadPreference(StyleKey, &id);
  if (ids.Size() && !ids.Locate(id)) id = ids[1];
  return S_OK;
}

HRESULT ZolHostViewDefinitionCmd::SetCurrentGVS(ZolUnicodeString& id)
{
  auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(Preferences);
  return preferences->WritePreference(StyleKey, &id) == 1 && preferences->SaveRepository() == 0 ? S_OK
                                                                                                : E_FAIL;
}

HRESULT ZolHostViewDefinitionCmd::ApplyGVS(ZolBaseUnknown_var& view, ZolUnicodeString& id)
{
  ZolDrawingObject* const drawing = ZolDrawingObject::Find(view);
  ZOL_CHECK_PTR(drawing, return E_UNEXPECTED);
  ZolDrawingObject::ViewStyles styles = drawing->GetViewStyles();
  bool isKnown = false;
  for (ZolDrawingObject::ViewStyle& style : styles) {
    std::erase(style.views, ZolBaseUnknown_WR(view));
    if (!(style.name == id)) continue;
    style.views.emplace_back(view);
    isKnown = true;
  }
  if (!isKnown) return E_FAIL;
  drawing->SetViewStyles(styles);
  return S_OK;
}
