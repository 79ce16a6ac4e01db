// What a callout offers for its manipulation. Nearly all of it is answered by what it stands for.

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolI2DLineManipulatable.h"
#include "ZolIAnnCallout.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolIDrwCalloutSpec.h"
#include "ZolIDrwEltInView.h"
#include "ZolIQelCalloutManipulatable.h"
#include "ZolIQelCalloutResultingView.h"
#include "ZolIQelCalloutSpec.h"
#include "ZolISketch.h"
#include "ZolIView.h"
#include "ZolQelEditAdapter.h"
#include "ZolQesToolbox.h"
#include "ZolQozTolerances.h"

/** Carries an end along; 1 is the first one. */
static HRESULT MoveEnd(const ZolIAnnCalloutProperties_var& callout, const ZolMathTransformation2D& move,
                       int index)
{
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  // The index counts from 1 but the callout's end points from 0, so index 2 reads and writes end
  // point 1.
  ZOL_CHECK_TRUE(index == 1 || index == 2, return E_UNEXPECTED);
  ZolMathPoint2D end;
  ZOL_CHECK_TRUE(SUCCEEDED(callout->GetEndPoint(index - 1, end)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(callout->SetEndPoint(index - 1, move * end)), return E_UNEXPECTED);
  return S_OK;
}

class ZolEAnnCalloutQelCalloutManipulatable : public ZolIQelCalloutManipulatable {
  // Fetches the specification anew for each question and keeps no state of its own. When the
  // specification answers S_FALSE to a request for points or a move, it leaves the matter to the
  // callout, and the two end points are used instead.
  ZOL_CLASS(ZolEAnnCalloutQelCalloutManipulatable);

public:
  HRESULT GetResultingView(ZolBaseUnknown_var& view) override
  {
    const ZolIQelCalloutSpec_var specification = GetSpec();
    // Without a specification the call still succeeds and the caller's view stays untouched, as it
    // does when none is found.
    ZOL_CHECK_HANDLER(specification, return S_OK);
    ZolIQelCalloutResultingView_var found;
    const HRESULT result = specification->GetResultingView(found);
    if (found) view = found;
    return result;
  }
  HRESULT GetCalloutSpec(ZolIQelCalloutSpec_var& specification) override
  {
    specification = GetSpec();
    // Succeeds even when there is no specification, so the caller has to test the handler.
    return S_OK;
  }
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    const ZolIQelCalloutSpec_var specification = GetSpec();
    ZOL_CHECK_HANDLER(specification, return nullptr);
    return specification->CreateCalloutEditCmd(path);
  }

  unsigned char AreOddSegmentsPlain() override { return AskInView(&ZolIQelCalloutSpec::GetOddSegmentFlag); }
  unsigned char IsFreeManipulationAllowed() override
  {
    return AskInView(&ZolIQelCalloutSpec::IsFreeManipulationAllowed);
  }
  unsigned char AreEvenSegmentsPlain() override { return Ask(&ZolIQelCalloutSpec::GetEvenSegmentFlag); }
  unsigned char IsTranslatableAsWhole() override { return Ask(&ZolIQelCalloutSpec::IsTwoPointProfileRigid); }
  unsigned char HasEditableProfile() override
  {
    const ZolIQelCalloutSpec_var specification = GetSpec();
    // A callout without a specification is an ordinary no here, so nothing is reported for it,
    // unlike in Ask.
    return specification && specification->IsManipulable();
  }
  unsigned char IsProfileReplaceable() override;
  unsigned char AreSegmentsTranslucent() override;

  HRESULT GetProfilePoints(ZolListValZolMathPoint2D& points) override;
  HRESULT GetEndDirections(ZolMathDirection2D& first, ZolMathDirection2D& last) override
  {
    const ZolIQelCalloutSpec_var specification = GetSpec();
    ZOL_CHECK_HANDLER(specification, return E_UNEXPECTED);
    ZolIView_var view = GetView();
    return specification->GetExtremityDirections(view, &first, &last);
  }
  HRESULT MoveProfilePoint(const ZolMathTransformation2D& move, int index) override
  {
    return Show(MovePoint(move, index));
  }
  HRESULT MoveProfileSegment(const ZolMathTransformation2D& move, int index) override
  {
    const ZolIQelCalloutSpec_var specification = GetSpec();
    ZOL_CHECK_HANDLER(specification, return E_UNEXPECTED);
    ZolIView_var view = GetView();
    const HRESULT result = specification->MoveSegment(view, move, index);
    // S_FALSE means that the specification does not move segments itself; the index is then taken
    // as that of a point. The private MovePoint does not notify the display, so Show does it once
    // for either way.
    return Show(result == S_FALSE ? MovePoint(move, index) : result);
  }
  void OnEndManipulate() override
  {
    const ZolIQelCalloutSpec_var specification = GetSpec();
    ZOL_ENSURE_HANDLER(specification);
    // Runs when the drag is over, so the update is not repeated at each step of it.
    if (specification->IsBackgroundLinked()) ZolQesToolbox::UpdateOnBackgroundChange(specification, 0);
  }

private:
  ZolIQelCalloutSpec_var GetSpec() const
  {
    const ZolIAnnCallout_var callout = GetImpl();
    ZOL_CHECK_HANDLER(callout, return nullptr);
    ZolBaseUnknown_var specification;
    const HRESULT result = callout->GetSpecification(specification);
    // The result and the handler have to agree: S_OK with a specification, S_FALSE without one.
    // Any other pairing is reported and treated as no specification.
    ZOL_CHECK_TRUE(result == (specification ? S_OK : S_FALSE), return nullptr);
    return specification;
  }
  ZolIView_var GetView() const
  {
    const ZolIDrwEltInView_var callout = GetImpl();
    ZOL_CHECK_HANDLER(callout, return nullptr);
    ZolIView_var view;
    callout->GetView(view);
    return view;
  }
  unsigned char Ask(unsigned char (ZolIQelCalloutSpec::*question)()) const
  {
    const ZolIQelCalloutSpec_var specification = GetSpec();
    ZOL_CHECK_HANDLER(specification, return false);
    // The handler has to be unwrapped by hand, as ->* does not go through its operator->.
    return (specification.operator->()->*question)();
  }
  unsigned char AskInView(unsigned char (ZolIQelCalloutSpec::*question)(ZolIView_var&)) const
  {
    const ZolIQelCalloutSpec_var specification = GetSpec();
    ZOL_CHECK_HANDLER(specification, return false);
    // The question takes the view by non-const reference, so it needs a named variable and not the
    // returned temporary.
    ZolIView_var view = GetView();
    return (specification.operator->()->*question)(view);
  }
  HRESULT MovePoint(const ZolMathTransformation2D& move, int index);
  /** After a move that has succeeded. */
  HRESULT Show(HRESULT moved) const
  {
    // A failed move leaves the display alone, and its result is passed on unchanged.
    if (SUCCEEDED(moved)) ZolDfsVisuEventsToolbox::DispatchModify(GetImpl());
    return moved;
  }
};
ZOL_REGISTER(ZolEAnnCalloutQelCalloutManipulatable, CodeExtension, ZolIQelCalloutManipulatable, "AnnCallout");
ZOL_BOA(ZolIQelCalloutManipulatable, ZolEAnnCalloutQelCalloutManipulatable);

