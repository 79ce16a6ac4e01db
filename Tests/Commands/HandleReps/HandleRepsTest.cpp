/*
 * Turns what a representation draws into lines of text that tests can compare. Look adds the rep
 * to the viewer, describes the records and takes it out again; Draw does the same and then
 * destroys the rep.
 */
#include "HandleRepsTest.h"

#include <cstdio>
#include <sstream>

#include "ZolViewpoint.h"

static std::string DescribeOne(const ZolDrawRecord& record)
{
  // Indexed by the value of the record's kind, so the order must match ZolRecordKind.
  static constexpr const char* Kinds[] = {"line", "polygon", "gradient", "circle",
                                          "text", "symbol",  "image",    "pattern"};
  std::ostringstream out;
  // Eight hexadecimal digits and the closing zero.
  char color[9];
  std::snprintf(color, sizeof color, "%08X", record.rgba);
  out << Kinds[static_cast<int>(record.kind)] << " " << record.fillMode << " " << color;
  // Rounds to three decimals; adding 0.0 turns a negative zero into 0, so that "-0" does not spoil
  // a comparison.
  const auto number = [&out](double value) { out << std::round(value * 1000) / 1000 + 0.0; };
  const auto point = [&](const ZolMathPoint2D& p) {
    out << " ";
    number(p.GetX());
    out << ",";
    number(p.GetY());
  };
  if (record.kind == ZolRecordKind::Arc) {
    point(record.position);
    out << " r ";
    number(record.size);
    return out.str();
  }
  for (const auto& contour : record.contours) {
    // Compared by address, so that the bar stands between contours and not before the first.
    if (&contour != &record.contours.front()) out << " |";
    for (const ZolMathPoint2D& corner : contour) point(corner);
  }
  return out.str();
}

Lines HandleRepsTest::Describe(const std::vector<ZolDrawRecord>& records)
{
  Lines lines;
  for (const ZolDrawRecord& record : records) lines.push_back(DescribeOne(record));
  return lines;
}

Lines HandleRepsTest::Look(Zol2DRep* rep, double pixelsPerUnit)
{
  ZolViewerDriver::SetZoom(pixelsPerUnit);
  viewer->GetMainViewpoint()->AddRep(rep);
  const Lines lines = Describe(ZolViewerDriver::Records());
  viewer->GetMainViewpoint()->RemoveRep(rep);
  return lines;
}

Lines HandleRepsTest::Draw(Zol2DRep* rep, double pixelsPerUnit)
{
  const Lines lines = Look(rep, pixelsPerUnit);
  rep->Destroy();
  return lines;
}

void HandleRepsTest::ShowInSpace()
{
  inSpace = ZolTake(new ZolViewer(nullptr, "Viewer", 0, 800, 600, new Zol2DViewpoint));
  // inSpace owns the new viewer, while viewer and the current viewer merely point to it; both are
  // switched together.
  ZolViewer::SetCurrentViewer(viewer = inSpace);
}
