/*
 * Keeps the folded state that decides whether the content shows. A click reverses it through
 * OnUserExpand, with announcements, while SetExpandedFlag changes it silently.
 */
#pragma once
#include "ZolVidCtl.h"

/** Shows or folds away its content. */
class ZolVidCtlExpander : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlExpander);

public:
  using ZolVidCtl::ZolVidCtl;

  /* Any number but 0 expands, and reads back as 1: 5 gives 1. */
  void SetExpandedFlag(int expanded) { _expanded = expanded != 0; }
  int GetExpandedFlag() const { return _expanded; }
  void SetLabel(const ZolUnicodeString& label) { _label = label; }
  const ZolUnicodeString& GetLabel() const { return _label; }

  static ZolNUVEvent* Expanded();
  static ZolNUVEvent* Collapsed();

protected:
  /* The same answer for whichever widget is asked about. */
  bool Shows(const ZolVidWidget*) const override { return _expanded; }
  void OnUserClick() override { OnUserExpand(!_expanded); }

private:
  friend class ZolVidDriver;
  void OnUserExpand(bool expanded);

  bool _expanded = false;
  ZolUnicodeString _label;
};
