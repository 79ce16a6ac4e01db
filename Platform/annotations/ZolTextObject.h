#pragma once
#include "ZolAnnotationObject.h"
#include "ZolCallbackManager.h"
#include "ZolIDrwTextModelObservable.h"
#include "ZolListeners.h"
#include "ZolOmx.h"
#include "ZolTextContent.h"
#include "ZolTextPiece.h"

ZOL_FORWARD(ZolIAnnLinkDescriptor, ZolIDrwSubText);

/** A text. It keeps what it shows, and for its editors the current sub-string and the listeners. */
class ZolTextObject : public ZolAnnotationObject {
  ZOL_CLASS(ZolTextObject);

public:
  explicit ZolTextObject(const ZolUnicodeString& text = ZolUnicodeString(),
                         const ZolString& typeName = "DrwText");
  ~ZolTextObject() override;

  // ---- ZolIDrwText
  HRESULT GetString(ZolUnicodeString& text, int option1 = 0, int option2 = 0);
  HRESULT SetString(const ZolUnicodeString& text, int option1 = 0, int option2 = 0);
  HRESULT SetWrapping(int mode, double width);
  HRESULT Isolate();
  HRESULT Isolate(int mode) override { return mode == 2 ? Isolate() : S_OK; }
  HRESULT IsWrapped(int& mode) override;
  HRESULT SetWrappingWidth(int mode, double width) override;
  HRESULT GetWrappingWidth(double& width) override;
  HRESULT GetSupportedAnchorTypes(int& count, const int*& codes) override;
  HRESULT DoUpdate() override;
  const ZolUnicodeString& GetText() const { return _content.GetText(); }
  /** What looks as one. */
  std::vector<ZolTextRun> GetRuns() const { return _content.GetRuns(); }

  /** As they are shown: wrapped, the first one behind the symbol. */
  std::vector<ZolTextContent::Line> GetShownLines() const;
  ZolMathVector2D GetContentSize() override;
  bool CanHaveFrame() const override { return true; }
  /** Lines do not run into the characters. */
  double GetLeaderGap() const override { return GetLook().FrameType ? 0 : 1; }
  void VisitCharacterLooks(const std::function<void(const ZolCharacterLook&)>& visit) override;
  void ChangeCharacterLooks(const std::function<void(ZolCharacterLook&)>& change) override;

  // ---- ZolIDrwSubString
  HRESULT SetCurrentSubstring(int& start, int& end, int kind);
  HRESULT GetCurrentSubstring(int& start, int& end, int kind);
  HRESULT PrepareReplacement(const ZolUnicodeString& empty);
  HRESULT Replace(const ZolUnicodeString& text);
  HRESULT Reset();
  HRESULT InsertLink(ZolIAnnLinkDescriptor* link);
  HRESULT LinkToParameter(ZolIVrnParm* parameter);
  HRESULT InsertLinkTemplate(ZolIType* type, const ZolUnicodeString& attribute, int displayMode);
  HRESULT SetAttribute(int attribute, int value);
  HRESULT GetAttribute(int attribute, int& value);

  // ---- ZolIDrwPrivateText
  HRESULT GetTextKind(int& kind);
  HRESULT GetContent(ZolUnicodeString& content) { return content = _content.Write(), S_OK; }
  HRESULT SetContent(const ZolUnicodeString& content);

  // ---- ZolIDrwSimpleText
  int GetNumberOfLines();
  HRESULT GetLine(int n, ZolIDrwSubText_var& line);
  HRESULT InsertLine(ZolIDrwSubText* line, int p, int q);
  HRESULT RemoveLine(int n);
  std::vector<ZolUnicodeString> GetLines() const;
  void SetLines(const std::vector<ZolUnicodeString>& lines);

  // ---- ZolIDrwParmLinks, ZolIDrwTextTemplate
  unsigned char HasParmLinks() { return GetNumberOfLinks() > 0; }
  int GetNumberOfLinks();
  HRESULT GetLinks(ZolOmxBaseIterVar& links);
  unsigned char HasLinkTemplates() { return FindChild<ZolAnnLinkTemplate>() != nullptr; }
  HRESULT GetLinkTemplates(ZolOmxBaseVector<ZolAnnLinkTemplate*>& templates);
  HRESULT GetTypeName(ZolUnicodeString& name);
  using ZolFeatureObject::GetTypeName;
  HRESULT IsInstantiated(unsigned char& instantiated);
  HRESULT UpdateLinkTemplates(const ZolOmxBaseVector<ZolAnnLinkTemplate*>& templates);

