#include "ZolQozCoordConverterBrokenView.h"

ZolQozCoordConverterBrokenView::ZolQozCoordConverterBrokenView(
    const ZolPathElement& path, const ZolMathTransformation2D* breakTransformation)
{
  if (breakTransformation)
    ApplyBreak(path, breakTransformation);
  else
    ModifyBasePath(&path);
}

void ZolQozCoordConverterBrokenView::ApplyBreak(const ZolPathElement& path,
                                                const ZolMathTransformation2D* breakTransformation)
{
  ModifyBasePath(&path);
  ZOL_ENSURE_PTR(breakTransformation);
  const ZolMathTransformation2D& moved = *breakTransformation;
  ZolMathTransformation2D back;
  ZOL_ENSURE_TRUE(!moved.Inverse(back));

  _display = Zol3x3Matrix(moved) * _display;  // this class applies its left side first
  _leafToTop = _leafToTop * moved;
  _topToLeaf = back * _topToLeaf;
  _inSpace = PutInSpace(back) * _inSpace * PutInSpace(moved);
}
