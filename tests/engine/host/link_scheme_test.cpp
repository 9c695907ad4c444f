#include "engine/host/link_scheme.h"

#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"

#include <gtest/gtest.h>

TEST(LinkScheme, RegistersTheLinkHandlerOnce) {
    const TemporaryFolder folder;
    const auto write = [&](const std::string& data) {
        return WriteDesktopEntry(folder.path, "Game", "game", {"/opt/game", "--data", data});
    };
    EXPECT_TRUE(write("/a b"));
    EXPECT_FALSE(write("/a b"));
    EXPECT_TRUE(write(R"(/50% "$off\)"));
    const std::string entry = FileSystem::ReadAllText(folder / "game.desktop").value();
    EXPECT_TRUE(entry.contains("\nMimeType=x-scheme-handler/game;\n"));
    EXPECT_TRUE(
        entry.contains("\nExec=/opt/game --data \"/50%% \\\\\"\\\\$off\\\\\\\\\" --link %u\n"))
        << entry;
}
