/*
 * Header of a filter list, which reports sort requests and the request to run the filters as
 * events and does no sorting itself. Each column has one event and three icon properties,
 * registered in the builder. TellSort raises the column's event and then announces its icons, so
 * the style reads them again.
 */
#include "ZolQelEditFilterListHeader.h"

#include "ZolNUVMembers.h"

typedef ZolQelEditFilterListHeader Header;

ZOL_REGISTER(ZolQelEditFilterListHeader, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelEditFilterListHeader, "ZolVidCtl")
{
  ZOL_NUV_PROPERTY(Header, IsLowIntAttributeAllowed, "int");
  ZOL_NUV_PROPERTY(Header, IsPickNoPickAttributeAllowed, "int");
  ZOL_NUV_PROPERTY(Header, IsCutUncutAttributeAllowed, "int");
  ZOL_NUV_PROPERTY(Header, IsRGBAAttributeAllowed, "int");
// The handler's name is a separate argument because it doesn't always follow the column's name:
// Visu uses SortByVisibility.
#define COLUMN(Name, HandlerName)                                              \
  builder->AddProperty("SortBy" #Name "Icon", "ZolUnicodeString",              \
                       ZolNUVGet<&Header::GetIcon<Header::Name>>);             \
  builder->AddProperty("SortBy" #Name "IconOver", "ZolUnicodeString",          \
                       ZolNUVGet<&Header::GetIconOver<Header::Name>>);         \
  builder->AddProperty("SortBy" #Name "IconOn", "ZolUnicodeString",            \
                       ZolNUVGet<&Header::GetIconOn<Header::Name>>);           \
  builder->AddEvent("OnSortBy" #Name "Event", &Header::OnSortBy##Name##Event); \
  builder->AddEventHandler(HandlerName, "ZolNUVEventArgs", ZolNUVHandler<&Header::Sort<Header::Name>>)
  COLUMN(Type, "SortByType");
  COLUMN(Name, "SortByName");
  COLUMN(Visu, "SortByVisibility");
  COLUMN(LowInt, "SortByLowInt");
  COLUMN(Pick, "SortByPick");
  COLUMN(Cut, "SortByCut");
  COLUMN(RGBA, "SortByRGBA");
#undef COLUMN
  builder->AddEvent("OnRunFilters", &Header::OnRunFilters);
  ZOL_NUV_HANDLER(Header, RunFilters);
}

// The event's name is made from the function's, so it agrees with the builder, where the column
// Type also yields OnSortByTypeEvent.
#define EVENT(Name) ZOL_NUV_EVENT(ZolQelEditFilterListHeader, Name, #Name, FromWidget, ZolNUVEventArgs)
EVENT(OnSortByTypeEvent);
EVENT(OnSortByNameEvent);
EVENT(OnSortByVisuEvent);
EVENT(OnSortByLowIntEvent);
EVENT(OnSortByPickEvent);
EVENT(OnSortByCutEvent);
EVENT(OnSortByRGBAEvent);
EVENT(OnRunFilters);
#undef EVENT

void Header::TellSort(Column column)
{
  static constexpr struct {
    ZolNUVEvent* (*event)();
    const char *icon, *over, *on;
  } Columns[] = {
#define COLUMN(Name) \
  {&Header::OnSortBy##Name##Event, "SortBy" #Name "Icon", "SortBy" #Name "IconOver", "SortBy" #Name "IconOn"}
      COLUMN(Type), COLUMN(Name), COLUMN(Visu), COLUMN(LowInt),
      COLUMN(Pick), COLUMN(Cut),  COLUMN(RGBA)
#undef COLUMN
  };
  // The column is used as an index, so the table's entries must stand in the order of the Column
  // values.
  const auto& [event, icon, over, on] = Columns[column];
  // If the event can't be raised, the method ends here and the icons aren't announced.
  ZOL_ENSURE_TRUE(Raise(event()));
  AnnounceChange(icon);
  AnnounceChange(over);
  AnnounceChange(on);
}

void Header::RunFilters(ZolBaseUnknown*, ZolNUVEventArgs*) { ZOL_ENSURE_TRUE(Raise(OnRunFilters())); }
