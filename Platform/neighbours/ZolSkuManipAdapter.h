#pragma once
#include "ZolManipulator.h"
#include "ZolOwned.h"

class ZolFrmEditor;

/**
 * Drags a selected object while no command runs. Derived classes make the manipulator, and say what its events mean.
 * A click goes to the element below the cursor.
 */
class ZolSkuManipAdapter : public ZolCommand {
  ZOL_CLASS(ZolSkuManipAdapter);
  ZOL_CATALOG(ZolSkuManipAdapter, ZolCommand);

public:
  /** The object takes the moves by the first interface, and is seen by the second. */
  ZolSkuManipAdapter(ZolBaseUnknown* object, ZolFrmEditor* editor, const ZolClassId& toManipulate,
                     const ZolClassId& visu);

  enum Status : int { Started = 0, Refused = 1 };
  /** Refused: the object cannot be moved, or is not seen. */
  virtual int StartSelectCmd(ZolFrmEditor* editor);
  virtual HRESULT EndSelectCmd(ZolFrmEditor* editor);

  /** A drag begins. */
  virtual void ResetManipulation() {}
  /** Sets the translation, from a step of the manipulator. */
  virtual HRESULT Transform(ZolCommand* sender, ZolNotification* notification) = 0;
  /** Sets the indicated point, from the begin of a drag. */
  virtual HRESULT Indicate(ZolCommand* sender, ZolNotification* notification) = 0;
  /** Questions of the sketcher, by their numbers from 1. */
  virtual bool IsCapable(int question) { return false; }
  virtual ZolMathTransformation2D GetViewToSheet() { return {}; }

protected:
  ZolBaseUnknown* GetObject() const { return _object; }
  ZolFrmEditor* FindEditor() const override;
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;

  ZolOwned<ZolManipulator> _manipulator;
  ZolMathPoint2D _indicatedPoint;
  ZolMathVector2D _translation;  // since the press, in view coordinates

private:
  void BeginDrag(ZolCommand* sender, ZolNotification* notification, void*);
  void Drag(ZolCommand* sender, ZolNotification* notification, void*);
  void EndDrag(ZolCommand* sender, ZolNotification* notification, void*);

  const ZolBaseUnknown_var _object;
  const ZolBaseUnknown_WR _editor;
  const ZolClassId _toManipulate, _visu;
  ZolMathPoint2D _pressPosition;
  bool _hasDragged = false;
};