  // ---- who follows it
  HRESULT AddListener(ZolBaseUnknown* listener) { return GetEdition().listeners.Add(listener); }
  HRESULT RemoveListener(ZolBaseUnknown* listener) { return GetEdition().listeners.Remove(listener); }
  typedef HRESULT (ZolIDrwTextModelListener::*ModelEvent)();
  void Tell(ModelEvent event);
  ZolCallbackManager* GetCallbackManager() override;
  void OnRestored() override;

  /** It shows the name of its view, and may stay empty. */
  bool IsViewName() const { return _isViewName; }
  void SetViewName(bool on) { Assign(_isViewName, on); }

  // ---- texts that their user may not change, as some in dittos
  bool IsModifiable() const { return _isModifiable; }
  void SetModifiable(bool on) { Assign(_isModifiable, on); }
  HRESULT MakeModifiable() { return SetModifiable(true), S_OK; }
  virtual unsigned char HasFramedContent() { return 0; }

  // ---- what the user does outside the editor
  /** Puts the symbol in place of the current sub-string; the caret stays before it. */
  HRESULT InsertSymbol(const ZolUnicodeString& tag);
  HRESULT Select(int start, int end);

  /** Its links still say what it shows. */
  bool IsUpToDate() const { return !_content.HasPieces() || ReadPieces() == _content; }
  /** In a ditto the text of the detail is seen again in its place: one that is like that in all stays. */
  void Delete() override;
  /** A piece was deleted by itself. */
  void OnPieceDeleted() { ShowPieces(); }

protected:
  ZolTextObject(const ZolTextObject& other);
  ZolFeatureObject* CreateCopy() const override { return new ZolTextObject(*this); }
  int GetFollowedPart(const void* field) const override;
  void TakeParts(const ZolFeatureObject& original, int parts) override;
  void OnPlaced() override;
  void ChangeLook(const std::function<void(ZolTextLook&)>& change) override;

private:
  /** What only a text under edition has. */
  struct Edition {
    int start = -1, end = -1;  // the current sub-string in caret positions; -1: none
    bool keepsLook = false;    // the next replacement takes the look of what it replaces
    ZolListeners<ZolIDrwTextModelListener> listeners;
    ZolCallbackManager callbacks;
  };
  Edition& GetEdition();
  /** The current sub-string, without one the whole text. */
  std::pair<int, int> GetRange() const;
  bool IsRangeSelected() const { return _edition && _edition->start < _edition->end; }
  void SetCaret(int place) { GetEdition().start = GetEdition().end = place; }
  /** What another content leaves of the current sub-string. */
  void CutSubstring();

  /** Of what stands for another text: nothing was changed here. */
  bool IsLikeOriginal() const;
  /** `isNew`: whatever was written before. */
  void Write(const ZolTextContent& content, bool isNew = false);
  struct LeaderStart {
    int location;
    ZolMathPoint2D place;
  };
  /** After a change of the characters. A start that has slid away stays where it was, unless the text comes to lie on it. A
   * text without characters has no sides, so a leader may start on the wrong one when the first characters come. */
  void PlaceLeaders(const std::vector<LeaderStart>& before, bool wasEmpty);
  /** Puts a new piece in place of the current sub-string, and tells the listeners. */
  void Insert(ZolTextPiece* piece);
  template <class Piece>
  Piece* FindPiece(int number) const;
  /** What a piece shows now; nothing for a number without piece. */
  std::optional<ZolUnicodeString> GetShown(int number, const ZolUnicodeString& present) const;
  /** The content with what the links show now, and with caret positions moved along. */
  ZolTextContent ReadPieces(const std::vector<int*>& places = {}) const;
  /** Copies of the links of another text in place of its own. */
  void TakePieces(const ZolTextObject& other);
  /** Takes that over; true when the text has changed. */
  bool ShowPieces();

  ZolTextContent _content;
  bool _isModifiable = true;
  bool _isViewName = false;
  std::unique_ptr<Edition> _edition;
};
