#pragma once
#include "ZolVidCtl.h"

class ZolPixelImage;
class ZolQelVIDIconBoxLine;
class ZolVidCtlPopup;
class ZolVidCtlPushButton;
class ZolVidLayGrid;
class ZolVidLayLayer;

/** The user or the program has selected a line. */
ZOL_NOTIFICATION(ZolQelVidIconBoxSelectionChangeNotification);

/** A choice among lines with an icon and a label. The closed box shows the icon of the selected line; a click on it opens the
 * list. */
class ZolQelVIDIconBox : public ZolVidCtl {
  ZOL_CLASS(ZolQelVIDIconBox);

public:
  ZolQelVIDIconBox(ZolCommand* father, const ZolString& name);

  /** Lines count from 0. An index outside appends, another one replaces the line there. */
  void SetLine(const ZolUnicodeString& icon, const ZolUnicodeString& label, int index);
  void SetLine(const ZolPixelImage* icon, const ZolUnicodeString& label, int index);
  /** Those behind it move up. */
  void ClearLine(int index);

  /** An index outside selects no line, and is stored as the number of lines. */
  void SetSelectedIndex(int index);
  /** -1 until something is selected. */
  int GetSelectedIndex() const { return _selectedIndex; }
  /** Sent to the father at each selection, once somebody has asked for it. */
  ZolNotification* GetComboItemSelectNotification();

private:
  void BuildClosedBox(ZolVidLayLayer* layer);
  void BuildPopup(ZolVidLayLayer* layer);

  std::vector<ZolQelVIDIconBoxLine*> GetLines() const;
  /** The number of lines for an index outside. */
  int GetRow(int index) const;
  template <class Icon>
  void MakeLine(const Icon& icon, const ZolUnicodeString& label, int index);
  void AddLine(ZolQelVIDIconBoxLine* line, int index);
  void SetTopLine(const ZolQelVIDIconBoxLine* line);

  void OnButtonPress(ZolCommand*, ZolNotification*, void*);
  void OnBackgroundPress(ZolCommand*, ZolNotification*, void*);
  void OnPreselectLine(ZolCommand* line, ZolNotification*, void*);
  void OnSelectLine(ZolCommand* line, ZolNotification*, void*);

  // Widgets that the box contains.
  ZolQelVIDIconBoxLine* _topLine = nullptr;
  ZolVidCtlPushButton* _button = nullptr;
  ZolVidCtlPopup* _popup = nullptr;
  ZolVidLayGrid* _list = nullptr;

  int _selectedIndex = -1;
};
