/*
 * Recognizes picture files by their first bytes and holds pictures as pixels, as vector pictures
 * with a size, as recorded drawings and as textures shared by path. For a pixel picture, Bytes
 * loads the file and ZolImageReader fills a ZolPixelImage from it. Just BMP is decoded to colours;
 * from PNG, JPEG and TIFF the reader takes size and resolution, looks whether the file is cut off,
 * and keeps its bytes with a media type. Files of unknown format give null instead of an image.
 */
#include "ZolImage.h"

#include <cmath>
#include <fstream>
#include <map>
#include <string_view>

#include "ZolFiles.h"
#include "ZolFoundation.h"
#include "ZolPrintFileImage.h"

ZOL_REGISTER(ZolImage, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolPixelImage, Implementation, ZolImage, "ZolNull");
ZOL_REGISTER(ZolVectorImage, Implementation, ZolImage, "ZolNull");
ZOL_REGISTER(ZolDrawnImage, Implementation, ZolVectorImage, "ZolNull");
ZOL_REGISTER(ZolTexturePixelImage, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolGraphicMaterial, Implementation, ZolBaseUnknown, "ZolNull");

namespace {

constexpr std::size_t LargestFile = 64u << 20;
constexpr int LargestSide = 30000;

/** The file's bytes, or its first ones; every read is checked against the end. */
class Bytes {
public:
  explicit Bytes(const ZolUnicodeString& path, std::size_t limit = LargestFile)
  {
    // Opened at the end so that tellg gives the size. A file above 64 MiB, or one that cannot be
    // opened or read, leaves the text empty, which matches none of the signatures below.
    std::ifstream file(path.ToUtf8(), std::ios::binary | std::ios::ate);
    if (!file || file.tellg() < 0) return;
    const auto size = static_cast<std::size_t>(file.tellg());
    if (size > LargestFile) return;
    _text.resize(std::min(size, limit));
    file.seekg(0);
    if (!file.read(_text.data(), static_cast<std::streamsize>(_text.size()))) _text.clear();
  }

  std::size_t GetSize() const { return _text.size(); }
  const std::string& GetText() const { return _text; }
  bool StartsWith(std::string_view start) const { return Has(start, 0); }
  bool Has(std::string_view tag, std::size_t place) const
  {
    return place <= _text.size() && std::string_view(_text).substr(place).starts_with(tag);
  }
  unsigned At(std::size_t place) const
  {
    // Zero beyond the end lets the readers follow places named in a damaged file; whether
    // something is cut off has to be found by comparing with GetSize.
    return place < _text.size() ? static_cast<unsigned char>(_text[place]) : 0;
  }

  /** A number of some bytes; the least significant first, or last. */
  std::uint32_t Little(std::size_t place, int count) const
  {
    // At most four bytes fit. The bytes 34 12 in hexadecimal give 1234 here and 3412 in Big.
    std::uint32_t value = 0;
    for (int i = count; i-- > 0;) value = value << 8 | At(place + i);
    return value;
  }
  std::uint32_t Big(std::size_t place, int count) const
  {
    std::uint32_t value = 0;
    for (int i = 0; i < count; ++i) value = value << 8 | At(place + i);
    return value;
  }

private:
  std::string _text;
};

bool IsPNG(const Bytes& file) { return file.StartsWith("\x89PNG\r\n\x1a\n"); }
bool IsJPEG(const Bytes& file) { return file.StartsWith("\xFF\xD8\xFF"); }
bool IsBMP(const Bytes& file) { return file.StartsWith("BM"); }
bool IsTIFF(const Bytes& file)
{
  // The length is given because the tags contain a zero byte, at which a plain literal would end.
  return file.StartsWith(std::string_view("II*\0", 4)) || file.StartsWith(std::string_view("MM\0*", 4));
}

constexpr std::size_t HeaderSize = 4096;

}  // namespace

int ZolImage::IsValidFile(const ZolUnicodeString& path)
{
  // Gives 1 for a pixel picture, 2 for a vector one and 0 for neither. Just the start is looked
  // at, so creating the image can still fail.
  const Bytes file(path, HeaderSize);
  if (IsPNG(file) || IsJPEG(file) || IsBMP(file) || IsTIFF(file)) return 1;
  return ZolPrintFileImage::FindFormat(file.GetText()).empty() ? 0 : 2;
}

/** Fills an image from a file; false for a damaged one. */
class ZolImageReader {
public:
  ZolImageReader(const Bytes& file, ZolPixelImage& image) : _file(file), _image(image) {}

