#include "cloud/accounts/FakeAccount.h"
#include "foundation/records/json_serializer.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/InstallId.h"
#include "persistence/store/opened_store.h"
#include "support/talk/Conversations.h"
#include "support/talk/MessageMetaData.h"
#include "support/talk/SupportedAttachments.h"
#include "support/talk/UnreadMessages.h"
#include "support/talk/UrlsTextParser.h"
#include "support/talk/User.h"

#include <gtest/gtest.h>

namespace support {
TEST(LinksInLetters, AreFoundAsPeopleWriteThem) {
    const struct {
        const char* text;
        std::vector<std::string> links;
    } cases[] = {
        {"No links here, e.g. none in 1.2.3", {}},
        {"see www.shop.com/help?q=1#top now", {"https://www.shop.com/help?q=1#top"}},
        {"http://a.org?to=http://b.org and shop.org/x",
         {"https://a.org?to=https://b.org", "https://shop.org/x"}},
        {"write to ida@post.de", {"https://ida@post.de"}},
        {"(see.it)", {"https://(see.it"}},
        {"file:///etc/passwd.txt", {"https://file:///etc/passwd.txt"}},
    };
    for (const auto& c : cases) EXPECT_EQ(ParseUrls(c.text), c.links) << c.text;
    const std::string longOne(1 << 20, 'a');
    EXPECT_EQ(ParseUrls(longOne + ".com").size(), 1u) << "in one pass";
}

namespace {
struct TalkTest : testing::Test, IAttachmentsListener, ISupportedAttachments {
    void AttachmentClaimed(std::vector<ItemAmount>, std::function<void()> seen) override { seen(); }
    void AdsOffClaimed() override { told += "off "; }
    std::vector<std::string> GetSupportedAttachments() const override { return {"Coin"}; }
    std::vector<AttachmentData> GetAttachmentData() const override {
        return {{.gameEnum = "Coin"}};
    }

    static Message From(std::string_view sender, std::vector<Attachment> gifts,
                        std::string_view backup = "") {
        UserSupportMessageDTO letter{
            .Read = false, .Sender = std::string(sender), .Attachments = std::move(gifts)};
        if (!backup.empty()) letter.Backup = {.State = std::string(backup)};
        return letter;
    }

    OpenedStore store;
    const DefaultSupportedAttachments all{*this};
    Conversations talk{*this, all};
    std::string told;
};
}  // namespace

TEST_F(TalkTest, KeepsOnlyGiftsThatTheGameKnows) {
    const Connection claimed =
        talk.AdsOffClaimed.Connect([this](const Message&) { told += "told "; });
    const Connection loaded = talk.Loaded.Connect([this] { told += "loaded"; });
    talk.Set({{From("support", {{.Name = "AdsOff", .Amount = 1}, {.Name = "Coin", .Amount = 5}}),
               From("support", {{.Name = "AdsOff", .Amount = 1, .Claimed = true}}, "pending"),
               From("support", {{.Name = "Unknown", .Amount = 1}}, "pending"),
               From("user", {}, "applied")}});
    EXPECT_EQ(told, "off told loaded") << "only unclaimed ones";
    const auto& letters = talk.GetConversation().Messages;
    EXPECT_EQ(letters[0].Attachments.size(), 1u);
    EXPECT_TRUE(letters[1].Attachments.empty());
    EXPECT_EQ(talk.GetPendingBackup(), &letters[2]) << "the latest";
    EXPECT_EQ(talk.CountUnread(), 3) << "the player's own messages are always read";

    const Conversations afterRestart(*this, all);
    EXPECT_EQ(afterRestart.GetConversation().Messages.size(), 4u) << "stored messages";
    EXPECT_FALSE(afterRestart.GetPendingBackup());
}

TEST(SupportUser, DataIsStoredPerAccount) {
    OpenedStore store;
    FakeAccount account;
    User user(account, 3);
    user.SetName("Идалия");
    user.SetStoredMessage("My coat");
    EXPECT_EQ(user.GetName(), "Ида");
    account.externalUser = ExternalUser{.Id = "x-7"};  // the service may still refuse it
    user.BeginSending("My coat");
    user.EndSending(false);
    EXPECT_EQ(user.GetStoredMessage(), "My coat");
    account.LogIn("7");
    account.user->DisplayName = "Odile";
    EXPECT_EQ(user.GetName(), "Odile");
    EXPECT_EQ(user.GetStoredMessage(), "") << "another account";
    user.BeginSending("My hat");
    account.LogOut();
    user.EndSending(false);
    EXPECT_EQ(user.GetStoredMessage(), "My coat");
    account.LogIn("7");
    EXPECT_EQ(user.GetStoredMessage(), "My hat");
    EXPECT_EQ(User(account, 3).GetStoredMessage(), "My hat") << "after a restart";
    user.BeginSending("My hat");
    account.LogOut();
    user.DeleteData("x-7");
    user.EndSending(false);
    EXPECT_FALSE(PlayerPrefsSignedString("UserSupport", "x-7_User").Exists());
}

TEST(SupportUser, CanSendASecondLetterBeforeTheFirstHasFailed) {
    OpenedStore store;
    FakeAccount account;
    User user(account, 50);
    user.BeginSending("My coat is gone");
    user.StoreSentText({.Text = "My coat is gone"});
    user.SetStoredMessage("And my hat");
    user.EndSending(false);
    user.BeginSending("And my hat");
    EXPECT_EQ(user.GetTextBeingSent(), "My coat is gone\nAnd my hat");
    Conversation talk;
    talk.Messages.push_back(UserSupportMessageDTO{.Body = "My coat is gone",
                                                  .Sender = std::string(MessageSender::USER)});
    user.RemoveIfArrived(talk);  // it has arrived after all
    user.SetStoredMessage("It is an old hat");
    user.EndSending(false);
    EXPECT_EQ(user.GetStoredMessage(), "And my hat\nIt is an old hat");
    user.BeginSending("old hat");
    EXPECT_EQ(user.GetTextBeingSent(), "old hat") << "part of a line counts as another text";
}

namespace {
struct Device : IClientMessageMetaDataProvider, ISystemInfo {
    void AddUserSettings(Json& mine, Json& others) const override {
        mine = Json::Table({{"coins", 5}});
        others = Json::Table({});
    }
    void AddCustomData(Json& data) const override { data = Json::Table({{"deviceTier", "High"}}); }
    bool UserIsPaying() const override { return true; }
    std::string GetDeviceId() const override { return "d"; }
    std::string GetVersionCode() const override { return "12"; }
    std::string GetVersionName() const override { return "1.2"; }
};
}  // namespace

TEST(SupportMetaData, MetaDataContainsNoSecrets) {
    OpenedStore store;
    FakeAccount account;
    account.LogIn("7");
    account.externalUser->AccessToken = "secret";
    const Device device;
    const InstallId installId;
    const std::string data = JsonSerializer::Encode(
        MessageMetaData(device, account, installId, device).CreateMetaData());
    EXPECT_EQ(data.find("secret"), data.npos) << data;
    for (const char* const part : {R"("ExternalAccountAccessToken":"")", R"("Version":"1.2-12")",
                                   R"("KorvaneUserID":"7")", R"("UserIsPaying":"True")",
                                   R"({\"privateSettings\":{\"coins\":5},\"publicSettings\":{}})",
                                   R"("customData":"{\"deviceTier\":\"High\"}")"})
        EXPECT_NE(data.find(part), data.npos) << part << '\n' << data;
}
}  // namespace support
