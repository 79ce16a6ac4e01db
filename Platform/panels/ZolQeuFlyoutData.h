#pragma once
// Entries of flyouts and symbol combos.

#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

class ZolPixelImage;

/** An entry, with the published properties "ID" and "ShortHelp". */
class ZolQeuFlyoutData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQeuFlyoutData);

public:
  explicit ZolQeuFlyoutData(const ZolString& id, const ZolUnicodeString& shortHelp = "")
      : _id(id), _shortHelp(shortHelp)
  {}
  const ZolString& GetID() const { return _id; }
  const ZolUnicodeString& GetShortHelp() const { return _shortHelp; }

private:
  ZolString _id;
  ZolUnicodeString _shortHelp;
};

class ZolQeuFlyoutDataItem : public ZolQeuFlyoutData {
  ZOL_CLASS(ZolQeuFlyoutDataItem);

public:
  using ZolQeuFlyoutData::ZolQeuFlyoutData;
};

/** An engineering symbol. Its label is its tag. */
class ZolQeuFlyoutDataItemEngSymb : public ZolQeuFlyoutDataItem {
  ZOL_CLASS(ZolQeuFlyoutDataItemEngSymb);

public:
  /** Holds the image. */
  ZolQeuFlyoutDataItemEngSymb(const ZolString& id, const ZolUnicodeString& label,
                              const ZolUnicodeString& character, const ZolUnicodeString& text,
                              ZolPixelImage* image);

  const ZolUnicodeString& GetLabel() const { return _label; }
  const ZolUnicodeString& GetSymbolUnicodeChar() const { return _character; }
  ZolPixelImage* GetImage() const;

private:
  ZolUnicodeString _label, _character;
  ZolVar<ZolPixelImage> _image;
};

class ZolQeuFlyoutDataItemIcon : public ZolQeuFlyoutDataItem {
  ZOL_CLASS(ZolQeuFlyoutDataItemIcon);

public:
  ZolQeuFlyoutDataItemIcon(int style, const ZolString& id, const ZolString& iconName)
      : ZolQeuFlyoutDataItem(id), _style(style), _iconName(iconName)
  {}
  int GetStyle() const { return _style; }
  const ZolString& GetIconName() const { return _iconName; }

private:
  int _style;
  ZolString _iconName;
};
