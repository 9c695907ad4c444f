#include "json_text.h"

#include "json_sources.h"
#include "json_writer.h"

#include <algorithm>
#include <cmath>

namespace {
void AppendUtf8(char32_t letter, std::string& to) {
    const auto more = [&](int shift) { to += char(0x80 | (letter >> shift & 63)); };
    if (letter < 0x80) {
        to += char(letter);
    } else if (letter < 0x800) {
        to += char(0xc0 | letter >> 6);
        more(0);
    } else if (letter < 0x10000) {
        to += char(0xe0 | letter >> 12);
        more(6);
        more(0);
    } else {
        to += char(0xf0 | letter >> 18);
        more(12);
        more(6);
        more(0);
    }
}

// Reads the character of "u00e9", or of a pair "ud83d\ude00", and removes it from the text.
char32_t EscapedUnit(std::string_view& text) {
    const auto unit = [&](std::size_t at) {
        std::uint32_t value = 0;
        std::from_chars(text.data() + at, text.data() + at + 4, value, 16);
        return char32_t(value);
    };
    char32_t letter = unit(1);
    std::size_t length = 5;
    if (letter >= 0xd800 && letter < 0xdc00 && text.substr(5).starts_with("\\u")) {
        const char32_t second = unit(7);
        if (second >= 0xdc00 && second < 0xe000) {
            letter = 0x10000 + ((letter - 0xd800) << 10) + (second - 0xdc00);
            length = 11;
        }
    }
    text.remove_prefix(length);
    return letter;
}

// The parser has made sure that all escapes are complete.
void Unescape(std::string_view text, std::string& to) {
    constexpr std::string_view names = "bfnrt", letters = "\b\f\n\r\t";
    to.clear();
    while (!text.empty()) {
        const auto plain = std::min(text.find('\\'), text.size());
        to += text.substr(0, plain);
        text.remove_prefix(std::min(plain + 1, text.size()));
        if (text.empty()) return;
        if (text[0] == 'u') {
            AppendUtf8(EscapedUnit(text), to);
            continue;
        }
        const auto name = names.find(text[0]);
        to += name == names.npos ? text[0] : letters[name];
        text.remove_prefix(1);
    }
}
}  // namespace

std::string DescribePosition(std::string_view text, std::size_t at) {
    int line = 1, column = 1;
    for (const char c : text.substr(0, at)) {
        const bool beginsLetter = (c & 0xc0) != 0x80;
        column += beginsLetter;
        if (c != '\n') continue;
        ++line;
        column = 1;
    }
    return "line " + std::to_string(line) + ", column " + std::to_string(column);
}

// ---------------------------------------------------------------- the text as a source
TextSource::At TextSource::Search(Table& in, std::string_view name) const {
    At found = 0;
    std::string room;
    for (At i = in.first; i < in.end; i = nodes_[i + 1].next)
        if (IsRaw(i, name) || (nodes_[i].special && ConvertToText(i, room) == name)) {
            found = i + 1;
            if (!in.repeats) break;  // otherwise the last one wins
        }
    if (found) in.next = nodes_[found].next;
    return found;
}

std::string_view TextSource::ConvertToText(At at, std::string& room) const {
    room.clear();
    switch (Is(at)) {
        case Node::Text: Unescape(Raw(at), room); break;
        case Node::True: room = "True"; break;
        case Node::False: room = "False"; break;
        case Node::Number: room = Tree(at).AsText(); break;
        default: break;
    }
    return room;
}

double TextSource::Number(At at) const {
    double number = 0;
    if (Is(at) == Node::Number) JsonNumbers::Read(Raw(at), number);
    return number;
}

// Other programs may write 5.0 where this one writes 5.
static Json IntegerIfPossible(double number) {
    const bool isWhole = std::abs(number) < 1e15 && std::trunc(number) == number;
    return isWhole ? Json(std::int64_t(number)) : Json(number);
}

