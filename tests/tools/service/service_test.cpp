#include "tools/service/Service.h"

#include "diagnostics/crash/RequestBody.h"
#include "engine/files/temporary_folder.h"
#include "engine/web/web_request.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "tools/service/CrashFiles.h"

#include <gtest/gtest.h>
#include <thread>

namespace {
WebAnswer Ask(WebCall call) {
    const WebRequest request(std::move(call));
    while (!request.IsDone()) std::this_thread::yield();
    return request.Answer();
}
}  // namespace

TEST(CrashFiles, AreKeptWhereTheirLinksLead) {
    const TemporaryFolder folder;
    Service service;
    CrashFiles{"tailor", folder.path, folder / "crashes"}.AddTo(service);
    const std::string address = "http://127.0.0.1:" + std::to_string(service.Start(0));
    const auto send = [&](const RequestBody& body, std::string_view secret) {
        return Ask({.url = address + "/crash-attachments",
                    .body = JsonSerializer::Encode(body),
                    .headers = {{RequestBody::signatureHeader, body.Signature(secret)}}})
            .status;
    };
    const RequestBody good{"tailor", "ab-1.json", R"({"Prefs": "{\"coins\": 5}"})"};
    EXPECT_EQ(send(good, "s"), 500) << "the game has made no secrets yet";
    ASSERT_TRUE(FileSystem::WriteAllBytes(
        folder / "secrets.json", R"({"SHARED_GAME_SECRET": "t", "HMAC_SIGNATURE_SECRET": "s"})"));
    EXPECT_EQ(send(good, "other"), 403);
    EXPECT_EQ(send({"weaver", "ab-1.json", "{}"}, "s"), 400);
    EXPECT_EQ(send({"tailor", "../ab-1.json", "{}"}, "s"), 400);
    EXPECT_EQ(send({"tailor", "ab-1.sh", "{}"}, "s"), 400);
    EXPECT_EQ(Ask({.url = address + "/crash-attachments", .body = "{"}).status, 400);
    EXPECT_EQ(
        Ask({.url = address + "/crash-attachments", .body = JsonSerializer::Encode(good)}).status,
        403);
    EXPECT_EQ(send(good, "s"), 200);

    const WebAnswer kept = Ask({.url = address + "/tailor/crash-attachments/production/ab-1.json"});
    EXPECT_NE(kept.body.find("\"coins\": 5"), std::string::npos) << kept.body;
    WebRequest::BreakOffAll();
}
