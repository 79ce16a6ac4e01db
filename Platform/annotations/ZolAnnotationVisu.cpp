// How annotations are drawn, and among them texts, tables and pictures.

#include "ZolAnnotationVisu.h"

#include <algorithm>
#include <tuple>

#include "Zol2DReps.h"
#include "ZolAnnotationRep.h"
#include "ZolBorrowingRep.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwCpxText2DBagRep.h"
#include "ZolDrwTextNotifications.h"
#include "ZolFont.h"
#include "ZolFramedTextObject.h"
#include "ZolIVisProperties.h"
#include "ZolImage.h"
#include "ZolLabelObject.h"
#include "ZolLeaderObject.h"
#include "ZolModelEvents.h"
#include "ZolPictureObject.h"
#include "ZolScopedValue.h"
#include "ZolShownSize.h"
#include "ZolStandardObject.h"
#include "ZolTableObject.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolDrwCpxText2DBagRep, Implementation, Zol2DBagRep, "ZolNull");

namespace {

ZolIVisu_var FindVisu(ZolBaseUnknown* object)
{
  return ZolVisManager::FindVisu(object, ZolI2DGeoVisu::ClassId());
}

// Places count from the start of the whole text, and the end is excluded. The look belongs to the
// text or one of its runs, so a part must not outlive them.
struct StyledPart {
  int start, end;
  const ZolCharacterLook* look;
};

/** The parts of a line that are drawn in one way. */
std::vector<StyledPart> CutByStyle(const ZolTextObject& text, const ZolTextContent::Line& line)
{
  // Only these properties tell parts apart. Neighbouring runs that differ in nothing else are
  // joined and written as one text.
  const auto getStyle = [](const ZolCharacterLook& look) {
    return std::tuple(look.FontColor, look.FontSize, look.Bold, look.Italic, look.Underline, look.Overline,
                      look.Strikethrough, look.Superscript, look.Subscript);
  };
  std::vector<StyledPart> parts;
  int place = 0;
  for (const ZolTextRun& run : text.GetRuns()) {
    // Cuts the run to the line; place moves on to the next run while the end is worked out. With
    // runs of 5 and 4 characters and a line from 3 with length 4, the parts are 3 to 5 and 5 to 7.
    const int start = std::max(place, line.start),
              end = std::min(place += run.length, line.start + line.length);
    if (start >= end) continue;
    const ZolCharacterLook& look = run.look ? *run.look : text.GetLook().characters;
    if (!parts.empty() && getStyle(*parts.back().look) == getStyle(look))
      parts.back().end = end;
    else
      parts.push_back({start, end, &look});
  }
  return parts;
}

/** Under, over and through characters, which stand in a box. */
void DrawLines(const ZolCharacterLook& look, const ZolAnnotationBox& box, ZolAnnotationRep& rep)
{
  // In a box 10 high, the underline fills 0 to 0.5, the strikethrough 4.5 to 5 and the overline
  // 9.5 to 10, so none leaves the box.
  constexpr double Thickness = 0.05;  // of the height, as the places
  for (const auto& [isDrawn, place] :
       {std::pair(look.Underline, 0.0), {look.Strikethrough, 0.45}, {look.Overline, 1 - Thickness}})
    if (isDrawn)
      rep.AddBox({box.At(0, place), box.width, box.height * Thickness}, ZolFillOpaque,
                 static_cast<unsigned int>(look.FontColor));
}

/** From the bottom of a line to that of characters: all stand on one base line, but for raised and lowered ones. */
double GetLift(const ZolCharacterLook& look, double lineHeight)
{
  constexpr double BaseLine = 0.14, Drop = 0.15;  // of the font size
  const double lift = BaseLine * (lineHeight - look.FontSize);
  // Raised characters end at the top that full-sized ones would reach; lowered ones sink by 0.15
  // of the font size.
  if (look.Superscript) return lift + look.FontSize - ZolGetShownSize(look);
  return look.Subscript ? lift - Drop * look.FontSize : lift;
}

/** Writes a text into the box of its content. */
void DrawText(const ZolTextObject& text, const ZolAnnotationBox& box, ZolAnnotationRep& rep)
{
  const ZolTextLook& look = text.GetLook();
  const std::vector<ZolTextContent::Line> lines = text.GetShownLines();
  double width = look.wrappingMode == 1 ? look.wrappingWidth : ZolNumber(), height = 0, below = 0;
  for (const ZolTextContent::Line& line : lines) width = std::max(width, line.width), height += line.height;
  // Places below are shares of the height, so it must not be zero.
  if (height <= 0) return;
  for (const ZolTextContent::Line& line : lines) {
    below += line.height;
    const bool hasSymbol = &line == &lines.front() && !look.symbol.IsEmpty();
    // Justified to the left (1), the centre or the right.
    double place = (width - line.width) * (std::clamp(look.Justification, 1, 3) - 1) / 2;
    std::vector<StyledPart> parts = CutByStyle(text, line);
    // A first line without characters still needs a part to carry the symbol.
    if (parts.empty() && hasSymbol) parts.push_back({line.start, line.start, &look.characters});
    for (const StyledPart& part : parts) {
      ZolUnicodeString shown = text.GetText().Part(part.start, part.end - part.start);
      // The symbol takes the look of the first part and counts in its length, so the characters
      // after it move along.
      if (hasSymbol && &part == &parts.front()) shown.Insert(0, ZolStandardObject::GetCharacter(look.symbol));
      const double size = ZolGetShownSize(*part.look),
                   length = ZolFont::Advance * size * shown.GetLengthInChar(),
                   bottom = height - below + GetLift(*part.look, line.height);
      // Worked out in the measures of the text, then laid on the box as shares of its sides, so a
      // turned box turns the text as well. In a width of 10, a place of 2 starts at 0.2 of the
      // box.
      const ZolAnnotationBox characters = {box.At(width > 0 ? place / width : 0, bottom / height),
                                           box.width * (width > 0 ? length / width : 0),
                                           box.height * (size / height)};
      rep.AddText(shown, characters.corner, characters.height, *part.look);
      DrawLines(*part.look, characters, rep);
      place += length;
    }
  }
}

/** The visible part of a picture fills a box. */
class ZolPictureRep : public Zol2DRep {
  ZOL_CLASS(ZolPictureRep);

public:
  ZolPictureRep(ZolPictureObject& picture, const ZolAnnotationBox& box)
      : _visible(box), _whole(picture.GetWholeBox(box))
  {
    // GetImage hands out a bare pointer that ZolTake takes over. It may stay null, and DrawShading
    // then shows just the outline.
    ZolBaseUnknown* image = nullptr;
    picture.GetImage(image);
    _image = ZolSysDynamicCast<ZolImage>(ZolTake(image));
  }

