// What a pick tells of dimensions and dimension systems.

#include "ZolAnnSelectionHelper.h"
#include "ZolDimensionKinds.h"
#include "ZolDrwAnndDecodeLeaf.h"
#include "ZolPickPath.h"
#include "ZolSettingRepository.h"

namespace {

/** Names the picked part. */
class ZolDimensionPick : public ZolIPickDetail {
  ZOL_CLASS(ZolDimensionPick);

public:
  ZolBaseUnknown* GetPickDetail(int subElement) override
  {
    enum Main { Value = 1, Line = 2, Extension = 3, Symbol = 4 };
    const auto leaf = [](Main part, int number) { return new ZolDrwAnndDecodeLeaf(part, 0, number); };
    switch (DecodeAnndSelection(subElement)) {
      case ZolDimensionValue: return leaf(Value, 0);
      case ZolDimensionMainLine: return leaf(Line, 1);
      case ZolDimensionSecondaryPart: return leaf(Line, 2);
      case ZolDimensionLeaderStart:
      case ZolDimensionLeaderAtValue: return leaf(Line, 3);
      case ZolDimensionFirstExtension: return leaf(Extension, 1);
      case ZolDimensionSecondExtension: return leaf(Extension, 2);
      case ZolDimensionFirstSymbol: return leaf(Symbol, 1);
      case ZolDimensionSecondSymbol: return leaf(Symbol, 2);
      default: return nullptr;
    }
  }
};

/** A system is picked as a whole while the user wants it so. */
class ZolDimensionSystemPick : public ZolIPickDetail {
  ZOL_CLASS(ZolDimensionSystemPick);

public:
  ZolBaseUnknown* GetPickEnd(const ZolPathElement& path) override
  {
    // Stays 1 when there is no settings repository, so a system is then picked as a whole.
    int isWhole = 1;
    if (const auto* const session = ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession"))
      session->ReadPreference("DrwPrefDimSystemSel", &isWhole);
    return isWhole ? new ZolAnnSelectionHelper(path) : nullptr;
  }
};

// The extended class is named by a string here, so a rename of that class must be repeated by
// hand; the compiler does not notice a mismatch. The same goes for the next registration.
ZOL_REGISTER(ZolDimensionPick, CodeExtension, ZolIPickDetail, "ZolDimensionObject");
ZOL_REGISTER(ZolDimensionSystemPick, CodeExtension, ZolIPickDetail, "ZolDimensionSystemObject");

}  // namespace

ZOL_BOA(ZolIPickDetail, ZolDimensionPick);
ZOL_BOA(ZolIPickDetail, ZolDimensionSystemPick);
