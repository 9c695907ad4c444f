#include "KorvanePlayerPrefs.h"

#include "InstallationSecrets.h"
#include "boot/constants/IConstantsProvider.h"
#include "engine/files/preferences.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"
#include "foundation/records/json_text.h"
#include "foundation/time/calendar_clock.h"
#include "foundation/time/date.h"

#include <map>
#include <optional>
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
    DateTime lastFrameEndSave;
    bool isWriteRequested = false;              // write at the end of this frame
    bool playerActed = false;                   // the player did something that mustn't be lost
    std::optional<int> lastWriteBeforeFailure;  // the last save written before they began to fail
    bool hasKeptCopy = false;                   // the save with the changed value has been copied
};
Store store;
std::set<std::string, std::less<>> credentials;  // hashed names
// Credentials get a second entry, with this suffix, because the next run may report a crash before
// it has called MarkAsCredentials.
constexpr const char* credentialsSuffix = ".credentials";

Preferences& Values() {
    if (store.preferences) return *store.preferences;
    throw std::logic_error("The preferences are used before they are opened");
}

std::string GameSecret() {
    if (!store.constants) throw std::logic_error("Could not find Constants!");
    if (auto own = Values().Text(InstallationSecrets::ownGameSecret); !own.empty()) return own;
    if (auto secret = store.constants->FindConstantValue("SHARED_GAME_SECRET")) return *secret;
    throw std::logic_error(
        "Could not find the field SHARED_GAME_SECRET in Constants! This field is required for "
        "KorvanePrefs to work.");
}

// Includes the name, so that no value can be moved to another name.
std::string Signature(std::string_view value, std::string_view name) {
    return ToHex(ComputeHmac(HashKind::Sha256, GameSecret(), std::string(value).append(name)));
}

bool IsSaveDue() {
    if (!Values().NeedsSave() || (store.pauseSave && store.pauseSave())) return false;
    const double passed = (DateTime::UtcNow() - store.lastFrameEndSave).TotalSeconds();
    return passed < 0 || passed > store.secondsBetweenSaves;  // the clock may have been set back
}

// Logs only the first of a series of failures, such as those of a full disk. Raises SaveFailed only
// once in a run.
void ReportFailedSave() {
    const auto [finished, written, hasGivenWay, error] = Values().GetProgress();
    if (finished == written || written == store.lastWriteBeforeFailure) return;
    Log::Error(userSettings, "{0}", error);
    if (!std::exchange(store.lastWriteBeforeFailure, written))
        KorvanePlayerPrefs::SaveFailed.Raise(error);
}

// Copies the newest save, which still has the value that is about to be deleted.
void KeepCopyOfChangedSave() {
    if (std::exchange(store.hasKeptCopy, true)) return;
    const auto kept = Values().MakeBackup();
    Log::Warning(userSettings, "A signed value was changed from outside and is thrown away. {0}",
                 kept ? "A copy of the save is kept" : kept.error());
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
    Values().SetWhole(HashName(name), value);
}

int KorvanePlayerPrefs::GetInt(std::string_view name, int defaultValue) {
    return Values().Whole(HashName(name), defaultValue);
}

void KorvanePlayerPrefs::SetFloat(std::string_view name, float value) {
    Values().SetNumber(HashName(name), value);
}

float KorvanePlayerPrefs::GetFloat(std::string_view name, float defaultValue) {
    return Values().Number(HashName(name), defaultValue);
}

void KorvanePlayerPrefs::SetString(std::string_view name, std::string_view value) {
    const std::string key = HashName(name);
    Values().SetText(key, std::string(value));
    if (credentials.contains(key)) Values().SetWhole(key + credentialsSuffix, 1);
}

std::string KorvanePlayerPrefs::GetString(std::string_view name, std::string_view defaultValue) {
    return Values().Text(HashName(name), defaultValue);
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
    KeepCopyOfChangedSave();
    DeleteKey(name);
    return std::string(defaultValue);
}

bool KorvanePlayerPrefs::HasKey(std::string_view name) { return Values().Has(HashName(name)); }

void KorvanePlayerPrefs::DeleteKey(std::string_view name) { Values().Delete(HashName(name)); }

// ---------------------------------------------------------------- saves
void KorvanePlayerPrefs::OnFrameEnd() {
    FlushRequested.Raise();
    ReportFailedSave();
    if (std::exchange(store.playerActed, false)) Values().MarkPlayerAction();
    if (std::exchange(store.isWriteRequested, false)) return Values().StartSave();
    if (!IsSaveDue()) return;
    store.lastFrameEndSave = DateTime::UtcNow();
    Values().StartSave();
}

void KorvanePlayerPrefs::OnFocusChange() { FlushRequested.Raise(); }

void KorvanePlayerPrefs::OnPause() {
    FlushRequested.Raise();
    Log::Info(userSettings, "The game is paused: saving the preferences");
    Values().StartSave();
}

void KorvanePlayerPrefs::WriteAndWait() {
    FlushRequested.Raise();
    if (!Values().Save()) ReportFailedSave();
}

void KorvanePlayerPrefs::WriteAtFrameEnd() { store.isWriteRequested = store.playerActed = true; }

void KorvanePlayerPrefs::DeletePlayerData(const DeletedPlayer& player) {
    PlayerDeleted.Raise(player);
    Values().EraseOlderSaves();
    store.isWriteRequested = true;  // playerActed stays false: the player may not have asked for it
}

Routine KorvanePlayerPrefs::WriteNow(EnumeratorResult<WriteResult> result) {
    WriteAtFrameEnd();
    co_yield WriteUnlessNewerElsewhere(result);
}

Routine KorvanePlayerPrefs::WriteUnlessNewerElsewhere(EnumeratorResult<WriteResult> result) {
    store.isWriteRequested = true;
    while (store.isWriteRequested) co_yield NextStep;
    const int save = Values().Started();
    while (Values().GetProgress().finished < save) co_yield NextStep;
    const auto [finished, written, hasGivenWay, error] = Values().GetProgress();
    if (hasGivenWay)
        result.value = {false, "Newer progress from another machine was kept"};
    else
        result.value = {written >= save, written >= save ? "" : error};
}

// ---------------------------------------------------------------- reports
void KorvanePlayerPrefs::MarkAsCredentials(std::string_view name) {
    credentials.insert(HashName(name));
}

std::string KorvanePlayerPrefs::ToJson() {
    const Json& all = Values().All();
    Json shown = Json::Table({});
    for (const auto& [name, value] : all.Members())
        if (!credentials.contains(name) && !name.ends_with(credentialsSuffix) &&
            !all.Find(name + credentialsSuffix))
            shown.Set(name, value);
    return JsonSerializer::Encode(shown);
}
