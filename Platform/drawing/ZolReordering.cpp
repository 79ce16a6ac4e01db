// Sheets and views in the specification tree: what stands below them, and the order that the user gives them.

#include <algorithm>

#include "ZolDrawingObject.h"
#include "ZolIDftReorderContainer.h"
#include "ZolIDftReorderableObject.h"
#include "ZolINavigateObject.h"
#include "ZolJournal.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

namespace {

typedef std::vector<ZolFeatureObject*> Features;

/** Of a drawing: its design sheets and its detail sheets are ordered each for themselves. */
class ZolIDesignSheetOrder : public ZolIDftReorderContainer {
  // The interface adds no methods: its id alone tells the two orders of a drawing apart.
  ZOL_INTERFACE(ZolIDesignSheetOrder, ZolIDftReorderContainer);
};
class ZolIDetailSheetOrder : public ZolIDftReorderContainer {
  ZOL_INTERFACE(ZolIDetailSheetOrder, ZolIDftReorderContainer);
};

/** A container that reorders those of its children that have this interface as their container's. */
template <class Interface>
class ZolOrder : public Interface {
public:
  // Allows a move only when there is something to move, the target is a member of this order and
  // is not moved itself, and each moved object is a member too. The side of the target makes no
  // difference to this, so the flag is ignored. A refusal is S_FALSE here, which Reorder turns
  // into E_INVALIDARG.
  HRESULT Check(const ZolListValZolISpecObject_var& objects, const ZolISpecObject_var& target,
                unsigned char) override
  {
    const Features siblings = GetChildren();
    const auto find = [&siblings](const ZolISpecObject_var& object) {
      // Null counts as not found, so one null entry refuses the whole move.
      return object && std::find(siblings.begin(), siblings.end(), object->GetImpl()) != siblings.end();
    };
    const bool isAllowed = objects.Size() && find(target) && !objects.Locate(target) &&
                           std::all_of(objects.begin(), objects.end(), find);
    return isAllowed ? S_OK : S_FALSE;
  }

  HRESULT Reorder(const ZolListValZolISpecObject_var& objects, const ZolISpecObject_var& target,
                  unsigned char after) override
  {
    // The whole list is checked before the first move, so a bad entry cannot leave the order half
    // changed.
    if (Check(objects, target, after) != S_OK) return E_INVALIDARG;
    auto* const container = dynamic_cast<ZolFeatureObject*>(this->GetImpl());
    auto* next = dynamic_cast<ZolFeatureObject*>(target->GetImpl());
    // Each one comes to stand behind the one before it, the first beside the target.
    for (int i = 1; i <= objects.Size(); ++i) {
      auto* const moved = dynamic_cast<ZolFeatureObject*>(objects[i]->GetImpl());
      const bool isBehind = after || i > 1;
      // Taking out a child that stands before the target moves the target up by one place, which
      // the new position must allow for. With A B C D, moving A behind C gives 3 + 1 - 1 = 3,
      // hence B C A D. Moving D before B gives 2 + 0 - 0 = 2, hence A D B C.
      const bool closesUp = moved->GetPosition() < next->GetPosition();
      // A view may be locked: its place among the others is no part of it.
      ZolJournal::ChangeEvenLocked(
          [&] { container->AddChild(moved, next->GetPosition() + isBehind - closesUp); });
      next = moved;
    }
    // Announced once after the last move, so observers are not told of the orders in between.
    Announce(container);
    return S_OK;
  }

  HRESULT GetOrderedChildren(ZolListValZolISpecObject_var& children) override
  {
    for (ZolFeatureObject* child : GetChildren()) children.Append(child);
    return S_OK;
  }

private:
  // Keeps the children that name this very interface as their container's. If a drawing holds a
  // design sheet, a detail sheet and another design sheet, the design order sees the first and the
  // third. Children that are not reorderable are left out, so they can neither be moved nor serve
  // as a target.
  Features GetChildren() const
  {
    Features children;
    const auto* const container = dynamic_cast<ZolFeatureObject*>(this->GetImpl());
    for (int i = 1; container && i <= container->GetChildCount(); ++i) {
      const ZolIDftReorderableObject_var child = container->GetChild(i);
      ZolBaseUnknown_var of;
      IID kind;
      if (child && child->IsReorderable() == S_OK && SUCCEEDED(child->GetContainer(of, kind)) &&
          kind == Interface::ClassId())
        children.push_back(container->GetChild(i));
    }
    return children;
  }

