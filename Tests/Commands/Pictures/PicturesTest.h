#pragma once
#include <cstdio>
#include <fstream>

#include "ViewTest.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFiles.h"
#include "ZolViewerDriver.h"

/** Works in a view of half size whose origin lies at (10, 20) on the sheet. */
class PicturesTest : public ViewTest {
protected:
  PicturesTest()
  {
    SetOption("SnapToPaperGridSetting", 0);
    other = view;
    view = ZolDrawingDriver::AddView(sheet, 1, {10, 20}, 0, 0.5);
  }

  static std::string Write(std::initializer_list<ZolMathPoint2D> points)
  {
    std::string text;
    for (const ZolMathPoint2D& point : points) {
      char place[60];
      std::snprintf(place, sizeof place, "%.5g,%.5g", point.GetX(), point.GetY());
      text += (text.empty() ? "" : " ") + std::string(place);
    }
    return text;
  }
  /** Corner and opposite corner of what is seen of the pictures, on the sheet. */
  static std::string GetSeen()
  {
    std::string seen;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.kind == ZolRecordKind::Image && record.object) {
        ZolMathPoint2D low(-1e9, -1e9), high(1e9, 1e9);
        for (const std::vector<ZolMathPoint2D>& clip : record.clips) {
          low = {std::max(low.GetX(), clip[0].GetX()), std::max(low.GetY(), clip[0].GetY())};
          high = {std::min(high.GetX(), clip[2].GetX()), std::min(high.GetY(), clip[2].GetY())};
        }
        seen += "[" + Write({low, high}) + "]";
      }
    return seen;
  }
};
