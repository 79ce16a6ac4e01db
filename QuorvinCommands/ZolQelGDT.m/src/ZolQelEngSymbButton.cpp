/*
 * Shows an engineering symbol as a button. The constructor draws the symbol from a data template
 * into the "Content" element of the style, and GetFlyoutData lets whoever handles a press find out
 * which symbol it was.
 */
#include "ZolQelEngSymbButton.h"

#include "ZolNUVMembers.h"

ZOL_REGISTER(ZolQelEngSymbButton, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolQelEngSymbButton, Press, "Press", FromPanel, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolQelEngSymbButton, "ZolVidCtl")
{
  typedef ZolQelEngSymbButton Button;
  ZOL_NUV_READ_ONLY(Button, ShortHelp, "ZolUnicodeString");
  builder->AddEvent("Press", &Button::Press);
  builder->AddEventHandler("Press", "ZolNUVEventArgs", ZolNUVHandler<&Button::RaisePress>);
}

ZolQelEngSymbButton::ZolQelEngSymbButton(ZolQeuFlyoutData* symbol) : _symbol(symbol)
{
  ZOL_ENSURE_PTR(_symbol);
  SetName(_symbol->GetID());
  SetCustomStyle("ZolQelEngSymbButton.nuvstyle", "Default", "");
  // _content comes from TemplateDataUpdated, so the style has to be set before the content can be
  // filled.
  ZOL_ENSURE_PTR(_content);
  ZolVidCtl* const shown =
      CreateFromDataTemplate("ZolQeuVIDFlyoutItemEngSymb.nuvstyle", "ZolQeuEngSymbForButton", _symbol);
  // The former child is still in place until SetChild below, so its destruction is requested for
  // later.
  if (ZolVidWidget* const former = ZolSysDynamicCast<ZolVidWidget>(_content->GetChild()))
    former->RequestDelayedDestruction();
  _content->SetChild(shown);
}

void ZolQelEngSymbButton::TemplateDataUpdated()
{
  _content = ZolSysDynamicCast<ZolVidCtl>(RetrieveNuvNamedObject("Content"));
}

ZolVar<ZolQeuFlyoutData> ZolQelEngSymbButton::GetFlyoutData() const
{
  ZOL_CHECK_PTR(_symbol);
  return _symbol;
}
