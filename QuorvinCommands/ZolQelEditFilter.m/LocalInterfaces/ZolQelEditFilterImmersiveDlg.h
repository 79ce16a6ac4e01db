#pragma once
#include "ZolVidCtl.h"

class ZolVidCtlButton;
class ZolVidCtlLineEditor;
class ZolVidGPLabel;

/** Stands in the viewer while a filter is edited: the filter's name, which becomes an editor when it is pressed, and an OK
 * button. */
class ZolQelEditFilterImmersiveDlg : public ZolVidCtl {
  ZOL_CLASS(ZolQelEditFilterImmersiveDlg);
  ZOL_CATALOG(ZolQelEditFilterImmersiveDlg, ZolVidCtl);

public:
  /** The owner of the filter gives name and icon. */
  ZolQelEditFilterImmersiveDlg(ZolCommand* father, const ZolString& name, const ZolBaseUnknown_var& owner);
  /** For style sheets. */
  ZolQelEditFilterImmersiveDlg() = default;
  /** To be called right after construction. */
  void InitializeStyle();

  // Sent to the father when the user confirms, and when he has left the editor of the name.
  ZolNotification* GetOkNotification() const;
  ZolNotification* GetUpdateFilterNameNotification() const;

  /** Null when the style has none. */
  ZolVidCtlButton* GetOkButton() const { return _okButton; }
  ZolUnicodeString GetFilterName() const { return _filterName; }
  void SetFilterName(const ZolUnicodeString& name);
  ZolUnicodeString GetFilterIcon() const { return _filterIcon; }
  /** 1 while the name is edited. */
  int GetNameRepresentation() const { return _isNameEdited; }
  /** The editor takes the place of the label. */
  ZolMathPoint2Df GetEditorDimensions() const;

  // What the user does
  void PressOnLabelEvent(ZolBaseUnknown*, ZolNUVEventArgs*);
  void UpdateFilterName(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnOk(ZolBaseUnknown*, ZolNUVEventArgs*) { SendNotification(GetFather(), GetOkNotification()); }

protected:
  void TemplateDataUpdated() override;

private:
  ZolUnicodeString _filterName, _filterIcon;
  int _isNameEdited = 0;
  // In the style; null until it is read.
  ZolVidCtlButton* _okButton = nullptr;
  ZolVidGPLabel* _label = nullptr;
  ZolVidCtlLineEditor* _editor = nullptr;
};
