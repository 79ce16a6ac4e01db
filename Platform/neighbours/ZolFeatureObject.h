#pragma once
#include <memory>
#include <vector>

#include "ZolChange.h"
#include "ZolGapList.h"
#include "ZolISpecObject.h"
#include "ZolUnicodeString.h"

class ZolMathTransformation2D;
class ZolPathElement;
ZOL_FORWARD(ZolIView);

/**
 * Base of every model object: its place in the feature tree, its links, its names, and undo.
 * A father owns its children. A child knows its father, which it holds by a reference only while it is deleted, so that
 * its former place can still be asked.
 */
class ZolFeatureObject : public ZolISpecObject {
  ZOL_CLASS(ZolFeatureObject);

public:
  /** `typeName` is the component name under which extensions find the object. */
  explicit ZolFeatureObject(const ZolString& typeName);
  ~ZolFeatureObject() override;

  // ---- the tree; borrowed pointers, positions from 1
  /** Position 0 is the last one. A child that stands elsewhere moves. */
  void AddChild(ZolFeatureObject* child, int position = 0);
  /** Takes the child out without deleting it, to be put elsewhere. */
  void RemoveChild(ZolFeatureObject* child);
  int GetChildCount() const { return static_cast<int>(_children.size()); }
  /** Null outside the list. */
  ZolFeatureObject* GetChild(int position) const;
  /** The n-th child of a class, from 1, or null. */
  template <class T>
  T* FindChild(int n = 1) const
  {
    for (ZolFeatureObject* child : _children)
      if (T* const found = dynamic_cast<T*>(child); found && !--n) return found;
    return nullptr;
  }
  ZolFeatureObject* GetParent() const { return _father; }
  /** The topmost father, or the object itself. */
  ZolFeatureObject* GetRoot() const;
  /** 0 when it stands under no father. */
  int GetPosition() const;
  int IsUnder(const ZolFeatureObject* ancestor) const;
  /** The view that holds the object, at any depth; E_FAIL and a null handle without one. */
  HRESULT GetView(ZolIView_var& view) const;

  /** What belongs to the object without being one of its children: it knows its father, and is deleted with him. */
  virtual ZolFeatureObject* GetCompanion() const { return nullptr; }
  void Accompany(ZolFeatureObject* father) { _father = father; }
  /** The father is gone for good. */
  void EndCompany();

  /** Takes the object with its children out of the tree and empties the links to them. An undo brings it back. */
  virtual void Delete();
  /** Also when an object above it is deleted, or when its creation is undone. */
  int IsDeleted() const;
  int IsNull() const override { return IsDeleted(); }
  /** A new object without father: its data, copies of its children, and its links; those between copied objects join
   * the copies. */
  ZolFeatureObject* Clone() { return Clone({this}).front(); }
  /** The same for several objects, in their order; the links between them join their copies. With `children` the first has
   * copies of these alone. */
  static std::vector<ZolFeatureObject*> Clone(const std::vector<ZolFeatureObject*>& originals,
                                              const std::vector<ZolFeatureObject*>* children = nullptr);

  /** Carries what it shows to another place of its view, by a map that keeps angles; here what lies below it. */
  virtual void Transform(const ZolMathTransformation2D& similarity);
  /** Enlarges all that it measures in millimetres of the sheet. */
  virtual void ScaleSizes(double ratio) {}
  /** The sheet lies differently now in the coordinates around it: what is measured on the sheet keeps its look there, with
   * sizes times `ratio` and angles plus `turn`, in radians. */
  virtual void AdaptToSheet(double ratio, double turn);

  // ---- weak links to other features
  void AddLinkTo(ZolFeatureObject* target);
  /** Removes one link; a feature may have several to the same target. */
  void RemoveLinkTo(ZolFeatureObject* target);
  /** Whether it is deleted with the target, as the user's own work: not where it is locked. */
  virtual bool GoesWith(const ZolFeatureObject* target) const { return false; }
  /** The target is gone: drops the links to it. Overrides forget their own pointers and call this. */
  virtual void OnTargetDeleted(ZolFeatureObject* target);
  /** Keeps its place and shape from now on without the target, if it has had them from there. */
  virtual void LetGo(ZolFeatureObject* target) {}
  /** A target has told that it is different now: see UpdateState. */
  virtual void OnTargetUpdated() {}
  /** The features that have a link to this one, in the order of linking; one with several links stands there several
   * times. */
  std::vector<ZolFeatureObject*> GetLinkSources() const;
  std::vector<ZolFeatureObject*> GetLinkTargets() const;

  // ---- standing for another object, as the texts of a ditto do for those of its detail
  /** A copy stays like the original, part by part, until that part is changed here; it goes with the original. */
  void StandFor(ZolFeatureObject& original);
  /** From here on it is an object like any other. */
  void StandAlone();
  ZolFeatureObject* GetOriginal() const;
  std::vector<ZolFeatureObject*> GetStandIns() const;
  /** Some part of a stand-in is its own. */
  bool HasOwnParts() const;
  /** An undo or redo has changed the object. */
  void FollowRestored();
  /** Its colour or lines have changed, or whether it is shown. */
  void OnGraphicsChanged();

