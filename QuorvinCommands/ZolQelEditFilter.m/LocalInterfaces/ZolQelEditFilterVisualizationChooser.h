#pragma once
#include "ZolQelEditFilterVisualization.h"
#include "ZolVidCtlButton.h"

/** Stands in the viewer while a filter is edited: a button with the mode of the preview, which opens a list of all. */
class ZolQelEditFilterVisualizationChooser : public ZolVidCtl {
  ZOL_CLASS(ZolQelEditFilterVisualizationChooser);
  ZOL_CATALOG(ZolQelEditFilterVisualizationChooser, ZolVidCtl);

public:
  /** What the preview shows: the view as it is filtered, what the filter takes away, or both. */
  enum Mode : int { Standard = 0, Invert = 1, Mixte = 2 };

  ZolQelEditFilterVisualizationChooser(ZolCommand* father, const ZolString& name,
                                       const ZolQelEditFilterMode& filterMode, int mode)
      : ZolVidCtl(father, name), _mode(mode), _filterMode(filterMode)
  {}
  /** For style sheets. */
  ZolQelEditFilterVisualizationChooser() = default;
  /** To be called right after construction. */
  void InitializeStyle();

  /** Sent to the father when the user has chosen a mode, also the one that was chosen before. */
  ZolNotification* GetChangeVisuModeNotification() const;

  /** Whether the list is open. */
  int GetDisplayVisualizationModes() const { return _isListOpen; }
  void SetDisplayVisualizationModes(int open);
  ZolUnicodeString GetVisuModeTexture() const;
  ZolUnicodeString GetButtonTexture() const;
  ZolUnicodeString GetLongHelp() const;
  ZolUnicodeString GetCombinedModeTexture() const;

  // What the user does
  void OnPress(ZolBaseUnknown*, ZolNUVEventArgs*) { SetDisplayVisualizationModes(!_isListOpen); }
  void OnMouseOver(ZolBaseUnknown*, ZolNUVEventArgs*) { SetHovered(true); }
  void OnMouseLeave(ZolBaseUnknown*, ZolNUVEventArgs*) { SetHovered(false); }
  void SwitchStandardMode(ZolBaseUnknown*, ZolNUVEventArgs*) { Choose(Standard); }
  void SwitchInvertMode(ZolBaseUnknown*, ZolNUVEventArgs*) { Choose(Invert); }
  void SwitchMixteMode(ZolBaseUnknown*, ZolNUVEventArgs*) { Choose(Mixte); }

private:
  void SetHovered(bool isHovered);
  void Choose(Mode mode);

  int _mode = Standard;
  int _isListOpen = 0;
  bool _isHovered = false;
  ZolQelEditFilterMode _filterMode = ZolQelConcealingFilter;
};

/** A button of the list of modes. */
class ZolQelEditFilterVisuButton : public ZolVidCtlButton {
  ZOL_CLASS(ZolQelEditFilterVisuButton);
  ZOL_CATALOG(ZolQelEditFilterVisuButton, ZolVidCtlButton);
};
