#pragma once
#include "ZolAnnSplitOptions.h"
#include "ZolINUVCollection.h"
#include "ZolOwned.h"
#include "ZolVidCtl.h"

class ZolQelSplitTableVID;
class ZolSplitOptionsWindow;

/**
 * The panel in which the user says how a legend table looks: its titles, which counts it has, its order, how it is split and
 * its style. It remembers all that in the repository of its owner. A style becomes the current one as soon as it is chosen.
 */
class ZolQelLegendTableCreationPanel : public ZolVidCtl {
  ZOL_CLASS(ZolQelLegendTableCreationPanel);
  ZOL_CATALOG(ZolQelLegendTableCreationPanel, ZolVidCtl);

public:
  ZolQelLegendTableCreationPanel();
  ~ZolQelLegendTableCreationPanel() override;

  // ---- the owner, in this order
  void SetRepositoryName(const ZolString& name);
  void Build();
  /** For the next table. */
  void WritePreferences() const;
  ZolAnnSplitOptions GetSplitOption() const;
  /** How the pieces of a split table lie: ZolTableSplitChoice::Distribution, and the gap between them. */
  HRESULT GetSplitDistribution(int& mode, double& distance) const;

  // ---- what it shows
  const ZolUnicodeString& GetTableTitle() const { return _tableTitle; }
  const ZolUnicodeString& GetImageColTitle() const { return _imageColTitle; }
  const ZolUnicodeString& GetLegendColTitle() const { return _legendColTitle; }
  const ZolUnicodeString& GetCountColTitle() const { return _countColTitle; }
  const ZolUnicodeString& GetScopeMessage() const { return _scopeMessage; }
  bool GetTotalCountCheckState() const { return _hasTotalCount; }
  bool GetCountPerViewCheckState() const { return _hasCountPerView; }
  bool GetReverseCheckState() const { return _isReversed; }
  bool GetSplitCheckState() const { return _isSplit; }
  bool GetSplitOptionsSensitivity() const { return _hasSplitOptions; }
  bool GetTitleExpandedFlag() const { return _isTitleExpanded; }
  bool GetFormatExpandedFlag() const { return _isFormatExpanded; }
  bool GetCountExpandedFlag() const { return _isCountExpanded; }
  /** From 0; that of the current style as long as none was chosen, -1 without one. */
  int GetSelectedStyleIndex() const;
  ZolINUVCollection* GetStyles() const { return _styles; }

  void SetTableTitle(const ZolUnicodeString& title) { Set(_tableTitle, title, "TableTitle"); }
  void SetImageColTitle(const ZolUnicodeString& title) { Set(_imageColTitle, title, "ImageColTitle"); }
  void SetLegendColTitle(const ZolUnicodeString& title) { Set(_legendColTitle, title, "LegendColTitle"); }
  void SetCountColTitle(const ZolUnicodeString& title) { Set(_countColTitle, title, "CountColTitle"); }
  void SetScopeMessage(const ZolUnicodeString& message) { Set(_scopeMessage, message, "ScopeMessage"); }
  void SetTotalCountCheckState(bool on) { Set(_hasTotalCount, on, "TotalCountCheckState"); }
  void SetCountPerViewCheckState(bool on) { Set(_hasCountPerView, on, "CountPerViewCheckState"); }
  void SetReverseCheckState(bool on);
  void SetSplitCheckState(bool on);
  void SetSplitOptionsSensitivity(bool on) { Set(_hasSplitOptions, on, "SplitOptionsSensitivity"); }
  void SetTitleExpandedFlag(bool on) { Set(_isTitleExpanded, on, "TitleExpandedFlag"); }
  void SetFormatExpandedFlag(bool on) { Set(_isFormatExpanded, on, "FormatExpandedFlag"); }
  void SetCountExpandedFlag(bool on) { Set(_isCountExpanded, on, "CountExpandedFlag"); }
  void SetSelectedStyleIndex(int index);
  /** Fills it with the styles. */
  void SetStyles(ZolINUVCollection* styles);

  // ---- run by the widgets of the style
  void TableTitleEdition(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void ImageColTitleEdition(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void LegendColTitleEdition(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CountColTitleEdition(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void TotalCountCheckBoxClick(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CountPerViewCheckBoxClick(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void ReverseCheckBoxClick(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void SplitCheckBoxClick(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void SplitOptionsClick(ZolBaseUnknown*, ZolNUVEventArgs*);
  void TitleCollapsedHandler(ZolBaseUnknown*, ZolNUVEventArgs*) { _isTitleExpanded = false; }
  void TitleExpandedHandler(ZolBaseUnknown*, ZolNUVEventArgs*) { _isTitleExpanded = true; }
  void FormatCollapsedHandler(ZolBaseUnknown*, ZolNUVEventArgs*) { _isFormatExpanded = false; }
  void FormatExpandedHandler(ZolBaseUnknown*, ZolNUVEventArgs*) { _isFormatExpanded = true; }
  void CountCollapsedHandler(ZolBaseUnknown*, ZolNUVEventArgs*) { _isCountExpanded = false; }
  void CountExpandedHandler(ZolBaseUnknown*, ZolNUVEventArgs*) { _isCountExpanded = true; }

private:
  template <class T>
  void Set(T& field, const T& value, const char* property);
  void TakeCheck(void (ZolQelLegendTableCreationPanel::*set)(bool), ZolNUVEventArgs* args);

  ZolQelSplitTableVID* GetSplitPanel() const;
  /** The rows that a split table can repeat. */
  void UpdateHeaderRows();

  void ReadPreferences();

  bool _hasTotalCount = false, _hasCountPerView = false;
  bool _isReversed = false;
  bool _isSplit = false, _hasSplitOptions = false;
  bool _isTitleExpanded = true, _isFormatExpanded = true, _isCountExpanded = false;
  ZolUnicodeString _tableTitle, _imageColTitle, _legendColTitle, _countColTitle;
  ZolUnicodeString _scopeMessage;
  ZolUnicodeString _styleName;  // empty until one is chosen
  ZolListValZolUnicodeString _styleNames;
  ZolINUVCollection_var _styles;
  ZolString _repositoryName;
  ZolOwned<ZolSplitOptionsWindow> _splitWindow;
};
