// The annotation factory of views, with its dimensions.

#include "ZolAnnFactoryExt.h"
#include "ZolAnnSelection.h"
#include "ZolAnnotationContainer.h"
#include "ZolCoordDimensionObject.h"
#include "ZolDimSystemDefinition.h"
#include "ZolDimensionFactory.h"
#include "ZolDimensionSystemObject.h"
#include "ZolError.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolLeaderObject.h"
#include "ZolViewMeasure.h"
#include "ZolViewObject.h"

namespace {

// Extends the factory of a view, so that what it creates is added to that view. It brings the
// user's selections and settings into a record or object first and joins it to the view
// afterwards.
class ZolDimensionFactoryExt : public ZolAnnFactoryExt {
  ZOL_CLASS(ZolDimensionFactoryExt);

public:
  ZolIDrwDimDimension* CreateDimension(ZolDrwDimType type, ZolAnnSelection** selections, int count,
                                       const double* position, int measureMode, int representation,
                                       ZolAnnDirection* direction, unsigned char associative,
                                       unsigned char inSystem) override
  {
    ZolDimensionRecord record;
    record.type = type;
    for (int i = 0; selections && i < count; ++i)
      if (selections[i]) record.elements.push_back(ZolToMeasuredElement(*selections[i]));
    record.layout.measure = measureMode;
    // A representation of 0 leaves the default of the layout.
    if (representation) record.layout.representation = representation;
    if (direction) {
      record.reference = ZolBaseUnknown_WR(direction->GetReference());
      // The angle arrives in degrees and is kept in radians: 90 becomes about 1.571.
      record.layout.reference = record.referenceAngle = direction->GetAngle() * ZolDegreeToRadian;
    }
    ZolVar<ZolDimensionObject> dimension;
    // A null selection was skipped above and makes the numbers differ, so a partial set of
    // elements is refused rather than measured.
    const bool isComplete = !record.elements.empty() && static_cast<int>(record.elements.size()) == count;
    if (isComplete) dimension = ZolCreateDimension(record);
    if (dimension && !associative) {
      // It stays where it was measured.
      ZolDimensionRecord measured = dimension->GetRecord();
      // The first dimension has served to measure. Its record is used again without elements and
      // reference, so the new dimension has nothing to follow.
      measured.elements.clear();
      measured.reference = ZolBaseUnknown_WR();
      dimension = ZolCreateDimension(measured);
    }
    // Both a failed first creation and a failed second one end here, before the view is touched.
    if (!dimension)
      throw new ZolError("CreateProposalDimension_CreateDimension", "VelmoraCommandsErrorCatalog", 1);
    dimension->ApplyCurrentStyle();
    View()->AddChild(dimension);
    // Offset and leader were given in sheet millimetres up to here and are now brought to the
    // scale of the view: with a millimetre of 2, an offset of 10 becomes 20.
    const double millimetre = ZolViewMeasure::Of(*dimension).millimetre;
    dimension->Modify([=](ZolDimensionRecord& added) {
      added.layout.offset *= millimetre;
      added.leader = added.leader * millimetre;
    });
    // Placed after the scaling, so that what the position lays down is not multiplied as well.
    if (position) dimension->PlaceAt(position, 0);
    dimension->SetCumulated(inSystem != 0);
    return ZolIDrwDimDimension_var::__CastTo(dimension);
  }

  HRESULT CreateCoordDimension(const ZolMathPoint2D& anchor, ZolBaseUnknown* element,
                               const ZolMathPoint2D& text, unsigned char in3D,
                               ZolBaseUnknown_var& dimension) override
  {
    dimension = nullptr;
    // An element of another view cannot be followed from here; none at all is allowed and gives a
    // dimension at a free point.
    const bool isElsewhere = element && ZolViewObject::Find(element) != View();
    if (isElsewhere) return E_FAIL;
    auto* const made = new ZolCoordDimensionObject(in3D != 0);
    const HRESULT result = ZolAddWithLeader(*View(), made, anchor, text, dimension);
    if (FAILED(result)) return E_FAIL;
    // Only possible once the leader has been added by the call above.
    if (element) made->FindLeader(1)->CreateAssociativePosition(element, nullptr, ZolAssOnElement);
    return made->Update();
  }

  HRESULT CreateDimensionSystem(ZolIDrwDimDimension* first, const ZolDimSystemDefinition& definition,
                                ZolIDrwDimSystem_var& system) override
  {
    system = nullptr;
    const ZolDimensionObject* const dimension = ZolDimensionObject::Find(first);
    const int type = definition.GetType();
    // A system holds dimensions of its own view only, so a first one from elsewhere is refused
    // before anything is created.
    ZOL_CHECK_TRUE(dimension && ZolViewObject::Find(dimension) == View(), return E_INVALIDARG);
    // The type arrives as a plain number and must be in range before the cast below.
    ZOL_CHECK_TRUE(type >= ZolDimensionSystemObject::Chained && type <= ZolDimensionSystemObject::Nested,
                   return E_INVALIDARG);
    const auto made =
        ZolTake(new ZolDimensionSystemObject(static_cast<ZolDimensionSystemObject::Type>(type)));
    View()->AddChild(made);
    system = made;
    return made->AddDimension(first, nullptr, 0, 0, 1);
  }

private:
  // The extension is registered for ZolViewObject, so the object behind it is the view.
  ZolViewObject* View() const { return ZolSysDynamicCast<ZolViewObject>(GetImpl()); }
};

ZOL_REGISTER(ZolDimensionFactoryExt, CodeExtension, ZolIAnnFactory, "ZolViewObject");

}  // namespace

ZOL_BOA(ZolIAnnFactory, ZolDimensionFactoryExt);
