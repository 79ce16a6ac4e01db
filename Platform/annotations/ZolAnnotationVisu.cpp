// How annotations, their leaders and pictures are drawn.

#include "ZolAnnotationVisu.h"

#include <algorithm>
#include <tuple>

#include "IDMCurve2D.h"
#include "Zol2DReps.h"
#include "ZolAnnotationRep.h"
#include "ZolArrowObject.h"
#include "ZolBorrowingRep.h"
#include "ZolContentRep.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwCpxText2DBagRep.h"
#include "ZolDrwTextNotifications.h"
#include "ZolExtIModelEvents.h"
#include "ZolFont.h"
#include "ZolFramedTextObject.h"
#include "ZolIVisProperties.h"
#include "ZolImage.h"
#include "ZolLabelObject.h"
#include "ZolModelEvents.h"
#include "ZolPictureObject.h"
#include "ZolShownSize.h"
#include "ZolStandardObject.h"
#include "ZolSymbolPen.h"
#include "ZolTableObject.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolDrwCpxText2DBagRep, Implementation, Zol2DBagRep, "ZolNull");

namespace {

ZolIVisu_var FindVisu(ZolBaseUnknown* object)
{
  return ZolVisManager::FindVisu(object, ZolI2DGeoVisu::ClassId());
}

void DrawAgain(ZolBaseUnknown* object)
{
  if (const ZolIVisu_var visu = FindVisu(object))
    ZolVisManager::GetVisManager()->Refresh(*visu, ZolModify(object));
}

struct StyledPart {
  int start, end;
  const ZolCharacterLook* look;
};

/** The parts of a line that are drawn in one way. */
std::vector<StyledPart> CutByStyle(const ZolTextObject& text, const ZolTextContent::Line& line)
{
  const auto getStyle = [](const ZolCharacterLook& look) {
    return std::tuple(look.FontColor, look.FontSize, look.Underline, look.Overline, look.Strikethrough,
                      look.Superscript, look.Subscript);
  };
  std::vector<StyledPart> parts;
  int place = 0;
  for (const ZolTextRun& run : text.GetRuns()) {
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
  if (look.Superscript) return lift + look.FontSize - ZolGetShownSize(look);
  return look.Subscript ? lift - Drop * look.FontSize : lift;
}

/** Writes a text into the box of its content. */
void DrawText(const ZolTextObject& text, const ZolAnnotationBox& box, ZolAnnotationRep& rep)
{
  const ZolTextLook& look = text.GetLook();
  const std::vector<ZolTextContent::Line> lines = text.GetShownLines();
  double width = look.wrappingMode == 1 ? look.wrappingWidth : 0, height = 0, below = 0;
  for (const ZolTextContent::Line& line : lines) width = std::max(width, line.width), height += line.height;
  if (height <= 0) return;
  for (const ZolTextContent::Line& line : lines) {
    below += line.height;
    const bool hasSymbol = &line == &lines.front() && !look.symbol.IsEmpty();
    // Justified to the left (1), the centre or the right.
    double place = (width - line.width) * (std::clamp(look.Justification, 1, 3) - 1) / 2;
    std::vector<StyledPart> parts = CutByStyle(text, line);
    if (parts.empty() && hasSymbol) parts.push_back({line.start, line.start, &look.characters});
    for (const StyledPart& part : parts) {
      ZolUnicodeString shown = text.GetText().Part(part.start, part.end - part.start);
      if (hasSymbol && &part == &parts.front()) shown.Insert(0, ZolStandardObject::GetCharacter(look.symbol));
      const double size = ZolGetShownSize(*part.look),
                   length = ZolFont::Advance * size * shown.GetLengthInChar(),
                   bottom = height - below + GetLift(*part.look, line.height);
      const ZolAnnotationBox characters = {box.At(width > 0 ? place / width : 0, bottom / height),
                                           box.width * (width > 0 ? length / width : 0),
                                           box.height * (size / height)};
      rep.AddText(shown, characters.corner, characters.height,
                  static_cast<unsigned int>(part.look->FontColor));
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
    if (width <= 0 || height <= 0) return;
    render.Clip(corners.data(), 4);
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
  if (auto* const borrowing = dynamic_cast<ZolBorrowingRep*>(&rep)) borrowing->BuildContent();
  if (auto* const bag = dynamic_cast<Zol2DBagRep*>(&rep)) {
    for (ZolRep* const child : *bag->GetChildList())
      if (auto* const drawn = dynamic_cast<Zol2DRep*>(child))
        Measure(*drawn, bag->GetMatrix() * placement, extent);
    return;
  }
  rep.ComputeBoundingElement(1);
  const Zol2DBoundingBox& box = rep.GetBoundingElement();
  if (box.IsEmpty() || box.IsInfinite()) return;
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
    const auto* const shown = ZolSysDynamicCast<ZolCellViewObject>(_shown.Get());
    return shown ? shown->GetShownView() : nullptr;
  }
  void Arrange(Zol2DBagRep& content) const override
  {
    const Zol2DBoundingBox extent = Measure(content);
    const float width = extent.GetXMax() - extent.GetXMin(), height = extent.GetYMax() - extent.GetYMin();
    const auto roomWidth = float(_room.width.Norm()), roomHeight = float(_room.height.Norm());
    if (std::max(width, height) <= 0 || roomWidth <= 0 || roomHeight <= 0) return content.SetShowMode(1);
    const float scale = std::min(roomWidth / std::max(width, 1e-6f), roomHeight / std::max(height, 1e-6f));
    const ZolMathVector2Df right(_room.width * (scale / roomWidth)), up(_room.height * (scale / roomHeight));
    const ZolMathPoint2Df middle(_room.At(0.5, 0.5));
    const float x = (extent.GetXMin() + extent.GetXMax()) / 2, y = (extent.GetYMin() + extent.GetYMax()) / 2;
    content.SetMatrix({right,
                       up,
                       {middle.GetX() - right.GetX() * x - up.GetX() * y,
                        middle.GetY() - right.GetY() * x - up.GetY() * y}});
  }
  ZolBaseUnknown_WR _shown;
  ZolAnnotationBox _room;
};

class ZolTextVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolTextVisu);

public:
  int ModifyRep(const ZolNotification& notification) override
  {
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
    if (_groundColor) rep.AddBox(box, ZolFillTranslucent, _groundColor);
    if (_frameColor) rep.AddBox(box, ZolFillOutline, _frameColor);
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
    const ZolMathVector2D up = target.GetContentBox().height / 2, along = ZolMathDirection2D(box.width);
    ZolMathPoint2D middle = box.At(0.5, 0.5);
    for (const ZolUnicodeString& text : target.GetShownTexts()) {
      rep.AddText(text, middle - along * (ZolFont::GetTextWidth(text, up.Norm()) / 2), up,
                  static_cast<unsigned int>(target.GetLook().characters.FontColor));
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
    const ZolTableObject::Layout layout = table.GetLayout();
    table.NoteDrawn();
    rep.AddBox(layout.box, ZolFillPickOnly);
    table.VisitShownCells([&](int row, int column) {
      DrawBorder(table, row, column, table.GetCellBox(layout, row, column), rep);
      ZolCellTextObject& text = *table.FindText(row, column);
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
    enum Line { Left = 1, Top = 2, Right = 4, Bottom = 8, Sides = 15, Falling = 16, Rising = 32 };
    int lines = 0;
    table.GetCellBorder(row, column, lines);
    if (lines & Falling) rep.AddLine({cell.At(0, 1), cell.At(1, 0)});
    if (lines & Rising) rep.AddLine({cell.At(0, 0), cell.At(1, 1)});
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
  ZolRep* GiveRep() override
  {
    const ZolIVisu_var table = FindVisu(GetTable());
    return table ? table->GiveRep() : nullptr;
  }
  int ModifyRep(const ZolNotification&) override
  {
    const auto* const table = dynamic_cast<ZolTableObject*>(GetTable());
    if (!table || !table->IsDrawn()) DrawAgain(GetTable());
    return 1;
  }
  void UnreferenceRep() override {}

private:
  ZolFeatureObject* GetTable() const { return ZolSysDynamicCast<ZolFeatureObject>(GetImpl())->GetParent(); }
};

/** Places the content of a label in the view, also when it has grown because a detail in it shows more. */
class ZolLabelRep : public ZolContentRep {
  ZOL_CLASS(ZolLabelRep);

public:
  explicit ZolLabelRep(ZolLabelObject* label) : ZolContentRep(label->GetPlacement()), _label(label) {}
  void DrawShading(ZolRender& render, int level) override
  {
    PlaceAgain();
    ZolContentRep::DrawShading(render, level);
  }
  void ComputeBoundingElement(int recursive) override
  {
    PlaceAgain();
    ZolContentRep::ComputeBoundingElement(recursive);
  }

private:
  void PlaceAgain()
  {
    const ZolVar<ZolLabelObject> label = ZolSysDynamicCast<ZolLabelObject>(_label.Get());
    if (label && !label->IsNull()) Place(label->GetPlacement());
  }

  ZolBaseUnknown_WR _label;
};

class ZolLabelVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolLabelVisu);

public:
  ZolRep* BuildRep() override
  {
    auto* const label = ZolSysDynamicCast<ZolLabelObject>(GetImpl());
    auto* const members = new ZolLabelRep(label);
    const std::vector<ZolFeatureObject*> content = ZolLabelObject::ListContent(*label);
    if (content.empty()) {
      auto* const frame = new ZolAnnotationRep;
      for (const int fillMode : {ZolFillPickOnly, ZolFillOutline})
        frame->AddBox(label->GetContentBox(), fillMode);
      members->AddChild(frame);
    }
    for (ZolFeatureObject* member : content) {
      const ZolIVisu_var visu = FindVisu(member);
      if (ZolRep* const rep = visu ? visu->GiveRep() : nullptr) members->AddChild(rep);
    }
    members->AddLeaders(*label);
    return members;
  }
};

/** Its box follows from what it holds. Annotations that have changed see to that themselves. */
class ZolLabelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolLabelEvents);

public:
  void Receive(const ZolNotification& notification) override
  {
    ZolExtIModelEvents::Receive(notification);
    const auto* const event = dynamic_cast<const ZolModelEntityNotification*>(&notification);
    const auto* const member = ZolSysDynamicCast<ZolFeatureObject>(event ? event->GetObject() : nullptr);
    if (!member || member->GetParent() != GetImpl() || GetImpl()->IsNull()) return;
    if (member->IsDeleted() || !dynamic_cast<const ZolAnnotationObject*>(member))
      ZolDfsVisuEventsToolbox::DispatchModify(GetImpl());
  }
};

class ZolLeaderVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolLeaderVisu);

