/*
 * Backs the panel in which the user sets up a table of point coordinates: axis system, columns,
 * labels, sorting and splitting. The state falls into two groups: the kind holds the selected axis
 * system with its columns, and the place holds the origin, angle and creation flag of the
 * reference axis system. SetSelectedAxisSystem and SetPlace announce what changed, then give the
 * symbol the state before and after through RecordShown. The repository name, table and sort
 * strategy must be set before Build, which reads the preferences and creates the split and sort
 * windows. The destructor writes the preferences back.
 */
#include "ZolQelDimTableCreationPanel.h"

#include "ZolDfuFrameToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelReferenceOptionPanel.h"
#include "ZolQelSplitTableVID.h"
#include "ZolQelTableSortDlg.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolSettingRepository.h"
#include "ZolSplitOptionsWindow.h"
#include "ZolVidCtlCombo.h"
#include "ZolWindowLook.h"

typedef ZolQelDimTableCreationPanel Panel;

ZOL_REGISTER(ZolQelDimTableCreationPanel, Implementation, ZolVidCtl, "ZolNull");
ZOL_NUV_EVENT(ZolQelDimTableCreationPanel, AxisSystemModeChanged, "AxisSystemModeChanged", FromWidget,
              ZolNUVEventArgs);

// The names published here are repeated as plain strings in the calls to Announce and in
// s_columns. A property renamed here must be renamed there too, as the compiler does not compare
// them.
ZOL_NUV_BUILDER(ZolQelDimTableCreationPanel, "ZolVidCtl")
{
  ZOL_NUV_PROPERTY(Panel, AxisSystems, "ZolINUVCollection");
  ZOL_NUV_PROPERTY(Panel, XOfReferenceAxisSystem, "double");
  ZOL_NUV_PROPERTY(Panel, YOfReferenceAxisSystem, "double");
  ZOL_NUV_READ_ONLY(Panel, LengthMinimumValue, "double");
  ZOL_NUV_READ_ONLY(Panel, LengthMaximumValue, "double");
  ZOL_NUV_READ_ONLY(Panel, LengthStepValue, "double");
  ZOL_NUV_PROPERTY(Panel, AngleOfReferenceAxisSystem, "double");
  ZOL_NUV_READ_ONLY(Panel, AngleMaximumValue, "double");
  ZOL_NUV_READ_ONLY(Panel, AngleStepValue, "double");
  ZOL_NUV_PROPERTY(Panel, LabelTypes, "ZolINUVCollection");

  ZOL_NUV_PROPERTY(Panel, ExpandedFlagOfAxisSystems, "bool");
  ZOL_NUV_PROPERTY(Panel, ExpandedFlagOfTableParams, "bool");
  ZOL_NUV_PROPERTY(Panel, ExpandedFlagOfTableFormat, "bool");
  ZOL_NUV_PROPERTY(Panel, SelectedAxisSystem, "int");
  ZOL_NUV_PROPERTY(Panel, CreationOfRefAxisSysCheckState, "bool");
  ZOL_NUV_READ_ONLY(Panel, VisibleFlagOfOriginName, "bool");
  ZOL_NUV_PROPERTY(Panel, SelectedLabelType, "int");
  ZOL_NUV_PROPERTY(Panel, PointNameColumnCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, XColumnCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, YColumnCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, ZColumnCheckState, "bool");
  ZOL_NUV_READ_ONLY(Panel, EnableFlagOfLabelOptions, "bool");
  ZOL_NUV_READ_ONLY(Panel, VisibleFlagOfZCoord, "bool");
  ZOL_NUV_READ_ONLY(Panel, VisibleFlagOf2DRefAxisSysOpt, "bool");
  ZOL_NUV_PROPERTY(Panel, TransposeCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, SortCheckState, "bool");
  ZOL_NUV_PROPERTY(Panel, SplitCheckState, "bool");

  ZOL_NUV_READ_ONLY(Panel, OriginName, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, TableTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, LabelColumnTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, PointNameColumnTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, XColumnTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, YColumnTitle, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, ZColumnTitle, "ZolUnicodeString");

  builder->AddEvent("AxisSystemModeChanged", &Panel::AxisSystemModeChanged);
  ZOL_NUV_HANDLER(Panel, CB_ReflectHorOriginReference);
  ZOL_NUV_HANDLER(Panel, CB_ReflectVerOriginReference);
  ZOL_NUV_HANDLER(Panel, CB_LabelsOptionsPress);
  ZOL_NUV_HANDLER(Panel, CB_SortOptionsPress);
  ZOL_NUV_HANDLER(Panel, CB_SplitOptionsPress);
}

