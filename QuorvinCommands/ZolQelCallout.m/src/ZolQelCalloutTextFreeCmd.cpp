/*
 * Switches the letters of several callouts between free and automatic placement in one go. The
 * argument of the constructor fixes the direction for the whole run. CollectObjects then keeps the
 * picked callouts that can be edited and are not yet in that state, and ProcessObjects changes
 * those and has them redrawn.
 */
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolPathElement.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolQelViewEditability.h"

/** Lets the user place the letters of the picked callouts or, without an argument, sets them back to their places. */
class ZolQelCalloutTextFreeCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelCalloutTextFreeCmd);
  ZOL_CATALOG(ZolQelCalloutTextFreeCmd, ZolQelOneShotCmdAdapt);

public:
  explicit ZolQelCalloutTextFreeCmd(void* isFree)
      : ZolQelOneShotCmdAdapt(ClassName(), 0, ZolExclusiveCommand), _isFree(isFree)
  {
    _undoTitleKey = _isFree ? "UndoTitleForFree" : "UndoTitleForAuto";
  }

  ZolPathElementAgent* CreateSelectionAgent() override
  {
    return new ZolPathElementAgent("CalloutSelectionAgent", ZolIAnnCalloutProperties::ClassName(),
                                   PicksOne | TakesSeveral);
  }
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;

private:
  const bool _isFree;
};
ZOL_REGISTER(ZolQelCalloutTextFreeCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelCalloutTextFreeCmd, void*);

HRESULT ZolQelCalloutTextFreeCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIAnnCalloutProperties_var callout = path->GetLeafElement();
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  const HRESULT isEditable = ZolQelViewEditability::IsEditable(path);
  ZOL_CHECK_TRUE(SUCCEEDED(isEditable), return E_UNEXPECTED);
  // A view that can't be edited is no error: the pick is passed over with S_FALSE and nothing is
  // added.
  if (isEditable == S_FALSE) return S_FALSE;
  unsigned char isFree = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(callout->GetTextFree(isFree)), return E_UNEXPECTED);
  // With _isFree true, a callout whose flag is already 1 is left out, so it is neither written nor
  // redrawn.
  if (_isFree == (isFree != 0)) return S_FALSE;
  list.Append(callout);
  return S_OK;
}

HRESULT ZolQelCalloutTextFreeCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  // The list counts from 1, so three callouts are handled as 3, 2, 1. One that fails is skipped
  // and the others are still changed.
  for (int i = list.Size(); i > 0; --i) {
    const ZolIAnnCalloutProperties_var callout = list[i];
    ZOL_CHECK_HANDLER(callout, continue);
    ZOL_CHECK_TRUE(SUCCEEDED(callout->SetTextFree(_isFree)), continue);
    ZolDfsVisuEventsToolbox::DispatchModify(callout);
  }
  return S_OK;
}
