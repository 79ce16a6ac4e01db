/*
 * Draws a mark pixel by pixel into a bitmap file, then inserts that file into the title block
 * through the picture command.
 */
#include <cmath>
#include <fstream>

#include "Scenes.h"
#include "User.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolViewerDriver.h"

/** A ball bearing: two rings with eight balls between them. Places are those from its centre, the radius is 1. */
static bool IsInk(double x, double y)
{
  const double radius = std::hypot(x, y), step = ZolPI / 4;
  // The angle is rounded to the nearest multiple of 45 degrees, so one ball is tested instead of
  // eight: for (0, 0.64) it is the one at 90 degrees, at distance 0.
  const double ball = std::round(std::atan2(y, x) / step) * step;
  return (radius > 0.84 && radius < 0.98) || (radius > 0.3 && radius < 0.44) ||
         std::hypot(x - 0.64 * std::cos(ball), y - 0.64 * std::sin(ball)) < 0.15;
}

/** As a bitmap of 11 x 11 mm. */
static void WriteMark(const std::string& file)
{
  constexpr int Side = 128, HeaderSize = 54, PixelsPerMetre = Side * 1000 / 11;
  std::ofstream out(file, std::ios::binary);
  // Lowest byte first, as the format wants; a colour 0x1F3F6F thus goes out as blue, green, red.
  const auto write = [&out](unsigned value, int bytes) {
    for (; bytes > 0; --bytes, value >>= 8) out.put(static_cast<char>(value));
  };
  out << "BM";
  for (const unsigned value : {HeaderSize + 3 * Side * Side, 0, HeaderSize, 40, Side, Side}) write(value, 4);
  write(1, 2);   // colour plane
  write(24, 2);  // bits per pixel
  for (const unsigned value : {0, 3 * Side * Side, PixelsPerMetre, PixelsPerMetre, 0, 0}) write(value, 4);
  // The middle of the pixel, from -0.992 for 0 to 0.992 for 127.
  const auto place = [](int pixel) { return (pixel + 0.5) * 2 / Side - 1; };
  // Rows need a multiple of 4 bytes; 3 * 128 = 384 is one, so no padding is written.
  for (int y = 0; y < Side; ++y)
    for (int x = 0; x < Side; ++x) write(IsInk(place(x), place(y)) ? 0x1F3F6F : 0xFFFFFF, 3);
}

void AddMark(const std::string& file)
{
  // The stream is closed on return, so the command finds a complete file.
  WriteMark(file);
  ZolEngine::Start("ZolQelInsertPictureCmd");
  ZolDlgDriver::ChooseFile(ZolDlgDriver::Windows().back(), file.c_str());
  ZolViewerDriver::Click(ZolMathPoint2D(274, 27));
  ClickInFreeSpace();
  Tell("The maker's mark in the title block, from a file");
}