  bool Read()
  {
    const bool known = IsPNG(_file)    ? ReadPNG()
                       : IsJPEG(_file) ? ReadJPEG()
                       : IsBMP(_file)  ? ReadBMP()
                                       : IsTIFF(_file) && ReadTIFF();
    const char* const mediaType = IsPNG(_file)    ? "image/png"
                                  : IsJPEG(_file) ? "image/jpeg"
                                  : IsTIFF(_file) ? "image/tiff"
                                                  : nullptr;
    if (mediaType) _image._file = std::make_shared<ZolPixelImage::File>(mediaType, _file.GetText());
    return known && _image._width > 0 && _image._height > 0 && _image._width <= LargestSide &&
           _image._height <= LargestSide;
  }

private:
  void SetSize(std::uint32_t width, std::uint32_t height)
  {
    // Tested before the conversion, as a large unsigned number could turn negative. A side of
    // 40000 becomes 0, which Read then refuses.
    const auto side = [](std::uint32_t value) { return value > LargestSide ? 0 : static_cast<int>(value); };
    _image._width = side(width);
    _image._height = side(height);
  }
  /** Pixels in one unit of so many millimetres. */
  void SetResolution(double x, double y, double unit)
  {
    // Gives millimetres per pixel: 300 pixels an inch make 25.4 / 300, about 0.085. A resolution
    // of zero leaves the size as it was.
    if (x > 0) _image._pixelWidth = static_cast<float>(unit / x);
    if (y > 0) _image._pixelHeight = static_cast<float>(unit / y);
  }

  bool ReadPNG()
  {
    SetSize(_file.Big(16, 4), _file.Big(20, 4));
    if (!_file.Has("IHDR", 12)) return false;
    // A chunk has 12 bytes besides its data: length, name and checksum. IHDR at 8 with 13 bytes of
    // data is thus followed by a chunk at 33. A file that stops before IEND counts as damaged.
    for (std::size_t chunk = 8; chunk + 12 <= _file.GetSize();
         chunk += 12 + std::size_t(_file.Big(chunk, 4))) {
      if (_file.Has("pHYs", chunk + 4) && _file.At(chunk + 16) == 1)
        SetResolution(_file.Big(chunk + 8, 4), _file.Big(chunk + 12, 4), 1000);
      if (_file.Has("IEND", chunk + 4)) return true;
    }
    return false;
  }

  bool ReadJPEG()
  {
    constexpr unsigned End = 0xD9, Scan = 0xDA;
    const auto isMarker = [this](std::size_t place) {
      // Among the data of a scan others follow 0xFF.
      const unsigned kind = _file.At(place + 1);
      // FF 00 stands for a data byte of 255, and FF D0 to FF D7 are restart marks, so a scan goes
      // on past them.
      return _file.At(place) == 0xFF && kind && (kind & 0xF8) != 0xD0;
    };
    // Starts behind the two bytes of the start marker. Past the end At gives 0, which stops the
    // loop, so a file without an end marker is refused.
    for (std::size_t marker = 2; _file.At(marker) == 0xFF;) {
      const unsigned kind = _file.At(marker + 1);
      const unsigned unit = _file.At(marker + 11);
      if (kind == End) return true;
      if (kind == 0xE0 && (unit == 1 || unit == 2))
        SetResolution(_file.Big(marker + 12, 2), _file.Big(marker + 14, 2), unit == 1 ? 25.4 : 10);
      // The frame headers; three numbers between them mean other things.
      if (kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC)
        SetSize(_file.Big(marker + 7, 2), _file.Big(marker + 5, 2));
      marker += kind == 0xFF ? 1 : 2 + std::size_t(_file.Big(marker + 2, 2));  // one more 0xFF fills up
      // The data of a scan has no stored length, so the next marker has to be searched for; more
      // scans may follow.
      if (kind == Scan)
        while (marker < _file.GetSize() && !isMarker(marker)) ++marker;
    }
    return false;
  }

