#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

class ZolAnnLinkTemplate;
class ZolMathPoint2D;
class ZolPathElement;
class ZolVidFraPanel;
ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor, ZolIAnnBaseFactory, ZolIDftMultiSheetMode, ZolIDrwTextTemplate,
            ZolIType, ZolIView);

/**
 * Services on link templates: places in a text that name a type and one of its attributes, and that become attribute links
 * once an object of that type is found for them.
 */
class ZolQelTextTemplateToolbox {
public:
  // ---- What can be inserted. Yes/no services answer S_OK or S_FALSE; with a list they append all that is available.

  static ZolUnicodeString GetTypeNameToDisplay(const ZolIType_var& type);
  static ZolUnicodeString GetAttrNameToDisplay(const ZolAttributeInfos& attribute, const ZolIType_var& type);
  static ZolUnicodeString GetDicoNameToDisplay(const ZolUnicodeString& package);
  /** With the extension of its file, when there is one. */
  static ZolUnicodeString GetIconNameFromType(const ZolIType_var& type);
  static unsigned char IsAttributeAvailable(const ZolAttributeInfos& attribute, const ZolIType_var& type);
  static HRESULT HasAvailableAttributes(const ZolIType_var& type, unsigned char inherited,
                                        ZolListValZolAttributeInfos* attributes = nullptr);
  /** Those available, by their displayed names. */
  static ZolListValZolAttributeInfos ListSortedAttributes(const ZolIType_var& type, unsigned char inherited);
  static HRESULT HasAvailableTypes(const ZolUnicodeString& package, ZolListValZolIType_var* types = nullptr);
  static HRESULT GetAvailableDicos(ZolListValZolUnicodeString& packages);
  /** By their displayed names. */
  static int SortZolUnicodeStrings(const ZolUnicodeString* package1, const ZolUnicodeString* package2);
  static int SortTypes(const ZolIType_var* type1, const ZolIType_var* type2);

  // ---- The packages of a picked object are appended.

  static HRESULT GetPackagesFromObject(ZolPathElement* path, ZolListValZolUnicodeString& packages);
  static HRESULT GetPackagesFromPLMObject(const ZolBaseUnknown_var& object,
                                          ZolListValZolUnicodeString& packages);
  /** The object that stands in for a drawing, a view or the like; null when there is none. */
  static ZolBaseUnknown_var GetRelatedTargetObject(const ZolBaseUnknown_var& object, ZolPathElement* path);

  // ---- Targets. `start` is a path or a descriptor.

  /** S_FALSE without a target, 0x40202 when the package of the link template's type is not loaded. */
  static HRESULT GetTargetObject(ZolAnnLinkTemplate* linkTemplate, ZolBaseUnknown* start,
                                 PLMIOmbVirtualObjectDescriptor_var& target, unsigned char extended);
  /** S_FALSE when nothing could be linked, 0x40202 when the links are not associative. The list gets the names of types
   * whose packages are not loaded. */
  static HRESULT ResolveTextLinkTemplates(const ZolBaseUnknown_var& text, ZolBaseUnknown* start,
                                          ZolListValZolUnicodeString& notLoaded);
  static unsigned char IsMonoTypeTextTemplate(const ZolIDrwTextTemplate_var& annTemplate);
  /** 0: its links are not made yet, 1: some have no target, 2: all have one. */
  static int IsAllLinksResolved(const ZolIDrwTextTemplate_var& annTemplate);

  // ---- What the user is told after a resolution

  static HRESULT DisplayWarningMessages(ZolListValZolUnicodeString notLoaded, unsigned char notAssociative,
                                        unsigned char emptyText);
  static HRESULT DisplayWarningBoxForDictionaryNotLoaded(const ZolUnicodeString& names);
  static HRESULT DisplayMessageForAssociativeLinkNotCreatedAndEmptyTextInstance(unsigned char notAssociative,
                                                                                unsigned char emptyText);

  // ---- Around templates

  /** `read`: the value is taken from the mode, else written to it. */
  static HRESULT ManageMultiSheetMode(const ZolIDftMultiSheetMode_var& mode, unsigned char& value,
                                      unsigned char read);
  /** A panel around a ZolQelAnnLinkTemplate for the text; with the flag, for the table cell that holds it. The caller
   * owns it; null when there is none. */
  static ZolVidFraPanel* CreateLinkTemplatePanel(const ZolIDrwTextTemplate_var& text, unsigned char flag);
  /** Makes an instance for the target and resolves it on the path. S_FALSE without a path. */
  static HRESULT CopyText(const ZolIDrwTextTemplate_var& annTemplate, const ZolIAnnBaseFactory_var& factory,
                          const ZolMathPoint2D& position, const ZolBaseUnknown_var& target,
                          ZolPathElement* path, ZolBaseUnknown_var& created);
  /** Where an element of the view stands, in its coordinates; (0, 0) after a failure. */
  static HRESULT GetPointFromViewElement(const ZolIView_var& view, const ZolBaseUnknown_var& element,
                                         ZolMathPoint2D& point);
};
