#pragma once
#include "ZolFrmDialog.h"
#include "ZolQelQOLParm.h"

class ZolDlgCheckButton;
class ZolDlgMultiList;
class ZolSO;
class ZolViewer;
ZOL_FORWARD(ZolIDftWelding, ZolIDrwParmLink);

/** Lists the links of annotations. When the user selects one, the annotation and what it is linked to are highlighted. */
class ZolDrwTextQryLinkDlg : public ZolFrmDialog {
  ZOL_CATALOG(ZolDrwTextQryLinkDlg, ZolFrmDialog);

public:
  explicit ZolDrwTextQryLinkDlg(ZolDialog* parent);
  void Build();
  /** Lists the links of the annotations to which the paths lead. */
  HRESULT Init(const ZolListValZolBaseUnknown_var& annotations);

protected:
  virtual HRESULT PutElemInEditorHSO(ZolFrmEditor* editor, ZolPathElement* path);

private:
  typedef std::vector<ZolVar<ZolQelQOLParm>> Records;
  /** The texts of the columns. */
  struct Line {
    ZolUnicodeString type, value, from, to, in;
  };

  // ---- what annotations hold
  /** Ordered by the names of the references; the links of annotations that belong to a label follow. */
  static HRESULT AppendAnnotationLinks(ZolPathElement* path, Records& records);
  /** As sorted, -1, 0 or 1. Links without reference come last. */
  static int CompareObject(const ZolQelQOLParm& a, const ZolQelQOLParm& b);
  /** The object that a link keeps to, or that has the parameter shown; null when it cannot be reached. */
  static ZolISpecObject_var GetReference(const ZolBaseUnknown_var& link);

  // ---- the list
  void ShowColumns();
  void ShowLine(const Line& line, int number);
  /** `objectPath` tells where the annotation is. */
  static Line Describe(const ZolQelQOLParm& record, const ZolUnicodeString& objectPath, bool isInTable);
  static void DescribeParameterLink(const ZolIDrwParmLink_var& link, Line& line);
  static void DescribeAssociativeLink(const ZolBaseUnknown_var& link, int positionType, const char* typeKey,
                                      const char* typeKeyOfLeader, Line& line);
  static void DescribeWelding(const ZolIDftWelding_var& welding, Line& line);
  /** From the view down. */
  static ZolUnicodeString GetPathOfObjectInView(const ZolPathElement* path);
  /** From the root down. */
  static ZolUnicodeString GetPathOfWeldInRepresentation(const ZolBaseUnknown_var& object);
  /** The part of a dimension that an annotation keeps to. */
  static ZolUnicodeString GetPositionTypeText(int type);

  // ---- highlighting
  void SelectLink(ZolCommand*, ZolNotification*, void*);
  void SetFocusOnObject(ZolISpecObject* target, ZolPathElement* annotation);
  /** What lies on the current sheet joins the set on which the viewer is reframed. */
  void Show(ZolFrmEditor* editor, ZolPathElement* path, ZolSO& reframed);
  void ShowTarget(ZolFrmEditor* editor, ZolISpecObject* target, const ZolPathElement& annotation,
                  ZolSO& reframed);
  static void ReframeOnAnnotAndParmLink(ZolViewer* viewer, ZolSO* paths);

  Records _records;  // by line
  ZolDlgMultiList* _list = nullptr;
  ZolDlgCheckButton* _reframeButton = nullptr;
};