/** What the user chooses for a column, by the names of the published properties. */
struct Panel::Column {
  // Each name serves twice: it is announced as a property, and it is added to the prefix of the
  // kind to form the preference key. Renaming one therefore also loses the values users have
  // stored under it.
  const char* flag;  // null where the type of labels decides
  // Null together with the flag, so ReadKind and WriteKind test the flag before they go through
  // this pointer.
  bool Kind::*isShown;
  const char* title;
  ZolUnicodeString Kind::*text;
  // The message behind this key is the default for a title with no stored preference. For the X, Y
  // and Z columns a name from the geographic location goes before it.
  const char* firstText;  // its key
};

// clang-format off
const Panel::Column Panel::s_columns[] = {
    {nullptr,                     nullptr,             "LabelColumnTitle",     &Kind::labelTitle,     "REF"},
    {"PointNameColumnCheckState", &Kind::hasPointName, "PointNameColumnTitle", &Kind::pointNameTitle, "POINTSTITLE"},
    {"XColumnCheckState",         &Kind::hasX,         "XColumnTitle",         &Kind::xTitle,         "XTITLE"},
    {"YColumnCheckState",         &Kind::hasY,         "YColumnTitle",         &Kind::yTitle,         "YTITLE"},
    {"ZColumnCheckState",         &Kind::hasZ,         "ZColumnTitle",         &Kind::zTitle,         "ZTITLE"},
};
// clang-format on

static ZolUnicodeString Message(const char* key)
{
  return ZolMsgCatalog::BuildMessage(ZolQelDimTableCreationPanel::ClassName(), key);
}

// ---- life

ZolQelDimTableCreationPanel::ZolQelDimTableCreationPanel(ZolCommand* father,
                                                         const ZolQozTolerances& tolerances)
    : ZolVidCtl(father, ClassName()),
      _lengthBound(tolerances.GetTolerance(ZolQozTolerances::Limit)),
      _angularTolerance(tolerances.GetTolerance(ZolQozTolerances::Angle))
{}

ZolQelDimTableCreationPanel::~ZolQelDimTableCreationPanel() { WritePreferences(); }

void ZolQelDimTableCreationPanel::SetRepositoryName(const ZolString& name)
{
  ZOL_ENSURE_TRUE(!name.IsEmpty());
  _repositoryName = name;
}

void ZolQelDimTableCreationPanel::SetTableAndSortStrategy(const ZolIQelSortableTable_var& table,
                                                          ZolQelTableSortStrategy* strategy)
{
  ZOL_ENSURE_PTR(table && strategy);
  _table = table;
  _strategy = strategy;
}

// The steps depend on each other: the preferences supply the table title that the split window
// needs, and the sort dialog is initialized with the table and strategy given earlier.
void ZolQelDimTableCreationPanel::Build()
{
  // Both ToShownLength and MoveOrigin pick the length unit by this scale, so no length should be
  // converted before this point.
  _scale = ZolQozTolerances::GetScaleFromObject(
      ZolQeuEditorToolbox::GetActiveWorkingView<ZolBaseUnknown>(ZolFrmEditor::GetCurrentEditor()));
  ReadPreferences();
  SetCustomStyle("ZolQelDimTableCreationPanel.nuvstyle", "Default", "");
  _splitOptions = new ZolSplitOptionsWindow(this, "ZolQelSplitTableFraDialog", ZolTableSplitChoice::TitleOnly,
                                            _repositoryName);
  // ReadPreferences sets the title directly, at a time when there was no split window to tell, so
  // the number of header rows is passed on now.
  UpdateLowerLimOfMaxRowsForSplitTable();
  CreateSortDialog();
}

// The dialog is made once, hidden, and kept. ApplySort can thus use it even if the user never
// opens it.
void ZolQelDimTableCreationPanel::CreateSortDialog()
{
  ZOL_ENSURE_TRUE(!_sortOptions);
  _sortOptions = new ZolQelTableSortDlg(this, ZolQelTableSortDlg::OnlyClose);
  AddAnalyseNotificationCB(_sortOptions, _sortOptions->GetAcceptNotification(),
                           &Panel::CB_SortDialogAccepted);
  _sortOptions->Initialize(_strategy, _table, {});
  _sortOptions->SetVisible(0);
}

// The label options are dropped for good, without taking over the starting index as
// CB_ReferenceOptionClosed would. The other two windows are only hidden, because their choices are
// still read by GetSplitOption and ApplySort.
void ZolQelDimTableCreationPanel::HideOptions()
{
  _referenceOptions = nullptr;
  if (_splitOptions) _splitOptions->SetVisibleFlag(0);
  if (_sortOptions) _sortOptions->SetVisible(0);
}

void ZolQelDimTableCreationPanel::Announce(const char* property) { ZolNUVAnnounce(this, property); }

// ---- axis systems

void ZolQelDimTableCreationPanel::SetAxisSystems(const ZolINUVCollection_var& lines)
{
  _axisSystems = lines;
  ZOL_ENSURE_HANDLER(lines);
}

void ZolQelDimTableCreationPanel::RemoveAxisSystems()
{
  ZOL_ENSURE_HANDLER(_axisSystems);
  _axisSystems->RemoveAll();
  // The location belongs to the last line of the old list. If it were kept, IsOnEarth would take
  // the last of the new lines for the geographic one.
  _geoLocation = nullptr;
}

void ZolQelDimTableCreationPanel::AppendAxisSystem(const ZolUnicodeString& label)
{
  ZOL_ENSURE_HANDLER(_axisSystems);
  _axisSystems->Append(ZolTake(new ZolVidImageAndLabelData(label)));
}

bool ZolQelDimTableCreationPanel::IsOnEarth(int line) const
{
  return _geoLocation && _axisSystems && line == _axisSystems->GetCount() - 1;
}

// Switches the columns to those remembered for the new kind of axis system. If both line and
// prefix are unchanged, only the selection is announced again, and the columns the user has edited
// stay as they are.
void ZolQelDimTableCreationPanel::SetSelectedAxisSystem(int line)
{
  // The lines may be new, and another kind of axis system may stand in the same one.
  const ZolString prefix = GetKindPrefix(line);
  if (line == _kind.line && prefix == _kind.prefix) return Announce("SelectedAxisSystem");
  // The copy must be taken before line and prefix are overwritten, since RecordShown needs the
  // complete former state, and ReadKind replaces the columns too.
  const Kind before = _kind;
  _kind.line = line;
  _kind.prefix = prefix;
  for (const char* property : {"SelectedAxisSystem", "VisibleFlagOf2DRefAxisSysOpt", "VisibleFlagOfZCoord"})
    Announce(property);
  // With no repository or no list of axis systems the columns keep their values, and the symbol,
  // the record and the event are left out.
  if (!ReadKind()) return;
  ShowSymbol();
  _symbol.RecordShown(this, before, _kind);
  TellChange();
  // Raised last, so that a listener finds the columns and the symbol already switched.
  ZOL_ENSURE_TRUE(Raise(AxisSystemModeChanged()));
}

// Puts a complete kind on display, columns included, without reading preferences. Unlike
// SetSelectedAxisSystem it makes no record and does not call TellChange, so it can bring back a
// recorded state without recording it again.
void ZolQelDimTableCreationPanel::Show(const Kind& kind)
{
  const bool isOther = kind.line != _kind.line;
  _kind = kind;
  for (const char* property : {"SelectedAxisSystem", "VisibleFlagOf2DRefAxisSysOpt", "VisibleFlagOfZCoord",
                               "SelectedLabelType", "EnableFlagOfLabelOptions"})
    Announce(property);
  for (const Column& column : s_columns) {
    if (column.flag) Announce(column.flag);
    Announce(column.title);
  }
  // The event depends on the line alone: a kind that differs only in its columns or label type
  // does not raise it.
  if (isOther) Raise(AxisSystemModeChanged());
}

// ---- the symbol

