#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDftReorderContainer);

/** Reorders its children of one kind. After 1: behind the target; 0: before it. */
class ZolIDftReorderContainer : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftReorderContainer);

public:
  /** S_FALSE when the target is one of the objects, is no sibling, or is of another kind. */
  virtual HRESULT Check(const ZolListValZolISpecObject_var& objects, const ZolISpecObject_var& target,
                        unsigned char after) = 0;
  virtual HRESULT Reorder(const ZolListValZolISpecObject_var& objects, const ZolISpecObject_var& target,
                          unsigned char after) = 0;
  /** Without those that cannot be reordered. */
  virtual HRESULT GetOrderedChildren(ZolListValZolISpecObject_var& children) = 0;
};

template <class T>
struct TieZolIDftReorderContainer : ZolTie<ZolIDftReorderContainer, T> {
  using ZolTie<ZolIDftReorderContainer, T>::ZolTie;
  HRESULT Check(const ZolListValZolISpecObject_var& objects, const ZolISpecObject_var& target,
                unsigned char after) override
  {
    return this->Target()->Check(objects, target, after);
  }
  HRESULT Reorder(const ZolListValZolISpecObject_var& objects, const ZolISpecObject_var& target,
                  unsigned char after) override
  {
    return this->Target()->Reorder(objects, target, after);
  }
  HRESULT GetOrderedChildren(ZolListValZolISpecObject_var& children) override
  {
    return this->Target()->GetOrderedChildren(children);
  }
};
