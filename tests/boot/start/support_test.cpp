// Customer support as players use it, from their first letter to the restored save, even over a bad
// connection.
#include "engine/draw/cameras/camera.h"
#include "engine/images/bitmap.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "game_run.h"
#include "press_anything.h"
#include "service/ShippedRecord.h"
#include "support/ISupportedAttachments.h"

namespace {
int CountOf(std::string_view text, std::string_view part) {
    int count = 0;
    for (std::size_t at = 0; (at = text.find(part, at)) != text.npos; at += part.size()) ++count;
    return count;
}

const std::string endpoints = "/game/v1/user-support-conversations/";
}  // namespace

TEST_F(GameTest, SupportCanReturnLostItems) {
    constants.USER_SETTINGS_BACKUP_URL = "service:";
    std::string told = RunCommands(
        {"Support.Write My hammer is gone", "Service.SendGift Inventory.BoosterClearSingle 1",
         "Cloud.Synchronize", "Support.Claim",
         "Service.SendGift MainProgression 12 EpisodeProgression 1 SeasonPass.UnlockPremium 1 "
         "Inventory.Coin 700",
         "Support.Claim", "Support.Print", "Player.Print", "Episodes.Print", "Support.Catalogue"});
    for (const char* const line :
         {"user My hammer is gone\n", "gift Inventory.BoosterClearSingle 1 claimed\n",
          "gift EpisodeProgression 1 claimed\n", "badge 0\n", "BoosterClearSingle: 1\n",
          "Coin: 700\n", "Level: 12\n", "Wrenna completed here\n"})
        EXPECT_EQ(CountOf(told, line), 1) << line << told;
    const std::size_t catalogue = told.find("{\"gifts\"");
    EXPECT_EQ(told.substr(catalogue, told.find('\n', catalogue) - catalogue),
              JsonSerializer::Encode(ReadShippedRecord<AttachmentCatalogue>()))
        << "content/Service/Gifts.json needs what Support.Catalogue prints";

    // The save of the last session is offered in this one.
    options.facts = {{"clockAhead", "4000"}};
    told = RunCommands({"Inventory.Give Coin 50", "Level 5", "Support.Write Where am I?",
                        "Clock.Forward 100", "Support.Restore"});
    EXPECT_EQ(told, "Coin: 750\nLevel 5 is next\n");
    told = RunCommands({"Support.Print", "Player.Print"});
    for (const char* const line :
         {"backup applied\n", "Level: 12\n", "Coin: 700\n", "BoosterClearSingle: 1\n"})
        EXPECT_EQ(CountOf(told, line), 1) << line << told;
    EXPECT_EQ(CountOf(told, " claimed\n"), 5) << told;
    options.language = "de";
    told = Refusals({"Support.Claim", "Support.Restore", "Support.Picture nowhere.png",
                     "Cloud.Synchronize", "Service.SendGift Inventory.Coin 1",
                     "Input.Press Settings", "Input.Press Support", "Wait 30", "View.Texts",
                     "View.Stack", "Service.SendGift Inventory.Coin 2", "Input.Press Claim",
                     "Wait 1", "View.Stack"});
    EXPECT_TRUE(
        told.starts_with("There are no gifts to claim\nNo older save is offered\n"
                         "There is no file \"nowhere.png\"\n"))
        << told;
    EXPECT_EQ(CountOf(told, ": Das ist für dich.\n"), 1) << told;
    EXPECT_EQ(CountOf(told, "ClaimView\n"), 2) << "each parcel must open a view of its own";
}

