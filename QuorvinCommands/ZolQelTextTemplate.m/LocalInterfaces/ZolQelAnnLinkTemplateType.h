#pragma once
#include "ZolIType.h"
#include "ZolVidColor.h"
#include "ZolVidCtl.h"

class ZolQelAnnLinkTemplate;
class ZolVidCtlListView;
class ZolVidMdlStandardList;

/** An attribute in a section of link templates. */
class ZolQelAnnLinkTemplateTypeItem : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelAnnLinkTemplateTypeItem);

public:
  explicit ZolQelAnnLinkTemplateTypeItem(const ZolUnicodeString& itemName = "",
                                         const ZolUnicodeString& internalName = "", bool isOdd = false)
      : _itemName(itemName), _internalName(internalName), _isOdd(isOdd)
  {}
  const ZolUnicodeString& GetItemName() const { return _itemName; }
  void SetItemName(const ZolUnicodeString& name) { _itemName = name; }
  const ZolUnicodeString& GetInternalName() const { return _internalName; }
  void SetInternalName(const ZolUnicodeString& name) { _internalName = name; }
  /** Every other row is tinted. */
  ZolVidColor GetLineColor() const;

private:
  ZolUnicodeString _itemName, _internalName;
  bool _isOdd;
};

/** A section of the panel of link templates: the attributes of one type, sorted by their displayed names. */
class ZolQelAnnLinkTemplateType : public ZolVidCtl {
  ZOL_CLASS(ZolQelAnnLinkTemplateType);

public:
  ZolQelAnnLinkTemplateType();
  ~ZolQelAnnLinkTemplateType() override;
  void TemplateDataUpdated() override;

  // ---- What its template shows, and the panel's template sets

  ZolVidMdlStandardList* GetModel() const;
  /** Lists the attributes anew; the section keeps its own list. */
  void SetModel(ZolVidMdlStandardList*) { FillAttributeList(); }
  ZolIType_var GetType() const { return _type; }
  /** Null, for a section that is hidden now, changes nothing. */
  void SetType(const ZolIType_var& type);
  ZolVidCtl* GetFatherModel() const;
  /** Another control than the panel is ignored. */
  void SetFatherModel(ZolQelAnnLinkTemplate* panel);
  int GetShowAllAttributes() const { return _showsAll; }
  void SetShowAllAttributes(int showsAll);
  int GetSelectionState() const { return _selectionState; }
  /** 0 deselects the attribute. */
  void SetSelectionState(int state);
  int GetExpandedFlag() const;
  int GetFilterWithUserView() const { return _showsUserView; }
  void SetFilterWithUserView(int on);
  ZolUnicodeString GetTypeTitle() const;
  ZolUnicodeString GetTypeIcon() const;

  static ZolNUVEvent* SectionCollapsed();
  static ZolNUVEvent* SectionExpanded();

  void CollapsedHandler(ZolBaseUnknown*, ZolNUVEventArgs*) { Raise(SectionCollapsed()); }
  void ExpandedHandler(ZolBaseUnknown*, ZolNUVEventArgs*) { Raise(SectionExpanded()); }
  void ItemDoubleClick(ZolBaseUnknown*, ZolNUVEventArgs*) { ActivateSelectedItem(true); }

private:
  void ApplyStyle();
  void FillAttributeList();
  void OnSelectionChanged(ZolBaseUnknown*, ZolNUVEventArgs*) { ActivateSelectedItem(false); }
  /** Tells the panel which attribute is selected; S_FALSE without one. */
  HRESULT ActivateSelectedItem(bool inserts);

  ZolVar<ZolVidMdlStandardList> _model;
  ZolIType_var _type;
  ZolQelAnnLinkTemplate* _panel = nullptr;  // contains the section
  ZolVidCtlListView* _listView = nullptr;   // belongs to the template
  int _selectionState = 0;
  int _showsAll = 0;
  bool _showsUserView = false;
};
