#pragma once
#include <array>
#include <optional>

#include "DimFace.h"
#include "ZolAnnotationObject.h"
#include "ZolDimensionGeometry.h"
#include "ZolUntilChange.h"

class ZolDimensionSystemObject;
class ZolParameterObject;
ZOL_FORWARD(ZolIDimCst, ZolIDrwDimDimensionLine, ZolIDrwDimExtensionLine, ZolIDrwDimValue);

struct ZolDimensionMeasure {
  ZolDrwDimType type = ZolDrwDimDistance;
  std::vector<ZolMeasuredElement> elements;  // none: the source stands for itself
  ZolDimensionSource source;
  bool isOtherPart = false;  // of a closed curve
  ZolDimensionLayout layout;
  ZolBaseUnknown_WR reference;      // the element that gives the user's direction
  ZolNumber referenceAngle = 0;     // against it, in radians
  bool isInError = false;           // the elements do not fit any more
  std::optional<ZolNumber> driven;  // the value that the user has laid down, as it is shown
  bool operator==(const ZolDimensionMeasure&) const = default;
};

struct ZolDimensionLineLook {
  int lineRepresentation = 0;      // 0 plain, 1 with a secondary part, 2 value on a leader, 3 bent once
  ZolNumber bend = 0;              // 1, 3: from the second end to where the secondary part begins
  ZolMathVector2D leader{10, 10};  // the secondary part, or the leader from the middle of the line
  int symbolState = 0;
  int symbolCount = 2;
  std::array<int, 2> symbols{17, 17};  // by ZolQeuSymbol: filled arrows; 0 none
  int extendToCenter = 0;
  int positionMode = 1;                      // 0: the line keeps its place when the elements move
  ZolMathVector2D lineShift;                 // against the system
  std::optional<ZolMathPoint2D> beginPoint;  // far end of a foreshortened line
  ZolBaseUnknown_WR beginReference;
  struct BeginPlace {
    ZolNumber along = 0;  // from 0 to 1 at the ends of the reference
    ZolMathVector2D offset;
    bool operator==(const BeginPlace&) const = default;
  } beginPlace;  // of the begin point on its reference
  bool operator==(const ZolDimensionLineLook&) const = default;
};

struct ZolDimensionValueLook {
  ZolNumber valueShift = 0;  // along the line, from its middle
  int orientation = 0;       // 0 along the line, 1 horizontal, 2 vertical, 3 at the angle
  ZolNumber valueAngle = 0;  // in degrees
  int secondValue = 0;
  std::array<ZolDimFaceRecord, 2> faces;
  int chamferFormat = 1;
  bool operator==(const ZolDimensionValueLook&) const = default;
};

struct ZolExtensionLinesLook {
  struct Gap {
    int line;            // 1 or 2
    ZolNumber from, to;  // distances from the anchor
    bool operator==(const Gap&) const = default;
  };
  std::array<ZolNumber, 2> overruns{2, 2}, blankings{2, 2};  // on the sheet
  std::vector<Gap> gaps;
  struct Funnel {
    int mode = 0, side = 0;
    ZolNumber angle = 90, height = 5, width = 5;
    bool operator==(const Funnel&) const = default;
  };
  std::optional<Funnel> funnel;
  bool operator==(const ZolExtensionLinesLook&) const = default;
};

/** All that a dimension keeps. What it shows is computed from this whenever it is asked. */
struct ZolDimensionRecord : ZolDimensionMeasure,
                            ZolDimensionLineLook,
                            ZolDimensionValueLook,
                            ZolExtensionLinesLook {
  ZolUnicodeString GetSign(int face) const;
  /** Lays the line so that it is seen to run through a point. */
  void MoveLine(const ZolMathPoint2D& to);
  /** The next update keeps the begin point where it is to its reference now. */
  void TieBeginPoint();
  bool operator==(const ZolDimensionRecord&) const = default;
};

/** A dimension. Its faces for line, extension lines and value are extensions in sources of their own. */
class ZolDimensionObject : public ZolAnnotationObject {
  ZOL_CLASS(ZolDimensionObject);

public:
  enum LineRepresentation : int { PlainLine = 0, SecondaryPart = 1, ValueOnLeader = 2, BentLine = 3 };
  enum ValueOrientation : int { AlongLine = 0, Horizontal = 1, Vertical = 2, AtAngle = 3 };
  /** Symbols stand between the ends of the line, or outside of it and point inwards. */
  enum SymbolState : int {
    AutomaticSymbols = 0,
    BothInside = 1,
    BothOutside = 2,
    SecondOutside = 3,
    FirstOutside = 4
  };
  enum ExtendToCenter : int { AsByStandard = 0, ToCenter = 1, NotToCenter = 2 };

