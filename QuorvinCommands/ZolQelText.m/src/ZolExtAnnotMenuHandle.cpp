/*
 * Fills the contextual menu of a clicked leader point and carries out the symbol change chosen in
 * it. The constructor stores the leader and point index and empties the menu, so Build has to come
 * afterwards; it asks the annotation's editor and the leader what is allowed and adds the matching
 * groups of items. The item handlers later work on that same stored leader and point. A symbol
 * goes to the clicked leader alone or, when at least two elements able to carry leaders are
 * selected, to the changeable ones among them, by visitors that descend through nested leaders.
 */
#include "ZolExtAnnotMenuHandle.h"

#include "ZolChangeablePaths.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDlgSubMenu.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwAnnotationEditor.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolISpecObject.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQelAnchorSymbolSubMenu.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQesToolbox.h"

ZOL_REGISTER(ZolExtAnnotMenuHandle, Implementation, ZolCommand, "ZolNull");

static constexpr char Catalog[] = "ZolDrwAnnotMenuHandle";

ZolExtAnnotMenuHandle::ZolExtAnnotMenuHandle(ZolCommand* father, const ZolString& name,
                                             ZolDlgContextualMenu* menu, ZolPathElement* path,
                                             const ZolBaseUnknown_var& annotation,
                                             const ZolIDrwLeader_var& leader, int point,
                                             unsigned char isLocalUndo)
    : ZolCommand(father, name),
      _path(path),
      _annotation(annotation),
      _leader(leader),
      _point(point),
      _isLocalUndo(isLocalUndo),
      _menu(menu)
{
  ZOL_ENSURE_TRUE(point >= 0);
  ZOL_ENSURE_HANDLER(leader);
  // Read once, so ComputeNewPoint starts from the position the point had when the menu was opened.
  _clickedPoint = leader->GetPoint(point);
  ZolQesToolbox::EmptyContextualMenu(menu);
}

// ---- the menu

void ZolExtAnnotMenuHandle::Build()
{
  ZOL_ENSURE_PTR(_menu);
  ZOL_ENSURE_HANDLER(_leader);
  const ZolBaseUnknown_var annotation = FindAnnotation();
  // Point 0 gets no additions or removals, but may still get symbols, links and the anchor
  // submenu.
  if (_point >= 1) {
    // Adding an end starts at point 2 and needs the editor's consent. The answer is passed on
    // because it also selects the title of the item that removes the leader.
    const bool canAddEnd = _point >= 2 && AllowAddExtremity(annotation, _leader);
    AddAdditions(canAddEnd);
    AddRemovals(annotation, canAddEnd);
  }
  AddExtremityItems(annotation);
  AddModes(annotation);
  // Has to stay last: the flag tells whether the groups above have put anything into the menu.
  AddOtherItems(_menu, _menu->GetChildCount() > 0);
}

void ZolExtAnnotMenuHandle::AddAdditions(bool canAddEnd)
{
  typedef ZolExtAnnotMenuHandle Menu;
  AddItem(_menu, "AddPoint", "I_QelLeaderBreakpointAdd", &Menu::Action_AddPoint);
  if (canAddEnd) AddItem(_menu, "MultiLeaderEnd", "I_QelLeaderExtremityAdd", &Menu::Action_MultiLeaderEnd);
  AddItem(_menu, "AddInterruption", "I_QelLeaderInterruptionAdd", &Menu::Action_AddInterruption);
}

void ZolExtAnnotMenuHandle::AddRemovals(const ZolBaseUnknown_var& annotation, bool canAddEnd)
{
  typedef ZolExtAnnotMenuHandle Menu;
  const bool hasPoint = _point > 1 && AllowRemovePoint(annotation, _leader);
  const bool hasLeader = AllowRemoveLeader(annotation, _leader);
  const bool hasInterruption = _leader->GetNumberOfInterruptions() > 0;
  // One separator serves the whole group and is added only if at least one removal follows.
  if (hasPoint || hasLeader || hasInterruption) AddSeparator("RemoveSeparator");
  if (hasPoint) AddItem(_menu, "RemovePoint", "I_QelLeaderBreakpointRemove", &Menu::Action_RemovePoint);
  // AddItem first sets the title found under the item's name. It is then replaced, since the
  // wording differs where the leader could also receive another end.
  if (hasLeader)
    AddItem(_menu, "RemoveLeader", "I_QelLeaderExtremityRemove", &Menu::Action_RemoveLeader)
        ->SetTitle(
            ZolMsgCatalog::BuildMessage(Catalog, canAddEnd ? "RemoveLeaderMultiLead" : "RemoveLeader"));
  if (hasInterruption)
    AddItem(_menu, "RemoveInterruption", "I_QelLeaderInterruptionRemove", &Menu::Action_RemoveInterruption);
}

