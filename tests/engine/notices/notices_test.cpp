#include "engine/files/temporary_folder.h"
#include "engine/notices/desktop_notices.h"
#include "engine/notices/fake_desktop.h"
#include "engine/notices/notice_list.h"
#include "engine/notices/start_detached.h"

#include <ctime>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {
std::string ContentOf(const std::string& file) {
    std::ifstream text(file);
    return {std::istreambuf_iterator(text), {}};
}

// False if the kernel refuses it, for example because of the setting vm.memfd_noexec.
bool CanRunProgramsFromMemory() {
    const int copy = memfd_create("true", 0);
    const std::string program = "/proc/self/fd/" + std::to_string(copy);
    std::error_code error;
    std::filesystem::copy_file("/bin/true", program,
                               std::filesystem::copy_options::overwrite_existing, error);
    const bool canRun = !error && std::system(program.c_str()) == 0;
    close(copy);
    return canRun;
}

// Keeps these tests from showing notices on a real desktop.
struct AwayFromDesktop : testing::Test {
    AwayFromDesktop() {
        for (const char* const name : {"DBUS_SESSION_BUS_ADDRESS", "XDG_RUNTIME_DIR"})
            unsetenv(name);
    }
};
using DesktopNoticesTest = AwayFromDesktop;

// A data folder as the game leaves it when it quits.
struct ClosedGame : AwayFromDesktop {
    ClosedGame() {
        std::ofstream(program) << "#!/bin/sh\necho \"$@\" >> " << folder / "started" << "\n";
        std::filesystem::permissions(program, std::filesystem::perms::owner_all);
    }
    void Leave(const std::vector<WaitingNotice>& notices) {
        ASSERT_TRUE(NoticeList::Write(list, notices));
        ASSERT_TRUE(
            StartNoticeProgram(NOTICES_PROGRAM, folder.path, {program, "--data", "one two"}));
    }
    // The waiting program holds the lock.
    bool IsWaiterRunning() const {
        const std::string look = "flock --nonblock --exclusive '" + lock + "' true";
        return std::filesystem::exists(lock) && std::system(look.c_str()) != 0;
    }
    bool HasWaiterEnded() const { return std::filesystem::exists(lock) && !IsWaiterRunning(); }

    TemporaryFolder folder;
    const std::string list = NoticeList::FilePath(folder.path), program = folder / "game",
                      lock = folder / "notices.lock";
    const std::int64_t now = std::time(nullptr);
};
}  // namespace

TEST_F(DesktopNoticesTest, ReachThePlayerAsTheyAreWritten) {
    const struct {
        std::vector<const char*> abilities;
        const char* expected;
    } cases[] = {{{"actions", "body-markup"}, "1 <b>Hi</b>: a &lt;b&gt; &amp; c\n"},
                 {{"actions"}, "1 <b>Hi</b>: a <b> & c\n"}};
    for (const auto& c : cases) {
        FakeDesktop session(c.abilities);
        DesktopNotices notices("Game", "caf\xe9/icon.svg");  // folders may be called anything
        notices.Show({"lives", "<b>Hi</b>", "a <b> & c"});
        const auto both = [&](auto happened) {
            return session.Until([&] { return notices.HandleMessages(), happened(); });
        };
        ASSERT_TRUE(both([&] { return session.told == c.expected; })) << session.told;
        session.Press(1);
        std::string clicked;
        ASSERT_TRUE(both([&] { return !(clicked = notices.TakeClicked()).empty(); }));
        EXPECT_EQ(clicked, "lives");
        EXPECT_TRUE(both([&] { return !notices.ShowsAny(); }));

        // Closes a notice that has been shown, and one that was only just sent.
        notices.Show({"old", "A", "a"});
        notices.Show({"lives", "B", "b"});
        ASSERT_TRUE(both([&] { return session.told.ends_with("3 B: b\n"); })) << session.told;
        session.Press(3);
        ASSERT_TRUE(both([&] { return !notices.TakeClicked().empty(); }));
        session.told.clear();
        notices.Show({"new", "C", "c"});
        notices.CloseAll();
        EXPECT_TRUE(both([&] {
            return session.told.contains("-2\n") && session.told.contains("-4\n");
        })) << session.told;
    }
    DesktopNotices nobody("Game");
    nobody.Show({"lives", "Hi", "there"});
    EXPECT_TRUE(nobody.IsGone());
    EXPECT_FALSE(nobody.ShowsAny());
}

