/*
 * Gives commands what they need around a change of a view's clipping. The clipping is looked up
 * along the selected path and handed out if the view is editable and its background is shown.
 * Separate helpers tell whether it has a profile, make its view the current one of the sheet, and
 * record the change for undo.
 */
#include "ZolClippedView.h"

#include "ZolIQesContextSpecific.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolIWkvBckgndVisuGet.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElement.h"
#include "ZolQelViewEditability.h"
#include "ZolUndoRequest.h"

ZolIWkvClipping_var ZolFindChangeableClipping(ZolPathElement* view)
{
  ZOL_CHECK_PTR(view, return nullptr);
  const ZolIWkvClipping_var clipping = view->FindElement(ZolIWkvClipping::ClassId());
  // Only S_OK counts as editable, so other success codes such as S_FALSE are refused as well.
  if (!clipping || ZolQelViewEditability::IsEditable(view) != S_OK) return nullptr;
  const ZolIWkvBckgndVisuGet_var background = clipping;
  ZOL_CHECK_HANDLER(background, return nullptr);
  unsigned char isShown = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(background->GetBackgroundVisu(isShown)), return nullptr);
  return isShown ? clipping : nullptr;
}

bool ZolHasClippingProfile(const ZolIWkvClipping_var& clipping)
{
  int type = ZolIWkvClipping::None;
  // False for a null clipping, for a failed query and for types such as None or Frame.
  return clipping && SUCCEEDED(clipping->GetClippingType(&type)) &&
         (type == ZolIWkvClipping::Circular || type == ZolIWkvClipping::Polygonal);
}

HRESULT ZolMakeViewCurrent(const ZolIWkvClipping_var& clipping)
{
  const ZolIQesContextSpecific_var context = clipping;
  ZOL_CHECK_HANDLER(context, return E_UNEXPECTED);
  ZolISheet_var sheet;
  context->GetOwnerSheet(sheet);
  // S_FALSE reports a view without a sheet; SUCCEEDED accepts that code too.
  if (!sheet) return S_FALSE;
  const ZolIQesViewsOfComponent_var component = clipping;
  ZOL_CHECK_HANDLER(component, return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var views;
  component->GetViews(views);
  ZOL_CHECK_TRUE(views.Size(), return E_UNEXPECTED);
  // The list counts from 1; the size check above keeps this index valid.
  return sheet->SetCurrentView(ZolIView_var(views[1]));
}

void ZolRecordClippingChange()
{
  ZolUndoRequest::Create(
      ZolMsgCatalog::BuildMessage("ZolWkvClipViewModifyCmd", "ZolWkvClipViewModifyCmd.UndoTitle"));
}
