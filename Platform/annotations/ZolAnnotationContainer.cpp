/*
 * Creates annotations in the view that it extends, and lists those that are there. The creating
 * methods check coordinates and elements, make the object, add it to the view's children and hand
 * it back. Add and Put serve the plain cases, Lead and ZolAddWithLeader those with a leader, while
 * arrows, pictures and template instances join the view by their own route. Ties to other elements
 * are made only once the object is in the view.
 */
#include "ZolAnnotationContainer.h"

#include "ZolArrowObject.h"
#include "ZolFramedTextObject.h"
#include "ZolGDTObject.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwPictureFactory.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIStringList.h"
#include "ZolIView.h"
#include "ZolImage.h"
#include "ZolLabelObject.h"
#include "ZolLeaderObject.h"
#include "ZolPictureObject.h"
#include "ZolRoughObject.h"
#include "ZolTableObject.h"
#include "ZolWeldingObject.h"

ZOL_REGISTER(ZolAnnotationContainer, CodeExtension, ZolBaseUnknown, "View", "ViewWkv", "DrwDetail");
// The extension is registered for three kinds of object; the condition withholds these interfaces
// from one that is not a view.
ZOL_TIE_WHEN(ZolIAnnAnnotationSet, ZolAnnotationContainer, ZolAnnotationContainer::IsView);
ZOL_TIE_WHEN(ZolIAnnBaseFactory, ZolAnnotationContainer, ZolAnnotationContainer::IsView);
ZOL_TIE_WHEN(ZolIDftAnnotationFactory, ZolAnnotationContainer, ZolAnnotationContainer::IsView);
ZOL_TIE_WHEN(ZolIDrwPictureFactory, ZolAnnotationContainer, ZolAnnotationContainer::IsView);

bool ZolAnnotationContainer::IsView() const { return ZolIView_var(GetImpl()); }

ZolFeatureObject& ZolAnnotationContainer::GetView() const
{
  // The extended object has to be a ZolFeatureObject, since the result of the cast is used at
  // once.
  return *ZolSysDynamicCast<ZolFeatureObject>(GetImpl());
}

// ---- set

HRESULT ZolAnnotationContainer::GetAnnotations(ZolListValZolBaseUnknown_var& annotations)
{
  ZolListAnnotations(GetView(), nullptr, annotations);
  return S_OK;
}

HRESULT ZolAnnotationContainer::GetAnnotations(ZolAnnAnnotationFilter& filter,
                                               ZolListValZolBaseUnknown_var& annotations)
{
  ZolListAnnotations(GetView(), &filter, annotations);
  return S_OK;
}

// ---- texts

/** Whether a new annotation can stand there and hang on these elements, which may be null. */
static bool IsPossible(std::initializer_list<double> coordinates,
                       std::initializer_list<ZolBaseUnknown*> elements = {})
{
  // NaN and infinity are refused. Null elements pass, being optional, but one that reports IsNull
  // does not.
  return std::all_of(coordinates.begin(), coordinates.end(), [](double x) { return std::isfinite(x); }) &&
         std::none_of(elements.begin(), elements.end(),
                      [](ZolBaseUnknown* element) { return element && element->IsNull(); });
}
static bool IsPossible(const ZolMathPoint2D& a, const ZolMathPoint2D& b = {},
                       std::initializer_list<ZolBaseUnknown*> elements = {})
{
  return IsPossible({a.GetX(), a.GetY(), b.GetX(), b.GetY()}, elements);
}

static void Put(ZolFeatureObject& view, ZolAnnotationObject& annotation, double x, double y)
{
  // Style and position come first, so the annotation enters the view with both in place.
  annotation.ApplyCurrentStyle();
  annotation.SetPosition(x, y);
  view.AddChild(&annotation);
}

template <class Annotation>
ZolVar<Annotation> ZolAnnotationContainer::Add(Annotation* made, double x, double y)
{
  const ZolVar<Annotation> annotation = ZolTake(made);
  Put(GetView(), *annotation, x, y);
  return annotation;
}

HRESULT ZolAddWithLeader(ZolFeatureObject& view, ZolAnnotationObject* made, const ZolMathPoint2D& anchor,
                         const ZolMathPoint2D& position, ZolBaseUnknown_var& annotation)
{
  // Ownership is taken before the check, so the object is released when the points are refused.
  const ZolVar<ZolAnnotationObject> added = ZolTake(made);
  ZOL_CHECK_TRUE(IsPossible(anchor, position), return E_INVALIDARG);
  Put(view, *added, position.GetX(), position.GetY());
  ZolBaseUnknown_var leader;
  added->AddLeader(-1, anchor, leader, -1);
  annotation = added;
  return S_OK;
}

