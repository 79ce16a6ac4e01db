/*
 * Opens a picked component in its favorite context, or without that context when its root is
 * invalid. The pick runs Action_Open, which leaves the work to Open: it finds the identificator,
 * has the context checked and then chooses the way of opening. Show tells the user what was not
 * possible; such an outcome still counts as success, and other failures end as errors without a
 * message.
 */
#include "ZolQelOpenFavoriteContextCmd.h"

#include "ZolApplicationFrame.h"
#include "ZolForAnyWindow.h"
#include "ZolIImmOccurrenceNavigate.h"
#include "ZolIInstance.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavReference.h"
#include "ZolMsgCatalog.h"
#include "ZolPLMServices.h"
#include "ZolWindowLook.h"

ZOL_REGISTER(ZolQelOpenFavoriteContextCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelOpenFavoriteContextCmd);
ZOL_FOR_ANY_WINDOW(ZolQelOpenFavoriteContextCmd);

void ZolQelOpenFavoriteContextCmd::BuildGraph()
{
  _agent = new ZolPathElementAgent("SelectionAgent");
  _agent->SetElementType(ZolIPLMComponent::ClassName());
  _agent->SetBehavior(ZolDialogAgent::Picks);
  AddCSOClient(_agent);
  ZolDialogState* const initial = GetInitialState("InitialState");
  initial->AddDialogAgent(_agent);
  AddTransition(initial, nullptr, IsOutputSetCondition(_agent),
                Action(&ZolQelOpenFavoriteContextCmd::Action_Open));
}

unsigned char ZolQelOpenFavoriteContextCmd::Action_Open(void*)
{
  const HRESULT isOpen = Open();
  ZOL_CHECK_TRUE(SUCCEEDED(isOpen), return 0);
  return 1;
}

HRESULT ZolQelOpenFavoriteContextCmd::Open()
{
  ZOL_CHECK_PTR(_agent && _agent->GetValue(), return E_UNEXPECTED);
  ZolIPLMComponent_var component = _agent->GetValue()->GetLeafElement();
  // An occurrence is replaced by the reference behind it, whose identificator is the one wanted
  // below. ZolTake takes over the pointer that GetReference hands out; a null one is caught by the
  // next check.
  if (const ZolIImmOccurrenceNavigate_var occurrence = component) {
    ZolIPLMNavReference* reference = nullptr;
    occurrence->GetReference(reference);
    component = ZolTake(reference);
  }
  ZOL_CHECK_HANDLER(component, return E_UNEXPECTED);
  ZolIAdpPLMIdentificator_var identificator;
  component->GetIdentificator(identificator);
  ZOL_CHECK_HANDLER(identificator, return E_UNEXPECTED);

  unsigned invalidParts = 0;
  const HRESULT isValid = _services.CheckFavoriteContext(identificator, invalidParts);
  // Compared with S_OK itself, so that any other success code is an error too.
  ZOL_CHECK_TRUE(isValid == S_OK || isValid == ZolDftContextInvalid, return E_UNEXPECTED);
  // Only an invalid root rules the context out. Invalid occurrences or filters still go through
  // OpenInFavoriteContext and are reported afterwards from the same invalidParts.
  if (isValid == ZolDftContextInvalid && (invalidParts & ZolDftContextRoot)) {
    const HRESULT isOpen = OpenWithoutContext(component, identificator);
    if (SUCCEEDED(isOpen)) Show(RootInvalid);
    return isOpen;
  }

  const HRESULT isOpen = _services.OpenInFavoriteContext(identificator);
  // The two codes of the context are tested ahead of the general check, so they end in a message
  // and S_OK whatever SUCCEEDED makes of them.
  if (isOpen == ZolDftContextNotOpened) {
    Show(NotInContext);
  } else if (isOpen == ZolDftContextInvalid) {
    // Both bits may be set, and then two messages follow one another.
    if (invalidParts & ZolDftContextOccurrence) Show(OccurrenceInvalid);
    if (invalidParts & ZolDftContextFilters) Show(FiltersInvalid);
  } else {
    ZOL_CHECK_TRUE(SUCCEEDED(isOpen), return E_UNEXPECTED);
  }
  return S_OK;
}

HRESULT ZolQelOpenFavoriteContextCmd::OpenWithoutContext(const ZolIPLMComponent_var& component,
                                                         const ZolIAdpPLMIdentificator_var& identificator)
{
  ZolPLMOpenServices* found = nullptr;
  ZolPLMServices::GetOpenServices(found);
  const auto services = ZolTake(found);
  if (!services) {
    ZolCheckFailed("ON POINTER ", "Illegal call");
    return E_UNEXPECTED;
  }
  // Any readiness other than 0 stops the command before something is opened.
  ZOL_CHECK_TRUE(services->GetReadiness() == 0, return E_UNEXPECTED);

  ZolPLMOpenServices::Identificators wanted{identificator}, opened;
  const ZolIInstance_var instance = component;
  ZOL_CHECK_HANDLER(instance, return E_UNEXPECTED);
  ZolUnicodeString usage;
  ZOL_CHECK_PTR(SUCCEEDED(instance->GetValue("V_usage", usage)), return E_UNEXPECTED);
  // A part of this usage is opened together with its parents. The query must yield exactly two
  // objects, but one without an identificator is skipped, so wanted ends with one to three
  // entries; for other usages it keeps just the component.
  if (usage == "3DPart") {
    std::vector<ZolBaseUnknown_var> parents;
    const HRESULT isKnown =
        ZolAdpProtectedQueryServices::GetParentsWithInstancesFromRepRef(identificator, parents, "", "");
    ZOL_CHECK_TRUE(SUCCEEDED(isKnown) && parents.size() == 2, return E_UNEXPECTED);
    for (const ZolIPLMComponent_var parent : parents) {
      ZolIAdpPLMIdentificator_var own;
      if (parent) parent->GetIdentificator(own);
      ZOL_CHECK_HANDLER(own, continue);
      wanted.push_back(own);
    }
  }
  ZolJXRNavOpenParameters parameters;
  parameters.SetModeValue(0x804020);
  std::vector<ZolBaseUnknown_var> objects;
  const HRESULT isOpen = services->OpenByIdentificators(wanted, parameters, objects, opened);
  ZOL_CHECK_TRUE(SUCCEEDED(isOpen), return E_UNEXPECTED);
  return S_OK;
}

void ZolQelOpenFavoriteContextCmd::Show(Message message)
{
  // Pairs of keys for the text and the informative text, in the order of Message, which has to
  // count from 1. The last two rows share a text and differ in the informative one.
  static constexpr const char* Keys[][2] = {{"Information", "Information"},
                                            {"Information4", "Information4"},
                                            {"Information6", "Information6"},
                                            {"Information6", "Information7"}};
  // Guards the index into Keys; a new message needs a row there and a place within these bounds.
  ZOL_ENSURE_TRUE(message >= NotInContext && message <= FiltersInvalid);
  const auto& [text, informativeText] = Keys[message - 1];
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZOL_ENSURE_PTR(frame && frame->GetMainWindow());
  const auto build = [](const ZolString& key) {
    // The texts live in the catalogue of another command, so a change of its keys reaches this one
    // too.
    return ZolMsgCatalog::BuildMessage("ZolQelDefineFavoriteContextCmd", key);
  };
  ZolShowMessage(frame->GetMainWindow(), "Message",
                 {ZolInformationIcon, build(ZolString(text) + ".Text"),
                  build(ZolString(informativeText) + ".InformativeText")},
                 {.title = build("Information.Title"), .hasCloseButton = false});
}
