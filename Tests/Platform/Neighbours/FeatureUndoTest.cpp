#include <random>

#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIModelEvents.h"
#include "ZolModelEvents.h"
#include "ZolParameterObject.h"
#include "ZolTest.h"
#include "ZolUndoRequest.h"

namespace {

/** A document that a user changes in named steps. */
class FeatureUndoTest : public ZolTest {
protected:
  FeatureUndoTest() { ZolFrmEditor::SetCurrentEditor(_editor); }
  ~FeatureUndoTest() override { ZolFrmEditor::SetCurrentEditor(nullptr); }

  template <class Change>
  static void Step(const Change& change)
  {
    ZolEngine::Turn turn;
    ZolUndoCommand::Create("Step");
    change();
  }

  ZolVar<ZolFeatureObject> _drawing = ZolTake(new ZolFeatureObject("DrwDrawing"));
  ZolVar<ZolFrmEditor> _editor = ZolTake(new ZolFrmEditor(ZolPathElement(_drawing)));
};

ZolUnicodeString Name(ZolFeatureObject* feature)
{
  ZolUnicodeString name;
  feature->GetAlias(name);
  return name;
}

void List(ZolFeatureObject* feature, std::vector<ZolFeatureObject*>& all)
{
  all.push_back(feature);
  for (int i = 1; i <= feature->GetChildCount(); ++i) List(feature->GetChild(i), all);
}

/** The whole tree as text: names, values, links by name. */
std::string Dump(ZolFeatureObject* root)
{
  std::vector<ZolFeatureObject*> all;
  List(root, all);
  std::string text;
  for (ZolFeatureObject* feature : all) {
    for (ZolFeatureObject* level = feature; level != root; level = level->GetParent()) text += "  ";
    text += Name(feature).ToUtf8();
    if (auto* parameter = dynamic_cast<ZolParameterObject*>(feature))
      text += " = " + parameter->GetText().ToUtf8();
    for (ZolFeatureObject* target : feature->GetLinkTargets()) text += " -> " + Name(target).ToUtf8();
    text += feature->IsDeleted() ? " deleted\n" : "\n";
  }
  return text;
}

class Gardener {
public:
  Gardener(ZolFeatureObject* root, unsigned seed) : _root(root), _random(seed) {}

  void ChangeSomething()
  {
    std::vector<ZolFeatureObject*> all;
    List(_root, all);
    ZolFeatureObject* const one = all[Below(all.size())];
    ZolFeatureObject* const other = all[Below(all.size())];
    switch (Below(9)) {
      case 0:
      case 1:
      case 2:
        one->AddChild(ZolTake(new ZolParameterObject(ZolParameterObject::Length, Below(100))),
                      Below(one->GetChildCount() + 2));
        break;
      case 3:
        if (auto* parameter = dynamic_cast<ZolParameterObject*>(one)) parameter->SetStoredValue(Below(100));
        break;
      case 4: one->AddLinkTo(other); break;
      case 5: one->RemoveLinkTo(other); break;
      case 6:
        if (one != _root && !other->IsUnder(one)) other->AddChild(one, Below(other->GetChildCount() + 2));
        break;
      case 7: one->SetAlias("Name " + ZolUnicodeString(ZolString(int(Below(100))))); break;
      case 8:
        if (one != _root) one->Delete();
        break;
    }
  }
  std::size_t Below(std::size_t limit)
  {
    return std::uniform_int_distribution<std::size_t>(0, limit - 1)(_random);
  }

private:
  ZolFeatureObject* _root;
  std::mt19937 _random;
};

}  // namespace

TEST_F(FeatureUndoTest, AnyRoadThroughTheStepsGivesTheSameTree)
{
  for (const unsigned seed : {1u, 2u, 3u, 4u, 5u}) {
    SCOPED_TRACE(seed);
    Gardener gardener(_drawing, seed);
    std::vector<std::string> after{Dump(_drawing)};  // by number of steps
    std::size_t present = 0;
    for (int i = 0; i < 400; ++i) {
      const std::size_t choice = gardener.Below(10);
      if (choice < 5 || (choice < 8 && !present)) {
        const std::string steps = GetUndoTitles();
        while (GetUndoTitles() == steps)
          Step([&] {
            for (std::size_t changes = 1 + gardener.Below(4); changes; --changes) gardener.ChangeSomething();
          });
        after.resize(++present);
        after.push_back(Dump(_drawing));
      } else if (choice < 8) {
        ASSERT_TRUE(ZolEngine::Undo());
        ASSERT_EQ(after[--present], Dump(_drawing));
      } else if (present + 1 < after.size()) {
        ASSERT_TRUE(ZolEngine::Redo());
        ASSERT_EQ(after[++present], Dump(_drawing));
      }
    }
    while (present) {
      ASSERT_TRUE(ZolEngine::Undo());
      ASSERT_EQ(after[--present], Dump(_drawing));
    }
    ZolEngine::ClearUndo();
  }
}

TEST_F(FeatureUndoTest, RestoredObjectsSendOneEvent)
{
  struct Listener : ZolEventSubscriber {
    void Hear(const char*, void*, ZolNotification* notification, void*, int)
    {
      heard += std::string(notification->IsA()) + " ";
    }
    std::string heard;
  } listener;
  const auto text = ZolTake(new ZolFeatureObject("DrwText"));
  Step([&] {
    _drawing->AddChild(text);
    text->SetAlias("A");
    text->SetAlias("B");
  });
  // The father hears of its children.
  listener.AddCallback(ZolIModelEvents_var(_drawing)->GetDispatcher(),
                       ZolNotificationDispatcher::GetConnexion(), &Listener::Hear);
  ZolEngine::Undo();
  EXPECT_EQ("ZolDelete ", listener.heard);
  EXPECT_TRUE(text->IsNull());
  ZolEngine::Redo();
  EXPECT_EQ("ZolDelete ZolModify ", listener.heard);
  EXPECT_FALSE(text->IsNull());
  Step([&] { text->Delete(); });
  EXPECT_EQ("ZolDelete ZolModify ZolDelete ", listener.heard);
}
