#include "ZolQelModelForISO.h"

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

HRESULT ZolQelModelForISO::AddToISO(ZolFrmEditor* iFrmEditor)
{
  ZOL_NUV_CHECK_PTR(iFrmEditor, "iFrmEditor", return E_INVALIDARG);
  ZolISO* const set = iFrmEditor->GetISO();
  _pISO = set;
  ZOL_NUV_CHECK_PTR(set, "_pISO", return E_FAIL);
  return set->Show(this);
}

HRESULT ZolQelModelForISO::RemoveFromISO()
{
  ZolISO* const set = _pISO;
  if (!set) return S_FALSE;
  _pISO = nullptr;
  return set->Hide(this);
}

HRESULT ZolQelModelForISO::DispatchModify()
{
  ZolISO* const set = _pISO;
  if (!set) return S_OK;
  const ZolIModelEvents_var qiModelEvents = set;
  ZOL_NUV_CHECK_PTR(qiModelEvents, "qiModelEvents", return E_FAIL);
  qiModelEvents->Dispatch(ZolModify(this, ZolBaseUnknown::ClassId(), 1));
  return S_OK;
}
