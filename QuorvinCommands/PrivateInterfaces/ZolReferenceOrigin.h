#pragma once
#include "ZolISpecObject.h"
#include "ZolJournal.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolNotification.h"
#include "ZolViewerEvents.h"

/** The user has changed the symbol in its window. */
ZOL_NOTIFICATION(ZolReferenceOriginNotification);

/**
 * The symbol of a reference axis system in a view: its origin, its vertical and its horizontal axis, then arrows and names.
 * It moves, turns and is mirrored as a whole. Elements that are deleted do not count.
 */
class ZolReferenceOrigin {
public:
  enum Element : int { Origin = 1, VerticalAxis = 2, HorizontalAxis = 3 };

  ZolReferenceOrigin() = default;
  explicit ZolReferenceOrigin(const ZolListValZolISpecObject_var& elements) : _elements(elements) {}
  const ZolListValZolISpecObject_var& GetElements() const { return _elements; }

  bool Has(Element element) const;
  /** False when it has no origin, or when that is no point. */
  bool GetOrigin(ZolMathPoint2D& origin) const;
  /** Through the ends of an axis; false likewise. */
  bool GetAxis(Element element, ZolMathLine2D& axis) const;

  HRESULT Transform(const ZolMathTransformation2D& transformation) const;
  /** It is seen while its axis system is the selected one, when it is wanted at all. */
  void Show(bool isSelected, bool isWanted) const;
  void Delete() const;

  /** What a window shows of the symbol goes back and forth with it, as long as the window has this symbol: `Window::Show` gets
   * the values. */
  template <class Window, class Values>
  void RecordShown(Window* window, const Values& before, const Values& now) const
  {
    if (!Has(Origin)) return;
    ZolBaseUnknown* const origin = _elements[Origin]->GetImpl();
    const auto show = [shown = ZolWeakPointer<Window>(window), origin](const Values& values) {
      return [shown, origin, values] {
        Window* const living = shown;
        if (living && living->_symbol.BeginsWith(origin)) living->Show(values);
      };
    };
    ZolJournal::Record(origin, show(before), show(now));
  }

private:
  /** Whether its lines are seen as geometry is. */
  void SetLineicOn(bool isOn) const;
  bool BeginsWith(const ZolBaseUnknown* element) const
  {
    return _elements.Size() && _elements[Origin]->GetImpl() == element;
  }

  ZolListValZolISpecObject_var _elements;
};

/** Tells that the attributes of a line have changed; elements without any are left out. */
void ZolRefreshLineic(const ZolISpecObject_var& element);
