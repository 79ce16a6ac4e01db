#pragma once
#include "ZolCallbackManager.h"
#include "ZolFeatureObject.h"
#include "ZolList.h"

class ZolDialog;
class ZolDlgFrame;
ZOL_FORWARD(ZolIParmPublisher);

/** A parameter: a named number or text that belongs to the feature below which it stands. */
class ZolParameterObject : public ZolFeatureObject {
  ZOL_CLASS(ZolParameterObject);

public:
  enum Kind { Real, Length, Angle, Text };

  /** Lengths in millimetres, angles in degrees. */
  ZolParameterObject(Kind kind, double value);
  explicit ZolParameterObject(const ZolUnicodeString& text);

  Kind GetKind() const { return _kind; }
  /** It is made for a size, which is never negative. */
  void InitAsSize() { _limits.hasLower = true; }
  void SetText(const ZolUnicodeString& text);
  void SetLinkable(bool isLinkable) { Assign(_isLinkable, isLinkable); }
  void SetFrozen(bool isFrozen) { Assign(_isFrozen, isFrozen); }
  /** Outside any document, and so without undo. */
  bool IsVolatile() const { return _isVolatile; }
  void MakeVolatile(const ZolUnicodeString& name);
  void CopyFrom(const ZolParameterObject& other);
  /** Takes the number of what it belongs to, whatever the user may give it. */
  void Follow(double number) { SetContent({number, _content.text}); }

  // ---- ZolIVrnParm
  unsigned char IsLinkable() { return _isLinkable; }
  ZolUnicodeString GetName();
  ZolUnicodeString GetRelativeName(const ZolIParmPublisher_var& owner);
  ZolUnicodeString GetText();
  unsigned char IsFrozen() { return _isFrozen; }
  HRESULT GetBounds(double& lower, int& hasLower, double& upper, int& hasUpper);
  HRESULT SetBounds(double lower, int hasLower, double upper, int hasUpper);
  HRESULT GetAllowedValues(ZolRawColldouble& values);
  HRESULT SetAllowedValues(const ZolRawColldouble& values);

  // ---- ZolIParmAsStored, ZolIParmEvents
  double GetStoredValue() { return _content.number; }
  HRESULT SetStoredValue(double value);
  const char* GetValueChanged() { return "ZolParmValueChanged"; }
  const char* GetOtherChanged() { return "ZolParmOtherChanged"; }
  ZolCallbackManager* GetCallbackManager() override { return &_callbacks; }

  // ---- ZolIVrnParamFrame
  ZolDlgFrame* CreateEditor(ZolDialog* father, const ZolString& name, int flags, ZolISpecObject* publisher);

  void OnRestored() override;

protected:
  ZolParameterObject(const ZolParameterObject& other);
  ZolFeatureObject* CreateCopy() const override { return new ZolParameterObject(*this); }

private:
  struct Content {
    double number = 0;
    ZolUnicodeString text;
    bool operator==(const Content&) const = default;
  };
  struct Limits {
    double lower = 0, upper = 0;
    bool hasLower = false, hasUpper = false;
    std::vector<double> allowed;
    bool operator==(const Limits&) const = default;
    bool Allow(double value) const;
  };
  template <class T>
  bool Write(T& field, const T& value)
  {
    return _isVolatile ? std::exchange(field, value) != value : Assign(field, value);
  }
  void SetContent(const Content& content);
  void SetLimits(const Limits& limits);

  Kind _kind;
  Content _content;
  Limits _limits;
  bool _isLinkable = true, _isFrozen = false, _isVolatile = false;
  ZolCallbackManager _callbacks;
};
