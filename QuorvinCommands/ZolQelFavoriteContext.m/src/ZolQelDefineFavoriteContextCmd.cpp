/*
 * Runs the dialog in which a user views or edits the favorite context of a representation: a root
 * product, filters and an occurrence. The constructor finds the representation and its context
 * from the active object, BuildGraph fills the panel and ties its notifications to actions, and
 * the editing actions write to the context at once through _context. _access reads from the same
 * document, and _aggregation has to be told whenever the root or the filters change. ShowContext
 * redraws the panel from _access and follows the changes that set a new root.
 */
#include "ZolQelDefineFavoriteContextCmd.h"

#include "ZolDftEditorToolbox.h"
#include "ZolForAnyWindow.h"
#include "ZolFrmContext.h"
#include "ZolIAdpPLMIdentificator.h"
#include "ZolIAlias.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolIPLMNavRepInstance.h"
#include "ZolIPLMNavRepOccurrence.h"
#include "ZolIPLMNavRepReference.h"
#include "ZolIPrtPart.h"
#include "ZolIPsiRepRefDataAccess.h"
#include "ZolMsgCatalog.h"
#include "ZolOtherDocumentAgent.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelDefineFavoriteContextVID.h"
#include "ZolQelKvoFilterAggregateCmd.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelSelectFavoriteContextProduct.h"
#include "ZolVrnServices.h"

typedef ZolQelDefineFavoriteContextCmd Cmd;
typedef std::vector<ZolIPLMComponent_var> Filters;

ZOL_REGISTER(ZolQelDefineFavoriteContextCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelDefineFavoriteContextCmd, void*);
ZOL_FOR_ANY_WINDOW(ZolQelDefineFavoriteContextCmd);

// ---- what is edited

Cmd::ZolQelDefineFavoriteContextCmd(void* argument)
    : ZolStateCommand("ZolQelDefineFavoriteContextCmd", 0x40, ZolExclusiveCommand),
      _isEdited(argument != nullptr)
{
  // The result is not looked at here. When no context is found _access stays null, FillDialog
  // fails on that, and BuildGraph then requests the destruction of the command.
  FindContext();
}

// Sets _edited, _access, _context and _current from the active path. _access and _context are two
// interfaces of one document, so what is written through one is read back through the other.
HRESULT Cmd::FindContext()
{
  ZOL_CHECK_PTR(GetEditor(), return E_UNEXPECTED);
  const ZolPathElement path = GetEditor()->GetUIActiveObject();
  // A representation inside a product structure is reached through its occurrence. Otherwise the
  // path has to hold a linkable object, from which the representation is derived; in that case
  // CreateVODescriptor finds no occurrence.
  if (const ZolIPLMNavRepOccurrence_var occurrence = path.FindElement(ZolIPLMNavRepOccurrence::ClassId())) {
    ZolIPLMNavRepReference* reference = nullptr;
    occurrence->GetRelatedReference(reference);
    _edited = ZolTake(reference);
  } else if (const ZolILinkableObject_var object = path.FindElement(ZolILinkableObject::ClassId())) {
    ZolQeiPLMComponentsToolbox::GetPLMRepresentation(object, _edited);
  }
  // If neither branch found a representation, _edited is null, so this conversion gives null as
  // well and the check covers both cases.
  const ZolIPsiRepRefDataAccess_var access = _edited;
  ZOL_CHECK_HANDLER(access, return E_UNEXPECTED);
  ZolBaseUnknown* found = nullptr;
  access->GetData(found);
  const ZolILinkableObject_var data = ZolTake(found);
  ZOL_CHECK_HANDLER(data, return E_UNEXPECTED);
  const ZolBaseUnknown_var document = ZolTake(data->GetDocument());
  _access = document;
  _context = document;
  ZOL_CHECK_HANDLER(_access && _context, return E_UNEXPECTED);
  return CreateVODescriptor(path);
}

