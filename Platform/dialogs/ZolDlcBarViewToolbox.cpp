/*
 * Builds a bar on a fresh model that holds the components and the anchor point, or returns null
 * while a process-wide switch is off; a reset turns it on again.
 */
#include "ZolDlcBarViewToolbox.h"

#include "ZolBarView.h"
#include "ZolFoundation.h"
#include "ZolQelBarViewModel.h"

static int s_available = 1;
static const int s_reset = ZolFoundation::AddReset(3, [] { s_available = 1; });

ZolBarView* ZolDlcBarViewToolbox::CreateBarView(const ZolString& name,
                                                const ZolListValZolBaseUnknown_var& components, float x,
                                                float y, float z)
{
  if (!s_available) return nullptr;
  ZolVar<ZolQelBarViewModel> model(new ZolQelBarViewModel);
  // The variable holds its own reference, so the one from new is given back here.
  model->Release();
  model->SetBarViewComponents(components);
  model->SetBarAnchorPoint(x, y, z);
  ZolBarView* const bar = new ZolBarView(name, 1, 1, nullptr, nullptr, nullptr);
  bar->SetModel(model);
  return bar;
}

void ZolDlcBarViewToolbox::SetAvailable(int on) { s_available = on; }
