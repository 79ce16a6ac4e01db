#pragma once
#include "ZolIQeiViewPositioningLink.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolPathElementAgent;

/** Links the places of views to that of a reference view, and changes or removes such links. The host's command knows which
 * reference suits which views. */
class ZolQelPositioningViewLinkCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelPositioningViewLinkCmd);
  ZOL_CATALOG(ZolQelPositioningViewLinkCmd, ZolStateCommand);

public:
  typedef std::vector<ZolIQeiViewPositioningLink_var> Views;

  /** A number in place of a pointer: 1 creates links, 2 replaces their reference, 3 deletes them; 4 breaks the alignment, 5 and 6
   * set it to mode 1 and 2; 7 switches the relation off, 8 on. */
  explicit ZolQelPositioningViewLinkCmd(void* code);
  ~ZolQelPositioningViewLinkCmd() override;
  void BuildGraph() override;

  /** Asked for all views together, and for each alone. */
  virtual bool Virtual_IsValidReference(const Views& views,
                                        const ZolIQeiViewPositioningLink_var& reference) = 0;
  /** Kind 1 aligns a new link in mode 2, kind 2 in mode 1, others leave it free. Only S_OK lets the view be linked. */
  virtual HRESULT Virtual_GetLinkAlignment(ZolIQeiViewPositioningLink_var& view,
                                           ZolIQeiViewPositioningLink_var& reference, int& kind, int&) = 0;

private:
  struct Function;
  static const Function Functions[];

  Views GetViewFromAgent();
  ZolIQeiViewPositioningLink_var GetReferenceViewFromAgent();
  /** Those that have not been deleted meanwhile. */
  Views GetViewsToPosition() const;

  unsigned char Filter_ViewWithLink(ZolDialogAgent*, void*);
  unsigned char Filter_ReferenceView(ZolDialogAgent*, void*);
  unsigned char Action_ViewToPositionSelection(void*);
  unsigned char Action_CreateOrReplaceLink(void*);
  void Action_DeleteLink();
  unsigned char Action_ModifyLink(void*);

  const Function& _function;
  ZolOwned<ZolPathElementAgent> _viewAgent, _referenceAgent;
  Views _views;  // to position
};