HRESULT Cmd::CreateVODescriptor(const ZolPathElement& path)
{
  // What is active within the representation does not matter.
  const auto occurrence = ZolTake(path.GetSubPath(ZolIPLMNavRepOccurrence::ClassName()));
  // A path without a representation occurrence is no failure. _current stays null, and the other
  // methods take that to mean that there is nothing to capture.
  if (!occurrence) return S_OK;
  const HRESULT isMade = ZolQelPathElementToolbox::ComputeVODFromPathElement(occurrence, _current);
  ZOL_CHECK_TRUE(SUCCEEDED(isMade) && SUCCEEDED(_current->Complete(0)), return E_UNEXPECTED);
  return S_OK;
}

// ---- the graph

void Cmd::BuildGraph()
{
  // FillDialog reaches ShowContext, which uses both _aggregation and the widgets of the panel, so
  // both must exist before it is called. When filling fails the method leaves before any agent or
  // transition is made.
  _aggregation = new ZolQelKvoFilterAggregateCmd("ZolQelKvoFilterAggregateCmd", ZolDialogAgent::Repeats);
  _aggregation->SetFather(this);
  _panel = new ZolQelDefineFavoriteContextVID(this, "FavoriteContextVID", _isEdited);
  _panel->Build();
  ZOL_CHECK_TRUE(SUCCEEDED(FillDialog()), return RequestDelayedDestruction());
  _panel->Show();

  // The agents accept notifications that have the panel as sender. A new notification of the panel
  // needs an agent here, a place in the state below and a transition.
  const auto listen = [this](const char* name, ZolNotification* notification, std::uint64_t behavior = 16) {
    auto* const agent = new ZolDialogAgent(name, behavior, ZolOwnedCommand);
    agent->AcceptOnNotify(_panel, notification);
    return agent;
  };
  _okAgent = listen("OkAgent", _panel->GetOkNotification());
  _openAgent = listen("OpenAgent", _panel->GetOpenNotification());
  _cancelAgent = listen("CancelAgent", _panel->GetCancelNotification());
  _captureAgent = listen("CaptureAgent", _panel->GetCaptureNotification());
  _goToAgent = listen("GoToAgent", _panel->GetGoToNotification());
  _removeProductAgent = listen("RemPrdAgent", _panel->GetRemoveProductNotification());
  _removeOccurrenceAgent = listen("RemOccAgent", _panel->GetRemoveOccurrenceNotification());
  _removeFilterAgent = listen("RemFltAgent", _panel->GetRemoveFilterNotification());
  _queryAgent = listen("QueryKvoFiltersAgent", _panel->GetQueryKvoFiltersNotification(), 48);
  _productAgent = new ZolOtherDocumentAgent("ProductSelectionAgent", "ZolQelSelectFavoriteContextProduct",
                                            "ZolQuorvinCommands", ZolIPLMComponent::ClassName(), 0x820830);
  _productAgent->AddElementType(ZolIPLMNavOccurrence::ClassName());
  _productAgent->SetFilter(Filter(&Cmd::Filter_Product));

  ZolDialogState* const initial = GetInitialState("InitialState");
  for (ZolDialogAgent* const agent : {_okAgent.Get(), _openAgent.Get(), _cancelAgent.Get(), _goToAgent.Get()})
    initial->AddDialogAgent(agent);
  // For consultation the editing agents still exist and have transitions, but the state does not
  // receive them, so the panel's editing notifications lead to nothing. The panel hides its remove
  // buttons by the same flag.
  if (_isEdited)
    for (ZolDialogAgent* const agent :
         std::initializer_list<ZolDialogAgent*>{_captureAgent, _removeProductAgent, _removeOccurrenceAgent,
                                                _removeFilterAgent, _queryAgent, _aggregation, _productAgent})
      initial->AddDialogAgent(agent);
  else
    initial->SetMessage(ZolMsgCatalog::BuildMessage(ClassName(), "ConsultMessage"));

  // clang-format off
  //            from     to       when                                          then
  AddTransition(initial, initial, IsOutputSetCondition(_captureAgent),          Action(&Cmd::Action_CaptureCurrentOccurrence));
  // Transitions from initial back to initial keep the dialog running, so any number of edits can
  // follow one another.
  AddTransition(initial, initial, IsOutputSetCondition(_removeProductAgent),    Action(&Cmd::Action_RemoveProduct));
  AddTransition(initial, initial, IsOutputSetCondition(_removeOccurrenceAgent), Action(&Cmd::Action_RemoveOccurrence));
  AddTransition(initial, initial, IsOutputSetCondition(_removeFilterAgent),     Action(&Cmd::Action_RemoveFilter));
  AddTransition(initial, initial, IsOutputSetCondition(_queryAgent),            Action(&Cmd::Action_QueryKvoFilters));
  AddTransition(initial, initial, IsOutputSetCondition(_productAgent),          Action(&Cmd::Action_AddProduct));
  AddTransition(initial, initial, IsOutputSetCondition(_aggregation),           Action(&Cmd::Action_AddFilter));
  AddTransition(initial, nullptr, IsOutputSetCondition(_goToAgent),             Action(&Cmd::Action_GoToOccurrence));
  // Ok needs no action because every edit was already written to the context when it was made.
  // Cancel goes to the cancel state instead, and the Cancel method then undoes the edits.
  AddTransition(initial, nullptr, IsOutputSetCondition(_okAgent));
  AddTransition(initial, nullptr, IsOutputSetCondition(_openAgent),             Action(&Cmd::Action_Open));
  AddTransition(initial, GetCancelState(), IsOutputSetCondition(_cancelAgent));
  // clang-format on
}

