/*
 * Plays random changes on a drawing and checks that undo and redo lead back to the same state. A
 * seeded user picks acts that add, change, link, measure or delete objects, and closes each act as
 * an undo step. Look writes the drawing as text with a number for each object, so that two states
 * can be compared as strings. The test keeps a look after each act that changed something, undoes
 * them all while comparing, and then redoes and undoes the whole sequence twice.
 */
#include <map>
#include <random>
#include <sstream>

#include "IDMLine2D.h"
#include "ZolDfsDittoServices.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimensionFactory.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolI2DDetail.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAlias.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDftSheet.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrawing.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISheet.h"
#include "ZolISketch.h"
#include "ZolIUnknownList.h"
#include "ZolIView.h"
#include "ZolSheetObject.h"
#include "ZolTest.h"
#include "ZolUndoRequest.h"
#include "ZolViewObject.h"

namespace {

/** A user who does anything, and remembers what the drawing looked like after each act. */
class RandomUser {
public:
  explicit RandomUser(unsigned seed) : _random(seed) {}

  void Act()
  {
    const ZolEngine::Turn turn;
    // Acts that are listed more than once are drawn more often: AddText has 3 chances in 27. The
    // order and number of the entries decide what a seed plays, so an edit here changes the
    // sequences of the existing seeds.
    static constexpr void (RandomUser::*acts[])() = {
        &RandomUser::AddSheet,   &RandomUser::AddView,     &RandomUser::AddText,     &RandomUser::AddText,
        &RandomUser::AddText,    &RandomUser::AddLeader,   &RandomUser::AddLeader,   &RandomUser::ChangeText,
        &RandomUser::ChangeText, &RandomUser::MoveText,    &RandomUser::MoveText,    &RandomUser::MoveLeader,
        &RandomUser::LinkText,   &RandomUser::LinkText,    &RandomUser::LinkLeader,  &RandomUser::UnlinkText,
        &RandomUser::PlaceView,  &RandomUser::ChangeSheet, &RandomUser::GoElsewhere, &RandomUser::Delete,
        &RandomUser::Delete,     &RandomUser::Draw,        &RandomUser::Measure,     &RandomUser::Measure,
        &RandomUser::Remeasure,  &RandomUser::Group,       &RandomUser::Explode};
    (this->*acts[Below(std::size(acts))])();
    // Closes the act as one step for Undo. An act that found nothing to work on leaves the titles
    // as they were, by which the test knows that it has to try again.
    ZolUndoCommand::Create("Act");
  }

  /** Everything that can be seen of the drawing, and of each object that ever was in it. */
  std::string Look()
  {
    std::ostringstream out;
    // 17 digits are enough to tell any two different doubles apart, so even the smallest drift
    // shows.
    out.precision(17);
    // Has to come before the loop, because it adds the objects it meets for the first time to
    // _known.
    Describe(out, _drawing, 0);
    for (const ZolBaseUnknown_WR& known : _known) {
      const ZolBaseUnknown_var object = known.Get();
      // A minus stands for an object gone from memory, 0 for one that is still held but deleted, 1
      // for a live one.
      out << (!object ? '-' : object->IsNull() ? '0' : '1');
    }
    return out.str();
  }

private:
  typedef ZolVar<ZolFeatureObject> Feature;

  // The count must not be 0, for which the remainder is undefined.
  int Below(std::size_t count) { return static_cast<int>(_random() % count); }
  ZolUnicodeString Word(const std::string& start) { return (start + std::to_string(Below(1000))).c_str(); }
  // From -100 to 149.875 in steps of an eighth, which doubles hold exactly: a draw of 801 gives
  // 0.125.
  double Length() { return Below(2000) / 8.0 - 100; }

  /** Any object of the drawing that offers an interface, or null. */
  template <class Interface>
  ZolVar<Interface> Any()
  {
    std::vector<ZolVar<Interface>> found;
    std::vector<ZolFeatureObject*> below{_drawing};
    // Goes breadth first and by index, because push_back may move the vector's storage during the
    // walk. Children count from 1.
    for (std::size_t i = 0; i < below.size(); ++i) {
      if (const ZolVar<Interface> wanted = below[i]) found.push_back(wanted);
      for (int child = 1; child <= below[i]->GetChildCount(); ++child)
        below.push_back(below[i]->GetChild(child));
    }
    // Nothing is drawn when nothing was found, which keeps 0 away from Below.
    return found.empty() ? nullptr : found[Below(found.size())];
  }

