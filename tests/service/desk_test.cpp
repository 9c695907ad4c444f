// What the desk and others send to a player: it stays until the game has it, and is given once.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/OutreachRecords.h"
#include "cloud/requests/SupportRecords.h"
#include "engine/files/roots.h"
#include "subject_alone.h"

#include <gtest/gtest.h>

void AddBackups(Subject&);
void AddDevices(Subject&);
void AddMessages(Subject&);
void AddSupport(Subject&);

namespace {
struct DeskTest : testing::Test {
    DeskTest() {
        fileRoots.content = SOURCE_FOLDER "/content";
        service.Data().Do("INSERT INTO devices (id, uid, install) VALUES ('ada', 'uid', 'home')");
    }
    void Save(const char* document, std::int64_t when) {
        service.Data().Do("INSERT INTO backups VALUES ('home', ?, ?)", when, document);
    }
    std::vector<UserSupportMessageDTO> Letters() {
        return *service.Ask("ada", Endpoints::UserSupportConversationsGetAll, {}).result.Messages;
    }

    SubjectAlone service{AddSupport, AddBackups, AddDevices, AddMessages};
};
}  // namespace

TEST_F(DeskTest, OffersTheSaveOfAMoment) {
    EXPECT_EQ(service.Do("ada", "OfferBackup", ""), "There is no save of this player yet");
    Save("{\"a\":1}", service.now - 60);
    Save("{\"a\":2}", service.now);
    const struct {
        const char *moment, *document;
    } cases[] = {{"2026-01-05T18:59:00Z", "{\"a\":1}"},
                 {"2026-01-05T19:00:00Z", "{\"a\":2}"},
                 {"", "{\"a\":2}"},
                 {"{\"a\":3}", "{\"a\":3}"}};
    for (const auto& [moment, document] : cases) {
        EXPECT_EQ(service.Do("ada", "OfferBackup", moment), "");
        EXPECT_EQ(Letters().back().Backup->Data, document) << moment;
    }
    EXPECT_TRUE(service.Do("ada", "OfferBackup", "2026-01-05T19:00:01Z").starts_with("Nothing"));

    const std::string id = Letters()[0].Id;
    const auto apply = [&](const char* player) {
        return service.Ask(player, Endpoints::UserSupportConversationsApplyBackup, {id}).returnCode;
    };
    EXPECT_LT(apply("ben"), 0) << "it is another player's";
    EXPECT_EQ(apply("ada"), 0);
    EXPECT_EQ(Letters()[0].Backup->State, "applied");
}

TEST_F(DeskTest, GivesWhatItsCatalogueAllows) {
    EXPECT_TRUE(service.Do("ada", "SendGift", "Inventory.Moth 1").contains("Moth"));
    EXPECT_TRUE(service.Do("ada", "SendGift", "SeasonPass.UnlockPremium 2").starts_with("1 to 1 "));
    EXPECT_EQ(service.Do("ada", "SendGift", "Inventory.Coin 5 Inventory.star 1"), "");
    EXPECT_EQ(service.Do("ada", "SendGift", "Inventory.Coin 7"), "");
    const std::string first = Letters()[0].Id;
    const auto claim = [&] {
        return *service
                    .Ask("ada", Endpoints::UserSupportConversationsClaimAttachments,
                         {first, {{"Inventory.star"}}})
                    .result.ClaimedAttachments;
    };
    using Gifts = std::vector<UserSupportAttachmentDTO>;
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(claim(), (Gifts{{"Inventory.star", 1, true}})) << "the answer may be lost";
    const auto all = [&] {
        return *service.Ask("ada", Endpoints::UserSupportConversationsClaimAllAttachments, {})
                    .result.ClaimedAttachments;
    };
    EXPECT_EQ(all(), (Gifts{{"Inventory.Coin", 5, true}, {"Inventory.Coin", 7, true}}));
    EXPECT_EQ(all(), Gifts());
}

TEST_F(DeskTest, MessagesComeUntilTheGameHasThem) {
    EXPECT_EQ(service.Do("ada", "Push", "Quenby The bag is full"), "");
    const auto get = [&](const char* player, std::vector<std::string> received, Json tags = {}) {
        return service
            .Ask(player, Endpoints::PushMessagesGet, {{}, {}, std::move(received), std::move(tags)})
            .result;
    };
    const auto first = get("ada", {}, Json::Table({{"level", "7"}}));
    ASSERT_EQ(first.Messages.size(), 1u);
    EXPECT_EQ(first.Messages[0].Body, "The bag is full");
    EXPECT_EQ(get("ben", {first.Messages[0].Id}).Messages.size(), 0u);
    EXPECT_EQ(get("ada", {}).Messages.size(), 1u) << "nobody else can take it away";
    const auto last = get("ada", {first.Messages[0].Id});
    EXPECT_TRUE(last.Messages.empty());
    EXPECT_EQ(JsonSerializer::Encode(last.Tags), R"({"level":"7"})") << "they stay as they were";
}
