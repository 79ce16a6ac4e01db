/*
 * Fills the panel's chain of choices: packages, then the types of the chosen package, then up to
 * four sections with attributes. A change at one level rebuilds the levels below it and clears the
 * chosen attribute, which lowers the insert flag. The package list is either everything available
 * or a filter taken from a picked object, and the filter is remembered per workbench. Setting the
 * package collection starts the first fill, so the package combo must have been found by then.
 * Lists count from 1 while combo indexes count from 0, hence the shifts by one.
 */
#include "ZolApplicationFrame.h"
#include "ZolFrmEditor.h"
#include "ZolGlobalFunctions.h"
#include "ZolIAttributesDescription.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolINUVCollection.h"
#include "ZolLinkTemplateMemory.h"
#include "ZolQelAnnLinkTemplate.h"
#include "ZolQelAnnLinkTemplateType.h"
#include "ZolQelObjSelForPackageCmd.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQeuVIDFavoriteCombo.h"
#include "ZolScopedValue.h"
#include "ZolVrnServices.h"

typedef ZolQelTextTemplateToolbox Toolbox;

static ZolQelSettingsLocation GetLocation()
{
  return ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor());
}

// S_OK with a null type means that no common type applies, so callers must test both. A cell has
// none because an insertion there covers its whole content.
HRESULT ZolQelAnnLinkTemplate::GetCommonType(ZolIType_var& type) const
{
  type = nullptr;
  if (_isOnCell || !_text->HasLinkTemplates()) return S_OK;
  ZolUnicodeString name;
  const HRESULT isCommon = _text->GetTypeName(name);
  ZOL_CHECK_TRUE(SUCCEEDED(isCommon), return E_UNEXPECTED);
  // A success code other than S_OK means the templates in the text do not share one type.
  if (isCommon != S_OK) return S_OK;
  ZOL_CHECK_TRUE(!name.IsEmpty(), return E_UNEXPECTED);
  ZolGlobalFunctions::GetTypeDictionary()->FindType(name, type);
  return S_OK;
}

// ---- packages

/** Those that a new user finds as favorites. They come first in the dictionary. */
static ZolListValZolUnicodeString GetDefaultPackages(int count)
{
  // Trimming runs from the end. With ten packages and a count of 4, entries 10 down to 5 go and
  // the first four stay; a count of 0 leaves an empty list.
  ZolListValZolUnicodeString names;
  if (ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary())
    dictionary->ListPackages(names);
  while (names.Size() > count) names.RemoveAt(names.Size());
  return names;
}

// Gives 0 favorites for 3D annotations, 7 for the "other" location and 4 for the remaining ones.
static int CountDefaultPackages(ZolQelSettingsLocation location)
{
  if (location == ZolQelSettings3DAnnotation) return 0;
  return location == ZolQelSettingsOther ? 7 : 4;
}

// Chooses the starting package: that of the type already used in the text, else the one remembered
// for this workbench, else the first in the dictionary.
HRESULT ZolQelAnnLinkTemplate::InitPackages()
{
  // Created before the checks, so the combo has a default list even when the rest fails.
  _defaultFavorites =
      ZolTake(new ZolQeuVIDFavoriteComboDefaultList(GetDefaultPackages(CountDefaultPackages(GetLocation()))));
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_CHECK_HANDLER(_text && dictionary, return E_UNEXPECTED);

  ZolIType_var common;
  if (FAILED(GetCommonType(common))) return E_UNEXPECTED;
  ZolUnicodeString package;
  if (common) dictionary->GetPackage(common, package);
  if (package.IsEmpty()) {
    const ZolListValZolUnicodeString first = GetDefaultPackages(1);
    package = ZolRecall(ZolWorkbenchChoices, ZolGetWorkbenchKey("DicoName"),
                        first.Size() ? first[1] : ZolUnicodeString());
  }
  dictionary->LoadPackage(package);
  _packageName = package;
  return S_OK;
}

void ZolQelAnnLinkTemplate::InitPackageCombo()
{
  _packageCombo = ZolSysDynamicCast<ZolQeuVIDFavoriteCombo>(RetrieveNuvNamedObject("PackageCombo"));
  ZOL_ENSURE_PTR(_packageCombo);
  // The combo's top line button removes the filter, through the same handler as the panel's own
  // event.
  _packageCombo->AddHandler(ZolQeuVIDFavoriteCombo::TopLineBtnPressed(),
                            ZolNUVMethodHandler(this, &ZolQelAnnLinkTemplate::RemoveFilterHandler));
}

