// Keeps copies of what players have reached, for customer support to give them back.
#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryService.h"
#include "engine/files/roots.h"
#include "foundation/files/gzip.h"
#include "foundation/text/base64.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"
#include "level/next/MainProgressionModel.h"
#include "persistence/store/InstallationSecrets.h"
#include "service/Page.h"
#include "service/Subject.h"
#include "support/BackupRequest.h"

namespace {
constexpr int keptBackups = 5;  // of each player
constexpr std::size_t longestDocument = 16 << 20;

ServiceAnswer BackupAnswer(int code) {
    return {200, Format("{{\"returnCode\":{0}}}", code), "application/json"};
}

bool IsPlayersDocument(const std::string& text) {
    const auto document = JsonSerializer::Decode<Json>(text);
    return document && document->Find("privateSettings") && document->Find("publicSettings");
}

// The name of the player's installation, or of the device before it has one.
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
    const auto secrets = InstallationSecrets::Read(configuration);
    if (!secrets) return {500, secrets.error()};
    if (request.Header(BackupRequestDto::signatureHeader) !=
        signedPart.Signature(secrets->HMAC_SIGNATURE_SECRET))
        return BackupAnswer(BackupResponseDto::UNAUTHORIZED_RETURN_CODE);
    const auto document = Decompress(file, longestDocument);
    if (owner.empty() || !document || !IsPlayersDocument(*document))
        return BackupAnswer(BackupResponseDto::BAD_REQUEST_RETURN_CODE);
    data.Do("INSERT INTO backups VALUES (?, ?, ?)", owner, now, *document);
    data.Do(
        "DELETE FROM backups WHERE owner = ? AND rowid NOT IN (SELECT rowid FROM backups WHERE "
        "owner = ? ORDER BY rowid DESC LIMIT ?)",
        owner, owner, keptBackups);
    return BackupAnswer(BackupResponseDto::SUCCESS_RETURN_CODE);
}

template <class Section> Section SectionOf(const Json& document, std::string_view key) {
    const Json* const sections = document.Find("privateSettings");
    const Json* const section = sections ? sections->Find(key) : nullptr;
    Section read;
    return section ? JsonSerializer::ApplyHashtableToObject(read, *section) : read;
}

void ShowBackups(Page& page, Database& data) {
    page.Title("What players could get back");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row :
         data.Ask("SELECT owner, saved, settings FROM backups ORDER BY rowid DESC LIMIT 10")) {
        const Json document = JsonSerializer::Decode<Json>(row[2].Text()).value_or(Json());
        const auto progress =
            SectionOf<MainProgressionModel::PersistableState>(document, "userProgression");
        const auto items = SectionOf<Inventory::PersistableState>(document, "in");
        rows.push_back({row[0].Text().substr(0, 8), Ago(row[1].Whole()),
                        std::to_string(progress.progress + 1),
                        std::to_string(items.Get(InventoryItem::Coin))});
    }
    if (rows.empty()) return page.Text("No backup has come so far.");
    page.Table({"device", "saved", "level", "coins"}, rows);
}
}  // namespace

void AddBackups(Subject& subject) {
    subject.Table("backups", "owner TEXT, saved INT, settings TEXT");
    subject.Post(BackupRequestDto::path, [configuration = fileRoots.configuration](
                                             const ServiceRequest& request, Database& data) {
        return KeepBackup(request, configuration, DateHelper::UnixNow(), data);
    });
    subject.Count("backups", [](Database& data) {
        return data.Ask("SELECT count(*) FROM backups")[0][0].Whole();
    });
    subject.ShowOnPage(ShowBackups);
}
