#pragma once
#include "TextsTest.h"
#include "ZolIDrwTable.h"

class ZolKnowledgeType;
class ZolVidFraWindow;
class ZolVidWidget;

/**
 * The dictionary has the packages "PkgA" with the type "Part" (attribute "Mass") and "PkgB" with "Pipe" ("Length"). Three
 * horizontal lines, 10 long, show parts of 1, 2 and 3kg; the fourth shows nothing known.
 */
class TemplatesTest : public TextsTest {
protected:
  TemplatesTest();

  /** A horizontal line. */
  ZolBaseUnknown_var AddPart(const ZolMathPoint2D& from, const char* mass, double length = 10);
  static void SetMass(const ZolBaseUnknown_var& part, const char* mass);
  /** "M=" and the mass of a part that is named later. */
  ZolIDrwText_var AddTemplate(const ZolMathPoint2D& at, const char* start = "M=");
  /** 4 columns, each 17.5 wide, and 2 rows, each 10 high; the first cell and one of the second row show the mass. */
  ZolIDrwTable_var AddTableTemplate(const ZolMathPoint2D& topLeft);
  /** At the end of the text. */
  void AddMass(const ZolIDrwText_var& text);
  static int CountLinkTemplates(const ZolBaseUnknown_var& text);

  /** As the user does it, before a command. */
  void Instantiate(const ZolBaseUnknown_var& annTemplate) const;

  // ---- The user at the panel that inserts link templates

  static ZolVidFraWindow* GetPanel();
  static ZolVidWidget* Find(const char* name);
  /** What a combo shows; empty without a selection. */
  static std::string GetChoice(const char* combo);
  /** All lines of a combo: "[PkgA][PkgB]". */
  static std::string GetLines(const char* combo);
  static void Choose(const char* combo, const char* line);
  /** In a section from 1. */
  static bool SelectAttribute(int section, int row);
  /** The rows of the section that the user sees; empty for a hidden one. */
  static std::string GetAttributes(int section);

  ZolVar<ZolKnowledgeType> part, pipe;
  ZolBaseUnknown_var part1, part2, part3, unknown;
};
