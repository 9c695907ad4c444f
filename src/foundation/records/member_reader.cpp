#include "choice_names.h"
#include "foundation/log/log.h"
#include "foundation/log/metrics.h"
#include "foundation/text/strings.h"
#include "json_serializer.h"
#include "json_sources.h"
#include "type_name.h"
#include "unknown_kinds.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>
#include <utility>

namespace {
constexpr LogCategory jsonLog{"JSON"};

// ---------------------------------------------------------------- numbers and choices
template <class T> bool StoreIntegerAs(T stored, void* member, std::int64_t number) {
    stored = T(number);
    if (std::int64_t(stored) != number) return false;
    std::memcpy(member, &stored, sizeof stored);
    return true;
}

bool StoreInteger(const MemberType& type, void* member, std::int64_t number) {
    const auto storeAs = [&](auto as) { return StoreIntegerAs(as, member, number); };
    switch (type.size) {
        case 1: return type.hasSign ? storeAs(std::int8_t()) : storeAs(std::uint8_t());
        case 2: return type.hasSign ? storeAs(std::int16_t()) : storeAs(std::uint16_t());
        case 4: return type.hasSign ? storeAs(std::int32_t()) : storeAs(std::uint32_t());
        default: return storeAs(std::int64_t());
    }
}

bool StoreNumber(const MemberType& type, void* member, double number) {
    const auto storeAs = [&]<class T>(T stored) {
        if (!(std::abs(number) <= std::numeric_limits<T>::max())) return false;
        stored = T(number);
        std::memcpy(member, &stored, sizeof stored);
        return true;
    };
    return type.size == sizeof(float) ? storeAs(float()) : storeAs(double());
}

// ---------------------------------------------------------------- what was expected
std::string DescribeFormat(const MemberType& type) {
    switch (type.kind) {
        case MemberType::AsText: return "text";
        case MemberType::List: return "list";
        case MemberType::Record:
        case MemberType::Map:
        case MemberType::Pointer: return "table";
        case MemberType::Optional: return DescribeFormat(*type.elementType);
        default: return NameOf(type);
    }
}

// The names of a record's members, to show them when one is misspelt.
struct NameList final : MemberList {
    std::vector<std::string_view> names;

    void VisitMember(std::string_view name, void*, const MemberType&, const MemberNote&) override {
        names.push_back(name);
    }

