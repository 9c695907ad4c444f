// The player's document: all that modules remember of the player, a section for each of them.
#pragma once
#include "boot/di/TypeId.h"
#include "foundation/events/event.h"
#include "foundation/records/json.h"

#include <expected>
#include <memory>

class Routine;
struct SettingsSection;

// The two halves of the document, as they are stored and sent: sections by their keys. One that
// isn't there is null.
struct SettingsTables {
    Json privateSettings, publicSettings;
};

struct IUserSettings {
    virtual ~IUserSettings() = default;

    Event<> SettingsSynced;  // the document and the cloud's copy of it have come together
    Event<> SettingsMerged;  // with the cloud's copy: what is changed now is saved with the merge
    Event<> SettingsSaved;   // what was changed is on its way to the disk

    // The living section, to be changed in place; null if T is none. Ask each time: a restored
    // backup and a change of player bring new objects, and changes to the old ones don't count any
    // more. What nobody has asked for since the last save isn't written anew.
    template <class T> std::shared_ptr<T> GetSettings() const {
        return std::static_pointer_cast<T>(FindSection(TypeId::Of<T>()));
    }
    // To be called after each change: it's written when the frame ends.
    virtual void SaveLocalSettings() = 0;
    // Back to a new one. Whoever wants that to last saves.
    template <class T> void ResetSettings() { ResetSection(TypeId::Of<T>()); }

    struct LiveSection {
        const SettingsSection& section;
        std::shared_ptr<void> object;
    };
    virtual std::vector<LiveSection> GetAllSettings() const = 0;

    // Starts a synchronisation and returns at once; the other one is a routine that ends with it.
    virtual void SyncUserSettings() = 0;
    virtual Routine SyncUserSettingsAndWaitForFinish() = 0;

    // The document as it is now, and back: {"privateSettings": …, "publicSettings": …}. All of it
    // is taken over, or nothing: half an old player and half a new one is nobody. The error says
    // what was wrong with which half.
    virtual SettingsTables UserSettingsToHashTable() const = 0;
    virtual std::expected<void, std::string> Restore(std::string_view userSettingsJson) = 0;
    virtual std::expected<void, std::string> Restore(const SettingsTables& tables) = 0;

    // One section out of such a text or tables, and a new one if it isn't in there. The player's
    // own stays as it is.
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
