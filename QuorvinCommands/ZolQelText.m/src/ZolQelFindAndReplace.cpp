/*
 * Keeps the state of a find and replace panel and handles its events, while a style file gives its
 * look. The builder publishes properties and handlers under the names the style binds to. Edit
 * handlers copy the typed text into fields, and the setters store what they are given and announce
 * it so that the bound view reads it again. The three search options are read from the preference
 * repository of the current editor's session on construction and written back on destruction.
 */
#include "ZolQelFindAndReplace.h"

#include "ZolFrmEditor.h"
#include "ZolNUVMembers.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolVidCtlLineEditor.h"

ZOL_REGISTER(ZolQelFindNextNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelReplaceNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelReplaceAllNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelEdtFindWhatNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelFindAndReplace, Implementation, ZolVidCtl, "ZolNull");

// The names given here are a contract with the style and with AnnounceChange: a renamed property
// has to be renamed in each place. The find and replace texts are read-only for the style because
// typed text arrives through the edition events instead.
ZOL_NUV_BUILDER(ZolQelFindAndReplace, "ZolVidCtl")
{
  typedef ZolQelFindAndReplace Panel;
  ZOL_NUV_READ_ONLY(Panel, MatchCase, "int");
  ZOL_NUV_READ_ONLY(Panel, FindWholeWord, "int");
  ZOL_NUV_READ_ONLY(Panel, Reframe, "int");
  ZOL_NUV_PROPERTY(Panel, ReplaceSensitivity, "int");
  ZOL_NUV_READ_ONLY(Panel, FindWhat, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Panel, ReplaceWith, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, SearchWhereInfo, "ZolUnicodeString");
  const auto handle = [&](const char* name, auto handler) {
    builder->AddEventHandler(name, "ZolNUVEventArgs", handler);
  };
  handle("FindBtnPress", ZolNUVHandler<&Panel::FindBtnPress>);
  handle("ReplaceBtnPress", ZolNUVHandler<&Panel::ReplaceBtnPress>);
  handle("ReplaceAllBtnPress", ZolNUVHandler<&Panel::ReplaceAllBtnPress>);
  handle("FindNextEdition", ZolNUVHandler<&Panel::FindNextEdition>);
  handle("ReplaceWithEdition", ZolNUVHandler<&Panel::ReplaceWithEdition>);
  handle("MatchCaseChange", ZolNUVHandler<&Panel::MatchCaseChange>);
  handle("FindWholeWordChange", ZolNUVHandler<&Panel::FindWholeWordChange>);
  handle("ReframeChange", ZolNUVHandler<&Panel::ReframeChange>);
}

// ---- the options

static ZolString GetSessionName()
{
  // Depends on the editor that is current at the time of the call. The panel calls it once, on
  // construction, so a later change of editor does not switch the repository.
  return ZolQelSettingsToolbox::GetSessionName(
      ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor()));
}

ZolQelFindAndReplace::ZolQelFindAndReplace()
    : _preferences(ZolSysPreferenceRepository::GetPreferenceRepository(GetSessionName()))
{
  ZOL_ENSURE_PTR(_preferences);
  // The keys have to match those in the destructor. The whole word option is stored as
  // "SearchWholeWord", although its field and property say "FindWholeWord".
  _preferences->ReadPreference("FindAndReplace_MatchCase", &_matchCase);
  _preferences->ReadPreference("FindAndReplace_SearchWholeWord", &_findWholeWord);
  _preferences->ReadPreference("FindAndReplace_Reframe", &_reframe);
}

ZolQelFindAndReplace::~ZolQelFindAndReplace()
{
  ZOL_ENSURE_PTR(_preferences);
  _preferences->WritePreference("FindAndReplace_MatchCase", &_matchCase);
  _preferences->WritePreference("FindAndReplace_SearchWholeWord", &_findWholeWord);
  _preferences->WritePreference("FindAndReplace_Reframe", &_reframe);
  // Comes after the three writes so that the save includes them.
  _preferences->SaveRepository();
}

void ZolQelFindAndReplace::ApplyStyle() { SetCustomStyle("ZolQelFindAndReplace.nuvstyle", "Default", ""); }

// ---- what the command tells

void ZolQelFindAndReplace::SetReplaceSensitivity(int sensitivity)
{
  // The value is used as a flag, so anything but 0 or 1 fails the check.
  ZOL_ENSURE_TRUE(sensitivity == 0 || sensitivity == 1);
  _replaceSensitivity = sensitivity;
  AnnounceChange("ReplaceSensitivity");
}

void ZolQelFindAndReplace::SetSearchWhereInfo(const ZolUnicodeString& text)
{
  ZOL_ENSURE_TRUE(!text.IsEmpty());
  _searchWhereInfo = text;
  // Announced after the field is set, since whoever reacts reads the property back and would
  // otherwise get the old text.
  AnnounceChange("SearchWhereInfo");
}

// ---- the user

bool ZolQelFindAndReplace::OnUserKey(ZolVidKey key, int modifiers)
{
  // Enter acts like the find button, and true reports the key as handled. FindBtnPress gets null
  // for both arguments here, so it must not rely on a sender or on event data.
  if (key != ZolVidKeyEnter) return ZolVidCtl::OnUserKey(key, modifiers);
  FindBtnPress(nullptr, nullptr);
  return true;
}

/** Null, after a failed check, for an event of anything else. */
static const ZolVidCtlLineEditor* FindLineEditor(const ZolNUVEventArgs* args)
{
  const auto* const editor = args ? ZolSysDynamicCast<ZolVidCtlLineEditor>(args->GetOrigin()) : nullptr;
  ZOL_CHECK_PTR(editor);
  return editor;
}

void ZolQelFindAndReplace::FindNextEdition(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const ZolVidCtlLineEditor* const editor = FindLineEditor(args);
  if (!editor) return;
  // Stored before the notification goes out, so that a receiver that asks for the text gets the
  // new one. An event that does not come from a line editor changes nothing and sends nothing.
  _findWhat = editor->GetText();
  SendOwnNotification<ZolQelEdtFindWhatNotification>();
}

void ZolQelFindAndReplace::ReplaceWithEdition(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  // Unlike an edit of the search text, this one sends no notification.
  if (const ZolVidCtlLineEditor* const editor = FindLineEditor(args)) _replaceWith = editor->GetText();
}
