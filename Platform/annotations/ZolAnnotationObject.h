#pragma once
#include <cmath>

#include "ZolAnnotationBox.h"
#include "ZolAssociativeLink.h"
#include "ZolLeaderCarrier.h"
#include "ZolTextLook.h"
#include "ZolViewMeasure.h"

class ZolStyleObject;
ZOL_FORWARD(ZolIDrwAnnFrame, ZolIDrwAssociativeOrientation, ZolIDrwAssociativePosition, ZolIDrwTextStyle);

/** A success that says more: the object has several values, which are not given. */
constexpr HRESULT ZolSeveralValues = 0x40202;

/** The code of the symbol that the current style of a type names; 0 without one. */
int ZolFindStyleSymbol(const char* styleType, const char* parameter);

/**
 * Base of every annotation, dimensions included: where it stands, how it looks, its leaders and its links. The
 * interfaces that all annotations offer are ties on it.
 * Its box is not kept: it follows from position, anchor, angle and content whenever it is asked, and so do the starts of
 * the leaders. Derived classes give the size of their content, or a box of their own.
 */
class ZolAnnotationObject : public ZolFeatureObject, public ZolLeaderCarrier, public ZolFollower {
  ZOL_CLASS(ZolAnnotationObject);

public:
  explicit ZolAnnotationObject(const ZolString& typeName);

  // ---- place
  virtual HRESULT GetPosition(double& x, double& y);
  virtual HRESULT SetPosition(double x, double y, int mode = 0);
  HRESULT Translate(double dx, double dy);
  void Transform(const ZolMathTransformation2D& similarity) override;
  void AdaptToSheet(double ratio, double turn) override;
  virtual double GetAngle() { return _angle; }
  virtual HRESULT SetAngle(double degrees);
  int GetOrientationReference() { return _orientationReference; }
  HRESULT SetOrientationReference(int reference);
  /** Of the direction in the view from which its angle counts, in radians: the x axis of the sheet or that of the view. */
  double GetReferenceAngle() const;
  /** In which its text runs in the view, in radians: a text that flips is never upside down on the sheet. */
  double GetReadingAngle();
  /** Then it does so in mirrored instances, too. Of what an instance shows, the original counts. */
  bool StandsOnHead();
  virtual ZolAnnotationBox GetBox();
  /** Without the frame. */
  ZolAnnotationBox GetContentBox();
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topLeft,
                     ZolMathPoint2D& topRight);
  /** Nothing to do: whoever asks for the box gets the current one. */
  HRESULT Refresh() { return S_OK; }
  HRESULT Build() { return S_OK; }
  ZolViewMeasure GetViewMeasure() const { return ZolViewMeasure::Of(*this); }

  // ---- what holds it
  void Delete() override;
  void OnRestored() override;
  HRESULT GetOwner(ZolBaseUnknown_var& owner);
  HRESULT GetOwnerSymbol(ZolBaseUnknown_var& label);
  HRESULT GetSymbol(ZolBaseUnknown_var& label) { return GetOwnerSymbol(label); }
  HRESULT BuildPathFromView(ZolPathElement* path);
  HRESULT GetRepresentationLink(ZolBaseUnknown_var& object) { return object = nullptr, S_FALSE; }
  /** The 3D annotation that it presents. */
  HRESULT GetAnnotation(ZolBaseUnknown_var& annotation)
  {
    return annotation = _presented, _presented ? S_OK : S_FALSE;
  }
  void Present(const ZolBaseUnknown_var& annotation) { _presented = annotation; }

  // ---- flags
  HRESULT GetLock(unsigned char& locked) { return locked = _isLocked, S_OK; }
  HRESULT SetLock(unsigned char locked) { return Assign(_isLocked, locked != 0), S_OK; }
  HRESULT GetPickable(unsigned char& flag) { return flag = _isPickableInSymbol, S_OK; }
  HRESULT SetPickable(unsigned char flag) { return Assign(_isPickableInSymbol, flag != 0), S_OK; }
  /** Of annotations that hold others, such as labels and tables, these are isolated. */
  virtual HRESULT Isolate(int mode);

  // ---- look
#define ZOL_ACCESSORS(Type, Name, First)                                                          \
  HRESULT Get##Name(Type& value) { return GetCharacterProperty(&ZolCharacterLook::Name, value); } \
  HRESULT Set##Name(const Type& value) { return SetCharacterProperty(&ZolCharacterLook::Name, value); }
  ZOL_CHARACTER_PROPERTIES(ZOL_ACCESSORS)
#undef ZOL_ACCESSORS
#define ZOL_ACCESSORS(Type, Name, First)                               \
  HRESULT Get##Name(Type& value) { return value = _look->Name, S_OK; } \
  HRESULT Set##Name(const Type& value) { return SetProperty(&ZolTextLook::Name, value); }
  ZOL_ANNOTATION_PROPERTIES(ZOL_ACCESSORS)