/** A leader from the free end to the annotation, which comes to stand so that the leader starts at `start`. */
static ZolBaseUnknown_var Lead(ZolAnnotationObject& annotation, const ZolMathPoint2D& end,
                               const ZolMathPoint2D& start)
{
  ZolBaseUnknown_var leader;
  annotation.AddLeader(-1, end, leader, -1);
  // The start is known only once the leader exists, so the annotation is moved afterwards by the
  // gap: wanted (10, 5) and found (12, 5) moves it by (-2, 0).
  const ZolMathVector2D off = start - annotation.FindLeader(1)->GetLocation(0);
  annotation.Translate(off.GetX(), off.GetY());
  return leader;
}

ZolIDrwText_var ZolAnnotationContainer::CreateText(double x, double y, const ZolUnicodeString& text)
{
  ZOL_CHECK_TRUE(IsPossible({x, y}), return nullptr);
  return Add(new ZolTextObject(text), x, y);
}

ZolIDrwText_var ZolAnnotationContainer::CreateTextWithLeader(int, ZolIDrwLeader_var& leader, double x,
                                                             double y, const ZolUnicodeString& text)
{
  const ZolIDrwText_var made = CreateText(x, y, text);
  // End and start are the same point here, so the text is moved until its leader starts at (x, y).
  // A refused text leaves the leader null.
  leader = made ? Lead(*ZolSysDynamicCast<ZolTextObject>(made), {x, y}, {x, y}) : nullptr;
  return made;
}

HRESULT ZolAnnotationContainer::CreateBalloon(const ZolMathPoint2D& anchor, const ZolMathPoint2D& position,
                                              const ZolUnicodeString& text, ZolBaseUnknown_var& balloon)
{
  return ZolAddWithLeader(GetView(), new ZolBalloonObject(text), anchor, position, balloon);
}

// ---- tables, arrows, labels

HRESULT ZolAnnotationContainer::CreateTable(const ZolMathPoint2D& position, int rows, int columns,
                                            double rowHeight, double columnWidth, ZolIDrwTable_var& table)
{
  // The two sizes go in as a point to be tested for finiteness, because infinity would pass the
  // tests for greater than 0.
  ZOL_CHECK_TRUE(IsPossible(position, {rowHeight, columnWidth}) && rowHeight > 0 && columnWidth > 0 &&
                     ZolTableObject::IsPossible(rows, columns),
                 return E_INVALIDARG);
  table = Add(new ZolTableObject(rows, columns, rowHeight, columnWidth), position.GetX(), position.GetY());
  return S_OK;
}

HRESULT ZolAnnotationContainer::CreateTable(double x, double y, ZolIStringList* titles, ZolIStringList* cells,
                                            int columns, ZolIDrwTable_var& table)
{
  if (!titles || !cells || columns < 1 || !IsPossible({x, y})) return E_INVALIDARG;
  ZolListValZolUnicodeString texts;
  int cellCount = 0;
  cells->GetCount(cellCount);
  for (int i = 0; i < columns + cellCount; ++i) {
    ZolUnicodeString text;
    // Titles come first and so take the first row; the cells follow from their index 0.
    i < columns ? titles->GetItem(i, text) : cells->GetItem(i - columns, text);
    texts.Append(text);
  }
  // Rounds up so that a partly filled last row counts: 3 columns and 7 cells make 10 texts and (10
  // + 2) / 3 = 4 rows.
  const int rows = (texts.Size() + columns - 1) / columns;
  constexpr double RowHeight = 3.5, ColumnWidth = 17.5;
  if (!ZolTableObject::IsPossible(rows, columns)) return E_INVALIDARG;
  table = Add(new ZolTableObject(rows, columns, RowHeight, ColumnWidth, &texts), x, y);
  return S_OK;
}

