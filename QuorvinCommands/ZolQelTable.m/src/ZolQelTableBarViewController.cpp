/*
 * Runs the small bar shown beside a table under creation, on which the user picks how the table
 * sits on its reference. The mode is read from the preferences at construction and written back
 * when destruction is requested. The items and their states are fixed when a bar is built, so a
 * change of mode or of fit releases the bar and its model, builds new ones and places them again
 * by the light table. A click leaves the mode as it is and only notifies the father command.
 */
#include "ZolQelTableBarViewController.h"

#include "ZolAnnotationCorners.h"
#include "ZolBarView.h"
#include "ZolFrmEditor.h"
#include "ZolIQelLightTableModelObserver.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableLightModel.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolQesToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolSettingRepository.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelTableBarViewController, Implementation, ZolExtIBarViewController, "ZolNull");
ZOL_TIE(ZolIBarViewController, ZolQelTableBarViewController);
ZOL_TIE(ZolIQelLightTableModelObserver, ZolQelTableBarViewController);

/** By TableCreationMode. */
static constexpr struct {
  // The position in this array is the mode itself, so entries cannot be reordered or inserted on
  // their own. The name is also the key by which OnItemSelected finds the mode again.
  const char *name, *icon;
} Items[] = {{"AlignedOnIndication", "I_Xqb_TablePosOnIndication.png"},
             {"AlignedOnExtremity", "I_Xqb_TablePosOnExtremity.png"},
             {"ConstrainedOnReference", "I_Xqb_TablePosFitToSelection.png"}};

static ZolSysPreferenceRepository* GetPreferences(ZolFrmEditor* editor)
{
  return ZolSysPreferenceRepository::GetPreferenceRepository(
      ZolQelSettingsToolbox::GetSessionName(ZolQelSettingsToolbox::GetSettingLocationFromEditor(editor)));
}

ZolQelTableBarViewController::ZolQelTableBarViewController(ZolCommand* father,
                                                           const ZolString& preferenceName)
    : ZolExtIBarViewController(father, ClassName()), _preferenceName(preferenceName)
{
  const ZolSysPreferenceRepository* const preferences = GetPreferences(GetEditor());
  ZOL_ENSURE_PTR(preferences);
  preferences->ReadPreference(_preferenceName, &_mode);
  BuildBarView();
}

ZolQelTableBarViewController::~ZolQelTableBarViewController() { ReleaseBarView(); }

void ZolQelTableBarViewController::RequestDelayedDestruction()
{
  ReleaseBarView();
  ZolExtIBarViewController::RequestDelayedDestruction();
  // Now, for the next table may get its bar in the same turn.
  ZolSysPreferenceRepository* const preferences = GetPreferences(GetEditor());
  ZOL_ENSURE_PTR(preferences);
  preferences->WritePreference(_preferenceName, &_mode);
  preferences->SaveRepository();
}

// ---- the bar

HRESULT ZolQelTableBarViewController::BuildBarView()
{
  ZolViewer* const viewer = ZolQesToolbox::GetViewerFromCurrentWindow();
  ZOL_CHECK_PTR(viewer && viewer->GetVizViewer(), return E_UNEXPECTED);
  _bar = ZolTake(new ZolBarView("TableBarView", 1, 1, viewer->GetMainViewpoint(), viewer->GetVizViewer(),
                                ZolIBarViewController_var(this)));

  // The third item needs a reference that is long enough, so a reference that is TooShort leaves
  // two items on the bar.
  const int count = _fit == ZolQelTableCreationToolbox::TooShort ? 2 : 3;
  if (_mode < 0 || _mode > ZolTableOnReference) ZolCheckFailed("", "To be checked");
  ZolListValZolBaseUnknown_var items;
  for (int mode = 0; mode < count; ++mode) {
    enum { Current = 1, Other = 2 };
    const auto& [name, icon] = Items[mode];
    items.Append(ZolTake(new ZolQelBarViewItem(name, nullptr, ClassName(), icon, icon, icon,
                                               mode == _mode ? Current : Other)));
  }
  // One-based, unlike the mode: mode 1 gives 2. A mode without an item falls back to 1, as mode 2
  // does when count is 2.
  const int current = _mode > 0 && _mode < count ? _mode + 1 : 1;
  _model = ZolTake(new ZolQelBarViewModel);
  _model->SetBarViewComponents({ZolBaseUnknown_var(ZolTake(new ZolQelBarViewGroup(items, current)))});
  _bar->SetVisibility(_isVisible && _fit != ZolQelTableCreationToolbox::TooLong);
  return S_OK;
}

// Detaches model and controller before dropping the bar, since the bar was built with this object
// as its controller. A second call finds no bar and only clears null members, which the destructor
// relies on after RequestDelayedDestruction.
void ZolQelTableBarViewController::ReleaseBarView()
{
  if (_bar) {
    _bar->SetModel(nullptr);
    _bar->SetController(nullptr);
  }
  _bar = nullptr;
  _model = nullptr;
}