  void DrawShading(ZolRender& render, int) override
  {
    const std::vector<float> corners = GetCorners();
    if (!_image) {
      render.Draw2DPolygon(corners.data(), 4, ZolFillOutline);
      return;
    }
    const auto width = float(_whole.width.Norm()), height = float(_whole.height.Norm());
    // The axes below are divided by these lengths.
    if (width <= 0 || height <= 0) return;
    // Comes before the clipping and the placing, so that the clip and the image are turned
    // together.
    render.TurnToReader(_visible.corner, _visible.width, _visible.height);
    render.Clip(corners.data(), 4);
    // The axes have length 1, because DrawImage is given the real width and height. The whole
    // picture is placed, and the clip leaves the visible part of it.
    render.Place({ZolMathVector2Df(_whole.width * (1 / width)),
                  ZolMathVector2Df(_whole.height * (1 / height)),
                  ZolMathVector2Df(_whole.corner - ZolMathPoint2D())});
    render.DrawImage({}, _image, {}, width, height);
  }
  void ComputeBoundingElement(int) override
  {
    SetBoundingElement(ZolPolygonShape(GetCorners().data(), 4, ZolFillOutline).GetBox());
  }

private:
  std::vector<float> GetCorners() const
  {
    return ZolToFloats({_visible.At(0, 0), _visible.At(1, 0), _visible.At(1, 1), _visible.At(0, 1)});
  }

