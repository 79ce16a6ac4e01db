/*
 * Moves a text, an annotation with leaders or one point of a leader to the place that a set of
 * associative infos describes. A caller hands over the path of the element once, then infos, and
 * calls Run, which picks the procedure by the dynamic type of the infos. Path and infos stay in
 * the object between runs, as do the text values noted at the first hot point, which
 * ResetToDefaultValue writes back. Runs on leaders and on annotations with leaders can leave a
 * result object for GetResult; hot points and dimensions change the element and leave none.
 */
#include "ZolQelAnnotPositionMng.h"

#include "ZolDuiAssocInfos.h"
#include "ZolIDftArrow.h"
#include "ZolIDftComplexText.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftRough.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwTextProperties.h"
#include "ZolPathElement.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQelAssocInfosDim.h"
#include "ZolQelAssocInfosLeader.h"
#include "ZolQelLeaderPositionInfos.h"

ZolQelAnnotPositionMng::ZolQelAnnotPositionMng() = default;
ZolQelAnnotPositionMng::~ZolQelAnnotPositionMng() = default;

// The path can be set once: a second call fails and the first path stays. The clone belongs to
// this object, so the caller keeps its own path.
HRESULT ZolQelAnnotPositionMng::AddReferenceElement(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(!_path, return E_UNEXPECTED);
  _path = ZolTake(path->Clone());
  return S_OK;
}

// New infos replace the earlier ones, so one object serves a series of runs on the same path.
HRESULT ZolQelAnnotPositionMng::AddAssociativeInfos(ZolBaseUnknown* infos)
{
  ZOL_CHECK_PTR(infos, return E_UNEXPECTED);
  _infos = infos;
  return S_OK;
}

HRESULT ZolQelAnnotPositionMng::Run()
{
  // Dropped before anything can fail, so that GetResult does not hand out the result of an earlier
  // run.
  _result = nullptr;
  ZOL_CHECK_PTR(_infos, return E_UNEXPECTED);
  if (const auto* const hotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(_infos))
    return PositionOnHotPoint(*hotPoint);
  if (const auto* const dimension = ZolSysDynamicCast<ZolQelAssocInfosDim>(_infos))
    return PositionOnDimension(*dimension);
  if (const auto* const leader = ZolSysDynamicCast<ZolQelAssocInfosLeader>(_infos))
    return PositionLeader(*leader);
  if (const auto* const annotation = ZolSysDynamicCast<ZolQelAssocInfosAnnotWithLeaders>(_infos))
    return PositionAnnotWithLeaders(*annotation);
  return E_NOTIMPL;
}

// The caller receives a reference of its own and has to release it. The pointer is null before the
// first run and after one that left no result.
ZolQelAnnotPositionResult* ZolQelAnnotPositionMng::GetResult() const
{
  if (_result) _result->AddRef();
  return _result;
}

HRESULT ZolQelAnnotPositionMng::PositionOnHotPoint(const ZolDuiAssocInfosHotPoint& infos)
{
  ZOL_CHECK_PTR(_path, return E_UNEXPECTED);
  const ZolBaseUnknown_var leaf = _path->GetLeafElement();
  ZOL_CHECK_HANDLER(leaf, return E_UNEXPECTED);
  if (const ZolIDrwLeader_var leader = leaf) return PositionLeaderOnHotPoint(leader, infos);

  const ZolIDrwAnnotationComponent_var annotation = leaf;
  if (!annotation) {
    ZolCheckFailed("ON POINTER ", "Not yet supported");
    return E_NOTIMPL;
  }
  const ZolIDrwTextProperties_var text = leaf;
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);

  // Noted before the first change and kept over later hot points, so that a reset leads back to
  // the state before the first of them, not to that of the last one.
  if (!_textDefaults) {
    ZolDrwAnchorPoint anchor{1};
    text->GetAnchorPoint(anchor);
    _textDefaults.reset(
        new TextDefaults{anchor, annotation->GetOrientationReference(), annotation->GetAngle()});
  }
  const ZolMathPoint2D place = infos.GetHotPointInFactoryView();
  annotation->SetPosition(place.GetX(), place.GetY());
  SetAnchorPoint(leaf, infos.GetDefaultAnchor());

  const ZolIDrwAnnotationComponent_var target = ZolTake(infos.GetAssociativeObject());
  if (!target) return S_OK;
  annotation->SetOrientationReference(target->GetOrientationReference());
  ZolBaseUnknown_var orientationLink;
  annotation->GetOrientationLink(orientationLink);
  // A text with an orientation link keeps its angle; without one it takes over the angle of the
  // target.
  if (!orientationLink) annotation->SetAngle(target->GetAngle());
  return S_OK;
}