// Edits reach the context immediately, so leaving in any way other than NormalEnd has to roll them
// back. A null notification, or one of another type, fails the cast and is answered with
// ZolStatusChangeFailed.
ZolStatusChangeRC Cmd::Cancel(ZolCommand*, ZolNotification* notification)
{
  const auto* const cancel = dynamic_cast<const ZolStateCancelNotification*>(notification);
  ZOL_CHECK_PTR(cancel, return ZolStatusChangeFailed);
  if (cancel->GetType() != ZolStateCancelNotification::NormalEnd) ExecuteUndoAtEnd();
  return ZolStatusChangeDone;
}

void Cmd::OnModelRestored()
{
  // The restored model may hold another context than the one displayed, so everything is read
  // again. BuildGraph creates _aggregation before _panel, so testing _panel covers _aggregation
  // too.
  if (!_panel || !_access) return;
  _aggregation->InitializeAcquisition();  // it may ask about a filter of the former context
  ShowContext();
}

// ---- the panel shows the context

HRESULT Cmd::FillDialog()
{
  ZOL_CHECK_HANDLER(_access, return E_UNEXPECTED);
  const HRESULT isRepaired = RepairContext();
  return SUCCEEDED(isRepaired) ? ShowContext() : isRepaired;
}

// Removes what the context itself reports as invalid, so that ShowContext only has to deal with
// valid parts. ZolDftContextInvalid is an expected answer and is therefore let through the check
// beside the success codes.
HRESULT Cmd::RepairContext()
{
  const HRESULT isValid = _access->Check();
  ZOL_CHECK_TRUE(SUCCEEDED(isValid) || isValid == ZolDftContextInvalid, return E_UNEXPECTED);
  if (isValid != ZolDftContextInvalid) return S_OK;
  unsigned parts = 0;
  ZOL_CHECK_TRUE(_access->GetInvalidParts(parts) == ZolDftContextInvalid, return E_UNEXPECTED);
  // The parts are bits and several can be set at once. An invalid root discards the whole context,
  // which makes looking at the other bits pointless; without it, occurrence and filters are
  // handled one after the other.
  if (parts & ZolDftContextRoot) return _context->Reset();
  if (parts & ZolDftContextOccurrence)
    ZOL_CHECK_TRUE(_context->RemoveOccurrence() == S_OK, return E_UNEXPECTED);
  // The bit does not say which filter is at fault, so all of them go. The loop runs over a copy of
  // the list, which the removals do not disturb, and one failed removal does not stop the others.
  if (parts & ZolDftContextFilters) {
    Filters filters;
    _access->GetFilters(filters);
    for (const ZolIPLMComponent_var& filter : filters)
      ZOL_CHECK_TRUE(SUCCEEDED(_context->RemoveFilter(filter)));
  }
  return S_OK;
}

