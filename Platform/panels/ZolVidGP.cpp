/*
 * Connects the graphic widgets to declarative panels and to commands. The builders publish
 * properties and the Press event by name, each naming its base so that a square also has what a
 * textured widget has. Commands can instead listen to the entry and press notifications, which are
 * sent when the user acts.
 */
#include "ZolVidGP.h"

#include "ZolImage.h"
#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidNotifications.h"
#include "ZolWantedImages.h"

ZOL_REGISTER(ZolVidGP, Implementation, ZolVidWidget, "ZolNull");
ZOL_REGISTER(ZolVidGPTexturedWidget, Implementation, ZolVidGP, "ZolNull");
ZOL_REGISTER(ZolVidGPSquare, Implementation, ZolVidGPTexturedWidget, "ZolNull");
ZOL_REGISTER(ZolVidGPLabel, Implementation, ZolVidGP, "ZolNull");
ZOL_REGISTER(ZolVidSpacer, Implementation, ZolVidWidget, "ZolNull");

ZOL_NUV_EVENT(ZolVidGP, Press, "Press", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolVidGP, "ZolVidWidget") { builder->AddEvent("Press", &ZolVidGP::Press); }

ZOL_NUV_BUILDER(ZolVidGPTexturedWidget, "ZolVidGP")
{
  typedef ZolVidGPTexturedWidget W;
  builder->AddProperty("Texture", "ZolUnicodeString", ZolNUVGet<&W::GetTexture>, ZolNUVSet<&W::SetTexture>);
  builder->AddProperty("PixelImage", "ZolPixelImage", ZolNUVGet<&W::GetPixelImage>,
                       ZolNUVSet<&W::SetPixelImage>);
  builder->AddProperty("Color", "ZolVidColor", ZolNUVGet<&W::GetColor>, ZolNUVSet<&W::SetColor>);
}

// Adds no property of its own; Texture, PixelImage and Color come through the base named here.
ZOL_NUV_BUILDER(ZolVidGPSquare, "ZolVidGPTexturedWidget") {}

ZOL_NUV_BUILDER(ZolVidGPLabel, "ZolVidGP")
{
  typedef ZolVidGPLabel W;
  builder->AddProperty("Text", "ZolUnicodeString", ZolNUVGet<&W::GetText>, ZolNUVSet<&W::SetText>);
  builder->AddProperty("TextColor", "ZolVidColor", ZolNUVGet<&W::GetTextColor>, ZolNUVSet<&W::SetTextColor>);
  // Text height, crop policy, alignment and caption font are not published here, so a new property
  // of that kind needs its own line.
  builder->AddProperty("Bold", "int", ZolNUVGet<&W::GetBoldFlag>, ZolNUVSet<&W::SetBoldFlag>);
}

ZOL_NUV_BUILDER(ZolVidSpacer, "ZolVidWidget") {}

ZolNotification* ZolVidGP::GetGPEntryNotification() { return GetOwnNotification<ZolVidEntryNotification>(); }

ZolNotification* ZolVidGP::GetGPPressNotification() { return GetOwnNotification<ZolVidPressNotification>(); }

void ZolVidGP::OnUserEnter()
{
  // The notification goes out before the base class handles the entry, so commands hear of it
  // first.
  SendOwnNotification<ZolVidEntryNotification>();
  ZolVidWidget::OnUserEnter();
}

void ZolVidGP::OnUserPress()
{
  // Notification first, then event, in the order that the driver promises for each action.
  SendOwnNotification<ZolVidPressNotification>();
  Raise(Press());
}

void ZolVidGPTexturedWidget::SetPixelImage(ZolPixelImage* image) { _image = image; }

ZolPixelImage* ZolVidGPTexturedWidget::GetPixelImage() const { return _image; }

void ZolVidGPTexturedWidget::ColorizeTexture(const ZolVidColor& color, unsigned char red, unsigned char green,
                                             unsigned char blue)
{
  // Drops an earlier replacement of the same source colour, so each red, green and blue occurs at
  // most once. Mapping 255, 0, 0 to one colour and then to another keeps only the second, now at
  // the end of the list.
  std::erase_if(_colorization, [=](const Replacement& known) {
    return known.red == red && known.green == green && known.blue == blue;
  });
  _colorization.push_back({color, red, green, blue});
}

void ZolVidGPTexturedWidget::SetTexture(const ZolUnicodeString& image)
{
  // Reports the name as a wanted image before storing it; setting the texture by the declarative
  // property takes this way too.
  ZolWantedImages::Add(image);
  _texture = image;
}
