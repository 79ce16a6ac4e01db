#pragma once
#include "ZolPathElement.h"
#include "ZolViewerEvents.h"

class Zol2DBagRep;
class ZolFrmEditor;
class ZolISO;

/** A temporary object that a command shows above the drawing: in the editor's interactive set, from AddToISO to
 * RemoveFromISO. Derived classes call DispatchModify after each change, and bind their own visualization to BuildRep. */
class ZolQelModelForISO : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelModelForISO);

public:
  HRESULT AddToISO(ZolFrmEditor* editor);
  /** S_FALSE when it is not shown. */
  HRESULT RemoveFromISO();

  int GetVisuContext() const { return _visuContext; }
  /** In whose coordinates it is drawn; null for the sheet. Not referenced. */
  ZolPathElement* GetTransfoPath() const { return _transfoPath; }

  /** A new representation of what the object is now. */
  virtual Zol2DBagRep* BuildRep() = 0;

protected:
  /** The path may be null. */
  ZolQelModelForISO(int visuContext, ZolPathElement* transfoPath);
  HRESULT DispatchModify();

private:
  ZolWeakPointer<ZolISO> _pISO;
  ZolVar<ZolPathElement> _transfoPath;
  int _visuContext;
};
