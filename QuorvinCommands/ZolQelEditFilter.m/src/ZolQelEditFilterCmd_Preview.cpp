// The preview of the edited filter, how the edited view is shown, and what the command remembers for its next start.

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmLayout.h"
#include "ZolIDriClipping.h"
#include "ZolIDuiFilterComponentForEdition.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolQeiSpecsTreeToolbox.h"
#include "ZolQelEditFilterCmd.h"
#include "ZolQelEditFilterDlg.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolQerFilterAndClippingController.h"
#include "ZolSettingRepository.h"

// ---- preview

HRESULT ZolQelEditFilterCmd::RefreshPrevisualization()
{
  constexpr int SelectedRows = 3;
  // Having no preview window is a normal state, hence S_FALSE and no error.
  if (!_previewWindow) return S_FALSE;
  // Made on first need and then reused. Without a factory it stays null, and the next refresh
  // tries again.
  if (!_clipping) {
    const ZolIDriClippingFactory_var factory = _secondContext;
    if (factory) factory->CreateClipping(_path, 1, _clipping);
  }
  const ZolIDuiFilterForEdition_var edition = _filter;
  ZOL_CHECK_HANDLER(edition, return E_UNEXPECTED);
  // The selection overrides the mode only for this call. The user's own mode stays in its member
  // and returns once the selection is no longer shown.
  edition->SetPrevisualizationMode(_isSelectionShown ? SelectedRows : _previsualizationMode);
  return ZolQerFilterAndClippingController::ApplyFilterAndClipping(_filter, _clipping, _previewWindow, {});
}

HRESULT ZolQelEditFilterCmd::RunVisuRefresh()
{
  for (const ZolBaseUnknown_var& row : _objectFilterRows) {
    const ZolIDuiFilterComponentForEditionPLMFilter_var filter = GetFilterComponent(row);
    ZOL_CHECK_HANDLER(filter, continue);
    // The filter has to run before the status is updated, or the row would show the status of the
    // previous run. A row without a suitable component is skipped and does not stop the others.
    filter->RunFilter();
    auto* const item = ZolSysDynamicCast<ZolQelEditFilterListItem>(row);
    ZOL_CHECK_PTR(item, continue);
    item->UpdateStatus();
  }
  ZOL_CHECK_PTR(_panel, return E_UNEXPECTED);
  _panel->SetRefreshButtonVisibility(0);
  return S_OK;
}

unsigned char ZolQelEditFilterCmd::Action_ChangeVisuMode()
{
  const auto* const chosen =
      ZolSysDynamicCast<ZolQelChangeVisuModeNotification>(_changeVisuModeAgent->GetNotification());
  if (!chosen) return 1;
  _previsualizationMode = chosen->GetModeIndex();
  // Otherwise the refresh below would still use the mode for selected rows and ignore the choice.
  _isSelectionShown = false;
  RefreshPrevisualization();
  SaveIntSetting("PrevisualizationMode", _previsualizationMode);
  return 1;
}

// ---- show state of the edited view

int ZolQelEditFilterCmd::RestoreShowState(ZolPathElement* path, ZolShowAttribut show, unsigned char flag)
{
  // Bits of the result, joined at the end with those of Restore3DVisibility. An element without
  // properties returns 1 at once and skips that call; a null path gives 0.
  constexpr int HasNoProperties = 1, IsChanged = 2;
  ZOL_CHECK_PTR(path, return 0);
  const ZolIVisProperties_var properties = path->FindElement(ZolIVisProperties::ClassId());
  if (!properties) return HasNoProperties;
  ZolVisPropertiesValues values;
  ZolShowAttribut current = ZolShown;
  properties->GetPropertiesAtt(values, ZolVisShow, ZolVisObject);
  values.GetShowAttr(current);
  int result = 0;
  // Written only on a difference, which spares the event and the redrawing of the tree. The values
  // were read first so that only the show attribute changes.
  if (current != show) {
    values.SetShowAttr(show);
    properties->SetPropertiesAtt(values, ZolVisShow, ZolVisObject);
    ZolDfsVisuEventsToolbox::DispatchModify(properties);
    ZolQeiSpecsTreeToolbox::RedrawSpecsTreeItem(properties, true);
    result = IsChanged;
  }
  return result | Restore3DVisibility(path, flag);
}

bool ZolQelEditFilterCmd::IsRestoreNeeded()
{
  constexpr HRESULT Needed = 1;
  int flag = 1;
  // Compared with 1 and not tested by SUCCEEDED, which would take S_OK, that is 0, for a need as
  // well.
  return _restoreShowState && _restoreShowState->IsRestoreNeeded(_path, flag) == Needed;
}

unsigned char ZolQelEditFilterCmd::CheckRestoreShowState()
{
  // Remembers the need before a change; ManageWidgetIfNecessary compares it with the need
  // afterwards.
  _isRestoreWidgetNeeded = IsRestoreNeeded();
  return !!_restoreShowState;
}

HRESULT ZolQelEditFilterCmd::AddRestoreWidget(ZolViewer* viewer)
{
  const ZolQerWidgetManagerInfoRestoreShowState info(_path, 1);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQerWidgetManager::AddWidget(viewer, info, _restoreShowStateId)),
                 return E_UNEXPECTED);
  // Set only on success, so that RemoveRestoreWidget addresses a viewer that really got the
  // widget.
  _widgetViewer = viewer;
  return S_OK;
}

HRESULT ZolQelEditFilterCmd::RemoveRestoreWidget()
{
  // Cleared before the removal, so a second call finds no viewer and succeeds without doing
  // anything.
  ZolViewer* const viewer = std::exchange(_widgetViewer, nullptr);
  const ZolQerWidgetManagerInfoRestoreShowState any;
  ZOL_CHECK_TRUE(!viewer || SUCCEEDED(ZolQerWidgetManager::RemoveWidget(viewer, any)), return E_FAIL);
  return S_OK;
}

HRESULT ZolQelEditFilterCmd::ManageWidgetIfNecessary()
{
  const bool wasNeeded = std::exchange(_isRestoreWidgetNeeded, false);
  // Only a change of the need matters: from false to true adds the widget, from true to false
  // removes it.
  if (IsRestoreNeeded() == wasNeeded) return S_OK;
  if (wasNeeded) {
    RemoveRestoreWidget();
    return S_OK;
  }
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout && layout->GetCurrentWindow(), return E_UNEXPECTED);
  return AddRestoreWidget(layout->GetCurrentWindow()->GetViewer());
}

// ---- preferences

static ZolSysPreferenceRepository* GetPreferences()
{
  return ZolSysPreferenceRepository::GetPreferenceRepository("VisualFilterManagement");
}

void ZolQelEditFilterCmd::ReadIntSetting(const char* name, int& value)
{
  const ZolSysPreferenceRepository* const preferences = GetPreferences();
  ZOL_ENSURE_PTR(preferences);
  // Without a repository the method returns earlier and the caller's value stays as it was, so it
  // can hold the default.
  preferences->ReadPreference(name + _preferenceSuffix, &value);
}

void ZolQelEditFilterCmd::SaveIntSetting(const char* name, const int& value)
{
  ZolSysPreferenceRepository* const preferences = GetPreferences();
  ZOL_ENSURE_PTR(preferences);
  preferences->WritePreference(name + _preferenceSuffix, &value);
  preferences->SaveRepository();
}
