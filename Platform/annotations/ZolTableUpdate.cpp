/*
 * Reports a table as outdated while one of its texts is, and updates just those texts. Both calls
 * search the children anew, so nothing is remembered between them.
 */
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDrwAnnotationUpdate.h"
#include "ZolTableObject.h"

/** A table is up to date when each cell shows what its links say. */
class ZolTableUpdate : public ZolIDrwAnnotationUpdate {
  ZOL_CLASS(ZolTableUpdate);

public:
  HRESULT GetUpdateStatus(int& status) override
  {
    status = FindOutdated().empty() ? UpToDate : ToBeUpdated;
    return S_OK;
  }
  HRESULT Update() override
  {
    for (ZolCellTextObject* const text : FindOutdated()) text->DoUpdate();
    // Sent once for the whole table, after the last text has been updated.
    ZolDfsVisuEventsToolbox::DispatchModify(GetImpl());
    return S_OK;
  }

private:
  std::vector<ZolCellTextObject*> FindOutdated() const
  {
    // The cast counts on the registration below, which ties this extension to ZolTableObject.
    const auto* const table = ZolSysDynamicCast<ZolTableObject>(GetImpl());
    std::vector<ZolCellTextObject*> texts;
    for (int i = 1; i <= table->GetChildCount(); ++i)
      if (auto* const text = dynamic_cast<ZolCellTextObject*>(table->GetChild(i));
          text && !text->IsUpToDate())
        texts.push_back(text);
    return texts;
  }
};
ZOL_REGISTER(ZolTableUpdate, CodeExtension, ZolIDrwAnnotationUpdate, "ZolTableObject");
ZOL_BOA(ZolIDrwAnnotationUpdate, ZolTableUpdate);
