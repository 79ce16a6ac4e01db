/*
 * Turns a filter that the user selects into an aggregated filter and keeps it, with the root
 * product of the filter, for the father. The selection is loaded into _selected, then tested in
 * turn: refused, already aggregated, never aggregated, aggregated before. The refusal test also
 * finds _usedProduct, which the name check and the storing need. Only the last case asks the user
 * first; the others give a result or a refusal at once. The father may narrow the choice through
 * SetUsedProduct and SetUsedFilterList and reads the outcome with GetFilterAndProduct.
 */
#include "ZolQelKvoFilterAggregateCmd.h"

#include <set>

#include "ZolIAlias.h"
#include "ZolMsgCatalog.h"
#include "ZolPLMServices.h"
#include "ZolQelSelectFavoriteContextProduct.h"
#include "ZolVidDialogAgent.h"
#include "ZolVrnServices.h"
#include "ZolWindowLook.h"

ZOL_REGISTER(ZolQelKvoFilterAggregateCmd, Implementation, ZolStateCommand, "ZolNull");

namespace {

/** Nothing is stored before the user has answered. */
class Answer : public ZolVidDialogAgent {
public:
  using ZolVidDialogAgent::ZolVidDialogAgent;
  bool IsAnswer() const override { return true; }
};

}  // namespace

static ZolUnicodeString Translate(const ZolString& key, const ZolUnicodeString* parameter = nullptr)
{
  // The catalogue takes an array and a count, so a single parameter goes in as an array of one and
  // a null one with the count 0.
  return ZolMsgCatalog::BuildMessage(ZolQelKvoFilterAggregateCmd::ClassName(), key, parameter,
                                     parameter ? 1 : 0);
}

// ---- the graph

ZolQelKvoFilterAggregateCmd::ZolQelKvoFilterAggregateCmd(const ZolString& name, std::uint64_t behavior)
    : ZolStateCommand(name, behavior, ZolOwnedCommand)
{
  // Both types serve Filter_PVS; the second also tells Cond_FilterIsAnAggregatedFilter that
  // nothing has to be stored.
  ZolVrnTypeProtectedServices::RetrieveKnowledgeType("PLMWspPVS", _filterType);
  ZolVrnTypeProtectedServices::RetrieveKnowledgeType("PLMWspSpecPVS", _aggregatedType);
}

void ZolQelKvoFilterAggregateCmd::BuildGraph()
{
  typedef ZolQelKvoFilterAggregateCmd Self;
  typedef ZolVidFraMessageBox Box;
  _selectionAgent = new ZolPathElementAgent("FilterSelectionAgent", ZolIPLMComponent::ClassName(), 0x820800);
  _selectionAgent->SetFilter(Filter(&Self::Filter_PVS));

  _alreadyAggregated = new Box(this, "AlreadyAggregated");
  _alreadyAggregated->SetStandardButtons(Box::Cancel | Box::OK);
  _alreadyAggregated->SetEscapeButton(Box::Cancel);
  ZolSetLook(*_alreadyAggregated,
             {.title = Translate("FilterSelection.Title"), .isCompact = true, .isModal = true});
  _alreadyAggregated->SetText(Translate("AlreadyAggregated.Text"));
  _alreadyAggregated->SetActionIcon(ZolInformationIcon);
  _reAggregateAgent = new Answer("ConfirmReAggregateAgent");
  _reAggregateAgent->AcceptOnEvent(_alreadyAggregated, Box::AcceptButtonClicked());
  _standardChangeAgent = new Answer("ConfirmStandardChange");
  _standardChangeAgent->AcceptOnEvent(_alreadyAggregated, Box::RejectButtonClicked());
  // Closing the box counts as Cancel; without this the panel state would wait on with no box to
  // answer.
  _standardChangeAgent->AcceptOnEvent(_alreadyAggregated, Box::Closed());

  ZolDialogState* const initial = GetInitialState("KvoFilterInitialState");
  ZolDialogState* const selection = AddDialogState("KvoFilterSelectionState");
  ZolDialogState* const panel = _panelState = AddDialogState("KvoFilterPanelState");
  initial->AddDialogAgent(_selectionAgent);
  panel->AddDialogAgent(_reAggregateAgent);
  panel->AddDialogAgent(_standardChangeAgent);
  ZolDialogState* const cancel = GetCancelState();
  // clang-format off
  //            from       to         when                                               then
  AddTransition(initial,   selection, IsOutputSetCondition(_selectionAgent),             Action(&Self::Action_FilterSelected));
  // Keep this one ahead of the other transitions from the selection: its condition sets
  // _usedProduct, and CheckName fails without it.
  AddTransition(selection, cancel,    Condition(&Self::Cond_FilterSelectionRefused),     Action(&Self::Action_ShowFilterSelectionRefused));
  // An aggregated filter would also meet one of the two name conditions below, and would then be
  // aggregated a second time.
  AddTransition(selection, nullptr,   Condition(&Self::Cond_FilterIsAnAggregatedFilter), Action(&Self::Action_ReturnAggregated));
  AddTransition(selection, nullptr,   Condition(&Self::Cond_FilterNeverAggregated),      Action(&Self::Action_AggregateFilter));
  AddTransition(selection, panel,     Condition(&Self::Cond_FilterAlreadyAggregated),    Action(&Self::Action_ShowAlreadyAggregatedPanel));
  AddTransition(panel,     nullptr,   IsOutputSetCondition(_reAggregateAgent),
                AndAction(Action(&Self::Action_HideAlreadyAggregatedPanel), Action(&Self::Action_ReAggregateFilter)));
  AddTransition(panel,     cancel,    IsOutputSetCondition(_standardChangeAgent),        Action(&Self::Action_HideAlreadyAggregatedPanel));
  // clang-format on
}

