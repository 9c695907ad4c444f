// A notice or a question in front of everything, outside of the game's own screens:
//   Alert alert("Connection lost", "Try again?", "No", "Yes");
//   while (!alert.Answered()) co_yield NextStep;
#pragma once
#include "engine/input/input.h"
#include "engine/node/object.h"
#include "foundation/events/event.h"

#include <optional>
#include <string>

class Node;

class Alert {
public:
    // Without a window nobody could answer: the text goes to standard error, and the first button
    // is the answer.
    Alert(const std::string& title, const std::string& message, const std::string& firstButton,
          const std::string& secondButton = {});
    ~Alert();
    Alert(const Alert&) = delete;

    bool Answered();                               // ask in each frame
    int Answer() const { return answer_; }         // 0 or 1; the back key is the first button
    bool IsPressed() const { return isPressed_; }  // one of the buttons

private:
    void Press(int button);
    void Close(int answer);

    int answer_ = -1;
    bool isPressed_ = false;
    Ref<Node> view_;
    Connection first_, second_;
    std::optional<KeysInFront> keys_;
};
