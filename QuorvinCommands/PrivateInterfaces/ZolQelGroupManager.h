#pragma once
#include <optional>

#include "ZolPathElement.h"
#include "ZolQelHandleObservable.h"
#include "ZolUnicodeString.h"

class ZolBarView;
class ZolCommand;
class ZolQelGroupManipAgent;

/**
 * The handles of a selected group of annotations. With the buttons of a small bar beside the group the user chooses whether
 * he moves the whole group or its elements; the choice is remembered.
 */
class ZolQelGroupManager : public ZolQelHandleObservable {
  ZOL_CLASS(ZolQelGroupManager);

public:
  ~ZolQelGroupManager() override;

  /** For the group or one of its items. The caller owns the command, which may be null. */
  ZolCommand* CreateManipulators(ZolPathElement* path);
  /** The user has pressed the button of this name. */
  void Execute(const ZolString& buttonName);

  HRESULT Manipulate(ZolBaseUnknown* handle) override;
  HRESULT EndManipulate(ZolBaseUnknown* handle, ZolMathPoint2D* end) override;
  HRESULT HandleRemove(ZolBaseUnknown* handle) override;

protected:
  explicit ZolQelGroupManager(ZolPathElement* groupPath);

  /** 1: as a whole. */
  virtual int GetManipulationMode(ZolPathElement* path) = 0;
  virtual void SetManipulationMode(unsigned char asGroup) = 0;
  virtual void ApplyManipulationMode(unsigned char asGroup, const ZolUnicodeString& undoTitle) = 0;
  /** In place of the usual handles of the group. */
  virtual ZolCommand* CreateSpecificManipulators(ZolPathElement* path) { return nullptr; }

  // Where the choice is remembered
  ZolString _preferenceRepository;
  ZolString _preferenceKey;

private:
  ZolQelGroupManipAgent* GetGroupManipulator() const;
  ZolQelGroupManipAgent* CreateGroupManipulator(ZolPathElement* path);
  void DeleteGroupManip();
  ZolCommand* CreateItemManipulator(ZolPathElement* path, bool asGroup);

  void CreateBarView(bool asGroup);
  /** Where the last drag has ended, else at the origin of the group. */
  void ShowBarView();
  void HideBarView();
  void ReleaseBarView();

  ZolVar<ZolPathElement> _groupPath;
  ZolBaseUnknown_WR _groupManipulator;
  ZolVar<ZolBarView> _bar;
  std::optional<ZolMathPoint2D> _lastEnd;
};