ZolString ZolQelAnnLinkTemplate::GetPackagePreferenceFile() const
{
  return ZolQelSettingsToolbox::GetSessionName(GetLocation());
}

ZolString ZolQelAnnLinkTemplate::GetPackagePreferenceKey() const
{
  return ZolApplicationFrame::GetWorkbenchName() + "LinkTemplate";
}

ZolQeuVIDFavoriteComboDefaultList* ZolQelAnnLinkTemplate::GetDefaultPackageFavorites() const
{
  return _defaultFavorites;
}

ZolINUVCollection_var ZolQelAnnLinkTemplate::GetPackages() const { return _packages; }

// The order matters here: the full list is loaded first, a remembered filter may then replace it,
// and the list and the type combo are filled from the result.
void ZolQelAnnLinkTemplate::SetPackages(const ZolINUVCollection_var& packages)
{
  _packages = packages;
  ZOL_ENSURE_HANDLER(_packages);
  _packages->RemoveAll();
  LoadAllPackages();
  // The exchange makes this happen on the first call and not again, so a filter removed later does
  // not come back.
  if (!std::exchange(_isFilterRestored, true)) RestorePackageFilter();
  FillPackageList();
  FillTypeCombo();
}

// Sets the name without refilling the types; callers that need them call FillTypeCombo.
void ZolQelAnnLinkTemplate::SetPackageSelectedName(const ZolUnicodeString& name)
{
  _packageName = name;
  AnnounceChange("PackageSelectedName");
}

void ZolQelAnnLinkTemplate::LoadAllPackages()
{
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_ENSURE_HANDLER(dictionary && _packageCombo && _text);
  ZolListValZolUnicodeString favorites, all;
  _packageCombo->GetListOfSavedFavorites(favorites);
  // Favorites are loaded before the available packages are asked for, so that they can be part of
  // the answer.
  for (const ZolUnicodeString& favorite : favorites) dictionary->LoadPackage(favorite);
  Toolbox::GetAvailableDicos(all);
  if (!all.Size()) return;  // a session without packages
  all.Sort(&Toolbox::SortZolUnicodeStrings);
  _packageNames = all;
}

// Rebuilds the rows from _packageNames, whether these are the full list or a filtered one.
void ZolQelAnnLinkTemplate::FillPackageList()
{
  ZOL_ENSURE_HANDLER(_packages);
  _packages->RemoveAll();
  for (const ZolUnicodeString& name : _packageNames) {
    const ZolUnicodeString label = Toolbox::GetDicoNameToDisplay(name);
    // A package without a label gets no row, though its name stays in _packageNames.
    ZOL_CHECK_TRUE(!label.IsEmpty(), continue);
    _packages->Append(ZolTake(new ZolQeuVIDFavoriteComboData(name, label)));
  }
  // If the current package is not in the list, for example after a filter was applied, the first
  // one takes its place.
  if (_packageNames.Size() && !_packageNames.Locate(_packageName)) _packageName = _packageNames[1];
  SetPackageSelectedName(_packageName);
}

void ZolQelAnnLinkTemplate::PackageComboSelect(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const combo = args ? ZolSysDynamicCast<ZolQeuVIDFavoriteCombo>(args->GetOrigin()) : nullptr;
  ZOL_ENSURE_PTR(combo);
  const ZolUnicodeString name = combo->GetSelectedLineName();
  ZOL_ENSURE_TRUE(!name.IsEmpty());
  _packageName = name;
  FillTypeCombo();
}

// ---- the filter of packages

static ZolString GetFilterKey(const char* key, int number = 0)
{
  // Number 0 means no suffix. GetFilterKey(Package, 2) ends in
  // "LinkTemplate.FilteredPackages.Package.2", after the workbench name.
  const ZolString end = number ? ZolString(std::to_string(number).c_str()) : ZolString();
  return ZolGetWorkbenchKey(ZolString(key) + end);
}
static constexpr char FilterMode[] = "FilterMode";
static constexpr char PackageCount[] = "FilteredPackages.Number";
static constexpr char Package[] = "FilteredPackages.Package.";

// Returns without touching the package list if the mode is off or no name can be read.
void ZolQelAnnLinkTemplate::RestorePackageFilter()
{
  if (!ZolRecall(ZolWorkbenchChoices, GetFilterKey(FilterMode), 0)) return;
  const int count = ZolRecall(ZolWorkbenchChoices, GetFilterKey(PackageCount), 0);
  ZolListValZolUnicodeString names;
  for (int i = 1; i <= count; ++i) {
    const auto name = ZolRecall(ZolWorkbenchChoices, GetFilterKey(Package, i), ZolString());
    if (!name.IsEmpty()) names.Append(name.Text());
  }
  names.RemoveDuplicates();
  if (!names.Size()) return;
  // With no object being picked, this just switches the mode on and announces it; the names are
  // put in place below.
  SetPackageFilterMode(1);
  // Remembered packages may not be loaded in this session yet, and their types are needed next.
  for (const ZolUnicodeString& name : names) ZolGlobalFunctions::GetTypeDictionary()->LoadPackage(name);
  _packageNames = names;
}

