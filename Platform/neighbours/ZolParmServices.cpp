/*
 * Finds, makes and copies parameters for commands. A search starts at a publisher, whose extension
 * shows its direct children to a visitor, and the visitor appends those that offer the wanted
 * interface to the caller's list. The factory makes parameters outside any document, converting
 * metres and radians to the stored millimetres and degrees. Separately, an object can be given one
 * parameter that it stands for, kept in an extension of that object.
 */
#include "ZolParmServices.h"

#include "ZolIParmPublisher.h"
#include "ZolIParmSelector.h"
#include "ZolIVrnParameterSet.h"
#include "ZolIVrnParm.h"
#include "ZolMath2D.h"
#include "ZolNeighboursDriver.h"
#include "ZolParameterObject.h"

ZOL_REGISTER(ZolParmVisitor, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolParameterSet, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIVrnParameterSet, ZolParameterSet);

namespace {

/** Documents, parts and products publish the parameters that stand below them. */
class ParameterOwner : public ZolIParmPublisher {
  ZOL_CLASS(ParameterOwner);

public:
  // Children count from 1, and only the direct ones are visited; a nested set must be asked in
  // turn. An implementation that is no feature has nothing to show and still gives S_OK.
  HRESULT VisitChildren(ZolParmVisitor* visitor, int) override
  {
    ZOL_CHECK_PTR(visitor, return E_UNEXPECTED);
    const auto* const feature = dynamic_cast<const ZolFeatureObject*>(GetImpl());
    for (int i = 1; feature && i <= feature->GetChildCount(); ++i) visitor->Visit(feature->GetChild(i));
    return S_OK;
  }
};
ZOL_REGISTER(ParameterOwner, CodeExtension, ZolIParmPublisher, "DrwDrawing", "LayoutWkv", "ZolViewMakeUp",
             "ZolPart", "MechanicalPart", "ZolPlmComponent", "ZolParameterSet");
ZOL_BOA(ZolIParmPublisher, ParameterOwner);

/** Of the few objects that stand for one parameter. */
class ParameterSelection : public ZolIParmSelector {
  ZOL_CLASS(ParameterSelection);

public:
  // The interface is looked up at each call from a weak reference, so the selection does not keep
  // the parameter alive.
  ZolIVrnParm_var GetParameter() override { return parameter.Get(); }
  ZolBaseUnknown_WR parameter;
};
ZOL_REGISTER(ParameterSelection, DataExtension, ZolIParmSelector, "ZolFeatureObject");
// Searches with the same creation function that SelectParameter uses, so both reach the same
// extension.
ZolBaseUnknown* FindSelection(ZolBaseUnknown* impl)
{
  return ZolFaces::FindExtension(impl, &ParameterSelection::CreateItself);
}
ZOL_BIND(ZolIParmSelector, ParameterSelection, &FindSelection);

// Keeps a reference to the caller's list, not a copy, so it must not be used after that list is
// gone.
class StandardVisitor : public ZolParmVisitor {
  ZOL_CLASS(StandardVisitor);

public:
  StandardVisitor(const ZolClassId& type, ZolListValZolBaseUnknown_var& found) : _type(type), _found(found) {}
  // Children without the interface are passed over. A successful QueryInterface leaves a reference
  // to be released, which ZolTake takes over once the list has the object.
  void Visit(ZolBaseUnknown* child) override
  {
    void* face = nullptr;
    if (SUCCEEDED(child->QueryInterface(_type, &face)))
      _found.Append(ZolTake(static_cast<ZolBaseUnknown*>(face)));
  }

private:
  const ZolClassId _type;
  ZolListValZolBaseUnknown_var& _found;
};
ZOL_REGISTER(StandardVisitor, Implementation, ZolParmVisitor, "ZolNull");

}  // namespace

// A second call for the same object replaces its earlier parameter.
void ZolNeighboursDriver::SelectParameter(ZolBaseUnknown* object, ZolBaseUnknown* parameter)
{
  ZOL_ENSURE_PTR(object && object->GetImpl());
  ZolBaseUnknown* const selection =
      ZolFaces::GetExtension(object->GetImpl(), &ParameterSelection::CreateItself);
  static_cast<ParameterSelection*>(selection)->parameter = parameter;
}