public:
  ZolRep* BuildRep() override
  {
    auto& leader = *ZolSysDynamicCast<ZolLeaderObject>(GetImpl());
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    auto* const rep = new ZolAnnotationRep;
    bag->AddChild(rep);
    std::vector<ZolMathPoint2D> points(leader.GetNumberOfPoints() + 1);
    for (int i = 1; i <= leader.GetNumberOfPoints(); ++i) leader.GetPoint(i, points[i - 1]);
    leader.GetPoint(0, points.back());
    const auto* const arrow = dynamic_cast<ZolArrowObject*>(&leader);
    if (arrow) points.pop_back();

    const double millimetre = ZolViewMeasure::Of(leader).millimetre, size = 3 * millimetre;
    if (!arrow) AddShoulder(leader, points);
    if (!arrow) KeepOff(leader, millimetre, points);
    for (std::size_t i = 1; i < points.size(); ++i) DrawSegment(leader, points, i, *rep);
    int symbol = 0;
    leader.GetSymbol(symbol);
    AddEnd(symbol, points.front(), GetSource(leader, symbol, points.front(), points[1]), size, *bag);
    if (arrow)
      AddEnd(arrow->GetEndSymbol(), points.back(), points[points.size() - 2], size, *bag);
    else
      DrawZone(leader, points, *rep);
    ZolDrawLeaders(leader, *bag);
    ZolExtIVisProperties::Apply(*bag, &leader);
    return bag;
  }
  /** A carrier that is drawn anew draws its leaders, too. */
  int ModifyRep(const ZolNotification&) override { return DrawCarrierAgain(); }
  void UnreferenceRep() override
  {
    if (GetImpl()->IsNull()) DrawCarrierAgain();
    ZolExtIVisu::UnreferenceRep();
  }

