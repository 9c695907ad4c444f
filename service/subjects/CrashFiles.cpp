// Stores crash reports in a readable form, and links to them on the page.
#include "diagnostics/crash/RequestBody.h"
#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "persistence/store/InstallationSecrets.h"
#include "service/Page.h"
#include "service/Subject.h"

#include <algorithm>
#include <stdexcept>

namespace {
// Parses strings that contain JSON documents, so that people can read them.
Json ParseNestedJson(const Json& value) {
    if (value.Is() == Json::Kind::Text) {
        const std::string& text = value.Text();
        if (!text.starts_with('{') && !text.starts_with('[')) return value;
        const auto inner = JsonText::Parse(text);
        return inner ? ParseNestedJson(inner->Top().Tree()) : value;
    }
    if (value.Is() != Json::Kind::Table) return value;
    Json table = Json::Table({});
    for (const auto& [name, member] : value.Members()) table.Set(name, ParseNestedJson(member));
    return table;
}

bool IsFileName(std::string_view name) {
    return name.ends_with(".json") &&
           name.find_first_not_of("0123456789abcdefghijklmnopqrstuvwxyz-.") == name.npos;
}

ServiceAnswer KeepCrashFile(const ServiceRequest& request, const std::string& configuration,
                            const std::string& folder) {
    const auto body = JsonSerializer::Decode<RequestBody>(request.body, JsonSerializer::Strict);
    if (!body) return {400, body.error()};
    if (!IsFileName(body->fileName)) return {400, "This isn't a crash file"};
    const auto secrets = InstallationSecrets::Read(configuration);
    if (!secrets) return {500, secrets.error()};
    if (request.Header(RequestBody::signatureHeader) !=
        body->Signature(secrets->HMAC_SIGNATURE_SECRET))
        return {403, "The signature is wrong"};
    const auto written = FileSystem::WriteAllBytes(
        folder + "/" + body->fileName,
        JsonSerializer::Encode(ParseNestedJson(JsonSerializer::ObjectToHashtable(*body)), 2));
    return written ? ServiceAnswer{} : ServiceAnswer{500, written.error()};
}

std::vector<std::string> CrashFilesIn(const std::string& folder) {
    return FileSystem::EnumerateFiles(folder, "*.json", FileSystem::PathMode::NameOnly,
                                      FileSystem::SearchOption::TopDirectoryOnly);
}

// Deletes the files from this player's devices. Also deletes those that can't be read any more,
// because they might be the player's.
void ForgetCrashFiles(const std::string& folder, const Subject::DeletedAccount& leaver) {
    for (const std::string& name : CrashFilesIn(folder)) {
        const std::string file = folder + "/" + name;
        const auto told = JsonSerializer::Decode<Json>(FileSystem::ReadAllText(file).value_or(""));
        const Json* const found = told ? told->Find("context") : nullptr;
        ContextData context;
        if (found) JsonSerializer::ApplyHashtableToObject(context, *found);
        const auto isTheirs = [&](const Subject::DeletedAccount::Device& device) {
            return device.uid == context.deviceUid || device.install == context.installId;
        };
        if (found && std::ranges::none_of(leaver.devices, isTheirs)) continue;
        if (const auto deleted = FileSystem::DeleteFile(file); !deleted)
            throw std::runtime_error(deleted.error());
    }
}
}  // namespace

void AddCrashFiles(Subject& subject) {
    const std::string folder = fileRoots.data + "/crashes";
    subject.AllowLongBodies("/crash-attachments");
    subject.Post("/crash-attachments", [folder, configuration = fileRoots.configuration](
                                           const ServiceRequest& request, Database&) {
        return KeepCrashFile(request, configuration, folder);
    });
    subject.GetForOwner("/crashes", [folder](const ServiceRequest& request, Database&) {
        return ServeFile(folder, request.path.substr(request.path.rfind('/')));
    });
    subject.OnUserDeleted([folder](Database&, const Subject::DeletedAccount& leaver) {
        ForgetCrashFiles(folder, leaver);
    });
    subject.ShowOnPage([folder](Page& page, Database&) {
        const std::vector<std::string> files = CrashFilesIn(folder);
        if (files.empty()) return;
        page.Title("Crashes");
        page.Text("The reports are in " + folder);
        for (const std::string& file : files) page.Link(file, "service:/crashes/" + file);
    });
}
