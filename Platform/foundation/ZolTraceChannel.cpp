/*
 * Keeps a registry of trace channels by name, which constructors fill and destructors empty, and
 * prints through a channel while it is on. ZolTraceInOut brackets a method with an entry and an
 * exit line; the indentation belongs to the channel, so nested objects on one channel add up. A
 * foundation reset returns the registered channels to the state given at construction.
 */
#include "ZolTraceChannel.h"

#include <cstdarg>
#include <cstdio>
#include <map>

#include "ZolFoundation.h"

// Created on first use and never deleted, so channels that are static objects can register and
// leave at any point of startup and exit.
static std::map<std::string, ZolTraceChannel*>& Channels()
{
  static auto* channels = new std::map<std::string, ZolTraceChannel*>;
  return *channels;
}

const int ZolTraceChannel::s_reset = ZolFoundation::AddReset(ZolFoundation::Last, &ZolTraceChannel::Reset);

void ZolTraceChannel::Reset()
{
  for (const auto& [name, channel] : Channels()) channel->_on = channel->_onAtFirst;
}

ZolTraceChannel::ZolTraceChannel(const char* name, const char* title, int on, const char* output)
    : _name(name), _title(title), _toOutput(output == std::string("STDOUT")), _onAtFirst(on), _on(on)
{
  Channels()[_name] = this;
}

ZolTraceChannel::~ZolTraceChannel()
{
  const auto known = Channels().find(_name);
  // A later channel of the same name takes over the entry; the end of the earlier one must not
  // remove it.
  if (known != Channels().end() && known->second == this) Channels().erase(known);
}

ZolTraceChannel* ZolTraceChannel::Find(const char* name)
{
  const auto found = Channels().find(name ? name : "");
  return found == Channels().end() ? nullptr : found->second;
}

void ZolTraceChannel::Print(const char* format, ...)
{
  if (!_on) return;
  va_list arguments;
  va_start(arguments, format);
  std::vfprintf(_toOutput ? stdout : stderr, format, arguments);
  va_end(arguments);
}

// The state is looked at once, on entry. A channel switched off midway still gets its indentation
// back, and one switched on midway is not shortened by an object that added nothing.
ZolTraceInOut::ZolTraceInOut(ZolTraceChannel& channel, const char* method)
    : _channel(channel.IsOn() ? &channel : nullptr)
{
  if (!_channel) return;
  _method = method;
  if (_method.ends_with('\n')) _method.pop_back();
  _channel->Print("%s> %s\n", _channel->GetIndentation(), _method.c_str());
  _channel->_indentation += "  ";
}

ZolTraceInOut::~ZolTraceInOut()
{
  if (!_channel) return;
  _channel->_indentation.resize(_channel->_indentation.size() - 2);
  _channel->Print("%s< %s\n", _channel->GetIndentation(), _method.c_str());
}
