#pragma once
#include "ZolDlgDialog.h"

/** Message box. Its buttons follow the style: OK and Cancel, Yes and No, or OK alone. */
class ZolDlgNotify : public ZolDlgDialog {
  ZOL_CLASS(ZolDlgNotify);

public:
  using ZolDlgDialog::ZolDlgDialog;

  static constexpr uint64_t OKCancel = 0x200000;
  static constexpr uint64_t YesNo = 0x800000;
  // The picture beside the text.
  static constexpr uint64_t Warning = 0x4000000;
  static constexpr uint64_t Information = 0x4100000;
  static constexpr uint64_t Error = 0x10000000;
  enum Answer { AnswerOK = 1, AnswerCancel = 2, AnswerYes = 3, AnswerNo = 4 };

  /** Shows the box until the user answers, and gives the answer. Nothing else is delivered meanwhile. */
  int DisplayBlocked(const ZolUnicodeString& message, const ZolUnicodeString& title);
  bool HasButton(int answer) const;
};
