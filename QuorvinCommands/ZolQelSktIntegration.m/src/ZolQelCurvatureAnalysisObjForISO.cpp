/*
 * Keeps the representation of a curvature analysis as the one child of a bag, and observes the
 * positioning of the view at the end of its path. GetRep hands out the bag and SetRep exchanges
 * the child; both start the observation, and SetRep with null ends it. Update refreshes this
 * element in the ISO of the editor that was current at construction.
 */
#include "ZolQelCurvatureAnalysisObjForISO.h"

#include "Zol3DReps.h"
#include "ZolFrmEditor.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDftViewPositioningObserver.h"
#include "ZolISO.h"
#include "ZolIStRepsContainer.h"

ZOL_REGISTER(ZolQelCurvatureAnalysisObjForISO, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIDftViewPositioningObserver, ZolQelCurvatureAnalysisObjForISO);
ZOL_TIE(ZolIStRepsContainer, ZolQelCurvatureAnalysisObjForISO);

static ZolISO* GetCurrentSet()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(editor, return nullptr);
  return editor->GetISO();
}

ZolQelCurvatureAnalysisObjForISO::ZolQelCurvatureAnalysisObjForISO(ZolPathElement* viewPath)
    : _viewPath(viewPath), _bag(Zol3DBagRep::CreateRep()), _iso(GetCurrentSet())
{}

ZolQelCurvatureAnalysisObjForISO::~ZolQelCurvatureAnalysisObjForISO()
{
  if (_bag) _bag->Destroy();
}

static bool HasPath(const ZolPathElement* path)
{
  if (!path) ZolCheckFailed("ON POINTER ", "_pPathView");
  return path;
}

void ZolQelCurvatureAnalysisObjForISO::Observe(bool on)
{
  // Repeated requests stop here, so GetRep and SetRep can both ask and one removal is still
  // enough.
  if (on == _isObserving) return;
  const ZolIDftViewPositioning_var view = _viewPath->GetLeafElement();
  if (!view) return;
  _isObserving = on;
  const ZolIDftViewPositioningObserver_var self = this;
  on ? view->AddObserver(self) : view->RemoveObserver(self);
}

Zol3DRep* ZolQelCurvatureAnalysisObjForISO::GetRep()
{
  if (!_bag) return nullptr;
  // Once handed out, the bag is merely forgotten by SetRep with null; one that was never given is
  // destroyed there.
  _isBagGiven = true;
  _bag->SetIdentificator(this);
  if (HasPath(_viewPath)) Observe(true);
  return _bag;
}

Zol3DRep* ZolQelCurvatureAnalysisObjForISO::SetRep(Zol3DRep* rep)
{
  if (!HasPath(_viewPath)) return nullptr;
  if (!rep) {
    Observe(false);
    if (_bag && !_isBagGiven) {
      if (_rep) _bag->RemoveChild(_rep);
      _bag->Destroy();
    }
    _rep = nullptr;
    _bag = nullptr;
    return nullptr;
  }
  // Read before it is replaced, because the caller gets it back: with A in the bag, SetRep(B)
  // returns A, and a first SetRep returns null.
  Zol3DRep* const former = _rep;
  if (!_bag) {
    _bag = Zol3DBagRep::CreateRep();
    _isBagGiven = false;
  } else if (former) {
    _bag->RemoveChild(former);
  }
  Observe(true);
  _rep = rep;
  _bag->AddChild(rep);
  return former;
}

HRESULT ZolQelCurvatureAnalysisObjForISO::Update()
{
  ZolISO* const iso = _iso;
  if (!iso) {
    ZolCheckFailed("ON POINTER ", "_pISO");
    return E_UNEXPECTED;
  }
  iso->UpdateElement(this, 0);
  return S_OK;
}
