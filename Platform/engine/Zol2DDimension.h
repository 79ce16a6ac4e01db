#pragma once
#include "ZolDialogAgent.h"

/** A number in the tool palette: millimetres or degrees. */
class Zol2DDimension : public ZolDialogAgent {
  ZOL_CLASS(Zol2DDimension);

public:
  enum Type : int { Length = 0, Angle = 1 };
  enum Modifier : int { Editable = 0, OnlyShown = 1 };

  Zol2DDimension(const ZolString& name, Type type, double value, std::uint64_t behavior,
                 const ZolString& resource, Modifier modifier)
      : ZolDialogAgent(name, behavior), _type(type), _value(value), _modifier(modifier)
  {
    SetResourceID(resource);
  }

  double GetValue() const { return _value; }
  /** By program: values no agent. */
  void SetValue(double value) { _value = value; }
  Type GetType() const { return _type; }
  void ChangeType(Type type, double value) { _type = type, _value = value; }
  Modifier GetModifier() const { return _modifier; }
  void SetModifier(Modifier modifier) { _modifier = modifier; }
  /** By the user; false when it is only shown. */
  bool Enter(double value);

private:
  Type _type;
  double _value;
  Modifier _modifier;
};
