#pragma once
// The scene graph: representations (reps), their bags, and the tie to the model objects that they show.
//
// The reference that `new` gives belongs to the scene: Destroy drops it, and a bag destroys with itself what no
// other father holds. Whoever keeps a rep besides adds a reference; after Destroy the rep is empty.

#include <memory>

#include "Zol2DBoundingBox.h"
#include "ZolBaseUnknown.h"
#include "ZolGapList.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolList.h"
#include "ZolMath2D.h"

class ZolGraphicPrimitive;
class ZolManipulator;
class ZolRender;
class ZolRep;

/** Whoever shows or manipulates a rep, and follows what becomes of it. */
class ZolRepUser {
public:
  virtual ~ZolRepUser() = default;
  /** `changed`, which is the rep itself or something below it, looks different from now on, or has come or gone. */
  virtual void OnRepChanged(ZolRep* rep, ZolRep* changed) {}
  /** `by` is null when the rep is destroyed. */
  virtual void OnRepReplaced(ZolRep* old, ZolRep* by) = 0;
  virtual ZolManipulator* AsManipulator() { return nullptr; }
  /** The mouse has come to the rep: whoever shall react to it is wanted now. */
  virtual void OnRepTouched() {}
  virtual bool ShowsReps() const { return false; }
};

/** The model object behind a rep, held by a counted reference. The empty one stands for no object. */
class ZolModelIdentificator {
public:
  ZolModelIdentificator() = default;
  ZolModelIdentificator(ZolBaseUnknown* object) { SetNewId(object); }

  ZolBaseUnknown* GetObject() const { return _object; }
  void SetNewId(ZolBaseUnknown* object) { _object = object ? object->GetImpl() : nullptr; }
  bool operator==(const ZolModelIdentificator& other) const { return _object == other._object; }

private:
  ZolBaseUnknown_var _object;
};

typedef ZolList<ZolRep*> ZolListPtrZolRep;

/** Root of all reps: attributes, show and pick mode, fathers. */
class ZolRep : public ZolBaseUnknown {
  ZOL_CLASS(ZolRep);

public:
  ZolRep();
  ~ZolRep() override;

  const ZolGraphicAttributeSet& GetGraphicAttributeSet() const { return _attributes; }
  /** Sets all attributes; what a rep never set comes from its nearest father that did. */
  void SetGraphicAttributeSet(const ZolGraphicAttributeSet& attributes);
  /** The same attributes, and the same left to the fathers. */
  void TakeAttributes(const ZolRep& other);
  /** Sets some bits of a word of the attributes; the others are still inherited. */
  void SetAttributeBits(int word, unsigned int mask, unsigned int bits);
  void SetColorRGBA(unsigned int r, unsigned int g, unsigned int b, unsigned int a);
  void SetLineType(int type);
  void SetThickness(int pixels);
  /** Only stored: attributes are always inherited. */
  void SetInheritanceMode(unsigned int mode) { _inheritanceMode = mode; }
  unsigned int GetInheritanceMode() const { return _inheritanceMode; }
  /** The attributes with those of the fathers where this rep has none of its own. */
  ZolGraphicAttributeSet Inherit(const ZolGraphicAttributeSet& fathers) const;

  /** 1 hides the rep with all below it, 0 shows it. */
  void SetShowMode(int hide, int reserved = 0);
  int IsHidden() const { return _hidden; }
  /** 1: neither the rep nor anything below it can be picked. */
  void SetPickMode(int unpickable);
  int GetPickMode() const { return _unpickable; }

  /** The manipulator that this rep makes react to the mouse, or null; no reference. */
  ZolManipulator* GetManipulator() const;
  /** By the mouse. */
  void Touch();

  int GetChildCount() const { return static_cast<int>(_children.size()); }
  /** From 1, in order; null outside. */
  ZolRep* GetChild(int i) const;
  /** Of a child, from 1; 0 for others. */
  int GetPosition(const ZolRep* child) const;
  int GetFatherCount() const { return _fathers.Size(); }
  /** From 1; null outside. */
  ZolRep* GetFather(int i) const;

  /** Takes the rep out of the scene with what it owns. Only the first call counts. */
  void Destroy();
  int IsDestroyed() const { return _destroyed; }
  /** Destroys the children that nobody else holds, and detaches the others. */
  void DestroyChildren();

  /** Number of the part of the object that this rep draws; 0 none. */
  void SetSubElement(int part) { _subElement = part; }
  int GetSubElement() const { return _subElement; }

  /** The rep does not keep its object alive, so an object may own its reps. */
  void SetIdentificator(const ZolModelIdentificator& object);
  ZolModelIdentificator GetIdentificator() const;

  virtual void DrawShading(ZolRender& render, int level) {}

