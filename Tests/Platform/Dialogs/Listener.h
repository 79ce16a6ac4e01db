#pragma once
#include <string>
#include <vector>

#include "ZolDialog.h"

/** A command that writes down what it hears, under a word given for each subscription. */
class Listener : public ZolCommand {
public:
  Listener() : ZolCommand(nullptr, "Listener") {}

  void Follow(ZolCommand* sender, ZolNotification* notification, const char* word,
              std::function<void()> then = nullptr)
  {
    _reactions.push_back(std::make_unique<Reaction>(word, std::move(then)));
    AddAnalyseNotificationCB(sender, notification, &Listener::Hear, _reactions.back().get());
  }
  void Note(const std::string& word) { _heard.push_back(word); }
  /** What was heard since the last call. */
  std::vector<std::string> Heard() { return std::exchange(_heard, {}); }

private:
  struct Reaction {
    std::string word;
    std::function<void()> then;
  };

  void Hear(ZolCommand*, ZolNotification*, void* data)
  {
    const Reaction* const reaction = static_cast<Reaction*>(data);
    Note(reaction->word);
    if (reaction->then) reaction->then();
  }

  std::vector<std::unique_ptr<Reaction>> _reactions;
  std::vector<std::string> _heard;
};
