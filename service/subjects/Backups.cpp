// Keeps copies of players' saves, so that customer support can restore them.
#include "engine/files/roots.h"
#include "foundation/files/gzip.h"
#include "foundation/text/base64.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "foundation/time/date_helper.h"
#include "persistence/store/InstallationSecrets.h"
#include "service/Letters.h"
#include "service/OlderSaves.h"
#include "service/Page.h"
#include "support/BackupRequest.h"

namespace {
constexpr std::size_t longestDocument = 16 << 20;

ServiceAnswer BackupAnswer(int code) {
    return {200, Format("{{\"returnCode\":{0}}}", code), "application/json"};
}

bool IsPlayersDocument(const std::string& text) {
    const auto document = JsonSerializer::Decode<Json>(text);
    return document && document->Find("privateSettings") && document->Find("publicSettings");
}

// The id of the installation, or that of the device if it has none yet.
std::string OwnerIn(const ServiceRequest& request, BackupRequestDto& signedPart) {
    const std::string install = request.Field("installId"), uid = request.Field("deviceUid");
    if (!install.empty()) return signedPart.installId.emplace(install);
    return uid.empty() ? "" : signedPart.deviceUid.emplace(uid);
}

ServiceAnswer KeepBackup(const ServiceRequest& request, const std::string& configuration,
                         std::int64_t now, Database& data) {
    const std::string file = request.Field("userSettings");
    BackupRequestDto signedPart{.game = request.Field("game"), .userSettings = ToBase64(file)};
    const std::string owner = OwnerIn(request, signedPart);
    signedPart.replacedAt = ReadNumber<std::int64_t>(request.Field("replacedAt"));
    const auto secrets = InstallationSecrets::Read(configuration);
    if (!secrets) return {500, secrets.error()};
    if (request.Header(BackupRequestDto::signatureHeader) !=
        signedPart.Signature(secrets->HMAC_SIGNATURE_SECRET))
        return BackupAnswer(BackupResponseDto::UNAUTHORIZED_RETURN_CODE);
    const auto document = Decompress(file, longestDocument);
    if (owner.empty() || !document || !IsPlayersDocument(*document))
        return BackupAnswer(BackupResponseDto::BAD_REQUEST_RETURN_CODE);
    OlderSaves::Store(data, owner, {*document, std::min(signedPart.replacedAt.value_or(now), now)},
                      signedPart.replacedAt ? OlderSaves::SaveTrigger::WhenReplaced
                                            : OlderSaves::SaveTrigger::AtStart,
                      now);
    return BackupAnswer(BackupResponseDto::SUCCESS_RETURN_CODE);
}

void ShowBackups(Page& page, Database& data) {
    page.Title("Backups of players' saves");
    std::vector<std::vector<std::string>> rows;
    for (const OlderSaves::Seen& save : OlderSaves::All(data))
        rows.push_back({save.owner.substr(0, 8), Letters::Timestamp(save.savedAt),
                        std::to_string(save.level), std::to_string(save.coins)});
    if (rows.empty()) return page.Text("None yet.");
    page.Table({"device", "saved", "level", "coins"}, rows);
}
}  // namespace

void AddBackups(Subject& subject) {
    OlderSaves::belongToOnePlayer = subject.servesOneGame;
    subject.CreateTable(OlderSaves::table, OlderSaves::columns);
    subject.AllowLongBodies(BackupRequestDto::path);
    subject.Post(BackupRequestDto::path, [configuration = fileRoots.configuration](
                                             const ServiceRequest& request, Database& data) {
        return KeepBackup(request, configuration, DateHelper::UnixNow(), data);
    });
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        using Device = Subject::DeletedAccount::Device;
        for (const auto name : {&Device::install, &Device::uid})
            leaver.DeleteRows(data, OlderSaves::table, "owner", name);
    });
    subject.Count("backups", [](Database& data) {
        return data.Query("SELECT count(*) FROM backups")[0][0].Integer();
    });
    subject.ShowOnPage(ShowBackups);
}
