#pragma once
#include <functional>
#include <type_traits>
#include <utility>

#include "ZolNumber.h"
#include "ZolUnicodeString.h"

/** One change of an object, as the journal keeps it. */
class ZolChange {
public:
  virtual ~ZolChange() = default;
  virtual void Undo() = 0;
  virtual void Redo() = 0;
  /** The address of the field that has changed; the object itself when it has come, gone or moved; null when nobody can
   * tell. */
  virtual const void* GetSubject() const { return nullptr; }
  /** Whether that is again what it was before, but for rounding errors. */
  virtual bool IsBack() const { return false; }
  /** Whether it says all about its subject, whatever others have made of that before. */
  virtual bool IsWhole() const { return false; }
  /** Like Redo, where something else stands now than before. */
  virtual void Repeat() { Redo(); }
};

/** Something that only its author can take back. */
class ZolDeed : public ZolChange {
public:
  ZolDeed(std::function<void()> undo, std::function<void()> redo)
      : _undo(std::move(undo)), _redo(std::move(redo))
  {}
  void Undo() override { _undo(); }
  void Redo() override { _redo(); }

private:
  const std::function<void()> _undo, _redo;
};

/** A field has got another value. */
template <class T>
class ZolWrite : public ZolChange {
public:
  ZolWrite(T& field, T before) : _field(field), _before(std::move(before)), _after(field) {}
  void Undo() override { _field = _before; }
  void Redo() override { _field = _after; }
  const void* GetSubject() const override { return &_field; }
  bool IsBack() const override { return _field == _before; }
  bool IsWhole() const override
  {
    return std::is_scalar_v<T> || std::is_same_v<T, ZolNumber> || std::is_same_v<T, ZolUnicodeString>;
  }
  void Repeat() override
  {
    _before = _field;
    Redo();
  }

private:
  T& _field;
  T _before, _after;
};
