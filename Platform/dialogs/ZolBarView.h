#pragma once
#include <vector>

#include "ZolExtIBarViewModel.h"
#include "ZolIBarViewController.h"
#include "ZolString.h"

class ZolDlgDriver;
class ZolViewpoint;
class ZolVizViewer;

/** Small bar of buttons beside an object in the viewer. Its content is in the model. */
class ZolBarView : public ZolBaseUnknown {
  ZOL_CLASS(ZolBarView);

public:
  ZolBarView(const ZolString& name, int discretion, int active, ZolViewpoint* viewpoint,
             ZolVizViewer* container, ZolIBarViewController* controller);
  ZolBarView(const ZolBarView&) = delete;
  ZolBarView& operator=(const ZolBarView&) = delete;
  ~ZolBarView() override;

  const ZolString& GetName() const { return _name; }
  int GetDiscretion() const { return _discretion; }
  int GetActive() const { return _active; }
  ZolViewpoint* GetViewpoint() const { return _viewpoint; }
  ZolVizViewer* GetContainer() const { return _container; }

  /** 1 shown, 0 hidden. */
  void SetVisibility(unsigned char on) { _shown = on != 0; }
  /** A bar without a model is never visible. */
  bool IsVisible() const { return _shown && _model != nullptr; }

  /** Not referenced. */
  ZolExtIBarViewModel* GetModel() const { return _model; }
  void SetModel(ZolExtIBarViewModel* model) { _model = model; }
  /** Not kept alive: the controller takes itself away before it goes. */
  void SetController(ZolIBarViewController* controller) { _controller = controller; }

  static const std::vector<ZolBarView*>& GetLivingBars();

private:
  friend class ZolDlgDriver;
  /** The user presses an item; false for a name that the bar does not show. */
  bool Press(const ZolString& item);

  ZolString _name;
  int _discretion;
  int _active;
  ZolViewpoint* _viewpoint;
  ZolVizViewer* _container;
  ZolIBarViewController* _controller;
  ZolVar<ZolExtIBarViewModel> _model;
  bool _shown = true;
};
