#pragma once
#include "ZolNotification.h"

/** A notification about a model object. */
class ZolModelEntityNotification : public ZolNotification {
  ZOL_CLASS(ZolModelEntityNotification);

public:
  /** A face stands for its implementation object. */
  explicit ZolModelEntityNotification(ZolBaseUnknown* object = nullptr)
      : _object(object ? object->GetImpl() : nullptr)
  {}

  /** Not referenced. */
  ZolBaseUnknown* GetObject() const { return _object; }

private:
  ZolBaseUnknown_var _object;
};
