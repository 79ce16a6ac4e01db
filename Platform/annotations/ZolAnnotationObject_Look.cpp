/*
 * Changes the look of an annotation in steps that can be undone. A look is shared and never
 * altered in place: ChangeLook copies it, lets the caller work on the copy and puts that in its
 * stead, so whoever shares the former look keeps it. A LookChange notes the looks before and
 * after, and the followers move because the box may have changed. TakeStyle assigns the look of a
 * style as a whole.
 */
#include <numeric>

#include "ZolAnnotationObject.h"
#include "ZolIDrwAnnFrame.h"
#include "ZolIModelEvents.h"
#include "ZolModelEvents.h"
#include "ZolStandardObject.h"

namespace {

/** Properties of a look have changed. They are set one by one: each keeps its own author. */
class LookChange : public ZolChange {
public:
  // Must be made after the new look is in place, as the look after the change is read from there.
  // It refers to the annotation's own member and must not outlive it.
  LookChange(ZolSharedLook& look, const ZolSharedLook& before) : _look(look), _before(before), _after(look) {}
  void Undo() override { _look = _before; }
  void Redo() override { _look = _after; }
  const void* GetSubject() const override { return &_look; }
  bool IsBack() const override { return _look == _before; }
  bool IsWhole() const override { return true; }
  void Repeat() override
  {
    // Puts only what this change altered onto the present look. If it took the font size from 3.5
    // to 5 and the colour has been changed since, the new colour stays, where Redo would bring
    // back the old one.
    ZolTextLook look = *_look;
    const auto take = [](auto& value, const auto& before, const auto& after) {
      if (before != after) value = after;
    };
#define ZOL_TAKE(Type, Name, First) \
  take(look.characters.Name, _before->characters.Name, _after->characters.Name);
    ZOL_CHARACTER_PROPERTIES(ZOL_TAKE)
#undef ZOL_TAKE
#define ZOL_TAKE(Type, Name, First) take(look.Name, _before->Name, _after->Name);
    ZOL_ANNOTATION_PROPERTIES(ZOL_TAKE)
#undef ZOL_TAKE
    take(look.wrappingMode, _before->wrappingMode, _after->wrappingMode);
    take(look.wrappingWidth, _before->wrappingWidth, _after->wrappingWidth);
    take(look.symbol, _before->symbol, _after->symbol);
    // Taken before the look is replaced, so that Undo returns to the look found here.
    _before = _look;
    _look = _after = std::make_shared<const ZolTextLook>(look);
  }

private:
  ZolSharedLook& _look;
  ZolSharedLook _before, _after;
};

}  // namespace

void ZolAnnotationObject::ChangeLook(const std::function<void(ZolTextLook&)>& change)
{
  ZolTextLook look = *_look;
  change(look);
  // Comes after the caller's change, so that no caller can give a frame to an annotation that
  // cannot have one.
  if (!CanHaveFrame()) look.FrameType = 0;
  if (look == *_look) return;
  const ZolSharedLook before = std::exchange(_look, std::make_shared<const ZolTextLook>(look));
  Change(std::make_shared<LookChange>(_look, before));
  MoveFollowers();
}

void ZolAnnotationObject::ChangeCharacterLooks(const std::function<void(ZolCharacterLook&)>& change)
{
  ChangeLook([&change](ZolTextLook& look) { change(look.characters); });
}

void ZolAnnotationObject::ScaleSizes(double ratio)
{
  if (ratio == 1) return;
  ChangeCharacterLooks([ratio](ZolCharacterLook& look) { look.FontSize *= ratio; });
  ChangeLook([ratio](ZolTextLook& look) { look.wrappingWidth *= ratio; });
  // The slid lengths grow with the text, so leaders keep their places relative to it: at a ratio
  // of 2, a slide of 4 becomes 8.
  auto slides = _leaderValues;
  for (auto& [location, length] : slides) length *= ratio;
  Assign(_leaderValues, slides);
}

HRESULT ZolAnnotationObject::SetAnchorPoint(ZolDrwAnchorPoint anchor)
{
  if (Assign(_anchor, anchor)) MoveFollowers();
  return S_OK;
}

HRESULT ZolAnnotationObject::GetSupportedFrameTypes(int& count, const int*& codes)
{
  static const std::vector<int> types = [] {
    // The codes are 0 to 21 and 51 to 80, 52 in all. The list is static, so the pointer handed out
    // stays valid and is not the caller's to free.
    std::vector<int> fitted(22), withOwnSize(30);
    std::iota(fitted.begin(), fitted.end(), 0);
    std::iota(withOwnSize.begin(), withOwnSize.end(), 51);
    fitted.insert(fitted.end(), withOwnSize.begin(), withOwnSize.end());
    return fitted;
  }();
  count = CanHaveFrame() ? static_cast<int>(types.size()) : 0;
  codes = types.data();
  return S_OK;
}

HRESULT ZolAnnotationObject::SetSymbol(const ZolUnicodeString& tag)
{
  ZOL_CHECK_TRUE(tag.IsEmpty() || ZolStandardObject::GetCharacter(tag), return E_INVALIDARG);
  return SetProperty(&ZolTextLook::symbol, tag);
}

HRESULT ZolAnnotationObject::GetSupportedSymbols(ZolListValZolUnicodeString& tags)
{
  return ZolStandardObject::Get()->GetEngineeringSymbols(tags);
}

HRESULT ZolAnnotationObject::GetFrame(ZolIDrwAnnFrame_var& frame)
{
  frame = this;
  return S_OK;
}

HRESULT ZolAnnotationObject::Refresh(const int&)
{
  DoUpdate();
  SendModify();
  return S_OK;
}

void ZolAnnotationObject::SendModify()
{
  if (const ZolIModelEvents_var events = this) events->Dispatch(ZolModify(this));
}

void ZolAnnotationObject::ApplyCurrentStyle()
{
  if (ZolStyleObject* const style = ZolStandardObject::Get()->GetCurrentStyle(GetStyleType()))
    TakeStyle(*style);
}

void ZolAnnotationObject::TakeStyle(ZolStyleObject& style)
{
  Assign(_look, style.GetLook());
  Assign(_anchor, style.GetAnchor(_anchor));
  double angle = _angle;
  if (SUCCEEDED(style.GetParameter("Angle", 1, angle))) Assign(_angle, angle);
}
