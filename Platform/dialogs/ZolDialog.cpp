/*
 * Keeps the tree of widgets, what each one looks like, and the process-wide main window, focus and
 * cursor table. A widget joins its parent's list in its constructor and leaves it through Forget,
 * on a request for delayed destruction or at the latest in its destructor. Emit publishes a
 * notification at once, while SendNotification puts it in the engine's queue. Usability and
 * catalog texts are worked out by climbing from parent to parent.
 */
#include "ZolDialog.h"

#include <algorithm>
#include <map>

#include "ZolDlgNotifications.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolMsgCatalog.h"
#include "ZolWantedImages.h"

ZOL_REGISTER(ZolDialog, Implementation, ZolCommand, "ZolNull");

static ZolDialog* s_mainWindow = nullptr;
static ZolDialog* s_focus = nullptr;

// ---- the tree

ZolDialog::ZolDialog(ZolDialog* parent, const ZolString& name, uint64_t style)
    : ZolCommand(parent, name), _parent(parent), _style(style)
{
  if (parent) parent->_children.push_back(this);
}

ZolDialog::ZolDialog(const ZolDialog& other)
    : ZolDialog(other.GetParentDialog(), other.GetName(), other._style)
{
  _look = other._look;
}

ZolDialog& ZolDialog::operator=(const ZolDialog& other)
{
  _style = other._style;
  _look = other._look;
  return *this;
}

ZolDialog::~ZolDialog()
{
  if (s_mainWindow == this) s_mainWindow = nullptr;
  if (s_focus == this) s_focus = nullptr;
  if (ZolDialog* const parent = GetParentDialog()) parent->Forget(this);
  while (!_children.empty()) {
    ZolDialog* const child = _children.back();
    // Off the list before the release: the child's destructor may call Forget on this parent, and
    // the loop must end even if someone else still holds the child.
    _children.pop_back();
    child->Release();
  }
}

ZolDialog* ZolDialog::GetParentDialog() const { return static_cast<ZolDialog*>(_parent.Get().GetObject()); }

ZolDialog* ZolDialog::GetChildFromChildNumber(int n) const
{
  return n >= 0 && n < GetChildCount() ? _children[n] : nullptr;
}

ZolDialog* ZolDialog::GetChildFromName(const ZolString& name) const
{
  const auto found =
      std::ranges::find_if(_children, [&](ZolDialog* child) { return child->GetName() == name; });
  return found == _children.end() ? nullptr : *found;
}

void ZolDialog::Forget(ZolDialog* child)
{
  std::erase(_children, child);
  // Attachments keep plain pointers too, which would dangle if only the list were cleared of the
  // child. A second call for the same child changes nothing.
  for (ZolDlgAttachment& attachment : _attachments) std::erase(attachment.children, child);
}

void ZolDialog::RequestDelayedDestruction()
{
  if (ZolDialog* const parent = GetParentDialog()) parent->Forget(this);
  ZolCommand::RequestDelayedDestruction();
}

ZolDialog* ZolDialog::GetMainWindow() { return s_mainWindow; }

void ZolDialog::SetMainWindow(ZolDialog* window) { s_mainWindow = window; }

// ---- notifications

void ZolDialog::SendNotification(ZolCommand* to, ZolNotification* notification)
{
  ZolEngine::Queue(this, to, notification);
}

void ZolDialog::Emit(ZolNotification* notification)
{
  // A handler may drop the last other reference, and the widget is still needed for the second
  // Publish.
  const ZolVar<ZolDialog> alive(this);
  if (!Publish(notification, this)) Publish(notification);
}

void ZolDialog::SetFocus()
{
  // Set before the notification, so a handler that calls GetFocus already gets this widget.
  s_focus = this;
  Emit(GetFocusInNotification());
}

ZolDialog* ZolDialog::GetFocus() { return s_focus; }

ZolNotification* ZolDialog::GetFocusInNotification() const
{
  return GetOwnNotification<ZolDlgFocusInNotification>();
}

// ---- looks

void ZolDialog::SetVisibility(unsigned code)
{
  if (code == ZolDlgShow || code == ZolDlgHide) _look.visibility = code;
}

void ZolDialog::SetSensitivity(unsigned code)
{
  if (code == ZolDlgEnable || code == ZolDlgDisable || code == ZolDlgThirdState) _look.sensitivity = code;
}

bool ZolDialog::IsUsable() const
{
  if (IsDestructionRequested() || _look.visibility == ZolDlgHide || _look.sensitivity == ZolDlgDisable)
    return false;
  const ZolDialog* const parent = GetParentDialog();
  return !parent || parent->IsUsable();
}

ZolUnicodeString ZolDialog::GetTitle() const
{
  // The flag decides, not the text, so a title set to empty stays empty.
  if (_look.hasTitle) return _look.title;
  const bool hasCatalog = !GetResourceFilename(0).IsEmpty();
  // Without a catalog of its own, a widget named Ok asks for Ok.Title, which GetResourceText looks
  // up at the nearest ancestor that has one.
  const ZolUnicodeString text = GetResourceText(hasCatalog ? ZolString("Title") : GetName() + ".Title");
  return text.IsEmpty() ? ZolUnicodeString(GetName()) : text;
}

