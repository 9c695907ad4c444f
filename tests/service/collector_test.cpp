#include "analytics/upload/CollectorRequests.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/web/service_handshake.h"
#include "engine/web/web_request.h"
#include "foundation/files/file_system.h"
#include "foundation/time/date_helper.h"
#include "foundation/time/test_day.h"
#include "service/Service.h"

#include <gtest/gtest.h>
#include <thread>

void AddCollector(Subject& subject);
void AddFunnel(Subject& subject);

namespace {
struct CollectorTest : testing::Test {
    CollectorTest() {
        fileRoots.data = fileRoots.configuration = folder.path;
        EXPECT_TRUE(FileSystem::WriteAllBytes(
            folder / "secrets.json",
            R"({"SHARED_GAME_SECRET": "other", "KORVANE_ANALYTICS_SECRET": "key"})"));
        Restart();
    }
    ~CollectorTest() override {
        service.reset();
        WebRequest::CancelAll();
    }

    void Restart() {
        service = nullptr;
        service =
            std::make_unique<Service>(std::vector<Service::AddSubject>{AddCollector, AddFunnel});
        address = service->Start();
        Handshake::RequireHandshake(address, "other");
    }
    std::string Ask(const std::string& path, const std::string& body, const WebHeaders& headers) {
        const WebRequest request({.url = address + path, .body = body, .headers = headers});
        while (!request.IsDone()) std::this_thread::yield();
        return request.Answer().body;
    }
    std::string Send(const std::string& path, const std::string& body,
                     std::string_view secret = "key") {
        return Ask(path + "harbour-tailor", body,
                   {{analytics::installIdHeader, "me"},
                    {analytics::secretIdHeader, std::string(analytics::secretId)},
                    {analytics::signatureHeader, analytics::Signature(secret, body)}});
    }
    std::string Do(const std::string& action) {
        return Ask("/do", "action=" + action,
                   {{"Content-Type", "application/x-www-form-urlencoded"}});
    }
    // Returns counts such as "events 2\ncounted 1".
    std::string StoredCounts(const char* from = "events") {
        const std::string all = Do("Print");
        return all.substr(all.find(from));
    }

    const TestDay day;
    const TemporaryFolder folder;
    std::unique_ptr<Service> service;
    std::string address;
};
}  // namespace

TEST_F(CollectorTest, ResentRecordsAreOnlyStoredOnce) {
    const std::string coat = R"({"eventName":"coat","eventTimestamp":1798070340.5})",
                      hat = R"({"eventName":"<b>hat</b>","eventTimestamp":1798070340.5})";
    const auto list = [](const std::string& records) {
        return "{\"eventList\":[" + records + "]}";
    };
    EXPECT_EQ(Send("/main/collect/v5/", list(coat)), "{\"rc\":0}");
    EXPECT_EQ(Send("/eu/collect/v5/", list(coat + "," + hat)), "{\"rc\":0}");
    EXPECT_EQ(Send("/staging/collect/v5/", list(coat)), "{\"rc\":0}");
    EXPECT_EQ(StoredCounts(), "events 2\ncounted 0");
    // Two equal records in one list count as two, however often the list is sent.
    for (int i = 0; i < 2; ++i) Send("/main/collect/v5/", list(coat + "," + coat));
    EXPECT_EQ(StoredCounts(), "events 3\ncounted 0");
    const std::string page = Ask("/", "", {});
    EXPECT_TRUE(page.contains("&lt;b&gt;hat")) << page;
}

TEST_F(CollectorTest, ResentCountsAreOnlyAddedOnce) {
    const std::string package =
        R"({"userId":"abc","packageId":"7","eventDate":"2026-01-05","eventCounts":[)"
        R"({"eventSchemaHash":"a","eventName":"coat","eventCount":3},)"
        R"({"eventSchemaHash":"b","eventName":"coat","eventCount":1},{"eventName":"hat"}]})";
    for (const char* const path : {"/main/count/v1/", "/eu/count/v1/", "/staging/count/v1/"})
        EXPECT_EQ(Send(path, package), "{\"rc\":0}");
    EXPECT_EQ(StoredCounts("devices"), "devices 1\nevents 0\ncounted 4")
        << "the device may be registered elsewhere";
}

// Records and counts are deleted for the same days, so that they can still be compared.
TEST_F(CollectorTest, DeletesDataAfterThirtyDays) {
    const std::int64_t now = DateHelper::UnixNow();
    for (const int days : {0, 29, 32}) {
        const std::int64_t then = now - days * 86400;
        const std::string name = std::to_string(days);
        Send("/main/collect/v5/",
             R"({"eventList":[{"eventName":"ftueFunnel","s_param1":"Coat","i_param1":)" + name +
                 R"(,"sessionId":")" + name + R"(","eventTimestamp":)" + std::to_string(then) +
                 "}]}");
        Send("/main/count/v1/",
             R"({"packageId":")" + name + R"(","eventDate":")" +
                 ToText(DateHelper::GetDateTimeFromUnixTimestamp(then), "yyyy-MM-dd") +
                 R"(","eventCounts":[{"eventName":"coat","eventCount":1}]})");
    }
    EXPECT_EQ(StoredCounts(), "events 3\ncounted 3");
    Restart();
    EXPECT_EQ(StoredCounts(), "events 2\ncounted 2");
    EXPECT_EQ(Do("Funnel"), "0 1 Coat\n29 1 Coat");
}

TEST_F(CollectorTest, RejectsDataWithoutTheGamesSignature) {
    const std::string path = "/main/collect/v5/", body = R"({"eventList":[{"eventName":"coat"}]})";
    EXPECT_EQ(Send(path, body, "another"), "{\"rc\":-5}");
    EXPECT_EQ(Ask(path + "harbour-tailor", body, {}), "{\"rc\":-3}");
    EXPECT_EQ(Send(path, ""), "{\"rc\":-1}");
    EXPECT_EQ(Send(path, "{"), "{\"rc\":-1}");
    EXPECT_EQ(StoredCounts(), "events 0\ncounted 0");
}
