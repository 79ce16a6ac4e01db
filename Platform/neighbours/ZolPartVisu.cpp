// How parts and products are seen in space: the bodies, each where its part stands.

#include "Zol3DReps.h"
#include "ZolExtIVisu.h"
#include "ZolI3DGeoVisu.h"
#include "ZolIVisProperties.h"
#include "ZolPartElement.h"
#include "ZolPlmComponent.h"
#include "ZolVisManager.h"

namespace {

// Builds the picture of a feature as a tree: a body becomes a solid, anything else a bag of what
// its children give.
class ZolPartVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolPartVisu);

public:
  ZolPartVisu() : ZolExtIVisu(ZolI3DGeoVisu::ClassId()) {}

  // An element with a body ends the descent, so its children are not drawn.
  ZolRep* BuildRep() override
  {
    auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(GetImpl());
    if (const auto* const element = dynamic_cast<const ZolPartElement*>(feature);
        element && element->GetBody()) {
      auto* const solid = new ZolSurfacicRep;
      solid->SetBody(*element->GetBody());
      ZolExtIVisProperties::Apply(*solid, feature);
      return solid;
    }
    // A feature with nothing to show still gives a bag, only an empty one.
    Zol3DBagRep* const bag = Zol3DBagRep::CreateRep();
    for (int i = 1; i <= feature->GetChildCount(); ++i) Add(*bag, feature->GetChild(i));
    // The matrix moves the whole bag, so the children and the referenced data share the placement
    // of the component.
    if (const auto* const component = dynamic_cast<const ZolPlmComponent*>(feature)) {
      bag->SetMatrix(Zol4x4Matrix(component->GetPlacement()));
      Add(*bag, component->GetReference()->GetData());
    }
    return bag;
  }

private:
  // Goes through the manager, so each object is drawn by its own extension. Objects that give no
  // picture are skipped.
  static void Add(Zol3DBagRep& bag, ZolBaseUnknown* object)
  {
    if (ZolRep* const rep = ZolVisManager::GetVisManager()->BuildRep(object, ZolI3DGeoVisu::ClassId()))
      bag.AddChild(rep);
  }
};

ZOL_REGISTER(ZolPartVisu, DataExtension, ZolI3DGeoVisu, "ZolPartElement", "ZolPlmComponent");

}  // namespace

ZOL_TIE(ZolI3DGeoVisu, ZolPartVisu);
