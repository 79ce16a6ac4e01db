/*
 * Shows an interactive set in space by gathering the reps of its elements in one bag. BuildRep
 * fills the bag from the set as it stands, and ModifyRep takes out the rep of an object that
 * leaves.
 */
#include "Zol3DReps.h"
#include "ZolExtIVisu.h"
#include "ZolI3DISOVisu.h"
#include "ZolISO.h"
#include "ZolModelEvents.h"
#include "ZolVisManager.h"

namespace {

/** The interactive set in space: the reps of its objects. The set itself adds those of later ones. */
class ZolEWkv3DISOVisuZolISO : public ZolExtIVisu {
  ZOL_CLASS(ZolEWkv3DISOVisuZolISO);

public:
  ZolEWkv3DISOVisuZolISO() : ZolExtIVisu(ZolI3DISOVisu::ClassId()) {}

  ZolRep* BuildRep() override
  {
    auto* const set = ZolSysDynamicCast<ZolISO>(GetImpl());
    ZOL_CHECK_PTR(set, return nullptr);
    Zol3DBagRep* const bag = Zol3DBagRep::CreateRep();
    // The set keeps the position of the iteration, so it has to be rewound before the loop. An
    // element for which no rep is built is skipped.
    set->InitElementList();
    while (ZolBaseUnknown* const object = set->GetNextElement())
      if (ZolRep* const rep = ZolVisManager::GetVisManager()->BuildRep(ZolModelIdentificator(object)))
        bag->AddChild(rep);
    return bag;
  }

  int ModifyRep(const ZolNotification& notification) override
  {
    // Other notifications need no work here and are answered with the same 1.
    if (!notification.IsAKindOf(ZolModifyRemoveRep::ClassName())) return 1;
    auto* const bag = dynamic_cast<Zol3DBagRep*>(GiveRep());
    ZolBaseUnknown* const object = static_cast<const ZolModifyRemoveRep&>(notification).GetObject();
    ZOL_CHECK_PTR(bag && object, return 1);
    // An object without this interface is skipped, and the bag stays as it is.
    if (const ZolI3DISOVisu_var visu = object) bag->RemoveChild(visu->GiveRep());
    return 1;
  }
};

ZOL_REGISTER(ZolEWkv3DISOVisuZolISO, DataExtension, ZolI3DISOVisu, "ZolISO");

}  // namespace

ZOL_TIE(ZolI3DISOVisu, ZolEWkv3DISOVisuZolISO);