    bool Contains(std::string_view name) const {
        return name == "_type_" || name == "$type" || std::ranges::find(names, name) != names.end();
    }
};

// ---------------------------------------------------------------- the reader
template <class Source> class MemberReader final : public MemberList {
public:
    using At = typename Source::At;

    MemberReader(Source from, JsonText::Form form, bool strict)
        : from_(from),
          isContent_(form != JsonText::Plain),
          reportsUnknownNames_(form == JsonText::Content),
          reportsUnknownKinds_(strict || reportsUnknownNames_) {}

    void ReportError(std::string_view expected) override {
        if (++wrong_ <= maxReported) reported_.push_back({at_, std::string(expected)});
    }

    // Returns false if the value as a whole doesn't fit the type.
    bool Read(At at, const MemberType& type, void* value) {
        at_ = at;
        const Node::Kind kind = from_.Is(at);
        if (kind == Node::Null) return ReadNull(type, value);
        switch (type.kind) {
            case MemberType::Boolean: return ReadBool(kind, value);
            case MemberType::Integer: return ReadInteger(kind, type, value);
            case MemberType::Number: return ReadNumber(kind, type, value);
            case MemberType::Text: return ReadText(kind, value);
            case MemberType::Raw: *static_cast<Json*>(value) = from_.Tree(at); return true;
            case MemberType::Choice: return ReadChoice(type, value);
            case MemberType::AsText: return ReadAsText(kind, type, value);
            case MemberType::Record: return IsTable(kind) && ReadRecord(at, type, value);
            case MemberType::List: return ReadList(kind, type, value);
            case MemberType::Map: return IsTable(kind) && ReadMap(type, value);
            case MemberType::Optional: return ReadOptional(type, value);
            case MemberType::Pointer: return IsTable(kind) && ReadPointer(type, value);
        }
        return false;
    }

    // If the outermost value doesn't fit, the whole document is refused, even if it's just null.
    bool ReadTop(const MemberType& type, void* value) {
        const bool mayBeNull = type.kind >= MemberType::Optional || type.kind == MemberType::Raw;
        at_ = from_.Top();
        if (from_.Is(at_) == Node::Null && !mayBeNull)
            return Refuse(DescribeFormat(type) + " expected");
        return Read(at_, type, value);
    }

    // One line for each member that couldn't be read: "line 7, episodes[3].cost: number expected"
    std::vector<std::string> Problems() const {
        std::vector<std::string> lines;
        for (const auto& [at, expected] : reported_) lines.push_back(from_.Where(at) + expected);
        if (wrong_ > maxReported)
            lines.push_back("and " + std::to_string(wrong_ - maxReported) + " more like these");
        return lines;
    }

private:
    using Node = JsonText::Node;
    static constexpr std::size_t maxReported = 100;  // finding the place of each one is slow

    struct Problem {
        At at;
        std::string expected;
    };

    [[gnu::cold]] bool Refuse(std::string_view expected) {
        ReportError(expected);
        return false;
    }

    bool IsTable(Node::Kind kind) { return kind == Node::Table || Refuse("table expected"); }

    void VisitMember(std::string_view name, void* member, const MemberType& type,
                     const MemberNote& note) override {
        const At at = from_.Find(table_, name);
        if (!at) return;
        ++found_;
        if (&note == &noNote && ReadPlain(at, type, member)) return;
        const At record = std::exchange(at_, at);
        const MemberNote* const outerNote = std::exchange(note_, &note);
        if (type.kind == MemberType::Raw && !IsRaw(from_.Is(at)))
            ReportError("list or table expected");
        else
            Read(at, type, member);
        note_ = outerNote;
        at_ = record;  // later problems aren't about this member
    }

    // Json members only accept lists, tables and null, because nothing else could be written again.
    static bool IsRaw(Node::Kind kind) { return kind >= Node::List || kind == Node::Null; }

    // A shortcut for the most frequent values. Also returns false if something may be wrong.
    [[gnu::always_inline]] bool ReadPlain(At at, const MemberType& type, void* value) {
        if (!from_.IsPlain(at)) return false;
        const Node::Kind kind = from_.Is(at);
        std::int64_t whole = 0;
        switch (type.kind) {
            case MemberType::Integer:
                return type.size == sizeof(int) && type.hasSign && from_.ReadInteger(at, whole) &&
                       StoreIntegerAs(int(), value, whole);
            case MemberType::Boolean:
                if (kind != Node::True && kind != Node::False) return false;
                *static_cast<bool*>(value) = kind == Node::True;
                return true;
            case MemberType::Text:
                if (kind != Node::Text) return false;
                *static_cast<std::string*>(value) = from_.Text(at, buffer_);
                return true;
            default: return false;
        }
    }

    // Null clears whatever can be empty. A record in a record keeps its default values.
    [[gnu::noinline]] bool ReadNull(const MemberType& type, void* value) {
        switch (type.kind) {
            case MemberType::Text: static_cast<std::string*>(value)->clear(); return true;
            case MemberType::Raw: *static_cast<Json*>(value) = {}; return true;
            case MemberType::Record: return true;
            default:
                if (!type.clear) return Refuse(DescribeFormat(type) + " expected");
                type.clear(value, 0);
                return true;
        }
    }

    bool ReadBool(Node::Kind kind, void* value) {
        if (kind != Node::True && kind != Node::False) return Refuse("true or false expected");
        *static_cast<bool*>(value) = kind == Node::True;
        return true;
    }

    // Also accepts integers in quotes, and fractions without quotes, which are rounded (halves to
    // even).
    bool ReadInteger(Node::Kind kind, const MemberType& type, void* value) {
        std::int64_t whole = 0;
        bool good = from_.ReadInteger(at_, whole);
        if (!good && kind == Node::Text)
            good = JsonNumbers::ReadInteger(Trimmed(from_.Text(at_, buffer_)), whole);
        if (!good && kind == Node::Number) {
            const double rounded = std::nearbyint(from_.Number(at_));
            if (!(rounded >= -0x1p63 && rounded < 0x1p63)) return Refuse("smaller number expected");
            whole = std::int64_t(rounded);
            good = true;
        }
        if (!good) return Refuse("whole number expected");
        return (note_ == &noNote || IsPossible(double(whole))) &&
               (StoreInteger(type, value, whole) || Refuse("number in range expected"));
    }

    bool ReadNumber(Node::Kind kind, const MemberType& type, void* value) {
        if (kind != Node::Number) return Refuse("number expected");
        const double number = from_.Number(at_);
        return (note_ == &noNote || IsPossible(number)) &&
               (StoreNumber(type, value, number) || Refuse("number in range expected"));
    }

    bool IsPossible(double number) {
        if (number >= note_->minimum && number <= note_->maximum) return true;
        const bool isOpen = note_->maximum == noNote.maximum;
        return Refuse(
            Format(isOpen ? "number of at least {0} expected" : "number from {0} to {1} expected",
                   note_->minimum, note_->maximum));
    }

    bool ReadText(Node::Kind kind, void* value) {
        if (kind >= Node::List) return Refuse("text expected");
        *static_cast<std::string*>(value) = from_.Text(at_, buffer_);
        return true;
    }

    // Accepts a number or a name. Unknown names become "Unknown" if the enum has that value.
    [[gnu::noinline]] bool ReadChoice(const MemberType& type, void* value) {
        const std::string_view said = from_.Text(at_, buffer_);
        std::int64_t number = 0;
        std::optional<std::int64_t> choice;
        if (JsonNumbers::ReadInteger(said, number)) {
            choice =
                type.isSetOfFlags
                    ? number
                    : FindChoice(type.names, [&](auto, std::int64_t is) { return is == number; });
        } else {
            choice = FindChoice(type.names, [&](auto name, auto) { return IsNamed(name, said); });
            if (!choice) choice = UnknownChoice(type, said);
        }
        return (choice && StoreInteger(type, value, *choice)) ||
               Refuse(DescribeFormat(type) + " expected");
    }

    // In content files an enum name may start in lower case.
    bool IsNamed(std::string_view name, std::string_view said) const {
        if (name == said) return true;
        return isContent_ && !said.empty() && name.substr(1) == said.substr(1) &&
               name[0] == (said[0] & ~32);
    }

    std::optional<std::int64_t> UnknownChoice(const MemberType& type, std::string_view said) const {
        const auto unknown =
            FindChoice(type.names, [](auto name, auto) { return name == "Unknown"; });
        if (unknown)
            Log::Warning(jsonLog,
                         "EnumEncoder: Unknown enum received for: {0} (object value: {1}). "
                         "Defaulting value to 'Unknown', since enum has this defined.",
                         NameOf(*type.type), said);
        return unknown;
    }

    // FromText may already have reported the problem.
    [[gnu::noinline]] bool ReadAsText(Node::Kind kind, const MemberType& type, void* value) {
        if (kind >= Node::List) return Refuse("text expected");
        const At at = at_;
        const std::size_t before = wrong_;
        const bool good = type.fromText(from_.Text(at, buffer_), value, *this);
        at_ = at;
        if (!good && wrong_ == before) ReportError("text in a different format expected");
        return wrong_ == before;
    }

    [[gnu::noinline]] bool ReadRecord(At at, const MemberType& type, void* record) {
        const auto outerTable = std::exchange(table_, from_.Open(at));
        const std::size_t outerFound = std::exchange(found_, 0);
        type.members(record, *this);
        if (reportsUnknownNames_ && found_ < from_.Size(at)) ReportUnknownNames(at, type, record);
        table_ = outerTable;
        found_ = outerFound;
        if (type.afterReading) type.afterReading(record);
        return true;
    }

    void ReportUnknownNames(At at, const MemberType& type, void* record) {
        NameList known;
        type.members(record, known);
        from_.Each(at, [&](std::string_view name, At value) {
            if (known.Contains(name)) return;
            at_ = value;
            ReportError("unknown name (known: " + Joined(known.names) + ")");
        });
    }

    [[gnu::noinline]] bool ReadList(Node::Kind kind, const MemberType& type, void* list) {
        if (kind != Node::List) return Refuse("list expected");
        const At at = at_;
        type.clear(list, from_.Size(at));
        const MemberType& inside = *type.elementType;
        const bool mayBePlain = note_ == &noNote;
        from_.Each(at, [&](auto, At item) {
            void* const value = type.add(list, {});
            if (!mayBePlain || !ReadPlain(item, inside, value)) Read(item, inside, value);
        });
        return true;
    }

    [[gnu::noinline]] bool ReadMap(const MemberType& type, void* map) {
        type.clear(map, 0);
        from_.Each(at_, [&](std::string_view name, At item) {
            Read(item, *type.elementType, type.add(map, name));
        });
        return true;
    }

    // An empty optional stays empty if the value can't be read.
    [[gnu::noinline]] bool ReadOptional(const MemberType& type, void* optional) {
        struct Inner {
            MemberReader& reader;
            At at;
            const MemberType& type;
            bool held, good;
        } inner{*this, at_, *type.elementType, false, false};

        const auto read = [](void* self, std::string_view, void* item) {
            auto& [reader, at, type, held, good] = *static_cast<Inner*>(self);
            held = true;
            good = reader.Read(at, type, item);
        };
        type.forEach(optional, read, &inner);
        if (inner.held) return inner.good;
        read(&inner, {}, type.add(optional, {}));
        if (!inner.good) type.clear(optional, 0);
        return inner.good;
    }

    // "$type" takes precedence over "_type_". Without a known id, creates the declared class.
    [[gnu::noinline]] bool ReadPointer(const MemberType& type, void* pointer) {
        const At at = at_;
        auto members = from_.Open(at);
        void* made = nullptr;
        At id{};
        for (const std::string_view name : {"$type", "_type_"}) {
            const At there = made ? At() : from_.Find(members, name);
            if (!there) continue;
            id = there;
            made = type.add(pointer, from_.Text(id, buffer_));
        }
        if (made) return ReadRecord(at, *type.elementType, made);
        made = type.add(pointer, {});
        Json* const originalJson = made ? FindOriginalJson(*type.elementType->type, made) : nullptr;
        if (!made || (reportsUnknownKinds_ && (id || originalJson)))
            ReportError("known \"_type_\" expected");
        if (originalJson) *originalJson = from_.Tree(at);
        return made && (originalJson || ReadRecord(at, *type.elementType, made));
    }

    const Source from_;
    const bool isContent_, reportsUnknownNames_, reportsUnknownKinds_;
    typename Source::Table table_;  // of the record that is being read
    std::size_t found_ = 0;         // how many of its members were found
    const MemberNote* note_ = &noNote;
    At at_{};
    std::string buffer_;
    std::vector<Problem> reported_;
    std::size_t wrong_ = 0;
};

// Reads a whole document. Returns why nothing could be read (if Strict, the first problem), or an
// empty string. All other problems go to the list or, if there is none, to the log.
template <class Source> std::string ReadDocument(Source from, const MemberType& type, void* value,
                                                 JsonSerializer::Reading reading,
                                                 std::vector<std::string>* problems) {
    const bool strict = reading == JsonSerializer::Strict;
    MemberReader reader(from, JsonText::Plain, strict);
    const bool good = reader.ReadTop(type, value);
    const std::vector<std::string> found = reader.Problems();
    if (!found.empty() && (!good || strict)) return found.front();
    if (problems)
        problems->insert(problems->end(), found.begin(), found.end());
    else
        for (const std::string& problem : found) Log::Warning(jsonLog, "{0}", problem);
    return {};
}
}  // namespace

