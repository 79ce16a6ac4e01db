#pragma once
#include "ZolFeatureObject.h"

/** A part of a symbol that stands on one of its lines, such as a text or an indicator. It is a child of the symbol. */
class ZolSymbolPart : public ZolFeatureObject {
  ZOL_CLASS(ZolSymbolPart);

public:
  ZolSymbolPart(const ZolString& typeName, int line) : ZolFeatureObject(typeName), _line(line) {}
  int GetLine() const { return _line; }
  void SetLine(int line) { Assign(_line, line); }

  /** The n-th part of a class on a line, from 1, or null. */
  template <class T>
  static T* Find(const ZolFeatureObject& symbol, int line, int n = 1)
  {
    for (int i = 1; T* const part = symbol.FindChild<T>(i); ++i)
      if (part->GetLine() == line && !--n) return part;
    return nullptr;
  }

  /** It is the symbol that shows it. */
  void OnRestored() override
  {
    ZolFeatureObject::OnRestored();
    if (ZolFeatureObject* const symbol = GetParent(); symbol && !symbol->IsDeleted()) symbol->OnRestored();
  }

protected:
  ZolSymbolPart(const ZolSymbolPart&) = default;

private:
  int _line;
};
