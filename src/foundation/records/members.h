#pragma once
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>

// An enum that documents can refer to by name: NAMED_ENUM(Difficulty, Normal, Hard, Unknown = 9)
// Names that this program doesn't know are read as Unknown, if there is such a value. The program
// itself writes numbers, so if an enum is saved, a new value in the middle changes what old saves
// mean.
#define NAMED_ENUM(Name, ...)        \
    enum class Name { __VA_ARGS__ }; \
    [[maybe_unused]] constexpr std::string_view NamesOf(Name) { return #__VA_ARGS__; }

// Flags, in any combination: NAMED_FLAGS(Sides, None = 0, Left = 1, Top = 2)
#define NAMED_FLAGS(Name, ...)                                                                  \
    NAMED_ENUM(Name, __VA_ARGS__)                                                               \
    [[maybe_unused]] constexpr bool IsSetOfFlags(Name) { return true; }                         \
    [[maybe_unused]] constexpr Name operator|(Name a, Name b) { return Name(int(a) | int(b)); } \
    [[maybe_unused]] constexpr Name operator&(Name a, Name b) { return Name(int(a) & int(b)); }

class Json;
class MemberList;
struct SchemaNote;
template <class Base> class Kinds;

// How an empty member is written. Other modules add marks of their own. No two marks may share a
// bit: see marks.h and CharacterActionData.h.
namespace Mark {
enum : unsigned { LeaveOut = 1, WriteNull = 2 };
}

// What a record says about a member besides its name.
struct MemberNote {
    constexpr MemberNote(const char* text = "", unsigned marks = 0,
                         const SchemaNote* schema = nullptr)
        : description(text), marks(marks), schema(schema) {}

    constexpr MemberNote(unsigned marks) : MemberNote("", marks) {}
    const char* description;
    unsigned marks;
    const SchemaNote* schema;  // for the editor of configuration documents
    double minimum = -std::numeric_limits<double>::infinity();
    double maximum = std::numeric_limits<double>::infinity();
};

inline constexpr MemberNote noNote;

// m("lives", lives, Between(0, 5)): other numbers are refused, even inside a list or map.
constexpr MemberNote Between(double least, double most, MemberNote note = {}) {
    note.minimum = least;
    note.maximum = most;
    return note;
}
constexpr MemberNote AtLeast(double least, MemberNote note = {}) {
    return Between(least, note.maximum, note);
}

// Describes a type to visitors. There is one constant for each type.
struct MemberType {
    // Optional and Pointer must stay last: from Optional on, a whole document may be null.
    enum Kind : std::uint8_t {
        Boolean,
        Integer,
        Number,
        Text,
        Raw,
        Choice,
        AsText,
        Record,
        List,
        Map,
        Optional,
        Pointer
    };

    using Item = void (*)(void* self, std::string_view name, void* item);

    Kind kind;
    bool hasSign;
    bool isSetOfFlags;              // an enum that may have any number
    std::uint16_t size;             // if it can be copied as bytes, otherwise 0
    std::string_view names;         // of an enum: "Normal, Hard, Unknown = 9"
    const MemberType* elementType;  // what a list, map, optional or pointer holds
    // Copies a value. Null if its bytes are copied instead (size isn't 0), or its members or items
    // one by one.
    void (*copy)(const void* from, void* to, MemberList&);
    void (*members)(void* record, MemberList&);
    void (*beforeWriting)(void* record);
    void (*afterReading)(void* record);
    void (*clear)(void* holder, std::size_t coming);
    void* (*add)(void* holder, std::string_view name);  // name: a map's key or the id of a class
    // For pointers: adds an object of the original's class.
    void* (*addSameClass)(void* holder, const void* original);
    void (*forEach)(void* holder, Item call, void* self);
    std::string (*toText)(const void*);
    bool (*fromText)(std::string_view, void*, MemberList&);
    const std::type_info* type;  // only set for records, enums and types with FromText
};

template <class T> constexpr MemberType MemberTypeOf();
template <class T> inline constexpr MemberType memberType = MemberTypeOf<T>();

// The base of all visitors: readers, writers, copiers, lists.
class MemberList {
public:
    template <class T>
    void operator()(std::string_view name, T& member, const MemberNote& note = noNote) {
        VisitMember(name, &member, memberType<T>, note);
    }

    virtual void VisitMember(std::string_view name, void* member, const MemberType&,
                             const MemberNote&) = 0;

    // Reports what was expected. Readers add the position in the document.
    virtual void ReportError(std::string_view) {}
    void* context = nullptr;  // the engine's nodes, for a Ref

protected:
    ~MemberList() = default;
};

// ---------------------------------------------------------------- how the tables are made
namespace MemberTypes {
template <class T>
concept Optional = requires(T v) { v.has_value(); };
template <class T>
concept Pointer = requires(T v) {
    typename T::element_type;
    v.get();
};
template <class T>
concept Map = requires(T v) { typename T::mapped_type; };
template <class T>
concept List = requires(T v) { v.emplace_back(); };
template <class T>
concept Record = requires(T v, MemberList& m) { v.Members(m); };
template <class T>
concept HasCopyMember = requires(T v, MemberList& m) { CopyMember(v, v, m); };
template <class T>
concept HasFromText = requires(T v) { FromText(std::string_view(), v); } ||
                      requires(T v, MemberList& m) { FromText(std::string_view(), v, m); };

// Whether assignment is enough to copy it: it contains no records, no pointers, and no types with a
// CopyMember.
template <class T> constexpr bool Plain() {
    if constexpr (Record<T> || HasCopyMember<T> || Pointer<T>)
        return false;
    else if constexpr (Optional<T>)
        return Plain<typename T::value_type>();
    else if constexpr (Map<T>)
        return Plain<typename T::mapped_type>();
    else if constexpr (List<T>)
        return Plain<typename T::value_type>();
    else
        return true;
}

// Whether all numbers in a list such as "Normal, Hard = 7" are plain digits, not expressions.
constexpr bool HasPlainNumbers(std::string_view names) {
    bool number = false;
    for (const char c : names) {
        if (c == '=' || c == ',')
            number = c == '=';
        else if (number && c != ' ' && c != '-' && (c < '0' || c > '9'))
            return false;
    }
    return true;
}

template <class T> void Assign(const void* from, void* to, MemberList&) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

template <class T> constexpr MemberType Start(MemberType::Kind kind) {
    MemberType t{};
    t.kind = kind;
    if constexpr (HasCopyMember<T>)
        t.copy = [](const void* a, void* b, MemberList& m) {
            CopyMember(*static_cast<const T*>(a), *static_cast<T*>(b), m);
        };
    else if constexpr (Plain<T>() && std::is_trivially_copyable_v<T>)
        t.size = sizeof(T);
    else if constexpr (Plain<T>())
        t.copy = Assign<T>;
    return t;
}

template <class T> constexpr MemberType IntegerOf() {
    static_assert(std::is_signed_v<T> || sizeof(T) < 8,
                  "Documents hold signed 64-bit numbers: use std::int64_t");
    MemberType t = Start<T>(MemberType::Integer);
    t.hasSign = std::is_signed_v<T>;
    return t;
}

template <class T> constexpr MemberType ChoiceOf() {
    static_assert(HasPlainNumbers(NamesOf(T())),
                  "Write the numbers of a named enumeration as they are: 8, not 1 << 3");
    MemberType t = Start<T>(MemberType::Choice);
    t.type = &typeid(T);
    t.names = NamesOf(T());
    t.hasSign = std::is_signed_v<std::underlying_type_t<T>>;
    t.isSetOfFlags = requires(T v) { IsSetOfFlags(v); };
    return t;
}

template <class T> constexpr MemberType RecordOf() {
    MemberType t = Start<T>(MemberType::Record);
    t.type = &typeid(T);
    t.members = [](void* v, MemberList& m) { static_cast<T*>(v)->Members(m); };
    if constexpr (requires(T v) { v.BeforeMembersWritten(); })
        t.beforeWriting = [](void* v) { static_cast<T*>(v)->BeforeMembersWritten(); };
    if constexpr (requires(T v) { v.OnMembersRead(); })
        t.afterReading = [](void* v) { static_cast<T*>(v)->OnMembersRead(); };
    return t;
}

template <class T> constexpr MemberType TextForm() {
    MemberType t = Start<T>(MemberType::AsText);
    t.type = &typeid(T);
    t.toText = [](const void* v) { return ToText(*static_cast<const T*>(v)); };
    t.fromText = [](std::string_view text, void* v, MemberList& m) {
        if constexpr (requires(T& v) { FromText(text, v, m); })
            return FromText(text, *static_cast<T*>(v), m);
        else
            return FromText(text, *static_cast<T*>(v));
    };
    return t;
}

template <class T, class Inside> constexpr MemberType MakeHolderType(MemberType::Kind kind) {
    MemberType t = Start<T>(kind);
    t.elementType = &memberType<Inside>;
    return t;
}

template <class T> constexpr MemberType OptionalOf() {
    MemberType t = MakeHolderType<T, typename T::value_type>(MemberType::Optional);
    t.clear = [](void* v, std::size_t) { static_cast<T*>(v)->reset(); };
    t.add = [](void* v, std::string_view) -> void* { return &static_cast<T*>(v)->emplace(); };
    t.forEach = [](void* v, MemberType::Item call, void* self) {
        if (auto& held = *static_cast<T*>(v)) call(self, {}, &*held);
    };
    return t;
}

template <class T> constexpr MemberType PointerTo() {
    using Base = typename T::element_type;
    MemberType t = MakeHolderType<T, Base>(MemberType::Pointer);
    t.clear = [](void* v, std::size_t) { static_cast<T*>(v)->reset(); };
    t.add = [](void* v, std::string_view id) -> void* {
        auto& held = *static_cast<T*>(v);
        held = Kinds<Base>::Make(id);
        return held.get();
    };
    t.addSameClass = [](void* v, const void* original) -> void* {
        auto& held = *static_cast<T*>(v);
        held = Kinds<Base>::MakeSameClass(*static_cast<const Base*>(original));
        return held.get();
    };
    t.forEach = [](void* v, MemberType::Item call, void* self) {
        if (auto& held = *static_cast<T*>(v)) call(self, Kinds<Base>::IdOf(*held), held.get());
    };
    return t;
}

template <class T> constexpr MemberType MapOf() {
    MemberType t = MakeHolderType<T, typename T::mapped_type>(MemberType::Map);
    t.clear = [](void* v, std::size_t) { static_cast<T*>(v)->clear(); };
    t.add = [](void* v, std::string_view name) -> void* {
        auto& item = (*static_cast<T*>(v))[std::string(name)];
        item = typename T::mapped_type();  // if a name is repeated, the last value wins
        return &item;
    };
    t.forEach = [](void* v, MemberType::Item call, void* self) {
        for (auto& [name, item] : *static_cast<T*>(v)) call(self, name, &item);
    };
    return t;
}

template <class T> constexpr MemberType ListOf() {
    static_assert(std::is_reference_v<decltype(T().back())>,
                  "std::vector<bool> has no real items: use std::deque<bool>");
    MemberType t = MakeHolderType<T, typename T::value_type>(MemberType::List);
    t.clear = [](void* v, std::size_t coming) {
        auto& all = *static_cast<T*>(v);
        all.clear();
        if constexpr (requires { all.reserve(coming); }) all.reserve(coming);
    };
    t.add = [](void* v, std::string_view) -> void* { return &static_cast<T*>(v)->emplace_back(); };
    t.forEach = [](void* v, MemberType::Item call, void* self) {
        for (auto& item : *static_cast<T*>(v)) call(self, {}, &item);
    };
    return t;
}
}  // namespace MemberTypes

template <class T> constexpr MemberType MemberTypeOf() {
    using namespace MemberTypes;
    if constexpr (std::is_same_v<T, bool>)
        return Start<T>(MemberType::Boolean);
    else if constexpr (std::is_integral_v<T>)
        return IntegerOf<T>();
    else if constexpr (std::is_same_v<T, float> || std::is_same_v<T, double>)
        return Start<T>(MemberType::Number);
    else if constexpr (std::is_same_v<T, std::string>)
        return Start<T>(MemberType::Text);
    else if constexpr (std::is_same_v<T, Json>)
        return Start<T>(MemberType::Raw);
    else if constexpr (requires(T v) { NamesOf(v); })
        return ChoiceOf<T>();
    else if constexpr (Record<T>)
        return RecordOf<T>();
    else if constexpr (HasFromText<T>)
        return TextForm<T>();
    else if constexpr (Optional<T>)
        return OptionalOf<T>();
    else if constexpr (Pointer<T>)
        return PointerTo<T>();
    else if constexpr (Map<T>)
        return MapOf<T>();
    else if constexpr (List<T>)
        return ListOf<T>();
    else
        static_assert(!sizeof(T), "Give this type a Members function, or ToText and FromText");
}
