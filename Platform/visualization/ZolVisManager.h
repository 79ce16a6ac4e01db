#pragma once
#include <vector>

#include "ZolIVisu.h"
#include "ZolList.h"
#include "ZolPickPath.h"
#include "ZolRep.h"
#include "ZolViewerEvents.h"

class ZolFrmEditor;
class ZolHSO;
class ZolISO;
class ZolSO;

/** Joins model objects, reps and viewpoints. */
class ZolVisManager {
public:
  static ZolVisManager* GetVisManager();

  /** Shows the leaf of a path in a viewpoint, by each of the visualization interfaces that it has. The selector
   * has no effect. Successful when something is attached. */
  HRESULT AttachTo(ZolPathElement* root, ZolViewpoint* viewpoint, const ZolList<IID>& interfaces,
                   ZolCommand* selector = nullptr, int = 0);
  HRESULT DetachFrom(ZolViewpoint* viewpoint, int = 0);

  // Sets whose elements are shown preselected, or highlighted, in a viewpoint.
  HRESULT AttachPSOTo(ZolSO* set, ZolViewpoint* viewpoint) { return Attach(Preselected, set, viewpoint); }
  HRESULT AttachHSOTo(ZolHSO* set, ZolViewpoint* viewpoint);
  HRESULT DetachPSOFrom(ZolViewpoint* viewpoint) { return Detach(Preselected, viewpoint); }
  HRESULT DetachHSOFrom(ZolViewpoint* viewpoint) { return Detach(Highlighted, viewpoint); }
  /** The viewpoint does not live any more: what it showed is let go. */
  void ForgetDeadViewpoints();
  enum Highlight { Plain = 0, Highlighted = 1, Preselected = 2 };
  std::vector<ZolSO*> GetSets(Highlight kind, const ZolViewpoint* viewpoint) const;

  /** The object's rep for the interface that is being asked for just now; null when it has none. */
  ZolRep* BuildRep(const ZolModelIdentificator& object) { return BuildRep(object.GetObject(), _asked); }
  ZolRep* BuildRep(ZolBaseUnknown* object, const IID& iid);

  /** From the root to the picked object, with what the pick tells as brothers; null when no model object was hit. */
  ZolPathElement* GeneratePathElementFromPickPath(const ZolPickPath& picked);
  /** Empty, and E_FAIL, when the leaf is not shown in the viewpoint. */
  HRESULT GenerateRepPathFromPathElement(const ZolPathElement* path, ZolViewpoint* viewpoint,
                                         ZolRepPath& reps, int = 0, int = 1, int = 0);
  /** Where the scene has placed the coordinates of a path's leaf. */
  Zol3x3Matrix GetPlacement(const ZolPathElement& path);

  // ---- model events
  /** A model event has passed through everybody else: the reps of its object follow. */
  void OnModelEvent(const ZolNotification& notification);
  /** The present rep shows the change, or a new one takes its place everywhere. */
  void Refresh(ZolIVisu& visu, const ZolNotification& notification,
               const IID& iid = ZolI2DGeoVisu::ClassId());
  /** An object has got its place in the feature tree: it is seen from the next draw on, without an event. Not null: it
   * lies on that side of this brother. */
  void OnNewObject(ZolBaseUnknown* object, ZolBaseUnknown* brother, ZolRep::Side side)
  {
    _newObjects.push_back({object, brother, side});
  }
  void ShowNewObjects();
  /** Reps of this interface follow the events too. */
  void AddInterface(const IID& iid);

  // ---- what is shown above the model
  /** Where handles are shown: on the present sheet of an editor; without an editor, in the viewers that have none. */
  Zol2DBagRep* GetInteractiveRep(ZolFrmEditor* editor);
  void AddSet(ZolISO* set) { _interactiveSets.push_back(set); }
  void RemoveSet(ZolISO* set) { std::erase(_interactiveSets, set); }

  /** The visualization of an object for one of the interfaces derived from ZolIVisu; null when it has none. */
  static ZolIVisu_var FindVisu(ZolBaseUnknown* object, const IID& iid);
  void Reset();

private:
  struct Attachment {
    ZolWeakPointer<ZolViewpoint> viewpoint;
    ZolVar<ZolPathElement> root;
    IID iid;
    ZolVar<ZolRep> holder;  // a bag, in space where the viewpoint looks into space
  };
  struct AttachedSet {
    Highlight kind;
    ZolWeakPointer<ZolSO> set;
    ZolWeakPointer<ZolViewpoint> viewpoint;
  };
  struct NewObject {
    ZolBaseUnknown_WR object, brother;
    ZolRep::Side side;
  };

  ZolVisManager() = default;
  HRESULT Attach(Highlight kind, ZolSO* set, ZolViewpoint* viewpoint);
  HRESULT Detach(Highlight kind, const ZolViewpoint* viewpoint);
  /** Puts a rep that is shown nowhere where it belongs: into the rep of the object's father, the interactive set, or
   * directly under a viewpoint. */
  void Join(ZolBaseUnknown* object, ZolRep* rep, const IID& iid);

  std::vector<Attachment> _attachments;
  std::vector<AttachedSet> _sets;
  std::vector<IID> _interfaces{ZolI2DGeoVisu::ClassId()};  // those that viewpoints are attached for
  IID _asked = ZolI2DGeoVisu::ClassId();
  std::vector<NewObject> _newObjects;
  std::vector<ZolISO*> _interactiveSets;
  ZolVar<Zol2DBagRep> _withoutEditor;
};

/** Knows what the next contextual menu is about. */
class ZolVisContextualManager {
public:
  static ZolVisContextualManager* GetCurrent();

  void SetSelection(ZolPathElement* path) { _selection = path; }
  /** Not referenced. */
  ZolPathElement* GetSelection() const { return _selection; }

private:
  ZolVar<ZolPathElement> _selection;
};

/** The box around what the viewpoint shows of the objects of a set; empty when it shows nothing. */
Zol2DBoundingBox Get2DBoundingBoxOn(ZolSO* set, ZolViewpoint* viewpoint);
