#pragma once
#include "ZolDrwCoordConverter.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"
#include "ZolSwitchBar.h"

class Zol2DPointIndication;
class ZolDrwContextualMenuAgent;
class ZolPathElementAgent;
ZOL_FORWARD(ZolIDrwDimDimension);

/**
 * Adds gaps to the extension lines of dimensions between two points, or removes those at a point. The user chooses in the tool
 * palette, or in the menu of a right click, on which lines. The host's command knows the views.
 */
class ZolQelDimensionInterruptionCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelDimensionInterruptionCmd);

public:
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;
  ZolString GetResourceFilename(int level) const override;
  ZolString GetResourceClass(int level) const override;

protected:
  /** "Add" or "Remove". */
  ZolQelDimensionInterruptionCmd(const ZolString& name, const ZolString* mode);

  /** Where the last choice is remembered; empty: nowhere. */
  virtual void GetPreferenceRepositoryName(ZolString& name) = 0;
  /** From the view of the object that was picked first to the coordinates in which another one takes its gaps. */
  virtual HRESULT ConvertIndicatedPoint(const ZolMathPoint2D& point, const ZolBaseUnknown_var& first,
                                        const ZolBaseUnknown_var& object, ZolMathPoint2D& converted) = 0;
  /** 0: it is enough that a further object lies in the current sheet. */
  virtual int MustBeInSameView(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& object) = 0;

  /** Of the object itself when it is a view. */
  static ZolDrwCoordConverter GetConverterFromObjInView(const ZolBaseUnknown_var& object);

private:
  struct Choice;
  enum Operation : int;

  std::vector<Choice> GetChoices() const;
  const char* GetPreferenceKey() const;

  unsigned char Filter_Dimensions(ZolDialogAgent*, ZolSO* picked);
  bool IsAnnotationPlaneValid(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& object);
  unsigned char Action_StoreObjectsAndSetIndicationPlane(void*);
  void Action_StoreFirstPoint();
  void Action_ManageInterruption();
  void Interrupt(const ZolIDrwDimDimension_var& dimension, Operation operation, const ZolMathPoint2D& from,
                 const ZolMathPoint2D& to) const;
  unsigned char Action_ChangeSwitch(void*) { return 1; }
  void Action_ContextChangeSwitch(ZolCommand*, ZolNotification*, void* item);

  const bool _adds;
  ZolOwned<ZolPathElementAgent> _dimensionAgent;
  ZolOwned<Zol2DPointIndication> _pointAgent;
  ZolOwned<ZolDrwContextualMenuAgent> _menuAgent;
  ZolSwitchBar _switch;

  ZolBaseUnknown_var _first;  // its view is that of the points
  std::vector<ZolBaseUnknown_var> _objects;
  ZolMathPoint2D _from;
};
