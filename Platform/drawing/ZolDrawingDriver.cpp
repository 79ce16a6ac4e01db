/*
 * Builds documents, sheets, views and their contents by working straight on the objects behind the
 * interface handles. ViewOf, SheetOf and DrawingOf lead from a handle to its object, and their
 * null answer is how many functions here come to do nothing or return null. NewDrawing comes
 * first: it enters the drawing and its window in s_documents, the list that Add3DWindow extends
 * and Reset empties. The other functions change the objects they are given and keep no record of
 * them.
 */
#include "ZolDrawingDriver.h"

#include <set>

#include "Zol3DViewer.h"
#include "ZolCalloutObject.h"
#include "ZolDimensionFactory.h"
#include "ZolDittoObject.h"
#include "ZolDrawingObject.h"
#include "ZolDrwAreaFillCompute_R9.h"
#include "ZolEngine.h"
#include "ZolFilterOwner.h"
#include "ZolFoundation.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGeneratedItem.h"
#include "ZolIDrawing.h"
#include "ZolIDrwDimDimension.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolQesToolbox.h"
#include "ZolSheetObject.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"
#include "ZolWkvWindow.h"

namespace {

// The windows are held by references whose Get can come back empty, so each use tests for that.
// The first entry is the window that NewDrawing made.
struct Document {
  ZolVar<ZolDrawingObject> drawing;
  std::vector<ZolBaseUnknown_WR> windows;
};
std::vector<Document> s_documents;
// Exists for its initializer, which hands Reset to ZolFoundation at start-up; nothing reads the
// value.
[[maybe_unused]] const int s_reset = ZolFoundation::AddReset(4, &ZolDrawingDriver::Reset);

// Null for an empty handle, and also for one whose object is of another class.
ZolViewObject* ViewOf(const ZolIView_var& view)
{
  ZOL_CHECK_HANDLER(view, return nullptr);
  return dynamic_cast<ZolViewObject*>(view->GetImpl());
}

ZolSheetObject* SheetOf(const ZolISheet_var& sheet)
{
  ZOL_CHECK_HANDLER(sheet, return nullptr);
  return dynamic_cast<ZolSheetObject*>(sheet->GetImpl());
}

ZolDrawingObject* DrawingOf(const ZolIDrawing_var& drawing)
{
  ZOL_CHECK_HANDLER(drawing, return nullptr);
  return dynamic_cast<ZolDrawingObject*>(drawing->GetImpl());
}

}  // namespace

// ---- documents

ZolIDrawing_var ZolDrawingDriver::NewDrawing(int layout)
{
  const ZolVar<ZolDrawingObject> drawing = ZolTake(new ZolDrawingObject(layout ? "LayoutWkv" : "DrwDrawing"));
  ZolDocument* const session = drawing->OpenDocument();
  // CreateSheet takes this name to mean that no alias is set. It also adds the main and background
  // views and makes the sheet current.
  drawing->CreateSheet("AutomaticNaming", false);
  const auto editor = ZolTake(new ZolFrmEditor(ZolPathElement(drawing), session));
  ZolFrmWindow* const window =
      layout ? new ZolWkvWindow("Layout", editor) : new ZolFrmNavigGraphicWindow("Drawing", editor);
  window->SetViewer(new Zol2DViewer(window, "Viewer", 0, 800, 600));
  ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(window);
  // This window has to be the first in the list, because Add3DWindow takes the editor from there.
  s_documents.push_back({drawing, {window}});
  return drawing;
}

ZolFrmWindow* ZolDrawingDriver::Add3DWindow(const ZolIDrawing_var& drawing, const ZolMathPoint& origin,
                                            const ZolMathVector& sight, const ZolMathVector& up)
{
  // An empty handle or a drawing that NewDrawing did not make is not found and gives null.
  const auto document = std::ranges::find(s_documents, ZolVar(DrawingOf(drawing)), &Document::drawing);
  ZOL_CHECK_TRUE(document != s_documents.end(), return nullptr);
  const ZolVar<ZolFrmWindow> first = document->windows.front().Get();
  ZOL_CHECK_HANDLER(first, return nullptr);
  // Both windows share one editor, which is why a first window that is gone leaves nothing to
  // build on.
  auto* const window = new ZolFrmNavigGraphicWindow("Space", first->GetEditor());
  // The viewpoint gets the axes right, up and backwards, and the origin as its place. Sight (0, 1,
  // 0) with up (0, 0, 1) gives right (1, 0, 0) and backwards (0, -1, 0). Sight and up must be at
  // right angles, or the axes are skewed.
  auto* const viewer = new Zol3DViewer(window, "Viewer", 0, 800, 600);
  // A new camera looks along -z.
  *viewer->GetMain3DViewpoint() *=
      Zol4x4Matrix(ZolMathVectorf(sight ^ up), ZolMathVectorf(up), ZolMathVectorf(-sight),
                   ZolMathVectorf(origin - ZolMathPoint()));
  window->SetViewer(viewer);
  ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(window);
  document->windows.push_back(window);
  return window;
}

