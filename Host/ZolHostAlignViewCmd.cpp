// The command that aligns a view by an element of another one, as the user starts it.

#include <optional>

#include "ZolAlignViewAgent2DGeoVisuAdapter.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAnnCallout.h"
#include "ZolIDrwEltInView.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolQelAlignViewCmd.h"
#include "ZolQelPathElementAgent.h"

typedef ZolQelAlignViewService Service;

/** Picks an element and shows by what it would be aligned. */
class ZolHostAlignElementAgent : public ZolQelPathElementAgent {
  ZOL_CLASS(ZolHostAlignElementAgent);

public:
  using ZolQelPathElementAgent::ZolQelPathElementAgent;

  // What the agent has to show: the kind of the element and the two points that describe it. The
  // start of the translation is added later and may be missing.
  struct Feedback {
    Service::ElementTypeForViewAlignment type;
    ZolMathPoint2D first, second;
    std::optional<ZolMathPoint2D> translationStart = {};
  };
  const std::optional<Feedback>& GetFeedback() const { return _feedback; }
  void SetFeedback(const std::optional<Feedback>& feedback)
  {
    // Clearing what is already empty causes no redraw. A new value is passed on even if it equals
    // the old one.
    if (!feedback && !_feedback) return;
    _feedback = feedback;
    SetVisibility(feedback.has_value());
    OnModify();
  }
  void SetTranslationStart(const std::optional<ZolMathPoint2D>& start)
  {
    // A start is dropped while there is no feedback. SetFeedback replaces the whole structure, so
    // a start has to be set again after each new feedback.
    if (!_feedback) return;
    _feedback->translationStart = start;
    OnModify();
  }

  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override
  {
    ZolBaseUnknown* const value = ZolQelPathElementAgent::DecodeNotification(from, notification);
    // A notification that yields no value means that nothing is under the mouse for this agent, so
    // the old feedback must not stay on the screen.
    if (!value) SetFeedback({});
    return value;
  }

private:
  std::optional<Feedback> _feedback;
};
ZOL_REGISTER(ZolHostAlignElementAgent, Implementation, ZolQelPathElementAgent, "ZolNull");

// Answers the questions of the display from the feedback of the agent it extends. It keeps no
// copy, so a change in the agent shows at the next query.
class ZolHostAlignElementVisu : public ZolAlignViewAgent2DGeoVisuAdapter {
  ZOL_CLASS(ZolHostAlignElementVisu);

public:
  HRESULT Virtual_GetFeedbackGeometry(int& type, ZolMathPoint2D& first, ZolMathPoint2D& second) override
  {
    const auto& feedback = GetFeedback();
    // The output arguments stay untouched in this case; callers have to look at the result first.
    if (!feedback) return S_FALSE;
    type = feedback->type;
    first = feedback->first;
    second = feedback->second;
    return S_OK;
  }
  HRESULT Virtual_GetTranslationStart(ZolMathPoint2D& start) override
  {
    const auto& feedback = GetFeedback();
    if (!feedback || !feedback->translationStart) return S_FALSE;
    start = *feedback->translationStart;
    return S_OK;
  }
  HRESULT Virtual_IsFeedbackVisible(bool& visible) override
  {
    // Missing feedback is an answer here and no failure, so the result is S_OK in both cases.
    visible = GetFeedback().has_value();
    return S_OK;
  }

private:
  const std::optional<ZolHostAlignElementAgent::Feedback>& GetFeedback() const
  {
    // The cast relies on the registration below, which attaches this extension to
    // ZolHostAlignElementAgent.
    return ZolSysDynamicCast<ZolHostAlignElementAgent>(GetImpl())->GetFeedback();
  }
};
ZOL_REGISTER(ZolHostAlignElementVisu, DataExtension, ZolI2DGeoVisu, "ZolHostAlignElementAgent");
ZOL_TIE(ZolI2DGeoVisu, ZolHostAlignElementVisu);