  void AddSheet() { _drawing->CreateSheet("AutomaticNaming", Below(3) == 0); }
  void AddView()
  {
    // There is no test for null, because Delete spares the last sheet and so one can be found.
    ZolSheetObject* const sheet = dynamic_cast<ZolSheetObject*>(Any<ZolISheet>()->GetImpl());
    ZolDrawingObject::CreateView(sheet, ZolViewObject::Front);
  }
  void AddText() { Any<ZolIAnnBaseFactory>()->CreateText(Length(), Length(), "Text"); }
  void AddLeader()
  {
    ZolBaseUnknown_var leader;
    // Without a text the interface is null as well, and the act does nothing.
    if (const ZolIDftElementWithLeader_var text = Any<ZolIDrwText>())
      text->AddLeader(-1, ZolMathPoint2D(Length(), Length()), leader, -1);
  }
  void ChangeText()
  {
    const ZolIDrwText_var text = Any<ZolIDrwText>();
    if (!text) return;
    text->SetString(Word("Text"));
    if (Below(2)) ZolIDrwTextProperties_var(text)->SetFontSize(1 + Below(9));
    if (Below(2)) ZolIAlias_var(text)->SetAlias(Word("Name"));
  }
  void MoveText()
  {
    const ZolIDrwAnnotation_var text = Any<ZolIDrwText>();
    if (!text) return;
    text->SetPosition(Length(), Length());
    if (Below(2)) text->SetAngle(Below(360));
  }
  void MoveLeader()
  {
    const ZolIDrwLeader_var leader = Any<ZolIDrwLeader>();
    if (!leader) return;
    leader->SetPoint(1, Length(), Length());
    if (Below(2)) leader->AddPoint(1, Length(), Length());
  }
  void LinkText()
  {
    // Both are searched for in the same way, so if there is a text there is a reference. They may
    // be one and the same text, or already linked the other way round.
    const ZolIDrwAnnotation_var text = Any<ZolIDrwText>(), reference = Any<ZolIDrwText>();
    if (text)
      text->CreateAssociativePosition(reference, 0, 1, ZolAssOnAnnotation,
                                      ZolAssOnElement);  // may well be refused
  }
  void UnlinkText()
  {
    if (const ZolIDrwAnnotation_var text = Any<ZolIDrwText>()) text->RemoveAssociativePosition();
  }
  void LinkLeader()
  {
    const ZolIDrwLeader_var leader = Any<ZolIDrwLeader>();
    const ZolIDrwText_var element = Any<ZolIDrwText>();
    if (leader) leader->CreateAssociativePosition(element, nullptr, ZolAssOnElement);
  }
  void PlaceView()
  {
    // Some view can be found: a sheet remains in the drawing, and Delete spares the views that
    // belong to the sheet itself.
    const ZolIDftViewPositioning_var view = Any<ZolIDftViewPositioning>();
    view->SetPosition({Length(), Length()});
    view->SetAngle(Below(7));
  }
  void ChangeSheet()
  {
    const ZolISheet_var sheet = Any<ZolISheet>();
    sheet->SetEditionMode(Below(2));
    ZolIDftSheet_var(sheet)->SetPrintAreaState(Below(2));
  }
  void Draw()
  {
    // The end's y is at least 200 and the start's at most 149.875, so no line has length 0.
    const double start[] = {Length(), Length()}, end[] = {Length(), Length() + 300};
    ZolTake(Any<ZolI2DWFFactory>()->CreateLine(start, end));
  }
  void Measure()
  {
    const IDMLine2D_var line = Any<IDMLine2D>();
    if (!line) return;
    ZolDimensionRecord record;
    record.type = ZolDrwDimLength;
    record.elements = {{ZolBaseUnknown_WR(line->GetImpl()), {}}};
    ZolViewObject::Find(line)->AddChild(ZolCreateDimension(record));
  }
  void Remeasure()
  {
    const ZolIDrwDimDimension_var dimension = Any<ZolIDrwDimDimension>();
    if (!dimension) return;
    dimension->Move({Length(), Length()}, Below(3), Below(2));
    ZolIDrwDimDimensionMdl_var(dimension)->SetMeasuringMode(Below(6), 1 + Below(3), 0);
  }
  void Group()
  {
    const ZolIDrwDimDimension_var dimension = Any<ZolIDrwDimDimension>();
    if (!dimension) return;
    ZolIDrwDimSystem_var system = Any<ZolIDrwDimSystem>();
    // A system is used only for a dimension of its own view; otherwise a new one is made in the
    // view of the dimension.
    if (!system || ZolViewObject::Find(system) != ZolViewObject::Find(dimension)) {
      const auto made = ZolTake(new ZolDimensionSystemObject(ZolDimensionSystemObject::Stacked));
      ZolViewObject::Find(dimension)->AddChild(made);
      system = made;
    }
    system->AddDimension(dimension, nullptr, 0, 0, 1);
    ZolIDrwDimLineUp_var(system)->LineUp(nullptr);
  }
  void Explode()
  {
    ZolBaseUnknown_var ditto;
    const ZolISketch_var view = Any<ZolIView>();
    const ZolI2DDetail_var detail = Any<ZolI2DDetail>();
    if (!detail || FAILED(ZolDfsDittoServices::CreateDitto(view, detail, ditto))) return;
    // Half of the dittos stay whole, so that later acts also meet a detail that is in use.
    if (Below(2)) ZolDfsDittoServices::Explode(ditto, 0, ZolTake(new ZolIUnknownList));
  }
  void GoElsewhere()
  {
    const ZolISheet_var sheet = Any<ZolISheet>();
    ZolListValZolISpecObject_var views;
    sheet->GetViews(views);
    ZolIDrawing_var(_drawing)->SetCurrentSheet(sheet);
    // Views count from 1, so for a sheet with two views this gives 1 or 2.
    sheet->SetCurrentView(ZolIView_var(views[1 + Below(views.Size())]));
  }
  void Delete()
  {
    // Of ten values, five go to texts, three to leaders, one to views and one to sheets.
    const int kind = Below(10);
    ZolBaseUnknown_var object;
    if (kind < 5)
      object = Any<ZolIDrwText>();
    else if (kind < 8)
      object = Any<ZolIDrwLeader>();
    else if (kind == 8)
      object = Any<ZolIView>();
    else
      object = Any<ZolISheet>();
    // The last sheet and a sheet's own views refuse to be deleted and log a failed check, so they
    // are passed over here.
    const auto* const view = dynamic_cast<ZolViewObject*>(object ? object->GetImpl() : nullptr);
    const bool isLastSheet = ZolISheet_var(object) && _drawing->GetSheetObjects().size() == 1;
    if (object && !isLastSheet && !(view && view->IsSheetsOwn())) ZolDftModelToolbox::DeleteSpec(object);
  }

