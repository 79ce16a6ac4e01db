// What annotations are linked to.

#include "ZolDrwTextQryLinkDlg.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDftWelding.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwParmLink.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolISpecObject.h"
#include "ZolParmServices.h"
#include "ZolQelTextAttrLinkToolbox.h"
#include "ZolTableCells.h"

ZOL_REGISTER(ZolQelQOLParm, Implementation, ZolBaseUnknown, "0");

namespace {

/** Takes the links of one annotation. */
class LinkCollector {
public:
  // Only the pointer and the reference are kept, so the path and the records must outlive the
  // collector.
  LinkCollector(const ZolPathElement* path, std::vector<ZolVar<ZolQelQOLParm>>& records)
      : _path(path), _records(records)
  {}

  // A null link is dropped here, so callers may pass on what a query left empty.
  void Add(const ZolBaseUnknown_var& link, unsigned char flag = 0)
  {
    if (link) _records.push_back(ZolTake(new ZolQelQOLParm(flag, link, _path)));
  }

  /** Those inside a text. */
  void AddParameterLinks(const ZolBaseUnknown_var& text)
  {
    const ZolIDrwParmLinks_var content = text;
    ZolOmxBaseIterVar links;
    if (!content || FAILED(content->GetLinks(links))) return;
    // Stays 0 for a text that is not a template; otherwise the answer is stored as the flag of
    // each link found in the text.
    unsigned char isInstantiated = 0;
    if (const ZolIDrwTextTemplate_var model = text) model->IsInstantiated(isInstantiated);
    while (const ZolBaseUnknown_var link = links.Next()) Add(link, isInstantiated);
  }

  /** Of an annotation or leader. */
  template <class Follower>
  void AddAssociativeLinks(Follower& follower)
  {
    // Position and orientation are asked for separately, so one follower can add two records, one
    // of them or none.
    ZolIDrwAssociativePosition_var position;
    if (SUCCEEDED(follower.GetAssociativePosition(position))) Add(position);
    ZolIDrwAssociativeOrientation_var orientation;
    if (SUCCEEDED(follower.GetAssociativeOrientation(orientation))) Add(orientation);
  }

private:
  const ZolPathElement* _path;
  std::vector<ZolVar<ZolQelQOLParm>>& _records;
};

/** Of the selected cells, or of all when none is selected. */
void AddCellLinks(const ZolIDrwTable_var& table, LinkCollector& links)
{
  int firstRow = 0, firstColumn = 0, lastRow = 0, lastColumn = 0;
  const ZolIDftTableEditor_var editor = table;
  // A table that offers no editor counts as having no selection, and all its cells are read. The
  // four bounds are used only when there is a selection.
  const bool isSelected = editor && editor->IsCellSelected();
  if (isSelected) editor->GetSelection(firstRow, firstColumn, lastRow, lastColumn);
  for (const ZolCellBlock& cell :
       isSelected ? ZolGetCells(table, firstRow, firstColumn, lastRow, lastColumn) : ZolGetCells(table))
    links.AddParameterLinks(cell.text);
}

}  // namespace

// Despite its name it replaces what records held. The annotation's own links come first, sorted by
// CompareObject; those of the members of a set follow, one sorted block for each member, found by
// calling this method again.
HRESULT ZolDrwTextQryLinkDlg::AppendAnnotationLinks(ZolPathElement* path, Records& records)
{
  records.clear();
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDrwAnnotation_var annotation = path->FindElement(ZolIDrwAnnotation::ClassId());
  ZOL_CHECK_HANDLER(annotation, return E_UNEXPECTED);

  LinkCollector links(path, records);
  if (const ZolIDrwTable_var table = annotation) AddCellLinks(table, links);
  links.AddParameterLinks(annotation);
  links.AddAssociativeLinks(*annotation);
  // Leaders are numbered from 1. Each can have a position and an orientation link of its own,
  // besides those of the annotation.
  if (const ZolIDrwEltWithLeader_var carrier = annotation)
    for (int i = 1; i <= carrier->GetNumberOfLeaders(); ++i)
      if (const ZolIDrwLeader_var leader = carrier->GetLeader(i)) links.AddAssociativeLinks(*leader);
  unsigned char isAssociated = 0;
  if (const ZolIDftWelding_var welding = annotation;
      welding && SUCCEEDED(welding->IsAssociated(isAssociated)) && isAssociated)
    links.Add(welding);
  // Done before the members are added, so that their links are not mixed with those of the label.
  // Being stable, it keeps links with equal aliases in the order of collection: cells, text,
  // position and orientation, leaders, weld.
  std::stable_sort(records.begin(), records.end(),
                   [](const auto& a, const auto& b) { return CompareObject(*a, *b) < 0; });

  ZolListValZolBaseUnknown_var members;
  if (const ZolIAnnAnnotationSet_var label = annotation) label->GetAnnotations(members);
  for (const ZolBaseUnknown_var& member : members) {
    if (!ZolIDrwAnnotation_var(member)) continue;  // its path would lead to the label again
    // A fresh copy for each member: with members A and B the paths end in label/A and label/B, not
    // in label/A/B.
    ZolPathElement memberPath = *path;
    memberPath.AddChildElement(member);
    // The nested call clears the list it is given, so it must not get records itself. A member
    // that fails leaves this list empty and adds nothing.
    Records found;
    AppendAnnotationLinks(&memberPath, found);
    records.insert(records.end(), found.begin(), found.end());
  }
  return S_OK;
}

// Links without a reference go last: if only the first is null the result is 1 - 0 = 1, if only
// the second is null it is 0 - 1 = -1, and two nulls are equal. This keeps the order consistent,
// as the sort requires.
int ZolDrwTextQryLinkDlg::CompareObject(const ZolQelQOLParm& a, const ZolQelQOLParm& b)
{
  const ZolISpecObject_var first = GetReference(a.GetLink()), second = GetReference(b.GetLink());
  if (!first || !second) return !first - !second;
  const auto order =
      ZolQelTextAttrLinkToolbox::GetAlias(first) <=> ZolQelTextAttrLinkToolbox::GetAlias(second);
  return order < 0 ? -1 : order > 0;
}

// Gives the element that a position or orientation follows, or the father of the parameter that a
// text shows. Null for other kinds of link and for a parameter that can't be resolved.
ZolISpecObject_var ZolDrwTextQryLinkDlg::GetReference(const ZolBaseUnknown_var& link)
{
  ZolBaseUnknown_var reference;
  if (const ZolIDrwAssociativePosition_var position = link) {
    position->GetElement(reference);
  } else if (const ZolIDrwAssociativeOrientation_var orientation = link) {
    orientation->GetElement(reference);
  } else if (const ZolIDrwParmLink_var parameterLink = link) {
    ZolBaseUnknown_var parameter;
    int status = 6;
    if (SUCCEEDED(parameterLink->Resolve(parameter, status, 0, 0)) && parameter)
      reference = ZolVrn::GetFather(parameter);
  }
  return reference;
}
