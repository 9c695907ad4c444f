// What records are read from: a parsed text or a tree. Only for the sources in this folder.
#pragma once
#include "json.h"
#include "json_numbers.h"
#include "json_text.h"

#include <charconv>

std::string DescribePosition(std::string_view text, std::size_t at);  // "line 3, column 14"

// The nodes of a parsed text. Node 0 is the outermost value, so Find returns 0 for "not found".
class TextSource {
public:
    using At = std::uint32_t;
    using Node = JsonText::Node;

    // A table whose members are being read, usually in the order in which they are written there.
    struct Table {
        At first = 0, end = 0;  // its first name, and the node after the table
        At next = 0;            // the name that will probably be requested next
        bool repeats = false;   // a name appears twice
        std::uint16_t names = 0;
    };

    explicit TextSource(const JsonText& text) : text_(text.text), nodes_(text.nodes.get()) {}

    At Top() const { return 0; }
    Node::Kind Is(At at) const { return nodes_[at].kind; }
    std::size_t Size(At at) const { return nodes_[at].length; }
    Table Open(At at) const {
        const Node& node = nodes_[at];
        return {at + 1, node.next, at + 1, node.special, node.names};
    }

    At Find(Table& in, std::string_view name) const {
        if (!in.repeats && in.next < in.end && IsRaw(in.next, name)) {
            const At value = in.next + 1;
            in.next = nodes_[value].next;
            return value;
        }
        const bool mayBeThere = in.names >> (Node::BitOf(name) & 15) & 1;
        return mayBeThere ? Search(in, name) : 0;
    }

    // The value as text. "room" is a buffer for texts with escapes, numbers, true and false.
    std::string_view Text(At at, std::string& room) const {
        const Node& node = nodes_[at];
        if (node.kind == Node::Text && !node.special) return Raw(at);
        return ConvertToText(at, room);
    }

    // False for texts with escapes and for numbers other than integers of up to 18 digits.
    bool IsPlain(At at) const { return !nodes_[at].special; }

    [[gnu::always_inline]] bool ReadInteger(At at, std::int64_t& number) const {
        const Node& node = nodes_[at];
        if (node.kind != Node::Number) return false;
        if (node.special) return JsonNumbers::ReadInteger(Raw(at), number);
        const char* digit = text_.data() + node.start;
        const char* const end = digit + node.length;
        const bool isNegative = *digit == '-';
        number = 0;
        for (digit += isNegative; digit < end; ++digit) number = number * 10 + (*digit - '0');
        if (isNegative) number = -number;
        return true;
    }

    double Number(At at) const;
    Json Tree(At at) const;
    int Line(At at) const;
    std::string Where(At at) const;  // "line 7, episodes[3].cost: "

    // Calls f(name, value); list items have empty names.
    template <class F> void Each(At at, F f) const {
        const bool table = Is(at) == Node::Table;
        std::string room;
        for (At i = at + 1, end = nodes_[at].next; i < end; i = nodes_[i + table].next)
            f(table ? Text(i, room) : std::string_view(), i + table);
    }

private:
    std::string_view Raw(At at) const { return text_.substr(nodes_[at].start, nodes_[at].length); }

    bool IsRaw(At at, std::string_view name) const {  // names are short: faster than memcmp
        if (nodes_[at].length != name.size()) return false;
        const char* there = text_.data() + nodes_[at].start;
        for (const char c : name)
            if (*there++ != c) return false;
        return true;
    }

    std::string Path(At wanted) const;
    At Search(Table& in, std::string_view name) const;
    std::string_view ConvertToText(At at, std::string& room) const;

    std::string_view text_;
    const Node* nodes_;
};

// A tree, with the same functions as TextSource.
class TreeSource {
public:
    using At = const Json*;
    using Node = JsonText::Node;

    struct Table {
        At table = nullptr;
    };

    explicit TreeSource(const Json& top) : top_(top) {}

    At Top() const { return &top_; }
    Node::Kind Is(At at) const;
    std::size_t Size(At at) const { return at->Items().size() + at->Members().size(); }
    Table Open(At at) const { return {at}; }
    At Find(Table& in, std::string_view name) const { return in.table->Find(name); }

    std::string_view Text(At at, std::string& room) const {
        if (at->Is() == Json::Kind::Text) return at->Text();
        return room = at->AsText();
    }

    bool IsPlain(At) const { return true; }

    bool ReadInteger(At at, std::int64_t& number) const {
        number = at->Integer();
        return at->Is() == Json::Kind::Integer;
    }

    double Number(At at) const { return at->Number(); }
    const Json& Tree(At at) const { return *at; }
    std::string Where(At at) const;  // "episodes[3].cost: "

    template <class F> void Each(At at, F f) const {
        for (const auto& [name, value] : at->Members()) f(std::string_view(name), &value);
        for (const Json& item : at->Items()) f(std::string_view(), &item);
    }

private:
    const Json& top_;
};
