#pragma once
#include <optional>

#include "ZolAssModes.h"
#include "ZolISpecObject.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolPathElement.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolStateCommand.h"

class ZolQelLeaderSnapPreview;

/**
 * Base of commands that make an annotation or a leader and place it in a view. While the user positions, the position
 * manager writes each place into the model at once; lines to which a leader has snapped are shown.
 */
class ZolQelAnnotCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelAnnotCmd);

public:
  ~ZolQelAnnotCmd() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  /** On a path without an annotation factory the command never runs; a null path is for those that find theirs later. */
  ZolQelAnnotCmd(const ZolString& name, ZolPathElement* path, std::uint64_t behavior, ZolCommandMode mode);
  void HideWork() override;
  void ShowWork() override;

  // What derived commands give, as new objects

  /** The element that the position manager places, with its options beside it. */
  virtual ZolPathElement* GetPathElementForPositionManager() = 0;
  virtual ZolQelLeaderSnapPreview* CreateLeaderSnapPreview(ZolPathElement* factoryPath) = 0;

  // Positioning

  /** The enter action of states in which the user positions. */
  unsigned char EnterAction_InitializePositionManager(void*);
  /** At each move while a leader is drawn. `element` is under the cursor; `modifiers` are the keys held. */
  virtual HRESULT PositionAnnotationWithLeader(const ZolMathPoint2D& point, int modifiers, int pointNumber,
                                               const ZolBaseUnknown_var& element);
  /** When the leader stays where it is. One that has snapped to the direction of the first target keeps it. */
  virtual HRESULT FinishPositionAnnotationWithLeader();
  void HideSnapLeaderPreview();

  // Links of the annotation's first leader. Null takes the link away.

  virtual HRESULT SetAssocPosOnLeader(ZolBaseUnknown* element, const ZolMathPoint2D& point,
                                      ZolAssProjectingMode mode);
  virtual HRESULT SetAssocOrientOnLeader(ZolBaseUnknown* element, ZolAssProjectingMode mode);

  /** A new path from the root down to an annotation below the factory, or null. */
  ZolPathElement* GetPathElementOfCreatedAnnot(ZolBaseUnknown* annotation);

  // The command needs the annotation, and remembers where the user has come with it.

  /** That is made or edited. */
  ZolISpecObject_var _annotation;
  /** Down to the factory that makes the annotation, or further. */
  ZolPathElement _factoryPath;
  /** What the annotation refers to, in the order of selection; null stands for free space. */
  ZolListValZolBaseUnknown_var _targets;
  ZolAssProjectingMode _projectingMode = ZolAssOnElement;
  std::unique_ptr<ZolQelAnnotPositionMng> _positionMng;
  /** On which a leader stays while the snap is forced. */
  std::optional<ZolMathLine2D> _keptSnapLine;
  ZolVar<ZolQelLeaderSnapPreview> _leaderSnapPreview;
  bool _hasSnappedOnOrientation = false;

private:
  HRESULT FindLeader(ZolIDrwLeader_var& leader);
  HRESULT ShowLeaderSnapPreview();
};
