#pragma once
// Pictures from files. What a header says is checked before anything is allocated for it.

#include <memory>
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolDrawList.h"
#include "ZolUnicodeString.h"

class ZolImage : public ZolBaseUnknown {
  ZOL_CLASS(ZolImage);

public:
  /** By the file's first bytes: 1 pixels (BMP, JPEG, PNG, TIFF), 2 vectors (CGM, HPGL, PostScript, SVG), 0 neither. */
  static int IsValidFile(const ZolUnicodeString& path);
};

/** An uncompressed BMP has its pixels; of the other formats the header is read, and the picture is of one colour. */
class ZolPixelImage : public ZolImage {
  ZOL_CLASS(ZolPixelImage);

public:
  enum Format { Opaque = 2, Transparent = 3 };

  /** New reference; null for a missing, damaged or oversized file. */
  static ZolPixelImage* CreateFromFile(const ZolUnicodeString& path, int readOnly, int = 0);
  /** The format's name has no effect: the file tells it. */
  static ZolPixelImage* CreateFromFile(const char* format, const ZolUnicodeString& path, int readOnly,
                                       int = 0)
  {
    return CreateFromFile(path, readOnly);
  }

  /** From three bytes a pixel, row by row from the top; new reference, or null without pixels. */
  static ZolPixelImage* CreateFromPixels(const unsigned char* rgb, int width, int height);

  void GetSize(int& width, int& height) const;
  /** Millimetres; 96 pixels an inch unless the file says otherwise. */
  void GetPixelSize(float& x, float& y) const;
  int GetFormat() const { return _format; }
  /** New reference. */
  ZolPixelImage* Duplicate(int format) const;

  void SetTransparency(int transparency) { _transparency = transparency; }
  int GetTransparency() const { return _transparency; }
  /** Every pixel of the first colour takes the second. */
  void ModifyColor(unsigned int r, unsigned int g, unsigned int b, unsigned int r2, unsigned int g2,
                   unsigned int b2);
  /** From the top left; 0 outside. */
  void GetColor(int x, int y, unsigned int& r, unsigned int& g, unsigned int& b) const;
  /** A PNG, JPEG or TIFF file as it is, for whoever shows such pictures; null for others. */
  struct File {
    const char* mediaType;
    std::string bytes;
  };
  const File* GetFile() const { return _file.get(); }

private:
  friend class ZolImageReader;
  ZolPixelImage() = default;

  int _width = 0, _height = 0;
  float _pixelWidth = 25.4f / 96, _pixelHeight = 25.4f / 96;
  int _format = Opaque;
  int _transparency = 0;
  std::vector<std::uint32_t> _colors{0xFFFFFF};  // of all pixels, or one for all
  std::shared_ptr<const File> _file;
};

/** The picture of that name in the image resources, or null; a new reference. */
ZolPixelImage* ReadBMPPixelImage(const ZolString& name, int readOnly);

/** Shown in the size that its file says; 100 by 100 mm when that cannot be read. */
class ZolVectorImage : public ZolImage {
  ZOL_CLASS(ZolVectorImage);

public:
  /** New reference; null for a file that is missing or no vector picture. */
  static ZolVectorImage* CreateFromFile(const ZolUnicodeString& path, int = 0);

  /** Millimetres. */
  HRESULT GetInitialWidthAndHeight(float& width, float& height) const;
  HRESULT GetSize(float& width, float& height) const;
  /** The size at which it is shown. */
  void SetSize(float width, float height);

protected:
  ZolVectorImage(float width, float height);

private:
  float _initialWidth, _initialHeight, _width, _height;
};

/** What was drawn once, as it looked then. */
class ZolDrawnImage : public ZolVectorImage {
  ZOL_CLASS(ZolDrawnImage);

public:
  /** Shows what lies in a box of the drawing, `millimetre` being the length of one there. */
  ZolDrawnImage(ZolDrawList drawing, const ZolBox& box, double millimetre);

  const ZolDrawList& GetDrawing() const { return _drawing; }
  const ZolBox& GetBox() const { return _box; }

private:
  const ZolDrawList _drawing;
  const ZolBox _box;
  std::vector<ZolVar<ZolImage>> _images;  // those in the drawing
};

class ZolTexturePixelImage : public ZolBaseUnknown {
  ZOL_CLASS(ZolTexturePixelImage);

public:
  explicit ZolTexturePixelImage(ZolPixelImage* image) : _image(image) {}
  /** Shared, not referenced; null when the picture cannot be read. */
  static ZolTexturePixelImage* GetImage(const ZolUnicodeString& path, int = 0);

  void GetSize(int& width, int& height) const { _image->GetSize(width, height); }
  ZolPixelImage* GetPixelImage() const { return _image; }

private:
  ZolVar<ZolPixelImage> _image;
};

/** A texture, and how it lies on a surface. */
class ZolGraphicMaterial : public ZolBaseUnknown {
  ZOL_CLASS(ZolGraphicMaterial);

public:
  ZolGraphicMaterial(ZolTexturePixelImage* texture, int function, int magFilter, int minFilter, int mapping,
                     int wrapU, int wrapV, const float* border = nullptr, void* operation = nullptr)
      : _texture(texture)
  {}

  /** Texture coordinate 0 or 1 is ax + by + cz + d. */
  void SetPlanar(int component, float a, float b, float c, float d);
  void SetMaterialPropertiesActivation(int active) { _active = active; }

  ZolTexturePixelImage* GetTexture() const { return _texture; }
  /** Four coefficients. */
  const float* GetPlanar(int component) const { return _planar[component != 0]; }
  int GetMaterialPropertiesActivation() const { return _active; }

private:
  ZolVar<ZolTexturePixelImage> _texture;
  float _planar[2][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}};
  int _active = 0;
};
