/*
 * Gives the command tests a fixture and two shared points to click.
 */
#pragma once
#include "DrawingTest.h"
#include "TestCommand.h"

class CommandBlocks : public DrawingTest {};

inline const ZolMathPoint2D OnLine(120, 50), InFreeSpace(120, 90);
