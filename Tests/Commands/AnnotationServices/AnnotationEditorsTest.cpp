/*
 * Checks the position link codes that annotation components report, and how a setting changes the
 * default one. The first test walks a table of component types. The second reads a text and a
 * tolerance with an option set, and then the text with the settings repository gone.
 */
#include "ZolIQelAnnotationEditor.h"
#include "ZolSettingRepository.h"
#include "ZolTest.h"

class AnnotationEditors : public ZolTest {};

TEST_F(AnnotationEditors, PositionLinksTakeTheCodesOfTheirType)
{
  const struct {
    const char* component;
    int byDefault, rigid, associative;
  } types[] = {{"DftBalloon", 1, 2, 1}, {"DrwDatumTarget", 1, 2, 1}, {"DftRough", 2, 2, 0},
               {"DrwWelding", 1, 2, 1}, {"DrwText", 1, 2, 1},        {"DftGDT", 1, 2, 1},
               {"DrwTable", 1, 2, 1}};
  for (const auto& type : types) {
    SCOPED_TRACE(type.component);
    const ZolIQelAnnotationEditor_var editor = ZolTake(ZolCreateComponent(type.component));
    ASSERT_TRUE(editor);
    // No row expects -1, so a getter that returns S_OK without writing its result is caught on the
    // first call.
    int code = -1;
    EXPECT_EQ(S_OK, editor->GetDefaultPositionLinkMode(&code));
    EXPECT_EQ(type.byDefault, code);
    EXPECT_EQ(S_OK, editor->GetRigidPositionLinkMode(&code));
    EXPECT_EQ(type.rigid, code);
    EXPECT_EQ(S_OK, editor->GetAssociativePositionLinkMode(&code));
    EXPECT_EQ(type.associative, code);
  }
}

TEST_F(AnnotationEditors, SettingsMakeNewTextsRigid)
{
  const ZolIQelAnnotationEditor_var text = ZolTake(ZolCreateComponent("DrwText"));
  const ZolIQelAnnotationEditor_var tolerance = ZolTake(ZolCreateComponent("DftGDT"));
  SetOption("DrwTextRigidPosLink", 1);
  int code = 0;
  EXPECT_EQ(S_OK, text->GetDefaultPositionLinkMode(&code));
  EXPECT_EQ(2, code);
  EXPECT_EQ(S_OK, tolerance->GetDefaultPositionLinkMode(&code));
  EXPECT_EQ(1, code);

  ZolRepositories::SetAvailable("DraftingOptions", false);
  EXPECT_EQ(E_UNEXPECTED, text->GetDefaultPositionLinkMode(&code));
  // After the failure the code is 1, as the tolerance's call left it, and not the 2 that the text
  // gave under the option.
  EXPECT_EQ(1, code);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_EQ(E_UNEXPECTED, text->GetRigidPositionLinkMode(nullptr));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}
