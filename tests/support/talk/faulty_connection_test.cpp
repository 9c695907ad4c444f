// The connection to support loses requests and answers, and the program is killed at any moment.
// Still, every text that was saved must arrive exactly once, and so must all gifts.
#include "cloud/accounts/FakeAccount.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/faked_service.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/random/random.h"
#include "foundation/threads/workers.h"
#include "persistence/settings/SynchronizationRoles.h"
#include "support/talk/ConversationRequests.h"
#include "support/talk/Conversations.h"
#include "support/talk/GiftClaims.h"
#include "support/talk/MessageMetaData.h"
#include "support/talk/SupportedAttachments.h"
#include "support/talk/UnreadMessages.h"
#include "support/talk/User.h"

#include <gtest/gtest.h>

namespace support {
namespace {
struct Desk {
    std::string Answer(const WebCall& call) {
        const auto is = [&call](const auto& endpoint) { return call.url.ends_with(endpoint.path); };
        if (is(Endpoints::UserSupportConversationsSubmit)) {
            const auto letter =
                ParametersOf<UserSupportConversationsSubmitParameters>(call).Message;
            EXPECT_EQ(letter.SenderEmail, "") << "players aren't asked for it";
            letters.push_back({.Body = letter.Body.value_or(""), .Sender = "user"});
        }
        if (is(Endpoints::UserSupportConversationsClaimAttachments))
            return Text(
                Give(ParametersOf<UserSupportConversationsClaimAttachmentsParameters>(call)));
        if (is(Endpoints::UserSupportConversationsGetAll))
            return Text(UserSupportMessagesResult{letters});
        return R"({"returnCode":0})";
    }
    void SendGift() {
        letters.push_back({.Id = "letter " + std::to_string(letters.size()),
                           .Sender = "support",
                           .Attachments = {{.Name = "Coin", .Amount = 1}}});
        ++gifts;
    }
    int CountOf(const std::string& text) const {
        int count = 0;
        for (const auto& letter : letters)
            for (std::size_t at = 0; (at = letter.Body.find(text, at)) != letter.Body.npos; ++at)
                ++count;
        return count;
    }

    std::vector<UserSupportMessageDTO> letters;
    int gifts = 0;

private:
    template <class P> static P ParametersOf(const WebCall& call) {
        return JsonSerializer::Decode<P>(*call.body).value();
    }
    template <class R> static std::string Text(const R& result) {
        Json body = JsonSerializer::ObjectToHashtable(result);
        body.Set("returnCode", 0);
        return JsonSerializer::Encode(body);
    }
    UserSupportConversationsClaimAttachmentsResult Give(
        const UserSupportConversationsClaimAttachmentsParameters& asked) {
        const auto letter =
            std::ranges::find(letters, asked.MessageId.value(), &UserSupportMessageDTO::Id);
        UserSupportConversationsClaimAttachmentsResult given{.ClaimedAttachments{{}}};
        for (auto& gift : letter->Attachments) {
            if (!std::ranges::count(asked.AttachmentNames.value(), gift.Name)) continue;
            gift.Claimed = true;
            given.ClaimedAttachments->push_back(gift);
        }
        return given;
    }
};

// Keeps the player's coins in the preferences, as the game does with the player's document.
struct Purse : IAttachmentsListener {
    void AttachmentClaimed(std::vector<ItemAmount> attachments,
                           std::function<void()> seen) override {
        for (const ItemAmount& one : attachments)
            KorvanePlayerPrefs::SetInt("coins", Coins() + one.amount);
        seen();
    }
    void AdsOffClaimed() override {}
    static int Coins() { return KorvanePlayerPrefs::GetInt("coins"); }
};

struct Coins : ISupportedAttachments {
    std::vector<std::string> GetSupportedAttachments() const override { return {"Coin"}; }
    std::vector<AttachmentData> GetAttachmentData() const override { return {}; }
};
struct NothingAlong : IMessageMetaData {
    Json CreateMetaData() const override { return {}; }
};
struct NotReplaced : ILocalDataCache {
    Json GetPrivateSettings() const override { return {}; }
    Json GetPublicSettings() const override { return {}; }
    void Save() override {}
    void ReplaceForNextStart(const UserSettingsDTO&) override {}
    bool IsReplaced() const override { return false; }
};

// One run of the program.
struct Game {
    explicit Game(IRequestFactory& web) : cloud(web, conversations, unread) {}

    FakeAccount account;
    User user{account, 50};
    Coins known;
    Purse purse;
    Conversations conversations{purse, known};
    UnreadMessages unread;
    SupportCloud cloud;
    NotReplaced player;
    GiftClaims claims{cloud, conversations, player};
    NothingAlong along;
    ConversationRequests requests{cloud, conversations, user, along, claims};
};

struct FaultyConnectionTest : testing::Test {
    FaultyConnectionTest() {
        FiberCtrl::Begin();
        service.web.answer = [this](const WebCall& call) { return Pass(call); };
    }
    ~FaultyConnectionTest() override { FiberCtrl::AbandonAll(); }

