// Keeps players' documents. Devices send a new document as a whole, and after that only what has
// changed.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/UserSettingsDigest.h"
#include "foundation/files/hash.h"
#include "foundation/random/guid.h"
#include "foundation/records/hashtable_difference.h"
#include "foundation/text/format.h"
#include "persistence/device/VersionName.h"
#include "service/Page.h"
#include "service/Subject.h"

namespace {
using DocumentReply = Reply<UserSettingsResult>;

// ---------------------------------------------------------------- the documents
Json StoredTable(const Json& text) {
    return JsonSerializer::Decode<Json>(text.Text()).value_or(Json());
}

UserSettingsResult ResultWith(std::optional<UserSettingsDTO> document) {
    UserSettingsResult result{.UserSettings = std::move(document)};
    if (result.UserSettings) result.Digest = DigestOf(*result.UserSettings);
    return result;
}

std::optional<UserSettingsDTO> DocumentOf(const Caller& caller) {
    const auto known = caller.data.Query(
        "SELECT id, version, private, public FROM documents WHERE user = ?", caller.user);
    if (known.empty()) return {};
    const Row& row = known[0];
    return UserSettingsDTO{row[0].Text(), StoredTable(row[2]), StoredTable(row[3]), caller.user,
                           int(row[1].Integer())};
}

// ---------------------------------------------------------------- the game's version
std::string NeededVersion(Database& data) {
    const auto known = data.Query("SELECT version FROM needed");
    return known.empty() ? "" : known[0][0].Text();
}

// Not set if the game is new enough.
std::optional<DocumentReply> CheckGameVersion(const Caller& caller) {
    const std::string needed = NeededVersion(caller.data);
    const Json* const context = caller.body.Find("context");
    const Json* const version = context ? context->Find("versionName") : nullptr;
    if (VersionName(version ? version->Text() : "") >= VersionName(needed)) return {};
    DocumentReply reply(UserSettingsResult{.MinCompatibleVersion = needed});
    reply.refusal = {ReturnCode::Incompatible, "The game is too old for this document"};
    return reply;
}

Outcome RequireVersion(const Caller& caller, const std::optional<std::string>& version) {
    caller.data.Execute("DELETE FROM needed");
    if (version) caller.data.Execute("INSERT INTO needed VALUES (?)", *version);
    return "";
}

// ---------------------------------------------------------------- changes
DocumentReply RefuseOutdated(UserSettingsDTO newest) {
    DocumentReply reply(ResultWith(std::move(newest)));
    reply.refusal = {ReturnCode::NotLatestVersion, "There is a newer version"};
    return reply;
}

// If a device sends the same change again, the first answer was lost. Returns that answer, even if
// the document has changed since.
std::optional<DocumentReply> FormerAnswer(const Caller& caller, const std::string& change) {
    const auto known =
        caller.data.Query("SELECT answer FROM changes WHERE user = ? AND device = ? AND change = ?",
                          caller.user, caller.device, change);
    if (known.empty()) return {};
    return ResultWith(
        JsonSerializer::Decode<UserSettingsDTO>(known[0][0].Text()).value_or(UserSettingsDTO()));
}

DocumentReply StoreDocument(const Caller& caller, const UserSettingsDTO& document,
                            const std::string& change) {
    caller.data.Execute("INSERT OR REPLACE INTO documents VALUES (?, ?, ?, ?, ?, ?)", caller.user,
                        *document.Id, document.Version,
                        JsonSerializer::Encode(document.PrivateSettings),
                        JsonSerializer::Encode(document.PublicSettings), caller.now);
    caller.data.Execute("INSERT OR REPLACE INTO changes VALUES (?, ?, ?, ?)", caller.user,
                        caller.device, change, JsonSerializer::Encode(document));
    return ResultWith(document);
}

template <class Parameters> std::string DigestOfChange(const Parameters& asked) {
    return ToHex(ComputeHash(HashKind::Sha1, JsonSerializer::Encode(asked)));
}

// False for late changes by somebody who was signed in before.
bool IsForCurrentUser(const Caller& caller, const std::optional<std::string>& user) {
    return !user || user->empty() || *user == caller.user;
}

DocumentReply CreateDocument(const Caller& caller, const UserSettingsParameters& asked) {
    if (auto tooOld = CheckGameVersion(caller)) return *tooOld;
    if (!asked.UserSettings || !IsForCurrentUser(caller, asked.UserSettings->UserId) ||
        asked.UserSettings->PrivateSettings.Is() != Json::Kind::Table ||
        asked.UserSettings->PublicSettings.Is() != Json::Kind::Table)
        return Refusal{ReturnCode::InvalidOrMissingDataInBody,
                       "This isn't a document of this player"};
    const std::string change = DigestOfChange(asked);
    if (auto former = FormerAnswer(caller, change)) return *former;
    if (auto known = DocumentOf(caller)) return RefuseOutdated(std::move(*known));
    UserSettingsDTO document = *asked.UserSettings;
    document.Id = NewGuid();
    document.UserId = caller.user;
    document.Version = 1;
    return StoreDocument(caller, document, change);
}

// Returns what is wrong with the paths, or an empty string.
std::string ChangeDocument(UserSettingsDTO& document, const UserSettingsPatchParameters& asked) {
    Json tables = Json::Table({{"privateSettings", std::move(document.PrivateSettings)},
                               {"publicSettings", std::move(document.PublicSettings)}});
    for (const Json* const paths : {&asked.Set, &asked.Unset})
        for (const auto& [path, value] : paths->Members())
            if (!path.starts_with("privateSettings.") && !path.starts_with("publicSettings."))
                return Format(
                    "Paths must begin with privateSettings or publicSettings, unlike \"{0}\"",
                    path);
    HashtableDifference::Apply(tables, asked.Set, asked.Unset);
    document.PrivateSettings = *tables.Find("privateSettings");
    document.PublicSettings = *tables.Find("publicSettings");
    return "";
}

DocumentReply PatchDocument(const Caller& caller, const UserSettingsPatchParameters& asked) {
    if (auto tooOld = CheckGameVersion(caller)) return *tooOld;
    if (!IsForCurrentUser(caller, asked.UserId))
        return Refusal{ReturnCode::NotAllowedOperation, "These are another player's changes"};
    const std::string change = DigestOfChange(asked);
    if (auto former = FormerAnswer(caller, change)) return *former;
    auto document = DocumentOf(caller);
    if (!document) return Refusal{ReturnCode::NotFound, "The player has no document yet"};
    if (document->Version != asked.Version) return RefuseOutdated(std::move(*document));
    if (std::string wrong = ChangeDocument(*document, asked); !wrong.empty())
        return Refusal{ReturnCode::ValidationError, std::move(wrong)};
    ++document->Version;
    return StoreDocument(caller, *document, change);
}
void ShowNeededVersion(Page& page, Database& data) {
    const std::string needed = NeededVersion(data);
    page.Title("The version of the game that players' documents need");
    page.Text(needed.empty() ? "Any version of the game will do."
                             : Format("Version {0} of the game, or a newer one.", needed));
    page.Action("Require");
}
}  // namespace