void ZolQelKvoFilterAggregateCmd::InitializeAcquisition()
{
  // Store comes here after a failure, and a box left visible would ask about a filter that is no
  // longer being handled.
  HideWork();
  ZolStateCommand::InitializeAcquisition();
}

void ZolQelKvoFilterAggregateCmd::HideWork()
{
  if (_alreadyAggregated) _alreadyAggregated->SetVisibleFlag(0);
}

void ZolQelKvoFilterAggregateCmd::ShowWork()
{
  // The box comes back only while its question is still open; in the other states it has to stay
  // hidden.
  if (_alreadyAggregated && IsIn(_panelState)) _alreadyAggregated->SetVisibleFlag(1);
}

// ---- for the father

void ZolQelKvoFilterAggregateCmd::ForgetSelection()
{
  // This test needs the old _result and _isProductOfFilter, so it precedes their reset. A product
  // that came from the father, or one that already led to a result, is kept and binds the next
  // selection.
  if (_isProductOfFilter && !_result) _usedProduct = nullptr;  // the user gave that filter up
  _isProductOfFilter = false;
  _selected = _result = nullptr;
  // Makes CheckName query the stored names again for the next filter.
  _isNameChecked = false;
  _candidate = "";
  _takenCount = 0;
}

void ZolQelKvoFilterAggregateCmd::SetUsedProduct(const ZolIPLMComponent_var& product)
{
  // Has to come first, as it may clear _usedProduct. It also resets _isProductOfFilter, which
  // marks the new product as the father's, so that later selections do not drop it.
  ForgetSelection();
  _usedProduct = product;
}

/** The name of the filter from which an aggregated one was made; false when the name tells none. */
static bool FindKey(const ZolUnicodeString& alias, ZolUnicodeString& key)
{
  // Works on a copy, because Cond_FilterSelectionRefused passes one string as both alias and key.
  const std::string name = alias.ToUtf8();
  for (const char* const mark : {"_Kvo", "_Drafting"}) {
    const std::size_t end = name.find(mark);
    // A mark at the very start leaves no name before it and does not count. "Wing_Kvo.2" gives
    // "Wing", while "Wing" gives false and leaves key as it was.
    if (end == 0 || end == std::string::npos) continue;
    key = name.substr(0, end).c_str();
    return true;
  }
  return false;
}

void ZolQelKvoFilterAggregateCmd::SetUsedFilterList(const std::vector<ZolIPLMComponent_var>& filters)
{
  // The new list replaces the former one. Filters whose names carry no mark add no key and so
  // block nothing.
  _usedKeys = {};
  for (const ZolIAlias_var filter : filters) {
    ZOL_CHECK_PTR(filter, continue);
    ZolUnicodeString alias, key;
    filter->GetAlias(alias);
    if (FindKey(alias, key)) _usedKeys.Append(key);
  }
}

void ZolQelKvoFilterAggregateCmd::GetFilterAndProduct(ZolIPLMComponent_var& filter,
                                                      ZolIPLMComponent_var& product) const
{
  // Null until a filter was stored or an aggregated one was selected; the product may be known
  // before that.
  filter = _result;
  product = _usedProduct;
}

