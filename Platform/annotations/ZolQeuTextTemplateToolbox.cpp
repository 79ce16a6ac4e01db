/*
 * Tries the object as a text, then as a table, then as a set of annotations, and asks the first of
 * these it turns out to be; the members of a set go through the same function again, so sets
 * within sets are searched too.
 */
#include "ZolQeuTextTemplateToolbox.h"

#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"

unsigned char ZolQeuTextTemplateToolbox::HasLinkTemplate(ZolBaseUnknown* object)
{
  if (const ZolIDrwTextTemplate_var text = object) return text->HasLinkTemplates();
  if (const ZolIDrwTable_var table = object) {
    int rows = 0, columns = 0;
    table->GetNumberOfRows(rows);
    table->GetNumberOfColumns(columns);
    for (int row = 1; row <= rows; ++row)
      for (int column = 1; column <= columns; ++column) {
        ZolBaseUnknown_var content;
        table->GetCellObject(row, column, content);
        const ZolIDrwTextTemplate_var text = content;
        if (text && text->HasLinkTemplates()) return 1;
      }
    return 0;
  }
  // An object of none of the three kinds leaves this list empty, and any_of over nothing gives 0.
  ZolListValZolBaseUnknown_var components;
  if (const ZolIAnnAnnotationSet_var label = object) label->GetAnnotations(components);
  return std::any_of(components.begin(), components.end(),
                     [](const ZolBaseUnknown_var& component) { return HasLinkTemplate(component); });
}
