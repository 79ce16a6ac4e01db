#pragma once
#include "ZolPathElement.h"

/** A link that an annotation holds. */
class ZolQelQOLParm : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelQOLParm);

public:
  /** `flag`: the link stands where a template has left a place for it. The path leads to the annotation. */
  ZolQelQOLParm(unsigned char flag, const ZolBaseUnknown_var& link, const ZolPathElement* path)
      : _flag(flag), _link(link)
  {
    ZOL_ENSURE_PTR(path);
    _path = ZolTake(path->Clone());
  }

  unsigned char GetFlag() const { return _flag; }
  const ZolBaseUnknown_var& GetLink() const { return _link; }
  ZolPathElement* GetPath() const { return _path; }

private:
  unsigned char _flag;
  ZolBaseUnknown_var _link;
  ZolVar<ZolPathElement> _path;
};