// With the filter off, just the mode is written, and older names stay behind unread. The count
// does the same for a shorter list: after five names, saving three leaves keys 4 and 5, but
// reading stops at 3.
void ZolQelAnnLinkTemplate::SavePackageFilter() const
{
  ZolRememberChoice<int>(ZolWorkbenchChoices, GetFilterKey(FilterMode), _hasPackageFilter);
  if (_hasPackageFilter && _packageNames.Size()) {
    ZolRememberChoice(ZolWorkbenchChoices, GetFilterKey(PackageCount), _packageNames.Size());
    for (int i = 1; i <= _packageNames.Size(); ++i)
      ZolRememberChoice(ZolWorkbenchChoices, GetFilterKey(Package, i),
                        ZolString(_packageNames[i].ToUtf8().c_str()));
  }
  ZolSaveChoices(ZolWorkbenchChoices);
}

void ZolQelAnnLinkTemplate::SetPackagePickerState(int state)
{
  _isPicking = state;
  AnnounceChange("PackagePickerState");
}

// Works as a toggle: a press while picking cancels it, and a press otherwise starts a new command.
void ZolQelAnnLinkTemplate::AddFilterHandler(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  EndObjectSelection();
  if (_isPicking) return SetPackagePickerState(0);
  _objectSelection = new ZolQelObjSelForPackageCmd;
  // The command needs the panel as its father to report to, so this comes before the picker is
  // shown as active.
  _objectSelection->SetFather(this);
  SetPackagePickerState(1);
}

void ZolQelAnnLinkTemplate::EndObjectSelection() { _objectSelection = nullptr; }

// Switching on uses up the picked object: its packages are read before EndObjectSelection lets go
// of the command that holds them.
void ZolQelAnnLinkTemplate::SetPackageFilterMode(int mode)
{
  _hasPackageFilter = mode;
  if (mode) {
    ApplyPackagesOfPickedObject();
    EndObjectSelection();
    SetPackagePickerState(0);
  }
  AnnounceChange("PackageFilterMode");
}

void ZolQelAnnLinkTemplate::ApplyPackagesOfPickedObject()
{
  ZOL_ENSURE_HANDLER(_packages);
  // No pick is running when the filter is restored from memory, and the package list is then left
  // alone.
  if (!_objectSelection) return;
  _packages->RemoveAll();
  ZolListValZolUnicodeString names;
  _objectSelection->GetPackages(names);
  ZOL_ENSURE_TRUE(names.Size());
  names.Sort(&Toolbox::SortZolUnicodeStrings);
  _packageNames = names;

  ZolIType_var type;
  ZolUnicodeString package;
  // The object's own type counts only if its package is known too, since the type combo is filled
  // from a package.
  const bool isTyped = _objectSelection->GetSelectedType(type, package) == S_OK && !package.IsEmpty();
  FillPackageList();
  // Comes after FillPackageList, which may have fallen back to the first package.
  if (isTyped) SetPackageSelectedName(package);
  FillTypeCombo();
  // Overrides the type FillTypeCombo has just chosen. A type at place 3 becomes index 2; one that
  // is not listed gives 0 - 1, raised to 0, the first line.
  if (isTyped && _types.Size()) SetTypeSelectedIndex(std::max(_types.Locate(type) - 1, 0));
  SavePackageFilter();
}

// The mode goes first, because SavePackageFilter at the end writes it. The current package is kept
// if the full list contains it, and its types then need no refill.
void ZolQelAnnLinkTemplate::RemoveFilterHandler(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  if (!_hasPackageFilter) return;
  SetPackageFilterMode(0);
  LoadAllPackages();
  const ZolUnicodeString former = _packageName;
  FillPackageList();
  if (!(_packageName == former)) FillTypeCombo();  // the object's own has nothing to insert
  SavePackageFilter();
}

// ---- types

