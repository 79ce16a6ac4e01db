#include "ZolNeighboursDriver.h"

#include "ZolFoundation.h"
#include "ZolKnowledge.h"
#include "ZolPlmComponent.h"

[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(6, &ZolNeighboursDriver::Reset);

void ZolNeighboursDriver::Reset()
{
  ZolPlmComponent::ForgetRepresentations();
  ZolKnowledgeType::ForgetAll();
}
