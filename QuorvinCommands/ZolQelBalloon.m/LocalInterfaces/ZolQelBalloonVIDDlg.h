#pragma once
#include "Zol2DTextVIDDlg.h"
#include "ZolTextEditRule.h"

class ZolDrwTextModelListener;
class ZolNUVEventArgs;
class ZolVidCtlCheckBox;
class ZolVidCtlLineEditor;
ZOL_FORWARD(ZolIDrwSubString, ZolIDrwText);

/**
 * The text of a balloon, key by key. The text may hold symbols and links, and change by other hands; the panel follows. With
 * Autofit the text gets the largest standard size at which it fits into a frame with a size of its own.
 */
class ZolQelBalloonVIDDlg : public Zol2DTextVIDDlg {
public:
  explicit ZolQelBalloonVIDDlg(const ZolString& name) : Zol2DTextVIDDlg(name, OkButton | CancelButton) {}
  ~ZolQelBalloonVIDDlg() override { DisconnectTextModelListener(); }
  HRESULT SetText(ZolISpecObject* text) override;
  HRESULT ResetText() override;
  HRESULT SetFocusOnEditor() override;

private:
  void BuildWidgetContainer() override;

  void ConnectTextModelListener();
  void DisconnectTextModelListener();
  void OnTextModelNotification(ZolCommand*, ZolNotification* notification, void*);
  void Tell(ZolNotification* notification);

  // Between editor and text

  ZolTextRange GetEditorRange() const;
  ZolTextRange GetTextRange() const;
  ZolUnicodeString GetString() const;
  enum Target : int { Nowhere = 0, InText = 1, InEditor = 2, Everywhere = 3 };
  /** The text may widen the range to whole links and symbols; the editor then shows what it took. */
  void SetSelectionRange(const ZolTextRange& range, Target target);
  void OnEditorCursorChanged(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnEditorTextChanged(ZolBaseUnknown*, ZolNUVEventArgs*);
  bool Write(const ZolTextChange& change);
  void Refuse();

  // The size of the text

  void UpdateAutofitAvailability();
  void OnAutofitClick(ZolBaseUnknown*, ZolNUVEventArgs*) { AutofitText(); }
  void AutofitText();
  static void GetTextExtents(const ZolIDrwText_var& text, double& width, double& height);

  // Of the window.
  ZolVidCtlLineEditor* _editor = nullptr;
  ZolVidCtlCheckBox* _autofitBox = nullptr;
  ZolIDrwSubString_var _text;
  ZolDrwTextModelListener* _listener = nullptr;  // while there is a text
  ZolTextRange _range;                           // as the editor shows it
};
