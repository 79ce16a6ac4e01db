// Vector files become geometry, areas and texts.

#include <gmock/gmock.h>

#include "FileImportTest.h"
#include "ZolDrawingDriver.h"
#include "ZolGetEnv.h"
#include "ZolISketchEditor.h"
#include "ZolTaskController.h"

namespace {

/** Writes a binary metafile whose unit is a tenth of a millimetre. */
class Metafile {
public:
  // Packs the group, the element and the length into one 16-bit word: group 4, element 1 with 8
  // bytes gives 0x4028. A length of 31 or more does not fit into its five bits; 31 then says that
  // the length follows in a word of its own. Elements start at even places, so an odd one gets a
  // zero byte that its length does not count.
  Metafile& Add(int group, int element, const std::string& parameters = "")
  {
    Add16(group << 12 | element << 5 | std::min<int>(31, static_cast<int>(parameters.size())));
    if (parameters.size() >= 31) Add16(static_cast<int>(parameters.size()));
    _bytes += parameters;
    if (parameters.size() % 2) _bytes += '\0';
    return *this;
  }
  static std::string Numbers(std::initializer_list<int> numbers)
  {
    std::string bytes;
    // The high byte goes first, whatever the machine does. Only the low 16 bits are kept, so
    // 0x8000 passes as it is.
    for (const int number : numbers) bytes += {static_cast<char>(number >> 8), static_cast<char>(number)};
    return bytes;
  }
  const std::string& Get() const { return _bytes; }

private:
  void Add16(int number) { _bytes += Numbers({number}); }
  std::string _bytes;
};

// Builds the shared drawing in tenths of a millimetre: the plane of 1000 by 800 is 100 by 80 mm.
// Widths are a whole number and a fraction of 65536, so 0 and 0x8000 make 0.5. The circle shows
// through its edge, which is switched off again before the red rectangle so that only the filling
// remains. The arc takes directions for its ends, 5,0 and 0,5, and its radius apart from them.
std::string MakeMetafile()
{
  const auto n = &Metafile::Numbers;
  // The lengths are given because the colours contain zero bytes, at which a plain literal would
  // end.
  const std::string black("\0\0\0", 3), red("\xFF\0\0", 3), blue("\0\0\xFF", 3);
  return Metafile()
      .Add(0, 1, "\4plan")
      .Add(0, 3, "\4plan")
      .Add(2, 1, n({1}) + std::string("\x3D\xCC\xCC\xCD", 4))  // 0.1 mm
      .Add(2, 2, n({1}))
      .Add(2, 3, n({3}))
      .Add(2, 5, n({3}))
      .Add(2, 6, n({0, 0, 1000, 800}))
      .Add(0, 4)
      .Add(5, 3, n({0, 0x8000}))  // half a millimetre
      .Add(4, 1, n({100, 100, 600, 100}))
      .Add(5, 23, black)
      .Add(5, 30, n({1}))
      .Add(5, 28, n({0, 0x8000}))
      .Add(4, 12, n({300, 400, 100}))
      .Add(4, 15, n({700, 400, 5, 0, 0, 5, 100}))
      .Add(4, 26, n({1, 100, 700, 200, 800, 400, 800, 500, 700}))
      .Add(5, 30, n({0}))
      .Add(5, 22, n({1}))
      .Add(5, 23, red)
      .Add(4, 11, n({700, 100, 900, 200}))
      .Add(5, 14, blue)
      .Add(5, 15, n({50}))
      .Add(4, 4, n({600, 700, 1}) + "\2Hi")
      .Add(0, 5)
      .Add(0, 2)
      .Get();
}

// Here y runs downwards, so 70 in the file is 80 - 70 = 10 on the sheet. The circle proves the
// order of the transforms: 10 * 2 + 10 = 30, 20 * 2 = 40, radius 5 * 2 = 10 and width 0.25 * 2 =
// 0.5. The circle in defs must not appear, and the text in two parts must come out as one.
constexpr char Svg[] = R"svg(<?xml version="1.0"?>
<!DOCTYPE svg [<!ENTITY a "b">]>
<svg xmlns="http://www.w3.org/2000/svg" width="100mm" height="80mm" viewBox="0 0 100 80">
  <defs><circle r="5"/></defs>
  <g fill="none" style="stroke: black; stroke-width: 0.5">
    <line x1="10" y1="70" x2="60" y2="70"/>
    <circle cx="10" cy="20" r="5" stroke-width="0.25" transform="translate(10) scale(2)"/>
    <path d="M80 40a10,10 0 0 0-10-10M10 10C20 0 40 0 50 10"/>
  </g>
  <rect x="70" y="60" width="20" height="10" fill="#F00"/>
  <text x="60" y="10" font-size="5" fill="blue">H<tspan>i</tspan></text>
</svg>)svg";