void ZolExtAnnotMenuHandle::AddExtremityItems(const ZolBaseUnknown_var& annotation)
{
  typedef ZolExtAnnotMenuHandle Menu;
  ZolRawCollint symbols;
  const bool hasSymbols = AllowSymbolShape(annotation, _leader, _point, symbols) && symbols.Size() > 1;
  unsigned char add = 0, replace = 0, remove = 0, switches = 0, isOrientation = 0;
  // Either add is set alone or remove is set, with or without replace and switches. This is why
  // the single item and the submenu below exclude each other.
  AllowExtremityLink(annotation, _leader, _point, add, replace, remove, switches, isOrientation);
  const bool isLinked = replace || remove || switches;

  if (hasSymbols || add || isLinked) AddSeparator("ExtremitySeparator");
  if (hasSymbols) AddSymbolMenu(symbols);
  if (add) {
    AddItem(_menu, "AddExtremityLink", "", &Menu::Action_AddExtremityLink);
  } else if (isLinked) {
    auto* const links = new ZolDlgSubMenu(_menu, "AssocMenu");
    links->SetTitle(ZolMsgCatalog::BuildMessage(Catalog, "AssocMenu"));
    if (replace) AddItem(links, "ReplaceExtremityLink", "", &Menu::Action_ReplaceExtremityLink);
    if (remove) AddItem(links, "RemoveExtremityLink", "", &Menu::Action_RemoveExtremityLink);
    // Created directly because AddSeparator only serves _menu. It is needed only if there are
    // items on both sides of it.
    if (switches && (replace || remove)) new ZolDlgSeparatorItem(links, "AssocSeparator");
    if (switches)
      AddCheckItem(links, "SwitchAssocPosOrient", isOrientation, &Menu::Action_SwitchAssocPosOrient);
  }
}

void ZolExtAnnotMenuHandle::AddSymbolMenu(const ZolRawCollint& symbols)
{
  // Links a symbol code to its item name and title key. The order of the table has no effect on
  // the menu, which follows the order of the codes given by the editor.
  static constexpr struct {
    int code;
    const char *name, *title;
  } Shapes[] = {
      {0, "LeaderNone", "Symbol_NoSymbol"},
      {14, "LeaderOpenArrow", "Symbol_OpenArrow"},
      {15, "LeaderUnfilledArrow", "Symbol_TransparentArrow"},
      {16, "LeaderBlankedArrow", "Symbol_OutlinedArrow"},
      {17, "LeaderFilledArrow", "Symbol_FilledArrow"},
      {32, "LeaderDoubleFilledArrow", "Symbol_DoubleFilledArrow"},
      {18, "LeaderUnfilledCircle", "Symbol_TransparentCircle"},
      {19, "LeaderBlankedCircle", "Symbol_OutlinedCircle"},
      {20, "LeaderFilledCircle", "Symbol_FilledCircle"},
      {21, "LeaderCrossedCircle", "Symbol_CrossedCircle"},
      {22, "LeaderBlankedSquare", "Symbol_OutlinedSquare"},
      {23, "LeaderFilledSquare", "Symbol_FilledSquare"},
      {24, "LeaderBlankedTriangle", "Symbol_OutlinedTriangle"},
      {25, "LeaderFilledTriangle", "Symbol_FilledTriangle"},
      {30, "LeaderDoubleArrow", "Symbol_DoubleOpenArrow"},
      {31, "LeaderWave", "Symbol_Wave"},
      {1, "LeaderCross", "Symbol_Cross"},
      {2, "LeaderPlus", "Symbol_Plus"},
  };
  static constexpr char SymbolCatalog[] = "ZolQeuSymbol";

  auto* const menu = new ZolDlgSubMenu(_menu, "EditLeaderSymbolShape");
  menu->SetTitle(ZolMsgCatalog::BuildMessage(SymbolCatalog, "SymbolShape"));
  for (const int code : symbols) {
    const auto* const shape = std::find_if(std::begin(Shapes), std::end(Shapes),
                                           [code](const auto& known) { return known.code == code; });
    // A code missing from the table has no name or title to show, so it is left out of the menu
    // without an error.
    if (shape == std::end(Shapes)) continue;
    // Code 17 gives the item LeaderFilledArrow with the icon I_LeaderFilledArrow, while code 0 has
    // no icon. The code itself travels in the data pointer, from which SetLeaderEndCond casts it
    // back.
    ZolAddPushItem(menu, shape->name, ZolMsgCatalog::BuildMessage(SymbolCatalog, shape->title),
                   code ? ZolString("I_") + shape->name : ZolString(), this,
                   &ZolExtAnnotMenuHandle::SetLeaderEndCond, reinterpret_cast<void*>(std::intptr_t(code)));
  }
}

