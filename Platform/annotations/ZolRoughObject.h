/*
 * Describes a roughness symbol as a box that stands on its tip, or hangs from it when inverted.
 * GetContentSize gives the size in terms of the font, GetBox places it by the inversion flag, and
 * the way out and the start of leaders are both derived from that box. Whatever changes the flag
 * should therefore go through TurnOver, which also moves the followers.
 */
#pragma once
#include "ZolAnnotationObject.h"
#include "ZolIDftRough.h"

/** A roughness symbol; its eight texts are children. */
class ZolRoughObject : public ZolAnnotationObject {
  ZOL_CLASS(ZolRoughObject);

public:
  ZolRoughObject();
  const char* GetStyleType() const override { return "RoughnessSymbol"; }

  HRESULT GetTextRange(DftRoughnessText number, ZolIDftTextRange_var& range);
  HRESULT GetAllAround(unsigned char& on) { return on = _isAllAround, S_OK; }
  HRESULT SetAllAround(unsigned char on) { return Assign(_isAllAround, on != 0), S_OK; }
  HRESULT GetSpecificationLine(unsigned char& on) { return on = _hasSpecificationLine, S_OK; }
  HRESULT SetSpecificationLine(unsigned char on) { return Assign(_hasSpecificationLine, on != 0), S_OK; }
  HRESULT GetInverted(unsigned char& on) { return on = _isInverted, S_OK; }
  HRESULT SetInverted(unsigned char on);
  HRESULT GetMode(int& mode) { return mode = _mode, S_OK; }
  HRESULT SetMode(int mode);
  HRESULT GetType(int index, int& type);
  HRESULT SetType(int index, int type);
  /** Of the symbol itself, in heights of a character. */
  static constexpr double Width = 2, Height = 3;
  ZolMathVector2D GetContentSize() override;
  ZolAnnotationBox GetBox() override;
  /** It stays on its tip. */
  bool IsTurnedOverInMirror(bool isSideways) const override { return isSideways; }
  // Points from the tip into the symbol, as long as the box is high; the sign follows the side on
  // which GetBox puts the box.
  ZolMathVector2D GetWayOut() override { return GetBox().height * (_isInverted ? -1 : 1); }
  void TurnOver() override;

  // Leaders start at its tip and do not slide.
  int GetLocationCount() override { return 1; }
  // Halfway along the width. GetBox has already shifted an inverted box by its height, so its far
  // edge, 1, is the same point as the near edge, 0, of an upright one.
  ZolMathPoint2D GetLocation(int) override { return GetBox().At(0.5, _isInverted ? 1 : 0); }
  int GetNearestLocation(const ZolMathPoint2D&) override { return 1; }
  ZolMathPoint2D GetStart(int location, const ZolMathPoint2D&) override { return GetLocation(location); }
  HRESULT SetStart(int, const ZolMathPoint2D&) override { return E_FAIL; }
  HRESULT GetDeltas(ZolListOfDouble&, ZolListPtrZolMathDirection2D&) override { return E_FAIL; }
  HRESULT GetAnchorBehavior(unsigned char&) override { return S_FALSE; }

protected:
  ZolRoughObject(const ZolRoughObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolRoughObject(*this); }
  /** It stays on its tip. */
  void MirrorAtPlace(bool isSideways) override
  {
    // A sideways mirror keeps the symbol on its side of the tip; only the other one swaps it.
    if (!isSideways) TurnOver();
  }

private:
  int _mode = 0, _type = 0;
  bool _isAllAround = false, _hasSpecificationLine = false, _isInverted = false;
};