// Clears the panel first, because SetProduct and SetFilterList only add to the cleared state.
// Without a root the method ends early, with the cleared panel and an up-to-date occurrence row.
HRESULT Cmd::ShowContext()
{
  _panel->Clear();
  Filters filters;
  _access->GetFilters(filters);
  ZolIPLMComponent_var root;
  const HRESULT hasRoot = _access->GetRootProduct(root);
  _aggregation->SetUsedProduct(root);
  _aggregation->SetUsedFilterList(filters);
  // This sets the occurrence row as if nothing were captured. It must come before the captured
  // occurrence is examined, since the state set further down has to replace it.
  const HRESULT isManaged = ManageOccurrenceCaptureAvailability();
  if (FAILED(isManaged) || hasRoot != S_OK) return isManaged;

  ZolUnicodeString name, version;
  ZOL_CHECK_TRUE(SUCCEEDED(GetNameAndVersion(root, name, version)), return E_UNEXPECTED);
  _panel->SetProduct(name, version);

  PLMIOmbVirtualObjectDescriptor_var captured;
  const HRESULT isCaptured = _access->GetOccurrence(captured);
  ZOL_CHECK_TRUE(SUCCEEDED(isCaptured), return E_UNEXPECTED);
  if (isCaptured == S_OK) {
    // S_OK from Compare means the captured occurrence is the one being edited. With a null
    // _current both tests are skipped: isOther is S_FALSE and isInReach false, so the row shows
    // IsOutOfReach and offers no jump.
    const HRESULT isOther = _current ? captured->Compare(_current) : S_FALSE;
    ZOL_CHECK_TRUE(SUCCEEDED(isOther), return E_UNEXPECTED);
    const bool isInReach = _current && ZolDftEditorToolbox::CheckFullPath(GetEditor(), captured) == S_OK;
    _panel->SetOccurrenceState(isOther == S_OK ? _panel->IsCurrent
                               : isInReach     ? _panel->IsElsewhere
                                               : _panel->IsOutOfReach);
  }

  ZolListValZolUnicodeString names;
  for (const ZolIPLMComponent_var& filter : filters) {
    ZolUnicodeString own;
    // A filter whose name cannot be read gets no row, so row numbers and positions in the context
    // can differ. Action_RemoveFilter converts between them.
    if (SUCCEEDED(GetFilterName(filter, own))) names.Append(own);
  }
  return _panel->SetFilterList(names);
}

// Decides between CanCapture and NothingToCapture by asking whether _current is valid for the
// edited representation. It ignores an occurrence that is already captured, so call it alone only
// when the context holds none.
HRESULT Cmd::ManageOccurrenceCaptureAvailability()
{
  const HRESULT isValid = _current ? _services.IsPathValid(_edited, _current) : S_FALSE;
  ZOL_CHECK_TRUE(SUCCEEDED(isValid), return E_UNEXPECTED);
  return _panel->SetOccurrenceState(isValid == S_OK ? _panel->CanCapture : _panel->NothingToCapture);
}

HRESULT Cmd::GetFilterName(const ZolIPLMComponent_var& filter, ZolUnicodeString& name)
{
  const ZolIAlias_var named = filter;
  ZOL_CHECK_HANDLER(named, return E_UNEXPECTED);
  return named->GetAlias(name);
}

// Fails only when the product does not offer ZolIVrnObject. A name or version that cannot be read
// is tolerated, and the result is still S_OK.
HRESULT Cmd::GetNameAndVersion(const ZolIPLMComponent_var& product, ZolUnicodeString& name,
                               ZolUnicodeString& version)
{
  const ZolIVrnObject_var object = product;
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  ZolUnicodeString attribute;
  ZolQelGetLogicalNameAttribute(attribute);
  // A product may lack either.
  ZolVrnObjectAttrReadServices::GetValueAsString(object, attribute, name);
  if (SUCCEEDED(ZolVrnPLMNavPublicServices::GetMajorRevisionAttributeNameFromObject(object, attribute)))
    ZolVrnObjectAttrReadServices::GetValueAsString(object, attribute, version);
  return S_OK;
}

