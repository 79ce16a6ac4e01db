/*
 * Answers what can be done with a dimension or with an element that one is to measure. The calls
 * about a dimension resolve it through Find, give E_INVALIDARG when that fails, and read its
 * record or let the object decide; InvertPartialDim is the one that changes it. The others look at
 * a selection, a curve object, the environment or the attributes of a feature and need no
 * dimension.
 */
#include "ZolDrwDimServices.h"

#include "ZolDimensionFactory.h"
#include "ZolDimensionSystemObject.h"
#include "ZolGetEnv.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolKnowledge.h"
#include "ZolSketchGeometry.h"

/** Null, after a failed check, for anything but a living dimension. */
static ZolDimensionObject* Find(const ZolBaseUnknown* object)
{
  ZolDimensionObject* const found = ZolDimensionObject::Find(object);
  ZOL_CHECK_TRUE(found && !found->IsDeleted(), return nullptr);
  return found;
}

HRESULT ZolDrwDimServices::DimensionInASystem(const ZolIDrwDimDimension_var& dimension,
                                              ZolIDrwDimSystem_var& system)
{
  // Cleared before the lookup, so that the caller sees null after E_INVALIDARG too.
  system = nullptr;
  const ZolDimensionObject* const asked = Find(dimension);
  if (!asked) return E_INVALIDARG;
  system = asked->GetSystemObject();
  return system ? S_OK : S_FALSE;
}

HRESULT ZolDrwDimServices::IsInvertPartialDimPossible(const ZolIDrwDimDimension_var& dimension)
{
  const ZolDimensionObject* const asked = Find(dimension);
  if (!asked) return E_INVALIDARG;
  // The inversion is tried on a copy of the source, so that asking does not alter the record.
  ZolDimensionSource source = asked->GetRecord().source;
  return ZolTakeOtherPart(source) ? S_OK : E_FAIL;
}

HRESULT ZolDrwDimServices::InvertPartialDim(const ZolIDrwDimDimension_var& dimension)
{
  ZolDimensionObject* const inverted = Find(dimension);
  return inverted ? inverted->InvertPart() : E_INVALIDARG;
}

HRESULT ZolDrwDimServices::GetListOfPossibleMeasureModesAndRepModes(const ZolIDrwDimDimension_var& dimension,
                                                                    ZolRawCollint& measures,
                                                                    ZolRawCollint& representations)
{
  const ZolDimensionObject* const asked = Find(dimension);
  if (!asked) return E_INVALIDARG;
  const ZolDimensionLayout& layout = asked->GetRecord().layout;
  // Each list varies one code and holds the other at its present value, so a pair made of one
  // entry from each is not known to be allowed. The modes are appended to what the lists already
  // hold.
  for (int mode = ZolDrwDimMeasureProjected; mode <= ZolDrwDimMeasureTrue; ++mode)
    if (asked->CanBeMeasured(mode, layout.representation)) measures.Append(mode);
  for (int mode = ZolDrwDimRepLinearHorizontal; mode <= ZolDrwDimRepOffset; ++mode)
    if (asked->CanBeMeasured(layout.measure, mode)) representations.Append(mode);
  return S_OK;
}

HRESULT ZolDrwDimServices::GetCurvesExtremitiesForPartialDim(const ZolAnnSelection* selection, int,
                                                             ZolMathPoint2D& first, ZolMathPoint2D& second)
{
  ZOL_CHECK_PTR(selection, return E_INVALIDARG);
  ZolMeasuredGeometry geometry;
  // Geometry without a curve has no ends to give and fails like an element without geometry.
  if (!ZolToMeasuredElement(*selection).GetGeometry(geometry) || !geometry.curve) return E_FAIL;
  first = geometry.curve->GetStart();
  second = geometry.curve->GetEnd();
  return S_OK;
}

HRESULT ZolDrwDimServices::IsValidAsForeShortenedBeginingPointReference(const ZolBaseUnknown_var& element,
                                                                        int& valid)
{
  ZOL_CHECK_HANDLER(element, return E_INVALIDARG);
  const auto* const curve = dynamic_cast<ZolCurveObject*>(element->GetImpl());
  valid = curve && curve->GetLine();
  return S_OK;
}

int ZolDrwDimServices::CheckVariableActivation(const char* name) { return name && ZolGetEnv(name); }

HRESULT ZolDrwDimServices::GetThreadKeyOrDescriptionFrom3DSpec(const ZolBaseUnknown_var& feature,
                                                               ZolUnicodeString& prefix,
                                                               ZolUnicodeString& description,
                                                               int& isDescription)
{
  ZOL_CHECK_HANDLER(feature, return E_INVALIDARG);
  ZolKnowledgeData* const data = ZolKnowledgeData::Find(feature);
  // Says whether the attribute is there and writes the text just in that case. A feature without
  // knowledge data answers no to both.
  const auto read = [data](const char* attribute, ZolUnicodeString& text) {
    const ZolIVrnValue_var value = data ? data->GetAttributeValue(attribute) : nullptr;
    if (value) text = value->GetString();
    return value != nullptr;
  };
  // The key wins: with both attributes present the description is not asked for and the answer is
  // 0. It is 0 too when neither is there, so this flag alone does not tell the caller that a key
  // was found.
  isDescription = !read("ThreadKey", prefix) && read("ThreadDescription", description);
  return S_OK;
}
