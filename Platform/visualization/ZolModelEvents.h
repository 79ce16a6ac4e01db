#pragma once
// The events of model objects. Receivers test them by class name.

#include "ZolModelEntityNotification.h"

/** Sent by commands for an object that they have made, never by a factory. */
class ZolCreate : public ZolModelEntityNotification {
  ZOL_CLASS(ZolCreate);

public:
  explicit ZolCreate(ZolBaseUnknown* object, const IID& = ZolBaseUnknown::ClassId())
      : ZolModelEntityNotification(object)
  {}
};

class ZolModify : public ZolModelEntityNotification {
  ZOL_CLASS(ZolModify);

public:
  explicit ZolModify(ZolBaseUnknown* object, const IID& = ZolBaseUnknown::ClassId(), int = 1)
      : ZolModelEntityNotification(object)
  {}
};

class ZolDelete : public ZolModelEntityNotification {
  ZOL_CLASS(ZolDelete);

public:
  explicit ZolDelete(ZolBaseUnknown* object, const IID& = ZolBaseUnknown::ClassId())
      : ZolModelEntityNotification(object)
  {}
};

/** The object has a new child. */
class ZolQeiModifyAddChild : public ZolModify {
  ZOL_CLASS(ZolQeiModifyAddChild);

public:
  ZolQeiModifyAddChild(ZolBaseUnknown* father, ZolBaseUnknown* child) : ZolModify(father), _child(child) {}
  /** Not referenced. */
  ZolBaseUnknown* GetChild() const { return _child; }

private:
  ZolBaseUnknown_var _child;
};

/** The object was moved as a whole. */
class ZolModifyPositionMatrix : public ZolModify {
  ZOL_CLASS(ZolModifyPositionMatrix);

public:
  explicit ZolModifyPositionMatrix(ZolBaseUnknown* object, int kind = 3) : ZolModify(object), _kind(kind) {}
  int GetKind() const { return _kind; }

private:
  int _kind;
};

/** The object's rep leaves its fathers. */
class ZolModifyRemoveRep : public ZolModify {
  ZOL_CLASS(ZolModifyRemoveRep);

public:
  explicit ZolModifyRemoveRep(ZolBaseUnknown* object) : ZolModify(object) {}
};
