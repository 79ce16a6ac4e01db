/*
 * Builds the rep of a ditto and keeps it up to date. The rep takes the reps of the ditto's own
 * texts as children and adds the leaders, while its base class asks it for the detail to borrow
 * from and for the texts that act as substitutes. The visu extension creates the rep and later
 * answers changes of the ditto.
 */
#include "ZolQeuDittoRep.h"

#include "ZolAnnotationVisu.h"
#include "ZolDittoObject.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolModelEvents.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"
#include "ZolVisManager.h"

class ZolDittoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDittoVisu);

public:
  ZolRep* BuildRep() override
  {
    // Recorded at building time, so that ModifyRep can tell whether the placement has since turned
    // into a mirror image or back.
    _isMirrored = ZolIsMirror(ZolDittoObject::Find(this)->GetPlacement());
    return new ZolQeuDittoRep(ZolDittoObject::Find(this));
  }
  int ModifyRep(const ZolNotification&) override
  {
    ZolDittoObject& ditto = *ZolDittoObject::Find(this);
    if (ZolIsMirror(ditto.GetPlacement()) != _isMirrored)
      for (ZolTextObject* const text : ditto.GetTexts())
        ZolVisManager::GetVisManager()->Refresh(*ZolVisManager::FindVisu(text, ZolI2DGeoVisu::ClassId()),
                                                ZolModify(text));
    ZolDrawFollowersAgain(ditto);
    return 0;
  }

private:
  bool _isMirrored = false;  // as it is drawn: its texts then lie the other way to the sheet
};
ZOL_REGISTER(ZolDittoVisu, DataExtension, ZolI2DGeoVisu, "ZolDittoObject");
ZOL_REGISTER(ZolQeuDittoRep, Implementation, ZolBorrowingRep, "ZolNull");
ZOL_TIE(ZolI2DGeoVisu, ZolDittoVisu);

ZolQeuDittoRep::ZolQeuDittoRep(ZolDittoObject* ditto) : ZolBorrowingRep(ditto->GetPlacement()), _ditto(ditto)
{
  for (ZolTextObject* const text : ditto->GetTexts()) {
    const ZolIVisu_var visu = ZolVisManager::FindVisu(text, ZolI2DGeoVisu::ClassId());
    // A text without a visu or a rep is left out, and GetChildRep then finds nothing for it.
    if (ZolRep* const rep = visu ? visu->GiveRep() : nullptr) AddChild(rep);
  }
  AddLeaders(*ditto);
}

ZolFeatureObject* ZolQeuDittoRep::FindSource() const
{
  // The ditto is looked up anew at each call; when it is not found, there is no source.
  const ZolDittoObject* const ditto = ZolDittoObject::Find(_ditto.Get());
  return ditto ? ditto->GetDetailObject() : nullptr;
}

ZolBorrowingRep::Substitutes ZolQeuDittoRep::GetSubstitutes() const
{
  const ZolDittoObject* const ditto = ZolDittoObject::Find(_ditto.Get());
  return ditto ? ditto->GetOwnTexts() : Substitutes();
}

HRESULT ZolQeuDittoRep::GetChildRep(ZolBaseUnknown* child, ZolRep*& rep)
{
  ZOL_CHECK_PTR(child, return E_INVALIDARG);
  // Implementation objects are compared, so any interface of the text will do. On E_FAIL rep keeps
  // its former value.
  for (ZolRep* drawn : *GetChildList())
    if (drawn->GetIdentificator().GetObject() == child->GetImpl()) return rep = drawn, S_OK;
  return E_FAIL;
}
