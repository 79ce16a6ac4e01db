#pragma once
// Controls of panels that remember their values. Without a key of its own, a control has its name as key, followed by that of
// the ZolQelMemVIDDlg around it when only layouts stand between them. Inside such a panel the values lie in its repository.

#include "ZolMemEntry.h"
#include "ZolQelVIDIconBox.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidCtlEditor.h"

/** Remembers a text, or a number when the editor's data type is one. */
class ZolQelMemVIDCtlEditor : public ZolVidCtlEditor, public ZolMemValue {
  ZOL_CLASS(ZolQelMemVIDCtlEditor);

public:
  ZolQelMemVIDCtlEditor(ZolCommand* father, const ZolString& name, const ZolString& preferenceName,
                        const ZolString& repositoryName);
  void StoreValue() override;
  void RestoreValue(int) override;

private:
  ZolMemEntry _entry;
};

/** Remembers its selected line. */
class ZolQelMemVidCtlIconBox : public ZolQelVIDIconBox, public ZolMemValue {
  ZOL_CLASS(ZolQelMemVidCtlIconBox);

public:
  ZolQelMemVidCtlIconBox(ZolCommand* father, const ZolString& name, const ZolString& preferenceName,
                         const ZolString& repositoryName);
  void StoreValue() override;
  void RestoreValue(int) override;

private:
  ZolMemEntry _entry;
};

/** Only carries the names: its state is not remembered. */
class ZolQelMemVidCtlCheckBox : public ZolVidCtlCheckBox {
public:
  ZolQelMemVidCtlCheckBox(ZolCommand* father, const ZolString& name, const ZolString& preferenceName,
                          const ZolString& repositoryName)
      : ZolVidCtlCheckBox(father, name), _entry{preferenceName, repositoryName}
  {}

private:
  ZolMemEntry _entry;
};
