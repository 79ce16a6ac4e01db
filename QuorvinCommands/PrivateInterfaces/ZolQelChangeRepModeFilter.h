#pragma once
#include "ZolAcquisitionFilter.h"

/** Lets nothing through. A click on a product of which only the looks are loaded loads more of it instead. */
class ZolQelChangeRepModeFilter : public ZolAcquisitionFilter {
public:
  /** Mode 2 loads most. */
  explicit ZolQelChangeRepModeFilter(unsigned int mode);
  ~ZolQelChangeRepModeFilter() override;

protected:
  unsigned char GetStatus(ZolCommand* agent, void* data) override;

private:
  const unsigned int _cursor;
  const unsigned int _mode;
  bool _loadsOnClick = false;
};
