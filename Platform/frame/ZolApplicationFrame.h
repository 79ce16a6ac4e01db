#pragma once
#include "ZolDlgDocument.h"
#include "ZolFrmLayout.h"

/** The application as its user sees it: the main window, and the layout of the documents' windows. */
class ZolApplicationFrame : public ZolBaseUnknown {
  ZOL_CLASS(ZolApplicationFrame);

public:
  /** Null while a test does without it. */
  static ZolApplicationFrame* GetFrame();
  ZolDialog* GetMainWindow() const { return _mainWindow; }
  ZolDlgDocument* GetApplicationDocument() const { return _document; }
  ZolFrmLayout* GetLayout() { return &_layout; }

  /** Shown until the turn ends. */
  static void SetBusyCursor(int on = 1);
  static int GetBusyCursor();

  /** Closes everything; with `open` a new frame without windows stands afterwards. */
  static void Restart(bool open = true);

private:
  ZolApplicationFrame();
  ~ZolApplicationFrame() override;

  ZolFrmLayout _layout;
  ZolDlgDocument* _mainWindow;
  ZolDlgDocument* _document;
};
