#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/SharedRecords.h"
#include "cloud/requests/faked_service.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "support/backups/BackupEvents.h"
#include "support/backups/BackupStatusLogger.h"
#include "support/talk/Conversations.h"
#include "support/talk/SupportCloud.h"
#include "support/talk/SupportedAttachments.h"
#include "support/talk/UnreadMessages.h"

#include <gtest/gtest.h>

namespace support {
namespace {
struct OutcomeTest : testing::Test, IAttachmentsListener {
    OutcomeTest() { FiberCtrl::Begin(); }
    ~OutcomeTest() override { FiberCtrl::AbandonAll(); }
    void AttachmentClaimed(std::vector<ItemAmount>, std::function<void()>) override {}
    void AdsOffClaimed() override {}

    // The requests that the service gets when the program starts.
    std::string Start() {
        const std::size_t before = service.web.sent.size();
        FakeLifeCycle lifeCycle;
        const BackupStatusLogger logger(cloud, told, lifeCycle);
        lifeCycle.BootWasCompleted();
        for (int i = 0; i < 50; ++i) FiberCtrl::Step();
        std::string heard;
        for (std::size_t i = before; i < service.web.sent.size(); ++i)
            heard += service.web.sent[i].url.substr(service.web.sent[i].url.rfind('/') + 1) + " ";
        return heard;
    }

    FakedService service;
    RecordingAnalytics told{AddBackupEvents};
    const DefaultSupportedAttachments gifts;
    Conversations conversations{*this, gifts};
    UnreadMessages unread;
    SupportCloud cloud{service.requests, conversations, unread};
};
}  // namespace

TEST_F(OutcomeTest, IsSentAgainUntilTheServiceHasIt) {
    EXPECT_EQ(Start(), "");
    UserSupportMessageDTO letter{.Id = "7"};
    letter.Backup = {.State = "pending"};
    for (const bool success : {true, false}) {
        FakeLifeCycle lifeCycle;
        BackupStatusLogger(cloud, told, lifeCycle).StoreStatus(success, letter);
        const auto& endpoint = success ? Endpoints::UserSupportConversationsApplyBackup
                                       : Endpoints::UserSupportConversationsDismissBackup;
        const std::string name = success ? "apply-backup " : "dismiss-backup ";
        service.Answer(endpoint, NullResult(), -3);
        EXPECT_EQ(Start(), name);
        service.Answer(endpoint, NullResult());
        EXPECT_EQ(Start(), name);
        EXPECT_EQ(service.LastRequest(endpoint).MessageId, "7");
        EXPECT_EQ(Start(), "") << "once";
    }
}

TEST_F(OutcomeTest, IsForgottenWithTheAccount) {
    UserSupportMessageDTO letter{.Id = "7"};
    letter.Backup = {.State = "pending"};
    FakeLifeCycle lifeCycle;
    BackupStatusLogger logger(cloud, told, lifeCycle);
    logger.StoreStatus(true, letter);
    KorvanePlayerPrefs::PlayerDeleted.Raise(DeletedPlayer());
    EXPECT_EQ(Start(), "");
}
}  // namespace support
