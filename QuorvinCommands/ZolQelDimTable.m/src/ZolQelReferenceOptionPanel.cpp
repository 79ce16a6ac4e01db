/*
 * Edits the label at which the numbering starts, kept as text and converted to and from an index
 * according to the label type. SetLabelType has to run before SetStartingIndex, since the type
 * decides how the index is spelled.
 */
#include "ZolQelReferenceOptionPanel.h"

#include "ZolDrwLabelIndexToolbox.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"

typedef ZolQelReferenceOptionPanel Panel;

ZOL_REGISTER(ZolQelReferenceOptionPanel, Implementation, ZolVidCtl, "ZolNull");
ZOL_NUV_BUILDER(ZolQelReferenceOptionPanel, "ZolVidCtl")
{
  ZOL_NUV_READ_ONLY(Panel, IncorrectStartingRefTextFlag, "bool");
  ZOL_NUV_PROPERTY(Panel, StartingReferenceText, "ZolUnicodeString");
}

void ZolQelReferenceOptionPanel::SetLabelType(ZolReferenceType type)
{
  _type = type;
  SetCustomStyle("ZolQelReferenceOptionPanel.nuvstyle", "Default", "");
}

void ZolQelReferenceOptionPanel::SetStartingIndex(int index)
{
  SetStartingReferenceText(ZolDrwLabelIndexToolbox::IndexToLabel(index, _type));
}

int ZolQelReferenceOptionPanel::GetStartingIndex() const
{
  return ZolDrwLabelIndexToolbox::LabelToIndex(_text, _type);
}

// The flag for incorrect text is worked out from the text at each request, so it is announced
// along with it. Setting the same text again announces nothing.
void ZolQelReferenceOptionPanel::SetStartingReferenceText(const ZolUnicodeString& text)
{
  if (text == _text) return;
  _text = text;
  ZolNUVAnnounce(this, "StartingReferenceText");
  ZolNUVAnnounce(this, "IncorrectStartingRefTextFlag");
}

bool ZolQelReferenceOptionPanel::GetIncorrectStartingRefTextFlag() const
{
  return !ZolDrwLabelIndexToolbox::IsValidLabel(_text, _type);
}
