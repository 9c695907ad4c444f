#pragma once
#include <atomic>
#include <memory>
#include <string_view>
#include <type_traits>
#include <typeinfo>

// What Kinds knows about one kind, whatever its base.
class KindTable {
public:
    using Make = void* (*)();
    // An id that is there already, or any after the first use, is an error.
    void Add(std::string_view id, const std::type_info& type, Make make);
    Make Find(std::string_view id) const;
    std::string_view IdOf(const std::type_info& type) const;

private:
    struct Entries;
    std::shared_ptr<Entries> entries_;
    mutable std::atomic<bool> used_ = false;
};

// The classes of one kind under the ids that documents give them: Kinds<Action>::Add<Say>("say").
// Filled by the modules' Register...() functions before the first document is read; from then on
// only read, from any thread.
template <class Base> class Kinds {
public:
    template <class T>
        requires std::is_base_of_v<Base, T>
    static void Add(std::string_view id) {
        static_assert(
            !requires(T t) { t.OnMembersRead(); } || requires(Base b) { b.OnMembersRead(); },
            "OnMembersRead must be virtual in the base class, or nobody calls it");
        static_assert(
            !requires(T t) { t.BeforeMembersWritten(); } ||
                requires(Base b) { b.BeforeMembersWritten(); },
            "BeforeMembersWritten must be virtual in the base class, or nobody calls it");
        Table().Add(id, typeid(T), [] { return static_cast<void*>(static_cast<Base*>(new T)); });
    }

    static std::unique_ptr<Base> Make(std::string_view id) {
        const auto make = Table().Find(id);
        return std::unique_ptr<Base>(make ? static_cast<Base*>(make()) : nullptr);
    }

    static std::string_view IdOf(const Base& object) { return Table().IdOf(typeid(object)); }

private:
    static KindTable& Table() {
        static KindTable table;
        return table;
    }
};
