#include "ZolI2DGeoVisu.h"
#include "ZolQelTableLightModelVisuAdapter.h"

// What is shown of a table under creation.

class ZolHostTableLightModelVisu : public ZolQelTableLightModelVisuAdapter {
  ZOL_CLASS(ZolHostTableLightModelVisu);

public:
  ZolHostTableLightModelVisu() : ZolQelTableLightModelVisuAdapter(ZolI2DGeoVisu::ClassId()) {}
};
ZOL_REGISTER(ZolHostTableLightModelVisu, DataExtension, ZolI2DGeoVisu, "ZolQelTableLightModel");
ZOL_TIE(ZolI2DGeoVisu, ZolHostTableLightModelVisu);