HRESULT ZolQelAnnLinkTemplate::FillTypeCombo()
{
  auto* const combo = ZolSysDynamicCast<ZolVidCtlSimpleCombo>(RetrieveNuvNamedObject("TypeCombo"));
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_CHECK_HANDLER(combo && dictionary && _text, return E_UNEXPECTED);
  // Types, combo and current type are emptied before the exits below, so an early return leaves
  // nothing from the former package.
  _types.RemoveAll();
  combo->Clear();
  SetCurrentType(nullptr);
  if (_packageName.IsEmpty()) return S_FALSE;
  ZolListValZolIType_var types, extensions;
  const HRESULT hasTypes = Toolbox::HasAvailableTypes(_packageName, &types);
  ZOL_CHECK_TRUE(SUCCEEDED(hasTypes), return E_UNEXPECTED);
  if (hasTypes != S_OK) return S_FALSE;  // the package of a picked object
  types.Sort(&Toolbox::SortTypes);
  ListTypesWithExtensions(types, extensions);

  ZolListValZolUnicodeString labels;
  for (int i = 1; i <= _types.Size();) {
    const ZolIType_var type = _types[i];
    const ZolUnicodeString label = Toolbox::GetTypeNameToDisplay(type);
    ZOL_CHECK_TRUE(!label.IsEmpty(), _types.RemoveAt(i); continue);
    ZolUnicodeString icon = Toolbox::GetIconNameFromType(type);
    if (icon.IsEmpty()) icon = "I_QelEmptyIcon.png";
    // The extension icon wins over the type's own and over the empty one.
    if (extensions.Locate(type)) icon = "I_QelTypeExtension.png";
    combo->AddLine(label, icon, 20, 20);
    labels.Append(label);
    ++i;
  }

  ZolIType_var chosen;
  // The type already used in the text comes before the remembered one.
  if (FAILED(GetCommonType(chosen))) return E_UNEXPECTED;
  if (!chosen) {
    const auto name = ZolRecall(ZolWorkbenchChoices, ZolGetWorkbenchKey("TypeName"), ZolUnicodeString());
    if (!name.IsEmpty()) dictionary->FindType(name, chosen);
  }
  // The match is by label, and labels run parallel to _types. Position 3 selects index 2; no match
  // selects the first line.
  const int position = chosen ? labels.Locate(Toolbox::GetTypeNameToDisplay(chosen)) : 0;
  SetTypeSelectedIndex(std::max(position - 1, 0));
  return S_OK;
}

/** Types that can extend a listed one follow it, each once. */
void ZolQelAnnLinkTemplate::ListTypesWithExtensions(ZolListValZolIType_var& types,
                                                    ZolListValZolIType_var& extensions)
{
  // With A, B and C listed and C able to extend A, C is taken out ahead of its turn and the result
  // is A, C, B. With A able to extend B, A was already placed and is moved, giving B, A.
  for (int i = 1; i <= types.Size(); ++i) {
    const ZolIType_var type = types[i];
    _types.Append(type);
    ZolListValZolIType_var possible;
    ZolVrnPLMNavPublicServices::ListPossibleSecondaryTypesForType(type, nullptr, possible);
    possible.Sort(&Toolbox::SortTypes);
    for (const ZolIType_var& extension : possible) {
      // Searches the entries not reached yet; 0 means it is not among them.
      const int later = types.Locate(extension, i + 1);
      // An extension that is neither placed nor still to come is not in this package and is left
      // out.
      if (!extension || (!_types.RemoveValue(extension) && !later)) continue;
      // Without this the loop would reach the extension again and add it a second time. The
      // caller's list shrinks as a result.
      if (later) types.RemoveAt(later);
      _types.Append(extension);
      extensions.Append(extension);
    }
  }
}

// Gives -1, no selection, when there is no current type or it is not listed.
int ZolQelAnnLinkTemplate::GetTypeSelectedIndex() const { return _types.Locate(_currentType) - 1; }

void ZolQelAnnLinkTemplate::SetTypeSelectedIndex(int index)
{
  // An index out of range, such as 0 with no types, leaves the current type unchanged.
  ZOL_ENSURE_TRUE(index >= 0 && index < _types.Size());
  SetCurrentType(_types[index + 1]);
}

// Also resets the sections, because SetFilterWithUserView rebuilds them whatever its value. The
// user view is on unless the workbench remembers otherwise.
void ZolQelAnnLinkTemplate::SetCurrentType(const ZolIType_var& type)
{
  _currentType = type;
  AnnounceChange("TypeSelectedIndex");
  AnnounceChange("FilterUserViewVisibility");
  SetFilterWithUserView(ZolRecall(ZolWorkbenchChoices, ZolGetWorkbenchKey("FilterUserView"), 1));
}

