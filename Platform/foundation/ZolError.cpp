#include "ZolError.h"

#include "ZolFoundation.h"
#include "ZolLog.h"
#include "ZolMsgCatalog.h"

ZOL_REGISTER(ZolError, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDrwError, Implementation, ZolError, "ZolNull");

namespace {

ZolError* s_last = nullptr;

std::vector<ZolRaisedError>& Raised()
{
  static auto* raised = new std::vector<ZolRaisedError>;
  return *raised;
}

const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last - 1, [] {
  ZolError::SetLastError(nullptr);
  ZolRaisedErrors::Clear();
});

}  // namespace

int ZolXHContext::s_depth = 0;

void ZolRaiseFatal(const char* text) { throw ZolFatalError(text ? text : ""); }

ZolUnicodeString ZolError::GetMessage() const { return ZolMsgCatalog::BuildMessage(_catalog, _key); }

ZolError* ZolError::ZolGetLastError(HRESULT) { return std::exchange(s_last, nullptr); }

void ZolError::SetLastError(ZolError* error)
{
  if (error) error->AddRef();
  if (ZolError* const former = std::exchange(s_last, error)) former->Release();
}

void ZolDrwError::Throw(const char* file, int line)
{
  SetLastError(this);
  if (ZolXHContext::IsGuarded()) throw static_cast<ZolError*>(this);
  ZolAddToLog(Raised(), {GetKey(), GetCatalog(), GetBehaviour(), GetMessage(), file ? file : "", line});
}

void ZolDrwError::Raise(const ZolString& key, const ZolString& catalog, int behaviour,
                        std::source_location where)
{
  ZolDrwError* const error = new ZolDrwError(key, catalog, behaviour);
  error->Throw(where.file_name(), static_cast<int>(where.line()));
  error->Release();  // when it is raised, this reference goes to the catcher
}

const std::vector<ZolRaisedError>& ZolRaisedErrors::All() { return Raised(); }
void ZolRaisedErrors::Clear() { Raised().clear(); }
