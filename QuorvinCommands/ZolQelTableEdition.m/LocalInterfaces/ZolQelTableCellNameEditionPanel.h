#pragma once
#include "ZolUnicodeString.h"
#include "ZolVidCtl.h"
#include "ZolVidTextSelection.h"
#include "ZolViewerEvents.h"

class ZolNUVEventArgs;
class ZolVidCtlLineEditor;

/** One line with the name of a cell, which is never empty. */
class ZolQelTableCellNameEditionPanel : public ZolVidCtl {
  ZOL_CLASS(ZolQelTableCellNameEditionPanel);
  ZOL_CATALOG(ZolQelTableCellNameEditionPanel, ZolVidCtl);

public:
  ZolQelTableCellNameEditionPanel() : ZolVidCtl(nullptr, ClassName()) {}
  void InitStyle();

  ZolUnicodeString GetCellName() const { return _name; }
  /** Selected, so that what is typed replaces it. */
  void SetCellName(const ZolUnicodeString& name);
  ZolVidTextSelection GetSelectedCellName() const { return _selected; }
  void SetSelectedCellName(const ZolVidTextSelection& range);

  void OnCellNameEditorFocusOut(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

protected:
  void TemplateDataUpdated() override;

private:
  ZolUnicodeString _name;
  ZolVidTextSelection _selected;
  ZolWeakPointer<ZolVidCtlLineEditor> _editor;
};
