#pragma once
// What stands above instances of templates while the user routes their links: an overlay that tells by its colour how many
// links have found their targets, and whether the user has selected the text or cell.

#include "Zol2DBoxManipulatableAdapter.h"
#include "ZolList.h"
#include "ZolPathElement.h"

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

  unsigned char isSelected = 0;
  int linkStatus = 0;  // that of ZolQelTextTemplateToolbox::IsAllLinksResolved

private:
  ZolVar<ZolPathElement> _path;
};

/** Stands for a table, with an overlay over each cell that has link templates. */
class ZolQelTableInstantiationManipProxy : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTableInstantiationManipProxy);

public:
  explicit ZolQelTableInstantiationManipProxy(ZolPathElement* table = nullptr) : _path(table) {}
  ZolPathElement* GetTablePath() const { return _path; }

  /** Each a ZolQelLinkTemplateCellObject. */
  HRESULT GetCellObjects(ZolListValZolBaseUnknown_var& cells) const { return cells = _cells, S_OK; }
  /** Refuses an empty list. */
  HRESULT SetCellObjects(const ZolListValZolBaseUnknown_var& cells);

private:
  ZolVar<ZolPathElement> _path;
  ZolListValZolBaseUnknown_var _cells;
};
