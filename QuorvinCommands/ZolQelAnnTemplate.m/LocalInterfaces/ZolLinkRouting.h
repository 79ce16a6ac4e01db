#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDrwTextTemplate);

/** The texts with link templates in an instance: a text, the cells of a table, the members of a label. */
std::vector<ZolIDrwTextTemplate_var> ZolFindLinkedTexts(const ZolBaseUnknown_var& instance);
/** The least of its texts: see ZolQelTextTemplateToolbox::IsAllLinksResolved. */
int ZolGetLinkStatus(const ZolBaseUnknown_var& instance);

/** Gives link templates their targets, and collects what the user is told once about all of them. */
class ZolLinkRouting {
public:
  /** The target is a path or a descriptor. False when the text got no links. */
  bool Run(const ZolIDrwTextTemplate_var& text, ZolBaseUnknown* target);
  /** A text got its links otherwise. */
  void Note(HRESULT result);
  HRESULT ShowWarnings(bool hasEmptyText) const;

private:
  ZolListValZolUnicodeString _notLoaded;  // types
  bool _isNotAssociative = false;
};