void ZolExtAnnotMenuHandle::AddModes(const ZolBaseUnknown_var& annotation)
{
  if (_point >= 1 && AllowMoveMode(annotation, _leader)) {
    unsigned char moves = 0;
    _leader->GetMoveType(moves);
    AddSeparator("MoveModeSeparator");
    AddCheckItem(_menu, "MoveMode", moves, &ZolExtAnnotMenuHandle::Action_MoveMode);
  }
  if (!AllowApplicationZone(annotation, _leader)) return;
  const ZolISpecObject_var feature = _leader;
  // A leader whose father is itself a leader gets no anchor symbol submenu, even if the editor
  // lists several symbols for it.
  if (feature && ZolIDrwLeader_var(ZolTake(feature->GetFather()))) return;
  AddSeparator("MoveModeSeparator");
  new ZolQelAnchorSymbolSubMenu(_menu, _leader, annotation, _isLocalUndo);
}

void ZolExtAnnotMenuHandle::AddSeparator(const char* name)
{
  // Without this test a menu whose earlier groups are all missing would start with a separator.
  if (_menu->GetChildCount()) new ZolDlgSeparatorItem(_menu, name);
}

// The name serves both as the item's name and as its title key in the catalog, so renaming an item
// needs a matching catalog entry. The item is returned so that the caller can change its title.
ZolDlgPushItem* ZolExtAnnotMenuHandle::AddItem(ZolDialog* menu, const char* name, const char* icon,
                                               ItemAction action)
{
  return ZolAddPushItem(menu, name, ZolMsgCatalog::BuildMessage(Catalog, name), icon, this, action);
}

void ZolExtAnnotMenuHandle::AddCheckItem(ZolDialog* menu, const char* name, bool isChecked, ItemAction action)
{
  ZolAddCheckItem(menu, name, ZolMsgCatalog::BuildMessage(Catalog, name), isChecked, this, action);
}

// ---- what the model allows

ZolBaseUnknown_var ZolExtAnnotMenuHandle::FindAnnotation() const
{
  return ZolDrwAnnotationServices::GetCarrier(GetElement());
}

// Null, with a failed check, for an annotation without an editor. The methods below that use it
// test for this and then answer that nothing is allowed.
static ZolIDrwAnnotationEditor_var GetEditorOf(const ZolBaseUnknown_var& annotation)
{
  const ZolIDrwAnnotationEditor_var editor = annotation;
  ZOL_CHECK_HANDLER(editor);
  return editor;
}

unsigned char ZolExtAnnotMenuHandle::AllowAddExtremity(const ZolBaseUnknown_var& annotation,
                                                       const ZolIDrwLeader_var& leader)
{
  const ZolIDrwAnnotationEditor_var editor = GetEditorOf(annotation);
  return editor && editor->IsAddLeaderAllowed(leader, _point);
}

unsigned char ZolExtAnnotMenuHandle::AllowRemoveLeader(const ZolBaseUnknown_var& annotation,
                                                       const ZolIDrwLeader_var& leader)
{
  const ZolIDrwAnnotationEditor_var editor = GetEditorOf(annotation);
  return editor && editor->IsRemoveLeaderAllowed(leader);
}

