/*
 * Checks how a detail answers as the context of a command. It provides an agent that picks in the
 * detail, it has its own answers about links and templates, and without a sheet it can give
 * neither.
 */
#include "SelectionTest.h"
#include "ZolDrawingDriver.h"
#include "ZolIDrawing.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISheet.h"
#include "ZolIView.h"

TEST_F(SelectionTest, InADetailCommandsGetTheAgentsOfItsDrawing)
{
  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
  const ZolIView_var detail = ZolDrawingDriver::AddDetail(details, "Bolt");
  const ZolBaseUnknown_var edge = AddLine(detail, {10, 10}, {50, 10});
  ASSERT_TRUE(Start());
  // The line is drawn and picked at the same coordinates, here its middle, without the (100, 50)
  // that separates sheet and view in other tests.
  EXPECT_EQ(edge, Pick({30, 10}));
}

TEST_F(SelectionTest, DetailsAnswerForThemselvesOnlyAboutLinks)
{
  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
  const ZolIView_var detail = ZolDrawingDriver::AddDetail(details, "Bolt");
  const ZolIQelContextSpecific_var context = detail, ofDrawing = drawing;
  ASSERT_TRUE(context && ofDrawing);
  EXPECT_TRUE(context->IsTemplateInstantiationAllowed() && !context->IsLinkTemplateAllowed() &&
              context->IsAttributeLinkAllowed());

  const double place[] = {1, 0, 0, 1, 0, 0};
  EXPECT_FALSE(ZolIQelContextSpecific_var(ZolDrawingDriver::AddDitto(view, detail, place)));
}

TEST_F(SelectionTest, ADetailWithoutSheetGivesNothing)
{
  const ZolIQelContextSpecific_var context = ZolDrawingDriver::AddDetail(nullptr, "Bolt");
  EXPECT_FALSE(context->CreateNamedSelectionAgent("SelectionAgent"));
  // The log is read after each call, since both of them must report the null handler.
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
  EXPECT_FALSE(context->IsTemplateInstantiationAllowed());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
}