HRESULT ZolQelKvoFilterAggregateCmd::DisplayKvoFiltersQueryResults(const ZolIPLMComponent_var& product,
                                                                   const ZolUnicodeString& text)
{
  static constexpr char Query[] = "ZolQelKvoFiltersQuery";
  // The query is created by its class name at run time, so the cast below is what proves that the
  // right class came back.
  const ZolBaseUnknown_var made = ZolTake(ZolCreateExternalObject(Query, Query));
  auto* const query = ZolSysDynamicCast<ZolQelKvoFiltersQuery>(made);
  ZOL_CHECK_PTR(query, return E_UNEXPECTED);
  return query->Display(product, text);
}

// ---- the selection

static ZolIType_var GetType(const ZolIPLMComponent_var& component)
{
  ZolString adapterType;
  ZolIType_var type;
  component->GetAdapterType(adapterType);
  ZolPLMTypeServices::GetKweTypeFromAdpType(adapterType, type);
  return type;
}

unsigned char ZolQelKvoFilterAggregateCmd::Filter_PVS(ZolDialogAgent*, void*)
{
  const ZolPathElement* const path = _selectionAgent->GetValue();
  const ZolIPLMComponent_var component = path ? path->GetLeafElement() : nullptr;
  ZOL_CHECK_HANDLER(component, return 0);
  const ZolIType_var type = GetType(component);
  // Aggregated filters may be selected too, since Action_ReturnAggregated hands them back as they
  // are.
  return type && (type->IsKindOf(_filterType) || type->IsKindOf(_aggregatedType));
}

HRESULT ZolQelKvoFilterAggregateCmd::Load(ZolIPLMComponent_var& filter)
{
  // A component that is already loaded is taken as it is, and only otherwise opened. Either way
  // filter is replaced in place, and it stays unchanged when opening fails.
  if (const ZolIPLMComponent_var loaded = ZolJXRNavPLMServices::GetCompInTOSFromNavPLMComp(filter)) {
    filter = loaded;
    return S_OK;
  }
  return ZolQelOpenComponent(filter);
}

unsigned char ZolQelKvoFilterAggregateCmd::Action_FilterSelected(void*)
{
  ForgetSelection();
  const ZolPathElement* const path = _selectionAgent->GetValue();
  ZolIPLMComponent_var filter = path ? path->GetLeafElement() : nullptr;
  // When loading fails _selected stays null, which Cond_FilterSelectionRefused turns into a
  // refusal.
  if (filter && SUCCEEDED(Load(filter))) _selected = filter;
  ZOL_CHECK_PTR(_selected, return 0);
  return 1;
}

unsigned char ZolQelKvoFilterAggregateCmd::Refuse(const char* reason)
{
  // Only the catalogue keys are kept here; "AlreadyUsed" becomes "AlreadyUsed.Text" and
  // "AlreadyUsed.InformativeText". The 1 returned lets a condition refuse and give its reason in
  // one statement.
  _refusalText = ZolString(reason) + ".Text";
  _refusalInformativeText = ZolString(reason) + ".InformativeText";
  return 1;
}

unsigned char ZolQelKvoFilterAggregateCmd::Cond_FilterSelectionRefused(void*)
{
  // Set beforehand, so that each plain return of 1 below has its texts; a more precise reason
  // overwrites it.
  Refuse("InternalError");  // whatever cannot be found out
  ZOL_CHECK_HANDLER(_selected, return 1);
  ZolIPLMComponent_var root;
  if (FAILED(_services.FindOrOpenFilteredRoot(_selected, root)) || !root) return 1;
  // Once a product is known, filters of another root are refused.
  if (_usedProduct && _usedProduct != root) return Refuse("InvalidProduct");
  const ZolIAlias_var named = _selected;
  ZOL_CHECK_HANDLER(named, return 1);
  ZolUnicodeString key;
  named->GetAlias(key);
  // Cuts "Wing_Kvo" down to "Wing", so a filter and those aggregated from it count as the same
  // one. A name without a mark is compared whole.
  FindKey(key, key);
  for (const ZolUnicodeString& used : _usedKeys)
    if (used == key) return Refuse("AlreadyUsed");
  // Remembers that the product came from this filter alone, so that ForgetSelection can drop it
  // again. A repeated evaluation finds _usedProduct set and leaves the flag as it is.
  if (!_usedProduct) _isProductOfFilter = true;
  _usedProduct = root;
  return 0;
}