  // Drawings and sheets have different observers, so the kind of container decides which
  // announcement is made.
  static void Announce(ZolFeatureObject* container)
  {
    if (auto* const drawing = dynamic_cast<ZolDrawingObject*>(container)) drawing->AnnounceSheets();
    if (auto* const sheet = dynamic_cast<ZolSheetObject*>(container)) sheet->AnnounceViews();
  }
};

class ZolDesignSheetOrder : public ZolOrder<ZolIDesignSheetOrder> {
  ZOL_CLASS(ZolDesignSheetOrder);
};
class ZolDetailSheetOrder : public ZolOrder<ZolIDetailSheetOrder> {
  ZOL_CLASS(ZolDetailSheetOrder);
};
// A sheet has a single order, so the plain container interface is enough; GetContainer names the
// same one for views.
class ZolViewOrder : public ZolOrder<ZolIDftReorderContainer> {
  ZOL_CLASS(ZolViewOrder);
};

/** Sheets and views as members of an order. */
class ZolOrderMember : public ZolIDftReorderableObject {
  ZOL_CLASS(ZolOrderMember);

public:
  // Refuses the sheet's own views and the views on a locked sheet. For a sheet the cast to a view
  // gives null, so a sheet stays reorderable even when it is locked itself.
  HRESULT IsReorderable() override
  {
    const auto* const view = dynamic_cast<ZolViewObject*>(GetImpl());
    const ZolSheetObject* const sheet = view ? view->GetSheetObject() : nullptr;
    return (view && view->IsSheetsOwn()) || (sheet && sheet->IsLockedItself()) ? S_FALSE : S_OK;
  }

  HRESULT GetContainer(ZolBaseUnknown_var& container, IID& iid) override
  {
    const auto* const feature = dynamic_cast<ZolFeatureObject*>(GetImpl());
    // Without a parent there is no order to belong to, and GetChildren of the order skips such an
    // object.
    if (!feature || !feature->GetParent()) return E_FAIL;
    container = feature->GetParent();
    const auto* const sheet = dynamic_cast<const ZolSheetObject*>(feature);
    // The id must match the interface of the order that is meant, since ZolOrder selects its
    // members by comparing the two.
    iid = !sheet                   ? ZolIDftReorderContainer::ClassId()
          : sheet->IsDetailSheet() ? ZolIDetailSheetOrder::ClassId()
                                   : ZolIDesignSheetOrder::ClassId();
    return S_OK;
  }
};

/** Drawings, sheets and views as nodes that can be opened. */
class ZolTreeNode : public ZolINavigateObject {
  ZOL_CLASS(ZolTreeNode);

public:
  // The list is new at each call and is not kept here, so it passes to the caller. It holds every
  // child, also those that cannot be reordered, and is empty rather than null when there is no
  // feature.
  ZolListValZolBaseUnknown_var* GetChildren() override
  {
    auto* const children = new ZolListValZolBaseUnknown_var;
    const auto* const feature = dynamic_cast<ZolFeatureObject*>(GetImpl());
    for (int i = 1; feature && i <= feature->GetChildCount(); ++i) children->Append(feature->GetChild(i));
    return children;
  }
};

ZOL_REGISTER(ZolDesignSheetOrder, CodeExtension, ZolIDesignSheetOrder, "ZolDrawingObject");
ZOL_REGISTER(ZolDetailSheetOrder, CodeExtension, ZolIDetailSheetOrder, "ZolDrawingObject");
ZOL_REGISTER(ZolViewOrder, CodeExtension, ZolIDftReorderContainer, "ZolSheetObject");
ZOL_REGISTER(ZolOrderMember, CodeExtension, ZolIDftReorderableObject, "ZolSheetObject", "ZolViewObject");
ZOL_REGISTER(ZolTreeNode, CodeExtension, ZolINavigateObject, "ZolDrawingObject", "ZolSheetObject",
             "ZolViewObject");

}  // namespace

ZOL_BOA(ZolIDesignSheetOrder, ZolDesignSheetOrder);
ZOL_BOA(ZolIDetailSheetOrder, ZolDetailSheetOrder);
ZOL_BOA(ZolIDftReorderContainer, ZolViewOrder);
ZOL_BOA(ZolIDftReorderableObject, ZolOrderMember);
ZOL_BOA(ZolINavigateObject, ZolTreeNode);
