/*
 * Shows the names of a reference and of a point in two selectors, each with an agent of its own
 * that the dialog hands over.
 */
#pragma once
#include "ZolViewDefinitionFrame.h"

/** From where an axonometric view looks. */
class ZolQelViewpointFrm : public ZolViewDefinitionFrame {
  ZOL_CLASS(ZolQelViewpointFrm);
  ZOL_CATALOG(ZolQelViewpointFrm, ZolDlgFrame);

public:
  ZolQelViewpointFrm(ZolDialog* parent, const ZolString& name, bool isEdition);

  HRESULT AcceptOnRefSelect(ZolDialogAgent* agent) { return Keep(_referenceAgent, agent); }
  HRESULT AcceptOnPointSelect(ZolDialogAgent* agent) { return Keep(_pointAgent, agent); }

  HRESULT SetRefName(const ZolUnicodeString& name);
  HRESULT SetPointName(const ZolUnicodeString& name);
  /* Passes 1 for notify, here and for the point, where the orientation and support frames leave it
     at 0. */
  HRESULT SetFocusOnRefName(bool on) { return SelectName(_reference, on, 1); }
  HRESULT SetFocusOnPointName(bool on) { return SelectName(_point, on, 1); }

private:
  ZolDlgSelectorList* _reference;
  ZolDlgSelectorList* _point;
  Agent _referenceAgent, _pointAgent;
};
