/*
 * Maps an object type to a fixed priority, 4 where the type is not listed; SetVisualPriority
 * stores in the attributes what GiveVisualPriority answers.
 */
#include "ZolQozVisuToolbox.h"

#include "ZolGraphicAttributeSet.h"

HRESULT ZolQozVisuToolbox::GiveVisualPriority(int objectType, int& priority)
{
  switch (objectType) {
    case 16:
    case 18: priority = 12; break;
    case 24: priority = 10; break;
    case 30: priority = 13; break;
    default: priority = 4;
  }
  return S_OK;
}

HRESULT ZolQozVisuToolbox::SetVisualPriority(int objectType, ZolGraphicAttributeSet& attributes)
{
  int priority = 0;
  GiveVisualPriority(objectType, priority);
  attributes.SetPriority(priority);
  return S_OK;
}