std::string_view NameOfNumber(std::string_view names, std::int64_t number) {
    std::string_view found;
    FindChoice(names, [&](std::string_view name, std::int64_t is) {
        if (is == number) found = name;
        return is == number;
    });
    return found;
}

std::string JsonSerializer::Read(std::string_view text, const MemberType& type, void* value,
                                 std::vector<std::string>* problems, Reading reading) {
    const Metrics::Scope scope([&] { return "Decode(" + NameOf(type) + ")"; });
    const auto parsed = JsonText::Parse(text);
    return parsed ? ReadDocument(TextSource(*parsed), type, value, reading, problems)
                  : parsed.error();
}

std::string JsonSerializer::Read(const Json& tree, const MemberType& type, void* value,
                                 Reading reading) {
    const Metrics::Scope scope([&] { return "HashtableToObject(" + NameOf(type) + ")"; });
    return ReadDocument(TreeSource(tree), type, value, reading, nullptr);
}

void JsonSerializer::Apply(const Json& tree, const MemberType& type, void* value) {
    if (tree.Is() == Json::Kind::Null) return;
    const std::string problem = Read(tree, type, value);
    if (!problem.empty()) Log::Warning(jsonLog, "{0}", problem);
}

void JsonSerializer::ApplyAsList(const Json& tree, const MemberType& type, void* list) {
    Apply(tree.Is() == Json::Kind::Table ? Json::List({tree}) : tree, type, list);
}

void JsonSerializer::FromTree(const Json& tree, const MemberType& type, void* value,
                              std::vector<std::string>& problems, void* context) {
    MemberReader reader(TreeSource(tree), JsonText::Plain, false);
    reader.context = context;
    reader.Read(&tree, type, value);
    std::ranges::move(reader.Problems(), std::back_inserter(problems));
}

void JsonText::Entry::Read(const MemberType& type, void* value, std::vector<std::string>& problems,
                           void* context) const {
    MemberReader reader(TextSource(*in_), in_->form, false);
    reader.context = context;
    reader.Read(at_, type, value);
    std::ranges::move(reader.Problems(), std::back_inserter(problems));
}
