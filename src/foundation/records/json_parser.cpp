#include "json_sources.h"

#include <algorithm>
#include <array>

namespace {
constexpr auto textsNeedQuotes = "value expected; texts need quotes";

// Characters of a text that need special treatment.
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

// Fills the array of nodes. Plain JSON is parsed without the checks that only content needs.
template <bool content> class JsonParser {
public:
    JsonParser(std::string_view text, JsonText::Node* out)
        : begin_(text.data()), end_(begin_ + text.size()), out_(out) {}

    // Returns what is wrong and where, or an empty string.
    std::string Run() {
        const char* at = Value({begin_, out_}, 0).at;
        if (at && content && (at = SkipSpace(at)) != end_) Fail(at, "nothing more expected");
        if (!problem_) return {};
        return DescribePosition({begin_, end_}, wrongAt_ - begin_) + ": " + problem_;
    }

private:
    using Node = JsonText::Node;

    // The position in the text and the next free node. Passed by value so that it stays in
    // registers. If "at" is null, there was an error.
    struct Cursor {
        const char* at;
        Node* node;
    };

    Cursor Fail(const char* at, const char* what) {
        if (!problem_) {
            problem_ = what;
            wrongAt_ = at;
        }
        return {};
    }

    bool Is(const char* at, char c) const { return at < end_ && *at == c; }

    const char* SkipSpace(const char* at) const {
        for (;;) {
            while (at < end_ && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) ++at;
            if (!content || end_ - at < 2 || at[0] != '/' || at[1] != '/') return at;
            while (at < end_ && *at != '\n') ++at;
        }
    }

    // Fills a node with the text between two positions.
    Node* Put(Node* node, const char* from, const char* to, Node::Kind kind, bool special = false) {
        node->start = std::uint32_t(from - begin_);
        node->length = std::uint32_t(to - from);
        node->next = std::uint32_t(node - out_) + 1;
        node->kind = kind;
        node->special = special;
        return node + 1;
    }

    [[gnu::always_inline]] Cursor Value(Cursor c, int depth) {
        c.at = SkipSpace(c.at);
        if (c.at >= end_) return Fail(c.at, "value expected");
        switch (*c.at) {
            case '"': return Text(c);
            case 't': return ReadWord(c, "true", Node::True);
            case 'f': return ReadWord(c, "false", Node::False);
            case 'n': return ReadWord(c, "null", Node::Null);
            case '{': return Group<true>(c, depth);
            case '[': return Group<false>(c, depth);
            default: return ReadNumber(c);
        }
    }

    Cursor ReadWord(Cursor c, std::string_view word, Node::Kind kind) {
        if (!std::string_view(c.at, end_ - c.at).starts_with(word))
            return Fail(c.at, textsNeedQuotes);
        const char* const end = c.at + word.size();
        return {end, Put(c.node, c.at, end, kind)};
    }

    Cursor Text(Cursor c) {
        const char* const from = c.at + 1;
        const char* const end = SkipUsual(from, end_);
        if (end == end_ || *end != '"') return SpecialText(c, end);
        return {end + 1, Put(c.node, from, end, Node::Text)};
    }

    // Continues at the first special character.
    [[gnu::cold]] Cursor SpecialText(Cursor c, const char* at) {
        bool escaped = false;
        for (;; ++at) {
            at = SkipUsual(at, end_);
            if (at == end_ || (content && *at == '\n')) return Fail(at, "closing quote expected");
            if (*at == '"') break;
            if (*at != '\\') continue;
            escaped = hasEscapes_ = true;
            at = SkipEscape(at);
            if (!at) return {};
        }
        return {at + 1, Put(c.node, c.at + 1, at, Node::Text, escaped)};
    }

    // Goes from the backslash to the last character of the escape.
    [[gnu::cold]] const char* SkipEscape(const char* at) {
        ++at;
        if (at < end_ && std::string_view("\"\\/bfnrt").contains(*at)) return at;
        if (!Is(at, 'u')) return Fail(at, "\\\" \\\\ \\/ \\b \\f \\n \\r \\t or \\u expected").at;
        for (int digit = 0; digit < 4; ++digit) {
            ++at;
            if (at >= end_ || !IsHexDigit(*at))
                return Fail(at, "four hexadecimal digits expected").at;
        }
        return at;
    }

    Cursor ReadNumber(Cursor c) {
        const char* const digits = c.at + (*c.at == '-');
        const char* end = SkipDigits(digits, end_);
        bool plain = end > digits && end - digits <= 18;  // fits into 64 bits
        while (end < end_ && (IsDigit(*end) || IsNumberSign(*end))) {
            plain = false;
            ++end;
        }
        if (end == c.at) return Fail(end, IsBareName(*end) ? textsNeedQuotes : "value expected");
        if (double number; !plain && !JsonNumbers::Read({c.at, end}, number))
            return Fail(c.at, "number expected");
        return {end, Put(c.node, c.at, end, Node::Number, !plain)};
    }

    // A table or a list, with everything in it.
    template <bool table> [[gnu::noinline]] Cursor Group(Cursor c, int depth) {
        constexpr char close = table ? '}' : ']';
        if (depth == JsonText::maxDepth) return Fail(c.at, "nested too deeply");
        Node& self = *c.node;
        c = {SkipSpace(c.at + 1), Put(c.node, c.at, c.at, table ? Node::Table : Node::List)};
        std::uint32_t held = 0;
        NameFilter names;
        for (bool open = !Is(c.at, close); open; ++held) {
            if (table && !(c = Name(c, names)).at) return c;
            c = Value(c, depth + 1);
            if (!c.at) return c;
            c.at = SkipSpace(c.at);
            const bool comma = Is(c.at, ',');
            if (comma) ++c.at;
            if (comma && content) c.at = SkipSpace(c.at);
            open = comma && !(content && Is(c.at, close));
            if (!open && !Is(c.at, close))
                return Fail(c.at, table ? "comma or } expected" : "comma or ] expected");
        }
        self.length = held;
        self.next = std::uint32_t(c.node - out_);
        self.names = hasEscapes_ ? 0xffff : names.Folded();  // escapes may hide a name
        if (table && names.mayRepeat) self.special = RepeatsName(self);
        return problem_ ? Cursor() : Cursor{c.at + 1, c.node};
    }

    // One bit for each name. A name can only be repeated if its bit is set twice.
    struct NameFilter {
        std::uint64_t seen = 0;
        bool mayRepeat = false;

        void Add(std::string_view name) {
            const auto bit = std::uint64_t(1) << (Node::BitOf(name) & 63);
            mayRepeat |= (seen & bit) != 0;
            seen |= bit;
        }

        // The bit of a name is now its BitOf() & 15. TextSource::Find must test the same one, or it
        // misses members that are there.
        std::uint16_t Folded() const {
            const std::uint64_t half = seen | seen >> 32;
            return std::uint16_t(half | half >> 16);
        }
    };

    Cursor Name(Cursor c, NameFilter& names) {
        c.at = SkipSpace(c.at);
        const bool isQuoted = Is(c.at, '"');
        const char* const from = c.at + isQuoted;
        c = isQuoted ? Text(c) : BareName(c);
        if (!c.at) return c;
        names.Add({from, std::size_t(c.at - from) - isQuoted});
        c.at = SkipSpace(c.at);
        if (!Is(c.at, ':')) return Fail(c.at, "colon expected");
        return {c.at + 1, c.node};
    }

    Cursor BareName(Cursor c) {
        const char* end = c.at;
        while (content && end < end_ && IsBareName(*end)) ++end;
        if (end == c.at) return Fail(end, "name expected");
        return {end, Put(c.node, c.at, end, Node::Text)};
    }

    // Whether a name appears twice. In content that is an error, reported at the second one.
    [[gnu::cold]] bool RepeatsName(const Node& table) {
        std::vector<std::string_view> names;
        names.reserve(table.length);
        for (const Node* name = &table + 1; name < out_ + table.next; name = out_ + name[1].next)
            names.emplace_back(begin_ + name->start, name->length);
        std::ranges::sort(names, [](std::string_view a, std::string_view b) {
            return a != b ? a < b : a.data() < b.data();
        });
        const auto first = std::ranges::adjacent_find(names);
        if (first == names.end()) return false;
        if (content) Fail(first[1].data(), "this name is used twice");
        return true;
    }

    const char *const begin_, *const end_;
    Node* const out_;
    const char *problem_ = nullptr, *wrongAt_ = nullptr;
    bool hasEscapes_ = false;
};
}  // namespace

std::expected<JsonText, std::string> JsonText::Parse(std::string_view text, Form form) {
    if (text.size() > UINT32_MAX) return std::unexpected("line 1, column 1: shorter text expected");
    JsonText parsed;
    parsed.text = text;
    parsed.form = form;
    // A value and its comma take at least two characters; only groups that are still open take one.
    parsed.nodes = std::make_unique_for_overwrite<Node[]>(text.size() / 2 + maxDepth + 2);
    std::string problem = form != Plain ? JsonParser<true>(text, parsed.nodes.get()).Run()
                                        : JsonParser<false>(text, parsed.nodes.get()).Run();
    if (!problem.empty()) return std::unexpected(std::move(problem));
    return parsed;
}
