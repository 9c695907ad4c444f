#pragma once
#include "members.h"

#include <initializer_list>
#include <memory>

// What Kinds knows about one kind, whatever its base. kind_table.h tells the rest.
class KindTable {
public:
    using Make = void* (*)();  // a new object, as a pointer to the kind's base
    using Interfaces = std::initializer_list<const std::type_info*>;

    // A base that describes no members gives null for them.
    KindTable(const std::type_info& base, const MemberType* members, void (*drop)(void* object));
    ~KindTable();
    KindTable(const KindTable&) = delete;

    // A class or an id that is there already, or any after the first use, is an error.
    void Add(std::string_view id, const std::type_info& type, Make make, MemberNote note,
             const char* file, Interfaces interfaces);

    Make Find(std::string_view id) const;
    std::string_view FindId(const std::type_info& type) const;

    // An object of the base itself has no id, and may do without being registered: then there is no
    // Make for it. Any other class has to be, or what is written of it could never be read.
    Make MakeOf(const std::type_info& type) const;
    std::string_view IdOf(const std::type_info& type) const;

    struct Entries;
    const Entries& All() const { return *entries_; }

private:
    std::unique_ptr<Entries> entries_;
};

// The kind in which a class is registered.
template <class T> inline const KindTable* kindOf = nullptr;

// The classes of one kind under the ids that documents give them: Kinds<Action>::Add<Say>("say").
// Filled by the modules' Register...() functions before the first document is read; from then on
// only read, from any thread.
template <class Base> class Kinds {
public:
    // The note is about the class, and the interfaces are those by which it can be looked for.
    // Objects of a class with an empty id are written without one and read as the declared class.
    template <class T, class... Interfaces>
        requires std::is_base_of_v<Base, T> && (std::is_base_of_v<Interfaces, T> && ...)
    static void Add(std::string_view id, MemberNote note = {},
                    const char* file = __builtin_FILE()) {
        static_assert(std::is_same_v<Base, T> || std::has_virtual_destructor_v<Base>,
                      "The base class needs a virtual destructor");
        static_assert(
            !requires(T t) { t.OnMembersRead(); } || requires(Base b) { b.OnMembersRead(); },
            "OnMembersRead must be virtual in the base class, or nobody calls it");
        static_assert(
            !requires(T t) { t.BeforeMembersWritten(); } ||
                requires(Base b) { b.BeforeMembersWritten(); },
            "BeforeMembersWritten must be virtual in the base class, or nobody calls it");
        Table().Add(id, typeid(T), [] { return static_cast<void*>(static_cast<Base*>(new T)); },
                    note, file, {&typeid(Interfaces)...});
        kindOf<T> = &Table();
    }

    // Nothing when nobody knows the id. Without an id the declared class, unless it is abstract.
    static std::unique_ptr<Base> Make(std::string_view id) {
        const KindTable::Make make = Table().Find(id);
        return make || id.empty() ? MakeFrom(make) : nullptr;
    }

    // A new object of the same class.
    static std::unique_ptr<Base> MakeLike(const Base& original) {
        return MakeFrom(Table().MakeOf(typeid(original)));
    }

    static std::string_view IdOf(const Base& object) { return Table().IdOf(typeid(object)); }

    static KindTable& Table() {
        static KindTable table(typeid(Base), MembersOfBase(),
                               [](void* object) { delete static_cast<Base*>(object); });
        return table;
    }

private:
    static std::unique_ptr<Base> MakeFrom(KindTable::Make make) {
        if (make) return std::unique_ptr<Base>(static_cast<Base*>(make()));
        if constexpr (std::is_default_constructible_v<Base>)  // never true of an abstract class
            return std::make_unique<Base>();
        else
            return nullptr;
    }

    static constexpr const MemberType* MembersOfBase() {
        if constexpr (MemberTypes::Record<Base>)
            return &memberType<Base>;
        else
            return nullptr;
    }
};
