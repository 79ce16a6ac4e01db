#pragma once
#include <optional>
#include <vector>

#include "ZolIView.h"
#include "ZolManipulatorAgent.h"
#include "ZolMath2D.h"

class ZolDrwHandle;
class ZolQelHandleObservable;

/**
 * Lengthens and shortens the branches of a center line, or the ends of an axis line: all alike, or with Control the dragged
 * one alone. What is selected together takes the same steps.
 */
class ZolCtrLnManipulatorAgent : public Zol2DManipulatorAgent {
  ZOL_CLASS(ZolCtrLnManipulatorAgent);

public:
  /** Its handles have this name. Null for an element that has no view or cannot be read. */
  static ZolCtrLnManipulatorAgent* Create(ZolBaseUnknown* element, const ZolString& handleName);
  void RequestDelayedDestruction() override;
  ~ZolCtrLnManipulatorAgent() override;

private:
  /** An end of the element, in view coordinates. */
  struct Branch {
    ZolMathPoint2D end;
    ZolMathVector2D direction;  // outwards
    double extension;
    double length;                          // the most that it can be shortened alone
    std::optional<ZolMathPoint2D> pivot{};  // around which it runs, instead of straight on
    bool isClockwise = false;
    /** How far outwards a step leads from the end. */
    double GetWay(const ZolMathVector2D& step) const;
  };

  ZolCtrLnManipulatorAgent(ZolBaseUnknown* element, const ZolIView_var& view);
  void AddHandle(const ZolString& name, const Branch& branch);
  /** Where the ends are now. */
  void PlaceHandles();
  /** Of its handle from the end. */
  ZolMathVector2D GetDistance(const Branch& branch) const;
  /** In the order of the handles: those that lie opposite to each other follow each other. */
  static std::vector<Branch> GetBranches(ZolBaseUnknown* element);

  void OnActivate(ZolCommand*, ZolNotification*, void*);
  void InitHandleManipulation() { _ahead = 0; }
  void OnManipulate(ZolCommand* handle, ZolNotification* notification, void*);
  /** By how much the branches grow when the cursor moves on by a way outwards. */
  double ComputeIncrement(const std::vector<Branch>& branches, std::size_t dragged, double way,
                          bool isSymmetric);
  void ModifyElement(const std::vector<Branch>& branches);
  void Extend(std::size_t dragged, double way, bool isSymmetric);
  void OnModelEvent(const char*, void*, ZolNotification*, void*, int);

  const ZolIView_var _view;
  std::vector<ZolDrwHandle*> _handles;
  ZolVar<ZolQelHandleObservable> _observable;
  /** How far the cursor is outside of the dragged end; negative when that can follow no further. */
  double _ahead = 0;
};
