#pragma once
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolUntilChange.h"

class ZolDimensionObject;
struct ZolDimensionFigure;

/** A system of dimensions, which are its children. It lays out their lines. */
class ZolDimensionSystemObject : public ZolFeatureObject {
  ZOL_CLASS(ZolDimensionSystemObject);

public:
  enum Type : int { Chained = 1, Stacked = 2, Cumulated = 3, Nested = 4 };
  explicit ZolDimensionSystemObject(Type type) : ZolFeatureObject("DrwDimSystem"), _type(type) {}

  Type GetType() const { return _type; }
  bool IsChained() const { return _type == Chained; }
  bool IsStacked() const { return _type == Stacked || _type == Nested; }
  bool IsCumulated() const { return _type == Cumulated; }
  std::vector<ZolDimensionObject*> GetDimensionObjects() const;
  /** The one that the others follow: the first. */
  ZolDimensionObject* GetReference() const;
  /** Before and after a dimension in a chain; those of other systems do without each other. */
  std::vector<ZolDimensionObject*> GetNeighbours(const ZolDimensionObject& dimension) const;
  /** Whether lengths of a chain lie upon each other, since their elements have changed places. */
  bool HasOverlaps();
  /** Values that stand beyond the lines make way for each other, further out: 0 next to the lines. */
  int FindRowOfValue(const ZolDimensionObject& dimension);
  /** Dimensions have changed: the others look as they leave them room. */
  void DrawRows();
  /** The same for one of which the value alone has changed. */
  void DrawRows(const ZolDimensionObject& changed);
  /** A dimension has gone for good: the others look as it leaves them room, and the system goes with the last one. */
  void LoseDimension();
  /** One of them has changed. */
  void AnnounceDimension(ZolDimensionObject* dimension);
  /** Its dimensions have changed; inside a bracket of BeginMove and EndMove the listeners hear of it once. */
  void AnnounceDimensions();
  /** One dimension line was moved from where it was: the others follow when they are stacked or cumulated with it. */
  void MoveOthers(const ZolDimensionObject& moved, const ZolDimensionFigure& from);

  // ---- ZolIDrwDimSystem
  HRESULT GetDimensions(ZolListValZolBaseUnknown_var& dimensions);
  int GetSystemType() { return _type; }
  HRESULT AddDimension(const ZolIDrwDimDimension_var& dimension, ZolBaseUnknown** out, int, int, int);
  HRESULT RemoveDimension(const ZolIDrwDimDimension_var& dimension);
  HRESULT AlignValues();
  HRESULT GetOneDimension(ZolBaseUnknown_var& dimension);

  // ---- ZolIDrwDimSystemMdl
  HRESULT Move(const ZolMathVector2D& alongAcross, int code, int flag);
  HRESULT BeginMove();
  HRESULT EndMove();
  HRESULT Explode(int flag);
  HRESULT AddDimension(const ZolAnnSelection* to, int complementarySector, int associative,
                       ZolIDrwDimDimension_var& dimension);
  HRESULT DoUpdate() override;

  // ---- ZolIDrwDimLineUp, ZolIDrwDimSystemPro, ZolIDrwStackedDimSystem
  HRESULT GetReferenceDimension(ZolIDrwDimDimension_var& dimension);
  HRESULT LineUp(const ZolMathPoint2D* at);
  HRESULT Restore();
  HRESULT SetAutoFunnel(int on);
  HRESULT HasAutoFunnel(int& on);
  HRESULT GetStackMode(int& mode);
  HRESULT SetStackMode(int mode);

  void Delete() override;
  void OnRestored() override;

  // ---- in its view
  HRESULT GetView(ZolIView_var& view);
  HRESULT BuildPathFromView(ZolPathElement* path);

protected:
  ZolDimensionSystemObject(const ZolDimensionSystemObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolDimensionSystemObject(*this); }

private:
  class Together;
  typedef std::unordered_map<const ZolDimensionObject*, int> Rows;

  Rows FindRowsOfValues() const;
  /** Lays the lines out from the present one of the reference dimension. */
  void LayOut();
  void AnnounceChanged();
  /** False when that was done already. */
  bool DrawInRow(ZolDimensionObject* dimension);
  /** The other lines go as far as one has gone; their values slide along them. On the other side of what they measure the
   * lines keep their order: away from it. */
  void CarryOthers(const ZolDimensionObject& moved, const ZolDimensionFigure& from,
                   const ZolMathVector2D& slide);
  /** One has come or gone. */
  void OnMembersChanged();

  const Type _type;
  int _stackMode = 1;
  bool _hasAutoFunnel = false;
  int _moves = 0;
  bool _isAnnouncementDue = false;
  int _brackets = 0;
  std::vector<ZolVar<ZolDimensionObject>> _changed;  // and not announced yet
  ZolUntilChange<bool> _hasOverlaps;
  ZolUntilChange<Rows> _rowsOfValues;
  ZolUntilChange<std::unordered_set<const ZolDimensionObject*>> _drawn;  // as the others leave them room
};
