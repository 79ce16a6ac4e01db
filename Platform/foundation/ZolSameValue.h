/*
 * Compares two values of nearly any type, forgiving rounding errors in the doubles they hold.
 * ZolIsSameValue tries == first and then picks an IsSame overload by type; the overloads for
 * containers and structures call ZolIsSameValue again for each part, down to single doubles.
 * Structures need no code of their own, as their members are counted and unpacked at compile time.
 * Types without an overload are the same only if == says so.
 */
#pragma once
// Compares values as the user sees them: what differs by a rounding error alone is the same.

#include <array>
#include <bit>
#include <cmath>
#include <optional>
#include <tuple>
#include <utility>

#include "ZolMath2D.h"
#include "ZolMath3D.h"

// Declared ahead because the overloads below call it for their parts, while its definition needs
// all of them.
template <class T>
bool ZolIsSameValue(const T& a, const T& b);

namespace ZolSameValue {

/** Becomes whatever a member of a structure is. */
struct Member {
  // Needs no body, since it is used only in a requires expression, which is not evaluated.
  template <class T>
  operator T() const;
};

template <class T, class... Members>
constexpr int CountMembers()
{
  // Tries one more initializer until the structure takes no more: with two members, one and two
  // fit, three do not, and the result is 2. A C array would be counted element by element, which
  // would not match the bindings in WithMembers.
  if constexpr (requires { T{Members()..., Member()}; })
    return CountMembers<T, Members..., Member>();
  else
    return sizeof...(Members);
}

/** Of a structure without bases, whose arrays are std::array. */
template <class T, class Use>
bool WithMembers(const T& value, Use use)
{
  constexpr int Count = CountMembers<T>();
  static_assert(Count <= 16, "it needs one line more here");
  // clang-format off
  if constexpr (Count == 1) { const auto& [a] = value; return use(a); }
  else if constexpr (Count == 2) { const auto& [a, b] = value; return use(a, b); }
  else if constexpr (Count == 3) { const auto& [a, b, c] = value; return use(a, b, c); }
  else if constexpr (Count == 4) { const auto& [a, b, c, d] = value; return use(a, b, c, d); }
  else if constexpr (Count == 5) { const auto& [a, b, c, d, e] = value; return use(a, b, c, d, e); }
  else if constexpr (Count == 6) { const auto& [a, b, c, d, e, f] = value; return use(a, b, c, d, e, f); }
  else if constexpr (Count == 7) { const auto& [a, b, c, d, e, f, g] = value; return use(a, b, c, d, e, f, g); }
  else if constexpr (Count == 8) { const auto& [a, b, c, d, e, f, g, h] = value; return use(a, b, c, d, e, f, g, h); }
  else if constexpr (Count == 9) { const auto& [a, b, c, d, e, f, g, h, i] = value; return use(a, b, c, d, e, f, g, h, i); }
  else if constexpr (Count == 10) { const auto& [a, b, c, d, e, f, g, h, i, j] = value; return use(a, b, c, d, e, f, g, h, i, j); }
  else if constexpr (Count == 11) { const auto& [a, b, c, d, e, f, g, h, i, j, k] = value; return use(a, b, c, d, e, f, g, h, i, j, k); }
  else if constexpr (Count == 12) { const auto& [a, b, c, d, e, f, g, h, i, j, k, l] = value; return use(a, b, c, d, e, f, g, h, i, j, k, l); }
  else if constexpr (Count == 13) { const auto& [a, b, c, d, e, f, g, h, i, j, k, l, m] = value; return use(a, b, c, d, e, f, g, h, i, j, k, l, m); }
  else if constexpr (Count == 14) { const auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n] = value; return use(a, b, c, d, e, f, g, h, i, j, k, l, m, n); }
  else if constexpr (Count == 15) { const auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o] = value; return use(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o); }
  else if constexpr (Count == 16) { const auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p] = value; return use(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p); }
  // clang-format on
}

template <class T, class... Others>
concept IsOneOf = (std::is_same_v<T, Others> || ...);

/** They hold nothing but numbers. */
template <class T>
concept IsGeometry = IsOneOf<T, ZolMathPoint2D, ZolMathVector2D, ZolMathDirection2D, ZolMathTransformation2D,
                             ZolMathPoint, ZolMathVector, ZolMathDirection, ZolMathTransformation>;

inline bool IsSame(double a, double b)
{
  constexpr double Precision = 1e-9;
  // The margin is relative for large numbers and absolute below 1: 0 and 1e-10 are the same, 0 and
  // 1e-8 are not, and at 1e6 the margin is 1e-3. NaN is the same as nothing. Sameness does not
  // carry over a chain of small steps, so it cannot serve as a sort order.
  return std::abs(a - b) < Precision * std::max({1., std::abs(a), std::abs(b)});
}

template <class T>
bool IsSame(const std::optional<T>& a, const std::optional<T>& b)
{
  // Two empty ones have already passed the == in ZolIsSameValue; here an empty one means a
  // difference.
  return a && b && ZolIsSameValue(*a, *b);
}

template <class A, class B>
bool IsSame(const std::pair<A, B>& a, const std::pair<A, B>& b)
{
  return ZolIsSameValue(a.first, b.first) && ZolIsSameValue(a.second, b.second);
}

template <class T>
bool AreSame(const T& a, const T& b)
{
  // Given both ends, std::equal also returns false for different lengths.
  return std::equal(std::begin(a), std::end(a), std::begin(b), std::end(b),
                    [](const auto& one, const auto& other) { return ZolIsSameValue(one, other); });
}

template <class T>
bool IsSame(const std::vector<T>& a, const std::vector<T>& b)
{
  return AreSame(a, b);
}

template <class T, std::size_t Size>
bool IsSame(const std::array<T, Size>& a, const std::array<T, Size>& b)
{
  return AreSame(a, b);
}

template <IsGeometry T>
bool IsSame(const T& a, const T& b)
{
  // Reads the numbers without access to the members. A type that is not made up of whole doubles
  // in size fails to compile in the bit_cast.
  typedef std::array<double, sizeof(T) / sizeof(double)> Numbers;
  return AreSame(std::bit_cast<Numbers>(a), std::bit_cast<Numbers>(b));
}

template <class T>
requires(std::is_aggregate_v<T> && !IsGeometry<T> && CountMembers<T>() > 0) bool IsSame(const T& a,
                                                                                        const T& b)
{
  return WithMembers(a, [&](const auto&... ofA) {
    return WithMembers(b, [&](const auto&... ofB) { return (ZolIsSameValue(ofA, ofB) && ...); });
  });
}

}  // namespace ZolSameValue

/** Equal, or with numbers that differ by a rounding error alone. */
template <class T>
bool ZolIsSameValue(const T& a, const T& b)
{
  // Settles infinities, empty optionals and exact types such as strings. Each compared type,
  // members included, therefore needs an operator==.
  if (a == b) return true;
  // Without the test for classes, integers would convert to double, and 1000000000 and 1000000001
  // would be the same. The qualified name finds just the overloads declared above, so new ones
  // belong before this function.
  if constexpr (std::is_same_v<T, double> || (std::is_class_v<T> && requires { ZolSameValue::IsSame(a, b); }))
    return ZolSameValue::IsSame(a, b);
  else
    return false;
}
