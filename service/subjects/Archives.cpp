// Sends content that doesn't ship with the game, and lists newer versions.
#include "cloud/content/ContentRecords.h"
#include "cloud/content/UrlDatabases.h"
#include "cloud/requests/ConfigurationRecords.h"
#include "cloud/requests/Endpoints.h"
#include "engine/files/own_file.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/files/hash.h"
#include "foundation/text/format.h"
#include "service/Page.h"
#include "service/StoredFiles.h"
#include "service/Subject.h"

#include <filesystem>

namespace {
// The folder with the new content that games are offered, as written by the program "archives".
// Empty if there is none.
std::string OfferedFolder(Database& data) {
    const auto rows = data.Query("SELECT folder FROM offers");
    return rows.empty() ? "" : rows[0][0].Text();
}

// OwnFile refuses other users' folders, because a link in them could lead to any file of this user.
std::expected<std::string, std::string> ReadServed(const std::string& folder,
                                                   std::string_view name) {
    const OwnFile served = OwnFile(folder).In("served"), file = served.In(std::string(name));
    if (file) return FileSystem::ReadAllBytes(file.Path());
    return std::unexpected(
        Format("\"{0}\" doesn't exist, or belongs to another user of this machine",
               served ? "served/" + std::string(name) : "served"));
}

std::expected<AssetBundlesGetResult, std::string> ListOfArchives(const std::string& folder) {
    AssetBundlesGetResult list{.AssetBundles = {{}}};
    if (folder.empty()) return list;
    const auto text = ReadServed(folder, "Announced.json");
    if (!text) return std::unexpected(text.error());
    const auto announced = JsonSerializer::Decode<AnnouncedArchives>(*text, JsonSerializer::Strict);
    if (!announced) return std::unexpected(announced.error());
    if (!announced->contains(AutogenerationConstants::BUNDLE_ID))
        return std::unexpected("Announced.json doesn't list one");
    for (const auto& [id, file] : *announced) {
        if (!IsPlainFileName(file))
            return std::unexpected(Format("\"{0}\" isn't a file name", file));
        (*list.AssetBundles)[id] = {
            .URL = "service:/archives/" + file, .Filename = file, .ExternalId = id};
    }
    list.Version = VersionOf(*text);
    return list;
}

Outcome OfferArchives(Database& data, const std::string& folder) {
    data.Execute("DELETE FROM offers");
    if (folder.empty()) return "";
    std::error_code none;  // resolves links now, because ReadServed doesn't follow any
    const std::string place = std::filesystem::canonical(folder, none);
    data.Execute("INSERT INTO offers VALUES (?)", place.empty() ? folder : place);
    const auto list = ListOfArchives(OfferedFolder(data));
    if (!list) return std::unexpected(Format("\"{0}\" has no manifest: {1}", folder, list.error()));
    return "";
}

ServiceAnswer FindArchive(std::string_view file, const std::string& offered,
                          const std::string& shipped) {
    if (!offered.empty() && IsPlainFileName(file))
        if (auto bytes = ReadServed(offered, file))
            return {200, std::move(*bytes), "application/octet-stream"};
    return ServeFile(shipped, file);  // for games that use the shipped manifest
}

void ShowArchives(Page& page, Database& data) {
    const std::string offered = OfferedFolder(data);
    page.Title("Newer content");
    page.Text(offered.empty() ? "Games have the content that ships with them."
                              : "Games get what is new in " + offered);
    page.Action("Offer");
    page.Action("Speed");
}
}  // namespace

void AddArchives(Subject& subject) {
    const auto speed = std::make_shared<int>(0);  // thousands of bytes a second; 0: no limit
    subject.CreateTable("offers", "folder TEXT");
    subject.Get("/archives", [speed, shipped = fileRoots.content + "/served",
                              files = StoredFiles()](const ServiceRequest& asked, Database& data) {
        ServiceAnswer answer =
            FindArchive(std::string_view(asked.path).substr(asked.path.rfind('/') + 1),
                        OfferedFolder(data), shipped);
        if (answer.status == 404) answer = files.Serve("/archives", asked.path);
        if (*speed && answer.status == 200)
            answer.gameDelay = double(answer.text.size()) / (*speed * 1000.0);
        return answer;
    });
    subject.AddEndpoint(Endpoints::AssetBundlesGet,
                        [](const Caller& caller,
                           const AssetBundlesGetParameters& asked) -> Reply<AssetBundlesGetResult> {
                            auto list = ListOfArchives(OfferedFolder(caller.data));
                            if (!list) return Refusal{ReturnCode::NotFound, list.error()};
                            if (list->Version == asked.Version)
                                return Refusal{ReturnCode::NoErrorAlreadyLatestVersion, ""};
                            return std::move(*list);
                        });
    subject.ActionForAll("Offer",
                         "Offers games what is new in a folder that \"archives\" has written. "
                         "Without a folder, they go back to the content that ships",
                         {{"folder"}},
                         [](const Caller& caller, std::optional<RestOfLine> folder) -> Outcome {
                             return OfferArchives(caller.data, folder.value_or(RestOfLine()).text);
                         });
    subject.ActionForAll("Speed", "Sets how fast archives are sent, in KB a second (0: no limit)",
                         {{"speed"}}, [speed](const Caller&, int wanted) -> Outcome {
                             if (wanted < 0) return std::unexpected("The speed must be at least 0");
                             *speed = wanted;
                             return "";
                         });
    subject.ShowOnPage(ShowArchives);
}