void ZolDrawingDriver::Reset()
{
  ZolDrwAreaFillCompute_R9::Reset();
  // Back to the default, so that a result set by one test does not reach the next.
  SetDressUpResult(DressUpSucceeds);
  const ZolEngine::Turn turn;
  // The list is emptied before the first document closes, so whatever calls back in meanwhile
  // finds no documents. The exchanged list keeps its entries until the loop ends.
  for (const Document& document : std::exchange(s_documents, {})) {
    document.drawing->Close();
    // Windows that are already gone are passed over.
    for (const ZolBaseUnknown_WR& known : document.windows)
      if (const ZolVar<ZolFrmWindow> window = known.Get()) window->RequestDelayedDestruction();
  }
}

// ---- sheets and views

ZolISheet_var ZolDrawingDriver::AddSheet(const ZolIDrawing_var& drawing, const ZolUnicodeString& name,
                                         int isDetail)
{
  ZolDrawingObject* const holder = DrawingOf(drawing);
  return holder ? holder->CreateSheet(name, isDetail != 0) : nullptr;
}

ZolIView_var ZolDrawingDriver::AddView(const ZolISheet_var& sheet, int type, const ZolMathPoint2D& position,
                                       double angle, double scale)
{
  ZolSheetObject* const holder = SheetOf(sheet);
  // CreateView also makes the new view the current one of its sheet. The placement follows when
  // the view already stands there.
  ZolViewObject* const view = holder ? ZolDrawingObject::CreateView(holder, type) : nullptr;
  if (view) view->SetPlacement({position, angle, scale});
  return view;
}

ZolIView_var ZolDrawingDriver::AddDetail(const ZolISheet_var& sheet, const ZolUnicodeString& name)
{
  constexpr int OfDetails = ZolViewObject::Front;
  ZolVar<ZolViewObject> detail;
  if (sheet)
    detail = ZolDrawingObject::CreateView(SheetOf(sheet), OfDetails);
  else
    detail = ZolTake(new ZolViewObject("DrwDetail", OfDetails));
  // Catches a sheet handle that leads to no sheet object as well, since CreateView then returns
  // null.
  ZOL_CHECK_HANDLER(detail, return nullptr);
  if (!sheet) {  // it has stood elsewhere: whoever puts it on a sheet does not create it
    // Being added to a passing sheet and taken out again leaves the detail without a parent, but
    // no longer as an object that was never on a sheet.
    const auto former = ZolTake(new ZolFeatureObject("Sheet"));
    former->AddChild(detail);
    former->RemoveChild(detail);
  }
  detail->SetAlias(name);
  return detail;
}

void ZolDrawingDriver::SetViewState(const ZolIView_var& view, int locked, int updateStatus, int isolated)
{
  if (ZolViewObject* const object = ViewOf(view))
    object->SetState({locked != 0, updateStatus, isolated != 0});
}

ZolBaseUnknown* ZolDrawingDriver::NewFilterOwner(const ZolIView_var& view, const ZolUnicodeString& name,
                                                 bool isDisplaying)
{
  ZolViewObject* const holder = ViewOf(view);
  ZOL_CHECK_PTR(holder, return nullptr);
  const auto owner = ZolTake(new ZolFilterOwner(name, isDisplaying));
  holder->AddChild(owner);
  // The local reference ends here, and the view holds the owner as its child. The pointer is good
  // for as long as that lasts.
  return owner;
}

void ZolDrawingDriver::ShowBackground(const ZolIView_var& view, int shown)
{
  ZolViewObject* const object = ViewOf(view);
  if (!object) return;
  ZolViewObject::State state = object->GetState();
  state.isBackgroundHidden = !shown;
  object->SetState(state);
  // Comes after the new state is set, so that the update works with it.
  ZolQesToolbox::UpdateOnBackgroundChange(view, 0);
}

void ZolDrawingDriver::BreakView(const ZolIView_var& view, const ZolMathPoint2D& low,
                                 const ZolMathPoint2D& high, const ZolMathVector2D& shift)
{
  ZolViewObject* const object = ViewOf(view);
  if (!object) return;
  ZolViewObject::State state = object->GetState();
  // Bands add up: each call appends one and keeps the earlier ones.
  state.bands.push_back({low, high, shift});
  object->SetState(state);
}

void ZolDrawingDriver::SetGeneration(const ZolIView_var& view, ZolBaseUnknown* generation, int kind)
{
  if (ZolViewObject* const object = ViewOf(view)) object->SetGeneration(generation, kind);
}

