#pragma once
#include "ZolFrmDialog.h"

class ZolDlgCombo;

/** Takes the text that stands before or after the value of a dimension, and offers those that were used last. */
class ZolDimTextEditorDlg : public ZolFrmDialog {
  ZOL_CLASS(ZolDimTextEditorDlg);

public:
  ZolDimTextEditorDlg(ZolDialog* parent, bool isBefore, const ZolUnicodeString& text);
  ZolString GetResourceFilename(int level) const override;

  bool IsForTextBefore() const { return _isBefore; }
  /** What the user has typed. If it is new it will be offered first the next time. */
  ZolUnicodeString StoreText();

private:
  typedef std::array<ZolUnicodeString, 5> Texts;
  ZolString GetKey(int number) const;
  Texts ReadTexts() const;

  const bool _isBefore;
  ZolDlgCombo* _field;
};
