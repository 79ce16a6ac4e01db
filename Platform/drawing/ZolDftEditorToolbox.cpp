/*
 * Answers which form, view or sheet is active in an editor, whether a component is part of what
 * the user works on, and empties the undo log. The questions for active objects share one helper,
 * which clears the output, calls the matching question and unifies the error codes. The variants
 * without an editor argument use the current one.
 */
#include "ZolDftEditorToolbox.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIPLMComponent.h"
#include "ZolPlmComponent.h"
#include "ZolQeuEditorToolbox.h"

/** Without an editor nothing is active, which is no fault. */
static HRESULT Ask(HRESULT (*question)(ZolFrmEditor*, const ZolClassId&, void**), ZolFrmEditor* editor,
                   const IID& iid, void** object)
{
  ZOL_CHECK_PTR(object, return E_UNEXPECTED);
  *object = nullptr;
  // Every failure of the question, whatever its code, reaches the caller as E_FAIL, and so does a
  // missing editor.
  return editor && SUCCEEDED(question(editor, iid, object)) ? S_OK : E_FAIL;
}

HRESULT ZolDftEditorToolbox::GetActiveWorkingForm(const IID& iid, void** object)
{
  return GetActiveWorkingForm(ZolFrmEditor::GetCurrentEditor(), iid, object);
}

HRESULT ZolDftEditorToolbox::GetActiveWorkingForm(ZolFrmEditor* editor, const IID& iid, void** object)
{
  return Ask(&ZolQeuEditorToolbox::GetUIActiveObject, editor, iid, object);
}

HRESULT ZolDftEditorToolbox::GetActiveWorkingView(const IID& iid, void** object)
{
  return Ask(&ZolQeuEditorToolbox::GetActiveWorkingView, ZolFrmEditor::GetCurrentEditor(), iid, object);
}

HRESULT ZolDftEditorToolbox::GetActiveWorkingSheet(const IID& iid, void** object)
{
  return Ask(&ZolQeuEditorToolbox::GetActiveWorkingSheet, ZolFrmEditor::GetCurrentEditor(), iid, object);
}

HRESULT ZolDftEditorToolbox::GetUIActiveObject(const IID& iid, void** object)
{
  return GetActiveWorkingForm(iid, object);
}

HRESULT ZolDftEditorToolbox::CheckFullPath(ZolFrmEditor* editor, PLMIOmbVirtualObjectDescriptor* descriptor)
{
  ZOL_CHECK_PTR(editor && descriptor, return E_UNEXPECTED);
  ZolIPLMComponent* root = nullptr;
  // A descriptor without a root component is answered like one outside the path, with S_FALSE
  // rather than an error.
  if (FAILED(descriptor->GetRootComponent(root)) || !root) return S_FALSE;
  const auto described = ZolTake(root);
  const ZolPathElement shown = editor->GetUIActiveObject();
  if (shown.FindElement(static_cast<ZolBaseUnknown*>(described))) return S_OK;
  // The user works in an occurrence of the product.
  const auto* const product = ZolSysDynamicCast<ZolPlmComponent>(described);
  // The component itself is not in the path, so the path is walked again from its top. Another
  // occurrence is a different object but has the same reference, and therefore the references are
  // compared.
  shown.InitToTopElement();
  while (ZolBaseUnknown* const element = shown.NextChildElement()) {
    const auto* const component = ZolSysDynamicCast<ZolPlmComponent>(element);
    if (product && component && component->GetReference() == product->GetReference()) return S_OK;
  }
  return S_FALSE;
}

HRESULT ZolDftEditorToolbox::EmptyUndoLog(ZolCommand*, int)
{
  // Clears the undo steps of the engine; neither the command nor the number has an influence on
  // this.
  ZolEngine::ClearUndo();
  return S_OK;
}
