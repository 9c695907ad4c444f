#include "json_text.h"

#include "json.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <utility>

namespace {
using Node = JsonText::Node;
using M = MemberType;
constexpr int deepest = 200;
enum : std::uint8_t { Normal, End, Escape };

constexpr auto classes = [] {
    std::array<std::uint8_t, 256> c{};
    c['"'] = End;
    c['\\'] = Escape;
    return c;
}();

bool Wordy(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

template <bool content> struct Parser {  // strict text pays nothing for the other form
    const char *begin, *at, *end;
    Node* out;
    std::uint32_t n = 0;
    const char* problem = nullptr;

    void Space() {
        for (;;) {
            while (at < end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) ++at;
            if (!content || at + 1 >= end || *at != '/' || at[1] != '/') return;
            while (at < end && *at != '\n') ++at;
        }
    }

    bool Fail(const char* what) {
        if (!problem) problem = what;
        return false;
    }

    bool String() {
        const char* from = ++at;
        bool escaped = false;
        for (;; ++at) {
            if (at >= end) return Fail("text without an end");
            const auto c = classes[static_cast<unsigned char>(*at)];
            if (c == Normal) continue;
            if (c == End) break;
            escaped = true;
            ++at;
        }
        out[n] = {std::uint32_t(from - begin), std::uint32_t(at - from), n + 1, Node::Text,
                  escaped};
        ++n;
        ++at;
        return true;
    }

    bool Name() {
        if (at < end && *at == '"') return String();
        const char* from = at;
        while (content && at < end && Wordy(*at)) ++at;
        if (at == from) return Fail("name expected");
        out[n] = {std::uint32_t(from - begin), std::uint32_t(at - from), n + 1, Node::Text, false};
        ++n;
        return true;
    }

    bool Word(std::string_view w, Node::Kind kind) {
        if (std::string_view(at, end - at).substr(0, w.size()) != w)
            return Fail("unknown word; texts need quotes");
        out[n] = {std::uint32_t(at - begin), std::uint32_t(w.size()), n + 1, kind, false};
        at += w.size();
        ++n;
        return true;
    }

    bool Number() {
        const char* from = at;
        bool plain = true;
        if (*at == '-') ++at;
        for (; at < end; ++at) {
            const char c = *at;
            if (c >= '0' && c <= '9') continue;
            if (c == '+' || c == '-' || c == '.' || c == 'e' || c == 'E')
                plain = false;
            else
                break;
        }
        if (at == from) return Fail("value expected");
        if (!plain || at - from > 18 || (at - from == 1 && *from == '-')) {
            const char* f = *from == '+' ? from + 1 : from;
            double d;
            auto r = std::from_chars(f, at, d);
            if (r.ptr != at) return Fail("not a number");
        }
        out[n] = {std::uint32_t(from - begin), std::uint32_t(at - from), n + 1, Node::Number,
                  !plain};
        ++n;
        return true;
    }

    // A table or a list, with all that it holds.
    template <bool table> bool Group(int depth) {
        constexpr char close = table ? '}' : ']';
        const std::uint32_t self = n;
        std::uint32_t count = 0;
        std::uint64_t seen = 0;
        bool repeated = false;
        out[n++] = {std::uint32_t(at - begin), 0, 0, table ? Node::Table : Node::List, false};
        ++at;
        Space();
        bool open = at >= end || *at != close;
        if (!open) ++at;
        while (open) {
            if (table && !Key(seen, repeated)) return false;
            if (!Value(depth + 1)) return false;
            ++count;
            Space();
            if (at < end && *at == ',') {
                ++at;
                if (!content) continue;
                Space();
                if (at >= end || *at != close) continue;
            }
            if (at >= end || *at != close)
                return Fail(table ? "comma or } expected" : "comma or ] expected");
            ++at;
            open = false;
        }
        out[self].length = count;
        out[self].next = n;
        out[self].special = repeated;
        return !content || !repeated || NamesDiffer(self);
    }

    // One bit for each name, by its length and two letters: only when a bit is set twice may a name
    // be there twice.
    bool Key(std::uint64_t& seen, bool& repeated) {
        Space();
        if (!Name()) return false;
        const Node& name = out[n - 1];
        const char* text = begin + name.start;
        const auto place =
            name.length * 7 + (name.length ? text[0] + text[name.length - 1] * 3 : 0);
        const auto bit = std::uint64_t(1) << (place & 63);
        repeated |= (seen & bit) != 0;
        seen |= bit;
        Space();
        if (at >= end || *at != ':') return Fail("colon expected");
        ++at;
        return true;
    }

    bool NamesDiffer(std::uint32_t table) {
        const auto name = [&](std::uint32_t i) {
            return std::string_view(begin + out[i].start, out[i].length);
        };
        for (auto a = table + 1; a < n; a = out[a + 1].next)
            for (auto b = table + 1; b < a; b = out[b + 1].next)
                if (name(a) == name(b)) {
                    at = name(a).data();
                    return Fail("this name stands here twice");
                }
        return true;
    }

    bool Value(int depth) {
        if (depth > deepest) return Fail("nested too deeply");
        Space();
        if (at >= end) return Fail("value expected");
        switch (*at) {
            case '"': return String();
            case 't': return Word("true", Node::True);
            case 'f': return Word("false", Node::False);
            case 'n': return Word("null", Node::Null);
            case '{': return Group<true>(depth);
            case '[': return Group<false>(depth);
            default: return Number();
        }
    }
};

void Utf8(char32_t c, std::string& to) {
    if (c < 0x80)
        to += char(c);
    else if (c < 0x800) {
        to += char(0xc0 | c >> 6);
        to += char(0x80 | (c & 63));
    } else if (c < 0x10000) {
        to += char(0xe0 | c >> 12);
        to += char(0x80 | (c >> 6 & 63));
        to += char(0x80 | (c & 63));
    } else {
        to += char(0xf0 | c >> 18);
        to += char(0x80 | (c >> 12 & 63));
        to += char(0x80 | (c >> 6 & 63));
        to += char(0x80 | (c & 63));
    }
}

void Unescape(std::string_view from, std::string& to) {
    to.clear();
    auto unit = [&](std::size_t i) {
        unsigned u = 0;
        std::from_chars(from.data() + std::min(i, from.size()),
                        from.data() + std::min(i + 4, from.size()), u, 16);
        return char32_t(u);
    };
    for (std::size_t i = 0; i < from.size(); ++i) {
        if (from[i] != '\\') {
            to += from[i];
            continue;
        }
        switch (char c = from[++i]) {
            case 'b': to += '\b'; break;
            case 'f': to += '\f'; break;
            case 'n': to += '\n'; break;
            case 'r': to += '\r'; break;
            case 't': to += '\t'; break;
            case 'u': {
                char32_t u = unit(i + 1);
                i += 4;
                if (u >= 0xd800 && u < 0xdc00 &&
                    from.substr(std::min(i + 1, from.size()), 2) == "\\u") {
                    u = 0x10000 + ((u - 0xd800) << 10) + (unit(i + 3) - 0xdc00);
                    i += 6;
                }
                Utf8(u, to);
                break;
            }
            default: to += c;
        }
    }
}

// Walks "Normal, Hard, Unknown = 9": each name with its number.
template <class F> void EachName(std::string_view names, F f) {
    std::int64_t next = 0;
    while (!names.empty()) {
        std::string_view one = names.substr(0, names.find(','));
        names.remove_prefix(std::min(names.size(), one.size() + 1));
        one.remove_prefix(std::min(one.size(), one.find_first_not_of(' ')));
        if (auto is = one.find('='); is != one.npos) {
            auto n = one.substr(is + 1);
            n.remove_prefix(n.find_first_not_of(' '));
            std::from_chars(n.data(), n.data() + n.size(), next);
            one = one.substr(0, is);
        }
        one = one.substr(0, one.find_last_not_of(' ') + 1);
        if (!one.empty()) f(one, next++);
    }
}

bool Empty(const M& t, const void* v) {
    if (t.kind == M::Raw) return static_cast<const Json*>(v)->Is() == Json::Kind::Null;
    if (t.kind != M::Optional && t.kind != M::Pointer) return false;
    bool any = false;
    t.each(
        const_cast<void*>(v),
        [](void* a, std::string_view, void*) { *static_cast<bool*>(a) = true; }, &any);
    return !any;
}

std::int64_t Load(const M& t, const void* v) {
    auto as = [&](auto n) {
        std::memcpy(&n, v, sizeof n);
        return std::int64_t(n);
    };
    switch (t.size) {
        case 1: return t.hasSign ? as(std::int8_t()) : as(std::uint8_t());
        case 2: return t.hasSign ? as(std::int16_t()) : as(std::uint16_t());
        case 4: return t.hasSign ? as(std::int32_t()) : as(std::uint32_t());
        default: return as(std::int64_t());
    }
}

bool Store(const M& t, void* v, std::int64_t n) {  // false when it doesn't fit
    auto as = [&](auto to) {
        to = decltype(to)(n);
        if (std::int64_t(to) != n || (!t.hasSign && n < 0)) return false;
        std::memcpy(v, &to, sizeof to);
        return true;
    };
    switch (t.size) {
        case 1: return t.hasSign ? as(std::int8_t()) : as(std::uint8_t());
        case 2: return t.hasSign ? as(std::int16_t()) : as(std::uint16_t());
        case 4: return t.hasSign ? as(std::int32_t()) : as(std::uint32_t());
        default: return as(std::int64_t());
    }
}

double LoadNumber(const M& t, const void* v) {
    if (t.size == 4) {
        float f;
        std::memcpy(&f, v, 4);
        return f;
    }
    double d;
    std::memcpy(&d, v, 8);
    return d;
}

void StoreNumber(const M& t, void* v, double d) {
    if (t.size == 4) {
        const float f = float(d);
        std::memcpy(v, &f, 4);
    } else
        std::memcpy(v, &d, 8);
}

// ---------------------------------------------------------------- two sources, one reader
struct TextSource {
    using At = std::uint32_t;

    struct Table {
        std::uint32_t cursor = 0, end = 0, first = 0;
        bool quick = true;
    };

    std::string_view text;
    const Node* nodes;
    Node::Kind Is(At at) const { return nodes[at].kind; }

    std::string_view Word(At at, std::string& room) const {
        const Node& n = nodes[at];
        const auto raw = text.substr(n.start, n.length);
        if (!n.special || n.kind != Node::Text) return raw;
        Unescape(raw, room);
        return room;
    }

    bool Whole(At at, std::int64_t& v) const {
        const Node& n = nodes[at];
        const char* from = text.data() + n.start;
        return n.kind == Node::Number && !n.special &&
               std::from_chars(from, from + n.length, v).ec == std::errc();
    }

    Table Open(At at) const { return {at + 1, nodes[at].next, at + 1, !nodes[at].special}; }
    std::size_t Size(At at) const { return nodes[at].length; }

    // Looks first where the next member should be.
    At Find(Table& in, std::string_view name) const {
        auto is = [&](std::uint32_t n) {  // names are short: quicker than a call
            if (nodes[n].length != name.size()) return false;
            const char* there = text.data() + nodes[n].start;
            for (char c : name)
                if (*there++ != c) return false;
            return true;
        };
        if (in.quick && in.cursor < in.end && is(in.cursor)) {
            const At at = in.cursor + 1;
            in.cursor = nodes[at].next;
            return at;
        }
        At found = 0;
        for (std::uint32_t n = in.first; n < in.end; n = nodes[n + 1].next)
            if (is(n)) {
                found = n + 1;
                if (in.quick) break;
            }
        if (found) in.cursor = nodes[found].next;
        return found;
    }

    template <class F> void Each(At at, bool named, F f) const {
        if (!named)
            for (auto i = at + 1, end = nodes[at].next; i < end; i = nodes[i].next)
                f(std::string_view(), i);
        else
            for (auto i = at + 1, end = nodes[at].next; i < end; i = nodes[i + 1].next) {
                std::string room;
                f(Word(i, room), i + 1);
            }
    }

    Json Tree(At at) const {
        const Node& n = nodes[at];
        std::string room;
        std::int64_t i = 0;
        double d = 0;
        switch (n.kind) {
            case Node::Null: return {};
            case Node::True: return true;
            case Node::False: return false;
            case Node::Text: return std::string(Word(at, room));
            case Node::Number:
                if (Whole(at, i)) return i;
                std::from_chars(text.data() + n.start, text.data() + n.start + n.length, d);
                return d;
            case Node::List: {
                std::vector<Json> l;
                Each(at, false, [&](auto, At c) { l.push_back(Tree(c)); });
                return Json::List(std::move(l));
            }
            case Node::Table: {
                Json t = Json::Table({});
                Each(at, true, [&](auto name, At c) { t.Set(name, Tree(c)); });
                return t;
            }
        }
        return {};
    }
};

struct TreeSource {
    using At = const Json*;

    struct Table {
        const Json* in = nullptr;
    };

    Node::Kind Is(At at) const {
        switch (at->Is()) {
            case Json::Kind::Null: return Node::Null;
            case Json::Kind::Bool: return at->Truth() ? Node::True : Node::False;
            case Json::Kind::Whole:
            case Json::Kind::Number: return Node::Number;
            case Json::Kind::Text: return Node::Text;
            case Json::Kind::List: return Node::List;
            default: return Node::Table;
        }
    }

    std::string_view Word(At at, std::string& room) const {
        if (at->Is() == Json::Kind::Text) return at->Text();
        char b[32];
        room.assign(b, at->Is() == Json::Kind::Whole ? std::to_chars(b, b + 32, at->Whole()).ptr
                                                     : std::to_chars(b, b + 32, at->Number()).ptr);
        return room;
    }

    bool Whole(At at, std::int64_t& v) const {
        if (at->Is() != Json::Kind::Whole) return false;
        v = at->Whole();
        return true;
    }

    Table Open(At at) const { return {at}; }
    std::size_t Size(At at) const { return at->Items().size(); }
    At Find(Table& in, std::string_view name) const { return in.in->Find(name); }

    template <class F> void Each(At at, bool named, F f) const {
        if (named)
            for (auto& m : at->Members()) f(std::string_view(m.name), &m.value);
        else
            for (auto& i : at->Items()) f(std::string_view(), &i);
    }

    Json Tree(At at) const { return *at; }
};

template <class At> struct Fault {
    At at;
    std::string what;
};

template <class Source> struct Reader final : MemberList {
    using At = typename Source::At;
    Source from;
    typename Source::Table in;
    At current{};
    std::string room;
    bool content = false;
    std::vector<Fault<At>> faults;
    explicit Reader(Source s) : from(s) {}

    void Wrong(std::string_view expected) override {
        faults.push_back({current, std::string(expected)});
    }

    void Member(std::string_view name, void* v, const M& type, const MemberNote&) override {
        if (const At at = from.Find(in, name)) Read(at, type, v);
    }

    struct Names final : MemberList {
        std::string all = ",_type_,$type,";

        void Member(std::string_view name, void*, const M&, const MemberNote&) override {
            all.append(name) += ',';
        }
    };

    // Content files write enumerations small.
    bool Same(std::string_view name, std::string_view said) const {
        return name == said || (content && !said.empty() && name.substr(1) == said.substr(1) &&
                                name[0] == (said[0] & ~32));
    }

    void Record(At at, const M& t, void* v) {
        const auto outer = std::exchange(in, from.Open(at));
        t.members(v, *this);
        in = outer;
        if (content) {
            Names names;
            t.members(v, names);
            from.Each(at, true, [&](std::string_view name, At c) {
                if (names.all.find("," + std::string(name) + ",") == names.all.npos) {
                    current = c;
                    Wrong("unknown name (known: " + names.all.substr(14, names.all.size() - 15) +
                          ")");
                }
            });
        }
        if (t.afterReading) t.afterReading(v);
    }

    struct Inner {
        Reader* reader;
        At at;
        const M* type;
    };

    void Read(At at, const M& t, void* v) {
        current = at;
        const auto kind = from.Is(at);
        const bool table = kind == Node::Table;
        switch (t.kind) {
            case M::Truth:
                if (kind == Node::True || kind == Node::False)
                    *static_cast<bool*>(v) = kind == Node::True;
                else
                    Wrong("true or false expected");
                return;
            case M::Whole: {
                std::int64_t i = 0;
                if (!from.Whole(at, i)) {
                    double d = 0;
                    const auto w = from.Word(at, room);
                    if ((kind != Node::Number && kind != Node::Text) || w.empty() ||
                        std::from_chars(w.data(), w.data() + w.size(), d).ptr !=
                            w.data() + w.size())
                        return Wrong("whole number expected");
                    d = std::nearbyint(d);
                    if (!(std::abs(d) < 9.2e18)) return Wrong("number out of range");
                    i = std::int64_t(d);
                }
                if (!Store(t, v, i)) Wrong("number out of range");
                return;
            }
            case M::Number: {
                if (kind != Node::Number) return Wrong("number expected");
                double d = 0;
                const auto w = from.Word(at, room);
                std::from_chars(w.data(), w.data() + w.size(), d);
                StoreNumber(t, v, d);
                return;
            }
            case M::Text:
                if (kind == Node::Text || kind == Node::Number)
                    *static_cast<std::string*>(v) = from.Word(at, room);
                else if (kind == Node::True || kind == Node::False)
                    *static_cast<std::string*>(v) = kind == Node::True ? "True" : "False";
                else
                    Wrong("text expected");
                return;
            case M::Raw: *static_cast<Json*>(v) = from.Tree(at); return;
            case M::Choice: {
                const auto w = from.Word(at, room);
                std::int64_t n = 0, value = 0;
                bool found = false;
                const bool number =
                    !w.empty() &&
                    std::from_chars(w.data(), w.data() + w.size(), n).ptr == w.data() + w.size();
                EachName(t.names, [&](std::string_view name, std::int64_t is) {
                    if (!found && (number ? is == n : Same(name, w))) {
                        found = true;
                        value = is;
                    }
                });
                if (!found && !number)
                    EachName(t.names, [&](std::string_view name, std::int64_t is) {
                        if (name == "Unknown") {
                            found = true;
                            value = is;
                        }
                    });
                if (!found || !Store(t, v, value))
                    Wrong("one of " + std::string(t.names) + " expected");
                return;
            }
            case M::AsText:
                if (kind != Node::Text && kind != Node::Number) return Wrong("text expected");
                if (!t.fromText(from.Word(at, room), v, *this)) {
                    current = at;
                    Wrong("text in another form expected");
                }
                return;
            case M::Record:
                if (!table) return Wrong("table expected");
                return Record(at, t, v);
            case M::Optional: {
                if (kind == Node::Null) return t.clear(v, 0);
                const std::size_t before = faults.size();
                const bool empty = Empty(t, v);
                if (empty) t.add(v, {});
                Inner inner{this, at, &t};
                t.each(
                    v,
                    [](void* s, std::string_view, void* item) {
                        auto& [r, at, t] = *static_cast<Inner*>(s);
                        r->Read(at, *t->inside, item);
                    },
                    &inner);
                if (empty && faults.size() > before && faults[before].at == at)
                    t.clear(v, 0);  // absent stays absent
                return;
            }
            case M::Pointer: {
                if (kind == Node::Null) return t.clear(v, 0);
                if (!table) return Wrong("table expected");
                auto members = from.Open(at);
                At id = from.Find(members, "$type");
                if (!id) id = from.Find(members, "_type_");
                void* made = t.add(v, id ? from.Word(id, room) : std::string_view());
                if (!made) return Wrong("known \"_type_\" expected");
                return Record(at, *t.inside, made);
            }
            case M::List:
                if (kind != Node::List) return Wrong("list expected");
                t.clear(v, from.Size(at));
                from.Each(at, false, [&](auto, At c) { Read(c, *t.inside, t.add(v, {})); });
                return;
            case M::Map:
                if (!table) return Wrong("table expected");
                t.clear(v, 0);
                from.Each(at, true,
                          [&](std::string_view name, At c) { Read(c, *t.inside, t.add(v, name)); });
                return;
        }
    }
};

std::string PathTo(const TextSource& s, std::uint32_t wanted) {
    std::string path;
    std::uint32_t at = 0;
    while (at != wanted) {
        const bool table = s.Is(at) == Node::Table;
        int index = 0;
        std::uint32_t next = wanted;
        std::string step;
        s.Each(at, table, [&](std::string_view name, std::uint32_t c) {
            if (wanted >= c && wanted < s.nodes[c].next) {
                next = c;
                step = table ? (path.empty() ? "" : ".") + std::string(name)
                             : "[" + std::to_string(index) + "]";
            }
            ++index;
        });
        path += step;
        at = next;
    }
    return path;
}

bool PathTo(const Json* at, const Json* wanted, std::string& path) {
    if (at == wanted) return true;
    const auto length = path.size();
    int index = 0;
    for (auto& m : at->Members()) {
        path += (path.empty() ? "" : ".") + m.name;
        if (PathTo(&m.value, wanted, path)) return true;
        path.resize(length);
    }
    for (auto& i : at->Items()) {
        path += "[" + std::to_string(index++) + "]";
        if (PathTo(&i, wanted, path)) return true;
        path.resize(length);
    }
    return false;
}

// ---------------------------------------------------------------- writing
bool LeftOut(const M& t, unsigned marks) {  // what becomes of an empty member
    if (marks & (Mark::LeaveOut | Mark::WriteNull)) return marks & Mark::LeaveOut;
    return !t.inside || (t.inside->kind != M::List && t.inside->kind != M::Map);
}

void Quote(std::string_view s, std::string& out) {
    auto unit = [&](char32_t u) {
        char b[8];
        std::snprintf(b, 8, "\\u%04x", unsigned(u));
        out += b;
    };
    out += '"';
    for (std::size_t i = 0; i < s.size();) {
        const auto b = static_cast<unsigned char>(s[i++]);
        if (b >= 0x20 && b < 0x7f && b != '"' && b != '\\') {
            out += char(b);
            continue;
        }
        const int more = b < 0x80 ? 0 : b < 0xe0 ? 1 : b < 0xf0 ? 2 : 3;
        char32_t c = more ? b & (0x3f >> more) : b;
        for (int k = more; k > 0 && i < s.size() && (s[i] & 0xc0) == 0x80; --k)
            c = c << 6 | (s[i++] & 0x3f);
        if (auto k = std::string_view("\"\\\b\f\n\r\t").find(char(c)); c < 0x80 && k < 7) {
            out += '\\';
            out += "\"\\bfnrt"[k];
        } else {
            if (c >= 0x10000) {
                unit(0xd7c0 + (c >> 10));
                c = 0xdc00 | (c & 0x3ff);
            }
            unit(c);
        }
    }
    out += '"';
}

struct TextSink {
    std::string out;
    bool comma = false;
    void Null() { out += "null"; }
    void Put(bool b) { out += b ? "true" : "false"; }

    void Put(std::int64_t i) {
        char b[24];
        out.append(b, std::to_chars(b, b + 24, i).ptr);
    }

    void Put(double d) {
        char b[32];
        const double v = std::isfinite(d) && d != 0 ? d : 0;
        for (char *p = b, *e = std::to_chars(b, b + 32, v, std::chars_format::general, 15).ptr;
             p < e; ++p)
            out += *p == 'e' ? 'E' : *p;
    }

    void Put(std::string_view s) { Quote(s, out); }

    void Put(const Json& j) {
        switch (j.Is()) {
            case Json::Kind::Null: return Null();
            case Json::Kind::Bool: return Put(j.Truth());
            case Json::Kind::Whole: return Put(j.Whole());
            case Json::Kind::Number: return Put(j.Number());
            case Json::Kind::Text: return Put(std::string_view(j.Text()));
            case Json::Kind::List:
                Open('[');
                for (auto& i : j.Items()) {
                    Item();
                    Put(i);
                }
                return Close(']');
            case Json::Kind::Table:
                Open('{');
                for (auto& m : j.Members()) {
                    Name(m.name);
                    Put(m.value);
                }
                return Close('}');
        }
    }

    void Open(char c) {
        out += c;
        comma = false;
    }

    void Item() {
        if (comma) out += ',';
        comma = true;
    }

    void Name(std::string_view n) {
        Item();
        Quote(n, out);
        out += ':';
    }

    void Close(char c) {
        out += c;
        comma = true;
    }
};

struct Writer final : MemberList {
    TextSink to;

    void Member(std::string_view name, void* v, const M& type, const MemberNote& note) override {
        const bool empty = Empty(type, v);
        if (empty && LeftOut(type, note.marks)) return;
        to.Name(name);
        if (empty)
            to.Null();
        else
            Write(type, v);
    }

    void Write(const M& t, void* v) {
        switch (t.kind) {
            case M::Truth: return to.Put(*static_cast<bool*>(v));
            case M::Whole:
            case M::Choice: return to.Put(Load(t, v));
            case M::Number: return to.Put(LoadNumber(t, v));
            case M::Text: return to.Put(std::string_view(*static_cast<std::string*>(v)));
            case M::Raw: return to.Put(*static_cast<Json*>(v));
            case M::AsText: return to.Put(std::string_view(t.toText(v)));
            case M::Record:
                to.Open('{');
                if (t.beforeWriting) t.beforeWriting(v);
                t.members(v, *this);
                return to.Close('}');
            default: break;
        }
        if (Empty(t, v)) return to.Null();

        struct Self {
            Writer* w;
            const M* t;
        } self{this, &t};

        const char* around = t.kind == M::List ? "[]" : t.kind == M::Map ? "{}" : "";
        if (*around) to.Open(around[0]);
        t.each(
            v,
            [](void* s, std::string_view name, void* item) {
                auto [w, t] = *static_cast<Self*>(s);
                if (t->kind == M::List)
                    w->to.Item();
                else if (t->kind == M::Map)
                    w->to.Name(name);
                if (t->kind != M::Pointer) return w->Write(*t->inside, item);
                w->to.Open('{');
                if (!name.empty()) {
                    w->to.Name("_type_");
                    w->to.Put(name);
                }
                if (t->inside->beforeWriting) t->inside->beforeWriting(item);
                t->inside->members(item, *w);
                w->to.Close('}');
            },
            &self);
        if (*around) to.Close(around[1]);
    }
};
}  // namespace

// ---------------------------------------------------------------- copying
void MemberCopier::Copy(const M& t, const void* from, void* to) {
    if (t.size == 4) return void(std::memcpy(to, from, 4));
    if (t.size) return void(std::memcpy(to, from, t.size));
    if (t.copy) return t.copy(from, to, *this);
    if (t.kind == M::Record) return Record(t, const_cast<void*>(from), to);
    t.clear(to, 0);

    struct Self {
        MemberCopier* c;
        const M* t;
        void* to;
    } self{this, &t, to};

    t.each(
        const_cast<void*>(from),
        [](void* s, std::string_view name, void* item) {
            auto& [c, t, to] = *static_cast<Self*>(s);
            if (void* made = t->add(to, name)) c->Copy(*t->inside, item, made);
        },
        &self);
}

void MemberCopier::Record(const M& t, void* from, void* to) {
    const std::size_t start = places_.size(), outer = std::exchange(next_, start);

    struct Places final : MemberList {
        std::vector<void*>& all;
        explicit Places(std::vector<void*>& a) : all(a) {}

        void Member(std::string_view, void* member, const M&, const MemberNote&) override {
            all.push_back(member);
        }
    } list(places_);

    t.members(from, list);
    t.members(to, *this);
    places_.resize(start);
    next_ = outer;
    if (t.afterReading) t.afterReading(to);
}

std::string JsonSerializer::Write(const M& type, const void* value) {
    Writer w;
    w.Write(type, const_cast<void*>(value));
    return std::move(w.to.out);
}

// By way of the text, to keep this short.
Json JsonSerializer::ToTree(const M& type, const void* value) {
    const std::string text = Write(type, value);
    auto t = JsonText::Parse(text);
    return TextSource{text, t->nodes.get()}.Tree(0);
}

std::expected<JsonText, std::string> JsonText::Parse(std::string_view text, Form form) {
    JsonText t;
    t.text = text;
    t.form = form;
    t.nodes = std::make_unique_for_overwrite<Node[]>(text.size() / 2 + 2);
    auto run = [&](auto p) -> std::string {
        bool good = p.Value(0);
        p.Space();
        if (good && p.at != p.end) good = p.Fail("text after the end");
        if (good) return {};
        int line = 1;
        const char* start = p.begin;
        for (const char* c = p.begin; c < p.at && c < p.end; ++c)
            if (*c == '\n') {
                ++line;
                start = c + 1;
            }
        return "line " + std::to_string(line) + ", column " + std::to_string(p.at - start + 1) +
               ": " + p.problem;
    };
    const char* from = text.data();
    const char* end = from + text.size();
    std::string problem = form == Content ? run(Parser<true>{from, from, end, t.nodes.get()})
                                          : run(Parser<false>{from, from, end, t.nodes.get()});
    if (!problem.empty()) return std::unexpected(std::move(problem));
    return t;
}

int JsonText::Entry::Line() const {
    return 1 + int(std::count(in_->text.begin(), in_->text.begin() + in_->nodes[at_].start, '\n'));
}

std::string JsonText::Entry::Text() const {
    std::string room;
    return std::string(TextSource{in_->text, in_->nodes.get()}.Word(at_, room));
}

double JsonText::Entry::Number() const {
    double d = 0;
    const auto w = Text();
    std::from_chars(w.data(), w.data() + w.size(), d);
    return d;
}

JsonText::Entry JsonText::Entry::Find(std::string_view name) const {
    if (Is() != Node::Table) return {};
    TextSource s{in_->text, in_->nodes.get()};
    auto t = s.Open(at_);
    auto at = s.Find(t, name);
    return at ? Entry(*in_, at) : Entry();
}

void JsonText::Entry::Read(const M& type, void* value, std::vector<std::string>& problems,
                           void* context) const {
    Reader<TextSource> r({in_->text, in_->nodes.get()});
    r.context = context;
    r.content = in_->form == Content;
    r.Read(at_, type, value);
    for (auto& f : r.faults)
        problems.push_back("line " + std::to_string(Entry(*in_, f.at).Line()) + ", " +
                           PathTo(r.from, f.at) + ": " + f.what);
}

std::string JsonSerializer::Read(std::string_view text, const M& type, void* value,
                                 std::vector<std::string>* problems) {
    auto t = JsonText::Parse(text);
    if (!t) return t.error();
    const auto top = t->Top().Is();
    if ((type.kind == M::Record || type.kind == M::Map) ? top != Node::Table
                                                        : type.kind == M::List && top != Node::List)
        return "line 1, column 1: another outermost form expected";
    std::vector<std::string> unread;
    t->Top().Read(type, value, problems ? *problems : unread);
    return {};
}

void JsonSerializer::FromTree(const Json& tree, const M& type, void* value,
                              std::vector<std::string>& problems, void* context) {
    Reader<TreeSource> r({});
    r.context = context;
    r.Read(&tree, type, value);
    for (auto& f : r.faults) {
        std::string path;
        PathTo(&tree, f.at, path);
        problems.push_back(path + ": " + f.what);
    }
}
