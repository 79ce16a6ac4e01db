/*
 * Keeps the options of a table split in _choice and shows them through NUV properties, whose
 * layout comes from a style resource. The owner gives the style and the repository name first,
 * then Build loads the remembered options and adapts the mode to the style. From then on the
 * handlers carry each widget's value into _choice, renew the lower limit of the row count and send
 * ZolQelTableSplitDlgNotif. Properties derived from other values are announced by name whenever
 * their source changes.
 */
#include "ZolQelSplitTableVID.h"

#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolSettingRepository.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidCtlSpinBox.h"

typedef ZolTableSplitChoice Choice;
typedef ZolQelSplitTableVID Panel;

ZOL_REGISTER(ZolQelTableSplitDlgNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelSplitTableVID, Implementation, ZolVidCtl, "ZolNull");

// The names registered here are also used as plain strings in Set and Announce. The compiler
// doesn't compare them, so a property must be renamed in both places.
ZOL_NUV_BUILDER(ZolQelSplitTableVID, "ZolVidCtl")
{
  ZOL_NUV_PROPERTY(Panel, MaxHeight, "double");
  ZOL_NUV_PROPERTY(Panel, MinLimitForMaxHeight, "double");
  ZOL_NUV_PROPERTY(Panel, DistributionDistance, "double");
  ZOL_NUV_PROPERTY(Panel, SplitMode, "int");
  ZOL_NUV_PROPERTY(Panel, MaxNbOfRows, "int");
  ZOL_NUV_PROPERTY(Panel, MinLimitForMaxNbOfRows, "int");
  ZOL_NUV_PROPERTY(Panel, DistributionMode, "int");
  ZOL_NUV_PROPERTY(Panel, NbHeaderRows, "int");
  ZOL_NUV_PROPERTY(Panel, NbFooterRows, "int");
  ZOL_NUV_PROPERTY(Panel, DuplicateTitleStatus, "bool");
  ZOL_NUV_PROPERTY(Panel, DuplicateHeaderRowsStatus, "bool");
  ZOL_NUV_PROPERTY(Panel, DuplicateFooterRowsStatus, "bool");
  ZOL_NUV_PROPERTY(Panel, ReversedTableStatus, "bool");
  // The read-only properties have no setter that could announce them, so code that changes what
  // they depend on has to call Announce itself.
  ZOL_NUV_READ_ONLY(Panel, MaxNbOfRowsState, "bool");
  ZOL_NUV_READ_ONLY(Panel, MaxHeightState, "bool");
  ZOL_NUV_READ_ONLY(Panel, CurrentLineState, "bool");
  ZOL_NUV_READ_ONLY(Panel, HorizontalState, "bool");
  ZOL_NUV_READ_ONLY(Panel, VerticalState, "bool");
  ZOL_NUV_READ_ONLY(Panel, VisibilityFromCurrentLine, "bool");
  ZOL_NUV_READ_ONLY(Panel, DuplicateTitleVisibility, "bool");
  ZOL_NUV_READ_ONLY(Panel, ReverseTableVisibility, "bool");
  ZOL_NUV_READ_ONLY(Panel, DuplicateRowsIcon, "ZolUnicodeString");
  ZOL_NUV_HANDLER(Panel, CB_ModifySplitModeMaxNbRows);
  ZOL_NUV_HANDLER(Panel, CB_ModifySplitModeMaxHeight);
  ZOL_NUV_HANDLER(Panel, CB_ModifySplitModeCurrentLine);
  ZOL_NUV_HANDLER(Panel, CB_ModifyDistributionModeHorizontally);
  ZOL_NUV_HANDLER(Panel, CB_ModifyDistributionModeVertically);
  ZOL_NUV_HANDLER(Panel, CB_DuplicateHeaderRowsStatus);
  ZOL_NUV_HANDLER(Panel, CB_DuplicateFooterRowsStatus);
  ZOL_NUV_HANDLER(Panel, CB_ReversedTableStatus);
  ZOL_NUV_HANDLER(Panel, CB_DuplicateTitleStatus);
  ZOL_NUV_HANDLER(Panel, CB_MaxNbOfRowsChanged);
  ZOL_NUV_HANDLER(Panel, CB_NbHeaderRowsChanged);
  ZOL_NUV_HANDLER(Panel, CB_NbFooterRowsChanged);
  ZOL_NUV_HANDLER(Panel, CB_MaxHeightChanged);
  ZOL_NUV_HANDLER(Panel, CB_DistributionDistanceChanged);
}

// ---- the owner

void ZolQelSplitTableVID::SetStyle(unsigned long style)
{
  ZOL_ENSURE_TRUE(!(style & Choice::CanBeInverted && style & Choice::IsInverted));
  _style = static_cast<unsigned>(style);
}

void ZolQelSplitTableVID::SetRepositoryName(const ZolString& name)
{
  // ReadPreferences needs the name, so it must be set before Build.
  ZOL_ENSURE_TRUE(!name.IsEmpty());
  _repositoryName = name;
}

void ZolQelSplitTableVID::Build()
{
  SetCustomStyle("ZolQelSplitTableVID.nuvstyle", "Default", "");
  ReadPreferences();
  // The style outranks the remembered mode, so this follows ReadPreferences. With FromCurrentLine
  // the panel opens in that mode whatever was stored; without it, a stored CurrentLine becomes
  // MaxRows.
  if (_style & Choice::FromCurrentLine)
    SetSplitMode(Choice::CurrentLine);
  else if (_choice.mode == Choice::CurrentLine)
    SetSplitMode(Choice::MaxRows);  // there is no button for the other one
}

void ZolQelSplitTableVID::SetNbOfDuplicateHeaderRows(int rows)
{
  // This is the same field that the user's header spin box fills, so the later of the two wins.
  _choice.headerRows = rows;
  SetLowerValOfMaximumRows();
}

void ZolQelSplitTableVID::ForceInverted(unsigned char isInverted)
{
  // Only the IsInverted bit is touched; the other style bits stay as the owner gave them.
  _style = isInverted ? _style | Choice::IsInverted : _style & ~Choice::IsInverted;
  Announce("DuplicateRowsIcon");
}

void ZolQelSplitTableVID::Announce(const char* property) { ZolNUVAnnounce(this, property); }

// ---- what is remembered

void ZolQelSplitTableVID::ReadPreferences()
{
  ZOL_ENSURE_TRUE(!_repositoryName.IsEmpty());
  const auto* const repository = ZolSysPreferenceRepository::GetPreferenceRepository(_repositoryName);
  ZOL_ENSURE_PTR(repository);
  // The argument is both the default and the type: ReadPreference may overwrite the local copy,
  // and if it writes nothing the default comes back. That is why lengths are given as 20.0 and not
  // 20, which would read an int. The panel's name in front of the key keeps the options of
  // differently named panels apart.
  const auto read = [&](const char* key, auto value) {
    repository->ReadPreference(GetName() + "." + key, &value);
    return value;
  };
  SetSplitMode(read("SplitMode", 0));
  SetMaxNbOfRows(read("MaxNbOfRows", 10));
  SetMaxHeight(read("MaxHeight", 20.0));
  SetDistributionMode(read("DistributionMode", 1));
  SetDistributionDistance(read("DistributionDistance", 10.0));
  // Flags are stored as int, and only the value 1 counts as on.
  SetDuplicateHeaderRowsStatus(read("DuplicateHeaderRows", 0) == 1);
  SetNbHeaderRows(read("NbHeaderRows", 1));
  SetDuplicateFooterRowsStatus(read("DuplicateFooterRows", 0) == 1);
  SetNbFooterRows(read("NbFooterRows", 1));
  SetReversedTableStatus(read("ReversedTable", 0) == 1);
  SetDuplicateTitleStatus(read("DuplicateTitle", 0) == 1);
  // Left to the end, when the row count and the repetition options have all been loaded.
  SetLowerValOfMaximumRows();
}

void ZolQelSplitTableVID::WritePreferences() const
{
  ZOL_ENSURE_TRUE(!_repositoryName.IsEmpty());
  auto* const repository = ZolSysPreferenceRepository::GetPreferenceRepository(_repositoryName);
  ZOL_ENSURE_PTR(repository);
  // Keys and value types have to match those in ReadPreferences, or an option would not come back
  // as it was saved. Flags are therefore widened to int.
  const auto write = [&](const char* key, auto value) {
    repository->WritePreference(GetName() + "." + key, &value);
  };
  write("SplitMode", _choice.mode);
  write("MaxNbOfRows", _choice.maxRows);
  write("MaxHeight", _choice.maxHeight);
  write("DistributionMode", _choice.distribution);
  write("DistributionDistance", _choice.distance);
  write("DuplicateHeaderRows", int{_choice.repeatsHeader});
  write("NbHeaderRows", _choice.headerRows);
  write("DuplicateFooterRows", int{_choice.repeatsFooter});
  write("NbFooterRows", _choice.footerRows);
  write("ReversedTable", int{_choice.isReversed});
  write("DuplicateTitle", int{_choice.repeatsTitle});
  repository->SaveRepository();
}

