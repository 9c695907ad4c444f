#include "driver_memory.h"

#include <cstdint>
#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>

// Advises the system about free memory at the end of the heap, in whole pieces of 2 MB, the size of
// its large pages.
static void Advise(std::size_t bytes, int advice) {
    constexpr std::uintptr_t piece = 2 << 20;
    if (bytes < 2 * piece) return;
    mallopt(M_MMAP_MAX, 0);  // take it from the heap, where it stays after being freed
    if (char* const start = static_cast<char*>(std::malloc(bytes))) {
        const std::uintptr_t skipped = piece - reinterpret_cast<std::uintptr_t>(start) % piece;
        madvise(start + skipped, (bytes - skipped) / piece * piece, advice);
        std::free(start);
    }
    mallopt(M_MMAP_MAX, 65536);
}

// Drivers allocate and free megabytes in each frame, which takes half of the frame's time unless
// the program keeps the memory. They also clear each new texture. At startup, that would mean
// waiting for thousands of small memory pages, so this asks the system for large ones.
void DriverMemory::Prepare() {
    mallopt(M_TRIM_THRESHOLD, 512 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    static bool isPrepared = false;
    if (!isPrepared) Advise(288 << 20, MADV_HUGEPAGE);
    isPrepared = true;
}

// Gives back the memory but keeps the length of the heap: if it had to grow again, the new part
// would have small pages.
void DriverMemory::ReleaseFreeMemory() {
    malloc_trim(SIZE_MAX / 2);
    constexpr std::size_t forOthers = 1 << 20;
    const std::size_t atEnd = mallinfo2().keepcost;
    if (atEnd > forOthers) Advise(atEnd - forOthers, MADV_DONTNEED);
}
#else
void DriverMemory::Prepare() {}
void DriverMemory::ReleaseFreeMemory() {}
#endif
