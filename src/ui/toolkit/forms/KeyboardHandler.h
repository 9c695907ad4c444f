// Opens a text field in front of all screens, as a phone opens its keyboard. It covers the given
// element, or is at the bottom of the screen if none is given.
#pragma once
#include "engine/canvas/canvas.h"
#include "engine/input/text_entry.h"
#include "foundation/events/event.h"

class InputField;

class KeyboardHandler : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    void OnDisabled() override { RemoveScreen(); }

    void Show(const std::string& text, const Node* over = nullptr);
    void Hide();  // ends typing, as a touch elsewhere does
    const std::string& GetInput() const { return inputText_; }
    bool IsShown() const { return bool(screen_); }

    bool Multiline = true;   // Return ends typing, Shift+Return starts a new line
    int CharacterLimit = 0;  // 0: no limit

    Event<const std::string&> Input;  // on every change
    Event<const std::string&> Done;   // by Return or the button next to the field; else Cancelled
    Event<const std::string&> Cancelled;

private:
    void MakeScreen();
    void UpdatePosition() const;
    void End(TextEntry::State how, const std::string& text);
    void RemoveScreen();

    std::string inputText_;
    Ref<const Node> coveredElement_;
    Ref<Node> screen_;
    Ref<InputField> field_;
    Connection typed_, closed_, sent_;
};
