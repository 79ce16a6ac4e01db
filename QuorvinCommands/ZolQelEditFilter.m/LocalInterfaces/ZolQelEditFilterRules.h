#pragma once
// What the filter editor computes without its panels.

#include "ZolQelEditFilterVisualization.h"
#include "ZolString.h"

/** Sets `common` to what the buttons of these rows have in common. Elements that are selected beyond the rows are not listed
 * yet and count as the filter shows them. Without rows `common` keeps its colour, switched off. */
void ZolQelGetCommonVisualization(const std::vector<ZolQelEditFilterVisualization>& rows,
                                  int selectedElementCount, int filterMode,
                                  ZolQelEditFilterVisualization& common);

/** What a button of the bar does. It is named after the state that it showed; those of the colour after the new one. */
void ZolQelSwitchProperty(ZolQelEditFilterVisualization& visualization, const ZolString& action);

/** What an element that looks like `own` is given when the user uses the bar (`isAction`) or picks it. The last action is a
 * name that the command's Execute knows. */
ZolQelEditFilterVisualization ZolQelGetEditedVisualization(const ZolQelEditFilterVisualization& edited,
                                                           const ZolQelEditFilterVisualization& own,
                                                           const ZolString& lastAction, bool isAction,
                                                           int filterMode);

typedef int (*ZolQelRowComparison)(const ZolBaseUnknown_var*, const ZolBaseUnknown_var*);
/** For ZolList::Sort, by a criterion of the sort notification; null for an unknown one. */
ZolQelRowComparison ZolQelFindRowComparison(const ZolString& criterion, bool isDirect);
