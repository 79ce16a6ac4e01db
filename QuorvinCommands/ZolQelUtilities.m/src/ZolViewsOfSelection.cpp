// The views of several components: of those that the user has selected, and of those that an agent has taken.

#include "ZolIQesViewsOfComponent.h"
#include "ZolPathElementAgent.h"
#include "ZolSO.h"

namespace {

/** Puts each question to the elements and merges their answers. */
class ZolViewsOfElements : public ZolIQesViewsOfComponent {
public:
  typedef ZolQesViewsOfComponentFilter Filter;

  HRESULT GetViews(ZolListValZolBaseUnknown_var& views, const Filter* filter) override
  {
    return Ask(&ZolIQesViewsOfComponent::GetViews, views, filter);
  }
  HRESULT GetDisplayedViews(ZolListValZolBaseUnknown_var& views, const Filter* filter) override
  {
    return Ask(&ZolIQesViewsOfComponent::GetDisplayedViews, views, filter);
  }
  HRESULT GetLayoutViews(ZolListValZolBaseUnknown_var& views, const Filter* filter) override
  {
    return Ask(&ZolIQesViewsOfComponent::GetLayoutViews, views, filter);
  }
  HRESULT GetDetails(ZolListValZolBaseUnknown_var& views, const Filter* filter) override
  {
    return Ask(&ZolIQesViewsOfComponent::GetDetails, views, filter);
  }
  HRESULT GetSketches(ZolListValZolBaseUnknown_var& views, const Filter* filter) override
  {
    return Ask(&ZolIQesViewsOfComponent::GetSketches, views, filter);
  }

protected:
  typedef std::vector<ZolBaseUnknown_var> Elements;
  virtual HRESULT GetElements(Elements& elements) const = 0;

  static void Append(ZolSO& set, Elements& elements)
  {
    for (int i = 0; i < set.GetSize(); ++i) elements.push_back(set[i]);
  }

private:
  typedef HRESULT (ZolIQesViewsOfComponent::*Question)(ZolListValZolBaseUnknown_var&, const Filter*);
  HRESULT Ask(Question question, ZolListValZolBaseUnknown_var& views, const Filter* filter) const
  {
    Elements elements;
    const HRESULT result = GetElements(elements);
    if (FAILED(result)) return result;
    for (const ZolBaseUnknown_var& element : elements) {
      const auto* const path = ZolSysDynamicCast<ZolPathElement>(element);
      ZOL_CHECK_PTR(path, continue);
      const ZolIQesViewsOfComponent_var component = path->GetLeafElement();
      if (component) ZOL_CHECK_TRUE(SUCCEEDED(((*component).*question)(views, filter)));
    }
    views.RemoveDuplicates();
    return S_OK;
  }
};

class ZolECSOExtIViewsOfComponent : public ZolViewsOfElements {
  ZOL_CLASS(ZolECSOExtIViewsOfComponent);

  HRESULT GetElements(Elements& elements) const override
  {
    auto* const selection = ZolSysDynamicCast<ZolCSO>(GetImpl());
    ZOL_CHECK_PTR(selection, return E_UNEXPECTED);
    Append(*selection, elements);
    return S_OK;
  }
};

class ZolEPathElementAgentExtIViewsOfComponent : public ZolViewsOfElements {
  ZOL_CLASS(ZolEPathElementAgentExtIViewsOfComponent);

  HRESULT GetElements(Elements& elements) const override
  {
    auto* const agent = ZolSysDynamicCast<ZolPathElementAgent>(GetImpl());
    ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
    if (ZolSO* const list = agent->GetListOfValues())
      Append(*list, elements);
    else if (ZolPathElement* const value = agent->GetValue())
      elements.push_back(value);
    return S_OK;
  }
};

ZOL_REGISTER(ZolECSOExtIViewsOfComponent, CodeExtension, ZolIQesViewsOfComponent, "ZolCSO");
ZOL_REGISTER(ZolEPathElementAgentExtIViewsOfComponent, CodeExtension, ZolIQesViewsOfComponent,
             "ZolPathElementAgent");

}  // namespace

ZOL_BOA(ZolIQesViewsOfComponent, ZolECSOExtIViewsOfComponent);
ZOL_BOA(ZolIQesViewsOfComponent, ZolEPathElementAgentExtIViewsOfComponent);
