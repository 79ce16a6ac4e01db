/*
 * Finds the place of a new text, creates it, links it to the picked element and sizes it by a
 * drag. With a leader, the text is created at the leader's end and a later press places its body;
 * without one, the press or pick creates it on the spot. Both ways call GiveUpFormerText before
 * CreateText, so an empty text from an earlier try does not stay behind. _pressPoint, _anchorPoint
 * and _modifier carry the mouse input from one action to the next. OnRelease opens the editor and
 * then asks for the edit state.
 */
#include "Zol2DBaseTextCmd.h"
#include "Zol2DPointIndication.h"
#include "ZolAnnotationCorners.h"
#include "ZolDftModelToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDuiAssocInfos.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwText.h"
#include "ZolIVisProperties.h"
#include "ZolQelScalingRectangleModel.h"
#include "ZolQozVisuEventsToolbox.h"
#include "ZolTextEditorNotifs.h"

// ---- what is picked

void Zol2DBaseTextCmd::ProcessAssocMode(const ZolAssProjectingMode& mode)
{
  // Reduces the many picking modes to the five that the links use; for instance,
  // ZolAssOnDimensionPart is stored as ZolAssOnExtensionLine. The cast to int lets the bare value
  // 1 stand among the cases. An unsupported mode is reported and leaves the former _projectingMode
  // in place.
  switch (static_cast<int>(mode)) {
    case ZolAssOnElement:
    case 1: _projectingMode = ZolAssOnElement; return;
    case ZolAssOnHotPoint:
    case ZolAssOnExtensionLine:
    case ZolAssOnDimensionValue: _projectingMode = mode; return;
    case ZolAssOnDimensionPart:
    case ZolAssAlignedOnDimensionLine: _projectingMode = ZolAssOnExtensionLine; return;
    case ZolAssOnDimensionLine:
    case ZolAssOnDimensionLineTwoParts: _projectingMode = ZolAssOnDimensionLine; return;
  }
  ZolCheckFailed("", "Not yet supported");
}

// A condition with side effects: it processes the pick through ProcessFirstSelection. On refusal
// it arms the agents again, so the user can pick anew, and returns 0 so that the transition is not
// taken. The first agent found with an output decides, and a picked element goes before a plain
// point.
unsigned char Zol2DBaseTextCmd::CondValidLinkObject(void*)
{
  const auto takesTarget = [this](std::initializer_list<ZolDialogAgent*> armedAgain) {
    if (SUCCEEDED(ProcessFirstSelection())) return true;
    for (ZolDialogAgent* agent : armedAgain) agent->InitializeAcquisition();
    return false;
  };
  const bool withLeader = _context == CreateTextWithLeader;
  if (_selectionAgent && _selectionAgent->IsOutputSet())
    return takesTarget({_selectionAgent, _positionIndication});
  if (withLeader && _leaderIndication->IsOutputSet()) return takesTarget({_leaderIndication});
  // Without a leader, the press alone chooses the target. Moves, drags and releases fall through
  // to the final return, so they are let pass without processing the selection again.
  if (!withLeader && _positionIndication->IsOutputSet() && _positionIndication->Activate())
    return takesTarget({_positionIndication});
  return 1;
}

void Zol2DBaseTextCmd::SnapOnGrid(ZolMathPoint2D& point) { SnapAnnotOnGridIfNeeded(point, _modifier & 1); }

// ---- a text with leader begins at the leader's end

unsigned char Zol2DBaseTextCmd::ActValuateLeaderPt(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _leaderIndication, return 0);
  _modifier = _leaderIndication->GetModifier();
  // A picked element goes before an indicated point. The point is brought into view coordinates
  // before any snapping.
  _anchorPoint = ToView(_selectionAgent->IsOutputSet()
                            ? _selectionAgent->GetMousePoint()
                            : ZolMathPoint2D(_leaderIndication->GetX(), _leaderIndication->GetY()));
  // Snapping is for free points. A point on a target stays where it was picked, since the grid
  // could pull it off the element.
  if (!GetTarget()) SnapOnGrid(_anchorPoint);

  // The former text must go before the new one is created, because CreateText overwrites
  // _newestText and the old one could then no longer be found.
  GiveUpFormerText();
  const ZolIDrwText_var text = CreateText(_anchorPoint.GetX(), _anchorPoint.GetY());
  _annotation = text;
  if (text) {
    PutElemInCSO(text);
    SetTBEditMode(ZolDrwTbEdition);
    ZolDftVisPropertiesToolbox::SetPickMode(text, 0, 1);  // until the end, else the text lies in its own way
  }
  return 1;
}

// ---- a text without leader begins where it stands

