#pragma once
#include "ZolVidColor.h"
#include "ZolVidCtl.h"

class ZolVidCtlButton;
class ZolVidCtlButtonIcon;
class ZolVidCtlCheckBox;
class ZolVidCtlProgressBar;

// What a row tells its father.

class ZolQelRowVidCheckNotification : public ZolNotification {
  ZOL_CLASS(ZolQelRowVidCheckNotification);

public:
  int checkState = 0;
};
class ZolQelRowVidRemoveNotification : public ZolNotification {
  ZOL_CLASS(ZolQelRowVidRemoveNotification);
};
class ZolQelRowVidInfoNotification : public ZolNotification {
  ZOL_CLASS(ZolQelRowVidInfoNotification);
};
class ZolQelRowVidWarningNotification : public ZolNotification {
  ZOL_CLASS(ZolQelRowVidWarningNotification);
};
class ZolQelRowVidStopNotification : public ZolNotification {
  ZOL_CLASS(ZolQelRowVidStopNotification);
};
class ZolQelRowVidMainTextNotification : public ZolNotification {
  ZOL_CLASS(ZolQelRowVidMainTextNotification);
};

/** A line of a list: an icon, texts, a check box, small buttons and a progress bar, each shown when it is wanted. */
class ZolQelRowVid : public ZolVidCtl {
  ZOL_CLASS(ZolQelRowVid);

public:
  /** The buttons that the row uses; they add up. */
  enum Button : int { Stop = 1, Info = 2, Warning = 4, Remove = 8, Check = 16, More = 32 };

  ZolQelRowVid(ZolCommand* father, const ZolString& name, int buttons);
  /** For style sheets. Such a row tells nothing. */
  ZolQelRowVid() = default;

  // Each setter tells the style sheet.

#define VALUE(Type, Name, member)           \
  void Set##Name(Type value)                \
  {                                         \
    member = value;                         \
    AnnounceChange(#Name);                  \
  }                                         \
  Type Get##Name() const { return member; } \
  static_assert(true)
  VALUE(ZolUnicodeString, MainText, _mainText);
  VALUE(ZolUnicodeString, SecondaryText, _secondaryText);
  VALUE(int, IconVisibility, _isIconVisible);
  VALUE(int, SecondaryTextFlag, _hasSecondaryText);
  VALUE(int, MainTextClickableFlag, _isMainTextClickable);
  VALUE(int, CheckButtonVisibleFlag, _hasCheck);
  VALUE(int, RemoveButtonVisibleFlag, _hasRemove);
  VALUE(int, InfoButtonVisibleFlag, _hasInfo);
  VALUE(int, WarningButtonVisibleFlag, _hasWarning);
  VALUE(int, StopButtonVisibleFlag, _hasStop);
  VALUE(int, MoreButtonVisibleFlag, _hasMore);
#undef VALUE
  /** Shows it too. */
  void SetIcon(const ZolUnicodeString& name);
  ZolUnicodeString GetIcon() const { return _icon; }
  /** Tells the father nothing. */
  void SetRowCheckState(unsigned state);
  /** Tells the father, and not the style sheet. */
  void SetCheckState(int state);
  int GetCheckState() const { return _checkState; }
  /** Begins at 0 percent. */
  void SetProgressBarFlag(int on);
  int GetProgressBarFlag() const { return _hasProgressBar; }
  ZolVidCtlProgressBar* GetProgressBar() const { return _progressBar; }
  /** Above 0, the row has another colour while the mouse is over it. */
  void SetChangeRowBackgroundVisibility(int visibility);
  int GetChangeRowBackgroundVisibility() const { return _hoverVisibility; }
  void SetOddColor() { SetOdd(true); }
  void SetEvenColor() { SetOdd(false); }
  ZolVidColor GetColorLine() const;
  ZolVidColor GetBorderColor() const;
  /** From a catalog, by the names of the buttons. */
  HRESULT SetButtonTooltip(const ZolString& catalog);

  // To be subscribed to
  ZolNotification* GetCheckIconPressedNotification() const
  {
    return GetOwnNotification<ZolQelRowVidCheckNotification>();
  }
  ZolNotification* GetRemoveIconPressedNotification() const
  {
    return GetOwnNotification<ZolQelRowVidRemoveNotification>();
  }
  ZolNotification* GetInfoIconPressedNotification() const
  {
    return GetOwnNotification<ZolQelRowVidInfoNotification>();
  }
  ZolNotification* GetWarningIconPressedNotification() const
  {
    return GetOwnNotification<ZolQelRowVidWarningNotification>();
  }
  ZolNotification* GetStopPressedNotification() const
  {
    return GetOwnNotification<ZolQelRowVidStopNotification>();
  }
  ZolNotification* GetMainTextPressedNotification() const
  {
    return GetOwnNotification<ZolQelRowVidMainTextNotification>();
  }

  // What the user does
  void Action_MainText(ZolBaseUnknown*, ZolNUVEventArgs*);
  void Action_Stop(ZolBaseUnknown*, ZolNUVEventArgs*);
  void Action_Info(ZolBaseUnknown*, ZolNUVEventArgs*);
  void Action_Warning(ZolBaseUnknown*, ZolNUVEventArgs*);
  void Action_Pick(ZolBaseUnknown*, ZolNUVEventArgs*);
  void Action_Remove(ZolBaseUnknown*, ZolNUVEventArgs*);
  void EnterRow(ZolBaseUnknown*, ZolNUVEventArgs*) { SetHovered(true); }
  void LeaveRow(ZolBaseUnknown*, ZolNUVEventArgs*) { SetHovered(false); }

protected:
  void TemplateDataUpdated() override;

private:
  void SetOdd(bool isOdd);
  void SetHovered(bool isHovered);
  void AnnounceColors();
  void Tell(ZolNotification* notification);

  ZolUnicodeString _mainText, _secondaryText, _icon;
  bool _isOdd = false, _isHovered = false;
  int _hasCheck = 0, _checkState = 0, _hasRemove = 0, _hasInfo = 0, _hasWarning = 0, _hasStop = 0,
      _hasMore = 0;
  int _hasSecondaryText = 1, _isMainTextClickable = 0, _isIconVisible = 0, _hasProgressBar = 0;
  int _hoverVisibility = 0;
  int _buttons = 0;
  // In the style; null until it is read.
  ZolVidCtlCheckBox* _checkButton = nullptr;
  ZolVidCtlButton* _moreButton = nullptr;
  ZolVidCtlButtonIcon *_removeButton = nullptr, *_infoButton = nullptr, *_warningButton = nullptr,
                      *_stopButton = nullptr;
  ZolVidCtlProgressBar* _progressBar = nullptr;
};
