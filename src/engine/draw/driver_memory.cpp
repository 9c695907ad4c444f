#include "driver_memory.h"

#include <cstdint>
#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>

// Free memory at the end of the heap, in pieces as large as the system's largest.
static void Advise(std::size_t bytes, int advice) {
    constexpr std::uintptr_t piece = 2 << 20;
    if (bytes < 2 * piece) return;
    mallopt(M_MMAP_MAX, 0);  // from the heap, where it stays when it's given back
    if (char* const start = static_cast<char*>(std::malloc(bytes))) {
        const std::uintptr_t skipped = piece - reinterpret_cast<std::uintptr_t>(start) % piece;
        madvise(start + skipped, (bytes - skipped) / piece * piece, advice);
        std::free(start);
    }
    mallopt(M_MMAP_MAX, 65536);
}

// Drivers take and give back megabytes in each frame, which takes half of its time unless the
// program keeps them. They clear each texture, and would wait for thousands of small pieces of
// memory at the start.
void DriverMemory::Prepare() {
    mallopt(M_TRIM_THRESHOLD, 512 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    static bool isPrepared = false;
    if (!isPrepared) Advise(288 << 20, MADV_HUGEPAGE);
    isPrepared = true;
}

// The heap keeps its length: what is added to it later would come in small pieces.
void DriverMemory::GiveBack() {
    malloc_trim(SIZE_MAX / 2);
    constexpr std::size_t forOthers = 1 << 20;
    const std::size_t atEnd = mallinfo2().keepcost;
    if (atEnd > forOthers) Advise(atEnd - forOthers, MADV_DONTNEED);
}
#else
void DriverMemory::Prepare() {}
void DriverMemory::GiveBack() {}
#endif