HRESULT ZolEAnnCalloutQelCalloutManipulatable::GetProfilePoints(ZolListValZolMathPoint2D& points)
{
  const ZolIQelCalloutSpec_var specification = GetSpec();
  ZOL_CHECK_HANDLER(specification, return E_UNEXPECTED);
  ZolIView_var view = GetView();
  const HRESULT result = specification->GetProfilePoints(view, points);
  // A failure is returned as it is; only S_FALSE leads on to the two ends.
  if (result != S_FALSE) return result;
  const ZolIAnnCalloutProperties_var callout = GetImpl();
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  ZolMathPoint2D ends[2];
  // Both ends are read before either is appended, so a failure does not leave the caller with half
  // a line.
  for (int rank = 0; rank < 2; ++rank)
    ZOL_CHECK_TRUE(SUCCEEDED(callout->GetEndPoint(rank, ends[rank])), return E_UNEXPECTED);
  for (const ZolMathPoint2D& end : ends) points.Append(end);
  return S_OK;
}

HRESULT ZolEAnnCalloutQelCalloutManipulatable::MovePoint(const ZolMathTransformation2D& move, int index)
{
  const ZolIQelCalloutSpec_var specification = GetSpec();
  ZOL_CHECK_HANDLER(specification, return E_UNEXPECTED);
  ZolIView_var view = GetView();
  const HRESULT result = specification->MovePoint(view, move, index);
  if (result != S_FALSE) return result;

  const ZolIAnnCalloutProperties_var callout = GetImpl();
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  // MoveEnd tests the index as well, but only after the length below has been changed.
  ZOL_CHECK_TRUE(index == 1 || index == 2, return E_UNEXPECTED);
  ZolMathDirection2D first, last;
  ZOL_CHECK_TRUE(SUCCEEDED(GetEndDirections(first, last)), return E_UNEXPECTED);
  const ZolMathPoint2D origin;
  // Only the part of the drag at right angles to the first end direction counts. With that
  // direction along (1, 0) and a drag of (5, 3), the 5 leaves the length alone and the 3 changes
  // it, its sign depending on the side. If across comes out as 3, a length of 20 becomes 23.
  const double across = (move * origin - origin) * ZolMathVector2D(first).Turned90();
  // A drag along the line leaves a tiny remainder from rounding, which must not alter the length.
  if (std::abs(across) > ZolQozTolerances(callout).GetTolerance(ZolQozTolerances::Length)) {
    double length = 0;
    ZOL_CHECK_TRUE(SUCCEEDED(callout->GetLength(length)) && SUCCEEDED(callout->SetLength(length + across)),
                   return E_UNEXPECTED);
  }
  // The end takes the full move, including the part already used for the length.
  return MoveEnd(callout, move, index);
}

