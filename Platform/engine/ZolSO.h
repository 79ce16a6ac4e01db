#pragma once
#include <unordered_set>

#include "ZolCallbackManager.h"

class ZolPathElement;

/** Ordered set of objects, mostly paths; an equal path is in it once. Indexed from 0. A path in it is
 * not to be changed. */
class ZolSO : public ZolBaseUnknown {
  ZOL_CLASS(ZolSO);

public:
  explicit ZolSO(int = 0) {}

  int GetSize() const { return static_cast<int>(_elements.size()); }
  /** Another number after each change of its elements. Sets with the same one hold the same. */
  unsigned GetVersion() const { return _version; }
  /** Not referenced; null outside. */
  ZolBaseUnknown* operator[](int index) const;
  /** Those of its elements that are paths. The set may change meanwhile. */
  std::vector<ZolVar<ZolPathElement>> GetPaths() const;
  /** Position by equality of paths, -1 when absent. */
  int Locate(ZolBaseUnknown* element) const;

  /** 1 when the set has changed. */
  virtual int AddElement(ZolBaseUnknown* element, int notify = 1);
  virtual int RemoveElement(ZolBaseUnknown* element, int notify = 1);
  virtual void Empty(int notify = 1);
  /** Union. */
  virtual void AddSO(ZolSO* other, int notify = 1);
  void Gather(ZolSO* other) { ZolSO::AddSO(other); }

  void InitElementList() { _next = 0; }
  /** Not referenced; null at the end. */
  ZolBaseUnknown* NextElement() { return (*this)[_next++]; }
  ZolBaseUnknown* GetNextElement() { return NextElement(); }

protected:
  /** For who knows that it is not in the set yet. */
  void Append(ZolBaseUnknown* element);

private:
  static unsigned s_lastVersion;

  struct Element {
    ZolBaseUnknown_var element;
    const ZolBaseUnknown* object;  // itself, or what the path leads to: equal elements have the same
  };
  std::vector<Element> _elements;
  std::unordered_multiset<const ZolBaseUnknown*> _objects;  // of all elements
  int _next = 0;
  unsigned _version = 0;
};

/** What entered and what left a selection set since its last notification. */
class ZolCSOChangeNotification : public ZolNotification {
  ZOL_CLASS(ZolCSOChangeNotification);

public:
  ZolSO* GetAddedElements() { return &_added; }
  ZolSO* GetRemovedElements() { return &_removed; }

private:
  ZolSO _added, _removed;
};

/** A set of the editor that tells its changes: at once, or collected until DispatchChange. Ranks start at 1. */
class ZolSelectionSet : public ZolSO {
public:
  ZolBaseUnknown* GetElement(int rank) const { return (*this)[rank - 1]; }

  int AddElement(ZolBaseUnknown* element, int notify = 1) override;
  int RemoveElement(ZolBaseUnknown* element, int notify = 1) override;
  void Empty(int notify = 1) override;
  /** Exactly the given elements are left. */
  void AddSO(ZolSO* other, int notify = 1) override;

  void DispatchChange();
  /** Drops the paths that go through deleted objects; true when there were any. */
  bool RemoveDeleted();
  ZolCallbackManager* GetCallbackManager() override { return &_callbacks; }

protected:
  /** What enters or leaves this set enters or leaves its follower too. */
  void SetFollower(ZolSelectionSet* follower) { _follower = follower; }

private:
  ZolCallbackManager _callbacks;
  ZolSelectionSet* _follower = nullptr;
  ZolCSOChangeNotification _change;         // what is not dispatched yet
  std::pair<unsigned, unsigned> _lookedAt;  // for deleted elements: the versions of the set and of the model
};

/** What is highlighted. */
class ZolHSO : public ZolSelectionSet {
  ZOL_CLASS(ZolHSO);
};

/** What the cursor offers to take. */
class ZolPSO : public ZolSelectionSet {
  ZOL_CLASS(ZolPSO);
};

/** The current selection; it is highlighted too. */
class ZolCSO : public ZolSelectionSet {
  ZOL_CLASS(ZolCSO);

public:
  explicit ZolCSO(ZolHSO* highlighted = nullptr) { SetFollower(highlighted); }
};

/** The dialog agents that the tool palette shows. */
class ZolSDO : public ZolSelectionSet {
  ZOL_CLASS(ZolSDO);
};
