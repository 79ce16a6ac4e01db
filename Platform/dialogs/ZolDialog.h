#pragma once
// The classic dialog toolkit's tree of widgets, without a screen.

#include <functional>
#include <initializer_list>
#include <vector>

#include "ZolCommand.h"
#include "ZolUnicodeString.h"

class ZolDialog;
class ZolDlgDriver;

/** Codes of visibility, sensitivity and check state. */
constexpr unsigned ZolDlgShow = 2;
constexpr unsigned ZolDlgHide = 4;
constexpr unsigned ZolDlgEnable = 8;
constexpr unsigned ZolDlgDisable = 16;
constexpr unsigned ZolDlgThirdState = 32;
constexpr unsigned ZolDlgCheck = 0x40000;
constexpr unsigned ZolDlgUncheck = 0x80000;

/** Where a widget sits in the grid of its parent; row -1: nowhere. */
struct ZolGridPlace {
  int row = -1;
  int column = -1;
  int columnSpan = 0;
  int rowSpan = 0;
  unsigned flags = 0;
};

/** Children held by one tabulation line of their parent. */
struct ZolDlgAttachment {
  bool vertical = false;
  int tab = 0;
  int kind = 0;
  std::vector<ZolDialog*> children;
};

/** Pixels, three bytes each, row by row. */
struct ZolDlgBitmap {
  int width = 0;
  int height = 0;
  std::vector<unsigned char> rgb;
};

/** What a cursor shows; the size is 0 for one made from a named image. */
struct ZolCursorPicture {
  int width = 0;
  int height = 0;
  int hotX = 0;
  int hotY = 0;
  ZolString image;
};

/**
 * Base of every widget, dialog, menu and menu item.
 * Its parent, given at construction, owns it and lists it among its children. Its father, the same at first, is who
 * receives what it sends to "its father"; SetFather changes that one only.
 */
class ZolDialog : public ZolCommand {
  ZOL_CLASS(ZolDialog);

public:
  ZolDialog(ZolDialog* parent, const ZolString& name, uint64_t style = 0);
  /** A copy is a further child of the same parent, with the same values and without children. */
  ZolDialog(const ZolDialog& other);
  ZolDialog& operator=(const ZolDialog& other);
  ~ZolDialog() override;

  uint64_t GetStyle() const { return _style; }

  int GetChildCount() const { return static_cast<int>(_children.size()); }
  /** From 0; null outside. */
  ZolDialog* GetChildFromChildNumber(int n) const;
  /** The first direct child of that name. */
  ZolDialog* GetChildFromName(const ZolString& name) const;
  ZolDialog* GetParentDialog() const;

  /** The application frame's main window; null without a frame. */
  static ZolDialog* GetMainWindow();
  static void SetMainWindow(ZolDialog* window);

  /** Takes the widget off its parent's list at once; it lives until the running turn ends. */
  void RequestDelayedDestruction() override;
  /** Delivers when the turn's outermost handler has returned, before any transition. */
  void SendNotification(ZolCommand* to, ZolNotification* notification) override;

  void SetVisibility(unsigned code);
  unsigned GetVisibility() const { return _look.visibility; }
  void SetSensitivity(unsigned code);
  /** The widget's own code, whatever its ancestors have. */
  unsigned GetSensitivity() const { return _look.sensitivity; }
  /** Whether the user can act on it: neither it nor an ancestor is hidden, insensitive or about to go. */
  bool IsUsable() const;

  void SetTitle(const ZolUnicodeString& title) { _look.title = title, _look.hasTitle = true; }
  /** Until one is set, that of the catalogs: "<name>.Title", a dialog's own "Title"; else the name. */
  ZolUnicodeString GetTitle() const;
  void SetHelp(const ZolUnicodeString& text) { _look.help = text; }
  ZolUnicodeString GetHelp() const { return _look.help; }
  /** The tooltip. */
  void SetShortHelp(const ZolUnicodeString& text) { _look.shortHelp = text; }
  ZolUnicodeString GetShortHelp() const { return _look.shortHelp; }
  void SetLongHelp(const ZolUnicodeString& text) { _look.longHelp = text; }
  ZolUnicodeString GetLongHelp() const { return _look.longHelp; }

