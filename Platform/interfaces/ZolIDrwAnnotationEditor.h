/*
 * Answers which changes to an annotation's leaders are allowed, so that a caller can ask before it
 * makes them. The interface only answers questions; it changes no leader itself.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwAnnotationEditor, ZolIDrwLeader);

/** What may be changed on the leaders of an annotation. */
class ZolIDrwAnnotationEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAnnotationEditor);

public:
  /* The default of 0 refuses, so an implementation has to allow each kind of change expressly. */
  virtual unsigned char IsAddLeaderAllowed(ZolBaseUnknown* branchLeader, int index) { return 0; }
  virtual unsigned char IsRemoveLeaderAllowed(ZolIDrwLeader* leader) { return 0; }
  /* The default leaves `codes` as it was, so check the result before reading the list; an old
     content would otherwise pass for an answer. */
  virtual HRESULT GetAllowedSymbols(ZolIDrwLeader* leader, ZolRawCollint& codes) { return E_NOTIMPL; }
  virtual HRESULT GetAllowedAnchorSymbols(ZolIDrwLeader* leader, ZolRawCollint& codes) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwAnnotationEditor : ZolTie<ZolIDrwAnnotationEditor, T> {
  using ZolTie<ZolIDrwAnnotationEditor, T>::ZolTie;
  unsigned char IsAddLeaderAllowed(ZolBaseUnknown* branchLeader, int index) override
  {
    return this->Target()->IsAddLeaderAllowed(branchLeader, index);
  }
  unsigned char IsRemoveLeaderAllowed(ZolIDrwLeader* leader) override
  {
    return this->Target()->IsRemoveLeaderAllowed(leader);
  }
  HRESULT GetAllowedSymbols(ZolIDrwLeader* leader, ZolRawCollint& codes) override
  {
    return this->Target()->GetAllowedSymbols(leader, codes);
  }
  HRESULT GetAllowedAnchorSymbols(ZolIDrwLeader* leader, ZolRawCollint& codes) override
  {
    return this->Target()->GetAllowedAnchorSymbols(leader, codes);
  }
};