void ZolDrawingDriver::SetSheetFormat(const ZolISheet_var& sheet, double width, double height)
{
  ZolSheetObject* const object = SheetOf(sheet);
  if (!object) return;
  // Starts from the present properties, so everything but the format stays as it was.
  ZolSheetObject::Properties properties = object->GetProperties();
  properties.width = width;
  properties.height = height;
  object->SetProperties(properties);
}

void ZolDrawingDriver::SetSheetLocked(const ZolISheet_var& sheet, int locked)
{
  if (ZolSheetObject* const object = SheetOf(sheet)) object->SetLocked(locked != 0);
}

void ZolDrawingDriver::SetSaved(const ZolIDrawing_var& drawing, int saved)
{
  ZolDrawingObject::Find(drawing)->SetSaved(saved != 0);
}

void ZolDrawingDriver::SetModelScale(const ZolIDrawing_var& drawing, ZolVrnScale scale)
{
  if (ZolDrawingObject* const object = DrawingOf(drawing)) object->SetModelScale(scale);
}

// ---- what lies in views

ZolBaseUnknown_var ZolDrawingDriver::AddDitto(const ZolIView_var& view, const ZolIView_var& detail,
                                              const double t[6])
{
  ZolViewObject* const holder = ViewOf(view);
  ZOL_CHECK_PTR(holder && t, return nullptr);
  const auto ditto = ZolTake(new ZolDittoObject);
  // The ditto is in its view before it gets its detail, so SetDetail works on one that already has
  // its place. The transformation is tried only when the detail is accepted.
  holder->AddChild(ditto);
  if (ditto->SetDetail(ViewOf(detail)) && SUCCEEDED(ditto->SetTransformation(t))) return ditto;
  // Takes back the child added above, so that a refusal leaves no half-made ditto in the view.
  ditto->Delete();
  return nullptr;
}

ZolIDrwDimDimension_var ZolDrawingDriver::AddDimension(const ZolIView_var& view, int type,
                                                       const std::vector<ZolMathPoint2D>& points)
{
  ZolViewObject* const holder = ViewOf(view);
  const bool isAngle = ZolIsAngleType(type);
  // Exactly three points for an angle and two for all other types, as the branches below index
  // them without a further test.
  ZOL_CHECK_TRUE(holder && points.size() == (isAngle ? 3 : 2), return nullptr);
  ZolDimensionRecord record;
  record.type = static_cast<ZolDrwDimType>(type);
  // The first point is the apex of an angle or the centre of a circle. The second point of a
  // circle only gives the radius: centre (0, 0) and point (3, 4) make it 5. Diameter types are
  // recorded by the radius too.
  if (isAngle)
    record.source = ZolDimensionSource::FromAngle(points[0], points[1], points[2]);
  else if (ZolIsRadiusType(type) || ZolIsDiameterType(type))
    record.source = ZolDimensionSource::FromCircle(points[0], points[0].DistanceTo(points[1]));
  else
    record.source = ZolDimensionSource::FromPoints(points[0], points[1]);
  const ZolVar<ZolDimensionObject> dimension = ZolCreateDimension(record);
  // When the factory returns no dimension, the view stays as it was and the result is null.
  if (dimension) holder->AddChild(dimension);
  return dimension;
}

void ZolDrawingDriver::SetCumulated(const ZolIDrwDimDimension_var& dimension, int on)
{
  ZolDimensionObject* const object = ZolDimensionObject::Find(dimension);
  ZOL_ENSURE_PTR(object);
  object->SetCumulated(on != 0);
}

// Walks the whole tree below the holder, but takes the strings only of texts that lie directly in
// a callout. For any other child the letter stays empty and is not entered.
static void CollectLetters(const ZolFeatureObject& holder, std::set<std::string>& letters)
{
  for (int i = 1; i <= holder.GetChildCount(); ++i) {
    ZolFeatureObject* const child = holder.GetChild(i);
    auto* const text = dynamic_cast<ZolTextObject*>(child);
    ZolUnicodeString letter;
    if (text && dynamic_cast<const ZolCalloutObject*>(&holder)) text->GetString(letter);
    if (!letter.IsEmpty()) letters.insert(letter.ToUtf8());
    CollectLetters(*child, letters);
  }
}

/** No two callouts of a drawing have the same: A to Z, then AA to ZZ. */
static std::string FindFreeLetter(const ZolViewObject& view)
{
  // A view that stands in no drawing is searched by itself, so its letters are unique only within
  // it.
  const ZolSheetObject* const sheet = view.GetSheetObject();
  const ZolFeatureObject* const drawing = sheet ? sheet->GetDrawingObject() : nullptr;
  std::set<std::string> taken;
  CollectLetters(drawing ? *drawing : view, taken);
  // One letter is repeated, never mixed: after A comes B, after Z comes AA, and after AA comes BB,
  // not AB. ZZ would be followed by AAA, so the search ends however many are taken.
  std::string letter = "A";
  while (taken.contains(letter))
    letter = letter.back() < 'Z' ? std::string(letter.size(), static_cast<char>(letter.back() + 1))
                                 : std::string(letter.size() + 1, 'A');
  return letter;
}

