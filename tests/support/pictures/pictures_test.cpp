#include "cloud/requests/Endpoints.h"
#include "cloud/requests/faked_service.h"
#include "foundation/files/file_system.h"
#include "foundation/threads/workers.h"
#include "support/pictures/ImageUploader.h"
#include "support/pictures/PictureFiles.h"
#include "support/talk/Conversations.h"
#include "support/talk/SupportCloud.h"
#include "support/talk/SupportedAttachments.h"
#include "support/talk/UnreadMessages.h"

#include <gtest/gtest.h>

namespace support {
TEST(Pictures, AreScaledDownToTheMaximumSize) {
    const struct {
        Vector2 size;
        float scale;
    } cases[] = {
        {{4000, 3000}, 0.256f}, {{800, 1200}, 1024 / 1200.f}, {{1024, 1024}, 1}, {{9, 5}, 1}};
    for (const auto& c : cases) EXPECT_FLOAT_EQ(GetScaleFactor(1024, c.size), c.scale);

    const TemporaryFolder folder;
    Bitmap image(1500, 300, 0xFF0000FF);
    image.At(0, 0) = 0xFFFFFFFF;
    const std::string file = WritePng(image);
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "large.PNG", file));
    const auto copy = ReadPicture(folder / "large.PNG", 1024);
    ASSERT_TRUE(copy);
    EXPECT_EQ(std::pair(copy->width, copy->height), std::pair(1024, 205));
    EXPECT_EQ(copy->At(1023, 204), 0xFF0000FF);
    EXPECT_EQ(FileSystem::ReadAllBytes(folder / "large.PNG").value(), file);

    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "broken.jpg", "no picture"));
    std::string huge = file;  // its header says 20,000 by 20,000
    huge.replace(16, 8, std::string("\0\0\x4E\x20\0\0\x4E\x20", 8));
    ASSERT_TRUE(FileSystem::WriteAllBytes(folder / "huge.png", huge));
    for (const char* const name : {"broken.jpg", "huge.png", "none.png", "."})
        EXPECT_FALSE(ReadPicture(folder / name, 1024)) << name;
}

TEST(Pictures, AreListedNewestFirst) {
    const TemporaryFolder folder;
    namespace fs = std::filesystem;
    const fs::file_time_type now = fs::file_time_type::clock::now();
    int age = 0;
    for (const char* const name :
         {"new.png", "newer than old.jpeg", "old.JPG", ".hidden.png", "a.txt"}) {
        ASSERT_TRUE(FileSystem::WriteAllBytes(folder / name, "x"));
        fs::last_write_time(folder / name, now - std::chrono::hours(++age));
    }
    for (const char* const name : {"Trip", "Boats", ".cache"}) fs::create_directory(folder / name);
    const auto found = ReadPictureFolder(folder.path);
    ASSERT_TRUE(found);
    EXPECT_EQ(found->pictures,
              (std::vector<std::string>{"new.png", "newer than old.jpeg", "old.JPG"}));
    EXPECT_EQ(found->folders, (std::vector<std::string>{"Boats", "Trip"}));
    EXPECT_FALSE(ReadPictureFolder(folder / "a.txt"));
}

namespace {
struct Nobody : IAttachmentsListener {
    void AttachmentClaimed(std::vector<ItemAmount>, std::function<void()>) override {}
    void AdsOffClaimed() override {}
};
}  // namespace

TEST(Pictures, UploadReturnsTheAddressOrAnError) {
    FakedService service;
    Nobody nobody;
    const DefaultSupportedAttachments gifts;
    Conversations conversations(nobody, gifts);
    UnreadMessages unread;
    SupportCloud cloud(service.requests, conversations, unread);
    FakeWeb storage;
    ImageUploader uploader(cloud, storage);
    const auto upload = [&] {
        const EnumeratorResult<UploadedImage> uploaded;
        Fiber fiber(uploader.Upload(std::make_shared<const Bitmap>(2, 2), uploaded),
                    FiberBucket::Manual);
        while (fiber.Step()) Workers::Finish();
        return uploaded.value;
    };
    service.Answer(Endpoints::UserSupportConversationsGeneratePartialUploadRequest, {}, -3);
    EXPECT_EQ(upload().url, "");
    EXPECT_TRUE(storage.sent.empty());

    service.Answer(Endpoints::UserSupportConversationsGeneratePartialUploadRequest,
                   {ImageUploadParameters{{.Key = "ida/"}, "http://storage/"}});
    constexpr const char* tryLater =
        "It was not possible to complete the request at this time, please check your internet "
        "connection or try again later.";
    const struct {
        WebAnswer answer;
        const char* error;
    } cases[] = {
        {{.status = 204}, ""},
        {{.status = 200, .body = "<PostResponse><Key>k</Key></PostResponse>"}, ""},
        {{.status = 403, .body = "<Error><Code>AccessDenied</Code><Message>No</Message></Error>"},
         "AccessDenied"},
        {{.status = 200, .body = "<Error><Code>SlowDown</Code></Error>"}, "SlowDown"},
        {{.status = 502, .body = "<html>Bad"}, tryLater},
        {{.error = "No route"}, tryLater},
    };
    for (const auto& c : cases) {
        storage.answer = [&c](const WebCall&) { return c.answer; };
        const UploadedImage uploaded = upload();
        EXPECT_EQ(uploaded.error, c.error);
        EXPECT_EQ(uploaded.url.starts_with("http://storage/ida/_"), uploaded.error.empty());
    }
}
}  // namespace support