HRESULT ZolAnnotationContainer::CreateArrow(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2, int symbol1,
                                            int symbol2, ZolBaseUnknown* element1, ZolBaseUnknown* element2,
                                            ZolBaseUnknown_var& arrow)
{
  ZOL_CHECK_TRUE(IsPossible(p1, p2, {element1, element2}), return E_INVALIDARG);
  constexpr int OfStyle = -999;
  // The value -999 asks for the symbol of the arrow style; other values go through as given.
  if (symbol1 == OfStyle) symbol1 = ZolFindStyleSymbol("Arrow", "Start.Symbol");
  if (symbol2 == OfStyle) symbol2 = ZolFindStyleSymbol("Arrow", "End.Symbol");
  const auto made = ZolTake(new ZolArrowObject(p1, p2, symbol1, symbol2));
  GetView().AddChild(made);
  // The last argument tells the ends apart: 1 for the one at p1, 0 for the one at p2. Either may
  // stay free.
  if (element1) made->AttachEnd(element1, p1, 1);
  if (element2) made->AttachEnd(element2, p2, 0);
  arrow = made;
  return S_OK;
}

HRESULT ZolAnnotationContainer::Create2DSymbol(ZolBaseUnknown* content, const ZolMathPoint2D& position,
                                               ZolBaseUnknown_var& label)
{
  ZOL_CHECK_TRUE(IsPossible(position, {}, {content}), return E_INVALIDARG);
  const auto made = Add(new ZolLabelObject, position.GetX(), position.GetY());
  if (content && FAILED(made->SetContent(content))) {
    // The label already stands in the view, so it has to be deleted when the content is refused.
    // Null content is no failure and leaves the label without any.
    made->Delete();
    return E_FAIL;
  }
  label = made;
  return S_OK;
}

/** Its leaders no longer follow what those of its original follow. */
static void FreeLeaders(ZolLeaderCarrier& carrier)
{
  // Leaders count from 1 and a null ends the loop. They can carry leaders themselves, hence the
  // recursion.
  for (int i = 1; ZolLeaderObject* const leader = carrier.FindLeader(i); ++i) {
    leader->SetAssociativePosition(nullptr);
    leader->SetAssociativeOrientation(nullptr);
    FreeLeaders(*leader);
  }
}

/** The leader is to end there. On the sheet the instance lies beside that point as the template does beside its own. */
static void PlaceByLeader(ZolAnnotationObject& instance, const ZolAnnotationObject& original,
                          ZolLeaderObject& leader, const ZolMathPoint2D& end)
{
  const ZolViewMeasure from = original.GetViewMeasure(), to = instance.GetViewMeasure();
  // Applied from right to left: bring the leader's end to the origin, scale by the ratio of the
  // millimetres, turn by the difference of the angles, move to the wanted end. With ratio 2 and a
  // quarter turn, a place 10 units from the old end comes to lie 20 units from the new one, a
  // quarter turn on.
  const ZolMathTransformation2D placement =
      ZolMathTransformation2D(end - ZolMathPoint2D()) *
      ZolMathTransformation2D(to.angle - from.angle, {}, ZolMathTransformation2D::Rotation) *
      ZolMathTransformation2D(to.millimetre / from.millimetre, {}, ZolMathTransformation2D::Scaling) *
      ZolMathTransformation2D(ZolMathPoint2D() - leader.GetLocation(1));
  // The placement maps from the coordinates that the instance has now, so it must be worked out
  // before the instance or its leaders move.
  const ZolMathPoint2D place = placement * instance.GetFollowingPoint(0);
  instance.SetPosition(place.GetX(), place.GetY());
  for (int i = 1; ZolLeaderObject* const each = instance.FindLeader(i); ++i) each->Transform(placement);
}

/** The text of a cell has its place from its table, so its instance is a text of the usual kind. */
static ZolVar<ZolAnnotationObject> CloneTemplate(ZolAnnotationObject& original)
{
  auto* const ofCell = dynamic_cast<ZolCellTextObject*>(&original);
  if (!ofCell) return ZolTake(static_cast<ZolAnnotationObject*>(original.Clone()));
  const auto text = ZolTake(new ZolTextObject);
  text->TakeLook(*ofCell);
  std::vector<ZolFeatureObject*> pieces;
  // The pieces are gathered first and copied in one call; each copy is then taken over before it
  // becomes a child of the new text.
  for (int i = 1; auto* const piece = ofCell->FindChild<ZolTextPiece>(i); ++i) pieces.push_back(piece);
  for (ZolFeatureObject* const piece : ZolFeatureObject::Clone(pieces)) text->AddChild(ZolTake(piece));
  ZolUnicodeString content;
  ofCell->GetContent(content);
  text->SetContent(content);
  return text;
}

