#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolISheet, ZolISketch, ZolIView);

/** A view or detail of a drawing: where it stands, what it is, and what it holds. */
class ZolIView : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIView);

public:
  /** E_FAIL and a null handle for a detail that came without its sheet. */
  virtual HRESULT GetSheet(ZolISheet_var& sheet) = 0;
  virtual HRESULT GetOwner(ZolBaseUnknown_var& owner) = 0;
  /** 0 background view, 13 main view, 1 to 6 the principal views, 8 isometric; other values are further views. */
  virtual int GetViewType() = 0;
  /** 1 when it is its sheet's current view. */
  virtual int IsActiveView() = 0;
  /** Not 0 for a view cut from its 3D source, and for main and background views. */
  virtual int IsIsolated() = 0;
  virtual HRESULT GetSketch(ZolISketch_var& sketch) = 0;
  virtual HRESULT GetCallouts(ZolListValZolBaseUnknown_var& callouts) = 0;
  /** How the content is generated; a drawn view has neither object nor kind. */
  virtual HRESULT GetGenerationObject(ZolBaseUnknown_var& generation) = 0;
  /** 1 no true dimensions, 2 approximate view, others exact. */
  virtual HRESULT GetGenerationKind(int& kind) = 0;
  virtual HRESULT RemoveElement(const ZolISpecObject_var& element) = 0;
  virtual int IsPositionedByDrafting() = 0;
  virtual HRESULT GetAssociatedObject(ZolBaseUnknown_var& object) = 0;
};

template <class T>
struct TieZolIView : ZolTie<ZolIView, T> {
  using ZolTie<ZolIView, T>::ZolTie;
  HRESULT GetSheet(ZolISheet_var& sheet) override { return this->Target()->GetSheet(sheet); }
  HRESULT GetOwner(ZolBaseUnknown_var& owner) override { return this->Target()->GetOwner(owner); }
  int GetViewType() override { return this->Target()->GetViewType(); }
  int IsActiveView() override { return this->Target()->IsActiveView(); }
  int IsIsolated() override { return this->Target()->IsIsolated(); }
  HRESULT GetSketch(ZolISketch_var& sketch) override { return this->Target()->GetSketch(sketch); }
  HRESULT GetCallouts(ZolListValZolBaseUnknown_var& callouts) override
  {
    return this->Target()->GetCallouts(callouts);
  }
  HRESULT GetGenerationObject(ZolBaseUnknown_var& generation) override
  {
    return this->Target()->GetGenerationObject(generation);
  }
  HRESULT GetGenerationKind(int& kind) override { return this->Target()->GetGenerationKind(kind); }
  HRESULT RemoveElement(const ZolISpecObject_var& element) override
  {
    return this->Target()->RemoveElement(element);
  }
  int IsPositionedByDrafting() override { return this->Target()->IsPositionedByDrafting(); }
  HRESULT GetAssociatedObject(ZolBaseUnknown_var& object) override
  {
    return this->Target()->GetAssociatedObject(object);
  }
};
