#pragma once
#include "ZolDftFavoriteContextServices.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

/** Opens a picked 3D part or representation in its favorite context, and says what of the context could not be applied. */
class ZolQelOpenFavoriteContextCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelOpenFavoriteContextCmd);
  ZOL_CATALOG(ZolQelOpenFavoriteContextCmd, ZolStateCommand);

public:
  ZolQelOpenFavoriteContextCmd() : ZolStateCommand("ZolQelOpenFavoriteContextCmd", 0x40, ZolExclusiveCommand)
  {}
  void BuildGraph() override;

private:
  unsigned char Action_Open(void*);
  HRESULT Open();
  static HRESULT OpenWithoutContext(const ZolIPLMComponent_var& component,
                                    const ZolIAdpPLMIdentificator_var& identificator);

  enum Message { NotInContext = 1, RootInvalid, OccurrenceInvalid, FiltersInvalid };
  static void Show(Message message);

  ZolOwned<ZolPathElementAgent> _agent;
  ZolDftFavoriteContextServices _services;
};
