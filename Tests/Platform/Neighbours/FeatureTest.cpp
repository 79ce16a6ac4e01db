#include "ZolFeatureObject.h"

#include "ZolIAlias.h"
#include "ZolIBuildPath.h"
#include "ZolIIcon.h"
#include "ZolILinkableObject.h"
#include "ZolTest.h"

namespace {

class FeatureTest : public ZolTest {
protected:
  static ZolVar<ZolFeatureObject> Make(const char* type, ZolFeatureObject* father = nullptr)
  {
    auto* const object = new ZolFeatureObject(type);
    const ZolVar<ZolFeatureObject> handle(object);
    object->Release();
    if (father) father->AddChild(object);
    return handle;
  }
  static ZolUnicodeString Name(ZolFeatureObject* object)
  {
    ZolUnicodeString name;
    ZolIAlias_var(object)->GetAlias(name);
    return name;
  }
};

}  // namespace

TEST_F(FeatureTest, AnswersItsInterfacesAndNames)
{
  const auto drawing = Make("DrwDrawing");
  const auto sheet = Make("Sheet", drawing);
  const auto text = Make("DrwText", sheet);
  const auto balloon = Make("DftBalloon", sheet);
  const auto second = Make("DrwText", Make("Sheet", drawing));

  EXPECT_STREQ("DrwText", text->IsA());
  EXPECT_TRUE(ZolISpecObject_var(ZolIAlias_var(text)) == text);
  EXPECT_EQ("Text.1", Name(text));
  EXPECT_EQ("Text.2", Name(second));
  EXPECT_EQ("Balloon.1", Name(balloon));
  ZolIAlias_var(text)->SetAlias("");
  EXPECT_EQ("", Name(text));

  const ZolISpecObject_var father = ZolISpecObject_var(text)->GetFather();
  father->Release();
  EXPECT_TRUE(father == sheet);
  for (ZolFeatureObject* object : {&*drawing, &*text, &*second}) {
    const ZolBaseUnknown_var document = ZolILinkableObject_var(object)->GetDocument();
    document->Release();
    EXPECT_TRUE(document == drawing);
  }
  const auto nameless = Make("DrwText", sheet);
  nameless->SuppressAlias();
  EXPECT_TRUE(!ZolIAlias_var(nameless));
}

TEST_F(FeatureTest, DeletedObjectsLeaveTheTreeAndLosePeersLinks)
{
  const auto view = Make("View");
  const auto line = Make("Line", view), text = Make("DrwText", view), leader = Make("DrwLeader", text);
  leader->AddLinkTo(line);
  leader->AddLinkTo(line);
  EXPECT_EQ(2u, line->GetLinkSources().size());

  line->Delete();
  EXPECT_TRUE(line->IsNull());
  EXPECT_TRUE(leader->GetLinkTargets().empty());
  EXPECT_EQ(1, view->GetChildCount());
  EXPECT_EQ(view.GetObject(), line->GetParent());

  text->Delete();
  EXPECT_TRUE(leader->IsNull());
  EXPECT_EQ(0, view->GetChildCount());
}

TEST_F(FeatureTest, ClonesLinkToClones)
{
  const auto view = Make("View"), other = Make("View");
  const auto line = Make("Line", view), text = Make("DrwText", view), far = Make("Line", other);
  text->AddLinkTo(far);
  text->AddLinkTo(line);
  const ZolVar<ZolFeatureObject> copy = view->Clone();
  copy->Release();
  EXPECT_EQ(nullptr, copy->GetParent());
  ASSERT_EQ(2, copy->GetChildCount());
  EXPECT_EQ((std::vector<ZolFeatureObject*>{far, copy->GetChild(1)}), copy->GetChild(2)->GetLinkTargets());
  EXPECT_EQ(std::vector<ZolFeatureObject*>{text}, line->GetLinkSources());
}
