#include "ZolQeuFlyoutData.h"

#include "ZolImage.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMetaClassBuilder.h"

/** Publishes the entries of flyouts. */
class ZolQeuFlyoutDataNUVIntro : public ZolNUVIntrospectableAdapter {
  ZOL_CLASS(ZolQeuFlyoutDataNUVIntro);
};

ZOL_REGISTER(ZolQeuFlyoutData, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQeuFlyoutDataItem, Implementation, ZolQeuFlyoutData, "ZolNull");
ZOL_REGISTER(ZolQeuFlyoutDataItemEngSymb, Implementation, ZolQeuFlyoutDataItem, "ZolNull");
ZOL_REGISTER(ZolQeuFlyoutDataItemIcon, Implementation, ZolQeuFlyoutDataItem, "ZolNull");
ZOL_REGISTER(ZolQeuFlyoutDataNUVIntro, DataExtension, ZolINUVIntrospectable, "ZolQeuFlyoutData");
ZOL_BOA(ZolINUVIntrospectable, ZolQeuFlyoutDataNUVIntro);

ZOL_NUV_BUILDER(ZolQeuFlyoutData, "")
{
  builder->AddProperty("ID", "ZolString", ZolNUVGet<&ZolQeuFlyoutData::GetID>);
  builder->AddProperty("ShortHelp", "ZolUnicodeString", ZolNUVGet<&ZolQeuFlyoutData::GetShortHelp>);
}

ZOL_NUV_BUILDER(ZolQeuFlyoutDataItemEngSymb, "ZolQeuFlyoutData")
{
  typedef ZolQeuFlyoutDataItemEngSymb D;
  builder->AddProperty("Label", "ZolUnicodeString", ZolNUVGet<&D::GetLabel>);
  builder->AddProperty("SymbolUnicodeChar", "ZolUnicodeString", ZolNUVGet<&D::GetSymbolUnicodeChar>);
  builder->AddProperty("Image", "ZolPixelImage", ZolNUVGet<&D::GetImage>);
}

ZOL_NUV_BUILDER(ZolQeuFlyoutDataItemIcon, "ZolQeuFlyoutData")
{
  builder->AddProperty("IconName", "ZolString", ZolNUVGet<&ZolQeuFlyoutDataItemIcon::GetIconName>);
}

ZolQeuFlyoutDataItemEngSymb::ZolQeuFlyoutDataItemEngSymb(const ZolString& id, const ZolUnicodeString& label,
                                                         const ZolUnicodeString& character,
                                                         const ZolUnicodeString& text, ZolPixelImage* image)
    : ZolQeuFlyoutDataItem(id, text), _label(label), _character(character), _image(image)
{}

ZolPixelImage* ZolQeuFlyoutDataItemEngSymb::GetImage() const { return _image; }
