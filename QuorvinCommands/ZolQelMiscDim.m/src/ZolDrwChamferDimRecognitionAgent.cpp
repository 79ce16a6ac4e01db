/*
 * Recognizes a chamfer under the mouse together with the two lines it joins, highlights them and
 * numbers them. Each notification goes through CheckPath, which keeps, drops or renews the
 * recognition; Recognize sorts the lines around the chamfer by side and looks for one reference at
 * each end. The lines of the view are gathered once and kept until the view changes or something
 * is undone or redone. The mouse then only decides which reference comes first, and the picture at
 * the end is drawn from this state.
 */
#include "ZolDrwChamferDimRecognitionAgent.h"

#include "IDMCurve2D.h"
#include "IDMLine2D.h"
#include "Zol2DPictureReps.h"
#include "ZolAfrUndoServices.h"
#include "ZolChamferFaces.h"
#include "ZolDrwChamferDimPickAgent.h"
#include "ZolDrwCoordConverter.h"
#include "ZolEventDistribution.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwResult.h"
#include "ZolIHlrView.h"
#include "ZolISketch.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolDrwChamferDimRecognitionAgent, Implementation, ZolPathElementAgent, "ZolNull");

typedef ZolDrwChamferDimRecognitionAgent Agent;

Agent::ZolDrwChamferDimRecognitionAgent(const ZolString& name, ZolDrwChamferDimPickAgent& chamferAgent)
    : ZolPathElementAgent(name, nullptr, PicksOne), _chamferAgent(chamferAgent)
{
  SetTopmostOnly();
  // Undo and redo can take away or bring back lines that are remembered here.
  for (const char* const event : {ZolAfterUndoNotif::ClassName(), ZolAfterRedoNotif::ClassName()})
    AddCallback(ZolAfrGetUIUndoRedoCallbackManager(), event, &Agent::OnUndoOrRedo);
}

// ---- the mouse

ZolBaseUnknown* Agent::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification);
  _mouse = indication ? std::optional(indication->GetSheetPoint()) : std::nullopt;
  const bool isLeft = notification->IsAKindOf(ZolEndPreactivate::ClassName());
  // When the mouse leaves, an empty path is checked, which drops the recognition.
  CheckPath(isLeft ? ZolVar<ZolPathElement>()
                   : ZolEventDistribution::Ask<ZolPathElement>(from, notification));
  return nullptr;
}

void Agent::CheckPath(ZolPathElement* path)
{
  const ZolVar<ZolPathElement> chamfer = path ? ZolTake(_chamferAgent.DecodePath(path)) : nullptr;
  const ZolBaseUnknown_var element = chamfer ? chamfer->GetLeafElement() : nullptr;
  // Still on the same chamfer: nothing is searched again, and a redraw follows only if the
  // references change places.
  if (element && element == _chamfer) {
    if (PutNearestFirst()) OnModify();
    return;
  }
  Forget();
  const ZolIView_var view = chamfer ? chamfer->FindElement(ZolIView::ClassId()) : nullptr;
  if (!view) return;
  // Compared before _view is replaced, as the gathered lines belong to the old view.
  if (_view != view) ForgetLines();
  _view = view;
  Recognize(element);
}

void Agent::Forget()
{
  _chamfer = nullptr;
  if (!_recognized.Size()) return;
  // Must come before the list is emptied, since the highlight is taken off the elements in it.
  Highlight(false);
  _recognized.RemoveAll();
  for (Reference& reference : _references) reference = {};
  OnModify();
}

void Agent::ForgetLines()
{
  // An unset list means not yet searched, while an empty one means searched without result.
  for (auto& lines : _lines) lines.reset();
}

void Agent::OnUndoOrRedo(const char*, void*, ZolNotification*, void*, int)
{
  Forget();
  ForgetLines();
}

void Agent::Highlight(bool on)
{
  ZolSktEditorToolbox::PutElemsInEditorSO(GetEditor(), _recognized, ZolQeuEditorToolbox::HighlightedSet,
                                          on ? ZolQeuEditorToolbox::Add : ZolQeuEditorToolbox::Remove);
}

// ---- the lines around the chamfer

