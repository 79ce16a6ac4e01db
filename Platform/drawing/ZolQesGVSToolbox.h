#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrawing);

/** The named styles of generated views: a drawing has its own, and others lie in files. */
class ZolQesGVSToolbox {
public:
  static HRESULT GetEmbeddedGVS(const ZolIDrawing_var& drawing, ZolListValZolUnicodeString& names);
  /** Those of the embedded ones that no view has. */
  static HRESULT GetUnusedEmbeddedGVS(const ZolIDrawing_var& drawing, ZolListValZolUnicodeString& names);
  static HRESULT GetXMLGVS(ZolListValZolUnicodeString& names);

  /** Embedded styles become what the files of their names say. Names without one of both stay as they are. */
  static HRESULT UpdateGVS(const ZolIDrawing_var& drawing, const ZolListValZolUnicodeString& names);
  /** Their views have no style then. */
  static HRESULT DeleteGVS(const ZolIDrawing_var& drawing, const ZolListValZolUnicodeString& names);
  /** Deletes the unused ones. */
  static HRESULT CleanUpGVS(const ZolIDrawing_var& drawing);
};
