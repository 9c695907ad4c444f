// The program's memory usage in KB. A call takes a few microseconds, so it can be made in each
// frame. The allocator's own figures would block the game for some milliseconds.
#pragma once

struct LiveProfilerUtils {
    static int GetApplicationMemoryUsageKB();  // everything that is in memory
    static int GetMonoMemoryUsageKB();         // the part of it that isn't shared: the heap
    static int GetTextureMemoryUsageKB();      // on the graphics card
    static int GetReservedMemoryKB();          // the heap, including memory that was never used
};
