// The small values of this device. Their names are stored as digests, and signed texts that
// somebody has changed are thrown away. What is written here reaches the disk a little later, all
// at once.
#pragma once
#include "ILocalStorage.h"

#include <functional>

class Preferences;
struct IConstantsProvider;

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

    static void Save();        // asks for it: it comes with the end of a frame
    static void OnFrameEnd();  // the frame loop's
    static void OnPause();     // writes at once

    static std::string HashName(std::string_view name);

    // What holds credentials is left out of reports.
    static void MarkAsCredentials(std::string_view name);
    static bool HoldsCredentials(std::string_view hashedName);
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
