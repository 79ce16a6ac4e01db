#pragma once
#include "ZolAnnLabelIndexToolbox.h"
#include "ZolAnnSplitOptions.h"
#include "ZolIDuiGeoLocationOverload.h"
#include "ZolINUVCollection.h"
#include "ZolIQelSortableTable.h"
#include "ZolOwned.h"
#include "ZolReferenceOrigin.h"
#include "ZolVidCtl.h"
#include "ZolVrnScale.h"

class ZolQelTableSortDlg;
class ZolQelTableSortProcessor;
class ZolQelTableSortStrategy;
class ZolQozTolerances;
class ZolSplitOptionsWindow;
class ZolSysPreferenceRepository;
class ZolVidFraDialog;

/**
 * The panel in which the user says in which axis system points are measured, where the symbol of the 2D reference axis system
 * lies, and what the table of their coordinates looks like. It remembers his choices, those of the columns for each kind
 * of axis system.
 */
class ZolQelDimTableCreationPanel : public ZolVidCtl {
  ZOL_CLASS(ZolQelDimTableCreationPanel);
  ZOL_CATALOG(ZolQelDimTableCreationPanel, ZolVidCtl);

public:
  ZolQelDimTableCreationPanel() : ZolVidCtl(nullptr, ClassName()) {}
  ZolQelDimTableCreationPanel(ZolCommand* father, const ZolQozTolerances& tolerances);
  ~ZolQelDimTableCreationPanel() override;

  // ---- the owner, in this order
  void SetRepositoryName(const ZolString& name);
  void SetTableAndSortStrategy(const ZolIQelSortableTable_var& table, ZolQelTableSortStrategy* strategy);
  void Build();
  /** Before a new list of axis systems. */
  void RemoveAxisSystems();
  void SetGeoLocationOverload(const ZolBaseUnknown_var& provider) { _geoLocation = provider; }
  void AppendAxisSystem(const ZolUnicodeString& label);
  /** Line 0 is the 2D reference axis system; the last one is that on earth, when there is one. */
  void SetSelectedAxisSystem(int line);

  void SetReferenceElements(const ZolListValZolISpecObject_var& elements)
  {
    _symbol = ZolReferenceOrigin(elements);
  }
  /** As the user has chosen; a new symbol lies there in any case. */
  void ShowSymbol() const { _symbol.Show(GetVisibleFlagOf2DRefAxisSysOpt(), _place.isCreated); }
  /** In millimetres of the view. */
  void SetOriginValues(double x, double y);
  /** Of the element on which the origin lies. */
  void SetOriginName(const ZolUnicodeString& name);

  /** The axis system has been changed: points are picked or the origin is placed. */
  static ZolNUVEvent* AxisSystemModeChanged();
  ZolNotification* GetReferenceOriginNotification()
  {
    return GetOwnNotification<ZolReferenceOriginNotification>();
  }
  /** Closes the windows that the user has opened from here. */
  void HideOptions();
  /** For the next table. */
  void WritePreferences() const;

  // ---- what he has chosen
  int GetSelectedAxisSystem() const { return _kind.line; }
  bool IsOnEarth() const { return IsOnEarth(_kind.line); }
  /** A ZolReferenceType. */
  int GetSelectedLabelType() const { return _kind.labelType; }
  int GetStartingIndex() const { return _startingIndex; }
  /** The symbol does not stay in the drawing. */
  bool GetAxisSystemDestruction() const { return GetVisibleFlagOfZCoord() || !_place.isCreated; }
  ZolAnnSplitOptions GetSplitOption() const;
  /** Who sorts as he has said, with a reference, or null. */
  ZolQelTableSortProcessor* ApplySort();

  // ---- shown by the style: the axis systems and the symbol
  ZolINUVCollection_var GetAxisSystems() const { return _axisSystems; }
  void SetAxisSystems(const ZolINUVCollection_var& lines);
  bool GetVisibleFlagOf2DRefAxisSysOpt() const { return _kind.line == 0; }
  bool GetVisibleFlagOfZCoord() const { return _kind.line > 0; }
  double GetXOfReferenceAxisSystem() const { return _place.x; }
  double GetYOfReferenceAxisSystem() const { return _place.y; }
  double GetAngleOfReferenceAxisSystem() const { return _place.angle; }
  void SetXOfReferenceAxisSystem(double x) { MoveOrigin(x, _place.y); }
  void SetYOfReferenceAxisSystem(double y) { MoveOrigin(_place.x, y); }
  void SetAngleOfReferenceAxisSystem(double angle);
  double GetLengthMinimumValue() const { return -GetLengthMaximumValue(); }
  double GetLengthMaximumValue() const { return ToShownLength(_lengthBound * _scale); }
  double GetLengthStepValue() const { return ToShownLength(10); }
  double GetAngleMaximumValue() const;
  double GetAngleStepValue() const;
  const ZolUnicodeString& GetOriginName() const { return _place.originName; }
  bool GetVisibleFlagOfOriginName() const { return !_place.originName.IsEmpty(); }
  bool GetCreationOfRefAxisSysCheckState() const { return _place.isCreated; }
  void SetCreationOfRefAxisSysCheckState(bool isCreated);

  // ---- the columns
  ZolINUVCollection_var GetLabelTypes() const { return _labelTypes; }
  void SetLabelTypes(const ZolINUVCollection_var& lines);
  void SetSelectedLabelType(int type);
  bool GetEnableFlagOfLabelOptions() const { return _kind.labelType != ZolReferenceNone; }
  bool GetPointNameColumnCheckState() const { return _kind.hasPointName; }
  bool GetXColumnCheckState() const { return _kind.hasX; }
  bool GetYColumnCheckState() const { return _kind.hasY; }
  bool GetZColumnCheckState() const { return _kind.hasZ; }
  void SetPointNameColumnCheckState(bool on) { Set(_kind.hasPointName, on, "PointNameColumnCheckState"); }
  void SetXColumnCheckState(bool on) { Set(_kind.hasX, on, "XColumnCheckState"); }
  void SetYColumnCheckState(bool on) { Set(_kind.hasY, on, "YColumnCheckState"); }
  void SetZColumnCheckState(bool on) { Set(_kind.hasZ, on, "ZColumnCheckState"); }
  const ZolUnicodeString& GetLabelColumnTitle() const { return _kind.labelTitle; }
  const ZolUnicodeString& GetPointNameColumnTitle() const { return _kind.pointNameTitle; }
  const ZolUnicodeString& GetXColumnTitle() const { return _kind.xTitle; }
  const ZolUnicodeString& GetYColumnTitle() const { return _kind.yTitle; }
  const ZolUnicodeString& GetZColumnTitle() const { return _kind.zTitle; }
  void SetLabelColumnTitle(const ZolUnicodeString& title)
  {
    Set(_kind.labelTitle, title, "LabelColumnTitle");
  }
  void SetPointNameColumnTitle(const ZolUnicodeString& title)
  {
    Set(_kind.pointNameTitle, title, "PointNameColumnTitle");
  }
  void SetXColumnTitle(const ZolUnicodeString& title) { Set(_kind.xTitle, title, "XColumnTitle"); }
  void SetYColumnTitle(const ZolUnicodeString& title) { Set(_kind.yTitle, title, "YColumnTitle"); }
  void SetZColumnTitle(const ZolUnicodeString& title) { Set(_kind.zTitle, title, "ZColumnTitle"); }

  // ---- the table
  const ZolUnicodeString& GetTableTitle() const { return _tableTitle; }
  void SetTableTitle(const ZolUnicodeString& title);
  bool GetTransposeCheckState() const { return _isTransposed; }
  bool GetSortCheckState() const { return _isSorted; }
  bool GetSplitCheckState() const { return _isSplit; }
  void SetTransposeCheckState(bool on) { Set(_isTransposed, on, "TransposeCheckState"); }
  void SetSortCheckState(bool on) { Set(_isSorted, on, "SortCheckState"); }
  void SetSplitCheckState(bool on) { Set(_isSplit, on, "SplitCheckState"); }