  // ---- ZolISpecObject
  ZolISpecObject* GetFather() override;
  HRESULT Update(const ZolBaseUnknown_var& domain = ZolBaseUnknown_var()) override;
  HRESULT UpdateState() override;
  HRESULT GetTypeName(ZolString& type) override;
  ZolBaseUnknown* GetContainer() override;
  ZolISpecObject* GetComponent(const ZolString& name) override;
  HRESULT SetComponent(const ZolString& name, ZolISpecObject* component) override;
  /** What Update runs. */
  virtual HRESULT DoUpdate() { return S_OK; }
  int GetUpdateCount() const { return _updateCount; }

  // ---- ZolIAlias: at first the type and a number, as in "Text.1"
  HRESULT GetAlias(ZolUnicodeString& alias);
  HRESULT SetAlias(const ZolUnicodeString& alias);
  /** For objects that are to have no name at all: they then offer no ZolIAlias. Called before anybody asks for it. */
  void SuppressAlias() { _hasNoAlias = true; }
  bool HasAlias() const { return !_hasNoAlias; }

  // ---- ZolIIcon, ZolILinkableObject, ZolIBuildPath
  HRESULT GetIconName(ZolUnicodeString& iconName);
  void SetIconName(const ZolUnicodeString& iconName);
  ZolBaseUnknown* GetDocument();
  /** Of the root; not referenced. Without one the root itself is the document. */
  void SetDocument(ZolBaseUnknown* document);
  HRESULT ExtractPathElement(ZolPathElement* contextPath, ZolPathElement** path);

  /** After an undo or redo that concerned the object: one event, ZolDelete or ZolModify. */
  virtual void OnRestored();

protected:
  /** For CreateCopy: the data alone, without father, children and links. */
  ZolFeatureObject(const ZolFeatureObject& other);
  ZolFeatureObject& operator=(const ZolFeatureObject&) = delete;
  /** Each class with data of its own returns `new X(*this)`. */
  virtual ZolFeatureObject* CreateCopy() const { return new ZolFeatureObject(*this); }
  /** A link of a copy goes to another object now. Overrides change their own pointers and call this. */
  virtual void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target);

  /** A part of a stand-in is its own, also when something else than the user comes to change it. */
  void KeepPart(int part);
  /** The part, a bit, to which a field belongs; 0 when stand-ins do not follow it. */
  virtual int GetFollowedPart(const void* field) const { return 0; }
  /** Without a record: whatever happens to the original happens to its stand-ins. */
  virtual void TakeParts(const ZolFeatureObject& original, int parts) {}
  /** It has got its place, not by an undo. */
  virtual void OnPlaced() {}

  /** The name that an object is made with, which is no change of it. */
  void InitAlias(const ZolUnicodeString& alias);
  /** Records a change that has just been made to this object. Every setter ends with it. */
  void Change(std::shared_ptr<ZolChange> change);
  /** Something changes that is not its own: it shall hear of an undo too. */
  void Touch();
  /** Writes a field and records it; false when it had that value already, but for rounding errors. */
  template <class T>
  bool Assign(T& field, std::type_identity_t<T> value)
  {
    if (field == value) return false;
    std::swap(field, value);
    Change(std::make_shared<ZolWrite<T>>(field, std::move(value)));
    return true;
  }

  ZolMetaClass* GetMetaObjectOf(ZolMetaClass* ownClass) const override;

private:
  struct Type;
  struct Links;
  struct Details;
  struct Place;
  class Move;
  class Link;

  Links& GetLinks();
  Details& GetDetails();
  Place GetPlace() const;
  void StandAt(const Place& place);
  void MoveTo(const Place& place);
  /** Places among the links of the source and of the target; -1 is the last one. */
  void AddLink(ZolFeatureObject* target, int ofSource = -1, int ofTarget = -1);
  void NoteChange(int part);
  void FollowOriginal(int parts);
  /** Removes the last one and answers where it stood. */
  std::pair<int, int> RemoveLink(ZolFeatureObject* target);
  /** ZolDelete when the object is deleted, else ZolModify. */
  void SendEvent();
  /** At its end. */
  void LeaveOthers();

  mutable const Type* _type;
  ZolFeatureObject* _father = nullptr;
  ZolGapList<ZolFeatureObject*> _children;
  std::unique_ptr<Links> _links;
  std::unique_ptr<Details> _details;  // what few objects have
  int _number = 0;                    // in its default name; 0 until it first stands in a tree
  mutable int _lastPosition = 0;      // from 0, where it was last seen among its brothers
  int _updateCount = 0;
  bool _isDeleted = false;
  bool _hasNoAlias = false;
};
