#include "foundation/log/recorded_log.h"
#include "game_run.h"
#include "shared_service.h"

#include <algorithm>

namespace {
// The line of Service.Print that begins with this name.
std::string Line(const std::string& told, std::string_view name) {
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with(name)) return std::string(line);
    return "";
}
}  // namespace

TEST_F(GameTest, StartsItsOwnService) {
    std::string told =
        RunCommands({"Clock.Forward 86400", "Service.Print", "Web.Get service:/legal/tos.html"});
    EXPECT_TRUE(Line(told, "address ").starts_with("address http://127.0.0.1:")) << told;
    EXPECT_EQ(Line(told, "time ").substr(0, 15), "time " + ToText(DateTime::UtcNow(), "yyyy-MM-dd"))
        << "the service must use the game's clock";
    EXPECT_NE(told.find(" bytes\n"), told.npos);

    told = RunCommands({"Device.Print", "Service.Away on", "Device.Print", "Service.Away off",
                        "Service.Slow 5", "Web.Get service:/legal/tos.html", "Device.Print"});
    std::string internet;
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with("Internet: ")) internet += line.substr(10);
    EXPECT_EQ(internet, "yesnoyes");
}

TEST_F(GameTest, ConnectsToAServiceOrPlaysOffline) {
    const SharedService shared(folder);
    options.service = shared.address;
    const std::string all = RunCommands({"Service.Print"});
    EXPECT_EQ(Line(all, "address"), "address " + shared.address);
    EXPECT_EQ(Line(all, "page"), "page " + shared.service->PageFile());

    const std::pair<std::string, const char*> failures[] = {
        {"http://127.0.0.1:1", "The service doesn't answer: "},
        {"none", "The game runs without a service"},
    };
    for (const auto& [service, why] : failures) {
        options.service = service;
        const std::string told = RunCommands({"Service.Print"}, 1);
        EXPECT_TRUE(told.starts_with(why)) << told;
        EXPECT_EQ(std::ranges::count(told, '\n'), 1) << told;
    }
    EXPECT_EQ(RunCommands({"Wait 70"}), "")
        << "the game doesn't ask for messages, or log that there are none";

    setenv("XDG_CONFIG_HOME", (folder / "others").c_str(), 1);
    options.service = shared.address;
    options.dataFolder = folder / "other";
    RecordedLog log;
    EXPECT_EQ(RunCommands({"Service.Print"}, 1), "The game runs without a service\n");
    const std::string said = log.Take();
    EXPECT_TRUE(said.contains("doesn't know the secrets in \"" + (folder / "others"))) << said;
}

TEST_F(GameTest, PlayersAreAssignedToTestGroupsInTurn) {
    const SharedService shared(folder);
    options.service = shared.address;
    std::string begin = R"(Service.Test lives LivesConfig {"NotLoggedInMaxlives": 8})";
    for (const auto& [installation, group, most] : {std::tuple("a", "changed", "8"),
                                                    {"b", "control", "5"},
                                                    {"c", "changed", "8"},
                                                    {"b", "control", "5"}}) {
        options.dataFolder = folder / installation;
        std::vector<std::string> commands = {"Cloud.Synchronize", "Analytics.Groups",
                                             "Lives.Print"};
        if (!begin.empty()) commands.insert(commands.begin(), std::exchange(begin, {}));
        const std::string told = RunCommands(std::move(commands));
        EXPECT_EQ(Line(told, "lives c"), std::string("lives ") + group) << told;
        EXPECT_EQ(Line(told, "most"), std::string("most ") + most);
    }
    options.dataFolder = folder / "a";
    const std::string told = RunCommands({"Service.EndTest lives", "Service.Test code",
                                          "Cloud.Synchronize", "Analytics.Groups", "Lives.Print"});
    EXPECT_TRUE(told.starts_with("code control\nlives 5\nmost 5\n")) << told;
    const std::string refused =
        Refusals({"Service.EndTest lives", "Service.Test code", "Service.Test more LivesConfig",
                  "Service.Test more Moths {}"});
    for (const char* const why :
         {"no running test \"lives\"", "The test \"code\" is already running",
          "needs members for this section", "There is no section \"Moths\""})
        EXPECT_NE(refused.find(why), refused.npos) << refused;
}