#undef ZOL_ACCESSORS
  /** Whether an instance that would show it from behind turns it over in its place, sideways or else upside down. */
  virtual bool IsTurnedOverInMirror(bool isSideways) const { return false; }
  /** Only texts wrap. */
  virtual HRESULT IsWrapped(int&) { return E_FAIL; }
  virtual HRESULT SetWrappingWidth(int, double) { return E_FAIL; }
  virtual HRESULT GetWrappingWidth(double&) { return E_FAIL; }
  virtual HRESULT GetAnchorPoint(ZolDrwAnchorPoint& anchor) { return anchor = _anchor, S_OK; }
  using ZolLeaderCarrier::GetAnchorPoint;
  virtual HRESULT SetAnchorPoint(ZolDrwAnchorPoint anchor);
  virtual HRESULT GetSupportedAnchorTypes(int& count, const int*& codes)
  {
    return count = 0, codes = nullptr, S_OK;
  }
  /** Around its text. What consists of lines, such as a table, takes none: its box is as large as these. */
  virtual bool CanHaveFrame() const { return false; }
  HRESULT GetSupportedFrameTypes(int& count, const int*& codes);
  HRESULT GetSymbol(ZolUnicodeString& tag) { return tag = _look->symbol, S_OK; }
  HRESULT SetSymbol(const ZolUnicodeString& tag);
  HRESULT GetSupportedSymbols(ZolListValZolUnicodeString& tags);
  HRESULT GetFrame(ZolIDrwAnnFrame_var& frame);
  HRESULT GetTextStyle(ZolIDrwTextStyle_var& style) { return style = nullptr, S_OK; }
  /** Brings it up to date and tells its representations. */
  HRESULT Refresh(const int& context);
  virtual void SendModify();
  const ZolTextLook& GetLook() const { return *_look; }
  void TakeLook(const ZolAnnotationObject& other) { Assign(_look, other._look); }
  /** Takes text properties, anchor and angle from a style. */
  virtual void TakeStyle(ZolStyleObject& style);
  /** Of its type. */
  void ApplyCurrentStyle();
  /** The name under which the standard keeps the styles of this annotation. */
  virtual const char* GetStyleType() const { return "Text"; }

  /** Width and height without frame, in millimetres of the sheet. */
  virtual ZolMathVector2D GetContentSize() { return {}; }
  /** The characters that a property is read from: the annotation has one look for all, texts may have more. */
  virtual void VisitCharacterLooks(const std::function<void(const ZolCharacterLook&)>& visit)
  {
    visit(_look->characters);
  }
  virtual void ChangeCharacterLooks(const std::function<void(ZolCharacterLook&)>& change);
  void ScaleSizes(double ratio) override;

  // ---- links
  HRESULT CreateAssociativePosition(ZolBaseUnknown* reference, double value, unsigned char positioned,
                                    ZolAssPositioningBehavior behavior, ZolAssProjectingMode mode);
  HRESULT CreateAssociativeOrientation(ZolBaseUnknown* reference, ZolAssProjectingMode mode);
  HRESULT GetAssociativePosition(ZolIDrwAssociativePosition_var& link);
  HRESULT GetAssociativeOrientation(ZolIDrwAssociativeOrientation_var& link);
  HRESULT GetOrientationLink(ZolBaseUnknown_var& link);
  HRESULT RemoveAssociativePosition();
  HRESULT RemoveAssociativeOrientation();
  HRESULT IsAssociated(ZolBaseUnknown_var& element);
  /** Re-evaluates the links, then those of whatever follows this annotation. */
  HRESULT DoUpdate() override;
  /** The annotation now stands elsewhere, or its box has changed: whatever hangs on it follows. */
  void MoveFollowers();

  // ---- as an element that others attach to
  virtual HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points);
  virtual HRESULT GetDirections(const ZolMathPoint2D& p, double angle, ZolListPtrZolMathPoint2D& points,
                                ZolListPtrZolMathDirection2D& directions, int mode, int& count);
  /** The place nearest to a point on the lines that the projecting mode names. */
  virtual ZolPlaceOnLine FindPlaceOnLine(ZolAssProjectingMode, const ZolMathPoint2D&) { return {}; }
  virtual ZolMathPoint2D GetPointOnLine(const ZolPlaceOnLine&) { return {}; }
  /** Where such a line, which goes on beyond its ends, is nearest to a point. */
  virtual ZolMathLine2D GetTangent(int line, const ZolMathPoint2D&) { return {}; }

  // ---- leaders
  int GetLocationCount() override { return ZolAnnotationBox::LeaderLocations; }
  /** A leader starts at the centre only when the user says so. */
  bool IsAllowed(int location) override { return location < ZolAnnotationBox::LeaderLocations; }
  ZolMathPoint2D GetLocation(int location) override;
  int GetNearestLocation(const ZolMathPoint2D& next) override;
  ZolMathPoint2D GetStart(int location, const ZolMathPoint2D& next) override;
  HRESULT SetStart(int location, const ZolMathPoint2D& point) override;
  bool Covers(const ZolMathPoint2D& point) override { return GetBox().Covers(point); }
  int GetStyleSymbol() override;
  virtual HRESULT GetDeltas(ZolListOfDouble& lengths, ZolListPtrZolMathDirection2D& directions);
  HRESULT SetLeaderValue(int location, const double& value);
  HRESULT GetLeaderValue(int location, double& value);
  HRESULT Slide(double dx, double dy);
  virtual HRESULT GetAnchorBehavior(unsigned char& specific) { return specific = _hasSpecificAnchor, S_OK; }
  virtual HRESULT SetAnchorBehavior(unsigned char specific)
  {
    return Assign(_hasSpecificAnchor, specific != 0), S_OK;
  }

  // ---- ZolFollower
  /** What is alive, in the same view, and does not follow this annotation. */
  bool CanFollow(ZolBaseUnknown* element) override;
  /** Whether the element follows this annotation, directly or over others, with its box as what holds it or because the
   * annotation holds it. */
  bool IsFollowedBy(ZolBaseUnknown* element) const;
  ZolMathPoint2D GetFollowingPoint(int end) override;
  void Follow(int end, const ZolMathPoint2D& point) override;
  bool LiesOnCurves() const override { return false; }
  double GetFollowingAngle() override;
  void FollowAngle(double angle) override;
  void KeepPlace() override { KeepPart(PlacePart); }

