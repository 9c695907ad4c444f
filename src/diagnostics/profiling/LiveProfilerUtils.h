// How much memory the program needs, in KB. Each reading takes some microseconds.
#pragma once

struct LiveProfilerUtils {
    static int GetApplicationMemoryUsageKB();  // all of it
    static int GetMonoMemoryUsageKB();         // of that, what is on the heap
    static int GetTextureMemoryUsageKB();      // on the graphics card
    static int GetReservedMemoryKB();          // the heap, with what is free in there
};
