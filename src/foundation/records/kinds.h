#pragma once
#include "members.h"

#include <initializer_list>
#include <memory>

// The part of Kinds that doesn't depend on the base class. For more details see kind_table.h.
class KindTable {
public:
    using Make = void* (*)();  // creates an object, returns a pointer to the base
    using Interfaces = std::initializer_list<const std::type_info*>;

    // "members" is null if the base describes none.
    KindTable(const std::type_info& base, const MemberType* members, void (*drop)(void* object));
    ~KindTable();
    KindTable(const KindTable&) = delete;

    // Throws if the class or the id is already registered, or if the table has been used.
    void Add(std::string_view id, const std::type_info& type, Make make, MemberNote note,
             const char* file, Interfaces interfaces);

    Make Find(std::string_view id) const;
    std::string_view FindId(const std::type_info& type) const;

    // Both throw if the class isn't registered, because its objects could never be read again. The
    // base class itself needn't be registered: MakeOf then returns null. IdOf always returns an
    // empty id for it.
    Make MakeOf(const std::type_info& type) const;
    std::string_view IdOf(const std::type_info& type) const;

    struct Entries;
    const Entries& All() const { return *entries_; }

private:
    std::unique_ptr<Entries> entries_;
};

// The kind that a class is registered for.
template <class T> inline const KindTable* kindOf = nullptr;

// The classes of one kind, by the ids that documents use: Kinds<Action>::Add<Say>("say"). The
// modules' Register...() functions fill it before the first document is read; after that it never
// changes, and any thread may read it.
template <class Base> class Kinds {
public:
    // The note describes the class; the interfaces are those that it can be found by. If the id is
    // empty, objects are written without one and read as the declared class.
    template <class T, class... Interfaces>
        requires std::is_base_of_v<Base, T> && (std::is_base_of_v<Interfaces, T> && ...)
    static void Add(std::string_view id, MemberNote note = {},
                    const char* file = __builtin_FILE()) {
        static_assert(std::is_same_v<Base, T> || std::has_virtual_destructor_v<Base>,
                      "The base class needs a virtual destructor");
        static_assert(
            !requires(T t) { t.OnMembersRead(); } || requires(Base b) { b.OnMembersRead(); },
            "OnMembersRead must be virtual in the base class, or it is never called");
        static_assert(
            !requires(T t) { t.BeforeMembersWritten(); } ||
                requires(Base b) { b.BeforeMembersWritten(); },
            "BeforeMembersWritten must be virtual in the base class, or it is never called");
        Table().Add(id, typeid(T), [] { return static_cast<void*>(static_cast<Base*>(new T)); },
                    note, file, {&typeid(Interfaces)...});
        kindOf<T> = &Table();
    }

    // Null if the id is unknown. Without an id, creates the declared class unless that's abstract.
    static std::unique_ptr<Base> Make(std::string_view id) {
        const KindTable::Make make = Table().Find(id);
        return make || id.empty() ? MakeFrom(make) : nullptr;
    }

    // A new object of the same class.
    static std::unique_ptr<Base> MakeSameClass(const Base& original) {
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
