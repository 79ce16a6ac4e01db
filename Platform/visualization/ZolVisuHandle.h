#pragma once
#include "Zol3DReps.h"
#include "ZolManipulator.h"

/**
 * A command that carries a bag of reps and the manipulator that makes them react. It is shown while it is in the
 * interactive set or in a manipulator agent.
 */
class ZolVisuHandle : public ZolCommand {
  ZOL_CLASS(ZolVisuHandle);

public:
  ~ZolVisuHandle() override;

  ZolManipulator* GetManipulator() const { return _manipulator; }
  /** The bag, never null. */
  ZolRep* GetRep() const { return _bag; }
  /** Empties the bag. */
  void CleanRep() { _bag->DestroyChildren(); }

  /** All that live, in the order of their creation. */
  static std::vector<ZolVisuHandle*> GetAll();

  /** The bag leaves every viewpoint at once, and no event arrives afterwards. */
  void RequestDelayedDestruction() override;
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;
  /** The same answers as the manipulator's. */
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

protected:
  /** Bag and manipulator belong to the handle. */
  ZolVisuHandle(ZolCommand* father, const ZolString& name);
  void SetUp(ZolRep* bag, ZolManipulator* manipulator);

  /** An event of the manipulator. It goes on to the handle's father, with the handle as sender; overrides call this
   * first and then do their own. */
  virtual int InterpretNotification(ZolCommand* sender, ZolNotification* notification, void* data);

private:
  ZolVar<ZolRep> _bag;
  ZolVar<ZolManipulator> _manipulator;
  const unsigned int _number;  // in the order of creation
};

class Zol2DVisuHandle : public ZolVisuHandle {
  ZOL_CLASS(Zol2DVisuHandle);

public:
  /** A given rep becomes a child of the bag, also when it has other fathers. The flags are only stored. */
  Zol2DVisuHandle(ZolCommand* father, const ZolString& name, int flag1, int flag2, int flag3, Zol2DRep* rep,
                  Zol2DManipulator::ManipulationStyle style);

  /** Places the bag and the manipulator. */
  void SetPosition(const ZolMathAxis2D& position);
  /** Places the bag alone. */
  void PlaceRep(const ZolMathAxis2D& position);
  const ZolMathAxis2D& GetPosition() const { return Get2DManipulator()->GetPosition(); }
  void SetTranslationDirection(const ZolMathDirection2D& direction);
  const ZolMathDirection2D& GetTranslationDirection() const
  {
    return Get2DManipulator()->GetTranslationDirection();
  }
  void SetRotationPoint(const ZolMathPoint2D& point) { Get2DManipulator()->SetRotationPoint(point); }
  const ZolMathPoint2D& GetRotationPoint() const { return Get2DManipulator()->GetRotationPoint(); }
  /** From 1 to 3. */
  int GetFlag(int i) const { return _flags[i - 1]; }

private:
  Zol2DManipulator* Get2DManipulator() const { return static_cast<Zol2DManipulator*>(GetManipulator()); }

  int _flags[3];
};

class Zol3DVisuHandle : public ZolVisuHandle {
  ZOL_CLASS(Zol3DVisuHandle);

public:
  Zol3DVisuHandle(ZolCommand* father, const ZolString& name, int flag1, int flag2, int flag3, Zol3DRep* rep,
                  Zol3DManipulator::ManipulationStyle style, Zol3DManipulator* manipulator = nullptr);

  virtual void SetTranslationDirection(const ZolMathDirection& direction);
  virtual void SetRotationLine(const ZolMathLine& line);
  virtual void SetTranslationPlane(const ZolMathPlane& plane);
  int InterpretNotification(ZolCommand* sender, ZolNotification* notification, void* data) override;

  void SetPosition(const ZolMathAxis& position);
  const ZolMathAxis& GetPosition() const { return Get3DManipulator()->GetPosition(); }
  int GetFlag(int i) const { return _flags[i - 1]; }
  const ZolMathPlane& GetTranslationPlane() const { return _plane; }
  const ZolMathLine& GetRotationLine() const { return _line; }

private:
  Zol3DManipulator* Get3DManipulator() const { return static_cast<Zol3DManipulator*>(GetManipulator()); }

  int _flags[3];
  ZolMathPlane _plane;
  ZolMathLine _line;
};
