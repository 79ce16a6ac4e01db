#pragma once
#include "PLMICLGCatalog.h"
#include "ZolIDrawing.h"

/** Why a drawing cannot become a catalog. */
enum ZolQeiExportCatalogDiag : int {
  ZolQeiCatalogNoDiag = 1,
  ZolQeiCatalogSameName = 2,  // of two detail sheets, or of two details of one sheet
  ZolQeiCatalogNoDetailSheet = 3,
  ZolQeiCatalogNotSaved = 5
};

/** Makes catalogs of the details of a drawing. */
class ZolQeiCatalogToolbox {
public:
  static HRESULT CheckRepresentationForExportingCatalog(const ZolIDrawing_var& drawing,
                                                        ZolQeiExportCatalogDiag& diag);
  /** Then the chapter holds the detail sheets, by their names, and behind each its details: "Parts", "Parts/Bolt". */
  static HRESULT ExportCatalogFromRepresentation(const ZolIDrawing_var& drawing,
                                                 const PLMICLGChapterBase_var& chapter,
                                                 ZolQeiExportCatalogDiag& diag);
};
