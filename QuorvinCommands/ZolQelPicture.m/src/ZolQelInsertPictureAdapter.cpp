/*
 * Lets the user choose a picture file and loads it into _image, as the base of a command that
 * inserts it. CreatePictureFileChooser shows the dialog; once a file is chosen,
 * Action_ValidatePicture has ReadPicture load and measure it. The derived command has the last
 * word through Virtual_OnPictureValidated. Any failure clears _image and ends the command.
 */
#include "ZolQelInsertPictureAdapter.h"

#include "ZolApplicationFrame.h"
#include "ZolDlgNotify.h"
#include "ZolDrwPLMChooserDialog.h"
#include "ZolImage.h"
#include "ZolMsgCatalog.h"
#include "ZolQozTolerances.h"

constexpr char Catalog[] = "ZolQelInsertPictureAdapter";

/** What the user can choose from, by the messages that name it. */
static constexpr struct {
  // The label is a key into the message catalog and not the text shown; the filter lists its
  // patterns separated by semicolons.
  const char *label, *filter;
} Kinds[] = {
    {"AllFiles", "*.*"},
    {"AllPictures",
     "*.bmp;*.bmz;*.dib;*.jpg;*.jpeg;*.jfif;*.jpe;*.png;*.rle;*.tif;*.tiff;*.cgm;*.gl;*.gl2;*.hpgl;*.ps;*."
     "svg"},
    {"AllBitmap", "*.bmp;*.bmz;*.dib;*.jpg;*.jpeg;*.jfif;*.jpe;*.png;*.rle;*.tif;*.tiff"},
    {"AllVector", "*.cgm;*.gl;*.gl2;*.hpgl;*.ps;*.svg"},
    {"bmp", "*.bmp;*.bmz;*.dib;*.rle"},
    {"jpg", "*.jpg;*.jpeg;*.jfif;*.jpe"},
    {"png", "*.png"},
    {"tif", "*.tif;*.tiff"},
    {"cgm", "*.cgm"},
    {"hpgl", "*.gl;*.hpgl;*.gl2"},
    {"ps", "*.ps"},
    {"svg", "*.svg"},
};

static ZolDialog* GetMainWindow()
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZolDialog* const window = frame ? frame->GetMainWindow() : nullptr;
  ZOL_CHECK_PTR(window);
  return window;
}

ZolQelInsertPictureAdapter::ZolQelInsertPictureAdapter(const ZolString& name, ZolCommandMode mode)
    : ZolStateCommand(name, 0, mode)
{}
ZolQelInsertPictureAdapter::~ZolQelInsertPictureAdapter() = default;

HRESULT ZolQelInsertPictureAdapter::CreatePictureFileChooser()
{
  ZolDialog* const mainWindow = GetMainWindow();
  if (!mainWindow) return E_UNEXPECTED;
  ZolListValZolUnicodeString labels, filters;
  // Labels and filters are matched by position, so both lists are filled in the same pass.
  for (const auto& [label, filter] : Kinds) {
    labels.Append(ZolMsgCatalog::BuildMessage("ZolDrwDataObject", label));
    filters.Append(filter);
  }
  _chooser = std::make_unique<ZolDrwPLMChooserDialog>();
  _chooser->Initialize(mainWindow, this, "ZolDrwImportPictureWnd",
                       ZolMsgCatalog::BuildMessage(Catalog, "WINDOW"), labels, filters, true, 1);
  return _chooser->SetVisibility(ZolDlgShow);
}

// A pixel image is measured as its count of pixels times the size of one: 200 columns of 0.25 give
// a width of 50. A vector image reports its size itself. On false, width and height are left as
// they were.
bool ZolQelInsertPictureAdapter::GetImageSize(ZolBaseUnknown* image, double& width, double& height)
{
  float x = 0, y = 0;
  if (const auto* const pixels = ZolSysDynamicCast<ZolPixelImage>(image)) {
    int columns = 0, rows = 0;
    pixels->GetSize(columns, rows);
    pixels->GetPixelSize(x, y);
    x *= static_cast<float>(columns);
    y *= static_cast<float>(rows);
  } else {
    const auto* const vectors = ZolSysDynamicCast<ZolVectorImage>(image);
    if (!vectors || FAILED(vectors->GetSize(x, y))) return false;
  }
  width = x;
  height = y;
  return true;
}

// A failure leaves _image null, so the condition that leads on to placing cannot hold while the
// delayed destruction is pending.
unsigned char ZolQelInsertPictureAdapter::Action_ValidatePicture(void*)
{
  if (SUCCEEDED(ReadPicture())) return true;
  // Its chooser is hidden: the user could do nothing more with it.
  _image = nullptr;
  RequestDelayedDestruction();
  return false;
}

HRESULT ZolQelInsertPictureAdapter::ReadPicture()
{
  ZOL_CHECK_PTR(_chooser, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(_chooser->SetVisibility(ZolDlgHide)), return E_UNEXPECTED);
  ZolUnicodeString path;
  ZOL_CHECK_TRUE(SUCCEEDED(_chooser->GetPathFromSelection(path)) && !path.IsEmpty(), return E_UNEXPECTED);
  // An image still held from an earlier choice is refused here, so _image has to be cleared before
  // each new choice.
  ZOL_CHECK_TRUE(!_image, return E_UNEXPECTED);

  enum { Pixels = 1, Vectors = 2 };
  // Any other result leaves _image null, which ends in the message below, as does a file that
  // cannot be loaded.
  switch (ZolImage::IsValidFile(path)) {
    case Pixels: _image = ZolTake(ZolPixelImage::CreateFromFile(path, 1)); break;
    case Vectors: _image = ZolTake(ZolVectorImage::CreateFromFile(path)); break;
  }
  const double least = ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison);
  double width = 0, height = 0;
  // The smaller side decides: an image of 50 by 0 is refused although its width is fine.
  if (_image && GetImageSize(_image, width, height) && std::min(width, height) >= least) {
    // A refusal by the derived command returns without the message, which is kept for files that
    // cannot be used.
    ZOL_CHECK_TRUE(SUCCEEDED(Virtual_OnPictureValidated()), return E_UNEXPECTED);
    return S_OK;
  }
  if (ZolDialog* const mainWindow = GetMainWindow()) {
    auto* const box = new ZolDlgNotify(mainWindow, "FileValidationErrorWndow", 0x10100000);
    box->DisplayBlocked(ZolMsgCatalog::BuildMessage(Catalog, "FileValidationFailedMsg"),
                        ZolMsgCatalog::BuildMessage(Catalog, "FileValidationFailedTitle"));
    box->RequestDelayedDestruction();
  }
  return E_FAIL;
}