static ZolSegment GetSegment(const ZolBaseUnknown_var& line)
{
  // Without a curve both ends stay at the origin.
  double start[2] = {}, end[2] = {};
  if (const IDMCurve2D_var curve = line) curve->GetEndPoints(start, end);
  return {ZolMathPoint2D(start), ZolMathPoint2D(end)};
}

void Agent::Recognize(const ZolBaseUnknown_var& element)
{
  const ZolQozTolerances tolerances(_view);
  const ZolChamferLine chamfer(GetSegment(element),
                               {.distance = 10 * tolerances.GetTolerance(ZolQozTolerances::Length),
                                .angle = 100000 * tolerances.GetTolerance(ZolQozTolerances::Angle)});
  // Set before the references are sought, as ChooseReferencePair reads it, and kept even if there
  // are none: CheckPath then does not search again while the mouse stays on this line.
  _chamfer = element;
  typedef ZolChamferLine Line;
  Candidates bySide[Line::ForwardRight + 1];
  for (const Candidate& candidate : CollectCandidates(chamfer, ZolIDrawItem_var(element) != nullptr))
    bySide[chamfer.GetSide(candidate.line)].push_back(candidate);
  // Both references must leave the chamfer to the same side, one from each end. The left pair is
  // tried first, and the right one only if that fails.
  if (!ComputeReferences(chamfer, bySide[Line::ForwardLeft], bySide[Line::BackwardLeft]) &&
      !ComputeReferences(chamfer, bySide[Line::BackwardRight], bySide[Line::ForwardRight]))
    return;

  // The pieces of a chamfer cut by other lines are highlighted as well, but only between the two
  // corners, which are known only now. The chamfer passes this test itself if it is among the
  // candidates.
  for (const Candidate& piece : bySide[Line::Collinear])
    if (chamfer.LiesWithin(piece.line, GetCorner(1), GetCorner(2))) _recognized.Append(piece.element);
  PutNearestFirst();
  Highlight(true);
  OnModify();
}

void Agent::FindLines(bool isGenerated)
{
  // Set up before the search, so a view without such lines is not searched at each move.
  ZolListValZolBaseUnknown_var& lines = _lines[isGenerated].emplace();
  ZolListValZolBaseUnknown_var found;
  ZolIHlrView_var items;
  if (!isGenerated) {
    if (const ZolISketch_var sketch = _view) sketch->ListGeometry(IDMLine2D::ClassId(), found);
    for (const ZolBaseUnknown_var& line : found)
      if (!ZolIDrawItem_var(line)) lines.Append(line);
  } else if (const ZolIDrwResult_var result = _view;
             result && SUCCEEDED(result->GetHlrView(items)) && items) {
    items->GetItems(found);
    // Gathered from last to first. Chain also starts from the back, so the pieces are tried in the
    // view's own order.
    for (int i = found.Size(); i >= 1; --i)
      if (IDMLine2D_var(found[i]) && ZolIDrawItem_var(found[i])->GetItemType() != 's') lines.Append(found[i]);
  }
}

Agent::Candidates Agent::CollectCandidates(const ZolChamferLine& chamfer, bool isGenerated)
{
  if (!_lines[isGenerated]) FindLines(isGenerated);
  Candidates met;
  std::vector<ZolSegment> segments;
  for (const ZolBaseUnknown_var& element : *_lines[isGenerated]) {
    if (element->IsNull()) continue;
    const ZolSegment line = GetSegment(element);
    // A drawn chamfer has ends in common with its neighbours, the edges of a part can be cut by others.
    if (!(isGenerated ? chamfer.Holds(line.start) || chamfer.Holds(line.end) : chamfer.EndsWith(line)))
      continue;
    met.push_back({element, line});
    segments.push_back(line);
  }
  // Edges need only have an end on the endless line, so some may lie far off; Chain keeps those
  // that hang together with the chamfer. The two lists grow in step, so its indices fit both.
  if (!isGenerated) return met;
  Candidates chained;
  for (const std::size_t i : chamfer.Chain(segments)) chained.push_back(met[i]);
  return chained;
}

// ---- the references