double ZolQelDimTableCreationPanel::ToShownLength(double millimetres) const
{
  typedef ZolDfuFrameToolbox Units;
  // The value goes through MKS, so it takes two conversions: 25.4 mm becomes 0.0254 m, and then 1
  // if the unit shown is the inch.
  return Units::ConvertMKSToUnit(Units::GetLengthUnit(_scale, 0),
                                 Units::ConvertUnitToMKS(Units::Millimetre, millimetres));
}

static double ToShownAngle(double degrees)
{
  typedef ZolDfuFrameToolbox Units;
  return Units::ConvertMKSToUnit(Units::GetAngleUnit(), Units::ConvertUnitToMKS(Units::Degree, degrees));
}

// The limit follows the angle unit of the user: 360 in degrees, about 6.283 in radians.
double ZolQelDimTableCreationPanel::GetAngleMaximumValue() const { return ToShownAngle(360); }
double ZolQelDimTableCreationPanel::GetAngleStepValue() const { return ToShownAngle(15); }

// Takes millimetres, whereas MoveOrigin takes the unit of the fields. A move clears the name of
// the origin, so SetOriginName has to come after this call.
void ZolQelDimTableCreationPanel::SetOriginValues(double x, double y)
{
  MoveOrigin(ToShownLength(x), ToShownLength(y));
}

// Moves the fields and the symbol together. The coordinates are in the unit shown. If they equal
// those held, nothing happens and the name of the origin survives.
void ZolQelDimTableCreationPanel::MoveOrigin(double x, double y)
{
  typedef ZolDfuFrameToolbox Units;
  if (x == _place.x && y == _place.y) return;
  Place place = _place;
  place.x = x;
  place.y = y;
  // The name belonged to the former point and no longer fits the new coordinates.
  place.originName = "";
  SetPlace(place);
  if (!_symbol.Has(ZolReferenceOrigin::Origin)) return;
  ZolMathPoint2D origin;
  ZOL_CHECK_HANDLER(_symbol.GetOrigin(origin), return );
  const auto toMillimetres = [unit = Units::GetLengthUnit(_scale, 0)](double length) {
    return Units::ConvertMKSToUnit(Units::Millimetre, Units::ConvertUnitToMKS(unit, length));
  };
  // The shift is measured from where the symbol really is, not from the former fields, so it ends
  // on the target in any case. A symbol at (10, 20) sent to (15, 20) mm is shifted by (5, 0).
  TransformSymbol(ZolMathTransformation2D(ZolMathPoint2D(toMillimetres(x), toMillimetres(y)) - origin));
}

void ZolQelDimTableCreationPanel::SetOriginName(const ZolUnicodeString& name)
{
  Place place = _place;
  place.originName = name;
  SetPlace(place);
}

void ZolQelDimTableCreationPanel::SetAngleOfReferenceAxisSystem(double angle)
{
  typedef ZolDfuFrameToolbox Units;
  if (angle == _place.angle) return;
  // Only the difference is turned, as the symbol already stands at the former angle; from 30 to 45
  // degrees that is 15 degrees, or about 0.262 rad. It must be computed before SetPlace replaces
  // the former angle.
  const double turn = Units::ConvertUnitToMKS(Units::GetAngleUnit(), angle - _place.angle);
  Place place = _place;
  // Values below the tolerance, and with them all negative ones, are held as 0.
  place.angle = _angularTolerance > angle ? 0 : angle;
  SetPlace(place);
  // If 0 was held before, SetPlace finds no difference and announces nothing, so this call alone
  // resets the field.
  if (_place.angle != angle) Announce("AngleOfReferenceAxisSystem");  // the field still shows what was typed
  if (!_symbol.Has(ZolReferenceOrigin::Origin)) return;
  ZolMathPoint2D origin;
  ZOL_CHECK_HANDLER(_symbol.GetOrigin(origin), return );
  // The centre is the symbol's own origin, which therefore stays where it is.
  TransformSymbol(ZolMathTransformation2D(turn, origin, ZolMathTransformation2D::Rotation));
}

// Reflects the symbol about the line through the end points of one of its axes. The place is not
// touched, so the fields for position and angle keep their values.
void ZolQelDimTableCreationPanel::MirrorSymbol(ZolReferenceOrigin::Element axis)
{
  if (!_symbol.Has(axis)) return;
  ZolMathLine2D mirror;
  ZOL_CHECK_HANDLER(_symbol.GetAxis(axis, mirror), return );
  TransformSymbol(ZolMathTransformation2D(mirror));
}

