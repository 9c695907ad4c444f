// Keep one of these while another thread does something that the game needs. Frames of a fixed
// length wait for it: they pass faster than an answer arrives, and runs would differ.
#pragma once

class AwaitedWork {
public:
    AwaitedWork();
    ~AwaitedWork();
    AwaitedWork(const AwaitedWork&) = delete;

    // For the frame loop. Waits until all work is done or the program is about to quit.
    static void WaitForAll();
};
