/*
 * Passes text, line and pattern properties between the user of a toolbar, existing annotations and
 * the commands that create new ones. A choice goes to what is being edited if that can take it,
 * and is otherwise kept for new annotations, to which commands bring it with the Apply methods.
 * Update refreshes the shown text values from the edited element, else from the focus text of a
 * table, else from the current style overlaid with the kept choices. The work mode separates the
 * first two: an element counts only in edition mode, a table only outside it.
 */
#include "ZolPropertiesToolbar.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolJournal.h"
#include "ZolStandardObject.h"
#include "ZolStateCommand.h"
#include "ZolTableObject.h"

ZOL_REGISTER(ZolToolbarText, Implementation, ZolDrwExtITextProperties, "ZolNull");
ZOL_BOA(ZolIDrwTextProperties, ZolToolbarText);
ZOL_REGISTER(ZolPropertiesToolbar, DataExtension, ZolIDrwPropTBManager, "ZolFrmEditor");
ZOL_BOA(ZolIDrwPropTBManager, ZolPropertiesToolbar);

// ---- text properties

void ZolToolbarText::Show(ZolIDrwTextProperties& element)
{
// Only _shown is filled, never _chosen, so looking at an element does not change what new
// annotations get.
#define ZOL_CHARACTER(Type, Name, First)  element.Get##Name(_shown.characters.Name);
#define ZOL_ANNOTATION(Type, Name, First) element.Get##Name(_shown.Name);
  ZOL_CHARACTER_PROPERTIES(ZOL_CHARACTER)
  ZOL_ANNOTATION_PROPERTIES(ZOL_ANNOTATION)
#undef ZOL_ANNOTATION
#undef ZOL_CHARACTER
}

void ZolToolbarText::ShowNew(const ZolTextLook& style)
{
  // Starting from the complete style removes what an element shown earlier has left behind.
  _shown = style;
#define ZOL_CHARACTER(Type, Name, First) \
  if (_chosen.Name) _shown.characters.Name = *_chosen.Name;
#define ZOL_ANNOTATION(Type, Name, First) \
  if (_chosen.Name) _shown.Name = *_chosen.Name;
  ZOL_CHARACTER_PROPERTIES(ZOL_CHARACTER)
  ZOL_ANNOTATION_PROPERTIES(ZOL_ANNOTATION)
#undef ZOL_ANNOTATION
#undef ZOL_CHARACTER
}

void ZolToolbarText::ApplyTo(ZolIDrwTextProperties& element) const
{
// Properties without a choice are skipped rather than written from _shown, so the element keeps
// its own values for them.
#define ZOL_APPLY(Type, Name, First) \
  if (_chosen.Name) element.Set##Name(*_chosen.Name);
  ZOL_CHARACTER_PROPERTIES(ZOL_APPLY)
  ZOL_ANNOTATION_PROPERTIES(ZOL_APPLY)
#undef ZOL_APPLY
}

// ---- what commands tell the toolbar

ZolPropertiesToolbar* ZolPropertiesToolbar::Find()
{
  const ZolIDrwPropTBManager_var toolbar = ZolFrmEditor::GetCurrentEditor();
  return dynamic_cast<ZolPropertiesToolbar*>(toolbar.GetObject());
}

HRESULT ZolPropertiesToolbar::SetStyleTypes(const ZolListValZolUnicodeString& types,
                                            const ZolUnicodeString& current, unsigned char refresh)
{
  _types = types;
  // The list counts from 1. Its first type stands in for an empty current one; if the list is
  // empty as well, the type stays empty.
  _type = !current.IsEmpty() || !types.Size() ? current : types[1];
  return refresh ? Update(0) : S_OK;
}

HRESULT ZolPropertiesToolbar::SetStyleType(const ZolUnicodeString& type, const ZolUnicodeString&,
                                           unsigned char refresh)
{
  ZolListValZolUnicodeString types;
  if (!type.IsEmpty()) types.Append(type);
  return SetStyleTypes(types, type, refresh);
}

HRESULT ZolPropertiesToolbar::SetWorkMode(ZolDrwTbWorkMode mode)
{
  _mode = mode;
  if (mode == ZolDrwTbCreation) _element = nullptr;  // else the next command would begin with it
  return Update(0);
}

HRESULT ZolPropertiesToolbar::SetCurrentElement(ZolBaseUnknown* element, unsigned char)
{
  _element = element;
  return Update(0);
}

HRESULT ZolPropertiesToolbar::RemoveElement(ZolBaseUnknown* element, unsigned char)
{
  // The removal of any other element leaves the current one in place.
  if (_element.Get() == element) _element = nullptr;
  return Update(0);
}

ZolBaseUnknown_var ZolPropertiesToolbar::GetEditedElement() const
{
  // SetCurrentElement stores an element in whatever mode, so the mode is tested at each use. The
  // reference is weak and does not keep the element alive.
  const ZolBaseUnknown_var element = _mode == ZolDrwTbEdition ? _element.Get() : nullptr;
  return element && !element->IsNull() ? element : nullptr;
}

ZolTableObject* ZolPropertiesToolbar::GetEditedTable() const
{
  if (_mode == ZolDrwTbEdition) return nullptr;
  const ZolPathElement drawing = static_cast<const ZolFrmEditor*>(GetImpl())->GetRootPath();
  return ZolTableObject::FindEdited(drawing.GetLeafElement());
}

std::vector<ZolIDrwTextProperties_var> ZolPropertiesToolbar::GetEditedTexts() const
{
  // An edited element without text properties gives an empty result, as GetEditedTable returns
  // null in edition mode. Choose then keeps the choice for new annotations.
  if (const ZolIDrwTextProperties_var edited = GetEditedElement()) return {edited};
  ZolTableObject* const table = GetEditedTable();
  if (!table) return {};
  const auto cells = table->GetSelectedTexts();
  return {cells.begin(), cells.end()};
}

