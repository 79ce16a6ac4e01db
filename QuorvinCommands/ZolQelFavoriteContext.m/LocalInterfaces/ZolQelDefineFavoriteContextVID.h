/*
 * Declares a panel and the notifications by which it speaks. Data goes in through the setters as
 * plain texts and states. What the user presses reaches a handler, which, as OnOk does, sends the
 * father one of the panel's own notifications through Tell. The father then acts on the model,
 * since the panel has no access to it.
 */
#pragma once
#include "ZolCommand.h"
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolUnicodeString.h"

class ZolQelListVid;
class ZolQelRowVid;
class ZolQerFraPanel;
class ZolVidCtlButton;
class ZolVidLayGrid;

// What the panel tells its father.

#define NOTIFICATION(Name)              \
  class Name : public ZolNotification { \
    ZOL_CLASS(Name);                    \
  }
// Without data, each of these classes serves as a message by its type alone. The macro leaves out
// the closing semicolon, which each use supplies.
NOTIFICATION(ZolQelFavoriteContextRemoveProductNotification);
NOTIFICATION(ZolQelFavoriteContextCaptureNotification);
NOTIFICATION(ZolQelFavoriteContextGoToNotification);
NOTIFICATION(ZolQelFavoriteContextRemoveOccurrenceNotification);
NOTIFICATION(ZolQelFavoriteContextOkNotification);
NOTIFICATION(ZolQelFavoriteContextOpenNotification);
NOTIFICATION(ZolQelFavoriteContextCancelNotification);
NOTIFICATION(ZolQelQueryKvoFiltersNotification);
#undef NOTIFICATION
class ZolQelFavoriteContextRemoveFilterNotification : public ZolNotification {
  ZOL_CLASS(ZolQelFavoriteContextRemoveFilterNotification);

public:
  // The value -1 stands for no row yet, since 0 is the first row.
  int index = -1;  // of its row, from 0
};

/** Shows a favorite context: its root product, its occurrence and its 3D filters. It holds no model data: its father fills it
 * and hears what the user wants. */
class ZolQelDefineFavoriteContextVID : public ZolCommand {
  ZOL_CLASS(ZolQelDefineFavoriteContextVID);

public:
  ZolQelDefineFavoriteContextVID(ZolCommand* father, const ZolString& name, unsigned char isEdited);
  // Declared here and defined in the source, because ZolQerFraPanel is only forward declared and
  // ending _window needs the whole type.
  ~ZolQelDefineFavoriteContextVID() override;
  void Build();
  void Show();

  /** No product and no filter. */
  HRESULT Clear();
  HRESULT SetProduct(const ZolUnicodeString& name, const ZolUnicodeString& version);
  // The names must stand in the father's order of filters, since a removal comes back as a row
  // number without a name.
  HRESULT SetFilterList(const ZolListValZolUnicodeString& names);
  HRESULT AddFilter(const ZolUnicodeString& name);
  enum OccurrenceState : int {
    CanCapture = 0,
    NothingToCapture = 1,
    IsCurrent = 2,
    IsElsewhere = 3,
    IsOutOfReach = 4
  };
  // Takes an int, so the compiler lets values outside 0 to 4 through; callers should pass an
  // OccurrenceState.
  HRESULT SetOccurrenceState(int state);

  ZolNotification* GetRemoveProductNotification() const
  {
    return GetOwnNotification<ZolQelFavoriteContextRemoveProductNotification>();
  }
  ZolNotification* GetCaptureNotification() const
  {
    return GetOwnNotification<ZolQelFavoriteContextCaptureNotification>();
  }
  ZolNotification* GetGoToNotification() const
  {
    return GetOwnNotification<ZolQelFavoriteContextGoToNotification>();
  }
  ZolNotification* GetRemoveOccurrenceNotification() const
  {
    return GetOwnNotification<ZolQelFavoriteContextRemoveOccurrenceNotification>();
  }
  ZolNotification* GetRemoveFilterNotification() const
  {
    return GetOwnNotification<ZolQelFavoriteContextRemoveFilterNotification>();
  }
  // Serves both sides: the father subscribes to what it returns, and OnOk sends it.
  ZolNotification* GetOkNotification() const
  {
    return GetOwnNotification<ZolQelFavoriteContextOkNotification>();
  }
  ZolNotification* GetOpenNotification() const
  {
    return GetOwnNotification<ZolQelFavoriteContextOpenNotification>();
  }
  ZolNotification* GetCancelNotification() const
  {
    return GetOwnNotification<ZolQelFavoriteContextCancelNotification>();
  }
  ZolNotification* GetQueryKvoFiltersNotification() const
  {
    return GetOwnNotification<ZolQelQueryKvoFiltersNotification>();
  }
  /** "Remove_Index": the row of the filter that was removed last, from 0, as the value of the pointer. */
  void* SendCommandSpecificObject(const char* key, ZolNotification* notification) override;

private:
  ZolVidLayGrid* BuildFilters(ZolCommand* father);
  ZolVidLayGrid* BuildButtons(ZolCommand* father);
  void Tell(ZolNotification* notification);
  void OnProductRemoved(ZolCommand*, ZolNotification*, void*);
  void OnOccurrenceRemoved(ZolCommand*, ZolNotification*, void*);
  // One press can have two meanings, and _captures tells a capture from the other case.
  void OnOccurrencePressed(ZolCommand*, ZolNotification*, void*);
  // The row number has to outlast the notification, because SendCommandSpecificObject hands it out
  // later as a pointer value, where row 0 reads as null.
  void OnFilterRemoved(ZolCommand*, ZolNotification* notification, void*);
  void OnQuery(ZolCommand*, ZolNotification*, void*) { Tell(GetQueryKvoFiltersNotification()); }
  void OnOk(ZolCommand*, ZolNotification*, void*) { Tell(GetOkNotification()); }
  void OnOpen(ZolCommand*, ZolNotification*, void*) { Tell(GetOpenNotification()); }
  void OnCancel(ZolCommand*, ZolNotification*, void*) { Tell(GetCancelNotification()); }

  ZolOwned<ZolQerFraPanel> _window;
  // In the window, which ends them.
  ZolQelRowVid *_noProductRow = nullptr, *_productRow = nullptr, *_occurrenceRow = nullptr;
  ZolQelRowVid *_noFilterRow = nullptr, *_queryRow = nullptr;
  ZolQelListVid* _filterList = nullptr;
  // Like the rows above, the buttons start as null, so code that fills the panel can use them only
  // once they have been built.
  ZolVidCtlButton *_openButton = nullptr, *_okButton = nullptr;
  const unsigned char _isEdited;
  bool _captures = false;  // when the user presses the occurrence
};
