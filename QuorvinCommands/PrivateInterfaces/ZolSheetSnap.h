#pragma once
#include <optional>

#include "ZolQelSnapToolbox.h"

class ZolFrmEditor;

/** Where the grid of the view in which the user works takes a point of the sheet. Without a setting, as that view wants it;
 * the last argument is 1 while Shift is held. */
ZolMathPoint2D ZolSnapOnSheet(ZolFrmEditor* editor, ZolMathPoint2D point,
                              std::optional<ZolQelSnapToolbox::SnapSetting> setting, unsigned char invert);
