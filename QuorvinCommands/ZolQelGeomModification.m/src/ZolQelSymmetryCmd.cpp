#include "ZolAnnServices.h"
#include "ZolComDYSSymmetryAdapter.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolSettingRepository.h"

namespace {

/** The sketcher's symmetry, which here takes annotations too. While constraints are created, driving dimensions are left out:
 * their copies would contradict them. */
class ZolQelSymmetryCmd : public ZolComDYSSymmetryAdapter {
  ZOL_CLASS(ZolQelSymmetryCmd);

public:
  using ZolComDYSSymmetryAdapter::ZolComDYSSymmetryAdapter;

  // Its texts are the sketcher's.
  ZolString GetResourceFilename(int level) const override
  {
    return level > 0 ? ZolComDYSSymmetryAdapter::GetResourceFilename(level - 1) : "SketcherUI";
  }
  ZolString GetResourceClass(int level) const override
  {
    return level > 0 ? ZolComDYSSymmetryAdapter::GetResourceClass(level - 1) : "ZolComDYSSymmetry";
  }
  int IsOtherResourceFile(int level) const override
  {
    return level > 0 ? ZolComDYSSymmetryAdapter::IsOtherResourceFile(level - 1) : 1;
  }

protected:
  unsigned char IsTransformable(const ZolBaseUnknown_var& element) override;

private:
  static bool AreConstraintsCreated();
  static bool IsDriving(const ZolBaseUnknown_var& dimension);
};

ZOL_REGISTER(ZolQelSymmetryCmd, Implementation, ZolStateCommand, "ZolNull");

}  // namespace

ZOL_FACTORY(ZolQelSymmetryCmd, const int*);

bool ZolQelSymmetryCmd::AreConstraintsCreated()
{
  const auto* const options = ZolSysSettingRepository::GetRepository("DraftingOptions");
  ZOL_CHECK_PTR(options, return false);
  int areCreated = 0;
  options->ReadAttr("CstCreation", &areCreated);
  return areCreated != 0;
}

bool ZolQelSymmetryCmd::IsDriving(const ZolBaseUnknown_var& dimension)
{
  ZolRawCollint types;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolAnnServices::GetAnalysisType(dimension, types, 0)), return false);
  return std::ranges::find(types, ZolAnnServices::Driving) != types.end();
}

unsigned char ZolQelSymmetryCmd::IsTransformable(const ZolBaseUnknown_var& element)
{
  ZolListValZolBaseUnknown_var dimensions;
  if (const ZolIDrwDimSystem_var system = element)
    ZOL_CHECK_TRUE(SUCCEEDED(system->GetDimensions(dimensions)));
  if (ZolIDrwDimDimension_var(element)) dimensions.Append(element);
  if (IsDuplicating() && std::ranges::any_of(dimensions, &IsDriving) && AreConstraintsCreated()) return false;
  return ZolComDYSSymmetryAdapter::IsTransformable(element);
}