ZolBaseUnknown_var ZolDrawingDriver::AddCallout(const ZolIView_var& view, int kind, const ZolMathPoint2D& p1,
                                                const ZolMathPoint2D& p2, ZolBaseUnknown* specification)
{
  ZolViewObject* const holder = ViewOf(view);
  // Break is the highest kind. Two equal points are refused, as they give the callout no
  // direction.
  ZOL_CHECK_TRUE(holder && kind >= 0 && kind <= ZolCalloutObject::Break && !(p1 == p2), return nullptr);
  const auto callout =
      ZolTake(new ZolCalloutObject(static_cast<ZolCalloutObject::Kind>(kind), p1, p2, specification));
  // Only generated views have callouts whose texts are ordinary ones.
  const char* const typeName = holder->IsGenerated()    ? "DrwText"
                               : holder->IsLayoutView() ? "ZolAnnCalloutTextProxy"
                                                        : "AnnCalloutText";
  // Sections and projections get two texts, one for each arrow, both with the same letter. The
  // other kinds get one.
  const bool hasArrows = kind == ZolCalloutObject::Section || kind == ZolCalloutObject::Projection;
  // Found once, before the callout is in the view, so both texts share it and do not count as
  // taken themselves.
  const std::string letter = FindFreeLetter(*holder);
  for (int i = 0; i < (hasArrows ? 2 : 1); ++i) {
    const auto text = ZolTake(new ZolTextObject(letter.c_str(), typeName));
    text->SetAnchorPoint(ZolDrwAnchorMiddleCenter);
    callout->AddChild(text);
  }
  // From here on the callout stands in its view, and only then are its length and the places of
  // its texts worked out. The length is set first, before the places are asked for.
  holder->AddChild(callout);
  constexpr double ArrowLength = 10;
  callout->SetLength(ArrowLength * callout->GetMillimetre());
  const auto places = callout->GetTextPlaces();
  // Children are counted from 1 and places from 0. The loop ends at the first missing text, so
  // there must be at least as many places as texts.
  for (int i = 1; auto* const text = callout->FindChild<ZolTextObject>(i); ++i)
    text->SetPosition(places[i - 1].GetX(), places[i - 1].GetY());
  return callout;
}

ZolBaseUnknown_var ZolDrawingDriver::AddGeneratedItem(const ZolIView_var& view, const ZolPlaneCurve* curve,
                                                      const ZolMathPoint2D& place, ZolBaseUnknown* linked,
                                                      ZolBaseUnknown* geometry)
{
  ZolViewObject* const holder = ViewOf(view);
  if (!holder) return nullptr;
  // Generic because curve and point are different classes. The common handle it returns gives both
  // branches below one type. The source is set before the item enters the view.
  const auto add = [&](auto item) {
    item->SetSource(linked, geometry);
    holder->AddChild(item);
    return ZolBaseUnknown_var(item);
  };
  // The curve is cloned, so the caller keeps its own. The place matters only when there is no
  // curve.
  return curve ? add(ZolTake(new ZolGeneratedCurve(curve->Clone())))
               : add(ZolTake(new ZolGeneratedPoint(place)));
}

void ZolDrawingDriver::AddFace(const ZolBaseUnknown_var& edge, int viewing, int surface, ZolBaseUnknown* face)
{
  auto* const item = dynamic_cast<ZolGeneratedItem*>(edge->GetImpl());
  ZOL_ENSURE_PTR(item);
  item->AddFace(viewing, surface, face);
}

void ZolDrawingDriver::SetAxis(const ZolBaseUnknown_var& edge, const ZolMathPoint2D& from,
                               const ZolMathPoint2D& to)
{
  // Narrower than in AddFace: a generated point does not pass this cast.
  auto* const item = dynamic_cast<ZolGeneratedCurve*>(edge->GetImpl());
  ZOL_ENSURE_PTR(item);
  item->SetAxis(from, to);
}

int ZolDrawingDriver::CountChildren(const ZolIView_var& view, const char* componentName)
{
  const ZolViewObject* const holder = ViewOf(view);
  int count = 0;
  // Direct children only. A missing view counts as 0, because the holder is part of the loop
  // condition.
  for (int i = 1; holder && i <= holder->GetChildCount(); ++i)
    count += holder->GetChild(i)->IsAKindOf(componentName);
  return count;
}
