#pragma once
#include "ZolTextMatch.h"
#include "ZolVidCtl.h"

class ZolSysPreferenceRepository;

// The user wants the panel's father to do this.
ZOL_NOTIFICATION(ZolQelFindNextNotification);
ZOL_NOTIFICATION(ZolQelReplaceNotification);
ZOL_NOTIFICATION(ZolQelReplaceAllNotification);
/** The user has changed the text that is looked for. */
ZOL_NOTIFICATION(ZolQelEdtFindWhatNotification);

/** The panel in which the user says what is looked for and what comes in its place. It remembers the options. */
class ZolQelFindAndReplace : public ZolVidCtl {
  ZOL_CLASS(ZolQelFindAndReplace);
  ZOL_CATALOG(ZolQelFindAndReplace, ZolVidCtl);

public:
  ZolQelFindAndReplace();
  ~ZolQelFindAndReplace() override;
  void ApplyStyle();

  ZolNotification* GetFindNextNotification() { return GetOwnNotification<ZolQelFindNextNotification>(); }
  ZolNotification* GetReplaceNotification() { return GetOwnNotification<ZolQelReplaceNotification>(); }
  ZolNotification* GetReplaceAllNotification() { return GetOwnNotification<ZolQelReplaceAllNotification>(); }
  ZolNotification* GetEdtFindWhatNotification()
  {
    return GetOwnNotification<ZolQelEdtFindWhatNotification>();
  }

  int GetMatchCase() const { return _matchCase; }
  int GetFindWholeWord() const { return _findWholeWord; }
  int GetReframe() const { return _reframe; }
  const ZolUnicodeString& GetFindWhat() const { return _findWhat; }
  const ZolUnicodeString& GetReplaceWith() const { return _replaceWith; }
  ZolTextSearch GetSearch() const { return {_findWhat, !_matchCase, _findWholeWord != 0}; }

  /** 1 while what was found can be replaced. */
  void SetReplaceSensitivity(int sensitivity);
  int GetReplaceSensitivity() const { return _replaceSensitivity; }
  void SetSearchWhereInfo(const ZolUnicodeString& text);
  const ZolUnicodeString& GetSearchWhereInfo() const { return _searchWhereInfo; }

  // Run by the widgets of the style

  void FindBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*) { SendOwnNotification<ZolQelFindNextNotification>(); }
  void ReplaceBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    SendOwnNotification<ZolQelReplaceNotification>();
  }
  void ReplaceAllBtnPress(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    SendOwnNotification<ZolQelReplaceAllNotification>();
  }
  void FindNextEdition(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void ReplaceWithEdition(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void MatchCaseChange(ZolBaseUnknown*, ZolNUVEventArgs*) { _matchCase = !_matchCase; }
  void FindWholeWordChange(ZolBaseUnknown*, ZolNUVEventArgs*) { _findWholeWord = !_findWholeWord; }
  void ReframeChange(ZolBaseUnknown*, ZolNUVEventArgs*) { _reframe = !_reframe; }

protected:
  /** Enter in a field finds the next one. */
  bool OnUserKey(ZolVidKey key, int modifiers) override;

private:
  ZolSysPreferenceRepository* const _preferences;
  int _matchCase = 0, _findWholeWord = 0, _reframe = 0;
  int _replaceSensitivity = 1;
  ZolUnicodeString _findWhat, _replaceWith, _searchWhereInfo;
};
