#pragma once
#include "ZolBaseUnknown.h"

class ZolNotification;
class ZolVisPropertiesValues;

/** Sends the events of model objects. A null object, or one without model events, gives E_FAIL. */
class ZolDfsVisuEventsToolbox {
public:
  static HRESULT DispatchModify(ZolBaseUnknown* object, const IID& iid = ZolBaseUnknown::ClassId());
  static HRESULT DispatchCreate(ZolBaseUnknown* object, const IID& iid = ZolBaseUnknown::ClassId());
  static HRESULT DispatchNotification(ZolBaseUnknown* object, const ZolNotification& notification);
  /** The view's make-up may be null. */
  static HRESULT DispatchModifyPositionMatrix(ZolBaseUnknown* object, ZolBaseUnknown* makeup, int kind = 3);
  static HRESULT DispatchModifyPositionMatrix(ZolBaseUnknown* object, int kind = 3);
  static HRESULT DispatchModifyVisProperties(ZolBaseUnknown* object, unsigned int geometryKind,
                                             unsigned int propertyKind, const ZolVisPropertiesValues& values);
};

/** The same under a second name. */
class ZolQozVisuEventsToolbox : public ZolDfsVisuEventsToolbox {};
