// Tests what customer support and others send to players. All of this is kept until the game has
// received it, and gifts are only given once.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/OutreachRecords.h"
#include "cloud/requests/SupportRecords.h"
#include "engine/files/roots.h"
#include "foundation/text/format.h"
#include "service/OlderSaves.h"
#include "subject_alone.h"

#include <gtest/gtest.h>
#include <set>

void AddBackups(Subject&);
void AddCollector(Subject&);
void AddDevices(Subject&);
void AddMessages(Subject&);
void AddSupport(Subject&);

namespace {
struct DeskTest : testing::Test {
    DeskTest() {
        fileRoots.content = SOURCE_FOLDER "/content";
        service.Data().Execute(
            "INSERT INTO devices (id, uid, install) VALUES ('ada', 'uid', 'home')");
    }
    void Save(std::string document, std::int64_t when,
              OlderSaves::SaveTrigger came = OlderSaves::SaveTrigger::AtStart,
              const char* owner = "home") {
        OlderSaves::Store(service.Data(), owner, {std::move(document), when}, came, service.now);
    }
    // A player's document. The game also sends it with each letter.
    static std::string DocumentAtLevel(int level, int coins = 0, int stars = 0) {
        return R"({"privateSettings":{"userProgression":{"progress":)" + std::to_string(level - 1) +
               R"(},"in":{"it":{"Coin":)" + std::to_string(coins) + R"(,"star":)" +
               std::to_string(stars) + "}}}}";
    }
    void Write(const std::string& text, const std::string& present) {
        UserSupportConversationsSubmitParameters letter;
        letter.Message.Body = text;
        letter.Message.Meta = Json::Table({{"userSettings", present}});
        EXPECT_EQ(service.Ask("ada", Endpoints::UserSupportConversationsSubmit, letter).returnCode,
                  0);
        service.now += 100;
    }
    // The save that is offered in the latest letter.
    std::string Offered() {
        const auto letter = Letters().back();
        return letter.Backup ? letter.Backup->Data : "";
    }
    std::vector<UserSupportMessageDTO> Letters() {
        return *service.Ask("ada", Endpoints::UserSupportConversationsGetAll, {}).result.Messages;
    }

    SubjectAlone service{AddSupport, AddBackups, AddCollector, AddDevices, AddMessages};
};
}  // namespace

TEST_F(DeskTest, OffersTheLatestSaveBeforeAGivenTime) {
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
    EXPECT_TRUE(
        service.Do("ada", "OfferBackup", "2026-01-05T19:00:01Z").starts_with("This is neither"));

    const std::string id = Letters()[0].Id;
    const auto apply = [&](const char* player) {
        return service.Ask(player, Endpoints::UserSupportConversationsApplyBackup, {id}).returnCode;
    };
    EXPECT_LT(apply("ben"), 0) << "it is another player's";
    EXPECT_EQ(apply("ada"), 0);
    EXPECT_EQ(Letters()[0].Backup->State, "applied");
}

TEST_F(DeskTest, OlderSavesSurviveManySavesAfterALoss) {
    constexpr std::int64_t hour = 3600;
    service.now -= 9 * 24 * hour;
    Save(DocumentAtLevel(30), service.now);
    for (int i = 0; i < 9 * 4; ++i) Save(DocumentAtLevel(12, i), service.now += 6 * hour);
    std::string kept;
    for (const OlderSaves::Seen& save : OlderSaves::All(service.Data()))
        kept += Format("{0}:{1} ", save.level, save.coins);
    EXPECT_EQ(kept, "12:35 12:34 12:33 12:32 12:31 12:27 12:23 12:19 12:15 12:11 12:7 30:0 ")
        << "the latest five, the last one of each of seven days, and the furthest";
    Write("My game was reset", DocumentAtLevel(12, 35));
    EXPECT_EQ(Offered(), DocumentAtLevel(30));
    Write("I lost all my coins", DocumentAtLevel(30));
    EXPECT_EQ(Offered(), "") << "nobody would go back so far for coins";
}