unsigned char Zol2DBaseTextCmd::ActSelectElem(void*)
{
  ZOL_CHECK_TRUE(_context == CreateFreeText || _context == CreateTextInSheet, return 0);
  ZOL_CHECK_PTR(_selectionAgent, return 0);
  _modifier = _selectionAgent->GetModifier();
  _pressPoint = ToView(_selectionAgent->GetMousePoint());
  if (!GetTarget()) SnapOnGrid(_pressPoint);
  // Stands in for _isPressed, which this path does not set. It lets ActMultiEvent accept the drag
  // and release that follow the pick, and lets OnDrag show the rectangle.
  _isCreatedBySelection = true;
  TextCreator(_pressPoint.GetX(), _pressPoint.GetY());
  if (_selectionAgent->IsOutputSet()) CreateAnchorPointBarView(_selectionAgent->GetAssociationInfos());
  return 0;
}

void Zol2DBaseTextCmd::ActMultiEvent()
{
  ZOL_ENSURE_PTR(_positionIndication);
  const Zol2DPointIndication& indication = *_positionIndication;
  _modifier = indication.GetModifier();
  const ZolMathPoint2D point = ToView({indication.GetX(), indication.GetY()});

  // A drag or release counts once a press or a pick has begun it. One that belongs to an earlier
  // click is ignored, as there would be no valid _pressPoint to measure from.
  const bool hasBegun = _isPressed || _isCreatedBySelection;
  if (indication.Activate())
    OnPress(point);
  else if (indication.IsMove() && _context == CreateTextWithLeader)
    PositionAnnotationWithLeader(point, _modifier, 0, nullptr);
  else if (indication.IsManipulate() && hasBegun)
    OnDrag(point);
  else if (indication.IsEndManipulate() && hasBegun)
    OnRelease(point);
}

void Zol2DBaseTextCmd::OnPress(ZolMathPoint2D point)
{
  _isPressed = true;
  if (!GetTarget()) SnapOnGrid(point);
  _pressPoint = point;
  // Without a leader the press creates the text. With one, the text exists since
  // ActValuateLeaderPt, so the press fixes its body and opens the editor.
  if (_context != CreateTextWithLeader) return TextCreator(point.GetX(), point.GetY());
  PositionAnnotationWithLeader(point, _modifier, 0, nullptr);
  FinishPositionAnnotationWithLeader();
  CreateTextEditor(_annotation);
}

void Zol2DBaseTextCmd::OnDrag(ZolMathPoint2D point)
{
  const ZolIDrwText_var text = _annotation;
  const ZolAnnotationCorners box(text);
  SnapOnGrid(point);
  // A movement no longer than the text's height still counts as a click. With a height of 5, a
  // press at (0, 0) and a pointer at (3, 3) are about 4.2 apart and nothing happens; at (4, 4) the
  // distance is about 5.7 and the drag begins.
  if (_pressPoint.DistanceTo(point) <= box.GetHeight().Norm()) return;

  // Done once, when the drag begins: the text moves so that its top left corner lies on the press
  // point. With the press at (10, 10) and the corner at (12, 9), it moves by (-2, 1).
  if (!_isRubberBand && text) {
    const ZolMathVector2D toPress = _pressPoint - box.topLeft;
    text->Translate(toPress.GetX(), toPress.GetY());
  }
  _isRubberBand = true;
  if (!_rectangle && _isCreatedBySelection) {
    _rectangle =
        ZolTake(new ZolQelScalingRectangleModel(3, &_factoryPath, ZolMathTransformation2D(), box.bottomLeft,
                                                box.bottomRight, box.topRight, box.topLeft));
    _rectangle->AddToISO(GetEditor());
  }
  if (_rectangle) _rectangle->MoveTopRightCorner(point);
}

void Zol2DBaseTextCmd::RemoveRectangle()
{
  if (_rectangle) _rectangle->RemoveFromISO();
  _rectangle = nullptr;
}

void Zol2DBaseTextCmd::ForgetDrag()
{
  RemoveRectangle();
  _isRubberBand = _isPressed = _isCreatedBySelection = false;
}

void Zol2DBaseTextCmd::OnRelease(ZolMathPoint2D point)
{
  SnapOnGrid(point);
  // The width must be set before ForgetDrag, which clears the flag tested here. A mere click
  // leaves the wrapping alone.
  if (_isRubberBand) SetWrappingWidth(point);
  ForgetDrag();
  CreateTextEditor(_annotation);  // closed when the press was undone and done again meanwhile
  // Sent after the editor is opened, because CreateTextEditor subscribes the command to this very
  // notification; in the other order it could go unheard.
  SendNotification(this, ZolTake(new GoToEditStateNotif));
}

