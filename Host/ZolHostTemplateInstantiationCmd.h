#pragma once
#include "ZolQelAnnTemplateInstantiationCmd.h"

/** Places instances of templates in drawings. */
class ZolHostTemplateInstantiationCmd : public ZolQelAnnTemplateInstantiationCmd {
  ZOL_CLASS(ZolHostTemplateInstantiationCmd);

public:
  explicit ZolHostTemplateInstantiationCmd(const ZolBaseUnknown_var& annTemplate)
      : ZolQelAnnTemplateInstantiationCmd(annTemplate, 0)
  {}
  /** 1 for a table, 2 for a label, else a text, which the user chooses. */
  explicit ZolHostTemplateInstantiationCmd(const int* kind)
      : ZolQelAnnTemplateInstantiationCmd(kind && *kind == 1   ? TableTemplate
                                          : kind && *kind == 2 ? Label
                                                               : TextTemplate,
                                          0)
  {}

protected:
  ZolPathElementAgent* CreateSheetSelectionAgent() override;
  ZolQelRouteLinkCmd* CreateRouteLinkCommand() override;
  HRESULT ResolveTextLinksOnDimension(const ZolBaseUnknown_var& text,
                                      const ZolBaseUnknown_var& infos) override;
};
