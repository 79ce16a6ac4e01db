#pragma once
#include <any>
#include <memory>
#include <ranges>
#include <vector>

#include "ZolBaseUnknown.h"

/** The members that a state command has named, and their values at the moments to which it can return. */
class ZolCommandMemory {
public:
  /** One for each member; null when none is named. */
  typedef std::shared_ptr<const std::vector<std::any>> Values;

  template <class Member>
  void Add(Member& member)
  {
    static_assert(
        requires { Member(member), bool(member == member); }, "it is copied and compared");
    AddUncompared(member);
    _members.back().is = [&member](const std::any& value) {
      return member == *std::any_cast<Member>(&value);
    };
  }
  /** Whatever it is, it never counts as another value. */
  template <class Member>
  void AddUncompared(Member& member)
  {
    _members.push_back({[&member] { return std::any(member); },
                        [&member](const std::any& value) { member = *std::any_cast<Member>(&value); },
                        [](const std::any&) { return true; }});
  }
  /** A handle or a path, or several handles, of which one is enough. */
  template <class Member>
  void AddNeeded(Member& member)
  {
    Add(member);
    _needed.push_back([&member] { return GetObject(member); });
  }

  Values GetValues() const;
  void SetValues(const Values& values) const;
  bool HasValues(const Values& values) const;
  /** Something needed was there, and is deleted. */
  bool HasLost() const;

private:
  struct Member {
    std::function<std::any()> get;
    std::function<void(const std::any&)> set;
    std::function<bool(const std::any&)> is;
  };

  template <class T>
  static const ZolBaseUnknown* GetObject(const ZolVar<T>& handle)
  {
    return handle.GetObject();
  }
  static const ZolBaseUnknown* GetObject(const ZolBaseUnknown& path) { return &path; }
  template <std::ranges::range Handles>
  static const ZolBaseUnknown* GetObject(const Handles& all)
  {
    for (const auto& one : all)
      if (!one->IsNull()) return one.GetObject();
    return all.begin() == all.end() ? nullptr : all.begin()->GetObject();
  }

  std::vector<Member> _members;
  std::vector<std::function<const ZolBaseUnknown*()>> _needed;
};
