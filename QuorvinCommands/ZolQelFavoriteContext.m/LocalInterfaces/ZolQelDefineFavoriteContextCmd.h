/*
 * Declares the command that stands between the panel and the model. The Action_ methods have the
 * form of dialog actions for the graph, and several have an HRESULT partner of the same name,
 * which may take arguments such as a filter position. The panel holds no model data, so a change
 * in the context reaches the user only when the command passes it on.
 */
#pragma once
#include "ZolDftFavoriteContextServices.h"
#include "ZolIDftFavoriteContextPrivate.h"
#include "ZolIPLMComponent.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"
#include "ZolWindowLook.h"

class ZolOtherDocumentAgent;
class ZolQelDefineFavoriteContextVID;
class ZolQelKvoFilterAggregateCmd;

/** Shows the favorite context of the representation that is active in the editor. With an argument the user can change it, and
 * each change applies at once. */
class ZolQelDefineFavoriteContextCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelDefineFavoriteContextCmd);
  ZOL_CATALOG(ZolQelDefineFavoriteContextCmd, ZolStateCommand);

public:
  // Made explicit because any object pointer converts to void* and could otherwise turn into a
  // command unnoticed. Null, the default, leaves the context for show only.
  explicit ZolQelDefineFavoriteContextCmd(void* argument = nullptr);
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void OnModelRestored() override;

private:
  HRESULT FindContext();
  HRESULT CreateVODescriptor(const ZolPathElement& path);
  bool BuildAgents();

  unsigned char Filter_Product(ZolDialogAgent*, void*);
  unsigned char Action_CaptureCurrentOccurrence(void*);
  unsigned char Action_RemoveProduct(void*);
  unsigned char Action_RemoveOccurrence(void*);
  // The panel reports rows from 0 while RemoveFilter counts from 1, so row 0 has to become
  // position 1.
  unsigned char Action_RemoveFilter(void*);
  unsigned char Action_QueryKvoFilters(void*);
  unsigned char Action_AddProduct(void*);
  unsigned char Action_AddFilter(void*);
  unsigned char Action_GoToOccurrence(void*);
  unsigned char Action_Open(void*);

  HRESULT FillDialog();
  /** Takes out what is no longer valid. */
  HRESULT RepairContext();
  HRESULT ShowContext();
  HRESULT ManageOccurrenceCaptureAvailability();
  HRESULT AddProduct(const ZolIPLMComponent_var& product, bool isFromFilter);
  HRESULT AddFilter(const ZolIPLMComponent_var& filter, const ZolIPLMComponent_var& product);
  HRESULT RemoveProduct();
  HRESULT RemoveOccurrence();
  /** From 1. */
  HRESULT RemoveFilter(int position);
  HRESULT CaptureCurrentOccurrence();
  HRESULT GoToOccurrence();
  HRESULT BuildPathToFavoriteOccurrence(const ZolPathElement& path, ZolPathElement& newPath) const;
  // Changes the path it is given, unlike BuildPathToFavoriteOccurrence, which takes its path as
  // const and fills a second one.
  static HRESULT RemoveElement(ZolPathElement& path, ZolBaseUnknown* element);
  /** S_OK for the same one. */
  static HRESULT ComparePLMComponent(const ZolIPLMComponent_var& a, const ZolIPLMComponent_var& b);
  static HRESULT GetFilterName(const ZolIPLMComponent_var& filter, ZolUnicodeString& name);
  static HRESULT GetNameAndVersion(const ZolIPLMComponent_var& product, ZolUnicodeString& name,
                                   ZolUnicodeString& version);
  void CreateMessage(const char* title, const char* text, const char* informativeText, ZolMessageIcon icon);

  ZolIDftFavoriteContextAccess_var _access;
  ZolIDftFavoriteContextPrivate_var _context;  // the same, to change it
  ZolIPLMComponent_var _edited;
  PLMIOmbVirtualObjectDescriptor_var _current;  // null outside an assembly
  // Members end in reverse order of declaration, so the panel outlives the agents declared after
  // it.
  ZolOwned<ZolQelDefineFavoriteContextVID> _panel;
  ZolOwned<ZolDialogAgent> _okAgent, _openAgent, _cancelAgent, _removeProductAgent, _captureAgent, _goToAgent,
      _removeOccurrenceAgent, _removeFilterAgent, _queryAgent;
  ZolOwned<ZolOtherDocumentAgent> _productAgent;
  ZolOwned<ZolQelKvoFilterAggregateCmd> _aggregation;
  ZolDftFavoriteContextServices _services;
  // Whether the user can edit is settled at construction and holds for the life of the command.
  const unsigned char _isEdited;
};
