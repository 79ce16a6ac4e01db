#pragma once
#include "ZolQelLegendTableCreationCmdAdapter.h"

/** Lists the labels of views, of sheets or of the whole drawing. */
class ZolQelLegendTableCreationCmd : public ZolQelLegendTableCreationCmdAdapter {
  ZOL_CLASS(ZolQelLegendTableCreationCmd);
  ZOL_CATALOG(ZolQelLegendTableCreationCmd, ZolQelLegendTableCreationCmdAdapter);

public:
  ObjectType GetObjectType(ZolBaseUnknown_var& object) override;
  unsigned char IsSameObject(ZolPathElement* a, ZolPathElement* b) override;
  /** Leaves out the sheets' own views. */
  unsigned char Filter_SelectedContainers(ZolDialogAgent* agent, void* data) override;
};
