#include "text_entry.h"

#include "foundation/text/utf8.h"

TextEntry::TextEntry(TextEntrySettings settings)
    : settings_(std::move(settings)), caret_(settings_.text.size()) {
    if (input.entry_) input.entry_->Close(State::LostFocus);
    input.entry_ = this;
}

void TextEntry::Close(State state) {
    if (state_ != State::Visible) return;
    if (!composed_.empty()) Type(std::exchange(composed_, {}));
    caretInComposed_ = 0;
    state_ = state;
    input.entry_ = nullptr;
}

void TextEntry::SelectAll() {
    if (!composed_.empty()) return;
    MoveCaret(settings_.text.size());
    isAllSelected_ = caret_ > 0;
}

void TextEntry::Type(std::string_view text) {
    if (isAllSelected_ && !text.empty()) Erase(0, caret_);
    int room = settings_.limit > 0 ? settings_.limit - CountLetters(settings_.text) : 1 << 30;
    for (const char byte : text) {
        const bool isControl = byte >= 0 && byte < ' ';  // pasted text may contain tabs
        if (isControl && !(byte == '\n' && settings_.isMultiline)) continue;
        if (!IsContinuationByte(byte) && --room < 0) break;
        settings_.text.insert(caret_++, 1, byte);
    }
}

void TextEntry::Compose(const std::string& text, int caret) {
    if (isAllSelected_ && !text.empty()) Erase(0, caret_);
    composed_ = text;
    caretInComposed_ = caret < 0 ? text.size() : FirstLetters(text, caret).size();
}

void TextEntry::Press(Key key) {
    switch (key) {
        case Key::Escape: Close(State::Cancelled); break;
        case Key::Return:
            if (settings_.isMultiline &&
                (!settings_.submitsOnReturn || input.keys_[std::size_t(Key::Shift)].held))
                Type("\n");
            else
                Close(State::Done);
            break;
        case Key::Backspace: Erase(isAllSelected_ ? 0 : PreviousLetter(), caret_); break;
        case Key::Delete: Erase(isAllSelected_ ? 0 : caret_, NextLetter()); break;
        case Key::Left: MoveCaret(PreviousLetter()); break;
        case Key::Right: MoveCaret(NextLetter()); break;
        case Key::Home: MoveCaret(0); break;
        case Key::End: MoveCaret(settings_.text.size()); break;
        default: break;
    }
}

void TextEntry::MoveCaret(std::size_t place) {
    caret_ = place;
    isAllSelected_ = false;
}

void TextEntry::Erase(std::size_t from, std::size_t to) {
    settings_.text.erase(from, to - from);
    MoveCaret(from);
}

std::size_t TextEntry::PreviousLetter() const {
    std::size_t at = caret_;
    while (at > 0 && IsContinuationByte(settings_.text[--at])) continue;
    return at;
}

std::size_t TextEntry::NextLetter() const {
    std::size_t at = caret_;
    if (at == settings_.text.size()) return at;
    do ++at;
    while (at < settings_.text.size() && IsContinuationByte(settings_.text[at]));
    return at;
}