void ZolQelDimTableCreationPanel::TransformSymbol(const ZolMathTransformation2D& transformation)
{
  _symbol.Transform(transformation);
  TellChange();
}

void ZolQelDimTableCreationPanel::SetCreationOfRefAxisSysCheckState(bool isCreated)
{
  if (isCreated == _place.isCreated) return;
  Place place = _place;
  place.isCreated = isCreated;
  SetPlace(place);
  ShowSymbol();
  TellChange();
}

// Every setter of the place changes a copy and passes it here, so one action gives one record
// however many fields it alters. An equal place is ignored and leaves no empty record.
void ZolQelDimTableCreationPanel::SetPlace(const Place& place)
{
  if (place == _place) return;
  const Place before = _place;
  Show(place);
  _symbol.RecordShown(this, before, place);
}

void ZolQelDimTableCreationPanel::Show(const Place& place)
{
  // The new place is stored before anything is announced, because a listener may read the property
  // back at once and must not get the former value.
  const Place before = std::exchange(_place, place);
  const auto announce = [this](bool isOther, const char* property) {
    if (isOther) Announce(property);
  };
  announce(before.x != place.x, "XOfReferenceAxisSystem");
  announce(before.y != place.y, "YOfReferenceAxisSystem");
  announce(before.angle != place.angle, "AngleOfReferenceAxisSystem");
  announce(before.originName != place.originName, "OriginName");
  announce(before.originName != place.originName, "VisibleFlagOfOriginName");
  announce(before.isCreated != place.isCreated, "CreationOfRefAxisSysCheckState");
}

// ---- columns and title

void ZolQelDimTableCreationPanel::SetLabelTypes(const ZolINUVCollection_var& lines)
{
  // The collection comes from outside, but its lines are made here, and whatever it held is
  // removed. The position of a line becomes the label type, which CB_LabelsOptionsPress casts to
  // ZolReferenceType, so the order of the keys has to match that enumeration.
  _labelTypes = lines;
  ZOL_ENSURE_HANDLER(lines);
  lines->RemoveAll();
  for (const char* key :
       {"ReferenceComboUpperCase", "ReferenceComboLowerCase", "ReferenceComboIndex", "ReferenceComboNone"})
    lines->Append(ZolTake(new ZolVidImageAndLabelData(Message(key))));
}

void ZolQelDimTableCreationPanel::SetSelectedLabelType(int type)
{
  if (Set(_kind.labelType, type, "SelectedLabelType")) Announce("EnableFlagOfLabelOptions");
}

void ZolQelDimTableCreationPanel::SetTableTitle(const ZolUnicodeString& title)
{
  // The title takes up a header row of its own, so the split window has to hear of the change.
  if (Set(_tableTitle, title, "TableTitle")) UpdateLowerLimOfMaxRowsForSplitTable();
}

/** The titles of the columns are repeated, and with them that of the table. */
void ZolQelDimTableCreationPanel::UpdateLowerLimOfMaxRowsForSplitTable()
{
  if (_splitOptions) _splitOptions->GetPanel()->SetNbOfDuplicateHeaderRows(_tableTitle.IsEmpty() ? 1 : 2);
}

// ---- windows beside the panel

void ZolQelDimTableCreationPanel::CB_LabelsOptionsPress(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_TRUE(!_referenceOptions);
  auto* const panel = new ZolQelReferenceOptionPanel(this);
  // The type goes first, because the panel turns the index into text according to it.
  panel->SetLabelType(static_cast<ZolReferenceType>(_kind.labelType));
  panel->SetStartingIndex(_startingIndex);

  _referenceOptions = new ZolVidFraDialog(this, "ZolQelReferenceOptionFraDialog");
  _referenceOptions->SetStandardButtons(ZolVidFraDialog::Close);
  _referenceOptions->SetDefaultButton(ZolVidFraDialog::Close);
  _referenceOptions->SetApplicativeWidget(panel);
  ZolSetLook(*_referenceOptions,
             {.title = ZolMsgCatalog::BuildMessage(ZolQelReferenceOptionPanel::ClassName(), "Title"),
              .isCompact = true,
              .isModal = true,
              .hasCloseButton = false});
  // Close is the sole standard button and arrives as a reject, yet what was typed is kept: the
  // handler reads the starting index from the panel.
  _referenceOptions->AddHandler(ZolVidFraDialog::RejectButtonClicked(),
                                ZolNUVMethodHandler(this, &Panel::CB_ReferenceOptionClosed));
  _referenceOptions->SetVisibleFlag(1);
}

