#include "InstallationSecrets.h"

#include "engine/files/disk.h"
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

// Tells which secret it was, and nothing about it.
std::string MarkOf(const std::string& secret) {
    return ToHex(ComputeHmac(HashKind::Sha256, secret, "which")).substr(0, 16);
}

// Another start may do the same at this moment.
std::expected<void, std::string> MakeSecrets(const std::string& file) {
    const auto lock = FolderLock::Take(fileRoots.configuration);
    if (!lock) return std::unexpected(lock.error());
    if (FileSystem::FileExists(file)) return {};
    const auto written =
        Disk::Write(file, JsonSerializer::Encode(InstallationSecrets{NewSecret()}));
    if (!written) return std::unexpected(written.error().message);
    return {};
}

std::expected<InstallationSecrets, std::string> ReadSecrets(const std::string& file) {
    const auto text = Disk::Read(file);
    if (!text) return std::unexpected(text.error().message);
    auto secrets = JsonSerializer::Decode<InstallationSecrets>(*text, JsonSerializer::Strict);
    if (secrets && !secrets->SHARED_GAME_SECRET.empty()) return secrets;
    return std::unexpected(Format("\"{0}\" is damaged", file));
}
}  // namespace

std::expected<InstallationSecrets, std::string> InstallationSecrets::Open(
    Preferences& preferences) {
    const std::string file = fileRoots.configuration + "/secrets.json";
    const std::string signedWith = preferences.Secret();
    if (signedWith.empty() && !FileSystem::FileExists(file))
        if (auto made = MakeSecrets(file); !made) return std::unexpected(std::move(made.error()));

    auto secrets = ReadSecrets(file);
    const std::string mark = secrets ? MarkOf(secrets->SHARED_GAME_SECRET) : "";
    if (!signedWith.empty() && signedWith != mark)
        return std::unexpected(Format(
            "The data in \"{0}\" needs the secret that it was signed with: {1}", fileRoots.data,
            secrets ? Format("\"{0}\" holds another one", file) : secrets.error()));
    if (secrets) preferences.SetSecret(mark);
    return secrets;
}
