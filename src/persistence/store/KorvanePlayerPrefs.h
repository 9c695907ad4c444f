// Small values stored on this device. Their names are stored as digests; signed strings that were
// changed from outside are discarded. Changes are written to the disk a little later, all together,
// as they are at the end of a frame.
#pragma once
#include "ILocalStorage.h"
#include "foundation/events/event.h"
#include "foundation/fwd.h"

#include <functional>
#include <optional>

class Preferences;
struct IConstantsProvider;

struct WriteResult {
    bool written = false;
    std::string reason;  // the reason if it wasn't written
};

// A player whose account has been deleted. The ids are those of the sign-in and of the game's
// service.
struct DeletedPlayer {
    std::string externalId, cloudId;
};

class KorvanePlayerPrefs {
public:
    // Sets the program's only store, which all functions here use. Null removes it.
    static void Use(Preferences* preferences, const IConstantsProvider* constants);
    // The usual saves at the end of a frame are at least this many seconds apart, and stop while
    // pauseSave returns true.
    static void Configure(std::function<bool()> pauseSave, int minimumSecondsBetweenSaves);

    static void SetBool(std::string_view name, bool value) { SetInt(name, value); }
    static bool GetBool(std::string_view name, bool defaultValue = false) {
        return GetInt(name, defaultValue) == 1;
    }
    static void SetInt(std::string_view name, int value);
    static int GetInt(std::string_view name, int defaultValue = 0);
    static void SetFloat(std::string_view name, float value);
    static float GetFloat(std::string_view name, float defaultValue = 0);
    static void SetString(std::string_view name, std::string_view value);
    static std::string GetString(std::string_view name, std::string_view defaultValue = {});
    static void SetSignedString(std::string_view name, std::string_view value);
    static std::string GetSignedString(std::string_view name, std::string_view defaultValue = {});
    static bool HasKey(std::string_view name);
    static void DeleteKey(std::string_view name);

    // For changes that mustn't be lost, such as a purchase. The routine ends when everything that
    // was changed up to the end of this frame is on the disk, or couldn't be written.
    static Routine WriteNow(EnumeratorResult<WriteResult> result);
    // The same without waiting, for example when the player has just pressed a switch.
    static void WriteAtFrameEnd();
    // Like WriteNow, but for changes that the game makes by itself. If there is a newer save from
    // another machine, nothing is written.
    static Routine WriteUnlessNewerElsewhere(EnumeratorResult<WriteResult> result);
    // Blocks the frame, so use it only if a crash has happened or might follow.
    static void WriteAndWait();

    // Raised at the end of each frame and before every other save. Listeners that keep state
    // elsewhere should store it now.
    static inline Event<> FlushRequested;
    // A save couldn't be written. Raised only for the first one; later saves are still tried.
    static inline Event<const std::string&> SaveFailed;

    // Listeners must delete everything about the player on this machine, even if it's older than
    // the account.
    static inline Event<const DeletedPlayer&> PlayerDeleted;
    // Raises PlayerDeleted, then makes sure that nothing saved earlier stays on the disk.
    static void DeletePlayerData(const DeletedPlayer& player);

    // For the host.
    static void OnFrameEnd();
    static void OnFocusChange();
    static void OnPause();

    static std::string HashName(std::string_view name);

    // All values as a document for reports. Credentials are left out, even if they were stored by a
    // module that this run hasn't started.
    static std::string ToJson();
    static void MarkAsCredentials(std::string_view name);
};

// Crash reports contain all stored values except credentials.
enum class SlotContent { AnyText, Credentials };

// One string, stored under the name of its domain followed directly by its key.
class PlayerPrefsSignedString : public ILocalStorageString {
public:
    PlayerPrefsSignedString(std::string_view domainNamespace, std::string_view key,
                            SlotContent holds = SlotContent::AnyText)
        : key_(std::string(domainNamespace).append(key)) {
        if (holds == SlotContent::Credentials) KorvanePlayerPrefs::MarkAsCredentials(key_);
    }

    void Save(std::string_view data) override { KorvanePlayerPrefs::SetSignedString(key_, data); }
    std::string Load() const override { return KorvanePlayerPrefs::GetSignedString(key_); }
    bool Exists() const override { return KorvanePlayerPrefs::HasKey(key_); }
    void Delete() override { KorvanePlayerPrefs::DeleteKey(key_); }

private:
    std::string key_;
};

class PlayerPrefsUnsignedString : public ILocalStorageString {
public:
    PlayerPrefsUnsignedString(std::string_view domainNamespace, std::string_view key)
        : key_(std::string(domainNamespace).append(key)) {}

    void Save(std::string_view data) override { KorvanePlayerPrefs::SetString(key_, data); }
    std::string Load() const override { return KorvanePlayerPrefs::GetString(key_); }
    bool Exists() const override { return KorvanePlayerPrefs::HasKey(key_); }
    void Delete() override { KorvanePlayerPrefs::DeleteKey(key_); }

private:
    std::string key_;
};
