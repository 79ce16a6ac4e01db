#pragma once
#include "ZolDialog.h"
#include "ZolFrmEditor.h"
#include "ZolViewer.h"

/** A window on a document: one editor, and one viewer that shows the editor's current sheet. The main window owns it. */
class ZolFrmWindow : public ZolDialog {
  ZOL_CLASS(ZolFrmWindow);

public:
  // Events of the layout.
  static constexpr const char* WINDOW_ACTIVATED = "WINDOW_ACTIVATED";
  static constexpr const char* WINDOW_DELETED = "WINDOW_DELETED";  // the viewer still lives

  /** Windows on one document share its editor. */
  ZolFrmWindow(const ZolString& name, ZolFrmEditor* editor);
  ~ZolFrmWindow() override;

  ZolViewer* GetViewer() const { return _viewer; }
  /** A child of this window. */
  void SetViewer(ZolViewer* viewer);
  /** The user starts a command by its header in this window, which becomes the current one. */
  ZolCommand* StartCommand(const ZolString& headerId);

  int IsSheetBrowserShown() const { return _sheetBrowserHidden == 0; }

  void BeforeDeletion() override { Close(); }

protected:
  ZolFrmEditor* FindEditor() const override { return _editor; }

private:
  friend class ZolQerBrowserManager;
  void Close();
  void ShowCurrentSheet();

  ZolVar<ZolFrmEditor> _editor;
  ZolWeakPointer<ZolViewer> _viewer;
  ZolVar<ZolPathElement> _shown;
  int _sheetBrowserHidden = 0;  // by so many
  bool _closed = false;
};

/** The usual kind. */
class ZolFrmNavigGraphicWindow : public ZolFrmWindow {
  ZOL_CLASS(ZolFrmNavigGraphicWindow);

public:
  using ZolFrmWindow::ZolFrmWindow;
  /** Opens the contextual menu of what is selected. */
  void ContextCB(ZolNotification* notification);
};
