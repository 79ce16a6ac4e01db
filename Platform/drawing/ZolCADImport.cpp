// Drawings would import files of other drafting systems here; no such system is known to this application.

#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDialog.h"
#include "ZolIDrwImport2DCADFile.h"
#include "ZolMsgCatalog.h"

namespace {

class ZolCADImport : public ZolIDrwImport2DCADFile {
  ZOL_CLASS(ZolCADImport);

public:
  HRESULT GetFormats(ZolListValZolUnicodeString& labels, ZolListValZolString& filters) override
  {
    labels.Append("2D CAD (*.cad2d)");
    filters.Append("*.cad2d");
    return S_OK;
  }
  /** Tells the user why not. */
  HRESULT CanImport(const ZolUnicodeString& path) override
  {
    constexpr std::uint64_t Error = 0x10100000;
    const auto getText = [&path](const char* key) {
      return ZolMsgCatalog::BuildMessage("ZolImportPanel", key, &path, 1);
    };
    if (ZolDialog* const box = ZolDfuCreateProblemMsgBox("ImportFailed", getText("UnknownFormat"), Error))
      box->SetTitle(getText("WINDOW"));
    return S_FALSE;
  }
  HRESULT Import(const ZolUnicodeString& path) override { return CanImport(path); }
};
ZOL_REGISTER(ZolCADImport, CodeExtension, ZolIDrwImport2DCADFile, "ZolDrawingObject");

}  // namespace

ZOL_BOA(ZolIDrwImport2DCADFile, ZolCADImport);