    std::optional<WebAnswer> Pass(const WebCall& call) {
        if (random.Range(0, 3) == 0) return {};  // no answer yet
        const int fault = isFaulty ? random.Range(0, 8) : 8;
        if (fault == 0) return WebAnswer{.error = "The request got lost"};
        const std::string answer = desk.Answer(call);
        if (fault == 1) return WebAnswer{.error = "The answer got lost"};
        if (fault == 2) return WebAnswer{.status = 500};
        if (fault == 3) return WebAnswer{.status = 200, .body = R"({"returnCode":0})"};
        return WebAnswer{.status = 200, .body = answer};
    }

    // Returns false if the program was killed before the end.
    bool Run(Routine routine, int frames = 1 << 20) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        while (--frames > 0 && fiber.Step()) {
            FiberCtrl::Step();
            KorvanePlayerPrefs::OnFrameEnd();
            Workers::Finish();  // every write finishes within the frame
        }
        if (frames > 0) return true;
        FiberCtrl::AbandonAll();
        return false;
    }

    // Sends the claims for gifts that are still owed, and gives the player these gifts.
    static Routine TakeWhatIsOwed(Game* game) {
        co_yield game->claims.SendClaims({});
        game->claims.GiveClaimedGifts();
    }
    static Routine Write(Game* game, std::string text) {
        const std::string waiting = game->user.GetStoredMessage();
        if (!text.empty() && !waiting.empty()) text = waiting + "\n" + text;
        if (text.empty()) text = waiting;
        game->user.SetStoredMessage(text);
        co_yield KorvanePlayerPrefs::WriteNow({});  // like a regular save during typing
        if (!text.empty()) co_yield game->requests.SubmitMessage(text);
    }
    static Routine Live(Game* game, std::string text) {
        co_yield TakeWhatIsOwed(game);
        co_yield game->requests.LoadMessages();
        co_yield Write(game, std::move(text));
        co_yield game->requests.Claim();
    }

    SeededRandom random{5};
    Desk desk;
    bool isFaulty = true;
    FakedService service;
};
}  // namespace

TEST_F(FaultyConnectionTest, TextsAndGiftsArriveExactlyOnce) {
    constexpr int lives = 60;
    std::vector<std::string> written;
    for (int i = 0; i < lives; ++i) {
        if (random.Range(0, 2)) desk.SendGift();
        Game game(service.requests);
        const std::string text = "<" + std::to_string(i) + ">";
        const bool wasKilled = !Run(Live(&game, text), random.Range(5, 120));
        const bool isKnown = game.user.GetStoredMessage().contains(text) || desk.CountOf(text);
        if (!wasKilled) ASSERT_TRUE(isKnown) << text;
        service.store.Reopen();
        FiberCtrl::Begin();
        if (desk.CountOf(text) || User(game.account, 50).GetStoredMessage().contains(text))
            written.push_back(text);
    }
    EXPECT_GT(written.size(), lives / 3u);
    isFaulty = false;
    for (int i = 0; i < 3; ++i) {
        Game game(service.requests);
        Run(Live(&game, ""));
        Run(KorvanePlayerPrefs::WriteNow({}));
    }
    for (const std::string& text : written) EXPECT_EQ(desk.CountOf(text), 1) << text;
    EXPECT_EQ(Purse::Coins(), desk.gifts);
}

TEST_F(FaultyConnectionTest, LostGiftArrivesWithTheNextCheck) {
    bool isLost = true;
    service.web.answer = [&](const WebCall& call) {
        const WebAnswer answer{.status = 200, .body = desk.Answer(call)};
        const bool isClaim =
            call.url.ends_with(Endpoints::UserSupportConversationsClaimAttachments.path);
        return isClaim && isLost ? WebAnswer{.error = "The answer got lost"} : answer;
    };
    desk.SendGift();
    Game game(service.requests);
    Run(game.requests.LoadMessages());
    Run(game.requests.Claim());
    EXPECT_EQ(Purse::Coins(), 0);
    isLost = false;
    for (int i = 0; i < 2; ++i) Run(game.requests.LoadMessages());
    EXPECT_EQ(Purse::Coins(), 1);
}

// The list of unread messages also contains attachments that this version can't give.
TEST_F(FaultyConnectionTest, UnsupportedGiftsStayOnTheServer) {
    isFaulty = false;
    desk.SendGift();
    auto& gifts = desk.letters[0].Attachments;
    gifts.push_back({.Name = std::string(ADS_OFF), .Amount = 1});
    gifts.push_back({.Name = "Of a later version", .Amount = 1});
    Game game(service.requests);
    game.claims.AddClaims({desk.letters[0]});
    Run(TakeWhatIsOwed(&game));
    EXPECT_EQ(Purse::Coins(), 1);
    EXPECT_FALSE(gifts[1].Claimed || gifts[2].Claimed);
}
}  // namespace support
