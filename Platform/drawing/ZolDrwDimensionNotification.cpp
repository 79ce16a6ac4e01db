/*
 * Passes on that a dimension or system has changed, first to the display by a model event, then to
 * the subscribers of the current layout. Without a layout or callback manager the second step is
 * left out.
 */
#include "ZolDrwDimensionNotification.h"

#include "ZolCallbackManager.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmLayout.h"
#include "ZolI2DGeoVisu.h"
#include "ZolModelEvents.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolDrwDimensionNotification, Implementation, ZolNotification, "ZolNull");

void ZolDrawDimension(ZolBaseUnknown* dimension)
{
  ZolVisManager::GetVisManager()->OnModelEvent(ZolModify(dimension));
}

static void TellSubscribers(ZolBaseUnknown* dimension)
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolCallbackManager* const callbacks = layout ? layout->GetCallbackManager() : nullptr;
  if (!callbacks) return;
  const ZolIVisu_var visu = ZolVisManager::FindVisu(dimension, ZolI2DGeoVisu::ClassId());
  // The notification lives on the stack, so a subscriber may not keep its address after the
  // dispatch. Its representation is null when no visualisation is found.
  ZolDrwDimensionNotification notification(dimension, visu ? visu->GiveRep() : nullptr);
  callbacks->DispatchCallbacks(&notification, dimension);
}

void ZolAnnounceDimension(ZolBaseUnknown* dimension)
{
  ZolDrawDimension(dimension);
  TellSubscribers(dimension);
}

void ZolAnnounceDimensionSystem(ZolBaseUnknown* system)
{
  ZolDfsVisuEventsToolbox::DispatchModify(system);
  TellSubscribers(system);
}