  ZolAnnotationBox _visible, _whole;
  ZolVar<ZolImage> _image;
};

/** What has the same size on every screen, such as a point, takes no room; nor does what is deleted, before its rep goes. */
void Measure(Zol2DRep& rep, const Zol3x3Matrix& placement, Zol2DBoundingBox& extent)
{
  if (const ZolBaseUnknown_var shown = rep.GetIdentificator().GetObject(); shown && shown->IsNull()) return;
  // Borrowed content has to be built before the children of the rep can be measured.
  if (auto* const borrowing = dynamic_cast<ZolBorrowingRep*>(&rep)) borrowing->BuildContent();
  // A bag is measured by its children, with its matrix worked into their placement; its own box is
  // not asked for.
  if (auto* const bag = dynamic_cast<Zol2DBagRep*>(&rep)) {
    for (ZolRep* const child : *bag->GetChildList())
      if (auto* const drawn = dynamic_cast<Zol2DRep*>(child))
        Measure(*drawn, bag->GetMatrix() * placement, extent);
    return;
  }
  rep.ComputeBoundingElement(1);
  const Zol2DBoundingBox& box = rep.GetBoundingElement();
  if (box.IsEmpty() || box.IsInfinite()) return;
  // All four corners are placed, since two are not enough for a turned box: at 45 degrees, the box
  // from (0, 0) to (10, 2) reaches furthest right with its corner (10, 0).
  for (const float x : {box.GetXMin(), box.GetXMax()})
    for (const float y : {box.GetYMin(), box.GetYMax()}) {
      const ZolMathPoint2Df corner = placement * ZolMathPoint2Df(x, y);
      extent.AddPoint(corner.GetX(), corner.GetY());
    }
}
Zol2DBoundingBox Measure(Zol2DRep& rep)
{
  Zol2DBoundingBox extent;
  Measure(rep, {}, extent);
  return extent;
}

/** All that a view holds, as large as the room in its cell allows. */
class ZolCellViewRep : public ZolBorrowingRep {
  ZOL_CLASS(ZolCellViewRep);

public:
  ZolCellViewRep(ZolCellViewObject& shown, const ZolAnnotationBox& room)
      : ZolBorrowingRep(ZolMathTransformation2D()), _shown(&shown), _room(room)
  {}

private:
  ZolFeatureObject* FindSource() const override
  {
    // Looked up at each call, as the insert may be gone by then; without it there is no source.
    const auto* const shown = ZolSysDynamicCast<ZolCellViewObject>(_shown.Get());
    return shown ? shown->GetShownView() : nullptr;
  }
  void Arrange(Zol2DBagRep& content) const override
  {
    const Zol2DBoundingBox extent = Measure(content);
    const float width = extent.GetXMax() - extent.GetXMin(), height = extent.GetYMax() - extent.GetYMin();
    const auto roomWidth = float(_room.width.Norm()), roomHeight = float(_room.height.Norm());
    // With nothing to measure, or no room, there is no scale to work out, so the matrix is left
    // alone.
    if (std::max(width, height) <= 0 || roomWidth <= 0 || roomHeight <= 0) return content.SetShowMode(1);
    // The tighter side decides: a drawing of 200 by 50 in a room of 40 by 20 gets min(0.2, 0.4) =
    // 0.2 and becomes 40 by 10. The small lower limit lets a flat drawing, such as a single level
    // line, be scaled by its other side without a division by zero.
    const float scale = std::min(roomWidth / std::max(width, 1e-6f), roomHeight / std::max(height, 1e-6f));
    const ZolMathVector2Df right(_room.width * (scale / roomWidth)), up(_room.height * (scale / roomHeight));
    const ZolMathPoint2Df middle(_room.At(0.5, 0.5));
    const float x = (extent.GetXMin() + extent.GetXMax()) / 2, y = (extent.GetYMin() + extent.GetYMax()) / 2;
    // Brings the middle of the drawing to that of the room. With a scale of 0.2, level axes, a
    // drawing's middle at (100, 25) and the room's at (50, 50), the shift is (50 - 20, 50 - 5) =
    // (30, 45).
    content.SetMatrix({right,
                       up,
                       {middle.GetX() - right.GetX() * x - up.GetX() * y,
                        middle.GetY() - right.GetY() * x - up.GetY() * y}});
  }
  ZolBaseUnknown_WR _shown;
  ZolAnnotationBox _room;
};

// Draws texts and datum targets. The colours for editing are kept here rather than in the rep,
// because Draw fills a new rep each time and has to find them again.
class ZolTextVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolTextVisu);

public:
  int ModifyRep(const ZolNotification& notification) override
  {
    // The colours are set before the base class passes the change on, so that whatever is built
    // from then on shows them.
    if (const auto* const edit = dynamic_cast<const ZolDrwTextSwitchToEditMode*>(&notification))
      _groundColor = edit->GetGroundColor(), _frameColor = edit->GetFrameColor();
    if (dynamic_cast<const ZolDrwTextResetEditMode*>(&notification)) _groundColor = _frameColor = 0;
    return ZolAnnotationVisu::ModifyRep(notification);
  }
  void UnreferenceRep() override
  {
    if (GetImpl()->IsNull())
      _groundColor = _frameColor = 0;  // a deleted text is not edited when it comes back
    ZolAnnotationVisu::UnreferenceRep();
  }

