/*
 * Answers the viewer's object requests by class name, and sets the engine up and clears it around
 * each test.
 */
#include "EngineTest.h"

ZOL_REGISTER(TestElement, Implementation, ZolBaseUnknown, "ZolNull");

void* TestViewer::SendCommandSpecificObject(const char* className, ZolNotification*)
{
  const ZolString name = className;
  if (name == Zol2DIndication::ClassName()) return new Zol2DIndication(point, point);
  if (name == ZolMouseEvent::ClassName()) return new ZolMouseEvent({}, modifiers);
  if (name == ZolPathElement::ClassName() && under) return under->Clone();
  return nullptr;
}

EngineTest::EngineTest() { ZolFrmEditor::SetCurrentEditor(editor); }

EngineTest::~EngineTest()
{
  // The fixture's members still exist here. The log is static, so notes made during Reset must be
  // drained after it.
  ZolEngine::Reset();
  TakeLog();
}

Lines EngineTest::GetTitles(void (*get)(ZolListValZolUnicodeString&))
{
  ZolListValZolUnicodeString titles;
  get(titles);
  Lines lines;
  for (const ZolUnicodeString& title : titles) lines.push_back(title.ToUtf8());
  return lines;
}
