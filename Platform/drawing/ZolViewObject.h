#pragma once
#include <optional>
#include <vector>

#include "Zol2DBoundingBox.h"
#include "ZolQeiObservable.h"
#include "ZolSketchObject.h"
#include "ZolViewClipping.h"
#include "ZolViewPlacement.h"

class ZolDrawingObject;
class ZolSheetObject;
class ZolViewMakeUp;
class ZolViewUpgradeContext;
ZOL_FORWARD(ZolIDftViewPositioningObserver, ZolIQeiViewPositioningLink, ZolISheet, ZolISketch);

/**
 * A view or detail: its place on the sheet, its state and, as a sketch, its content.
 * Type names: "View", in a layout "ViewWkv", and "DrwDetail" for details.
 */
class ZolViewObject : public ZolSketchObject {
  ZOL_CLASS(ZolViewObject);

public:
  enum Type : int { Background = 0, Front = 1, Main = 13 };

  ZolViewObject(const ZolString& typeName, int viewType);
  ~ZolViewObject() override;

  /** The view that an object is or lies in; null without one, and for a deleted object. Not referenced. */
  static ZolViewObject* Find(const ZolBaseUnknown* object);

  ZolSheetObject* GetSheetObject() const;
  ZolDrawingObject* GetDrawingObject() const;
  /** Main and background view stand fixed on their sheet and go only with it. */
  bool IsSheetsOwn() const { return _viewType == Background || _viewType == Main; }
  bool IsDetail() const { return IsAKindOf("DrwDetail") != 0; }
  bool IsLayoutView() const { return IsAKindOf("ViewWkv") != 0; }
  ZolFeatureObject* GetCompanion() const override;
  /** The text below the view goes on showing its name, unless the user has written something else there. */
  HRESULT SetAlias(const ZolUnicodeString& alias);
  void Delete() override;
  void OnRestored() override;

  // ---- ZolIView
  HRESULT GetSheet(ZolISheet_var& sheet);
  HRESULT GetOwner(ZolBaseUnknown_var& owner);
  int GetViewType() { return _viewType; }
  int GetNamingMode() { return _state.namingMode; }
  int IsActiveView();
  int IsIsolated() { return IsSheetsOwn() || _state.isIsolated; }
  /** Cut from its 3D source, it stays as it is. */
  HRESULT Isolate(int);
  HRESULT GetSketch(ZolISketch_var& sketch);
  HRESULT GetCallouts(ZolListValZolBaseUnknown_var& callouts);
  HRESULT GetGenerationObject(ZolBaseUnknown_var& generation);
  HRESULT GetGenerationKind(int& kind);
  HRESULT RemoveElement(const ZolISpecObject_var& element);
  int IsPositionedByDrafting() { return _isPositionedByDrafting; }
  HRESULT GetAssociatedObject(ZolBaseUnknown_var& object);

  // ---- placement, of which there is this one record
  const ZolViewPlacement& GetPlacement() const { return _placement; }
  /** Refused in a locked view and for a sheet's own views. The observers hear what has changed. */
  HRESULT SetPlacement(const ZolViewPlacement& placement);
  ZolMathPoint2D GetPosition() { return _placement.position; }
  HRESULT SetPosition(const ZolMathPoint2D& position);
  double GetAngle() { return _placement.angle; }
  HRESULT SetAngle(double radians);
  HRESULT GetScale(double& scale);
  HRESULT SetScale(double scale);
  HRESULT SetX(double x) { return SetPosition({x, _placement.position.GetY()}); }
  HRESULT SetY(double y) { return SetPosition({_placement.position.GetX(), y}); }
  HRESULT AddObserver(ZolIDftViewPositioningObserver* observer);
  HRESULT RemoveObserver(ZolIDftViewPositioningObserver* observer);
  HRESULT GetAssociated3DPlane(ZolMathPlane*& plane);

  // ---- ZolIQeiViewPositioningLink, ZolIDrwRelation: it follows another view
  HRESULT GetReferenceView(ZolIQeiViewPositioningLink_var& reference);
  HRESULT SetReferenceView(const ZolIQeiViewPositioningLink_var& reference, int, int);
  /** Whether that can be its reference. */
  bool CanHangOn(const ZolViewObject& reference) const;
  HRESULT BreakLink();
  HRESULT GetLinkRelation(ZolBaseUnknown_var& component, int& index, ZolBaseUnknown** relation);
  HRESULT SetAlignmentMode(int mode);
  HRESULT RemoveLink() { return BreakLink(); }
  int IsLinked() { return IsActive(); }
  HRESULT Link(int) { return Activate(1); }
  HRESULT Unlink() { return Activate(0); }
  HRESULT Activate(int on);
  int IsActive() { return GetReference() && _link.isActive; }
  ZolMathVector2D GetAlignedMove(const ZolMathVector2D& move);

  ZolMathPlane GetViewPlane();
  /** Null for a sheet's own views. Not referenced. */
  ZolViewMakeUp* GetMakeUp();

