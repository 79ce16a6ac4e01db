#pragma once
#include <array>

#include "ZolDlgDialog.h"
#include "ZolDrwViewEnum.h"
#include "ZolList.h"
#include "ZolNotification.h"

class ZolDlgCheckButton;
class ZolDlgLabel;

/** The user has chosen a further view, or does not want one any more. */
ZOL_NOTIFICATION(ZolQelAddRemovePrincipalViewsTypeNotification);

/** Asks which views shall stand around a primary view. For each type of primary view it remembers the answer. */
class ZolQelPrincipalViewsDlg : public ZolDlgDialog {
  ZOL_CLASS(ZolQelPrincipalViewsDlg);
  ZOL_CATALOG(ZolQelPrincipalViewsDlg, ZolDlgDialog);

public:
  ZolQelPrincipalViewsDlg(ZolDialog* parent, const ZolString& name);
  ~ZolQelPrincipalViewsDlg() override;
  void Build();

  /** Sent to the father. */
  ZolNotification* GetAddRemovePrincipalViewsTypeNotification();

  /** Where the choice is remembered. */
  HRESULT SetPreferenceRepositoryName(const ZolString& name);
  /** On: type 2 is the right view, and 3 the left one. */
  void SetNamingStrategy(unsigned char on) { _namingStrategy = on; }
  /** Shows what was chosen for this type the last time. What the user has chosen since stays while the type does. */
  HRESULT SetPrimaryView(const ZolBaseUnknown_var& view, ZolDrwViewType type);

  HRESULT GetSelectedViewTypes(ZolRawCollint& types);
  /** As if the user had chosen these alone. */
  void SetSelectedViewTypes(const ZolRawCollint& types);
  HRESULT SaveSelectedViewTypes();

  /** Its key in catalogs and preferences. */
  HRESULT GetViewTypeName(ZolDrwViewType type, ZolString& name) const;
  /** What the user reads. */
  ZolUnicodeString GetViewTypeTitle(const ZolBaseUnknown_var& view, const ZolString& typeName) const;

private:
  static constexpr int ButtonCount = 5;

  void OnCheckButtonModified(ZolCommand*, ZolNotification*, void*);
  ZolString GetPreferenceKey() const;

  ZolDlgLabel* _primaryViewLabel = nullptr;
  std::array<ZolDlgCheckButton*, ButtonCount> _checkButtons{};
  ZolNotification* _addRemoveNotification = nullptr;  // made when it is asked for
  ZolDrwViewType _primaryViewType{};
  std::array<ZolDrwViewType, ButtonCount> _viewTypes{};
  ZolString _repositoryName;
  bool _isInitialized = false;
  unsigned char _namingStrategy = 0;
};