protected:
  /** Without what it holds. In a mirror it stays readable, in the place of its image. */
  void TransformAlone(const ZolMathTransformation2D& similarity);

  ZolAnnotationObject(const ZolAnnotationObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolAnnotationObject(*this); }
  enum Part { LookPart = 1, PlacePart = 2, ContentPart = 4, FormPart = 8 };
  int GetFollowedPart(const void* field) const override;
  void TakeParts(const ZolFeatureObject& original, int parts) override;
  ZolFeatureObject& GetFeature() override { return *this; }

  virtual void ChangeLook(const std::function<void(ZolTextLook&)>& change);
  /** One of its annotations stands elsewhere, has another box, or is gone. */
  virtual void OnMemberChanged() {}
  /** An undo or redo has changed one of them. */
  virtual void OnMemberRestored() {}

private:
  /** Answers how much the map enlarges. */
  double TransformPlace(const ZolMathTransformation2D& similarity);
  /** What lay to the right of its place lies to its left now, or above it what lay below. */
  virtual void MirrorAtPlace(bool isSideways);
  void TellHolder(void (ZolAnnotationObject::*call)());

  template <class V>
  HRESULT GetCharacterProperty(V ZolCharacterLook::*property, V& value)
  {
    const V* common = nullptr;
    V first{};
    bool differs = false;
    VisitCharacterLooks([&](const ZolCharacterLook& look) {
      if (!common) first = look.*property, common = &first;
      differs |= !(look.*property == first);
    });
    if (differs) return ZolSeveralValues;
    value = first;
    return S_OK;
  }
  template <class V>
  HRESULT SetCharacterProperty(V ZolCharacterLook::*property, const V& value)
  {
    if constexpr (std::is_same_v<V, double>) {  // the size
      ZOL_CHECK_TRUE(std::isfinite(value) && value >= 0, return E_INVALIDARG);
    }
    ChangeCharacterLooks([&](ZolCharacterLook& look) { look.*property = value; });
    return S_OK;
  }
  template <class V>
  HRESULT SetProperty(V ZolTextLook::*property, const V& value)
  {
    if constexpr (std::is_same_v<V, double>) {
      ZOL_CHECK_TRUE(std::isfinite(value), return E_INVALIDARG);
    }
    ChangeLook([&](ZolTextLook& look) { look.*property = value; });
    return S_OK;
  }
  double GetAngleInView() { return GetAngle() * ZolDegreeToRadian + GetReferenceAngle(); }
  /** The direction in which a start slides from its location, in the view. */
  ZolMathDirection2D GetSlideDirection(int location);

  ZolNumber _x = 0, _y = 0;
  ZolNumber _angle = 0;  // in degrees
  ZolSharedLook _look;
  std::vector<std::pair<int, ZolNumber>> _leaderValues;  // few leaders have slid
  ZolDrwAnchorPoint _anchor = ZolDrwAnchorTopLeft;
  int _orientationReference = 0;
  bool _isLocked = false;
  bool _isPickableInSymbol = false;
  ZolBaseUnknown_var _presented;
  bool _hasSpecificAnchor = false;
};