HRESULT ZolAnnotationContainer::InstantiateTemplate(double x, double y, ZolBaseUnknown* target,
                                                    ZolBaseUnknown* annTemplate, ZolBaseUnknown_var& instance)
{
  auto* const original = ZolSysDynamicCast<ZolAnnotationObject>(annTemplate);
  ZOL_CHECK_TRUE(original && !original->IsDeleted() && IsPossible({x, y}, {target}), return E_INVALIDARG);
  const ZolVar<ZolAnnotationObject> made = CloneTemplate(*original);
  // This has to come before PlaceByLeader, which asks the instance for the measure of the view it
  // stands in.
  GetView().AddChild(made);
  // Ties that came along with the copy are cut before placing, or the instance would go on
  // following the elements of its template.
  made->RemoveAssociativePosition();
  made->RemoveAssociativeOrientation();
  FreeLeaders(*made);
  // With a leader, (x, y) is where the first leader ends and the target holds that leader. Without
  // one, it is the position and the target holds the annotation itself.
  if (ZolLeaderObject* const leader = made->FindLeader(1)) {
    PlaceByLeader(*made, *original, *leader, {x, y});
    if (target) leader->CreateAssociativePosition(target, nullptr, ZolAssOnElement);
  } else {
    made->SetPosition(x, y);
    if (target) made->CreateAssociativePosition(target, 0, 1, ZolAssStandard, ZolAssOnElement);
  }
  instance = made;
  return S_OK;
}

// ---- symbols

HRESULT ZolAnnotationContainer::CreateGDT(int kind, double x1, double y1, double x2, double y2,
                                          ZolIDrwLeader_var& leader, ZolBaseUnknown_var& gdt)
{
  // Kind -1 comes with a leader, -2 without. The first point has to be finite in both cases,
  // though only the leader uses it.
  ZOL_CHECK_TRUE((kind == -1 || kind == -2) && IsPossible({x1, y1, x2, y2}), return E_INVALIDARG);
  const auto made = Add(new ZolGDTObject, x2, y2);
  // Cleared so that kind -2 leaves no leader of an earlier call in the output.
  leader = nullptr;
  if (kind == -1) leader = Lead(*made, {x1, y1}, {x2, y2});
  gdt = made;
  return S_OK;
}

HRESULT ZolAnnotationContainer::CreateRoughness(double x, double y, ZolBaseUnknown_var& rough)
{
  ZOL_CHECK_TRUE(IsPossible({x, y}), return E_INVALIDARG);
  rough = Add(new ZolRoughObject, x, y);
  return S_OK;
}

HRESULT ZolAnnotationContainer::CreateWelding(double x, double y, ZolBaseUnknown_var& welding, int,
                                              ZolBaseUnknown* first, ZolBaseUnknown* second)
{
  ZOL_CHECK_TRUE(IsPossible({x, y}, {first, second}), return E_INVALIDARG);
  const auto made = Add(new ZolWeldingObject, x, y);
  // As in CreateTextWithLeader, both points are the same, so the symbol is moved until its leader
  // starts at (x, y).
  const ZolIDrwLeader_var leader = Lead(*made, {x, y}, {x, y});
  // The second element counts only beside a first one.
  if (first) leader->CreateAssociativePosition(first, second, ZolAssOnElement);
  welding = made;
  return S_OK;
}

// ---- pictures

static HRESULT AddPicture(ZolFeatureObject& view, ZolImage* image, double x, double y,
                          ZolBaseUnknown_var& picture)
{
  // The callers cast the image first, so one of the wrong kind arrives as null and is refused
  // here.
  ZOL_CHECK_TRUE(image && IsPossible({x, y}), return E_INVALIDARG);
  const auto made = ZolTake(new ZolPictureObject(image));
  // Pictures do not go through Put: they get a place but no current style.
  made->SetPlace({x, y});
  view.AddChild(made);
  picture = made;
  return S_OK;
}

HRESULT ZolAnnotationContainer::CreateVectorPicture(ZolBaseUnknown* image, double x, double y,
                                                    ZolBaseUnknown_var& picture)
{
  return AddPicture(GetView(), ZolSysDynamicCast<ZolVectorImage>(image), x, y, picture);
}

HRESULT ZolAnnotationContainer::CreatePixelPicture(ZolBaseUnknown* image, double x, double y,
                                                   ZolBaseUnknown_var& picture, int)
{
  return AddPicture(GetView(), ZolSysDynamicCast<ZolPixelImage>(image), x, y, picture);
}
