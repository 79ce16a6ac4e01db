/*
 * Exercises links that show a parameter's value inside a drawing text, from insertion through
 * change, deletion, undo and isolation to templates that get their object later. The tests start
 * from "L = ?, all", where offsets 4 to 5 hold the question mark that a link or template replaces.
 * A changed parameter is only announced to the spy; the text keeps its old characters until
 * Update, so a test has to update before it reads a new value.
 */
#include <tuple>

#include "AnnotationTest.h"
#include "TextSpy.h"
#include "ZolAnnotationDriver.h"
#include "ZolEngine.h"
#include "ZolIDrwParmLink.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolILinkableObject.h"
#include "ZolIParmAsStored.h"
#include "ZolISpecObject.h"
#include "ZolIVrnParm.h"
#include "ZolKnowledge.h"
#include "ZolObjectDescriptor.h"
#include "ZolParameterObject.h"
#include "ZolTextPiece.h"

class TextLink : public AnnotationTest {
protected:
  TextLink()
  {
    view->AddChild(length);
    ZolIDrwTextModelObservable_var(text)->AddListener(&spy);
  }
  // Makes start to end the current sub-string, which the driver then turns into the link.
  // SetCurrentSubstring may widen the variables it is given, but here they are copies.
  HRESULT Insert(int start, int end, ZolBaseUnknown* parameter)
  {
    part->SetCurrentSubstring(start, end, 1);
    return ZolAnnotationDriver::InsertLink(text, ZolIVrnParm_var(parameter));
  }
  std::vector<ZolIDrwParmLink_var> GetLinks()
  {
    ZolOmxBaseIterVar list;
    ZolIDrwParmLinks_var(text)->GetLinks(list);
    std::vector<ZolIDrwParmLink_var> links;
    while (const ZolBaseUnknown_var link = list.Next()) links.push_back(link);
    return links;
  }

  // Declared before part, which is initialised from it.
  const ZolIDrwText_var text = AddText("L = ?, all");
  const ZolIDrwSubString_var part = text;
  const ZolVar<ZolParameterObject> length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12.5));
  TextSpy spy;
};

TEST_F(TextLink, ShowsItsParameterAndIsEditedAsAWhole)
{
  ASSERT_EQ(S_OK, Insert(4, 5, length));
  EXPECT_EQ("L = 12.5mm, all", text->GetString());
  EXPECT_THAT(spy.Take(), testing::ElementsAre("link inserted"));

  length->SetStoredValue(7);
  EXPECT_THAT(spy.Take(), testing::ElementsAre("link changed"));
  EXPECT_EQ("L = 12.5mm, all", text->GetString());
  ZolISpecObject_var(text)->Update();
  EXPECT_EQ("L = 7mm, all", text->GetString());

  // In "L = 7mm, all" offset 8 lies just behind the comma. The link then grows from 3 to 8
  // characters, so the caret has to move along to 13 for the "!" to land there.
  int start = 8, end = 8;
  part->SetCurrentSubstring(start, end, 1);
  length->SetStoredValue(1234.5);
  ZolISpecObject_var(text)->Update();
  part->Replace("!");  // still behind the comma
  EXPECT_EQ("L = 1234.5mm,! all", text->GetString());
  part->SetCurrentSubstring(13, 14, 1);
  part->Replace("");
  length->SetStoredValue(7);
  ZolISpecObject_var(text)->Update();

  // The link "7mm" covers 4 to 7. A caret at 5 would split it, so both variables are widened to
  // its bounds and Replace takes the whole link away.
  start = end = 5;
  part->SetCurrentSubstring(start, end, 1);  // inside the link
  EXPECT_EQ(4, start);
  EXPECT_EQ(7, end);
  part->Replace("x");
  EXPECT_EQ("L = x, all", text->GetString());
  EXPECT_TRUE(GetLinks().empty());
}

