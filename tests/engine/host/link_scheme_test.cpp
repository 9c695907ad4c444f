#include "engine/host/link_scheme.h"

#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"

#include <filesystem>
#include <gtest/gtest.h>

TEST(LinkScheme, RegistersTheLinkHandlerOnce) {
    const TemporaryFolder folder;
    const auto write = [&](const std::string& data) {
        return WriteDesktopEntry(folder.path, "Game", "game", {"/opt/game", "--data", data});
    };
    EXPECT_TRUE(write("/a b"));
    EXPECT_FALSE(write("/a b"));
    EXPECT_TRUE(write(R"(/50% "$off\)"));
    const std::string entry = FileSystem::ReadAllText(folder / "applications/game.desktop").value();
    EXPECT_TRUE(entry.contains("\nMimeType=x-scheme-handler/game;\n"));
    EXPECT_TRUE(
        entry.contains("\nExec=/opt/game --data \"/50%% \\\\\"\\\\$off\\\\\\\\\" --link %u\n"))
        << entry;
}

TEST(LinkScheme, GamesWithDataLeaveLinksToTheUsualGame) {
    const TemporaryFolder folder;
    const std::string usual = folder / "my games/game", data = folder / "game/save";
    const auto commandAfterStart = [&](std::vector<std::string> command) {
        WriteDesktopEntry(folder.path, "Game", "game", std::move(command));
        const std::string entry =
            FileSystem::ReadAllText(folder / "applications/game.desktop").value();
        const std::size_t start = entry.find("Exec=") + 5;
        return entry.substr(start, entry.find(" --link") - start);
    };
    const std::vector<std::string> anna = {"/opt/game", "--data", "/anna"};
    EXPECT_EQ(commandAfterStart(anna), "/opt/game --data /anna") << "there is no usual game";
    for (const char* const gone : {"my games", "game"}) {
        for (const std::string& file : {usual, data})
            ASSERT_TRUE(FileSystem::WriteAllBytes(file, ""));
        EXPECT_EQ(commandAfterStart({usual}), '"' + usual + '"');
        EXPECT_EQ(commandAfterStart(anna), '"' + usual + '"');
        std::filesystem::remove_all(folder / gone);
        EXPECT_EQ(commandAfterStart(anna), "/opt/game --data /anna") << "without " << gone;
    }
}
