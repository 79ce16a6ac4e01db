#pragma once
#include "ZolCommandHeader.h"
#include "ZolDlgDocument.h"
#include "ZolFrmLayout.h"

/** The application as its user sees it: the main window, and the layout of the documents' windows. */
class ZolApplicationFrame : public ZolBaseUnknown {
  ZOL_CLASS(ZolApplicationFrame);

public:
  /** There from the first call; null in tests that do without it. */
  static ZolApplicationFrame* GetFrame();
  ZolDialog* GetMainWindow() const { return _mainWindow; }
  ZolDlgDocument* GetApplicationDocument() const { return _document; }
  ZolFrmLayout* GetLayout() { return &_layout; }
  /** The kind of what the user works on, as "DrwDrawing"; empty without a document. */
  static ZolString GetWorkbenchName();

  /** Shown until the turn ends. */
  static void SetBusyCursor(int on = 1);
  static int GetBusyCursor();

  /** A test does without the frame, although its windows are open. */
  static void SetMissing(bool missing);
  /** Closes all windows. */
  static void Reset();

private:
  ZolApplicationFrame();
  ~ZolApplicationFrame() override;
  static std::vector<ZolVar<ZolCommandHeader>> MakeHeaders();

  ZolFrmLayout _layout;
  ZolDlgDocument* _mainWindow;
  ZolDlgDocument* _document;
  const std::vector<ZolVar<ZolCommandHeader>> _headers = MakeHeaders();  // what its menus offer
};
