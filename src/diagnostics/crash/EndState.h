// How a run ended, for the next one to know: a file that says "running", "crashed" or "clean". If
// it still says "running", the program was killed or the power went, which is no crash.
#pragma once
#include <string>

class EndState {
public:
    // Looks at the last run, then stands for this one. There is one at a time.
    explicit EndState(const std::string& file);
    ~EndState();  // "clean"
    EndState(const EndState&) = delete;

    bool DidLastRunCrash() const { return lastRunCrashed_; }

private:
    bool lastRunCrashed_ = false;
};