private:
  /** False where it does not matter, and while it is just being drawn. */
  bool DrawCarrierAgain()
  {
    ZolFeatureObject* const father = ZolSysDynamicCast<ZolFeatureObject>(GetImpl())->GetParent();
    auto* const carrier = dynamic_cast<ZolLeaderCarrier*>(father);
    if (!carrier || father->IsDeleted() || !carrier->IsShapedByLeaders()) return false;
    const unsigned int builds = GetBuildCount();
    DrawAgain(father);
    return builds != GetBuildCount();
  }
  /** A start that has slid away from the frame stays connected with it. */
  static void AddShoulder(ZolLeaderObject& leader, std::vector<ZolMathPoint2D>& points)
  {
    auto* const annotation = dynamic_cast<ZolAnnotationObject*>(leader.ZolFeatureObject::GetParent());
    if (!annotation) return;
    const ZolMathPoint2D& start = points.back();
    int location = 0, chosen = 0;
    leader.GetAnchorLocation(location, chosen);
    double slid = 0;
    annotation->GetLeaderValue(location, slid);
    // Most framed texts take a leader wherever it comes from.
    const bool hasSlid =
        slid && annotation->ZolAnnotationObject::GetStart(location, {}).DistanceTo(start) < 1e-6;
    if (hasSlid && !annotation->Covers(start)) points.push_back(annotation->GetLocation(location));
  }
  /** Leaves the gap that the leader's carrier wants, unless that would take most of the line. */
  static void KeepOff(ZolLeaderObject& leader, double millimetre, std::vector<ZolMathPoint2D>& points)
  {
    const auto* const carrier = dynamic_cast<ZolLeaderCarrier*>(leader.ZolFeatureObject::GetParent());
    const double gap = carrier ? carrier->GetLeaderGap() * millimetre : 0;
    const ZolMathVector2D last = points[points.size() - 2] - points.back();
    if (gap > 0 && last.Norm() > 3 * gap) points.back() = points.back() + last * (gap / last.Norm());
  }
  /** From where the symbol at the free end comes: a triangle stands on its curve, however the leader arrives. */
  static ZolMathPoint2D GetSource(ZolLeaderObject& leader, int symbol, const ZolMathPoint2D& tip,
                                  const ZolMathPoint2D& from)
  {
    constexpr int OutlinedTriangle = 24, FilledTriangle = 25;
    if (symbol != OutlinedTriangle && symbol != FilledTriangle) return from;
    ZolBaseUnknown_var element;
    leader.GetPointedElement(element);
    double angle = 0;
    if (!IDMCurve2D_var(element) || !ZolGetElementAngle(element, tip, ZolAssProjectingMode(0), angle))
      return from;
    const ZolMathVector2D across(-std::sin(angle), std::cos(angle));
    const double height = (from - tip) * across;
    const bool isInLine = std::abs(height) < 0.01 * from.DistanceTo(tip);
    return isInLine ? from : tip + across * height;
  }
  /** The symbol at an end of the leader that comes from the point `from`; none for the code 0, nor where the leader has no
   * length, which would leave its direction to the rounding of the points. */
  static void AddEnd(int symbol, const ZolMathPoint2D& tip, const ZolMathPoint2D& from, double size,
                     Zol2DBagRep& bag)
  {
    constexpr float HalfAngle = 0.26f;
    constexpr double Shortest = 1e-6;
    if (symbol && tip.DistanceTo(from) > Shortest)
      bag.AddChild(new Zol2DArrowSymbolRep(ZolMathPoint2Df(tip), ZolMathVector2Df(tip - from), float(size),
                                           HalfAngle, symbol));
  }
  /** Around how much of the part the annotation holds: circles where the leader bends towards its annotation, or else in front
   * of that. A line or stem above them tells about which line, a stroke across the leader that it is a part of the zone. */
  static void DrawZone(ZolLeaderObject& leader, const std::vector<ZolMathPoint2D>& points,
                       ZolAnnotationRep& rep)
  {
    enum Zone { AllAround = 1, AllOver = 2, AboutHorizontalLine = 3, AboutVerticalLine = 4, ZoneCount = 4 };
    int code = 0;
    leader.GetAnchorSymbol(code);
    const ZolMathPoint2D& start = points.back();
    ZolMathVector2D toStart = start - points[points.size() - 2];
    if (code < AllAround || code > 2 * ZoneCount || toStart.Normalize()) return;

    const ZolViewMeasure sheet = ZolViewMeasure::Of(leader);
    const double radius = 1.2 * sheet.millimetre;
    const ZolMathVector2D right(radius * std::cos(sheet.angle), radius * std::sin(sheet.angle));
    const ZolMathVector2D up = right.Turned90();
    const ZolMathPoint2D center = points.size() > 2 ? points[points.size() - 2] : start - toStart * radius;
    const int zone = (code - 1) % ZoneCount + 1;
    rep.AddLine(ZolMakeArc(center, radius));
    if (zone == AllOver) rep.AddLine(ZolMakeArc(center, radius / 2));
    if (zone == AboutHorizontalLine || zone == AboutVerticalLine) rep.AddLine({center + up, center + up * 2});
    if (zone == AboutHorizontalLine) rep.AddLine({center + up * 2 - right, center + up * 2 + right});
    if (code <= ZoneCount) return;
    const ZolMathPoint2D crossed = center + toStart * (points.size() > 2 ? 2 * radius : -2 * radius);
    const ZolMathVector2D across = toStart.Turned90() * radius;
    rep.AddLine({crossed - across, crossed + across});
  }
  /** From point i - 1 to point i, without its interruptions. Each of these lies in the segment next to it. */
  static void DrawSegment(ZolLeaderObject& leader, const std::vector<ZolMathPoint2D>& points, std::size_t i,
                          ZolAnnotationRep& rep)
  {
    const auto locate = [&](std::size_t segment, const ZolMathPoint2D& point) {
      const ZolMathPoint2D& start = points[segment - 1];
      const ZolMathVector2D along = points[segment] - start;
      const double square = along * along;
      return square > 0 ? std::clamp((point - start) * along / square, 0.0, 1.0) : 0;
    };
    const auto place = [&](std::size_t segment, double at) {
      return points[segment - 1] + (points[segment] - points[segment - 1]) * at;
    };
    std::vector<std::pair<double, double>> gaps;
    for (int n = 1; n <= leader.GetNumberOfInterruptions(); ++n) {
      ZolMathPoint2D a, b;
      leader.GetInterruption(n, a, b);
      const ZolMathPoint2D middle = a + (b - a) * 0.5;
      std::size_t nearest = 1;
      const auto distance = [&](std::size_t segment) {
        return middle.DistanceTo(place(segment, locate(segment, middle)));
      };
      for (std::size_t segment = 2; segment < points.size(); ++segment)
        if (distance(segment) < distance(nearest)) nearest = segment;
      if (nearest == i) gaps.push_back(std::minmax({locate(i, a), locate(i, b)}));
    }
    std::sort(gaps.begin(), gaps.end());
    gaps.emplace_back(1, 1);
    double from = 0;
    for (const auto& [start, end] : gaps) {
      if (start > from) rep.AddLine({place(i, from), place(i, start)});
      from = std::max(from, end);
    }
  }
};

