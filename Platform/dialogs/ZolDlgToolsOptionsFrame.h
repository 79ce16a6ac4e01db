/*
 * Builds a frame that creates its inner "Options" frame in the constructor, so GetOptionsFrame has
 * a frame to return from the start. The unnamed text parameter is ignored.
 */
#pragma once
#include "ZolDlgFrame.h"

/** A titled group of options. */
class ZolDlgToolsOptionsFrame : public ZolDlgFrame {
  ZOL_CLASS(ZolDlgToolsOptionsFrame);

public:
  ZolDlgToolsOptionsFrame(ZolDialog* parent, const ZolString& name, const ZolString&, int style)
      : ZolDlgFrame(parent, name, style), _options(new ZolDlgFrame(this, "Options"))
  {}
  /** Holds the content. */
  ZolDlgFrame* GetOptionsFrame() const { return _options; }

private:
  ZolDlgFrame* _options;
};