  // ---- the sections
  bool GetExpandedFlagOfAxisSystems() const { return _showsAxisSystems; }
  bool GetExpandedFlagOfTableParams() const { return _showsColumns; }
  bool GetExpandedFlagOfTableFormat() const { return _showsFormat; }
  void SetExpandedFlagOfAxisSystems(bool on) { Set(_showsAxisSystems, on, "ExpandedFlagOfAxisSystems"); }
  void SetExpandedFlagOfTableParams(bool on) { Set(_showsColumns, on, "ExpandedFlagOfTableParams"); }
  void SetExpandedFlagOfTableFormat(bool on) { Set(_showsFormat, on, "ExpandedFlagOfTableFormat"); }

  // ---- run by the buttons of the style
  void CB_ReflectHorOriginReference(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    MirrorSymbol(ZolReferenceOrigin::HorizontalAxis);
  }
  void CB_ReflectVerOriginReference(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    MirrorSymbol(ZolReferenceOrigin::VerticalAxis);
  }
  void CB_LabelsOptionsPress(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_SortOptionsPress(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_SplitOptionsPress(ZolBaseUnknown*, ZolNUVEventArgs*);

private:
  friend class ZolReferenceOrigin;

  /** How the symbol lies, in the units that are shown. */
  struct Place {
    double x = 0, y = 0, angle = 0;
    ZolUnicodeString originName;
    bool isCreated = true;
    bool operator==(const Place&) const = default;
  };
  /** An axis system, with the columns that the user has chosen for its kind. */
  struct Kind {
    int line = -1;
    ZolString prefix;  // of what is remembered for its kind
    int labelType = -1;
    bool hasPointName = true, hasX = true, hasY = true, hasZ = true;
    ZolUnicodeString labelTitle, pointNameTitle, xTitle, yTitle, zTitle;
  };
  struct Column;
  static const Column s_columns[];

  /** Without any effect on the symbol. */
  void Show(const Place& place);
  void Show(const Kind& kind);

  void SetPlace(const Place& place);
  void MoveOrigin(double x, double y);
  void TransformSymbol(const ZolMathTransformation2D& transformation);
  void MirrorSymbol(ZolReferenceOrigin::Element axis);
  void TellChange() { SendOwnNotification<ZolReferenceOriginNotification>(); }
  double ToShownLength(double millimetres) const;

  template <class T>
  bool Set(T& field, const T& value, const char* property)
  {
    if (field == value) return false;
    field = value;
    Announce(property);
    return true;
  }
  void Announce(const char* property);

  ZolSysPreferenceRepository* OpenRepository() const;
  void ReadPreferences();
  bool IsOnEarth(int line) const;
  ZolString GetKindPrefix(int line) const;
  bool ReadKind();
  void WriteKind(ZolSysPreferenceRepository& preferences) const;

  void CreateSortDialog();
  void UpdateLowerLimOfMaxRowsForSplitTable();
  void CB_ReferenceOptionClosed(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_SortDialogAccepted(ZolCommand*, ZolNotification*, void*);

  ZolOwned<ZolVidFraDialog> _referenceOptions;  // only while it is open
  ZolOwned<ZolSplitOptionsWindow> _splitOptions;
  ZolOwned<ZolQelTableSortDlg> _sortOptions;
  ZolINUVCollection_var _axisSystems, _labelTypes;  // the lines of the combos

  Place _place;
  Kind _kind;
  int _startingIndex = 1;
  ZolUnicodeString _tableTitle;
  bool _isTransposed = false, _isSorted = false, _isSplit = false;
  bool _showsAxisSystems = true, _showsColumns = true, _showsFormat = true;

  double _lengthBound = 0, _angularTolerance = 0;
  ZolVrnScale _scale;  // of the model, which chooses the unit of lengths
  ZolString _repositoryName;
  ZolReferenceOrigin _symbol;
  ZolIQelSortableTable_var _table;
  ZolVar<ZolQelTableSortStrategy> _strategy;
  ZolIDuiGeoLocationOverload_var _geoLocation;
};