protected:
  Zol2DBagRep* CreateBag(ZolAnnotationObject& text) override
  {
    return new ZolDrwCpxText2DBagRep(text.GetContentSize());
  }
  void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep& bag) override
  {
    auto& text = static_cast<ZolTextObject&>(annotation);
    const ZolAnnotationBox box = text.GetBox();
    // Added first, so that the translucent ground lies beneath the other areas. A colour of 0
    // means that there is none.
    if (_groundColor) rep.AddBox(box, ZolFillTranslucent, _groundColor);
    if (_frameColor) rep.AddBox(box, ZolFillOutline, _frameColor);
    // For a text on its head, the same box is described from its opposite corner: corner (0, 0)
    // with sides (10, 0) and (0, 4) becomes corner (10, 4) with sides (-10, 0) and (0, -4). The
    // turn to the reader then goes by how the text really runs. GetTurnInMirror allows for the
    // same case, and the two must agree or leaders would miss the frame.
    rep.SetRoom(text.StandsOnHead() ? ZolAnnotationBox{box.At(1, 1), -box.width, -box.height} : box);
    rep.AddBox(box, ZolFillPickOnly);
    if (const int frame = text.GetLook().FrameType) rep.AddArea(box.GetFrame(frame), ZolFillOutline);
    if (auto* const target = dynamic_cast<ZolDatumTargetObject*>(&text))
      DrawHalves(*target, box, rep);
    else
      DrawText(text, text.GetContentBox(), rep);
  }

private:
  /** The size of the area above a line, the datum below it. */
  static void DrawHalves(ZolDatumTargetObject& target, const ZolAnnotationBox& box, ZolAnnotationRep& rep)
  {
    rep.AddLine({box.At(0, 0.5), box.At(1, 0.5)});
    // Each text gets half the height of the content. The first stands on the middle line and the
    // next one that half lower; each is centred by going back half of its width.
    const ZolMathVector2D up = target.GetContentBox().height / 2, along = ZolMathDirection2D(box.width);
    ZolMathPoint2D middle = box.At(0.5, 0.5);
    for (const ZolUnicodeString& text : target.GetShownTexts()) {
      rep.AddText(text, middle - along * (ZolFont::GetTextWidth(text, up.Norm()) / 2), up,
                  target.GetLook().characters);
      middle = middle - up;
    }
  }

  unsigned int _groundColor = 0, _frameColor = 0;  // while the text is edited
};

/** The texts and pictures of its cells belong to the table, so a pick ends there. */
class ZolTableVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolTableVisu);

protected:
  void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep& bag) override
  {
    auto& table = static_cast<ZolTableObject&>(annotation);
    // Worked out once and used for all cells, so that borders, pictures and texts fit together.
    const ZolTableObject::Layout layout = table.GetLayout();
    table.NoteDrawn();
    rep.AddBox(layout.box, ZolFillPickOnly);
    table.VisitShownCells([&](int row, int column) {
      DrawBorder(table, row, column, table.GetCellBox(layout, row, column), rep);
      // Each shown cell must have a text, even if something else is drawn in its place, because
      // the leaders of the cell hang on the text.
      ZolCellTextObject& text = *table.FindText(row, column);
      // A cell shows one thing: a picture goes before an inserted view, and a view before the
      // text.
      if (ZolPictureObject* const picture = table.FindPicture(row, column))
        bag.AddChild(new ZolPictureRep(*picture, table.GetPictureBox(layout, row, column)));
      else if (auto* const view = dynamic_cast<ZolCellViewObject*>(table.FindInsert(row, column)))
        bag.AddChild(new ZolCellViewRep(*view, table.GetInnerBox(layout, row, column)));
      else
        DrawText(text, table.PlaceInCell(layout, row, column, text.GetContentSize()), rep);
      ZolDrawLeaders(text, bag);
    });
  }

