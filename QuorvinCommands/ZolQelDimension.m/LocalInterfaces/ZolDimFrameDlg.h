#pragma once
#include "ZolDimAgentNotifs.h"
#include "ZolDrwDimFrames.h"
#include "ZolFrmDialog.h"
#include "ZolIDrwProperties.h"
#include "ZolMsgCatalog.h"

/**
 * Changes a dimension by a frame of fields: at once with Apply, and Cancel takes that back. Its father hears of each button by
 * a `Report`. The dialog closes itself.
 */
template <class Frame, class Report>
class ZolDimFrameDlg : public ZolFrmDialog {
public:
  /** The name is also the key of its title. */
  ZolDimFrameDlg(ZolDialog* parent, const ZolString& name, const ZolBaseUnknown_var& dimension)
      : ZolFrmDialog(parent, name, 0x1442E00),
        _dimension(dimension),
        _frame(new Frame(this)),
        _first(Frame::Read(dimension)),
        _written(_first)
  {
    SetTitle(ZolMsgCatalog::BuildMessage("ZolDimAgent", name));
    AttachToSides(_frame);
    _frame->fields = _first;
    AddAnalyseNotificationCB(this, GetDiaAPPLYNotification(), &ZolDimFrameDlg::OnApply);
    AddAnalyseNotificationCB(this, GetDiaOKNotification(), &ZolDimFrameDlg::OnOK);
    for (ZolNotification* const end : {GetDiaCANCELNotification(), GetWindCloseNotification()})
      AddAnalyseNotificationCB(this, end, &ZolDimFrameDlg::OnCancel);
  }

private:
  void OnApply(ZolCommand*, ZolNotification*, void*) { Write(_frame->fields); }
  void OnOK(ZolCommand*, ZolNotification*, void*)
  {
    Write(_frame->fields);
    RequestDelayedDestruction();
  }
  void OnCancel(ZolCommand*, ZolNotification*, void*)
  {
    Write(_first);
    RequestDelayedDestruction();
  }

  void Write(const typename Frame::Fields& fields)
  {
    Frame::Write(_dimension, _written, fields);
    _written = fields;
    if (const ZolIDrwProperties_var properties = _dimension) properties->Refresh();
    auto* const report = new Report;
    ZolCleaner::DeleteOnTransactionEnd(report);
    SendNotification(GetFather(), report);
  }

  const ZolBaseUnknown_var _dimension;
  Frame* const _frame;
  const typename Frame::Fields _first;
  typename Frame::Fields _written;
};

typedef ZolDimFrameDlg<ZolDrwDimFrameFunnel, ZolDimAgentFunnelModeNotif> ZolDimFunnelDlg;
typedef ZolDimFrameDlg<ZolDrwDimFrameValueFormat, ZolDimAgentValueOrientationNotif> ZolDimValueFormatDlg;