std::pair<const Agent::Candidate*, const Agent::Candidate*> Agent::ChooseReferencePair(
    const Candidates& first, const Candidates& second) const
{
  if (first.empty() || second.empty()) return {};
  // Where faces do not count, the first candidate at each end is taken.
  if (!ZolIDrawItem_var(_chamfer) || ZolGetEdgeMeasuring(_view) == ZolEdgesAsDrawn)
    return {&first.front(), &second.front()};
  const auto facesOf = [this](const ZolBaseUnknown_var& edge) { return ZolChamferFaces(edge, _view); };
  const ZolChamferFaces chamfer = facesOf(_chamfer);
  // The first pair whose faces suit the chamfer wins. The pointers lead into the caller's lists
  // and hold only as long as those do.
  for (const Candidate& a : first)
    for (const Candidate& b : second)
      if (chamfer.LiesBetween(facesOf(a.element), facesOf(b.element))) return {&a, &b};
  return {};
}

bool Agent::ComputeReferences(const ZolChamferLine& chamfer, const Candidates& first,
                              const Candidates& second)
{
  const auto [a, b] = ChooseReferencePair(first, second);
  // There are either two references or none, so one test is enough. Nothing has been changed by
  // then, and the caller can try the other side.
  if (!a) return false;
  int i = 0;
  for (const Candidate* const chosen : {a, b}) {
    _recognized.Append(chosen->element);
    const auto path = ZolTake(new ZolPathElement(chosen->element));
    path->AddFatherElement(_view);
    _references[i++] = {path, chosen->line.GetMiddle(), chamfer.GetCorner(chosen->line)};
  }
  return true;
}

bool Agent::PutNearestFirst()
{
  if (!_mouse || !_recognized.Size()) return false;
  ZolMathPoint2D mouse = *_mouse;
  // The mouse is known on the sheet and the corners in the view, so they can be compared only
  // after this.
  ZolDrwCoordConverter(_view).SheetToView(mouse);
  // At equal distances the order stays.
  if (mouse.DistanceTo(GetCorner(1)) <= mouse.DistanceTo(GetCorner(2))) return false;
  std::swap(_references[0], _references[1]);
  return true;
}

// ---- what is shown

namespace {

/** A number on the middle of the chamfer and on each corner. */
class ZolDrwChamferDimRecognitionVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDrwChamferDimRecognitionVisu);

public:
  ZolDrwChamferDimRecognitionVisu() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    bag->SetPickMode(1);
    const auto* const agent = ZolSysDynamicCast<Agent>(GetImpl());
    // With nothing recognized the picture is an empty bag.
    if (!agent || !agent->GetReference1Path()) return bag;

    ZolIView_var view;
    agent->GetRecognitionView(view);
    const std::unique_ptr<Zol3x3Matrix> onSheet(ZolDrwCoordConverter(view).GetViewToSheetMatrix());
    // The corners are in the coordinates of the view, and the matrix brings them onto the sheet.
    if (onSheet) bag->SetMatrix(*onSheet);
    const ZolMathPoint2D &first = agent->GetCorner(1), &second = agent->GetCorner(2);
    AddSymbol(*bag, "S_DrwParent1", ZolSegment{first, second}.GetMiddle());
    // The corner nearer to the mouse gets this one, as PutNearestFirst has put it first.
    AddSymbol(*bag, "S_DrwParent2", first);
    AddSymbol(*bag, "S_DrwParent3", second);
    return bag;
  }

private:
  static void AddSymbol(Zol2DBagRep& bag, const char* name, const ZolMathPoint2D& at)
  {
    const auto image = ZolTake(ReadBMPPixelImage(name, 1));
    if (!image) return;
    const auto transparent = ZolTake(image->Duplicate(ZolPixelImage::Transparent));
    transparent->SetTransparency(0);
    auto* const symbol = new Zol2DImagePixelRep(ZolMathPoint2Df(at), transparent);
    symbol->SetAlphaMode(1);
    bag.AddChild(symbol);
  }
};

ZOL_REGISTER(ZolDrwChamferDimRecognitionVisu, DataExtension, ZolI2DGeoVisu,
             "ZolDrwChamferDimRecognitionAgent");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolDrwChamferDimRecognitionVisu);
