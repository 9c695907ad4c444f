#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/web/service_handshake.h"
#include "engine/web/web_form.h"
#include "foundation/files/file_system.h"
#include "foundation/files/gzip.h"
#include "foundation/text/base64.h"
#include "foundation/time/test_day.h"
#include "service/Service.h"
#include "support/BackupRequest.h"

#include <gtest/gtest.h>
#include <thread>

void AddBackups(Subject& subject);

namespace {
struct BackupsTest : testing::Test {
    BackupsTest() {
        fileRoots.data = fileRoots.configuration = folder.path;
        EXPECT_TRUE(FileSystem::WriteAllBytes(
            folder / "secrets.json",
            R"({"SHARED_GAME_SECRET": "other", "HMAC_SIGNATURE_SECRET": "key"})"));
        service = std::make_unique<Service>(std::vector<Service::AddSubject>{AddBackups});
        address = service->Start();
        Handshake::RequireHandshake(address, "other");
    }
    ~BackupsTest() override {
        service.reset();
        WebRequest::CancelAll();
    }

    std::string Ask(WebCall call) const {
        const WebRequest request(std::move(call));
        while (!request.IsDone()) std::this_thread::yield();
        return request.Answer().body;
    }
    std::string Save(const std::string& file, const char* secret = "key",
                     const std::string& owner = "me") const {
        const BackupRequestDto signedPart{
            .installId = owner, .game = "tailor", .userSettings = ToBase64(file)};
        WebForm form;
        form.AddField("installId", owner);
        form.AddField("game", "tailor");
        form.AddFile("userSettings", file, "userSettings.gzip", "application/gzip");
        WebCall call = form.To(address + BackupRequestDto::path);
        call.headers.emplace_back(BackupRequestDto::signatureHeader, signedPart.Signature(secret));
        return Ask(std::move(call));
    }
    std::string StoredCounts() const {
        WebForm form;
        form.AddField("action", "Print");
        const std::string all = Ask(form.To(address + "/do"));
        return all.substr(all.find("backups"));
    }

    const TestDay day;
    const TemporaryFolder folder;
    std::unique_ptr<Service> service;
    std::string address;
};
}  // namespace

TEST_F(BackupsTest, KeepsTheLatestOfEachPlayer) {
    const std::string document =
        R"({"privateSettings":{"userProgression":{"progress":41},"in":{"it":{"Coin":70}}},"publicSettings":{}})";
    for (int i = 0; i < 7; ++i) EXPECT_EQ(Save(Compress(document)), R"({"returnCode":0})");
    EXPECT_EQ(Save(Compress(document), "key", "you"), R"({"returnCode":0})");
    EXPECT_EQ(StoredCounts(), "backups 6");
    EXPECT_TRUE(Ask({.url = address}).contains("<td>you<td>2"));
    EXPECT_TRUE(Ask({.url = address}).contains("<td>42<td>70"));

    EXPECT_EQ(Save(Compress(document), "other"), R"({"returnCode":-7})");
    for (const std::string& odd :
         {document, Compress("{}"), Compress("[1]"), std::string("\x1f\x8b")})
        EXPECT_EQ(Save(odd), R"({"returnCode":10})") << odd;
    EXPECT_EQ(StoredCounts(), "backups 6");
}
