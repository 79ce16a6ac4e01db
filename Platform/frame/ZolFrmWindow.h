#pragma once
#include "ZolDialog.h"
#include "ZolFrmEditor.h"
#include "ZolViewer.h"

class ZolFrmLayout;

/** A window on a document: one editor, and one viewer that shows what the editor edits. The main window owns it. */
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
  /** A child of this window. A 2D viewer shows the document and highlights what is selected in it. */
  void SetViewer(ZolViewer* viewer);
  /** The user starts a command by its header in this window, which becomes the current one. */
  ZolCommand* StartCommand(const ZolString& headerId);

  /** Shows this part of the sheet. */
  HRESULT Reframe(double xMin, double xMax, double yMin, double yMax, int flag);

  int IsSheetBrowserShown() const { return _sheetBrowserHidden == 0; }

  void BeforeDeletion() override { Close(); }

protected:
  ZolFrmEditor* FindEditor() const override { return _editor; }

private:
  friend class ZolQerBrowserManager;
  void Close();

  ZolFrmLayout* _layout;  // outlives its windows; null without a frame
  ZolVar<ZolFrmEditor> _editor;
  ZolWeakPointer<ZolViewer> _viewer;
  int _sheetBrowserHidden = 0;  // by so many
};

/** The specification tree beside the viewer of a window. */
class ZolNavigBox {
public:
  explicit ZolNavigBox(ZolFrmEditor* editor) : _editor(editor) {}
  ZolFrmEditor* GetEditor() const { return _editor; }
  /** On what it was centred last. */
  const ZolSO& GetCenter() const { return _center; }
  void SetCenter(ZolSO* elements);

private:
  ZolFrmEditor* _editor;  // of the window, which owns both
  ZolSO _center;
};

class ZolCenterGraph {
public:
  /** On the highlighted elements, "OnHSO", or the selected ones, "OnCSO". */
  static HRESULT CenterGraph(ZolNavigBox* box, const ZolString& set);
};

/** The usual kind. */
class ZolFrmNavigGraphicWindow : public ZolFrmWindow {
  ZOL_CLASS(ZolFrmNavigGraphicWindow);

public:
  ZolFrmNavigGraphicWindow(const ZolString& name, ZolFrmEditor* editor)
      : ZolFrmWindow(name, editor), _tree(editor)
  {}
  ZolNavigBox* GetNavigBox() { return &_tree; }
  /** Opens the contextual menu of what is selected. */
  void ContextCB(ZolNotification* notification);

private:
  ZolNavigBox _tree;
};
