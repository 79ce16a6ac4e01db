#pragma once
#include "ZolAttributeInfos.h"
#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolOmx.h"

class ZolTextObject;
ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor);

/** What a text shows in place of typed characters. It is a child of the text, and its number stands in the content. */
class ZolTextPiece : public ZolFeatureObject {
  ZOL_CLASS(ZolTextPiece);

public:
  int GetNumber() const { return _number; }
  void SetNumber(int number) { _number = number; }
  /** The text then keeps what the piece showed as plain characters. */
  void Delete() override;

protected:
  explicit ZolTextPiece(const ZolString& typeName) : ZolFeatureObject(typeName) {}
  ZolTextPiece(const ZolTextPiece&) = default;
  ZolTextObject* GetOwner() const;

private:
  int _number = 0;
};

/** A parameter, or an attribute of a knowledge object. */
struct ZolLinkTarget {
  ZolBaseUnknown_WR object;
  ZolIType_var type;
  ZolAttributeInfos attribute;

  /** Empty when there is no value. */
  ZolUnicodeString GetDisplay() const;
  bool operator==(const ZolLinkTarget&) const = default;

  /** Objects that tests have marked can be shown, but not linked to. */
  static void SetNotAssociative(ZolBaseUnknown* object) { s_notAssociative.Append(object); }
  static void Reset() { s_notAssociative.RemoveAll(); }
  bool IsAssociative() const { return object.Get() && !s_notAssociative.Locate(object); }

private:
  static ZolListValZolBaseUnknown_WR s_notAssociative;
};

/** A link from a text to the value that it shows. */
class ZolParmLinkObject : public ZolTextPiece {
  ZOL_CLASS(ZolParmLinkObject);

public:
  /** `isOfText`: the target is a parameter of the text itself. */
  ZolParmLinkObject(const ZolLinkTarget& target, bool isOfText);
  ~ZolParmLinkObject() override;

  HRESULT Resolve(ZolBaseUnknown_var& target, int& status, int, int);
  HRESULT GetText(ZolUnicodeString& text);
  HRESULT IsPresent(unsigned char& present);
  HRESULT IsExternal(unsigned char& external);
  void SetTarget(const ZolLinkTarget& target);
  /** 1 to 5: why the target cannot be reached; see ZolIDrwParmLink. */
  void SetStatus(int status) { _status = status; }

  void OnTargetDeleted(ZolFeatureObject* target) override;
  void OnRestored() override;

protected:
  ZolParmLinkObject(const ZolParmLinkObject& other);
  ZolFeatureObject* CreateCopy() const override { return new ZolParmLinkObject(*this); }

private:
  /** Hears of changes of the parameter as long as it lives. */
  class Watcher;
  void Watch();

  ZolLinkTarget _target;
  int _status = 0;
  std::unique_ptr<Watcher> _watcher;
};

/** Stands in a text template for an attribute of an object that is named later. */
class ZolAnnLinkTemplate : public ZolTextPiece {
  ZOL_CLASS(ZolAnnLinkTemplate);

public:
  /** Display mode 1 complete, 2 partial, 3 substitution. */
  ZolAnnLinkTemplate(const ZolIType_var& type, const ZolUnicodeString& attribute, int displayMode);

  HRESULT GetTypeName(ZolOmxKeyString& name);
  HRESULT IsResolved(unsigned char& resolved);
  HRESULT SetTarget(PLMIOmbVirtualObjectDescriptor* target);
  const ZolLinkTarget& GetTarget() const { return _target; }
  /** What stands in the text while there is no value. */
  ZolUnicodeString GetPlaceholder() const;

protected:
  ZolAnnLinkTemplate(const ZolAnnLinkTemplate&) = default;
  /** Copies are not resolved. */
  ZolFeatureObject* CreateCopy() const override;

private:
  ZolLinkTarget _target;
  int _displayMode;
};