void ZolQelDimTableCreationPanel::CB_ReferenceOptionClosed(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_referenceOptions);
  const auto* const panel =
      dynamic_cast<ZolQelReferenceOptionPanel*>(_referenceOptions->GetApplicativeWidget());
  ZOL_ENSURE_PTR(panel);
  // Has to be read before the dialog is released, as the panel is its widget.
  _startingIndex = panel->GetStartingIndex();
  _referenceOptions->SetVisibleFlag(0);
  // CB_LabelsOptionsPress expects no dialog to be left over, so the pointer is cleared for the
  // next press.
  _referenceOptions = nullptr;
}

void ZolQelDimTableCreationPanel::CB_SplitOptionsPress(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_splitOptions);
  _splitOptions->SetVisibleFlag(1);
}

// Gives default options as long as Build has not created the window.
ZolAnnSplitOptions ZolQelDimTableCreationPanel::GetSplitOption() const
{
  ZOL_CHECK_PTR(_splitOptions, return {});
  return _splitOptions->GetPanel()->GetSplitOption();
}

void ZolQelDimTableCreationPanel::CB_SortOptionsPress(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_sortOptions);
  _sortOptions->SetVisible(1);
}

// Closing the dialog sorts nothing; that waits for ApplySort.
void ZolQelDimTableCreationPanel::CB_SortDialogAccepted(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_sortOptions);
  _sortOptions->SetVisible(0);
}

// Returns null as long as Build has not created the dialog.
ZolQelTableSortProcessor* ZolQelDimTableCreationPanel::ApplySort()
{
  ZOL_CHECK_PTR(_sortOptions, return nullptr);
  return _sortOptions->ApplySort();
}

// ---- what is remembered

static constexpr char Prefix[] = "ZolQelDimTableCreationPanel.";

/** A flag is kept as 0 or 1. */
template <class T>
static T Read(const ZolSysPreferenceRepository& preferences, const ZolString& key, T value)
{
  // The value comes in as the default, so it is returned as it was if the read leaves it alone.
  preferences.ReadPreference(key, &value);
  return value;
}

static void Read(const ZolSysPreferenceRepository& preferences, const char* key, bool& flag)
{
  // This overload adds the prefix itself, while the template above expects the complete key. The
  // flag as it stands is the default.
  flag = Read(preferences, ZolString(Prefix) + key, int{flag}) != 0;
}

template <class T>
static void Write(ZolSysPreferenceRepository& preferences, const ZolString& key, const T& value)
{
  preferences.WritePreference(key, &value);
}

// A bool picks this overload ahead of the template, and the int made from it then picks the
// template, so the call does not recurse. Read expects an int for a flag, so both sides must keep
// to that type.
static void Write(ZolSysPreferenceRepository& preferences, const ZolString& key, bool flag)
{
  Write(preferences, key, int{flag});
}

// Null means there is no name or no such repository. The callers then do without: reading leaves
// the defaults, and writing is skipped.
ZolSysPreferenceRepository* ZolQelDimTableCreationPanel::OpenRepository() const
{
  ZOL_CHECK_TRUE(!_repositoryName.IsEmpty(), return nullptr);
  auto* const repository = ZolSysPreferenceRepository::GetPreferenceRepository(_repositoryName);
  ZOL_CHECK_PTR(repository, return nullptr);
  return repository;
}

// Sets the members directly and announces nothing. The columns are not read here, since their keys
// depend on the kind of axis system, which is known only once a line is selected.
void ZolQelDimTableCreationPanel::ReadPreferences()
{
  const ZolSysPreferenceRepository* const preferences = OpenRepository();
  if (!preferences) return;
  Read(*preferences, "ExpandedFlagOfAxisSystems", _showsAxisSystems);
  Read(*preferences, "ExpandedFlagOfTableParams", _showsColumns);
  Read(*preferences, "ExpandedFlagOfTableFormat", _showsFormat);
  Read(*preferences, "CreationOfRefAxisSysCheckState", _place.isCreated);
  _tableTitle = Read(*preferences, ZolString(Prefix) + "TableTitle", _tableTitle);
  Read(*preferences, "TransposeCheckState", _isTransposed);
  Read(*preferences, "SortCheckState", _isSorted);
  Read(*preferences, "SplitCheckState", _isSplit);
}

