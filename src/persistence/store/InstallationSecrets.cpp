#include "InstallationSecrets.h"

#include "engine/files/disk.h"
#include "engine/files/own_file.h"
#include "engine/files/preferences.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/log/log.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

namespace {
constexpr LogCategory secretsLog{"Secrets"};

std::string NewSecret() {
    std::string text = ToHex(RandomBytes(16));
    for (const int place : {8, 13, 18, 23}) text.insert(std::size_t(place), 1, '-');
    return text;
}

// Identifies a secret without revealing anything about it.
std::string MakeFingerprint(const std::string& secret) {
    return ToHex(ComputeHmac(HashKind::Sha256, secret, "which")).substr(0, 16);
}

std::string SecretsFileIn(const std::string& folder) { return folder + "/secrets.json"; }

// Earlier versions kept the secrets in /tmp if there was no home folder. This copies them from
// there, unless other users could have written them.
void CopyOldSecrets(const std::string& folder) {
    if (!folder.starts_with(fileRoots.data + "/") || FileSystem::FileExists(SecretsFileIn(folder)))
        return;
    const OwnFile all("/tmp/.config"), own = all.In(folder.substr(folder.rfind('/') + 1)),
                                       file = own.In("secrets.json");
    if (!file || all.MayOthersWrite() || own.MayOthersWrite() || file.MayOthersWrite()) return;
    const auto text = Disk::Read(file.Path());
    if (text && MakePrivateFolder(folder)) std::ignore = Disk::Write(SecretsFileIn(folder), *text);
}

// Copies a damaged file to another name, because other data may need it. False if the file can't be
// read at all, which may be temporary.
bool KeepDamagedFile(const std::string& file) {
    if (BelongsToOtherUser(file)) return false;
    const std::string kept = file + ".damaged";
    const auto text = Disk::Read(file);
    if (!text || !Disk::Write(kept, *text)) return false;
    Log::Warning(secretsLog, "\"{0}\" is damaged. A copy is kept in \"{1}\"", file, kept);
    return true;
}

// Creates the secrets that the file doesn't have yet. A lost or damaged file gets those that the
// player's data has, if any. The lock is needed because another start may be doing the same right
// now. It isn't the lock of the player's data, which may be in the same folder.
std::expected<InstallationSecrets, std::string> LoadOrCreateSecrets(const std::string& folder,
                                                                    InstallationSecrets secrets) {
    const auto lock = FolderLock::WaitForLock(folder, "secrets.lock");
    if (!lock) return std::unexpected(lock.error());
    const std::string file = SecretsFileIn(folder);
    if (FileSystem::FileExists(file)) {
        auto there = InstallationSecrets::Read(folder);
        if (there && there->AreComplete()) return there;
        if (there)
            secrets = std::move(*there);
        else if (secrets.SHARED_GAME_SECRET.empty() || !KeepDamagedFile(file))
            return there;
    }
    secrets.Complete(NewSecret);
    const auto written = Disk::Write(file, JsonSerializer::Encode(secrets));
    if (!written) return std::unexpected(written.error().message);
    return secrets;
}
}  // namespace

std::span<const InstallationSecrets::NamedSecret> InstallationSecrets::All() {
    using Secrets = InstallationSecrets;
    static constexpr NamedSecret all[] = {
        {"SHARED_GAME_SECRET", &Secrets::SHARED_GAME_SECRET},
        {"HMAC_SIGNATURE_SECRET", &Secrets::HMAC_SIGNATURE_SECRET},
        {"KORVANE_ANALYTICS_SECRET", &Secrets::KORVANE_ANALYTICS_SECRET},
        {"STORED_ACCOUNTS_SECRET", &Secrets::STORED_ACCOUNTS_SECRET},
        {"MEDVANE_APP_KEY", &Secrets::MEDVANE_APP_KEY},
        {"ATTRIBRA_API_KEY", &Secrets::ATTRIBRA_API_KEY},
        {"ATTRIBRA_API_SECRET", &Secrets::ATTRIBRA_API_SECRET},
        {"CLOUD_STORAGE_KEY", &Secrets::CLOUD_STORAGE_KEY},
        {"CLOUD_STORAGE_SECRET", &Secrets::CLOUD_STORAGE_SECRET},
    };
    return all;
}

std::expected<InstallationSecrets, std::string> InstallationSecrets::Read(
    const std::string& folder) {
    const std::string file = SecretsFileIn(folder);
    if (BelongsToOtherUser(folder) || BelongsToOtherUser(file))
        return std::unexpected(Format("\"{0}\" belongs to another user of this machine", file));
    const auto text = Disk::Read(file);
    if (!text) return std::unexpected(text.error().message);
    auto secrets = JsonSerializer::Decode<InstallationSecrets>(*text, JsonSerializer::Strict);
    if (secrets && !secrets->SHARED_GAME_SECRET.empty()) return secrets;
    return std::unexpected(Format("\"{0}\" is damaged", file));
}

std::expected<InstallationSecrets, std::string> InstallationSecrets::Open(
    Preferences& preferences) {
    const std::string signedWith = preferences.Secret(), &folder = fileRoots.configuration;
    const InstallationSecrets own{.SHARED_GAME_SECRET = preferences.Text(ownGameSecret),
                                  .STORED_ACCOUNTS_SECRET = preferences.Text(ownAccountsSecret)};
    const bool hasOwn = !own.SHARED_GAME_SECRET.empty();  // false for data from older versions
    CopyOldSecrets(folder);
    const bool isFirstStart = signedWith.empty() && !FileSystem::FileExists(SecretsFileIn(folder));
    auto secrets = Read(folder);  // after the check above: another start may create them meanwhile
    if (isFirstStart || (secrets ? !secrets->AreComplete() : hasOwn))
        secrets = LoadOrCreateSecrets(folder, own);

    const std::string mark = secrets ? MakeFingerprint(secrets->SHARED_GAME_SECRET) : "";
    if (!hasOwn && !signedWith.empty() && signedWith != mark)
        return std::unexpected(Format(
            "The data in \"{0}\" needs the secret that it was signed with: {1}. Restore that file, "
            "or move it and the data away to start from scratch",
            fileRoots.data,
            secrets ? Format("\"{0}\" has a different one", SecretsFileIn(folder))
                    : secrets.error()));
    if (!secrets) return secrets;
    if (hasOwn) {
        secrets->STORED_ACCOUNTS_SECRET = own.STORED_ACCOUNTS_SECRET;
    } else {
        preferences.SetSecret(mark);
        preferences.SetText(ownGameSecret, secrets->SHARED_GAME_SECRET);
        preferences.SetText(ownAccountsSecret, secrets->STORED_ACCOUNTS_SECRET);
    }
    return secrets;
}
