#include "ZolQelTableLightModelVisuAdapter.h"
#include "ZolQelTableVisualizationAdapter.h"

// What is shown while a table is created.

class ZolHostTableLightModelVisu : public ZolQelTableLightModelVisuAdapter {
  ZOL_CLASS(ZolHostTableLightModelVisu);

public:
  ZolHostTableLightModelVisu() : ZolQelTableLightModelVisuAdapter(ZolI2DGeoVisu::ClassId()) {}
};
ZOL_REGISTER(ZolHostTableLightModelVisu, DataExtension, ZolI2DGeoVisu, "ZolQelTableLightModel");
ZOL_TIE(ZolI2DGeoVisu, ZolHostTableLightModelVisu);

class ZolHostTableOrientationVisu : public ZolTableOrientationAgentVisuAdapter {
  ZOL_CLASS(ZolHostTableOrientationVisu);
};
ZOL_REGISTER(ZolHostTableOrientationVisu, DataExtension, ZolI2DGeoVisu, "ZolQelTableOrientationAgent");
ZOL_TIE(ZolI2DGeoVisu, ZolHostTableOrientationVisu);

class ZolHostTablePrevisualizationVisu : public ZolTablePrevisualizationAgentVisuAdapter {
  ZOL_CLASS(ZolHostTablePrevisualizationVisu);
};
ZOL_REGISTER(ZolHostTablePrevisualizationVisu, DataExtension, ZolI2DGeoVisu,
             "ZolQelTablePrevisualizationAgent");
ZOL_TIE(ZolI2DGeoVisu, ZolHostTablePrevisualizationVisu);
