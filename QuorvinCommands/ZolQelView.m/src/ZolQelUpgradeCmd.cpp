#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDialog.h"
#include "ZolForAnyWindow.h"
#include "ZolIDftContextualMenuInfos.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolIUpgrade.h"
#include "ZolMsgCatalog.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolQelSettingsToolbox.h"

/** Brings the views of what is selected to the present release. In a 3D part that is the selected object itself. */
class ZolQelUpgradeCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelUpgradeCmd);
  ZOL_CATALOG(ZolQelUpgradeCmd, ZolQelOneShotCmdAdapt);

public:
  ZolQelUpgradeCmd() : ZolQelOneShotCmdAdapt(ClassName(), 0, ZolExclusiveCommand)
  {
    _takesLocked = true;  // to report them
  }

  ZolPathElementAgent* CreateSelectionAgent() override;
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;

private:
  void WarnOfLockedViews() const;
};
ZOL_REGISTER(ZolQelUpgradeCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelUpgradeCmd);
ZOL_FOR_ANY_WINDOW(ZolQelUpgradeCmd);

ZolPathElementAgent* ZolQelUpgradeCmd::CreateSelectionAgent()
{
  return new ZolPathElementAgent("SelectionAgent", ZolIDftContextualMenuInfos::ClassName(),
                                 PicksOne | TakesSeveral);
}

/** Unless the setting allows it. */
static bool IsPrevented(ZolQelSettingsLocation location, const char* key)
{
  int isPrevented = 1;
  ZolQelSettingsToolbox::ReadIntSetting(location, key, isPrevented);
  return isPrevented != 0;
}

HRESULT ZolQelUpgradeCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolBaseUnknown_var picked = path->GetLeafElement();
  const ZolIDftContextualMenuInfos_var infos = picked;
  ZOL_CHECK_HANDLER(infos, return E_UNEXPECTED);
  const ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingsLocation(picked);
  const bool isIn3D = location == ZolQelSettings3DAnnotation;
  if (IsPrevented(location, isIn3D ? "PreventRootUpgrade" : "PreventViewUpgrade")) return S_FALSE;
  if (FAILED(infos->IsUpgradeAvailable())) return S_FALSE;

  if (isIn3D) {
    list.Append(picked);
  } else {
    const ZolIQesViewsOfComponent_var component = picked;
    ZOL_CHECK_HANDLER(component, return E_UNEXPECTED);
    ZOL_CHECK_TRUE(SUCCEEDED(component->GetViews(list)), return E_UNEXPECTED);
  }
  return list.Size() ? S_OK : S_FALSE;
}

HRESULT ZolQelUpgradeCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_TRUE(list.Size() > 0, return E_UNEXPECTED);
  bool areSomeLocked = false;
  for (const ZolBaseUnknown_var& object : list) {
    const ZolIUpgrade_var upgrade = object;
    ZOL_CHECK_HANDLER(upgrade, continue);
    const ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingsLocation(object);
    ZolViewUpgradeContext context;
    if (location == ZolQelSettings3DAnnotation) {
      ZOL_CHECK_TRUE(SUCCEEDED(upgrade->Upgrade(context)));
      continue;
    }

    const ZolIDftInheritedViewLock_var lock = object;
    ZOL_CHECK_HANDLER(lock, continue);
    unsigned char isLocked = 0;
    lock->IsLocked(isLocked);
    if (isLocked) {
      areSomeLocked = true;
      continue;
    }
    const ZolIUpgradeDrwUpdate_var drawing = object;
    ZOL_CHECK_HANDLER(drawing, continue);
    ZOL_CHECK_TRUE(SUCCEEDED(drawing->UpdateDrawing()));
    if (!IsPrevented(location, "PreventViewGeomUpgrade"))
      ZOL_CHECK_TRUE(SUCCEEDED(upgrade->Upgrade(context)));
    ZolDfsVisuEventsToolbox::DispatchModify(object);
  }
  if (areSomeLocked) WarnOfLockedViews();
  return S_OK;
}

void ZolQelUpgradeCmd::WarnOfLockedViews() const
{
  constexpr std::uint64_t Warning = 0x8000000;
  const ZolString catalog = GetResourceFilename(0);
  ZolDialog* const box = ZolDfuCreateProblemMsgBox(
      "ZolQelUpgradeLockedViewDlg", ZolMsgCatalog::BuildMessage(catalog, "ViewsLockedMessage"), Warning);
  if (box) box->SetTitle(ZolMsgCatalog::BuildMessage(catalog, "ViewsLockedTitle"));
}
