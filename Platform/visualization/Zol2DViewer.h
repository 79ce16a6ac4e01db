#pragma once
#include "ZolViewer.h"

/** The 2D viewer's tooltip. */
class ZolRepShortHelp : public ZolEventSubscriber {
  ZOL_CLASS(ZolRepShortHelp);

public:
  /** The mouse has moved while the help is on. */
  static constexpr const char* SHORTHELP_PREACTIVATED = "SHORTHELP_PREACTIVATED";

  /** Stands until the next move. */
  void ShowShortHelp(const ZolUnicodeString& text) { _text = text; }
  const ZolUnicodeString& GetText() const { return _text; }

  void SetState(int state) { _state = state; }
  void OnMove();
  ZolCallbackManager* GetCallbackManager() override { return &_callbacks; }

private:
  ZolCallbackManager _callbacks;
  ZolUnicodeString _text;
  int _state = 0;
};

class Zol2DViewer : public ZolViewer {
  ZOL_CLASS(Zol2DViewer);

public:
  Zol2DViewer(ZolDialog* parent, const ZolString& name, int style, int width, int height, int = 0);

  ZolRepShortHelp* GetShortHelp() { return &_shortHelp; }
  /** 2 switches the help on; not 0 when it is on. */
  int SetShortHelpState(int state);
  void OnMouseMoved() override { _shortHelp.OnMove(); }

private:
  ZolRepShortHelp _shortHelp;
};

/** A view beside the main one. */
class ZolVyr2DSideViewer : public Zol2DViewer {
  ZOL_CLASS(ZolVyr2DSideViewer);

public:
  using Zol2DViewer::Zol2DViewer;
};

class Zol3DViewer : public ZolViewer {
  ZOL_CLASS(Zol3DViewer);

public:
  Zol3DViewer(ZolDialog* parent, const ZolString& name, int style, int width, int height, int = 0);
};

class ZolNavigation3DViewer : public Zol3DViewer {
  ZOL_CLASS(ZolNavigation3DViewer);

public:
  using Zol3DViewer::Zol3DViewer;
};
