#include "ZolIHideShow.h"

namespace {

class ZolHideShow : public ZolBaseUnknown {
  ZOL_CLASS(ZolHideShow);

public:
  int GetHideShowState() const { return _state; }
  void SetHideShowState(int state) { _state = state; }

private:
  int _state = 1;
};

ZOL_REGISTER(ZolHideShow, DataExtension, ZolIHideShow, "ZolFrmEditor");

}  // namespace

ZOL_TIE(ZolIHideShow, ZolHideShow);
