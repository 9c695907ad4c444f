#pragma once
#include "json_serializer.h"  // whoever reads documents also needs these two
#include "member_copier.h"
#include "members.h"

#include <cstdint>
#include <expected>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A document as one array of entries over its text, which has to live as long. Content files may
// have comments, bare names and a last comma.
class JsonText {
public:
    // Newer content may have been written for a later program: what this one doesn't know is passed
    // over, while a misspelt name in Content is an error.
    enum Form { Plain, Content, NewerContent };
    static constexpr int deepest = 200;  // lists and tables in each other

    struct Node {
        enum Kind : std::uint8_t { Null, False, True, Number, Text, List, Table };
        std::uint32_t start;   // in the text
        std::uint32_t length;  // of the text; of lists and tables how many they hold
        std::uint32_t next;    // entry after this one and all that it holds
        Kind kind;
        // A text with escapes, a number that isn't plain digits, a table that repeats a name.
        bool special;
        // Of a table: a bit for each, so that most that aren't there are known without a look at
        // those that are.
        std::uint16_t names;

        // By the length and two letters.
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
        std::string Text() const;  // also of numbers: "5", "0.25"
        double Number() const;
        Json Tree() const;
        Entry Find(std::string_view name) const;

        // Calls with name and value; the items of a list have no names.
        template <class F> void Each(F f) const {
            const bool table = Is() == Node::Table;
            for (auto i = at_ + 1, end = in_->nodes[at_].next; i < end;) {
                const Entry value(*in_, i + table);
                f(table ? Entry(*in_, i).Text() : std::string(), value);
                i = in_->nodes[i + table].next;
            }
        }

        // Reads a record or anything else; what is wrong is told with its path and line.
        void Read(const MemberType& type, void* value, std::vector<std::string>& problems,
                  void* context = nullptr) const;

    private:
        const JsonText* in_ = nullptr;
        std::uint32_t at_ = 0;
    };

    // Plain text may go on after the value; content may not.
    static std::expected<JsonText, std::string> Parse(std::string_view text, Form form = Plain);
    Entry Top() const { return {*this, 0}; }

    std::string_view text;
    Form form = Plain;
    std::unique_ptr<Node[]> nodes;
};

// A document indented for people, or one sentence with file, line, column and what was expected.
std::expected<std::string, std::string> ShowJson(std::string_view text, std::string_view fileName);
