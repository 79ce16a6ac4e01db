/*
 * Plays a whole interaction: a state command waits for a press and makes a text there, which the
 * test then undoes and redoes. BuildGraph sets up one state with a point agent and a transition
 * whose action is Create, so the click reaches that method through the agent and its condition.
 * Create reads the agent's coordinates, which are those of the view and not of the sheet.
 */
#include "Zol2DPointIndication.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrawing.h"
#include "ZolIDrwText.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolStateCommand.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

/** Creates a text where the user presses. */
class ZolTestTextCmd : public ZolStateCommand {
  ZOL_CLASS(ZolTestTextCmd);
  Zol2DPointIndication* _point = nullptr;

public:
  ZolTestTextCmd(void* = nullptr) : ZolStateCommand("ZolTestTextCmd") {}
  void BuildGraph() override
  {
    ZolPathElement view;
    GetEditor()->GetWorkingPath(view);         // drawing, sheet, view
    _point = new Zol2DPointIndication(&view);  // a press, in the view's coordinates
    GetInitialState("WaitPointState")->AddDialogAgent(_point);
    AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(_point), Action(&ZolTestTextCmd::Create));
  }
  void RequestDelayedDestruction() override
  {
    // The agent goes before the base class takes down the command, and the cleared pointer keeps a
    // second call from asking it again.
    if (_point) _point->RequestDelayedDestruction();
    _point = nullptr;
    ZolStateCommand::RequestDelayedDestruction();
  }
  unsigned char Create(void*)
  {
    ZolIAnnBaseFactory* factory = nullptr;
    if (FAILED(ZolQeuEditorToolbox::GetActiveWorkingView(GetEditor(), ZolIAnnBaseFactory::ClassId(),
                                                         (void**)&factory)))
      return 0;
    ZolIDrwText_var text = factory->CreateText(_point->GetX(), _point->GetY(), "Hello");
    // The toolbox filled in a raw pointer, so no handle gives its reference back; this line does.
    factory->Release();
    return !!text;
  }
};
ZOL_REGISTER(ZolTestTextCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolTestTextCmd, void*);

class FirstScenario : public ZolTest {};

TEST_F(FirstScenario, APressCreatesATextThatIsUndoneAndRedone)
{
  ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  ZolIView_var view =
      ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, ZolMathPoint2D(50, 20), 0.0, 2.0);
  ZolIAnnAnnotationSet_var content = view;
  auto count = [&] {
    ZolListValZolBaseUnknown_var all;
    content->GetAnnotations(all);
    return all.Size();
  };

  ZolEngine::Start("ZolTestTextCmd");
  // The view stands at (50, 20) with scale 2, which gives (70 - 50) / 2 and (40 - 20) / 2.
  ZolViewerDriver::Click(ZolMathPoint2D(70, 40));  // sheet point; (10, 10) in the view
  ZolListValZolBaseUnknown_var all;
  content->GetAnnotations(all);
  // Lists count from 1, and all[1] below needs this to have held.
  ASSERT_EQ(1, all.Size());
  ZolIDrwText_var text = all[1];
  double x = 0, y = 0;
  text->GetPosition(x, y);
  EXPECT_TRUE(count() == 1 && x == 10 && y == 10 && text->GetString() == "Hello") << x << " " << y;
  EXPECT_FALSE(ZolEngine::GetActiveCommand());  // the transition ended it
  EXPECT_TRUE(ZolEngine::Undo() && count() == 0);
  EXPECT_TRUE(ZolEngine::Redo() && count() == 1);
  EXPECT_EQ(0, ZolCheckLog::Count());
}
