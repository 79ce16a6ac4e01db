#pragma once
#include <optional>

#include "ZolChamferLine.h"
#include "ZolIView.h"
#include "ZolPathElementAgent.h"

class ZolDrwChamferDimPickAgent;

/**
 * Finds the two lines that bound the chamfer under the cursor, and shows them. The one whose corner is nearer to the mouse is
 * the first reference. It takes nothing itself: its command reads the references when the chamfer is picked.
 */
class ZolDrwChamferDimRecognitionAgent : public ZolPathElementAgent {
  ZOL_CLASS(ZolDrwChamferDimRecognitionAgent);

public:
  /** The other agent says what can be a chamfer; it lives as long as this one. */
  ZolDrwChamferDimRecognitionAgent(const ZolString& name, ZolDrwChamferDimPickAgent& chamferAgent);
  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;

  // Null when nothing is recognised
  ZolPathElement* GetReference1Path() const { return _references[0].path; }
  ZolPathElement* GetReference2Path() const { return _references[1].path; }
  // Their middles, in the view
  const ZolMathPoint2D& GetReference1Point() const { return _references[0].point; }
  const ZolMathPoint2D& GetReference2Point() const { return _references[1].point; }
  /** Where the references meet the line of the chamfer. */
  const ZolMathPoint2D& GetCorner(int reference) const { return _references[reference - 1].corner; }

  /** The references, then the pieces of the chamfer between them. */
  void GetRecognizedElements(ZolListValZolBaseUnknown_var& elements) const { elements = _recognized; }
  void GetRecognitionView(ZolIView_var& view) const { view = _view; }
  /** Until the mouse moves again. */
  void Forget();

private:
  struct Candidate {
    ZolBaseUnknown_var element;
    ZolSegment line;
  };
  typedef std::vector<Candidate> Candidates;
  struct Reference {
    ZolVar<ZolPathElement> path;
    ZolMathPoint2D point, corner;
  };

  void CheckPath(ZolPathElement* path);
  void Recognize(const ZolBaseUnknown_var& element);
  void FindLines(bool isGenerated);
  Candidates CollectCandidates(const ZolChamferLine& chamfer, bool isGenerated);
  bool ComputeReferences(const ZolChamferLine& chamfer, const Candidates& first, const Candidates& second);
  /** Null when no two of them fit. */
  std::pair<const Candidate*, const Candidate*> ChooseReferencePair(const Candidates& first,
                                                                    const Candidates& second) const;
  /** False when they stand in this order already. */
  bool PutNearestFirst();
  void Highlight(bool on);
  void ForgetLines();
  /** Lines may have come and gone. */
  void OnUndoOrRedo(const char*, void*, ZolNotification*, void*, int);

  ZolDrwChamferDimPickAgent& _chamferAgent;
  std::optional<ZolMathPoint2D> _mouse;  // on the sheet
  ZolBaseUnknown_var _chamfer;           // the line under the cursor
  ZolIView_var _view;
  Reference _references[2];
  ZolListValZolBaseUnknown_var _recognized;
  /** All lines of the view, drawn and generated ones: gathered once, until something is undone or redone. */
  std::optional<ZolListValZolBaseUnknown_var> _lines[2];
};
