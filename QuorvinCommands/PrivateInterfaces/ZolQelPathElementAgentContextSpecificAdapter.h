#pragma once
#include "ZolIQelPathElementAgentContextSpecific.h"

/** The usual answers: picks are taken as they are, and annotations on them belong where they lie. */
class ZolQelPathElementAgentContextSpecificAdapter : public ZolIQelPathElementAgentContextSpecific {
  ZOL_CLASS(ZolQelPathElementAgentContextSpecificAdapter);

public:
  ZolPathElement* AfterPrecheckPath(ZolPathElement* path, unsigned int draftingBehavior) override;
  HRESULT RetrieveSelectionView(ZolPathElement* path, ZolIQozView** view) override;
  HRESULT RetrieveAssociatedFactoryPath(ZolFrmEditor* editor, ZolPathElement* path,
                                        ZolPathElement** factory) override;
  HRESULT TransformViewAndFeatureForAnnSelection(ZolPathElement* path, ZolBaseUnknown_var& view,
                                                 ZolBaseUnknown_var& feature) override;
};