/** In a view, or in a cell. */
class ZolPictureVisu : public ZolCellVisu {
  ZOL_CLASS(ZolPictureVisu);

public:
  ZolRep* BuildRep() override
  {
    ZolMathPoint2D corner, right, opposite, top;
    GetPicture().GetCorners(corner, right, opposite, top);
    return new ZolPictureRep(GetPicture(), {corner, right - corner, top - corner});
  }
  ZolRep* GiveRep() override { return IsFree() ? ZolExtIVisu::GiveRep() : ZolCellVisu::GiveRep(); }
  int ModifyRep(const ZolNotification& event) override
  {
    return IsFree() ? 0 : ZolCellVisu::ModifyRep(event);
  }
  void UnreferenceRep() override { ZolExtIVisu::UnreferenceRep(); }

private:
  ZolPictureObject& GetPicture() const { return *ZolSysDynamicCast<ZolPictureObject>(GetImpl()); }
  bool IsFree() const { return GetPicture().IsFree(); }
};

}  // namespace

void ZolDrawLeaders(ZolLeaderCarrier& carrier, Zol2DBagRep& bag)
{
  for (int i = 1; ZolLeaderObject* const leader = carrier.FindLeader(i); ++i) {
    DrawAgain(leader);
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
  bag->AddChild(content);
  Draw(annotation, *content, *bag);
  ZolDrawLeaders(annotation, *bag);
  ZolExtIVisProperties::Apply(*bag, &annotation);
  return bag;
}

void ZolAnnotationVisu::Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&)
{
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
  static bool isUnderWay = false;  // whoever is drawn again has no more to do here
  if (std::exchange(isUnderWay, true)) return;
  const std::vector<ZolFeatureObject*> all = FindDependents(element);
  const std::vector<ZolVar<ZolFeatureObject>> followers(all.begin() + 1, all.end());
  for (ZolFeatureObject* follower : followers) ZolDfsVisuEventsToolbox::DispatchModify(follower);
  isUnderWay = false;
}

