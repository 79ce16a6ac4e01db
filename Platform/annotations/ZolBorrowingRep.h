#pragma once
#include <unordered_map>

#include "ZolContentRep.h"

class ZolFeatureObject;

/**
 * Shows once more what a view or detail holds, and follows it. All that it borrows shows the object of this rep, so that a
 * pick ends there and not in the view.
 */
class ZolBorrowingRep : public ZolContentRep, private ZolRepUser {
  ZOL_CLASS(ZolBorrowingRep);

public:
  using ZolContentRep::ZolContentRep;
  ~ZolBorrowingRep() override { Watch(nullptr); }
  void DrawShading(ZolRender& render, int level) override;
  void ComputeBoundingElement(int recursive) override;
  /** Does nothing as long as the view looks the same. */
  void BuildContent();
  /** A new bag with all that it borrows, for a borrower in whose view it lies so. */
  Zol2DBagRep* CreateContent(const Zol3x3Matrix& placement) const;
  bool IsContent(const ZolRep* child) const { return child == _content; }

protected:
  void DestroyContent() override { Watch(nullptr); }
  /** The one that is shown, or null. */
  virtual ZolFeatureObject* FindSource() const = 0;
  /** Elements that are not borrowed, by what stands in their place. */
  typedef std::unordered_map<ZolFeatureObject*, ZolFeatureObject*> Substitutes;
  virtual Substitutes GetSubstitutes() const { return {}; }
  /** New content is about to be shown. */
  virtual void Arrange(Zol2DBagRep& content) const {}

private:
  void Watch(ZolRep* rep);
  void OnRepChanged(ZolRep* rep, ZolRep* changed) override;
  void OnRepReplaced(ZolRep* old, ZolRep* by) override;

  ZolVar<ZolRep> _watched;       // that of the view
  ZolVar<Zol2DBagRep> _content;  // what comes from it
  Substitutes _substitutes;      // with which it was built
  bool _isOutdated = true;
};
