#include "ZolNUVDataBlockFactory.h"

#include "ZolNUVIntrospectableAdapter.h"

/** A record: values by name. */
class ZolNUVDataBlock : public ZolBaseUnknown {
  ZOL_CLASS(ZolNUVDataBlock);

public:
  std::map<ZolString, ZolBaseUnknown_var> _values;
};

/** Reads and writes the values of a record. */
class ZolNUVDataBlockIntro : public ZolNUVIntrospectableAdapter {
  ZOL_CLASS(ZolNUVDataBlockIntro);

public:
  ZolBaseUnknown_var GetProperty(const ZolString& name) override
  {
    const auto& values = GetBlock()->_values;
    const auto found = values.find(name);
    return found == values.end() ? nullptr : found->second;
  }
  HRESULT SetProperty(const ZolString& name, const ZolBaseUnknown_var& value) override
  {
    const auto found = GetBlock()->_values.find(name);
    if (found == GetBlock()->_values.end()) return E_FAIL;
    found->second = value;
    return S_OK;
  }

private:
  ZolNUVDataBlock* GetBlock() const { return static_cast<ZolNUVDataBlock*>(GetImpl()); }
};

ZOL_REGISTER(ZolNUVDataBlock, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolNUVDataBlockIntro, DataExtension, ZolINUVIntrospectable, "ZolNUVDataBlock");
ZOL_BOA(ZolINUVIntrospectable, ZolNUVDataBlockIntro);

HRESULT ZolNUVDataBlockFactory::DeclareProperty(const ZolString& name, const ZolString&, int,
                                                const ZolString&, const ZolBaseUnknown_var& defaultValue, int,
                                                int, const ZolString&)
{
  if (name.IsEmpty()) return E_INVALIDARG;
  _defaults[name] = defaultValue;
  return S_OK;
}

ZolBaseUnknown* ZolNUVDataBlockFactory::CreateDataBlock() const
{
  if (_defaults.empty()) return nullptr;
  auto* const block = new ZolNUVDataBlock;
  block->_values = _defaults;
  return block;
}
