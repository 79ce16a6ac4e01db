/*
 * Checks how objects publish properties and handlers under names, so that others can use them
 * without knowing the class. A builder ties the names to methods of Valve, and an adapter
 * registered for Valve answers the calls through ZolINUVIntrospectable. Values travel in boxes,
 * and observers of the adapter hear announced changes. Two further tests cover events made on
 * demand by a factory and data blocks whose properties are declared at run time.
 */
#include "ZolFoundation.h"
#include "ZolINUVCollection.h"
#include "ZolNUV.h"
#include "ZolNUVDataBlockFactory.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolTest.h"
#include "ZolUnicodeString.h"
#include "ZolVidWidget.h"

namespace {

/** A published object without any widget. */
class Valve : public ZolBaseUnknown {
  ZOL_CLASS(Valve);

public:
  // Getter and setter use different types, unsigned char and int, though the property is declared
  // as "int"; the wrappers in the builder have to convert.
  unsigned char IsOpen() const { return _open; }
  void SetOpen(int open) { _open = open != 0; }
  const ZolUnicodeString& GetLabel() const { return _label; }
  void SetLabel(const ZolUnicodeString& label) { _label = label; }
  ZolBaseUnknown_var GetPipe() const { return _pipe; }
  void SetPipe(const ZolBaseUnknown_var& pipe) { _pipe = pipe; }
  void Turn(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
  {
    _open = !_open;
    // Records whether the event arguments name the same object as the sender, which the test reads
    // after CallHandler.
    _lastOrigin = args->GetOrigin() == sender;
  }
  bool _lastOrigin = false;

private:
  bool _open = false;
  ZolUnicodeString _label;
  ZolBaseUnknown_var _pipe;
};

/** Publishes nothing of its own. */
class GateValve : public Valve {
  // No builder or adapter is given for this class, so whatever it answers by name comes from
  // Valve.
  ZOL_CLASS(GateValve);
};

class ValveIntro : public ZolNUVIntrospectableAdapter {
  ZOL_CLASS(ValveIntro);
};

ZOL_REGISTER(Valve, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(GateValve, Implementation, Valve, "ZolNull");
// Registered for "Valve" alone; the first test relies on a GateValve being reached through it too.
ZOL_REGISTER(ValveIntro, DataExtension, ZolINUVIntrospectable, "Valve");
ZOL_BOA(ZolINUVIntrospectable, ValveIntro);

ZOL_NUV_BUILDER(Valve, "")
{
  builder->AddProperty("Open", "int", ZolNUVGet<&Valve::IsOpen>, ZolNUVSet<&Valve::SetOpen>);
  builder->AddProperty("Label", "ZolUnicodeString", ZolNUVGet<&Valve::GetLabel>, ZolNUVSet<&Valve::SetLabel>);
  builder->AddProperty("Pipe", "ZolBaseUnknown", ZolNUVGet<&Valve::GetPipe>, ZolNUVSet<&Valve::SetPipe>);
  // Shares its getter with "Label" but has no setter, which makes it read-only.
  builder->AddProperty("Name", "ZolUnicodeString", ZolNUVGet<&Valve::GetLabel>);
  builder->AddEventHandler("Turn", "ZolNUVEventArgs", ZolNUVHandler<&Valve::Turn>);
}

/** Raises an event of its own. */
class Alarm : public ZolVidWidget {
  ZOL_CLASS(Alarm);

public:
  // Defined by ZOL_NUV_EVENT below; gives null as long as no event factory is set.
  static ZolNUVEvent* Rings();
};
ZOL_REGISTER(Alarm, Implementation, ZolVidWidget, "ZolNull");
ZOL_NUV_EVENT(Alarm, Rings, "Rings", FromWidget, ZolNUVEventArgs);

}  // namespace

class IntrospectionTest : public ZolTest {};

TEST_F(IntrospectionTest, ValuesObjectsAndHandlersAreReachedByNameAlsoInADerivedClass)
{
  const ZolVar<GateValve> valve = ZolTake(new GateValve);
  const ZolINUVIntrospectable_var published = valve;
  ASSERT_TRUE(published);

  bool open = false;
  // A boxed bool is accepted for a property declared as "int".
  EXPECT_EQ(S_OK, published->SetProperty("Open", ZolNUVBox<bool>::Box(true)));
  EXPECT_EQ(1, ZolNUVBox<bool>::Unbox(published->GetProperty("Open"), open));
  EXPECT_TRUE(open);

  EXPECT_EQ(S_OK, published->SetProperty("Label", ZolNUVBox<ZolUnicodeString>::Box("inlet")));
  // A value of the wrong type still gives S_OK, so the result alone does not tell whether the
  // label changed; the next line checks that it did not.
  EXPECT_EQ(S_OK, published->SetProperty("Label", ZolNUVBox<int>::Box(7)));  // no text: ignored
  EXPECT_EQ(ZolUnicodeString("inlet"), valve->GetLabel());

  // The valve serves as its own pipe, which gives a known object to compare with.
  EXPECT_EQ(S_OK, published->SetProperty("Pipe", valve));
  EXPECT_TRUE(published->GetProperty("Pipe") == valve);
  EXPECT_EQ(S_OK, published->SetProperty("Pipe", nullptr));
  EXPECT_FALSE(published->GetProperty("Pipe"));

  EXPECT_EQ(E_FAIL, published->SetProperty("Name", ZolNUVBox<ZolUnicodeString>::Box("x")));  // read-only
  // An unknown name fails on writing and gives null on reading, just as a property without a
  // setter fails on writing.
  EXPECT_EQ(E_FAIL, published->SetProperty("Colour", nullptr));
  EXPECT_FALSE(published->GetProperty("Colour"));

  // "Open" was set to true above, so one turn leaves it false.
  EXPECT_EQ(S_OK, published->CallHandler("Turn", valve));
  EXPECT_FALSE(valve->IsOpen());
  EXPECT_TRUE(valve->_lastOrigin);
  EXPECT_EQ(E_FAIL, published->CallHandler("Burst", valve));
}

TEST_F(IntrospectionTest, ObserversHearEachAnnouncementOnce)
{
  const ZolVar<Valve> valve = ZolTake(new Valve);
  const ZolINUVIntrospectable_var published = valve;
  auto* const adapter =
      dynamic_cast<ZolNUVIntrospectableAdapter*>(static_cast<ZolINUVIntrospectable*>(published));
  ASSERT_TRUE(adapter);
  std::vector<ZolString> heard;
  int once = 0;
  // The first observer removes itself while it is being called. It captures the variable by
  // reference because its number is known only once AddObserver has returned. The second observer
  // must miss nothing when the list changes during the round.
  once = adapter->AddObserver([&](ZolBaseUnknown*, const ZolString&) { adapter->RemoveObserver(once); });
  adapter->AddObserver([&](ZolBaseUnknown* object, const ZolString& name) {
    EXPECT_TRUE(valve == object);
    heard.push_back(name);
  });
  ZolNUVAnnounce(published, "Open");
  // An announcement is passed on by name without a check that the property exists.
  ZolNUVAnnounce(published, "Unknown");
  EXPECT_EQ((std::vector<ZolString>{"Open", "Unknown"}), heard);

  // Null is reported in the check log instead of being followed.
  ZolNUVAnnounce(nullptr, "Open");
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "Bad Introspectable implementation!"));
}

