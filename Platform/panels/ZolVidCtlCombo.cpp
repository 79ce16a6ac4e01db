/*
 * Implements choices among lines, where the base remembers the selected object and not its number.
 * A pick by the user enters through OnUserPick, which stores the selection, announces the
 * properties and then raises the event that the derived class names in GetPickEvent. The simple
 * combo wraps labels and images into data objects, while the custom one builds its closed view
 * from data templates.
 */
#include "ZolVidCtlCombo.h"

#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMetaClassBuilder.h"
#include "ZolWantedImages.h"

/** Publishes what a plain line shows. */
class ZolVidImageAndLabelDataNUVIntro : public ZolNUVIntrospectableAdapter {
  ZOL_CLASS(ZolVidImageAndLabelDataNUVIntro);
};

ZOL_REGISTER(ZolVidImageAndLabelData, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolVidImageAndLabelDataNUVIntro, DataExtension, ZolINUVIntrospectable,
             "ZolVidImageAndLabelData");
ZOL_BOA(ZolINUVIntrospectable, ZolVidImageAndLabelDataNUVIntro);
ZOL_REGISTER(ZolVidCtlChoice, Implementation, ZolVidCtl, "ZolNull");
ZOL_REGISTER(ZolVidCtlSimpleCombo, Implementation, ZolVidCtlChoice, "ZolNull");
ZOL_REGISTER(ZolVidCtlCustomCombo, Implementation, ZolVidCtlChoice, "ZolNull");

ZOL_NUV_EVENT(ZolVidCtlSimpleCombo, Selected, "Selected", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidCtlCustomCombo, Selected, "Selected", FromWidget, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolVidImageAndLabelData, "")
{
  typedef ZolVidImageAndLabelData D;
  builder->AddProperty("Label", "ZolUnicodeString", ZolNUVGet<&D::GetLabel>, ZolNUVSet<&D::SetLabel>);
  builder->AddProperty("Image", "ZolUnicodeString", ZolNUVGet<&D::GetImage>, ZolNUVSet<&D::SetImage>);
}

ZOL_NUV_BUILDER(ZolVidCtlChoice, "ZolVidCtl")
{
  typedef ZolVidCtlChoice W;
  builder->AddProperty("Items", "ZolINUVCollection", ZolNUVGet<&W::GetItems>);
  builder->AddProperty("SelectedIndex", "int", ZolNUVGet<&W::GetSelectedIndex>,
                       ZolNUVSet<&W::SetSelectedIndex>);
}

ZOL_NUV_BUILDER(ZolVidCtlSimpleCombo, "ZolVidCtlChoice")
{
  builder->AddEvent("Selected", &ZolVidCtlSimpleCombo::Selected);
}

ZOL_NUV_BUILDER(ZolVidCtlCustomCombo, "ZolVidCtlChoice")
{
  builder->AddEvent("Selected", &ZolVidCtlCustomCombo::Selected);
}

bool ZolVidCtlChoice::OnUserPick(int index)
{
  // An index without a line, such as -1, ends here with the old selection kept and nothing
  // announced.
  if (!GetLineData(index)) return false;
  // Stored first, so that listeners to the announcements and the event already read the new
  // selection. There is no test for a change: picking the present line again announces and raises
  // once more. Code that calls SetSelectedIndex itself raises nothing.
  SetSelectedIndex(index);
  AnnounceChange("SelectedIndex");
  AnnounceChange("SelectedItem");  // of flyouts
  Raise(GetPickEvent());
  return true;
}

void ZolVidCtlSimpleCombo::SetLines(const ZolListValZolUnicodeString& labels)
{
  // This empties the collection only; the base still holds the object selected before.
  Clear();
  for (const ZolUnicodeString& label : labels) AddLine(label);
}

void ZolVidCtlSimpleCombo::AddLine(const ZolUnicodeString& label, const ZolUnicodeString& image, int, int)
{
  AppendLine(ZolTake(new ZolVidImageAndLabelData(label, image)));
}

ZolUnicodeString ZolVidCtlSimpleCombo::GetLineLabel(int index) const
{
  // AppendLine and the published "Items" accept objects of other types too. For those the cast
  // gives null and the label is empty, as it is for an index outside.
  const auto* const line = ZolSysDynamicCast<ZolVidImageAndLabelData>(GetLineData(index));
  return line ? line->GetLabel() : ZolUnicodeString();
}

ZolVidCtl* ZolVidCtlCustomCombo::CreateTopLine() const
{
  // The index is -1 when nothing was selected, and the data is then null, which leads to the
  // default line below.
  const ZolBaseUnknown_var data = GetLineData(GetSelectedIndex());
  // The default line depends on its data: with a template set but no data the result is null.
  if (!data)
    return _defaultTopLineData ? ZolVidCtl::CreateFromDataTemplate(_defaultTopLine.sheet,
                                                                   _defaultTopLine.name, _defaultTopLineData)
                               : nullptr;
  // Only the name decides: without one for the top line, the closed combo shows the selected
  // object just as the open list does.
  const Template& used = _topLine.name.IsEmpty() ? _line : _topLine;
  return ZolVidCtl::CreateFromDataTemplate(used.sheet, used.name, data);
}

ZolVidImageAndLabelData::ZolVidImageAndLabelData(const ZolUnicodeString& label, const ZolUnicodeString& image)
    : _label(label)
{
  // Through the setter and not the initialiser list, so that an image given at construction is
  // also added to ZolWantedImages.
  SetImage(image);
}

void ZolVidImageAndLabelData::SetImage(const ZolUnicodeString& image)
{
  ZolWantedImages::Add(image);
  _image = image;
}
