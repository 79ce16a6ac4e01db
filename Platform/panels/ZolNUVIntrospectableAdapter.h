#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "ZolINUVIntrospectable.h"
#include "ZolString.h"

/** The one implementation of introspection: reads and writes the extended object through the description of its class.
 * Data objects get it by a class of their own that derives from it. */
class ZolNUVIntrospectableAdapter : public ZolINUVIntrospectable {
  ZOL_CLASS(ZolNUVIntrospectableAdapter);

public:
  ZolBaseUnknown_var GetProperty(const ZolString& name) override;
  HRESULT SetProperty(const ZolString& name, const ZolBaseUnknown_var& value) override;
  HRESULT CallHandler(const ZolString& name, ZolBaseUnknown* sender,
                      ZolNUVEventArgs* args = nullptr) override;

  /** Announces a change: whoever shows the property reads it again. */
  void DispatchModifyProperty(const ZolString& name);

  typedef std::function<void(ZolBaseUnknown* object, const ZolString& property)> ObserverCB;
  int AddObserver(ObserverCB callback);
  void RemoveObserver(int id);

private:
  struct Observer {
    int id;
    ObserverCB callback;
    bool removed = false;
  };
  std::vector<std::shared_ptr<Observer>> _observers;
};

/** Announces a change of an object's property through its introspection; an object without the toolkit's adapter is a
 * failed check. */
void ZolNUVAnnounce(const ZolINUVIntrospectable_var& object, const ZolString& property);
