/*
 * Plays single actions of the user on annotations, and sets what the standard, its styles and the
 * model answer. Actions on texts and tables go through Play, which checks the class, opens a turn
 * and hands back the result; choices at the toolbar go through Choose, which opens a turn as well.
 * The setters open no turn: they pass their values to the current standard, to static state of
 * other classes or to the object they are given. Static state outlives the call that sets it, so
 * Reset has to put the defaults back.
 */
#include "ZolAnnotationDriver.h"

#include "ZolAnnFactoryServices.h"
#include "ZolAnnotationFrame.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolIAnnLinkDescriptor.h"
#include "ZolIVrnParm.h"
#include "ZolPropertiesToolbar.h"
#include "ZolStandardObject.h"
#include "ZolTableObject.h"
#include "ZolUserTurn.h"
#include "ZolWeldingObject.h"

// Only the side effect counts: initialising this static registers Reset, so nobody has to call it
// by hand.
[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(5, &ZolAnnotationDriver::Reset);

void ZolAnnotationDriver::Reset()
{
  ZolStandardObject::Reset();
  ZolLinkTarget::Reset();
  ZolAnnFactoryServices::Reset();
  SetFrameSize({});
  SetCellsMaxNumber(ZolTableObject::UsualCellsMaxNumber);
}

/** For turns: outside of commands, an act of the user is a step of its own. */
constexpr ZolEngine::Mouse UserAct = ZolEngine::EndsDrag;

/** One act of the user on an object of a class. */
template <class Class, class Act>
static HRESULT Play(ZolBaseUnknown* object, const Act& act)
{
  // The class is checked before the turn begins, so an object of another class gives E_INVALIDARG
  // without starting a turn.
  Class* const target = ZolSysDynamicCast<Class>(object);
  ZOL_CHECK_PTR(target, return E_INVALIDARG);
  // Lives until act has returned, so that everything the action does belongs to one turn.
  const ZolUserTurn turn(UserAct);
  return act(*target);
}

HRESULT ZolAnnotationDriver::SelectText(ZolBaseUnknown* text, int start, int end)
{
  return Play<ZolTextObject>(text, [&](ZolTextObject& target) { return target.Select(start, end); });
}

HRESULT ZolAnnotationDriver::InsertSymbol(ZolBaseUnknown* text, const ZolUnicodeString& tag)
{
  return Play<ZolTextObject>(text, [&](ZolTextObject& target) { return target.InsertSymbol(tag); });
}

HRESULT ZolAnnotationDriver::InsertLink(ZolBaseUnknown* text, ZolIVrnParm* parameter)
{
  return Play<ZolTextObject>(text, [&](ZolTextObject& target) {
    const auto descriptor = ZolTake(ZolIAnnLinkDescriptor::CreateInstance());
    const HRESULT result = descriptor->SetParameterLink(parameter, 1);
    // The text is reached only with a descriptor that has accepted the parameter; otherwise the
    // caller gets the error of SetParameterLink.
    return SUCCEEDED(result) ? target.InsertLink(descriptor) : result;
  });
}

HRESULT ZolAnnotationDriver::SelectCells(ZolBaseUnknown* table, int row, int column, int row2, int column2)
{
  return Play<ZolTableObject>(
      table, [&](ZolTableObject& target) { return target.SelectCells(row, column, row2, column2); });
}

// ---- toolbar

void ZolAnnotationDriver::ActivateToolbar(int active)
{
  // Needs an existing toolbar. Unlike Choose, this opens no turn.
  ZolPropertiesToolbar* const toolbar = ZolPropertiesToolbar::Find();
  ZOL_ENSURE_PTR(toolbar);
  toolbar->Activate(active != 0);
}

// Serves both kinds of choice: the type of the argument selects the overload of the toolbar's own
// Choose.
template <class Choice>
static void Choose(const Choice& choice)
{
  ZolPropertiesToolbar* const toolbar = ZolPropertiesToolbar::Find();
  ZOL_ENSURE_PTR(toolbar);
  const ZolUserTurn turn(UserAct);
  toolbar->Choose(choice);
}

void ZolAnnotationDriver::ChooseText(const std::function<void(ZolIDrwTextProperties&)>& choose)
{
  Choose(choose);
}

void ZolAnnotationDriver::ChooseGraphics(const ZolVisPropertiesValues& values) { Choose(values); }

// ---- standard and styles

void ZolAnnotationDriver::SetStandardName(const ZolUnicodeString& name)
{
  ZolStandardObject::Get()->SetName(name);
}

void ZolAnnotationDriver::SetStandardKind(int kind) { ZolStandardObject::Get()->SetKind(kind); }

void ZolAnnotationDriver::SetStandardParameter(const ZolString& key, const ZolUnicodeString& value)
{
  ZolStandardObject::Get()->SetParameter(key, value);
}

void ZolAnnotationDriver::SetStyleParameter(const ZolString& type, const ZolString& key,
                                            const ZolUnicodeString& value)
{
  // Looked up on each call, so the value goes to whichever style of the type is current at that
  // moment.
  ZolStyleObject* const style = ZolStandardObject::Get()->GetCurrentStyle(type);
  ZOL_ENSURE_PTR(style);
  style->SetParameter(key, value);
}

void ZolAnnotationDriver::SetStyleParameter(const ZolString& type, const ZolString& key, double value)
{
  ZolUnicodeString text;
  // Fifteen significant digits keep decimal input as it was typed: 0.1 becomes "0.1", where 17
  // digits would give 0.10000000000000001. Values that differ only beyond the 15th digit become
  // the same text.
  text.BuildFromNum(value, "%.15g");
  SetStyleParameter(type, key, text);
}

void ZolAnnotationDriver::SetStyleVersion(const ZolString& type, int version)
{
  ZolStyleObject* const style = ZolStandardObject::Get()->GetCurrentStyle(type);
  ZOL_ENSURE_PTR(style);
  style->SetVersion(version);
}

void ZolAnnotationDriver::SetStyleFlag(int flag) { ZolStandardObject::Get()->SetStyleFlag(flag); }

void ZolAnnotationDriver::AddStyle(const ZolString& type, const ZolUnicodeString& name)
{
  ZolStandardObject::Get()->AddStyle(type, name);
}

void ZolAnnotationDriver::RemoveWeldingSymbol(const ZolUnicodeString& name)
{
  ZolStandardObject::Get()->RemoveWeldingSymbol(name);
}

// ---- answers

void ZolAnnotationDriver::SetFrameSize(const ZolDrwFrameDescription& size)
{
  // One size for all frames, not for a single annotation; Reset returns it to an empty
  // description.
  ZolAnnotationFrame::SetOwnSize(size);
}
void ZolAnnotationDriver::SetCellsMaxNumber(int number) { ZolTableObject::SetCellsMaxNumber(number); }
void ZolAnnotationDriver::SetNotAssociative(ZolBaseUnknown* object)
{
  ZolLinkTarget::SetNotAssociative(object);
}

void ZolAnnotationDriver::SetLinkStatus(ZolBaseUnknown* link, int status)
{
  // Takes only parameter links. There is no result, so a caller is not told by a return value that
  // the object was of another class.
  auto* const target = ZolSysDynamicCast<ZolParmLinkObject>(link);
  ZOL_ENSURE_PTR(target);
  target->SetStatus(status);
}

void ZolAnnotationDriver::AssociateWelding(ZolBaseUnknown* welding, ZolBaseUnknown* weld, int status)
{
  auto* const target = ZolSysDynamicCast<ZolWeldingObject>(welding);
  ZOL_ENSURE_PTR(target);
  target->Associate(weld, status);
}

void ZolAnnotationDriver::SetRelatedTo3DWeld(ZolBaseUnknown* curve)
{
  ZolAnnFactoryServices::SetRelatedTo3DWeld(curve);
}

void ZolAnnotationDriver::SetWeldingItemUnused(ZolBaseUnknown* welding, int item, int number)
{
  auto* const target = ZolSysDynamicCast<ZolWeldingObject>(welding);
  ZOL_ENSURE_PTR(target);
  // The cast does not check the number: the caller must pass a value of ZolWeldingObject::Item.
  target->SetUnused(static_cast<ZolWeldingObject::Item>(item), number);
}
