// How much memory the program needs, in KB. A reading takes a few microseconds, so it may come in
// each frame; the allocator's own figures would stop the game for some milliseconds.
#pragma once

struct LiveProfilerUtils {
    static int GetApplicationMemoryUsageKB();  // all that lies in memory
    static int GetMonoMemoryUsageKB();         // of that, what is the program's alone: its heap
    static int GetTextureMemoryUsageKB();      // on the graphics card
    static int GetReservedMemoryKB();          // the heap, with what was never touched
};
