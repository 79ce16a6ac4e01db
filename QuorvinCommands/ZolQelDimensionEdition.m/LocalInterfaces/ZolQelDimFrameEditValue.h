#pragma once
#include <optional>

#include "ZolFrmDialog.h"
#include "ZolIDrwDimDimension.h"
#include "ZolOwned.h"
#include "ZolSketchEdition.h"

class ZolDlgCheckButton;
class ZolDlgFrame;
class ZolUndoRequest;
ZOL_FORWARD(ZolICst, ZolIVrnParm);

/**
 * Lets the user say whether a dimension drives what it measures, and by which value. Each change is seen at once; together they
 * are one undo step, which Cancel takes back. The dialog shows what the dimension is, whoever changes it, and goes with it.
 */
class ZolQelDimFrameEditValue : public ZolFrmDialog {
  ZOL_CLASS(ZolQelDimFrameEditValue);
  ZOL_CATALOG(ZolQelDimFrameEditValue, ZolFrmDialog);

public:
  ZolQelDimFrameEditValue(const ZolIDrwDimDimension_var& dimension, ZolDialog* parent, const ZolString& name,
                          std::uint64_t style);
  ~ZolQelDimFrameEditValue() override;

private:
  void BuildDialog();

  // What it shows
  void OnDimensionEvent(const char*, void*, ZolNotification*, void*, int);
  void ShowDimension();
  bool IsDriving() const;
  /** The value as the dimension shows it; when it does not drive, only to be read. */
  void CreateParameterEditor();
  /** Then it can have a formula; a value with a factor is edited on a copy. */
  bool IsDrivingParameterShown() const;
  void ShowValue();
  /** The one of its constraint. */
  ZolIVrnParm_var GetDrivingParameter() const;

  // What the user does
  void OnDrivingCheckChanged(ZolCommand*, ZolNotification*, void*);
  void OnValueChanged(const char*, void*, ZolNotification*, void*, int);
  bool CheckNullValue(double value) const;
  double NormalizeAngle(double value) const;
  void OnOk(ZolCommand*, ZolNotification*, void*);
  void OnCancel(ZolCommand*, ZolNotification*, void*);
  /** Brings the sketch up to date, and adds what has changed to the undo step. */
  void ApplyToSketch();

  const ZolIDrwDimDimension_var _dimension;
  const ZolICst_var _constraint;
  const int _firstMode;
  const double _firstValue;
  std::optional<ZolSketchEdition> _edition;
  ZolVar<ZolUndoRequest> _step;  // once there is a change

  ZolDlgCheckButton* _drivingCheck = nullptr;
  ZolDlgFrame* _valueFrame = nullptr;
  int _editorCount = 0;
  // What the editor was made for
  bool _isDriving = false;
  double _factor = 1;  // from the value that is shown to that of the constraint
  ZolIVrnParm_var _shown;
  ZolOwned<ZolDlgFrame> _editor;
};
