#include "ZolDrwTextModelListener.h"

#include "ZolDrwTextNotifications.h"
#include "ZolIDrwTextModelObservable.h"

ZOL_REGISTER(ZolDrwTextModelListener, Implementation, ZolCommand, "Zolnull");
ZOL_TIE(ZolIDrwTextModelListener, ZolDrwTextModelListener);

ZolDrwTextModelListener::~ZolDrwTextModelListener() { Leave(); }

HRESULT ZolDrwTextModelListener::AssociateTo(ZolBaseUnknown* textModel)
{
  Leave();
  _textModel = nullptr;
  ZOL_CHECK_PTR(textModel, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(!textModel->IsNull(), return E_UNEXPECTED);

  const ZolIDrwTextModelObservable_var observable = textModel;
  if (observable) ZOL_CHECK_TRUE(SUCCEEDED(observable->AddListener(this)), return E_UNEXPECTED);
  _textModel = textModel->GetImpl();
  if (!observable)
    AddCallback(_textModel, ZolDrwTextNotifications::OnAfterSymbolInsertion(),
                &ZolDrwTextModelListener::OnEventDispatched);
  return S_OK;
}

HRESULT ZolDrwTextModelListener::Disconnect()
{
  ZOL_CHECK_HANDLER(_textModel, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(Leave()), return E_UNEXPECTED);
  _textModel = nullptr;
  return S_OK;
}

HRESULT ZolDrwTextModelListener::Leave()
{
  const ZolIDrwTextModelObservable_var observable = _textModel;
  if (observable) return observable->RemoveListener(this);
  RemoveSubscriberCallbacks(_textModel);
  return S_OK;
}

HRESULT ZolDrwTextModelListener::Relay(ZolNotification* notification)
{
  SendNotification(this, notification);
  return S_OK;
}

void ZolDrwTextModelListener::OnEventDispatched(const char* event, void*, ZolNotification*, void*, int)
{
  if (ZolString(event) == ZolDrwTextNotifications::OnAfterSymbolInsertion()) OnAfterSymbolInsertion();
}
