#include "KorvanePlayerPrefs.h"

#include "boot/glue/IConstantsProvider.h"
#include "engine/files/preferences.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"
#include "foundation/time/calendar_clock.h"
#include "foundation/time/date.h"

#include <map>
#include <set>
#include <stdexcept>

namespace {
constexpr LogCategory userSettings{"UserSettings"};
constexpr std::size_t signatureLength = 64;

struct Store {
    Preferences* preferences = nullptr;
    const IConstantsProvider* constants = nullptr;
    std::function<bool()> pauseSave;
    double secondsBetweenSaves = 10;
    bool savePending = false;
    DateTime lastFrameEndSave;
};
Store store;
std::set<std::string, std::less<>> credentials;  // hashed names

Preferences& Disk() {
    if (store.preferences) return *store.preferences;
    throw std::logic_error("The preferences are used before they are opened");
}

std::string GameSecret() {
    if (!store.constants) throw std::logic_error("Could not find Constants!");
    if (auto secret = store.constants->FindConstantValue("SHARED_GAME_SECRET")) return *secret;
    throw std::logic_error(
        "Could not find the field SHARED_GAME_SECRET in Constants! This field is required for "
        "KorvanePrefs to work.");
}

// Also over the name, so that no value can take the place of another.
std::string Signature(std::string_view value, std::string_view name) {
    return ToHex(ComputeHmac(HashKind::Sha256, GameSecret(), std::string(value).append(name)));
}

void WriteNow() {
    if (const auto saved = Disk().Save(); !saved) Log::Error(userSettings, "{0}", saved.error());
}
}  // namespace

void KorvanePlayerPrefs::Use(Preferences* preferences, const IConstantsProvider* constants) {
    store = {.preferences = preferences, .constants = constants};
}

void KorvanePlayerPrefs::Configure(std::function<bool()> pauseSave,
                                   int minimumSecondsBetweenSaves) {
    store.pauseSave = std::move(pauseSave);
    store.secondsBetweenSaves = minimumSecondsBetweenSaves;
}

std::string KorvanePlayerPrefs::HashName(std::string_view name) {
    static std::map<std::string, std::string, std::less<>> known;
    const auto found = known.find(name);
    if (found != known.end()) return found->second;
    return known[std::string(name)] = ToHex(ComputeHash(HashKind::Md5, name));
}

void KorvanePlayerPrefs::SetInt(std::string_view name, int value) {
    Disk().SetWhole(HashName(name), value);
    Save();
}

int KorvanePlayerPrefs::GetInt(std::string_view name, int defaultValue) {
    return Disk().Whole(HashName(name), defaultValue);
}

void KorvanePlayerPrefs::SetFloat(std::string_view name, float value) {
    Disk().SetNumber(HashName(name), value);
    Save();
}

float KorvanePlayerPrefs::GetFloat(std::string_view name, float defaultValue) {
    return Disk().Number(HashName(name), defaultValue);
}

void KorvanePlayerPrefs::SetString(std::string_view name, std::string_view value) {
    Disk().SetText(HashName(name), std::string(value));
    Save();
}

std::string KorvanePlayerPrefs::GetString(std::string_view name, std::string_view defaultValue) {
    return Disk().Text(HashName(name), defaultValue);
}

void KorvanePlayerPrefs::SetSignedString(std::string_view name, std::string_view value) {
    SetString(name, std::string(value) + Signature(value, name));
}

std::string KorvanePlayerPrefs::GetSignedString(std::string_view name,
                                                std::string_view defaultValue) {
    const std::string stored = GetString(name);
    if (stored.size() < signatureLength) return std::string(defaultValue);
    const std::string_view all = stored, value = all.substr(0, all.size() - signatureLength);
    if (Signature(value, name) == all.substr(value.size())) return std::string(value);
    DeleteKey(name);
    return std::string(defaultValue);
}

bool KorvanePlayerPrefs::HasKey(std::string_view name) { return Disk().Has(HashName(name)); }

void KorvanePlayerPrefs::DeleteKey(std::string_view name) {
    Disk().Delete(HashName(name));
    Save();
}

void KorvanePlayerPrefs::Save() { store.savePending = true; }

void KorvanePlayerPrefs::OnFrameEnd() {
    if (!store.savePending || (store.pauseSave && store.pauseSave())) return;
    const DateTime now = DateTime::UtcNow();
    const double passed = (now - store.lastFrameEndSave).TotalSeconds();
    if (passed >= 0 && passed <= store.secondsBetweenSaves)
        return;  // a clock that was set back doesn't count
    store.lastFrameEndSave = now;
    store.savePending = false;
    WriteNow();
}

void KorvanePlayerPrefs::OnPause() { WriteNow(); }

void KorvanePlayerPrefs::MarkAsCredentials(std::string_view name) {
    credentials.insert(HashName(name));
}

bool KorvanePlayerPrefs::HoldsCredentials(std::string_view hashedName) {
    return credentials.contains(hashedName);
}
