#pragma once
// Reps in space. They are recorded as the viewpoint sees them, but never picked.

#include <array>

#include "ZolPolyhedron.h"
#include "ZolRep.h"

class ZolSO;
class ZolViewpoint;

class Zol3DBoundingSphere {
public:
  Zol3DBoundingSphere() = default;
  Zol3DBoundingSphere(const ZolMathPointf& centre, float radius) : _centre(centre), _radius(radius) {}

  const ZolMathPointf& GetCenter() const { return _centre; }
  float GetRadius() const { return _radius; }
  /** An empty one has a negative radius. */
  int IsEmpty() const { return _radius < 0; }
  void Add(const Zol3DBoundingSphere& other);

private:
  ZolMathPointf _centre;
  float _radius = -1;
};

class Zol3DRep : public ZolRep {
  ZOL_CLASS(Zol3DRep);

public:
  /** Computed from what the rep holds. */
  const Zol3DBoundingSphere& GetBoundingElement() const
  {
    _sphere = ComputeSphere();
    return _sphere;
  }

protected:
  virtual Zol3DBoundingSphere ComputeSphere() const { return {}; }

private:
  mutable Zol3DBoundingSphere _sphere;
};

class Zol3DBagRep : public Zol3DRep {
  ZOL_CLASS(Zol3DBagRep);

public:
  static Zol3DBagRep* CreateRep() { return new Zol3DBagRep; }

  using ZolRep::AddChild;
  using ZolRep::GetChildList;
  using ZolRep::RemoveChild;

  void SetMatrix(const Zol4x4Matrix& matrix);
  const Zol4x4Matrix& GetMatrix() const { return _matrix; }

  void DrawShading(ZolRender& render, int level) override;

protected:
  Zol3DBoundingSphere ComputeSphere() const override;

private:
  Zol4x4Matrix _matrix;
};

/** Lays flat reps in a plane. */
class Zol2DTo3DRep : public Zol3DRep {
  ZOL_CLASS(Zol2DTo3DRep);

public:
  /** Null without a child. */
  static Zol2DTo3DRep* CreateRep(Zol2DRep* child, const ZolMathPointf& origin, const ZolMathVectorf& first,
                                 const ZolMathVectorf& second, int mode);

  using ZolRep::AddChild;
  using ZolRep::GetChildList;
  using ZolRep::RemoveChild;

  int GetMode() const { return _mode; }
  /** Two settings that callers switch on; only stored. */
  void SetSetting(int which, int value) { _settings[which != 0] = value; }
  int GetSetting(int which) const { return _settings[which != 0]; }

  void DrawShading(ZolRender& render, int level) override;

protected:
  Zol3DBoundingSphere ComputeSphere() const override;

private:
  Zol2DTo3DRep(const ZolMathPlane& plane, int mode) : _plane(plane), _mode(mode) {}

  ZolMathPlane _plane;
  int _mode;
  int _settings[2] = {0, 0};
};

/** Owns primitives, each with attributes of its own. */
class Zol3DCustomRep : public Zol3DRep {
  ZOL_CLASS(Zol3DCustomRep);

public:
  ~Zol3DCustomRep() override;
  static Zol3DCustomRep* CreateRep() { return new Zol3DCustomRep; }

  void AddGP(ZolGraphicPrimitive* primitive, const ZolGraphicAttributeSet& attributes);
  int GetGPCount() const { return static_cast<int>(_primitives.size()); }
  /** From 1; null outside. */
  ZolGraphicPrimitive* GetGP(int i) const;

  void DrawShading(ZolRender& render, int level) override;

protected:
  void DestroyContent() override;

private:
  std::vector<std::pair<ZolGraphicPrimitive*, ZolGraphicAttributeSet>> _primitives;
};

class Zol3DLineRep : public Zol3DRep {
  ZOL_CLASS(Zol3DLineRep);

public:
  /** Three coordinates a point; copied. */
  void Modify(const float* points, int count);
  const std::vector<ZolMathPoint>& GetPoints() const { return _points; }

  void DrawShading(ZolRender& render, int level) override;

protected:
  Zol3DBoundingSphere ComputeSphere() const override;

private:
  std::vector<ZolMathPoint> _points;
};

/** A leaf with a solid or surface behind it, seen by its edges. */
class ZolSurfacicRep : public Zol3DRep {
  ZOL_CLASS(ZolSurfacicRep);

public:
  /** Whether the attributes of the rep itself were set. */
  int HasOwnAttributeSet() const { return HasOwnAttributes(); }

  /** Further attribute sets, numbered from 0 to 2; 0 is answered for an index that was never set. */
  static constexpr int SecondaryCount = 3;
  void SetSecondaryAttributeSet(int which, int index, const ZolGraphicAttributeSet& attributes);
  int GetSecondaryIndex(int which) const { return _secondary.at(which).index; }
  const ZolGraphicAttributeSet& GetSecondaryAttributeSet(int which) const
  {
    return _secondary.at(which).attributes;
  }

  void SetBody(const ZolPolyhedron& body);
  const ZolPolyhedron& GetBody() const { return _body; }

  void DrawShading(ZolRender& render, int level) override;

protected:
  Zol3DBoundingSphere ComputeSphere() const override;

private:
  struct Secondary {
    int index = 0;
    ZolGraphicAttributeSet attributes;
  };
  std::array<Secondary, SecondaryCount> _secondary;
  ZolPolyhedron _body;
};

/** Children of flat and spatial bags alike; other reps take none. */
void ZolAddToBag(ZolRep* bag, ZolRep* child);
void ZolRemoveFromBag(ZolRep* bag, ZolRep* child);

/** The sphere around a rep in space, or around those in a flat bag; empty without any. */
Zol3DBoundingSphere Get3DBoundingSphereOf(const ZolRep* rep);

/** The sphere around what a viewpoint shows in space of the objects of a set. An element of a view counts with its box
 * on the view's plane. Empty when there is nothing. */
Zol3DBoundingSphere Get3DBoundingSphereOn(ZolSO* set, ZolViewpoint* viewpoint);