unsigned char ZolExtAnnotMenuHandle::AllowApplicationZone(const ZolBaseUnknown_var& annotation,
                                                          const ZolIDrwLeader_var& leader)
{
  const ZolIDrwAnnotationEditor_var editor = GetEditorOf(annotation);
  ZolRawCollint symbols;
  // A choice needs at least two symbols; with a single one there would be nothing to select.
  return editor && SUCCEEDED(editor->GetAllowedAnchorSymbols(leader, symbols)) && symbols.Size() > 1;
}

unsigned char ZolExtAnnotMenuHandle::AllowSymbolShape(const ZolBaseUnknown_var& annotation,
                                                      const ZolIDrwLeader_var& leader, int,
                                                      ZolRawCollint& symbols)
{
  const ZolIDrwAnnotationEditor_var editor = GetEditorOf(annotation);
  return editor && SUCCEEDED(editor->GetAllowedSymbols(leader, symbols)) && symbols.Size() > 1;
}

void ZolExtAnnotMenuHandle::AllowExtremityLink(const ZolBaseUnknown_var&, const ZolIDrwLeader_var& leader,
                                               int, unsigned char& add, unsigned char& replace,
                                               unsigned char& remove, unsigned char& switches,
                                               unsigned char& isOrientation)
{
  ZolIDrwAssociativePosition_var position;
  ZolIDrwAssociativeOrientation_var orientation;
  leader->GetAssociativePosition(position);
  leader->GetAssociativeOrientation(orientation);
  ZolBaseUnknown_var first, second;
  // Without a position both references stay null, so a link by orientation alone can be replaced
  // and switched.
  if (position) position->GetReferences(first, second);

  // No link gives add only. A position with two references gives remove only, as replace and
  // switches need a free reference. A position with one reference gives remove, replace and
  // switches, and so does an orientation alone, which also sets isOrientation.
  add = !position && !orientation;
  remove = !add;
  replace = switches = remove && !(first && second);
  isOrientation = orientation && !position;
}

// ---- points

bool ZolExtAnnotMenuHandle::IsLastPointOfArrow() const
{
  const ZolIDftArrow_var arrow = _leader;
  // Points count from 1 here, so the last index equals the number of points. A leader that is no
  // arrow answers false at its last point too.
  return arrow && _point == arrow->GetNumberOfPoints();
}

ZolMathPoint2D ZolExtAnnotMenuHandle::ComputeNewPoint() const
{
  if (!_leader) return {};
  // The new point lies halfway to a neighbour: the next point or, behind the last one, point 0.
  // With three points, point 2 looks to point 3 and point 3 to point 0, but the last point of an
  // arrow looks back to point 2. From (10, 0) to (20, 4) the result is (15, 2).
  const int behind = _point < _leader->GetNumberOfPoints() ? _point + 1 : 0;
  return _clickedPoint +
         (_leader->GetPoint(IsLastPointOfArrow() ? _point - 1 : behind) - _clickedPoint) * 0.5;
}

// ---- changes

void ZolExtAnnotMenuHandle::RegisterUndo(const ZolString& key) const
{
  ZolCreateUndo(_isLocalUndo, Catalog, key);
}

HRESULT ZolExtAnnotMenuHandle::ChangeLeaderSymbol::Apply(const ZolIDrwLeader_var& leader) const
{
  // A null leader is reported as an error, which the walkers below treat as not applied before
  // they go on to the next leader.
  ZOL_CHECK_HANDLER(leader, return E_INVALIDARG);
  leader->SetSymbol(_symbol);
  return S_OK;
}

HRESULT ZolExtAnnotMenuHandle::ChangeMoveType::Apply(const ZolIDrwLeader_var& leader) const
{
  ZOL_CHECK_HANDLER(leader, return E_INVALIDARG);
  leader->SetMoveType(_type);
  return S_OK;
}

static std::vector<ZolIDrwEltWithLeader_var> FindCarriers(const std::vector<ZolVar<ZolPathElement>>& paths)
{
  std::vector<ZolIDrwEltWithLeader_var> elements;
  for (const ZolVar<ZolPathElement>& path : paths)
    if (const ZolIDrwEltWithLeader_var element = path->GetLeafElement()) elements.push_back(element);
  return elements;
}

