#pragma once
#include "ZolList.h"
#include "ZolStateCommand.h"
#include "ZolUnicodeString.h"

/** Offers the constraints that can be set between the selected elements, and waits as long as there are any. */
class ZolComGenericConstraintPanel : public ZolStateCommand {
  ZOL_CLASS(ZolComGenericConstraintPanel);

public:
  using ZolStateCommand::ZolStateCommand;
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  const ZolListValZolUnicodeString& GetOfferedConstraints() const { return _offered; }

protected:
  /** Fills the list; false when nothing can be offered. Missing elements are null. */
  virtual unsigned char AnalyseCst(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& second,
                                   const ZolBaseUnknown_var& third) = 0;

  ZolListValZolUnicodeString _offered;
};

/** Between elements of one sketch. Here it offers what a test has set. */
class ZolCom2DConstraintPanel : public ZolComGenericConstraintPanel {
  ZOL_CLASS(ZolCom2DConstraintPanel);

public:
  ZolCom2DConstraintPanel() : ZolComGenericConstraintPanel("ZolCom2DConstraintPanel") {}
  /** Until the next reset. */
  static void SetPossibleConstraints(const ZolListValZolUnicodeString& names);

protected:
  unsigned char AnalyseCst(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& second,
                           const ZolBaseUnknown_var& third) override;
};
