/*
 * Holds what graphic widgets are to show, without drawing anything here. The common base decides
 * whether the mouse is taken and reports entry and press; the textured widget and the label add
 * their picture or text settings as plain values. The spacer stands apart from that base and
 * refuses the mouse outright.
 */
#pragma once
// Graphic widgets: pictures, rectangles, texts and room between them.

#include "ZolVidColor.h"
#include "ZolVidWidget.h"

class ZolPixelImage;

/** A drawn widget. With flag 1 it takes the mouse, with 0 it is mere decoration. */
class ZolVidGP : public ZolVidWidget {
  ZOL_CLASS(ZolVidGP);

public:
  // Any flag other than 0 takes the mouse, not just 1.
  ZolVidGP(ZolCommand* father, const ZolString& name, int flag)
      : ZolVidWidget(father, name), _takesMouse(flag != 0)
  {}
  // Made without arguments, as opposed to with a flag, the widget takes the mouse.
  ZolVidGP() = default;

  ZolNotification* GetGPEntryNotification();
  ZolNotification* GetGPPressNotification();
  static ZolNUVEvent* Press();

protected:
  bool TakesMouse() const override { return _takesMouse; }
  void OnUserEnter() override;
  void OnUserPress() override;

private:
  bool _takesMouse = true;
};

/** Shows an image, in its own colours or in one of the palette. */
class ZolVidGPTexturedWidget : public ZolVidGP {
  ZOL_CLASS(ZolVidGPTexturedWidget);

public:
  using ZolVidGP::ZolVidGP;

  // The image name and the pixel image are stored apart: setting one does not clear the other.
  void SetTexture(const ZolUnicodeString& image);
  const ZolUnicodeString& GetTexture() const { return _texture; }

  void SetPixelImage(ZolPixelImage* image);
  ZolPixelImage* GetPixelImage() const;

  void SetColor(const ZolVidColor& color) { _color = color; }
  const ZolVidColor& GetColor() const { return _color; }
  // One rule of recolouring: the three bytes are the colour looked for in the image, `color` is
  // what appears instead.
  struct Replacement {
    ZolVidColor color;
    unsigned char red, green, blue;
    // Compares the shown colour as well as the three bytes, while ColorizeTexture matches by the
    // bytes alone. Two rules for the same source colour can thus be unequal and still replace each
    // other.
    bool operator==(const Replacement&) const = default;
  };
  /** Pixels of this red, green and blue are shown in `color`. */
  void ColorizeTexture(const ZolVidColor& color, unsigned char red, unsigned char green, unsigned char blue);
  // In the order in which the source colours were last set, the newest at the end.
  const std::vector<Replacement>& GetColorization() const { return _colorization; }
  void SetTextureAlpha(unsigned char alpha) { _textureAlpha = alpha; }
  unsigned char GetTextureAlpha() const { return _textureAlpha; }

private:
  ZolUnicodeString _texture;
  ZolVar<ZolPixelImage> _image;
  ZolVidColor _color;
  std::vector<Replacement> _colorization;
  // One byte, from 0 to 255; it starts at the highest value and is kept apart from the colour.
  unsigned char _textureAlpha = 255;
};

// Behaves as a textured widget in everything; the separate class gives it a name and a type of its
// own.
class ZolVidGPSquare : public ZolVidGPTexturedWidget {
  ZOL_CLASS(ZolVidGPSquare);

public:
  using ZolVidGPTexturedWidget::ZolVidGPTexturedWidget;
};

/** Shows a text. */
class ZolVidGPLabel : public ZolVidGP {
  ZOL_CLASS(ZolVidGPLabel);

public:
  using ZolVidGP::ZolVidGP;

  void SetText(const ZolUnicodeString& text) { _text = text; }
  const ZolUnicodeString& GetText() const { return _text; }
  void SetTextColor(const ZolVidColor& color) { _textColor = color; }
  const ZolVidColor& GetTextColor() const { return _textColor; }
  void SetTextHeight(int height) { _textHeight = height; }
  int GetTextHeight() const { return _textHeight; }
  // Kept as a bare number, like the vertical alignment; neither is checked when set.
  void SetCropPolicy(int policy) { _cropPolicy = policy; }
  int GetCropPolicy() const { return _cropPolicy; }
  void SetVerticalAlignment(int alignment) { _verticalAlignment = alignment; }
  int GetVerticalAlignment() const { return _verticalAlignment; }
  // Independent of the bold flag: setting one leaves the other as it is.
  void SetCaptionFontFlag(int on) { _captionFont = on; }
  int GetCaptionFontFlag() const { return _captionFont; }
  void SetBoldFlag(int on) { _bold = on; }
  int GetBoldFlag() const { return _bold; }

private:
  ZolUnicodeString _text;
  ZolVidColor _textColor;
  int _textHeight = 16;
  int _cropPolicy = 0;
  int _verticalAlignment = 0;
  int _captionFont = 0;
  int _bold = 0;
};

/** Room between widgets: a minimum size, nothing else. */
class ZolVidSpacer : public ZolVidWidget {
  ZOL_CLASS(ZolVidSpacer);

protected:
  // There is no flag to change this, unlike in ZolVidGP.
  bool TakesMouse() const override { return false; }
};