TEST_F(IntrospectionTest, AnEventIsMadeOnceAsSoonAsThereIsAFactory)
{
  ZolVidWidget::SetEventFactory(nullptr);
  EXPECT_FALSE(Alarm::Rings());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "pEventFactory"));
  // Brings a factory back after the null set above. The failed attempt must not be remembered, or
  // Rings would stay null.
  ZolFoundation::Reset();
  ASSERT_TRUE(Alarm::Rings());
  // Later calls give the same event, so handlers added through one call belong to the event seen
  // by another.
  EXPECT_EQ(Alarm::Rings(), Alarm::Rings());
}

TEST_F(IntrospectionTest, DataBlocksHoldTheDeclaredProperties)
{
  ZolNUVDataBlockFactory factory;
  // With no property declared there is nothing to build, and the result is null.
  EXPECT_FALSE(factory.CreateDataBlock());
  factory.DeclareProperty("Index", "int", 0, "", ZolNUVBox<int>::Box(3), 1, 0, "");
  const auto first = ZolTake(factory.CreateDataBlock()), second = ZolTake(factory.CreateDataBlock());
  const ZolINUVIntrospectable_var block = first, other = second;
  // The default 3 belongs to both blocks at first; writing 5 into one must not reach the other.
  EXPECT_EQ(S_OK, block->SetProperty("Index", ZolNUVBox<int>::Box(5)));
  EXPECT_EQ(E_FAIL, block->SetProperty("Name", nullptr));
  // Both start at 0, which is neither expected value, so a failed Unbox would show.
  int index = 0, kept = 0;
  ZolNUVBox<int>::Unbox(block->GetProperty("Index"), index);
  ZolNUVBox<int>::Unbox(other->GetProperty("Index"), kept);
  EXPECT_EQ(5, index);
  EXPECT_EQ(3, kept);
}
