#pragma once
#include "json_serializer.h"  // users of this header need these two as well
#include "member_copier.h"
#include "members.h"

#include <cstdint>
#include <expected>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A parsed JSON document: an array of nodes that refer to the text, which must outlive it. Content
// files may have comments, names without quotes and trailing commas.
class JsonText {
public:
    // NewerContent may have been written for a later version of the program: unknown names are
    // ignored. In Content they are errors.
    enum Form { Plain, Content, NewerContent };
    static constexpr int maxDepth = 200;  // levels of lists and tables

    struct Node {
        // List and Table must stay last, because code recognises them by "kind >= Node::List".
        enum Kind : std::uint8_t { Null, False, True, Number, Text, List, Table };
        std::uint32_t start;   // position in the text
        std::uint32_t length;  // of the text; for lists and tables, the number of items
        std::uint32_t next;    // the node after this one and everything in it
        Kind kind;
        // A text with escapes, a number that isn't an integer of up to 18 digits, or a table that
        // repeats a name.
        bool special;
        // For a table: a bit for each name. Most missing names are noticed without a search.
        std::uint16_t names;

        // Computed from the length and two letters.
        static std::uint32_t BitOf(std::string_view name) {
            const auto length = std::uint32_t(name.size());
            return length * 7 + (length ? name.front() + name.back() * 2 : 0);
        }
    };

    // One value of the document.
    class Entry {
    public:
        Entry() = default;
        Entry(const JsonText& in, std::uint32_t at) : in_(&in), at_(at) {}
        explicit operator bool() const { return in_; }
        Node::Kind Is() const { return in_->nodes[at_].kind; }
        int Line() const;
        std::string Text() const;  // numbers too: "5", "0.25"
        double Number() const;
        Json Tree() const;
        Entry Find(std::string_view name) const;

        // Calls f(name, value); list items have empty names.
        template <class F> void Each(F f) const {
            const bool table = Is() == Node::Table;
            for (auto i = at_ + 1, end = in_->nodes[at_].next; i < end;) {
                const Entry value(*in_, i + table);
                f(table ? Entry(*in_, i).Text() : std::string(), value);
                i = in_->nodes[i + table].next;
            }
        }

        // Reads a record or anything else. Problems get their line and path.
        void Read(const MemberType& type, void* value, std::vector<std::string>& problems,
                  void* context = nullptr) const;

    private:
        const JsonText* in_ = nullptr;
        std::uint32_t at_ = 0;
    };

    // In plain JSON, any text after the value is ignored; in content it's an error.
    static std::expected<JsonText, std::string> Parse(std::string_view text, Form form = Plain);
    Entry Top() const { return {*this, 0}; }

    std::string_view text;
    Form form = Plain;
    std::unique_ptr<Node[]> nodes;
};

// The document indented for people, or an error with file, line, column and what was expected.
std::expected<std::string, std::string> FormatJson(std::string_view text,
                                                   std::string_view fileName);
