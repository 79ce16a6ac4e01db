// What the user does with an existing picture.

#include "ZolDrwPictureEditCmd.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwImageBase.h"
#include "ZolIDrwTable.h"
#include "ZolIDuiGroupItemManipulatable.h"
#include "ZolIEditMovePanel.h"
#include "ZolIHlrView.h"
#include "ZolISpecObject.h"
#include "ZolQelEditAdapter.h"
#include "ZolQelEditMove2DAdapter.h"
#include "ZolQelPictureModifyCmd.h"

/** Those of generated views belong to the part. */
static bool IsGenerated(const ZolISpecObject_var& picture)
{
  // Only the direct father is asked, not the ancestors above it. ZolTake takes over the reference
  // returned by GetFather.
  const ZolBaseUnknown_var father = ZolTake(picture->GetFather());
  return ZolIHlrView_var(father) != nullptr;
}

// ---- the double-click

class ZolDrwPictureEdit : public ZolQelEditAdapter {
  // Gives the edit command for a picture, or null when its father is a generated view.
  ZOL_CLASS(ZolDrwPictureEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement*) override
  {
    const ZolISpecObject_var picture = GetImpl();
    ZOL_CHECK_HANDLER(picture, return nullptr);
    return IsGenerated(picture) ? nullptr : new ZolDrwPictureEditCmd(picture);
  }
};
ZOL_REGISTER(ZolDrwPictureEdit, DataExtension, ZolIEdit, "DrwPicture");
ZOL_BOA(ZolIEdit, ZolDrwPictureEdit);

// ---- selected

class ZolEDrwPictureEditMove2D : public ZolQelEditMove2DAdapter {
  // Serves both DrwPicture and DrwOleSite, which share these handles through the one registration
  // below.
  ZOL_CLASS(ZolEDrwPictureEditMove2D);

public:
  ZolBaseUnknown* GetMovePanel() { return nullptr; }

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override
  {
    const ZolISpecObject_var picture = GetImpl();
    ZOL_CHECK_HANDLER(picture, return nullptr);
    // The father decides whether the picture is generated, but for a table the whole path is
    // searched, so a table need not be the direct father to prevent the handles.
    if (IsGenerated(picture) || path->FindElement(ZolIDrwTable::ClassId())) return nullptr;
    return new ZolQelPictureModifyCmd(path, GetImpl(), ZolQelPictureProxy::Resize);
  }
  // No separate command is needed for turning, since the handles of ZolQelPictureModifyCmd do that
  // too.
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
};
ZOL_REGISTER(ZolEDrwPictureEditMove2D, CodeExtension, ZolIEditMove2D, "DrwPicture", "DrwOleSite");
ZOL_BOA(ZolIEditMove2D, ZolEDrwPictureEditMove2D);
ZOL_TIE(ZolIEditMovePanel, ZolEDrwPictureEditMove2D);

// ---- as a member of a group

class ZolEDrwPictureDuiGroupItemManipulatable : public ZolDuiGroupItemManipulatableAdapter {
  ZOL_CLASS(ZolEDrwPictureDuiGroupItemManipulatable);

public:
  // Appends the four corners in the order in which GetCorners fills them. The list is not emptied
  // first, so whatever it already holds stays in front.
  HRESULT GetItemOutline(ZolPathElement*, ZolListValZolMathPoint2D& corners) override
  {
    const ZolIQozPicture_var picture = GetImpl();
    ZOL_CHECK_HANDLER(picture, return E_UNEXPECTED);
    ZolMathPoint2D outline[4];
    picture->GetCorners(outline[0], outline[1], outline[2], outline[3]);
    for (const ZolMathPoint2D& corner : outline) corners.Append(corner);
    return S_OK;
  }
  ZolRep* GetItemRep(unsigned char& ownRep) override
  {
    // Set before the check, so the caller reads a defined value even when null is returned. The
    // representation is the one the picture's own visualization gives, not one built for the
    // group.
    ownRep = 0;
    const ZolI2DGeoVisu_var visu = GetImpl();
    ZOL_CHECK_HANDLER(visu, return nullptr);
    return visu->GiveRep();
  }
  ZolManipulatorAgent* CreateItemManipulator(ZolPathElement* path, const ZolIQelHandleObservable_var&,
                                             unsigned char) override
  {
    // A group member gets the same handles, in the same Resize mode, as a picture selected by
    // itself.
    return new ZolQelPictureModifyCmd(path, GetImpl(), ZolQelPictureProxy::Resize);
  }
};
ZOL_REGISTER(ZolEDrwPictureDuiGroupItemManipulatable, CodeExtension, ZolIDuiGroupItemManipulatable,
             "DrwPicture");
ZOL_BOA(ZolIDuiGroupItemManipulatable, ZolEDrwPictureDuiGroupItemManipulatable);
