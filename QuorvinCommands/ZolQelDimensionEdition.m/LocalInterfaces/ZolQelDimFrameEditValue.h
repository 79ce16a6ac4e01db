#pragma once
#include <optional>

#include "ZolFrmDialog.h"
#include "ZolIDrwDimDimension.h"
#include "ZolOwned.h"
#include "ZolSketchEdition.h"

class ZolDlgCheckButton;
class ZolDlgFrame;
ZOL_FORWARD(ZolIVrnParm);

/**
 * Lets the user say whether a dimension drives what it measures, and by which value. Each change is seen at once; OK makes one
 * undo step of them, Cancel takes them back.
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
  bool IsDriving() const;
  /** The value as the dimension shows it: that of its constraint, or a measured one that cannot be edited. */
  void CreateParameterEditor();
  ZolIVrnParm_var CreateScaledParameter() const;
  ZolIVrnParm_var CreateMeasuredParameter() const;

  void OnDrivingCheckChanged(ZolCommand*, ZolNotification*, void*);
  void OnValueChanged(const char*, void*, ZolNotification*, void*, int);
  void OnOk(ZolCommand*, ZolNotification*, void*);
  void OnCancel(ZolCommand*, ZolNotification*, void*);
  bool CheckNullValue(double value) const;
  void ApplyToSketch(double value);
  /** False when nothing was changed. */
  bool RecordUndo();

  const ZolIDrwDimDimension_var _dimension;
  std::optional<ZolSketchEdition> _edition;
  const int _place;  // in the journal, when the dialog was opened
  bool _isChanged = false;

  ZolDlgCheckButton* _drivingCheck = nullptr;
  ZolDlgFrame* _valueFrame = nullptr;
  int _editorCount = 0;
  ZolIVrnParm_var _shown;
  ZolOwned<ZolDlgFrame> _editor;
};
