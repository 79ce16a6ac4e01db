#pragma once
#include <map>
#include <set>

#include "ZolAnnotationObject.h"
#include "ZolIDftWelding.h"

/** A welding symbol. Its codes and names are those of the published symbol lists. */
class ZolWeldingObject : public ZolAnnotationObject {
  ZOL_CLASS(ZolWeldingObject);

public:
  ZolWeldingObject() : ZolAnnotationObject("DrwWelding") {}
  const char* GetStyleType() const override { return "WeldingSymbol"; }

  HRESULT GetElementarySymbol(int side, int position, ZolUnicodeString& name);
  HRESULT GetElementarySymbol(int side, int position, int& code);
  HRESULT SetElementarySymbol(int side, int position, const ZolUnicodeString& name);
  HRESULT SetElementarySymbol(int side, int position, int code);
  HRESULT GetSupplementarySymbol(int side, int position, ZolUnicodeString& name);
  HRESULT GetSupplementarySymbol(int side, int position, int& code);
  HRESULT SetSupplementarySymbol(int side, int position, const ZolUnicodeString& name);
  HRESULT SetSupplementarySymbol(int side, int position, int code);
  HRESULT GetFinishingSymbol(int side, ZolUnicodeString& name);
  HRESULT GetFinishingSymbol(int side, int& code);
  HRESULT SetFinishingSymbol(int side, const ZolUnicodeString& name);
  HRESULT SetFinishingSymbol(int side, int code);
  HRESULT GetText(int field, ZolUnicodeString& text);
  HRESULT SetText(int field, const ZolUnicodeString& text);

  HRESULT GetTextSide(int& side) { return Read(TextSide, 0, _textSide, side); }
  HRESULT SetTextSide(int side) { return WriteChoice(_textSide, side); }
  /** Above (0) or below (1) the dashed identification line, which not every standard has. */
  HRESULT GetReferenceLinePosition(int& position)
  {
    if (!HasIdentificationLine()) return ZolNotApplicable;
    return Read(ReferenceLinePosition, 0, _referenceLine, position);
  }
  HRESULT SetReferenceLinePosition(int position) { return WriteChoice(_referenceLine, position); }
  HRESULT GetTail(int& on) { return Read(Tail, 0, _tail, on); }
  HRESULT SetTail(int on) { return WriteChoice(_tail, on); }
  HRESULT GetAllAround(unsigned char& on) { return Read(AllAround, 0, _isAllAround, on); }
  HRESULT SetAllAround(unsigned char on) { return Assign(_isAllAround, on != 0), S_OK; }
  HRESULT GetFieldWeld(unsigned char& on) { return Read(FieldWeld, 0, _isFieldWeld, on); }
  HRESULT SetFieldWeld(unsigned char on);
  HRESULT GetStaggered(unsigned char& on) { return Read(Staggered, 0, _isStaggered, on); }
  HRESULT SetStaggered(unsigned char on);

  HRESULT SetPoint(double x, double y, int) { return SetPosition(x, y); }
  /** The 3D weld that it shows. A status other than 0 tells why it cannot be reached. */
  void Associate(ZolBaseUnknown* weld, int status);
  HRESULT IsAssociated(unsigned char& associated) { return associated = _isAssociated, S_OK; }
  HRESULT GetTarget(ZolBaseUnknown_var& target, int& status, int, int);

  /** What a standard may not use. Texts have the number of their field, symbols 10 times the side plus the position. */
  enum Item {
    ElementarySymbol,
    SupplementarySymbol,
    FinishingSymbol,
    Text,
    TextSide,
    ReferenceLinePosition,
    Tail,
    AllAround,
    FieldWeld,
    Staggered
  };
  void SetUnused(Item item, int number = 0) { _unused.insert({item, number}); }
  ZolMathVector2D GetContentSize() override;
  /** Its tail stays away from its leader. */
  bool IsTurnedOverInMirror(bool isSideways) const override { return !isSideways; }

  // Leaders start at the ends of the reference line, which goes through the middle of the box.
  bool IsAllowed(int location) override { return location == LeftEnd || location == RightEnd; }
  int GetNearestLocation(const ZolMathPoint2D& next) override;
  bool IsShapedByLeaders() override { return true; }
  /** Then its tail is on the left. */
  bool IsLedFromRight();

protected:
  ZolWeldingObject(const ZolWeldingObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolWeldingObject(*this); }

private:
  enum { RightEnd = 6, LeftEnd = 8 };
  static bool HasIdentificationLine();
  /** Symbols by item, then by the number above. */
  HRESULT ReadSymbol(Item item, int number, int& code);
  HRESULT ReadSymbol(Item item, int number, ZolUnicodeString& name);
  HRESULT WriteSymbol(Item item, int number, int code);
  HRESULT WriteSymbol(Item item, int number, const ZolUnicodeString& name);
  /** The symbol grows away from its leader. */
  template <class Content>
  void WriteContent(Content& content, const Content& value);
  template <class Value, class Out>
  HRESULT Read(Item item, int number, const Value& value, Out& out)
  {
    if (_unused.count({item, number})) return ZolNotApplicable;
    out = value;
    return S_OK;
  }
  HRESULT WriteChoice(int& field, int value);

  std::map<std::pair<Item, int>, int> _symbols;  // codes other than 0
  std::map<int, ZolUnicodeString> _texts;
  std::set<std::pair<Item, int>> _unused;
  ZolBaseUnknown_WR _weld;
  int _weldStatus = 0;
  bool _isAssociated = false;
  int _textSide = 0, _referenceLine = 0, _tail = 0;
  bool _isAllAround = false, _isFieldWeld = false, _isStaggered = false;
};
