#include "ZolQeuVIDFavoriteCombo.h"

#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMetaClassBuilder.h"
#include "ZolSettingRepository.h"

/** Publishes what a line shows. */
class ZolQeuVIDFavoriteComboDataNUVIntro : public ZolNUVIntrospectableAdapter {
  ZOL_CLASS(ZolQeuVIDFavoriteComboDataNUVIntro);
};

ZOL_REGISTER(ZolQeuVIDFavoriteComboData, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQeuVIDFavoriteComboDataNUVIntro, DataExtension, ZolINUVIntrospectable,
             "ZolQeuVIDFavoriteComboData");
ZOL_BOA(ZolINUVIntrospectable, ZolQeuVIDFavoriteComboDataNUVIntro);
ZOL_REGISTER(ZolQeuVIDFavoriteComboDefaultList, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQeuVIDFavoriteCombo, Implementation, ZolVidCtlCustomCombo, "ZolNull");

ZOL_NUV_EVENT(ZolQeuVIDFavoriteCombo, TopLineBtnPressed, "TopLineBtnPressed", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolQeuVIDFavoriteComboData, "")
{
  typedef ZolQeuVIDFavoriteComboData D;
  builder->AddProperty("LineName", "ZolUnicodeString", ZolNUVGet<&D::GetLineName>);
  builder->AddProperty("Label", "ZolUnicodeString", ZolNUVGet<&D::GetLabel>);
}

ZOL_NUV_BUILDER(ZolQeuVIDFavoriteCombo, "ZolVidCtlCustomCombo")
{
  typedef ZolQeuVIDFavoriteCombo W;
  builder->AddProperty("SelectedLineName", "ZolUnicodeString", ZolNUVGet<&W::GetSelectedLineName>,
                       ZolNUVSet<&W::SelectLine>);
  builder->AddProperty("PreferenceFile", "ZolString", ZolNUVGet<&W::GetPreferenceFile>,
                       ZolNUVSet<&W::SetPreferenceFile>);
  builder->AddProperty("PreferenceKey", "ZolString", ZolNUVGet<&W::GetPreferenceKey>,
                       ZolNUVSet<&W::SetPreferenceKey>);
  builder->AddProperty("DefaultFavorites", "ZolQeuVIDFavoriteComboDefaultList",
                       ZolNUVGet<&W::GetDefaultFavorites>, ZolNUVSet<&W::SetDefaultFavorites>);
  builder->AddProperty("TopLineLabel", "ZolUnicodeString", ZolNUVGet<&W::GetTopLineLabel>,
                       ZolNUVSet<&W::SetTopLineLabel>);
  builder->AddEvent("TopLineBtnPressed", &W::TopLineBtnPressed);
}

ZolQeuVIDFavoriteCombo::ZolQeuVIDFavoriteCombo(ZolCommand* father, const ZolString& name)
    : ZolVidCtlCustomCombo(father, name), _topLineButton(new ZolVidCtlButton(this, "TopLineButton"))
{
  _topLineButton->AddHandler(ZolVidCtlButton::Click(),
                             ZolNUVMethodHandler(this, &ZolQeuVIDFavoriteCombo::OnTopLineButton));
  SetEmbededWidget(_topLineButton);
}

ZolUnicodeString ZolQeuVIDFavoriteCombo::GetSelectedLineName() const
{
  const auto* const line = ZolSysDynamicCast<ZolQeuVIDFavoriteComboData>(GetLineData(GetSelectedIndex()));
  return line ? line->GetLineName() : ZolUnicodeString();
}

void ZolQeuVIDFavoriteCombo::SelectLine(const ZolUnicodeString& name)
{
  int index = GetLineCount() - 1;
  for (; index >= 0; --index) {
    const auto* const line = ZolSysDynamicCast<ZolQeuVIDFavoriteComboData>(GetLineData(index));
    if (line && line->GetLineName() == name) break;
  }
  SetSelectedIndex(index);
}

HRESULT ZolQeuVIDFavoriteCombo::GetListOfSavedFavorites(ZolListValZolUnicodeString& names) const
{
  const auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(_repository);
  ZolUnicodeString saved;
  if (preferences && preferences->ReadPreference(_key, &saved) == 1)
    Decode(saved, names);
  else if (_defaults)
    names = _defaults->GetNames();
  return S_OK;
}
