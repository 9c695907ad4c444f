// A message or a question in front of everything, outside of the game's own screens:
//   Alert alert("Connection lost", "Try again?", "No", "Yes");
//   while (!alert.IsAnswered()) co_yield NextStep;
#pragma once
#include "engine/input/input.h"
#include "engine/node/object.h"
#include "foundation/events/event.h"

#include <optional>
#include <string>

class Node;

class Alert {
public:
    // Without a window, nobody could answer. The text is then printed to standard error, and the
    // answer is the first button.
    Alert(const std::string& title, const std::string& message, const std::string& firstButton,
          const std::string& secondButton = {});
    ~Alert();
    Alert(const Alert&) = delete;

    bool IsAnswered();                             // call this every frame
    int Answer() const { return answer_; }         // 0 or 1 once answered; the back key answers 0
    bool IsPressed() const { return isPressed_; }  // answered with a button, not the back key

private:
    void Press(int button);
    void Close(int answer);

    int answer_ = -1;
    bool isPressed_ = false;
    Ref<Node> view_;
    Connection first_, second_;
    std::optional<KeyCapture> keys_;
};