HRESULT ZolQelAnnotPositionMng::PositionLeaderOnHotPoint(const ZolIDrwLeader_var& leader,
                                                         const ZolDuiAssocInfosHotPoint& infos)
{
  const ZolMathPoint2D place = infos.GetHotPointInFactoryView();
  const ZolVar<ZolQelLeaderPositionInfos> options = _path->FindBrother<ZolQelLeaderPositionInfos>(leader);
  // Without options it is the free end, point 1, that moves.
  const int point = options ? static_cast<int>(options->GetPointNumber()) : 1;

  const ZolIDftArrowModel_var arrow = leader;
  // An end of an arrow may hang on an extremity with a position of its own, which has to move
  // along with the point. If the arrow has a single point, it counts as the start.
  if (arrow && (point == 1 || point == leader->GetNumberOfPoints())) {
    ZolBaseUnknown_var extremity;
    arrow->GetExtremity(point == 1, extremity);
    if (const ZolIDrwAssociativePosition_var tie = extremity) tie->SetPosition(place);
  }
  leader->SetPoint(point, place.GetX(), place.GetY());

  const ZolBaseUnknown_var target = ZolTake(infos.GetAssociativeObject());
  if (!ZolIDftDatumTarget_var(target)) return S_OK;
  const ZolBaseUnknown_var parent = leader->GetParent();
  ZOL_CHECK_HANDLER(parent, return E_UNEXPECTED);
  if (!ZolIDftComplexText_var(parent)) return S_OK;

  leader->SetSymbol(20);
  SetAnchorPoint(parent, infos.GetDefaultAnchor());
  const ZolIDrwAnnotationComponent_var text = parent, datumTarget = target;
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(datumTarget, return E_UNEXPECTED);
  text->SetOrientationReference(datumTarget->GetOrientationReference());
  text->SetAngle(datumTarget->GetAngle());
  return S_OK;
}

// An anchor of 0 means that the hot point asks for none, and the text keeps what it has.
HRESULT ZolQelAnnotPositionMng::SetAnchorPoint(ZolBaseUnknown* element, int hotPointAnchor)
{
  if (!hotPointAnchor) return S_OK;
  const ZolIDrwTextProperties_var text = element;
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);

  // Hot points count row by row, texts column by column.
  const bool known = hotPointAnchor >= 1 && hotPointAnchor <= 9;
  if (!known) ZolCheckFailed("", "");
  // Swaps rows and columns of a three by three field: hot point 2 gives 1 % 3 * 3 + 0 + 1 = 4, hot
  // point 4 gives 0 + 1 + 1 = 2, and 5 stays 5. A number outside 1 to 9 falls back to 1.
  int anchor = known ? (hotPointAnchor - 1) % 3 * 3 + (hotPointAnchor - 1) / 3 + 1 : 1;

  int count = 0;
  const int* codes = nullptr;
  text->GetSupportedAnchorTypes(count, codes);
  // If the text lists code 20 once among its supported types, 4 becomes 24. A rough element keeps
  // the plain number.
  if (!ZolIDftRough_var(element)) anchor += 20 * static_cast<int>(std::count(codes, codes + count, 20));
  return text->SetAnchorPoint(anchor);
}

HRESULT ZolQelAnnotPositionMng::ResetToDefaultValue()
{
  // Taken out at once, so the values serve for one reset: a second call returns S_FALSE, and the
  // next hot point notes new ones. The position is not among them and stays where the hot point
  // put it.
  const std::unique_ptr<TextDefaults> defaults = std::move(_textDefaults);
  if (!defaults) return S_FALSE;
  ZOL_CHECK_PTR(_path, return E_UNEXPECTED);
  const ZolIDrwTextProperties_var text = _path->GetLeafElement();
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  const ZolIDrwAnnotationComponent_var annotation = text;
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);

  text->SetAnchorPoint(defaults->anchor);
  annotation->SetOrientationReference(defaults->orientationReference);
  annotation->SetAngle(defaults->angle);
  return S_OK;
}