HRESULT ZolQelTableBarViewController::RebuildBarView()
{
  ZOL_CHECK_PTR(_bar, return E_UNEXPECTED);
  ReleaseBarView();
  return SUCCEEDED(BuildBarView()) ? UpdateFromLightModel() : E_UNEXPECTED;
}

HRESULT ZolQelTableBarViewController::SetVisibility(unsigned char on)
{
  ZOL_CHECK_PTR(_bar, return E_UNEXPECTED);
  // Kept apart from the bar so that BuildBarView can give a rebuilt bar the same visibility.
  _isVisible = on;
  _bar->SetVisibility(on);
  return S_OK;
}

HRESULT ZolQelTableBarViewController::UpdateFromLightModel()
{
  // Without a table there is nothing to place the bar by, and that is no failure: a rebuild before
  // SetLightModel ends here.
  if (!_table) return S_OK;
  ZOL_CHECK_PTR(_model && _bar, return E_UNEXPECTED);
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  ZOL_CHECK_TRUE(SUCCEEDED(_table->GetAnchorPoint(&anchor)), return E_UNEXPECTED);
  // The bar keeps clear of the table, in pixels.
  struct Place {
    ZolMathPoint2D corner;
    float x = 95, y = -25;
  } place;
  const ZolAnnotationCorners corners(_table);
  switch (anchor) {
    case ZolDrwAnchorTopLeft: place = {corners.topLeft, 95, 80}; break;
    case ZolDrwAnchorTopRight: place = {corners.topRight, -25, 80}; break;
    case ZolDrwAnchorBottomLeft: place = {corners.bottomLeft, 95, -25}; break;
    case ZolDrwAnchorBottomRight: place = {corners.bottomRight, -25, -25}; break;
    default: break;
  }
  // The corner is in the coordinates of the table's own path. If the table has a light model, its
  // factory path takes precedence over _factoryPath.
  ZolPathElement path = _factoryPath;
  if (const ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(_table))
    model->GetCreationFactoryPath(path);
  ZolQozCoordConverter(&path).LeafToTop(place.corner);
  _model->SetBarAnchorPoint(static_cast<float>(place.corner.GetX()), static_cast<float>(place.corner.GetY()),
                            0);
  // A visible bar is only refreshed. The offset and the model are handed over while it is hidden,
  // so callers place the bar before they show it.
  if (_bar->IsVisible()) return _model->Update();
  _model->SetBarConnectionPoint(place.x, place.y);
  _bar->SetModel(_model);
  return S_OK;
}

// ---- what it shows

HRESULT ZolQelTableBarViewController::SetBalloonMode(int mode)
{
  _mode = mode;
  return RebuildBarView();
}

HRESULT ZolQelTableBarViewController::SetLightModel(const ZolIDrwTable_var& table)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  _table = table;
  return UpdateFromLightModel();
}

HRESULT ZolQelTableBarViewController::SetConstraint(int fit, int type, double length)
{
  _constraint = type;
  _length = length;
  // std::exchange stores the new fit and yields the old one, so an unchanged fit ends here without
  // a rebuild.
  if (fit == std::exchange(_fit, fit)) return S_OK;
  // A bar built for TooShort has no third item, so the mode must leave it before the rebuild.
  if (_mode == ZolTableOnReference && fit == ZolQelTableCreationToolbox::TooShort)
    _mode = ZolTableOnExtremity;
  return RebuildBarView();
}

HRESULT ZolQelTableBarViewController::OnTableDimensionChange()
{
  ZOL_CHECK_HANDLER(_table, return E_UNEXPECTED);
  int fit = _fit;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelTableCreationToolbox::GetConstraintFit(_length, _constraint, fit)),
                 return E_UNEXPECTED);
  if (fit == std::exchange(_fit, fit)) return S_OK;
  if (_mode == ZolTableOnReference && fit == ZolQelTableCreationToolbox::TooShort)
    _mode = ZolTableOnIndication;
  return RebuildBarView();
}

// ---- the user

void ZolQelTableBarViewController::OnItemSelected(const ZolBaseUnknown_var& selected)
{
  const auto* const item = ZolSysDynamicCast<ZolQelBarViewItem>(selected);
  ZOL_ENSURE_PTR(item);
  // The index of the matching name is the mode: "AlignedOnExtremity" gives 1. An unknown name is
  // reported and sent as 0.
  const auto* const chosen = std::find_if(std::begin(Items), std::end(Items), [item](const auto& known) {
    return item->GetOptionName() == known.name;
  });
  const bool isKnown = chosen != std::end(Items);
  if (!isKnown) ZolCheckFailed("", "To be checked");
  auto* const change = static_cast<ZolQelTableBalloonModeChangeNotification*>(
      GetOwnNotification<ZolQelTableBalloonModeChangeNotification>());
  change->mode = static_cast<TableCreationMode>(isKnown ? chosen - Items : 0);
  SendNotification(GetFather(), change);
}
