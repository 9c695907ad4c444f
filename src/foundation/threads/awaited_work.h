// Keep an AwaitedWork while another thread does something that the game needs. With a fixed time
// step, frames wait for it: otherwise they would pass faster than the result arrives, and runs
// couldn't be repeated exactly.
#pragma once

class AwaitedWork {
public:
    AwaitedWork();
    ~AwaitedWork();
    AwaitedWork(const AwaitedWork&) = delete;

    // For the frame loop. Waits until all work is done or the program is about to quit.
    static void WaitForAll();
};