// ---- limits of the options

void ZolQelSplitTableVID::SetSplitMode(int mode)
{
  // The test treats MaxRows as the lowest mode and CurrentLine as the highest. Remembered modes
  // pass through here as well, so a stored number outside that range is caught too.
  ZOL_ENSURE_TRUE(mode >= Choice::MaxRows && mode <= Choice::CurrentLine);
  Set(_choice.mode, mode, "SplitMode");
  // A switch turns one state off and another on, so all three are announced without working out
  // which two changed.
  for (const char* const state : {"MaxNbOfRowsState", "MaxHeightState", "CurrentLineState"}) Announce(state);
}

void ZolQelSplitTableVID::SetDistributionMode(int mode)
{
  ZOL_ENSURE_TRUE(mode == Choice::Horizontal || mode == Choice::Vertical);
  Set(_choice.distribution, mode, "DistributionMode");
  for (const char* const state : {"HorizontalState", "VerticalState"}) Announce(state);
}

void ZolQelSplitTableVID::SetMaxNbOfRows(int rows)
{
  // This is just the absolute minimum; the limit that follows the other options is kept by
  // SetLowerValOfMaximumRows.
  ZOL_ENSURE_TRUE(rows >= 1);
  Set(_choice.maxRows, rows, "MaxNbOfRows");
}

void ZolQelSplitTableVID::SetNbFooterRows(int rows)
{
  ZOL_ENSURE_TRUE(rows >= 1);
  Set(_choice.footerRows, rows, "NbFooterRows");
}

// ---- the user

template <class Widget, class T>
void ZolQelSplitTableVID::Take(T& field, ZolNUVEventArgs* args)
{
  ZOL_ENSURE_PTR(args);
  // The cast ties each handler to one class of widget: Widget must be the class that really sends
  // the event, or the result is null and the field stays untouched.
  const auto* const widget = dynamic_cast<Widget*>(args->GetOrigin());
  ZOL_ENSURE_PTR(widget);
  // The widget already shows the value, so the field is written directly, without the setter and
  // its announcement.
  field = widget->GetValue();
  // The limit is renewed before the notification goes out, so whoever receives it finds the panel
  // up to date.
  SetLowerValOfMaximumRows();
  SendOwnNotification<ZolQelTableSplitDlgNotif>();
}

void ZolQelSplitTableVID::TakeCheck(void (ZolQelSplitTableVID::*set)(bool), ZolNUVEventArgs* args)
{
  ZOL_ENSURE_PTR(args);
  const auto* const widget = dynamic_cast<ZolVidCtlCheckBox*>(args->GetOrigin());
  ZOL_ENSURE_PTR(widget);
  (this->*set)(widget->GetCheckState() != 0);
  // Announced after the setter has run, because the icon is read back from the options.
  Announce("DuplicateRowsIcon");
  SetLowerValOfMaximumRows();
  SendOwnNotification<ZolQelTableSplitDlgNotif>();
}

void ZolQelSplitTableVID::CB_DuplicateHeaderRowsStatus(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeCheck(&Panel::SetDuplicateHeaderRowsStatus, args);
}

void ZolQelSplitTableVID::CB_DuplicateFooterRowsStatus(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeCheck(&Panel::SetDuplicateFooterRowsStatus, args);
}

void ZolQelSplitTableVID::CB_DuplicateTitleStatus(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeCheck(&Panel::SetDuplicateTitleStatus, args);
}

void ZolQelSplitTableVID::CB_ReversedTableStatus(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  TakeCheck(&Panel::SetReversedTableStatus, args);
}

void ZolQelSplitTableVID::CB_MaxNbOfRowsChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  Take<ZolVidCtlSpinBox>(_choice.maxRows, args);
}

void ZolQelSplitTableVID::CB_NbHeaderRowsChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  Take<ZolVidCtlSpinBox>(_choice.headerRows, args);
  // Must follow Take, which stores the new count. The footer count has no such announcement.
  Announce("DuplicateRowsIcon");
}

void ZolQelSplitTableVID::CB_NbFooterRowsChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  Take<ZolVidCtlSpinBox>(_choice.footerRows, args);
}

void ZolQelSplitTableVID::CB_MaxHeightChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  Take<ZolVidCtlDoubleSpinBox>(_choice.maxHeight, args);
}

void ZolQelSplitTableVID::CB_DistributionDistanceChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  // The distance goes through Take like the counts, so it also sends the notification; the command
  // then asks for a new least height only in MaxHeight mode.
  Take<ZolVidCtlDoubleSpinBox>(_choice.distance, args);
}