// ---- the root product

unsigned char Cmd::Filter_Product(ZolDialogAgent*, void*)
{
  return ZolQelSelectFavoriteContextProduct::IsAcceptedProduct(_productAgent);
}

unsigned char Cmd::Action_AddProduct(void*)
{
  const ZolPathElement* const path = _productAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  ZolIPLMComponent_var product = path->GetLeafElement();
  // An occurrence is only a use of a product, while the context needs the product itself, so its
  // reference is taken. Any other selected element has to be opened successfully first.
  if (const ZolIPLMNavOccurrence_var occurrence = product) {
    ZolIPLMNavReference* reference = nullptr;
    occurrence->GetRelatedReference(reference);
    product = ZolTake(reference);
  } else if (FAILED(ZolQelOpenComponent(product))) {
    return 0;
  }
  return SUCCEEDED(AddProduct(product, false));
}

// Compares identificators rather than pointers. Two nulls are an error and a single null means
// different, so in AddProduct a context without a root never counts as already having the product.
HRESULT Cmd::ComparePLMComponent(const ZolIPLMComponent_var& a, const ZolIPLMComponent_var& b)
{
  if (!a && !b) return E_UNEXPECTED;
  if (!a || !b) return S_FALSE;
  ZolIAdpPLMIdentificator_var ofA, ofB;
  if (FAILED(a->GetIdentificator(ofA)) || FAILED(b->GetIdentificator(ofB))) return E_UNEXPECTED;
  return ofA == ofB ? S_OK : S_FALSE;
}

// Makes product the root, dropping the rest of the context. S_FALSE means that nothing was
// changed, either because the product was refused with a message or because it is already the
// root; the actions count that as success.
HRESULT Cmd::AddProduct(const ZolIPLMComponent_var& product, bool isFromFilter)
{
  const HRESULT isValid = _services.IsRootProductValid(_edited, product);
  ZOL_CHECK_TRUE(SUCCEEDED(isValid), return E_UNEXPECTED);
  if (isValid != S_OK) {
    CreateMessage("Information1.Title", "Information1.Text",
                  isFromFilter ? "Information3.InformativeText" : "Information1.InformativeText",
                  ZolWarningIcon);
    return S_FALSE;
  }
  ZolIPLMComponent_var present;
  _access->GetRootProduct(present);
  if (ComparePLMComponent(product, present) == S_OK) return S_FALSE;
  // Filters and occurrence belong to the former root, so the context is emptied before the new
  // root is set. Choosing the present root again has returned above and therefore keeps them.
  const bool isSet = SUCCEEDED(_context->Reset()) && SUCCEEDED(_context->SetRootProduct(product));
  ZOL_CHECK_TRUE(isSet, return E_UNEXPECTED);
  return ShowContext();
}

// The panel has already cleared itself before sending the notification, so only _aggregation and
// the occurrence row are left to update.
HRESULT Cmd::RemoveProduct()
{
  ZOL_CHECK_TRUE(SUCCEEDED(_context->Reset()), return E_UNEXPECTED);
  _aggregation->SetUsedProduct(nullptr);
  _aggregation->SetUsedFilterList({});
  return ManageOccurrenceCaptureAvailability();
}

unsigned char Cmd::Action_RemoveProduct(void*) { return SUCCEEDED(RemoveProduct()); }

// ---- the filters

unsigned char Cmd::Action_AddFilter(void*)
{
  ZolIPLMComponent_var filter, product;
  // The values must be read before InitializeAcquisition, which makes the agent ready for the next
  // filter. An acquisition without a filter is accepted and changes nothing.
  _aggregation->GetFilterAndProduct(filter, product);
  _aggregation->InitializeAcquisition();
  return !filter || SUCCEEDED(AddFilter(filter, product));
}