void ZolQelKvoFilterAggregateCmd::Action_ShowFilterSelectionRefused()
{
  ZolShowMessage(
      this, "InvalidProduct", {ZolWarningIcon, Translate(_refusalText), Translate(_refusalInformativeText)},
      {.title = Translate("FilterSelection.Title"), .isCompact = true, .isModal = true, .isActive = true});
}

unsigned char ZolQelKvoFilterAggregateCmd::Cond_FilterIsAnAggregatedFilter(void*)
{
  ZOL_CHECK_HANDLER(_selected, return 0);
  const ZolIType_var type = GetType(_selected);
  return type && type->IsKindOf(_aggregatedType);
}

void ZolQelKvoFilterAggregateCmd::Action_ReturnAggregated() { _result = _selected; }

// ---- the aggregated filter

HRESULT ZolQelKvoFilterAggregateCmd::CheckName()
{
  // Two conditions ask for the same selection, and the stored filters need to be fetched only
  // once. The flag is set at the very end, so a failed attempt is repeated; until one succeeds
  // both conditions are false.
  if (_isNameChecked) return S_OK;
  const ZolIAlias_var selected = _selected;
  ZOL_CHECK_HANDLER(selected && _usedProduct, return E_UNEXPECTED);
  std::vector<ZolIPLMComponent_var> stored;
  ZOL_CHECK_TRUE(SUCCEEDED(_services.GetStoredFilterList(_usedProduct, stored)), return E_UNEXPECTED);
  std::set<ZolUnicodeString> taken;
  for (const ZolIAlias_var filter : stored) {
    ZOL_CHECK_HANDLER(filter, continue);
    ZolUnicodeString name;
    filter->GetAlias(name);
    taken.insert(name);
  }
  ZolUnicodeString name;
  selected->GetAlias(name);
  const ZolUnicodeString first = name + "_Kvo";
  _candidate = first;
  // With "Wing_Kvo" and "Wing_Kvo.1" taken, the candidate becomes "Wing_Kvo.1", then "Wing_Kvo.2",
  // which is free, and _takenCount ends at 2. With neither taken the count stays 0 and the
  // candidate has no number.
  for (_takenCount = 0; taken.count(_candidate);)
    _candidate = first + "." + std::to_string(++_takenCount).c_str();
  // A filter with the other mark also means that aggregation took place. It raises the count, so
  // that the user is asked, but leaves the candidate alone: with only "Wing_Drafting" stored that
  // is still "Wing_Kvo".
  if (taken.count(name + "_Drafting")) ++_takenCount;
  _isNameChecked = true;
  return S_OK;
}

unsigned char ZolQelKvoFilterAggregateCmd::Cond_FilterNeverAggregated(void*)
{
  return SUCCEEDED(CheckName()) && _takenCount == 0;
}

unsigned char ZolQelKvoFilterAggregateCmd::Cond_FilterAlreadyAggregated(void*)
{
  return SUCCEEDED(CheckName()) && _takenCount > 0;
}

unsigned char ZolQelKvoFilterAggregateCmd::Store(const ZolUnicodeString* name)
{
  // A null name means that no name is imposed, as for a first aggregation; a further one passes
  // the free name found by CheckName.
  const HRESULT isStored = _services.StorePLMFilterOnProduct(_selected, _result, name);
  if (FAILED(isStored)) InitializeAcquisition();  // for another filter
  ZOL_CHECK_TRUE(SUCCEEDED(isStored), return 0);
  return 1;
}

unsigned char ZolQelKvoFilterAggregateCmd::Action_AggregateFilter(void*) { return Store(nullptr); }

unsigned char ZolQelKvoFilterAggregateCmd::Action_ReAggregateFilter(void*) { return Store(&_candidate); }

unsigned char ZolQelKvoFilterAggregateCmd::Action_ShowAlreadyAggregatedPanel(void*)
{
  ZOL_CHECK_PTR(_alreadyAggregated, return 0);
  // Set anew at each showing, as the text quotes _candidate, which CheckName has found for the
  // present selection while the condition was tested.
  _alreadyAggregated->SetInformativeText(Translate("AlreadyAggregated.InformativeText", &_candidate));
  _alreadyAggregated->SetVisibleFlag(1);
  return 1;
}

void ZolQelKvoFilterAggregateCmd::Action_HideAlreadyAggregatedPanel()
{
  _alreadyAggregated->SetVisibleFlag(0);
}