void ZolQelAnnLinkTemplate::TypeComboSelect(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const combo = args ? ZolSysDynamicCast<ZolVidCtlSimpleCombo>(args->GetOrigin()) : nullptr;
  ZOL_ENSURE_PTR(combo);
  if (combo->GetSelectedIndex() >= 0) SetTypeSelectedIndex(combo->GetSelectedIndex());
}

// Climbs from the current type through its supertypes to the nearest PLM type; null if there is
// none or no current type.
ZolIType_var ZolQelAnnLinkTemplate::FindUserViewType() const
{
  for (ZolIType_var type = _currentType; type; type = type->SuperType())
    if (ZolPLMTypeServices::IsAPLMType(type) == S_OK) return type;
  return nullptr;
}

int ZolQelAnnLinkTemplate::GetFilterUserViewVisibility() const { return !!FindUserViewType(); }

void ZolQelAnnLinkTemplate::SetFilterWithUserView(int on)
{
  // The view needs a PLM type to be asked about, so a request without one turns it off.
  _showsUserView = on && FindUserViewType();
  UpdateTypeSections();
  AnnounceChange("FilterWithUserView");
}

void ZolQelAnnLinkTemplate::FilterUserView(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  SetFilterWithUserView(!_showsUserView);
  // Remembers the resulting state and not the request, then saves it at once.
  ZolRememberChoice<int>(ZolWorkbenchChoices, ZolGetWorkbenchKey("FilterUserView"), _showsUserView);
  ZolSaveChoices(ZolWorkbenchChoices);
}

// ---- sections

/** The last section shows all that the types above have, too. */
static bool HasAttributes(const ZolIType_var& type, int section)
{
  const bool isLast = section == ZolQelAnnLinkTemplate::SectionCount;
  return type && Toolbox::HasAvailableAttributes(type, isLast) == S_OK;
}

// The former attribute and section belong to the old types, so they are cleared and the insert
// flag is lowered before anything new is shown.
void ZolQelAnnLinkTemplate::UpdateTypeSections()
{
  _selectedSectionType = nullptr;
  _selectedAttribute = "";
  SetInsertBtnEnableFlag(0);
  for (ZolIType_var& type : _sectionTypes) type = nullptr;
  if (_showsUserView) {
    // The user view takes a single section, and the others stay null.
    _sectionTypes[0] = FindUserViewType();
  } else {
    // A level without attributes uses up no section. If a type and its grandparent have some but
    // its parent has none, they fill sections 1 and 2. The climb ends when the sections are full
    // or a level offers no attribute description.
    int filled = 0;
    for (ZolIType_var level = _currentType; filled < SectionCount && ZolIAttributesDescription_var(level);
         level = level->SuperType())
      if (HasAttributes(level, filled + 1)) _sectionTypes[filled++] = level;
  }
  // Announcing new types can make sections expand or collapse. While this is set,
  // RememberExpansion ignores those events, so they do not overwrite what the user chose; it is
  // reset on leaving.
  const ZolScopedValue<bool> updating(_isUpdatingSections, true);
  for (const char* property : {"ModelType1", "Type1Visibility", "ModelType2", "Type2Visibility", "ModelType3",
                               "Type3Visibility", "ModelType4", "Type4Visibility"})
    AnnounceChange(property);
}

// The states are announced together, so that the section picked before learns that it has lost the
// selection.
void ZolQelAnnLinkTemplate::SetSelectedSectionType(const ZolIType_var& type)
{
  _selectedSectionType = type;
  for (const char* property :
       {"Type1SelectionState", "Type2SelectionState", "Type3SelectionState", "Type4SelectionState"})
    AnnounceChange(property);
}

// Section numbers run from 1 to SectionCount. In the user view, section 1 is shown even if its
// type has no attributes of its own.
bool ZolQelAnnLinkTemplate::IsSectionShown(int number) const
{
  return HasAttributes(_sectionTypes[number - 1], number) || (number == 1 && _showsUserView);
}

bool ZolQelAnnLinkTemplate::IsSectionSelected(int number) const
{
  // The first test matters: without it, an empty section would count as selected while nothing is.
  return _selectedSectionType && _selectedSectionType == _sectionTypes[number - 1];
}

void ZolQelAnnLinkTemplate::RememberExpansion(const ZolIType_var& type, const ZolNUVEventArgs* args) const
{
  if (_isUpdatingSections || !type) return;
  // The event itself tells the direction: 1 for expanded, 0 for collapsed. GetExpandedFlag reads
  // it back under the same key.
  const int isExpanded = args->GetEvent() == ZolQelAnnLinkTemplateType::SectionExpanded();
  ZolRememberChoice(ZolSessionChoices, ZolGetExpansionKey(type), isExpanded);
}
