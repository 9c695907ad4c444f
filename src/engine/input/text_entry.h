// Does the job of a phone's keyboard: while it is open, it receives the keys and typed text, and
// edits its own text. Only one can be open at a time.
#pragma once
#include "foundation/values/rect.h"
#include "input.h"

struct TextEntrySettings {
    std::string text;
    int limit = 0;  // in letters; 0: no limit
    bool isMultiline = false;
    bool submitsOnReturn = false;  // even with several lines; Shift+Return then starts a new one
};

class TextEntry {
public:
    enum class State { Visible, Done, Cancelled, LostFocus };

    // Opens the entry. Any other open entry loses the focus.
    explicit TextEntry(TextEntrySettings settings);
    ~TextEntry() { Close(State::LostFocus); }
    TextEntry(const TextEntry&) = delete;

    const std::string& Text() const { return settings_.text; }
    std::size_t Caret() const { return caret_; }  // the byte offset where typed text is inserted
    // The text that an input method is still composing there, and the byte offset of its caret.
    const std::string& Composed() const { return composed_; }
    std::size_t CaretInComposed() const { return caretInComposed_; }
    State Is() const { return state_; }
    void SelectAll();  // typing then replaces the text
    bool IsAllSelected() const { return isAllSelected_; }
    void Close(State state = State::Done);  // also keeps text that is still being composed

    // For the window, whose input methods show their lists below the caret.
    Rect caretPlace;                  // pixels
    bool isInputMethodReady = false;  // the input method has been restarted for this entry

private:
    friend Input;
    void Type(std::string_view text);
    void Compose(const std::string& text, int caret);
    void Press(Key key);
    void MoveCaret(std::size_t place);
    void Erase(std::size_t from, std::size_t to);
    std::size_t PreviousLetter() const;
    std::size_t NextLetter() const;

    TextEntrySettings settings_;
    std::size_t caret_, caretInComposed_ = 0;
    std::string composed_;
    bool isAllSelected_ = false;
    State state_ = State::Visible;
};
