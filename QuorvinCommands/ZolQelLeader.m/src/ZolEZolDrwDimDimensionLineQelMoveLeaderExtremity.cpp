/*
 * Lets the begin point of a foreshortened dimension line be read, moved, linked to a straight
 * element and isolated again. SetAnnotation has to come first, because the other working methods
 * query the stored annotation for the editor, view or properties they need. MoveExtremity and
 * IsOnReference both rely on GetReferenceLine to turn the element under the cursor into a line.
 */
#include "ZolAnnSelection.h"
#include "ZolDrwDimServices.h"
#include "ZolIAnnDimensionLineForeshortenedEditor.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwProperties.h"
#include "ZolIQelMoveLeaderExtremity.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElement.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQozTolerances.h"

/** Moves the far end of a foreshortened dimension line, and ties it to straight elements. */
class ZolEZolDrwDimDimensionLineQelMoveLeaderExtremity : public ZolIQelMoveLeaderExtremity {
  ZOL_CLASS(ZolEZolDrwDimDimensionLineQelMoveLeaderExtremity);

public:
  HRESULT SetAnnotation(const ZolIDrwAnnotation_var& annotation) override;
  // Positions are set through MoveExtremity, which also takes care of the reference and the
  // refresh.
  HRESULT SetExtremityPoint(const ZolMathPoint2D&) override { return E_NOTIMPL; }
  HRESULT GetExtremityPoint(ZolMathPoint2D& point) override;
  HRESULT MoveExtremity(ZolPathElement* underCursor, ZolMathPoint2D& point) override;
  HRESULT IsOnReference(ZolPathElement* path) override;
  HRESULT IsExtremityLinked() override;
  HRESULT IsolateExtremity(unsigned char withUndo) override;
  HRESULT GetReferenceLine(ZolPathElement* path, const ZolMathPoint2D& point, ZolMathLine2D& line) override;

private:
  // Methods query this again on each call and return E_UNEXPECTED when the interface they need is
  // not there.
  ZolBaseUnknown_WR _annotation;  // it owns the line
};

typedef ZolEZolDrwDimDimensionLineQelMoveLeaderExtremity Extremity;
ZOL_REGISTER(ZolEZolDrwDimDimensionLineQelMoveLeaderExtremity, DataExtension, ZolIQelMoveLeaderExtremity,
             "ZolDrwDimLinesEarly");
ZOL_BOA(ZolIQelMoveLeaderExtremity, ZolEZolDrwDimDimensionLineQelMoveLeaderExtremity);

HRESULT Extremity::SetAnnotation(const ZolIDrwAnnotation_var& annotation)
{
  ZOL_CHECK_PTR(annotation, return E_UNEXPECTED);
  _annotation = ZolBaseUnknown_WR(annotation);
  return S_OK;
}

HRESULT Extremity::GetExtremityPoint(ZolMathPoint2D& point)
{
  const ZolIAnnDimensionLineForeshortenedEditor_var editor = _annotation.Get();
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  return editor->GetBeginPoint(point);
}

// Gives S_OK only when the element yields a usable line. S_FALSE means it is not straight enough
// to refer to, and E_UNEXPECTED that the path, annotation or view is lacking. Callers must compare
// with S_OK, since S_FALSE also passes SUCCEEDED.
HRESULT Extremity::GetReferenceLine(ZolPathElement* path, const ZolMathPoint2D& point, ZolMathLine2D& line)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDrwEltInView_var inView = _annotation.Get();
  ZOL_CHECK_HANDLER(inView, return E_UNEXPECTED);
  ZolIView_var view;
  inView->GetView(view);
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  // The selection is built in the annotation's own view, so the element's geometry is read as that
  // view has it.
  ZolAnnSelection selection(view, path->GetLeafElement(), &point, ZolAnnInfo(2),
                            ZolAnnConfiguration::AnnBSFConfig);
  ZolMathPoint2D start, end;
  if (FAILED(selection.FormatData()) || FAILED(selection.Get2DGeometry()->GetLine(start, end)))
    return S_FALSE;
  // A nonzero result from Set means the two points gave no line, which counts as no reference.
  return line.Set(start, end) ? S_FALSE : S_OK;
}

