/*
 * Answers, before a command is offered, whether a drawing, sheet or view permits it. The methods
 * have no defaults, so an implementing class decides on each of them, and the tie forwards every
 * question to it. The answers do not all point the same way: most are true for a refusal, but
 * IsEditable is nonzero when editing is allowed.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftContextualMenuInfos);

/** Which commands a drawing, sheet or view refuses. */
class ZolIDftContextualMenuInfos : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftContextualMenuInfos);

public:
  /** 0 when it is locked. */
  virtual int IsEditable() = 0;
  virtual int IsViewNameTextRefused() = 0;
  virtual bool IsViewTextAlignmentRefused() = 0;
  /** Negative when there is nothing to upgrade. */
  virtual HRESULT IsUpgradeAvailable() = 0;
  /* The three display area questions are separate, so a view can refuse one of these commands and
     still allow the others. */
  virtual bool IsDisplayAreaCaptureRefused() = 0;
  virtual bool IsDisplayAreaEditRefused() = 0;
  virtual bool IsDisplayAreaRemoveRefused() = 0;
  virtual bool IsHistoryDeletionRefused() = 0;
};

template <class T>
struct TieZolIDftContextualMenuInfos : ZolTie<ZolIDftContextualMenuInfos, T> {
  using ZolTie<ZolIDftContextualMenuInfos, T>::ZolTie;
  int IsEditable() override { return this->Target()->IsEditable(); }
  int IsViewNameTextRefused() override { return this->Target()->IsViewNameTextRefused(); }
  bool IsViewTextAlignmentRefused() override { return this->Target()->IsViewTextAlignmentRefused(); }
  /* Test this with SUCCEEDED or FAILED, not as a truth value: S_OK is 0 and would read as false,
     although it means that an upgrade is available. */
  HRESULT IsUpgradeAvailable() override { return this->Target()->IsUpgradeAvailable(); }
  bool IsDisplayAreaCaptureRefused() override { return this->Target()->IsDisplayAreaCaptureRefused(); }
  bool IsDisplayAreaEditRefused() override { return this->Target()->IsDisplayAreaEditRefused(); }
  bool IsDisplayAreaRemoveRefused() override { return this->Target()->IsDisplayAreaRemoveRefused(); }
  bool IsHistoryDeletionRefused() override { return this->Target()->IsHistoryDeletionRefused(); }
};