  int NumberOf(ZolBaseUnknown* object)
  {
    ZolBaseUnknown* const impl = object ? object->GetImpl() : nullptr;
    if (!impl) return 0;
    // Numbers start at 1, with 0 kept for null, and an object keeps its number in later looks. An
    // undo that put a new object in place of the old one would show by its number, even if the two
    // were alike in everything else.
    const auto [known, isNew] = _numbers.emplace(impl, static_cast<int>(_numbers.size()) + 1);
    if (isNew) _known.emplace_back(impl);
    return known->second;
  }

  void Describe(std::ostream& out, ZolFeatureObject* feature, int depth)
  {
    ZolUnicodeString alias;
    feature->GetAlias(alias);
    out << std::string(depth, ' ') << NumberOf(feature) << ' ' << feature->IsA() << ' ' << alias.ToUtf8();
    // Links are written from both ends, so one that comes back at one end only is noticed.
    for (ZolFeatureObject* target : feature->GetLinkTargets()) out << " ->" << NumberOf(target);
    for (ZolFeatureObject* source : feature->GetLinkSources()) out << " <-" << NumberOf(source);
    if (const ZolISheet_var sheet = feature)
      out << " active " << sheet->IsActiveSheet() << " mode " << sheet->GetEditionMode() << " area "
          << ZolIDftSheet_var(sheet)->GetPrintAreaState();
    if (const ZolIView_var view = feature) {
      const ZolIDftViewPositioning_var place = view;
      out << " active " << view->IsActiveView() << " at ";
      Write(out, place->GetPosition());
      out << place->GetAngle();
    }
    if (const ZolIDrwText_var text = feature) out << " '" << text->GetString().ToUtf8() << "'";
    if (const ZolIDrwAnnotationComponent_var annotation = feature) {
      ZolMathPoint2D corners[4];
      annotation->GetCorners(corners[0], corners[1], corners[2], corners[3]);
      for (const ZolMathPoint2D& corner : corners) Write(out, corner);
      out << annotation->GetAngle();
    }
    if (const ZolIDrwDimDimensionLine_var line = feature) {
      ZolMathPoint2D points[3];
      line->GetPoints(points[0], points[1], points[2]);
      for (const ZolMathPoint2D& point : points) Write(out, point);
    }
    if (const ZolIDrwLeader_var leader = feature)
      for (int i = 0; i <= leader->GetNumberOfPoints(); ++i) {
        ZolMathPoint2D point;
        leader->GetPoint(i, point);
        Write(out, point);
      }
    out << '\n';
    for (int i = 1; i <= feature->GetChildCount(); ++i) Describe(out, feature->GetChild(i), depth + 1);
  }
  static void Write(std::ostream& out, const ZolMathPoint2D& point)
  {
    out << " (" << point.GetX() << ", " << point.GetY() << ')';
  }

