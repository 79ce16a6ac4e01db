#pragma once
#include "ZolNotification.h"
#include "ZolQelMemVIDDlg.h"

ZOL_FORWARD(ZolISpecObject);

/** Sent by a text panel after an undo or redo inside the text. */
ZOL_NOTIFICATION(ZolQelTextUndoRedo);

/** Base of the panels in which the user types the short text of a symbol: a line of labels and fields. Its command gives it the
 * symbol and shows it. */
class Zol2DTextVIDDlg : public ZolQelMemVIDDlg {
public:
  /** The name says for what it is opened, such as "DatumFeatureCreation", and gives it its title. */
  Zol2DTextVIDDlg(const ZolString& name, int buttons);

  /** The symbol whose text is edited. */
  virtual HRESULT SetText(ZolISpecObject* text) = 0;
  /** Lets go of it. */
  virtual HRESULT ResetText() = 0;
  /** What the user types next replaces the whole text. */
  virtual HRESULT SetFocusOnEditor() = 0;

protected:
  // For BuildWidgetContainer: each widget comes to stand behind the others.

  void CreateGrid();
  void AddStretched(ZolVidWidget* widget);
  /** As large as it is by itself. */
  void AddFree(ZolVidWidget* widget);
  void AddLabel(const ZolString& name, float width, const ZolUnicodeString& text);
  void AddSpacer();
};
