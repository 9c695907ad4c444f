#include "CrashFiles.h"

#include "Service.h"
#include "diagnostics/crash/RequestBody.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "persistence/store/InstallationSecrets.h"

namespace {
// Texts that are documents themselves, as people read them.
Json Unfolded(const Json& value) {
    if (value.Is() == Json::Kind::Text) {
        const std::string& text = value.Text();
        if (!text.starts_with('{') && !text.starts_with('[')) return value;
        const auto inner = JsonText::Parse(text);
        return inner ? Unfolded(inner->Top().Tree()) : value;
    }
    if (value.Is() != Json::Kind::Table) return value;
    Json table = Json::Table({});
    for (const auto& [name, member] : value.Members()) table.Set(name, Unfolded(member));
    return table;
}

bool IsFileName(std::string_view name) {
    return name.ends_with(".json") &&
           name.find_first_not_of("0123456789abcdefghijklmnopqrstuvwxyz-.") == name.npos;
}

ServiceAnswer Take(const ServiceRequest& request, const CrashFiles& files) {
    const auto body = JsonSerializer::Decode<RequestBody>(request.body, JsonSerializer::Strict);
    if (!body) return {400, body.error()};
    if (body->game != files.gameId || !IsFileName(body->fileName))
        return {400, "This is no crash file"};
    const auto secrets = InstallationSecrets::Read(files.configuration);
    if (!secrets) return {500, secrets.error()};
    const auto signature = request.headers.find(RequestBody::signatureHeader);
    if (signature == request.headers.end() ||
        signature->second != body->Signature(secrets->HMAC_SIGNATURE_SECRET))
        return {403, "The signature is wrong"};
    const auto written = FileSystem::WriteAllBytes(
        files.folder + "/" + body->fileName,
        JsonSerializer::Encode(Unfolded(JsonSerializer::ObjectToHashtable(*body)), 2));
    return written ? ServiceAnswer{} : ServiceAnswer{500, written.error()};
}
}  // namespace

void CrashFiles::AddTo(Service& service) const {
    (void)FileSystem::CreateDirectory(folder);  // or each file tells what is wrong
    service.Post("/crash-attachments",
                 [files = *this](const ServiceRequest& request) { return Take(request, files); });
    service.ShareFolder("/" + gameId + "/crash-attachments/production", folder);
}
