#include "ZolPLMNewCmd.h"

#include "ZolCatalogObject.h"
#include "ZolIInstance.h"
#include "ZolNeighboursDriver.h"

ZOL_REGISTER(ZolPLMNewCmd, Implementation, ZolCommand, "ZolNull");

ZolPLMNewCmd::ZolPLMNewCmd(const ZolListValZolUnicodeString&, const ZolListValZolUnicodeString&, int,
                           int mode, ZolListPtrZolBaseUnknown& created, void*, int, int)
    : ZolCommand("ZolPLMNewCmd", ZolCommandMode(mode)), _created(&created)
{}

ZolPLMNewCmd::ZolPLMNewCmd(const ZolIDelegateAfterCreation_var& delegate)
    : ZolCommand("ZolPLMNewCmd", ZolSharedCommand), _delegate(delegate)
{}

ZolStatusChangeRC ZolPLMNewCmd::Activate(ZolCommand*, ZolNotification*)
{
  RequestDelayedDestruction();
  ZolListValZolIInstance_var created;
  for (int i = ZolNeighboursDriver::GetNewObjects(); i > 0; --i) {
    ZolCatalogObject* const catalog = ZolCatalogObject::Create();
    created.Append(catalog);
    if (_created) _created->Append(catalog);
  }
  if (_delegate && created.Size()) _delegate->AfterCreation(created);
  if (_delegate) _delegate->AfterEnd();
  _delegate = nullptr;
  return ZolStatusChangeDone;
}

namespace {

class ZolPLMNewEngine : public ZolIPLMNewEngine {
public:
  HRESULT SetTypes(const ZolListValZolIType_var& types) override
  {
    _hasTypes = types.Size() > 0;
    return S_OK;
  }
  HRESULT Init() override { return _hasTypes ? S_OK : E_FAIL; }
  HRESULT SetDelegate(const ZolIDelegateAfterCreation_var& delegate) override
  {
    _delegate = delegate;
    return S_OK;
  }
  HRESULT Run() override
  {
    if (!_hasTypes || !_delegate) return E_FAIL;
    new ZolPLMNewCmd(_delegate);
    return S_OK;
  }

private:
  bool _hasTypes = false;
  ZolIDelegateAfterCreation_var _delegate;
};

}  // namespace

HRESULT ZolPLMNewEngineToolbox::GetNewEngine(ZolIPLMNewEngine*& engine)
{
  engine = new ZolPLMNewEngine;
  return S_OK;
}

unsigned char NewPLMNewUI() { return ZolNeighboursDriver::HasNewPLMNewUI(); }
