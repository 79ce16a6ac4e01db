#pragma once
#include <memory>
#include <optional>

#include "ZolAcquisitionAgent.h"
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolSketchingAssistant.h"

class ZolPlaneCurve;
class ZolRep;
ZOL_FORWARD(IDMCurve2D);

/**
 * Lets the user draw a curve by two presses, and is valued when it is complete; a rubber band shows what the next press would
 * give. The second press of a double click gives no point. Points are in sheet coordinates, in a layout view in the view's.
 */
class ZolComDYSGenericGeomCreation : public ZolAcquisitionAgent {
  ZOL_CLASS(ZolComDYSGenericGeomCreation);

public:
  /** Without effect: the curve is not cut at others. */
  void SetRelimitMode(int) {}

  /** The curve as it was drawn last, with a reference for the caller; null before. */
  IDMCurve2D* GetGeomData() const;
  /** The agents that work for this one; the last one is a ZolSketchingAssistant. */
  HRESULT GetAgents(ZolListValZolBaseUnknown_var& agents);

  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;
  /** The rubber band, on the sheet; null without one. */
  ZolRep* CreateBand() const;

protected:
  ZolComDYSGenericGeomCreation(ZolCommand* father, const ZolString& name);
  virtual std::unique_ptr<ZolPlaneCurve> CreateCurve(const ZolMathPoint2D& first,
                                                     const ZolMathPoint2D& second) const = 0;
  /** The point from which the curve is drawn. */
  void Begin(const std::optional<ZolMathPoint2D>& first);

private:
  void WaitAgain() override;
  virtual std::optional<ZolMathPoint2D> GetGivenStart() const { return std::nullopt; }

  const ZolOwned<ZolSketchingAssistant> _assistant;
  std::optional<ZolMathPoint2D> _first;
  ZolMathPoint2D _mouse;
  bool _hasBand = false;  // the mouse has moved since the first point
  ZolBaseUnknown_var _curve;
};

class ZolComDYSGenericLine : public ZolComDYSGenericGeomCreation {
  ZOL_CLASS(ZolComDYSGenericLine);

public:
  ZolComDYSGenericLine(ZolCommand* father, const ZolString& name, unsigned char, unsigned char, unsigned char)
      : ZolComDYSGenericGeomCreation(father, name)
  {}
  /** From now on lines begin here, so that one press completes them. */
  void SetStartPoint(const ZolMathPoint2D& start);

protected:
  std::unique_ptr<ZolPlaneCurve> CreateCurve(const ZolMathPoint2D& start,
                                             const ZolMathPoint2D& end) const override;

private:
  std::optional<ZolMathPoint2D> GetGivenStart() const override { return _start; }
  std::optional<ZolMathPoint2D> _start;
};

/** By its centre and a point on it. */
class ZolComDYSGenericCircleCtrRds : public ZolComDYSGenericGeomCreation {
  ZOL_CLASS(ZolComDYSGenericCircleCtrRds);

public:
  ZolComDYSGenericCircleCtrRds(ZolCommand* father, const ZolString& name, unsigned char, unsigned char,
                               unsigned char)
      : ZolComDYSGenericGeomCreation(father, name)
  {}

protected:
  std::unique_ptr<ZolPlaneCurve> CreateCurve(const ZolMathPoint2D& center,
                                             const ZolMathPoint2D& onCircle) const override;
};
