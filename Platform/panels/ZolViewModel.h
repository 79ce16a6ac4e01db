#pragma once
#include <map>

#include "ZolIViewModel.h"

/** Base of the models of list views. */
class ZolViewModel : public ZolBaseUnknown {
  ZOL_CLASS(ZolViewModel);

public:
  /** Tells the views that the rows have changed. */
  void Update();

  int AddView(std::function<void()> refresh);
  void RemoveView(int id) { _views.erase(id); }

private:
  std::map<int, std::function<void()>> _views;
  int _lastView = 0;
};
