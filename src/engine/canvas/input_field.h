// A text field with one or several lines. In a field with a single line, the text's node needs the
// width "fit", so that it can scroll to keep the caret visible. A touch elsewhere ends typing, and
// still reaches what was touched.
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
    int HandledActions() const override { return int(PointerAction::Click); }
    void OnPointer(const PointerEvent& event) override;

    bool CapturesKeys() const override { return IsTyping(); }

    const std::string& Get() const { return value_; }
    std::string Hint() const;             // in the player's language
    int Limit() const { return limit_; }  // in characters; 0 is unlimited
    void Set(std::string value);
    void SetSuggestion(std::string value);  // selected at first, so that typing replaces it
    bool IsTyping() const { return entry_ != nullptr; }
    void Begin();
    void End(TextEntry::State how = TextEntry::State::LostFocus);

    Event<const std::string&> Changed;  // after each change while typing
    Event<const std::string&> Ended;    // typing has ended, but wasn't cancelled
    // Typing has ended in any way. Passes the text that was typed, even if it was cancelled.
    Event<TextEntry::State, const std::string&> Closed;

private:
    void ApplyTypedText();
    void Leave();
    bool IsTouchedOutside() const;
    void Show();
    std::string TextBeforeCaret() const;
    std::string TextWithCaret() const;
    void ShowCaret();
    void ShowCaretLine();
    void ReportCaretPosition() const;

    std::string value_, hint_, originalValue_;
    int limit_ = 0;
    bool severalLines_ = false, returnEnds_ = false, isSuggestion_ = false;
    Ref<Text> text_, hintText_;
    const Picture *active_ = nullptr, *resting_ = nullptr;
    std::unique_ptr<TextEntry> entry_;
    bool tookTouches_ = false;  // touches could reach it at some time since typing began
};
