/*
 * Sets up the two detail sheets that the tests of labels share, and gives them their means to act
 * and look. AddLabel, PickBolt, GoTo and Answer do what a test or its user does; Read turns all
 * labels of the sheet into one string, so that a test can compare content, place and leaders at
 * once. The other methods tell what state the drawing and the question are in.
 */
#include "LabelsTest.h"

#include <sstream>

#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

// The sheet is declared before the bolt and so exists when the bolt is added to it.
LabelsTest::LabelsTest()
    : parts(ZolDrawingDriver::AddSheet(drawing, "Parts", 1)), bolt(ZolDrawingDriver::AddDetail(parts, "Bolt"))
{
  ZolIAnnBaseFactory_var(bolt)->CreateText(0, 0, "M8");
  // PickBolt clicks the middle of this line, (10, -10); whoever moves one has to move the other.
  AddLine(bolt, {0, -10}, {20, -10});
  // Added last, so it is the current sheet when a test begins.
  labels = ZolDrawingDriver::AddSheet(drawing, "Labels", 1);
  ZolBaseUnknown_var own;
  labels->GetMainView(own);
  labelView = own;
}

ZolBaseUnknown_var LabelsTest::AddLabel(const ZolMathPoint2D& at, ZolBaseUnknown* content, const char* legend)
{
  ZolBaseUnknown_var label;
  // A null content makes an empty label, which Read shows without a text, as "(0, 0)".
  ZolIAnnBaseFactory_var(labelView)->Create2DSymbol(content, at, label);
  ZolIAnnLegendTableItem_var(label)->SetLegend(legend);
  return label;
}

static std::string ReadContent(const ZolBaseUnknown_var& label)
{
  ZolListValZolBaseUnknown_var members;
  ZolIAnnAnnotationSet_var(label)->GetAnnotations(members);
  std::string content;
  // The texts are joined in their order, and another kind of annotation shows as "?". The bolt's
  // line is not among the annotations: its label reads "M8".
  for (const ZolBaseUnknown_var& member : members)
    content += ZolIDrwText_var(member) ? ZolIDrwText_var(member)->GetString().ToUtf8() : "?";
  return content;
}

std::string LabelsTest::Read() const
{
  std::ostringstream all;
  const auto add = [&all](const ZolMathPoint2D& point) {
    // Rounded to whole units, so 29.9999 still reads as 30.
    all << "(" << std::lround(point.GetX()) << ", " << std::lround(point.GetY()) << ")";
  };
  ZolListValZolBaseUnknown_var annotations;
  ZolIAnnAnnotationSet_var(labelView)->GetAnnotations(annotations);
  for (const ZolBaseUnknown_var& label : annotations) {
    ZolUnicodeString legend;
    ZolIAnnLegendTableItem_var(label)->GetLegend(legend);
    ZolMathPoint2D position;
    ZolIDftAnnotation_var(label)->GetPosition(position);
    // Nothing has been written before the first label, so only the later ones get a space in
    // front; the colon appears only after a legend.
    all << (all.tellp() ? " " : "") << legend.ToUtf8() << (legend.IsEmpty() ? "" : ":") << ReadContent(label);
    add(position);
    const ZolIDftElementWithLeader_var carrier = label;
    // Leaders count from 1, and so do their points; the first point is the end away from the
    // label.
    for (int i = 1; i <= carrier->GetNumberOfLeaders(); ++i) {
      ZolIDrwLeader_var leader;
      carrier->GetLeader(i, leader);
      ZolMathPoint2D end;
      leader->GetPoint(1, end);
      all << ">";
      add(end);
    }
  }
  return all.str();
}

// The reference outlives the component and turns null when that is deleted.
bool LabelsTest::HasBolt() const { return !bolt->IsNull(); }

void LabelsTest::PickBolt() const { ZolViewerDriver::Click(ZolMathPoint2D(10, -10)); }

bool LabelsTest::GoTo(const ZolISheet_var& sheet) const
{
  // False also if the pick works but the sheet does not become active, as when the command refuses
  // it.
  return ZolEngine::PickInTree(MakePath({drawing, sheet}), 2) && sheet->IsActiveSheet();
}

bool LabelsTest::IsMultiSheetModeOn() const
{
  bool isOn = false;
  ZolIDftMultiSheetMode_var(drawing)->GetMultiSheetMode(isOn);
  return isOn;
}

ZolVidFraMessageBox* LabelsTest::GetQuestion()
{
  // Only visible windows are searched, so a hidden box counts as not asked.
  for (ZolVidFraWindow* const window : ZolVidDriver::GetVisibleWindows())
    if (window->GetName() == ZolString("ContentDeletionMsgBox"))
      return dynamic_cast<ZolVidFraMessageBox*>(window);
  return nullptr;
}

bool LabelsTest::Answer(int button) { return ZolVidDriver::PressStandardButton(GetQuestion(), button); }
