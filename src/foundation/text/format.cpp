#include "format.h"

#include <algorithm>
#include <charconv>

namespace {
// The part after an opening brace: "0}" or "0:D2}".
struct Placeholder {
    std::size_t argument = 0, length = 0;  // length 0: it isn't a place
    std::string_view form;

    explicit Placeholder(std::string_view text) {
        const std::size_t close = text.find('}');
        if (close == text.npos) return;
        const std::string_view inside = text.substr(0, close);
        const auto [end, error] = std::from_chars(inside.begin(), inside.end(), argument);
        const std::string_view rest(end, inside.end());
        if (error != std::errc() || !(rest.empty() || rest[0] == ':')) return;
        form = rest.substr(rest.size() > 0);
        length = close + 1;
    }
};

void AppendUpper(std::string& out, std::string_view text) {
    for (const char c : text) out += c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c;
}

// "D3" and "X3" ask for at least three digits.
void AppendInteger(std::string& out, std::uint64_t size, bool negative, std::string_view form) {
    const bool hexadecimal = form.starts_with('X');
    std::size_t fewest = 0;
    if (hexadecimal || form.starts_with('D')) std::from_chars(form.begin() + 1, form.end(), fewest);
    char room[24];
    const std::size_t digits =
        std::to_chars(room, room + 24, size, hexadecimal ? 16 : 10).ptr - room;
    if (negative) out += '-';
    out.append(std::clamp<std::size_t>(fewest, digits, 99) - digits, '0');
    AppendUpper(out, {room, digits});
}

// "F2" asks for two decimals; otherwise there are as many as the number needs.
void AppendNumber(std::string& out, double number, int digits, std::string_view form) {
    char room[400];  // enough for the largest number without an exponent
    const bool fixed = form.starts_with('F');
    if (fixed) std::from_chars(form.begin() + 1, form.end(), digits);
    const auto kind = fixed ? std::chars_format::fixed : std::chars_format::general;
    const char* const end =
        std::to_chars(room, std::end(room), number, kind, std::clamp(digits, 0, 15)).ptr;
    AppendUpper(out, {room, end});
}
}  // namespace

void FormatArgument::AppendTo(std::string& out, std::string_view form) const {
    switch (kind_) {
        case Boolean: out += integer_ ? "True" : "False"; break;
        case Integer:
            AppendInteger(out, integer_ < 0 ? -std::uint64_t(integer_) : integer_, integer_ < 0,
                          form);
            break;
        case Unsigned: AppendInteger(out, std::uint64_t(integer_), false, form); break;
        case ShortNumber: AppendNumber(out, number_, 7, form); break;
        case Number: AppendNumber(out, number_, 15, form); break;
        case Text: out += text_; break;
    }
}

std::string FormatAll(std::string_view pattern, std::initializer_list<FormatArgument> arguments) {
    std::string out;
    out.reserve(pattern.size() + 16 * arguments.size());
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        const char c = pattern[i];
        const std::string_view rest = pattern.substr(i + 1);
        if ((c == '{' || c == '}') && rest.starts_with(c)) {
            out += c;
            ++i;
        } else if (const Placeholder place(c == '{' ? rest : "");
                   place.length && place.argument < arguments.size()) {
            arguments.begin()[place.argument].AppendTo(out, place.form);
            i += place.length;
        } else
            out += c;
    }
    return out;
}
