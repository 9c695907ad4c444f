// The sections of the player's document. Each is plain data with a rule for merging, and is
// registered by its module:
//
//   struct PersistableState : PublicData {
//       void Members(MemberList& m) { m("points", points, AtLeast(0)); }
//       void MergeFromOther(const PersistableState& newest, const PersistableState* last);
//   };
//   AddSettings<PersistableState>(c, "userProgression", Table::Private)
//       .Publishes<PublicData>("userProgression");  // what other players may see
//
// The merge adds to the player's own section what the newest copy in the cloud has gained since the
// last known copy, which may be null. Any module can then use
// IUserSettingsGetter<PersistableState>.
//
// Keys mustn't contain a dot or a $, not even those of maps, because changes are sent to the cloud
// as paths. A section with such a key isn't synchronised, and a backup with it isn't restored.
#pragma once
#include "IUserSettings.h"
#include "IUserSettingsGetter.h"
#include "boot/di/Container.h"
#include "foundation/records/members.h"

#include <deque>
#include <vector>

enum class Table { Private, Public };  // other players can read the public table

struct SettingsSection {
    std::string key;
    Table table;
    TypeId type;
    const MemberType* members;

    std::shared_ptr<void> (*make)();
    void (*merge)(void* section, const void* newest, const void* last);
    void (*move)(void* from, void* to);

    std::vector<TypeId> mergeAfter = {};  // its merge reads these sections, so they come first

    // The part that other players may see: a base class of the section, stored under a key of its
    // own.
    struct {
        std::string key;
        const MemberType* members = nullptr;
        void* (*find)(void* section) = nullptr;
    } published = {};
};

// Reads a section from a backup, the cloud or a file into the object. Returns what is wrong, or an
// empty string.
std::string ReadSectionStrictly(const SettingsSection& section, const Json& values, void* object);

template <class T>
concept PersistableSettings =
    std::movable<T> && std::default_initializable<T> && MemberTypes::Record<T> &&
    requires(T section, const T& newest, const T* last) { section.MergeFromOther(newest, last); };

class SettingsSections {
public:
    template <class T> struct Added {
        SettingsSection& section;

        template <class Base>
            requires std::derived_from<T, Base>
        const Added& Publishes(std::string_view key) const {
            section.published = {std::string(key), &memberType<Base>, [](void* state) -> void* {
                                     return static_cast<Base*>(static_cast<T*>(state));
                                 }};
            return *this;
        }
        template <class... Others> const Added& MergesAfter() const {
            section.mergeAfter = {TypeId::Of<Others>()...};
            return *this;
        }
    };

    static SettingsSections& All();  // the sections of this program

    // Throws if the key or the type is already in use, unless it's the same section again.
    template <PersistableSettings T> Added<T> Add(std::string_view key, Table table) {
        return {AddSection({std::string(key), table, TypeId::Of<T>(), &memberType<T>,
                            []() -> std::shared_ptr<void> { return std::make_shared<T>(); },
                            [](void* section, const void* newest, const void* last) {
                                static_cast<T*>(section)->MergeFromOther(
                                    *static_cast<const T*>(newest), static_cast<const T*>(last));
                            },
                            [](void* from, void* to) {
                                *static_cast<T*>(to) = std::move(*static_cast<T*>(from));
                            }})};
    }

    // Each section comes after those in its mergeAfter. Throws if that isn't possible.
    std::vector<const SettingsSection*> InMergeOrder() const;

private:
    SettingsSection& AddSection(SettingsSection section);

    std::deque<SettingsSection> sections_;
};

template <class T> class UserSettingsGetter : public IUserSettingsGetter<T> {
public:
    explicit UserSettingsGetter(IUserSettings& userSettings) : userSettings_(userSettings) {}
    std::shared_ptr<T> Get() const override { return userSettings_.GetSettings<T>(); }

private:
    IUserSettings& userSettings_;
};

class UserSettingsGetterFactory {
public:
    explicit UserSettingsGetterFactory(IUserSettings& userSettings) : userSettings_(userSettings) {}
    template <class T> UserSettingsGetter<T> GetUserSettings() const {
        return UserSettingsGetter<T>(userSettings_);
    }

private:
    IUserSettings& userSettings_;
};

// Call this while modules are registered: all sections must exist before the first module is built.
template <PersistableSettings T>
SettingsSections::Added<T> AddSettings(Container& c, std::string_view key, Table table) {
    const auto added = SettingsSections::All().Add<T>(key, table);
    c.AddClass<UserSettingsGetter<T>, IUserSettings>(std::string(key).append(" (settings)"))
        .template As<IUserSettingsGetter<T>>();
    return added;
}
