#pragma once
#include <type_traits>

#include "ZolBaseUnknown.h"

/** A value travelling as an object. */
template <class T>
class ZolNUVValue : public ZolBaseUnknown {
public:
  explicit ZolNUVValue(const T& value) : value(value) {}
  const T value;
};

/** Boxes the values of properties. Whole numbers and flags share one kind of box, so that they read one another. */
template <class T>
class ZolNUVBox {
  typedef std::conditional_t<std::is_integral_v<T>, int,
                             std::conditional_t<std::is_floating_point_v<T>, double, T>>
      Kept;

public:
  static ZolBaseUnknown_var Box(const T& value)
  {
    return ZolTake<ZolBaseUnknown>(new ZolNUVValue<Kept>(static_cast<Kept>(value)));
  }

  /** 1 when the object holds a `T`; otherwise `value` stays as it was. */
  static int Unbox(const ZolBaseUnknown_var& object, T& value)
  {
    const auto* const box = dynamic_cast<const ZolNUVValue<Kept>*>(static_cast<ZolBaseUnknown*>(object));
    if (!box) return 0;
    if constexpr (std::is_same_v<T, bool>)
      value = box->value != 0;
    else
      value = static_cast<T>(box->value);
    return 1;
  }
};