void Zol2DBaseTextCmd::SetWrappingWidth(const ZolMathPoint2D& end)
{
  const ZolIDrwText_var text = _annotation;
  ZOL_ENSURE_HANDLER(text);
  // The text may lie straight on the sheet, and its view not.
  const ZolAnnotationCorners box(text);
  ZolMathVector2D up = box.GetHeight();
  // A box too flat to give a direction falls back to the vertical.
  if (up.Normalize()) up = {0, 1};
  const ZolMathVector2D along = -up.Turned90(), drag = end - _pressPoint;
  constexpr double Shortest = 1e-3;  // no line is so short that nothing fits on it
  // The width is the part of the drag that runs along the lines, so a drag straight up or down
  // leaves the wrapping unchanged.
  if (const double width = std::abs(drag * along); width > Shortest) text->SetWrapping(1, width);
  // Finds the top left corner of the dragged area, whichever way the drag went. With up (0, 1),
  // along (1, 0), a press at (10, 10) and an end at (4, 13), the drag is (-6, 3): the width is 6
  // and the corner (4, 13). An end at (16, 7) gives the same width and the corner (10, 10).
  const ZolMathPoint2D corner =
      _pressPoint + along * std::min(drag * along, 0.0) + up * std::max(drag * up, 0.0);
  // The corners are measured again, since the new wrapping may have changed the box.
  const ZolMathVector2D toCorner = corner - ZolAnnotationCorners(text).topLeft;
  text->Translate(toCorner.GetX(), toCorner.GetY());
  ZolQozVisuEventsToolbox::DispatchModify(text);
}

// ---- the text itself

void Zol2DBaseTextCmd::GiveUpFormerText()
{
  // The panels go first, because DeletePanels still needs _annotation to unsubscribe from the
  // text's model.
  DeletePanels();
  _annotation = nullptr;
  const ZolISpecObject_var former = std::exchange(_newestText, nullptr);
  if (!former || former->IsNull()) return;
  // Undoes the pick mode set by ActValuateLeaderPt. A former text with content stays in the
  // drawing and must be pickable again; an empty one is deleted.
  ZolDftVisPropertiesToolbox::SetPickMode(former, 1, 1);
  if (IsEmptyAndRemovable(former)) ZolDftModelToolbox::DeleteSpec(former);
}

void Zol2DBaseTextCmd::TextCreator(double x, double y)
{
  GiveUpFormerText();
  const ZolIDrwText_var text = CreateText(x, y);
  _annotation = text;
  if (!text) return;
  PutElemInCSO(text);
  CreateTextEditor(text);
}

ZolIDrwText_var Zol2DBaseTextCmd::CreateText(double x, double y)
{
  const ZolIAnnBaseFactory_var factory = GetElemFromPathToFact(ZolIAnnBaseFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return nullptr);
  const bool withLeader = _context == CreateTextWithLeader;
  ZolMathPoint2D place(x, y);
  // A free text aimed at another annotation starts at that annotation's bottom right corner and
  // not at the clicked point.
  if (const ZolIDrwAnnotationComponent_var target = GetTarget(); target && !withLeader)
    place = ZolAnnotationCorners(target).bottomRight;

  ZolIDrwLeader_var leader;
  const ZolIDrwText_var text = withLeader
                                   ? factory->CreateTextWithLeader(-2, leader, place.GetX(), place.GetY(), "")
                                   : factory->CreateText(place.GetX(), place.GetY(), "");
  ZOL_CHECK_HANDLER(text, return nullptr);
  _newestText = text;
  _leader = leader;
  // A first value, read back from the text; ManageAssociativity replaces it when the links move
  // the text or the leader.
  _anchorPoint = text->GetPosition();
  if (leader) InitLeader(text, leader, place);

  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) {
    text->SetWrapping(0, 0);
    toolbar->ApplyTextProperties(text, 0, 1);
    toolbar->ApplyGraphicProperties(text, ZolVisLines, ZolVisAll, 0);
  }
  // Properties and links come before the update, so that a single Update takes in both.
  ManageAssociativity(text);
  ZolISpecObject_var(text)->Update();
  ZolQozVisuEventsToolbox::DispatchModify(text);
  return text;
}

void Zol2DBaseTextCmd::InitLeader(const ZolIDrwText_var& text, const ZolIDrwLeader_var& leader,
                                  ZolMathPoint2D place)
{
  // The number is at least 1, so a leader that still reports 0 is addressed as the first.
  if (const ZolIDftElementWithLeader_var element = text)
    element->SetLeaderValue(std::max(leader->GetNumber(), 1), _leaderValue);
  ZOL_ENSURE_PTR(_selectionAgent);
  const ZolBaseUnknown_var infos =
      _selectionAgent->IsOutputSet() ? _selectionAgent->GetAssociationInfos() : nullptr;
  const auto* const hotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos);
  if (!hotPoint) return;
  ZolBaseUnknown_var datumTarget = ZolTake(hotPoint->GetAssociativeObject()), newText = text;
  if (ZolIDftDatumTarget_var(datumTarget))
    ZolDrwAnnotationServices::InitializeTextOnDatumTarget(newText, datumTarget, place);
}