  bool ReadTIFF()
  {
    const bool little = _file.At(0) == 'I';
    const auto number = [&](std::size_t place, int count) {
      return little ? _file.Little(place, count) : _file.Big(place, count);
    };
    /** The numbers of an entry stand in it when they fit. */
    struct List {
      std::size_t place = 0, count = 0;
      int size = 4;
    };
    const auto getList = [&](std::size_t entry) {
      // Type 3 has two bytes a number, others are read as four. Two short numbers fit in the
      // entry; three need six bytes, and the entry then holds their place.
      List list{entry + 8, number(entry + 4, 4), number(entry + 2, 2) == 3 ? 2 : 4};
      if (list.count * list.size > 4) list.place = number(entry + 8, 4);
      return list;
    };
    const std::size_t directory = number(4, 4), count = number(directory, 2);
    constexpr std::size_t EntrySize = 12;
    if (directory + 2 + EntrySize * count > _file.GetSize()) return false;
    std::uint32_t width = 0, height = 0, unit = 2;
    double resolution[2] = {0, 0};
    List starts, lengths;  // of the pieces in which the pixels are stored
    for (std::size_t i = 0; i < count; ++i) {
      const std::size_t entry = directory + 2 + EntrySize * i;
      // A short number fills the first two of the four bytes. With the most significant byte
      // first, 00 05 00 00 means 5; reading all four would give 327680.
      const std::uint32_t value = number(entry + 8, number(entry + 2, 2) == 3 ? 2 : 4);
      switch (number(entry, 2)) {
        case 256: width = value; break;
        case 257: height = value; break;
        case 273:
        case 324: starts = getList(entry); break;
        case 279:
        case 325: lengths = getList(entry); break;
        case 282:
        case 283:
          // A resolution is a fraction stored elsewhere, at the place in value. A zero divisor
          // leaves it at 0, which SetResolution passes over.
          if (const std::uint32_t divisor = number(std::size_t(value) + 4, 4))
            resolution[number(entry, 2) - 282] = double(number(value, 4)) / divisor;
          break;
        case 296: unit = value; break;
      }
    }
    SetSize(width, height);
    SetResolution(resolution[0], resolution[1], unit == 3 ? 10 : 25.4);

    const auto isCutOff = [this](std::size_t start, std::size_t length) {
      return start + length > _file.GetSize();
    };
    const auto get = [&](const List& list, std::size_t i) {
      return number(list.place + i * list.size, list.size);
    };
    // The lists are checked before the pieces: a list beyond the end would read as zeros, and its
    // pieces would seem to lie inside the file.
    for (const List& list : {starts, lengths})
      if (isCutOff(list.place, list.count * list.size)) return false;
    for (std::size_t i = 0; i < std::min(starts.count, lengths.count); ++i)
      if (isCutOff(get(starts, i), get(lengths, i))) return false;
    return true;
  }

  bool ReadBMP()
  {
    const std::size_t pixels = _file.Little(10, 4), header = _file.Little(14, 4);
    const auto height = static_cast<std::int32_t>(_file.Little(22, 4));
    const std::uint32_t bits = _file.Little(28, 2), compression = _file.Little(30, 4);
    // The smallest 32-bit number has no positive counterpart, so std::abs could not take it.
    if (header < 40 || height == INT32_MIN || (bits != 8 && bits != 24 && bits != 32)) return false;
    if (compression != 0 && !(compression == 3 && bits == 32)) return false;
    SetSize(_file.Little(18, 4), static_cast<std::uint32_t>(std::abs(height)));
    SetResolution(_file.Little(38, 4), _file.Little(42, 4), 1000);
    // Rows are filled up to a multiple of four bytes: 5 pixels of 24 bits take 15 bytes and are
    // stored in 16.
    const std::size_t row = (std::size_t(_image._width) * bits + 31) / 32 * 4;
    // Has to come before the reserve, so that no memory is asked for pixels that the file does not
    // contain.
    if (!_image._width || !_image._height || pixels + row * _image._height > _file.GetSize()) return false;

    _image._colors.clear();
    _image._colors.reserve(std::size_t(_image._width) * _image._height);
    for (int y = 0; y < _image._height; ++y) {
      // With a positive height the lowest row is stored first: of 3 rows, y = 0 is the last one in
      // the file.
      const std::size_t line = pixels + row * (height > 0 ? _image._height - 1 - y : y);
      for (int x = 0; x < _image._width; ++x) {
        const std::size_t place = line + std::size_t(x) * bits / 8;
        // Eight bits are an index into the colour table behind the header: with a header of 40
        // bytes, index 2 is at 62. Blue comes first in the file, so Little puts red into the high
        // byte.
        const std::size_t color = bits == 8 ? 14 + header + 4 * _file.At(place) : place;
        _image._colors.push_back(_file.Little(color, 3));
      }
    }
    return true;
  }

  const Bytes& _file;
  ZolPixelImage& _image;
};

ZolPixelImage* ZolPixelImage::CreateFromFile(const ZolUnicodeString& path, int, int)
{
  const Bytes file(path);
  const ZolVar<ZolPixelImage> image = ZolTake(new ZolPixelImage);
  if (!ZolImageReader(file, *image).Read()) return nullptr;
  // The local holder gives up its reference on return; this one is for the caller, who has to
  // release it.
  image->AddRef();
  return image;
}

void ZolPixelImage::GetSize(int& width, int& height) const
{
  width = _width;
  height = _height;
}

void ZolPixelImage::GetPixelSize(float& x, float& y) const
{
  x = _pixelWidth;
  y = _pixelHeight;
}

ZolPixelImage* ZolPixelImage::CreateFromPixels(const unsigned char* rgb, int width, int height)
{
  if (!rgb || width <= 0 || height <= 0) return nullptr;
  auto* const image = new ZolPixelImage;
  image->_width = width;
  image->_height = height;
  image->_colors.clear();
  for (std::size_t i = 0; i < std::size_t(width) * height; ++i, rgb += 3)
    image->_colors.push_back(rgb[0] << 16 | rgb[1] << 8 | rgb[2]);
  return image;
}

