/*
 * Describes how an element is moved in 2D: the translate and rotate calls answer with a command,
 * and the movement itself arrives as a transformation through begin, move and end calls. The tie
 * hands all of them on to the implementing object, with the same transformation by reference, so a
 * change made to it there reaches the caller.
 */
#pragma once
#include "ZolCommand.h"

class ZolMathTransformation2D;
class ZolPathElement;
ZOL_FORWARD(ZolIEditMove2D);

/** How a selected element is moved: it gives the agent that carries its handles, and takes the moves. */
class ZolIEditMove2D : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIEditMove2D);

public:
  virtual ZolCommand* Translate() = 0;
  virtual ZolCommand* Translate(ZolPathElement* path) = 0;
  virtual ZolCommand* Rotate() = 0;
  virtual ZolCommand* Rotate(ZolPathElement* path) = 0;
  virtual void BeginMove(ZolMathTransformation2D& move) = 0;
  virtual void Move(ZolMathTransformation2D& move) = 0;
  virtual void EndMove(ZolMathTransformation2D& move) = 0;
};

/* The target needs both overloads of `Translate` and of `Rotate`. A class that declares just one
   of a pair hides an inherited other one, and its tie does not compile. */
template <class T>
struct TieZolIEditMove2D : ZolTie<ZolIEditMove2D, T> {
  using ZolTie<ZolIEditMove2D, T>::ZolTie;
  ZolCommand* Translate() override { return this->Target()->Translate(); }
  ZolCommand* Translate(ZolPathElement* path) override { return this->Target()->Translate(path); }
  ZolCommand* Rotate() override { return this->Target()->Rotate(); }
  ZolCommand* Rotate(ZolPathElement* path) override { return this->Target()->Rotate(path); }
  void BeginMove(ZolMathTransformation2D& move) override { this->Target()->BeginMove(move); }
  void Move(ZolMathTransformation2D& move) override { this->Target()->Move(move); }
  void EndMove(ZolMathTransformation2D& move) override { this->Target()->EndMove(move); }
};