// ---- links

HRESULT Zol2DBaseTextCmd::ManageAssociativity(ZolBaseUnknown* created)
{
  const ZolIDrwAnnotationComponent_var text = created;
  const ZolIDrwEltWithLeader_var withLeaders = created;
  ZOL_CHECK_PTR(text && withLeaders && _selectionAgent, return E_UNEXPECTED);
  const ZolIDrwLeader_var leader = withLeaders->GetLeader(1);
  const ZolBaseUnknown_var infos =
      _selectionAgent->IsOutputSet() ? _selectionAgent->GetAssociationInfos() : nullptr;

  // True only if the position manager returns S_OK. Without association infos, as for a point in
  // empty space, nothing is run and the text counts as not placed.
  const auto place = [&infos](ZolPathElement* path) {
    if (!infos || !path) return false;
    ZolQelAnnotPositionMng manager;
    manager.AddReferenceElement(path);
    manager.AddAssociativeInfos(infos);
    return manager.Run() == S_OK;
  };

  // With a leader, it is the leader's end that hangs on the target, and the body stays free. The
  // anchor is read back because the placing may have moved that end.
  if (leader) {
    ZolPathElement path(leader);
    if (place(&path)) leader->GetPoint(1, _anchorPoint);
    if (const ZolBaseUnknown_var target = GetTarget())
      leader->CreateAssociativePosition(target, nullptr, _projectingMode);
    return S_OK;
  }
  const bool isPlaced = place(ZolTake(GetPathElementOfCreatedAnnot(created)));
  return LinkFreeText(text, isPlaced);
}

HRESULT Zol2DBaseTextCmd::LinkFreeText(const ZolIDrwAnnotationComponent_var& text, bool isPlaced)
{
  ZolBaseUnknown_var target = GetTarget(), annotation = text;
  const bool isOnDimension = !!ZolIDrwDimDimension_var(target);
  const bool isOnAnnotation = !!ZolIDrwAnnotation_var(target);
  // A text placed by the position manager needs just its anchor and orientation here. Hot point
  // mode has no use for an orientation link and is replaced by ZolAssOnElement.
  if (isPlaced) {
    _anchorPoint = text->GetPosition();
    if (isOnAnnotation)
      text->CreateAssociativeOrientation(
          target, _projectingMode == ZolAssOnHotPoint ? ZolAssOnElement : _projectingMode);
  }
  ZolDrwAnnotationServices::CreateAssociativePosition(
      annotation, target, isPlaced, static_cast<ZolAssPositioningBehavior>(isOnAnnotation && !isOnDimension),
      _projectingMode);
  if (isPlaced) return S_OK;

  ZolDrwAnnotationServices::OrientAnnotationHV(text, _modifier, text->GetAngle());
  ZolDrwAnnotationServices::ManageAssociativityHorVer(text, nullptr, _modifier, target, _forcedSnap,
                                                      _anchorPoint.GetX(), _anchorPoint.GetY(), 2,
                                                      _leaderValue, 0);
  if (!ZolIDrwAnnotationComponent_var(target)) return S_OK;
  ZolDrwAnnotationServices::PositionAnnotToAnnot(text, target, _factoryPath, isOnDimension ? 3.0 : 1.0);
  // The text has moved next to the target, so the press point follows its top left corner. A later
  // drag is then measured from the text and not from the original click.
  _pressPoint = ZolAnnotationCorners(text).topLeft;
  return S_OK;
}

// Acts when the leader's end hangs on a datum target: the text itself is then linked to the same
// target, in position and in orientation. In the other cases it leaves the text as it is.
void Zol2DBaseTextCmd::Action_FinishPositionAnnotationBodyForIndication()
{
  if (_selectionStyle == NoAttachmentPoints) return;
  const ZolIDrwEltWithLeader_var withLeaders = _annotation;
  ZOL_ENSURE_HANDLER(withLeaders);
  const ZolIDrwLeader_var leader = withLeaders->GetLeader(1);
  if (!leader) return;
  ZolIDrwAssociativePosition_var link;
  leader->GetAssociativePosition(link);
  if (!link) return;
  ZolBaseUnknown_var element;
  link->GetElement(element);
  if (!ZolIDftDatumTarget_var(element)) return;
  const ZolIDrwAnnotation_var text = _annotation;
  ZOL_ENSURE_HANDLER(text);
  ZolBaseUnknown_var annotation = text;
  ZolDrwAnnotationServices::CreateAssociativePosition(annotation, element, 1, ZolAssStandard,
                                                      ZolAssOnElement);
  text->CreateAssociativeOrientation(element, ZolAssOnElement);
}