private:
  static void DrawBorder(ZolTableObject& table, int row, int column, const ZolAnnotationBox& cell,
                         ZolAnnotationRep& rep)
  {
    // One bit for each line: 19 is 16 + 2 + 1, so the falling diagonal, the top and the left side
    // are drawn.
    enum Line { Left = 1, Top = 2, Right = 4, Bottom = 8, Sides = 15, Falling = 16, Rising = 32 };
    int lines = 0;
    table.GetCellBorder(row, column, lines);
    if (lines & Falling) rep.AddLine({cell.At(0, 1), cell.At(1, 0)});
    if (lines & Rising) rep.AddLine({cell.At(0, 0), cell.At(1, 1)});
    // The comparison is needed, as the masked value alone is true for a single side. All four
    // sides make one closed outline.
    if ((lines & Sides) == Sides) return rep.AddBox(cell, ZolFillOutline);
    if (lines & Left) rep.AddLine({cell.At(0, 0), cell.At(0, 1)});
    if (lines & Top) rep.AddLine({cell.At(0, 1), cell.At(1, 1)});
    if (lines & Right) rep.AddLine({cell.At(1, 0), cell.At(1, 1)});
    if (lines & Bottom) rep.AddLine({cell.At(0, 0), cell.At(1, 0)});
  }
};

/** What stands in a cell is drawn by the table, whose size may change with it. */
class ZolCellVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolCellVisu);

public:
  // A cell's text or view has no rep of its own and answers with that of its table, or null if the
  // table has no visu.
  ZolRep* GiveRep() override
  {
    const ZolIVisu_var table = FindVisu(GetTable());
    return table ? table->GiveRep() : nullptr;
  }
  int ModifyRep(const ZolNotification&) override
  {
    auto* const table = dynamic_cast<ZolTableObject*>(GetTable());
    // A table that counts as drawn is not refreshed once more for its cell.
    if (!table || !table->IsDrawn()) ZolDrawAgain(GetTable());
    return 1;
  }
  // Empty because the rep belongs to the table and must not go with one cell.
  void UnreferenceRep() override {}

private:
  ZolFeatureObject* GetTable() const { return ZolSysDynamicCast<ZolFeatureObject>(GetImpl())->GetParent(); }
};

/** In a view, or in a cell. */
class ZolPictureVisu : public ZolCellVisu {
  ZOL_CLASS(ZolPictureVisu);

public:
  ZolRep* BuildRep() override
  {
    ZolMathPoint2D corner, right, opposite, top;
    // Two sides from the first corner describe the box, so the opposite corner is not needed.
    GetPicture().GetCorners(corner, right, opposite, top);
    return new ZolPictureRep(GetPicture(), {corner, right - corner, top - corner});
  }
  // A free picture has its own rep; one in a cell answers with that of the table, like the other
  // contents of cells.
  ZolRep* GiveRep() override { return IsFree() ? ZolExtIVisu::GiveRep() : ZolCellVisu::GiveRep(); }
  int ModifyRep(const ZolNotification& event) override
  {
    return IsFree() ? 0 : ZolCellVisu::ModifyRep(event);
  }
  // Goes past the empty method of ZolCellVisu in both cases, because a free picture has a rep of
  // its own to let go.
  void UnreferenceRep() override { ZolExtIVisu::UnreferenceRep(); }

private:
  ZolPictureObject& GetPicture() const { return *ZolSysDynamicCast<ZolPictureObject>(GetImpl()); }
  bool IsFree() const { return GetPicture().IsFree(); }
};

}  // namespace

void ZolDrawAgain(ZolBaseUnknown* element)
{
  // An element without a visu is passed over.
  if (const ZolIVisu_var visu = FindVisu(element))
    ZolVisManager::GetVisManager()->Refresh(*visu, ZolModify(element));
}

void ZolDrawLeaders(ZolLeaderCarrier& carrier, Zol2DBagRep& bag)
{
  for (int i = 1; ZolLeaderObject* const leader = carrier.FindLeader(i); ++i) {
    // Refreshed before its rep is asked for, so that the leader is drawn from where its carrier is
    // now.
    ZolDrawAgain(leader);
    const ZolIVisu_var visu = FindVisu(leader);
    if (ZolRep* const rep = visu ? visu->GiveRep() : nullptr) bag.AddChild(rep);
  }
}

Zol2DBagRep* ZolAnnotationVisu::CreateBag(ZolAnnotationObject&) { return Zol2DBagRep::CreateRep(); }

ZolRep* ZolAnnotationVisu::BuildRep()
{
  auto& annotation = *ZolSysDynamicCast<ZolAnnotationObject>(GetImpl());
  Zol2DBagRep* const bag = CreateBag(annotation);
  auto* const content = new ZolAnnotationRep;
  // The content goes in first, so pictures and views that Draw adds to the bag, and then the
  // leaders, come after it.
  bag->AddChild(content);
  Draw(annotation, *content, *bag);
  ZolDrawLeaders(annotation, *bag);
  ZolExtIVisProperties::Apply(*bag, &annotation);
  return bag;
}

