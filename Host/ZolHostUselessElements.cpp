// The dimensions and dress-up elements of a drawing whose elements are all gone.

#include "ZolDftModelToolbox.h"
#include "ZolDimensionObject.h"
#include "ZolDrawingObject.h"
#include "ZolDressUpObject.h"
#include "ZolIQelDeleteUselessElements.h"
#include "ZolMsgCatalog.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

class ZolHostUselessElements : public ZolIQelDeleteUselessElementsAdapter {
  ZOL_CLASS(ZolHostUselessElements);

public:
  HRESULT GetUselessElements(ZolListValZolBaseUnknown_var& elements) override
  {
    elements.RemoveAll();
    for (const ZolSheetObject* sheet : ZolSysDynamicCast<ZolDrawingObject>(GetImpl())->GetSheetObjects())
      for (const ZolViewObject* view : sheet->GetViewObjects())
        if (!view->IsLockedOnSheet()) Collect(*view, elements);
    return S_OK;
  }

  HRESULT GetUselessElementsDescription(ZolUnicodeString& description) override
  {
    ZolListValZolBaseUnknown_var elements;
    GetUselessElements(elements);
    const ZolUnicodeString count(std::to_string(elements.Size()).c_str());
    const char* const key = elements.Size() > 1 ? "Several" : elements.Size() ? "One" : "None";
    description = ZolMsgCatalog::BuildMessage("ZolHostUselessElements", key, &count, 1, key);
    if (elements.Size()) description = description + "\n";
    return S_OK;
  }

  HRESULT DeleteUselessElements() override
  {
    ZolListValZolBaseUnknown_var elements;
    GetUselessElements(elements);
    for (const ZolBaseUnknown_var& element : elements)
      if (FAILED(ZolDftModelToolbox::DeleteSpec(element))) return E_FAIL;
    return S_OK;
  }

private:
  template <class... Kinds>
  static bool HasLostElements(const ZolFeatureObject* feature)
  {
    const auto hasLost = [](const auto* object) { return object && object->HasLostElements(); };
    return (hasLost(dynamic_cast<const Kinds*>(feature)) || ...);
  }
  static void Collect(const ZolFeatureObject& holder, ZolListValZolBaseUnknown_var& elements)
  {
    for (int i = 1; i <= holder.GetChildCount(); ++i)
      if (HasLostElements<ZolDimensionObject, ZolCenterLineObject, ZolAxisLineObject>(holder.GetChild(i)))
        elements.Append(holder.GetChild(i));
      else
        Collect(*holder.GetChild(i), elements);
  }
};
ZOL_REGISTER(ZolHostUselessElements, CodeExtension, ZolIQelDeleteUselessElements, "DrwDrawing", "LayoutWkv");
ZOL_TIE(ZolIQelDeleteUselessElements, ZolHostUselessElements);