/** It is asked at each change of a table, however many of its cells are selected. */
ZolIDrwTextProperties_var ZolPropertiesToolbar::GetShownText() const
{
  if (const ZolIDrwTextProperties_var edited = GetEditedElement()) return edited;
  ZolTableObject* const table = GetEditedTable();
  return table ? table->GetFocusText() : nullptr;
}

HRESULT ZolPropertiesToolbar::Update(int)
{
  // The style may be null; a default ZolTextLook then takes its place.
  ZolStyleObject* const style = ZolStandardObject::Get()->GetCurrentStyle(_type);
  if (const ZolIDrwTextProperties_var shown = GetShownText())
    _text->Show(*shown);
  else
    _text->ShowNew(style ? *style->GetLook() : ZolTextLook());
  return S_OK;
}

// ---- what commands take from it

HRESULT ZolPropertiesToolbar::GetCurrentStyle(ZolUnicodeString& standard, ZolUnicodeString& style)
{
  ZolStyleObject* const current = ZolStandardObject::Get()->GetCurrentStyle(_type);
  if (!current) return E_FAIL;
  ZolStandardObject::Get()->GetName(standard);
  return current->GetName(style);
}

/** What was not chosen stays. */
static HRESULT Apply(const ZolVisPropertiesValues& chosen, const ZolIVisProperties_var& properties)
{
  // The present values are read first and the chosen ones laid over them, since the whole set is
  // written back.
  ZolVisPropertiesValues values;
  if (!properties || FAILED(properties->GetPropertiesAtt(values, ZolVisAll, ZolVisLines))) return E_FAIL;
  values.Take(chosen, ZolVisAll, ZolVisLines);
  return properties->SetPropertiesAtt(values, ZolVisAll, ZolVisLines);
}

HRESULT ZolPropertiesToolbar::ApplyGraphicProperties(ZolBaseUnknown* element, int, int, unsigned char)
{
  ZOL_CHECK_TRUE(element && !element->IsNull(), return E_INVALIDARG);
  // S_FALSE is a success code that FAILED does not catch, so a caller has to compare with S_OK to
  // learn whether anything was applied.
  return _isActive ? Apply(_graphics, element) : S_FALSE;
}

HRESULT ZolPropertiesToolbar::ApplyTextProperties(ZolBaseUnknown* element, int, int)
{
  ZOL_CHECK_TRUE(element && !element->IsNull(), return E_INVALIDARG);
  if (!_isActive) return S_FALSE;
  const ZolIDrwTextProperties_var properties = element;
  if (!properties) return E_FAIL;
  _text->ApplyTo(*properties);
  ZolDfsVisuEventsToolbox::DispatchModify(element);
  return S_OK;
}

HRESULT ZolPropertiesToolbar::GetTextProperties(ZolIDrwTextProperties_var& properties)
{
  // An inactive toolbar hands out null and still returns S_OK, so the pointer has to be tested.
  properties = _isActive ? _text.GetObject() : nullptr;
  return S_OK;
}

HRESULT ZolPropertiesToolbar::GetGraphicProperties(int type, ZolVisPropertiesValues& values)
{
  values.Take(_graphics, type, ZolVisLines);
  return S_OK;
}

HRESULT ZolPropertiesToolbar::GetPatternType(int& type)
{
  // Without a chosen pattern the caller's value stays untouched.
  if (_pattern) type = _pattern->kind;
  return S_OK;
}

HRESULT ZolPropertiesToolbar::SetPattern(ZolIDrwPattern* pattern, int)
{
  ZOL_CHECK_PTR(pattern, return E_INVALIDARG);
  DrwPatternDescription present;
  if (FAILED(pattern->GetDescription(present))) return E_FAIL;
  // The choice is applied only to a pattern of the same kind; one of another kind keeps its
  // description, and the result is S_OK all the same.
  return _pattern && _pattern->kind == present.kind ? pattern->SetDescription(*_pattern) : S_OK;
}

// ---- the user

/** An undo takes back this choice alone, also while the command that edits the element goes on. */
static void MakeStep()
{
  auto* const command = dynamic_cast<ZolStateCommand*>(ZolEngine::GetActiveCommand());
  // Without open changes in the journal no step is added, so a choice that changed nothing leaves
  // no empty undo.
  if (command && ZolJournal::HasOpenChanges()) command->AddLocalUndo(nullptr, "");
}

void ZolPropertiesToolbar::Choose(const std::function<void(ZolIDrwTextProperties&)>& choose)
{
  const auto edited = GetEditedTexts();
  // The setters of _text record the choice for new annotations. Nothing in the drawing has
  // changed, so refresh and undo step are left out.
  if (edited.empty()) return choose(*_text);
  for (const ZolIDrwTextProperties_var& text : edited) choose(*text);
  // A table is refreshed once for all its cells.
  if (ZolTableObject* const table = GetEditedTable())
    table->Refresh(0);
  else
    edited.front()->Refresh(0);
  // The shown values are read back from the edited texts, as their setters, unlike those of _text,
  // leave _shown alone.
  Update(0);
  MakeStep();
}

void ZolPropertiesToolbar::Choose(const ZolVisPropertiesValues& values)
{
  const ZolBaseUnknown_var edited = GetEditedElement();
  // Selected table cells are not considered here: without an edited element that has graphic
  // properties, the values are kept for new annotations.
  if (const ZolIVisProperties_var properties = edited) {
    Apply(values, properties);
    ZolDfsVisuEventsToolbox::DispatchModify(edited);
    MakeStep();
  } else {
    _graphics.Take(values, ZolVisAll, ZolVisLines);
  }
}
