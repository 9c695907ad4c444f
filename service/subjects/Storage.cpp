// Plays the part of a cloud storage: with the key, you can write files, and everybody can read
// them.
#include "cloud/storage/AmazonS3.h"
#include "foundation/files/file_system.h"
#include "persistence/store/InstallationSecrets.h"
#include "service/Page.h"
#include "service/StoredFiles.h"
#include "service/Subject.h"

namespace {
ServiceAnswer KeepFile(const ServiceRequest& request, const StoredFiles& files,
                       const std::string& configuration) {
    const auto name = StoredFiles::RelativeName("/storage", request.path);
    if (!name || request.body.empty()) return {400, "This isn't a file"};
    const auto secrets = InstallationSecrets::Read(configuration);
    if (!secrets || secrets->CLOUD_STORAGE_SECRET.empty())
        return {500, "The game's secrets have no key for this"};
    const std::string expected = AmazonS3::Signature::Authorization(
        secrets->CLOUD_STORAGE_KEY, secrets->CLOUD_STORAGE_SECRET, request.Header("x-amz-date"),
        Format("/{0}/{1}", AmazonS3Parameters::shippedBucket, *name));
    if (request.Header("authorization") != expected) return {403, "The signature is wrong"};
    const auto written = FileSystem::WriteAllBytes(files.folder + "/" + *name, request.body);
    return written ? ServiceAnswer{} : ServiceAnswer{500, written.error()};
}

void ShowStored(Page& page, const StoredFiles& files) {
    std::vector<std::vector<std::string>> rows;
    for (const std::string& file :
         FileSystem::EnumerateFiles(files.folder, "*", FileSystem::PathMode::FullPath,
                                    FileSystem::SearchOption::AllDirectories))
        rows.push_back({file.substr(std::min(files.folder.size() + 1, file.size()))});
    if (rows.empty()) return;
    page.Title("Files in the cloud");
    page.Table({"file"}, rows);
}
}  // namespace

void AddStorage(Subject& subject) {
    const StoredFiles files;
    subject.Put("/storage", [files, configuration = fileRoots.configuration](
                                const ServiceRequest& request, Database&) {
        return KeepFile(request, files, configuration);
    });
    subject.Get("/storage", [files](const ServiceRequest& request, Database&) {
        return files.Serve("/storage", request.path);
    });
    subject.ShowOnPage([files](Page& page, Database&) { ShowStored(page, files); });
}
