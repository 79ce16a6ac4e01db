#pragma once
#include "ZolExtIBarViewController.h"
#include "ZolIDrwTable.h"
#include "ZolPathElement.h"
#include "ZolQelTableModes.h"

class ZolBarView;
class ZolQelBarViewModel;

/**
 * The bar beside a table that is being placed: on it the user chooses how the table lies on its reference. The controller tells
 * its father by a ZolQelTableBalloonModeChangeNotification, and follows what the father then decides. It remembers the last
 * mode for the next time.
 */
class ZolQelTableBarViewController : public ZolExtIBarViewController {
  ZOL_CLASS(ZolQelTableBarViewController);

public:
  /** The mode is kept under the name. */
  ZolQelTableBarViewController(ZolCommand* father, const ZolString& preferenceName);
  ~ZolQelTableBarViewController() override;
  void RequestDelayedDestruction() override;

  /** A TableCreationMode. */
  int GetBalloonMode() const { return _mode; }
  HRESULT SetBalloonMode(int mode);
  /** The bar stands at its anchor. */
  HRESULT SetLightModel(const ZolIDrwTable_var& table);
  /** Of a table that is no light model. */
  HRESULT SetFactoryPath(const ZolPathElement& path) { return _factoryPath = path, S_OK; }
  /** How cells go into the reference (a Fit of the toolbox), the count that it fixes, and its length. */
  HRESULT SetConstraint(int fit, int type, double length);
  HRESULT SetVisibility(unsigned char on);
  HRESULT UpdateFromLightModel();

  void OnItemSelected(const ZolBaseUnknown_var& item) override;

  // ---- ZolIQelLightTableModelObserver
  HRESULT OnTableDimensionChange();
  HRESULT OnTableAnchorPointChange() { return RebuildBarView(); }

private:
  HRESULT BuildBarView();
  HRESULT RebuildBarView();
  void ReleaseBarView();

  ZolIDrwTable_var _table;
  ZolVar<ZolQelBarViewModel> _model;
  ZolVar<ZolBarView> _bar;
  int _mode = ZolTableOnExtremity;
  int _fit = 1;
  int _constraint = ZolTableFree;
  double _length = 0;
  unsigned char _isVisible = 1;
  ZolPathElement _factoryPath;
  const ZolString _preferenceName;
};
