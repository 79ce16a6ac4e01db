#pragma once
#include "ZolAcquisitionAgent.h"
#include "ZolPathElement.h"

/** Picks elements: paths cut below their deepest element of a wanted type. */
class ZolPathElementAgent : public ZolAcquisitionAgent {
  ZOL_CLASS(ZolPathElementAgent);

public:
  explicit ZolPathElementAgent(const ZolString& name = "", const char* elementType = nullptr,
                               std::uint64_t behavior = 0);

  // Wanted types: names or identifiers of interfaces or classes. Without any, whole paths are taken.

  /** Replaces all. */
  void SetElementType(const char* type);
  void SetElementType(const IID& type);
  void AddElementType(const char* type);
  void AddElementType(const IID& type);
  /** Tried first, in their order. */
  void SetOrderedElementType(const char* type);
  void AddOrderedElementType(const char* type);
  int GetElementTypeSize() const { return static_cast<int>(_ordered.size() + _types.size()); }
  /** From 1; null outside. */
  const char* GetElementType(int i) const;

  /** The agent takes, or only looks at, what lies on top. Others are offered the topmost element that they can use. */
  void SetTopmostOnly() { _isTopmostOnly = true; }
  bool IsTopmostOnly() const { return _isTopmostOnly; }
  /** What only lies across others, which come first when the agent can use them too. */
  virtual bool GivesWay(const ZolPathElement& path) const { return false; }
  /** While on, it judges what is locked as if it were not. */
  virtual void OverlookLocks(bool on) {}

  // Value

  /** Not referenced; the last path of the list when there is one. */
  ZolPathElement* GetValue() const;
  void SetValue(ZolPathElement* path);
  void ResetValue() { SetValue(nullptr); }
  /** Null for agents that take one element. */
  ZolSO* GetListOfValues();
  void SetListOfValues(ZolSO* list);
  /** Judges a path as if it were picked; true keeps it as value without valuing the agent. */
  unsigned char TryValue(ZolPathElement* path);

  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;
  /** The path to go on with, a new reference; null refuses the pick. */
  virtual ZolPathElement* PrecheckPath(ZolPathElement* path);
  /** The path cut to the wanted type, a new reference; null without such an element. */
  virtual ZolPathElement* DecodePath(ZolPathElement* path);
  /** The same for a set. */
  virtual ZolSO* DecodeSO(ZolSO* set);

protected:
  bool TakesElements() const override { return true; }
  bool TakeSelection(ZolSO* selection) override;

private:
  struct Type {
    ZolString name;
    IID id;
    bool IsAnsweredBy(ZolBaseUnknown* object) const;
  };
  /** Precheck, types and filter; a refused candidate leaves value and notification as they were. */
  bool Take(ZolPathElement* path, ZolNotification* event);

  std::vector<Type> _ordered, _types;
  bool _isTopmostOnly = false;
};

/** Answers the path under the cursor, wherever the point is. */
class ZolIndicatePathElement : public ZolPathElementAgent {
  ZOL_CLASS(ZolIndicatePathElement);

public:
  using ZolPathElementAgent::ZolPathElementAgent;
};