TEST_F(ClosedGame, ShowsDueNoticesAndStartsTheGameOnAClick) {
    FakeDesktop session;
    Leave({{now - 5000, false, "offer", "Biscuits", "3 hours left", 1800},  // has expired
           {now - 1, false, "lives", "Solenne", "All cups\nare \\full", 1800},
           {now + 5000, true, "week", "Quenby", "Geese"}});
    ASSERT_TRUE(session.Until([&] { return !session.told.empty(); }));
    EXPECT_EQ(session.told, "1 Solenne: All cups\nare \\full\n");
    session.Press(1);
    ASSERT_TRUE(session.Until([&] { return !ContentOf(folder / "started").empty(); }));
    EXPECT_EQ(ContentOf(folder / "started"), "--data one two --notice lives\n");
    EXPECT_TRUE(IsWaiterRunning());

    const auto left = NoticeList::Read(list);
    ASSERT_EQ(left.size(), 1u) << "notices are only shown once";
    EXPECT_EQ(left[0].id, "week");
    std::filesystem::remove(list);  // as the game does when it starts
    EXPECT_TRUE(session.Until([&] { return !IsWaiterRunning(); }));
}

TEST_F(ClosedGame, WaiterEndsWhenThereIsNothingToShow) {
    const std::vector<WaitingNotice> due = {{now - 1, false, "week", "Quenby", "Geese"}};
    Leave(due);
    {
        FakeDesktop silent;
        silent.EndService();
        EXPECT_TRUE(silent.Until([&] { return HasWaiterEnded(); })) << "there was no session";
        EXPECT_EQ(NoticeList::Read(list).size(), 1u) << "it hasn't been shown";
        std::filesystem::remove(lock);
        Leave(due);
        EXPECT_TRUE(silent.Until([&] { return HasWaiterEnded(); }))
            << "the session has no notification service";
        EXPECT_EQ(NoticeList::Read(list).size(), 1u) << "it still hasn't been shown";
    }
    FakeDesktop session;
    Leave({{now - 1, false, "lives", "Solenne", "Full"}});
    ASSERT_TRUE(session.Until([&] { return !session.told.empty(); }));
    session.Press(1);
    EXPECT_TRUE(session.Until([&] { return !IsWaiterRunning(); })) << "that was the last one";
}

TEST_F(ClosedGame, ShowsNothingOnceTheGameOrItsDataAreGone) {
    for (const std::string& gone : {program, list}) {
        FakeDesktop session;
        Leave({{std::time(nullptr) + 2, false, "lives", "Solenne", "Full"}});
        ASSERT_TRUE(session.Until([&] { return IsWaiterRunning(); }));
        std::filesystem::rename(gone, gone + ".moved");
        EXPECT_TRUE(session.Until([&] { return !IsWaiterRunning(); }));
        EXPECT_EQ(session.told, "") << "without " << gone;
        std::filesystem::rename(gone + ".moved", gone);
    }
}

TEST_F(ClosedGame, WaiterDoesntOccupyTheDiskWithTheGame) {
    if (!CanRunProgramsFromMemory()) GTEST_SKIP() << "this kernel runs no programs from memory";
    const std::string waiter = folder / "waiter";
    std::filesystem::copy_file(NOTICES_PROGRAM, waiter);
    FakeDesktop session;
    ASSERT_TRUE(NoticeList::Write(list, {{now + 5000, false, "week", "Quenby", "Geese"}}));
    ASSERT_TRUE(StartNoticeProgram(waiter, folder.path, {program}));
    ASSERT_TRUE(session.Until([&] { return IsWaiterRunning(); }));
    EXPECT_TRUE(std::ofstream(waiter, std::ios::app)) << "it's still running from there";
}

TEST(StartDetached, SaysWhenThereIsNoSuchProgram) {
    EXPECT_FALSE(StartDetached({"a program that nobody has"}));
}

TEST(StartDetached, StartedProgramsKeepTheOriginalUmask) {
    const TemporaryFolder folder;
    const std::string told = folder / "told";
    const mode_t before = umask(027);
    KeepFilesPrivate();
    EXPECT_TRUE(StartDetached(
        {"sh", "-c", "umask > '" + told + ".new'; mv '" + told + "'.new '" + told + "'"}));
    while (!std::filesystem::exists(told)) usleep(1000);
    EXPECT_EQ(ContentOf(told), "0027\n");
    EXPECT_EQ(umask(before), 077u);
}
