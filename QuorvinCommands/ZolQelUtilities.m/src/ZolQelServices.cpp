#include "ZolQelServices.h"

#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolISpecObject.h"

static HRESULT IsDetailSheet(const ZolISpecObject_var& element, unsigned char& isDetail)
{
  const ZolISheet_var sheet = element;
  ZOL_CHECK_HANDLER(sheet, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(sheet->IsDetailSheet(isDetail)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelServices::GetRegularOrDetailSheets(const ZolIDrawing* drawing, unsigned char details,
                                                 ZolListValZolISpecObject_var& sheets)
{
  sheets.RemoveAll();
  ZOL_CHECK_PTR(drawing, return E_UNEXPECTED);
  ZolListValZolISpecObject_var all, wanted;
  const_cast<ZolIDrawing*>(drawing)->GetSheets(all);
  for (const ZolISpecObject_var& sheet : all) {
    unsigned char isDetail = 0;
    if (FAILED(IsDetailSheet(sheet, isDetail))) return E_UNEXPECTED;
    if (!isDetail == !details) wanted.Append(sheet);
  }
  sheets = wanted;
  return S_OK;
}

HRESULT ZolQelServices::GetSheetInfos(const ZolIDrawing* drawing, int& sheetCount, int& detailSheetCount)
{
  sheetCount = detailSheetCount = 0;
  ZOL_CHECK_PTR(drawing, return E_UNEXPECTED);
  ZolListValZolISpecObject_var sheets;
  const_cast<ZolIDrawing*>(drawing)->GetSheets(sheets);
  sheetCount = sheets.Size();
  for (const ZolISpecObject_var& sheet : sheets) {
    unsigned char isDetail = 0;
    if (FAILED(IsDetailSheet(sheet, isDetail))) return E_UNEXPECTED;
    detailSheetCount += isDetail != 0;
  }
  return S_OK;
}