ZolPixelImage* ZolPixelImage::Duplicate(int format) const
{
  auto* const copy = new ZolPixelImage(*this);
  copy->_format = format;
  return copy;
}

void ZolPixelImage::ModifyColor(unsigned int r, unsigned int g, unsigned int b, unsigned int r2,
                                unsigned int g2, unsigned int b2)
{
  const auto color = [](unsigned int r, unsigned int g, unsigned int b) {
    return (r & 0xFF) << 16 | (g & 0xFF) << 8 | (b & 0xFF);
  };
  std::replace(_colors.begin(), _colors.end(), color(r, g, b), color(r2, g2, b2));
}

void ZolPixelImage::GetColor(int x, int y, unsigned int& r, unsigned int& g, unsigned int& b) const
{
  const bool inside = x >= 0 && y >= 0 && x < _width && y < _height;
  // A single stored colour stands for the whole picture. For a point outside, the place is not
  // used and the result is black.
  const std::size_t place = _colors.size() == 1 ? 0 : std::size_t(y) * _width + x;
  const std::uint32_t color = inside ? _colors[place] : 0;
  r = color >> 16 & 0xFF;
  g = color >> 8 & 0xFF;
  b = color & 0xFF;
}

ZolPixelImage* ReadBMPPixelImage(const ZolString& name, int readOnly)
{
  const ZolUnicodeString path = ZolGetImagePathName(name + ".bmp");
  return path.IsEmpty() ? nullptr : ZolPixelImage::CreateFromFile(path, readOnly);
}

// ---- vector pictures

ZolVectorImage::ZolVectorImage(float width, float height)
    : _initialWidth(width), _initialHeight(height), _width(width), _height(height)
{}

ZolVectorImage* ZolVectorImage::CreateFromFile(const ZolUnicodeString& path, int)
{
  const std::string format = ZolPrintFileImage::FindFormat(Bytes(path, HeaderSize).GetText());
  if (format.empty()) return nullptr;
  // Zero to begin with, so that a size that is not found leads to the usual 100 by 100.
  float width = 0, height = 0;
  ZolPrintFileImage(path.ToUtf8().c_str(), format.c_str()).GetSize(width, height);
  constexpr float Usual = 100;
  return width > 0 && height > 0 ? new ZolVectorImage(width, height) : new ZolVectorImage(Usual, Usual);
}

HRESULT ZolVectorImage::GetInitialWidthAndHeight(float& width, float& height) const
{
  width = _initialWidth;
  height = _initialHeight;
  return S_OK;
}

HRESULT ZolVectorImage::GetSize(float& width, float& height) const
{
  width = _width;
  height = _height;
  return S_OK;
}

void ZolVectorImage::SetSize(float width, float height)
{
  _width = width;
  _height = height;
}

// ---- drawings

ZolDrawnImage::ZolDrawnImage(ZolDrawList drawing, const ZolBox& box, double millimetre)
    : ZolVectorImage(static_cast<float>((box.xmax - box.xmin) / millimetre),
                     static_cast<float>((box.ymax - box.ymin) / millimetre)),
      _drawing(std::move(drawing)),
      _box(box)
{
  // Walks the member, as the parameter has been moved from. The size above is the box divided by
  // the units in a millimetre: 200 units at 2 a millimetre make 100.
  for (const ZolDrawList::Record& record : _drawing.records)
    if (record.image) _images.push_back(record.image);
}

// ---- textures

static std::map<std::string, ZolVar<ZolTexturePixelImage>>& SharedTextures()
{
  // The map itself is never deleted, so no destructor releases textures at program exit; the reset
  // below empties it.
  static auto* const textures = new std::map<std::string, ZolVar<ZolTexturePixelImage>>;
  return *textures;
}
[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(8, [] { SharedTextures().clear(); });

ZolTexturePixelImage* ZolTexturePixelImage::GetImage(const ZolUnicodeString& path, int)
{
  // A file that cannot be read leaves an empty entry, so the next call tries again. The map keeps
  // the reference: unlike with CreateFromFile, the caller gets none of its own.
  auto& texture = SharedTextures()[path.ToUtf8()];
  if (!texture)
    if (const auto image = ZolTake(ZolPixelImage::CreateFromFile(path, 1)))
      texture = ZolTake(new ZolTexturePixelImage(image));
  return texture;
}

void ZolGraphicMaterial::SetPlanar(int component, float a, float b, float c, float d)
{
  // Zero picks the first four numbers, and another component the second four, so 5 counts like 1.
  float* const planar = _planar[component != 0];
  planar[0] = a;
  planar[1] = b;
  planar[2] = c;
  planar[3] = d;
}
