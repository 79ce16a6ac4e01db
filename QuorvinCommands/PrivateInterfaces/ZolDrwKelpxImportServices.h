#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIProgressTaskUI);

/** Where the import of 3D exchange files into drawings begins. No such file can be converted. */
class ZolDrwKelpxImportServices {
public:
  virtual ~ZolDrwKelpxImportServices() = default;

  static HRESULT ConvertKelpx2Drawing(const ZolBaseUnknown_var& drawing, const ZolUnicodeString& path);
  /** The panel is not referenced. */
  void SetProgressTask(ZolIProgressTaskUI* progressPanel);

private:
  ZolDrwKelpxImportServices() = default;

  ZolIProgressTaskUI* _progressPanel = nullptr;
  double _progressRange = 0, _progressPosition = 0;
};
