#pragma once
#include <iterator>
#include <utility>
#include <vector>

/**
 * Ordered values for lists of a hundred thousand, indexed from 0. The free room lies where the list was last changed: what
 * comes and goes near there moves few others.
 */
template <class T>
class ZolGapList {
public:
  class Iterator {
  public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = T;
    using difference_type = std::ptrdiff_t;
    using pointer = const T*;
    using reference = const T&;

    Iterator() = default;
    Iterator(const ZolGapList* list, std::size_t index) : _list(list), _index(index) {}
    const T& operator*() const { return (*_list)[_index]; }
    Iterator& operator++()
    {
      ++_index;
      return *this;
    }
    Iterator operator++(int) { return {_list, _index++}; }
    bool operator==(const Iterator& other) const { return _index == other._index; }

  private:
    const ZolGapList* _list = nullptr;
    std::size_t _index = 0;
  };

  std::size_t size() const { return _items.size() - _room; }
  bool empty() const { return !size(); }
  const T& operator[](std::size_t index) const { return _items[index < _gap ? index : index + _room]; }
  T& operator[](std::size_t index) { return _items[index < _gap ? index : index + _room]; }
  Iterator begin() const { return {this, 0}; }
  Iterator end() const { return {this, size()}; }

  void push_back(const T& item) { insert(size(), item); }
  void insert(std::size_t index, const T& item)
  {
    if (!_room) {
      _gap = _items.size();
      _room = _items.size() / 2 + 1;
      _items.resize(_items.size() + _room);
    }
    MoveGap(index);
    _items[_gap++] = item;
    --_room;
  }
  void erase(std::size_t index)
  {
    MoveGap(index);
    _items[_gap + _room++] = T();
    if (_room <= size() + 8) return;
    MoveGap(size());
    _items.resize(_gap + _gap / 2);
    _items.shrink_to_fit();
    _room = _items.size() - _gap;
  }

private:
  void MoveGap(std::size_t index)
  {
    const auto first = _items.begin();
    if (index < _gap)
      std::move_backward(first + index, first + _gap, first + _gap + _room);
    else
      std::move(first + _gap + _room, first + index + _room, first + _gap);
    _gap = index;
  }

  std::vector<T> _items;
  std::size_t _gap = 0, _room = 0;  // where the free room starts, and how much there is
};
