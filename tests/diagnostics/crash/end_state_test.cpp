#include "diagnostics/crash/EndState.h"
#include "engine/files/child_process.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"

#include <csignal>
#include <gtest/gtest.h>

namespace {
void WriteNowhere() {
    int* volatile nowhere = reinterpret_cast<int*>(16);  // sanitizers would catch a null pointer
    *nowhere = 1;
}

int Deeper(int depth) {
    volatile char room[10000] = {char(depth)};
    return depth < 0 ? 0 : Deeper(depth + 1) + room[depth % 2];
}
}  // namespace

TEST(EndState, OnlyFaultsCountAsCrashesAndLogTheirCallStack) {
    const struct {
        const char* end;
        void (*call)();
        bool crashed;
    } cases[] = {
        {"normal end", [] {}, false},
        {"killed", [] { raise(SIGKILL); }, false},
        {"terminated", [] { raise(SIGTERM); }, false},
        {"exited at once", [] { _exit(3); }, false},
        {"invalid memory", WriteNowhere, true},
        {"stack overflow", [] { Deeper(0); }, true},
        {"abort", [] { abort(); }, true},
    };
    const TemporaryFolder folder;
    const std::string file = folder / "end-state", log = folder / "log";
    EXPECT_FALSE(EndState(file, log).DidLastRunCrash());
    for (const auto& one : cases) {
        const int code = RunInChild([&] {
            const EndState state(file, log);
            one.call();
        });
        if (one.crashed) EXPECT_NE(code, 0) << one.end << ": the signal is passed on";
        const std::string told = FileSystem::ReadAllText(log).value_or("");
        EXPECT_EQ(told.contains("diagnostics_crash_test(+0x"), one.crashed) << one.end << told;
        std::ignore = FileSystem::DeleteFile(log);
        EXPECT_EQ(EndState(file, log).DidLastRunCrash(), one.crashed) << one.end;
        EXPECT_FALSE(EndState(file, log).DidLastRunCrash()) << one.end;
    }
}
