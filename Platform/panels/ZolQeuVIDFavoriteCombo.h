#pragma once
#include "ZolVidCtlButton.h"
#include "ZolVidCtlCombo.h"

/** A line with a name by which programs know it, and a label. It publishes both. */
class ZolQeuVIDFavoriteComboData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQeuVIDFavoriteComboData);

public:
  explicit ZolQeuVIDFavoriteComboData(const ZolUnicodeString& lineName = "",
                                      const ZolUnicodeString& label = "")
      : _lineName(lineName), _label(label)
  {}
  const ZolUnicodeString& GetLineName() const { return _lineName; }
  const ZolUnicodeString& GetLabel() const { return _label; }

private:
  ZolUnicodeString _lineName, _label;
};

/** The names of the lines that are favorites until the user chooses others. */
class ZolQeuVIDFavoriteComboDefaultList : public ZolBaseUnknown {
  ZOL_CLASS(ZolQeuVIDFavoriteComboDefaultList);

public:
  explicit ZolQeuVIDFavoriteComboDefaultList(const ZolListValZolUnicodeString& names = {}) : _names(names) {}
  const ZolListValZolUnicodeString& GetNames() const { return _names; }

private:
  ZolListValZolUnicodeString _names;
};

/** A combo in which the user has favorites. The button "TopLineButton" above the lines does what the panel wants. */
class ZolQeuVIDFavoriteCombo : public ZolVidCtlCustomCombo {
  ZOL_CLASS(ZolQeuVIDFavoriteCombo);

public:
  ZolQeuVIDFavoriteCombo(ZolCommand* father, const ZolString& name);
  ZolQeuVIDFavoriteCombo() : ZolQeuVIDFavoriteCombo(nullptr, "") {}

  /** Empty without a selected line. */
  ZolUnicodeString GetSelectedLineName() const;
  void SelectLine(const ZolUnicodeString& name);
  /** Those in the preferences, else the defaults. */
  HRESULT GetListOfSavedFavorites(ZolListValZolUnicodeString& names) const;

  // Where the favorites are kept: a repository, and the key under which it holds their encoded names.
  void SetPreferenceFile(const ZolString& repository) { _repository = repository; }
  const ZolString& GetPreferenceFile() const { return _repository; }
  void SetPreferenceKey(const ZolString& key) { _key = key; }
  const ZolString& GetPreferenceKey() const { return _key; }
  void SetDefaultFavorites(ZolQeuVIDFavoriteComboDefaultList* favorites) { _defaults = favorites; }
  ZolQeuVIDFavoriteComboDefaultList* GetDefaultFavorites() const { return _defaults; }

  void SetTopLineLabel(const ZolUnicodeString& label) { _topLineButton->SetLabel(label); }
  const ZolUnicodeString& GetTopLineLabel() const { return _topLineButton->GetLabel(); }
  static ZolNUVEvent* TopLineBtnPressed();

private:
  void OnTopLineButton(ZolBaseUnknown*, ZolNUVEventArgs*) { Raise(TopLineBtnPressed()); }

  ZolVidCtlButton* const _topLineButton;  // its content
  ZolString _repository, _key;
  ZolVar<ZolQeuVIDFavoriteComboDefaultList> _defaults;
};
