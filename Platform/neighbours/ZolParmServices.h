#pragma once
// Who owns parameters, and how commands find them.

#include "ZolFeatureObject.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIParmPublisher);

/** Sees the children of a publisher, one after the other. */
class ZolParmVisitor : public ZolBaseUnknown {
  ZOL_CLASS(ZolParmVisitor);

public:
  virtual void Visit(ZolBaseUnknown* child) {}
};

/** A new visitor that appends the children of the type to the list. */
ZolParmVisitor* ZolVrnCreateStandardVisitor(const ZolClassId& type, ZolListValZolBaseUnknown_var& found);

/** A set of parameters within a document, part or product. */
class ZolParameterSet : public ZolFeatureObject {
  ZOL_CLASS(ZolParameterSet);

public:
  ZolParameterSet() : ZolFeatureObject("ParameterSet") {}

protected:
  ZolParameterSet(const ZolParameterSet&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolParameterSet(*this); }
};

class ZolVrn {
public:
  class Boolean {
  public:
    explicit Boolean(int value) : _value(value != 0) {}
    operator bool() const { return _value; }

  private:
    bool _value;
  };

  /** The owner of a parameter, null for one outside any document. */
  static ZolBaseUnknown_var GetFather(const ZolBaseUnknown_var& parameter);
  /** Whether the parameter stands outside any document. */
  static unsigned char IsVolatile(const ZolBaseUnknown_var& parameter);
};

/** Makes parameters outside any document. Each has one reference for the caller. */
class ZolVrnFactory {
public:
  /** In metres. */
  ZolIVrnParm* CreateLength(const ZolUnicodeString& name, double metres);
  /** In radians. */
  ZolIVrnParm* CreateAngle(const ZolUnicodeString& name, double radians);
  /** Null for what is no parameter. */
  ZolIVrnParm* Copy(const ZolIVrnParm_var& parameter);
};

class ZolParmDictionary {
public:
  /** The magnitude of angles. */
  static const char* const AngleType;

  /** Appends the visible parameters. */
  static HRESULT VisibleParms(ZolIParmPublisher* publisher, ZolListValZolBaseUnknown_var& list,
                              ZolVrn::Boolean flag, int option);
  static ZolVrnFactory* GetVolatileFactory();
};

class ZolVrnMigrateServices {
public:
  /** Appends the children that offer the type. */
  static HRESULT GetDirectChildren(const ZolIParmPublisher_var& publisher, const ZolClassId& type,
                                   ZolListValZolBaseUnknown_var& children);
};

class ZolKweServices {
public:
  /** Value and bounds; whether each of eleven parts is wanted makes no difference. E_FAIL for parameters of different
   * kinds. */
  template <class... Flags>
  static HRESULT CopyContentOfParm(const ZolIVrnParm_var& source, const ZolIVrnParm_var& target, Flags...)
  {
    return CopyContent(source, target);
  }

private:
  static HRESULT CopyContent(const ZolBaseUnknown_var& source, const ZolBaseUnknown_var& target);
};
