/*
 * Ties a bag of reps to a manipulator, so that what the user does to the reps comes out as events
 * of one command. The derived constructors make both parts and hand them to SetUp; from then on
 * the manipulator's events arrive in AnalyseNotification and go through InterpretNotification to
 * the handle's father. Setting a position moves the bag and the manipulator together. Living
 * handles are listed in a shared map, which the base constructor and destructor keep up to date.
 */
#include "ZolVisuHandle.h"

#include "ZolViewer.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolVisuHandle, Implementation, ZolCommand, "ZolNull");
ZOL_REGISTER(Zol2DVisuHandle, Implementation, ZolVisuHandle, "ZolNull");
ZOL_REGISTER(Zol3DVisuHandle, Implementation, ZolVisuHandle, "ZolNull");

/** By their numbers. */
static std::map<unsigned int, ZolVisuHandle*>& All()
{
  static auto* const handles = new std::map<unsigned int, ZolVisuHandle*>;
  return *handles;
}

std::vector<ZolVisuHandle*> ZolVisuHandle::GetAll()
{
  std::vector<ZolVisuHandle*> handles;
  for (const auto& [number, handle] : All()) handles.push_back(handle);
  return handles;
}

// One more than the highest living number, so the order of the map is that of creation: with 0 and
// 2 alive the next is 2 + 1 = 3. The number of the newest handle can come again once it is gone.
ZolVisuHandle::ZolVisuHandle(ZolCommand* father, const ZolString& name)
    : ZolCommand(father, name), _number(All().empty() ? 0 : All().rbegin()->first + 1)
{
  All().emplace_hint(All().end(), _number, this);
}

// Each derived constructor has to call this, as the other methods and the destructor use both
// members without asking for null.
void ZolVisuHandle::SetUp(ZolRep* bag, ZolManipulator* manipulator)
{
  _bag = bag;
  _bag->SetKept(1);
  _manipulator = manipulator;
  _manipulator->AddRepToManipulate(bag);
}

ZolVisuHandle::~ZolVisuHandle()
{
  All().erase(_number);
  // A manipulator that was asked to go, as RequestDelayedDestruction does, is not released a
  // second time here.
  if (!_manipulator->IsDestructionRequested()) _manipulator->Release();
  _bag->Destroy();
}

void ZolVisuHandle::RequestDelayedDestruction()
{
  // The bag only leaves its fathers here and lives on until the destructor destroys it.
  _bag->LeaveFathers();
  _manipulator->RequestDelayedDestruction();
  ZolCommand::RequestDelayedDestruction();
}

ZolNotifPropagationMode ZolVisuHandle::AnalyseNotification(ZolCommand* from, ZolNotification* notification)
{
  // Only events of the handle's own manipulator are interpreted, and they stop here as kept; the
  // father gets them anew from InterpretNotification.
  if (from != _manipulator.GetObject()) return ZolCommand::AnalyseNotification(from, notification);
  InterpretNotification(from, notification, nullptr);
  return ZolNotifKept;
}

int ZolVisuHandle::InterpretNotification(ZolCommand*, ZolNotification* notification, void*)
{
  SendNotification(GetFather(), notification);
  return 1;
}

void* ZolVisuHandle::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  // The viewer's answer goes first; only without one is the question passed to the base command.
  if (void* const answer = ZolViewer::Answer(className, notification)) return answer;
  return ZolCommand::SendCommandSpecificObject(className, notification);
}

Zol2DVisuHandle::Zol2DVisuHandle(ZolCommand* father, const ZolString& name, int flag1, int flag2, int flag3,
                                 Zol2DRep* rep, Zol2DManipulator::ManipulationStyle style)
    : ZolVisuHandle(father, name), _flags{flag1, flag2, flag3}
{
  auto* const bag = new Zol2DBagRep;
  if (rep) {
    // The rep of an element that has only just been made is first of all seen in the scene.
    ZolVisManager::GetVisManager()->ShowNewObjects();
    bag->AddChild(rep);
  }
  SetUp(bag, new Zol2DManipulator(this, name, nullptr, style));
}

void Zol2DVisuHandle::SetPosition(const ZolMathAxis2D& position)
{
  PlaceRep(position);
  Get2DManipulator()->SetPosition(position);
}

void Zol2DVisuHandle::PlaceRep(const ZolMathAxis2D& position)
{
  const auto vector = [](const ZolMathVector2D& v) { return ZolMathVector2Df(v); };
  // The cast holds because the constructor gave SetUp a Zol2DBagRep. Subtracting the default point
  // turns the origin into the vector that the matrix takes.
  static_cast<Zol2DBagRep*>(GetRep())->SetMatrix({vector(position.GetFirstDirection()),
                                                  vector(position.GetSecondDirection()),
                                                  vector(position.GetOrigin() - ZolMathPoint2D())});
}

void Zol2DVisuHandle::SetTranslationDirection(const ZolMathDirection2D& direction)
{
  Get2DManipulator()->SetTranslationDirection(direction);
}

Zol3DVisuHandle::Zol3DVisuHandle(ZolCommand* father, const ZolString& name, int flag1, int flag2, int flag3,
                                 Zol3DRep* rep, Zol3DManipulator::ManipulationStyle style,
                                 Zol3DManipulator* manipulator)
    : ZolVisuHandle(father, name), _flags{flag1, flag2, flag3}
{
  Zol3DBagRep* const bag = Zol3DBagRep::CreateRep();
  if (rep) bag->AddChild(rep);
  // A given manipulator replaces the one made here, so style has no effect then, and the
  // destructor releases it like an own one.
  SetUp(bag, manipulator ? manipulator : new Zol3DManipulator(this, name, nullptr, style));
}

void Zol3DVisuHandle::SetTranslationDirection(const ZolMathDirection& direction)
{
  Get3DManipulator()->SetTranslationDirection(direction);
}

void Zol3DVisuHandle::SetRotationLine(const ZolMathLine& line) { _line = line; }

void Zol3DVisuHandle::SetTranslationPlane(const ZolMathPlane& plane) { _plane = plane; }

int Zol3DVisuHandle::InterpretNotification(ZolCommand* sender, ZolNotification* notification, void* data)
{
  return ZolVisuHandle::InterpretNotification(sender, notification, data);
}

void Zol3DVisuHandle::SetPosition(const ZolMathAxis& position)
{
  const auto vector = [](const ZolMathVector& v) { return ZolMathVectorf(v); };
  // Bag and manipulator get the same axis system, the bag in floats, so the reps and their
  // handling stay in one place.
  static_cast<Zol3DBagRep*>(GetRep())->SetMatrix(
      {vector(position.GetFirstDirection()), vector(position.GetSecondDirection()),
       vector(position.GetThirdDirection()), vector(position.GetOrigin() - ZolMathPoint())});
  Get3DManipulator()->SetPosition(position);
}