// Supplies the alignment command with its two agents and with the geometry of what they pick. The
// element to be aligned is remembered here, because its agent may have lost its value by the time
// the data is asked for again.
class ZolHostAlignViewCmd : public ZolQelAlignViewCmd {
  ZOL_CLASS(ZolHostAlignViewCmd);

public:
  ZolHostAlignViewCmd() : ZolQelAlignViewCmd(ClassName())
  {
    Need(_element);
    Remember(_picked);
    SetUndoTitle(ZolMsgCatalog::BuildMessage(GetResourceFilename(0), "UndoTitle"));
  }

  HRESULT Virtual_CreateElementAgents(Zol2DBasePathElementAgent*& element,
                                      Zol2DBasePathElementAgent*& reference) override
  {
    typedef Zol2DBasePathElementAgent Agent;
    element = new ZolHostAlignElementAgent("ElementToBeAlignedAgent", 0, nullptr, PicksOne);
    // The reference may lie in a locked view, since the flag is given to this agent alone. The
    // element to be aligned gets no such flag.
    reference =
        new ZolHostAlignElementAgent("ReferenceElementAgent", Agent::TakesLockedViews, nullptr, PicksOne);
    return S_OK;
  }

  HRESULT Virtual_GetElementData(Zol2DBasePathElementAgent* agent, ElementType& type, ZolMathPoint2D& first,
                                 ZolMathPoint2D& second) override
  {
    const ZolPathElement* const path = agent->GetValue();
    // Without a path the remembered element and its place stand in, so both have to come from the
    // same pick.
    ZolBaseUnknown_var element = path ? ZolBaseUnknown_var(path->GetLeafElement()) : _element;
    ZolMathPoint2D picked = path ? agent->GetMousePoint() : _picked;
    // Elements that are merely under the mouse are not remembered: the output of the agent must be
    // set. The reference agent leaves both members alone.
    if (agent == _elementAgent && agent->IsOutputSet()) {
      _element = element;
      _picked = picked;
    }
    // Nothing is picked and nothing is remembered, as at the start of the command.
    ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
    const ZolIDrwEltInView_var inView = element;
    ZolIView_var view;
    // An element that is not in a view leaves this null, and the service is called with it all the
    // same.
    if (inView) inView->GetView(view);
    return Service::GetDataFromSelection(element, picked, view, type, first, second);
  }

  HRESULT Virtual_SetTranslationStart(Zol2DBasePathElementAgent* reference, ZolMathPoint2D& start) override
  {
    // Holds because Virtual_CreateElementAgents creates both agents with this class.
    static_cast<ZolHostAlignElementAgent*>(reference)->SetTranslationStart(start);
    return S_OK;
  }
  HRESULT Virtual_ClearTranslationStart(Zol2DBasePathElementAgent* reference) override
  {
    // The braces give an empty optional, not the point (0, 0).
    static_cast<ZolHostAlignElementAgent*>(reference)->SetTranslationStart({});
    return S_OK;
  }
  HRESULT Virtual_AddElementTypes(Zol2DBasePathElementAgent* agent) override
  {
    agent->AddElementType(ZolIAnnCallout::ClassName());
    return S_OK;
  }
  void Virtual_ShowAgentFeedback(Zol2DBasePathElementAgent* agent, bool show) override
  {
    ZolHostAlignElementAgent::Feedback feedback{};
    // The data is asked for just when something is to be shown. Any result but S_OK, S_FALSE
    // included, hides the feedback, and so half-filled values are not displayed.
    const bool isShown =
        show && Virtual_GetElementData(agent, feedback.type, feedback.first, feedback.second) == S_OK;
    auto* const shown = static_cast<ZolHostAlignElementAgent*>(agent);
    if (isShown)
      shown->SetFeedback(feedback);
    else
      shown->SetFeedback({});
  }

private:
  ZolBaseUnknown_var _element;  // to be aligned
  ZolMathPoint2D _picked;       // where it was picked, on the sheet
};
ZOL_REGISTER(ZolHostAlignViewCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolHostAlignViewCmd);