// The box is given in points: 283.465 / 72 * 25.4 is 100 mm. Scaling by 72 / 25.4 lets all later
// numbers be millimetres. The raw literal leaves \151 to the interpreter, which reads it as the
// octal code of "i".
constexpr char PostScript[] = R"ps(%!PS-Adobe-3.0 EPSF-3.0
%%BoundingBox: 0 0 283.465 226.772
/mm { 72 25.4 div mul } bind def
/box { /h exch def /w exch def moveto w 0 rlineto 0 h rlineto w neg 0 rlineto closepath } def
1 mm dup scale 0.5 setlinewidth
10 10 moveto 60 10 lineto stroke
gsave 30 40 translate 0 0 10 0 360 arc closepath stroke grestore
newpath 70 40 10 0 90 arc stroke
10 70 moveto 20 80 40 80 50 70 curveto stroke
1 0 0 setrgbcolor 70 10 20 10 box fill
0 0 1 setrgbcolor /Helvetica findfont 5 scalefont setfont 60 70 moveto (H\151) show
showpage
%%EOF)ps";

// A plotter unit is 0.025 mm, so 400 are 10 mm and the plot of 4000 by 3200 is 100 by 80 mm. The
// height of the letters is in centimetres, 0.5 for 5 mm, and the label ends at the character 3.
constexpr char Plot[] =
    "\x1B%-1BIN;PS4000,3200;SP1;PW0.5;PU400,400;PD2400,400;PU1200,1600;CI400;PU3200,1600;PD;AA2800,1600,90;"
    "PU400,2800;PD;BZ800,3200,1600,3200,2000,2800;PU2800,400;PC2,255,0,0;SP2;RA3600,800;"
    "PC3,0,0,255;SP3;SI0.25,0.5;PU2400,2800;LBHi\3;PU0,0;SP0;";

// What each of the four sources must give, so a change to one shape has to be made in all of them.
// The middle of the curve is (10 + 3 * 20 + 3 * 40 + 50) / 8 = 30 and (70 + 3 * 80 + 3 * 80 + 70)
// / 8 = 77.5. The text stands at 69, one below the base line at 70 in the sources.
constexpr char Content[] =
    "line 10,10 60,10 width 5\n"
    "circle 30,40 radius 10 width 5\n"
    "circle 70,40 radius 10 from 80,40 to 70,50 width 5\n"
    "curve 10,70 30,77.5 50,70 width 5\n"
    "area 70,10 90,20 #ff0000\n"
    "text 60,69 Hi size 5 angle 0 #0000ff\n";

}  // namespace

TEST_F(FileImportTest, TheSameDrawingComesFromEveryFormat)
{
  const std::pair<const char*, std::string> files[] = {
      {"plan.svg", Svg}, {"plan.CGM", MakeMetafile()}, {"plan.ps", PostScript}, {"plan.Gl2", Plot}};
  // Its place, angle and scale would show in the numbers if the import went there instead of into
  // the main view.
  ZolDrawingDriver::AddView(sheet, 1, {50, 50}, 0.5, 2);  // which is the current one now
  for (const auto& [name, content] : files) {
    SCOPED_TRACE(name);
    Import(WriteFile(name, content));
    EXPECT_EQ(GetState(), "");
    EXPECT_EQ(GetContent(), Content);
    EXPECT_EQ(ZolTaskController::GetShown().positions.back(), 100);
    EXPECT_EQ(GetUndoTitles(), "[Import from File]");
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(GetContent(), "");
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(GetContent(), Content);
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(GetMessages(), "");
  }
}

TEST_F(FileImportTest, EncodedLinesOfAPlotMayBeBrokenAnywhere)
{
  Import(WriteFile("plan.gl2", "IN;PS4000,3200;SP1;PW0.5;PU400,400;PE7?Q\r\n`?\nx;SP0;"));
  // The line goes on from 400,400 by 800 and 400 units, which is 20 and 10 mm. The line breaks
  // within the coded numbers must not count.
  EXPECT_EQ(GetContent(), "line 10,10 30,20 width 5\n");
}

TEST_F(FileImportTest, APictureThatIsLargerThanTheSheetIsMadeToFit)
{
  const std::string path = WriteFile("wide.svg",
                                     "<svg width='600mm' height='400mm' viewBox='0 0 600 400'>"
                                     "<path d='M0 400H600' stroke='red'/></svg>");
  Import(path);
  // The factor is 297 / 600 = 0.495. It applies to the geometry alone: the stroke keeps its width
  // of 1 mm.
  EXPECT_EQ(GetContent(), "line 0,0 297,0 width 10 #ff0000\n");
  EXPECT_TRUE(ZolEngine::Undo());
  ZolOverrideEnv("CGM_IMPORT_SCALEMODE", "");
  Import(path);
  EXPECT_EQ(GetContent(), "line 0,0 600,0 width 10 #ff0000\n");
}

