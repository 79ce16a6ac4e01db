#pragma once
#include <string>

class ZolTraceInOut;

/** A named channel of traces for the developer. Nothing is formatted while it is off. */
class ZolTraceChannel {
public:
  /** The output is "STDERR" or "STDOUT". */
  ZolTraceChannel(const char* name, const char* title, int on = 0, const char* output = "STDERR");
  ZolTraceChannel(const ZolTraceChannel&) = delete;
  ~ZolTraceChannel();

  static ZolTraceChannel* Find(const char* name);
  const char* GetTitle() const { return _title.c_str(); }
  int IsOn() const { return _on; }
  /** Until the next reset. */
  void Switch(int on) { _on = on; }

  [[gnu::format(printf, 2, 3)]] void Print(const char* format, ...);
  /** What stands in front of a line inside of traced methods. */
  const char* GetIndentation() const { return _indentation.c_str(); }

private:
  friend class ZolTraceInOut;
  static void Reset();
  static const int s_reset;

  std::string _name;
  std::string _title;
  bool _toOutput;
  const int _onAtFirst;
  int _on;
  std::string _indentation;
};

/** Writes the entry into a method and its exit, and indents what is written between. */
class ZolTraceInOut {
public:
  ZolTraceInOut(ZolTraceChannel& channel, const char* method);
  ZolTraceInOut(const ZolTraceInOut&) = delete;
  ~ZolTraceInOut();

private:
  ZolTraceChannel* _channel;  // null when it was off
  std::string _method;
};
