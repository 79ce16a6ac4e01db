#include "ZolAcquisitionFilter.h"

ZOL_REGISTER(ZolAcquisitionFilter, Implementation, ZolBaseUnknown, "ZolNull");

unsigned char ZolAcquisitionFilter::GetStatus(ZolCommand*, void*) { return 1; }

namespace {

class BothFilters : public ZolAcquisitionFilter {
public:
  BothFilters(ZolAcquisitionFilter* a, ZolAcquisitionFilter* b) : _a(a), _b(b) {}
  unsigned char GetStatus(ZolCommand* agent, void* data) override
  {
    return _a->Judge(agent, data) && _b->Judge(agent, data);
  }

private:
  ZolVar<ZolAcquisitionFilter> _a, _b;
};

}  // namespace

ZolAcquisitionFilter* ZolAcquisitionFilter::AndFilter(ZolAcquisitionFilter* a, ZolAcquisitionFilter* b)
{
  ZOL_CHECK_PTR(a && b, return nullptr);
  return new BothFilters(a, b);
}
