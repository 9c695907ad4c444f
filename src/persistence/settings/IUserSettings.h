// The player's document: what the modules store about the player, each in a section of its own.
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
    Event<> SettingsMerged;  // merged with the cloud's copy; changes made now are saved with it
    Event<> SettingsSaved;   // changes are on their way to the disk

    // The current section, to be changed in place; null if T isn't a section. Don't keep it:
    // restoring a backup creates new objects, and changes to the old ones are lost. A save only
    // updates sections that were requested since the last save, or that are still held.
    template <class T> std::shared_ptr<T> GetSettings() const {
        return std::static_pointer_cast<T>(FindSection(TypeId::Of<T>()));
    }
    // Call this after each change. The document is stored in the preferences when the frame ends.
    virtual void SaveLocalSettings() = 0;
    // Replaces the section with a new one. Save afterwards, otherwise the old one may return at the
    // next start.
    template <class T> void ResetSettings() { ResetSection(TypeId::Of<T>()); }

    struct LiveSection {
        const SettingsSection& section;
        std::shared_ptr<void> object;
    };
    virtual std::vector<LiveSection> GetAllSettings() const = 0;

    // Both start a synchronisation. Only the second function waits until it has ended.
    virtual void SyncUserSettings() = 0;
    virtual Routine SyncUserSettingsAndWaitForFinish() = 0;

    // Returns a copy of the current document.
    virtual SettingsTables UserSettingsToHashTable() const = 0;
    // Replaces the document, or changes nothing if any part can't be read, so that players are
    // never mixed. As text, it looks like {"privateSettings": …, "publicSettings": …}.
    virtual std::expected<void, std::string> Restore(std::string_view userSettingsJson) = 0;
    virtual std::expected<void, std::string> Restore(const SettingsTables& tables) = 0;

    // Reads one section from such tables or text, or creates a new one if it's missing. The
    // player's own section doesn't change.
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
