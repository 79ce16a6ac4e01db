#pragma once
#include "ZolBaseUnknown.h"

class ZolPrintFileImage;
class ZolPrintGenerator;

/** The paper. */
class ZolPrintForm {
public:
  /** Unit 0: millimetres. */
  void SetSize(float width, float height, int unit) { _width = width, _height = height; }
  void GetSize(float& width, float& height) const { width = _width, height = _height; }

private:
  float _width = 210, _height = 297;
};

/** How an image comes onto the paper. */
class ZolPrintParameters : public ZolBaseUnknown {
  ZOL_CLASS(ZolPrintParameters);

public:
  void SetMapToPaper(int on) { _mapsToPaper = on != 0; }
  void SetScale(float scale) { _scale = scale; }
  float GetScale() const { return _scale; }
  /** They move the image: its lower left corner stands at the left and the bottom one. */
  void SetMargins(float left, float right, float top, float bottom) { _left = left, _bottom = bottom; }
  void GetOrigin(float& x, float& y) const { x = _mapsToPaper ? _left : 0, y = _mapsToPaper ? _bottom : 0; }
  /** 0: white areas are left out, since the paper is white. */
  void SetWhitePixel(int on) { _printsWhite = on != 0; }
  bool PrintsWhite() const { return _printsWhite; }
  ZolPrintForm* GetCurrentForm() { return &_form; }

private:
  bool _mapsToPaper = true, _printsWhite = true;
  float _scale = 1, _left = 0, _bottom = 0;
  ZolPrintForm _form;
};

/** Something on which images are printed. Derived devices give themselves a generator when a print begins. */
class ZolPrintDevice : public ZolBaseUnknown {
  ZOL_CLASS(ZolPrintDevice);

public:
  ~ZolPrintDevice() override;

  /** 1 when all is printed. 0 for an image that cannot be read, of which nothing is printed, when the device does not
   * begin, and when the user interrupts the running task. */
  int Print(ZolPrintFileImage* image, ZolPrintParameters* parameters);
  /** Adds a reference, which is released after the print. */
  void SetGenerator(ZolPrintGenerator* generator);

  virtual int Begin(ZolPrintParameters& parameters) { return 1; }
  virtual void End() {}

private:
  ZolVar<ZolPrintGenerator> _generator;
};
