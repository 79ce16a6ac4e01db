/*
 * Registers the drag data and its event arguments, and defines the cursor image accessors here,
 * because the header only declares the image class without defining it.
 */
#include "ZolVidDnDData.h"

#include "ZolImage.h"

ZOL_REGISTER(ZolVidDnDData, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolVidDragEventArgs, Implementation, ZolNUVEventArgs, "ZolNull");
ZOL_REGISTER(ZolVidItemsDraggedEventArgs, Implementation, ZolVidDragEventArgs, "ZolNull");

ZolVidDnDData::ZolVidDnDData(const ZolINUVIntrospectable_var& dataBlock) : _dataBlock(dataBlock) {}

void ZolVidDnDData::SetCursorImage(ZolPixelImage* image) { _cursorImage = image; }

ZolPixelImage* ZolVidDnDData::GetCursorImage() const { return _cursorImage; }
