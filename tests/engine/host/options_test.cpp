#include "engine/host/options.h"

#include "engine/host/facts.h"
#include "engine/host/platform.h"

#include <gtest/gtest.h>

static std::expected<Options, std::string> Read(std::vector<const char*> words) {
    words.insert(words.begin(), "game");
    return Options::Read(int(words.size()), words.data());
}

TEST(Options, AreReadFromTheCommandLine) {
    const Options options =
        Read({"--headless", "--frames", "60", "--step=0.02", "--do", "Input.Type a=b", "--do",
              "Fibers.Show", "--size", "1080x1920", "--service", "http://127.0.0.1:4711/?token=old",
              "--seed", "-3", "--fact", "model=Loom=2", "--log"})
            .value();
    EXPECT_TRUE(options.headless);
    EXPECT_EQ(options.frames, 60);
    EXPECT_EQ(options.step, 0.02);
    EXPECT_EQ(options.commands, (std::vector<std::string>{"Input.Type a=b", "Fibers.Show"}));
    EXPECT_EQ(options.width, 1080);
    EXPECT_EQ(options.height, 1920);
    EXPECT_EQ(options.seed, -3);
    EXPECT_TRUE(options.log);
    EXPECT_EQ(options.service, "http://127.0.0.1:4711");
    EXPECT_EQ(options.facts.at(0), std::make_pair(std::string("model"), std::string("Loom=2")));
}

TEST(Options, SayWhatIsWrong) {
    const std::pair<std::vector<const char*>, const char*> cases[] = {
        {{"--frame", "3"}, "There is no option \"--frame\"; --help lists them"},
        {{"60"}, "There is no option \"60\"; --help lists them"},
        {{"--frames"}, "--frames needs N"},
        {{"--picture", "--help"}, "--picture needs FILE.png"},
        {{"--frames", "-1"}, "--frames needs N, not \"-1\""},
        {{"--frames", "6O"}, "--frames needs N, not \"6O\""},
        {{"--step", "0"}, "--step needs SECONDS, not \"0\""},
        {{"--size", "1080"}, "--size needs WxH, not \"1080\""},
        {{"--fact", "model"}, "--fact needs NAME=VALUE, not \"model\""},
        {{"--headless=no"}, "--headless takes no value"},
        {{"--service", "http://127.0.0.1.example:80"},
         "--service needs the address that a service on this machine has printed, or none, not "
         "\"http://127.0.0.1.example:80\""},
    };
    for (const auto& [words, error] : cases) EXPECT_EQ(Read(words).error(), error);
}

TEST(Facts, AreReplacedByName) {
    FactOverrides replaced;
    EXPECT_EQ(replaced.Add("notchTop", "80"), "");
    EXPECT_EQ(replaced.Add("network", "Carrier"), "");
    EXPECT_EQ(replaced.Add("memory", "much"), "The fact memory can't be \"much\"");
    EXPECT_TRUE(
        replaced.Add("colour", "red").starts_with("There is no fact \"colour\", only version, "));

    HostFacts facts{.model = "Loom", .width = 1080, .height = 1920};
    replaced.Apply(facts);
    EXPECT_EQ(facts.SafeArea(), (Rect{0, 0, 1080, 1840}));
    EXPECT_EQ(facts.network, Network::Carrier);
    EXPECT_EQ(facts.model, "Loom");
}

TEST(Facts, LanguageCodesAreAcceptedInSeveralSpellings) {
    const std::pair<const char*, const char*> cases[] = {
        {"de", "de US"},      {"pt-BR", "pt BR"},   {"pt_br", "pt BR"},
        {"zh_Hans", "zh CN"}, {"zh-hant", "zh TW"}, {"ZH_Hant_HK", "zh HK"}};
    for (const auto& [code, expected] : cases) {
        HostFacts facts;
        EXPECT_EQ(ChooseLanguage(facts, code), "");
        EXPECT_EQ(facts.language + " " + facts.country, expected);
    }
    HostFacts facts;
    EXPECT_TRUE(ChooseLanguage(facts, "klingon").starts_with("There is no language \"klingon\""));
    EXPECT_EQ(facts.language, "en");
}

TEST(Facts, LanguageAndCountryComeFromTheLocale) {
    const std::pair<const char*, const char*> cases[] = {{"de_AT.UTF-8", "de AT"},
                                                         {"pt", "pt US"},
                                                         {"C.UTF-8", "en US"},
                                                         {"POSIX", "en US"},
                                                         {"", "en US"}};
    for (const auto& [locale, expected] : cases) {
        HostFacts facts;
        SetLocale(facts, locale);
        EXPECT_EQ(facts.language + " " + facts.country, expected);
    }
}
