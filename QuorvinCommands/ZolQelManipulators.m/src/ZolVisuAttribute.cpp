/*
 * Sets one graphic attribute on a representation and its descendants. The attributes are packed
 * into words, so FindField gives the word, shift and mask of an id, and Write replaces just those
 * bits.
 */
#include "ZolVisuAttribute.h"

#include "ZolRep.h"

namespace {

struct Field {
  int word = 0, shift = 0;
  // Not yet shifted, so it is also the greatest value allowed; 0 marks an unknown id.
  unsigned mask = 0;
};

Field FindField(int id)
{
  switch (id) {
    case ZolVisuColorIndex: return {0, 24, 0xFF};
    case ZolVisuRed: return {1, 24, 0xFF};
    case ZolVisuGreen: return {1, 16, 0xFF};
    case ZolVisuBlue: return {1, 8, 0xFF};
    case ZolVisuAlpha: return {1, 0, 0xFF};
    case ZolVisuLineType: return {0, 18, 0x3F};
    case ZolVisuThickness: return {0, 12, 0x3F};
    case ZolVisuUnpickable: return {0, 0, 1};
    case 9: return {0, 4, 3};
    case ZolVisuPriority: return {0, 8, 0xF};
    case 11: return {0, 3, 1};
    case 12: return {0, 7, 1};
    default: return {};
  }
}

void Write(ZolRep* rep, const Field& field, unsigned value)
{
  // For ZolVisuLineType and a value of 5, the mask is 0xFC0000 and the bits are 0x140000.
  const unsigned mask = field.mask << field.shift, bits = value << field.shift;
  if (auto* const custom = dynamic_cast<Zol2DCustomRep*>(rep)) {
    for (int i = 1; i <= custom->GetGPCount(); ++i) {
      ZolGraphicAttributeSet& attributes = custom->GetGPAttributeSet(i);
      attributes.SetWord(field.word, (attributes.GetWord(field.word) & ~mask) | bits);
    }
  } else {
    rep->SetAttributeBits(field.word, mask, bits);
  }
  const bool isFlat = dynamic_cast<Zol2DRep*>(rep);
  for (int i = 1; i <= rep->GetChildCount(); ++i) {
    // Below a 2D representation, a child that is not 2D is skipped with all its descendants.
    ZOL_CHECK_TRUE(!isFlat || dynamic_cast<Zol2DRep*>(rep->GetChild(i)), continue);
    Write(rep->GetChild(i), field, value);
  }
}

}  // namespace

HRESULT ZolSetVisuAttribute(ZolRep* tree, _VisAttributeID id, unsigned int value)
{
  ZOL_CHECK_PTR(tree, return E_INVALIDARG);
  const Field field = FindField(id);
  ZOL_CHECK_TRUE(field.mask, return E_INVALIDARG);
  // A greater value would spill into the neighbouring fields of the word.
  ZOL_CHECK_TRUE(value <= field.mask, return E_FAIL);
  Write(tree, field, value);
  return S_OK;
}
