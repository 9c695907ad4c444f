#include "engine/files/roots.h"
#include "game_run.h"
#include "service/Service.h"

#include <algorithm>

namespace {
// The numbers behind names of Service.Print.
std::string Line(const std::string& told, std::string_view name) {
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with(name)) return std::string(line);
    return "";
}
}  // namespace

TEST_F(GameTest, BringsItsServiceAlong) {
    std::string told =
        Tell({"Clock.Forward 86400", "Service.Print", "Web.Get service:/legal/tos.html"});
    EXPECT_TRUE(Line(told, "address ").starts_with("address http://127.0.0.1:")) << told;
    EXPECT_EQ(Line(told, "time ").substr(0, 15), "time " + ToText(DateTime::UtcNow(), "yyyy-MM-dd"))
        << "its clock is the game's";
    EXPECT_NE(told.find(" bytes\n"), told.npos);

    told = Tell({"Device.Print", "Service.Away on", "Device.Print", "Service.Away off",
                 "Service.Slow 5", "Web.Get service:/legal/tos.html", "Device.Print"});
    std::string internet;
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with("Internet: ")) internet += line.substr(10);
    EXPECT_EQ(internet, "yesnoyes");
}

TEST_F(GameTest, JoinsAServiceOrPlaysWithout) {
    fileRoots = {.data = folder / "shared",
                 .configuration = folder / "configuration/test",
                 .content = FileRoots::For("test", folder / "data").content};
    std::filesystem::create_directories(fileRoots.data);
    Service shared;
    const std::string address = shared.Start(),
                      withToken = Service::WithToken(address, shared.Token());
    EXPECT_EQ(Line((options.service = withToken, Tell({"Service.Print"})), "address"),
              "address " + withToken);

    const std::pair<std::string, const char*> failures[] = {
        {address, "The service was joined without its token"},
        {"http://127.0.0.1:1/?token=a", "The service doesn't answer: "},
        {"none", "The game plays without a service"},
    };
    for (const auto& [service, why] : failures) {
        options.service = service;
        const std::string told = Tell({"Service.Print"}, 1);
        EXPECT_TRUE(told.starts_with(why)) << told;
        EXPECT_EQ(std::ranges::count(told, '\n'), 1) << told;
    }
}
