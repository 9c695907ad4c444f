#pragma once
#include "members.h"

#include <cstdint>
#include <expected>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A document as one array of entries over its text. Content files may have comments, bare names and
// a last comma.
class JsonText {
public:
    enum Form { Plain, Content };

    struct Node {
        enum Kind : std::uint8_t { Null, False, True, Number, Text, List, Table };
        std::uint32_t start;   // in the text
        std::uint32_t length;  // of the text; of lists and tables how many they hold
        std::uint32_t next;    // entry after this one and all that it holds
        Kind kind;
        bool special;  // a text with escapes, a broken number, a table that may repeat a name
    };

    // One value of the document.
    class Entry {
    public:
        Entry() = default;
        Entry(const JsonText& in, std::uint32_t at) : in_(&in), at_(at) {}
        explicit operator bool() const { return in_; }
        Node::Kind Is() const { return in_->nodes[at_].kind; }
        int Line() const;
        std::string Text() const;  // numbers as written
        double Number() const;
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

    static std::expected<JsonText, std::string> Parse(std::string_view text, Form form = Plain);
    Entry Top() const { return {*this, 0}; }
    std::string_view text;
    Form form = Plain;
    std::unique_ptr<Node[]> nodes;
};

// Records to text or to a tree, and back.
struct JsonSerializer {
    template <class T> static std::string Encode(const T& value) {
        return Write(memberType<T>, &value);
    }

    template <class T>
    static std::expected<T, std::string> Decode(std::string_view text,
                                                std::vector<std::string>* problems = nullptr) {
        T value{};
        std::string problem = Read(text, memberType<T>, &value, problems);
        if (!problem.empty()) return std::unexpected(std::move(problem));
        return value;
    }

    static std::string Write(const MemberType&, const void*);
    static std::string Read(std::string_view, const MemberType&, void*,
                            std::vector<std::string>* problems);
    static Json ToTree(const MemberType&, const void*);
    static void FromTree(const Json&, const MemberType&, void*, std::vector<std::string>& problems,
                         void* context = nullptr);
};

// Copies what a record describes, into one of the same class. Types that lead somewhere bring a
// CopyMember(from, to, list).
class MemberCopier final : public MemberList {
public:
    void Copy(const MemberType& type, const void* from, void* to);

private:
    void Member(std::string_view, void* to, const MemberType& type, const MemberNote&) override {
        Copy(type, places_[next_++], to);
    }

    void Record(const MemberType& type, void* from, void* to);

    std::vector<void*> places_;  // members of the originals, the innermost record's last
    std::size_t next_ = 0;
};
