// Tells the next run how this one ended, with a file that says "running", "crashed" or "clean". If
// it still says "running", the program was killed or the power failed, which isn't a crash. A crash
// also appends its call stack to the log.
#pragma once
#include <string>

class EndState {
public:
    // Reads how the last run ended, then marks this one as running. Only one EndState can exist at
    // a time.
    EndState(const std::string& file, const std::string& log);
    ~EndState();  // writes "clean"
    EndState(const EndState&) = delete;

    bool DidLastRunCrash() const { return lastRunCrashed_; }

private:
    bool lastRunCrashed_ = false;
};
