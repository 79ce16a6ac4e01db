#pragma once
#include "ZolStateCommand.h"

class ZolDrwPLMChooserDialog;

/** Base of the commands that insert a picture from a file that the user chooses. */
class ZolQelInsertPictureAdapter : public ZolStateCommand {
  ZOL_CATALOG(ZolQelInsertPictureAdapter, ZolStateCommand);

public:
  ZolQelInsertPictureAdapter(const ZolString& name, ZolCommandMode mode);
  ~ZolQelInsertPictureAdapter() override;

protected:
  /** Shown. Without a main window there is none. */
  HRESULT CreatePictureFileChooser();
  /** After the chooser's OK: reads the file. The command ends when there is no picture in it, which the user is told. */
  unsigned char Action_ValidatePicture(void*);
  /** With the image that was read. */
  virtual HRESULT Virtual_OnPictureValidated() = 0;
  /** In millimetres; false for something that is no image. */
  static bool GetImageSize(ZolBaseUnknown* image, double& width, double& height);

  std::unique_ptr<ZolDrwPLMChooserDialog> _chooser;
  ZolBaseUnknown_var _image;  // a ZolPixelImage or ZolVectorImage

private:
  HRESULT ReadPicture();
};
