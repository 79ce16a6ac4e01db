/*
 * Checks how picture and print files are read: pixels, sizes, kinds, and the refusal of damaged
 * content. The tests put the bytes of a file together in memory, with Little, Big and Bitmap for
 * the binary formats, store them with Write and hand the path to the reader. One temporary path
 * serves the whole process, so a Write replaces what the last one left, and a picture must be read
 * before the next is written.
 */
#include "ZolImage.h"

#include <array>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <tuple>

#include "ZolPrintFileImage.h"
#include "ZolTest.h"

namespace {

class ImageTest : public ZolTest {
protected:
  ~ImageTest() override { std::filesystem::remove(_path); }

  ZolUnicodeString Write(const std::string& content)
  {
    // The unnamed stream is closed at the end of this statement, so the bytes are in the file
    // before the path is returned. Binary mode keeps line ends as they are.
    std::ofstream(_path, std::ios::binary) << content;
    return _path.c_str();
  }
  static std::string Little(std::uint32_t value, int count = 4)
  {
    std::string bytes;
    // Lowest byte first: 54 becomes 36 00 00 00. A count above 4 would shift by 32 or more, which
    // is undefined.
    for (int i = 0; i < count; ++i) bytes += static_cast<char>(value >> 8 * i);
    return bytes;
  }
  static std::string Big(std::uint32_t value)
  {
    const std::string bytes = Little(value);
    return {bytes.rbegin(), bytes.rend()};
  }
  /** 24 bits a pixel, 100 pixels a metre. */
  static std::string Bitmap(std::int32_t width, std::int32_t height, const std::string& pixels)
  {
    // The pixels begin at 54, after 14 bytes of file header and 40 of info header. Negative sizes
    // wrap to their two's complement bytes.
    return "BM" + Little(54 + pixels.size()) + Little(0) + Little(54) + Little(40) + Little(width) +
           Little(height) + Little(1, 2) + Little(24, 2) + Little(0) + Little(0) + Little(100) + Little(100) +
           Little(0) + Little(0) + pixels;
  }

private:
  // The process number keeps test runs side by side from overwriting each other's file.
  const std::string _path =
      (std::filesystem::temp_directory_path() / ("ImageTest" + std::to_string(getpid()))).string();
};

TEST_F(ImageTest, ABitmapHasItsPixelsFromTheTopLeft)
{
  // Blue, green, red; rows from the bottom, filled up to four bytes.
  const auto image = ZolTake(ZolPixelImage::CreateFromFile(
      "BMP", Write(Bitmap(1, 2, {'\1', '\2', '\3', 0, '\4', '\5', '\6', 0})), 1, 0));
  ASSERT_TRUE(image);
  unsigned int r = 0, g = 0, b = 0;
  image->GetColor(0, 0, r, g, b);
  // The second stored row is the top one, and its bytes 4, 5, 6 are blue, green and red.
  EXPECT_EQ((std::array{r, g, b}), (std::array{6u, 5u, 4u}));
  float x = 0, y = 0;
  image->GetPixelSize(x, y);
  EXPECT_FLOAT_EQ(x, 10);

  const auto copy = ZolTake(image->Duplicate(3));
  copy->ModifyColor(6, 5, 4, 7, 7, 7);
  copy->GetColor(0, 0, r, g, b);
  EXPECT_EQ(r, 7u);
  image->GetColor(0, 0, r, g, b);
  EXPECT_EQ(r, 6u);
}

TEST_F(ImageTest, APictureThatIsNotReadIsHandedOnAsItIs)
{
  const std::string png =
      "\x89PNG\r\n\x1a\n" + Big(13) + "IHDR" + Big(3) + Big(2) + "and more." + Big(0) + "IEND" + "check";
  const auto image = ZolTake(ZolPixelImage::CreateFromFile(Write(png), 1));
  ASSERT_TRUE(image && image->GetFile());
  EXPECT_STREQ(image->GetFile()->mediaType, "image/png");
  EXPECT_EQ(image->GetFile()->bytes, png);
  EXPECT_FALSE(ZolTake(ZolPixelImage::CreateFromFile(Write(Bitmap(1, 1, "bgr.")), 1))->GetFile());
}

TEST_F(ImageTest, DamagedAndOversizedFilesGiveNoImage)
{
  const std::string png = "\x89PNG\r\n\x1a\n" + Big(13) + "IHDR";
  // Among the cases are 5 pixel bytes where 1 by 2 needs 8, a height of INT32_MIN, which has no
  // positive counterpart in 32 bits, 30000 by 30000, which would take 2.7 GB, a JPEG segment of
  // length 0, on which a reader could stand still, and a TIFF directory far beyond the end of the
  // file.
  for (const std::string& content :
       {std::string(), std::string("BM"), Bitmap(1, 2, "short"), Bitmap(0, 0, ""), Bitmap(-1, 1, "pixels"),
        Bitmap(1, INT32_MIN, "pixels"), Bitmap(30000, 30000, "pixels"), png, png + Big(0) + Big(5),
        png + Big(0xFFFFFFFF) + Big(0xFFFFFFFF), std::string("\xFF\xD8\xFF\xE0\0\0\0\0\0\0\0\0\0\0\0\0", 16),
        "II*" + std::string(1, 0) + Little(0xFFFFFFF0), png.substr(0, 8), png.substr(0, 11)})
    EXPECT_EQ(ZolPixelImage::CreateFromFile(Write(content), 1), nullptr) << content.size();
  EXPECT_EQ(ZolPixelImage::CreateFromFile("/no/such/file", 1), nullptr);
}

TEST_F(ImageTest, APictureThatIsCutOffIsNone)
{
  const std::string zero(1, '\0');
  // FF 00 and FF D0 are part of the scan data, so a reader that ended the scan there would take a
  // cut file for a whole one.
  const std::string scan = "\xFF\xDA" + zero + "\x02" + "pixels\xFF" + zero + "\xFF\xD0 more";
  const auto entry = [](int tag, int value) {
    return Little(tag, 2) + Little(4, 2) + Little(1) + Little(value);
  };
  // In the TIFF the pixels begin at 62: 8 bytes of header, 2 for the number of entries, 4 entries
  // of 12 and 4 for the next directory.
  const struct {
    const char* format;
    std::string content;
  } pictures[] = {{"PNG", "\x89PNG\r\n\x1a\n" + Big(13) + "IHDR" + Big(3) + Big(2) + "12345" + "sum." +
                              Big(6) + "IDATpixels" + "sum." + Big(0) + "IEND" + "sum."},
                  {"JPEG", "\xFF\xD8\xFF\xC0" + zero + "\x0B\x08" + zero + "\x02" + zero + "\x03" + "more" +
                               scan + "\xFF\xD9"},
                  {"TIFF", "II*" + zero + Little(8) + Little(4, 2) + entry(256, 3) + entry(257, 2) +
                               entry(273, 62) + entry(279, 6) + Little(0) + "pixels"}};
  for (const auto& [format, content] : pictures) {
    const auto whole = ZolTake(ZolPixelImage::CreateFromFile(Write(content), 1));
    ASSERT_TRUE(whole) << format;
    int width = 0, height = 0;
    whole->GetSize(width, height);
    EXPECT_TRUE(width == 3 && height == 2) << format;
    for (std::size_t length = 0; length < content.size(); ++length)
      EXPECT_FALSE(ZolPixelImage::CreateFromFile(Write(content.substr(0, length)), 1)) << format << length;
  }
}

TEST_F(ImageTest, TheKindOfAFileIsToldByItsFirstBytes)
{
  for (const auto& [content, kind] : {std::pair("BM..", 1),
                                      {"\xFF\xD8\xFF\xE0", 1},
                                      {"%!PS-Adobe", 2},
                                      {"IN;SP1;", 2},
                                      {"<?xml version='1.0'?><svg/>", 2},
                                      {"<html/>", 0},
                                      {"picture.png", 0}})
    EXPECT_EQ(ZolImage::IsValidFile(Write(content)), kind) << content;
}

TEST_F(ImageTest, AVectorPictureIsAsLargeAsItSays)
{
  // An inch is 25.4 mm or 96 units, so a viewBox of 96 by 48 gives 25.4 by 12.7. Percentages and
  // negative sizes tell no length, and 100 is expected instead.
  for (const auto& [attributes, width, height] : {std::tuple("width='20mm' height='1in'", 20.0f, 25.4f),
                                                  {"viewBox='0 0 96 48'", 25.4f, 12.7f},
                                                  {"width='100%' height='-3'", 100.0f, 100.0f}}) {
    const auto image =
        ZolTake(ZolVectorImage::CreateFromFile(Write(std::string("<svg ") + attributes + "/>")));
    ASSERT_TRUE(image);
    float w = 0, h = 0;
    image->GetInitialWidthAndHeight(w, h);
    EXPECT_FLOAT_EQ(w, width) << attributes;
    EXPECT_FLOAT_EQ(h, height) << attributes;
  }
}

TEST_F(ImageTest, WhatPrintersAndProgrammersAddDoesNotMatter)
{
  // HPGL units are 1/40 mm, so 800 by 400 gives 20 by 10. The PostScript files scale to
  // millimetres themselves; in the last, stopped catches the error of the unknown name.
  for (const auto& [format, content] :
       {std::pair("HPGL2",
                  "\x1B%-12345X@PJL ENTER LANGUAGE=HPGL2\nIN;SP1;PU0,0;PD800,400;\x1B%-12345X@PJL EOJ"),
        {"HPGL2", "IN;SP1;PU0,0;PD;AT400,200.0001,800,400;"},  // an arc that is hardly bent
        {"PS", "%!PS\n72 25.4 div dup scale\n/a { 0 0 moveto 20 10 lineto % a line\n} def a stroke showpage"},
        {"PS",
         "%!PS\n{ (unknown) cvx exec } stopped pop\n72 25.4 div dup scale 0 0 moveto 20 10 lineto stroke"}}) {
    float width = 0, height = 0;
    ZolPrintFileImage(Write(content).ToUtf8().c_str(), format).GetSize(width, height);
    EXPECT_FLOAT_EQ(width, 20) << content;
    EXPECT_FLOAT_EQ(height, 10) << content;
  }
}

}  // namespace