// In a context without a root, the product of the first filter becomes the root. Since no root is
// present then, S_FALSE from AddProduct can only mean that the product was refused, and the filter
// is not added.
HRESULT Cmd::AddFilter(const ZolIPLMComponent_var& filter, const ZolIPLMComponent_var& product)
{
  ZolIPLMComponent_var root;
  if (_access->GetRootProduct(root) == S_FALSE) {
    const HRESULT isAdded = AddProduct(product, true);
    if (isAdded != S_OK) {
      _aggregation->SetUsedProduct(nullptr);  // a filter of another product may suit
      return isAdded;
    }
  }
  const HRESULT isAdded = _context->AddFilter(filter, 0);
  ZOL_CHECK_TRUE(SUCCEEDED(isAdded), return E_UNEXPECTED);
  // S_FALSE reports that no filter was added, so a row for it would not match the context.
  if (isAdded == S_FALSE) return S_OK;
  ZolUnicodeString name;
  if (SUCCEEDED(GetFilterName(filter, name))) _panel->AddFilter(name);
  Filters filters;
  _access->GetFilters(filters);
  _aggregation->SetUsedFilterList(filters);
  return S_OK;
}

unsigned char Cmd::Action_RemoveFilter(void*)
{
  void* const index =
      _panel->SendCommandSpecificObject("Remove_Index", _removeFilterAgent->GetNotification());
  Filters filters;
  _access->GetFilters(filters);
  // Turns the zero-based panel row into the one-based position RemoveFilter expects. With filters
  // A, one without a name and B, row 1 is B: A lowers row to 0, the nameless one only raises
  // position, and B stops the loop at position 3. If no row matches, position ends one past the
  // list and RemoveFilter rejects it.
  int position = 1;
  auto row = reinterpret_cast<std::intptr_t>(index);
  for (const ZolIAlias_var named : filters) {
    if (named && row-- == 0) break;  // one without a name has no row
    ++position;
  }
  return SUCCEEDED(RemoveFilter(position));
}

