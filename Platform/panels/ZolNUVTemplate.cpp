/*
 * Turns a style description into live widgets and ties their properties to those of a source
 * object. The constructor walks the description: Make creates each widget and puts it into its
 * container, then Describe checks the bindings against the published meta classes, attaches event
 * routes at once and keeps the other valid bindings for later. Bind then sets the constants, hands
 * objects to the source and starts observers through Follow; Unbind removes those observers. A
 * counter shared by all templates stops a value on its way to a widget from being written back.
 */
#include "ZolNUVTemplate.h"

#include <algorithm>

#include "ZolMsgCatalog.h"
#include "ZolNUV.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolVidCtl.h"

namespace {

// Not 0 while a value travels from a source to a widget: what the widget announces meanwhile is no change by the user.
int s_reading = 0;

// A count and not a flag, because showing one value can cause another to be shown; only when the
// outermost one ends do widget changes count as the user's again.
struct Reading {
  Reading() { ++s_reading; }
  ~Reading() { --s_reading; }
};

// Styles whose widgets are being made, the innermost last: controls stand in each other's styles.
std::vector<const ZolNUVStyle*> s_making;

// Lists the style for as long as its constructor runs, however that is left.
struct Making {
  explicit Making(const ZolNUVStyle* style) { s_making.push_back(style); }
  ~Making() { s_making.pop_back(); }
};

// The result carries no reference of its own, so the caller's variable must keep the object alive
// while it is used.
ZolNUVIntrospectableAdapter* AdapterOf(const ZolBaseUnknown_var& object)
{
  const ZolINUVIntrospectable_var published = object;
  return dynamic_cast<ZolNUVIntrospectableAdapter*>(static_cast<ZolINUVIntrospectable*>(published));
}

/** Runs a handler of the source by name. */
class Route : public ZolNUVEventHandler {
public:
  Route(const ZolBaseUnknown_WR& source, const ZolString& handler) : _source(source), _handler(handler) {}

  void Call(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override
  {
    // The source is looked up at each event; once it is gone, the event has no effect here.
    if (const ZolINUVIntrospectable_var source = _source.Get()) source->CallHandler(_handler, sender, args);
  }

private:
  ZolBaseUnknown_WR _source;
  ZolString _handler;
};

/** A constant of a sheet as a value of the property's type; null when the type has no such text. */
ZolBaseUnknown_var ToValue(const ZolString& typeName, const ZolUnicodeString& text)
{
  int whole = 0;
  double real = 0;
  if (typeName == "ZolUnicodeString") return ZolNUVBox<ZolUnicodeString>::Box(text);
  if (typeName == "ZolString") return ZolNUVBox<ZolString>::Box(text.ToUtf8().c_str());
  // A bool is written as a number and boxed as an int, so "1" fits such a property and a word does
  // not.
  if ((typeName == "int" || typeName == "bool") && text.ToNumber(whole)) return ZolNUVBox<int>::Box(whole);
  if (typeName == "double" && text.ToNumber(real)) return ZolNUVBox<double>::Box(real);
  return nullptr;
}

/** The message of the first catalog of the source's chain that holds the key. */
ZolUnicodeString FindMessage(const ZolBaseUnknown_var& source, const ZolString& key)
{
  const ZolCommand* const command = ZolSysDynamicCast<ZolCommand>(source);
  // Level 0 is asked first. An empty message moves the search to the next level, and an empty
  // catalog name ends it. A source that is no command has no catalogs and gets an empty text.
  for (int level = 0; command; ++level) {
    const ZolString catalog = command->GetResourceFilename(level);
    if (catalog.IsEmpty()) break;
    const ZolUnicodeString message = ZolMsgCatalog::BuildMessage(catalog, key);
    if (!message.IsEmpty()) return message;
  }
  return "";
}

}  // namespace

// One checked binding with both its ends. Observers share its ownership, so it outlives an Unbind
// that happens while it is running. An observer number of 0 means that none was added.
struct ZolNUVTemplate::Binding : ZolNUVStyleBinding {
  ZolBaseUnknown_WR widget;
  ZolBaseUnknown_WR owner;
  ZolString ownerName;
  int ownerObserver = 0;
  int widgetObserver = 0;

