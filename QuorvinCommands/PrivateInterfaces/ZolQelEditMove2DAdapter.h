#pragma once
#include "ZolIEditMove2D.h"
#include "ZolMath2D.h"

/** Base of the extensions that let an element be moved in its view: on the current sheet, when nothing there is locked. */
class ZolQelEditMove2DAdapter : public ZolIEditMove2D {
public:
  // Only picked elements are moved.
  ZolCommand* Translate() override;
  ZolCommand* Rotate() override;

  ZolCommand* Translate(ZolPathElement* path) override;
  ZolCommand* Rotate(ZolPathElement* path) override;

  void BeginMove(ZolMathTransformation2D&) override {}
  void Move(ZolMathTransformation2D&) override {}
  void EndMove(ZolMathTransformation2D&) override {}

  int CanUseMovePanel() const { return 0; }

protected:
  // Null when the element cannot be moved so.
  virtual ZolCommand* CreateTranslateCommand(ZolPathElement* path) = 0;
  virtual ZolCommand* CreateRotateCommand(ZolPathElement* path) = 0;
  /** Refuses the move whatever the context. */
  virtual unsigned char PreCheck() { return true; }

private:
  bool CanMove(ZolPathElement* path);
  unsigned char IsContextValid(ZolPathElement* path);
};
