/*
 * Finds the texts with link templates in an instance, rates them and resolves their links. Run and
 * Note gather the types not loaded and the lack of associativity over several texts, and
 * ShowWarnings tells them once at the end.
 */
#include "ZolLinkRouting.h"

#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolTableCells.h"

typedef ZolQelTextTemplateToolbox Toolbox;

// Calls itself for each cell and label member, so a table inside a label is searched too.
std::vector<ZolIDrwTextTemplate_var> ZolFindLinkedTexts(const ZolBaseUnknown_var& instance)
{
  std::vector<ZolIDrwTextTemplate_var> texts;
  const auto add = [&](const ZolBaseUnknown_var& part) {
    const std::vector<ZolIDrwTextTemplate_var> found = ZolFindLinkedTexts(part);
    texts.insert(texts.end(), found.begin(), found.end());
  };
  if (instance->IsNull()) return texts;
  if (const ZolIDrwTextTemplate_var text = instance) {
    if (text->HasLinkTemplates()) texts.push_back(text);
  } else if (const ZolIDrwTable_var table = instance) {
    for (const ZolCellBlock& cell : ZolGetCells(table)) add(cell.text);
  } else if (const ZolIAnnAnnotationSet_var label = instance) {
    ZolListValZolBaseUnknown_var members;
    label->GetAnnotations(members);
    for (const ZolBaseUnknown_var& member : members) add(member);
  }
  return texts;
}

int ZolGetLinkStatus(const ZolBaseUnknown_var& instance)
{
  // Starts at the best value, so an instance without linked texts counts as resolved. Texts with
  // 2, 0 and 1 give 0.
  int status = 2;
  for (const ZolIDrwTextTemplate_var& text : ZolFindLinkedTexts(instance))
    status = std::min(status, Toolbox::IsAllLinksResolved(text));
  return status;
}

bool ZolLinkRouting::Run(const ZolIDrwTextTemplate_var& text, ZolBaseUnknown* target)
{
  ZolListValZolUnicodeString names;
  const HRESULT result = Toolbox::ResolveTextLinkTemplates(text, target, names);
  // Kept also when the call failed or gave S_FALSE.
  _notLoaded.Append(names);
  Note(result);
  return SUCCEEDED(result) && result != S_FALSE;
}

void ZolLinkRouting::Note(HRESULT result)
{
  // A success code, as its top bit is clear: Run returns true for it.
  constexpr HRESULT NotAssociative = 0x40202;
  ZOL_CHECK_TRUE(SUCCEEDED(result));
  if (result == NotAssociative) _isNotAssociative = true;
}

HRESULT ZolLinkRouting::ShowWarnings(bool hasEmptyText) const
{
  return Toolbox::DisplayWarningMessages(_notLoaded, _isNotAssociative, hasEmptyText);
}
