#pragma once
#include <optional>

#include "ZolEnhancedViewManipulator.h"
#include "ZolIQeiViewBox.h"
#include "ZolList.h"
#include "ZolMath3D.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelViewBox.h"
#include "ZolStateCommand.h"

class ZolISO;
class ZolIndicationAgent;
class ZolPathElementAgent;
class ZolQelPrincipalViewsDlg;
class ZolQelViewPreviewAgent;

/**
 * Creates a primary view of a 3D model, and the principal views around it that the user has chosen in a dialog. They are
 * the sides of a box around the model, which he turns or lays on a plane. All views are there from the beginning, and
 * are taken back unless he commits them. How views are computed is up to derived commands.
 */
class ZolQelPrincipalViewsCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelPrincipalViewsCmd);

public:
  ~ZolQelPrincipalViewsCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void OnModelRestored() override;
  ZolString GetResourceFilename(int level) const override;
  ZolString GetResourceClass(int level) const override;

  virtual HRESULT GetSettingRepositoryName(ZolString& name) = 0;
  /** Of the dialog. */
  virtual HRESULT GetPreferenceRepositoryName(ZolString& name) = 0;
  /** Carries the drafting standard. */
  virtual HRESULT GetStandardObject(ZolBaseUnknown_var& object) = 0;
  virtual ZolQelViewPreviewAgent* CreateViewPreviewAgent(const ZolString& name) = 0;
  /** The initial state, when elements can be picked. */
  virtual ZolDialogState* CreatePrimaryViewState(const ZolString& name) = 0;
  /** Adds the way out of the final state. */
  virtual HRESULT CompleteFinalState(ZolDialogState* state) = 0;

protected:
  explicit ZolQelPrincipalViewsCmd(const ZolString& name);
  HRESULT CreateIndicationAndPreviewAgent();

  virtual HRESULT UpdatePreviewAgent(ZolQelViewPreviewAgent* agent, const ZolIQeiViewBox_var& box,
                                     const ZolBaseUnknown_var& view);

public:
  /** The view is the one that it gave the last time, or null. */
  virtual HRESULT ComputePrimaryView(const ZolIQeiViewBox_var& box, ZolBaseUnknown_var& primaryView) = 0;
  virtual HRESULT ComputePrincipalViews(const ZolIQeiViewBox_var& box, const ZolBaseUnknown_var& primaryView,
                                        const ZolRawCollint& types,
                                        ZolListValZolBaseUnknown_var& principalViews) = 0;
  /** The primary view is the first. */
  virtual HRESULT CommitViews(const ZolListValZolBaseUnknown_var& views) = 0;
  virtual HRESULT RemovePrincipalView(const ZolBaseUnknown_var& view) = 0;

protected:
  // Around each computation of a box, with the present views, the primary one first.
  virtual HRESULT ProcessBeforeComputeBox(const ZolListValZolBaseUnknown_var& views) { return S_OK; }
  virtual HRESULT ProcessAfterComputeBox(const ZolListValZolBaseUnknown_var& views) { return S_OK; }