  std::mt19937 _random;
  ZolVar<ZolDrawingObject> _drawing =
      dynamic_cast<ZolDrawingObject*>(ZolDrawingDriver::NewDrawing()->GetImpl());
  std::map<ZolBaseUnknown*, int> _numbers;
  std::vector<ZolBaseUnknown_WR> _known;
};

class UndoIsExact : public ZolTest, public testing::WithParamInterface<unsigned> {};

}  // namespace

TEST_P(UndoIsExact, EachStepBackAndForthGivesTheSameDrawing)
{
  constexpr int Acts = 150;
  RandomUser user(GetParam());
  // looks[0] is the untouched drawing and looks[i] the one after act i, which makes 151 in all.
  std::vector<std::string> looks{user.Look()};
  for (int i = 0; i < Acts; ++i) {
    const std::string steps = GetUndoTitles();
    while (GetUndoTitles() == steps) user.Act();  // until one changes something
    looks.push_back(user.Look());
  }
  // The list of objects has grown since: only the drawing itself is compared with what it was at that time.
  const auto isLike = [](const std::string& now, const std::string& then) {
    // The states of the known objects follow the last line break and contain none themselves, so
    // the cut falls right behind the drawing's own lines.
    const std::size_t end = then.rfind('\n');
    return now.compare(0, end, then, 0, end) == 0;
  };
  std::vector<std::string> undone(looks.size());
  // No undo leads to the last state, so its look is taken over for the redo of act 150.
  undone[Acts] = looks[Acts];
  for (int i = Acts; i; --i) {
    ASSERT_TRUE(ZolEngine::Undo()) << i;
    undone[i - 1] = user.Look();
    ASSERT_TRUE(isLike(undone[i - 1], looks[i - 1])) << "undo of act " << i << '\n'
                                                     << undone[i - 1] << looks[i - 1];
  }
  // By now the acts are over and the list of objects has stopped growing, so whole looks are
  // compared, with the states of deleted objects. The second round shows whether the first left
  // something behind.
  for (int round = 0; round < 2; ++round) {
    for (int i = 1; i <= Acts; ++i) {
      ASSERT_TRUE(ZolEngine::Redo()) << i;
      ASSERT_EQ(undone[i], user.Look()) << "redo of act " << i;
    }
    for (int i = Acts; i; --i) ASSERT_TRUE(ZolEngine::Undo());
    // Back at the start, which the next round needs for its first redo.
    ASSERT_EQ(undone[0], user.Look());
  }
}

// Each seed is a test of its own, with its own user and drawing.
INSTANTIATE_TEST_SUITE_P(Seeds, UndoIsExact, testing::Values(1u, 2u, 3u, 4u, 6u, 86u));
