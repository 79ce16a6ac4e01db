#include <functional>

#include "IDMCurve2D.h"
#include "IDMLine2D.h"
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolI2DCurve.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolI2DPoint.h"
#include "ZolI2DTopologicalOperators.h"
#include "ZolIBuildPath.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIParmPublisher.h"
#include "ZolISketchEditor.h"
#include "ZolIVrnParm.h"
#include "ZolParmServices.h"
#include "ZolPathElement.h"
#include "ZolPlmComponent.h"
#include "ZolQelLoadToolbox.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelVODToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSketchObject.h"
#include "ZolTest.h"
#include "ZolVrnServices.h"

namespace {

class BrokenArgumentsTest : public ZolTest {
protected:
  static ZolBaseUnknown_var Line(ZolSketchObject* view)
  {
    const double start[] = {0, 0}, end[] = {1, 1};
    return ZolTake(view->CreateLine(start, end));
  }

  ZolVar<ZolSketchObject> _view = ZolTake(new ZolSketchObject("View")),
                          _otherView = ZolTake(new ZolSketchObject("View"));
  ZolBaseUnknown_var _line = Line(_view), _foreignLine = Line(_otherView), _deadLine = Line(_view);
  ZolVar<ZolFeatureObject> _text = ZolTake(new ZolFeatureObject("DrwText"));
};

}  // namespace

TEST_F(BrokenArgumentsTest, AreOneFailedCheckAndAFailure)
{
  const ZolI2DCurve_var curve = _line;
  const auto foreignPoint = ZolTake(ZolI2DCurve_var(_foreignLine)->GetStartPoint());
  const auto deadPoint = ZolTake(ZolI2DCurve_var(_deadLine)->GetStartPoint());
  ZolSysDynamicCast<ZolFeatureObject>(_deadLine)->Delete();
  const ZolI2DGeometricOperators_var operators = _view;
  const double place[] = {0, 0}, along[] = {1, 0};
  double found[2], value;
  ZolPathElement path;
  void* object;
  ZolListValZolBaseUnknown_var list;
  ZolListPtrZolIPLMComponent components;
  ZolUnicodeString text;
  ZolIType_var type;
  PLMIOmbVirtualObjectDescriptor_var descriptor = ZolTake(ZolQelVODToolbox::CreateNewVOD());
  const auto car = ZolPlmComponent::NewProduct("Car"), wheel = ZolPlmComponent::NewProduct("Wheel");
  const ZolIPLMNavInstance_var instance = car->AddInstance(wheel, "Wheel.1");

  const struct {
    const char* name;
    std::function<HRESULT()> act;
  } cases[] = {
      {"no point to connect", [&] { return curve->SetStartPoint(nullptr); }},
      {"a point of another view", [&] { return curve->SetStartPoint(ZolI2DPoint_var(foreignPoint)); }},
      {"a deleted point", [&] { return curve->SetEndPoint(ZolI2DPoint_var(deadPoint)); }},
      {"no curve to meet", [&] { return operators->IntersectLine(place, along, nullptr, found, value); }},
      {"no line to measure",
       [&] { return operators->GetDistance(IDMLine2D_var(_line), nullptr, value, value, value); }},
      {"no place to project", [&] { return IDMCurve2D_var(_line)->ProjectPoint(1, nullptr, value); }},
      {"a text as sketch point",
       [&] { return ZolI2DTopologicalOperators_var(_view)->ListConnectedCurves(_text, 1, list); }},
      {"closing a closed sketch", [&] { return ZolISketchEditor_var(_view)->CloseEdition(0, 0); }},
      {"no context path", [&] { return ZolIBuildPath_var(_text)->ExtractPathElement(nullptr, nullptr); }},
      {"no editor",
       [&] { return ZolQeuEditorToolbox::GetActiveWorkingView(nullptr, IDMLine2D::ClassId(), &object); }},
      {"no editor for a path", [&] { return ZolQeuEditorToolbox::GetUIActivePath(nullptr, path); }},
      {"no current editor", [&] { return ZolSktEditorToolbox::PutElemInSO(_text, 4, 0); }},
      {"no path in a sheet", [&] { return ZolQeuEditorToolbox::IsInCurrentSheet(nullptr, &path); }},
      {"no path to scale",
       [&] { return ZolQelPathElementToolbox::ComputeScaleFromPathElement(nullptr, value); }},
      {"no path to describe",
       [&] { return ZolQelPathElementToolbox::ComputeVODFromPathElement(nullptr, descriptor); }},
      {"no path to load",
       [&] { return ZolQelLoadToolbox::LoadIfNecessary(static_cast<ZolPathElement*>(nullptr), 2); }},
      {"no descriptor to compare", [&] { return descriptor->Compare(nullptr); }},
      {"a text as occurrence", [&] { return instance->ListOccurrences(_text, components); }},
      {"no visitor", [&] { return ZolIParmPublisher_var(car)->VisitChildren(nullptr); }},
      {"no publisher", [&] { return ZolParmDictionary::VisibleParms(nullptr, list, ZolVrn::Boolean(0), 0); }},
      {"no knowledge object", [&] { return ZolVrnSharedServices::GetPrimaryType(_text, type); }},
      {"no object with a value",
       [&] { return ZolVrnObjectAttrReadServices::GetValueAsString(nullptr, "Name", text); }},
  };
  for (const auto& c : cases) {
    EXPECT_TRUE(FAILED(c.act())) << c.name;
    EXPECT_EQ(1, ZolCheckLog::Count()) << c.name << "\n" << ZolCheckLog::Text();
    ZolCheckLog::Clear();
  }
  EXPECT_EQ(0, list.Size() + components.Size());
}

TEST_F(BrokenArgumentsTest, LeaveTheTreeAsItIs)
{
  const auto father = ZolTake(new ZolFeatureObject("Sheet"));
  father->AddChild(_text);
  const std::function<void()> cases[] = {
      [&] { father->AddChild(nullptr); },       [&] { _text->AddChild(father); },
      [&] { _text->AddChild(_text); },          [&] { father->RemoveChild(_view); },
      [&] { father->RemoveChild(nullptr); },    [&] { _text->AddLinkTo(nullptr); },
      [&] { father->SetComponent("", _text); },
  };
  for (const auto& act : cases) {
    act();
    EXPECT_EQ(1, ZolCheckLog::Count());
    ZolCheckLog::Clear();
    EXPECT_EQ(1, father->GetChildCount());
    EXPECT_EQ(father.GetObject(), _text->GetParent());
  }
}
