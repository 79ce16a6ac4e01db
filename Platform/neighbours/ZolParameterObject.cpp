/*
 * Holds a number and a text together with the limits for the number, and tells subscribers when
 * they change. Changes of content pass through SetContent and those of limits through SetLimits,
 * which dispatch only if something differs. Limits and the frozen state are tested in
 * SetStoredValue alone; the other ways in set the content as it is given.
 */
#include "ZolParameterObject.h"

#include <algorithm>

#include "ZolIParmAsStored.h"
#include "ZolIParmEvents.h"
#include "ZolIParmPublisher.h"
#include "ZolIVrnParm.h"

ZOL_REGISTER(ZolParameterObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIVrnParm, ZolParameterObject);
ZOL_TIE(ZolIParmAsStored, ZolParameterObject);
ZOL_TIE(ZolIParmEvents, ZolParameterObject);

static const char* GetTypeOf(ZolParameterObject::Kind kind)
{
  switch (kind) {
    case ZolParameterObject::Length: return "Length";
    case ZolParameterObject::Angle: return "Angle";
    case ZolParameterObject::Text: return "String";
    default: return "Real";
  }
}

ZolParameterObject::ZolParameterObject(Kind kind, double value)
    : ZolFeatureObject(GetTypeOf(kind)), _kind(kind)
{
  _content.number = value;
}

ZolParameterObject::ZolParameterObject(const ZolUnicodeString& text)
    : ZolFeatureObject(GetTypeOf(Text)), _kind(Text)
{
  _content.text = text;
}

// The callbacks are left out: a copy starts without the subscribers of its source.
ZolParameterObject::ZolParameterObject(const ZolParameterObject& other)
    : ZolFeatureObject(other),
      _kind(other._kind),
      _content(other._content),
      _limits(other._limits),
      _isLinkable(other._isLinkable),
      _isFrozen(other._isFrozen),
      _isVolatile(other._isVolatile)
{}

// The flag comes first, so that later writes store directly instead of through Assign. An empty
// name leaves the alias as it was.
void ZolParameterObject::MakeVolatile(const ZolUnicodeString& name)
{
  _isVolatile = true;
  if (!name.IsEmpty()) InitAlias(name);
}

// Limits go first, so whoever hears of the new value already finds the limits that belong to it. A
// frozen target is overwritten too.
void ZolParameterObject::CopyFrom(const ZolParameterObject& other)
{
  SetLimits(other._limits);
  SetContent(other._content);
}

// Both bounds are inclusive, and an empty list allows every number within them. With bounds 0 to
// 10 and the list 5, 20, the value 5 passes, 7 is not listed and 20 is above the upper bound.
bool ZolParameterObject::Limits::Allow(double value) const
{
  if ((hasLower && value < lower) || (hasUpper && value > upper)) return false;
  return allowed.empty() || std::find(allowed.begin(), allowed.end(), value) != allowed.end();
}

void ZolParameterObject::SetContent(const Content& content)
{
  if (Write(_content, content)) _callbacks.DispatchCallbacks(GetValueChanged(), this);
}

void ZolParameterObject::SetLimits(const Limits& limits)
{
  if (Write(_limits, limits)) _callbacks.DispatchCallbacks(GetOtherChanged(), this);
}

// Dispatches without comparing, after the base class has done its part.
void ZolParameterObject::OnRestored()
{
  ZolFeatureObject::OnRestored();
  _callbacks.DispatchCallbacks(GetValueChanged(), this);
}

void ZolParameterObject::SetText(const ZolUnicodeString& text) { SetContent({_content.number, text}); }

// A refusal leaves the content untouched and dispatches nothing.
HRESULT ZolParameterObject::SetStoredValue(double value)
{
  if (_isFrozen || _kind == Text || !_limits.Allow(value)) return E_FAIL;
  SetContent({value, _content.text});
  return S_OK;
}

// Climbs from the parameter to the topmost feature and puts each alias in front: Width in Set in
// Part gives Part\Set\Width. The first pass takes the alias alone, which avoids a trailing
// backslash.
ZolUnicodeString ZolParameterObject::GetName()
{
  ZolUnicodeString name;
  for (ZolVar<ZolFeatureObject> level = this; level;
       level = ZolSysDynamicCast<ZolFeatureObject>(ZolTake(level->GetFather()))) {
    ZolUnicodeString alias;
    level->GetAlias(alias);
    name = level == this ? alias : alias + "\\" + name;
  }
  return name;
}

// The owner's own alias is left out: seen from Part, the name is Set\Width. The IsUnder test comes
// first because the loop ends only on meeting the owner.
ZolUnicodeString ZolParameterObject::GetRelativeName(const ZolIParmPublisher_var& owner)
{
  const ZolFeatureObject* const top = ZolSysDynamicCast<ZolFeatureObject>(owner);
  if (!top || !IsUnder(top)) return GetName();
  ZolUnicodeString name;
  GetAlias(name);
  for (ZolFeatureObject* level = GetParent(); level != top; level = level->GetParent()) {
    ZolUnicodeString alias;
    level->GetAlias(alias);
    name = alias + "\\" + name;
  }
  return name;
}

ZolUnicodeString ZolParameterObject::GetText()
{
  if (_kind == Text) return _content.text;
  ZolUnicodeString text;
  text.BuildFromNum(_content.number);
  return text + (_kind == Length ? "mm" : _kind == Angle ? "deg" : "");
}

HRESULT ZolParameterObject::GetBounds(double& lower, int& hasLower, double& upper, int& hasUpper)
{
  lower = _limits.lower, hasLower = _limits.hasLower;
  upper = _limits.upper, hasUpper = _limits.hasUpper;
  return S_OK;
}

// Bounds are compared only if both are in force, and equal ones are accepted. The present value is
// not tested against them, and the allowed values stay.
HRESULT ZolParameterObject::SetBounds(double lower, int hasLower, double upper, int hasUpper)
{
  if (hasLower && hasUpper && lower > upper) return E_INVALIDARG;
  SetLimits({lower, upper, hasLower != 0, hasUpper != 0, _limits.allowed});
  return S_OK;
}

HRESULT ZolParameterObject::GetAllowedValues(ZolRawColldouble& values)
{
  for (const double value : _limits.allowed) values.Append(value);
  return S_OK;
}

// Starts from the present limits to keep the bounds. An empty collection lifts the restriction to
// listed values.
HRESULT ZolParameterObject::SetAllowedValues(const ZolRawColldouble& values)
{
  Limits limits = _limits;
  limits.allowed.assign(values.begin(), values.end());
  SetLimits(limits);
  return S_OK;
}
