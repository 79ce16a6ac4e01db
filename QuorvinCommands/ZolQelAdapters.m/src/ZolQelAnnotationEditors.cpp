// Which codes the position links of each type of annotation take.
#include "ZolIQelAnnotationEditor.h"
#include "ZolSettingRepository.h"

/** Types whose new annotations follow their element without keeping the offset to it. */
class ZolQelAnnotationEditor : public ZolIQelAnnotationEditor {
public:
  HRESULT GetDefaultPositionLinkMode(int* code) override { return GetAssociativePositionLinkMode(code); }
  HRESULT GetRigidPositionLinkMode(int* code) override { return Give(2, code); }
  HRESULT GetAssociativePositionLinkMode(int* code) override { return Give(1, code); }

protected:
  static HRESULT Give(int value, int* code)
  {
    ZOL_CHECK_PTR(code, return E_UNEXPECTED);
    *code = value;
    return S_OK;
  }
  /** A setting that is not 0 makes new annotations rigid. */
  HRESULT GetDefaultFromSetting(const char* setting, int* code)
  {
    if (FAILED(GetAssociativePositionLinkMode(code))) return E_UNEXPECTED;
    ZolSysSettingRepository* const repository = ZolSysSettingRepository::GetRepository("DraftingOptions");
    ZOL_CHECK_PTR(repository, return E_UNEXPECTED);
    int rigid = 0;
    ZOL_CHECK_TRUE(repository->ReadAttr(setting, &rigid, 1) == 1, return E_UNEXPECTED);
    return rigid ? GetRigidPositionLinkMode(code) : S_OK;
  }
};

#define ZOL_ANNOTATION_EDITOR(Class, ...)                                   \
  ZOL_REGISTER(Class, CodeExtension, ZolIQelAnnotationEditor, __VA_ARGS__); \
  ZOL_BOA(ZolIQelAnnotationEditor, Class)

#define ZOL_PLAIN_ANNOTATION_EDITOR(Class, ...) \
  class Class : public ZolQelAnnotationEditor { \
    ZOL_CLASS(Class);                           \
  };                                            \
  ZOL_ANNOTATION_EDITOR(Class, __VA_ARGS__)

#define ZOL_SETTING_ANNOTATION_EDITOR(Class, Setting, ...)                                                  \
  class Class : public ZolQelAnnotationEditor {                                                             \
    ZOL_CLASS(Class);                                                                                       \
                                                                                                            \
  public:                                                                                                   \
    HRESULT GetDefaultPositionLinkMode(int* code) override { return GetDefaultFromSetting(Setting, code); } \
  };                                                                                                        \
  ZOL_ANNOTATION_EDITOR(Class, __VA_ARGS__)

ZOL_PLAIN_ANNOTATION_EDITOR(ZolEDrwAnnBrokenQelAnnotationEditor, "DrwAnnBroken");
ZOL_PLAIN_ANNOTATION_EDITOR(ZolEDrwAnnSymbolQelAnnotationEditor, "DrwAnnSymbol");
ZOL_PLAIN_ANNOTATION_EDITOR(ZolEDrwBalloonQelAnnotationEditor, "DrwBalloon", "DftBalloon");
ZOL_PLAIN_ANNOTATION_EDITOR(ZolEDrwDatumFeatureQelAnnotationEditor, "DrwDatumFeature");
ZOL_PLAIN_ANNOTATION_EDITOR(ZolEDrwDatumTargetQelAnnotationEditor, "DrwDatumTarget");
ZOL_PLAIN_ANNOTATION_EDITOR(ZolEDrwDimensionQelAnnotationEditor, "DrwDimension");
ZOL_PLAIN_ANNOTATION_EDITOR(ZolEDrwWeldingQelAnnotationEditor, "DrwWelding");

ZOL_SETTING_ANNOTATION_EDITOR(ZolEDrwGDTQelAnnotationEditor, "DrwGDTRigidPosLink", "DrwGDT", "DftGDT");
ZOL_SETTING_ANNOTATION_EDITOR(ZolEDrwTableQelAnnotationEditor, "DrwTableRigidPosLink", "DrwTable");
ZOL_SETTING_ANNOTATION_EDITOR(ZolEDrwTextQelAnnotationEditor, "DrwTextRigidPosLink", "DrwText",
                              "DrwSimpleText", "DrwTextBroken");

/** Roughness symbols stand on their element at a fixed offset. */
class ZolEDrwRoughQelAnnotationEditor : public ZolQelAnnotationEditor {
  ZOL_CLASS(ZolEDrwRoughQelAnnotationEditor);

public:
  HRESULT GetDefaultPositionLinkMode(int* code) override { return GetRigidPositionLinkMode(code); }
  HRESULT GetAssociativePositionLinkMode(int* code) override { return Give(0, code); }
};
ZOL_ANNOTATION_EDITOR(ZolEDrwRoughQelAnnotationEditor, "DrwRough", "DftRough");