Json TextSource::Tree(At at) const {
    std::string room;
    std::int64_t whole = 0;
    switch (Is(at)) {
        case Node::Null: return {};
        case Node::False: return false;
        case Node::True: return true;
        case Node::Text: return Text(at, room);
        case Node::Number:
            if (ReadInteger(at, whole)) return whole;
            return IntegerIfPossible(Number(at));
        case Node::List: {
            std::vector<Json> items;
            items.reserve(Size(at));
            Each(at, [&](std::string_view, At item) { items.push_back(Tree(item)); });
            return Json::List(std::move(items));
        }
        case Node::Table: {
            std::vector<Json::Member> members;
            members.reserve(Size(at));
            Each(at, [&](std::string_view name, At value) {
                members.push_back({std::string(name), Tree(value)});
            });
            return Json::Table(std::move(members));
        }
    }
    return {};
}

int TextSource::Line(At at) const {
    return 1 + int(std::ranges::count(text_.substr(0, nodes_[at].start), '\n'));
}

std::string TextSource::Where(At at) const {
    if (at == 0) return DescribePosition(text_, nodes_[0].start) + ": ";
    return "line " + std::to_string(Line(at)) + ", " + Path(at) + ": ";
}

std::string TextSource::Path(At wanted) const {
    std::string path;
    for (At at = 0; at != wanted;) {
        const bool table = Is(at) == Node::Table;
        At inner = wanted;
        int index = 0;
        std::string step;
        Each(at, [&](std::string_view name, At value) {
            if (value <= wanted && wanted < nodes_[value].next) {
                inner = value;
                step = table ? (path.empty() ? "" : ".") + std::string(name)
                             : "[" + std::to_string(index) + "]";
            }
            ++index;
        });
        path += step;
        at = inner;
    }
    return path;
}

// ---------------------------------------------------------------- the tree as a source
TreeSource::Node::Kind TreeSource::Is(At at) const {
    switch (at->Is()) {
        case Json::Kind::Null: return Node::Null;
        case Json::Kind::Boolean: return at->Boolean() ? Node::True : Node::False;
        case Json::Kind::Integer:
        case Json::Kind::Number: return Node::Number;
        case Json::Kind::Text: return Node::Text;
        case Json::Kind::List: return Node::List;
        case Json::Kind::Table: return Node::Table;
    }
    return Node::Null;
}

static bool FindPath(const Json& from, const Json& wanted, std::string& path) {
    if (&from == &wanted) return true;
    const std::size_t length = path.size();
    const auto leads = [&](const std::string& step, const Json& inner) {
        path += step;
        if (FindPath(inner, wanted, path)) return true;
        path.resize(length);
        return false;
    };
    for (const auto& [name, value] : from.Members())
        if (leads((length ? "." : "") + name, value)) return true;
    for (std::size_t i = 0; i < from.Items().size(); ++i)
        if (leads("[" + std::to_string(i) + "]", from.Items()[i])) return true;
    return false;
}

std::string TreeSource::Where(At at) const {
    std::string path;
    FindPath(top_, *at, path);
    return path.empty() ? path : path + ": ";
}

// ---------------------------------------------------------------- one entry
int JsonText::Entry::Line() const { return TextSource(*in_).Line(at_); }

std::string JsonText::Entry::Text() const {
    std::string room;
    return std::string(TextSource(*in_).Text(at_, room));
}

double JsonText::Entry::Number() const { return TextSource(*in_).Number(at_); }

Json JsonText::Entry::Tree() const { return TextSource(*in_).Tree(at_); }

JsonText::Entry JsonText::Entry::Find(std::string_view name) const {
    if (Is() != Node::Table) return {};
    const TextSource source(*in_);
    auto table = source.Open(at_);
    const auto found = source.Find(table, name);
    return found ? Entry(*in_, found) : Entry();
}

// ---------------------------------------------------------------- for people
static void ShowEntry(const TextSource& source, TextSource::At at, JsonWriter& out) {
    const JsonText::Node::Kind kind = source.Is(at);
    if (kind < JsonText::Node::List) return out.Put(source.Tree(at));
    const bool table = kind == JsonText::Node::Table;
    out.Open(table ? '{' : '[');
    source.Each(at, [&](std::string_view name, TextSource::At value) {
        if (table)
            out.Name(name);
        else
            out.Item();
        ShowEntry(source, value, out);
    });
    out.Close(table ? '}' : ']');
}

std::expected<std::string, std::string> FormatJson(std::string_view text,
                                                   std::string_view fileName) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return std::unexpected(std::string(fileName) + ", " + document.error());
    JsonWriter out(2);
    ShowEntry(TextSource(*document), 0, out);
    return std::move(out.out);
}