void AddUserSettings(Subject& subject) {
    subject.CreateTable("documents",
                        "user TEXT PRIMARY KEY, id TEXT, version INT, private TEXT, public TEXT, "
                        "changed INT");
    subject.CreateTable(
        "changes", "user TEXT, device TEXT, change TEXT, answer TEXT, PRIMARY KEY (user, device)");
    subject.CreateTable("needed", "version TEXT");
    subject.AddEndpoint(Endpoints::UserSettingsGet,
                        [](const Caller& caller, const NullParameters&) -> DocumentReply {
                            if (auto tooOld = CheckGameVersion(caller)) return *tooOld;
                            return ResultWith(DocumentOf(caller));
                        });
    for (const std::string_view path :
         {Endpoints::UserSettingsCreate.path, Endpoints::UserSettingsPatch.path})
        subject.AllowLongBodies(path);
    subject.AddEndpoint(Endpoints::UserSettingsCreate, CreateDocument);
    subject.AddEndpoint(Endpoints::UserSettingsPatch, PatchDocument);
    subject.ActionForAll(
        "Require",
        "Makes players' documents need this version of the game. Without a version, any will do",
        {{"version"}}, [](const Caller& caller, std::optional<std::string> version) {
            return RequireVersion(caller, version);
        });
    subject.ShowOnPage(ShowNeededVersion);
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        data.Execute("DELETE FROM documents WHERE user = ?", leaver.user);
        data.Execute("DELETE FROM changes WHERE user = ?", leaver.user);
    });
}
