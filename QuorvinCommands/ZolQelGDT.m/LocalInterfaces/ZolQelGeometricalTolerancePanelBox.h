#pragma once
#include "ZolDftGDTDialog.h"
#include "ZolOwned.h"
#include "ZolQelGeometricalToleranceItem.h"

class ZolQelGeometricalToleranceCtl;
class ZolQelGeometricalTolerancePanel;
class ZolVidFraWindow;

/** The panel of the tolerance command: the declarative one, or the classic dialog where the switch "Zol_OGT_LA" is on. What is
 * entered in it is in the drawing at once. */
class ZolQelGeometricalTolerancePanelBox : public ZolCommand {
  ZOL_CLASS(ZolQelGeometricalTolerancePanelBox);

public:
  ZolQelGeometricalTolerancePanelBox(ZolCommand* father, ZolIDftStandard* standard, unsigned char hasFilter);

  void Build();
  void Open(unsigned char flag);
  void SetVisibleFlag(unsigned char visible);
  /** Mode 0: a creation, which starts from the remembered values. */
  void Display(const int& mode, const int& notify);
  void SetCurrentStyle(const ZolUnicodeString& standardName, const ZolUnicodeString& styleName);
  /** The user can pick the datums, and the sets of them that other tolerances refer to. */
  void SetGDTObject(ZolIDftGDT* tolerance, const ZolReferenceItems& datums,
                    const ZolReferenceItems& references);
  /** The tolerance has changed elsewhere. */
  void UpdatePanel();
  void SetSelectElement(ZolGDTSelectObject kind);
  /** Picked in the drawing. */
  void SetDatumStringInCurrEditor(const ZolUnicodeString& datum);
  unsigned char RemoveCurrentLineIfNecessary();

  ZolNotification* GetOkNotification() const;
  ZolNotification* GetCancelNotification() const;
  /** Of the window's close box; null without one. */
  ZolNotification* GetCloseNotification() const;
  /** Who sends them. */
  ZolCommand* GetNotifManager();

private:
  void CreatePanel();
  ZolQelGeometricalTolerancePanel* GetPanel() const;
  ZolQelGeometricalToleranceCtl* GetControl() const;
  ZolVar<ZolQelGeometricalToleranceItemData> CreateItem(int line) const;
  int CountLines() const;
  bool HasCharacteristic(int line) const;
  HRESULT SetToleranceType(int line, const ZolUnicodeString& token);
  void RemoveLine(int line);

  void ToleranceAdded(ZolCommand*, ZolNotification* notification, void*);
  void ToleranceChanged(ZolCommand*, ZolNotification* notification, void*);
  void ToleranceValueChanged(ZolCommand*, ZolNotification* notification, void*);
  void ReferenceValueChanged(ZolCommand*, ZolNotification* notification, void*);
  void UpTextIndicatorChanged(ZolCommand*, ZolNotification* notification, void*);
  void DownTextIndicatorChanged(ZolCommand*, ZolNotification* notification, void*);
  void OkCancelPressed(ZolCommand*, ZolNotification* notification, void*);

  ZolIDftStandard_var _standard;
  ZolIDftGDT_var _tolerance;
  ZolEngineeringSymbols _valueSymbols, _datumSymbols, _noteSymbols;  // that texts may contain
  // One of them
  ZolOwned<ZolDftGDTDialog> _dialog;
  ZolOwned<ZolVidFraWindow> _window;
};
