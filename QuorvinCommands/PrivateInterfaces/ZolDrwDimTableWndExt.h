#pragma once
#include "ZolFrmDialog.h"
#include "ZolOwned.h"
#include "ZolReferenceOrigin.h"

class ZolAnnSplitOptions;
class ZolDlgCheckButton;
class ZolDlgCombo;
class ZolDlgPushButton;
class ZolDlgSpinner;
class ZolDrwMemCheckButton;
class ZolDrwMemEditor;
class ZolDrwTableSortWnd;
class ZolQelTableSplitDlg;
class ZolQozTolerances;

/**
 * The classic window in which the user of a command for tables of dimensions says where the symbol of the reference axis system
 * lies and what the table looks like. Derived windows add what their kind of table needs, and fill the list of axis systems:
 * its line 0 is that of the symbol.
 */
class ZolDrwDimTableWndExt : public ZolFrmDialog {
  ZOL_CLASS(ZolDrwDimTableWndExt);
  ZOL_CATALOG(ZolDrwDimTableWndExt, ZolFrmDialog);

public:
  explicit ZolDrwDimTableWndExt(const ZolQozTolerances& tolerances);
  ~ZolDrwDimTableWndExt() override;

  /** The frame of the derived window below the title of the table, or null. */
  virtual ZolDialog* CreateSpecificFrame(ZolDialog* parent) = 0;
  /** The columns by which the table can be sorted. */
  virtual void GetSortCriteriaNames(ZolListValZolUnicodeString& names) = 0;

  /** Once it has its father. */
  void Build();
  void SetReferenceElements(const ZolListValZolISpecObject_var& elements)
  {
    _symbol = ZolReferenceOrigin(elements);
  }
  /** As the user has chosen; a new symbol lies there in any case. */
  void ShowSymbol() const;
  /** Closes the windows that the user has opened from here. */
  void HideOptions();
  /** For the next table. */
  void StoreChoices() const;
  ZolNotification* GetReferenceOriginNotification()
  {
    return GetOwnNotification<ZolReferenceOriginNotification>();
  }

  /** The symbol can be placed: its axis system is selected. */
  bool GetAxisSystemCreation() const;
  /** The symbol does not stay in the drawing. */
  bool GetAxisSystemDestruction() const;
  ZolUnicodeString GetAxisSystemName() const;
  // In millimetres. With `notify` the symbol moves.
  double GetXOriginValue() const { return GetLength(_x); }
  double GetYOriginValue() const { return GetLength(_y); }
  double GetZOriginValue() const { return GetLength(_z); }
  void SetXOriginValue(double x, int notify) { SetLength(_x, x, notify); }
  void SetYOriginValue(double y, int notify) { SetLength(_y, y, notify); }
  void SetZOriginValue(double z, int notify) { SetLength(_z, z, notify); }

  ZolUnicodeString GetTableTitle() const;
  bool TransposeTable() const;
  bool SplitTable() const;
  HRESULT GetSplitOption(ZolAnnSplitOptions& options) const;
  ZolQelTableSplitDlg* GetTableSplitPanel() const;
  /** As in ZolDrwTableSortWnd. */
  ZolRawCollint GetListOfSortIndex() const;

  /** To where the spinners say. */
  void TranslateReferenceOrigin(ZolCommand*, ZolNotification*, void*);

protected:
  /** The user has selected another axis system: 1 one of the part, -1 that of the symbol. */
  virtual void ComboModif(int kind) {}

  ZolDlgCombo* _axisSystemCombo = nullptr;

private:
  friend class ZolReferenceOrigin;

  /** What the widgets say of the symbol, in metres and radians. */
  struct SymbolPlace {
    double x = 0, y = 0, angle = 0;
    int axisSystem = -1;
    bool isCreated = true;
    bool operator==(const SymbolPlace&) const = default;
  };
  SymbolPlace ReadPlace() const;
  /** Without any effect on the symbol. */
  void Show(const SymbolPlace& place);
  /** The symbol has followed the widgets. */
  void KeepPlace();

  void BuildAxisSystems();
  void BuildSymbol();
  void BuildTitle();
  void BuildFormat();
  void BuildOptions();
  void Listen();
  static double GetLength(const ZolDlgSpinner* spinner);
  void SetLength(ZolDlgSpinner* spinner, double millimetres, int notify);
  void EnableSymbol(bool isEnabled);
  void Mirror(ZolReferenceOrigin::Element axis);

  void ShowOrHideOrigineReference(ZolCommand*, ZolNotification*, void*);
  void RotateReferenceOrigin(ZolCommand*, ZolNotification*, void*);
  void ReflectHorizontalyReferenceOrigin(ZolCommand*, ZolNotification*, void*);
  void ReflectVerticalyReferenceOrigin(ZolCommand*, ZolNotification*, void*);
  void AxisComboModifExt(ZolCommand*, ZolNotification*, void*);
  void EnableOrDisableSortPanel(ZolCommand*, ZolNotification*, void*);
  void ActivateSortPanel(ZolCommand*, ZolNotification*, void*);
  void EnableOrDisableSplitPanel(ZolCommand*, ZolNotification*, void*);
  void ActivateSplitPanel(ZolCommand*, ZolNotification*, void*);
  void DeactivateSplitPanel(ZolCommand*, ZolNotification* notification, void*);
  void UpdateLowerLimOfMaxRowsForSplitTable(ZolCommand*, ZolNotification*, void*);

  ZolReferenceOrigin _symbol;
  SymbolPlace _place;  // for which the symbol stands
  const double _lengthBound, _angularTolerance;

  // Children of the window; null until it is built
  ZolDlgSpinner *_x = nullptr, *_y = nullptr, *_z = nullptr, *_angle = nullptr;
  ZolDlgPushButton *_flipHorizontal = nullptr, *_flipVertical = nullptr;
  ZolDlgCheckButton* _creation = nullptr;
  ZolDrwMemEditor* _title = nullptr;
  ZolDrwMemCheckButton *_transposes = nullptr, *_sorts = nullptr, *_splits = nullptr;
  ZolDlgPushButton *_sortButton = nullptr, *_splitButton = nullptr;

  ZolOwned<ZolDrwTableSortWnd> _sortOptions;
  ZolOwned<ZolQelTableSplitDlg> _splitOptions;
};
