#pragma once
#include "TextsTest.h"
#include "ZolParameterObject.h"

class ZolListView;

/** "Part1" with the parameter "Length.1" of 12 mm. The view shows its edge, from (0, -30) to (50, -30). */
class AttributeLinksTest : public TextsTest {
protected:
  AttributeLinksTest();

  /** Puts a link to the parameter behind what the text shows. */
  static void Link(const ZolIDrwText_var& text, ZolBaseUnknown* parameter);
  void Select(std::initializer_list<ZolBaseUnknown_var> elements) const;

  static ZolDlgDialog* FindDialog(const char* name);

  /** Opens the editor of a text by a double-click on it, and puts the caret at the end. */
  static void Edit(const ZolIDrwText_var& text);
  static void StartLinkCommandByMenu();
  /** The open list of attributes, or null. */
  static ZolDlgDialog* GetLinkDialog() { return FindDialog("ZolQelTextAttrLinkDlg"); }
  static ZolListView* GetList();
  /** One after the other, as in "[Length.1|12mm|Part1]": name, value and origin. */
  static std::string GetRows();
  /** By the name of the attribute; an empty name selects nothing. */
  static void SelectRow(const ZolUnicodeString& attribute);
  static ZolBaseUnknown_var FindRow(const ZolUnicodeString& attribute);

  ZolVar<ZolFeatureObject> part;
  ZolVar<ZolParameterObject> length;
};
