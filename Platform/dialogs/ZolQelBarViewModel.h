#pragma once
#include "ZolExtIBarViewModel.h"
#include "ZolList.h"
#include "ZolString.h"

class ZolQelBarViewItem;

/** What a bar shows: items and groups of items. */
class ZolQelBarViewModel : public ZolExtIBarViewModel {
  ZOL_CLASS(ZolQelBarViewModel);

public:
  void SetBarViewComponents(const ZolListValZolBaseUnknown_var& components) { _components = components; }
  const ZolListValZolBaseUnknown_var& GetBarViewComponents() const { return _components; }

  /** The item of that name, made current in its group; null when there is none. Not referenced. */
  ZolQelBarViewItem* SelectItem(const ZolString& name);

private:
  ZolListValZolBaseUnknown_var _components;
};
