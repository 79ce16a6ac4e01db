#pragma once
#include "ZolAnnLabelIndexToolbox.h"
#include "ZolVidCtl.h"

/** The panel in which the user types the label of the first row of a table of coordinates. */
class ZolQelReferenceOptionPanel : public ZolVidCtl {
  ZOL_CLASS(ZolQelReferenceOptionPanel);
  ZOL_CATALOG(ZolQelReferenceOptionPanel, ZolVidCtl);

public:
  explicit ZolQelReferenceOptionPanel(ZolCommand* father = nullptr) : ZolVidCtl(father, ClassName()) {}

  // ---- the owner, in this order

  /** Also makes the widgets. */
  void SetLabelType(ZolReferenceType type);
  void SetStartingIndex(int index);
  /** 1 when the text is empty or no label. */
  int GetStartingIndex() const;

  // ---- shown by the style
  const ZolUnicodeString& GetStartingReferenceText() const { return _text; }
  void SetStartingReferenceText(const ZolUnicodeString& text);
  bool GetIncorrectStartingRefTextFlag() const;

private:
  ZolUnicodeString _text;
  ZolReferenceType _type = ZolReferenceNone;
};
