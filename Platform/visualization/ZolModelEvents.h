#pragma once
// The events of model objects. Receivers test them by class name.

#include "ZolModelEntityNotification.h"
#include "ZolPathElement.h"

class ZolManipulator;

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

/** Graphic properties of the object were written. */
class ZolModifyAttribut : public ZolModify {
  ZOL_CLASS(ZolModifyAttribut);

public:
  /** `properties` answers the interface `iid`; the kind is a ZolVisPropertyKind. */
  ZolModifyAttribut(ZolBaseUnknown* object, ZolBaseUnknown* properties, const IID& iid, int kind,
                    const ZolPathElement& path)
      : ZolModify(object), _properties(properties), _iid(iid), _kind(kind), _path(path)
  {}
  /** Not referenced. */
  ZolBaseUnknown* GetProperties() const { return _properties; }
  const IID& GetPropertiesInterface() const { return _iid; }
  int GetKind() const { return _kind; }
  const ZolPathElement& GetPath() const { return _path; }

private:
  ZolBaseUnknown_var _properties;
  IID _iid;
  int _kind;
  ZolPathElement _path;
};

class ZolModifyPickAttribut : public ZolModifyAttribut {
  ZOL_CLASS(ZolModifyPickAttribut);

public:
  /** Pick 0: cannot be picked. */
  ZolModifyPickAttribut(ZolBaseUnknown* object, int pick);
  int GetPick() const { return _pick; }

private:
  int _pick;
};

/** The rep of the path's leaf, for this interface, is to be manipulated too. */
class ZolAddManipulatorOnPath : public ZolModelEntityNotification {
  ZOL_CLASS(ZolAddManipulatorOnPath);

public:
  ZolAddManipulatorOnPath(ZolPathElement* path, ZolManipulator* manipulator, const IID& iid)
      : ZolModelEntityNotification(path ? path->GetLeafElement() : nullptr),
        _manipulator(manipulator),
        _iid(iid)
  {}
  ZolManipulator* GetManipulator() const { return _manipulator; }
  const IID& GetInterface() const { return _iid; }

private:
  ZolManipulator* _manipulator;
  IID _iid;
};

/** No longer. */
class ZolRemoveManipulatorOnPath : public ZolAddManipulatorOnPath {
  ZOL_CLASS(ZolRemoveManipulatorOnPath);

public:
  using ZolAddManipulatorOnPath::ZolAddManipulatorOnPath;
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