unsigned char ZolEAnnCalloutQelCalloutManipulatable::IsProfileReplaceable()
{
  const ZolIQelCalloutSpec_var specification = GetSpec();
  if (!specification) return false;
  const ZolIDrwCalloutSpec_var drawn = specification;
  ZOL_CHECK_HANDLER(drawn, return false);
  // The definition is owned here and deleted on return; the plane below is a reference into it and
  // must not outlive it.
  const std::unique_ptr<ZolCalloutDefinition> definition(drawn->GetDefinition());
  ZOL_CHECK_PTR(definition, return false);
  if (definition->GetType() == InfinitePlaneCalloutDefinition::Type) return false;
  // The static_cast further down relies on this test.
  ZOL_CHECK_TRUE(definition->GetType() == MultiPlaneCalloutDefinition::Type, return false);

  // The new profile is drawn in the view.
  const ZolISketch_var sketch = GetView();
  ZOL_CHECK_HANDLER(sketch, return false);
  ZolMathPoint origin;
  ZolMathVector x, y;
  ZOL_CHECK_TRUE(SUCCEEDED(sketch->GetPlane(origin, x, y)), return false);
  const ZolMathPlane& plane = static_cast<const MultiPlaneCalloutDefinition&>(*definition).GetPlane();
  ZolMathVector normal;
  plane.GetNormal(normal);
  const double angle = (x ^ y).GetAngleTo(normal);
  const double tolerance = ZolQozTolerances(drawn).GetTolerance(ZolQozTolerances::Angle);
  // The normals may point the same way or opposite ways, as both mean parallel planes. With a
  // tolerance of 0.01, an angle of 3.14 passes because it lies 0.0016 from pi, while 1.57 fails.
  return (angle <= tolerance || ZolPI - angle <= tolerance) && specification->CanReplaceProfile();
}

unsigned char ZolEAnnCalloutQelCalloutManipulatable::AreSegmentsTranslucent()
{
  constexpr int Detail = 2, PlainLine = 3;
  const ZolIQelCalloutSpec_var specification = GetSpec();
  ZOL_CHECK_HANDLER(specification, return false);
  if (!specification->IsBackgroundLinked()) return false;
  const ZolIAnnCalloutProperties_var callout = GetImpl();
  ZOL_CHECK_HANDLER(callout, return false);
  int kind = PlainLine;
  ZOL_CHECK_TRUE(SUCCEEDED(callout->GetKind(kind)), return false);
  // Reached only for a callout linked to its background: kind 1 answers true, kinds 2 and 3 false.
  return kind != Detail && kind != PlainLine;
}

/** The two ends alone, for a callout whose profile nobody answers for. */
class ZolECallout2DLineManipulatable : public ZolI2DLineManipulatable {
  ZOL_CLASS(ZolECallout2DLineManipulatable);

public:
  HRESULT MovePoint(const ZolMathTransformation2D& move, int index) override
  {
    // Notifies the display itself, because MoveEnd only changes the callout.
    const HRESULT moved = MoveEnd(GetImpl(), move, index);
    if (SUCCEEDED(moved)) ZolDfsVisuEventsToolbox::DispatchModify(GetImpl());
    return moved;
  }
  HRESULT MoveLine(const ZolMathTransformation2D&) override
  {
    // Moving the line as a whole is not offered here: the call is reported and fails, and the
    // callout stays as it was.
    ZolCheckFailed("BOOL IS FALSE", "");
    return E_UNEXPECTED;
  }
  HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second) override
  {
    const ZolIAnnCalloutProperties_var callout = GetImpl();
    ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
    // The second end is read only if the first succeeded, so on failure the caller must not use
    // either point.
    ZOL_CHECK_TRUE(SUCCEEDED(callout->GetEndPoint(0, first)) && SUCCEEDED(callout->GetEndPoint(1, second)),
                   return E_UNEXPECTED);
    return S_OK;
  }
};
ZOL_REGISTER(ZolECallout2DLineManipulatable, CodeExtension, ZolI2DLineManipulatable, "AnnProjectionCallout",
             "AnnSectionCallout");
ZOL_BOA(ZolI2DLineManipulatable, ZolECallout2DLineManipulatable);

// ---- the double-click

class ZolECalloutEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolECalloutEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    ZOL_CHECK_PTR(path, return nullptr);
    const ZolIQelCalloutManipulatable_var callout = GetImpl();
    ZOL_CHECK_HANDLER(callout, return nullptr);
    // Returns null when the profile cannot be edited, so callers have to expect no command.
    // Otherwise the call goes through the manipulation interface on to the specification, which
    // creates the command.
    return callout->HasEditableProfile() ? callout->CreateEditCommand(path) : nullptr;
  }
};
ZOL_REGISTER(ZolECalloutEdit, DataExtension, ZolIEdit, "AnnCallout");
ZOL_BOA(ZolIEdit, ZolECalloutEdit);
