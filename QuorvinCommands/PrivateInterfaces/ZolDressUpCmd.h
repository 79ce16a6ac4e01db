#pragma once
#include "ZolIView.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
class ZolPathElementAgent;
ZOL_FORWARD(ZolIDrwDressUpFactory, ZolIQelContextSpecific);

/**
 * Base of the commands that create axis lines, center lines and threads. These look as the properties toolbar says. The user
 * is told once after all when some could not be made or, if all were made, when some follow no element.
 */
class ZolDressUpCmd : public ZolStateCommand {
public:
  /** The toolbar shows the styles of what is made. */
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

  /** Gives a new element the look that the toolbar shows. */
  HRESULT SetGraphicProperties(const ZolBaseUnknown_var& element);
  static bool IsNotAssociative(const ZolBaseUnknown_var& element);

protected:
  ZolDressUpCmd(const ZolString& name, const char* styleType);

  /** Makes the agents that pick elements; null, after a failed check, without a view to work in. */
  ZolIQelContextSpecific_var GetContext() const;
  static ZolPathElementAgent* CreateAgent(const ZolIQelContextSpecific_var& context, const char* name,
                                          std::uint64_t behavior, std::initializer_list<const char*> types);
  /** Presses where there is no element. */
  static Zol2DPointIndication* CreateIndication();

  /** A locked view ends the command. */
  bool CheckViewLock(const ZolIView_var& view);
  ZolIView_var GetActiveView() const;
  /** A new point of the view, on its grid when the sketcher snaps there. */
  ZolBaseUnknown_var CreatePoint(const Zol2DPointIndication& indicated, const ZolIView_var& view);

  /** What was made, or null. */
  void Finish(const ZolBaseUnknown_var& made);
  /** Keys in the catalog of errors. */
  void TellProblems(const char* failed, const char* notAssociative);
  static void Warn(const char* key);

  /** Made for a line that is not there yet. When the command ends so, nothing is left of it. */
  bool _hasUnusedPoint = false;

private:
  const char* _styleType;
  bool _hasFailed = false, _hasLoose = false;
};