void ZolAnnotationVisu::Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&)
{
  // For annotations whose visu does not draw them in its own way: the box, as an outline that can
  // be picked anywhere inside.
  rep.AddBox(annotation.GetBox(), ZolFillPickOnly);
  rep.AddBox(annotation.GetBox(), ZolFillOutline);
}

Zol2DBoundingBox ZolMeasureDrawing(ZolBaseUnknown* element)
{
  const ZolIVisu_var visu = FindVisu(element);
  auto* const rep = visu ? dynamic_cast<Zol2DRep*>(visu->GiveRep()) : nullptr;
  return rep ? Measure(*rep) : Zol2DBoundingBox();
}

/** What follows the element or, as with a table, what the element holds. */
static void VisitFollowers(ZolFeatureObject& element, const std::function<void(ZolFeatureObject*)>& visit)
{
  // The link is a child of the follower, so its parent is what has to be drawn again. Other kinds
  // of links and deleted ones do not count.
  for (ZolFeatureObject* source : element.GetLinkSources())
    if (dynamic_cast<ZolAssociativeLink*>(source) && !source->IsDeleted()) visit(source->GetParent());
  for (int i = 1; i <= element.GetChildCount(); ++i)
    if (auto* const member = dynamic_cast<ZolAnnotationObject*>(element.GetChild(i)))
      VisitFollowers(*member, visit);
}

/** The element and all that is drawn elsewhere when it changes, each once. */
static std::vector<ZolFeatureObject*> FindDependents(ZolFeatureObject& element)
{
  std::vector<ZolFeatureObject*> found{&element};
  const auto add = [&found](ZolFeatureObject* dependent) {
    if (std::find(found.begin(), found.end(), dependent) == found.end()) found.push_back(dependent);
  };
  // The list grows while it is walked, so followers of followers are found too. As none is added
  // twice, the walk ends even if links run in a circle. The element itself stays first, which
  // ZolDrawFollowersAgain relies on.
  for (std::size_t i = 0; i < found.size(); ++i) {
    VisitFollowers(*found[i], add);
    // A label keeps the anchor of its box where it is: its other annotations and its leaders move.
    auto* const label = dynamic_cast<ZolLabelObject*>(found[i]->GetParent());
    if (label && dynamic_cast<ZolAnnotationObject*>(found[i])) add(label);
  }
  return found;
}

void ZolDrawFollowersAgain(ZolFeatureObject& element)
{
  // Telling a follower leads back here through ModifyRep. The first call has already found the
  // whole chain, so calls from within return at once; without this each follower would start the
  // walk anew.
  static bool isUnderWay = false;  // whoever is drawn again has no more to do here
  if (isUnderWay) return;
  const ZolScopedValue drawing(isUnderWay, true);
  const std::vector<ZolFeatureObject*> all = FindDependents(element);
  // Leaves out the element itself and holds the others, so that none can vanish while those before
  // it are told.
  const std::vector<ZolVar<ZolFeatureObject>> followers(all.begin() + 1, all.end());
  for (ZolFeatureObject* follower : followers) ZolDfsVisuEventsToolbox::DispatchModify(follower);
}

int ZolAnnotationVisu::ModifyRep(const ZolNotification&)
{
  ZolDrawFollowersAgain(*ZolSysDynamicCast<ZolAnnotationObject>(GetImpl()));
  return 0;
}

ZOL_REGISTER(ZolPictureRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(ZolCellViewRep, Implementation, ZolBorrowingRep, "ZolNull");
ZOL_REGISTER(ZolAnnotationVisu, DataExtension, ZolI2DGeoVisu, "ZolAnnotationObject");
ZOL_REGISTER(ZolTextVisu, DataExtension, ZolI2DGeoVisu, "ZolTextObject");
ZOL_REGISTER(ZolTableVisu, DataExtension, ZolI2DGeoVisu, "ZolTableObject");
// A cell's text is a ZolTextObject as well, but has its own entry here, because the table draws
// it.
ZOL_REGISTER(ZolCellVisu, DataExtension, ZolI2DGeoVisu, "ZolCellTextObject", "ZolCellViewObject");
ZOL_REGISTER(ZolPictureVisu, DataExtension, ZolI2DGeoVisu, "ZolPictureObject");
ZOL_TIE(ZolI2DGeoVisu, ZolAnnotationVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolTextVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolTableVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolCellVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolPictureVisu);
