#pragma once
#include "ZolIPLMComponent.h"
#include "ZolIType.h"
#include "ZolOtherDocumentAgent.h"
#include "ZolOwned.h"

/** Picks, in another document, the product that is to be the root of a favorite context. */
class ZolQelSelectFavoriteContextProduct : public ZolMultiDocumentCommand {
  ZOL_CLASS(ZolQelSelectFavoriteContextProduct);
  ZOL_CATALOG(ZolQelSelectFavoriteContextProduct, ZolMultiDocumentCommand);

public:
  void BuildGraph() override;
  /** Whether the agent's candidate is a product. */
  static unsigned char IsAcceptedProduct(const ZolPathElementAgent* agent);

private:
  unsigned char Filter_Product(ZolDialogAgent*, void*) { return IsAcceptedProduct(_agent); }
  void Action_ReturnProduct();

  ZolOwned<ZolPathElementAgent> _agent;
};

/** Puts the loaded component in the place of one that is only seen in the structure. */
HRESULT ZolQelOpenComponent(ZolIPLMComponent_var& component);
/** The attribute that holds the name by which the user knows products of the type; without one, any product. */
HRESULT ZolQelGetLogicalNameAttribute(ZolUnicodeString& name, const ZolIType_var& type = nullptr);
