#pragma once
#include <vector>

#include "ZolIVisu.h"
#include "ZolRep.h"

/** Joins model objects, reps and viewpoints. */
class ZolVisManager {
public:
  static ZolVisManager* GetVisManager();

  /** A model event has passed through everybody else: the reps of its object follow. */
  void OnModelEvent(const ZolNotification& notification);
  /** An object has got its place in the feature tree: it is seen from the next draw on, without an event. */
  void OnNewObject(ZolBaseUnknown* object);
  void ShowNewObjects();

  /** The visualization of an object for one of the interfaces derived from ZolIVisu; null when it has none. */
  static ZolIVisu_var FindVisu(ZolBaseUnknown* object, const IID& iid);

private:
  ZolVisManager() = default;
  void Refresh(ZolIVisu& visu, const ZolNotification& notification);
  /** Puts a rep that is shown nowhere into the rep of the object's father. */
  void Join(ZolBaseUnknown* object, ZolRep* rep, const IID& iid);

  std::vector<IID> _interfaces{ZolI2DGeoVisu::ClassId()};  // those that viewpoints are attached for
  std::vector<ZolBaseUnknown_WR> _newObjects;
};
