/*
 * Puts a coloured button in place of the usual view of a command starter. The factory, registered
 * for "EditFilterStarter", creates the view, whose constructor finds the command header that holds
 * the colour. CreateWidget makes the button, and a click on it asks the father to start the
 * command. The colour is not stored here: SetIcon reads it from the header each time.
 */
#include "ZolAfrStarterView.h"
#include "ZolCmdStarter.h"
#include "ZolIAfrStarterViewFactory.h"
#include "ZolMsgCatalog.h"
#include "ZolQelEditFilterCmdHdr.h"
#include "ZolVidCtlButton.h"

/** The button that switches the colour of filtered elements: a square painted in that colour. */
class ZolQelEditFilterStarter : public ZolAfrStarterView {
  ZOL_CLASS(ZolQelEditFilterStarter);

public:
  explicit ZolQelEditFilterStarter(ZolBaseUnknown* starter);

  void CreateWidget() override;
  void DeleteWidget() override;
  void Enable() override { SetEnabled(1); }
  void Disable() override { SetEnabled(0); }
  void Check() override { SetChecked(1); }
  int IsChecked() override { return _button ? _button->GetCheckState() : 0; }
  void Uncheck() override { SetChecked(0); }
  void SetIcon(const ZolUnicodeString& iconName) override;

private:
  // Both setters do nothing while there is no button, that is before CreateWidget and after
  // DeleteWidget.
  void SetEnabled(int enabled)
  {
    if (_button) _button->SetEnableFlag(enabled);
  }
  void SetChecked(int checked)
  {
    if (_button) _button->SetCheckState(checked);
  }
  void OnClick(ZolCommand*, ZolNotification*, void*);

  ZolBaseUnknown_WR _header;
  ZolOwned<ZolVidCtlButton> _button;
};
ZOL_REGISTER(ZolQelEditFilterStarter, Implementation, ZolAfrStarterView, "Zolnull");

class ZolEditFilterStarterStarterFactory : public ZolEAfrStarterViewFactory {
  ZOL_CLASS(ZolEditFilterStarterStarterFactory);

public:
  ZolAfrStarterView* CreateStarterView(ZolBaseUnknown* starter) override
  {
    return new ZolQelEditFilterStarter(starter);
  }
};
ZOL_REGISTER(ZolEditFilterStarterStarterFactory, DataExtension, ZolIAfrStarterViewFactory,
             "EditFilterStarter");
ZOL_TIE(ZolIAfrStarterViewFactory, ZolEditFilterStarterStarterFactory);

static constexpr float Side = 32;  // pixels

ZolQelEditFilterStarter::ZolQelEditFilterStarter(ZolBaseUnknown* starter) : ZolAfrStarterView(nullptr, "")
{
  const auto* const access = ZolSysDynamicCast<ZolCmdStarter>(starter);
  ZOL_ENSURE_PTR(access);
  // The starter has to belong to a ZolQelEditFilterCmdRGBAHdr, as SetIcon asks that class for the
  // colour.
  auto* const header = ZolSysDynamicCast<ZolQelEditFilterCmdRGBAHdr>(access->GetHeader(1));
  ZOL_ENSURE_PTR(header);
  _header = header;
}

void ZolQelEditFilterStarter::CreateWidget()
{
  _button = ZolVidCtlButton::CreateButton(this, "RGBA_UseColor");
  _button->SetCheckMode(1);
  _button->SetClickMode(0);
  _button->SetMinimumDimension({Side, Side});
  _button->SetTooltip(ZolMsgCatalog::BuildMessage(
      "ZolQelEditFilterCmdHdr", "ZolQelEditFilterCmdRGBAHdr.ZolQelEditFilterRGBAHdr.Title"));
  AddAnalyseNotificationCB(_button, _button->GetClickNotification(), &ZolQelEditFilterStarter::OnClick);
  SetChild(_button.Get());
}

void ZolQelEditFilterStarter::DeleteWidget() { _button = nullptr; }

void ZolQelEditFilterStarter::OnClick(ZolCommand*, ZolNotification*, void*)
{
  SendNotification(GetFather(), ZolTake(new ZolAfrStartCommandNotification));
}

void ZolQelEditFilterStarter::SetIcon(const ZolUnicodeString& iconName)
{
  // Without a button the call is lost, not kept for later; the icon has to be set again after
  // CreateWidget.
  if (iconName.IsEmpty() || !_button) return;
  const auto* const header = ZolSysDynamicCast<ZolQelEditFilterCmdRGBAHdr>(_header.Get());
  ZOL_ENSURE_PTR(header);
  // Marked both alpha only and colour only, it defines nothing. If the header has no colour, the
  // test for alpha only below therefore leads to black.
  ZolQelRGBA color({}, true, true);
  if (header->HasColor()) header->GetColor(color);
  const ZolVidRGBA& shown = color.GetColor();
  // A colour without alpha may hold 0 there, which would make the icon transparent, so it counts
  // as opaque.
  const int alpha = color.IsColorOnly() ? 255 : shown.alpha;
  // Black, the colour of the image itself, takes that of a former element away.
  _button->ColorizeIcon(color.IsAlphaOnly() ? ZolVidColor()
                                            : ZolVidColor(shown.red, shown.green, shown.blue, alpha));
  _button->SetIconDimension({Side, Side});
  _button->SetIcon(iconName + ".png");
}
