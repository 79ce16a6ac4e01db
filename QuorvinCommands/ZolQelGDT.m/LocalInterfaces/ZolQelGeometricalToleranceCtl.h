#pragma once
#include "ZolQelGeometricalToleranceItem.h"

class ZolVidCtlTab;
class ZolVidFraWindow;

/** The content of the tolerance panel: a page for each line, buttons that add one, and the texts above and below the frame. It
 * changes no drawing: what the user does leaves it as notifications. Lines count from 1. */
class ZolQelGeometricalToleranceCtl : public ZolVidCtl {
  ZOL_CLASS(ZolQelGeometricalToleranceCtl);
  ZOL_CATALOG(ZolQelGeometricalToleranceCtl, ZolVidCtl);

public:
  ZolQelGeometricalToleranceCtl() = default;
  explicit ZolQelGeometricalToleranceCtl(const ZolToleranceChoices& choices);
  /** The panel around it, in a window of its own, not yet shown. */
  static ZolVidFraWindow* CreatePanel(ZolCommand* father, const ZolToleranceChoices& choices);

  /** The user can remove the line by an entry of its combo. */
  void AddLine(ZolQelGeometricalToleranceItemData* data, bool canBeRemoved);
  /** The same for a line that starts from the remembered value and references. */
  void AddRestoredLine(ZolQelGeometricalToleranceItemData* data);
  void RemoveLine(int line);
  void RemoveAllLines();
  /** The one that the user sees; 0 without lines. */
  int GetCurrentLine() const;
  void SetCurrentLine(int line);
  void SetNoTolLineEntry(int line, bool show);
  void SetRemoveLineEntry(int line, bool show);
  void SetUpTextIndicator(const ZolUnicodeString& text);
  void SetDownTextIndicator(const ZolUnicodeString& text);
  /** For lines added from now on. */
  void SetReferenceLists(const ZolReferenceItems& datums, const ZolReferenceItems& datumSystems);

  void ResetValues();
  /** Only the first line is remembered. */
  void RestoreValues();
  void StoreValues();

  // What its widgets show, give and run

  const ZolString& GetRepositoryName() const { return _choices.repositoryName; }
  ZolString GetUpTextPreferenceName() const { return "GeometricalTolerance_UpText"; }
  ZolString GetLowTextPreferenceName() const { return "GeometricalTolerance_LowText"; }
  void FillFormTolerances(ZolINUVCollection* buttons) { FillButtons(buttons, _choices.form); }
  void FillPositionTolerances(ZolINUVCollection* buttons) { FillButtons(buttons, _choices.position); }
  void FillRunoutTolerances(ZolINUVCollection* buttons) { FillButtons(buttons, _choices.runout); }
  void FillTextSymbols(ZolINUVCollection* symbols);
  void SetGlobalIndicatorsExpanded(bool expanded) { _isExpanded = expanded; }
  bool AreGlobalIndicatorsExpanded() const { return _isExpanded; }
  bool GetRestoreFlag() const { return _isRestored; }
  bool GetStoreFlag() const { return _isStored; }
  const ZolUnicodeString& GetUpTextIndicator() const { return _upText; }
  const ZolUnicodeString& GetDownTextIndicator() const { return _downText; }
  void UpTextIndicatorChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void DownTextIndicatorChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

protected:
  void TemplateDataUpdated() override;

private:
  void FillButtons(ZolINUVCollection* buttons, const ZolSymbolEntries& characteristics);
  /** Null for a page that is none. */
  ZolQelGeometricalToleranceItem* GetLine(int line) const;
  /** 0 for an item that has left the panel. */
  int GetLineIndex(const ZolQelGeometricalToleranceItem* item) const;
  /** The item that raised the event, and its line; null when it has left the panel. */
  ZolQelGeometricalToleranceItemData* FindChanged(ZolNUVEventArgs* args, int& line) const;
  void Tell(ZolNotification* notification);

  void OnSymbolButtonPressed(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnToleranceChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnToleranceValueChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  template <int Reference>
  void OnReferenceValueChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

  ZolToleranceChoices _choices;
  ZolUnicodeString _upText, _downText;
  bool _isRestored = false, _isStored = false;
  bool _isExpanded = false;      // the area of what belongs to the whole frame
  ZolVidCtlTab* _tab = nullptr;  // of the style
};