TEST_F(GameTest, BadConnectionToSupportLosesNothing) {
    std::vector<std::string> commands;
    int letters = 0, gifts = 0;
    const auto add = [&](const std::string& command) { commands.push_back("Refused " + command); };
    const auto write = [&] { add("Support.Write <" + std::to_string(letters++) + ">"); };
    const auto claim = [&] {
        add("Service.SendGift Inventory.Coin 1");
        add("Support.Claim");
        ++gifts;
    };
    for (const std::string how : {" lost 1", " cut 1", " odd 1", " 500 1"}) {
        for (const char* const path : {"submit", "get-all", "set-conversation-read"}) {
            add("Service.Answer " + endpoints + path + how);
            write();
        }
        add("Service.Answer " + endpoints + "claim-attachments" + how);
        claim();
    }
    write();
    claim();
    commands.insert(commands.end(), {"Support.Print", "Player.Print"});
    const std::string told = RunCommands(std::move(commands)),
                      talk = told.substr(told.rfind("badge "));
    for (int i = 0; i < letters; ++i)
        EXPECT_EQ(CountOf(talk, "<" + std::to_string(i) + ">"), 1) << i << talk;
    EXPECT_EQ(CountOf(talk, "Coin 1 claimed"), gifts) << talk;
    EXPECT_EQ(CountOf(talk, "Coin: " + std::to_string(gifts)), 1) << talk;
    EXPECT_EQ(CountOf(talk, "unsent"), 0) << talk;
}

// The support desk writes in English. Players can take a parcel without reading a letter.
TEST_F(GameTest, SupportMessagesAppearOnTheMainScreen) {
    options.language = "de";
    const std::string send = "Service.SendReward Inventory.Coin 1", ask = "Cloud.Synchronize",
                      failing = "Service.Answer " + endpoints + "claim-attachments 500 1",
                      unheard = "Service.Answer " + endpoints + "check-unread 500 1",
                      letter = "View.Texts LetterFromDesk", translation = "Input.Press Translation";
    addCommands = [](Commands& commands) {
        commands.Add("Narrow", "", [] { screenSize = {700, 1500}; });
        commands.Add("Bare", "Removes what the talk doesn't need", [] {
            Node& talk = *Templates::Current().FindOriginal("UserSupport/ConversationView");
            for (const char* const part : {"Picture", "Loading"})
                talk.FindNodes(part).at(0)->Destroy();
        });
    };
    const auto told = RunCases({
        {"Support.Write Hello", "Clock.Forward 100", ask, home, "View.Stack",
         "Input.Press Messages", letter, translation, letter, "Input.Press Close", "View.Stack"},
        {"Bare", "Input.Press Settings", "Input.Press Support", letter, translation, "Narrow",
         letter},
        {send, ask, home, failing, "Input.Press Claim", "View.Stack", "Input.Key Escape", "Wait 4",
         home, "View.Stack"},
        {ask, home, "Player.Print"},
        {send, ask, home, "Input.Press Claim", "Player.Print", "Support.Print"},
        {"Service.SendGift AdsOff 1", ask, "Support.Print", "UserSettings.SettingsToString",
         "Refused Support.Claim"},
        {"Service.SendReward MainProgression 12", ask, home, "Input.Press Claim", "Wait 1",
         "View.Stack"},
        {send, ask, home, send, "Input.Press Claim", "Input.Press TapArea", "Input.Press TapArea",
         "Wait 4", ask, home, "View.Stack"},
        {home, "Service.Reply Hello", unheard, "Input.Press Claim", "Input.Press TapArea",
         "Input.Press TapArea", "Wait 4", ask, home, "View.Stack"},
    });
    constexpr const char *english = "Thank you for your letter", *german = "Danke für deinen Brief";
    EXPECT_TRUE(told[0].starts_with("AvailableMessagesView\nMainView\n")) << told[0];
    EXPECT_LT(told[0].find(german), told[0].find(english)) << told[0];
    EXPECT_TRUE(told[0].contains(english) && told[0].ends_with("\nMainView\n")) << told[0];
    EXPECT_LT(told[1].find(english), told[1].find(german))
        << "the chosen language must stay: " << told[1];
    EXPECT_TRUE(told[1].contains(german)) << told[1];

    EXPECT_EQ(told[2].substr(0, 10), "AlertView\n");
    EXPECT_TRUE(told[2].ends_with("\nMainView\nMainView\n"))
        << "the parcel must not be shown again: " << told[2];
    EXPECT_TRUE(told[3].contains("\nCoin: 1\n"))
        << "gifts that were claimed must still arrive: " << told[3];
    EXPECT_TRUE(told[4].contains("\nCoin: 2\n")) << told[4];
    EXPECT_EQ(CountOf(told[4], "gift Inventory.Coin 1 claimed\n"), 2) << told[4];
    EXPECT_TRUE(told[5].contains("\"pu\":true"))
        << "ads must be off, without a message: " << told[5];
    EXPECT_TRUE(told[5].ends_with("There are no gifts to claim\n")) << told[5];
    EXPECT_EQ(told[6], "MainView\n") << "levels can't be in a parcel";
    EXPECT_EQ(told[7], "ClaimEngagementRewardsView\nMainView\n")
        << "the second parcel arrived while the first was open";
    EXPECT_EQ(told[8], "AvailableMessagesView\nMainView\n")
        << "the letter arrived while the parcel was open: " << told[8];
}