  /** The widget's property takes the value of the owner's. */
  void Show() const
  {
    const ZolINUVIntrospectable_var from = owner.Get(), to = widget.Get();
    if (!from || !to) return;
    // While this lives, the announcement the widget makes about its new value is not taken for a
    // change by the user.
    const Reading reading;
    to->SetProperty(target, from->GetProperty(ownerName));
  }
  /** The owner's property takes the value of the widget's. */
  void Write() const
  {
    const ZolINUVIntrospectable_var from = widget.Get(), to = owner.Get();
    // If the owner announces the change, Show runs and the widget takes what the owner made of the
    // value. It ends there, since Show blocks a second Write.
    if (from && to) to->SetProperty(ownerName, from->GetProperty(target));
  }
};

ZolNUVTemplate::ZolNUVTemplate(const ZolNUVStyle& style, ZolBaseUnknown* source, ZolVidWidget* container)
    : _sheet(style.sheet), _source(source)
{
  // Without this, a control whose style holds another control that leads back to the first would
  // be made without end. Styles are compared by address. front() exists, because a style without
  // widgets makes nothing that could lead back here.
  if (std::find(s_making.begin(), s_making.end(), &style) != s_making.end()) {
    Complain(style.widgets.front().line, "the style " + style.name + " contains itself");
    return;
  }
  const Making making(&style);
  for (const ZolNUVStyleWidget& widget : style.widgets) Make(widget, container);
}

ZolNUVTemplate::~ZolNUVTemplate() { Unbind(); }

void ZolNUVTemplate::Complain(int line, const ZolString& what) const
{
  ZolNUVStyleSheet::Complain(_sheet, line, what);
}

void ZolNUVTemplate::Make(const ZolNUVStyleWidget& description, ZolVidWidget* container)
{
  const ZolNUVMetaClass* const meta = ZolNUV::FindMetaClass(description.className);
  ZolBaseUnknown* const made = meta ? meta->CreateInstance() : nullptr;
  // The maker's reference is given up by the container, when it asks for the widget's delayed destruction.
  ZolVidWidget* const widget = ZolSysDynamicCast<ZolVidWidget>(made);
  if (!widget) {
    // An object of another class never reaches a container, so its reference is given up here.
    if (made) made->Release();
    return Complain(description.line, description.className + " is no widget that can be made");
  }
  widget->SetName(description.name);
  widget->SetFather(container);
  if (FAILED(container->AddContent(widget))) {
    // A container that refused the widget will not give up the maker's reference later.
    widget->Release();
    return Complain(description.line, ZolString(container->IsA()) + " contains no widgets");
  }
  // With a repeated name the second widget still stays in the panel, but Find keeps returning the
  // first.
  if (!description.name.IsEmpty()) {
    if (Find(description.name))
      Complain(description.line, "a second object is named " + description.name);
    else
      _named.emplace_back(description.name, widget);
  }
  // The control builds its own style while the outer one is still listed in s_making; that is how
  // a style containing itself is noticed.
  if (ZolVidCtl* const control = ZolSysDynamicCast<ZolVidCtl>(widget)) control->SetDefaultStyle();
  Describe(description, widget);
  for (const ZolNUVStyleWidget& content : description.content) Make(content, widget);
}

void ZolNUVTemplate::Describe(const ZolNUVStyleWidget& description, ZolVidWidget* widget)
{
  const ZolNUVMetaClass* const published = ZolNUV::FindMetaClassOf(widget);
  const ZolBaseUnknown_var source = _source.Get();
  // Null when the source publishes nothing; then routes and property bindings are refused, and
  // only constants remain possible.
  const ZolNUVMetaClass* const offered = ZolNUV::FindMetaClassOf(source);
  for (const ZolNUVStyleBinding& binding : description.bindings) {
    const ZolString sourceName = binding.source.ToUtf8().c_str();
    // Routes are attached to the widget right away and never enter _bindings, so Bind and Unbind
    // do not touch them.
    if (binding.kind == ZolNUVStyleBinding::Route) {
      ZolNUVEvent* const event = published->FindEvent(binding.target);
      if (!event)
        Complain(description.line, description.className + " has no event " + binding.target);
      else if (!offered || !offered->FindHandler(sourceName))
        Complain(description.line, "no handler " + sourceName);
      else
        widget->AddHandler(event, ZolTake<ZolNUVEventHandler>(new Route(_source, sourceName)));
      continue;
    }
    const ZolNUVMetaClass::Property* const property = published->FindProperty(binding.target);
    // Constants need no property of the source. A text is converted once here as a trial, so that
    // a misfit is reported with its line; a message is not known before Bind.
    const bool isConstant =
        binding.kind == ZolNUVStyleBinding::Text || binding.kind == ZolNUVStyleBinding::Message;
    if (!property)
      Complain(description.line, description.className + " has no property " + binding.target);
    else if (!isConstant && (!offered || !offered->FindProperty(sourceName)))
      Complain(description.line, "no property " + sourceName);
    else if (binding.kind == ZolNUVStyleBinding::Text && !ToValue(property->typeName, binding.source))
      Complain(description.line, binding.target + " cannot be " + sourceName);
    else
      _bindings.push_back(std::make_shared<Binding>(Binding{{binding}, widget, _source, sourceName}));
  }
}

ZolVidWidget* ZolNUVTemplate::Find(const ZolString& name) const
{
  // Also null when the widget was made but no longer exists.
  for (const auto& [known, widget] : _named)
    if (known == name) return ZolSysDynamicCast<ZolVidWidget>(widget.Get());
  return nullptr;
}

// To be called once: each run adds new observers, while a binding remembers only its latest
// numbers. After Unbind it does nothing.
void ZolNUVTemplate::Bind()
{
  // A copy, because setting a value can lead to Unbind, which empties the member while this loop
  // is running.
  const auto bindings = _bindings;
  for (const auto& binding : bindings) {
    if (_bindings.empty()) return;  // what was read has applied another style, here and in Follow
    const ZolBaseUnknown_var owner = _source.Get(), widget = binding->widget.Get();
    if (!owner || !widget) continue;
    switch (binding->kind) {
      case ZolNUVStyleBinding::Text:
      case ZolNUVStyleBinding::Message: {
        const bool isMessage = binding->kind == ZolNUVStyleBinding::Message;
        const auto* const property = ZolNUV::FindMetaClassOf(widget)->FindProperty(binding->target);
        // Messages are looked up at this moment, beginning with the catalogs of the owner.
        const ZolUnicodeString text = isMessage ? FindMessage(owner, binding->ownerName) : binding->source;
        AdapterOf(widget)->SetProperty(binding->target, ToValue(property->typeName, text));
        break;
      }
      // Written once and not followed afterwards.
      case ZolNUVStyleBinding::Hand: binding->Write(); break;
      // Read and Both come here.
      default: Follow(binding);
    }
  }
}

void ZolNUVTemplate::Follow(const std::shared_ptr<Binding>& binding)
{
  // Observers hear about every property, so the reaction is wrapped in a comparison with the one
  // name that matters.
  const auto whenAnnounced = [](const ZolString& property, auto react) {
    return [property, react](ZolBaseUnknown*, const ZolString& announced) {
      if (announced == property) react();
    };
  };
  const ZolBaseUnknown_var owner = _source.Get(), widget = binding->widget.Get();
  // Shown before any observer is added. If that has ended the bindings, the return below keeps
  // observers from being added that no Unbind would find.
  binding->Show();
  if (_bindings.empty()) return;
  binding->ownerObserver =
      AdapterOf(owner)->AddObserver(whenAnnounced(binding->ownerName, [binding] { binding->Show(); }));
  if (binding->kind != ZolNUVStyleBinding::Both) return;
  binding->widgetObserver = AdapterOf(widget)->AddObserver(whenAnnounced(binding->target, [binding] {
    // When the owner's Name changes, Show raises s_reading to 1, the widget announces Text and
    // nothing is written. When the user types, it is 0 and the value goes to the owner.
    if (!s_reading) binding->Write();
  }));
}

void ZolNUVTemplate::Unbind()
{
  // The list is emptied before the observers go, so a Bind or Follow still running sees that it
  // must stop, and a second Unbind finds nothing to do.
  for (const auto& binding : std::exchange(_bindings, {})) {
    const ZolBaseUnknown_var owner = binding->owner.Get(), widget = binding->widget.Get();
    if (owner && binding->ownerObserver) AdapterOf(owner)->RemoveObserver(binding->ownerObserver);
    if (widget && binding->widgetObserver) AdapterOf(widget)->RemoveObserver(binding->widgetObserver);
  }
}
