#include "ZolQelModelForISO.h"

#include "Zol2DReps.h"
#include "ZolExtIModelEvents.h"
#include "ZolExtIVisu.h"
#include "ZolFrmEditor.h"
#include "ZolISO.h"
#include "ZolModelEvents.h"
#include "ZolNUVCheck.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolQelModelForISO, Implementation, ZolBaseUnknown, "Zolnull");

class ZolEZolQelModelForISOModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEZolQelModelForISOModelEvents);
};
ZOL_REGISTER(ZolEZolQelModelForISOModelEvents, DataExtension, ZolIModelEvents, "ZolQelModelForISO");
ZOL_TIE(ZolIModelEvents, ZolEZolQelModelForISOModelEvents);

/** Draws the object where its path leads, unless a derived class has a visualization of its own. */
class ZolEZolQelModelForISOVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolEZolQelModelForISOVisu);

public:
  ZolRep* BuildRep() override
  {
    auto* const model = ZolSysDynamicCast<ZolQelModelForISO>(GetImpl());
    Zol2DBagRep* const rep = model ? model->BuildRep() : nullptr;
    if (!rep || !model->GetTransfoPath()) return rep;
    Zol2DBagRep* const placed = Zol2DBagRep::CreateRep();
    placed->SetMatrix(ZolQozCoordConverter(model->GetTransfoPath()).GetDisplayMatrix());
    placed->AddChild(rep);
    return placed;
  }
};
ZOL_REGISTER(ZolEZolQelModelForISOVisu, DataExtension, ZolI2DGeoVisu, "ZolQelModelForISO");
ZOL_TIE(ZolI2DGeoVisu, ZolEZolQelModelForISOVisu);

ZolQelModelForISO::ZolQelModelForISO(int visuContext, ZolPathElement* transfoPath)
    : _transfoPath(transfoPath ? ZolTake(transfoPath->Clone()) : nullptr), _visuContext(visuContext)
{}

/** How the set tells of its elements. */
static ZolIModelEvents_var GetModelEvents(ZolISO* set)
{
  const ZolIModelEvents_var qiModelEvents = set;
  ZOL_NUV_CHECK_PTR(qiModelEvents, "qiModelEvents");
  return qiModelEvents;
}

HRESULT ZolQelModelForISO::AddToISO(ZolFrmEditor* iFrmEditor)
{
  ZOL_NUV_CHECK_PTR(iFrmEditor, "iFrmEditor", return E_INVALIDARG);
  ZolISO* const set = iFrmEditor->GetISO();
  _pISO = set;
  ZOL_NUV_CHECK_PTR(set, "_pISO", return E_FAIL);
  const ZolIModelEvents_var events = GetModelEvents(set);
  if (!events) return E_FAIL;
  events->ConnectTo(this);
  set->AddElement(this);
  return S_OK;
}

HRESULT ZolQelModelForISO::RemoveFromISO()
{
  ZolISO* const set = _pISO;
  if (!set) return S_FALSE;
  set->RemoveElement(this, 0);
  const ZolIModelEvents_var events = GetModelEvents(set);
  if (!events) return E_FAIL;
  events->DeconnectFrom(this);
  _pISO = nullptr;
  return S_OK;
}

HRESULT ZolQelModelForISO::DispatchModify()
{
  ZolISO* const set = _pISO;
  if (!set) return S_OK;
  const ZolIModelEvents_var events = GetModelEvents(set);
  if (!events) return E_FAIL;
  events->Dispatch(ZolModify(this, ZolBaseUnknown::ClassId(), 1));
  return S_OK;
}