  /** Names of the icon in its four states. */
  void SetIconName(const ZolString& normal, const ZolString& second = "", const ZolString& third = "",
                   const ZolString& fourth = "", int = 0);
  /** From 0, the normal state. */
  ZolString GetIconName(int n = 0) const;
  /** An icon from pixels, which are copied. The last six arguments are its two colours. */
  void SetIconBitmap(const unsigned char* rgb, int width, int height, int, int, int, int, int, int);
  const ZolDlgBitmap& GetIconBitmap() const { return _look.bitmap; }

  /** The catalog of a level; empty in the toolkit's own classes. */
  ZolString GetResourceFilename(int level) const override;
  /** The message of `key` in the first of the catalogs that holds it. A widget without any asks its parent. */
  ZolUnicodeString GetResourceText(const ZolString& key) const;

  /** Makes it the one focused widget and sends its focus-in notification, also when it had the focus already. */
  void SetFocus();
  static ZolDialog* GetFocus();
  ZolNotification* GetFocusInNotification() const;

  /** Pressing the key anywhere in the dialog acts as the user's press on this widget. */
  void SetAccelerator(unsigned key) { _look.accelerator = key; }
  unsigned GetAccelerator() const { return _look.accelerator; }

  void PlaceInGrid(int row, int column, int columnSpan, int rowSpan, unsigned flags);
  const ZolGridPlace& GetGridPlace() const { return _look.place; }
  void StretchRow(int row) { _stretchedRows.push_back(row); }
  void StretchColumn(int column) { _stretchedColumns.push_back(column); }
  const std::vector<int>& GetStretchedRows() const { return _stretchedRows; }
  const std::vector<int>& GetStretchedColumns() const { return _stretchedColumns; }
  void AttachVertical(int tab, int kind, std::initializer_list<ZolDialog*> children);
  void AttachHorizontal(int tab, int kind, std::initializer_list<ZolDialog*> children);
  /** The child fills this widget. */
  void AttachToSides(ZolDialog* child);
  const std::vector<ZolDlgAttachment>& GetAttachments() const { return _attachments; }
  void SetDefaultOrientation(int orientation) { _look.orientation = orientation; }
  /** The new child takes the old one's place. */
  void ReplaceChild(ZolDialog* oldChild, ZolDialog* newChild);

  /** Identifiers start at 1000; smaller ones are predefined cursors. */
  static unsigned DefineCursor(int width, int height, int hotX, int hotY, const unsigned char* bitmap);
  static unsigned DefineCursor(const ZolCursorPicture& picture);
  static void FreeCursor(unsigned id);
  /** Null for predefined and freed cursors. */
  static const ZolCursorPicture* GetCursorPicture(unsigned id);
  void UseCursor(unsigned id) { _look.cursor = id; }
  void SetCursor(unsigned id) { _look.cursor = id; }
  void ResetCursor() { _look.cursor = 0; }
  unsigned GetCursor() const { return _look.cursor; }

protected:
  /** What an act of the user does to a widget; empty where the widget knows no such act. */
  typedef std::function<void()> UserAct;
  virtual UserAct GetPressAct() { return {}; }
  virtual UserAct GetChoiceAct(int line) { return {}; }
  virtual UserAct GetDoubleClickAct(int line) { return {}; }
  /** Who gets the focus when the user acts on this widget; null: it stays where it is. */
  virtual ZolDialog* GetFocusTarget() { return this; }

  /** The widget's own notification, at once: to itself alone when it subscribed to it, else to all subscribers. */
  void Emit(ZolNotification* notification);
  void EmitIf(int notify, ZolNotification* notification)
  {
    if (notify) Emit(notification);
  }

private:
  friend class ZolDlgDriver;

  struct Look {
    unsigned visibility = ZolDlgShow;
    unsigned sensitivity = ZolDlgEnable;
    bool hasTitle = false;
    ZolUnicodeString title, help, shortHelp, longHelp;
    ZolString icons[4];
    ZolDlgBitmap bitmap;
    unsigned accelerator = 0;
    unsigned cursor = 0;
    int orientation = 0;
    ZolGridPlace place;
  };

  void Attach(bool vertical, int tab, int kind, std::initializer_list<ZolDialog*> children);
  void Forget(ZolDialog* child);

  ZolBaseUnknown_WR _parent;
  uint64_t _style;
  Look _look;
  std::vector<ZolDialog*> _children;
  std::vector<int> _stretchedRows, _stretchedColumns;
  std::vector<ZolDlgAttachment> _attachments;
};
