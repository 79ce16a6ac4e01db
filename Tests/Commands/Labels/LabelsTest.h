#pragma once
#include "ViewTest.h"
#include "ZolVidFraMessageBox.h"

/** Two detail sheets: one of parts, with the component "Bolt" that reads "M8", and one of labels, which is current. */
class LabelsTest : public ViewTest {
protected:
  LabelsTest();

  /** On the sheet of labels. */
  ZolBaseUnknown_var AddLabel(const ZolMathPoint2D& at, ZolBaseUnknown* content, const char* legend = "");
  /** All on that sheet, in their order: "Legend:M8(10, 20)", and with a leader ">(0, 0)". */
  std::string Read() const;
  bool HasBolt() const;
  /** On its sheet, which must be current. */
  void PickBolt() const;
  /** In the tree, by a double-click. */
  bool GoTo(const ZolISheet_var& sheet) const;
  bool IsMultiSheetModeOn() const;
  /** The question about the component, or null while it is not asked. */
  static ZolVidFraMessageBox* GetQuestion();
  static bool Answer(int button);

  ZolISheet_var parts, labels;
  ZolIView_var bolt, labelView;
};