  enum Side { Under, Over };
  /** Where both have the same father, this rep is drawn just before the other one or just after it, unless it lies on that
   * side already. */
  void PutBeside(const ZolRep* other, Side side);
  /** `by` takes this rep's place in every father and with every user. */
  void ReplaceBy(ZolRep* by);
  void LeaveFathers();
  /** Whether it lies in another rep or in a viewpoint. One that only a handle holds does not. */
  bool IsShown() const { return GetFatherCount() || IsInViewpoint(); }
  /** Whether some viewpoint shows it. */
  bool IsVisible() const;
  /** Someone else destroys this rep: a bag only detaches it. */
  void SetKept(int kept) { _kept = kept != 0; }
  int IsKept() const { return _kept; }
  /** Tells its users that the rep looks different from now on. */
  void Changed() { TellChange(this); }
  void AddUser(ZolRepUser* user);
  void RemoveUser(ZolRepUser* user);

protected:
  // What bags publish.
  void AddChild(ZolRep* child);
  void RemoveChild(ZolRep* child);
  const ZolGapList<ZolRep*>* GetChildList() const { return &_children; }

  bool HasOwnAttributes() const { return _own[0] || _own[1]; }
  /** Destroys what the rep owns besides its children. */
  virtual void DestroyContent() {}

private:
  bool IsInViewpoint() const;
  void TellChange(ZolRep* changed);
  void ReplaceChild(ZolRep* child, ZolRep* by);

  ZolGapList<ZolRep*> _children;
  ZolListPtrZolRep _fathers;
  mutable int _place = 0;                            // where it was last seen among a father's children
  std::unique_ptr<std::vector<ZolRepUser*>> _users;  // few reps have any
  ZolBaseUnknown_WR _object;
  ZolGraphicAttributeSet _attributes;
  unsigned int _own[2] = {0, 0};  // the attribute bits that this rep has set itself
  unsigned int _inheritanceMode = 0;
  int _subElement = 0;
  bool _hidden = false, _unpickable = false, _kept = false, _destroyed = false;
};

/** A flat rep. As it stands, an empty placeholder. */
class Zol2DRep : public ZolRep {
  ZOL_CLASS(Zol2DRep);

public:
  Zol2DRep() = default;

  void SetBoundingElement(const Zol2DBoundingBox& box) { _box = box; }
  const Zol2DBoundingBox& GetBoundingElement() const { return _box; }
  /** Recomputes the box, with 1 those of the children first. */
  virtual void ComputeBoundingElement(int recursive) {}

private:
  Zol2DBoundingBox _box;
};

/** Ordered children under one placement. */
class Zol2DBagRep : public Zol2DRep {
  ZOL_CLASS(Zol2DBagRep);

public:
  Zol2DBagRep() = default;
  static Zol2DBagRep* CreateRep() { return new Zol2DBagRep; }

  using ZolRep::AddChild;
  using ZolRep::GetChildList;
  using ZolRep::RemoveChild;  // without destroying
  /** Takes the rep of an object that has come to lie below the one shown here. */
  virtual void AddMember(ZolRep* member) { AddChild(member); }

  void SetMatrix(const Zol3x3Matrix& matrix);
  const Zol3x3Matrix& GetMatrix() const { return _matrix; }

  void DrawShading(ZolRender& render, int level) override;
  void ComputeBoundingElement(int recursive) override;

private:
  Zol3x3Matrix _matrix;
};

/** Owns graphic primitives, each with attributes of its own. */
class Zol2DCustomRep : public Zol2DRep {
  ZOL_CLASS(Zol2DCustomRep);

public:
  Zol2DCustomRep();
  Zol2DCustomRep(ZolGraphicPrimitive* primitive, const ZolGraphicAttributeSet& attributes);
  ~Zol2DCustomRep() override;

  void AddGP(ZolGraphicPrimitive* primitive, const ZolGraphicAttributeSet& attributes);
  int GetGPCount() const { return static_cast<int>(_primitives.size()); }
  /** From 1; null outside. */
  ZolGraphicPrimitive* GetGP(int i) const;
  /** To be changed in place. An index outside 1 to GetGPCount() throws std::out_of_range. */
  ZolGraphicAttributeSet& GetGPAttributeSet(int i);
  /** The new primitive takes place and attributes; the caller destroys the old one. */
  void ReplaceGP(ZolGraphicPrimitive* old, ZolGraphicPrimitive* by);

  void DrawShading(ZolRender& render, int level) override;
  void ComputeBoundingElement(int recursive) override;

protected:
  void DestroyContent() override;

private:
  struct Primitive {
    ZolGraphicPrimitive* shape;
    ZolGraphicAttributeSet attributes;
  };
  std::vector<Primitive> _primitives;
};
