// Something that another thread does for the game and that frames of a fixed length wait for: they
// pass faster than any answer comes, and runs would differ. It lasts as long as this object.
#pragma once

class AwaitedWork {
public:
    AwaitedWork();
    ~AwaitedWork();
    AwaitedWork(const AwaitedWork&) = delete;

    // For the frame loop: until all is done, or the program shall end.
    static void WaitForAll();
};
