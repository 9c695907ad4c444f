#include "LiveProfilerUtils.h"

#include "engine/draw/pages/texture_memory.h"

#include <cstdio>
#include <fcntl.h>
#include <malloc.h>
#include <unistd.h>

// The second number of the kernel's file is what lies in memory. It stays open: it's read often.
int LiveProfilerUtils::GetApplicationMemoryUsageKB() {
    static const int file = open("/proc/self/statm", O_RDONLY | O_CLOEXEC);
    static const long pageKB = sysconf(_SC_PAGESIZE) / 1024;
    char text[64] = {};
    long size = 0, resident = 0;
    if (pread(file, text, sizeof text - 1, 0) <= 0 ||
        std::sscanf(text, "%ld %ld", &size, &resident) != 2)
        return 0;
    return int(resident * pageKB);
}

int LiveProfilerUtils::GetMonoMemoryUsageKB() {
    const auto heap = mallinfo2();
    return int((heap.uordblks + heap.hblkhd) / 1024);
}

int LiveProfilerUtils::GetTextureMemoryUsageKB() { return int(TextureMemory::All() / 1024); }

int LiveProfilerUtils::GetReservedMemoryKB() {
    const auto heap = mallinfo2();
    return int((heap.arena + heap.hblkhd) / 1024);
}
