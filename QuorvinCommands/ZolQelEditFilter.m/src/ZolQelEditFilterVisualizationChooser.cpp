/*
 * Drives a small control with which the user picks one of three display modes for a filter. The
 * style sheet reads the properties and calls the handlers that the builder binds by name. Setters
 * change a member first and then announce the properties that depend on it, so that the style
 * reads them again. Choose ends the path: it stores the mode, closes the list and notifies the
 * father.
 */
#include "ZolQelEditFilterVisualizationChooser.h"

#include "ZolCommandRecorder.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVMembers.h"
#include "ZolQelEditFilterNotifs.h"

ZOL_REGISTER(ZolQelEditFilterVisualizationChooser, Implementation, ZolVidCtl, "Zolnull");
ZOL_REGISTER(ZolQelEditFilterVisuButton, Implementation, ZolVidCtlButton, "ZolNull");
ZOL_NUV_BUILDER(ZolQelEditFilterVisuButton, "ZolVidCtlButton") {}

ZOL_NUV_BUILDER(ZolQelEditFilterVisualizationChooser, "ZolVidCtl")
{
  typedef ZolQelEditFilterVisualizationChooser Chooser;
  ZOL_NUV_PROPERTY(Chooser, DisplayVisualizationModes, "int");
  ZOL_NUV_READ_ONLY(Chooser, VisuModeTexture, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Chooser, ButtonTexture, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Chooser, LongHelp, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Chooser, CombinedModeTexture, "ZolUnicodeString");
  ZOL_NUV_HANDLER(Chooser, OnPress);
  ZOL_NUV_HANDLER(Chooser, OnMouseOver);
  ZOL_NUV_HANDLER(Chooser, OnMouseLeave);
  ZOL_NUV_HANDLER(Chooser, SwitchStandardMode);
  ZOL_NUV_HANDLER(Chooser, SwitchInvertMode);
  ZOL_NUV_HANDLER(Chooser, SwitchMixteMode);
}

void ZolQelEditFilterVisualizationChooser::InitializeStyle()
{
  // The recorder is asked only when the style is set, so the template does not follow a recording
  // that begins later.
  const bool isRecording = ZolCommandRecorder::GetState() != ZolCommandRecorder::Idle;
  SetCustomStyle("ZolQelEditFilterVisualizationChooser.nuvstyle", isRecording ? "TemplateRnq" : "Default",
                 "");
  SetDisplayVisualizationModes(0);
}

ZolNotification* ZolQelEditFilterVisualizationChooser::GetChangeVisuModeNotification() const
{
  return GetOwnNotification<ZolQelChangeVisuModeNotification>();
}

void ZolQelEditFilterVisualizationChooser::SetDisplayVisualizationModes(int open)
{
  // An unchanged value returns before the announcements, so closing a closed list costs the style
  // no refresh.
  if (_isListOpen == open) return;
  _isListOpen = open;
  AnnounceChange("VisuModeTexture");
  AnnounceChange("ButtonTexture");
  AnnounceChange("DisplayVisualizationModes");
}

void ZolQelEditFilterVisualizationChooser::SetHovered(bool isHovered)
{
  _isHovered = isHovered;
  AnnounceChange("ButtonTexture");
}

void ZolQelEditFilterVisualizationChooser::Choose(Mode mode)
{
  // Set before the list closes: closing an open list announces VisuModeTexture, and the style must
  // then find the new mode.
  _mode = mode;
  auto* const notification = static_cast<ZolQelChangeVisuModeNotification*>(GetChangeVisuModeNotification());
  notification->SetModeIndex(mode);
  SetDisplayVisualizationModes(0);
  AnnounceChange("ShortHelp");
  AnnounceChange("LongHelp");
  // Sent last, so that the father finds the mode stored and the list closed when it reacts.
  SendNotification(GetFather(), notification);
}

// ---- what it shows

ZolUnicodeString ZolQelEditFilterVisualizationChooser::GetVisuModeTexture() const
{
  // Any mode but these two falls through to the second switch, where the filter picks the icon: a
  // third mode with ZolQelConcealingFilter gives the Mask texture.
  switch (_mode) {
    case Standard: return "I_QelEditFilterStandardVisuMode";
    case Invert: return "I_QelEditFilterInvertVisuMode";
  }
  switch (_filterMode) {
    case ZolQelConcealingFilter: return "I_QelEditFilterMaskMixteVisuMode";
    case ZolQelDisplayingFilter: return "I_QelEditFilterDisplayMixteVisuMode";
    default: return "";
  }
}

ZolUnicodeString ZolQelEditFilterVisualizationChooser::GetCombinedModeTexture() const
{
  switch (_filterMode) {
    case ZolQelConcealingFilter: return "I_QelEditFilterMaskMixteVisuModeCombo";
    case ZolQelDisplayingFilter: return "I_QelEditFilterDisplayMixteVisuModeCombo";
    default: return "";
  }
}

ZolUnicodeString ZolQelEditFilterVisualizationChooser::GetButtonTexture() const
{
  return _isHovered ? "I_QelEditFilterVisuChooserOver" : "I_QelEditFilterVisuChooser";
}

ZolUnicodeString ZolQelEditFilterVisualizationChooser::GetLongHelp() const
{
  const char* const key = _mode == Standard ? "StandardModeLongHelp.Tooltip"
                          : _mode == Invert ? "InvertModeLongHelp.Tooltip"
                                            : "MixteModeLongHelp.Tooltip";
  return ZolMsgCatalog::BuildMessage(GetResourceFilename(0), key);
}
