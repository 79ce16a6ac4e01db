#pragma once
#include "ZolDlgFrame.h"

/** A titled group of options; its style is given before it is built. */
class ZolDlgToolsOptionsFrame1 : public ZolDlgFrame {
  ZOL_CLASS(ZolDlgToolsOptionsFrame1);

public:
  ZolDlgToolsOptionsFrame1(ZolDialog* parent, const ZolString& name) : ZolDlgFrame(parent, name) {}

  /** Only stored. */
  void SetGroupStyle(int style) { _groupStyle = style; }
  int GetGroupStyle() const { return _groupStyle; }
  void Build()
  {
    if (!_options) _options = new ZolDlgFrame(this, "Options");
  }
  /** Holds the content; null before the group is built. */
  ZolDlgFrame* GetOptionsFrame() const { return _options; }

private:
  int _groupStyle = 0;
  ZolDlgFrame* _options = nullptr;
};
