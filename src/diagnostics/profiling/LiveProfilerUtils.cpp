/*
 * Reads memory figures from the kernel's page counts for this process and converts them to KB.
 * Texture memory comes from the game's own count instead.
 */
#include "LiveProfilerUtils.h"

#include "engine/draw/pages/texture_memory.h"

#include <cstdio>
#include <fcntl.h>
#include <unistd.h>

namespace {
struct UsedPages {
    long resident = 0, shared = 0, data = 0;

    static UsedPages Read();
    static int ToKB(long pages) {
        // Asked for once, since the page size can't change while the process runs. With pages of
        // 4096 bytes, 1000 pages are 4000 KB.
        static const long pageKB = sysconf(_SC_PAGESIZE) / 1024;
        return int(pages * pageKB);
    }
};

// The kernel's file stays open, because it's read often.
UsedPages UsedPages::Read() {
    static const int file = open("/proc/self/statm", O_RDONLY | O_CLOEXEC);
    char text[128] = {};
    UsedPages pages;
    // Reading at offset 0 gets fresh numbers each time without seeking. One byte less than the
    // buffer is read, so the text stays terminated for sscanf. If opening or reading fails, the
    // counts stay 0.
    if (pread(file, text, sizeof text - 1, 0) > 0)
        std::sscanf(text, "%*d %ld %ld %*d %*d %ld", &pages.resident, &pages.shared, &pages.data);
    return pages;
}
}  // namespace

int LiveProfilerUtils::GetApplicationMemoryUsageKB() {
    return UsedPages::ToKB(UsedPages::Read().resident);
}

int LiveProfilerUtils::GetMonoMemoryUsageKB() {
    // Both counts come from the same reading, so the difference can't mix two moments.
    const UsedPages pages = UsedPages::Read();
    return UsedPages::ToKB(pages.resident - pages.shared);
}

int LiveProfilerUtils::GetTextureMemoryUsageKB() { return int(TextureMemory::All() / 1024); }
int LiveProfilerUtils::GetReservedMemoryKB() { return UsedPages::ToKB(UsedPages::Read().data); }
