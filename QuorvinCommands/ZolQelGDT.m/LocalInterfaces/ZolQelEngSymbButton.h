#pragma once
#include "ZolQeuFlyoutData.h"
#include "ZolVidCtl.h"

/** A button that shows an engineering symbol. */
class ZolQelEngSymbButton : public ZolVidCtl {
  ZOL_CLASS(ZolQelEngSymbButton);

public:
  ZolQelEngSymbButton() = default;
  /** It has the name of the entry. */
  explicit ZolQelEngSymbButton(ZolQeuFlyoutData* symbol);

  /** A missing one is a failed check. */
  ZolVar<ZolQeuFlyoutData> GetFlyoutData() const;
  ZolUnicodeString GetShortHelp() const { return _symbol ? _symbol->GetShortHelp() : ZolUnicodeString(); }
  void RaisePress(ZolBaseUnknown*, ZolNUVEventArgs*) { ZOL_ENSURE_TRUE(Raise(Press())); }

  static ZolNUVEvent* Press();

protected:
  void TemplateDataUpdated() override;

private:
  ZolVar<ZolQeuFlyoutData> _symbol;
  ZolVidCtl* _content = nullptr;  // of the style
};