  // ---- ZolIWorkingContext, ZolIQelSettingSnapContext, ZolIQesMasterViewObject
  ZolBaseUnknown* GetActiveChild() { return nullptr; }
  void SheetToLocal(ZolMathPoint2D& point);
  void LocalToSheet(ZolMathPoint2D& point);
  HRESULT GetSnapSetting(int& setting);
  HRESULT GetView(ZolBaseUnknown_var& view);

  // ---- ZolIDftReframeAreaDefinition, ZolIDftCheckableObject: what is shown of the view
  HRESULT GetArea(ZolMathPoint2D& corner, double& width, double& height);
  HRESULT SetArea(const ZolMathPoint2D& corner, double width, double height);
  HRESULT RemoveArea();
  /** Until an area is set or removed. */
  void ShowWhole() { Assign(_isShownWhole, true); }
  /** Of the display area, in view coordinates; empty while the whole view is shown. */
  std::vector<ZolMathPoint2D> GetAreaOutline() const;
  bool HasHistory() { return !_formerAreas.empty(); }
  HRESULT DeleteHistory();

  const ZolViewClipping& GetClipping() const { return _clipping; }
  /** Dimensions then begin where what they measure is seen now. */
  void SetClipping(const ZolViewClipping& clipping);
  /** Of what it shows of the 3D model. A sheet's own views show nothing of it. */
  bool ShowsBackground() const { return !_state.isBackgroundHidden && !IsSheetsOwn(); }
  /** The box of those elements that are wanted, in view coordinates; empty without any. */
  Zol2DBoundingBox GetContentBox(const std::function<bool(const ZolFeatureObject&)>& isWanted);

  // ---- ZolIDftViewEditor, ZolIDftViewCommands
  HRESULT GetEditorInterface(IID& iid);
  HRESULT Activate();
  HRESULT Run(const ZolUnicodeString& command);
  /** "ForcePickMode" has been run: its generated elements can be picked. */
  bool IsPickForced() const { return _isPickForced; }

  // ---- ZolIUpgrade, ZolIUpgradeDrwUpdate: how often it was done
  HRESULT Upgrade(ZolViewUpgradeContext&);
  HRESULT UpdateDrawing() { return Assign(_drawingUpdates, _drawingUpdates + 1), S_OK; }
  int CountUpgrades() const { return _upgrades; }
  int CountDrawingUpdates() const { return _drawingUpdates; }

  // ---- state that comes from outside
  /** A part of a broken view, and how far from its place it is shown. */
  struct Band {
    ZolMathPoint2D low, high;
    ZolMathVector2D shift;
    bool operator==(const Band&) const = default;
  };
  struct State {
    bool isLocked = false;
    int updateStatus = 1;  // 0 to 6; 1 is up to date
    bool isIsolated = false;
    std::vector<Band> bands = {};  // none where the view is not broken
    bool isBackgroundHidden = false;
    int namingMode = 1;  // of ZolIViewNameOwner
    bool operator==(const State&) const = default;
  };
  const State& GetState() const { return _state; }
  void SetState(const State& state);
  /** The view or its sheet is locked. */
  HRESULT IsLocked(unsigned char& locked);
  bool IsLockedOnSheet() const;
  /** The object from which the content is generated, and how; null for a drawn view. */
  void SetGeneration(const ZolBaseUnknown_var& object, int kind);
  bool IsGenerated() const { return _generation != nullptr; }
  /** An update then keeps the place. */
  void SetPositionedByDrafting(bool on) { Assign(_isPositionedByDrafting, on); }
  void SetAssociatedObject(const ZolBaseUnknown_var& object) { Assign(_associated, object); }

protected:
  ZolViewObject(const ZolViewObject& other);
  ZolFeatureObject* CreateCopy() const override { return new ZolViewObject(*this); }

private:
  struct Area {
    ZolMathPoint2D corner;
    ZolNumber width, height;
    bool operator==(const Area&) const = default;
  };
  void ReplaceArea(const std::optional<Area>& area);
  void AnnouncePlacement();

  /** How it hangs on another view. */
  struct Hold {
    ZolBaseUnknown_WR reference = {};
    int alignment = 0;
    bool isActive = true;
    bool operator==(const Hold&) const = default;
  };
  ZolViewObject* GetReference() const;
  /** Takes along the views that follow it. */
  void Lead(const ZolMathVector2D& move);

  const int _viewType;
  ZolViewPlacement _placement;
  ZolViewPlacement _announced;  // what the observers know
  Hold _link;
  ZolQeiObservable _observers;
  ZolVar<ZolViewMakeUp> _makeUp;
  State _state;
  std::optional<Area> _area;
  std::vector<Area> _formerAreas;
  bool _isShownWhole = false;  // in spite of its area
  ZolViewClipping _clipping;
  ZolBaseUnknown_var _generation, _associated;
  int _generationKind = 0;
  bool _isPositionedByDrafting = false;
  bool _isPickForced = false;
  int _upgrades = 0, _drawingUpdates = 0;
};