TEST_F(TextLink, TellsWhatBecameOfItsTarget)
{
  Insert(4, 5, length);
  ASSERT_EQ(1u, GetLinks().size());
  const ZolIDrwParmLink_var link = GetLinks()[0];
  EXPECT_TRUE(ZolTake(ZolISpecObject_var(link)->GetFather()) == text);
  // Starts each time with a fresh target and a status of 6, so that a 6 in the result means
  // Resolve wrote no status.
  const auto resolve = [&] {
    ZolBaseUnknown_var target;
    int status = 6;
    const HRESULT result = link->Resolve(target, status);
    return std::tuple(result, status, target == length);
  };
  EXPECT_EQ(std::tuple(S_OK, 0, true), resolve());
  ZolAnnotationDriver::SetLinkStatus(link, 2);
  // With status 2 the call still succeeds, so success alone does not mean that the length was
  // found.
  EXPECT_EQ(std::tuple(S_OK, 2, false), resolve());
  ZolAnnotationDriver::SetLinkStatus(link, 0);

  // Drops the insertion event, so that only the deletion is left to compare.
  spy.Take();
  length->Delete();
  EXPECT_THAT(spy.Take(), testing::ElementsAre("parameter deleted"));
  EXPECT_EQ(std::tuple(E_FAIL, 6, false), resolve());
  unsigned char isPresent = 1;
  link->IsPresent(isPresent);
  EXPECT_EQ(0, isPresent);
  ZolISpecObject_var(text)->Update();
  EXPECT_EQ("L = 12.5mm, all", text->GetString());  // the last known value
}

TEST_F(TextLink, IsUndoneWithItsText)
{
  Insert(4, 5, length);
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    text->Isolate();
  }
  EXPECT_TRUE(GetLinks().empty());
  EXPECT_EQ("L = 12.5mm, all", text->GetString());
  spy.Take();
  // Isolation and insertion are separate steps: the first undo brings the link back, the second
  // restores the question mark.
  ASSERT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1u, GetLinks().size());
  EXPECT_THAT(spy.Take(), testing::ElementsAre("undo"));
  ASSERT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(GetLinks().empty());
  EXPECT_EQ("L = ?, all", text->GetString());
  ASSERT_TRUE(ZolEngine::Redo());
  // The redone link must be live again, not just its characters, so the length is changed once
  // more.
  length->SetStoredValue(3);
  ZolISpecObject_var(text)->Update();
  EXPECT_EQ("L = 3mm, all", text->GetString());
}

TEST_F(TextLink, ShowsTheValueEvenWhenItCannotBeAssociative)
{
  ZolAnnotationDriver::SetNotAssociative(length);
  // S_FALSE passes SUCCEEDED, so a caller must compare the code to learn that no associative link
  // was made.
  EXPECT_EQ(S_FALSE, Insert(4, 5, length));
  EXPECT_EQ("L = 12.5mm, all", text->GetString());
}

TEST_F(TextLink, TemplatesWaitForTheirObject)
{
  const auto type = ZolKnowledgeType::Add("Screw");
  type->AddAttribute(ZolAttributeInfos("Size"));
  part->SetCurrentSubstring(4, 5, 1);
  EXPECT_EQ(S_OK, part->InsertLinkTemplate(type, "Size", 1));
  EXPECT_EQ("L = Screw.Size, all", text->GetString());
  const ZolIDrwTextTemplate_var model = text;
  ZolUnicodeString name;
  EXPECT_EQ(S_OK, model->GetTypeName(name));
  EXPECT_EQ("Screw", name);
  unsigned char isInstantiated = 1;
  model->IsInstantiated(isInstantiated);
  EXPECT_EQ(0, isInstantiated);

  const auto screw = ZolTake(new ZolFeatureObject("Screw"));
  view->AddChild(screw);
  ZolKnowledgeData* const data = ZolKnowledgeData::Attach(screw);
  data->SetType(type);
  data->SetValue("Size", "M8");
  const auto target = ZolTake(new ZolObjectDescriptor);
  target->SetLastElement(ZolILinkableObject_var(screw));
  // The templates are fetched, given their target and handed back to the model; after that the
  // text shows "M8" and GetLinks counts an ordinary link.
  ZolOmxBaseVector<ZolAnnLinkTemplate*> templates;
  model->GetLinkTemplates(templates);
  ASSERT_EQ(1, templates.Size());
  EXPECT_EQ(S_OK, templates[0]->SetTarget(target));
  EXPECT_EQ(S_OK, model->UpdateLinkTemplates(templates));
  EXPECT_EQ("L = M8, all", text->GetString());
  model->IsInstantiated(isInstantiated);
  EXPECT_EQ(1, isInstantiated);
  EXPECT_EQ(1u, GetLinks().size());
}
