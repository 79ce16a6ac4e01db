#pragma once
#include "ZolAttributeInfos.h"
#include "ZolViewModel.h"

class ZolPathElement;
ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIVrnObject);

/** What texts can show of a picked object and of those related to it: a row for each parameter and attribute. */
class ZolQelAttrListModel : public ZolViewModel {
  ZOL_CLASS(ZolQelAttrListModel);

public:
  /** Lists the object at the end of the path anew. A path that leads nowhere leaves the rows as they are. */
  void PopulateFromPath(ZolPathElement* picked);

  // ---- what the list asks

  ZolUnicodeString GetCellText(const ZolBaseUnknown_var& row, const ZolString& column);
  ZolUnicodeString GetCellIcon(const ZolBaseUnknown_var& row, const ZolString& column);
  int GetRowState(const ZolBaseUnknown_var& row, int);
  int GetRowCount(const ZolBaseUnknown_var&) { return _rows.Size(); }
  void GetRows(const ZolBaseUnknown_var&, int start, int count, ZolListValZolBaseUnknown_var* rows);
  void Sort(const ZolString& column, int descending) { SortRows(column, descending); }

private:
  /** An instance is followed by the reference that it uses. */
  static void AddObjectAndReference(const PLMIOmbVirtualObjectDescriptor_var& object,
                                    ZolListValZolBaseUnknown_var& objects);
  void PopulateObject(const PLMIOmbVirtualObjectDescriptor_var& object);
  void PopulateParameters(const PLMIOmbVirtualObjectDescriptor_var& object);
  void PopulateAttributeLink(const PLMIOmbVirtualObjectDescriptor_var& object);
  /** Those that are not listed yet; `support` is the object, or its extension, that has the values. */
  void AddAttributeRows(const PLMIOmbVirtualObjectDescriptor_var& object, const ZolIVrnObject_var& support,
                        const ZolListValZolAttributeInfos& attributes, ZolListValZolAttributeInfos& listed);
  void SortRows(const ZolString& column, int descending);

  ZolListValZolBaseUnknown_var _rows;
};
