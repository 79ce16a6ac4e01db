/*
 * Gives engine tests two journaled elements with paths to them, an editor and a simulated viewer.
 * The mouse helpers of TestViewer set what lies under the mouse and send an event through its
 * selector or indicator; both have the viewer as father, and it answers requests for points, mouse
 * events and paths from its public fields. Start and TakeLog go through TestCommand, whose static
 * log outlives the commands that write to it.
 */
#pragma once
#include "TestCommand.h"
#include "ZolAgentSet.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolJournal.h"
#include "ZolPathElementAgent.h"
#include "ZolSelector.h"
#include "ZolTest.h"
#include "ZolViewerEvents.h"

/** Something in a model: it can be picked, and its value can be changed and taken back. */
class TestElement : public ZolBaseUnknown {
  ZOL_CLASS(TestElement);

public:
  explicit TestElement(int value = 0) : value(value) {}
  /* The exchange stores the new value and hands the old one to the journal, which needs it to
     undo. */
  void Set(int newValue) { ZolJournal::RecordWrite(this, value, std::exchange(value, newValue)); }
  void Add(int item)
  {
    items.push_back(item);
    /* The list as it was before the addition: all but the last item. */
    ZolJournal::RecordWrite(this, items, {items.begin(), items.end() - 1});
  }
  int IsNull() const override { return deleted; }

  int value;
  std::vector<int> items;
  int deleted = 0;
};

/** Stands for the viewer: answers where the mouse is and what lies under it. */
class TestViewer : public ZolCommand {
public:
  TestViewer() : ZolCommand(nullptr, "Viewer"), _selector(this), _indicator(this) {}
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

  template <class Event>
  void Send()
  {
    const ZolVar<Event> event = ZolTake(new Event);
    ZolEngine::Event(event, under ? static_cast<ZolCommand*>(&_selector) : &_indicator);
  }
  void Move(ZolPathElement* path = nullptr)
  {
    under = path;
    Send<ZolMove>();
  }
  void Press(ZolPathElement* path = nullptr)
  {
    under = path;
    Send<ZolActivate>();
  }
  void Click(ZolPathElement* path = nullptr)
  {
    Press(path);
    /* Leaves under as Press set it, so press and release go through the same command. */
    Send<ZolEndActivate>();
  }

  ZolVar<ZolPathElement> under;
  ZolMathPoint2D point;
  unsigned modifiers = 0;

private:
  ZolSelector _selector;
  ZolIndicator _indicator;
};

typedef std::vector<std::string> Lines;
inline Lines operator+(Lines a, const Lines& b)
{
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

class EngineTest : public ZolTest {
protected:
  EngineTest();
  ~EngineTest() override;

  template <class... Arguments>
  static TestCommand* Start(Arguments&&... arguments)
  {
    return TestCommand::Start(std::forward<Arguments>(arguments)...);
  }
  /** What commands have noted since the last call. */
  static Lines TakeLog() { return std::exchange(TestCommand::log, {}); }
  static Lines GetTitles(void (*get)(ZolListValZolUnicodeString&));
  static Lines GetUndoTitles() { return GetTitles(&ZolEngine::GetUndoTitles); }
  static Lines GetRedoTitles() { return GetTitles(&ZolEngine::GetRedoTitles); }

  /* Declared before the paths, which are built from a and b. */
  ZolVar<TestElement> a = ZolTake(new TestElement), b = ZolTake(new TestElement);
  ZolVar<ZolPathElement> pathA = ZolTake(new ZolPathElement(a)), pathB = ZolTake(new ZolPathElement(b));
  ZolVar<ZolFrmEditor> editor = ZolTake(new ZolFrmEditor);
  TestViewer viewer;
};