private:
  void ReadContextPath();
  bool CreateDialog();
  bool ReadSettings();
  void CreatePlaneAgent();

  // Preview
  HRESULT SetPrimaryViewPreviewData();
  HRESULT CreateViewBox();
  void RemoveViewBox();
  HRESULT CreatePrimaryView();
  HRESULT CreatePrincipalViews();
  void RemovePrincipalViews();
  ZolListValZolBaseUnknown_var GetViews() const;
  void CB_AddRemovePrincipalView(ZolCommand*, ZolNotification*, void*);

  /** All that the user has chosen so far, besides the views that show it. */
  struct Choice {
    ZolViewBoxValues box;
    std::optional<ZolMathAxis> axisSystem;
    std::optional<ZolMathPlane> plane;
    ZolRawCollint types;
    ZolListValZolBaseUnknown_var principalViews;
  };
  Choice ReadChoice() const;
  /** In the journal, so that an undo takes it back with the views. */
  void KeepChoice();

  unsigned char Action_SetPrimaryViewSupport(void*);
  void KeepPlaneOfViewBox();
  bool KeepSupport(ZolPathElement& path);
  unsigned char Action_FinishCreatePrincipalViews(void*);

  // Where the box lies
  HRESULT ModifyViewBoxFromSelection(unsigned char planeFlag);
  HRESULT ResizeViewBoxOn3DModel(unsigned char planeFlag);
  HRESULT ComputeViewBoxFromPlane(const ZolMathPlane& plane, unsigned char planeFlag, ZolMathPoint& origin,
                                  ZolMathVector& u, ZolMathVector& v, ZolMathVector& w);
  HRESULT ComputeViewBoxFromAxisSystem(const ZolMathAxis& axis, ZolMathPoint& origin, ZolMathVector& u,
                                       ZolMathVector& v, ZolMathVector& w);
  HRESULT RotateViewBox(double angle, int axisIndex);
  HRESULT SelectPrimaryView(ZolDrwViewEnum::ZolDrwViewSide side);
  void RotateViewBoxAxis(unsigned char toRight);
  HRESULT PlaceViewBox(const ZolMathPoint& position, ZolMath3x3Matrix axis);
  HRESULT SetViewBoxSize(double width, double height, double depth);
  ZolViewBoxAxisMode GetViewBoxMode() const;
  double GetViewBoxDepth() const;
  void DispatchViewBox();

  // View manipulator
  void Add3DOrientationManipulator(DVMManipulatorStyle style);
  void Remove3DOrientationManipulator();
  void LeftActivate(ZolCommand*, ZolNotification*, void*);
  void RightActivate(ZolCommand*, ZolNotification*, void*);
  void TopActivate(ZolCommand*, ZolNotification*, void*);
  void BottomActivate(ZolCommand*, ZolNotification*, void*);
  void LeftRotateActivate(ZolCommand*, ZolNotification*, void*);
  void RightRotateActivate(ZolCommand*, ZolNotification*, void*);
  void CenterActivate(ZolCommand*, ZolNotification*, void*);
  void PinManipulate(ZolCommand*, ZolNotification*, void*);
  void LeftActivateStd(ZolCommand*, ZolNotification*, void*);
  void RightActivateStd(ZolCommand*, ZolNotification*, void*);
  void TopActivateStd(ZolCommand*, ZolNotification*, void*);
  void BottomActivateStd(ZolCommand*, ZolNotification*, void*);
  void LeftRotateActivateStd(ZolCommand*, ZolNotification*, void*);
  void RightRotateActivateStd(ZolCommand*, ZolNotification*, void*);

  ZolOwned<ZolQelViewPreviewAgent> _previewAgent;
  ZolOwned<ZolIndicationAgent> _indicationAgent;
  ZolWeakPointer<ZolViewer> _viewer;
  ZolPathElement _contextPath;      // all computations are relative to it
  ZolBaseUnknown_var _primaryView;  // null once the views are committed
  ZolListValZolBaseUnknown_var _principalViews;
  ZolOwned<ZolPathElementAgent> _planeAgent;  // null when nothing can be picked
  ZolEnhancedViewManipulator* _manipulator = nullptr;
  // What the primary view lies on: at most one of them.
  std::optional<ZolMathAxis> _axisSystem;
  std::optional<ZolMathPlane> _plane;
  ZolIQeiViewBox_var _viewBox;
  ZolVar<ZolISO> _shown;
  ZolOwned<ZolQelPrincipalViewsDlg> _dialog;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent;
  ZolOwned<ZolDialogAgent> _choiceAgent;  // each choice is a step
  ZolVar<ZolDbiViewBoxParam> _boxValues;
  std::shared_ptr<Choice> _choice = std::make_shared<Choice>();
  ZolViewBoxAxisMode _axisMode = ZolViewBoxCenter;  // that the box had at first
  bool _changesPlane = false, _resizes = false;
};