TEST_F(FileImportTest, AnInterruptedImportLeavesNothing)
{
  Import(WriteFile("line.svg", "<svg><path stroke='red' d='M0 0H96'/></svg>"));
  const std::string before = GetContent();
  // The line from before shows that only the interrupted import is taken back, not the whole
  // sheet. The import after it runs to its end, so the interruption holds for one run.
  ZolTaskController::InterruptAt(50);
  Import(WriteFile("plan.svg", Svg));
  EXPECT_LT(ZolTaskController::GetShown().positions.back(), 100);
  EXPECT_EQ(GetContent(), before);
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetMessages(), "");
  Import(WriteFile("plan.svg", Svg));
  EXPECT_EQ(GetContent(), before + Content);
}

TEST_F(FileImportTest, ABlankDrawingIsTold)
{
  Import(WriteFile("blank.svg", "<svg width='100mm' height='80mm'/>"));
  EXPECT_EQ(GetMessages(), "[NothingImported: There is nothing in the file that can be drawn.]");
  EXPECT_EQ(GetState(), "");
  EXPECT_EQ(GetUndoTitles(), "");
}

TEST_F(FileImportTest, ASketchThatIsOpenStaysOpen)
{
  const ZolISketchEditor_var sketch = GetMainView();
  // The open sketch comes first, and closing it prepares the second round, in which the import has
  // to leave it closed.
  for (const int isOpen : {1, 0}) {
    if (isOpen) sketch->OpenEdition(0);
    Import(WriteFile("plan.svg", Svg));
    EXPECT_EQ(GetContent(), Content);
    EXPECT_EQ(sketch->IsEditionOpen(), isOpen);
    if (isOpen) sketch->CloseEdition(0, 0);
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(FileImportTest, ARefusedFileLeavesTheDrawingAndIsTold)
{
  // Makes the contents that are nested too deeply to be written out here.
  const auto repeat = [](const std::string& text, int count) {
    std::string all;
    for (int i = 0; i < count; ++i) all += text;
    return all;
  };
  const std::string metafile = MakeMetafile();
  // Some are cut off, some are of another kind, and some programs would never end or would use up
  // the memory or the stack. Each must come back with a message. The cut plot has already drawn a
  // line when its label breaks off, so shapes from before the error must vanish too.
  const struct {
    const char* name;
    std::string content;
  } files[] = {
      {"empty.svg", ""},
      {"cut.svg", std::string(Svg).substr(0, 500)},
      {"deep.svg", "<svg>" + repeat("<g>", 200) + repeat("</g>", 200) + "</svg>"},
      {"text.svg", "Hello"},
      {"cut.cgm", metafile.substr(0, metafile.size() / 2)},
      {"text.cgm", "Hello"},
      {"cut.ps", std::string(PostScript).substr(0, 400)},
      {"endless.ps", "%!PS\n{ 1 pop } loop"},
      {"flooding.ps", "%!PS\n{ 0 0 moveto 5 5 lineto stroke } loop"},
      {"growing.ps", "%!PS\n/a 10 array def { a 0 100000 array put } loop"},
      {"recursive.ps", "%!PS\n/a { a a } def a"},
      {"circular.ps", "%!PS\n/a /a cvx def a"},
      {"nested.ps", "%!PS\n" + repeat("{", 100000)},
      {"wrong.ps", "%!PS\n1 0 div 0 moveto 5 5 lineto stroke showpage"},
      {"cut.gl2", "IN;SP1;PU0,0;PD100,100;LBHello"},
      {"text.gl2", "Hello"},
  };
  for (const auto& [name, content] : files) {
    SCOPED_TRACE(name);
    Import(WriteFile(name, content));
    EXPECT_EQ(GetContent(), "");
    EXPECT_EQ(GetState(), "");
    // Only the beginning is compared, since the reason that follows differs from file to file.
    EXPECT_THAT(GetMessages(), testing::HasSubstr("ImportFailed: The file cannot be imported"));
    EXPECT_EQ(GetUndoTitles(), "");
  }
}

TEST_F(FileImportTest, NumbersOutOfRangeDropTheirShapeOnly)
{
  // 1e999 is too large even for a double, while 1e30 is a valid number that is far off any sheet.
  // Both shapes are dropped, and the line after them is still drawn. The PostScript width of 0
  // gives the thinnest line, 1, the same as 0.1 mm in the other file.
  const std::pair<const char*, std::string> files[] = {
      {"far.svg",
       "<svg width='100mm' height='80mm' viewBox='0 0 100 80' stroke='red'><line x2='1e999' y2='1'/>"
       "<circle r='1e30'/><line x1='10' y1='70' x2='60' y2='70' stroke-width='0.1'/></svg>"},
      {"far.ps",
       "%!PS\n1 0 0 setrgbcolor 0 setlinewidth 0 0 moveto 1e30 5 lineto stroke\n"
       "72 25.4 div dup scale 10 10 moveto 60 10 lineto stroke showpage"}};
  for (const auto& [name, content] : files) {
    SCOPED_TRACE(name);
    Import(WriteFile(name, content));
    EXPECT_EQ(GetContent(), "line 10,10 60,10 width 1 #ff0000\n");
    EXPECT_TRUE(ZolEngine::Undo());
  }
}