// Two conditions must hold: the element is of a kind that may serve as reference, and the
// dimension line's third point lies on its line within the length tolerance.
HRESULT Extremity::IsOnReference(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolBaseUnknown_var reference = path->GetLeafElement();
  if (!reference) return S_FALSE;
  int isValid = 0;
  ZOL_CHECK_TRUE(
      SUCCEEDED(ZolDrwDimServices::IsValidAsForeShortenedBeginingPointReference(reference, isValid)),
      return E_UNEXPECTED);
  // An unsuitable element is an ordinary negative answer; only a failed check above is an error.
  if (!isValid) return S_FALSE;

  const ZolIDrwDimDimension_var dimension = _annotation.Get();
  ZOL_CHECK_HANDLER(dimension, return E_UNEXPECTED);
  ZolIDrwDimDimensionLine_var dimensionLine;
  dimension->GetDimLine(dimensionLine);
  ZOL_CHECK_HANDLER(dimensionLine, return E_UNEXPECTED);
  ZolMathPoint2D first, second, third, foot;
  dimensionLine->GetPoints(first, second, third);
  ZolMathLine2D line;
  if (GetReferenceLine(path, ZolMathPoint2D(), line) != S_OK) return S_FALSE;
  // The foot is used as projected, without the clamp to the 0 to 1 range that MoveExtremity
  // applies.
  line.Project(third, foot);
  const double tolerance = ZolQozTolerances(_annotation.Get()).GetTolerance(ZolQozTolerances::Length);
  // The comparison is strict. With a tolerance of 0.01, a distance of 0.004 gives S_OK, while
  // exactly 0.01 gives S_FALSE.
  return third.DistanceTo(foot) < tolerance ? S_OK : S_FALSE;
}

HRESULT Extremity::MoveExtremity(ZolPathElement* underCursor, ZolMathPoint2D& point)
{
  const ZolIAnnDimensionLineForeshortenedEditor_var editor = _annotation.Get();
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  if (underCursor) {
    ZolMathLine2D line;
    // An element without a straight line ends the move before the reference or the point has been
    // touched.
    if (GetReferenceLine(underCursor, point, line) != S_OK) return S_FALSE;
    double place = 0;
    line.Project(point, place);
    // Keeps the end within the 0 to 1 range of the line: a place of 1.3 becomes 1.0, -0.2 becomes
    // 0.0 and 0.4 stays. The caller's point is overwritten with the result, so it learns where the
    // end really went.
    point = line.PointAt(std::clamp(place, 0.0, 1.0));
    // If the reference is refused, the begin point is not moved either.
    ZOL_CHECK_TRUE(SUCCEEDED(editor->SetBeginPointReference(underCursor->GetLeafElement())),
                   return E_UNEXPECTED);
  }
  ZOL_CHECK_TRUE(SUCCEEDED(editor->SetBeginPoint(point)), return E_UNEXPECTED);
  const ZolIDrwProperties_var properties = _annotation.Get();
  // The point is already set at this stage, so an error from here does not mean that nothing
  // moved.
  ZOL_CHECK_TRUE(properties && SUCCEEDED(properties->Refresh()), return E_UNEXPECTED);
  return S_OK;
}

HRESULT Extremity::IsExtremityLinked()
{
  const ZolIAnnDimensionLineForeshortenedEditor_var editor = _annotation.Get();
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  unsigned char isLinked = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(editor->IsLinked(isLinked)), return E_UNEXPECTED);
  // Both answers are success codes; test for S_OK to know whether there is a link.
  return isLinked ? S_OK : S_FALSE;
}

HRESULT Extremity::IsolateExtremity(unsigned char withUndo)
{
  const ZolIAnnDimensionLineForeshortenedEditor_var editor = _annotation.Get();
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  const HRESULT result = editor->Isolate();
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  // The undo step is created only once the isolation has succeeded. A caller that passes 0 gets no
  // step from here.
  if (withUndo)
    new ZolQelCreateGlobalUndo(ZolMsgCatalog::BuildMessage("ZolQelForeshortened", "Isolate.UndoTitle"), 1);
  return result;
}