// Takes a position from 1 to the number of filters. It updates the context and _aggregation but
// not the panel, whose list handles its own row.
HRESULT Cmd::RemoveFilter(int position)
{
  Filters filters;
  ZOL_CHECK_TRUE(_access->GetFilters(filters) == S_OK, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(position >= 1 && position <= static_cast<int>(filters.size()), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(_context->RemoveFilter(filters[position - 1])), return E_UNEXPECTED);
  filters.erase(filters.begin() + position - 1);
  _aggregation->SetUsedFilterList(filters);
  return S_OK;
}

unsigned char Cmd::Action_QueryKvoFilters(void*)
{
  ZolIPLMComponent_var root;
  _access->GetRootProduct(root);
  ZOL_CHECK_HANDLER(root, return 0);
  return SUCCEEDED(ZolQelKvoFilterAggregateCmd::DisplayKvoFiltersQueryResults(root, ""));
}

// ---- the occurrence

unsigned char Cmd::Action_RemoveOccurrence(void*) { return SUCCEEDED(RemoveOccurrence()); }

HRESULT Cmd::RemoveOccurrence()
{
  ZOL_CHECK_TRUE(SUCCEEDED(_context->RemoveOccurrence()), return E_UNEXPECTED);
  // Root and filters remain, so redrawing the occurrence row is enough.
  return ManageOccurrenceCaptureAvailability();
}

unsigned char Cmd::Action_CaptureCurrentOccurrence(void*) { return SUCCEEDED(CaptureCurrentOccurrence()); }

HRESULT Cmd::CaptureCurrentOccurrence()
{
  ZOL_CHECK_TRUE(_current && _services.IsPathValid(_edited, _current) == S_OK, return E_UNEXPECTED);
  // The old occurrence has to go before a new one is set. Having had none is reported as
  // ZolDftContextNoOccurrence, which is fine here.
  const HRESULT isRemoved = _context->RemoveOccurrence();
  ZOL_CHECK_TRUE(SUCCEEDED(isRemoved) || isRemoved == ZolDftContextNoOccurrence, return E_UNEXPECTED);
  HRESULT isSet = _context->SetOccurrence(_current, 0);
  // If the context has root A and the current occurrence lies under B, the first try gives
  // ZolDftContextOtherRoot. The reset then drops A with its filters, and the second try starts
  // from an empty context. There is no third try.
  if (isSet == ZolDftContextOtherRoot) {
    _context->Reset();
    isSet = _context->SetOccurrence(_current, 0);
  }
  ZOL_CHECK_TRUE(SUCCEEDED(isSet), return E_UNEXPECTED);
  return ShowContext();
}

unsigned char Cmd::Action_GoToOccurrence(void*) { return SUCCEEDED(GoToOccurrence()); }

HRESULT Cmd::GoToOccurrence()
{
  ZolFrmContext* const context = ZolFrmContext::GetContext();
  ZOL_CHECK_PTR(context && GetEditor(), return E_UNEXPECTED);
  ZolPathElement path;
  // The new path starts from what is active now, because the favorite occurrence is looked for
  // under the same root and the active object within the part is kept.
  const HRESULT isBuilt = BuildPathToFavoriteOccurrence(GetEditor()->GetUIActiveObject(), path);
  ZOL_CHECK_TRUE(SUCCEEDED(isBuilt), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(context->SetActivePath(GetEditor(), path, 0)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT Cmd::RemoveElement(ZolPathElement& path, ZolBaseUnknown* element)
{
  // The size check matters to BuildPathToFavoriteOccurrence: if an element stayed in the path, its
  // climbing loop would meet the same leaf forever.
  const int size = path.GetSize();
  path.RemoveElement(element);
  ZOL_CHECK_TRUE(path.GetSize() == size - 1, return E_UNEXPECTED);
  return S_OK;
}

/** The product that an element of a path stands for; null for other elements. */
static ZolIPLMNavReference_var GetProductOf(const ZolBaseUnknown_var& element)
{
  const ZolIPLMNavOccurrence_var occurrence = element;
  // Without an occurrence the element itself is converted, so a product reference comes back as
  // itself and anything else as null.
  if (!occurrence) return element;
  ZolIPLMNavReference* reference = nullptr;
  occurrence->GetRelatedReference(reference);
  return ZolTake(reference);
}

/** The one below the father; null when there is none or several. */
static ZolBaseUnknown_var FindOccurrence(const ZolBaseUnknown_var& instance, ZolBaseUnknown* father)
{
  ZolListPtrZolIPLMComponent found;
  if (const ZolIPLMNavInstance_var ofProduct = instance)
    ofProduct->ListOccurrences(father, found);
  else if (const ZolIPLMNavRepInstance_var ofRepresentation = instance)
    ofRepresentation->ListOccurrences(father, found);
  ZolBaseUnknown_var last;
  // Each listed pointer has to be taken over to be released, so the loop runs to the end even when
  // several are found. With three, last holds the third, but the size test still returns null.
  for (ZolIPLMComponent* const occurrence : found) last = ZolTake(occurrence);
  return found.Size() == 1 ? last : nullptr;
}

/** The part of a path and what is active in it. */
static HRESULT AppendPart(const ZolPathElement& path, ZolPathElement& newPath)
{
  std::vector<ZolBaseUnknown*> inPart;
  // Climbs until the part has been collected, then adds the elements in reverse. Meeting Sketch,
  // Body, Part on the way up gives Part, Body, Sketch in newPath. If no part is met, newPath is
  // left as it was.
  path.InitToLeafElement();
  bool isPart = false;
  while (ZolBaseUnknown* const element = isPart ? nullptr : path.NextFatherElement()) {
    inPart.push_back(element);
    isPart = ZolIPrtPart_var(element);
  }
  ZOL_CHECK_TRUE(isPart, return E_UNEXPECTED);
  for (auto element = inPart.rbegin(); element != inPart.rend(); ++element) newPath.AddChildElement(*element);
  return S_OK;
}

// Builds newPath in three steps: cut the active path back to the captured root, go down through
// the captured instances, and append the part from the old path. It fails when the captured root
// is not in the active path.
HRESULT Cmd::BuildPathToFavoriteOccurrence(const ZolPathElement& path, ZolPathElement& newPath) const
{
  PLMIOmbVirtualObjectDescriptor_var captured;
  _access->GetOccurrence(captured);
  ZOL_CHECK_HANDLER(captured, return E_UNEXPECTED);
  ZolIPLMComponent *foundRoot = nullptr, *foundRepresentation = nullptr;
  captured->GetRootComponent(foundRoot);
  captured->GetRepresentation(foundRepresentation);
  const ZolIPLMComponent_var rootComponent = ZolTake(foundRoot),
                             representation = ZolTake(foundRepresentation);
  const ZolIPLMNavReference_var root = GetProductOf(rootComponent);
  ZOL_CHECK_HANDLER(root && representation, return E_UNEXPECTED);

  newPath = path;
  ZolBaseUnknown_var father = newPath.GetLeafElement();
  // Products are compared, not path elements, because the root may be active as an occurrence of a
  // larger assembly. Cutting starts at the leaf, so the deepest match is kept.
  while (father && GetProductOf(father) != root) {
    if (FAILED(RemoveElement(newPath, father))) return E_UNEXPECTED;
    father = newPath.GetLeafElement();
  }
  ZOL_CHECK_HANDLER(father, return E_UNEXPECTED);

  ZolListPtrZolIPLMComponent found;
  captured->GetComponents(found);
  // All pointers are taken over before the walk, which may return early and would otherwise leave
  // some unreleased.
  std::vector<ZolIPLMComponent_var> instances;
  for (ZolIPLMComponent* const instance : found) instances.push_back(ZolTake(instance));
  for (const ZolIPLMComponent_var& instance : instances) {
    // Each occurrence found becomes the father for the next search, so the instances must run from
    // the root downwards. With root A and instances C and R, C is looked up below A and R below
    // that occurrence of C.
    const ZolBaseUnknown_var occurrence = FindOccurrence(instance, father);
    ZOL_CHECK_HANDLER(occurrence, return E_UNEXPECTED);
    newPath.AddChildElement(occurrence);
    father = occurrence;
  }
  // When the walk did not end on a representation occurrence, the representation itself is added,
  // so that the part has it above.
  if (!ZolIPLMNavRepOccurrence_var(father)) newPath.AddChildElement(representation);

  return AppendPart(path, newPath);
}

// ---- opening

unsigned char Cmd::Action_Open(void*)
{
  const HRESULT isValid = _access->Check();
  if (isValid == S_FALSE) return 1;
  // An invalid context is let through on purpose: OpenInFavoriteContext reports it again, and the
  // message is chosen there. S_FALSE has already ended the action without opening anything.
  ZOL_CHECK_TRUE(SUCCEEDED(isValid) || isValid == ZolDftContextInvalid, return 0);
  ZolIAdpPLMIdentificator_var identificator;
  _edited->GetIdentificator(identificator);
  const HRESULT isOpen = _services.OpenInFavoriteContext(identificator);
  if (isOpen == ZolDftContextNotOpened) {
    CreateMessage("Information1.Title", "Information.Text", "Information.InformativeText",
                  ZolInformationIcon);
    return 1;
  }
  if (isOpen == ZolDftContextInvalid) {
    unsigned invalidParts = 0;
    _access->GetInvalidParts(invalidParts);
    // The occurrence takes precedence: if its bit is set, its text is shown even when other parts
    // are invalid too.
    CreateMessage("Information1.Title", "Information6.Text",
                  invalidParts & ZolDftContextOccurrence ? "Information6.InformativeText"
                                                         : "Information7.InformativeText",
                  ZolInformationIcon);
    return 1;
  }
  ZOL_CHECK_TRUE(SUCCEEDED(isOpen), return 0);
  return 1;
}

// Takes catalog keys, not finished texts, and looks them up under the class name of this command.
// The message is modal to the dialog.
void Cmd::CreateMessage(const char* title, const char* text, const char* informativeText, ZolMessageIcon icon)
{
  const auto build = [](const char* key) { return ZolMsgCatalog::BuildMessage(ClassName(), key); };
  ZolShowMessage(this, "ErrorPanel", {icon, build(text), build(informativeText)},
                 {.title = build(title), .isModal = true, .isActive = true});
}
