/*
 * Gives an annotation inside a label one handle in the shape of its outline and keeps it up to
 * date. The constructor creates the handle, draws it and subscribes to the label's events. A
 * modified label, or an update that does not come from this agent, redraws the outline and then
 * updates the manipulators. BeforeDeletion ends the subscription.
 */
#include "ZolQelAnnotLabelManipAgent.h"

#include "Zol2DReps.h"
#include "ZolDrwHandle.h"
#include "ZolFrmEditor.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnAnnotation.h"
#include "ZolIModelEvents.h"
#include "ZolIQelHandleListener.h"
#include "ZolLabelMark.h"
#include "ZolQelHandleObservable.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolQelAnnotLabelManipAgent, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIQelHandleListener, ZolQelAnnotLabelManipAgent);

ZolQelAnnotLabelManipAgent::ZolQelAnnotLabelManipAgent(ZolPathElement* labelPath, ZolBaseUnknown* annotation)
    : ZolManipulatorAgent(annotation, ClassName())
{
  ZOL_ENSURE_PTR(labelPath);
  _labelPath = ZolTake(labelPath->Clone());
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  const ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingLocationFromEditor(editor);
  _observable = ZolTake(new ZolQelHandleObservable(location));
  constexpr int Style = 3;
  AddManipulator(ZolDrwHandle::CreateDrwHandle(this, "AnnotHandle", _observable, Style,
                                               Zol2DManipulator::ManipulationStyle(0), location, nullptr),
                 1);
  // Has to follow AddManipulator, because UpdateOutline finds the handle among the manipulators.
  UpdateOutline();
  UpdateManipulators();

  const ZolIAnnAnnotation_var member = annotation;
  ZolBaseUnknown_var label;
  // The events are those of the label that owns the annotation, so a change elsewhere in the label
  // also reaches this agent.
  if (member) member->GetOwnerSymbol(label);
  const ZolIModelEvents_var events = ZolIAnn2DSymbol_var(label);
  ZOL_ENSURE_HANDLER(events);
  _callback = AddCallback(events->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                          &ZolQelAnnotLabelManipAgent::OnLabelModified);
  // The annotation is added to a clone, since _labelPath must go on ending at the label: the
  // outline is converted through it, and BeforeDeletion takes the label from its leaf.
  const ZolVar<ZolPathElement> path = ZolTake(_labelPath->Clone());
  path->AddChildElement(annotation);
  ZolQeuEditorToolbox::PutElemInEditorSO(editor, path, ZolQeuEditorToolbox::HighlightedSet,
                                         ZolQeuEditorToolbox::Remove);
}

void ZolQelAnnotLabelManipAgent::BeforeDeletion()
{
  // Zero means that there is no callback. Resetting the field while reading it keeps a second call
  // from removing the same callback again.
  const int callback = std::exchange(_callback, 0);
  const ZolIModelEvents_var events = callback ? _labelPath->GetLeafElement() : nullptr;
  if (events) RemoveCallback(events->GetDispatcher(), callback);
  ZolManipulatorAgent::BeforeDeletion();
}

void ZolQelAnnotLabelManipAgent::UpdateOutline()
{
  const std::vector<ZolCommand*> handles = GetManipulators();
  auto* const handle = handles.size() == 1 ? dynamic_cast<ZolDrwHandle*>(handles.front()) : nullptr;
  ZOL_ENSURE_PTR(handle);
  const std::vector<float> outline = ZolGetOutlineOnSheet(_labelPath, GetElement());
  constexpr int Allocation = 1, Closed = 2;
  // The 4 counts points, not floats: the outline holds x and y of four corners, thus eight values.
  auto* const rep = new Zol2DLineRep(outline.data(), 4, Allocation, Closed);
  rep->SetGraphicAttributeSet(ZolGetLabelMarkAttributes(255));
  handle->SetNewHandleRepresentation(rep, 1, 0);
}

void ZolQelAnnotLabelManipAgent::OnLabelModified(const char*, void*, ZolNotification*, void*, int)
{
  UpdateOutline();
  UpdateManipulators();
}

HRESULT ZolQelAnnotLabelManipAgent::Update(ZolBaseUnknown*, ZolBaseUnknown* handle)
{
  if (handle && handle->IsEqual(this)) return S_OK;
  UpdateOutline();
  UpdateManipulators();
  return S_OK;
}
