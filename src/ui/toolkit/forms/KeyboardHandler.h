// Lets the player type, as a phone does with its keyboard: in a line in front of all screens, which
// lies over the element that was touched, or at the lower edge where there is none.
#pragma once
#include "engine/canvas/canvas.h"
#include "engine/input/text_entry.h"
#include "foundation/events/event.h"

class InputField;

class KeyboardHandler : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    void OnDisabled() override { TakeAway(); }

    void Show(const std::string& text, const Node* over = nullptr);
    void Hide();  // as a touch elsewhere does
    const std::string& GetInput() const { return inputText_; }
    bool IsShown() const { return bool(screen_); }

    bool Multiline = true;   // Return ends all the same, with Shift it begins a line
    int CharacterLimit = 0;  // 0 is without one

    Event<const std::string&> Input;  // with each letter
    Event<const std::string&> Done;   // Return, or the button beside it; else it is cancelled, once
    Event<const std::string&> Cancelled;

private:
    void MakeScreen();
    void Place() const;
    void End(TextEntry::State how, const std::string& text);
    void TakeAway();

    std::string inputText_;
    Ref<const Node> over_;
    Ref<Node> screen_;
    Ref<InputField> field_;
    Connection typed_, closed_, sent_;
};
