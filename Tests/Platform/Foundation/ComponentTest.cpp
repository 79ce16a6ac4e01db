#include "ZolCallbackManager.h"
#include "ZolTest.h"

ZOL_FORWARD(ZolITestShape);

class ZolITestShape : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolITestShape);

public:
  virtual int Corners() = 0;
};
template <class T>
struct TieZolITestShape : ZolTie<ZolITestShape, T> {
  using ZolTie<ZolITestShape, T>::ZolTie;
  int Corners() override { return this->Target()->Corners(); }
};

/** Derives from another interface, and answers for it. */
class ZolITestNamedShape : public ZolITestShape {
  ZOL_INTERFACE(ZolITestNamedShape, ZolITestShape);

public:
  virtual const char* Name() = 0;
};
template <class T>
struct TieZolITestNamedShape : ZolTie<ZolITestNamedShape, T> {
  using ZolTie<ZolITestNamedShape, T>::ZolTie;
  int Corners() override { return this->Target()->Corners(); }
  const char* Name() override { return this->Target()->Name(); }
};

class ZolITestCounter : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolITestCounter);

public:
  virtual int Count() = 0;
};

// The derived class and the extensions are registered before the base, the component and each other's names.
class TestBase : public ZolBaseUnknown {
  ZOL_CLASS(TestBase);

public:
  ~TestBase() override
  {
    // Queries and handles on an object under destruction are harmless.
    if (ZolVar<ZolITestShape>(this)) ++s_seen;
    EXPECT_TRUE(!ZolBaseUnknown_WR(this).Get());
  }
  virtual int Corners() { return 3; }
  static int s_seen;
};
int TestBase::s_seen = 0;

class TestDerived : public TestBase {
  ZOL_CLASS(TestDerived);

public:
  int Corners() override { return 4; }
  const char* Name() { return "square"; }
};

class TestBaseCounter : public ZolITestCounter {
  ZOL_CLASS(TestBaseCounter);

public:
  int Count() override { return ++_count; }

private:
  int _count = 0;
};
class TestDerivedCounter : public ZolITestCounter {
  ZOL_CLASS(TestDerivedCounter);

public:
  // The extended object is known while the extension is constructed.
  TestDerivedCounter() : _extended(GetImpl()) {}
  int Count() override { return _extended == GetImpl() ? 100 : -1; }

private:
  ZolBaseUnknown* _extended;
};

ZOL_BOA(ZolITestCounter, TestDerivedCounter);
ZOL_REGISTER(TestDerivedCounter, DataExtension, ZolITestCounter, "TestSpecial", "TestLate");
ZOL_TIE(ZolITestNamedShape, TestDerived);
ZOL_COMPONENT("TestSpecial", "TestDerived");
ZOL_REGISTER(TestDerived, Implementation, TestBase, "ZolNull");
ZOL_BOA(ZolITestCounter, TestBaseCounter);
ZOL_REGISTER(TestBaseCounter, DataExtension, ZolITestCounter, "TestBase");
ZOL_TIE(ZolITestShape, TestBase);
ZOL_REGISTER(TestBase, Implementation, ZolBaseUnknown, "ZolNull");

/** Has no name of its own, but finds that out with a class that nobody has needed before. */
class TestNameless : public TestBase {
  ZOL_CLASS(TestNameless);

public:
  bool HasName()
  {
    ZolMetaClass::FindOrDerive("TestNeededLate", MetaObject());
    return !ZolVar<ZolITestCounter>(this);
  }
  const char* Name() { return ""; }
};
ZOL_REGISTER(TestNameless, Implementation, TestBase, "ZolNull");
ZOL_TIE_WHEN(ZolITestNamedShape, TestNameless, TestNameless::HasName);

/** A component of the most special name, which has no class of its own. */
class TestSpecial : public TestDerived {
public:
  ZolMetaClass* GetMetaObject() const override { return ZolMetaClass::Find("TestSpecial"); }
};

class ComponentTest : public ZolTest {};

template <class T>
ZolVar<T> Make(T* object)
{
  ZolVar<T> handle(object);
  object->Release();
  return handle;
}

