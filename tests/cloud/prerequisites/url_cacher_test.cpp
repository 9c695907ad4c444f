#include "analytics/events/RecordingAnalytics.h"
#include "cloud/prerequisites/PrerequisitesFacade.h"
#include "cloud/prerequisites/UrlCacher.h"
#include "cloud/prerequisites/UrlCachingEvents.h"
#include "cloud/requests/fake_web.h"
#include "engine/draw/texture.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "engine/images/bitmap.h"
#include "foundation/fibers/fiber.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"

#include <gtest/gtest.h>

namespace {
struct UrlCacherTest : testing::Test {
    UrlCacherTest() {
        web.answer = [this](const WebCall&) { return answer; };
    }
    bool Keep(const std::string& address) {
        const EnumeratorResult<bool> success;
        Fiber fiber(cacher.Cache(address, success), FiberBucket::Manual);
        while (fiber.Step()) {
        }
        return success.value;
    }

    const TemporaryFolder folder;
    const std::string cache = fileRoots.cache = folder.path;
    FakeWeb web;
    WebAnswer answer{.status = 200, .body = "picture"};
    RecordingAnalytics analytics{AddUrlCachingEvents};
    UrlCacher cacher{"offers", analytics, web};
};
const std::string address = "https://shop/a.png";
}  // namespace

TEST_F(UrlCacherTest, AreFetchedOnce) {
    EXPECT_TRUE(cacher.GetAllCached().empty());
    EXPECT_TRUE(Keep(address));
    EXPECT_EQ(analytics.Text(),
              "urlCachingStarted Url=https://shop/a.png Domain=offers\n"
              "urlCachingCompleted CachedFileSize=7 Url=https://shop/a.png Domain=offers\n"
              "urlCachingWriteAllBytesStarted Url=https://shop/a.png Domain=offers\n"
              "urlCachingWriteAllBytesCompleted Url=https://shop/a.png Domain=offers\n");
    EXPECT_TRUE(Keep(address));
    EXPECT_EQ(analytics.Text(), "");
    EXPECT_EQ(web.sent.size(), 1u);

    const std::string path =
        folder / "offers/74163C434FB9790A49435B03858FA57B.png";  // the MD5 of the address
    EXPECT_EQ(cacher.GetAllCached(), std::vector{path});
    EXPECT_EQ(FileSystem::ReadAllText(path), "picture");
    cacher.Delete(path);
    EXPECT_FALSE(cacher.IsCached(address));
    EXPECT_EQ(cacher.LoadTextureFromCache(address)->Width(), 1);
}

TEST_F(UrlCacherTest, PicturesCanBeShown) {
    answer.body = WritePng(Bitmap(3, 2));
    EXPECT_TRUE(Keep(address));
    EXPECT_EQ(cacher.LoadTextureFromCache(address)->Width(), 3);
    EXPECT_TRUE(FileSystem::WriteAllBytes(cacher.GetCachePath(address), "no picture"));
    EXPECT_EQ(cacher.LoadTextureFromCache(address)->Width(), 1);
    EXPECT_FALSE(cacher.IsCached(address)) << "it will be fetched again";
}

TEST_F(UrlCacherTest, FailedDownloadsAreRetried) {
    RecordedLog log;
    for (const WebAnswer& failed :
         {WebAnswer{.error = "offline"}, WebAnswer{.status = 404, .body = "no"},
          WebAnswer{.status = 200}}) {
        answer = failed;
        EXPECT_FALSE(Keep(address));
        EXPECT_TRUE(analytics.Text().contains("urlCachingError errorName=WWW Request error"));
    }
    EXPECT_EQ(log.Take(),
              "error UrlCaching: WWW Request error: offline\n"
              "error UrlCaching: WWW Request error: The server answered 404\n"
              "error UrlCaching: File is null. Url= " +
                  address + "\n");
    EXPECT_TRUE(cacher.GetAllCached().empty());
    answer = {.status = 200, .body = "picture"};
    EXPECT_TRUE(Keep(address));
}

TEST_F(UrlCacherTest, OnlySecureAddressesAreAllowed) {
    const std::pair<const char*, bool> cases[] = {
        {"https://shop/a", true},           {"service:/a", true},
        {"http://127.0.0.1:80/a", true},    {"http://[::1]:80/a", true},
        {"http://shop/https/a", false},     {"http://localhost.shop/a", false},
        {"http://localhost@shop/a", false}, {"http://127.0.0.1:1@shop/a", false},
        {"file:///etc/passwd", false},      {"", false},
    };
    for (const auto& [url, isValid] : cases) EXPECT_EQ(UrlInfo::IsValidUrl(url), isValid) << url;
    EXPECT_FALSE(Keep("http://shop/https"));
    EXPECT_TRUE(web.sent.empty());
}

TEST_F(UrlCacherTest, StayInTheirFolder) {
    FileSystem::WriteAllBytes(folder / "saved", "all").value();
    for (const char* const path : {"saved", "offers/../saved", "offers/sub/a", "offers"})
        EXPECT_ANY_THROW(cacher.Delete(folder / path)) << path;
    EXPECT_TRUE(FileSystem::FileExists(folder / "saved"));
    for (const char* const domain : {"", "..", "../saved", "/tmp"})
        EXPECT_ANY_THROW(UrlCacher(domain, analytics, web)) << domain;

    const std::pair<std::string, std::string> endings[] = {
        {"https://shop/a.png?size=2", ".png?size=2"},
        {"https://shop.com/a", ""},
        {"https://shop/a.", ""}};
    for (const auto& [url, ending] : endings) EXPECT_EQ(UrlInfo::GetFileExtension(url), ending);
    EXPECT_TRUE(Keep(address + std::string(400, 'x')));  // too long for a file name
}

TEST_F(UrlCacherTest, ArePrerequisites) {
    struct Factory : IUrlCacherFactory {
        explicit Factory(UrlCacherTest& given) : t(given) {}
        std::unique_ptr<IUrlCacher> Create(const std::string& domain) override {
            return std::make_unique<UrlCacher>(domain, t.analytics, t.web);
        }
        UrlCacherTest& t;
    } factory(*this);
    PrerequisitesFacade prerequisites;
    UrlCachingPrerequisiteResolver resolver(factory, prerequisites);
    const Prerequisites needed = {std::make_shared<UrlCacherPrerequisite>(address),
                                  std::make_shared<UrlCacherPrerequisite>("")};
    answer = {.error = "offline"};
    const auto resolve = [&] {
        Fiber fiber(prerequisites.ResolvePrerequisites(needed), FiberBucket::Manual);
        while (fiber.Step()) {
        }
        return prerequisites.GetProgressForPrerequisites(needed);
    };
    EXPECT_EQ(resolve(), 0.5f) << "a failed download counts as done";
    EXPECT_EQ(prerequisites.GetUnresolvedPrerequisites(needed).size(), 2u);
    answer = {.status = 200, .body = "picture"};
    resolve();
    EXPECT_EQ(prerequisites.GetUnresolvedPrerequisites(needed).size(), 1u);
}
