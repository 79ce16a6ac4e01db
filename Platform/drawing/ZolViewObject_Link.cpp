// How the place of a view hangs on that of another one.

#include "ZolIDrwRelation.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolQozTolerances.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

// Lets one view hang on another and keeps that hold in a single field, _link, with a reference, an
// active flag and an alignment of 0, 1 or 2, where 0 means none. The setters check first and then
// replace the field as a whole through Assign. GetAlignedMove trims a move of the hanging view
// itself, while Lead passes a move of the reference on to its followers. Both split the move with
// GetAcross, so what one holds back is just what the other hands on.
ZOL_TIE(ZolIQeiViewPositioningLink, ZolViewObject);
ZOL_TIE(ZolIDrwRelation, ZolViewObject);

// A deleted reference counts as none while _link goes on naming it, so the other methods ask here
// instead of reading the field.
ZolViewObject* ZolViewObject::GetReference() const
{
  auto* const reference = dynamic_cast<ZolViewObject*>(_link.reference.Get().GetObject());
  return reference && !reference->IsDeleted() ? reference : nullptr;
}

HRESULT ZolViewObject::GetReferenceView(ZolIQeiViewPositioningLink_var& reference)
{
  reference = GetReference();
  return S_OK;
}

bool ZolViewObject::CanHangOn(const ZolViewObject& reference) const
{
  if (IsSheetsOwn() || IsLockedOnSheet() || reference.GetParent() != GetParent()) return false;
  // If B hangs on A, A cannot hang on B, because the walk from B reaches A. The walk ends only
  // while the links form no ring, so each new link has to pass this test.
  for (const ZolViewObject* view = &reference; view; view = view->GetReference())
    if (view == this) return false;
  return true;
}

HRESULT ZolViewObject::SetReferenceView(const ZolIQeiViewPositioningLink_var& reference, int, int)
{
  ZOL_CHECK_HANDLER(reference, return E_INVALIDARG);
  ZolViewObject* const view = Find(reference);
  if (!view || !CanHangOn(*view)) return E_FAIL;
  // Active flag and alignment of a former link fall back to their defaults, since only the
  // reference is given.
  Assign(_link, {view});
  return S_OK;
}

HRESULT ZolViewObject::BreakLink()
{
  // Compares the field, not GetReference(), so a link to a deleted view is still cleared.
  if (_link == Hold()) return S_OK;
  Assign(_link, {});
  return S_OK;
}

HRESULT ZolViewObject::GetLinkRelation(ZolBaseUnknown_var& component, int& index, ZolBaseUnknown** relation)
{
  ZOL_CHECK_PTR(relation, return E_INVALIDARG);
  *relation = nullptr;
  if (!GetReference()) return E_FAIL;
  component = this;
  index = 1;
  // The pointer handed out carries a reference of its own, which the caller has to release.
  AddRef();
  *relation = this;
  return S_OK;
}

HRESULT ZolViewObject::Activate(int on)
{
  if (!GetReference()) return E_FAIL;
  Hold link = _link;
  link.isActive = on != 0;
  Assign(_link, link);
  return S_OK;
}

/** The part of a vector that leads away from the axis of that alignment. */
static ZolMathVector2D GetAcross(const ZolViewPlacement& reference, int alignment,
                                 const ZolMathVector2D& vector)
{
  if (!alignment) return vector;
  const ZolMathDirection2D across =
      reference.ToSheet(alignment == 1 ? ZolMathVector2D(0, 1) : ZolMathVector2D(1, 0));
  // Projects the vector on the axis: for alignment 1, an unturned reference and (3, 4), across is
  // (0, 1) and the result (0, 4).
  return across * (vector * across);
}

HRESULT ZolViewObject::SetAlignmentMode(int mode)
{
  ZOL_CHECK_TRUE(mode >= 0 && mode <= 2, return E_INVALIDARG);
  const ZolViewObject* const reference = GetReference();
  if (!reference) return E_FAIL;
  Hold link = _link;
  link.alignment = mode;
  Assign(_link, link);
  if (!mode) return S_OK;
  const ZolViewPlacement& axes = reference->_placement;
  const ZolMathVector2D way = _placement.position - axes.position, across = GetAcross(axes, mode, way);
  ZolMathVector2D along = way - across;
  if (along.Norm() <= ZolQozTolerances(ZolBaseUnknown_var(this)).GetTolerance(ZolQozTolerances::Length)) {
    // On the other axis it would lie on its reference, so it keeps its distance.
    const ZolMathDirection2D x = axes.ToSheet(ZolMathVector2D(1, 0)), y = axes.ToSheet(ZolMathVector2D(0, 1));
    // In mode 1 a view at (0, -50) from an unturned reference has across * y = -50 and goes to
    // (-50, 0), so the sign survives too.
    along = mode == 1 ? x * (across * y) : y * (across * x);
  }
  return SetPosition(axes.position + along);
}

ZolMathVector2D ZolViewObject::GetAlignedMove(const ZolMathVector2D& move)
{
  if (!IsActive() || !_link.alignment) return move;
  return move - GetAcross(GetReference()->_placement, _link.alignment, move);
}

void ZolViewObject::Lead(const ZolMathVector2D& move)
{
  const ZolSheetObject* const sheet = GetSheetObject();
  if (!sheet || !move.Norm()) return;
  for (ZolViewObject* view : sheet->GetViewObjects())
    if (view->GetReference() == this && view->_link.isActive)
      view->SetPosition(view->_placement.position + GetAcross(_placement, view->_link.alignment, move));
}
