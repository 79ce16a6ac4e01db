/*
 * Holds the options of a table split in one ZolTableSplitChoice, which two sides change: the owner
 * through the setters, and the widgets through the CB_ methods. The callbacks of the mode and
 * distribution buttons end in the same setters that the owner can call. The inline setters store
 * the value first and then announce it under a property name. The style bits stand apart from the
 * choice: they decide what is visible, and they go into the choice again each time the split
 * options, the icon or the least number of rows are worked out. So the style has to be set before
 * any of these is asked for.
 */
#pragma once
#include "ZolTableSplitChoice.h"
#include "ZolVidCtl.h"

/** The user has changed an option of a split. */
ZOL_NOTIFICATION(ZolQelTableSplitDlgNotif);

/** The panel in which the user says how a table is split. It remembers the options in the repository of its owner. */
class ZolQelSplitTableVID : public ZolVidCtl {
  ZOL_CLASS(ZolQelSplitTableVID);
  ZOL_CATALOG(ZolQelSplitTableVID, ZolVidCtl);

public:
  ZolQelSplitTableVID() : ZolVidCtl(nullptr, ClassName()) {}

  // ---- the owner, in this order
  /** The bits of ZolTableSplitChoice::Style. */
  void SetStyle(unsigned long style);
  void SetRepositoryName(const ZolString& name);
  void Build();
  ZolNotification* GetTableSplitDlgChangeNotification()
  {
    return GetOwnNotification<ZolQelTableSplitDlgNotif>();
  }
  void SetNbOfDuplicateHeaderRows(int rows);
  void ForceInverted(unsigned char isInverted);
  void WritePreferences() const;
  // Worked out from the present choice and style at each call, so a result taken earlier does not
  // follow later changes.
  ZolAnnSplitOptions GetSplitOption() const { return _choice.GetOptions(_style); }

  // ---- the options
  int GetSplitMode() const { return _choice.mode; }
  int GetMaxNbOfRows() const { return _choice.maxRows; }
  double GetMaxHeight() const { return _choice.maxHeight; }
  int GetDistributionMode() const { return _choice.distribution; }
  double GetDistributionDistance() const { return _choice.distance; }
  int GetNbHeaderRows() const { return _choice.headerRows; }
  int GetNbFooterRows() const { return _choice.footerRows; }
  bool GetDuplicateHeaderRowsStatus() const { return _choice.repeatsHeader; }
  bool GetDuplicateFooterRowsStatus() const { return _choice.repeatsFooter; }
  bool GetDuplicateTitleStatus() const { return _choice.repeatsTitle; }
  bool GetReversedTableStatus() const { return _choice.isReversed; }
  // The two lower limits belong to the panel and not to the choice, so GetSplitOption does not
  // carry them.
  int GetMinLimitForMaxNbOfRows() const { return _leastRows; }
  double GetMinLimitForMaxHeight() const { return _leastHeight; }
  ZolUnicodeString GetDuplicateRowsIcon() const { return _choice.GetRepeatedRowsIcon(_style); }
  // Which buttons are checked; the value beside a button counts while it is.
  bool GetMaxNbOfRowsState() const { return _choice.mode == ZolTableSplitChoice::MaxRows; }
  // All three states compare the same field, so at most one is true: with mode MaxHeight this one
  // is true and the other two are false.
  bool GetMaxHeightState() const { return _choice.mode == ZolTableSplitChoice::MaxHeight; }
  bool GetCurrentLineState() const { return _choice.mode == ZolTableSplitChoice::CurrentLine; }
  bool GetHorizontalState() const { return _choice.distribution == ZolTableSplitChoice::Horizontal; }
  bool GetVerticalState() const { return _choice.distribution == ZolTableSplitChoice::Vertical; }
  bool GetVisibilityFromCurrentLine() const { return _style & ZolTableSplitChoice::FromCurrentLine; }
  bool GetDuplicateTitleVisibility() const { return _style & ZolTableSplitChoice::TitleOnly; }
  // Needs the CanBeInverted bit without the TitleOnly bit: with both set the result is false, as
  // the title option then takes precedence.
  bool GetReverseTableVisibility() const
  {
    return _style & ZolTableSplitChoice::CanBeInverted && !GetDuplicateTitleVisibility();
  }

  void SetSplitMode(int mode);
  void SetMaxNbOfRows(int rows);
  void SetMaxHeight(double height) { Set(_choice.maxHeight, height, "MaxHeight"); }
  void SetDistributionMode(int mode);
  void SetDistributionDistance(double distance) { Set(_choice.distance, distance, "DistributionDistance"); }
  void SetNbHeaderRows(int rows) { Set(_choice.headerRows, rows, "NbHeaderRows"); }
  void SetNbFooterRows(int rows);
  void SetDuplicateHeaderRowsStatus(bool on) { Set(_choice.repeatsHeader, on, "DuplicateHeaderRowsStatus"); }
  void SetDuplicateFooterRowsStatus(bool on) { Set(_choice.repeatsFooter, on, "DuplicateFooterRowsStatus"); }
  void SetDuplicateTitleStatus(bool on) { Set(_choice.repeatsTitle, on, "DuplicateTitleStatus"); }
  void SetReversedTableStatus(bool on) { Set(_choice.isReversed, on, "ReversedTableStatus"); }
  void SetMinLimitForMaxNbOfRows(int rows) { Set(_leastRows, rows, "MinLimitForMaxNbOfRows"); }
  void SetMinLimitForMaxHeight(double height) { Set(_leastHeight, height, "MinLimitForMaxHeight"); }

  // ---- run by the widgets of the style
  void CB_ModifySplitModeMaxNbRows(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    // The event arguments are not needed, because each button has its own callback and that alone
    // tells the mode.
    SetSplitMode(ZolTableSplitChoice::MaxRows);
  }
  void CB_ModifySplitModeMaxHeight(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    SetSplitMode(ZolTableSplitChoice::MaxHeight);
  }
  void CB_ModifySplitModeCurrentLine(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    SetSplitMode(ZolTableSplitChoice::CurrentLine);
  }
  void CB_ModifyDistributionModeHorizontally(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    // The distribution is a field of its own, so the split mode stays as it is.
    SetDistributionMode(ZolTableSplitChoice::Horizontal);
  }
  void CB_ModifyDistributionModeVertically(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    SetDistributionMode(ZolTableSplitChoice::Vertical);
  }
  void CB_DuplicateHeaderRowsStatus(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_DuplicateFooterRowsStatus(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_DuplicateTitleStatus(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_ReversedTableStatus(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_MaxNbOfRowsChanged(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_NbHeaderRowsChanged(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_NbFooterRowsChanged(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_MaxHeightChanged(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_DistributionDistanceChanged(ZolBaseUnknown*, ZolNUVEventArgs* args);

private:
  void ReadPreferences();
  // Goes through the setter so that the new limit is also announced. The limit is a stored result:
  // after a change of the choice or the style it holds the old value until this runs again.
  void SetLowerValOfMaximumRows() { SetMinLimitForMaxNbOfRows(_choice.GetLeastRows(_style)); }
  // The field is written before the announcement, so whoever reads the getter in response finds
  // the new value. Nothing is compared with the old value, so setting the same one announces it
  // again. Field and value must have exactly the same type, since T is deduced from both: an int
  // literal for a double field does not compile.
  template <class T>
  void Set(T& field, T value, const char* property)
  {
    field = value;
    Announce(property);
  }
  void Announce(const char* property);
  /** Takes the value of the widget that has raised the event, and tells the owner. */
  template <class Widget, class T>
  void Take(T& field, ZolNUVEventArgs* args);
  // Takes a setter and not a field, so that the field and its property name stay paired in one
  // place; the setters of the bool options have this signature.
  void TakeCheck(void (ZolQelSplitTableVID::*set)(bool), ZolNUVEventArgs* args);

  ZolTableSplitChoice _choice;
  // While it is 0, the three visibility getters above return false.
  unsigned _style = 0;
  int _leastRows = 1;
  double _leastHeight = 5;
  ZolString _repositoryName;
};
