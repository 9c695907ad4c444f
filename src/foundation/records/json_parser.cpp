#include "json_sources.h"

#include <algorithm>
#include <array>

namespace {
constexpr auto textsNeedQuotes = "value expected; texts need quotes";

// Letters of a text that need a closer look.
constexpr auto isSpecial = [] {
    std::array<bool, 256> special{};
    special['"'] = special['\\'] = special['\n'] = true;
    return special;
}();

const char* SkipUsual(const char* at, const char* end) {
    while (at < end && !isSpecial[static_cast<unsigned char>(*at)]) ++at;
    return at;
}

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

const char* SkipDigits(const char* at, const char* end) {
    while (at < end && IsDigit(*at)) ++at;
    return at;
}

bool IsNumberSign(char c) { return c == '.' || c == '-' || c == '+' || c == 'e' || c == 'E'; }

bool IsBareName(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || IsDigit(c) || c == '_';
}

bool IsHexDigit(char c) { return IsDigit(c) || (c >= 'a' && c <= 'f') || (c >= 'A' && c <= 'F'); }

// Fills the array of entries. Plain text pays nothing for what only content may have.
template <bool content> class JsonParser {
public:
    JsonParser(std::string_view text, JsonText::Node* out)
        : begin_(text.data()), at_(begin_), end_(begin_ + text.size()), out_(out) {}

    // Nothing, or what is wrong and where.
    std::string Run() {
        const bool good = Value(0);
        if (good && content) {
            SkipSpace();
            if (at_ != end_) Fail("nothing more expected");
        }
        if (!problem_) return {};
        return PlaceIn({begin_, end_}, at_ - begin_) + ": " + problem_;
    }

private:
    using Node = JsonText::Node;

    bool Fail(const char* what) {
        if (!problem_) problem_ = what;
        return false;
    }

    bool Next(char c) const { return at_ < end_ && *at_ == c; }

    void SkipSpace() {
        for (;;) {
            while (at_ < end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\r' || *at_ == '\t'))
                ++at_;
            if (!content || end_ - at_ < 2 || at_[0] != '/' || at_[1] != '/') return;
            while (at_ < end_ && *at_ != '\n') ++at_;
        }
    }

    void Put(const char* from, Node::Kind kind, bool special = false) {
        out_[count_] = {std::uint32_t(from - begin_), std::uint32_t(at_ - from), count_ + 1, kind,
                        special};
        ++count_;
    }

    bool Value(int depth) {
        SkipSpace();
        if (at_ >= end_) return Fail("value expected");
        switch (*at_) {
            case '"': return Text();
            case 't': return Word("true", Node::True);
            case 'f': return Word("false", Node::False);
            case 'n': return Word("null", Node::Null);
            case '{': return Group<true>(depth);
            case '[': return Group<false>(depth);
            default: return Number();
        }
    }

    bool Word(std::string_view word, Node::Kind kind) {
        if (!std::string_view(at_, end_ - at_).starts_with(word)) return Fail(textsNeedQuotes);
        const char* from = at_;
        at_ += word.size();
        Put(from, kind);
        return true;
    }

    bool Text() {
        const char* from = ++at_;
        bool escaped = false;
        for (;; ++at_) {
            at_ = SkipUsual(at_, end_);
            if (at_ == end_ || (content && *at_ == '\n')) return Fail("closing quote expected");
            if (*at_ == '"') break;
            escaped |= *at_ == '\\';
            if (*at_ == '\\' && !EscapedLetter()) return false;
        }
        Put(from, Node::Text, escaped);
        ++at_;
        return true;
    }

    // From the backslash to the last letter that belongs to it.
    [[gnu::cold]] bool EscapedLetter() {
        ++at_;
        if (at_ < end_ && std::string_view("\"\\/bfnrt").contains(*at_)) return true;
        if (!Next('u')) return Fail("\\\" \\\\ \\/ \\b \\f \\n \\r \\t or \\u expected");
        for (int digit = 0; digit < 4; ++digit) {
            ++at_;
            if (at_ >= end_ || !IsHexDigit(*at_)) return Fail("four hexadecimal digits expected");
        }
        return true;
    }

    bool Number() {
        const char* from = at_;
        if (*at_ == '-') ++at_;
        const char* digits = at_;
        at_ = SkipDigits(at_, end_);
        bool plain = at_ > digits && at_ - digits <= 18;  // surely fits 64 bits
        while (at_ < end_ && (IsDigit(*at_) || IsNumberSign(*at_))) {
            plain = false;
            ++at_;
        }
        if (at_ == from) return Fail(IsBareName(*at_) ? textsNeedQuotes : "value expected");
        if (double number; !plain && !JsonNumbers::Read({from, at_}, number)) {
            at_ = from;
            return Fail("number expected");
        }
        Put(from, Node::Number, !plain);
        return true;
    }

    // A table or a list, with all that it holds.
    template <bool table> bool Group(int depth) {
        constexpr char close = table ? '}' : ']';
        if (depth == JsonText::deepest) return Fail("nested too deeply");
        const std::uint32_t self = count_;
        Put(at_, table ? Node::Table : Node::List);
        ++at_;
        SkipSpace();
        std::uint32_t held = 0;
        NameFilter names;
        for (bool open = !Next(close); open; ++held) {
            if (table && !Name(names)) return false;
            if (!Value(depth + 1)) return false;
            SkipSpace();
            const bool comma = Next(',');
            if (comma) ++at_;
            if (comma && content) SkipSpace();
            open = comma && !(content && Next(close));
            if (!open && !Next(close))
                return Fail(table ? "comma or } expected" : "comma or ] expected");
        }
        ++at_;
        out_[self].length = held;
        out_[self].next = count_;
        if (table && names.mayRepeat) out_[self].special = RepeatsName(self);
        return !problem_;
    }

    // One bit for each name, by its length and two letters: only when a bit is set twice can a name
    // be there twice.
    struct NameFilter {
        std::uint64_t seen = 0;
        bool mayRepeat = false;

        void Add(const char* text, std::uint32_t length) {
            const auto place = length * 7 + (length ? text[0] + text[length - 1] * 3 : 0);
            const auto bit = std::uint64_t(1) << (place & 63);
            mayRepeat |= (seen & bit) != 0;
            seen |= bit;
        }
    };

    bool Name(NameFilter& names) {
        SkipSpace();
        if (Next('"')) {
            if (!Text()) return false;
        } else {
            const char* from = at_;
            while (content && at_ < end_ && IsBareName(*at_)) ++at_;
            if (at_ == from) return Fail("name expected");
            Put(from, Node::Text);
        }
        names.Add(begin_ + out_[count_ - 1].start, out_[count_ - 1].length);
        SkipSpace();
        if (!Next(':')) return Fail("colon expected");
        ++at_;
        return true;
    }

    // In content that is an error, at the second of the two.
    [[gnu::cold]] bool RepeatsName(std::uint32_t table) {
        std::vector<std::string_view> names;
        names.reserve(out_[table].length);
        for (auto i = table + 1; i < count_; i = out_[i + 1].next)
            names.emplace_back(begin_ + out_[i].start, out_[i].length);
        std::ranges::sort(names, [](std::string_view a, std::string_view b) {
            return a != b ? a < b : a.data() < b.data();
        });
        const auto first = std::ranges::adjacent_find(names);
        if (first == names.end()) return false;
        if (content) {
            at_ = first[1].data();
            Fail("this name stands here twice");
        }
        return true;
    }

    const char *const begin_, *at_, *const end_;
    Node* const out_;
    std::uint32_t count_ = 0;
    const char* problem_ = nullptr;
};
}  // namespace

std::expected<JsonText, std::string> JsonText::Parse(std::string_view text, Form form) {
    if (text.size() > UINT32_MAX) return std::unexpected("line 1, column 1: shorter text expected");
    JsonText parsed;
    parsed.text = text;
    parsed.form = form;
    // A value takes two letters, its comma included; only the groups still open take one.
    parsed.nodes = std::make_unique_for_overwrite<Node[]>(text.size() / 2 + deepest + 2);
    std::string problem = form != Plain ? JsonParser<true>(text, parsed.nodes.get()).Run()
                                        : JsonParser<false>(text, parsed.nodes.get()).Run();
    if (!problem.empty()) return std::unexpected(std::move(problem));
    return parsed;
}
