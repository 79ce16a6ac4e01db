#include "ZolDittoObject.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwText.h"
#include "ZolIModelEvents.h"
#include "ZolModelEvents.h"
#include "ZolQeuDittoRep.h"
#include "ZolRender.h"
#include "ZolViewObject.h"
#include "ZolVisManager.h"

namespace {

/** Draws like another rep, which goes on showing its own object. */
class ZolBorrowedRep : public Zol2DRep {
  ZOL_CLASS(ZolBorrowedRep);

public:
  explicit ZolBorrowedRep(Zol2DRep* lent) : _lent(lent) { SetBoundingElement(lent->GetBoundingElement()); }
  void DrawShading(ZolRender& render, int level) override
  {
    render.SetCurrentAttributeSet(_lent->Inherit(render.GetCurrentAttributeSet()));
    _lent->DrawShading(render, level);
  }

  /** Bags are copied, so that everything below them is borrowed too. */
  static Zol2DRep* Borrow(Zol2DRep* rep)
  {
    auto* const bag = dynamic_cast<Zol2DBagRep*>(rep);
    if (!bag) return new ZolBorrowedRep(rep);
    Zol2DBagRep* const copy = Zol2DBagRep::CreateRep();
    copy->SetMatrix(bag->GetMatrix());
    for (ZolRep* child : *bag->GetChildList())
      if (auto* const flat = dynamic_cast<Zol2DRep*>(child); flat && !flat->IsHidden())
        copy->AddChild(Borrow(flat));
    return copy;
  }

private:
  ZolVar<Zol2DRep> _lent;
};

Zol2DRep* RepOf(ZolBaseUnknown* object)
{
  const ZolIVisu_var visu = ZolVisManager::FindVisu(object, ZolI2DGeoVisu::ClassId());
  return visu ? dynamic_cast<Zol2DRep*>(visu->GiveRep()) : nullptr;
}

class ZolDittoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDittoVisu);

public:
  ZolRep* BuildRep() override { return new ZolQeuDittoRep(ZolDittoObject::Find(this)); }
};

ZOL_REGISTER(ZolBorrowedRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(ZolDittoVisu, DataExtension, ZolI2DGeoVisu, "ZolDittoObject");

}  // namespace

ZOL_REGISTER(ZolQeuDittoRep, Implementation, Zol2DBagRep, "ZolNull");
ZOL_TIE(ZolI2DGeoVisu, ZolDittoVisu);

ZolQeuDittoRep::ZolQeuDittoRep(ZolDittoObject* ditto) : _ditto(ditto)
{
  SetMatrix(Zol3x3Matrix(ditto->GetPlacement()));
  for (int i = 1; i <= ditto->GetChildCount(); ++i)
    if (Zol2DRep* const text = RepOf(ditto->GetChild(i))) AddChild(text);
  const ZolIModelEvents_var events = ditto->GetDetailObject();
  if (events)
    _listener.AddCallback(events->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                          static_cast<ZolCallbackManager::Method>(&Listener::OnEvent));
}

void ZolQeuDittoRep::Listener::OnEvent(const char*, void*, ZolNotification*, void*, int)
{
  _rep->_isOutdated = true;
  _rep->Changed();
}

void ZolQeuDittoRep::BuildContent()
{
  if (!std::exchange(_isOutdated, false)) return;
  if (_content) _content->Destroy();
  _content = Zol2DBagRep::CreateRep();
  AddChild(_content);
  const ZolDittoObject* const ditto = ZolDittoObject::Find(_ditto.Get());
  const ZolViewObject* const detail = ditto ? ditto->GetDetailObject() : nullptr;
  for (int i = 1; detail && i <= detail->GetChildCount(); ++i)
    if (Zol2DRep* const rep = ZolIDrwText_var(detail->GetChild(i)) ? nullptr : RepOf(detail->GetChild(i)))
      _content->AddChild(ZolBorrowedRep::Borrow(rep));
}

void ZolQeuDittoRep::DrawShading(ZolRender& render, int level)
{
  BuildContent();
  Zol2DBagRep::DrawShading(render, level);
}

void ZolQeuDittoRep::ComputeBoundingElement(int recursive)
{
  BuildContent();
  Zol2DBagRep::ComputeBoundingElement(recursive);
}

HRESULT ZolQeuDittoRep::GetChildRep(ZolBaseUnknown* child, ZolRep*& rep)
{
  ZOL_CHECK_PTR(child, return E_INVALIDARG);
  for (ZolRep* drawn : *GetChildList())
    if (drawn->GetIdentificator().GetObject() == child->GetImpl()) return rep = drawn, S_OK;
  return E_FAIL;
}