int ZolAnnotationVisu::ModifyRep(const ZolNotification&)
{
  ZolDrawFollowersAgain(*ZolSysDynamicCast<ZolAnnotationObject>(GetImpl()));
  return 0;
}

ZOL_REGISTER(ZolLabelRep, Implementation, ZolContentRep, "ZolNull");
ZOL_REGISTER(ZolPictureRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(ZolCellViewRep, Implementation, ZolBorrowingRep, "ZolNull");
ZOL_REGISTER(ZolAnnotationVisu, DataExtension, ZolI2DGeoVisu, "ZolAnnotationObject");
ZOL_REGISTER(ZolTextVisu, DataExtension, ZolI2DGeoVisu, "ZolTextObject");
ZOL_REGISTER(ZolTableVisu, DataExtension, ZolI2DGeoVisu, "ZolTableObject");
ZOL_REGISTER(ZolCellVisu, DataExtension, ZolI2DGeoVisu, "ZolCellTextObject", "ZolCellViewObject");
ZOL_REGISTER(ZolLabelVisu, DataExtension, ZolI2DGeoVisu, "ZolLabelObject");
ZOL_REGISTER(ZolLabelEvents, DataExtension, ZolIModelEvents, "ZolLabelObject");
ZOL_REGISTER(ZolLeaderVisu, DataExtension, ZolI2DGeoVisu, "ZolLeaderObject");
ZOL_REGISTER(ZolPictureVisu, DataExtension, ZolI2DGeoVisu, "ZolPictureObject");
ZOL_TIE(ZolI2DGeoVisu, ZolAnnotationVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolTextVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolTableVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolCellVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolLabelVisu);
ZOL_TIE(ZolIModelEvents, ZolLabelEvents);
ZOL_TIE(ZolI2DGeoVisu, ZolLeaderVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolPictureVisu);