  explicit ZolDimensionObject(const ZolDimensionRecord& record);
  ~ZolDimensionObject() override;
  /** Null for an object that is no dimension. */
  static ZolDimensionObject* Find(const ZolBaseUnknown* object);
  bool CanHaveFrame() const override { return true; }

  const ZolDimensionRecord& GetRecord() const { return _record; }
  /** The one way to change a dimension: the listeners hear of it when something has changed. */
  HRESULT Modify(const std::function<void(ZolDimensionRecord&)>& change);
  ZolDimensionFigure GetFigure() const { return LayOut(_record); }
  ZolDimensionSystemObject* GetSystemObject() const;
  /** Whether the extension line 0 or 1 is drawn. */
  bool HasExtensionLine(int line) const;
  /** Where its visible part begins and ends, by the distance from its anchor. */
  std::pair<double, double> GetExtensionLimits(int line) const;
  /** The funnel of such a line. */
  std::optional<ZolDimensionRecord::Funnel> GetFunnel(int line) const;
  /** How far it sets the extension line aside, in the direction of the dimension line. */
  double GetFunnelWidth(int line) const;
  /** The ends of the dimension line by their distance from its middle, with the funnels. */
  std::pair<double, double> GetLineExtent() const;

  /** The value as it is shown: millimetres or degrees. */
  double GetStoredValue() const;
  /** The same as its constraint holds it. */
  double GetConstraintValue() const;

  /** The value as it is shown, with the texts before and after it. */
  ZolUnicodeString GetShownText() const;
  /** Everything that is written, from the lower left corner of the value's box. Lengths are those of the sheet. */
  struct ValueLayout {
    struct Text {
      ZolUnicodeString text;
      ZolMathPoint2D at;  // its own lower left corner
      double size;
    };
    std::vector<Text> texts;
    double width = 0;  // of the value; other texts may be longer
  };
  const ValueLayout& LayOutValue();
  bool HasTolerance();
  /** Where the secondary part or leader begins. */
  ZolMathPoint2D GetLeaderStart() const;
  /** The place of a value that the user has slid so far along the line from where it stands by itself. */
  ZolMathPoint2D GetValuePlace(double slid);
  /** The same as a distance from the middle of the line. */
  double GetValueShift(double slid);
  /** Between the ends of the line. */
  bool HasRoomForValue();
  /** The same for a line that runs through a circle, of which the value must not cover the outline. */
  bool HasRoomInCircle(const ZolDimensionFigure& figure);
  /** How much of a line in this direction the value takes. */
  double GetLengthOfValue(const ZolMathVector2D& line);
  /** Cumulated values stand at their own end of the line, beyond their extension line: clear of all others. */
  bool HasValueAtEnd() const;
  /** Beyond the lines of its system, as cumulated values and those that have no room in a chain. */
  bool IsValueInRow();
  /** Of the line on which the value stands. */
  ZolMathVector2D GetValueDirection();

  // ---- ZolIDrwDimDimension
  ZolDrwDimType GetDimType() { return _record.type; }
  HRESULT GetDimLine(ZolIDrwDimDimensionLine_var& line);
  HRESULT GetExtLine(ZolIDrwDimExtensionLine_var& line);
  HRESULT GetValue(ZolIDrwDimValue_var& value);
  HRESULT GetMeasuredValue(double& value);
  HRESULT GetValuePosition(int which, ZolMathPoint2D& position);
  HRESULT RestoreValuePosition();
  HRESULT GetDefinitionPoints(ZolMathPoint2D& first, ZolMathPoint2D& second);
  HRESULT Move(const ZolMathPoint2D& point, int code, int propagate);
  HRESULT Move2DPart(const ZolMathPoint2D& point);
  HRESULT PlaceAt(const double point[2], int flag);
  HRESULT GetAngleSector(int& sector);
  HRESULT SetAngleSector(int sector);
  int GetHalfDimension() { return _record.layout.isHalf; }
  HRESULT SetHalfDimension(int half);
  HRESULT SetLineVector(const ZolMathVector2D& shift);
  HRESULT GetConstraint(ZolIDimCst_var& constraint);
  HRESULT GetParameters(ZolListValZolBaseUnknown_var& parameters);

