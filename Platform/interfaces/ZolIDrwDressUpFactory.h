#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolError;
ZOL_FORWARD(ZolIDrwAreaFill, ZolIDrwAxisLine, ZolIDrwCenterLine, ZolIDrwDressUpFactory, ZolIDrwThread);

/**
 * Creates the dress-up of a view. Each creation answers a new child of the view with one reference, or null, and
 * leaves nothing behind on failure: in a locked view, or for an element or reference of another view.
 */
class ZolIDrwDressUpFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDressUpFactory);

public:
  /** Second null: on one generated edge, from its cylinder or slot. */
  virtual ZolIDrwAxisLine* CreateAxisLine(ZolBaseUnknown* first, ZolBaseUnknown* second) = 0;
  /** On a circle, ellipse or point; the reference may be null. */
  virtual ZolIDrwCenterLine* CreateCenterLine(ZolBaseUnknown* element, ZolBaseUnknown* reference) = 0;
  /** Kind 1 tap, 0 thread. */
  virtual ZolIDrwThread* CreateThread(ZolBaseUnknown* circle, ZolBaseUnknown* reference, int reserved,
                                      int kind) = 0;
  /** Type 1 addition, 2 intersection, 3 subtraction. The operands go only when S_OK is answered. */
  virtual HRESULT CombineAreaFills(const ZolIDrwAreaFill_var& first, const ZolIDrwAreaFill_var& second,
                                   const ZolBaseUnknown_var& context, int type,
                                   ZolListValZolBaseUnknown_var& results, ZolError*& error) = 0;
  /** The support may be empty. */
  virtual ZolIDrwAreaFill* CreateAreaFill(const ZolListValZolMathPoint2D& loop,
                                          const ZolISpecObject_var& support) = 0;
};

template <class T>
struct TieZolIDrwDressUpFactory : ZolTie<ZolIDrwDressUpFactory, T> {
  using ZolTie<ZolIDrwDressUpFactory, T>::ZolTie;
  ZolIDrwAxisLine* CreateAxisLine(ZolBaseUnknown* first, ZolBaseUnknown* second) override
  {
    return this->Target()->CreateAxisLine(first, second);
  }
  ZolIDrwCenterLine* CreateCenterLine(ZolBaseUnknown* element, ZolBaseUnknown* reference) override
  {
    return this->Target()->CreateCenterLine(element, reference);
  }
  ZolIDrwThread* CreateThread(ZolBaseUnknown* circle, ZolBaseUnknown* reference, int reserved,
                              int kind) override
  {
    return this->Target()->CreateThread(circle, reference, reserved, kind);
  }
  HRESULT CombineAreaFills(const ZolIDrwAreaFill_var& first, const ZolIDrwAreaFill_var& second,
                           const ZolBaseUnknown_var& context, int type, ZolListValZolBaseUnknown_var& results,
                           ZolError*& error) override
  {
    return this->Target()->CombineAreaFills(first, second, context, type, results, error);
  }
  ZolIDrwAreaFill* CreateAreaFill(const ZolListValZolMathPoint2D& loop,
                                  const ZolISpecObject_var& support) override
  {
    return this->Target()->CreateAreaFill(loop, support);
  }
};
