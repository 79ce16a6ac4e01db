#pragma once
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolChange.h"

/** Changes in the order of time. */
class ZolChangeList {
public:
  struct Entry {
    int place;                  // in the journal: numbers that never come twice
    ZolBaseUnknown_var object;  // null for what lies outside the model
    std::shared_ptr<ZolChange> change;

    const ZolBaseUnknown* GetObject() const { return object ? object->GetImpl() : nullptr; }
    bool IsThere() const { return object && !object->IsNull(); }
    /** What was changed, of which object. */
    typedef std::pair<const ZolBaseUnknown*, const void*> Subject;
    Subject GetSubject() const { return {GetObject(), change->GetSubject()}; }
  };

  bool IsEmpty() const { return _entries.empty(); }
  auto begin() const { return _entries.begin(); }
  auto end() const { return _entries.end(); }
  /** Of a list that is not empty. */
  int GetFirstPlace() const { return _entries.front().place; }
  bool HasAnySince(int place) const { return !IsEmpty() && _entries.back().place >= place; }
  /** Whether it tells of the object, since a place. */
  bool Concerns(const ZolBaseUnknown* object, int place) const;
  /** An undo would change nothing: all is again as it was. */
  bool IsWithoutEffect() const;

  void Add(Entry entry) { _entries.push_back(std::move(entry)); }
  void Add(ZolChangeList others);
  /** Takes out what stands behind a place. */
  ZolChangeList TakeSince(int place);
  void SortByPlace();

  void Undo() const;
  void Redo() const;
  /** Takes all of it back, and does again what others did; answers that. Where they too have had a hand in the same thing, and
   * nobody can tell their parts, the element stays as it was at first. */
  ZolChangeList UndoBut(const std::function<bool(const Entry&)>& isOfOthers) const;

private:
  std::vector<Entry> _entries;
};
