#include "ZolTest.h"

namespace {

/** Objects of this class carry a component name each. */
class TestNamed : public ZolBaseUnknown {
  ZOL_CLASS(TestNamed);

public:
  explicit TestNamed(const char* name = "") : _name(name) {}

protected:
  ZolMetaClass* GetMetaObjectOf(ZolMetaClass* ownClass) const override
  {
    return ZolMetaClass::Name(_name, ownClass);
  }

private:
  const char* _name;
};
class TestNamedOther : public TestNamed {
  ZOL_CLASS(TestNamedOther);

public:
  using TestNamed::TestNamed;
};

ZOL_REGISTER(TestNamed, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(TestNamedOther, Implementation, TestNamed, "ZolNull");
ZOL_COMPONENT("TestSquareLabel", "TestLabel");
ZOL_COMPONENT("TestLabel", "TestNamed");

}  // namespace

TEST(ComponentName, NamesStandAboveTheClassAndMayBeShared)
{
  const TestNamed one("TestSquareLabel"), free("TestUnregistered"), none;
  const TestNamedOther other("TestSquareLabel"), otherFree("TestUnregistered");
  const struct {
    const TestNamed& object;
    const char* name;
    bool isLabel, isOther;
  } cases[] = {
      {one, "TestSquareLabel", true, false},    {other, "TestSquareLabel", true, true},
      {free, "TestUnregistered", false, false}, {otherFree, "TestUnregistered", false, true},
      {none, "TestNamed", false, false},
  };
  for (const auto& c : cases) {
    EXPECT_STREQ(c.name, c.object.IsA());
    EXPECT_EQ(c.isLabel, c.object.IsAKindOf("TestLabel") != 0) << c.name;
    EXPECT_EQ(c.isOther, c.object.IsAKindOf("TestNamedOther") != 0) << c.name;
    EXPECT_TRUE(c.object.IsAKindOf("TestNamed")) << c.name;
  }
}
