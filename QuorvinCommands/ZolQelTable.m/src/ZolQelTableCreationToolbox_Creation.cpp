#include "ZolDftVisPropertiesToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithStyle.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTable.h"
#include "ZolIVisProperties.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableLightModel.h"
#include "ZolQozCoordConverter.h"

/** What the user has chosen there for new annotations. */
static void ApplyToolbar(const ZolIDrwPropTBManager_var& toolbar, const ZolIDrwTable_var& table)
{
  if (!toolbar->IsActive()) return;
  toolbar->ApplyGraphicProperties(table, ZolVisLines, ZolVisAll, 0);
  toolbar->ApplyTextProperties(table, 1, 0);
}

ZolMathAxis2D ZolQelTableCreationToolbox::GetAxes(const ZolPathElement& view, const ZolMathPoint2D& position,
                                                  int orientationReference, double angle)
{
  const ZolQozCoordConverter converter(&view);
  ZolMathPoint2D origin = position;
  converter.LeafToTop(origin);
  ZolMathVector2D right(1, 0), up(0, 1);
  const ZolMathTransformation2D turn(angle * ZolDegreeToRadian, origin, ZolMathTransformation2D::Rotation);
  for (ZolMathVector2D* const direction : {&right, &up}) {
    if (orientationReference == 1) converter.LeafToTop(*direction);
    *direction = turn * *direction;
  }
  return {origin, right, up};
}

HRESULT ZolQelTableCreationToolbox::CreateLightModel(ZolFrmEditor* editor, const ZolPathElement& path,
                                                     const ZolMathPoint2D& position, int rows, int columns,
                                                     ZolDrwAnchorPoint anchor, int orientationReference,
                                                     ZolIDrwTable_var& table)
{
  table = nullptr;
  const ZolIDrwPropTBManager_var toolbar = editor;
  ZOL_CHECK_HANDLER(toolbar, return E_UNEXPECTED);
  const ZolIDftStyle_var style = GetTableStyle();
  if (!style) return E_UNEXPECTED;
  const auto model = ZolTake(new ZolQelTableLightModel);
  model->SetPositionPoint(position);
  model->SetCreationFactoryPath(path);
  model->SetOrientationReference(orientationReference);
  const ZolIDrwTable_var made = model;
  // The style says how many lines each band takes.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolIDftElementWithStyle_var(made)->ApplyStyle(style, 0, 0)) &&
                     SUCCEEDED(made->SetNumberOfRows(rows)) && SUCCEEDED(made->SetNumberOfColumns(columns)),
                 return E_UNEXPECTED);
  ApplyToolbar(toolbar, made);
  made->SetAnchorPoint(anchor);
  ZolDftVisPropertiesToolbox::SetPickMode(made, 0, 1);
  toolbar->SetWorkMode(ZolDrwTbEdition);
  toolbar->SetEditionFlag(1);
  toolbar->SetCurrentElement(made, 1);
  table = made;
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::CreateTable(ZolFrmEditor* editor, const ZolPathElement& path,
                                                const ZolMathPoint2D& position, int rows, int columns,
                                                double rowHeight, double columnWidth, ZolIDrwTable_var& table)
{
  table = nullptr;
  const ZolIAnnBaseFactory_var factory = path.FindElement(ZolIAnnBaseFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);
  const ZolIDrwPropTBManager_var toolbar = editor;
  ZOL_CHECK_HANDLER(toolbar, return E_UNEXPECTED);
  const ZolIDftStyle_var style = GetTableStyle();
  if (!style) return E_UNEXPECTED;
  ZolIDrwTable_var made;
  ZOL_CHECK_TRUE(
      SUCCEEDED(factory->CreateTable(position, rows, columns, rowHeight, columnWidth, made)) && made,
      return E_UNEXPECTED);
  ZolIDftElementWithStyle_var(made)->ApplyStyle(style, 0, 1);
  ApplyToolbar(toolbar, made);
  table = made;
  return S_OK;
}
