#include "ZolDrwRecognitionAgent.h"

#include <map>
#include <memory>

#include "IDMCircle2D.h"
#include "IDMCurve2D.h"
#include "IDMEllipse2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"
#include "Zol2DPictureReps.h"
#include "Zol2DPrimitives.h"
#include "ZolAnnSelection.h"
#include "ZolDimensionGeometry.h"
#include "ZolEventDistribution.h"
#include "ZolExtIVisu.h"
#include "ZolGetEnv.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAlias.h"
#include "ZolIBRepAccess.h"
#include "ZolIDftLinkableObject.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwResult.h"
#include "ZolIHlrView.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolDrwRecognitionAgent, Implementation, ZolQelPathElementAgent, "ZolNull");

constexpr int RestingTime = 80;  // in milliseconds

ZolDrwRecognitionAgent::ZolDrwRecognitionAgent(const ZolString& name, unsigned style, std::uint64_t behavior)
    : ZolQelPathElementAgent(name, KeepsEngineBehavior, nullptr, behavior | PicksOne | NoUndoStep),
      _style(style),
      _timer([this] {
        if (_rested->IsNull()) return;  // deleted meanwhile
        SetGeomTypeForQDim(_rested);
        OnModify();
      })
{
  SetTopmostOnly();
}

ZolDrwRecognitionAgent::~ZolDrwRecognitionAgent() { HighlightEdges(false); }

void ZolDrwRecognitionAgent::SetRerouteData(int index, int parents)
{
  _rerouteIndex = index;
  _rerouteParents = parents;
}

ZolBaseUnknown* ZolDrwRecognitionAgent::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  _timer.Kill();
  _shape = _origin = "";
  HighlightEdges(false);
  _edges.RemoveAll();
  _dimensionLabel = _productName = "";
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification);
  _mouse = indication ? std::optional(indication->GetSheetPoint()) : std::nullopt;
  _position = _style & NewParents ? _mouse : std::nullopt;
  ZolQelPathElementAgent::DecodeNotification(from, notification);
  OnModify();
  return nullptr;
}

// ---- the shape

/** "Circle2D" and "Ellipse2D" are closed. */
static ZolString GetShapeName(const ZolBaseUnknown_var& element)
{
  const auto isArc = [&element] {
    const IDMCurve2D_var curve = element;
    double start[2], end[2];
    return curve && SUCCEEDED(curve->GetEndPoints(start, end)) &&
           ZolMathPoint2D(start).DistanceTo(ZolMathPoint2D(end)) >=
               ZolQozTolerances(element).GetTolerance(ZolQozTolerances::Length);
  };
  if (IDMPoint2D_var(element)) return "Point2D";
  if (IDMLine2D_var(element)) return "Line2D";
  if (IDMCircle2D_var(element)) return isArc() ? "ArcCircle2D" : "Circle2D";
  if (IDMEllipse2D_var(element)) return isArc() ? "ArcEllipse2D" : "Ellipse2D";
  return IDMCurve2D_var(element) ? "Curve2D" : "";
}

void ZolDrwRecognitionAgent::SetGeomTypeForQDim(ZolPathElement* path)
{
  ZolAnn3D2DSelection* made = nullptr;
  const HRESULT result = path ? GetAnn3D2DSelection(path, ZolMathPoint2D(), &made) : E_FAIL;
  const std::unique_ptr<ZolAnn3D2DSelection> selection(made);
  ZOL_ENSURE_TRUE(SUCCEEDED(result) && selection);
  _shape = GetShapeName(selection->GetElement());
}

// ---- what else is known

static const char* GetDimensionKey(int type)
{
  if (type == ZolDrwDimFillet) return "DrwDimFillet";
  if (ZolIsRadiusType(type)) return "DimRadius";
  if (type >= ZolDrwDimDiameterCenter && type <= ZolDrwDimDiameterEdge) return "DimDiameter";
  switch (type) {
    case ZolDrwDimDistance:
    case ZolDrwDimDistanceOffset:
    case ZolDrwDimMinimumDistance: return "DimDistance";
    case ZolDrwDimLength:
    case ZolDrwDimLengthCurvilinear:
    case ZolDrwDimLengthCircular: return "DimLength";
    case ZolDrwDimAngle: return "DimAngle";
    case ZolDrwDimChamfer: return "DimChamfer";
    default: return nullptr;
  }
}

/** The projection that an element of a view is, or along which it is drawn. */
static ZolIDrawItem_var GetItem(const ZolBaseUnknown_var& element)
{
  ZolListValZolBaseUnknown_var measured;
  if (const ZolIDrwAxisLine_var line = element) line->GetLinkedElements(measured);
  if (const ZolIDrwCenterLine_var line = element) line->GetLinkedElements(measured);
  return measured.Size() ? measured[1] : element;
}

static ZolUnicodeString GetNameOfProduct(const ZolIDrawItem_var& item)
{
  ZolIDftLinkableObject_var product;
  if (item) item->GetProduct(product);
  ZolUnicodeString name;
  if (const ZolIAlias_var named = product) named->GetAlias(name);
  return name;
}

void ZolDrwRecognitionAgent::HighlightEdges(bool on)
{
  constexpr int Most = 5000;
  if (_edges.Size() && _edges.Size() < Most)
    ZolSktEditorToolbox::PutElemsInEditorSO(GetEditor(), _edges, ZolQeuEditorToolbox::HighlightedSet,
                                            on ? ZolQeuEditorToolbox::Add : ZolQeuEditorToolbox::Remove);
}

