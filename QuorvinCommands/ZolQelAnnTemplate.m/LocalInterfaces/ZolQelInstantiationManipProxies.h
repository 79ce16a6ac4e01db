#pragma once
// What stands above instances of templates while the user routes their links: an overlay that tells by its colour how many
// links have found their targets, and whether the user has selected the text or cell.

#include "Zol2DBoxManipulatableAdapter.h"
#include "ZolPathElement.h"

class ZolGraphicAttributeSet;

/** `linkStatus` is that of ZolQelTextTemplateToolbox::IsAllLinksResolved. */
ZolGraphicAttributeSet ZolGetLinkOverlayAttributes(bool isSelected, int linkStatus);

/** Stands for a text; a click on its box selects it, or no longer. */
class ZolQelAnnotInstantiationManipProxy : public Zol2DBoxManipulatableAdapter {
  ZOL_CLASS(ZolQelAnnotInstantiationManipProxy);

public:
  explicit ZolQelAnnotInstantiationManipProxy(ZolPathElement* text = nullptr) : _path(text) {}
  ZolPathElement* GetTemplatePath() const { return _path; }

  HRESULT GetBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  void OnActivate() override;

  /** Bottom left, bottom right, top left and top right, in the coordinates of what holds the text. */
  HRESULT GetCorners(ZolMathPoint2D (&corners)[4]) const;

  bool isSelected = false;
  int linkStatus = 0;

private:
  ZolVar<ZolPathElement> _path;
};
