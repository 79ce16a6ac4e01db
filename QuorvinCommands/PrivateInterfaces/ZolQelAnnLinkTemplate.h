#pragma once
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolUnicodeString.h"
#include "ZolVidCtl.h"

class ZolDrwTextModelListener;
class ZolQelObjSelForPackageCmd;
class ZolQeuVIDFavoriteCombo;
class ZolQeuVIDFavoriteComboDefaultList;
class ZolVidCtlSimpleCombo;
ZOL_FORWARD(ZolIDrwTextTemplate, ZolINUVCollection, ZolIType);

/**
 * The panel that inserts link templates into a text under edition. The user chooses a package of the type dictionary, one of
 * its types, and an attribute of the type or of one above; the sections show these, a type each.
 */
class ZolQelAnnLinkTemplate : public ZolVidCtl {
  ZOL_CLASS(ZolQelAnnLinkTemplate);
  ZOL_CATALOG(ZolQelAnnLinkTemplate, ZolVidCtl);

public:
  static constexpr int SectionCount = 4;

  ZolQelAnnLinkTemplate();
  ~ZolQelAnnLinkTemplate() override;
  /** On a table cell the link template takes the place of the cell's content. */
  void InitTemplate(const ZolIDrwTextTemplate_var& text, unsigned char isOnCell);
  void Build();
  /** Goes on with another text, or with the same one after a change. */
  HRESULT SetTextTemplate(const ZolIDrwTextTemplate_var& text);
  void TemplateDataUpdated() override;
  void RequestDelayedDestruction() override;

  // ---- The sections tell

  void SetSelectedAttribute(const ZolUnicodeString& name);
  void SetSelectedSectionType(const ZolIType_var& type);
  /** S_FALSE while nothing can be inserted. */
  HRESULT InsertLinkTemplate();

  // ---- What the template shows

  const ZolUnicodeString& GetTemplateName() const { return _templateName; }
  void SetTemplateName(const ZolUnicodeString& name);
  const ZolUnicodeString& GetCellName() const { return _cellName; }
  void SetCellName(const ZolUnicodeString& name);
  int GetCellVisibility() const;

  const ZolUnicodeString& GetPackageSelectedName() const { return _packageName; }
  void SetPackageSelectedName(const ZolUnicodeString& name);
  ZolString GetPackagePreferenceFile() const;
  ZolString GetPackagePreferenceKey() const;
  ZolQeuVIDFavoriteComboDefaultList* GetDefaultPackageFavorites() const;
  ZolINUVCollection_var GetPackages() const;
  void SetPackages(const ZolINUVCollection_var& packages);
  int GetPackageFilterMode() const { return _hasPackageFilter; }
  /** Switched on, it lists the packages of the object that the user has just picked. */
  void SetPackageFilterMode(int mode);
  int GetPackagePickerState() const { return _isPicking; }
  void SetPackagePickerState(int state);

  /** From 0, -1 for none. */
  int GetTypeSelectedIndex() const;
  void SetTypeSelectedIndex(int index);
  /** The first type of products or representations at or above the current one replaces all sections. */
  int GetFilterWithUserView() const { return _showsUserView; }
  void SetFilterWithUserView(int on);
  int GetFilterUserViewVisibility() const;

  ZolVidCtl* GetTypeFatherModel() { return this; }
  template <int number>
  ZolIType_var GetModelType() const
  {
    return _sectionTypes[number - 1];
  }
  template <int number>
  int GetTypeVisibility() const
  {
    return IsSectionShown(number);
  }
  template <int number>
  int GetTypeSelectionState() const
  {
    return IsSectionSelected(number);
  }

  int GetDisplaySelectedIndex() const;
  int GetInsertBtnEnableFlag() const { return _canInsert; }
  void SetInsertBtnEnableFlag(int flag);

  // ---- What the template calls

  void PackageComboSelect(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void TypeComboSelect(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void DisplayComboSelect(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void InsertButtonPress(ZolBaseUnknown*, ZolNUVEventArgs*);
  void TableNameEdition(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CellNameEdition(ZolBaseUnknown*, ZolNUVEventArgs* args);
  template <int number>
  void SectionExpanded(ZolBaseUnknown*, ZolNUVEventArgs* args)
  {
    RememberExpansion(_sectionTypes[number - 1], args);
  }
  void AddFilterHandler(ZolBaseUnknown*, ZolNUVEventArgs*);
  void RemoveFilterHandler(ZolBaseUnknown*, ZolNUVEventArgs*);
  void FilterUserView(ZolBaseUnknown*, ZolNUVEventArgs*);

private:
  /** The table that holds the text on a cell, else the text. */
  ZolBaseUnknown_var GetNamedObject() const;
  HRESULT Rename(const ZolBaseUnknown_var& object, const ZolUnicodeString& name);
  /** Changes of a cell belong to no transition. */
  void EndChange() const;
  /** The one type of all link templates in a text; null on a cell, without any, and for several types. */
  HRESULT GetCommonType(ZolIType_var& type) const;

  void ConnectTextModelListener();
  void RefreshInsertFlag(ZolCommand*, ZolNotification*, void*);
  void OnTextSelectionChanged(ZolCommand*, ZolNotification*, void*);
  void SaveInsertionPreferences() const;

  HRESULT InitPackages();
  void InitPackageCombo();
  void InitDisplayCombo();
  void LoadAllPackages();
  void FillPackageList();
  void RestorePackageFilter();
  void SavePackageFilter() const;
  void ApplyPackagesOfPickedObject();
  void EndObjectSelection();

  HRESULT FillTypeCombo();
  /** Null: the package has no types. */
  void SetCurrentType(const ZolIType_var& type);
  void ListTypesWithExtensions(ZolListValZolIType_var& types, ZolListValZolIType_var& extensions);
  void UpdateTypeSections();
  ZolIType_var FindUserViewType() const;
  bool IsSectionShown(int number) const;
  bool IsSectionSelected(int number) const;
  void RememberExpansion(const ZolIType_var& type, const ZolNUVEventArgs* args) const;

  ZolIDrwTextTemplate_var _text;
  bool _isOnCell = false;
  ZolUnicodeString _templateName, _cellName;
  ZolOwned<ZolDrwTextModelListener> _listener;

  ZolVar<ZolQeuVIDFavoriteComboDefaultList> _defaultFavorites;
  ZolQeuVIDFavoriteCombo* _packageCombo = nullptr;  // belongs to the template
  ZolINUVCollection_var _packages;                  // the lines of the combo
  ZolListValZolUnicodeString _packageNames;
  ZolUnicodeString _packageName;
  bool _hasPackageFilter = false, _isFilterRestored = false;
  ZolOwned<ZolQelObjSelForPackageCmd> _objectSelection;
  bool _isPicking = false;

  ZolListValZolIType_var _types;  // the lines of the type combo
  ZolIType_var _currentType;
  bool _showsUserView = false;
  ZolIType_var _sectionTypes[SectionCount];  // null for sections that show nothing
  bool _isUpdatingSections = false;
  ZolIType_var _selectedSectionType;
  ZolUnicodeString _selectedAttribute;
  int _displayMode = 1;  // 1 complete, 2 partial, 3 substitution
  bool _canInsert = false;
};
