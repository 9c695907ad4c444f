// The player's document: everything that modules remember about the player, in one section each.
#pragma once
#include "boot/di/TypeId.h"
#include "foundation/events/event.h"
#include "foundation/records/json.h"

#include <expected>
#include <memory>

class Routine;
struct SettingsSection;

// The two halves of the document as stored and sent: sections by key. A missing half is null.
struct SettingsTables {
    Json privateSettings, publicSettings;
};

struct IUserSettings {
    virtual ~IUserSettings() = default;

    Event<> SettingsSynced;  // the document has been synchronised with the cloud's copy
    Event<> SettingsMerged;  // with the cloud's copy; what is changed now is saved with it
    Event<> SettingsSaved;   // changes are on their way to the disk

    // The current section, to be changed in place; null if T isn't a section. Don't keep it: a
    // restored backup and a change of player bring new objects, and changes to the old ones are
    // lost. Only sections that were requested since the last save are written again.
    template <class T> std::shared_ptr<T> GetSettings() const {
        return std::static_pointer_cast<T>(FindSection(TypeId::Of<T>()));
    }
    // Call this after each change. It's written when the frame ends.
    virtual void SaveLocalSettings() = 0;
    // Replaces the section with a new one. To make that last, save afterwards.
    template <class T> void ResetSettings() { ResetSection(TypeId::Of<T>()); }

    struct LiveSection {
        const SettingsSection& section;
        std::shared_ptr<void> object;
    };
    virtual std::vector<LiveSection> GetAllSettings() const = 0;

    // Starts a synchronisation. The first one returns at once; the second one waits for its end.
    virtual void SyncUserSettings() = 0;
    virtual Routine SyncUserSettingsAndWaitForFinish() = 0;

    // The document as it is now, and back: {"privateSettings": …, "publicSettings": …}. Restores
    // everything or nothing, so that players are never mixed. The error says what was wrong with
    // which half.
    virtual SettingsTables UserSettingsToHashTable() const = 0;
    virtual std::expected<void, std::string> Restore(std::string_view userSettingsJson) = 0;
    virtual std::expected<void, std::string> Restore(const SettingsTables& tables) = 0;

    // Reads one section from such tables or text, or makes a new one. The player's own is
    // unchanged.
    template <class T> std::shared_ptr<T> GetSettingsFromRawData(const SettingsTables& raw) const {
        return std::static_pointer_cast<T>(ReadSection(TypeId::Of<T>(), raw));
    }
    template <class T> std::shared_ptr<T> GetSettingsFromRawData(std::string_view json) const {
        return GetSettingsFromRawData<T>(ReadTables(json));
    }

private:
    virtual std::shared_ptr<void> FindSection(TypeId type) const = 0;
    virtual void ResetSection(TypeId type) = 0;
    virtual std::shared_ptr<void> ReadSection(TypeId type, const SettingsTables& raw) const = 0;
    virtual SettingsTables ReadTables(std::string_view json) const = 0;
};
