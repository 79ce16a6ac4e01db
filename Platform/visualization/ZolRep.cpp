/*
 * Keeps the tree of reps, the news that climbs it and the end of a rep's life. A link between
 * father and child is stored on both sides and carries one counted reference on the child, so
 * whatever adds, replaces or cuts a link updates both lists and the count together. Changes run up
 * through the fathers and reach the users met on the way. Drawing runs down: a bag places its
 * children in the render, a custom rep hands over its primitives. Positions count from 1, as does
 * the list of fathers, while _children counts from 0.
 */
#include "ZolRep.h"

#include "ZolGraphicPrimitive.h"
#include "ZolRender.h"

ZOL_REGISTER(ZolRep, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(Zol2DRep, Implementation, ZolRep, "ZolNull");
ZOL_REGISTER(Zol2DBagRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DCustomRep, Implementation, Zol2DRep, "ZolNull");

ZolRep::ZolRep() = default;

// Children hold a plain pointer to their father, so they must be detached here too when the last
// reference goes without a Destroy.
ZolRep::~ZolRep() { DestroyChildren(); }

void ZolRep::SetGraphicAttributeSet(const ZolGraphicAttributeSet& attributes)
{
  _attributes = attributes;
  // All bits count as own from here on, so Inherit takes nothing from the fathers.
  _own[0] = _own[1] = ~0u;
  Changed();
}

void ZolRep::TakeAttributes(const ZolRep& other)
{
  _attributes = other._attributes;
  std::copy(std::begin(other._own), std::end(other._own), _own);
  Changed();
}

// Writes the bits under the mask and marks them as own, which is what Inherit goes by.
// SetThickness(2) passes the mask 0x3F000 and the bits 0x2000: six bits change, and the rest of
// word 0 is inherited or not as before. Bits outside the mask are dropped.
void ZolRep::SetAttributeBits(int word, unsigned int mask, unsigned int bits)
{
  _attributes.SetWord(word, (_attributes.GetWord(word) & ~mask) | (bits & mask));
  _own[word != 0] |= mask;
  Changed();
}

void ZolRep::SetColorRGBA(unsigned int r, unsigned int g, unsigned int b, unsigned int a)
{
  // Without the limit a large component would spill into its neighbour: a blue of 300, shifted by
  // 8, would also set the lowest bit of green. The components 255, 128, 0, 255 give 0xFF8000FF.
  const auto byte = [](unsigned int value) { return value > 255 ? 255 : value; };
  SetAttributeBits(0, 0xFFu << 24, 255u << 24);
  SetAttributeBits(1, ~0u, byte(r) << 24 | byte(g) << 16 | byte(b) << 8 | byte(a));
}

void ZolRep::SetLineType(int type) { SetAttributeBits(0, 0x3Fu << 18, static_cast<unsigned>(type) << 18); }

void ZolRep::SetThickness(int pixels)
{
  SetAttributeBits(0, 0x3Fu << 12, static_cast<unsigned>(pixels) << 12);
}

ZolGraphicAttributeSet ZolRep::Inherit(const ZolGraphicAttributeSet& fathers) const
{
  const auto word = [&](int i) {
    return (_attributes.GetWord(i) & _own[i]) | (fathers.GetWord(i) & ~_own[i]);
  };
  return {word(0), word(1)};
}

void ZolRep::SetShowMode(int hide, int)
{
  if (_hidden == (hide != 0)) return;
  _hidden = hide != 0;
  Changed();
}

void ZolRep::SetPickMode(int unpickable)
{
  if (_unpickable == (unpickable != 0)) return;
  _unpickable = unpickable != 0;
  Changed();
}

ZolManipulator* ZolRep::GetManipulator() const
{
  if (!_users) return nullptr;
  // Searched from the end, so the manipulator added last wins.
  for (auto user = _users->rbegin(); user != _users->rend(); ++user)
    if (ZolManipulator* const manipulator = (*user)->AsManipulator()) return manipulator;
  return nullptr;
}

void ZolRep::Touch()
{
  if (!_users) return;
  // OnRepTouched may add or remove users, so a copy is walked. One that has left in the meantime
  // is skipped, as it may no longer exist.
  for (ZolRepUser* user : std::vector(*_users))
    if (std::count(_users->begin(), _users->end(), user)) user->OnRepTouched();
}

ZolRep* ZolRep::GetFather(int i) const { return i >= 1 && i <= _fathers.Size() ? _fathers[i] : nullptr; }

void ZolRep::SetIdentificator(const ZolModelIdentificator& object) { _object = object.GetObject(); }

ZolModelIdentificator ZolRep::GetIdentificator() const { return ZolModelIdentificator(_object.Get()); }

// Climbs by every father, so an ancestor reached on two ways hears of the same change twice. The
// users are walked without a copy: OnRepChanged must not add or remove users of this rep.
void ZolRep::TellChange(ZolRep* changed)
{
  if (_users)
    for (ZolRepUser* user : *_users) user->OnRepChanged(this, changed);
  for (ZolRep* father : _fathers) father->TellChange(changed);
}

bool ZolRep::IsInViewpoint() const { return _users && std::ranges::any_of(*_users, &ZolRepUser::ShowsReps); }

// Looks upwards for one way to a viewpoint on which nothing is hidden. A hidden father blocks only
// the ways that lead through it.
bool ZolRep::IsVisible() const
{
  if (_hidden) return false;
  if (IsInViewpoint()) return true;
  return std::any_of(_fathers.begin(), _fathers.end(),
                     [](const ZolRep* father) { return father->IsVisible(); });
}

void ZolRep::AddUser(ZolRepUser* user)
{
  if (!_users) _users = std::make_unique<std::vector<ZolRepUser*>>();
  _users->push_back(user);
}

void ZolRep::RemoveUser(ZolRepUser* user)
{
  if (_users) std::erase(*_users, user);
}

void ZolRep::AddChild(ZolRep* child)
{
  ZOL_ENSURE_PTR(child);
  if (child->_fathers.Locate(this)) return;
  for (const ZolRep* above = this; above; above = above->GetFather(1)) ZOL_ENSURE_TRUE(above != child);
  child->AddRef();
  child->_fathers.Append(this);
  _children.push_back(child);
  child->_place = GetChildCount();
  TellChange(child);
}

/** Most children stand where they were last seen, or near it, or at one of the ends. */
int ZolRep::GetPosition(const ZolRep* child) const
{
  const int count = GetChildCount();
  // The hint is shared by all fathers, so it may lie beyond this list; the inner max keeps the
  // bounds of clamp in order when the list is empty. With 5 children and hint 2 the places tried
  // are 2, 2, 1, 5, then 1, 3, 2, 4, and so on. 1 + distance alone reaches each place in the end,
  // so 0 means no child.
  const int hint = std::clamp(child->_place, 1, std::max(count, 1));
  for (int distance = 0; distance < count; ++distance)
    for (const int place : {hint - distance, hint + distance, 1 + distance, count - distance})
      if (place >= 1 && place <= count && _children[place - 1] == child) return child->_place = place;
  return 0;
}

void ZolRep::RemoveChild(ZolRep* child)
{
  // Cutting the link to the father is also the test for a child, so GetPosition is sure to find it
  // afterwards.
  if (!child || !child->_fathers.RemoveValue(this)) return;
  _children.erase(GetPosition(child) - 1);
  TellChange(child);
  // Comes last, since it may delete the child.
  child->Release();
}

void ZolRep::ReplaceChild(ZolRep* child, ZolRep* by)
{
  // A rep stands only once under a father: `by` keeps the place that it has there, and the child
  // just goes.
  if (by->_fathers.Locate(this)) return RemoveChild(child);
  by->AddRef();
  by->_fathers.Append(this);
  by->_place = GetPosition(child);
  _children[by->_place - 1] = by;
  child->_fathers.RemoveValue(this);
  TellChange(child);
  TellChange(by);
  child->Release();
}

void ZolRep::PutBeside(const ZolRep* other, Side side)
{
  ZOL_ENSURE_PTR(other);
  for (ZolRep* father : _fathers) {
    if (!other->_fathers.Locate(father)) continue;
    const int place = father->GetPosition(other), own = father->GetPosition(this);
    if (side == Under ? own <= place : own >= place) continue;
    // The same index serves both sides. Under, from 5 to 2: the other moves on to 3 and this rep
    // becomes 2. Over, from 1 to 3: erasing moves the other back to 2, and this rep becomes 3. The
    // link stays, so no reference changes.
    father->_children.erase(own - 1);
    father->_children.insert(place - 1, this);
    father->TellChange(this);
  }
}

ZolRep* ZolRep::GetChild(int i) const { return i >= 1 && i <= GetChildCount() ? _children[i - 1] : nullptr; }

void ZolRep::DestroyChildren()
{
  if (GetChildCount()) Changed();
  while (const int count = GetChildCount()) {
    ZolRep* const child = _children[count - 1];
    _children.erase(count - 1);
    // The link is cut before Destroy, or LeaveFathers in the child would come back to this list.
    // The father's reference goes last and keeps the child in memory until then.
    child->_fathers.RemoveValue(this);
    if (!child->_fathers.Size() && !child->_kept) child->Destroy();
    child->Release();
  }
}

void ZolRep::LeaveFathers()
{
  while (_fathers.Size()) _fathers[_fathers.Size()]->RemoveChild(this);
}

void ZolRep::Destroy()
{
  // The flag stops a second call, also one that a user makes while it is being told. The reference
  // from `new` is dropped at the very end, as that may delete this rep.
  if (_destroyed) return;
  _destroyed = true;
  LeaveFathers();
  if (_users)
    for (ZolRepUser* user : std::vector(*_users)) user->OnRepReplaced(this, nullptr);
  DestroyChildren();
  DestroyContent();
  Release();
}

// Each ReplaceChild takes one father from this rep, so the loop ends. This rep is not destroyed:
// it remains, without fathers, for the caller to deal with.
void ZolRep::ReplaceBy(ZolRep* by)
{
  ZOL_ENSURE_PTR(by);
  if (by == this) return;
  while (_fathers.Size()) _fathers[_fathers.Size()]->ReplaceChild(this, by);
  if (_users)
    for (ZolRepUser* user : std::vector(*_users)) user->OnRepReplaced(this, by);
}

void Zol2DBagRep::SetMatrix(const Zol3x3Matrix& matrix)
{
  if (_matrix == matrix) return;
  _matrix = matrix;
  if (GetChildCount()) Changed();  // an empty one shows nothing that could move
}

void Zol2DBagRep::DrawShading(ZolRender& render, int level)
{
  // Needs no undoing, because DrawRep ends what a rep changes in the render.
  render.Place(_matrix);
  render.DrawChildren(*this, level);
}

void Zol2DBagRep::ComputeBoundingElement(int recursive)
{
  Zol2DBoundingBox all;
  for (ZolRep* rep : *GetChildList()) {
    auto* const child = dynamic_cast<Zol2DRep*>(rep);
    if (!child) continue;
    if (recursive) child->ComputeBoundingElement(recursive);
    const Zol2DBoundingBox& box = child->GetBoundingElement();
    // Such a box has no corners that could be placed, so it is added as it is.
    if (box.IsEmpty() || box.IsInfinite()) {
      all.Add(box);
      continue;
    }
    // All four corners are needed, since a turn can make any of them the outermost. A box from 0
    // to 2 by 0 to 1, turned left by 90 degrees, becomes -1 to 0 by 0 to 2.
    for (const float x : {box.GetXMin(), box.GetXMax()})
      for (const float y : {box.GetYMin(), box.GetYMax()}) {
        const ZolMathPoint2Df corner = _matrix * ZolMathPoint2Df(x, y);
        all.AddPoint(corner.GetX(), corner.GetY());
      }
  }
  SetBoundingElement(all);
}

Zol2DCustomRep::Zol2DCustomRep() = default;

Zol2DCustomRep::Zol2DCustomRep(ZolGraphicPrimitive* primitive, const ZolGraphicAttributeSet& attributes)
{
  AddGP(primitive, attributes);
}

Zol2DCustomRep::~Zol2DCustomRep() { Zol2DCustomRep::DestroyContent(); }

void Zol2DCustomRep::DestroyContent()
{
  // The list is emptied first, so the destructor finds nothing left to destroy after an earlier
  // Destroy.
  for (const Primitive& primitive : std::exchange(_primitives, {})) primitive.shape->Destroy();
}

void Zol2DCustomRep::AddGP(ZolGraphicPrimitive* primitive, const ZolGraphicAttributeSet& attributes)
{
  ZOL_ENSURE_PTR(primitive);
  _primitives.push_back({primitive, attributes});
  Changed();
}

ZolGraphicPrimitive* Zol2DCustomRep::GetGP(int i) const
{
  return i >= 1 && i <= GetGPCount() ? _primitives[i - 1].shape : nullptr;
}

ZolGraphicAttributeSet& Zol2DCustomRep::GetGPAttributeSet(int i)
{
  // Users are told before the caller writes, so the reference should be used at once. It also ends
  // with the next AddGP, which may move the vector.
  Changed();
  return _primitives.at(static_cast<std::size_t>(i) - 1).attributes;
}

void Zol2DCustomRep::ReplaceGP(ZolGraphicPrimitive* old, ZolGraphicPrimitive* by)
{
  ZOL_ENSURE_PTR(by);
  // Only the first match is replaced. If `old` is not found, nothing changes and `by` still
  // belongs to the caller.
  for (Primitive& primitive : _primitives) {
    if (primitive.shape != old) continue;
    primitive.shape = by;
    Changed();
    return;
  }
}

void Zol2DCustomRep::DrawShading(ZolRender& render, int)
{
  for (std::size_t i = 0; i < _primitives.size(); ++i)
    render.DrawPrimitive(_primitives[i].shape, _primitives[i].attributes);
}

void Zol2DCustomRep::ComputeBoundingElement(int)
{
  Zol2DBoundingBox all;
  for (const Primitive& primitive : _primitives) {
    Zol2DBoundingBox box;
    primitive.shape->GetBoundingElement(box);
    all.Add(box);
  }
  SetBoundingElement(all);
}
