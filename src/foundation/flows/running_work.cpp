#include "running_work.h"

#include <algorithm>
#include <vector>

namespace {
struct Work {
    std::string name;
    RunningWork::IsRunning isRunning;
};

std::vector<const Work*>& AllWork() {
    static std::vector<const Work*> all;
    return all;
}
}  // namespace

std::shared_ptr<void> RunningWork::Add(std::string name, IsRunning isRunning) {
    const std::shared_ptr<Work> work(new Work{std::move(name), std::move(isRunning)},
                                     [](Work* gone) {
                                         std::erase(AllWork(), gone);
                                         delete gone;
                                     });
    AllWork().push_back(work.get());
    return work;
}

std::string RunningWork::First() {
    const auto running =
        std::ranges::find_if(AllWork(), [](const Work* work) { return work->isRunning(); });
    return running == AllWork().end() ? "" : (*running)->name;
}

// Host has the same loop in host.cpp, for the commands of --do. If one needs more frames, so does
// the other.
Routine RunningWork::WaitUntilIdle() {
    for (int quietFrames = 0; quietFrames < 4; ++quietFrames) {
        if (Any()) quietFrames = 0;
        co_yield NextStep;
    }
}
