#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDocEvents);

/** What a document tells to those who have subscribed to its callback manager. */
class ZolIDocEvents : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDocEvents);

public:
  /** After a command has changed what drives the geometry. */
  virtual const char* GetDrivingEvent() = 0;
};

template <class T>
struct TieZolIDocEvents : ZolTie<ZolIDocEvents, T> {
  using ZolTie<ZolIDocEvents, T>::ZolTie;
  const char* GetDrivingEvent() override { return this->Target()->GetDrivingEvent(); }
};
