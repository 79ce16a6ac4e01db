#include "ZolFeatureObject.h"

// Undo, events and paths join with the engine and the visualization.
void ZolFeatureObject::Change(std::function<void()>, std::function<void()>) {}
void ZolFeatureObject::SendEvent() {}
void ZolFeatureObject::OnRestored() { SendEvent(); }
HRESULT ZolFeatureObject::ExtractPathElement(ZolPathElement*, ZolPathElement**) { return E_FAIL; }
