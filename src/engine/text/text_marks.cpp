#include "text_marks.h"

#include "foundation/text/utf8.h"

#include <charconv>

namespace {
// Only this mark depends on the text's own size. Typesetter::Set searches for "<size=" to find out
// whether texts of different sizes can share their shape, so it must know any other such mark.
bool ReadScale(std::string_view text, float size, float& scale) {
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    const std::string_view rest = text.substr(end - text.data());
    if (error != std::errc() || value <= 0 || (rest != "" && rest != "%")) return false;
    scale = rest == "%" ? value / 100 : value / size;
    return true;
}

// The marks that are open at one place of the text.
class OpenMarks {
public:
    explicit OpenMarks(float size) : size_(size), open_{{.end = 0}} {}

    const TextRun& Current() const { return open_.back(); }

    // Returns false if it isn't a mark.
    bool TryApply(std::string_view mark) {
        if (mark.starts_with('/')) return Close(mark.substr(1));
        const std::string_view name = mark.substr(0, mark.find('='));
        const std::string_view value =
            name.size() < mark.size() ? mark.substr(name.size() + 1) : "";
        TextRun next = Current();
        if (name == "b" && mark == "b")
            next.bold = true;
        else if (name == "color" && FromText(value, next.colour))
            next.coloured = true;
        else if (name != "size" || !ReadScale(value, size_, next.scale))
            return false;
        open_.push_back(next);
        names_.emplace_back(name);
        return true;
    }

private:
    bool Close(std::string_view name) {
        if (names_.empty() || names_.back() != name) return false;
        names_.pop_back();
        open_.pop_back();
        return true;
    }

    float size_;
    std::vector<TextRun> open_;
    std::vector<std::string_view> names_;
};
}  // namespace

MarkedText ReadMarks(std::string_view text, float size) {
    MarkedText marked;
    OpenMarks marks(size);
    const auto endRun = [&](const TextRun& run) {
        const int end = int(marked.letters.size());
        if (end == (marked.runs.empty() ? 0 : marked.runs.back().end)) return;
        marked.runs.push_back(run);
        marked.runs.back().end = end;
    };
    while (!text.empty()) {
        const std::size_t close = text.starts_with('<') ? text.find('>') : text.npos;
        const TextRun before = marks.Current();
        if (close != text.npos && marks.TryApply(text.substr(1, close - 1))) {
            endRun(before);
            text.remove_prefix(close + 1);
        } else
            marked.letters += TakeLetter(text);
    }
    endRun(marks.Current());
    return marked;
}

// Adds an invisible letter after everything that could begin a mark.
std::string EscapeMarks(std::string_view typed) {
    constexpr std::string_view joiner = "\u2060";
    std::string letters;
    for (const char byte : typed) {
        letters += byte;
        if (byte == '<') letters += joiner;
    }
    return letters;
}