TEST_F(ComponentTest, RegistrationWorksInAnyOrder)
{
  EXPECT_EQ(std::vector<std::string>(), ZolMetaClass::GetProblems());
  const auto special = Make<TestBase>(new TestSpecial);
  EXPECT_STREQ("TestSpecial", special->IsA());
  for (const char* name : {"TestSpecial", "TestDerived", "TestBase", "ZolBaseUnknown"})
    EXPECT_TRUE(special->IsAKindOf(name)) << name;
  EXPECT_FALSE(special->IsAKindOf("TestBaseCounter"));
}

TEST_F(ComponentTest, TheMostSpecificAnswerWins)
{
  const struct {
    ZolVar<TestBase> object;
    int corners, firstCount, secondCount;
  } cases[] = {
      {Make(new TestBase), 3, 1, 2},               // a data extension keeps its state
      {Make<TestBase>(new TestDerived), 4, 1, 2},  // reached on a derived component
      {Make<TestBase>(new TestSpecial), 4, 100, 100},
  };
  for (const auto& c : cases) {
    EXPECT_EQ(c.corners, ZolITestShape_var(c.object)->Corners()) << c.object->IsA();
    EXPECT_EQ(c.firstCount, ZolVar<ZolITestCounter>(c.object)->Count()) << c.object->IsA();
    EXPECT_EQ(c.secondCount, ZolVar<ZolITestCounter>(c.object)->Count()) << c.object->IsA();
  }
  EXPECT_TRUE(!ZolVar<ZolITestNamedShape>(cases[0].object));
  EXPECT_STREQ("square", ZolVar<ZolITestNamedShape>(cases[1].object)->Name());
}

TEST_F(ComponentTest, AllFacesAreOneIdentity)
{
  ZolBaseUnknown_WR weak;
  {
    const auto object = Make<TestBase>(new TestDerived);
    const ZolITestShape_var shape = object;
    const ZolVar<ZolITestCounter> counter = shape;
    EXPECT_TRUE(shape == counter);
    EXPECT_TRUE(counter->IsEqual(object));
    EXPECT_EQ(object.GetObject(), counter->GetImpl());
    EXPECT_EQ(object.GetObject(), ZolSysDynamicCast<TestDerived>(counter));
    EXPECT_STREQ("TestDerived", shape->IsA());

    const auto other = Make(new TestBase);
    EXPECT_FALSE(shape == ZolITestShape_var(other));
    weak = ZolBaseUnknown_WR(counter);
    EXPECT_TRUE(weak.Get() == object);
  }
  EXPECT_TRUE(!weak.Get());
}

TEST_F(ComponentTest, DelegatesAnswerLastAndKeepTheirIdentity)
{
  class Plain : public ZolBaseUnknown {};
  const auto plain = Make<ZolBaseUnknown>(new Plain);
  EXPECT_TRUE(!ZolITestShape_var(plain));
  {
    const auto triangle = Make(new TestBase);
    EXPECT_EQ(S_OK, plain->AddDelegatedInterface(triangle));
  }
  EXPECT_EQ(3, ZolITestShape_var(plain)->Corners());
  EXPECT_FALSE(ZolITestShape_var(plain) == plain);
  EXPECT_EQ(S_OK, plain->RemoveDelegatedInterface(ZolITestShape_var(plain)));
  EXPECT_TRUE(!ZolITestShape_var(plain));
}

TEST_F(ComponentTest, DyingObjectsCanStillBeAsked)
{
  TestBase::s_seen = 0;
  {
    const auto object = Make<TestBase>(new TestDerived);
    ZolITestShape_var shape = object;
  }
  EXPECT_EQ(1, TestBase::s_seen);
}

TEST_F(ComponentTest, LateComponentsExistThroughTheirExtensions)
{
  EXPECT_EQ(nullptr, ZolCreateComponent("TestNobodyExtendsThis"));
  const auto late = Make(ZolCreateComponent("TestLate"));
  EXPECT_STREQ("TestLate", late->IsA());
  EXPECT_EQ(100, ZolVar<ZolITestCounter>(late)->Count());
}

TEST_F(ComponentTest, ClassesMayBecomeKnownDuringAQuery)
{
  EXPECT_EQ(3, ZolITestShape_var(Make(new TestNameless))->Corners());
}

TEST_F(ComponentTest, NullHandlesRaise)
{
  const ZolITestShape_var none;
  EXPECT_THROW(none->Corners(), ZolNullHandleError);
  EXPECT_TRUE(none == ZolBaseUnknown_var());
}
