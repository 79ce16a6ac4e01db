#pragma once
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolAttributeInfos.h"
#include "ZolIVrnObject.h"
#include "ZolIVrnParm.h"
#include "ZolQelAttrRowBase.h"

ZOL_FORWARD(ZolIAnnLinkDescriptor);

/** What both kinds of rows have in common: the object to which the listed value belongs. */
class ZolQelAttrRow : public ZolQelAttrRowBase {
public:
  HRESULT GetOrigin(ZolUnicodeString& origin) override;
  HRESULT GetIconName(ZolUnicodeString& icon) override;
  int IsFlagged() override { return 0; }
  HRESULT InsertLink(const ZolBaseUnknown_var& text) override;

protected:
  explicit ZolQelAttrRow(const PLMIOmbVirtualObjectDescriptor_var& object) : _object(object)
  {
    ZOL_CHECK_HANDLER(object);
  }
  const PLMIOmbVirtualObjectDescriptor_var& GetDescriptor() const { return _object; }
  ZolBaseUnknown_var GetObject() const;
  /** Tells the link what to show. */
  virtual HRESULT Describe(ZolIAnnLinkDescriptor& link) const = 0;

private:
  PLMIOmbVirtualObjectDescriptor_var _object;
};

/** A parameter. */
class ZolQelAttrRowVrnParm : public ZolQelAttrRow {
  ZOL_CLASS(ZolQelAttrRowVrnParm);

public:
  ZolQelAttrRowVrnParm(const PLMIOmbVirtualObjectDescriptor_var& owner, const ZolIVrnParm_var& parameter)
      : ZolQelAttrRow(owner), _parameter(parameter)
  {}
  HRESULT GetAttribute(ZolUnicodeString& name) override;
  HRESULT GetValue(ZolUnicodeString& value) override;
  HRESULT GetKnowledgeType(ZolUnicodeString& type) override;

protected:
  HRESULT Describe(ZolIAnnLinkDescriptor& link) const override;

private:
  ZolIVrnParm_var _parameter;
};

/** An attribute of one of the types that an object has. */
class ZolQelAttrRowInstance : public ZolQelAttrRow {
  ZOL_CLASS(ZolQelAttrRowInstance);

public:
  /** `support` is the object itself or its extension by the type. */
  ZolQelAttrRowInstance(const PLMIOmbVirtualObjectDescriptor_var& object, const ZolIVrnObject_var& support,
                        const ZolAttributeInfos& attribute)
      : ZolQelAttrRow(object), _support(support), _attribute(attribute)
  {}
  HRESULT GetAttribute(ZolUnicodeString& name) override;
  HRESULT GetValue(ZolUnicodeString& value) override;
  HRESULT GetKnowledgeType(ZolUnicodeString& type) override;
  HRESULT GetIconName(ZolUnicodeString& icon) override;

protected:
  HRESULT Describe(ZolIAnnLinkDescriptor& link) const override;

private:
  ZolIVrnObject_var _support;
  ZolAttributeInfos _attribute;
};
