// What the user does with the letters of a callout.

#include "Zol2DBoxManipulatableAdapter.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolECalloutTextEditMove2D.h"
#include "ZolIAnnCalloutTextEditor.h"
#include "ZolIEditMovePanel.h"
#include "ZolQelDummyCmd.h"
#include "ZolQelEditAdapter.h"

// ---- the double-click

class ZolEAnnCalloutTextEdit : public ZolQelEditAdapter {
  // Serves the type AnnCalloutText. The class further down, for ZolAnnCalloutTextProxy, answers
  // the same request with no command at all.
  ZOL_CLASS(ZolEAnnCalloutTextEdit);

private:
  /** Nothing happens, and the text is not edited either. */
  ZolCommand* CreateEditCommand(ZolPathElement*) override { return new ZolQelDummyCmd; }
};
ZOL_REGISTER(ZolEAnnCalloutTextEdit, DataExtension, ZolIEdit, "AnnCalloutText");
ZOL_BOA(ZolIEdit, ZolEAnnCalloutTextEdit);

class ZolECalloutTextEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolECalloutTextEdit);

private:
  // Returns nullptr where the class above hands out a ZolQelDummyCmd, so a caller has to cope with
  // getting no command.
  ZolCommand* CreateEditCommand(ZolPathElement*) override { return nullptr; }
};
ZOL_REGISTER(ZolECalloutTextEdit, DataExtension, ZolIEdit, "ZolAnnCalloutTextProxy");
ZOL_BOA(ZolIEdit, ZolECalloutTextEdit);

// ---- selected

/** In drawings letters are only moved while their callout is edited. */
class ZolEAnnCalloutTextEditMove2D : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolEAnnCalloutTextEditMove2D);

public:
  // The class is also tied to ZolIEditMovePanel, so a caller that asks for that interface gets
  // this null panel.
  ZolBaseUnknown* GetMovePanel() { return nullptr; }

protected:
  // Neither a translation nor a rotation is offered here. ZolAnnCalloutTextProxy has its own
  // extension, ZolECalloutTextEditMove2D, which can return a drag agent.
  ZolCommand* CreateTranslateCommand(ZolPathElement*) override { return nullptr; }
  ZolCommand* CreateRotateCommand(ZolPathElement*) override { return nullptr; }
};
ZOL_REGISTER(ZolEAnnCalloutTextEditMove2D, CodeExtension, ZolIEditMove2D, "AnnCalloutText");
ZOL_BOA(ZolIEditMove2D, ZolEAnnCalloutTextEditMove2D);
ZOL_TIE(ZolIEditMovePanel, ZolEAnnCalloutTextEditMove2D);

// ---- dragged

class ZolECalloutText2DBoxManipulatable : public Zol2DBoxManipulatableAdapter {
  ZOL_CLASS(ZolECalloutText2DBoxManipulatable);

public:
  // Moves the letters by applying the matrix to their present position and storing the result. A
  // pure translation by (5, -2) takes (10, 20) to (15, 18).
  HRESULT Transform(ZolMathTransformation2D& move) override
  {
    const ZolIAnnCalloutTextEditor_var text = GetImpl();
    ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
    ZolMathPoint2D position;
    // Compares with S_OK, so an S_FALSE also stops the move before anything is written.
    ZOL_CHECK_TRUE(text->GetPosition(position) == S_OK, return E_UNEXPECTED);
    const HRESULT moved = text->SetPosition(move * position);
    // The display is told after the new position is stored, and not at all when storing it failed.
    if (SUCCEEDED(moved)) ZolDfsVisuEventsToolbox::DispatchModify(text);
    return moved;
  }
  HRESULT GetBottomLeftCorner(ZolMathPoint2D& corner) const override
  {
    // Works on a local array, so the caller's corner stays untouched when the corners can't be
    // read.
    ZolMathPoint2D corners[4];
    const HRESULT result = GetCorners(corners);
    if (SUCCEEDED(result)) corner = corners[0];
    return result;
  }
  HRESULT GetOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override
  {
    ZolMathPoint2D corners[4];
    const HRESULT result = GetCorners(corners);
    if (FAILED(result)) return result;
    // Both vectors start at the first corner, so they follow a turned text: corners (0, 0), (3, 4)
    // and (-4, 3) give the width (3, 4) and the height (-4, 3).
    width = corners[1] - corners[0];
    height = corners[2] - corners[0];
    return S_OK;
  }

private:
  // Taking the array by reference with its size makes the compiler refuse one that does not hold
  // exactly four points.
  HRESULT GetCorners(ZolMathPoint2D (&corners)[4]) const
  {
    const ZolIAnnCalloutTextEditor_var text = GetImpl();
    ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
    ZOL_CHECK_TRUE(text->GetCorners(corners[0], corners[1], corners[2], corners[3]) == S_OK,
                   return E_UNEXPECTED);
    return S_OK;
  }
};
// While a callout is edited, its letters are dragged in drawings too.
ZOL_REGISTER(ZolECalloutText2DBoxManipulatable, CodeExtension, ZolI2DBoxManipulatable,
             "ZolAnnCalloutTextProxy", "AnnCalloutText");
ZOL_BOA(ZolI2DBoxManipulatable, ZolECalloutText2DBoxManipulatable);
