#pragma once
#include "ZolForward.h"

class ZolCommand;
class ZolDialog;

enum CursorName : int {
  CursorOK,
  CursorCross,
  CursorPicker,
  CursorControl,
  CursorMove,
  CursorMoveWithMouse,
  CursorHorizontalResize,
  CursorVerticalResize,
  CursorDiagonalResize1,
  CursorDiagonalResize2,
  CursorHorizontalResize2,
  CursorVerticalResize2,
  CursorHorizontalArrow,
  CursorCircularArrow,
  CursorCircularArrows,
  CursorCropBL,
  CursorCropBR,
  CursorCropTL,
  CursorCropTR,
  CursorCropLC,
  CursorCropRC,
  CursorCropBC,
  CursorCropTC,
};

/** Cursors by name. */
class ZolQelCursorDefinition {
public:
  /** A new identifier, freed with ZolDialog::FreeCursor. */
  static unsigned int DefineCursor(CursorName cursor);
  /** Shows it in the viewer's black box at once. */
  static void UseCursor(ZolDialog* blackBox, CursorName cursor);
  /** Shown while the command is active. */
  static void SetDefaultCursor(ZolCommand* command, CursorName cursor);

private:
  friend class ZolNeighboursDriver;
  /** One identifier a name, for cursors that nobody frees. */
  static unsigned int GetShared(CursorName cursor);
  static void ForgetShared();
};
