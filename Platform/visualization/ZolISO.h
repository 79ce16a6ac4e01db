#pragma once
#include "ZolRep.h"
#include "ZolSO.h"
#include "ZolViewerEvents.h"

class ZolFrmEditor;

/**
 * The editor's interactive set: temporary objects, handles and paths, drawn above the model in the editor's viewers.
 */
class ZolISO : public ZolSO {
  ZOL_CLASS(ZolISO);

public:
  explicit ZolISO(ZolFrmEditor* editor);
  ~ZolISO() override;

  /** Shows the object by its ZolI2DGeoVisu, a handle by its bag. Adding twice shows once. */
  int AddElement(ZolBaseUnknown* element, int notify = 1) override;
  int RemoveElement(ZolBaseUnknown* element, int notify = 1) override;
  void Empty(int notify = 1) override;
  /** Adds an object of a command, which is drawn anew when it says that it has changed. E_FAIL when the set hears no model
   * events. */
  HRESULT Show(ZolBaseUnknown* object);
  HRESULT Hide(ZolBaseUnknown* object);
  /** Places the object's rep anew. */
  int UpdateElement(ZolBaseUnknown* element, int = 0);
  int GetUpdateCount() const { return _updateCount; }

  /** Shows the set in a further viewpoint, by the given visualization interfaces: those of the set itself where it has
   * them, else those of its elements. */
  HRESULT AddViewpoint(ZolViewpoint* viewpoint, const ZolList<IID>& interfaces);
  HRESULT RemoveViewpoint(ZolViewpoint* viewpoint, const ZolList<IID>& interfaces);

  /** What the editor's viewers show above the model: the elements, and the handles of the manipulator agents. */
  Zol2DBagRep* GetRep() const { return _rep; }
  /** The part of it that is seen on the present sheet alone: a command may let the user look at another one. */
  Zol2DBagRep* GetRepOnSheet();
  /** Another sheet may be shown now. */
  void FollowSheet();
  bool Holds(const ZolBaseUnknown* element) const { return _holders.contains(element->GetImpl()); }
  /** A model event about one of its elements. */
  void OnModelEvent(const ZolNotification& notification);
  /** The objects of commands that are shown above it move with it, all together when they are drawn next. */
  void OnViewMoved() { _hasViewMoved = true; }
  void FollowViews();
  /** The rep of an element that had none before. */
  bool Show(ZolBaseUnknown* element, ZolRep* rep);

private:
  struct View {
    ZolWeakPointer<ZolViewpoint> viewpoint;
    IID iid;
    ZolVar<ZolRep> rep;
    bool isOwn;  // made by the set's own visualization
  };

  void Place(ZolBaseUnknown* element, Zol2DBagRep& holder);
  void ShowIn(const View& view, ZolBaseUnknown* element);

  ZolFrmEditor* const _editor;  // which owns it
  ZolVar<Zol2DBagRep> _rep;
  typedef std::unordered_map<const ZolBaseUnknown*, ZolVar<Zol2DBagRep>> Bags;
  Bags _onSheets;  // in it, one a sheet
  Bags _holders;   // one an element
  std::vector<ZolBaseUnknown_var> _ofCommands;
  std::vector<View> _views;
  int _updateCount = 0;
  bool _hasViewMoved = false;  // since FollowViews
};
