/*
 * Provides the fixture, two sheet points and an edit adapter whose command each test chooses
 * through a static pointer.
 */
#pragma once
#include "DrawingTest.h"
#include "TestCommand.h"
#include "ZolQelEditAdapter.h"

/** What a double-click on a line starts. */
class ZolTestLineEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolTestLineEdit);

public:
  /* Has to be set before a line is edited, as CreateEditCommand calls through it directly. */
  static inline ZolCommand* (*create)(ZolPathElement* path) = nullptr;

protected:
  ZolCommand* CreateEditCommand(ZolPathElement* path) override { return create(path); }
};

class CommandBlocks : public DrawingTest {};

inline const ZolMathPoint2D OnLine(120, 50), InFreeSpace(120, 90);
