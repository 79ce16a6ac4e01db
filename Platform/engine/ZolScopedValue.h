#pragma once
#include <utility>

/** Gives a variable a value until the end of the scope. */
template <class T>
class ZolScopedValue {
public:
  ZolScopedValue(T& variable, T value)
      : _variable(variable), _former(std::exchange(variable, std::move(value)))
  {}
  ~ZolScopedValue() { _variable = std::move(_former); }
  ZolScopedValue(const ZolScopedValue&) = delete;

private:
  T& _variable;
  T _former;
};
