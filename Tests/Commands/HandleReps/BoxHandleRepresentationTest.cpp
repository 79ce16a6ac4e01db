/*
 * Checks what a box handle representation holds on to: its object, and a path of its own that does
 * not follow the caller's. Without an object or a path it has no path.
 */
#include "ZolI2DBoxManipulatable.h"
#include "ZolIQelCircle2D.h"
#include "ZolQel2DBoxHandleRepresentation.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolTest.h"

namespace {

// Lets the test see the path, which the base class does not show.
class OwnHandles : public ZolQel2DBoxHandleRepresentation {
public:
  OwnHandles(const ZolI2DBoxManipulatable_var& object, const ZolPathElement* path)
      : ZolQel2DBoxHandleRepresentation(object, path)
  {}
  const ZolPathElement* GetPath() const { return _path; }
};

class BoxHandleRepresentationTest : public ZolTest {};

TEST_F(BoxHandleRepresentationTest, ItKeepsItsObjectAndACopyOfThePath)
{
  ZolIQelCircle2D* circle = nullptr;
  ZolQelGeometryToolbox::CreateQelCircle2D(&circle, 0.001);
  ZolPathElement path;
  path.AddChildElement(circle);
  {
    const auto handles = ZolTake(new OwnHandles(ZolI2DBoxManipulatable_var(circle), &path));
    path.Empty();
    // The pointer is used once more below, which works because handles still holds the circle.
    circle->Release();
    ASSERT_TRUE(handles->GetPath());
    EXPECT_EQ(handles->GetPath()->GetSize(), 1);
    EXPECT_FALSE(ZolTake(new OwnHandles(ZolI2DBoxManipulatable_var(circle), nullptr))->GetPath());
  }
  path.AddChildElement(ZolTake(new ZolPathElement));
  // The path is not empty here, so it is the missing object that leaves the representation without
  // one.
  EXPECT_FALSE(ZolTake(new OwnHandles(nullptr, &path))->GetPath());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
}

}  // namespace
