#pragma once
#include "ZolBaseUnknown.h"

class ZolFrmEditor;
class ZolPathElement;
ZOL_FORWARD(ZolIQelPathElementAgentContextSpecific, ZolIQozView);

enum ZolQelSettingsLocation : int;

/** Answers of the context in which an element was picked. */
class ZolIQelPathElementAgentContextSpecific : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelPathElementAgentContextSpecific);

public:
  /** The path to go on with, or null to refuse the pick. */
  virtual ZolPathElement* AfterPrecheckPath(ZolPathElement* path, unsigned int draftingBehavior) = 0;
  /** The view that holds the picked element. */
  virtual HRESULT RetrieveSelectionView(ZolPathElement* path, ZolIQozView** view) = 0;
  /** A new path down to the factory of annotations on this pick. */
  virtual HRESULT RetrieveAssociatedFactoryPath(ZolFrmEditor* editor, ZolPathElement* path,
                                                ZolPathElement** factory) = 0;
  virtual HRESULT TransformViewAndFeatureForAnnSelection(ZolPathElement* path, ZolBaseUnknown_var& view,
                                                         ZolBaseUnknown_var& feature) = 0;
  /** Whose settings the agent reads. */
  virtual ZolQelSettingsLocation GetSettingsLocation() = 0;
};