void ZolDialog::SetIconName(const ZolString& normal, const ZolString& second, const ZolString& third,
                            const ZolString& fourth, int)
{
  _look.icons[0] = normal;
  _look.icons[1] = second;
  _look.icons[2] = third;
  _look.icons[3] = fourth;
  for (const ZolString& icon : _look.icons) ZolWantedImages::Add(icon);
}

ZolString ZolDialog::GetIconName(int n) const { return n >= 0 && n < 4 ? _look.icons[n] : ZolString(); }

void ZolDialog::SetIconBitmap(const unsigned char* rgb, int width, int height, int, int, int, int, int, int)
{
  ZOL_ENSURE_PTR(rgb);
  ZOL_ENSURE_TRUE(width > 0 && height > 0);
  // The buffer must hold three bytes a pixel, 768 for 16 by 16. Starting the product with size_t
  // keeps it out of int arithmetic.
  _look.bitmap = {width, height, {rgb, rgb + std::size_t(3) * width * height}};
}

ZolString ZolDialog::GetResourceFilename(int) const { return {}; }

ZolUnicodeString ZolDialog::GetResourceText(const ZolString& key) const
{
  if (GetResourceFilename(0).IsEmpty()) {
    const ZolDialog* const parent = GetParentDialog();
    return parent ? parent->GetResourceText(key) : ZolUnicodeString();
  }
  ZolUnicodeString text;
  // An override of GetResourceFilename must return an empty name at some level, or a key that no
  // catalog holds would loop without end. The parent is not asked once the widget has a catalog.
  for (int level = 0; text.IsEmpty(); ++level) {
    const ZolString catalog = GetResourceFilename(level);
    if (catalog.IsEmpty()) break;
    text = ZolMsgCatalog::BuildMessage(catalog, key);
  }
  return text;
}

// ---- layout

void ZolDialog::PlaceInGrid(int row, int column, int columnSpan, int rowSpan, unsigned flags)
{
  _look.place = {row, column, columnSpan, rowSpan, flags};
}

void ZolDialog::Attach(bool vertical, int tab, int kind, std::initializer_list<ZolDialog*> children)
{
  ZOL_ENSURE_TRUE(kind >= 1 && kind <= 5);
  _attachments.push_back({vertical, tab, kind, children});
}

void ZolDialog::AttachVertical(int tab, int kind, std::initializer_list<ZolDialog*> children)
{
  Attach(true, tab, kind, children);
}

void ZolDialog::AttachHorizontal(int tab, int kind, std::initializer_list<ZolDialog*> children)
{
  Attach(false, tab, kind, children);
}

void ZolDialog::AttachToSides(ZolDialog* child)
{
  for (const bool vertical : {false, true}) {
    Attach(vertical, 0, 1, {child});
    Attach(vertical, 1, 4, {child});
  }
}

void ZolDialog::ReplaceChild(ZolDialog* oldChild, ZolDialog* newChild)
{
  ZOL_ENSURE_PTR(oldChild);
  ZOL_ENSURE_PTR(newChild);
  // The grid place lives in the child and is moved, leaving the old one at row -1; attachments
  // live in the parent and are rewritten. Neither child enters or leaves _children.
  newChild->_look.place = std::exchange(oldChild->_look.place, {});
  for (ZolDlgAttachment& attachment : _attachments) {
    std::ranges::replace(attachment.children, oldChild, newChild);
  }
}

// ---- cursors

static constexpr unsigned FirstCursor = 1000;
static unsigned s_nextCursor = FirstCursor;

static std::map<unsigned, ZolCursorPicture>& Cursors()
{
  static std::map<unsigned, ZolCursorPicture> cursors;
  return cursors;
}

unsigned ZolDialog::DefineCursor(int width, int height, int hotX, int hotY, const unsigned char* bitmap)
{
  ZOL_CHECK_PTR(bitmap, return 0);
  return DefineCursor({width, height, hotX, hotY, ""});
}

unsigned ZolDialog::DefineCursor(const ZolCursorPicture& picture)
{
  // Numbers are not used again after FreeCursor, so a stale one finds no other picture until a
  // reset starts again at 1000.
  Cursors()[s_nextCursor] = picture;
  return s_nextCursor++;
}

void ZolDialog::FreeCursor(unsigned id) { Cursors().erase(id); }

const ZolCursorPicture* ZolDialog::GetCursorPicture(unsigned id)
{
  const auto found = Cursors().find(id);
  // Map entries do not move, so the pointer holds until this cursor is freed or a reset clears the
  // table.
  return found == Cursors().end() ? nullptr : &found->second;
}

static const int s_reset = ZolFoundation::AddReset(3, [] {
  s_focus = nullptr;
  s_nextCursor = FirstCursor;
  Cursors().clear();
});