std::vector<ZolIDrwEltWithLeader_var> ZolExtAnnotMenuHandle::GetSelected() const
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  if (!editor) return {};
  // Being able to carry leaders is not enough here: the element must be a leader or have at least
  // one, otherwise there is nothing to change on it.
  const auto hasLeader = [](const ZolPathElement& path) {
    const ZolIDrwEltWithLeader_var element = path.GetLeafElement();
    return element && (ZolIDrwLeader_var(element) || element->GetNumberOfLeaders());
  };
  return FindCarriers(ZolGetChangeablePaths(*editor->GetCSO(), hasLeader));
}

unsigned char ZolExtAnnotMenuHandle::IsNeeddedToDispatchOnCSO() const
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  // Counts the whole selection, including elements that have no leader yet or cannot be changed.
  // GetSelected filters those out and may therefore return fewer than two.
  return editor && FindCarriers(editor->GetCSO()->GetPaths()).size() >= 2;
}

// Visits the leaders below an element, each before the leaders it carries, but not the element
// itself. S_OK means that at least one was changed and S_FALSE that none was; a failure on one
// leader does not stop the walk.
HRESULT ZolExtAnnotMenuHandle::ApplyOnAllChildLeaders(const LeaderVisitor& visitor,
                                                      const ZolIDrwEltWithLeader_var& element) const
{
  ZOL_CHECK_HANDLER(element, return E_INVALIDARG);
  HRESULT result = S_FALSE;
  // Leaders are numbered from 1, so an element with three is asked for 3, 2 and 1, and one with
  // none goes straight to S_FALSE.
  for (int i = element->GetNumberOfLeaders(); i >= 1; --i) {
    const ZolIDrwLeader_var leader = element->GetLeader(i);
    if (visitor.Apply(leader) == S_OK) result = S_OK;
    const ZolIDrwEltWithLeader_var carrier = leader;
    if (carrier && ApplyOnAllChildLeaders(visitor, carrier) == S_OK) result = S_OK;
  }
  return result;
}

// Changes the leaders below the element first, then the element itself if it is a leader. An arrow
// is left out of that second step because its symbol belongs to one of two ends, which a visitor
// does not know; SetArrowSymbol handles it.
bool ZolExtAnnotMenuHandle::ApplyOnSelected(const LeaderVisitor& visitor,
                                            const ZolIDrwEltWithLeader_var& element) const
{
  const bool isApplied = ApplyOnAllChildLeaders(visitor, element) == S_OK;
  const ZolIDrwLeader_var leader = element;
  return leader && !ZolIDftArrow_var(leader) ? visitor.Apply(leader) == S_OK : isApplied;
}

/** False for what is no arrow. */
static bool SetArrowSymbol(const ZolIDftArrow_var& arrow, int symbol, bool atStart)
{
  // An arrow that refuses the symbol also gives false, so a single clicked leader then falls back
  // to its plain SetSymbol.
  return arrow && SUCCEEDED(arrow->SetSymbol(symbol, atStart));
}

void ZolExtAnnotMenuHandle::SetLeaderEndCond(ZolCommand*, ZolNotification*, void* data)
{
  ZOL_ENSURE_HANDLER(_leader);
  const int symbol = static_cast<int>(reinterpret_cast<std::intptr_t>(data));
  // Taken from the clicked leader and used for each selected arrow. Only a click on the last point
  // of an arrow means the far end; for another point, or a leader that is no arrow, the start is
  // changed.
  const bool atStart = !IsLastPointOfArrow();
  if (IsNeeddedToDispatchOnCSO()) {
    for (const ZolIDrwEltWithLeader_var& element : GetSelected()) {
      const bool isApplied = ApplyOnSelected(ChangeLeaderSymbol(symbol), element);
      // The symbol is set on the arrow whether or not its leaders were changed, since this call
      // comes first in the condition. Only an element on which neither step worked is skipped and
      // not redrawn.
      if (!SetArrowSymbol(element, symbol, atStart) && !isApplied) continue;
      ZOL_ENSURE_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(element)));
    }
  } else {
    if (!SetArrowSymbol(_leader, symbol, atStart)) _leader->SetSymbol(symbol);
    ZOL_ENSURE_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(GetElement())));
  }
  // Registered once after the loop, not per element, so a change to several elements makes a
  // single undo entry.
  ZolCreateUndo(false, Catalog, "EditLeaderSymbolShape.UndoTitle");
}