TEST_F(GameTest, PicturesAndLongLettersReachSupport) {
    const std::string pictures = folder / "pictures";
    for (int i = 0; i < 30; ++i)
        ASSERT_TRUE(FileSystem::WriteAllBytes(Format("{0}/Trip/{1}.png", pictures, i),
                                              WritePng(Bitmap(20, 10, 0xFF00FF00))));
    ASSERT_TRUE(FileSystem::WriteAllBytes(pictures + "/broken.png", "no picture"));
    options.facts = {{"pictures", pictures}};
    RecordedLog log;
    const std::string told =
        RunCommands({"Support.Picture " + pictures + "/Trip/7.png",
                     "Support.Print",
                     "Refused Support.Picture " + pictures + "/broken.png",
                     home,
                     "Input.Press Settings",
                     "Input.Press Support",
                     "Input.Press Photo",
                     "Input.Press Picture",
                     "Input.Press Select",
                     "Input.Press Trip",
                     "Input.Press 29.png",
                     "Service.Answer " + endpoints + "generate-partial-upload-request 500 1",
                     "Input.Press Upload",
                     "Input.Press Understood",
                     "Input.Press Upload",
                     "Wait 1",
                     "Service.Desk",
                     "Input.Press Reply",
                     "Input.Type Hello",
                     "Input.Compose 猫",
                     "Input.Press Send",
                     "Wait 1",
                     "View.Texts"});
    EXPECT_TRUE(log.Take().contains("Not opened without a window: file://" + options.dataFolder +
                                    "/cache"));
    EXPECT_EQ(CountOf(told, "file image/png\n"), 1) << told;
    EXPECT_EQ(CountOf(told, "This picture can't be used."), 1) << told;
    EXPECT_EQ(CountOf(told, "message user - 1 This is a message"), 2)
        << "the picture must also arrive when the upload is repeated: " << told;
    EXPECT_EQ(CountOf(told, "Hello猫\n"), 1) << told;
    EXPECT_EQ(CountOf(told, "was carried out"), 0) << told;
}

TEST_F(GameTest, RandomPressesInSupportGiveEachGiftOnce) {
    addCommands = [](Commands& commands) {
        commands.Add("PressAnything", "", {{"times"}}, [&commands](int times) {
            return PressAnything(
                &commands, times,
                {{"Settings", "Support", "Reply", "Picture", "Close", "Select", "Upload", "Claim",
                  "Messages", "Gift", "Translation", "LetterFromDesk", "Pending", "Apply", "Up",
                  "TapArea", "Understood", "0"},
                 {"Service.SendGift Inventory.Coin 1", "Service.SendReward Inventory.Coin 1",
                  "Service.OfferBackup {}", "Service.Reply see help.com", "Input.Type A",
                  "Input.Key Return", "Cloud.Synchronize"}});
        });
    };
    RunCommands({"PressAnything 400"});
    const std::string told =
        RunCommands({"Refused Support.Claim", "Support.Print", "Player.Print"});
    const int gifts = CountOf(told, "gift Inventory.Coin 1 ");
    EXPECT_GT(gifts, 3);
    EXPECT_EQ(CountOf(told, "gift Inventory.Coin 1 claimed\n"), gifts) << told;
    EXPECT_EQ(CountOf(told, "\nCoin: " + std::to_string(gifts) + "\n"), 1) << told;
}