TEST_F(DeskTest, OffersASaveWithMoreProgressOnce) {
    Save(DocumentAtLevel(41), service.now - 60);
    Save(DocumentAtLevel(12), service.now);
    for (const char* const text : {"I was on level 41 and now I'm on 12", "セーブデータがない",
                                   "J'ai tout perdu", "There is no sound", "!!!"}) {
        service.Data().Execute("DELETE FROM letters");
        Write(text, DocumentAtLevel(12));
        EXPECT_EQ(Offered(), DocumentAtLevel(41)) << text;
    }
    Write("Thank you!", DocumentAtLevel(12));
    EXPECT_EQ(Offered(), "");
    Write("My game was reset", DocumentAtLevel(41));
    Save(DocumentAtLevel(42), service.now);  // they have played on
    EXPECT_EQ(Offered(), "") << "there is no save with more progress";
    Write("My goose is gone", DocumentAtLevel(42));
    Save(DocumentAtLevel(12), service.now);
    service.Data().Execute("UPDATE backups SET user = 'ben' WHERE rowid = last_insert_rowid()");
    EXPECT_EQ(Offered(), "") << "somebody else has signed in since";

    Save(DocumentAtLevel(41, 5), service.now);
    Write("It has happened again", DocumentAtLevel(1));
    EXPECT_EQ(Offered(), DocumentAtLevel(41, 5));
    service.Data().Execute("UPDATE backups SET user = 'odile'");
    service.Data().Execute("DELETE FROM letters");
    Write("Hello", DocumentAtLevel(1));
    service.Data().Execute("UPDATE letters SET user = 'ben'");
    EXPECT_EQ(Offered(), "") << "somebody else played here";
}

TEST_F(DeskTest, SavesMadeWhileTheClockWasAheadAreNotTheNewest) {
    constexpr std::int64_t hour = 3600;
    for (const auto& [level, offered] : {std::pair{40, std::string()}, {12, DocumentAtLevel(30)}}) {
        for (const char* const table : {"backups", "letters"})
            service.Data().Execute(Format("DELETE FROM {0}", table));
        Save(DocumentAtLevel(30), service.now += 2 * hour);
        service.now -= 2 * hour;
        Save(DocumentAtLevel(level), service.now += 60);
        Write("Hello", DocumentAtLevel(level));
        EXPECT_EQ(Offered(), offered) << level;
    }
}

TEST_F(DeskTest, OffersASaveWithMoreCoinsOrStarsToPlayersWhoMissThem) {
    Save(DocumentAtLevel(30, 900, 2), service.now - 60);
    const std::string poor = DocumentAtLevel(31, 100, 5), rich = DocumentAtLevel(31, 900, 0);
    const struct {
        const char* text;
        std::string present;
        bool isOffered;
    } cases[] = {{"Where are my COINS?", poor, true},
                 {"Alle Münzen sind weg", poor, true},
                 {"Minhas moedas sumiram", poor, true},
                 {"コインが全部消えました", poor, true},
                 {"我的金币都没了", poor, true},
                 {"Ich habe Münzen bezahlt, und sie sind nicht da!", poor, true},
                 {"My stars are gone", poor, false},
                 {"My stars are gone", rich, true},
                 {"Where are my coins?", rich, false},
                 {"The game won't start, and its sound is missing", rich, false},
                 {"How do I get coins?", poor, false}};
    for (const auto& [text, present, isOffered] : cases) {
        service.Data().Execute("DELETE FROM letters");
        Write(text, present);
        EXPECT_EQ(Offered() != "", isOffered) << text;
    }
}

TEST_F(DeskTest, SavesOfOthersOnThisDeviceAreNotOffered) {
    service.user = "ben";
    for (const auto trigger :
         {OlderSaves::SaveTrigger::AtStart, OlderSaves::SaveTrigger::WhenReplaced}) {
        service.Data().Execute("DELETE FROM backups");
        Save(DocumentAtLevel(30, 900), service.now - 60, trigger);
        for (const auto& [user, isOffered] : {std::pair{"odile", false}, {"ben", true}}) {
            service.Data().Execute("DELETE FROM letters");
            service.Data().Execute("UPDATE backups SET user = ?", user);
            Write("Where are my coins?", DocumentAtLevel(30, 100));
            EXPECT_EQ(Offered() != "", isOffered) << user;
        }
    }
}

TEST_F(DeskTest, CoinsSpentSinceTheLetterAreNotReturned) {
    Save(DocumentAtLevel(30, 900), service.now - 120);
    Save(DocumentAtLevel(30, 100), service.now - 60);
    for (const auto& [asked, offered] : {std::pair{900, 0}, {100, 900}}) {
        service.Data().Execute("DELETE FROM letters");
        Write("Where are my coins?", DocumentAtLevel(30, asked));
        Save(DocumentAtLevel(30, 50), service.now);
        EXPECT_EQ(Offered(), offered ? DocumentAtLevel(30, offered) : "") << asked;
    }
}

