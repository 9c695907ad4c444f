#include "cloud/storage/AmazonS3.h"
#include "foundation/time/fake_calendar.h"
#include "service/WebServer.h"

#include <ctime>
#include <gtest/gtest.h>

namespace {
struct RecordedWeb : AmazonS3::IWebClient {
    void UploadData(const std::string& url, const std::string& method,
                    const AmazonS3::Headers& headers, const std::string& data) override {
        if (fails) throw std::runtime_error("it rains");
        sent = method + " " + url + " " + data;
        for (const auto& [name, value] : headers) sent += "\n" + name + ": " + value;
    }
    std::string DownloadData(const std::string& url) override {
        if (fails) throw std::runtime_error("it rains");
        sent = url;
        return "bytes";
    }
    std::string sent;
    bool fails = false;
};

template <class Work> std::string FailureOf(const Work& work) {
    try {
        work();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}

struct CloudStorage : testing::Test {
    RecordedWeb web;
    AmazonS3Storage storage{{"key", "secret", "b", "g", "https://b.cloud"}, web};
};
}  // namespace

TEST_F(CloudStorage, SignsWhatItUploads) {
    const char* const zone = getenv("TZ");
    const std::string before = zone ? zone : "";
    setenv("TZ", "XXX-05:30", 1);
    tzset();
    const FakeCalendar calendar{DateTime::On(2026, 12, 20, 8, 35, 9, DateTime::Kind::Utc)};
    storage.Upload("f", "some\nbytes");
    // date='Sun, 20 Dec 2026 14:05:09 +0530'
    // printf "PUT\n\napplication/octet-stream\n\nx-amz-date:$date\n/b/g/f" |
    //   openssl dgst -sha1 -hmac secret -binary | base64
    EXPECT_EQ(web.sent,
              "PUT https://b.cloud/g/f some\nbytes\n"
              "Authorization: AWS key:kJHO9q9g9KjR0UPRZ3ibVN/l0kc=\n"
              "x-amz-date: Sun, 20 Dec 2026 14:05:09 +0530\n"
              "Content-Type: application/octet-stream");
    before.empty() ? unsetenv("TZ") : setenv("TZ", before.c_str(), 1);
    tzset();
}

TEST_F(CloudStorage, RefusesInvalidNamesAndEmptyData) {
    const struct {
        const char *name, *data, *failure;
    } cases[] = {
        {"", "", "Filename cannot be null or empty"},
        {"f", "", "Data must not be empty"},
        {"../saves", "x",
         "\"../saves\" isn't a plain file name: use only letters, digits and \"-_.\""},
        {"a/b", "x", "\"a/b\" isn't a plain file name: use only letters, digits and \"-_.\""},
    };
    for (const auto& [name, data, failure] : cases)
        EXPECT_EQ(FailureOf([&] { storage.Upload(name, data); }), failure);
    EXPECT_NE(FailureOf([&] { storage.Download("../saves"); }), "");
    EXPECT_EQ(web.sent, "");
    EXPECT_EQ(storage.Download("f"), "bytes");
    EXPECT_EQ(web.sent, "https://b.cloud/g/f");
    web.fails = true;
    EXPECT_EQ(FailureOf([&] { storage.Upload("f", "x"); }),
              "Failed to upload f to https://b.cloud/g/f: it rains");
    EXPECT_EQ(FailureOf([&] { storage.Download("f"); }),
              "Failed to download f from https://b.cloud/g/f: it rains");
}

TEST(CloudStorageWeb, PutsAndGetsBytes) {
    std::string kept;
    WebServer server([&kept](const ServiceRequest& request) -> ServiceAnswer {
        if (request.method == "GET") return {request.path == "/f" ? 200 : 404, kept};
        kept = request.Header("x-mark") + request.body;
        return {};
    });
    const std::string address = server.Start();
    AmazonS3::WebClientWrapper web;
    const std::string bytes("a\0b", 3);
    web.UploadData(address + "/f", "PUT", {{"x-mark", "!"}}, bytes);
    EXPECT_EQ(web.DownloadData(address + "/f"), "!" + bytes);
    EXPECT_EQ(FailureOf([&] { web.DownloadData(address + "/g"); }), "The server answered 404");
    EXPECT_EQ(FailureOf([&] { web.DownloadData("service:/f"); }),
              "The game runs without a service");
}
