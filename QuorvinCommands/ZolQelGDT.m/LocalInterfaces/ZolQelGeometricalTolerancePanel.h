#pragma once
#include "ZolQelMemCtl.h"
#include "ZolToleranceNotifs.h"

class ZolQelGeometricalToleranceCtl;

/** The declarative tolerance panel: its content with OK, Cancel and Reset. What the content tells goes on to the panel's father,
 * and so do OK and Cancel. */
class ZolQelGeometricalTolerancePanel : public ZolQelMemCtl {
  ZOL_CLASS(ZolQelGeometricalTolerancePanel);

public:
  ZolQelGeometricalTolerancePanel(ZolQelGeometricalToleranceCtl* content, const ZolString& repositoryName);

  /** Null, with a failed check, without one. */
  ZolQelGeometricalToleranceCtl* GetControl();
  ZolNotification* GetOkNotification() const { return _ok; }
  ZolNotification* GetCancelNotification() const { return _cancel; }

private:
  void ResetWidgets() override;
  void RestoreValues() override;
  void StoreValues() override;
  void RelayNotification(ZolCommand* sender, ZolNotification* notification, void* data);
  void OnOk(ZolBaseUnknown*, ZolNUVEventArgs*) { SendNotification(GetFather(), _ok); }
  void OnCancel(ZolBaseUnknown*, ZolNUVEventArgs*) { SendNotification(GetFather(), _cancel); }

  const ZolVar<ZolNotification> _ok = ZolTake<ZolNotification>(new ZolQelToleranceOkNotif);
  const ZolVar<ZolNotification> _cancel = ZolTake<ZolNotification>(new ZolQelToleranceCancelNotif);
};