/** The first one has no point at its end, and is stored so. */
ZolString ZolQelDimTableCreationPanel::GetKindPrefix(int line) const
{
  return ZolString(Prefix) + (line == 0         ? "2DRefAxisSystem"
                              : IsOnEarth(line) ? "3DGeoAxisSystem."
                                                : "3DAbsAxisSystem.");
}

// Fills the columns of the kind from the keys under its prefix, so line and prefix must be set
// before. A title comes from the preferences, failing that from the geographic location, and
// failing that from the message catalogue. A flag falls back to its value in a fresh Kind, not to
// that of the kind shown before.
bool ZolQelDimTableCreationPanel::ReadKind()
{
  const ZolSysPreferenceRepository* const preferences = OpenRepository();
  if (!preferences) return false;
  ZOL_CHECK_HANDLER(_axisSystems, return false);
  const auto read = [&](const char* key, auto value) {
    return Read(*preferences, _kind.prefix + key, value);
  };
  // Goes through the setter, so that EnableFlagOfLabelOptions is announced as well.
  SetSelectedLabelType(read("SelectedLabelType", int{ZolReferenceUpperCase}));
  ZolUnicodeString texts[std::size(s_columns)];
  std::ranges::transform(s_columns, texts, [](const Column& column) { return Message(column.firstText); });
  ZolUnicodeString axes[3];
  if (IsOnEarth()) _geoLocation->GetAxisNames(axes[0], axes[1], axes[2]);
  // Labels and point names are columns 0 and 1, so the three axis names land on 2, 3 and 4. A
  // column inserted ahead of X must raise this number.
  constexpr int FirstAxis = 2;  // among the columns
  for (int i = 0; i < 3; ++i)
    if (!axes[i].IsEmpty()) texts[FirstAxis + i] = axes[i];
  const ZolUnicodeString* text = texts;
  for (const Column& column : s_columns) {
    if (column.flag)
      Set(_kind.*column.isShown, read(column.flag, int{Kind().*column.isShown}) != 0, column.flag);
    // The pointer advances once per column, with or without a flag, which keeps the defaults in
    // step with s_columns.
    Set(_kind.*column.text, read(column.title, *text++), column.title);
  }
  return true;
}

// Stores the general settings, and of the columns just those of the kind selected now. The keys
// must stay equal to those in ReadPreferences.
void ZolQelDimTableCreationPanel::WritePreferences() const
{
  ZolSysPreferenceRepository* const preferences = OpenRepository();
  if (!preferences) return;
  const auto write = [&](const ZolString& key, const auto& value) {
    Write(*preferences, ZolString(Prefix) + key, value);
  };
  write("ExpandedFlagOfAxisSystems", _showsAxisSystems);
  write("ExpandedFlagOfTableParams", _showsColumns);
  write("ExpandedFlagOfTableFormat", _showsFormat);
  write("CreationOfRefAxisSysCheckState", _place.isCreated);
  write("TableTitle", _tableTitle);
  ZOL_ENSURE_HANDLER(_axisSystems);
  if (_kind.line >= 0) WriteKind(*preferences);  // else the user has not seen any columns
  write("TransposeCheckState", _isTransposed);
  write("SortCheckState", _isSorted);
  write("SplitCheckState", _isSplit);
  // Comes last, so that the saved repository holds all the values written above.
  preferences->SaveRepository();
}

// Mirrors ReadKind: same prefix, same names, and flags as int through the overload for bool.
void ZolQelDimTableCreationPanel::WriteKind(ZolSysPreferenceRepository& preferences) const
{
  const auto write = [&](const char* key, const auto& value) {
    Write(preferences, _kind.prefix + key, value);
  };
  write("SelectedLabelType", _kind.labelType);
  for (const Column& column : s_columns) {
    if (column.flag) write(column.flag, _kind.*column.isShown);
    write(column.title, _kind.*column.text);
  }
}
