#pragma once
#include "ZolIDftGDT.h"
#include "ZolOwned.h"
#include "ZolQelGeometricalToleranceItem.h"

class ZolQelGeometricalToleranceCtl;
class ZolQelGeometricalTolerancePanel;
class ZolVidFraWindow;

/** What the frame points at: not every characteristic suits it. */
enum ZolGDTSelectObject : int { ZolGDTOnCircle = 0, ZolGDTOnSpline = 1, ZolGDTOnOther = 2 };

/** The panel of the tolerance command, whichever the user works with. What is entered in it is in the drawing at once. */
class ZolQelGeometricalTolerancePanelBox : public ZolCommand {
  ZOL_CLASS(ZolQelGeometricalTolerancePanelBox);

public:
  ZolQelGeometricalTolerancePanelBox(ZolCommand* father, ZolIDftStandard* standard, unsigned char hasFilter);

  void Build() {}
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
  void SetSelectElement(ZolGDTSelectObject kind) {}
  /** Picked in the drawing. */
  void SetDatumStringInCurrEditor(const ZolUnicodeString& datum) {}
  unsigned char RemoveCurrentLineIfNecessary() { return 1; }

  ZolNotification* GetOkNotification() const;
  ZolNotification* GetCancelNotification() const;
  /** Of the window's close box; null without one. */
  ZolNotification* GetCloseNotification() const { return nullptr; }
  /** Who sends them. */
  ZolCommand* GetNotifManager() { return this; }

private:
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
  ZolOwned<ZolVidFraWindow> _window;
};
