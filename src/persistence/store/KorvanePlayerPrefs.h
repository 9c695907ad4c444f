// The small values of this device. Their names are stored as digests, and signed texts that
// somebody has changed are thrown away. Whatever is changed here reaches the disk a little later,
// all at once and as it stands at the end of a frame.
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
    std::string why;  // not
};

// Whose account is gone: how the sign-in knew them, and the service.
struct LeftPlayer {
    std::string externalId, cloudId;
};

class KorvanePlayerPrefs {
public:
    // A front over the program's one store. None puts it back out of use.
    static void Use(Preferences* preferences, const IConstantsProvider* constants);
    // Saves come at most once in this many seconds, and not at all while pauseSave says so.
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

    // What must not be lost, such as a purchase: the routine ends when the disk has all that was
    // changed up to the end of this frame, or when it couldn't take it.
    static Routine WriteNow(EnumeratorResult<WriteResult> result);
    // The same for those who don't wait, such as a switch that the player has just pressed.
    static void WriteWithThisFrame();
    // As WriteNow, for what the game does by itself: that gives way to what somebody has meanwhile
    // played on another machine, and isn't written then.
    static Routine WriteOwnWork(EnumeratorResult<WriteResult> result);
    // Stops the frame for it, so only for the program's start and its failures.
    static void WriteAndWait();

    // Raised at the end of each frame and before every other save: who keeps state elsewhere puts
    // it in now.
    static inline Event<> Collecting;
    // The disk didn't take a save. Others are tried, but this is raised only once.
    static inline Event<const std::string&> SaveFailed;

    // Whoever keeps words of this player on this machine deletes them, also those from before the
    // account.
    static inline Event<const LeftPlayer&> PlayerLeft;
    // Raises it, and then leaves nothing on the disk of what was saved before.
    static void ForgetPlayer(const LeftPlayer& player);

    // The host's.
    static void OnFrameEnd();
    static void OnFocusChange();
    static void OnPause();

    static std::string HashName(std::string_view name);

    // All values as a document for reports. What holds credentials is left out, also when a module
    // that this run doesn't get to has stored it.
    static std::string ToJson();
    static void MarkAsCredentials(std::string_view name);
};

enum class SlotHolds { AnyText, Credentials };

// One named text each. The name is the domain and the key, without anything between them.
class PlayerPrefsSignedString : public ILocalStorageString {
public:
    PlayerPrefsSignedString(std::string_view domainNamespace, std::string_view key,
                            SlotHolds holds = SlotHolds::AnyText)
        : key_(std::string(domainNamespace).append(key)) {
        if (holds == SlotHolds::Credentials) KorvanePlayerPrefs::MarkAsCredentials(key_);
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
