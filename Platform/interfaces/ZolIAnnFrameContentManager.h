#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnFrameContentManager);

/** What the frame of a text holds. */
class ZolIAnnFrameContentManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnFrameContentManager);

public:
  /** Something else than a text to edit, as a picture in a cell. */
  virtual unsigned char HasFramedContent() { return 0; }
};

template <class T>
struct TieZolIAnnFrameContentManager : ZolTie<ZolIAnnFrameContentManager, T> {
  using ZolTie<ZolIAnnFrameContentManager, T>::ZolTie;
  unsigned char HasFramedContent() override { return this->Target()->HasFramedContent(); }
};
