#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

/**
 * Objects from the root of the displayed structure (drawing, sheet, view …) down to the leaf.
 * Beside an element stand its brothers: what a pick tells about it.
 */
class ZolPathElement : public ZolBaseUnknown {
  ZOL_CLASS(ZolPathElement);

public:
  ZolPathElement() = default;
  explicit ZolPathElement(ZolBaseUnknown* object);

  /** The same objects in the same order; brothers do not count. */
  bool operator==(const ZolPathElement& other) const;
  int IsEqual(const ZolBaseUnknown* other) const override;
  /** 1 when the path goes through a deleted object. */
  int IsNull() const override;

  /** Below the leaf. */
  void AddChildElement(ZolBaseUnknown* object);
  /** Above the root. */
  void AddFatherElement(ZolBaseUnknown* object);
  void AddBrotherElement(ZolBaseUnknown* brother, ZolBaseUnknown* of);
  void RemoveLeafElement();
  void RemoveElement(ZolBaseUnknown* object);
  void Empty();
  void Reverse();
  int GetSize() const { return static_cast<int>(_elements.size()); }

  // The walk position belongs to the path: start anew each time.
  void InitToLeafElement() const { _position = GetSize(); }
  void InitToTopElement() const { _position = -1; }
  /** Steps towards the root and answers the object there, not referenced; null at the end. */
  ZolBaseUnknown* NextFatherElement() const;
  ZolBaseUnknown* NextChildElement() const;
  /** The last object, null in an empty path. */
  ZolBaseUnknown* GetLeafElement() const;

  /** The object nearest the leaf that answers the interface or class, the leaf's brothers included. */
  HRESULT Search(const IID& iid, void** object) const;
  ZolBaseUnknown* FindElement(const IID& iid) const;
  /** 1 when the path holds the object. */
  int FindElement(ZolBaseUnknown* object) const;

  /** New path from the root to the first element that answers the interface or class; null when none does. */
  ZolPathElement* GetSubPath(const char* name) const;
  /** New path down to this element; the leaf's brothers, which tell of the pick, go to its new leaf. */
  ZolPathElement* GetPathTo(ZolBaseUnknown* object) const;
  /** New path down to what holds the object; the whole path when it does not go there. */
  ZolPathElement* GetPathAbove(ZolBaseUnknown* object) const;
  ZolPathElement* Clone() const { return new ZolPathElement(*this); }

  /** What stands beside an element, in order of addition; the caller deletes the list. Null for a foreign object. */
  ZolListValZolBaseUnknown_var* BrotherList(ZolBaseUnknown* of) const;
  /** The first object of this class that stands beside an element, or null. */
  template <class T>
  ZolVar<T> FindBrother(ZolBaseUnknown* of) const
  {
    const std::unique_ptr<ZolListValZolBaseUnknown_var> brothers(BrotherList(of));
    if (brothers)
      for (const ZolBaseUnknown_var& brother : *brothers)
        if (T* const found = ZolSysDynamicCast<T>(brother)) return found;
    return nullptr;
  }

  /** 0 picked in a viewer; 3 in the specification tree, 4 taken from a selection set. */
  int GetInteractiveContext() const { return _context; }
  void SetInteractiveContext(int context) { _context = context; }

  /** Whether an object answers an interface or class of this name; "ZolBaseUnknown" takes anything. */
  static bool Answers(ZolBaseUnknown* object, const char* type);
  static bool Answers(ZolBaseUnknown* object, const IID& iid);

private:
  struct Element {
    ZolBaseUnknown_var object;
    std::vector<ZolBaseUnknown_var> brothers;
  };
  int Locate(const ZolBaseUnknown* object) const;

  std::vector<Element> _elements;
  mutable int _position = -1;
  int _context = 0;
};

/** A pick path that stands for a path in the model. */
class ZolGraphicPathElement : public ZolPathElement {
  ZOL_CLASS(ZolGraphicPathElement);

public:
  ZolGraphicPathElement() = default;
  ZolGraphicPathElement(const ZolPathElement& pick, ZolPathElement* model)
      : ZolPathElement(pick), _model(model)
  {}

  /** New references; the first is null when the pick stands for nothing in the model. */
  ZolPathElement* GetModelPath() const { return _model ? _model->Clone() : nullptr; }
  ZolPathElement* GetPickPath() const { return new ZolPathElement(*this); }

private:
  ZolVar<ZolPathElement> _model;
};
