// A line or a box in which the player types. The text of a line has "fit" as its width: it moves
// inside the field, so that the caret can be seen. A touch elsewhere ends the typing, and does what
// it does there.
#pragma once
#include "engine/input/text_entry.h"
#include "navigation.h"
#include "pointer.h"

#include <memory>

class Text;
struct Picture;

class InputField : public Component, public IPointerHandler, public INavigationHandler {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { Show(); }
    void OnUpdate() override;
    void OnDisabled() override { End(); }
    int Wants() const override { return int(PointerAction::Click); }
    void OnPointer(const PointerEvent& event) override;

    bool KeepsKeys() const override { return Typing(); }

    const std::string& Get() const { return value_; }
    std::string Hint() const;             // in the player's language
    int Limit() const { return limit_; }  // letters; 0 is without one
    void Set(std::string value);
    void Propose(std::string value);  // what the player types first replaces it
    bool Typing() const { return entry_ != nullptr; }
    void Begin();
    void End(TextEntry::State how = TextEntry::State::LostFocus);

    Event<const std::string&> Changed;  // with each letter
    Event<const std::string&> Ended;    // the player has finished; not after a cancel
    // The same, however it came, with what was typed.
    Event<TextEntry::State, const std::string&> Closed;

private:
    void TakeTyped();
    void Leave();
    bool IsTouchedElsewhere() const;
    void Show();
    std::string BeforeCaret() const;
    std::string WithCaret() const;
    void ShowCaret();
    void ShowCaretLine();
    void TellCaretPlace() const;

    std::string value_, hint_, kept_;
    int limit_ = 0;
    bool severalLines_ = false, returnEnds_ = false, isProposed_ = false;
    Ref<Text> text_, hintText_;
    const Picture *active_ = nullptr, *resting_ = nullptr;
    std::unique_ptr<TextEntry> entry_;
    bool tookTouches_ = false;  // since the player types
};
