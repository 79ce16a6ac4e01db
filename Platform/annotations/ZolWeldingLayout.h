#pragma once
#include "ZolIDftWelding.h"
#include "ZolUnicodeString.h"

class ZolWeldingObject;

/** Where the parts of a welding symbol stand, in millimetres of the sheet: from the left end of its box, and outwards from the
 * reference line, which lies in the middle of its height. */
struct ZolWeldingLayout {
  explicit ZolWeldingLayout(ZolWeldingObject& welding, bool isLedFromRight = false);

  /** A weld: its symbols one on the other, with its size in front of them and its length behind. */
  struct Row {
    ZolUnicodeString size, length;
    int elementary = 0, supplementary = 0, finishing = 0;  // codes
    double base = 0, finishingBase = 0;
  };
  struct Side {
    Row rows[2];  // the second one farther out
    ZolUnicodeString text, staggered, plug;
    double top = 0;     // of the rows: there follows its text
    double height = 0;  // with that
  };
  Side above, below;
  /** Line by line, behind the tail. */
  std::vector<ZolUnicodeString> process;
  bool hasTail = false, isStaggered = false, isFieldWeld = false;
  int identificationLine = 0;  // 1 above, -1 below the reference line, 0 none

  struct Column {
    double left = 0, width = 0;
    double GetMiddle() const { return left + width / 2; }
  };
  /** Where the leader arrives: there is room for the circle and the flag. */
  Column junction;
  Column size, symbol, length, stagger, pitch, tail;
  double lineStart = 0, lineEnd = 0;  // of the reference line
  double width = 0, height = 0;       // height: of the higher side

  // In parts of the height of a character.
  static constexpr double SymbolHeight = 1.6, SurfaceHeight = 0.5, SecondLine = 0.7, Gap = 0.25,
                          LineDistance = 1.3, FlagHeight = 2.2;

private:
  void Read(ZolWeldingObject& welding);
  void StackRows(double character);
  void PutColumns(double character, bool isLedFromRight);
  static void Stack(Side& side, double base, double character);
};