TEST_F(DeskTest, RepeatedLettersGetDifferentReplies) {
    const std::pair<const char*, std::size_t> cases[] = {{"My hammer squeaks", 3},
                                                         {"Where are my coins?", 4}};
    for (const auto& [text, different] : cases) {
        service.Data().Execute("DELETE FROM letters");
        std::set<std::string> answers;
        for (int i = 0; i < 5; ++i) {
            Write(text, DocumentAtLevel(12));
            answers.insert(Letters().back().Body);
        }
        EXPECT_EQ(answers.size(), different) << text;
    }
}

TEST_F(DeskTest, RestoringAnOlderSaveCanBeUndone) {
    Save(DocumentAtLevel(12), service.now - 60);
    Save(DocumentAtLevel(33), service.now, OlderSaves::SaveTrigger::WhenReplaced);
    Save(DocumentAtLevel(33), service.now,
         OlderSaves::SaveTrigger::WhenReplaced);  // the answer was lost
    EXPECT_EQ(OlderSaves::All(service.Data()).size(), 2u);
    service.now += 60;
    for (int i = 0; i < 9; ++i) Save(DocumentAtLevel(12), service.now + i);
    Write("That was wrong", DocumentAtLevel(12));
    EXPECT_EQ(Offered(), DocumentAtLevel(33));
    Write("Thank you!", DocumentAtLevel(33));
    EXPECT_EQ(Offered(), "") << "once";

    Save(DocumentAtLevel(2, 500), service.now, OlderSaves::SaveTrigger::WhenReplaced);
    Write("Hello", DocumentAtLevel(33));
    EXPECT_EQ(Offered(), "");
    Write("Where are my coins?", DocumentAtLevel(33));
    EXPECT_EQ(Offered(), DocumentAtLevel(2, 500)) << "the player left it for more levels";
}

TEST_F(DeskTest, PrivateServiceAssignsAllSavesToOnePlayer) {
    Save(DocumentAtLevel(30), service.now - 60, OlderSaves::SaveTrigger::AtStart,
         "before the loss");
    Write("Everything is gone", DocumentAtLevel(1));
    EXPECT_EQ(Offered(), "") << "it may be somebody else's";
    OlderSaves::belongToOnePlayer = true;
    Write("Everything is gone", DocumentAtLevel(1));
    EXPECT_EQ(Offered(), DocumentAtLevel(30));
    OlderSaves::belongToOnePlayer = false;
    EXPECT_EQ(service.Do("ada", "OfferBackup", "2026-01-05T18:59:00Z"), "");
    EXPECT_EQ(Offered(), DocumentAtLevel(30)) << "customer support decides";
}

TEST_F(DeskTest, DeletingAnAccountDeletesItsLetters) {
    service.Data().Execute(
        "INSERT INTO devices (id, uid, install, user) VALUES ('ben', 'u', 'i', 'bo')");
    Save(DocumentAtLevel(30), service.now);
    Save(DocumentAtLevel(12), service.now, OlderSaves::SaveTrigger::AtStart, "i");
    for (const char* const text : {"Hello", "Ahoy"}) Write(text, DocumentAtLevel(1));
    service.Data().Execute("UPDATE letters SET user = 'bo' WHERE body = 'Ahoy'");
    const auto count = [&](const char* table) {
        return service.Data().Query(Format("SELECT count(*) FROM {0}", table))[0][0].Integer();
    };
    const auto leave = [&](const char* user) {
        service.DeleteDataOf(service.Data(), {user, "", {{"ada", "uid", "home"}}});
        return Format("{0} {1}", count("letters"), count("backups"));
    };
    EXPECT_EQ(leave("odile"), "1 1")
        << "includes what they wrote before signing in; the rest stays";
    EXPECT_EQ(leave("bo"), "0 0");
}

TEST_F(DeskTest, SendsOnlyGiftsFromTheCatalogue) {
    EXPECT_TRUE(service.Do("ada", "SendGift", "Inventory.Moth 1").contains("Moth"));
    EXPECT_TRUE(service.Do("ada", "SendGift", "Inventory.Coin 10001").ends_with("from 1 to 10000"));
    for (const char* const once : {"SeasonPass.UnlockPremium", "MysteryBox.Thread"})
        EXPECT_TRUE(
            service.Do("ada", "SendGift", once + std::string(" 2")).starts_with("Only one "));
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

TEST_F(DeskTest, MessagesAreSentUntilTheGameConfirmsThem) {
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
    EXPECT_EQ(get("ada", {}).Messages.size(), 1u) << "other devices can't remove it";
    const auto last = get("ada", {first.Messages[0].Id});
    EXPECT_TRUE(last.Messages.empty());
    EXPECT_EQ(JsonSerializer::Encode(last.Tags), R"({"level":"7"})") << "the tags are kept";
}
