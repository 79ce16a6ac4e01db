#pragma once
#include <optional>

#include "ZolDrawList.h"
#include "ZolPathElement.h"
#include "ZolUnicodeString.h"
#include "ZolVisManager.h"

class Zol2DViewer;

/** What one drawing call has left, with everything that a test or a picture needs of it. */
struct ZolDrawRecord {
  ZolRecordKind kind;
  /** Sheet coordinates after all matrices; pixels from the bottom left in the overlay. */
  std::vector<std::vector<ZolMathPoint2D>> contours;
  bool closed;
  int fillMode;
  ZolGraphicAttributeSet attributes;
  unsigned int rgba;  // 0xRRGGBBAA

  ZolMathPoint2D position;  // where a text, symbol, arc or image stands
  double size;              // height of a text, extent of a symbol
  ZolUnicodeString text;
  ZolTextStyle textStyle;
  int symbol;
  ZolImage* image;

  std::vector<std::vector<ZolMathPoint2D>> clips;  // nothing outside any of them is seen; the innermost first
  bool pickable, visible, overlay;
  ZolVisManager::Highlight highlight;
  ZolRep* rep;
  ZolBaseUnknown* object;  // the model object that it shows
  ZolString handle;        // or the handle that it belongs to

  /** Of the first contour. */
  const std::vector<ZolMathPoint2D>& GetPoints() const { return contours.front(); }
};

struct ZolHandleState {
  ZolString name;
  ZolMathAxis2D axis;
  bool shown;
};

/**
 * Plays the user's mouse and keyboard on the current viewer, and reads what it shows. Each event is a turn of its own.
 * Points are sheet coordinates; those in single precision are pixels, from the top left.
 */
class ZolViewerDriver {
public:
  /** A 2D viewer without window, made current. */
  static Zol2DViewer* Open(int width = 800, int height = 600);
  /** One unit is one screen millimetre at first. */
  static void SetZoom(double pixelsPerUnit);
  /** Sum of ZolMouseEvent::Modifier. */
  static void SetModifiers(unsigned mask);

  // ---- the user acts
  static void MoveTo(const ZolMathPoint2D& point);
  static void MoveTo(const ZolMathPoint2Df& pixel);
  static void Press();
  static void Release();
  template <class Point>
  static void Click(const Point& point)
  {
    MoveTo(point);
    Press();
    Release();
  }
  template <class Point>
  static void DoubleClick(const Point& point)
  {
    Click(point);
    PressAgain();
    Release();
  }
  /** The menu as its receivers have filled it. It closes with the next event, or by CloseMenu. */
  template <class Point>
  static ZolDlgContextualMenu* RightClick(const Point& point)
  {
    MoveTo(point);
    return OpenMenu();
  }
  static void CloseMenu();
  /** In at least three steps: some agents only prepare at the first one. */
  static void Drag(const ZolMathPoint2D& from, const ZolMathPoint2D& to, int steps = 3);
  /** A place where the mouse is on the newest handle of that name that can be reached. */
  static std::optional<ZolMathPoint2D> ReachHandle(const ZolString& name);
  /** False when it cannot be reached. */
  static bool DragHandle(const ZolString& name, const ZolMathVector2D& by, int steps = 3);

  // For elements in space, which are never picked by place.
  static void ClickOn(const ZolPathElement* path, const ZolMathPoint& at);
  static void HoverOn(const ZolPathElement* path, const ZolMathPoint& at);

  static void Key(unsigned code, int modifierState = 0, const ZolUnicodeString& character = {});
  /** Animations first, then timers. */
  static void Advance(double seconds);

  // ---- what is seen
  /** In drawing order. */
  static std::vector<ZolDrawRecord> Records();
  static std::vector<ZolDrawRecord> RecordsOf(ZolBaseUnknown* object);
  static std::vector<ZolDrawRecord> RecordsOfHandle(const ZolString& name);
  static unsigned Cursor();
  static ZolUnicodeString ShortHelp();
  static ZolDlgContextualMenu* Menu();
  static std::vector<ZolHandleState> Handles();
  /** What handles and manipulators were sent: class names, in order. */
  static std::vector<std::string> HandleNotifications();
  /** The model elements at a point: points first, then the topmost. */
  static std::vector<ZolVar<ZolPathElement>> PickedPaths(const ZolMathPoint2D& point);

private:
  static ZolViewer& GetViewer();
  static ZolViewer& GetViewerOfMouse();
  static ZolMathPoint2D ToPixel(const ZolMathPoint2D& point);
  static void MoveToPixel(const ZolMathPoint2D& pixel);
  static void PressAgain();
  static ZolDlgContextualMenu* OpenMenu();
};