void ZolDrwRecognitionAgent::FindEdges(ZolPathElement* path, const ZolBaseUnknown_var& linked)
{
  const ZolIView_var view = path->FindElement(ZolIView::ClassId());
  ZolISheet_var sheet;
  ZolListValZolISpecObject_var views;
  if (_style & RelatedEdgesInAllViews && view && SUCCEEDED(view->GetSheet(sheet)) && sheet)
    sheet->GetViews(views);
  else if (_style & RelatedEdges && view)
    views.Append(view);
  for (const ZolISpecObject_var& searched : views) {
    const ZolIDrwResult_var result = searched;
    ZolIHlrView_var items;
    ZolListValZolBaseUnknown_var found;
    if (!result || FAILED(result->GetHlrView(items)) || !items) continue;
    items->GetItemsOf(linked, found);
    _edges.Append(found);
  }
  HighlightEdges(true);
}

ZolPathElement* ZolDrwRecognitionAgent::AfterPrecheckPath(ZolPathElement* path)
{
  static const bool waits = !ZolGetEnv("DRW_RECOGNITION_NO_OPTIMIZATION");
  if (!path || !_mouse) return nullptr;
  const ZolBaseUnknown_var element = path->GetLeafElement();
  _position = _mouse;
  const bool isGenerated = ZolIDrawItem_var(element) != nullptr;
  if (_style & Shape) _shape = GetShapeName(element);
  if (_style & MeasuredShape) {
    if (waits && (isGenerated || ZolIBRepAccess_var(element))) {
      _rested = ZolTake(new ZolPathElement(*path));
      _timer.Start(RestingTime);
    } else {
      SetGeomTypeForQDim(path);
    }
  }
  if (_style & Origin) _origin = isGenerated ? "Generative" : "Interactive";
  const ZolIDrawItem_var item = GetItem(element);
  if (_style & Product) _productName = GetNameOfProduct(item);
  ZolBaseUnknown_var linked;
  if (item && (_style & (RelatedEdges | RelatedEdgesInAllViews)) && SUCCEEDED(item->GetLinkedObject(linked)))
    FindEdges(path, linked);
  if (const ZolIDrwDimDimension_var dimension = element; dimension && (_style & DimensionKind))
    if (const char* const key = GetDimensionKey(dimension->GetDimType()))
      _dimensionLabel = ZolMsgCatalog::BuildMessage("ZolRerootDimCmd", key);
  return nullptr;
}

// ---- what is shown

namespace {

/** Pictures in a row beside the cursor, and texts behind them. */
class ZolDrwRecognitionVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDrwRecognitionVisu);

public:
  ZolDrwRecognitionVisu() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    bag->SetPickMode(1);
    const auto* const agent = ZolSysDynamicCast<ZolDrwRecognitionAgent>(GetImpl());
    if (!agent || !agent->GetPosition()) return bag;

    const bool tellsParents = agent->GetAgentSyle() & ZolDrwRecognitionAgent::NewParents;
    if (tellsParents && !(agent->GetRerouteIndex() && agent->GetRerouteParents())) return bag;

    const ZolMathPoint2Df at(*agent->GetPosition());
    int right = 0;
    const auto addPicture = [&](const ZolString& name) {
      const auto image = ZolTake(ReadBMPPixelImage(name, 1));
      if (!image) return;
      int width, height;
      image->GetSize(width, height);
      auto* const picture = new Zol2DImagePixelRep(at, image, right, 0, 0, -height);
      picture->SetAlphaMode(1);
      bag->AddChild(picture);
      right += width;
    };
    const auto addText = [&](const ZolUnicodeString& text) {
      if (text.IsEmpty()) return;
      const ZolUnicodeString behindPictures = "        ";
      bag->AddChild(new Zol2DCustomRep(new Zol2DAnnotationTextGP(at, behindPictures + text, 0),
                                       ZolGraphicAttributeSet(0xFD040405, 0xFF)));
    };

    static const std::map<ZolString, const char*> Shapes = {
        {"Point2D", "S_DrwTypePoint"},     {"Line2D", "S_DrwTypeLine"},
        {"Circle2D", "S_DrwTypeCircle"},   {"ArcCircle2D", "S_DrwTypeArcCircle"},
        {"Ellipse2D", "S_DrwTypeEllipse"}, {"ArcEllipse2D", "S_DrwTypeArcEllipse"},
        {"Curve2D", "S_DrwTypeCurve"}};
    if (const auto shape = Shapes.find(agent->GetGeomType()); shape != Shapes.end())
      addPicture(shape->second);
    if (agent->GetGeomOrigin() == "Generative") addPicture("S_DrwOriginGen");
    if (tellsParents) {
      static constexpr const char* Counts[] = {"S_Drw1Parent", "S_Drw2Parents", "S_Drw3Parents",
                                               "S_Drw1or2Parents"};
      addPicture(ZolString("S_DrwParent") + agent->GetRerouteIndex());
      addPicture(Counts[agent->GetRerouteParents() - 1]);
    }
    addText(agent->GetProductName());
    addText(agent->GetDimensionLabel());
    return bag;
  }
};

ZOL_REGISTER(ZolDrwRecognitionVisu, DataExtension, ZolI2DGeoVisu, "ZolDrwRecognitionAgent");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolDrwRecognitionVisu);
