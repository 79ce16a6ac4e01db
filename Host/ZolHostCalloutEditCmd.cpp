/*
 * Edits the profile of a callout by sub-commands that the edit command creates on request. One
 * reverses the order of the points, the other collects new points by clicks and shows them as a
 * preview line. Both end in SetPoints of their common base, which changes the callout, has it
 * redrawn and records an undo step, in this order. Clicked points are kept in sheet coordinates
 * and converted just before they are handed over.
 */
#include "ZolHostCalloutEditCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolCalloutObject.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIQelPolyline2D.h"
#include "ZolISO.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCalloutManipAgent.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolHostCalloutEditCmd, Implementation, ZolQelCalloutEditCmd, "ZolNull");

/** Changes the profile of a callout, as a part of its edition. */
class ZolHostCalloutSubCmd : public ZolStateCommand {
protected:
  // The path is cloned, so the sub-command does not depend on how long that of the caller lives.
  // The callout is null if the leaf is of another class.
  ZolHostCalloutSubCmd(const ZolString& name, ZolPathElement* path)
      : ZolStateCommand(name),
        _path(ZolTake(path->Clone())),
        _callout(ZolSysDynamicCast<ZolCalloutObject>(path->GetLeafElement()))
  {}
  /** Refused in a view that has been locked meanwhile. */
  bool SetPoints(const ZolCalloutObject::Points& points)
  {
    ZOL_CHECK_PTR(_callout, return false);
    // A refusal leaves no undo step behind, since the user would have nothing to take back.
    if (FAILED(_callout->SetPoints(points))) return false;
    ZolDfsVisuEventsToolbox::DispatchModify(_callout);
    // The name of the command is part of the key, as in "ReverseNormal.UndoTitle".
    ZolQelCreateLocalUndo::Create("ZolQelCalloutEditCmd", GetName() + ".UndoTitle");
    return true;
  }

  ZolVar<ZolPathElement> _path;
  ZolVar<ZolCalloutObject> _callout;
};

/** One looks at it from the other side from now on. */
class ZolHostCalloutReverseCmd : public ZolHostCalloutSubCmd {
public:
  explicit ZolHostCalloutReverseCmd(ZolPathElement* path) : ZolHostCalloutSubCmd("ReverseNormal", path) {}
  void BuildGraph() override
  {
    // The transition has no condition and no target state: the command reverses at once and is
    // finished.
    AddTransition(GetInitialState("ReverseState"), nullptr, nullptr, Action(&ZolHostCalloutReverseCmd::Reverse));
  }

private:
  unsigned char Reverse(void*)
  {
    ZOL_CHECK_PTR(_callout, return false);
    const ZolCalloutObject::Points& points = _callout->GetPoints();
    // The reversed list is built as a copy before the callout changes, so it is not read while it
    // is overwritten. Points a, b, c become c, b, a.
    return SetPoints({points.rbegin(), points.rend()});
  }
};

/** The user clicks the points of the new profile; a double-click is the last one. */
class ZolHostCalloutProfileCmd : public ZolHostCalloutSubCmd {
public:
  explicit ZolHostCalloutProfileCmd(ZolPathElement* path) : ZolHostCalloutSubCmd("ReplaceProfile", path)
  {
    Remember(_points);
  }

  void BuildGraph() override
  {
    typedef ZolHostCalloutProfileCmd Self;
    ZolDialogState* const state = GetInitialState("ProfileState");
    state->SetMessage(ZolMsgCatalog::BuildMessage("ZolQelCalloutEditCmd", "ReplaceProfile.Message"));
    _next = new Zol2DPointIndication;
    _last = new Zol2DPointIndication;
    _last->SetMode(Zol2DPointIndication::DoubleClick);
    state->AddDialogAgent(_next);
    state->AddDialogAgent(_last);
    // A double-click finishes the command once there are two points; before that it does not lead
    // out of the state. It stands ahead of the transition for single clicks.
    AddTransition(state, nullptr, AndCondition(IsOutputSetCondition(_last), Condition(&Self::IsLine)),
                  Action(&Self::Replace));
    // Leads back to the same state, so any number of points can follow.
    AddTransition(state, state, IsOutputSetCondition(_next), Action(&Self::AddPoint));
  }
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override
  {
    // The preview is taken away before the base class ends the command.
    HideWork();
    return ZolStateCommand::Cancel(from, notification);
  }
  void HideWork() override
  {
    if (_preview && GetEditor()) GetEditor()->GetISO()->Hide(_preview);
    // Forgotten even if there is no editor any more; a second call then finds nothing to hide.
    _preview = nullptr;
  }
  void ShowWork() override
  {
    // A single point gives no line to show.
    if (!IsLine()) return;
    ZolIQelPolyline2D* line = nullptr;
    const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
    ZOL_ENSURE_TRUE(SUCCEEDED(ZolQelGeometryToolbox::CreateQelPolyline2D(&line, tolerance)));
    // Takes over the reference that the toolbox has handed out, so it is released on every way
    // out.
    const auto preview = ZolTake(line);
    ZolListValZolMathPoint2D points;
    for (const ZolMathPoint2D& point : _points) points.Append(point);
    preview->SetPoints(points);
    _preview = preview;
    GetEditor()->GetISO()->Show(_preview);
  }

private:
  unsigned char IsLine() { return _points.size() > 1; }
  unsigned char AddPoint(void*)
  {
    const ZolMathPoint2D point(_next->GetX(), _next->GetY());
    const double nearest = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
    // A second click within the tolerance adds nothing, so the clicks of a double-click do not
    // produce a segment without length.
    if (!_points.empty() && _points.back().DistanceTo(point) <= nearest) return false;
    // The old line must go first: ShowWork overwrites the preview and would leave the former one
    // on the screen.
    HideWork();
    _points.push_back(point);
    ShowWork();
    return true;
  }
  unsigned char Replace(void*)
  {
    HideWork();
    const ZolQozCoordConverter converter(_path);
    // A copy is converted, so the collected points stay in sheet coordinates. The place of the
    // double-click itself is not read here.
    ZolCalloutObject::Points points = _points;
    for (ZolMathPoint2D& point : points) converter.TopToLeaf(point);
    return SetPoints(points);
  }

  ZolOwned<Zol2DPointIndication> _next, _last;
  ZolCalloutObject::Points _points;  // on the sheet
  ZolBaseUnknown_var _preview;
};

ZolStateCommand* ZolHostCalloutEditCmd::CreateReplaceProfileCmd()
{
  return new ZolHostCalloutProfileCmd(_path);
}

ZolStateCommand* ZolHostCalloutEditCmd::CreateReverseNormalCmd()
{
  return new ZolHostCalloutReverseCmd(_path);
}

ZolQelCalloutManipAgent* ZolHostCalloutEditCmd::CreateCalloutManipAgent()
{
  // The agent needs this interface of the edited element besides the path to it.
  const ZolIQelCalloutManipulatable_var callout = _element;
  return new ZolQelCalloutManipAgent(_path, callout, ZolQelCalloutManipAgent::LocalUndo);
}
