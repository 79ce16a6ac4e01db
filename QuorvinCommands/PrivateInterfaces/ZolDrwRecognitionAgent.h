#pragma once
#include <optional>

#include "ZolMath2D.h"
#include "ZolQelPathElementAgent.h"
#include "ZolTimer.h"

/**
 * Tells beside the cursor what lies under it, while other agents pick. It never takes anything itself.
 */
class ZolDrwRecognitionAgent : public ZolQelPathElementAgent {
  ZOL_CLASS(ZolDrwRecognitionAgent);

public:
  /** What is told: a sum of these. */
  enum Style : unsigned {
    Shape = 0x2,
    MeasuredShape = 0x4,  // as a dimension takes it; of generated elements once the mouse rests
    Origin = 0x8,
    Product = 0x10,
    RelatedEdges = 0x20,  // of the same 3D object, in the same view
    RelatedEdgesInAllViews = 0x40,
    DimensionKind = 0x200,
    NewParents = 0x400  // which element a dimension is to get, and how many
  };

  ZolDrwRecognitionAgent(const ZolString& name, unsigned style, std::uint64_t behavior);
  ~ZolDrwRecognitionAgent() override;

  unsigned GetAgentSyle() const { return _style; }
  /** "Point2D", "Line2D", "Circle2D", "ArcCircle2D", "Ellipse2D", "ArcEllipse2D", "Curve2D" or nothing. */
  const ZolString& GetGeomType() const { return _shape; }
  /** "Generative", "Interactive" or nothing. */
  const ZolString& GetGeomOrigin() const { return _origin; }
  /** Where it is told, on the sheet. */
  const std::optional<ZolMathPoint2D>& GetPosition() const { return _position; }
  const ZolUnicodeString& GetDimensionLabel() const { return _dimensionLabel; }
  const ZolUnicodeString& GetProductName() const { return _productName; }
  /** The edges that show the same 3D object; they are highlighted. */
  const ZolListValZolBaseUnknown_var& GetAllEdgesList() const { return _edges; }

  /** The element that is picked next, from 1 to 3, and the number of them; 4 for one or two. */
  void SetRerouteData(int index, int parents);
  int GetRerouteIndex() const { return _rerouteIndex; }
  int GetRerouteParents() const { return _rerouteParents; }

  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;

protected:
  ZolPathElement* AfterPrecheckPath(ZolPathElement* path) override;

private:
  void SetGeomTypeForQDim(ZolPathElement* path);
  void FindEdges(ZolPathElement* path, const ZolBaseUnknown_var& linked);
  void HighlightEdges(bool on);

  const unsigned _style;
  ZolString _shape, _origin;
  std::optional<ZolMathPoint2D> _position;
  ZolUnicodeString _dimensionLabel, _productName;
  ZolListValZolBaseUnknown_var _edges;
  int _rerouteIndex = 0, _rerouteParents = 0;

  std::optional<ZolMathPoint2D> _mouse;  // of the event that is decoded
  ZolVar<ZolPathElement> _rested;        // to be recognised when the mouse rests
  ZolTimer _timer;
};
