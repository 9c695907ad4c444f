#include "InstallationSecrets.h"

#include "engine/files/disk.h"
#include "engine/files/own_file.h"
#include "engine/files/preferences.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

namespace {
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

// Creates the secrets that the file doesn't have yet. The lock is needed because another start may
// be doing the same right now. It isn't the lock of the player's data, which may be in the same
// folder.
std::expected<InstallationSecrets, std::string> LoadOrCreateSecrets(const std::string& folder) {
    const auto lock = FolderLock::WaitForLock(folder, "secrets.lock");
    if (!lock) return std::unexpected(lock.error());
    InstallationSecrets secrets;
    if (FileSystem::FileExists(SecretsFileIn(folder))) {
        auto there = InstallationSecrets::Read(folder);
        if (!there || there->AreComplete()) return there;
        secrets = std::move(*there);
    }
    secrets.Complete(NewSecret);
    const auto written = Disk::Write(SecretsFileIn(folder), JsonSerializer::Encode(secrets));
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
    CopyOldSecrets(folder);
    const bool isFirstStart = signedWith.empty() && !FileSystem::FileExists(SecretsFileIn(folder));
    auto secrets = Read(folder);  // after the check above: another start may create them meanwhile
    if (isFirstStart || (secrets && !secrets->AreComplete())) secrets = LoadOrCreateSecrets(folder);

    const std::string mark = secrets ? MakeFingerprint(secrets->SHARED_GAME_SECRET) : "";
    if (!signedWith.empty() && signedWith != mark)
        return std::unexpected(Format(
            "The data in \"{0}\" needs the secret that it was signed with: {1}. Restore that file, "
            "or move it and the data away to start from scratch",
            fileRoots.data,
            secrets ? Format("\"{0}\" has a different one", SecretsFileIn(folder))
                    : secrets.error()));
    if (secrets) preferences.SetSecret(mark);
    return secrets;
}
