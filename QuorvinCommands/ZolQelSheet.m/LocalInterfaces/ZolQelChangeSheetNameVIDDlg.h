#pragma once
#include "ZolQelVIDDialog.h"

class ZolVidCtlEditor;

/** The panel in which the user types the name of a sheet. */
class ZolQelChangeSheetNameVIDDlg : public ZolQelVIDDialog {
public:
  /** Its icon tells detail sheets from the others. */
  ZolQelChangeSheetNameVIDDlg(const ZolString& name, const unsigned char* isDetail);

  HRESULT GetText(ZolUnicodeString& text) const;
  HRESULT SetText(const ZolUnicodeString& text);
  /** What the user types next takes the place of the whole text. */
  HRESULT SelectText();

private:
  void BuildWidgetContainer() override;

  ZolWeakPointer<ZolVidCtlEditor> _editor;
};
