#include "ZolVidCtlButton.h"

#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidNotifications.h"
#include "ZolWantedImages.h"

ZOL_REGISTER(ZolVidCtlButton, Implementation, ZolVidCtl, "ZolNull");
ZOL_REGISTER(ZolVidCtlButtonIcon, Implementation, ZolVidCtlButton, "ZolNull");
ZOL_REGISTER(ZolVidCtlRect, Implementation, ZolVidCtlButton, "ZolNull");
ZOL_REGISTER(ZolVidCtlPushButton, Implementation, ZolVidCtlRect, "ZolNull");

ZOL_NUV_EVENT(ZolVidCtlButton, Press, "Press", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlButton, ReleaseEvt, "Release", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlButton, Click, "Click", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolVidCtlButton, "ZolVidCtl")
{
  typedef ZolVidCtlButton W;
  builder->AddProperty("Label", "ZolUnicodeString", ZolNUVGet<&W::GetLabel>, ZolNUVSet<&W::SetLabel>);
  builder->AddProperty("Icon", "ZolUnicodeString", ZolNUVGet<&W::GetIcon>, ZolNUVSet<&W::SetIcon>);
  builder->AddProperty("CheckMode", "int", ZolNUVGet<&W::GetCheckMode>, ZolNUVSet<&W::SetCheckMode>);
  builder->AddProperty("CheckState", "int", ZolNUVGet<&W::GetCheckState>, ZolNUVSet<&W::SetCheckState>);
  builder->AddEvent("Press", &W::Press);
  builder->AddEvent("Release", &W::ReleaseEvt);
  builder->AddEvent("Click", &W::Click);
}

ZOL_NUV_BUILDER(ZolVidCtlButtonIcon, "ZolVidCtlButton")
{
  typedef ZolVidCtlButtonIcon W;
  builder->AddProperty("OffTexture", "ZolUnicodeString", ZolNUVGet<&W::GetOffTexture>,
                       ZolNUVSet<&W::SetOffTexture>);
  builder->AddProperty("OverTexture", "ZolUnicodeString", ZolNUVGet<&W::GetOverTexture>,
                       ZolNUVSet<&W::SetOverTexture>);
  builder->AddProperty("OnTexture", "ZolUnicodeString", ZolNUVGet<&W::GetOnTexture>,
                       ZolNUVSet<&W::SetOnTexture>);
}

ZOL_NUV_BUILDER(ZolVidCtlRect, "ZolVidCtlButton") {}
ZOL_NUV_BUILDER(ZolVidCtlPushButton, "ZolVidCtlRect") {}

ZolVidCtlButton* ZolVidCtlButton::CreateButton(ZolCommand* father, const ZolString& name)
{
  return new ZolVidCtlButton(father, name);
}

ZolVidCtlButtonIcon* ZolVidCtlButtonIcon::CreateButtonIcon(ZolCommand* father, const ZolString& name)
{
  return new ZolVidCtlButtonIcon(father, name);
}

ZolNotification* ZolVidCtlButton::GetPressNotification()
{
  return GetOwnNotification<ZolVidPressNotification>();
}

ZolNotification* ZolVidCtlButton::GetMouseReleaseNotification()
{
  return GetOwnNotification<ZolVidReleaseNotification>();
}

ZolNotification* ZolVidCtlButton::GetClickNotification()
{
  return GetOwnNotification<ZolVidClickNotification>();
}

void ZolVidCtlButton::OnUserPress()
{
  _stateAfterClick = !_checkState;  // fixed now: a handler of the press may set the state already
  SendOwnNotification<ZolVidPressNotification>();
  Raise(Press());
}

void ZolVidCtlButton::OnUserRelease()
{
  SendOwnNotification<ZolVidReleaseNotification>();
  Raise(ReleaseEvt());
}

void ZolVidCtlButton::OnUserClick()
{
  if (_checkMode) {
    _checkState = _stateAfterClick;
    AnnounceChange("CheckState");
  }
  SendOwnNotification<ZolVidClickNotification>();
  Raise(Click());
}

ZolUnicodeString ZolVidCtlRect::GetTexture(int visualState) const
{
  const auto found = _textures.find(visualState);
  return found == _textures.end() ? ZolUnicodeString() : found->second;
}

// ---- images

void ZolVidCtlButton::SetIcon(const ZolUnicodeString& icon)
{
  ZolWantedImages::Add(icon);
  _icon = icon;
}

void ZolVidCtlButtonIcon::SetOffTexture(const ZolUnicodeString& image)
{
  ZolWantedImages::Add(image);
  _off = image;
}

void ZolVidCtlButtonIcon::SetOverTexture(const ZolUnicodeString& image)
{
  ZolWantedImages::Add(image);
  _over = image;
}

void ZolVidCtlButtonIcon::SetOnTexture(const ZolUnicodeString& image)
{
  ZolWantedImages::Add(image);
  _on = image;
}

void ZolVidCtlRect::SetTexture(const ZolUnicodeString& image, int visualState)
{
  ZolWantedImages::Add(image);
  _textures[visualState] = image;
}