ZolParmVisitor* ZolVrnCreateStandardVisitor(const ZolClassId& type, ZolListValZolBaseUnknown_var& found)
{
  return new StandardVisitor(type, found);
}

// Asks for a feature, not for a parameter in particular, so it gives the father of other features
// as well.
ZolBaseUnknown_var ZolVrn::GetFather(const ZolBaseUnknown_var& parameter)
{
  const ZolISpecObject_var feature = parameter;
  ZOL_CHECK_HANDLER(feature, return nullptr);
  return ZolTake(feature->GetFather());
}

// An object that is no ZolParameterObject gives 0, the same answer as a parameter within a
// document.
unsigned char ZolVrn::IsVolatile(const ZolBaseUnknown_var& parameter)
{
  const auto* const object = ZolSysDynamicCast<ZolParameterObject>(parameter);
  ZOL_CHECK_HANDLER(object, return 0);
  return object->IsVolatile();
}

// The last step of all three factory methods. The local handle gives up only its own reference on
// return.
static ZolIVrnParm* MakeVolatile(ZolParameterObject* made, const ZolUnicodeString& name)
{
  made->MakeVolatile(name);
  const ZolIVrnParm_var parameter = made;
  return parameter;  // the reference of the new object passes to the caller
}

// 0.025 m is stored as 25 mm.
ZolIVrnParm* ZolVrnFactory::CreateLength(const ZolUnicodeString& name, double metres)
{
  return MakeVolatile(new ZolParameterObject(ZolParameterObject::Length, metres * 1000), name);
}

// Half of pi is stored as 90 degrees.
ZolIVrnParm* ZolVrnFactory::CreateAngle(const ZolUnicodeString& name, double radians)
{
  return MakeVolatile(new ZolParameterObject(ZolParameterObject::Angle, radians * ZolRadianToDegree), name);
}

// The clone brings kind, content, limits and the linkable and frozen states along. The cast holds
// because CreateCopy of a parameter makes a ZolParameterObject.
ZolIVrnParm* ZolVrnFactory::Copy(const ZolIVrnParm_var& parameter)
{
  auto* const object = ZolSysDynamicCast<ZolParameterObject>(parameter);
  ZOL_CHECK_HANDLER(object, return nullptr);
  ZolUnicodeString name;
  object->GetAlias(name);
  return MakeVolatile(static_cast<ZolParameterObject*>(object->Clone()), name);
}

const char* const ZolParmDictionary::AngleType = "ANGLE";

// Finds direct children only; the flag and the option do not affect the result.
HRESULT ZolParmDictionary::VisibleParms(ZolIParmPublisher* publisher, ZolListValZolBaseUnknown_var& list,
                                        ZolVrn::Boolean, int)
{
  ZOL_CHECK_PTR(publisher, return E_UNEXPECTED);
  return ZolVrnMigrateServices::GetDirectChildren(publisher, ZolIVrnParm::ClassId(), list);
}

// One factory is shared by all callers and made at the first call. It is static, so callers must
// not delete it.
ZolVrnFactory* ZolParmDictionary::GetVolatileFactory()
{
  static ZolVrnFactory factory;
  return &factory;
}

// Appends to what the list already holds. ZolTake owns the new visitor for the length of the call
// and releases it afterwards.
HRESULT ZolVrnMigrateServices::GetDirectChildren(const ZolIParmPublisher_var& publisher,
                                                 const ZolClassId& type,
                                                 ZolListValZolBaseUnknown_var& children)
{
  ZOL_CHECK_HANDLER(publisher, return E_UNEXPECTED);
  return publisher->VisitChildren(ZolTake(ZolVrnCreateStandardVisitor(type, children)));
}

// Parameters of different kinds are turned away before anything is written, so a failure leaves
// the target as it was.
HRESULT ZolKweServices::CopyContent(const ZolBaseUnknown_var& source, const ZolBaseUnknown_var& target)
{
  const auto* const from = ZolSysDynamicCast<ZolParameterObject>(source);
  auto* const to = ZolSysDynamicCast<ZolParameterObject>(target);
  ZOL_CHECK_HANDLER(from && to, return E_UNEXPECTED);
  if (from->GetKind() != to->GetKind()) return E_FAIL;
  to->CopyFrom(*from);
  return S_OK;
}
