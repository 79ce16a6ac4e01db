#pragma once
#include "ZolOtherDocumentAgent.h"
#include "ZolOwned.h"

class ZolQelAnnLinkTemplate;
ZOL_FORWARD(ZolIType);

/** Picks an object, in the drawing or in another document, whose packages the panel of link templates then lists. The panel
 * is its father; without one it ends at once. */
class ZolQelObjSelForPackageCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelObjSelForPackageCmd);
  ZOL_CATALOG(ZolQelObjSelForPackageCmd, ZolStateCommand);

public:
  ZolQelObjSelForPackageCmd();
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

  // Of the picked object

  HRESULT GetPackages(ZolListValZolUnicodeString& packages) const;
  /** S_FALSE for an object without type. */
  HRESULT GetSelectedType(ZolIType_var& type, ZolUnicodeString& package) const;

private:
  /** That of the panel, also when the user is in the window of the object already. */
  ZolFrmEditor* FindEditor() const override;
  ZolQelAnnLinkTemplate* GetPanel() const;
  void Action_ObjectSelected();

  ZolOwned<ZolOtherDocumentAgent> _agent;
  ZolVar<ZolPathElement> _picked;
};

class ZolQelObjectSelOtherDocAgent : public ZolOtherDocumentAgent {
  ZOL_CLASS(ZolQelObjectSelOtherDocAgent);

public:
  explicit ZolQelObjectSelOtherDocAgent(const ZolString& name);
};

/** Runs in the window of another document, and hands what is picked there to the agent. */
class ZolQelObjectSelOtherDocCmd : public ZolMultiDocumentCommand {
  ZOL_CLASS(ZolQelObjectSelOtherDocCmd);
  ZOL_CATALOG(ZolQelObjectSelOtherDocCmd, ZolMultiDocumentCommand);

public:
  void BuildGraph() override;

private:
  void Action_ReturnValue();

  ZolOwned<ZolPathElementAgent> _agent;
};
