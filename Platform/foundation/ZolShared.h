#pragma once
#include <memory>

/** A value that copies share until one of them gets another. Two are equal when they say the same. */
template <class T>
class ZolShared : public std::shared_ptr<const T> {
public:
  using std::shared_ptr<const T>::shared_ptr;
  ZolShared(const std::shared_ptr<const T>& value) : std::shared_ptr<const T>(value) {}
  bool operator==(const ZolShared& other) const
  {
    return this->get() == other.get() || (*this && other && **this == *other);
  }
  bool operator==(std::nullptr_t) const { return !*this; }
};
