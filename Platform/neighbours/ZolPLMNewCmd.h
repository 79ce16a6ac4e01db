#pragma once
#include "ZolCommand.h"
#include "ZolIDelegateAfterCreation.h"

/** The user creates catalogs in the dialog for new objects; tests say how many, by ZolNeighboursDriver. */
class ZolPLMNewCmd : public ZolCommand {
  ZOL_CLASS(ZolPLMNewCmd);

public:
  /** Appends them to the list, which must live as long as this command. */
  ZolPLMNewCmd(const ZolListValZolUnicodeString& types, const ZolListValZolUnicodeString& filters, int,
               int mode, ZolListPtrZolBaseUnknown& created, void*, int, int);
  explicit ZolPLMNewCmd(const ZolIDelegateAfterCreation_var& delegate);
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

private:
  ZolListPtrZolBaseUnknown* _created = nullptr;
  ZolIDelegateAfterCreation_var _delegate;
};

/** The newer way to the same dialog. */
class ZolIPLMNewEngine : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMNewEngine);

public:
  virtual HRESULT SetTypes(const ZolListValZolIType_var& types) = 0;
  virtual HRESULT Init() = 0;
  virtual HRESULT SetDelegate(const ZolIDelegateAfterCreation_var& delegate) = 0;
  virtual HRESULT Run() = 0;
};

class ZolPLMNewEngineToolbox {
public:
  /** The caller releases it. */
  static HRESULT GetNewEngine(ZolIPLMNewEngine*& engine);
};

/** Whether the newer way is in use. */
unsigned char NewPLMNewUI();
