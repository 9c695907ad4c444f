// Stands for a phone's keyboard: while one is open, all keys and typed text belong to it, and it
// edits its text. There is only one at a time.
#pragma once
#include "foundation/values/rect.h"
#include "input.h"

struct TextEntrySettings {
    std::string text;
    int limit = 0;  // letters; 0 is without one
    bool severalLines = false;
    bool returnEnds = false;  // also where there are several lines: Shift begins a new one
};

class TextEntry {
public:
    enum class State { Visible, Done, Cancelled, LostFocus };

    // Opens it. Another one that was open loses the focus.
    explicit TextEntry(TextEntrySettings settings);
    ~TextEntry() { Close(State::LostFocus); }
    TextEntry(const TextEntry&) = delete;

    const std::string& Text() const { return settings_.text; }
    std::size_t Caret() const { return caret_; }  // the byte before which typed text goes
    // What an input method still composes there, and the byte before which its own caret stands.
    const std::string& Composed() const { return composed_; }
    std::size_t CaretInComposed() const { return caretInComposed_; }
    State Is() const { return state_; }
    void SelectAll();  // what is typed next replaces it
    bool IsAllSelected() const { return isAllSelected_; }
    void Close(State state = State::Done);  // what is composed becomes a part of the text

    // For the window, whose input methods show their lists below the caret.
    Rect caretPlace;          // pixels
    bool isFollowed = false;  // the input method has begun anew for this entry

private:
    friend Input;
    void Type(std::string_view text);
    void Compose(const std::string& text, int caret);
    void Press(Key key);
    void MoveTo(std::size_t place);
    void Erase(std::size_t from, std::size_t to);
    std::size_t Before() const;
    std::size_t Behind() const;

    TextEntrySettings settings_;
    std::size_t caret_, caretInComposed_ = 0;
    std::string composed_;
    bool isAllSelected_ = false;
    State state_ = State::Visible;
};
