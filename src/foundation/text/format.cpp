#include "format.h"

#include <charconv>

void FormatArgument::AppendTo(std::string& out) const {
    char room[32];
    const auto put = [&](auto value) {
        out.append(room, std::to_chars(room, room + 32, value).ptr);
    };
    switch (kind_) {
        case Truth: out += whole_ ? "True" : "False"; break;
        case Whole: put(whole_); break;
        case Unsigned: put(std::uint64_t(whole_)); break;
        case Number: put(number_); break;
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
            continue;
        }
        std::size_t place = 0;
        const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), place);
        const std::size_t length = end - rest.data();
        if (c != '{' || error != std::errc() || !rest.substr(length).starts_with('}') ||
            place >= arguments.size()) {
            out += c;
            continue;
        }
        arguments.begin()[place].AppendTo(out);
        i += length + 1;
    }
    return out;
}