  // ---- ZolIDrwDimDimensionMdl
  using ZolAnnotationObject::Update;
  HRESULT Update(int what);
  HRESULT GetMeasuringMode(int& measure, int& representation, ZolBaseUnknown_var& reference, double& angle);
  HRESULT SetMeasuringMode(int measure, int representation, const ZolBaseUnknown_var& reference,
                           double angle);
  HRESULT SetMeasuringMode(int measure, int representation, int reserved);
  /** False when there are no such codes, or nothing to measure with them. */
  bool CanBeMeasured(int measure, int representation) const;
  int IsInError(int reserved);
  HRESULT SwitchRadiusDiameter();
  HRESULT Reroute(ZolListPtrZolAnnSelection& parents, int reserved);
  /** Measures the other part of a closed curve. */
  HRESULT InvertPart();
  HRESULT GetElements(ZolListValZolBaseUnknown_var& elements);
  bool HasLostElements() const { return ZolAreAllLost(_record.elements); }
  HRESULT GetExtensionSides(int& first, int& second);
  HRESULT GetText(ZolBaseUnknown_var& text);
  HRESULT BeginMove();
  HRESULT EndMove();
  HRESULT DoUpdate() override;

  // ---- ZolIDftDimCumulate, ZolIDftElementInSystem, ZolIDftDimChamfer
  HRESULT IsCumulated() const;
  void SetCumulated(bool on) { Assign(_isCumulated, on); }
  HRESULT GetSystem(ZolBaseUnknown_var& system);
  HRESULT SetValueFormat(int format);
  HRESULT GetValueFormat(int& format);
  HRESULT SetRepresentation(int representation);
  HRESULT GetRepresentation(int& representation);

  // ---- as an annotation: its box is that of the value
  /** With the last dimension of a system goes the system. */
  void Delete() override;
  HRESULT GetPosition(double& x, double& y) override;
  HRESULT SetPosition(double x, double y, int mode = 0) override;
  double GetAngle() override;
  HRESULT SetAngle(double degrees) override;
  ZolAnnotationBox GetBox() override;
  /** About whose middle the value is turned over where a mirror would show it from behind: it stays above its line. */
  ZolAnnotationBox GetRoomInMirror();
  /** Beyond the extension lines, which then cannot cross it, and beyond so many other values. */
  ZolAnnotationBox GetBoxAtEnd(int row);
  /** To a value above or below its line, on which the box stands. Inside of an arc the ends of the value come nearer to it. */
  double GetGapBesideLine(const ZolAnnotationBox& onLine, bool isAbove);
  void Transform(const ZolMathTransformation2D& similarity) override;
  void ScaleSizes(double ratio) override;
  /** Its value goes on standing as its orientation says. */
  void AdaptToSheet(double ratio, double) override { ScaleSizes(ratio); }
  void OnRestored() override;
  void LetGo(ZolFeatureObject* target) override;
  ZolFeatureObject* GetCompanion() const override;

  // ---- what hangs on its lines
  ZolPlaceOnLine FindPlaceOnLine(ZolAssProjectingMode mode, const ZolMathPoint2D& point) override;
  /** On an extension line from its anchor to the dimension line, and beyond. */
  ZolMathPoint2D GetPointOnLine(const ZolPlaceOnLine& place) override;
  ZolMathLine2D GetTangent(int line, const ZolMathPoint2D& point) override;
  /** That of the nearest line, as a text is read along it. */
  HRESULT GetDirections(const ZolMathPoint2D& p, double angle, ZolListPtrZolMathPoint2D& points,
                        ZolListPtrZolMathDirection2D& directions, int mode, int& count) override;

  const char* GetStyleType() const override;
  /** The values of a system make way for each other. */
  void SendModify() override;
  unsigned char IsAddLeaderAllowed(ZolBaseUnknown*, int) override { return 0; }

protected:
  ZolDimensionObject(const ZolDimensionObject& other);
  ZolFeatureObject* CreateCopy() const override { return new ZolDimensionObject(*this); }
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;
  ZolMathVector2D GetContentSize() override;

private:
  ValueLayout WriteOut();
  static bool TakeMode(ZolDimensionRecord& record, int measure, int representation);
  /** The source again from the elements as they are now. */
  static void Measure(ZolDimensionRecord& record);
  void Apply(const std::function<void(ZolDimensionRecord&)>& change);
  /** Takes the record, and links the elements that it names. */
  bool Take(const ZolDimensionRecord& record);
  /** The lines that it would have with another record. */
  ZolDimensionFigure LayOut(const ZolDimensionRecord& record) const;
  void Announce();
  ZolDimensionRecord _record;
  ZolVar<ZolParameterObject> _parameter;  // once somebody has asked for it
  ZolUntilChange<ValueLayout> _written;
  bool _isCumulated = false;
  int _moves = 0;
  bool _isAnnouncementDue = false;
};
