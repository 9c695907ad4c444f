// Ads and other outside services, with everything that can go wrong: none of it stops the game or
// costs the player a reward.
#include "game_run.h"

namespace {
struct OutsideServices : GameTest {
    static constexpr const char *watch = "Input.Press FreeLife", *close = "Input.Press CloseVideo",
                                *dismiss = "Input.Key Escape", *lives = "Lives.Print",
                                *ads = "Ads.Print";
};
}  // namespace

TEST_F(OutsideServices, AdsPayOnceDespiteErrors) {
    const std::string told = RunCommands({"Level 9",
                                          "Ads.Videos off",
                                          "Inventory.Deplete Life",
                                          "Input.Press Lives",
                                          ads,
                                          dismiss,
                                          "Service.Ads broken",
                                          "Ads.Prepare",
                                          "Input.Press Lives",
                                          watch,
                                          "Wait 1",
                                          lives,
                                          dismiss,
                                          "Service.Ads silent",
                                          "Ads.Prepare",
                                          "Input.Press Lives",
                                          watch,
                                          "Wait 4",
                                          close,
                                          "Wait 100",
                                          lives,
                                          "Wait 20",
                                          lives,
                                          ads});
    const auto line = [&told](std::string_view text, std::size_t from = 0) {
        const std::size_t at = told.find(text, from);
        EXPECT_NE(at, told.npos) << text << told;
        return at;
    };
    const std::size_t none = line("OutOfLives none 0 0\n"), broken = line("lives 0\n", none),
                      silent = line("lives 0\n", broken + 1), paid = line("lives 1\n", silent);
    line("OutOfLives waiting", paid);
}

TEST_F(OutsideServices, DecliningAdConsentIsRespected) {
    options.facts = {{"country", "DK"}};
    const std::string told = RunCommands(
        {"Input.Press Accept", "Ads.Consent", "Level 9", "Ads.Videos off", "Service.Ads twice",
         "Ads.Prepare", "Inventory.Deplete Life", "Input.Press Lives", watch, "Wait 4", close,
         "Wait 1", "View.Stack", "Input.Press No", "Wait 3", lives, "Ads.Consent",
         "Ads.Consent yes", "Ads.Consent no"});
    EXPECT_NE(told.find("consent needed 0\n"), told.npos) << told;
    EXPECT_NE(told.find("AdConsentView\n"), told.npos) << told;
    EXPECT_NE(told.find("lives 1\n"), told.npos) << told;
    EXPECT_TRUE(told.ends_with("consent given 0\nconsent given 11\nconsent given 0\n")) << told;
}

// Players who were asked once find the question in the settings, and can choose single purposes.
TEST_F(OutsideServices, ConsentCoversOnlyChosenPurposes) {
    options.facts = {{"country", "DK"}};
    const std::string open = "Input.Press Settings", ask = "Input.Press PersonalizedAds";
    const std::string told =
        RunCommands({"Input.Press Accept", open, "Refused " + ask, dismiss, "Ads.Consent yes", open,
                     ask, "Input.Press More", "Input.Press Use4", "Input.Press Use6",
                     "Input.Press Keep", "Ads.Consent", ask, "Input.Press Close", "Ads.Consent"});
    EXPECT_TRUE(told.starts_with("Nothing that is shown is called")) << told;
    EXPECT_TRUE(told.ends_with("consent given 11\nconsent given 9\nconsent given 9\n")) << told;
}

TEST_F(OutsideServices, StorageSpeechAndTrackingWork) {
    FetchThemes();
    const std::string told = RunCommands(
        {"Content.Fetch Harbour", "Content.Find Postcard", "Storage.Put note.txt hello",
         "Storage.Get note.txt", "Speech.Say Solenne All cups are full again.",
         "Composition.Bootstrap", "Attribra.TrackEventWithIntValue", "Attribution.Print"});
    EXPECT_NE(told.find("progress 1.00\ncomplete\n"), told.npos) << told;
    EXPECT_TRUE(
        told.ends_with("state here\nhello\nSpoolBuilder\nSeamComposer\nCoatComposer\nstart 1\n"
                       "test_event_with_int_value 1\n"))
        << told;
    const std::string refused =
        Refusals({"Content.Fetch Moths", "Storage.Put ../saves x", "Storage.Put empty",
                  "Storage.Get nothing", "Speech.Say Solenne Hello",
                  "Composition.Bootstrap missing", "Attribra.Link x"});
    EXPECT_NE(refused.find("No archive is needed for \"Moths\""), refused.npos) << refused;
    EXPECT_NE(refused.find("isn't a plain file name"), refused.npos) << refused;
    EXPECT_NE(refused.find("Data must not be empty"), refused.npos) << refused;
    EXPECT_NE(refused.find("The server answered 404"), refused.npos) << refused;
    EXPECT_NE(refused.find("There is no recording of Solenne saying \"Hello\""), refused.npos)
        << refused;
    EXPECT_NE(refused.find("\tSampleModules::IThread\n"), refused.npos) << refused;
    EXPECT_EQ(refused.find("was carried out"), refused.npos) << refused;
}
