#pragma once
#include "ZolDlgDialog.h"
#include "ZolImage.h"

/** Edits the pixels of an image. */
class ZolMMediaImageDlgEdit : public ZolDlgDialog {
  ZOL_CLASS(ZolMMediaImageDlgEdit);

public:
  ZolMMediaImageDlgEdit(ZolDialog* parent, const ZolString& name, ZolPixelImage* image, int style = 0)
      : ZolDlgDialog(parent, name, static_cast<uint64_t>(style)), _image(image)
  {}
  /** As the user has left it; not referenced. */
  ZolPixelImage* GetImage() const { return _image; }
  /** The user's work. */
  void SetImage(ZolPixelImage* image) { _image = image; }

private:
  ZolVar<ZolPixelImage> _image;
};

/** Shows a vector picture. */
class ZolVectorImageDlgInfo : public ZolDlgDialog {
  ZOL_CLASS(ZolVectorImageDlgInfo);

public:
  ZolVectorImageDlgInfo(ZolDialog* parent, const ZolString& name, ZolVectorImage* image,
                        const ZolUnicodeString& text = {}, int = 0)
      : ZolDlgDialog(parent, name), _image(image), _text(text)
  {}
  ZolVectorImage* GetImage() const { return _image; }
  const ZolUnicodeString& GetText() const { return _text; }

private:
  const ZolVar<ZolVectorImage> _image;
  const ZolUnicodeString _text;
};
