#pragma once
#include <map>
#include <utility>
#include <vector>

#include "ZolCurveParts.h"

/**
 * Curves of the plane, cut wherever they meet, and the faces between them. What misses another curve by less than the
 * tolerance meets it, and curves that lie on each other are one.
 *
 * Each edge can be run through both ways: way 2 e is along the curve of edge e, way 2 e + 1 against it.
 */
class ZolCurveNet {
public:
  struct Curve {
    ZolSharedCurve curve;
    int source = 0;          // a number of the caller
    unsigned int marks = 0;  // bits of the caller; curves on each other have those that one alone has
  };
  struct Edge : Curve {
    int ends[2];                         // nodes
    std::vector<double> samples;         // parameters
    std::vector<ZolMathPoint2D> points;  // there, from node to node
    double right, bottom, top;           // how far they reach
  };
  /** The ways around a face that lies to their left. An outer border runs clockwise around all that hangs together. */
  struct Cycle {
    std::vector<int> ways;
    std::vector<ZolMathPoint2D> outline;
    double area = 0;  // negative for an outer border
    int part = 0;     // what hangs together has one number
  };

  ZolCurveNet(const std::vector<Curve>& curves, double tolerance);

  const Edge& GetEdge(int way) const { return _edges[way / 2]; }
  int GetWayCount() const { return 2 * static_cast<int>(_edges.size()); }
  const ZolMathPoint2D& GetStart(int way) const { return _nodes[_edges[way / 2].ends[way % 2]].place; }
  /** The other ways that leave the node at which this one ends, clockwise, the nearest first. */
  std::vector<int> GetTurns(int way) const;
  /** Edges with the same face on both sides: they bound nothing. */
  void RemoveBridges();
  void RemoveEdges(const std::vector<bool>& isRemoved);

  const std::vector<Cycle>& GetCycles() const { return _cycles; }
  /** -1 for a way that is no more. */
  int GetCycle(int way) const { return _cycleOf[way]; }

private:
  struct Node {
    ZolMathPoint2D place;
    std::vector<int> leaving;  // ways, counterclockwise
  };
  struct Piece;

  int FindNode(const ZolMathPoint2D& place);
  void AddEdges(const Piece& piece);
  void AddEdge(Edge edge);
  void SortWays();
  /** Where a way leaves the circle about its start. */
  double GetDirection(int way, double radius) const;
  void FindCycles();

  const double _tolerance;
  std::vector<Node> _nodes;
  std::multimap<std::pair<long long, long long>, int> _cells;  // in which nodes lie
  std::vector<Edge> _edges;
  std::multimap<std::pair<int, int>, int> _between;  // nodes
  std::vector<Cycle> _cycles;
  std::vector<int> _cycleOf;
};

/** Even-odd, by straight lines between the points. */
bool ZolIsInOutline(const std::vector<ZolMathPoint2D>& outline, const ZolMathPoint2D& point);
